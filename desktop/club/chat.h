// The table's talk: what the user writes comes back as a push, and the club's players say a word or show a
// face now and then.
#pragma once

#include "desktop/club/club.h"

namespace tableclient {

class Chat : public Service {
 public:
  Chat(Club& aiClub, Dealer& aiDealer) : Service(aiClub), miDealer(aiDealer) {}
  void Update() override;
  // Until this is called the club's players are silent, so that pictures of two runs can be compared.
  void LetPlayersTalk();
  void Say(std::int64_t aiUuid, const std::string& aiText);       // DesktopHost calls both for the user
  void ShowFace(std::int64_t aiUuid, const std::string& aiFace);  // its id, as "animate#face1"

 private:
  void Push(std::int64_t aiUuid, int aiType, const std::string& aiText);

  Dealer& miDealer;
  std::optional<std::int64_t> miNextWord;  // by the club's clock; none: they are silent
  int miWords = 0;                         // so far; every third is a face
};

}  // namespace tableclient
