// The cards of a played hand, in the numbered pictures of a layout: "boycard_1", "boycard_2".
#pragma once

#include <google/protobuf/repeated_field.h>

#include "stage/layout.h"

namespace tableclient {

struct CardSlots {
  using Cards = google::protobuf::RepeatedField<int>;
  enum class Missing { Back, Hidden };

  std::string_view miName;  // without the number
  int miCount;
  Missing miMissing;  // what a slot shows without a card, or with a value that is none
  bool miHasJokers = false;

  bool IsCard(int aiValue) const;
  // aiFaces is the pattern of the faces' paths, as GetCardPath gives it.
  void Show(const stage::Layout& aiLayout, std::string_view aiFaces, const Cards& aiCards) const;
};

}  // namespace tableclient
