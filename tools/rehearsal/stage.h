// What the rehearsal of each kind of content stands on. Each has a file, and registers itself:
//
//   const Kind codes([](Stage& stage) {
//     for (const SerialCode& code : stage.Rows<SerialCode>())
//       stage.Play({SerialCode::sheet, code.code}, stage.now, [&](Scene& scene) {
//         const Goods before = GoodsOf(scene.call);
//         scene.Ask("account/serial", Json::Object({{"code", code.code}}));  // a refusal is a fault of the row
//         RequireGain(scene.call, before, GoodsIn(scene.call, code.group));  // and so is a gift that doesn't come
//       });
//   });
#pragma once

#include <filesystem>

#include "data/items/rewards.h"
#include "server/base/sheet_rows.h"
#include "server/game_server.h"

namespace Rehearsal {

using namespace Server;

// What a player owns, with what waits in the present box: how many of each reward, by its type and id.
using Goods = std::map<std::pair<RewardType, int>, int64_t>;
Goods GoodsOf(const Call& call);
Goods GoodsIn(const Call& call, RewardGroupId group, int times = 1);       // with what new titles bring
void RequireGain(Call& call, const Goods& before, const Goods& promised);  // opens the present box

struct Scene {  // what the player does in one go, while time stands still
  Json Ask(std::string_view path, const Json& body = Json::Object());  // as the client does; throws what refuses it
  Call Begin(std::string_view path, const Json& body);                 // such a request, before its endpoint's rule

  Call& call;        // arranges what the scene needs
  std::string deed;  // what the player is doing, such as "buying two": a fault's sentence begins with it
};

struct Place {           // of a row in its sheet
  int sheet = 0;         // its number
  std::string id;        // the row's first cell, or several: "3,20"; empty: the whole sheet
  std::string column{};  // the one that promises it, by its name; empty: the first
};

class Stage {
 public:
  Stage(const std::filesystem::path& network, std::filesystem::path sources, DateTime now);

  const std::filesystem::path sources;  // content/
  const DateTime now;
  bool IsOver(DateTime end) const { return end != DateTime::Min && end < now; }  // Min and Max: it never ends

  // The player acts the scene on this day, or now if that has passed. What it throws, or the server logs as an error,
  // is told as a fault of that place. Returns whether there was none.
  using Action = std::function<void(Scene&)>;
  bool Play(const Place& place, DateTime day, const Action& scene) { return Act(place, day, scene, false); }
  bool Live(const Place& place, DateTime day, const Action& scene) { return Act(place, day, scene, true); }  // keeps it

  void Tell(const Place& place, std::string_view fault) const;  // not within a scene

  template <class Table>
  const Table& Master() {
    const Table* table = nullptr;
    server_.Arrange(uid_, [&](Call& call) { table = &call.Master<Table>(); });
    return *table;
  }
  template <class Row>
  const std::vector<Row>& Rows() {
    return Master<SheetRows<Row>>().rows;
  }

 private:
  bool Act(const Place& place, DateTime day, const Action& scene, bool isKept);

  GameServer server_;
  std::string uid_;
};

struct Kind {  // of content, whose rehearsal has a stage of its own
  using Rehearse = void (*)(Stage& stage);
  explicit Kind(Rehearse rehearse);
};
const std::vector<Kind::Rehearse>& AllKinds();

}  // namespace Rehearsal
