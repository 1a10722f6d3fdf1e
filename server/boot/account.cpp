// Sign-up, log-in, terms, taking the game over to another device.
#include <chrono>

#include "server/base/players.h"
#include "server/boot/new_player.h"
#include "server/boot/profile.h"
#include "server/endpoint.h"

namespace Server {

namespace {

constexpr int termsId = 1;

// As the first of the SignUp hooks it gives the ids and the start day before the others run, so
// those can build on them.
const Hook begin(
    When::SignUp,
    [](Call& call) {
      Profile& profile = call.State<Profile>();
      // Nine digits from 1 to 9, so there is no leading zero to lose. The seeded players have
      // 100000001 to 100000012, which all contain zeros, so a drawn id can't equal one of theirs.
      profile.friend_id = NewCode("123456789", 9);
      // The alphabet leaves out I, O, 0 and 1, which are easily confused. It has capitals only
      // because `transfer` passes what is typed through CodeFrom, which would turn small letters
      // into others.
      profile.transfer_id = NewCode("ABCDEFGHJKLMNPQRSTUVWXYZ23456789", 10);
      profile.play_start_day = call.now;
      profile.new_user = 1;
    },
    Hook::First);

// Prepare runs after SignUp, so this 0 replaces the 1 that `begin` has set. Such players also
// count as having accepted the terms and aren't asked.
const Hook prepare(When::Prepare, [](Call& call) {
  call.State<Account>().acceptedTerms = termsId;
  call.State<Profile>().new_user = 0;
});
const Hook home(When::Home, [](Call& call) { call.Reply("user/data", ToJson(call.State<Profile>())); });

const Endpoint title("game/title", By::Anybody, [](Call& call) {
  call.Reply("master_ver", call.master.Version());
  call.Reply("master_name", "Z8MasterData");
  // Compares for equality, so a new termsId makes the title ask everybody again, whatever they
  // accepted before.
  if (call.State<Account>().acceptedTerms != termsId)
    call.Reply("service_term", Json::Object({{"id", termsId}, {"html_name", "terms_of_service"}}));
  RunHooks(When::Title, call);
});

std::string NameIn(const Call& call, std::string_view member, size_t longest) {
  const std::string name = call.body.String(member);
  RequireLine(name, longest);
  return name;
}

// The id of the terms that the request accepts; 0 for none.
int TermsIn(const Call& call) {
  const int id = call.body.Int("service_term_id", 0);
  Require(id == 0 || id == termsId, "no such terms", WrongInput);
  return id;
}

const Endpoint signUp("game/signup", By::Anybody, [](Call& call) {
  Require(!call.did.empty(), "no device id", WrongInput);
  const int month = call.Count("birth_month", 12), day = call.Count("birth_day", 31);
  // A month with a day but no year: 29 February passes, while 30 February and 31 April are
  // refused.
  Require((std::chrono::month(unsigned(month)) / day).ok(), "no such birthday", WrongInput);
  // The call isn't made for the new player, so everything below is written through `player` and
  // not through call.State.
  Player& player = AddNewPlayer(call, call.did);
  Profile& profile = player.State<Profile>();
  profile.first_name = NameIn(call, "first_name", longestName);
  profile.last_name = NameIn(call, "last_name", longestName);
  profile.player_name = NameIn(call, "player_name", longestNickname);
  profile.birth_month = month;
  profile.birth_day = day;
  profile.gender_id = call.Body<GenderId>("gender_id");
  // Without an id in the request this stays 0, and the title then asks for the terms.
  player.State<Account>().acceptedTerms = TermsIn(call);
  call.Reply("uid", player.uid);
});

const Endpoint logIn("game/login", By::Player, [](Call& call) {
  call.Reply("user_type_code", 0);
  // Replies the time of the login before this one and stores the current one. Hooks that run below
  // already find the new time in lastLogin.
  call.Reply("last_login_time", ToJson(std::exchange(call.State<Account>().lastLogin, call.now)));
  RunHooks(When::LogIn, call);
});

const Endpoint acceptTerms("game/acceptServiceTerm", By::Player,
                           [](Call& call) { call.State<Account>().acceptedTerms = TermsIn(call); });

const Endpoint setTransfer("game/transferSet", By::Player, [](Call& call) {
  const std::string password = call.body.String("pw");
  Require(!password.empty(), "no password", WrongInput);
  // Files the password under the transfer id that sign-up has drawn; `transfer` needs both to find
  // the player.
  call.players.SetPassword(call.player.uid, call.State<Profile>().transfer_id, password);
});

const Endpoint transfer("game/transferExec", By::Anybody, [](Call& call) {
  Player* player = call.players.FindByTransfer(CodeFrom(call.body.String("transfer_id")), call.body.String("pw"));
  // An unknown id, a wrong password and a missing device id get the same answer. This stands
  // before the assignment below, so a player never ends up with an empty device id.
  Require(player && !call.did.empty(), "wrong backup id or password", WrongInput);
  // Only the device id changes. The uid stays, and with it all that is saved under it.
  player->did = call.did;
  const Tutorials& tutorials = player->State<Tutorials>();
  call.Reply("uid", player->uid);
  call.Reply("force_tutorial_status", tutorials.forced);
  call.Reply("ikusei_tutorial_status", tutorials.training);
  call.Reply("mission_tutorial_status", tutorials.mission);
  call.Reply("mahosha_tutorial_status", tutorials.house);
  call.Reply("forging_tutorial_status", tutorials.forging);
  call.Reply("individual_tutorials", ToJson(tutorials.individual));
});

const Endpoint deleteAccount("game/accountDelete", By::Player,
                             [](Call& call) { call.players.Delete(call.player.uid); });

// Keys for the content network, which here asks for none.
const Endpoint contentKeys("debug/getAuthToken", By::Anybody, [](Call& call) {
  constexpr std::string_view letters = "0123456789abcdef";
  call.Reply("st", NewCode(letters, 32));
  call.Reply("aki", NewCode(letters, 16));
  call.Reply("sak", NewCode(letters, 32));
});

// An empty handler is enough, since the check for a known player comes from By::Player.
void Acknowledge(Call&) {}
// Asked before a known player sees new terms: a device that has lost its player learns so here.
const Endpoint appVersion("game/checkAppVersion", By::Player, Acknowledge);
const Endpoint externalLink("game/externalLinkAccess", By::Player, Acknowledge);

}  // namespace

}  // namespace Server
