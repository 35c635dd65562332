// Makes what the fuzzers start from: the scenes of the practice club, the client's data files and their
// words.
#include <filesystem>
#include <fstream>
#include <iostream>
#include <regex>
#include <set>

#include <SDL.h>

#include "desktop/checkout.h"
#include "fuzz/datafiles.h"
#include "fuzz/scenes.h"
#include "log.h"
#include "proto/TavorinCmd.pb.h"
#include "stage/files.h"

namespace tableclient {

namespace fs = std::filesystem;

namespace {

void Write(const fs::path& aiFile, const std::string& aiText) {
  std::ofstream(aiFile, std::ios::binary) << aiText;
}

void WriteTraffics(const fs::path& aiFolder) {
  const stage::Stage tStage({.frame = Replay::FRAME});
  for (const PracticeGame& tGame : PracticeGames()) {
    const std::vector<Scene> tRecorded = RecordScenes(tGame.miName);
    for (const auto& tScenes : {tRecorded, MakeSamples(tRecorded)}) {
      for (Scene tScene : tScenes) {
        // Time to show what has come last.
        Step& tLast = tScene.miTraffic.miSteps.back();
        const bool tIsState = TavorinCmd_pb::Cmd_Name(tLast.miWhat).ends_with("StateChange");
        if (tLast.miFrames == 0) tLast.miFrames = tIsState ? 180 : 20;
        Write(aiFolder / tScene.miName, WriteTraffic(tScene.miTraffic));
      }
    }
  }
}

// Data files as the fuzzer reads them, and the words that stand before a value or in a tag.
void WriteData(const fs::path& aiFolder, const fs::path& aiWords) {
  const std::regex tWord(R"re(</?(\w+)|(\w+)="|"(\w+)":|<key>(\w+))re");
  // Numbers at the edges, which changed bytes seldom spell.
  std::set<std::string> tWords{"100000", "-100000", "2147483647", "1e9", "1e38", "1e-45", "inf", "nan"};
  int tCount = 0;
  for (const char* tPart : {"src", "res"}) {
    for (const auto& tEntry : fs::recursive_directory_iterator(fs::path(InCheckout()) / tPart)) {
      const auto tKind = KindOf(tEntry.path());
      const auto tText = tKind ? stage::readFile(tEntry.path()) : std::nullopt;
      if (!tText) continue;
      Write(aiFolder / std::to_string(tCount++), static_cast<char>(*tKind) + *tText);
      for (std::sregex_iterator tAt(tText->begin(), tText->end(), tWord), tEnd; tAt != tEnd; ++tAt) {
        for (std::size_t i = 1; i < tAt->size(); ++i) {
          if ((*tAt)[i].matched) tWords.insert((*tAt)[i]);
        }
      }
    }
  }
  Write(aiFolder / "layout", static_cast<char>(DataFile::Layout) + std::string(LAYOUT));
  Write(aiFolder / "sheet", static_cast<char>(DataFile::Sheet) + std::string(SHEET));
  Write(aiFolder / "skeleton", static_cast<char>(DataFile::Skeleton) + std::string(SKELETON));
  std::ofstream tOut(aiWords);
  for (const std::string& tText : tWords) tOut << '"' << tText << "\"\n";
}

}  // namespace

}  // namespace tableclient

using namespace tableclient;

int main(int aiCount, char** aiArguments) {
  if (aiCount != 2) return std::cerr << "usage: fuzz_seeds FOLDER\n", 2;
  SDL_setenv("SDL_AUDIODRIVER", "dummy", 1);
  logging::SetSink({});
  const fs::path tFolder = aiArguments[1];
  fs::create_directories(tFolder / "packets");
  fs::create_directories(tFolder / "files");
  WriteTraffics(tFolder / "packets");
  WriteData(tFolder / "files", tFolder / "words.dict");
}
