// Boot on real folders: which copy is used, and what is deleted.
#include "boot.h"

#include <stdexcept>

#include "log.h"
#include "stage/files.h"
#include "support/folder.h"

namespace tableclient {

namespace {

namespace fs = std::filesystem;

// Sets up a package of version 9 and an empty writable area. A test adds a copy to the area,
// boots, and looks at the version, the search paths and the files that are left.
class Boots : public testing::Test {
 protected:
  Boots() {
    miFolder.Write("package/src/versionInfo/version.json", R"({"Version": 9})");
    miFolder.Write("package/src/here", "package");
    miFolder.Write("package/res/here", "package");
    fs::create_directories(miWritable);
  }
  // Both settings belong to the stage and outlive the fixture; left alone, they would point the
  // next test at this one's folders.
  ~Boots() override {
    stage::setSearchPaths({});
    stage::setWritablePath({});
  }

  // Writes the parts of a copy: the marker, the version file and a resource. The version file is
  // passed as raw text so that a test can also break it.
  void WriteCopy(const std::string& aiVersionFile) {
    miFolder.Write("writable/updatefile", "");
    miFolder.Write("writable/src/versionInfo/version.json", aiVersionFile);
    miFolder.Write("writable/res/here", "copy");
  }
  void BootWith(const fs::path& aiWritable) {
    stage::setWritablePath(aiWritable);
    Boot(miPackage);
  }
  bool PackageIsWhole() const { return miFolder.Has("package/src/here") && miFolder.Has("package/res/here"); }

