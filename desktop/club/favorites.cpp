// The client has the app save a hand, and the app asks the server. The server's answer comes to the client.
#include "desktop/club/favorites.h"

#include "desktop/club/playedhands.h"
#include "globaldefine.h"
#include "proto/TavorinCmd.pb.h"
#include "proto/TavorinHttp.pb.h"

namespace tableclient {

using namespace TavorinCmd_pb;
using namespace TavorinHttp_pb;

namespace {
const Offer<Favorites> Local_Offer("favorites");  // the club makes one at every table
}

void Favorites::Save(int aiGameType, std::int64_t aiHandId) {
  int tError = 0;
  // The newest hand is in the review as soon as it has a result.
  if (aiHandId < 1 || aiHandId > miDealer.GetProgress().miHandId) {
    tError = ERROR_CODE_NO_SUCH_HAND;
  } else if (miHands.size() >= MOST && !miHands.contains(aiHandId)) {
    tError = TavorinCommon_pb::ERROR_CODE_TYPE_BEYOND_THE_LIMIT;
  } else {
    miHands.insert(aiHandId);
  }
  if (aiGameType == GAME_TYPE_CRB)
    miClub.Push(Cmd_SCSaveCrbFavoriteRsp, OfRoom<SCSaveCrbFavoriteRsp>(tError));
  if (aiGameType == GAME_TYPE_POFC)
    miClub.Push(Cmd_SCSaveOfcFavoriteRsp, OfRoom<SCSaveOfcFavoriteRsp>(tError));
}

void Favorites::Remove(int aiGameType, std::int64_t aiHandId) {
  const int tError = miHands.erase(aiHandId) > 0 ? 0 : ERROR_CODE_NO_SUCH_HAND;
  if (aiGameType == GAME_TYPE_CRB)
    miClub.Push(Cmd_SCRemoveCrbFavoriteRsp, OfRoom<SCRemoveCrbFavoriteRsp>(tError));
  if (aiGameType == GAME_TYPE_POFC)
    miClub.Push(Cmd_SCRemoveOfcFavoriteRsp, OfRoom<SCRemoveOfcFavoriteRsp>(tError));
}

}  // namespace tableclient
