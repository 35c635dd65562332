// The screens of one desk by name: one of each, built when first asked for, most kept a while after closing.
#pragma once

#include <functional>
#include <map>
#include <vector>

#include "comm/screen/uibase.h"

namespace tableclient {

class uimgrbase {
 public:
  uimgrbase(gamedeskbase& aiDesk, const char* aiModule) : miGameDesk(aiDesk), miModule(aiModule) {}
  virtual ~uimgrbase() = default;

  struct Opened {
    bool miIsNew = false;  // it wasn't open: the caller adds its root, unless OnOpen has closed it
    uibase* miPag = nullptr;
  };
  Opened CreateUi(const std::string& aiName, const EventData& aiData);
  uibase* GetUiObj(const std::string& aiName) const;  // an open screen
  uibase::Blocking GetBlocking() const;               // the most that one of the open screens blocks
  void RemoveUi(const std::string& aiName);
  void RemoveAllUi();  // closes all into the cache; given: also those whose IsCacheUi is false
  void ExitAllUi();    // for good
  void RemoveAllCacheUiList();
  void Update(float aiSeconds);
  void FitView();

  // A screen that the games share gets its game's description, a constant that outlives the desk.
  template <class Pag, class... Terms>
  void Register(const std::string& aiName, Terms&... aiTerms) {
    RegisteredUi(aiName, [&aiTerms...](gamedeskbase& aiDesk) -> std::shared_ptr<uibase> {
      return std::make_shared<Pag>(aiDesk, aiTerms...);
    });
  }
  // A screen that the client doesn't have: whoever asks for it gets none.
  void Register(const std::string& aiName) { RegisteredUi(aiName, nullptr); }
  using Registry = std::map<std::string, std::function<std::shared_ptr<uibase>(gamedeskbase&)>>;
  const Registry& GetRegistered() const { return miUiRegList; }  // for tests that open every screen

 private:
  using Screens = std::map<std::string, std::shared_ptr<uibase>>;
  void RegisteredUi(const std::string& aiName, Registry::mapped_type aiCreate);
  void Open(uibase& aiPag, const EventData& aiData);
  std::shared_ptr<uibase> Build(const std::string& aiName);  // null: no such screen
  void Replace(const std::shared_ptr<uibase>& aiFormer);
  void Exit(std::shared_ptr<uibase> aiPag);

  gamedeskbase& miGameDesk;
  const char* miModule;  // the game's registry, as the log names it
  Registry miUiRegList;
  Screens miUiList;
  int miOpenings = 0;  // so far: each has its number, see uibase::GetOpening
  Screens miCacheUiObjList;
  std::vector<std::shared_ptr<uibase>> miUpdating;  // Update's; a member to save an allocation a frame
};

}  // namespace tableclient
