// Keeps the running actions node by node, in the order of their start, so that every run is the same.
#include "stage/runner.h"

#include <algorithm>
#include <unordered_map>

#include "stage/node.h"
#include "stage/retire.h"

namespace tableclient::stage::runner {
namespace {
struct Running {
  ActionPtr action;  // null once it has ended or was stopped
  int tag;
  std::uint64_t firstStep;
  bool started = false;
};

struct Actor {
  Node* node;  // null once all its actions were stopped, perhaps because it is gone
  std::vector<Running> actions;
};

struct State {
  std::vector<std::unique_ptr<Actor>> actors;
  std::unordered_map<const Node*, Actor*> byNode;
  std::uint64_t steps = 0;
  bool stepping = false;
  bool untidy = false;              // some actions have ended
  const Action* current = nullptr;  // the one being stepped
  bool interrupted = false;

  // A callback may stop the very action that called it, and then returns into that action.
  void end(Running& running) {
    if (!running.action) return;
    if (running.action.get() == current) interrupted = true;
    untidy = true;
    retire(std::move(running.action));  // which keeps the action until the frame ends
  }

  void tidy() {
    untidy = false;
    std::erase_if(actors, [this](const auto& actor) {
      std::erase_if(actor->actions, [](const Running& running) { return !running.action; });
      if (!actor->actions.empty()) return false;
      if (actor->node) byNode.erase(actor->node);
      return true;
    });
  }
};

State& state() {
  // Never destroyed: nodes in static objects stop their actions as late as the end of the process.
  static State& all = *std::make_unique<State>().release();
  return all;
}
}  // namespace

void run(Node& node, ActionPtr action, int tag) {
  Actor*& actor = state().byNode[&node];
  if (!actor) actor = state().actors.emplace_back(std::make_unique<Actor>(Actor{&node, {}})).get();
  actor->actions.push_back({std::move(action), tag, state().steps + 1});
}

void stop(const Node& node) {
  const auto at = state().byNode.find(&node);
  if (at == state().byNode.end()) return;
  Actor& actor = *at->second;
  state().byNode.erase(at);
  actor.node = nullptr;
  for (Running& running : actor.actions) state().end(running);
}

void stop(const Node& node, int tag) {
  const auto at = state().byNode.find(&node);
  if (at == state().byNode.end()) return;
  for (Running& running : at->second->actions) {
    if (running.tag == tag) state().end(running);
  }
}

bool has(const Node& node, int tag) {
  const auto at = state().byNode.find(&node);
  const auto is = [&](const Running& running) { return running.action && running.tag == tag; };
  return at != state().byNode.end() && std::ranges::any_of(at->second->actions, is);
}

void step(float seconds) {
  State& all = state();
  if (all.stepping) return;  // a callback of this very step asks for another
  struct Busy {
    bool& flag;
    ~Busy() { flag = false; }
  } busy{all.stepping};
  all.stepping = true;
  ++all.steps;
  // Callbacks add actors and actions while this runs, and stop others.
  for (std::size_t a = 0; a < all.actors.size(); ++a) {
    Actor& actor = *all.actors[a];
    for (std::size_t i = 0; actor.node && actor.node->running() && i < actor.actions.size(); ++i) {
      Running& running = actor.actions[i];
      if (!running.action || running.firstStep > all.steps) continue;
      Node& node = *actor.node;
      Action& action = *running.action;
      all.current = &action;
      all.interrupted = false;
      if (!std::exchange(running.started, true)) action.start(node);
      const bool ended = action.step(node, seconds).has_value();  // no value: it still runs
      if (ended && !all.interrupted) all.end(actor.actions[i]);   // the list may have moved
      all.current = nullptr;
    }
  }
  all.interrupted = false;
  if (all.untidy) all.tidy();
}

bool interrupted() { return state().interrupted; }

}  // namespace tableclient::stage::runner
