// Takes one game's packets from the central bus.
#pragma once

class protocolcenterbase {
 public:
  virtual ~protocolcenterbase() = default;
};
