// The kinds of data files that the file fuzzer reads. An input is the letter of its kind, then the file.
#pragma once

#include <filesystem>
#include <optional>
#include <string>

enum class DataFile : char { Layout = 'L', Table = 'T', Sheet = 'S', Particles = 'P', Skeleton = 'K' };

// None for other files of the client.
inline std::optional<DataFile> KindOf(const std::filesystem::path& aiFile) {
  if (aiFile.extension() == ".xml") return DataFile::Layout;
  if (aiFile.extension() == ".plist") return DataFile::Particles;
  if (aiFile.filename().string().find("languagedefine") != std::string::npos) return DataFile::Table;
  return std::nullopt;
}

// Of the kinds that the client reads and has no file of yet.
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
"slots": [{"name": "hand", "bone": "arm", "picture": "mask.png", "color": [255, 255, 255, 255]}],
"animations": {"wave": [
{"bone": "arm", "rotation": [[0, 15], [0.5, 60], [1, 15]], "pos": [[0, 20, 8], [1, 24, 8]]},
{"slot": "hand", "picture": [[0, "mask.png"], [0.5, ""]], "color": [[0, 1, 2, 3, 4]]}]}})";
