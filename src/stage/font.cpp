// Measures fonts at one large size and draws glyphs for the frame's scale, each once.
#include "stage/font.h"

#include <array>
#include <cmath>
#include <filesystem>
#include <limits>
#include <system_error>
#include <unordered_map>

#include <SDL_ttf.h>
#include <fcntl.h>
#include <sys/mman.h>
#include <unistd.h>

#include "stage/atlas.h"
#include "stage/files.h"
#include "stage/log.h"

namespace tableclient::stage {
namespace {
constexpr int MeasuringSize = 1000;  // so fine that a width does not depend on whole pixels
constexpr int LargestGlyph = 400;    // in pixels; for larger texts such glyphs are stretched
constexpr const char* SystemFonts = "/usr/share/fonts/opentype/noto";  // looked into last

struct Names {
  std::string text = "NotoSansCJK-Regular.ttc#2";
  std::string number = text;
};

Names& names() {
  static Names all;
  return all;
}

struct Glyph {
  std::shared_ptr<const Texture> texture;  // null: nothing to see
  Vec2 corner;                             // lower left, in pixels from the pen on the baseline
};

SurfacePtr drawGlyph(TTF_Font* font, char32_t character) {
  SurfacePtr drawn(TTF_RenderGlyph32_Blended(font, character, {255, 255, 255, 255}));
  return SurfacePtr(drawn ? SDL_ConvertSurfaceFormat(drawn.get(), SDL_PIXELFORMAT_ARGB8888, 0) : nullptr);
}

// A letter is read in dozens of places all over its file, so the file is mapped into memory. A downloaded one
// isn't: if the host cut it short meanwhile, reading the map would end the program.
SDL_RWops* openFontFile(const std::filesystem::path& path) {
  const std::string name = path.string();
  std::error_code error;
  const auto length = std::filesystem::file_size(path, error);
  const std::string writable = writablePath().string();
  const bool mayChange = !writable.empty() && name.starts_with(writable);
  if (mayChange || error || length == 0 || length > std::numeric_limits<int>::max())
    return SDL_RWFromFile(name.c_str(), "rb");
  const int file = open(name.c_str(), O_RDONLY | O_CLOEXEC);
  void* const data = file < 0 ? MAP_FAILED : mmap(nullptr, length, PROT_READ, MAP_PRIVATE, file, 0);
  if (file >= 0) close(file);
  if (data == MAP_FAILED) return SDL_RWFromFile(name.c_str(), "rb");
  SDL_RWops* const mapped = SDL_RWFromConstMem(data, static_cast<int>(length));
  if (!mapped) {
    munmap(data, length);
    return nullptr;
  }
  mapped->close = [](SDL_RWops* closed) {
    const auto& memory = closed->hidden.mem;
    munmap(memory.base, static_cast<std::size_t>(memory.stop - memory.base));
    SDL_FreeRW(closed);
    return 0;
  };
  return mapped;
}

// By its file's name, "#2" for the third face of a collection. Null: there is none.
TTF_Font* openFont(std::string_view name) {
  const std::size_t hash = name.rfind('#');
  const std::string_view file = name.substr(0, hash);
  const long index =
      hash == name.npos ? 0 : std::strtol(std::string(name.substr(hash + 1)).c_str(), nullptr, 10);
  TTF_Font* font = nullptr;
  const auto open = [&](const std::filesystem::path& path) {
    font = TTF_OpenFontIndexRW(openFontFile(path), 1, MeasuringSize, index);
    return font != nullptr;
  };
  if (findFile(file, open)) return font;
  const std::filesystem::path path(file);
  const bool isOwn = name == names().text || name == names().number;
  // Only the app, by setFonts, may name a file by its whole path: other names come from layouts.
  if (path.is_absolute() && isOwn && open(path)) return font;
  if (path.filename() == path) open(SystemFonts / path);
  return font;
}

// The part that is not clear.
SDL_Rect inked(const SDL_Surface& surface) {
  int left = surface.w, top = surface.h, right = 0, bottom = 0;
  for (int y = 0; y < surface.h; ++y) {
    const auto* row = static_cast<const std::uint8_t*>(surface.pixels) + y * surface.pitch;
    for (int x = 0; x < surface.w; ++x) {
      if (reinterpret_cast<const std::uint32_t*>(row)[x] >> 24 == 0) continue;
      left = std::min(left, x);
      right = std::max(right, x + 1);
      top = std::min(top, y);
      bottom = y + 1;
    }
  }
  return {left, top, std::max(0, right - left), std::max(0, bottom - top)};
}

SurfacePtr copyOf(SDL_Surface& surface, SDL_Rect part) {
  SurfacePtr copy(SDL_CreateRGBSurfaceWithFormat(0, part.w, part.h, 32, SDL_PIXELFORMAT_ARGB8888));
  SDL_SetSurfaceBlendMode(&surface, SDL_BLENDMODE_NONE);
  SDL_BlitSurface(&surface, &part, copy.get(), nullptr);
  return copy;
}
}  // namespace

struct Font::Face {
  std::unique_ptr<TTF_Font, Destroyer<TTF_CloseFont>> font;
  int pixels = 0;  // the size it is set to
  float lineHeight = 1.2f;
  float ascent = 1;
  std::unordered_map<char32_t, float> advances;
  std::array<float, 128> latin;  // the same for the most frequent; below 0 until it is asked for
  // By size and outline, in pixels.
  std::map<std::pair<int, int>, std::unordered_map<char32_t, Glyph>> glyphs;

