// Ways to draw a picture that several widgets share.
#pragma once

#include <optional>

#include "stage/canvas.h"

namespace tableclient::stage {

// Stretches a picture over a rectangle: a plain panel if its file is missing, nothing if the frame was never
// set. With a middle part (in the picture's units, from its upper left corner) the corners keep their size,
// and the edges stretch one way; a picture that lies turned in its sheet is stretched as a whole.
void paint(Canvas& canvas, const Frame& frame, Rect at, Color color, const std::optional<Rect>& middle = {});

// The picture's part between two fractions of its width, where it lies in the whole. A picture that lies
// turned in its sheet isn't cut: all of it is squeezed into that place.
void paintPart(Canvas& canvas, const Frame& frame, Rect at, Color color, float from, float to);

Color darker(Color color);  // for a disabled or pressed widget that has no picture for that

}  // namespace tableclient::stage
