// The editor of the two notes that the user keeps on another player: an alias, shown in place of the name,
// and a tag on how they play. Opened with a RemarkInput.
#pragma once

#include "comm/infocard/infocardterms.h"
#include "comm/screen/tablepag.h"

namespace stage {
class TextField;
}

class commoninputpag final : public tablepag {
 public:
  commoninputpag(gamedeskbase& aiDesk, const InfoCardTerms& aiTerms) : tablepag(aiDesk), miTerms(aiTerms) {
    miZOrder = 251;
  }
  void Init() override;
  void OnOpen(const EventData& aiData) override;
  void OnClose() override;
  bool IsCacheUi() const override { return false; }

 private:
  struct Note {
    int miLimit;  // of its width
    stage::TextField* miEditBox = nullptr;
    stage::Text* miCounter = nullptr;
    std::string miOpeningText = {};
    int miEditCount = 0;
    bool miIsEdited = false;  // stays so when the change is undone, unless that is the third change
  };
  void Bind(Note& aiNote, const std::string& aiName, std::string_view aiPlaceholder);
  void InitEditBoxUI();
  void OnEditBox(Note& aiNote);
  static void UpdateEditboxTextLength(const Note& aiNote);
  void UpdateSaveButton();
  void OnDelayOpenIME(const EventData&);
  void OnSaveButton();
  void OnCancelButton();
  void NotifyClose();

  const InfoCardTerms& miTerms;
  std::int64_t miOtherUuid = 0;
  bool isOpenNormal = true;  // only a change can be saved
  Note miAlias{16};
  Note miTag{40};
};
