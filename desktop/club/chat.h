// The table's talk: what the user writes comes back as a push, and the club's players say a word or show a
// face now and then.
#pragma once

#include "desktop/club/club.h"

class Chat : public Service {
 public:
  Chat(Club& aiClub, Dealer& aiDealer);
  void Update() override;
  void Say(std::int64_t aiUuid, const std::string& aiText);
  void ShowFace(std::int64_t aiUuid, const std::string& aiFace);

 private:
  void Push(std::int64_t aiUuid, int aiType, const std::string& aiText);

  Dealer& miDealer;
  std::int64_t miNextWord;
  int miWords = 0;
};
