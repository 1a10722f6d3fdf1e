// Sign-up, log-in, terms, taking the game over to another device.
#include <fmt/core.h>

#include "core/random.h"
#include "server/endpoint.h"
#include "server/new_player.h"

namespace Server {

namespace {

// The title call compares this with the player's accepted_term for equality, so changing the
// number brings the terms up again for those who accepted another one.
constexpr int termsId = 1;
constexpr const char* timePattern = "yyyy-MM-dd HH:mm:ss";

std::string NewCode(std::string_view letters, size_t length) {
  std::string code;
  while (code.size() < length) code += letters[size_t(SecureInt(0, int(letters.size())))];
  return code;
}

const Json Nothing = Json::Object();

const Endpoint title("game/title", By::Anybody, [](Call& call) {
  Json reply = Json::Object({{"master_ver", call.versions.masterData}, {"master_name", "Z8MasterData"}});
  // A caller without an account has an empty uid and gets the terms too; a missing accepted_term
  // counts as 0, which isn't termsId.
  if (call.player.uid.empty() || call.player.home.Int("accepted_term", 0) != termsId)
    reply.Set("service_term", Json::Object({{"id", termsId}, {"html_name", "terms_of_service"}}));
  return reply;
});

const Endpoint signUp("game/signup", By::Anybody, [](Call& call) {
  // The new player is bound to this did, so an empty one is refused before anything is made or
  // saved.
  if (call.did.empty()) throw Refusal{WrongInput};
  Player player{NewCode("0123456789abcdef", 32), call.did, NewPlayer()};
  Json data = player.User()["data"];
  for (const char* name : {"first_name", "last_name", "player_name"}) data.Set(name, call.body.String(name));
  for (const char* name : {"birth_month", "birth_day", "gender_id"}) data.Set(name, call.body.Int(name));
  data.Set("friend_id", NewCode("0123456789", 9));
  // I, O, 0 and 1 are left out, as they are easily mixed up when the code is copied by hand.
  data.Set("transfer_id", NewCode("ABCDEFGHJKLMNPQRSTUVWXYZ23456789", 10));
  data.Set("play_start_day", call.now.ToText(timePattern));
  player.SetUser("data", data);
  player.home.Set("accepted_term", call.body.Int("service_term_id", 0));
  call.players.Save(player);
  return Json::Object({{"uid", player.uid}});
});

const Endpoint logIn("game/login", By::Player, [](Call& call) {
  Json reply = Json::Object({{"user_type_code", 0}});
  // Read before the next line overwrites it, so the reply holds the log-in before this one; at the
  // first there is none and the field is left out.
  if (call.player.home.Has("last_login_time")) reply.Set("last_login_time", call.player.home["last_login_time"]);
  call.player.home.Set("last_login_time", call.now.ToText(timePattern));
  return reply;
});

const Endpoint appVersion("game/checkAppVersion", By::Anybody, [](Call&) { return Nothing; });

const Endpoint acceptTerms("game/acceptServiceTerm", By::Player, [](Call& call) {
  call.player.home.Set("accepted_term", call.body.Int("service_term_id"));
  return Nothing;
});

const Endpoint setTransfer("game/transferSet", By::Player, [](Call& call) {
  const std::string password = call.body.String("pw");
  if (password.empty()) throw Refusal{WrongInput};
  // Stored with the transfer_id made at sign-up; transferExec needs both to find the player.
  call.players.SetPassword(call.player.uid, call.player.User()["data"].String("transfer_id"), password);
  return Nothing;
});

const Endpoint transfer("game/transferExec", By::Anybody, [](Call& call) {
  std::optional<Player> player = call.players.FindByTransfer(call.body.String("transfer_id"), call.body.String("pw"));
  if (!player || call.did.empty()) throw Refusal{WrongInput};
  player->did = call.did;
  // The found player is a separate object from call.player, so the new did is saved here by
  // itself. The uid stays the same.
  call.players.Save(*player);
  Json reply = Json::Object({{"uid", player->uid}});
  for (const char* name :
       {"force_tutorial_status", "ikusei_tutorial_status", "mission_tutorial_status", "forging_tutorial_status"})
    reply.Set(name, player->User()[name]);
  return reply;
});

const Endpoint deleteAccount("game/accountDelete", By::Player, [](Call& call) {
  call.players.Delete(call.player.uid);
  // The call then no longer holds the data of the deleted player.
  call.player = {};
  return Nothing;
});

// Keys for the content network, which here asks for none.
const Endpoint contentKeys("debug/getAuthToken", By::Anybody, [](Call&) {
  constexpr std::string_view letters = "0123456789abcdef";
  return Json::Object({{"st", NewCode(letters, 32)}, {"aki", NewCode(letters, 16)}, {"sak", NewCode(letters, 32)}});
});

}  // namespace

}  // namespace Server
