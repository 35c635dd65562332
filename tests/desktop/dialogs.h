// The dialogs over a practice table as a player has them: what a finger can reach, the ways to some of them,
// and the way out of any.
#pragma once

#include <functional>
#include <map>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "comm/desk/tabledesk.h"
#include "stage/widget.h"
#include "support/openscreen.h"

namespace tableclient {

class PracticeTable;

using Widgets = std::vector<std::shared_ptr<stage::Widget>>;
using Wait = std::function<void(int aiMilliseconds)>;  // lets the table go on
Wait WaitAt(PracticeTable& aiTable);

tabledesk* GetPracticeDesk();                   // null while there is none
OpenScreen GetScreen(std::string_view aiName);  // of that desk; without the game's prefix

// A screen of the client or a page of the host, which the player has to answer or to close.
struct Dialog {
  std::string miName;
  stage::NodePtr miRoot;
};
std::vector<Dialog> GetDialogs();      // from the lowest up
std::optional<Dialog> GetTopDialog();  // none when there is only the table

Widgets GetWidgets(stage::Node& aiRoot);            // that are visible and take touches; some may be covered
std::string GetLabel(const stage::Node& aiWidget);  // "sharerow/blankbutton"
// On the part of a widget that is on the screen, by shares of its width and height.
stage::Vec2 GetPlace(const stage::Node& aiWidget, stage::Vec2 aiShares);
std::optional<stage::Vec2> FindUncoveredPlace(const stage::Widget& aiWidget);
std::optional<stage::Vec2> FindPlace(std::string_view aiWidget);  // of a widget that a finger can reach
bool CanReachMenu();

// Taps what a dialog offers, first what looks like the way out.
class DialogCloser {
 public:
  // One tap. Ends with a std::runtime_error when a dialog has had far more than it has widgets.
  void Tap(const Dialog& aiDialog);
  void CloseAll(const Wait& aiWait);

 private:
  std::map<std::string, int> miTaps;  // by dialog, and by dialog and widget
};

struct WayToDialog {
  std::string miScreen;  // without the game's prefix
  std::vector<std::string> miTaps;

  // For a user who plays; it takes at most 300 ms, and the dialog may still slide in. Ends with a
  // std::runtime_error when it doesn't lead there.
  void Go(const Wait& aiWait) const;
};
const std::vector<WayToDialog>& GetWaysToDialogs(const std::string& aiGame);

// What a test's player sets stays out of the other tests.
struct OwnPreferences {
  OwnPreferences();
  ~OwnPreferences();
};

}  // namespace tableclient
