// Steps the actions of every node that hangs in the running scene.
#pragma once

#include "stage/action.h"

namespace tableclient::stage::runner {

void run(Node& node, ActionPtr action, int tag);  // waits until the node hangs in the scene
void stop(const Node& node);
void stop(const Node& node, int tag);
bool has(const Node& node, int tag);
void step(float seconds);  // actions begun during a step move from the next one on
// Whether a callback has stopped the very action that called it: then that action must do nothing more.
bool interrupted();

}  // namespace tableclient::stage::runner
