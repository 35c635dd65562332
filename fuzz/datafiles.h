// The kinds of data files that the file fuzzer reads. An input is the letter of its kind, then the file.
#pragma once

#include <filesystem>
#include <optional>
#include <string>

namespace tableclient {

enum class DataFile : char {
  Layout = 'L',
  Table = 'T',
  Faces = 'F',
  Items = 'I',
  Sheet = 'S',
  Particles = 'P',
  Skeleton = 'K',
  Document = 'D'
};

// None for other files of the client.
inline std::optional<DataFile> KindOf(const std::filesystem::path& aiFile) {
  const std::string tName = aiFile.filename();
  if (aiFile.extension() == ".xml") return DataFile::Layout;
  if (aiFile.extension() == ".plist") {
    return aiFile.parent_path().filename() == "particle" ? DataFile::Particles : DataFile::Sheet;
  }
  if (aiFile.extension() == ".html") return DataFile::Document;
  if (aiFile.extension() != ".json") return std::nullopt;
  if (aiFile.string().find("/animations/") != std::string::npos) return DataFile::Skeleton;
  if (tName.find("languagedefine") != std::string::npos) return DataFile::Table;
  if (tName.find("facedata") != std::string::npos) return DataFile::Faces;
  if (tName.find("itemdata") != std::string::npos) return DataFile::Items;
  return std::nullopt;
}

// What the client reads and its own files don't use. The pictures are those of the fuzzer's own folder.
inline constexpr const char* LAYOUT = R"(<Layout><Node pos="600 1100" scale="2 3" rotation="10" skew="5 5">
<Sprite src="sheet.png" scale="10" rotation="30"/><Ring src="spark.png" percent="70" scale="10"/>
<Panel size="300 300" clip="true" back="1 2 3"><Image src="spark.png" nine="5 5 5 5" size="400 400"/></Panel>
<Text text="Hi" outline="0 0 0 3" shadow="0 0 0 2 2" scale="10"/></Node>
<Sprite src="spark.png" pos="600 1100" scale="100"/></Layout>)";
inline constexpr const char* SHEET = R"(<plist version="1.0"><dict><key>frames</key><dict>
<key>a1.png</key><dict>
<key>frame</key><string>{{2,2},{10,12}}</string><key>offset</key><string>{1,-1}</string>
<key>rotated</key><true/><key>sourceSize</key><string>{16,16}</string></dict>
<key>a2.png</key><dict>
<key>textureRect</key><string>{{14,2},{10,12}}</string><key>spriteOffset</key><string>{0,0}</string>
<key>textureRotated</key><false/><key>spriteSourceSize</key><string>{16,16}</string></dict>
</dict></dict></plist>)";
inline constexpr const char* SKELETON = R"({"bones": [{"name": "body"},
{"name": "arm", "parent": "body", "pos": [20, 8], "rotation": 15, "scale": [1, 1]}],
"slots": [{"name": "hand", "bone": "arm", "picture": "spark.png", "color": [255, 255, 255, 255]}],
"animations": {"wave": [
{"bone": "arm", "rotation": [[0, 15], [0.5, 60], [1, 15]], "pos": [[0, 20, 8], [1, 24, 8]]},
{"slot": "hand", "picture": [[0, "spark.png"], [0.5, ""]], "color": [[0, 1, 2, 3, 4]]}]}})";

}  // namespace tableclient
