// Vector drawings: what an SVG file's text says of its size, and its pixels.
#pragma once

#include <optional>
#include <string>

#include "stage/pixels.h"
#include "stage/types.h"

namespace tableclient::stage {

constexpr float MostPixels = 4096 * 4096;  // that one picture unpacks to

// None: the drawing is damaged, too large, or would take minutes.
std::optional<Size> drawingSize(std::string_view svg);
// For so many pixels a unit, or as many as MostPixels allows.
SurfacePtr rasterise(const std::string& svg, Size size, float scale);
// The drawing of that size, narrowed to a part of it.
std::string narrowed(const std::string& svg, Size size, Rect part);

}  // namespace tableclient::stage
