// Call: one request of one player, with all that an endpoint's rule needs. It happens whole or not at all.
#pragma once

#include "core/random.h"
#include "core/value_at.h"
#include "server/base/master.h"
#include "server/base/player.h"
#include "server/base/refusal.h"
#include "util/ids.h"

namespace Manager {
enum class IraiType : int32_t;
struct RewardInfo;
}  // namespace Manager

namespace Server {

using namespace Manager;  // the game's ids and tables

class Players;

// The start of the game day that this time belongs to. Game days begin at 04:00.
DateTime DayOf(DateTime time);
DateTime WeekOf(DateTime time);   // Monday at 04:00
DateTime MonthOf(DateTime time);  // the 1st at 04:00

struct Request {  // the part of a call that all players affected by it share
  const Json& body;
  const std::string& did;  // the device that asks
  const DateTime now;      // in whole seconds
  Random& chance;          // walks seed it
  Server::Master& master;
  Players& players;
};

struct Again {                          // how a notice that the player hasn't seen is told again
  std::string_view from = "game/home";  // the path whose next reply tells it
  bool isApart = false;  // the client shows it later than the rest of its reply, and reports it as seen separately
  DateTime until{};      // the time from which it isn't told any more; unset: none
};

class Call : public Request {
 public:
  Call(const Request& request, Player& player) : Request(request), player(player), own_(player) {}

  const Player& player;
  std::string_view path;  // the endpoint's path
  std::string key;        // the request's key, which its retries share. Empty when no client sent the request
  // What the player has seen lately: whole replies, each named by its request's "KEY", and parts such as "KEY/story".
  std::vector<std::string> seen;
  Json reply = Json::Object({{"status", Ok}});

  template <class T>
  T& State() {
    return own_.State<T>();
  }
  template <class T>
  const T& State() const {
    return own_.State<T>();
  }
  void Edit(std::string_view path, Json value) { own_.Edit(path, std::move(value)); }  // for walks

  bool HasSeen(std::string_view name) const;  // whether "KEY/story/main" was seen, or all of its reply

  // ---- the body; a missing member, or one of another kind, refuses the call

  template <class T>
  T Body(std::string_view name) const {  // Body<std::vector<int>>("row_ids"), Body<std::map<ItemID, int>>("items")
    return FromJson<T>(body[name]);
  }
  int Count(std::string_view name, int most = 9999) const;  // refuses less than 1, and more than most

  // ---- master data

  template <class Table>
  const Table& Master() const {
    return master.Table<Table>();
  }
  template <class Table, class Id>
  decltype(auto) Master(Id id) const {  // the table's GetInfo; refuses an id that is unknown or not released yet
    decltype(auto) row = Master<Table>().GetInfo(id);
    if (id == Id{} || row.id != id) RefuseId(TypeName<Table>(), int(id));
    return row;
  }

  // ---- the reply; a path such as "user/params" names a member of a member

  void Reply(std::string_view path, Json value) { SetAt(reply, path, std::move(value)); }
  void ReplyAdd(std::string_view path, Json item);             // appends to a list
  void ReplyDefault(std::string_view path, Json value);        // unless the reply has that member
  void MoveReply(std::string_view from, std::string_view to);  // MoveReply("items", "user/items")

  // ---- paying and granting; each puts what it changed into the reply (server/README.md)

  void Pay(ItemID item, int64_t count);  // refuses when short; free stones are topped up with paid ones
  void PayTp(int count);
  void PayMp(int count);
  void Grant(const RewardInfo& reward);  // rewards beyond a maximum go to the present box
  void Grant(RewardGroupId group, int times = 1);
  void Grant(ItemID item, int count);

  // ---- progress with the tasks of this type that ask for this value, or for any

  static constexpr int anyValue = -1;
  void Progress(IraiType type, int value = anyValue, int amount = 1);  // counts: "play 10 times"
  void Reach(IraiType type, int level, int value = anyValue);          // keeps the highest: "reach rank 10"

  // ---- one-time notices

  // Until the player has seen a notice, it is told again whenever the game starts anew (home/notices.h). In a list,
  // each item is a notice of its own, and is appended to those at the same place.
  void Tell(std::string_view place, Json value, Again again = {});  // at this path of the reply
  void TellIf(bool isNews, std::string_view place);                 // a flag that only this endpoint replies
  void Notify(std::string_view place, Json value);  // at this path of the next home reply that MayNotify
  bool MayNotify() const;                           // whether the client shows notices in this reply to "game/home"

  // ---- other players; changes of their state are saved with this call

  std::vector<Player*> Others() const;  // 12 players that the server makes up, and the last 12 who signed up
  Call For(Player& other) const { return {*this, other}; }  // acts for them; its reply is dropped

  void ForgetReply(std::string_view path);  // the next request to this Repeat::SameReply endpoint is no repeat

 private:
  [[noreturn]] static void RefuseId(std::string_view table, int id);

  Player& own_;  // the same player, for State() and Edit()
};

}  // namespace Server
