// The largest layout: its files read and built into widgets, and the same files read by pugixml alone.
#include <filesystem>
#include <stdexcept>

#include <fmt/format.h>
#include <pugixml.hpp>

#include "bench/measure.h"
#include "desktop/checkout.h"
#include "stage/layout.h"
#include "support/fulltable.h"

namespace tableclient {

namespace {

namespace fs = std::filesystem;
const fs::path Source = InCheckout("/src");

// A layout's own file, and those that it extends.
std::vector<fs::path> filesOf(std::string module) {
  std::vector<fs::path> files;
  // Follows "extends" from file to file, the layout's own first. pugixml gives an empty string for
  // an attribute that is absent, which ends the loop, so the chain must never lead back to itself.
  for (pugi::xml_document document; !module.empty();) {
    std::ranges::replace(module, '.', '/');
    document.load_file(files.emplace_back(Source / (module + ".xml")).c_str());
    module = document.document_element().attribute("extends").value();
  }
  return files;
}

std::string findLargest() {
  std::pair<std::uintmax_t, std::string> largest;
  for (const auto& entry : fs::recursive_directory_iterator(Source)) {
    if (entry.path().extension() != ".xml") continue;
    std::string module = fs::relative(entry.path(), Source).replace_extension().generic_string();
    std::ranges::replace(module, '/', '.');
    std::uintmax_t size = 0;
    for (const fs::path& file : filesOf(module)) size += fs::file_size(file);
    // Pairs compare by size first and by name only on a tie. The size includes the extended files,
    // so a small file on top of a large one can win.
    largest = std::max(largest, {size, module});
  }
  return largest.second;
}

}  // namespace

double measureLayouts() {
  const std::string module = findLargest();
  const std::vector<fs::path> files = filesOf(module);
  const FullTable table("stud");  // for its search paths and fonts
  Times clientTimes, bareTimes;
  for (int i = 0; i < 3000; ++i) {
    // Lives outside the timed work, so that freeing the widgets is charged to neither side.
    stage::Layout layout;
    clientTimes.push_back(microseconds([&] {
      // Every turn has to begin with the files, as the bare side does, and not with a layout that
      // an earlier turn has loaded.
      stage::purgeLayouts();
      layout = stage::loadLayout(module);
    }));
    if (!layout.root) throw std::runtime_error("no layout " + module);
    pugi::xml_document document;
    bareTimes.push_back(microseconds([&] {
      // Each load_file discards the tree of the file before, so that part of the cleanup counts
      // for pugixml.
      for (const fs::path& file : files) document.load_file(file.c_str());
    }));
  }
  const double client = median(clientTimes), bare = median(bareTimes);
  fmt::print("layout, {}: {:.1f} us against {:.1f} us, {:.2f}\n", module, client, bare, client / bare);
  return client / bare;
}

}  // namespace tableclient
