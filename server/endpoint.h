// How a feature joins the server: endpoints and hooks register themselves, each in the feature's own file.
//
//   const Endpoint buy("game/itemBuy", By::Player, [](Call& call) { ... });
//   const Hook home(When::Home, [](Call& call) { call.Reply("user/item_shop", Offers(call)); });
//
// server/README.md has the rest.
#pragma once

#include "core/registry.h"
#include "server/base/call.h"

namespace Server {

enum class By {
  Anybody,  // answers every device. call.player has no uid unless the player's own device asks
  Player,   // refuses all but the player's own device
  Walk,     // arranges a player for walks and tests; no client can reach it
};

// Which requests are retries. These get the reply of the first attempt again, and do nothing.
enum class Repeat {
  WhenLost,   // those with the "Idempotency-Key" header of an earlier request
  SameReply,  // also those that equal the player's last request to this path, unless Call::ForgetReply was called since
};

// Whether "Your purchase has arrived", a notice from the maker's web store, may replace this endpoint's reply. Where
// the player buys something in the game, the notice waits: they would take it for the answer to that purchase.
enum class StoreNews { MayInterrupt, Waits };

struct Endpoint {
  using Rule = void (*)(Call& call);
  Endpoint(const char* path, By by, Rule rule, Repeat repeat = Repeat::WhenLost,
           StoreNews storeNews = StoreNews::MayInterrupt);  // throws when the path already has an endpoint

  void Answer(Call& call) const;  // runs the rule, and the hooks around it

  std::string_view path;
  By by;
  Rule rule;
  Repeat repeat;
  StoreNews storeNews;
};

const Endpoint* FindEndpoint(std::string_view path);
const Registry<std::string_view, const Endpoint*>& AllEndpoints();  // by path

enum class When {
  SignUp,      // what every player begins with
  Prepare,     // after SignUp, for seeded and walks' players: ends all tutorials and notices, and gives a starter set
  NewDay,      // before a player's first call of a game day, and at sign-up
  EventSwap,   // another event took the place of the player's on its first day: forgets what belonged to that one
  RankUp,      // once for each rank that is reached
  Title,       // the feature's members of the reply to "game/title", which the client asks for before it logs in
  Seen,        // before the rule, when the client reports what the player has seen: drops what was kept to tell again
  LogIn,       // the feature's members of the reply to "game/login"
  BeforeHome,  // changes that "game/home" causes, such as a login bonus
  Home,        // the feature's members of the home reply
  AfterCall,   // after the rule: what the call causes in other features, such as progress with an event's tasks
  Summary,     // after all AfterCall hooks: replies what the call and its hooks have changed
};

struct Hook {
  enum Order { First = -1, Usual, Last };  // hooks of the same order run in the order of their files' names
  Hook(When when, Endpoint::Rule run, Order order = Usual, const char* file = __builtin_FILE());

  When when;
  Endpoint::Rule run;
  Order order;
  std::string_view file;
};

void RunHooks(When when, Call& call);
void TurnDay(Call& call);  // runs When::NewDay unless it has run today

}  // namespace Server
