// What the central object holds of each game for as long as the client runs: the game's shared services.
#pragma once

class gamehub {
 public:
  virtual ~gamehub() = default;
};
