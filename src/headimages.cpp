#include "headimages.h"

#include "host/cclientplatform.h"

namespace tableclient {

stage::Frame headimages::GetHeadImageTexture(std::int64_t aiUuid, const std::string& aiUrl, int aiGender,
                                             float aiWidth, float aiHeight) {
  const HeadImage tAsked{aiUuid, aiUrl, aiGender, aiWidth, aiHeight};
  if (const auto tKnown = miHeadImages.find(tAsked); tKnown != miHeadImages.end()) return tKnown->second;
  // Heads that nothing shows stay for players who are soon back, but go once there are so many.
  constexpr std::size_t tFew = 64;
  if (miHeadImages.size() >= tFew)
    std::erase_if(miHeadImages, [](const auto& aiImage) { return aiImage.second.texture.use_count() <= 1; });
  return miHeadImages[tAsked] = Host().GetHeadTexture(aiUuid, aiUrl, aiGender, aiWidth, aiHeight);
}

void headimages::ResetHeadImages(std::optional<std::int64_t> aiUuid) {
  std::erase_if(miHeadImages, [&](const auto& aiImage) {
    const auto& [tUuid, tUrl, tGender, tWidth, tHeight] = aiImage.first;
    if (aiUuid && *aiUuid != tUuid) return false;
    stage::forgetTexture(tUrl);  // which a host may have loaded by its address
    return true;
  });
}

}  // namespace tableclient
