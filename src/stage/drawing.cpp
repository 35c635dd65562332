/*
 * Measures SVG files, turns them into pixels and cuts parts out of them as smaller SVG files.
 * drawingSize comes first: it refuses files that can't be read, have no usable size or would take
 * too long to draw. The other two divide by the size they are given, so it must be above zero.
 */
#include "stage/drawing.h"

#include <cmath>
#include <sstream>

#include <SDL_image.h>
#include <fmt/format.h>
#include <pugixml.hpp>

#include "stage/decimal.h"

namespace tableclient::stage {
namespace {
std::optional<Rect> viewBox(pugi::xml_node root) {
  const auto [x, y, width, height] = decimals<4>(root.attribute("viewBox").value());
  return width > 0 && height > 0 ? std::optional(Rect{{x, y}, {width, height}}) : std::nullopt;
}

// The sum of all numbers in a part of a drawing, but for those in colours.
double sum(std::string_view text) {
  double all = 0;
  // The search passes over minus signs, so -5 adds 5 and opposite numbers don't cancel out. A "#"
  // is dropped with the hex digits after it.
  for (std::size_t at; (at = text.find_first_of("#.0123456789")) != text.npos;) {
    text.remove_prefix(at);
    if (text.starts_with('#')) {
      text.remove_prefix(std::min(text.find_first_not_of("0123456789abcdefABCDEF", 1), text.size()));
    } else if (const auto number = takeDecimal(text)) {
      all += *number;
    } else {
      // A lone point, or a number too large for a double, is stepped over, or the loop would never
      // end.
      text.remove_prefix(1);
    }
  }
  return all;
}

// Tiny dashes on a long line take minutes. The file's numbers, added up, roughly tell how long lines can be.
bool hasEndlessDashes(std::string_view svg) {
  constexpr double MostDashes = 1e6;
  constexpr std::string_view Dashes = "stroke-dasharray";
  double shortest = INFINITY;
  for (std::size_t at = svg.find(Dashes), next; at != svg.npos; at = next) {
    next = svg.find(Dashes, at + Dashes.size());
    std::string_view value = svg.substr(at, next - at).substr(Dashes.size());
    value.remove_prefix(std::min(value.find_first_not_of(" \t\r\n=:\"'"), value.size()));
    // Adds up the whole pattern, so "4 2" counts as 6. A sum of zero is passed over, which also
    // keeps it out of the division below.
    const double length = sum(value.substr(0, value.find_first_of("\"';}")));
    if (length > 0) shortest = std::min(shortest, length);
  }
  // A pattern of 0.01 in a file whose numbers add up to 20000 gives 2000000 dashes, which is too
  // many.
  return shortest < INFINITY && sum(svg) / shortest > MostDashes;
}
}  // namespace

std::optional<Size> drawingSize(std::string_view svg) {
  if (hasEndlessDashes(svg)) return {};
  pugi::xml_document document;
  if (!document.load_buffer(svg.data(), svg.size())) return {};
  const pugi::xml_node root = document.child("svg");
  const auto length = [&](const char* name) {  // 0: none, or a share of what it is shown in
    const std::string_view text = root.attribute(name).value();
    return text.ends_with('%') ? 0 : decimals<1>(text)[0];
  };
  Size size{length("width"), length("height")};
  // Without a size of its own it has that of its view box.
  if (size.width <= 0 || size.height <= 0) size = viewBox(root).value_or(Rect{}).size;
  if (!(size.width > 0 && size.height > 0 && size.width <= 8192 && size.height <= 8192)) return {};
  return size;
}

SurfacePtr rasterise(const std::string& svg, Size size, float scale) {
  // The pixels grow with the square of the scale, hence the root: a drawing with four times
  // MostPixels at scale 1 gets 0.5.
  scale = std::min(scale, std::sqrt(MostPixels / (size.width * size.height)));
  const auto pixels = [&](float units) { return std::max(1, static_cast<int>(std::lround(units * scale))); };
  // SDL reads straight from the string without a copy, so svg has to outlive this stream.
  const std::unique_ptr<SDL_RWops, Destroyer<SDL_RWclose>> data(
      SDL_RWFromConstMem(svg.data(), static_cast<int>(svg.size())));
  return SurfacePtr(IMG_LoadSizedSVG_RW(data.get(), pixels(size.width), pixels(size.height)));
}

// Keeps all shapes and narrows only the window onto them. For a size of 100 x 50 and a view box of
// "0 0 200 100", a unit is 2, so the part at 10, 5 of 20 x 10 gets "20 10 40 20".
std::string narrowed(const std::string& svg, Size size, Rect part) {
  pugi::xml_document document;
  document.load_buffer(svg.data(), svg.size());
  pugi::xml_node root = document.child("svg");
  const Rect box = viewBox(root).value_or(Rect{{}, size});
  const Vec2 unit{box.size.width / size.width, box.size.height / size.height};
  // Appending doesn't replace an attribute, so the old ones go first, or each name would stand
  // there twice.
  for (const char* name : {"width", "height", "viewBox"}) root.remove_attribute(name);
  root.append_attribute("width") = fmt::format("{}", part.size.width).c_str();
  root.append_attribute("height") = fmt::format("{}", part.size.height).c_str();
  root.append_attribute("viewBox") =
      fmt::format("{} {} {} {}", box.origin.x + part.origin.x * unit.x, box.origin.y + part.origin.y * unit.y,
                  part.size.width * unit.x, part.size.height * unit.y)
          .c_str();
  std::ostringstream text;
  document.save(text, "", pugi::format_raw);
  return std::move(text).str();
}

}  // namespace tableclient::stage
