// What can be wrong with the texts on show.
#pragma once

#include <functional>
#include <string>
#include <vector>

namespace tableclient::gallery {

// Of the stage's scene, a line each. A text that is on its way somewhere may be small or off the screen; the
// next frame tells which those are. Free texts, such as names, may lose their end.
std::vector<std::string> FindTextFaults(const std::vector<std::string>& aiFreeTexts,
                                        const std::function<void()>& aiNextFrame);

}  // namespace tableclient::gallery