  // Has to be declared before the two paths, which are initialised from it in the order of
  // declaration.
  Folder miFolder;
  const fs::path miPackage = miFolder.path / "package";
  const fs::path miWritable = miFolder.path / "writable";
};

TEST_F(Boots, UsesANewerCopyBeforeThePackage) {
  // The version is a string here and still counts as a number: compared as text, "10" would come
  // before "9".
  WriteCopy(R"({"Version": "10"})");
  BootWith(miWritable);
  EXPECT_EQ(GPackageVersion, 10);
  // The order matters: the area and its six folders stand before the same six folders of the
  // package.
  EXPECT_EQ(
      stage::searchPaths(),
      (std::vector<fs::path>{miWritable, miWritable / "src", miWritable / "res", miWritable / "res/nunu",
                             miWritable / "res/tt", miWritable / "src/uiscrp", miWritable / "src/proto",
                             miPackage / "src", miPackage / "res", miPackage / "res/nunu",
                             miPackage / "res/tt", miPackage / "src/uiscrp", miPackage / "src/proto"}));
  EXPECT_TRUE(miFolder.Has("writable/updatefile"));
  EXPECT_TRUE(miFolder.Has("writable/res/here"));
}

TEST_F(Boots, RemovesACopyThatIsNotNewerOrUnreadable) {
  // In turn: the same version, an older one, one that isn't finite, an empty one, none at all, and
  // a text that isn't JSON.
  for (const char* tVersionFile : {R"({"Version": 9})", R"({"Version": 8.5})", R"({"Version": "inf"})",
                                   R"({"Version": ""})", "{}", "Version = 10"}) {
    SCOPED_TRACE(tVersionFile);
    WriteCopy(tVersionFile);
    // Lies in the area but is no part of the copy, so it has to survive the removal.
    miFolder.Write("writable/preferences.json", "{}");
    BootWith(miWritable);
    EXPECT_EQ(GPackageVersion, 9);
    EXPECT_EQ(stage::searchPaths().front(), miPackage / "src");
    // Without a copy the area is still searched, but last, so that nothing there hides a file of
    // the package.
    EXPECT_EQ(stage::searchPaths().back(), miWritable);
    EXPECT_FALSE(miFolder.Has("writable/src") || miFolder.Has("writable/res") ||
                 miFolder.Has("writable/updatefile"));
    EXPECT_TRUE(miFolder.Has("writable/preferences.json"));
  }
}

TEST_F(Boots, RemovesACopyWithoutItsMarker) {
  WriteCopy(R"({"Version": 10})");
  // The version alone would let this copy win, so only the missing marker can be the reason for
  // its removal.
  fs::remove(miWritable / "updatefile");
  BootWith(miWritable);
  EXPECT_EQ(GPackageVersion, 9);
  EXPECT_FALSE(miFolder.Has("writable/src") || miFolder.Has("writable/res"));
}

TEST_F(Boots, NeverDeletesThePackage) {
  fs::create_directory_symlink(miPackage, miFolder.path / "link");
  // Gives the last two areas below a "src" or "res" of their own to lose: package/src/save has
  // "src", and package/src has "res".
  fs::create_directories(miPackage / "src/save/src");
  miFolder.Write("package/src/res/here", "package");
  for (const fs::path& tWritable :
       {miPackage, miFolder.path / "link", miPackage / "src/save", miPackage / "src"}) {
    SCOPED_TRACE(tWritable);
    BootWith(tWritable);
    EXPECT_TRUE(PackageIsWhole());
    EXPECT_TRUE(miFolder.Has("package/src/save/src") && miFolder.Has("package/src/res/here"));
  }

  // The package lies in the area's own "src".
  const fs::path tInner = miWritable / "src/app";
  // Removing the area's "src" as an old copy would here take the whole package with it.
  fs::create_directories(miWritable / "src");
  fs::copy(miPackage, tInner, fs::copy_options::recursive);
  stage::setWritablePath(miWritable);
  Boot(tInner);
  EXPECT_TRUE(fs::exists(tInner / "src/here"));

  // The package's "src" is itself a link into the area.
  fs::rename(miPackage / "src", miWritable / "shared");
  // The package's folder waits as "shared" until the old "src", with the package copied there
  // before, is out of the way.
  fs::remove_all(miWritable / "src");
  fs::rename(miWritable / "shared", miWritable / "src");
  fs::create_directory_symlink(miWritable / "src", miPackage / "src");
  BootWith(miWritable);
  EXPECT_TRUE(PackageIsWhole());
}

TEST_F(Boots, NeverDeletesThroughALink) {
  miFolder.Write("elsewhere/photo", "");
  // One link is the folder itself and one lies deeper; both links go, but what they point to
  // stays.
  fs::create_directory_symlink(miFolder.path / "elsewhere", miWritable / "src");
  fs::create_directories(miWritable / "res");
  fs::create_directory_symlink(miFolder.path / "elsewhere", miWritable / "res/inner");
  BootWith(miWritable);
  EXPECT_FALSE(miFolder.Has("writable/src") || miFolder.Has("writable/res"));
  EXPECT_TRUE(miFolder.Has("elsewhere/photo"));
}

TEST_F(Boots, LeavesEverythingAloneWithoutAWritableArea) {
  const fs::path tBefore = fs::current_path();
  WriteCopy(R"({"Version": 10})");
  // An empty path joined with "src" is a relative one. From inside the area it would hit the copy,
  // so a missing check would show.
  fs::current_path(miWritable);
  BootWith({});
  fs::current_path(tBefore);
  EXPECT_EQ(GPackageVersion, 9);
  // Only the six folders of the package, with no entry for an area.
  EXPECT_EQ(stage::searchPaths().size(), 6u);
  EXPECT_TRUE(miFolder.Has("writable/res/here"));
}

TEST(RunProtected, LogsAnErrorAndGoesOn) {
  std::string tError;
  logging::SetSink([&](std::string_view aiLine) {
    if (aiLine.starts_with("SCRP ERROR")) tError += aiLine;
  });
  EXPECT_FALSE(RunProtected("Run", [] { throw std::runtime_error("no such desk"); }));
  EXPECT_EQ(tError, "SCRP ERROR: no such desk (in Run)");
  EXPECT_TRUE(RunProtected("Run", [] {}));
  // The sink holds a reference to tError, so it has to go before this function returns.
  logging::SetSink(nullptr);
}

}  // namespace

}  // namespace tableclient
