#include "stage/spritesheet.h"

#include <map>

#include <fmt/format.h>
#include <pugixml.hpp>

#include "stage/ahead.h"
#include "stage/decimal.h"
#include "stage/drawing.h"
#include "stage/files.h"
#include "stage/log.h"

namespace tableclient::stage {
namespace {
struct Sheet {
  std::string description;  // its file
  std::map<std::string, Frame, std::less<>> frames = {};
};
// The newest first: of two frames of one name it has the one that counts.
std::vector<std::shared_ptr<Sheet>> sheets;

// From a dictionary, in which each key is followed by its value. A sheet's format decides which name is used.
pugi::xml_node value(pugi::xml_node dictionary, std::initializer_list<std::string_view> names) {
  for (const pugi::xml_node key : dictionary.children("key")) {
    if (std::ranges::find(names, key.text().as_string()) != names.end()) return key.next_sibling();
  }
  return {};
}

Frame readFrame(pugi::xml_node entry, const TexturePtr& texture) {
  const auto [x, y, width, height] = decimals<4>(value(entry, {"frame", "textureRect"}).text().get());
  const auto [dx, dy] = decimals<2>(value(entry, {"offset", "spriteOffset"}).text().get());
  const auto [fullWidth, fullHeight] =
      decimals<2>(value(entry, {"sourceSize", "spriteSourceSize"}).text().get());
  const bool rotated = value(entry, {"rotated", "textureRotated"}).name() == std::string_view("true");
  const Rect part{{x, y}, rotated ? Size{height, width} : Size{width, height}};
  const Size size = fullWidth > 0 && fullHeight > 0 ? Size{fullWidth, fullHeight} : Size{width, height};
  return {texture, part, size, {dx, dy}, rotated, /*missing=*/!texture};
}

using Cuts = std::map<std::array<float, 4>, TexturePtr>;  // by their part: several frames may show the same

// Gives a frame of a large SVG a drawing of its own: to draw the whole sheet would hold the table up.
void cutOut(Frame& frame, Cuts& cuts) {
  if (!frame.texture || !frame.texture->svg()) return;
  const auto svg = frame.texture->svg();
  const Size sheet = frame.texture->size();
  if (sheet.width * sheet.height <= 1024 * 1024) return;
  const Rect part = frame.part;
  const auto [x, y] = part.origin;
  const auto [width, height] = part.size;
  const bool isInside =
      x >= 0 && y >= 0 && width >= 1 && height >= 1 && x + width <= sheet.width && y + height <= sheet.height;
  if (!isInside) return;  // by a damaged description: such a frame shows its part of the whole drawing
  TexturePtr& own = cuts[{x, y, width, height}];
  const auto draw = [=](float scale) { return rasterise(narrowed(*svg, sheet, part), part.size, scale); };
  if (!own) own = std::make_shared<Texture>(part.size, draw, svg);
  frame.texture = own;
  frame.part.origin = {};
}
}  // namespace

bool loadSheet(std::string_view description, std::string_view picture) {
  const auto known = std::ranges::find(sheets, description, &Sheet::description);
  if (known != sheets.end()) return !(*known)->frames.empty();
  Sheet& sheet = **sheets.insert(sheets.begin(), std::make_shared<Sheet>(Sheet{std::string(description)}));
  pugi::xml_document document;
  const auto read = [&](const std::string& text) { return !!document.load_buffer(text.data(), text.size()); };
  if (!loadFile(description, read)) {
    log(fmt::format("no such sprite sheet: {}", description));
    return false;
  }
  const TexturePtr texture = loadTexture(picture);
  Cuts cuts;
  for (const pugi::xml_node key : value(document.child("plist").child("dict"), {"frames"}).children("key")) {
    Frame frame = readFrame(key.next_sibling(), texture);
    cutOut(frame, cuts);
    sheet.frames.insert_or_assign(key.text().as_string(), std::move(frame));
  }
  return !sheet.frames.empty();
}

Frame sheetFrame(std::string_view name) {
  for (const auto& sheet : sheets) {
    const auto at = sheet->frames.find(name);
    if (at == sheet->frames.end()) continue;
    if (at->second.texture) Ahead::ask(*at->second.texture);
    return lend({sheet, &at->second});  // who shows the frame owns its sheet, too
  }
  log(fmt::format("no such frame in a sprite sheet: {}", name));
  return {.missing = true};
}

void purgeFrames() {
  std::erase_if(sheets, [](const auto& sheet) { return sheet.use_count() == 1; });
}

}  // namespace tableclient::stage
