// Steps the actions of every node that hangs in the running scene.
#pragma once

#include "stage/action.h"

namespace tableclient::stage {

class ActionRunner {
 public:
  static ActionRunner& instance();
  ActionRunner();
  ~ActionRunner();
  void run(Node& node, ActionPtr action, int tag);
  void stop(const Node& node);
  void stop(const Node& node, int tag);
  bool has(const Node& node, int tag) const;
  void step(float seconds);  // actions begun during a step move from the next one on
  // The action that is being stepped was stopped by something it did: it must do nothing more.
  bool interrupted() const;

 private:
  struct Impl;
  std::unique_ptr<Impl> impl_;
};

}  // namespace tableclient::stage
