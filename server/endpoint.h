// How a feature joins the server: endpoints and hooks register themselves, each in the feature's own file.
//
//   const Endpoint buy("game/itemBuy", By::Player, [](Call& call) { ... });
//   const Hook home(When::Home, [](Call& call) { call.Reply("user/item_shop", Offers(call)); });
//
// server/README.md has the rest.
#pragma once

#include "server/base/call.h"

namespace Server {

enum class By {
  Anybody,  // call.player has no uid when the device is unknown
  Player,
  Walk,  // arranges a player for walks and tests; no client can reach it
};

// A retry, known by its "Idempotency-Key" header, always gets the first attempt's reply again and does nothing.
enum class Repeat {
  WhenLost,
  SameReply,  // a request equal to this path's last one is a retry too, even after a restart, until Call::ForgetReply
};

// Whether "Your purchase has arrived", a notice from the maker's store, may replace this endpoint's reply. It waits
// where the player buys something in the game: they would take it for the answer to that purchase.
enum class StoreNews { MayInterrupt, Waits };

struct Endpoint {
  using Rule = void (*)(Call& call);
  Endpoint(const char* path, By by, Rule rule, Repeat repeat = Repeat::WhenLost,
           StoreNews storeNews = StoreNews::MayInterrupt);  // throws when the path already has an endpoint

  void Answer(Call& call) const;  // the rule, with the hooks around it

  std::string_view path;
  By by;
  Rule rule;
  Repeat repeat;
  StoreNews storeNews;
};

const Endpoint* FindEndpoint(std::string_view path);
const std::vector<const Endpoint*>& AllEndpoints();

enum class When {
  SignUp,      // what every player begins with
  Prepare,     // after SignUp, for a walk's `player NAME`: past all tutorials and notices, with a starter set
  NewDay,      // before a player's first call of a game day, and at sign-up
  RankUp,      // once for each rank that is reached
  Title,       // the feature's members of the reply to "game/title", which the client asks for before it logs in
  Seen,        // before every call of a player: forgets what was kept until they had seen it (Call::HasSeen)
  LogIn,       // the feature's members of the reply to "game/login"
  BeforeHome,  // changes that "game/home" causes, such as a login bonus
  Home,        // the feature's members of the home reply
  AfterCall,   // what a player's call causes beyond its rule
  Summary,     // after all of that: tells what the call and its hooks have changed, and completes the reply
};

struct Hook {
  enum Order { First = -1, Usual, Last };  // hooks of the same order run by their files' names
  Hook(When when, Endpoint::Rule run, Order order = Usual, const char* file = __builtin_FILE());

  When when;
  Endpoint::Rule run;
  Order order;
  std::string_view file;
};

void RunHooks(When when, Call& call);
void TurnDay(Call& call);  // runs When::NewDay unless it has run today

}  // namespace Server
