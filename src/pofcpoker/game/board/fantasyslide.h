// How the fantasy board takes the place of the normal one when a fantasy hand follows, and how it goes again.
// Both play on the fantasy board, which is empty then. aiDone runs between the two steps:
//
//   EnterAnimation   0.3 s: the rows shrink, and move from their normal place.   0.8 s: the panels slide in.
//   LeaveAnimation   0.8 s: the panels slide out.   0.3 s: the rows grow, and move back.
#pragma once

#include <array>

#include "stage/action.h"
#include "stage/layout.h"
#include "stage/stage.h"

namespace tableclient::pofc {

class fantasyslide {
 public:
  explicit fantasyslide(const stage::Layout& aiBoard) : miBoard(aiBoard) {}
  void Init() {  // once the board has loaded its layout
    for (Panel& tPanel : miPanels) tPanel.originalPos = miBoard.get(tPanel.miName).position();
  }

  void Reset() {  // ends what plays: all lies as in a fantasy hand
    auto& tRows = miBoard.get("cardnode");
    tRows.stopActions();
    tRows.setScale(Local_Scale);
    tRows.setPosition(miBoard.get("cardpos").position());
    for (const Panel& tPanel : miPanels) {
      stage::Node& tNode = miBoard.get(tPanel.miName);
      tNode.stopActions();
      tNode.setPosition(tPanel.originalPos);
    }
  }

  void EnterAnimation(std::function<void()> aiDone) {
    OnInitActionNodePos();
    for (const Panel& tPanel : miPanels) {
      stage::Node& tNode = miBoard.get(tPanel.miName);
      tNode.setPosition(tPanel.actionPos);
      tNode.run(stage::sequence(stage::delay(Local_RowsSeconds),
                                stage::moveTo(Local_PanelSeconds, tPanel.originalPos)));
    }
    auto& tRows = miBoard.get("cardnode");
    tRows.setPosition(miBoard.get("cardactionpos").position());
    tRows.setScale(1);
    tRows.run(stage::sequence(MoveRows(miBoard.get("cardpos"), Local_Scale), stage::call(std::move(aiDone))));
  }

  void LeaveAnimation(std::function<void()> aiDone) {
    OnInitActionNodePos();
    for (const Panel& tPanel : miPanels)
      miBoard.get(tPanel.miName).run(stage::moveTo(Local_PanelSeconds, tPanel.actionPos));
    miBoard.get("cardnode")
        .run(stage::sequence(stage::delay(Local_PanelSeconds), stage::call(std::move(aiDone)),
                             MoveRows(miBoard.get("cardactionpos"), 1)));
  }

 private:
  void OnInitActionNodePos() {  // each time: the screen may have another size now
    const stage::Size tScreen = stage::Stage::current().visibleSize();
    auto& [tCards, tTypes, tSorts] = miPanels;
    tCards.actionPos = {-tScreen.width / 2 - LOCAL_CARD_WIDTH * 9 / 2, tCards.originalPos.y};
    tTypes.actionPos = {tScreen.width, tTypes.originalPos.y};
    tSorts.actionPos = {tSorts.originalPos.x, -miBoard.get("colorsortbutton").size().height - tScreen.height};
  }
  static stage::ActionPtr MoveRows(const stage::Node& aiPlace, float aiScale) {
    return stage::together(stage::scaleTo(Local_RowsSeconds, aiScale),
                           stage::moveTo(Local_RowsSeconds, aiPlace.position()));
  }

  static constexpr float Local_Scale = 0.8f;                    // of the rows and cards in a fantasy hand
  static constexpr float LOCAL_CARD_WIDTH = 138 * Local_Scale;  // nine wait side by side
  static constexpr float Local_RowsSeconds = 0.3f;
  static constexpr float Local_PanelSeconds = 0.8f;

  const stage::Layout& miBoard;
  struct Panel {
    const char* miName;
    stage::Vec2 originalPos = {};  // in a fantasy hand
    stage::Vec2 actionPos = {};    // beyond the screen
  };
  // The cards that wait, the shortcuts to hands, and the buttons that sort.
  std::array<Panel, 3> miPanels{{{"choosenode"}, {"typebuttonnode"}, {"sortbuttonnode"}}};
};

}  // namespace tableclient::pofc
