#include "stage/texture.h"

#include <unordered_map>

#include <SDL_image.h>
#include <fmt/format.h>
#include <pugixml.hpp>

#include "stage/ahead.h"
#include "stage/atlas.h"
#include "stage/decimal.h"
#include "stage/drawing.h"
#include "stage/files.h"
#include "stage/font.h"
#include "stage/log.h"

namespace tableclient::stage {
namespace {
using TexturePtr = std::shared_ptr<const Texture>;

template <class T>
using ByName = std::map<std::string, T, std::less<>>;

struct Sheet {
  std::string description;  // its file
  ByName<Frame> frames;     // none: there is no such file, noted until purgeFrames
};

struct Caches {
  ByName<TexturePtr> pictures;                    // null: there is none
  ByName<std::weak_ptr<const Texture>> drawings;  // by their text: many have several names
  std::vector<Sheet> sheets;  // the newest first: of two frames of one name it has the one that counts
};

Caches& caches() {
  static Caches all;
  return all;
}

TexturePtr loadDrawing(std::string svg) {
  auto& known = caches().drawings[svg];
  if (auto texture = known.lock()) return texture;
  const auto size = drawingSize(svg);
  if (!size) return {};
  const auto texture = std::make_shared<Texture>(
      *size, [svg = std::move(svg), size = *size](float scale) { return rasterise(svg, size, scale); },
      /*drawing=*/true);
  known = texture;
  return texture;
}

// How many pixels a PNG or JPEG says that it has: a small file may unpack to a huge one. 0: it is neither.
float packedPixels(std::string_view file) {
  const auto number = [&](std::size_t at, std::size_t bytes) {  // that stands there in the file
    unsigned value = 0;
    for (const char byte : file.substr(std::min(at, file.size()), bytes))
      value = value << 8 | static_cast<unsigned char>(byte);
    return value;
  };
  const bool isPng = number(0, 4) == 0x89504e47, isJpeg = number(0, 2) == 0xffd8;
  if (isPng) return static_cast<float>(number(16, 4)) * static_cast<float>(number(20, 4));
  // A JPEG is a row of segments: ff, the segment's kind, mostly its length, its data. What is between two
  // segments the decoder skips.
  for (std::size_t at = 2; isJpeg && at < file.size();) {
    const unsigned kind = number(at, 1) == 0xff ? number(at + 1, 1) : 0;
    const bool tellsSize = kind >= 0xc0 && kind <= 0xcf && kind != 0xc4 && kind != 0xc8 && kind != 0xcc;
    if (tellsSize) return static_cast<float>(number(at + 5, 2)) * static_cast<float>(number(at + 7, 2));
    std::size_t length = 2 + number(at + 2, 2);
    if (kind == 1 || (kind >= 0xd0 && kind <= 0xd9)) length = 2;  // these have no data
    if (kind == 0 || kind == 0xff) length = 1;                    // no segment begins here
    at += length;
  }
  return 0;
}

// The file is unpacked now, for its size, and the first atlas takes those pixels. The file itself is kept: a
// later atlas, as for a window of another size, has it unpacked again.
TexturePtr loadPixels(std::string file) {
  if (const float pixels = packedPixels(file); pixels == 0 || pixels > MostPixels) return {};
  const auto unpack = [](const std::string& data) {
    return SurfacePtr(IMG_Load_RW(SDL_RWFromConstMem(data.data(), static_cast<int>(data.size())), 1));
  };
  auto unpacked = std::make_shared<SurfacePtr>(unpack(file));
  if (!*unpacked) return {};
  const Size size{static_cast<float>((*unpacked)->w), static_cast<float>((*unpacked)->h)};
  return std::make_shared<Texture>(size, [unpack, unpacked, file = std::move(file)](float) {
    return *unpacked ? std::move(*unpacked) : unpack(file);
  });
}

TexturePtr loadPicture(std::string_view name) {
  auto& known = caches().pictures;
  if (const auto at = known.find(name); at != known.end()) return at->second;
  TexturePtr texture;
  const std::string svg = std::filesystem::path(name).replace_extension(".svg").string();
  const auto load = [&](std::string_view file, TexturePtr (*read)(std::string)) {
    return loadFile(file, [&](std::string data) {
      texture = read(std::move(data));
      return texture != nullptr;  // false: the next search path may have a good one
    });
  };
  const bool isLoaded = (name != svg && load(name, loadPixels)) || load(svg, loadDrawing);
  if (!isLoaded) log(fmt::format("no such picture: {}", name));
  return known.emplace(name, std::move(texture)).first->second;
}

Frame whole(TexturePtr texture) {
  Ahead::ask(*texture);  // a drawing's pixels are made ahead of its first frame
  const Size size = texture->size();
  return {std::move(texture), {{}, size}, size, {}};
}

// From a dictionary, in which each key is followed by its value. A sheet's format decides which name is used.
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
  const auto [x, y, width, height] = decimals<4>(value(entry, {"frame", "textureRect"}).text().get());
  const auto [dx, dy] = decimals<2>(value(entry, {"offset", "spriteOffset"}).text().get());
  const auto [fullWidth, fullHeight] =
      decimals<2>(value(entry, {"sourceSize", "spriteSourceSize"}).text().get());
  frame.rotated = value(entry, {"rotated", "textureRotated"}).name() == std::string_view("true");
  frame.part = {{x, y}, frame.rotated ? Size{height, width} : Size{width, height}};
  frame.size = fullWidth > 0 && fullHeight > 0 ? Size{fullWidth, fullHeight} : Size{width, height};
  frame.offset = {dx, dy};
  return frame;
}

using Cuts = std::map<std::array<float, 4>, TexturePtr>;  // by their part: several frames may show the same

// A sheet that is a large SVG isn't drawn as a whole, which would hold the table up: cut() gives each frame a
// drawing of its own, made from the text that this function finds. Null: the sheet is no large SVG.
std::shared_ptr<const std::string> textOfLargeSvg(const TexturePtr& sheet) {
  constexpr float LargestWhole = 1024 * 1024;
  if (!sheet || !sheet->drawing() || sheet->size().width * sheet->size().height <= LargestWhole) return {};
  for (const auto& [text, drawing] : caches().drawings) {
    if (drawing.lock() == sheet) return std::make_shared<std::string>(text);
  }
  return {};
}

void cut(Frame& frame, const std::shared_ptr<const std::string>& svg, Cuts& cuts) {
  const Size sheet = frame.texture->size();
  const Rect part = frame.part;
  const auto [x, y] = part.origin;
  const auto [width, height] = part.size;
  const bool isInside =
      x >= 0 && y >= 0 && width >= 1 && height >= 1 && x + width <= sheet.width && y + height <= sheet.height;
  if (!isInside) return;  // by a damaged description: such a frame shows its part of the whole drawing
  TexturePtr& own = cuts[{x, y, width, height}];
  const auto draw = [=](float scale) { return rasterise(narrowed(*svg, sheet, part), part.size, scale); };
  if (!own) own = std::make_shared<Texture>(part.size, draw, /*drawing=*/true);
  frame.texture = own;
  frame.part.origin = {};
}

// How often these caches hold each picture. One that is shown has more owners than that.
std::unordered_map<const Texture*, long> countHeld() {
  std::unordered_map<const Texture*, long> held;
  for (const auto& [name, picture] : caches().pictures) ++held[picture.get()];
  for (const Sheet& sheet : caches().sheets) {
    for (const auto& [name, frame] : sheet.frames) ++held[frame.texture.get()];
  }
  return held;
}
}  // namespace

