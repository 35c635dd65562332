// popbuypag is the dialog of a forced buy-in, buypag of any other. The game's table says what each sells.
#include "comm/buyin/buypags.h"

#include "comm/buyin/applyleaguecoinpag.h"
#include "comm/buyin/controlbuyinmsgpag.h"
#include "comm/buyin/gotoshoppag.h"
#include "comm/buyin/popbuypag.h"

namespace tableclient {

void RegisterBuyPags(uimgrbase& aiScreens, const std::string& aiPrefix, std::span<const BuyDialog> aiDialogs,
                     const ApplicationTerms& aiApplication) {
  for (const BuyDialog& tDialog : aiDialogs) {
    if (tDialog.miKind == BUY_TYPE_FORCED) {
      aiScreens.Register<popbuypag>(tDialog.miPagName, tDialog);
    } else {
      aiScreens.Register<buypag>(tDialog.miPagName, tDialog);
    }
  }
  aiScreens.Register<applyleaguecoinpag>(aiApplication.miPagName, aiApplication);
  aiScreens.Register<controlbuyinmsgpag>(aiPrefix + "controlbuyinmsgpag");  // buy-ins wait for approval
  aiScreens.Register<gotoshoppag>(aiPrefix + "gotoshoppag");                // coins have run short
}

}  // namespace tableclient
