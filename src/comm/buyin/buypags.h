// All that a game needs to describe and register its buy-in screens.
#pragma once

#include <span>

#include "comm/buyin/buyterms.h"
#include "comm/buyin/buytexts.h"
#include "comm/screen/widgets.h"

namespace tableclient {

// With them the request badges and the shop prompt, under the game's prefix. The terms outlive the desk.
void RegisterBuyPags(uimgrbase& aiScreens, const std::string& aiPrefix, std::span<const BuyDialog> aiDialogs,
                     const ApplicationTerms& aiApplication);

// All but the amount, whose field differs.
template <class Request>
Request RequestToBuy(const tableroombase& aiRoom, const Purchase& aiPurchase) {
  auto tRequest = RequestOfRoom<Request>(aiRoom);
  tRequest.set_lclubid(aiPurchase.miClubId);
  return tRequest;
}

}  // namespace tableclient
