// Serial codes for the maker's store: players get what they bring.
#include "server/boot/maker_id.h"
#include "server/boot/new_player.h"
#include "server/items/rewards.h"
#include "tools/rehearsal/stage.h"

namespace Rehearsal {

namespace {

// Enters each serial code of the sheet in a scene of its own, for a player who has just been given
// a mail address and a password. The goods held before the request are noted, and what the player
// has gained after it is compared with the reward group in the row's third cell.
struct SerialCode {
  static constexpr int sheet = 339;
  static SerialCode Read(const Row& row) { return {row[0], row[2]}; }

  std::string code;
  RewardGroupId group;
};

const Kind codes([](Stage& stage) {
  constexpr auto mail = "haru@example.com", password = "starlight";
  for (const SerialCode& code : stage.Rows<SerialCode>())
    stage.Play({SerialCode::sheet, code.code}, stage.now, [&](Scene& scene) {
      Call& call = scene.call;
      // The request below carries this same pair, so the player must have it first.
      call.players.SetPassword(call.player.uid, mail, password, Players::TransferBy::MakerId);
      const Goods before = GoodsOf(call);
      scene.deed = "entering it";  // the page sends capitals
      scene.Ask("account/serial",
                Json::Object({{"mail", mail}, {"password", password}, {"code", CodeFrom(code.code)}}));
      RequireGain(call, before, GoodsIn(call, code.group));
    });
});

}  // namespace

}  // namespace Rehearsal