  explicit Face(std::string_view name) {
    latin.fill(-1);
    if (TTF_Init() != 0) {  // each call counts: the library stays when the app closes it once
      log(std::string("no fonts: ") + TTF_GetError());
      return;
    }
    font.reset(openFont(name));
    if (!font) {
      log("no such font: " + std::string(name));
      return;
    }
    TTF_SetFontHinting(font.get(), TTF_HINTING_LIGHT);
    pixels = MeasuringSize;
    lineHeight = static_cast<float>(TTF_FontLineSkip(font.get())) / MeasuringSize;
    ascent = static_cast<float>(TTF_FontAscent(font.get())) / MeasuringSize;
  }

  void set(int size) {
    if (pixels != size) TTF_SetFontSize(font.get(), size);
    pixels = size;
  }

  float measure(char32_t character) {
    if (!font) return 0.5f;
    set(MeasuringSize);
    int advance = 0;
    TTF_GlyphMetrics32(font.get(), character, nullptr, nullptr, nullptr, nullptr, &advance);
    return static_cast<float>(advance) / MeasuringSize;
  }

  float advance(char32_t character) {
    if (character < latin.size()) {
      if (latin[character] < 0) latin[character] = measure(character);
      return latin[character];
    }
    const auto [at, isNew] = advances.try_emplace(character);
    if (isNew) at->second = measure(character);
    return at->second;
  }

