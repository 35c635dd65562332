// News of other tables: one is full and ready to play, a tournament begins or is cancelled. They are cards
// that hang from the top of the screen, most with a button that leads there. Every push opens the screen,
// which adds a card, or renews that of the same table. With the last card the screen closes.
#pragma once

#include <functional>
#include <optional>
#include <vector>

#include "comm/screen/tablepag.h"
#include "stage/controls.h"

namespace tableclient {

class pushlistpag : public tablepag {
 public:
  void Init() override;
  void AdaptResolution() override;
  void OnOpen(const EventData& aiData) override;
  void OnUpdate(float aiSeconds) override;
  bool FitView() override;
  float GetReadingTime() const override { return 0; }  // InsertCard gives each card its own

 protected:
  enum EXIST_TYPE { LOCAL_EXIST_FOREVER, LOCAL_EXIST_FIFTEEN_SECONDS };
  struct Notice {
    std::string miTitle;
    const char* miText = nullptr;        // a key of the game's texts
    const char* miCaption = nullptr;     // the enter button's, a key too; null: it has no button
    std::int64_t lGameRoomID = 0;        // the table or tournament that it is about; 0: it leads nowhere
    std::function<void()> miEnter = {};  // asks for that room
    EXIST_TYPE miExistType = LOCAL_EXIST_FOREVER;
  };

  // aiGame has the texts and both layouts. The cowboy table has none of its own, and gives Caribbean stud.
  pushlistpag(gamedeskbase& aiDesk, const TableGame& aiGame, std::string_view aiList, std::string_view aiCard)
      : tablepag(aiDesk), miGame(aiGame), miListLayout(aiList), miCardLayout(aiCard) {
    miZOrder = 90;
  }
  static const TableGame& GameOf(gamedeskbase& aiDesk) { return static_cast<tabledesk&>(aiDesk).GetGame(); }
  virtual std::optional<Notice> Read(const RoomNotice& aiRspData) const = 0;  // a push; none: no card

 private:
  struct Card {
    stage::Layout miLayout;
    int miType;  // a POP_TYPE
    Notice miNotice;
    std::int64_t miOpenTime;  // whole seconds of the steady clock
  };
  void AddChildData(int aiType, const Notice& aiNotice);
  // Whether both are about the same table, or, where they lead nowhere, have the same title.
  static bool IsSameNews(const Notice& aiOne, const Notice& aiOther) {
    return aiOne.lGameRoomID == aiOther.lGameRoomID &&
           (aiOne.lGameRoomID != 0 || aiOne.miTitle == aiOther.miTitle);
  }
  Card& InsertCard(int aiType);
  stage::Layout CreateChildPag();
  void OnEnterButton(const stage::Node* aiCard);
  std::vector<Card>::iterator FindCard(const stage::Node* aiCard);
  void RemoveChildData(const stage::Node* aiCard);
  void Arrange();
  void AdjustListViewSize();

  const TableGame& miGame;
  const std::string_view miListLayout, miCardLayout;
  stage::ListView* miListView = nullptr;
  float miListTop = 0;                // as the layout has it
  std::vector<Card> miChildDataList;  // in the order of the list's items
};

}  // namespace tableclient
