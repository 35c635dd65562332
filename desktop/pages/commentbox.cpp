// A line to type into, with the faces in rows under it.
#include "desktop/pages/commentbox.h"

#include "desktop/pages/sheet.h"
#include "stage/controls.h"

namespace tableclient {
namespace {
constexpr const char* NAME = "commentbox";
// FACE is the distance from one face to the next; the button itself is 16 smaller, which leaves 8
// free on each side.
constexpr float MARGIN = 40, LINE = 110, FACE = 144;
constexpr int LONGEST = 40;  // characters

// With the anchor at {0, 0}, aiPlace's origin is the lower left corner. The returned reference
// relies on the parent keeping the widget, as aiWidget lets go of it on return.
template <class Widget>
Widget& Add(stage::Node& aiParent, std::shared_ptr<Widget> aiWidget, std::string aiName,
            stage::Rect aiPlace) {
  aiWidget->setName(std::move(aiName));
  aiWidget->setAnchor({0, 0});
  aiWidget->setPosition(aiPlace.origin);
  aiWidget->setSize(aiPlace.size);
  aiWidget->setTouchable(true);
  aiParent.addChild(aiWidget);
  return *aiWidget;
}

void AddLine(stage::Node& aiBox, const std::string& aiText, const SendText& aiSend) {
  // Heights count upwards, so the line hangs from the box's upper edge. In a box 1080 wide the
  // field spans 40 to 890 and the button 930 to 1040.
  const float tRight = aiBox.size().width - MARGIN, tY = aiBox.size().height - MARGIN - LINE;
  auto& tField = Add(aiBox, stage::TextField::create(), "commentfield",
                     {{MARGIN, tY}, {tRight - LINE - 2 * MARGIN, LINE}});
  tField.setBackground("game/game_layer/common/ic_smallpic_black_title.png");
  tField.setFontSize(46);
  tField.setTextColor({236, 239, 244});
  tField.setMaxLength(LONGEST);
  tField.setText(aiText);
  tField.open();

  // Return and the button share this handler. Blanks alone close the box unsent; other text goes
  // out untrimmed. Closing comes last, because it removes the field that tField refers to.
  const auto tSend = [&tField, aiSend](stage::Widget&) {
    if (tField.text().find_first_not_of(' ') != std::string::npos) aiSend(tField.text());
    CloseCommentBox();
  };
  tField.onReturn(tSend);
  Add(aiBox, stage::Button::create("common/kit/right_pressed.png"), "commentsend",
      {{tRight - LINE, tY}, {LINE, LINE}})
      .onClick(tSend);
}

void Fill(stage::Panel& aiSheet, const std::vector<std::string>& aiFaces, const SendText& aiSendComment,
          const SendText& aiSendFace) {
  // When the view changes the sheet is filled anew, and keeps what was typed.
  const auto* tLast = aiSheet.find<stage::TextField>("commentfield");
  // The text is copied before removeAllChildren takes the field away. The first filling finds no
  // field and starts empty.
  const std::string tTyped = tLast ? tLast->text() : "";
  aiSheet.removeAllChildren();
  const float tWidth = aiSheet.size().width;
  // A width of 1080 gives 6 columns. Below 224 there would be none, and the next line would divide
  // by zero.
  const int tColumns = static_cast<int>((tWidth - 2 * MARGIN) / FACE);
  // Rounds up: 14 faces in 6 columns take 3 rows, no faces take 0.
  const int tRows = (static_cast<int>(aiFaces.size()) + tColumns - 1) / tColumns;
  const float tFacesTop = tRows > 0 ? MARGIN + static_cast<float>(tRows) * FACE : 0;
  auto& tBox = Add(aiSheet, stage::Image::create("common/kit/sheet.png"), "commentpanel",
                   {{}, {tWidth, tFacesTop + LINE + 2 * MARGIN}});
  AddLine(tBox, tTyped, aiSendComment);

  for (int tPlace = 0; const std::string& tFace : aiFaces) {
    // A face without ";" serves whole as both id and picture, since npos + 1 wraps to 0.
    const std::string tId = tFace.substr(0, tFace.find(';'));
    // Rows fill from the top: with 3 rows tFacesTop is 472, so place 7 lands in column 1, row 1,
    // at {184, 184}.
    const stage::Vec2 tCorner{MARGIN + static_cast<float>(tPlace % tColumns) * FACE,
                              tFacesTop - static_cast<float>(tPlace / tColumns + 1) * FACE};
    Add(tBox, stage::Button::create(tFace.substr(tFace.find(';') + 1)), tId,
        {tCorner + stage::Vec2{8, 8}, {FACE - 16, FACE - 16}})
        .onClick([aiSendFace, tId](stage::Widget&) {
          aiSendFace(tId);
          CloseCommentBox();
        });
    ++tPlace;
  }
}
}  // namespace

void OpenCommentBox(const std::vector<std::string>& aiFaces, SendText aiSendComment, SendText aiSendFace) {
  // Everything is captured by copy, because the sheet calls this again after a change of size,
  // when the caller's arguments may be gone.
  OpenSheet(NAME, [=](stage::Panel& aiSheet) { Fill(aiSheet, aiFaces, aiSendComment, aiSendFace); });
}

void CloseCommentBox() { CloseSheet(NAME); }

}  // namespace tableclient