  Glyph draw(char32_t character, int size, int outline) {
    if (!font) return {};
    set(size);
    SurfacePtr surface = drawGlyph(font.get(), character);
    if (!surface) return {};
    SDL_Rect ink = inked(*surface);
    if (ink.w == 0) return {};
    // The surface begins at the pen, or at the glyph if that begins further left. A "j" from 2 pixels left of
    // the pen has ink.x 0, and its corner at -2. An "l" from 3 pixels right of the pen has 3 for both.
    int left = 0;
    TTF_GlyphMetrics32(font.get(), character, &left, nullptr, nullptr, nullptr, nullptr);
    Vec2 corner{static_cast<float>(ink.x + std::min(0, left)),
                static_cast<float>(TTF_FontAscent(font.get()) - ink.y - ink.h)};
    if (outline > 0) {
      // Drawn again, thicker. It grows on all sides alike, so the plain one's middle tells its place.
      const Vec2 middle = corner + Vec2{static_cast<float>(ink.w), static_cast<float>(ink.h)} * 0.5f;
      TTF_SetFontOutline(font.get(), outline);
      surface = drawGlyph(font.get(), character);
      TTF_SetFontOutline(font.get(), 0);
      if (!surface) return {};
      ink = inked(*surface);
      corner = middle - Vec2{static_cast<float>(ink.w), static_cast<float>(ink.h)} * 0.5f;
    }
    const auto drawn = std::make_shared<SurfacePtr>(copyOf(*surface, ink));
    if (!*drawn) return {};
    const Size extent{static_cast<float>(ink.w), static_cast<float>(ink.h)};
    // Gives its pixels away: the atlas takes them once, and before a new atlas purgeGlyphs forgets the glyph.
    const auto source = [drawn](float) { return std::move(*drawn); };
    return {std::make_shared<Texture>(extent, source), corner};
  }
};

std::map<std::string, Font::Face, std::less<>>& Font::faces() {
  // Never destroyed: an app that ends may have closed the library for everybody, and all fonts with it.
  static auto& all = *std::make_unique<std::map<std::string, Face, std::less<>>>().release();
  return all;
}

Font::Face& Font::face(std::string_view name) {
  const std::string& own = names().text;
  const std::string_view file = name.empty() ? own : name == "number" ? names().number : name;
  auto at = faces().find(file);
  if (at == faces().end()) at = faces().try_emplace(std::string(file), file).first;
  return at->second.font || file == own ? at->second : face({});
}

Font::Font(std::string_view name, float size) : face_(&face(name)), size_(size) {}

bool Font::canDraw() const { return face_->font != nullptr; }
float Font::lineHeight() const { return face_->lineHeight * size_; }
float Font::ascent() const { return face_->ascent * size_; }
float Font::advance(char32_t character) const { return face_->advance(character) * size_; }

float Font::width(std::string_view line) const {
  float width = 0;
  while (!line.empty()) width += advance(takeCharacter(line));
  return width;
}

void Font::draw(Canvas& canvas, std::string_view line, Vec2 at, Color color, float outline) const {
  const float scale = canvas.scale();
  const int pixels = std::clamp(static_cast<int>(std::lround(size_ * scale)), 1, LargestGlyph);
  const int border = outline > 0 ? std::max(1, static_cast<int>(std::lround(outline * scale))) : 0;
  // A glyph's dots are as large as the frame's pixels, so that it is sharp. Only huge glyphs are stretched.
  const float dot = pixels == LargestGlyph ? size_ / static_cast<float>(pixels) : 1 / scale;
  auto& glyphs = face_->glyphs[{pixels, border}];
  while (!line.empty()) {
    const char32_t character = takeCharacter(line);
    auto glyph = glyphs.find(character);
    if (glyph == glyphs.end())
      glyph = glyphs.emplace(character, face_->draw(character, pixels, border)).first;
    if (const auto& [texture, corner] = glyph->second; texture) {
      const Size size = texture->size();
      canvas.part(*texture, {{}, size}, {at + corner * dot, {size.width * dot, size.height * dot}}, color);
    }
    at.x += advance(character);
  }
}

void setFonts(std::string_view font, std::string_view numberFont) {
  names() = {};
  if (!font.empty()) names().text = font;
  names().number = numberFont.empty() ? names().text : numberFont;
}

void purgeGlyphs() {
  for (auto& [name, face] : Font::faces()) face.glyphs.clear();
}

char32_t takeCharacter(std::string_view& text) {
  const auto byte = [&](std::size_t i) { return static_cast<unsigned char>(text[i]); };
  const unsigned char first = byte(0);
  const std::size_t length = first < 0x80            ? 1
                             : first >> 5 == 0b110   ? 2
                             : first >> 4 == 0b1110  ? 3
                             : first >> 3 == 0b11110 ? 4
                                                     : 0;
  char32_t character = length == 1 ? first : first & (0x7f >> length);
  bool good = length > 0 && length <= text.size();
  for (std::size_t i = 1; good && i < length; ++i) {
    good = byte(i) >> 6 == 0b10;
    character = character << 6 | (byte(i) & 0x3f);
  }
  text.remove_prefix(good ? length : 1);
  return good ? character : U'\uFFFD';
}

std::size_t countCharacters(std::string_view text) {
  std::size_t count = 0;
  for (; !text.empty(); ++count) takeCharacter(text);
  return count;
}

std::string_view firstCharacters(std::string_view text, std::size_t count) {
  std::string_view rest = text;
  for (; count > 0 && !rest.empty(); --count) takeCharacter(rest);
  return text.substr(0, text.size() - rest.size());
}

}  // namespace tableclient::stage
