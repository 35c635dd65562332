// The buttons of the records at a table with seats.
#pragma once

#include "comm/menu/menubutton.h"

namespace tableclient {

// Milliseconds that these two buttons rest after a tap; none: until the next full second, as menubutton does.
using RecordRest = std::optional<std::int64_t>;

// Opens the live standings, and asks for them.
class notebuttonpag final : public menubutton {
 public:
  notebuttonpag(gamedeskbase& aiDesk, RecordRest aiRest)
      : menubutton(aiDesk, "NOTEBUTTONNODE", "notebutton", "OnNoteButton"), miRest(aiRest) {}

 private:
  void OnTap() override;

  const RecordRest miRest;
};

// Opens the review at the hand before the room's present one. The review itself asks for that hand.
class reviewbuttonpag final : public menubutton {
 public:
  reviewbuttonpag(gamedeskbase& aiDesk, RecordRest aiRest)
      : menubutton(aiDesk, "REVIEWBUTTONNODE", "reviewbutton", "OnReviewButton"), miRest(aiRest) {}

 private:
  void OnTap() override;

  const RecordRest miRest;
};

}  // namespace tableclient
