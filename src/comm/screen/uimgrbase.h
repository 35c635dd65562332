// The screens of one desk, an open table, by their names. The desk's frame (gamedeskmain) opens and closes
// them here. A screen is built when it first opens. Most are kept for a while after closing, to open again.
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
  Opened CreateUi(const std::string& aiName, const EventData& aiData);  // an open one opens anew
  uibase* GetUiObj(const std::string& aiName) const;                    // an open screen
  uibase::Blocking GetBlocking() const;      // the most that one of the open screens blocks
  void RemoveUi(const std::string& aiName);  // closes it
  void RemoveAllUi();            // closes all into the cache; given: also those whose IsCacheUi is false
  void ExitAllUi();              // closes all for good
  void RemoveAllCacheUiList();   // forgets the closed ones
  void Update(float aiSeconds);  // in every frame
  void FitView();                // after a change of the view: fits the open screens, or replaces them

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
  void Replace(const std::shared_ptr<uibase>& aiFormer);     // by a new one, which takes over from it
  void Exit(std::shared_ptr<uibase> aiPag);
  void CleanCache();

  gamedeskbase& miGameDesk;
  const char* miModule;  // the game's registry, as the log names it
  Registry miUiRegList;
  Screens miUiList;                                 // the open ones
  Screens miCacheUiObjList;                         // closed ones that may open again
  int miOpenings = 0;                               // so far: each has its number, see uibase::GetOpening
  std::vector<std::shared_ptr<uibase>> miUpdating;  // Update's copy of miUiList; kept to save allocations
};

}  // namespace tableclient
