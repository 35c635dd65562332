// One lane of comments. Each crosses it in the same time, so a longer one is faster.
#pragma once

#include <algorithm>
#include <cstddef>
#include <cstdint>
#include <vector>

#include "comm/screen/tablepag.h"

namespace tableclient {

class bulletscreenchildpag final : public tablepag {
 public:
  struct Comment {
    std::string miLine;   // with the name, as it is shown
    std::int64_t miUuid;  // who has written it
    int miType;           // a BARRAGE_TYPE
  };

  using tablepag::tablepag;
  void Init() override;
  bool FitView() override;
  void OnUpdate(float aiSeconds) override;  // removes what has crossed

  bool GetIsNeedUpdate() const { return !miBulletPagList.empty(); }
  std::ptrdiff_t CountOf(std::int64_t aiUuid) const {
    return std::ranges::count(miBulletPagList, aiUuid, &Bubble::miUuid);
  }
  bool IsCanInsertNextOne(const Comment& aiComment) const;  // it would not run into the last one
  void CreateBullteTextPag(const Comment& aiComment);
  void RemoveAllBulletNode();

 private:
  struct Bubble {
    stage::Layout miLayout;
    std::int64_t miUuid;  // who has written it
  };
  std::vector<Bubble> miBulletPagList;  // the oldest first
};

}  // namespace tableclient
