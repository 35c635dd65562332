// Keeps the layouts that were read, each as a plan from which its nodes are built.
#include "stage/layout.h"

#include <map>

#include "stage/files.h"
#include "stage/layoutplan.h"

namespace tableclient::stage {
namespace {
using namespace layoutfile;

using Plans = std::map<std::string, PlanPtr, std::less<>>;
Plans& plans() {
  static Plans all;
  return all;
}

PlanPtr plan(std::string_view module) {
  if (const auto known = plans().find(module); known != plans().end()) {
    if (!known->second) log("layout " + std::string(module) + " extends itself");
    return known->second;
  }
  auto result = std::make_shared<Plan>();
  result->file = module;
  std::ranges::replace(result->file, '.', '/');
  result->file += ".xml";
  const bool isRead = loadFile(result->file, [&](std::string text) {
    result->files = {std::make_shared<std::string>(std::move(text))};
    return readPlan(*result);
  });
  if (!isRead) {
    log("no layout " + result->file);
    return nullptr;
  }
  if (!result->extends.empty()) {
    plans().emplace(module, nullptr);  // a mark until the base is read: who finds it extends itself
    const PlanPtr base = plan(result->extends);
    plans().erase(plans().find(module));
    if (!base) return nullptr;
    result = std::make_shared<Plan>(merge(*base, *result));
  }
  return plans().emplace(module, std::move(result)).first->second;
}
}  // namespace

Layout loadLayout(std::string_view module, const CallbackProvider& provider) {
  const PlanPtr found = plan(module);
  if (!found) return {nullptr, std::string(module)};
  return {buildNodes(*found, module, provider), found->file};
}

void purgeLayouts() { plans().clear(); }

}  // namespace tableclient::stage
