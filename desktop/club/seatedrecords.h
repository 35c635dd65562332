// The bills and the spectators of a table with seats, and its end when the room's time is up.
#pragma once

#include "desktop/club/club.h"

namespace tableclient {

template <class OfGame>
class SeatedRecords : public Service {
 public:
  SeatedRecords(Club& aiClub, OfGame& aiDealer) : Service(aiClub), miDealer(aiDealer) {}

  // Ends the table when its time is up. The running hand is void then, as after a dismissal.
  void Update() override {
    if (miClub.IsTimeUp() && !miDealer.GetBase().bclosedgame()) miDealer.Dismiss();
  }

 protected:
  // Answers a request. The answer's command is the request's plus one; aiFill fills the answer in.
  template <class Message, class Rsp>
  void Serve(int aiCommand, std::function<void(Rsp&)> aiFill) {
    miClub.On<Message>(aiCommand, [=, this](const Message&) {
      auto tRsp = OfRoom<Rsp>();
      aiFill(tRsp);
      miClub.Reply(aiCommand + 1, tRsp);
    });
  }

  // The user and the club's last WATCHING members watch, unless they play; the last OFFLINE are offline.
  template <class Message, class Rsp>
  void ServeSpectators(int aiCommand) {
    Serve<Message, Rsp>(aiCommand, [this](Rsp& aiRsp) {
      const auto tAdd = [this](const Club::User& aiUser, auto* aiList) {
        if (!miClub.IsPlaying(aiUser.uuid())) *aiList->Add() = aiUser;
      };
      tAdd(*miClub.GetUser(miClub.GetUuid()), aiRsp.mutable_vstandbysonline());
      for (int tLeft = WATCHING; tLeft > 0; --tLeft) {
        tAdd(miClub.GetMembers().end()[-tLeft],
             tLeft > OFFLINE ? aiRsp.mutable_vstandbysonline() : aiRsp.mutable_vstandbysoffline());
      }
    });
  }

  // What the games' bills name alike.
  template <class Info, class Rows>
  void FillBill(Info& aiInfo, Rows& aiRows) const {
    aiInfo.set_lbillid(Club::ROOM_ID);  // a bill has its room's id
    aiInfo.set_ltotalgamenum(miDealer.GetFinishedHands());
    for (const auto& [tUuid, tAccount] : miClub.GetWallets().GetAccounts()) {  // who has bought chips
      auto& tRow = *aiRows.Add();
      tRow.set_uuid(tUuid);
      tRow.set_ltotalbuystacks(tAccount.miBought);
      // What lies in the running hand is still its owner's.
      tRow.set_lremainbuystacks(tAccount.miTaken + miDealer.GetStacks(tUuid) + miDealer.GetOpenStake(tUuid));
      aiInfo.set_ltotalbuyin(aiInfo.ltotalbuyin() + tAccount.miBought);
    }
  }

  OfGame& miDealer;

 private:
  static constexpr int WATCHING = 7, OFFLINE = 2;
};

}  // namespace tableclient
