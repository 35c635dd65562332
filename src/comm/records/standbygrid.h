// The spectators of the standings: their number, and their heads in lines.
#pragma once

#include <limits>
#include <memory>
#include <vector>

#include "comm/table/headsprites.h"
#include "stage/layout.h"

namespace TavorinCommon_pb {
class UserBaseInfoNet;
}

namespace tableclient {

class tabledesk;

struct Spectator {
  std::shared_ptr<const TavorinCommon_pb::UserBaseInfoNet> miUser;
  bool miIsOnline = true;
};
using Spectators = std::vector<Spectator>;

struct GridTerms {
  std::size_t miPerLine = 3;
  std::size_t miMostHeads = std::numeric_limits<std::size_t>::max();  // the others are only counted
  // Puts the frame round a head. The picture that aiFrame names is the frame's, not the head's.
  std::function<void(stage::Sprite& aiHead, stage::Size aiSize, Head aiFrame)> miSetFrame =
      SetHeadSpriteFrame;
  std::function<void(const Spectator& aiTapped)> miOnTap = {};
};

class standbygrid {
 public:
  standbygrid(tabledesk& aiDesk, GridTerms aiTerms);

  const stage::Layout& GetLayout() const { return miLayout; }
  void Show(Spectators aiSpectators);  // those of them who have no seat
  void Forget();             // before a new list comes: the old heads stay in sight, but change no more
  void AddStandbyPagList();  // in each frame: builds a few more heads, as each asks the host for pictures
  void ReloadHead(std::int64_t aiUuid) const;

 private:
  void CreateStandByLineUI();  // the lines, still empty, with places for all heads
  stage::Layout GetCreateStandByWatchUI(const Spectator& aiSpectator) const;
  void SetStandUserHeadSprite(std::size_t aiPlace) const;
  void SetCount(std::size_t aiCount) const;

  tabledesk& miGameDesk;
  const GridTerms miTerms;
  const stage::Layout miLayout;
  stage::Text* miCount = nullptr;  // kept, as the cowboy table moves the title bar out of miLayout
  Spectators miWatchData;
  std::vector<stage::Layout> miWatchLinePagList;
  std::vector<stage::Layout> miWatchPagList;  // the heads built so far, in the order of miWatchData
};

}  // namespace tableclient
