// Ways to draw a picture that several widgets share.
#pragma once

#include <optional>

#include "stage/canvas.h"

namespace tableclient::stage {

// Stretches a picture over a rectangle: a plain panel if its file is missing, nothing if the frame was never
// set. With a middle part (in the picture's units, from its upper left corner) the corners keep their size,
// and the edges stretch one way; a picture that lies turned in its sheet is stretched as a whole.
void paint(Canvas& canvas, const Frame& frame, Rect at, Color color, const std::optional<Rect>& middle = {});

// The picture's part between two fractions of its width, in its place. One that lies turned is squeezed in.
void paintPart(Canvas& canvas, const Frame& frame, Rect at, Color color, float from, float to);

Color darker(Color color);

}  // namespace tableclient::stage
