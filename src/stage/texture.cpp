// Loads pictures and sprite sheets, and remembers them by name.
#include "stage/texture.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <map>
#include <optional>
#include <sstream>
#include <unordered_map>
#include <unordered_set>
#include <utility>

#include <SDL_image.h>
#include <fmt/format.h>
#include <pugixml.hpp>

#include "stage/ahead.h"
#include "stage/atlas.h"
#include "stage/decimal.h"
#include "stage/files.h"
#include "stage/font.h"
#include "stage/log.h"

namespace tableclient::stage {
namespace {

using TexturePtr = std::shared_ptr<const Texture>;

constexpr float MostPixels = 4096 * 4096;  // that one picture unpacks to

struct Hash : std::hash<std::string_view> {
  using is_transparent = void;
};
template <class T>
using ByName = std::unordered_map<std::string, T, Hash, std::equal_to<>>;

struct Caches {
  ByName<TexturePtr> pictures;                    // null: there is none
  ByName<std::weak_ptr<const Texture>> drawings;  // by their text: many have several names
  ByName<Frame> sheetFrames;
  ByName<std::vector<TexturePtr>> sheets;  // by description: its picture, then those cut out of it
  std::unordered_set<std::string> complaints;
};

Caches& caches() {
  static Caches all;
  return all;
}

void complain(std::string line) {
  const auto [at, isNew] = caches().complaints.insert(std::move(line));
  if (isNew) log(*at);
}

// The numbers in "x y width height" or "{{x,y},{width,height}}"; 0 for those that are missing.
template <std::size_t N>
std::array<float, N> numbers(std::string_view text) {
  std::array<float, N> found{};
  for (float& number : found) {
    text.remove_prefix(std::min(text.find_first_not_of("{}, \t\r\n"), text.size()));
    const auto taken = takeDecimal(text);
    if (!taken) break;
    number = static_cast<float>(*taken);
  }
  return found;
}

std::optional<Rect> viewBox(pugi::xml_node root) {
  const auto [x, y, width, height] = numbers<4>(root.attribute("viewBox").value());
  return width > 0 && height > 0 ? std::optional(Rect{{x, y}, {width, height}}) : std::nullopt;
}

// The sum of all numbers in a part of a drawing, but for those in colours.
double sum(std::string_view text) {
  double all = 0;
  for (std::size_t at; (at = text.find_first_of("#.0123456789")) != text.npos;) {
    text.remove_prefix(at);
    if (text.starts_with('#')) {
      text.remove_prefix(std::min(text.find_first_not_of("0123456789abcdefABCDEF", 1), text.size()));
    } else if (const auto number = takeDecimal(text)) {
      all += *number;
    } else {
      text.remove_prefix(1);
    }
  }
  return all;
}

// Lines are drawn dash by dash, seen or not: tiny dashes on a long one take minutes. The file's numbers,
// added up, tell roughly how long its lines can be.
bool hasEndlessDashes(std::string_view svg) {
  constexpr double MostDashes = 1e6;
  constexpr std::string_view Dashes = "stroke-dasharray";
  double shortest = INFINITY;
  for (auto at = svg.find(Dashes); at != svg.npos; at = svg.find(Dashes, at + 1)) {
    const std::size_t begin = svg.find_first_not_of(" \t\r\n=:\"'", at + Dashes.size());
    if (begin == svg.npos) break;
    const double length = sum(svg.substr(begin, svg.find_first_of("\"';}", begin) - begin));
    if (length > 0) shortest = std::min(shortest, length);
  }
  return shortest < INFINITY && sum(svg) / shortest > MostDashes;
}

// The size that a drawing gives itself, or the one of its view box. None: damaged, too large, or all dashes.
std::optional<Size> drawingSize(std::string_view svg) {
  if (hasEndlessDashes(svg)) return {};
  pugi::xml_document document;
  if (!document.load_buffer(svg.data(), svg.size())) return {};
  const pugi::xml_node root = document.child("svg");
  const std::string_view width = root.attribute("width").value();
  Size size{numbers<1>(width)[0], numbers<1>(root.attribute("height").value())[0]};
  if (size.width <= 0 || size.height <= 0 || width.ends_with('%')) size = viewBox(root).value_or(Rect{}).size;
  if (!(size.width > 0 && size.height > 0 && size.width <= 8192 && size.height <= 8192)) return {};
  return size;
}

SurfacePtr rasterise(const std::string& svg, Size size, float scale) {
  scale = std::min(scale, std::sqrt(MostPixels / (size.width * size.height)));
  const auto pixels = [&](float units) { return std::max(1, static_cast<int>(std::lround(units * scale))); };
  const std::unique_ptr<SDL_RWops, Destroyer<SDL_RWclose>> data(
      SDL_RWFromConstMem(svg.data(), static_cast<int>(svg.size())));
  return SurfacePtr(IMG_LoadSizedSVG_RW(data.get(), pixels(size.width), pixels(size.height)));
}

TexturePtr loadDrawing(std::string svg) {
  auto& known = caches().drawings[svg];
  if (auto texture = known.lock()) return texture;
  const auto size = drawingSize(svg);
  if (!size) return {};
  const auto texture = std::make_shared<Texture>(
      *size, [svg = std::move(svg), size = *size](float scale) { return rasterise(svg, size, scale); }, true);
  known = texture;
  return texture;
}

// The drawing of that size, narrowed to a part of it.
std::string narrowed(const std::string& svg, Size size, Rect part) {
  pugi::xml_document document;
  document.load_buffer(svg.data(), svg.size());
  pugi::xml_node root = document.child("svg");
  const Rect box = viewBox(root).value_or(Rect{{}, size});
  const Vec2 unit{box.size.width / size.width, box.size.height / size.height};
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

// How many pixels a PNG or JPEG has by its own account: a small file may unpack to a huge one. 0: neither.
float packedPixels(std::string_view file) {
  const auto number = [&](std::size_t at, std::size_t bytes) {
    unsigned value = 0;
    for (const char byte : file.substr(std::min(at, file.size()), bytes))
      value = value << 8 | static_cast<unsigned char>(byte);
    return value;
  };
  if (number(0, 4) == 0x89504e47)
    return static_cast<float>(number(16, 4)) * static_cast<float>(number(20, 4));
  if (number(0, 2) != 0xffd8) return 0;
  unsigned kind = 0;
  for (std::size_t at = 2; at < file.size(); at += kind == 0xff ? 1 : 2 + number(at + 2, 2)) {
    // A segment's kind, or ff for a filler byte. The size is in the frame's header: c0 to cf, but for three.
    kind = number(at + 1, 1);
    if (kind >= 0xc0 && kind <= 0xcf && kind != 0xc4 && kind != 0xc8 && kind != 0xcc)
      return static_cast<float>(number(at + 5, 2)) * static_cast<float>(number(at + 7, 2));
  }
  return 0;
}

// The file is kept packed, and unpacked when the picture goes to the graphics side; once now, for its size.
TexturePtr loadPixels(std::string file) {
  if (const float pixels = packedPixels(file); pixels == 0 || pixels > MostPixels) return {};
  const auto unpack = [](const std::string& data) {
    return SurfacePtr(IMG_Load_RW(SDL_RWFromConstMem(data.data(), static_cast<int>(data.size())), 1));
  };
  auto first = std::make_shared<SurfacePtr>(unpack(file));
  if (!*first) return {};
  const Size size{static_cast<float>((*first)->w), static_cast<float>((*first)->h)};
  return std::make_shared<Texture>(size, [unpack, first, file = std::move(file)](float) {
    return *first ? std::move(*first) : unpack(file);
  });
}

std::string drawingName(std::string_view picture) {
  return std::filesystem::path(picture).replace_extension(".svg").string();
}

TexturePtr loadPicture(std::string_view name) {
  auto& known = caches().pictures;
  if (const auto at = known.find(name); at != known.end()) return at->second;
  TexturePtr texture;
  const std::string drawing = drawingName(name);
  const auto load = [&](std::string_view file, TexturePtr (*read)(std::string)) {
    return loadFile(file, [&](std::string data) {
      texture = read(std::move(data));
      return texture != nullptr;  // false: the next search path may have a good one
    });
  };
  const bool isLoaded = (name != drawing && load(name, loadPixels)) || load(drawing, loadDrawing);
  if (!isLoaded) complain(fmt::format("no such picture: {}", name));
  return known.emplace(name, std::move(texture)).first->second;
}

Frame whole(TexturePtr texture) {
  Ahead::ask(*texture);  // a drawing's pixels are made ahead of its first frame
  Frame frame;
  frame.size = texture->size();
  frame.part.size = frame.size;
  frame.texture = std::move(texture);
  return frame;
}

Frame noFrame() {
  Frame frame;
  frame.missing = true;
  return frame;
}

// A property list's dictionary: keys, each followed by its value.
pugi::xml_node value(pugi::xml_node dictionary, std::initializer_list<const char*> names) {
  for (const pugi::xml_node key : dictionary.children("key")) {
    for (const char* name : names) {
      if (key.text().as_string() == std::string_view(name)) return key.next_sibling();
    }
  }
  return {};
}

Frame readFrame(pugi::xml_node entry, const TexturePtr& texture) {
  Frame frame;
  frame.texture = texture;
  frame.missing = !texture;
  const auto [x, y, width, height] = numbers<4>(value(entry, {"frame", "textureRect"}).text().get());
  const auto [dx, dy] = numbers<2>(value(entry, {"offset", "spriteOffset"}).text().get());
  const auto [fullWidth, fullHeight] =
      numbers<2>(value(entry, {"sourceSize", "spriteSourceSize"}).text().get());
  frame.rotated = value(entry, {"rotated", "textureRotated"}).name() == std::string_view("true");
  frame.part = {{x, y}, frame.rotated ? Size{height, width} : Size{width, height}};
  frame.size = fullWidth > 0 && fullHeight > 0 ? Size{fullWidth, fullHeight} : Size{width, height};
  frame.offset = {dx, dy};
  return frame;
}

// Drawing a large sheet all at once would hold its animation up for many frames. So each of its frames
// becomes a picture of its own, which is drawn when somebody asks for it.
class Cutter {
 public:
  Cutter(std::string_view picture, const TexturePtr& sheet) {
    constexpr float LargestWhole = 1024 * 1024;
    if (!sheet || !sheet->drawing() || sheet->size().width * sheet->size().height <= LargestWhole) return;
    loadFile(drawingName(picture), [&](std::string text) {
      if (!drawingSize(text)) return false;
      svg_ = std::make_shared<std::string>(std::move(text));
      return true;
    });
  }

  void cut(Frame& frame) {
    if (!svg_) return;
    const Size size = frame.texture->size();
    const Rect part = frame.part;
    const bool inside = part.origin.x >= 0 && part.origin.y >= 0 && part.size.width >= 1 &&
                        part.size.height >= 1 && part.origin.x + part.size.width <= size.width &&
                        part.origin.y + part.size.height <= size.height;
    if (!inside) return;
    TexturePtr& own = cuts_[{part.origin.x, part.origin.y, part.size.width, part.size.height}];
    if (!own) {
      const auto source = [svg = svg_, size, part](float scale) {
        return rasterise(narrowed(*svg, size, part), part.size, scale);
      };
      own = std::make_shared<Texture>(part.size, source, true);  // true: it gains from more pixels
    }
    frame.texture = own;
    frame.part.origin = {};
  }
  const auto& cuts() const { return cuts_; }

 private:
  std::shared_ptr<const std::string> svg_;  // null: the sheet stays whole
  std::map<std::array<float, 4>, TexturePtr> cuts_;
};

}  // namespace

Frame loadFrame(std::string_view file) {
  if (file.empty()) return {};
  TexturePtr texture = loadPicture(file);
  return texture ? whole(std::move(texture)) : noFrame();
}

Frame makeFrame(int width, int height, const std::uint8_t* pixels) {
  if (width <= 0 || height <= 0 || !pixels) return noFrame();
  const std::size_t row = static_cast<std::size_t>(width) * 4;
  std::vector<std::uint8_t> copy(pixels, pixels + row * static_cast<std::size_t>(height));
  const Size size{static_cast<float>(width), static_cast<float>(height)};
  return whole(std::make_shared<Texture>(size, [=, copy = std::move(copy)](float) mutable {
    return SurfacePtr(SDL_CreateRGBSurfaceWithFormatFrom(copy.data(), width, height, 32,
                                                         static_cast<int>(row), SDL_PIXELFORMAT_RGBA32));
  }));
}

bool loadSheet(std::string_view description, std::string_view picture) {
  auto& all = caches();
  if (all.sheets.contains(description)) return true;
  pugi::xml_document document;
  const auto read = [&](const std::string& text) { return !!document.load_buffer(text.data(), text.size()); };
  if (!loadFile(description, read)) {
    complain(fmt::format("no such sprite sheet: {}", description));
    return false;
  }
  const TexturePtr texture = loadPicture(picture);
  const pugi::xml_node frames = value(document.child("plist").child("dict"), {"frames"});
  Cutter cutter(picture, texture);
  for (const pugi::xml_node key : frames.children("key")) {
    Frame frame = readFrame(key.next_sibling(), texture);
    cutter.cut(frame);
    all.sheetFrames.insert_or_assign(key.text().as_string(), std::move(frame));
  }
  std::vector<TexturePtr>& textures = all.sheets[std::string(description)] = {texture};
  for (const auto& [part, cut] : cutter.cuts()) textures.push_back(cut);
  return true;
}

Frame sheetFrame(std::string_view name) {
  const auto& known = caches().sheetFrames;
  if (const auto at = known.find(name); at != known.end()) {
    if (at->second.texture) Ahead::ask(*at->second.texture);
    return at->second;
  }
  complain(fmt::format("no such frame in a sprite sheet: {}", name));
  return noFrame();
}

void purgeFrames() {
  auto& all = caches();
  all.complaints.clear();
  std::unordered_map<const Texture*, long> kept;  // by the caches: one with more owners is shown
  for (const auto& [name, frame] : all.sheetFrames) ++kept[frame.texture.get()];
  for (const auto& [name, textures] : all.sheets) {
    for (const TexturePtr& texture : textures) ++kept[texture.get()];
  }
  for (const auto& [name, texture] : all.pictures) ++kept[texture.get()];
  const auto unseen = [&](const TexturePtr& texture) {
    return !texture || texture.use_count() <= kept[texture.get()];
  };
  // All are judged before the first goes, since each that goes counts for the others.
  std::unordered_set<const Texture*> going{nullptr};  // frames without a picture go too
  for (const auto& [name, textures] : all.sheets) {
    if (!std::ranges::all_of(textures, unseen)) continue;
    for (const TexturePtr& texture : textures) going.insert(texture.get());
  }
  std::erase_if(all.sheetFrames,
                [&](const auto& entry) { return going.contains(entry.second.texture.get()); });
  // A sheet's last picture is its own; the first may serve another one that stays.
  std::erase_if(all.sheets, [&](const auto& entry) { return going.contains(entry.second.back().get()); });
}

void purgeTextures() {
  auto& all = caches();
  std::unordered_map<const Texture*, long> names;
  for (const auto& [name, texture] : all.pictures) ++names[texture.get()];
  std::erase_if(all.pictures,
                [&](const auto& entry) { return entry.second.use_count() <= names[entry.second.get()]; });
  std::erase_if(all.drawings, [](const auto& entry) { return entry.second.expired(); });
  purgeGlyphs();
}

void forgetTexture(std::string_view file) {
  auto& known = caches().pictures;
  if (const auto at = known.find(file); at != known.end()) known.erase(at);
}

}  // namespace tableclient::stage
