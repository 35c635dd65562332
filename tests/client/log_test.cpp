// What the log's lines are made of.
#include "log.h"

#include <vector>

#include <gtest/gtest.h>

#include "printers.h"
#include "stage/audio.h"

namespace tableclient {

namespace {

using Lines = std::vector<std::string>;

// Collects the log's lines in miLines through a sink, so that tests can compare them whole. They
// cover how arguments are joined, how long texts are cut without splitting characters, and how
// records are laid out. The stage reports through the same sink.
class Logs : public testing::Test {
 protected:
  Logs() {
    logging::SetSink([this](std::string_view aiLine) { miLines.emplace_back(aiLine); });
  }
  // The sink captures this fixture, so it must be detached before miLines is destroyed.
  ~Logs() override { logging::SetSink({}); }
  Lines miLines;
};

TEST_F(Logs, JoinTheirArguments) {
  My_Scrp_log(42, "a", nlohmann::json{{"b", {1, "二"}}});
  EXPECT_EQ(miLines, (Lines{R"(42 a {"b":[1,"二"]})"}));
}

TEST_F(Logs, CutLongTexts) {
  My_Scrp_log(std::string(2500, 'a'));
  // A text of exactly 1000 bytes gives no empty line after it, and an empty text gives no line at
  // all.
  My_Scrp_log(std::string(1000, 'b'));
  My_Scrp_log("");
  EXPECT_EQ(miLines, (Lines{std::string(1000, 'a'), std::string(1000, 'a'), std::string(500, 'a'),
                            std::string(1000, 'b')}));
}

TEST_F(Logs, AreCutBetweenCharacters) {
  for (const char* tCharacter : {"é", "二", "🂡"}) {
    miLines.clear();
    // The single byte in front shifts the characters, so that a cut at every 1000 bytes would
    // split one: "é" takes 2 bytes and would straddle bytes 1000 and 1001.
    std::string tText = "a";
    while (tText.size() < 2500) tText += tCharacter;
    My_Scrp_log(tText);
    ASSERT_EQ(miLines.size(), 3u);
    EXPECT_EQ(miLines[0] + miLines[1] + miLines[2], tText);
    for (const std::string& tLine : miLines) {
      EXPECT_LE(tLine.size(), 1000u);
      EXPECT_EQ(nlohmann::json(tLine).dump().size(), tLine.size() + 2);  // which refuses half characters
    }
  }
  miLines.clear();
  // Each byte is a UTF-8 continuation byte, so there is no character start to cut at and the plain
  // limit must hold.
  My_Scrp_log(std::string(1500, '\x80'));  // no text at all
  EXPECT_EQ(miLines, (Lines{std::string(1000, '\x80'), std::string(500, '\x80')}));
}

TEST_F(Logs, HoldTheStagesLinesToo) {
  stage::playEffect("missing.wav");
  EXPECT_EQ(miLines, Lines{"stage: no such sound: missing.wav"});
  logging::SetSink({});
  stage::playEffect("missing too.wav");
  EXPECT_EQ(miLines.size(), 1u);
}

TEST_F(Logs, PrintRecordsAndLists) {
  pTable({{"seat", {{"stack", 200}}}, {"uuid", 7}});
  print_array({1, 2, 3});
  EXPECT_EQ(miLines, (Lines{"seat:", "  stack: 200", "uuid: 7", "1,2,3,"}));
}

}  // namespace

}  // namespace tableclient
