// The looks of another process come as JSON.
#include "line/looks.h"

#include <algorithm>
#include <stdexcept>
#include <utility>

#include <fmt/ranges.h>
#include <nlohmann/json.hpp>

namespace tableclient {

using nlohmann::json;

namespace {

constexpr std::size_t SHOWN_DIFFERENCES = 16;

}  // namespace

FarLooks::FarLooks(const std::function<Looks()>& aiTake)
    : miFork([&] {
        // Each look travels as a pair of moment and lines, which Join reads back by position; the
        // two must change together.
        json tAll = json::array();
        for (const Look& tLook : aiTake()) tAll.push_back({tLook.miMoment, tLook.miText});
        // Bytes that aren't valid UTF-8 are replaced, where dump would throw by default.
        return tAll.dump(-1, ' ', false, json::error_handler_t::replace);
      }) {}

Looks FarLooks::Join() const {
  Looks tLooks;
  for (const json& tLook : json::parse(miFork.Join())) tLooks.push_back({tLook[0], tLook[1]});
  return tLooks;
}

// What differs at one moment is named; what follows from it would only hide it.
void Compare(const Looks& aiExpected, const Looks& aiFound) {
  // Looks of one moment gather here, so that the comparison of texts gets them as a series and can
  // tell what moves.
  std::vector<SceneText> tExpected, tFound;
  for (std::size_t tAt = 0; tAt < std::max(aiExpected.size(), aiFound.size()); ++tAt) {
    // A list that has ended counts as "nothing", so one that is shorter fails the check of
    // moments.
    const std::string tMoment = tAt < aiExpected.size() ? aiExpected[tAt].miMoment : "nothing";
    const std::string tOther = tAt < aiFound.size() ? aiFound[tAt].miMoment : "nothing";
    if (tMoment != tOther) {
      throw std::runtime_error(
          fmt::format("the new client's hand went on to {}, this one's to {}", tMoment, tOther));
    }
    tExpected.push_back(aiExpected[tAt].miText);
    tFound.push_back(aiFound[tAt].miText);
    // Looking ahead in the expected looks is enough: if the found ones go on otherwise, the next
    // round throws.
    if (tAt + 1 < aiExpected.size() && aiExpected[tAt + 1].miMoment == tMoment) continue;
    SceneText tDifferences = Compare(std::exchange(tExpected, {}), std::exchange(tFound, {}));
    if (tDifferences.empty()) continue;
    // Counted before the cut: of 40 differences the first 8 and the last 8 are shown, and the
    // message still says 40.
    const std::size_t tCount = tDifferences.size();
    if (tCount > SHOWN_DIFFERENCES)  // the first and the last: what is missing, and what is too much
      tDifferences.erase(tDifferences.begin() + SHOWN_DIFFERENCES / 2,
                         tDifferences.end() - SHOWN_DIFFERENCES / 2);
    throw std::runtime_error(fmt::format("{}: the table differs from a new one in {} lines:\n{}", tMoment,
                                         tCount, fmt::join(tDifferences, "\n")));
  }
}

}  // namespace tableclient
