// The users' heads, as the host has drawn them. Its pictures are kept, because seats ask anew at each redraw;
// when there are many, those that nothing shows go.
#pragma once

#include <map>
#include <optional>
#include <string>
#include <tuple>

#include "stage/texture.h"

namespace tableclient {

class headimages {
 public:
  // A user's head, or an empty picture.
  stage::Frame GetHeadImageTexture(std::int64_t aiUuid, const std::string& aiUrl, int aiGender, float aiWidth,
                                   float aiHeight);
  // The host is asked again for this user's head, or, where none is named, for all.
  void ResetHeadImages(std::optional<std::int64_t> aiUuid = {});
  stage::Frame GetResetHeadImageTexture(std::int64_t aiUuid, const std::string& aiUrl, int aiGender,
                                        float aiWidth, float aiHeight) {  // dormant
    ResetHeadImages(aiUuid);
    return GetHeadImageTexture(aiUuid, aiUrl, aiGender, aiWidth, aiHeight);
  }

 private:
  using HeadImage = std::tuple<std::int64_t, std::string, int, float, float>;  // what the host was asked for
  std::map<HeadImage, std::shared_ptr<const stage::Frame>> miHeadImages;
};

}  // namespace tableclient