Frame loadFrame(std::string_view file) {
  if (file.empty()) return {};
  TexturePtr texture = loadPicture(file);
  return texture ? whole(std::move(texture)) : Frame{.missing = true};
}

Frame makeFrame(int width, int height, const std::uint8_t* pixels) {
  if (width <= 0 || height <= 0 || !pixels) return {.missing = true};
  const std::size_t row = static_cast<std::size_t>(width) * 4;
  std::vector<std::uint8_t> copy(pixels, pixels + row * static_cast<std::size_t>(height));
  const Size size{static_cast<float>(width), static_cast<float>(height)};
  return whole(std::make_shared<Texture>(size, [=, copy = std::move(copy)](float) mutable {
    return SurfacePtr(SDL_CreateRGBSurfaceWithFormatFrom(copy.data(), width, height, 32,
                                                         static_cast<int>(row), SDL_PIXELFORMAT_RGBA32));
  }));
}

bool loadSheet(std::string_view description, std::string_view picture) {
  auto& sheets = caches().sheets;
  const auto known = std::ranges::find(sheets, description, &Sheet::description);
  if (known != sheets.end()) return !known->frames.empty();
  Sheet& sheet = *sheets.insert(sheets.begin(), {std::string(description), {}});
  pugi::xml_document document;
  const auto read = [&](const std::string& text) { return !!document.load_buffer(text.data(), text.size()); };
  if (!loadFile(description, read)) {
    log(fmt::format("no such sprite sheet: {}", description));
    return false;
  }
  const TexturePtr texture = loadPicture(picture);
  const auto largeSvg = textOfLargeSvg(texture);
  Cuts cuts;
  for (const pugi::xml_node key : value(document.child("plist").child("dict"), {"frames"}).children("key")) {
    Frame frame = readFrame(key.next_sibling(), texture);
    if (largeSvg) cut(frame, largeSvg, cuts);
    sheet.frames.insert_or_assign(key.text().as_string(), std::move(frame));
  }
  return !sheet.frames.empty();
}

Frame sheetFrame(std::string_view name) {
  for (const Sheet& sheet : caches().sheets) {
    const auto at = sheet.frames.find(name);
    if (at == sheet.frames.end()) continue;
    if (at->second.texture) Ahead::ask(*at->second.texture);
    return at->second;
  }
  log(fmt::format("no such frame in a sprite sheet: {}", name));
  return {.missing = true};
}

void purgeFrames() {
  const auto held = countHeld();
  const auto isShown = [&held](const auto& entry) {
    const TexturePtr& picture = entry.second.texture;
    return picture.use_count() > held.at(picture.get());
  };
  std::erase_if(caches().sheets,
                [&](const Sheet& sheet) { return std::ranges::none_of(sheet.frames, isShown); });
}

void purgeTextures() {
  std::erase_if(caches().pictures, [held = countHeld()](const auto& entry) {
    return entry.second.use_count() <= held.at(entry.second.get());
  });
  std::erase_if(caches().drawings, [](const auto& entry) { return entry.second.expired(); });
  purgeGlyphs();
}

void forgetTexture(std::string_view file) { caches().pictures.erase(std::string(file)); }

}  // namespace tableclient::stage
