#include "stage/texture.h"

#include <unordered_map>

#include <SDL_image.h>
#include <fmt/format.h>

#include "stage/ahead.h"
#include "stage/atlas.h"
#include "stage/drawing.h"
#include "stage/files.h"
#include "stage/font.h"
#include "stage/log.h"

namespace tableclient::stage {
namespace {
struct Caches {
  std::map<std::string, TexturePtr, std::less<>> pictures;       // by their names. Null: there is none
  std::map<std::string, std::weak_ptr<const Texture>> drawings;  // by their text: many have several names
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
  const auto text = std::make_shared<const std::string>(std::move(svg));
  const auto draw = [text, size = *size](float scale) { return rasterise(*text, size, scale); };
  const auto texture = std::make_shared<Texture>(*size, draw, text);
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

Frame whole(TexturePtr texture) {
  Ahead::ask(*texture);  // a drawing's pixels are made ahead of its first frame
  const Size size = texture->size();
  return {std::move(texture), {{}, size}, size, {}};
}
}  // namespace

TexturePtr loadTexture(std::string_view name) {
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

Frame loadFrame(std::string_view file) {
  if (file.empty()) return {};
  TexturePtr texture = loadTexture(file);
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

void purgeTextures() {
  auto& pictures = caches().pictures;
  std::unordered_map<const Texture*, long> names;  // how many each has. One that is shown has more owners
  for (const auto& [name, picture] : pictures) ++names[picture.get()];
  std::erase_if(pictures, [&](const auto& at) { return at.second.use_count() <= names[at.second.get()]; });
  std::erase_if(caches().drawings, [](const auto& entry) { return entry.second.expired(); });
  purgeGlyphs();
}

void forgetTexture(std::string_view file) { caches().pictures.erase(std::string(file)); }

}  // namespace tableclient::stage
