// Loads pictures and sprite sheets, and remembers them by name.
#include "stage/texture.h"

#include <cmath>
#include <cstdio>
#include <map>
#include <optional>
#include <unordered_map>
#include <unordered_set>
#include <utility>

#include <SDL_image.h>
#include <fmt/format.h>
#include <pugixml.hpp>

#include "stage/atlas.h"
#include "stage/files.h"
#include "stage/font.h"
#include "stage/log.h"

namespace stage {
namespace {

using TexturePtr = std::shared_ptr<const Texture>;

struct Hash : std::hash<std::string_view> {
  using is_transparent = void;
};
template <class T>
using ByName = std::unordered_map<std::string, T, Hash, std::equal_to<>>;

struct Caches {
  ByName<TexturePtr> pictures;  // null: there is none
  ByName<Frame> sheetFrames;
  ByName<TexturePtr> sheets;  // by description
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

// The size that a drawing gives itself, or the one of its view box.
std::optional<Size> drawingSize(const std::string& svg) {
  pugi::xml_document document;
  if (!document.load_buffer(svg.data(), svg.size())) return {};
  const pugi::xml_node root = document.child("svg");
  const std::string_view width = root.attribute("width").value();
  Size size{root.attribute("width").as_float(), root.attribute("height").as_float()};
  if (size.width <= 0 || size.height <= 0 || width.ends_with('%')) {
    float x, y;
    std::string box = root.attribute("viewBox").value();
    for (char& c : box) c = c == ',' ? ' ' : c;
    if (std::sscanf(box.c_str(), "%f %f %f %f", &x, &y, &size.width, &size.height) != 4) return {};
  }
  if (!(size.width > 0 && size.height > 0 && size.width <= 8192 && size.height <= 8192)) return {};
  return size;
}

TexturePtr loadDrawing(std::string svg) {
  const auto size = drawingSize(svg);
  if (!size) return {};
  return std::make_shared<Texture>(
      *size,
      [svg = std::move(svg), size = *size](float scale) {
        const auto pixels = [&](float units) {
          return std::max(1, static_cast<int>(std::lround(units * scale)));
        };
        const std::unique_ptr<SDL_RWops, Destroyer<SDL_RWclose>> data(
            SDL_RWFromConstMem(svg.data(), static_cast<int>(svg.size())));
        return SurfacePtr(IMG_LoadSizedSVG_RW(data.get(), pixels(size.width), pixels(size.height)));
      },
      true);
}

// The file is kept as it is packed, and unpacked when the picture goes to the graphics side. The first time
// is now, to learn its size.
TexturePtr loadPixels(std::string file) {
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

TexturePtr loadPicture(std::string_view name) {
  auto& known = caches().pictures;
  if (const auto at = known.find(name); at != known.end()) return at->second;
  TexturePtr texture;
  auto path = findFile(name);
  if (!path) path = findFile(std::filesystem::path(name).replace_extension(".svg").string());
  if (auto data = path ? readFile(*path) : std::nullopt) {
    texture = path->extension() == ".svg" ? loadDrawing(std::move(*data)) : loadPixels(std::move(*data));
  }
  if (!texture) complain(fmt::format("no such picture: {}", name));
  return known.emplace(name, std::move(texture)).first->second;
}

Frame whole(TexturePtr texture) {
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

// "{x,y}" or "{{x,y},{width,height}}"
template <std::size_t N>
std::array<float, N> numbers(pugi::xml_node node) {
  std::array<float, N> found{};
  const char* text = node.text().as_string();
  for (float& number : found) {
    text += std::strspn(text, "{}, ");
    char* end;
    number = std::strtof(text, &end);
    text = end;
  }
  return found;
}

Frame readFrame(pugi::xml_node entry, const TexturePtr& texture) {
  Frame frame;
  frame.texture = texture;
  frame.missing = !texture;
  const auto [x, y, width, height] = numbers<4>(value(entry, {"frame", "textureRect"}));
  const auto [dx, dy] = numbers<2>(value(entry, {"offset", "spriteOffset"}));
  const auto [fullWidth, fullHeight] = numbers<2>(value(entry, {"sourceSize", "spriteSourceSize"}));
  frame.rotated = value(entry, {"rotated", "textureRotated"}).name() == std::string_view("true");
  frame.part = {{x, y}, frame.rotated ? Size{height, width} : Size{width, height}};
  frame.size = fullWidth > 0 && fullHeight > 0 ? Size{fullWidth, fullHeight} : Size{width, height};
  frame.offset = {dx, dy};
  return frame;
}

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
  const auto path = findFile(description);
  const auto text = path ? readFile(*path) : std::nullopt;
  pugi::xml_document document;
  if (!text || !document.load_buffer(text->data(), text->size())) {
    complain(fmt::format("no such sprite sheet: {}", description));
    return false;
  }
  const TexturePtr texture = loadPicture(picture);
  const pugi::xml_node frames = value(document.child("plist").child("dict"), {"frames"});
  for (const pugi::xml_node key : frames.children("key")) {
    all.sheetFrames.insert_or_assign(key.text().as_string(), readFrame(key.next_sibling(), texture));
  }
  all.sheets.emplace(description, texture);
  return true;
}

Frame sheetFrame(std::string_view name) {
  const auto& known = caches().sheetFrames;
  if (const auto at = known.find(name); at != known.end()) return at->second;
  complain(fmt::format("no such frame in a sprite sheet: {}", name));
  return noFrame();
}

void purgeFrames() {
  auto& all = caches();
  all.complaints.clear();
  std::unordered_map<const Texture*, long> kept;
  for (const auto& [name, frame] : all.sheetFrames) ++kept[frame.texture.get()];
  for (const auto& [name, texture] : all.sheets) ++kept[texture.get()];
  for (const auto& [name, texture] : all.pictures) ++kept[texture.get()];
  const auto unseen = [&](const TexturePtr& texture) {
    return !texture || texture.use_count() <= kept[texture.get()];
  };
  // All are judged before the first goes, since each that goes counts for the others.
  std::unordered_set<const Texture*> going{nullptr};
  for (const auto& [name, texture] : all.sheets) {
    if (unseen(texture)) going.insert(texture.get());
  }
  std::erase_if(all.sheetFrames,
                [&](const auto& entry) { return going.contains(entry.second.texture.get()); });
  std::erase_if(all.sheets, [&](const auto& entry) { return going.contains(entry.second.get()); });
}

void purgeTextures() {
  std::erase_if(caches().pictures, [](const auto& entry) { return entry.second.use_count() <= 1; });
  purgeGlyphs();
  Atlas::purge();
}

void forgetTexture(std::string_view file) {
  auto& known = caches().pictures;
  if (const auto at = known.find(file); at != known.end()) known.erase(at);
}

}  // namespace stage
