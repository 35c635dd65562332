// Sits at a table of the practice club, and keeps what is said and touched there as short scenes, each of
// which begins with the player coming in.
#pragma once

#include <set>

#include "fuzz/replay.h"

namespace tableclient {

struct Scene {
  std::string miName;
  Traffic miTraffic;     // the first step is the answer that brings the room
  std::string miScreen;  // is open at the end
  // It is there for its last packet; the other scenes are a dialog's, and each packet on the way there
  // counts.
  bool miIsOfLastPacket = false;
  std::vector<int> miRequests = {};  // the commands that the client has sent on the way to a dialog
};

// All of it ends with a std::runtime_error when the table doesn't do what is expected of it.
class Recorder {
 public:
  Recorder(std::string aiName, TableOptions aiOptions, bool aiIsLandscape, std::vector<Scene>& aiScenes);
  Club& GetClub() { return miClub; }

  // The player plays by itself. The first packet of each kind in each state of a hand makes a scene.
  void PlayHands(int aiCount);
  // The same, unrecorded, until this holds.
  void PlayUntil(const std::function<bool()>& aiHolds);

  // A scene of a dialog: a new client comes in, taps, and sees the screen.
  void ComeIn();
  void Tap(const std::string& aiWidget);
  void TapHead(bool aiIsOwn);
  void Type(const std::string& aiText);
  void Open(const std::string& aiScreen);
  void Wait(int aiFrames);
  void Keep(const std::string& aiName, const std::string& aiScreen);
  void Visit(const std::string& aiName, std::initializer_list<const char*> aiTaps,
             const std::string& aiScreen);

 private:
  std::vector<Step> Hear();
  Traffic AskForRoom();
  std::vector<Step> Frame();  // gives what came before it
  void Until(const std::string& aiWhat, const std::function<bool()>& aiHolds);
  void Do(const Step& aiStep);

  const std::string miName;
  std::vector<Scene>& miScenes;
  Setting miSetting;
  Club miClub;
  std::optional<Replay> miTable;
  Traffic miTraffic;            // since the player came in
  std::vector<int> miRequests;  // likewise
};

}  // namespace tableclient
