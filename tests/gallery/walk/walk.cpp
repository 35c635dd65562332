// Plans the visits, makes each of them, and gathers what they found.
#include "gallery/walk/walk.h"

#include <algorithm>

#include <SDL.h>

#include "gallery/walk/textfaults.h"
#include "gallery/walk/workers.h"
#include "stage/files.h"

namespace tableclient::gallery {
namespace {

using nlohmann::json;
using Names = std::set<std::string>;

// Those that lie on their side.
const std::map<std::string, DeviceKind> TURNED_DEVICES = {
    {"landscape", {CClientPlatform::Platform::Android, {1920, 1080}}},
    {"tablet", {CClientPlatform::Platform::Android, {2048, 1536}}}};

struct Game {
  std::string miPrefix;
  Names miDevices;
};
// Filter knows a device word by cowboy's set alone, so that set has to hold the devices of the
// other games too. One listed only for stud would be taken for part of a screen's name.
const std::map<std::string, Game> GAMES = {
    {"stud", {"crb", {"android", "iphone", "ipad"}}},
    {"pineapple", {"pofc", {"android", "iphone", "ipad"}}},
    {"cowboy", {"cowboy", {"android", "iphone", "ipad", "landscape", "tablet"}}}};

// Points into the exhibits that were planned, which therefore must outlive it and stay where they
// are in memory.
struct Job {
  const Exhibit* miExhibit;
  std::string miLanguage, miDevice;

  // Names a fault's place and, with ".png" added, the picture's file; the slash gives each game a
  // folder. A state "won" follows the screen as ".won", and an empty one leaves out the dot as
  // well.
  std::string Place(const std::string& aiState = "") const {
    return fmt::format("{}/{}{}{}-{}-{}", miExhibit->miGame, miExhibit->miEntry.miScreen,
                       aiState.empty() ? "" : ".", aiState, miLanguage, miDevice);
  }
};

// Words of one kind widen the choice, and the kinds narrow each other: "stud pineapple ipad" takes
// both games, but only on the ipad.
struct Filter {
  explicit Filter(const std::vector<std::string>& aiWords) {
    for (const std::string& tWord : aiWords) {
      // A word that is no game, language or device counts as part of a screen's name. A misspelt
      // language thus usually matches no screen, and the plan comes out empty.
      Names& tKind = GAMES.contains(tWord)                          ? miGames
                     : LANGUAGES.contains(tWord)                    ? miLanguages
                     : GAMES.at("cowboy").miDevices.contains(tWord) ? miDevices
                                                                    : miScreens;
      tKind.insert(tWord);
    }
  }
  bool Takes(const Job& aiJob) const {
    const auto tTakes = [](const Names& aiNames, const std::string& aiName) {
      return aiNames.empty() || aiNames.contains(aiName);
    };
    const auto tIsNamed = [&](const std::string& aiPart) {
      // A part is enough: "promptpag" takes both "crbpromptpag" and "pofcpromptpag". The star has
      // been replaced by then, so names are matched with their prefix.
      return aiJob.miExhibit->miEntry.miScreen.find(aiPart) != std::string::npos;
    };
    return tTakes(miGames, aiJob.miExhibit->miGame) && tTakes(miLanguages, aiJob.miLanguage) &&
           tTakes(miDevices, aiJob.miDevice) &&
           (miScreens.empty() || std::ranges::any_of(miScreens, tIsNamed));
  }
  Names miGames, miLanguages, miDevices, miScreens;
};

std::vector<Job> Plan(const std::vector<Exhibit>& aiExhibits, const WalkOptions& aiOptions) {
  const Filter tFilter(aiOptions.miFilter);
  std::vector<Job> tJobs;
  for (const Exhibit& tExhibit : aiExhibits) {
    const auto& [tGame, tEntry] = tExhibit;
    for (const std::string& tDevice : GAMES.at(tGame).miDevices) {
      // An entry that names no devices is visited on all of its game's. One that names a device
      // its game lacks gets no job for it.
      if (!tEntry.miDevices.empty() && std::ranges::count(tEntry.miDevices, tDevice) == 0) continue;
      for (const auto& [tLanguage, tNumber] : LANGUAGES) {
        if (const Job tJob{&tExhibit, tLanguage, tDevice}; tFilter.Takes(tJob)) tJobs.push_back(tJob);
      }
    }
  }
  // Brings the visits to one screen together; being stable, the sort leaves their devices and
  // languages in the order planned above.
  std::ranges::stable_sort(tJobs, {}, [](const Job& aiJob) {
    return aiJob.miExhibit->miGame + aiJob.miExhibit->miEntry.miScreen;
  });
  return tJobs;
}

// Makes one visit, and notes what goes wrong in it.
class Visitor {
 public:
  Visitor(const Job& aiJob, const WalkOptions& aiOptions)
      : miJob(aiJob),
        miGame(aiJob.miExhibit->miGame),
        miEntry(aiJob.miExhibit->miEntry),
        miOptions(aiOptions) {}

