// The table's talk: what the user writes comes back as a push, and the club's players say a word or show a
// face now and then.
#pragma once

#include "desktop/club/club.h"

namespace tableclient {

class Chat : public Service {
 public:
  Chat(Club& aiClub, Dealer& aiDealer) : Service(aiClub), miDealer(aiDealer) {}
  void Update() override;
  // Until then they are silent, so that two runs of a table can be compared by their pictures.
  void LetPlayersTalk();
  void Say(std::int64_t aiUuid, const std::string& aiText);
  void ShowFace(std::int64_t aiUuid, const std::string& aiFace);

 private:
  void Push(std::int64_t aiUuid, int aiType, const std::string& aiText);

  Dealer& miDealer;
  std::optional<std::int64_t> miNextWord;  // by the club's clock; none: they are silent
  int miWords = 0;                         // so far; every third is a face
};

}  // namespace tableclient
