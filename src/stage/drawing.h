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
// The pixels, `scale` of them for each unit of the drawing, or as many as MostPixels allows.
SurfacePtr rasterise(const std::string& svg, Size size, float scale);
// Cuts one picture out of a sheet: the text of a drawing of that part alone. `size` is the whole sheet's.
std::string narrowed(const std::string& svg, Size size, Rect part);

}  // namespace tableclient::stage
