// Edits the user's notes on another player: an alias, shown instead of the name, and a tag on how they play.
#pragma once

#include "comm/infocard/infocardterms.h"
#include "comm/screen/tablepag.h"
#include "stage/textfield.h"

namespace tableclient {

class commoninputpag final : public tablepag {
 public:
  commoninputpag(gamedeskbase& aiDesk, const InfoCardTerms& aiTerms) : tablepag(aiDesk), miTerms(aiTerms) {
    miZOrder = 251;
  }
  void Init() override;
  void OnOpen(const EventData& aiData) override;  // with a RemarkInput: whose notes, and as they are
  void OnClose() override;
  bool IsCacheUi() const override { return false; }

 private:
  // One box. It opens with what the server has kept, or without an alias with the player's name.
  struct Note {
    void Fill(std::string aiKept, const std::string& aiName = "");  // begins anew: no edit by the player
    void OnEdit();
    void ShowLength() const;
    bool HasNewText() const { return miEditBox->text() != miOpeningText; }
    // An unedited note is saved as it was, though its box may show less, or a name. Without an alias Ann's
    // box shows "Ann". Left alone it saves none; changed to "Anna" and back it saves "Ann" as the alias.
    const std::string& GetTextToSave() const { return miIsEdited ? miEditBox->text() : miKept; }

    int miLimit;  // of its width, as GetTextLength counts it
    stage::TextField* miEditBox = nullptr;
    stage::Text* miCounter = nullptr;
    std::string miKept = {};
    std::string miOpeningText = {};  // what the box showed of that at first
    int miEditCount = 0;
    bool miIsEdited = false;  // mostly also if the text was changed back: see OnEdit
  };
  void Bind(Note& aiNote, const std::string& aiName, std::string_view aiPlaceholder);
  void InitEditBoxUI(const RemarkInput& aiInput);
  std::string Name() const;  // the player's own
  void OnRemarkChanged(const ChangedUser& aiUser);
  void UpdateSaveButton();
  void OnDelayOpenIME(const EventData&);
  void OnSaveButton();
  void OnCancelButton();
  void NotifyClose();  // so that the card closes, too, if its player has left the seat

  const InfoCardTerms& miTerms;
  std::int64_t miOtherUuid = 0;
  bool isOpenNormal = true;  // Save waits for a change; dormant: false lets it work at once
  Note miAlias{.miLimit = 16};
  Note miTag{.miLimit = 40};
};

}  // namespace tableclient