  json Run() {
    logging::SetSink(std::bind_front(&Visitor::ReadLog, this));  // until the table takes it
    try {
      Go();
    } catch (const std::exception& tError) {
      Fault(miEntry.miScreen + ": " + tError.what());
    }
    // Judged only after the visit, because the log can refuse a screen before Go has filled
    // miKnown. What was noted before an exception is still reported.
    for (const std::string& tScreen : miRefused) {
      if (!miKnown.contains(tScreen)) Fault(tScreen + " is asked for and not registered");
    }
    return {{"opened", miOpened}, {"faults", miFaults}, {"registered", miRegistered}};
  }

 private:
  void Go() {
    const bool tIsLandscape = TURNED_DEVICES.contains(miJob.miDevice);
    stage::setWritablePath({});  // forgets the settings of the last visit
    // Has to follow setWritablePath, which would forget it, and to precede the table, which is
    // built under this setting.
    if (tIsLandscape) stage::setPreference("cowboyrotation", "landscape");
    const DeviceKind& tDevice = (tIsLandscape ? TURNED_DEVICES : DEVICES).at(miJob.miDevice);
    TableOptions tTable = HardTable(miGame);
    if (miEntry.miTable) miEntry.miTable(tTable);

    Visit tVisit(tDevice, tTable, LANGUAGES.at(miJob.miLanguage), std::bind_front(&Visitor::ReadLog, this),
                 std::bind_front(&Visitor::Look, this));
    // A name registered without a maker is known but not put among the registered: asking for it
    // is no fault, and Walk doesn't demand an entry for it.
    for (const auto& [tName, tMake] : tVisit.GetDesk().GetUiMgr()->GetRegistered()) {
      miKnown.insert(tName);
      if (tMake) miRegistered.insert(tName);
    }
    if (miEntry.miWay) miEntry.miWay(tVisit);
    // A way that showed nothing, or no way at all, still gets one look at whatever is open at the
    // end.
    if (miOpened == 0) tVisit.Show();
  }

  void ReadLog(std::string_view aiLine) {
    const auto tHas = [&](std::string_view aiPart) { return aiLine.find(aiPart) != std::string_view::npos; };
    constexpr std::string_view tStage = "stage: ";  // which has nothing but complaints to say
    if (aiLine.starts_with(tStage)) Fault(std::string(aiLine.substr(tStage.size())));
    if (tHas("file=[themetables]")) Fault(std::string(aiLine.substr(aiLine.find(';') + 2)));
    if (tHas("error ui no registered")) {
      // The name stands in the last pair of brackets: a line that ends in "[shoppag]" gives
      // "shoppag".
      const std::size_t tFrom = aiLine.rfind('[') + 1;
      miRefused.emplace(aiLine.substr(tFrom, aiLine.rfind(']') - tFrom));
    }
  }

  stage::Node* FindScreen(Visit& aiVisit) const {
    if (!miEntry.miWidget.empty()) return aiVisit.miTable.miStage.scene()->find(miEntry.miWidget);
    const uibase* tScreen = aiVisit.GetDesk().GetUiMgr()->GetUiObj(miEntry.miScreen);
    return tScreen ? tScreen->GetRootNode() : nullptr;
  }

  void Look(Visit& aiVisit, const std::string& aiState) {
    // Counted before the checks, so a screen that turns out not to be on show doesn't make Go look
    // a second time.
    ++miOpened;
    stage::Node* tScreen = FindScreen(aiVisit);
    if (!tScreen || !tScreen->running() || !tScreen->shown())
      return Fault(miEntry.miScreen + " is not on show", aiState);
    // The picture comes before the look, which may move the scene on: LookAtTexts runs a frame.
    if (!miOptions.miPictures.empty()) {
      const auto tFile = miOptions.miPictures / (miJob.Place(aiState) + ".png");
      std::filesystem::create_directories(tFile.parent_path());
      if (!aiVisit.miTable.miStage.savePng(tFile)) Fault("the picture cannot be written", aiState);
    }
    for (const std::string& tFault : miOptions.miLook(aiVisit, *tScreen)) Fault(tFault, aiState);
  }

  // Faults are gathered by their words, each with a set of places, so the same one found twice in
  // one place counts once.
  void Fault(const std::string& aiWhat, const std::string& aiState = "") {
    miFaults[aiWhat].insert(miJob.Place(aiState));
  }

