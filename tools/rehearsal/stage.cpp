/*
 * Lets a prepared player act scenes on a game server and tells what goes wrong as a fault of a row
 * in the sheets. A Stage sets the clock and runs the scene within Arrange; the scene sends
 * requests through Ask and compares goods before and after with RequireGain. Refusals, other
 * exceptions and logged errors all become one sentence, which Act hands to Tell once the scene is
 * over. Unless a scene is to be kept and had no fault, an exception ends the call and drops its
 * changes.
 */
#include "tools/rehearsal/stage.h"

#include "core/contains.h"
#include "core/log.h"
#include "data/items/shouguo_table.h"
#include "server/awakened/characters.h"
#include "server/base/players.h"
#include "server/cards/cards.h"
#include "server/endpoint.h"
#include "server/items/rewards.h"
#include "server/player/params.h"
#include "tools/content/csv_table.h"
#include "tools/content/sheets.h"

namespace Rehearsal {

// Kinds register while static objects are built, in no fixed order between files. A static within
// the function exists as soon as the first of them asks for it.
static std::vector<Kind::Rehearse>& Kinds() {
  static std::vector<Kind::Rehearse> kinds;
  return kinds;
}
Kind::Kind(Rehearse rehearse) { Kinds().push_back(rehearse); }
const std::vector<Kind::Rehearse>& AllKinds() { return Kinds(); }

// ---- goods

static void Add(Goods& goods, const RewardInfo& reward, int times = 1) {
  // These two are mere amounts. Their id becomes 0, as GoodsOf files them, or the promised and the
  // owned would never meet under one key.
  const bool hasId = reward.type != RewardType::exp && reward.type != RewardType::stamina_limit_up;
  goods[{reward.type, hasId ? reward.id : 0}] += int64_t(reward.count) * times;
}

// Cards and awakened forms count once for each copy, collections as 1 for each id. TP is the full
// amount, not what is left of it.
Goods GoodsOf(const Call& call) {
  using enum RewardType;
  Goods goods;
  for (const auto& [id, count] : call.State<Items>().counts) goods[{item, int(id)}] = count;
  for (const Card& card : call.State<Cards>().owned) ++goods[{partnerKyara, int(card.card_id)}];
  for (const Character& form : call.State<Characters>().owned) ++goods[{missionKyara, int(form.mission_char_id)}];
  goods[{exp, 0}] = call.State<Params>().rankExp;
  goods[{stamina_limit_up, 0}] = call.State<Params>().tp.full;
  const Collections& owned = call.State<Collections>();
  for (const auto& [type, ids] : {std::pair(background, &owned.backgrounds), std::pair(title, &owned.titles),
                                  std::pair(bgm, &owned.music), std::pair(special_illust, &owned.illustrations)})
    for (const int id : *ids) goods[{type, id}] = 1;
  for (const auto& [type, voices] :
       {std::pair(phonograph_voice, &owned.phonographVoices), std::pair(special_voice, &owned.specialVoices)})
    for (const auto& [id, isFavorite] : *voices) goods[{type, id}] = 1;
  // Comes last, as it adds to what the lines above have set: 3 held and 2 waiting make 5. So a
  // gift counts the same whether it went to the player or to the box.
  for (const Present& present : call.State<PresentBox>().presents)
    if (present.item && !present.received) Add(goods, *present.item);
  return goods;
}

// Call it before the purchase, as titles already owned bring nothing more. The group counts as
// often as it is given, but what a new title brings counts once: 10 of an item, and a title that
// brings 5 more, make 25 when given twice. Titles within a title's own gifts are not followed.
Goods GoodsIn(const Call& call, RewardGroupId group, int times) {
  Goods goods;
  for (const RewardInfo& reward : RewardsOf(call, group)) {
    Add(goods, reward, times);
    if (reward.type != RewardType::title || call.State<Collections>().titles.contains(reward.id)) continue;
    for (const RewardInfo& more : RewardsOf(call, call.Master<ShouguoTable>(ShougouId(reward.id)).reward_group_id))
      Add(goods, more);
  }
  return goods;
}

static std::string NameOf(const Call& call, RewardType type, int id) {
  using enum RewardType;
  static const std::map<RewardType, std::string_view> kinds = {{partnerKyara, "card"},
                                                               {missionKyara, "awakened form"},
                                                               {exp, "rank experience"},
                                                               {stamina_limit_up, "TP"},
                                                               {background, "background"},
                                                               {title, "title"},
                                                               {phonograph_voice, "phonograph voice"},
                                                               {bgm, "music"},
                                                               {special_illust, "illustration"},
                                                               {special_voice, "special voice"}};
  if (type == item) return call.Master<ItemTable>().GetInfo(ItemID(id)).name;
  const std::string kind(ValueAt(kinds, type));
  return id == 0 ? kind : fmt::format("{} {}", kind, id);
}

// New titles bring further presents.
static void OpenPresents(Call& call) {
  const PresentBox& box = call.State<PresentBox>();
  // Asks again only if the last request changed lastId, that is, brought new presents. With lastId
  // 5, the first request may bring present 6 and the second nothing: then it ends, even if some
  // present can't be received, which would otherwise keep it going for ever.
  for (int last = 0; last != box.lastId && std::ranges::count(box.presents, false, &Present::received) > 0;) {
    last = box.lastId;
    Scene{call, ""}.Ask("game/presentReceive");
  }
}

// A present may wait until the player has room for it, but not for ever.
static void RequireRoomSomeDay(const Call& call) {
  for (const Present& present : call.State<PresentBox>().presents) {
    if (present.received || !present.item) continue;
    const RewardInfo& gift = *present.item;
    const std::string name = NameOf(call, gift.type, gift.id);
    Require(IsReleased(call, gift), fmt::format("{} stays in the present box, as it isn't out", name));
    // Only items have a limit here; for other types the count is its own limit and passes. A gift
    // of 120 fails where one can hold 99, since it would not fit even if the player had none.
    const int most = gift.type == RewardType::item ? call.Master<ItemTable>(ItemID(gift.id)).max_num : gift.count;
    Require(gift.count <= most,
            fmt::format("{} {} stay in the present box, as one can hold {}", gift.count, name, most));
  }
}

// Compares only what was promised, so anything gained besides goes unnoticed, but too much of a
// promised reward is a fault just as too little is. Throws at the first difference.
void RequireGain(Call& call, const Goods& before, const Goods& promised) {
  constexpr RewardType countable[] = {RewardType::item, RewardType::partnerKyara, RewardType::missionKyara,
                                      RewardType::exp, RewardType::stamina_limit_up};
  OpenPresents(call);
  RequireRoomSomeDay(call);
  const Goods after = GoodsOf(call);
  for (const auto& [what, count] : promised) {
    const int64_t owned = ValueAt(after, what), gained = owned - ValueAt(before, what);
    if (gained == count) continue;
    const std::string name = NameOf(call, what.first, what.second);
    // A title promised twice is gained once: 1 isn't 2, it is owned, and titles aren't countable,
    // so this sentence tells it. Countable rewards, and those that didn't come at all, get the
    // sentence with the numbers.
    Require(owned == 0 || Contains(countable, what.first), fmt::format("one can own {} only once", name));
    throw Refusal{fmt::format("gives {} {}, not {}", gained, name, count)};
  }
}

// ---- scenes

Call Scene::Begin(std::string_view path, const Json& body) {
  // The request shares the scene's time, chance, master data and players, and acts on the same
  // player, so that the scene sees what it changes.
  Call asked({body, call.did, call.now, call.chance, call.master, call.players}, *call.players.Find(call.player.uid));
  asked.path = path;
  asked.key = "client";  // one for all requests: each tells that the player has seen what the others brought
  asked.seen = {asked.key};
  RunHooks(When::Seen, asked);
  return asked;
}

// What the endpoint throws goes through here to FaultIn, which makes it a fault of the row.
Json Scene::Ask(std::string_view path, const Json& body) {
  const Endpoint* endpoint = FindEndpoint(path);
  Require(endpoint, fmt::format("there is no {}", path));
  Call asked = Begin(path, body);
  endpoint->Answer(asked);
  return asked.reply;
}

Stage::Stage(const std::filesystem::path& network, std::filesystem::path sources, DateTime now)
    : sources(std::move(sources)), now(now), server_(":memory:", network) {
  // The seed is fixed, so that chance doesn't differ from one run to the next.
  server_.Seed(1);
  server_.SetNow(now);
  uid_ = server_.AddPreparedPlayer("ハル", "phone");
  server_.Arrange(uid_, [](Call& call) {
    (void)call.Others();  // makes them up once, not in each scene
    // Presents from the start would otherwise be opened and judged in every scene that calls
    // RequireGain.
    call.State<PresentBox>() = {};
  });
}

// ---- telling

static std::string TextOf(const std::filesystem::path& sheets, const Place& place) {
  // PlaceOfCell counts rows through all files of a sheet: row 4 of the second file is 14 if the
  // first has 10.
  size_t above = 0;  // the rows of former files
  for (const std::filesystem::path& file : Content::FilesOfSheet(sheets, size_t(place.sheet))) {
    if (place.id.empty()) return file.string();
    const Content::CsvTable table = Content::CsvTable::Read(file);
    // The comma at the end makes whole cells match: "3" finds a row "3,20," but not "30,20,", and
    // "3,20" finds a row by two cells.
    for (size_t row = 0; row < table.rows.size(); ++row)
      if (fmt::format("{},", fmt::join(table.rows[row], ",")).starts_with(place.id + ","))
        return Content::PlaceOfCell(sheets, size_t(place.sheet), above + row, table.Column(place.column).value_or(0));
    above += table.rows.size();
  }
  // No row begins with these cells, so the sheet's number and the id have to do.
  return fmt::format("{}: sheet {}, row {}", sheets.string(), place.sheet, place.id);
}

void Stage::Tell(const Place& place, std::string_view fault) const {
  Log::Error("{}: {}", TextOf(sources / "sheets", place), fault);
}

// ---- playing

// What goes wrong in a scene, with what the player was doing; empty if nothing does.
static std::string FaultIn(const Stage::Action& action, Call& call) {
  Scene scene{call, ""};
  // Reads the deed only when the fault is told, so for an exception it names the step that threw
  // it.
  const auto told = [&](std::string_view fault) {
    return scene.deed.empty() ? std::string(fault) : fmt::format("{}: {}", scene.deed, fault);
  };
  std::string error;
  const Log::Listener errors(
      [&](Log::Level level, std::string_view text) {
        // Keeps the first error only, as later ones often follow from it. An exception goes before
        // it, since the function then returns without looking at it.
        if (level == Log::Level::Error && error.empty()) error = text;
      },
      true);
  try {
    action(scene);
  } catch (const Refusal& refusal) {
    return told(refusal.reason);
  } catch (const std::exception& thrown) {
    return told(thrown.what());
  }
  return error.empty() ? "" : told(error);
}

// The fault lives outside the call, so it survives when Curtain throws the call's changes away.
// Live loses them too if there was a fault.
bool Stage::Act(const Place& place, DateTime day, const Action& scene, bool isKept) {
  struct Curtain {};  // ends the call, so that nothing is kept
  std::string fault;
  // The clock never goes back before the stage's now: what began last year is tried today.
  server_.SetNow(std::max(day, now));
  try {
    server_.Arrange(uid_, [&](Call& call) {
      fault = FaultIn(scene, call);
      if (!isKept || !fault.empty()) throw Curtain();
    });
  } catch (const Curtain&) {
  }
  // Only here has the scene's listener gone; within the scene it would hear this error as one more
  // fault.
  if (!fault.empty()) Tell(place, fault);
  return fault.empty();
}

}  // namespace Rehearsal
