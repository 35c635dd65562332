// Plain values of the 2D layer: points, sizes and colours. y points up.
#pragma once

#include <cstdint>
#include <numbers>

namespace tableclient::stage {

// Stores a value; false when it was the same before.
template <class Held, class Value>
bool assign(Held& held, const Value& value) {
  if (held == value) return false;
  held = value;
  return true;
}

inline float radians(float degrees) { return degrees * std::numbers::pi_v<float> / 180; }

struct Vec2 {
  float x = 0;
  float y = 0;
  friend Vec2 operator+(Vec2 a, Vec2 b) { return {a.x + b.x, a.y + b.y}; }
  friend Vec2 operator-(Vec2 a, Vec2 b) { return {a.x - b.x, a.y - b.y}; }
  friend Vec2 operator*(Vec2 a, float factor) { return {a.x * factor, a.y * factor}; }
  friend bool operator==(Vec2, Vec2) = default;
};

struct Size {
  float width = 0;
  float height = 0;
  friend bool operator==(Size, Size) = default;
};

struct Rect {
  Vec2 origin;  // lower left corner; of a part of a picture, the upper left one
  Size size;
  bool contains(Vec2 p) const {
    return p.x >= origin.x && p.y >= origin.y && p.x < origin.x + size.width && p.y < origin.y + size.height;
  }
  friend bool operator==(Rect, Rect) = default;
};

struct Color {
  std::uint8_t r = 255;
  std::uint8_t g = 255;
  std::uint8_t b = 255;
  friend bool operator==(Color, Color) = default;
};

// A linear map and a shift: x' = a x + c y + tx, y' = b x + d y + ty.
struct Affine {
  float a = 1;
  float b = 0;
  float c = 0;
  float d = 1;
  float tx = 0;
  float ty = 0;
  Vec2 operator()(Vec2 p) const { return {a * p.x + c * p.y + tx, b * p.x + d * p.y + ty}; }
  // The way back; from a map onto a line or point everything leads to the origin.
  Affine inverse() const {
    const float det = a * d - b * c;
    if (det == 0) return {0, 0, 0, 0, 0, 0};
    const float k = 1 / det;
    return {d * k, -b * k, -c * k, a * k, (c * ty - d * tx) * k, (b * tx - a * ty) * k};
  }
  // First inner, then outer.
  friend Affine operator*(const Affine& outer, const Affine& inner) {
    return {outer.a * inner.a + outer.c * inner.b,
            outer.b * inner.a + outer.d * inner.b,
            outer.a * inner.c + outer.c * inner.d,
            outer.b * inner.c + outer.d * inner.d,
            outer.a * inner.tx + outer.c * inner.ty + outer.tx,
            outer.b * inner.tx + outer.d * inner.ty + outer.ty};
  }
  friend bool operator==(const Affine&, const Affine&) = default;
};

}  // namespace tableclient::stage
