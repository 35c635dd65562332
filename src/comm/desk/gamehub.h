// What the central object holds of each game for as long as the client runs.
#pragma once

namespace tableclient {

class gamehub {
 public:
  gamehub();  // from now on the open desks hear of the return from the shop
};

}  // namespace tableclient
