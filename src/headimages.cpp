#include "headimages.h"

#include "host/cclientplatform.h"

namespace tableclient {

stage::Frame headimages::GetHeadImageTexture(std::int64_t aiUuid, const std::string& aiUrl, int aiGender,
                                             float aiWidth, float aiHeight) {
  const HeadImage tAsked{aiUuid, aiUrl, aiGender, aiWidth, aiHeight};
  if (const auto tAt = miHeadImages.find(tAsked); tAt != miHeadImages.end()) return stage::lend(tAt->second);
  // Heads that nothing shows stay for players who are soon back, but go once there are many.
  if (miHeadImages.size() >= 64)
    std::erase_if(miHeadImages, [](const auto& aiImage) { return aiImage.second.use_count() == 1; });
  const stage::Frame tHead = Host().GetHeadTexture(aiUuid, aiUrl, aiGender, aiWidth, aiHeight);
  return stage::lend(miHeadImages[tAsked] = std::make_shared<const stage::Frame>(tHead));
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
