// Files are found only below the search paths, damaged and huge pictures are passed over, and preferences
// outlive the process.
#include "draw_fixture.h"
#include "stage/pixels.h"

namespace tableclient {

using namespace stage;

namespace {

TEST_F(DrawTest, TheFirstSearchPathWinsAndNoneIsLeft) {
  const auto newer = folder / "newer";
  write("a.txt", "packaged");
  write("newer/a.txt", "updated");
  write("newer/x/b.txt", "so that there is a folder x");
  setSearchPaths({newer, folder});
  EXPECT_EQ(readFile(findFile("a.txt").value()), "updated");
  // The file is there, but a full path is refused even when it leads into a search path.
  EXPECT_FALSE(findFile((folder / "a.txt").string()));
  setSearchPaths({newer});
  EXPECT_FALSE(findFile("../a.txt"));
  // The folder x exists, so the system itself would follow this path out of newer to the packaged
  // file.
  EXPECT_FALSE(findFile("x/../../a.txt"));
  EXPECT_FALSE(findFile(""));
}

TEST_F(DrawTest, ADamagedPictureOfAnUpdateGivesWayToThePackages) {
  // The file is written straight into the folder, the second search path, while the damaged one
  // goes to the first.
  const auto packaged = [&](const std::string& name) {  // a red square, and the text of its file
    const SurfacePtr square(SDL_CreateRGBSurfaceWithFormat(0, 10, 10, 32, SDL_PIXELFORMAT_RGBA32));
    SDL_FillRect(square.get(), nullptr, SDL_MapRGB(square->format, 255, 0, 0));
    const std::string path = (folder / name).string();
    if (name.ends_with("png")) IMG_SavePNG(square.get(), path.c_str());
    if (name.ends_with("jpg")) IMG_SaveJPG(square.get(), path.c_str(), 100);
    if (name.ends_with("svg")) paint(name, 10, 10, "#ff0000");
    return readFile(path).value();
  };
  for (const std::string name : {"a.png", "a.jpg", "a.svg"}) {
    const std::string whole = packaged(name);
    // An empty file, one cut off in the middle, and one that lacks its first byte.
    for (const std::string& damaged : {std::string(), whole.substr(0, whole.size() / 2), whole.substr(1)}) {
      write("update/" + name, damaged);
      setSearchPaths({folder / "update", folder});
      // Without this the picture from the round before would be served again and the new file not
      // read.
      forgetTexture(name);
      EXPECT_EQ(loadFrame(name).size.width, 10) << name << damaged.size();
      // Without the package behind it, the same damaged file has to count as missing, which proves
      // that the width above came from the package.
      setSearchPaths({folder / "update"});
      forgetTexture(name);
      EXPECT_TRUE(loadFrame(name).missing) << name << damaged.size();
    }
    forgetTexture(name);
  }
}

TEST_F(DrawTest, APictureThatUnpacksToTooMuchIsRefused) {
  for (const int side : {100, 4100}) {
    // One even colour packs into a small file, so the limit has to go by the measures of the
    // picture: 4100 is refused, being above 4096.
    const SurfacePtr picture(SDL_CreateRGBSurfaceWithFormat(0, side, side, 8, SDL_PIXELFORMAT_INDEX8));
    IMG_SavePNG(picture.get(), (folder / "large.png").string().c_str());
    IMG_SaveJPG(picture.get(), (folder / "large.jpg").string().c_str(), 50);
    const std::string plain = readFile((folder / "large.jpg").string()).value();
    // The extra marker goes behind the two bytes that open a JPEG. It has no length field, so a
    // reader that takes the bytes after it for a length misses the size of the picture.
    write("marked.jpg", plain.substr(0, 2) + "\xff\xd0" + plain.substr(2));  // with a marker that has no data
    for (const char* name : {"large.png", "large.jpg", "marked.jpg"}) {
      forgetTexture(name);
      EXPECT_EQ(loadFrame(name).missing, side > 4096) << name << side;
    }
  }
}

TEST_F(DrawTest, PreferencesAreKept) {
  setWritablePath(folder);
  EXPECT_EQ(preference("rotation", "portrait"), "portrait");
  setPreference("rotation", "landscape");
  // A byte that is not valid UTF-8 must not keep the other preferences from being saved.
  setPreference("name", "bad \xff byte");
  setWritablePath(folder);  // reads anew
  EXPECT_EQ(preference("rotation"), "landscape");
  // Text that breaks off, JSON that is no object, and an empty file all lead to the fallback.
  for (const char* damage : {"{\"rotation\":", "[1]", ""}) {
    write("preferences.json", damage);
    setWritablePath(folder);
    EXPECT_EQ(preference("rotation", "none"), "none");
  }
  // After damage the file must be writable again, and not stay lost.
  setPreference("rotation", "portrait");
  setWritablePath(folder);
  EXPECT_EQ(preference("rotation"), "portrait");
}

}  // namespace

}  // namespace tableclient
