// All that a game needs to describe and register its buy-in screens.
#pragma once

#include "comm/buyin/applyleaguecoinpag.h"
#include "comm/buyin/buytexts.h"
#include "comm/buyin/controlbuyinmsgpag.h"
#include "comm/buyin/gotoshoppag.h"
#include "comm/buyin/popbuypag.h"

// All but the amount, whose field differs.
template <class Request>
Request RequestToBuy(const tableroombase& aiRoom, const Purchase& aiPurchase) {
  Request tRequest;
  tRequest.set_uuid(aiRoom.GetUuid());
  tRequest.set_lgameroomid(aiRoom.GetGameRoomId());
  tRequest.set_lclubid(aiPurchase.miClubId);
  return tRequest;
}