  const Job& miJob;
  const std::string& miGame;
  const Entry& miEntry;
  const WalkOptions& miOptions;
  int miOpened = 0;
  std::map<std::string, Names> miFaults;
  Names miRegistered;
  Names miKnown;  // also those that a game does without on purpose
  Names miRefused;
};

}  // namespace

std::vector<std::string> LookAtTexts(Visit& aiVisit, stage::Node&) {
  return FindTextFaults(aiVisit.GetFreeTexts(), [&] { aiVisit.miTable.Frame(); });
}

// Joins the names from the root down. Nameless nodes leave no trace, and siblings of the same name
// share a path: "root", a nameless node and "ok" give "root/ok".
std::string GetPath(const stage::Node& aiNode) {
  if (!aiNode.parent()) return aiNode.name();
  return GetPath(*aiNode.parent()) + (aiNode.name().empty() ? "" : "/" + aiNode.name());
}

TableOptions HardTable(const std::string& aiGame) {
  return {.miGame = aiGame,
          .miNick = "Alexandrina Wolkenstein",
          .miNicks = {"Casa Grande de Macau", "Maximiliano Albuquerque", "东方不败独孤求败风清扬", "Wen Li",
                      "さくらんぼ大好きな山田さん", "WWWWWWWWWWWWWWWW", "Inês"},
          .miScale = 1300};
}

Screens::Screens(std::initializer_list<const char*> aiGames, const std::vector<Entry>& aiEntries) {
  for (const char* tGame : aiGames) {
    for (const Entry& tEntry : aiEntries) All().push_back({tGame, tEntry});
  }
}

std::vector<Exhibit>& Screens::All() {
  // Made at the first call, so Screens objects that are initialised before main can add to it in
  // whatever order they come.
  static std::vector<Exhibit> tAll;
  return tAll;
}

Report Walk(const std::vector<Exhibit>& aiExhibits, const WalkOptions& aiOptions) {
  // A copy, since the stars are replaced in it. The jobs point to its elements, so it must not
  // grow or shrink once they are planned.
  std::vector<Exhibit> tExhibits = aiExhibits;
  std::map<std::string, Names> tShown, tRegistered;  // by game
  for (auto& [tGame, tEntry] : tExhibits) {
    const std::string& tPrefix = GAMES.at(tGame).miPrefix;
    // For stud "*promptpag" becomes "crbpromptpag". This comes before Plan, as the filter, the
    // places and the search for the screen all use the full name.
    if (tEntry.miScreen.starts_with('*')) tEntry.miScreen.replace(0, 1, tPrefix);
    tShown[tGame].insert(tEntry.miScreen);
  }
  const std::vector<Job> tJobs = Plan(tExhibits, aiOptions);
  const auto tResults =
      RunOnAllCores(tJobs.size(), [&](std::size_t aiJob) { return Visitor(tJobs[aiJob], aiOptions).Run(); });

  Report tReport;
  // Naming the key is enough to enter the fault, with an empty list of places.
  if (tJobs.empty()) tReport.miFaults["no screen passes the filter"];
  for (std::size_t tAt = 0; tAt < tJobs.size(); ++tAt) {
    const auto& [tGame, tEntry] = *tJobs[tAt].miExhibit;
    const json& tResult = tResults[tAt];
    // Run returns an object even when the visit throws, so null means that the job never delivered
    // its result.
    if (tResult.is_null()) {
      tReport.miFaults[tGame + ": " + tEntry.miScreen + " crashes or hangs"].push_back(tJobs[tAt].Place());
      continue;
    }
    tReport.miOpened += tResult["opened"].get<int>();
    tRegistered[tGame].merge(tResult["registered"].get<Names>());
    for (const auto& tFault : tResult["faults"].items()) {
      for (const json& tPlace : tFault.value())
        tReport.miFaults[tGame + ": " + tFault.key()].push_back(tPlace);
    }
  }
  // A filter by screen leaves others out on purpose, so only without one is the check for missing
  // entries made. Filters by game do no harm: a game without visits has nothing in tRegistered.
  const bool tIsOfAllScreens = Filter(aiOptions.miFilter).miScreens.empty();
  for (const auto& [tGame, tScreens] : tRegistered) {
    for (const std::string& tScreen : tScreens) {
      if (!tIsOfAllScreens) break;
      if (!tShown[tGame].contains(tScreen))
        tReport.miFaults[tGame + ": " + tScreen + " is registered, and no entry shows it"];
    }
  }
  return tReport;
}

}  // namespace tableclient::gallery
