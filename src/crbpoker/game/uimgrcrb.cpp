// Each screen is one line.
#include "crbpoker/game/uimgrcrb.h"

#include "comm/infocard/commoninputpag.h"
#include "comm/infocard/otherinfopag.h"
#include "comm/infocard/otherinfoselfpag.h"
#include "comm/settings/settingpag.h"
#include "comm/tips/commontippag.h"
#include "comm/tips/errorpag.h"
#include "comm/tips/kickouttipspag.h"
#include "comm/tips/weaktipspag.h"
#include "crbpoker/game/buyin/crbbuyin.h"
#include "crbpoker/game/mainmenu/crbmainmenupag.h"
#include "crbpoker/game/mainscene/crbmainscenepag.h"
#include "crbpoker/game/otherinfo/crbinfocards.h"
#include "crbpoker/game/review/crbreviewmainpag.h"
#include "crbpoker/game/setting/crbsettings.h"

uimgrcrb::uimgrcrb(gamedeskbase& aiDesk) : uimgrbase(aiDesk) {
  // The table and its menus.
  Register<crbmainscenepag>("crbmainscenepag");
  Register<crbmainmenupag>("crbmainmenupag");

  // Buying in.
  crb::RegisterBuyPags(*this);

  // Records.
  Register<crbreviewmainpag>("crbreviewmainpag");

  // Info cards and settings.
  Register<otherinfopag>("crbotherinfopag", CrbInfoCardTerms);
  Register<otherinfoselfpag>("crbotherinfoselfpag", CrbInfoCardTerms);
  Register<commoninputpag>("crbcommoninputpag", CrbInfoCardTerms);
  Register<settingpag>("crbsettingpag", CrbSettingTerms);

  // Tips and notices.
  Register<commontippag>("commontippag");
  Register<errorpag>("errorpag");
  Register<weaktipspag>("crbweaktipspag");
  Register<kickouttipspag>("kickouttipspag");
}
