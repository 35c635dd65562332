// What the player has just set shows until the host's own record says the same, or no answer comes in time.
#include "comm/records/reviewstar.h"

#include "comm/room/tableroombase.h"
#include "host/record.h"
#include "hub.h"
#include "net/protocolcenter.h"
#include "stage/controls.h"

namespace tableclient {

constexpr stage::Color Self_Collection_Normal_Color{217, 175, 109};
constexpr stage::Color Self_Collection_Gray_Color{92, 92, 92};

void reviewstar::ShowHand(std::int64_t aiHand) {
  miHandid = aiHand;
  UpdateCollectCheckBox();
}

void reviewstar::UpdateCollectionData() {
  const HostRecord tFavorites = Host().GetFavoriteData();
  const std::int64_t tCount = RecordInteger(tFavorites, "favoritecount");
  const std::int64_t tMost = RecordInteger(tFavorites, "maxfavoritecount");
  miIsFullCollection = tCount >= tMost;
  auto& tCounter = miPagObj.get<stage::Text>("collectionnumtext");
  tCounter.setText(fmt::format("{}/{}", std::min(tCount, tMost), tMost));
  tCounter.setColor(miIsFullCollection ? Self_Collection_Gray_Color : Self_Collection_Normal_Color);
  UpdateCollectCheckBox();
}

// When the favourites are full, one of them can still be given up.
void reviewstar::UpdateCollectCheckBox() {
  const bool tIsFavorite = miHandid > 0 && IsFavorite();
  auto& tBox = miPagObj.get<stage::CheckBox>("collectcheckbox");
  tBox.setSelected(tIsFavorite);
  tBox.setEnabled(tIsFavorite || !miIsFullCollection);
}

void reviewstar::OnCollectionButton() {
  auto& tBox = miPagObj.get<stage::CheckBox>("collectcheckbox");
  if (miHandid <= 0) return tBox.setSelected(false);
  G_Hub->miNetMgr->miOpenFavorites.Ask(miGameRoom.GetGameRoomId(), miHandid, tBox.selected());
  miWasUnanswered = true;  // else OnUpdate would miss an answer that comes before the next frame
  const int tGame = G_Hub->GamegLobal->GetGameType();
  if (tBox.selected()) {
    Host().Collection(tGame, GetShownHand());
  } else {
    Host().CancelCollection(tGame, GetShownHand());
  }
}

// Draws the star anew when the host has answered, or no answer came in time.
void reviewstar::OnUpdate() {
  const bool tWasUnanswered = std::exchange(miWasUnanswered, GetUnanswered().has_value());
  if (tWasUnanswered && !miWasUnanswered) UpdateCollectionData();
}

std::vector<std::int64_t> reviewstar::GetShownHand() const {
  return {miGameRoom.GetUuid(), miGameRoom.GetGameRoomId(), miHandid};
}

std::optional<bool> reviewstar::GetUnanswered() const {
  return G_Hub->miNetMgr->miOpenFavorites.Find(miGameRoom.GetGameRoomId(), miHandid);
}

bool reviewstar::IsFavorite() const {
  if (const std::optional<bool> tAsked = GetUnanswered()) return *tAsked;
  return Host().IsCollection(miGameRoom.GetUuid(), miGameRoom.GetGameRoomId(), miHandid) == 1;
}

}  // namespace tableclient
