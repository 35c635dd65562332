// What a table showed at several moments, and what differs between two tables.
#pragma once

#include <functional>
#include <string>
#include <vector>

#include "line/scenetext.h"
#include "support/fork.h"

namespace tableclient {

struct Look {
  std::string miMoment;  // of the hand
  SceneText miText;
};
using Looks = std::vector<Look>;

// Another process takes the looks, and leaves everything here as it is.
class FarLooks {
 public:
  explicit FarLooks(const std::function<Looks()>& aiTake);
  Looks Join() const;  // waits for them; ends with a std::runtime_error if taking them does

 private:
  Fork miFork;
};

// Ends with a std::runtime_error where the tables differ.
void Compare(const Looks& aiExpected, const Looks& aiFound);

}  // namespace tableclient
