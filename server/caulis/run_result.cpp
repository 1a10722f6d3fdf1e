// What a finished run earns. The keys' rate multiplies all of it.
#include "data/caulis/beast_tables.h"
#include "data/caulis/caulis_rules.h"
#include "data/caulis/disaster_tables.h"
#include "data/caulis/drop_tables.h"
#include "data/caulis/dungeon_tables.h"
#include "data/mission/character_info_base.h"
#include "server/awakened/characters.h"
#include "server/battle/leagues.h"
#include "server/boot/missed_results.h"
#include "server/caulis/drops.h"
#include "server/caulis/run_report.h"
#include "server/endpoint.h"
#include "server/events/events.h"
#include "server/items/rewards.h"

namespace Server {

namespace {

using RoomDetail = CaulisRoomDetail;

// Holds references, so the run and the report must outlive it; result keeps both as locals.
// blessing stays 0 unless the beast was there and a blessing is held. GainsOf unpacks the fields
// by position, so a new or moved field has to be matched there.
struct Finished {
  const CaulisRun& run;
  const RunReport& report;
  const CaulisDungeonData::Info& room;
  int rate = 1;                    // by which all is multiplied
  float blessing = 0;              // in per cent
  CaulisBeastBlessingType type{};  // of the blessing
  float BlessingFor(CaulisBeastBlessingType wanted) const { return type == wanted ? blessing : 0; }
};

// Cuts off the fraction: 15 per cent of 250 is 37.5 and gives 37.
int Share(int amount, float percent) { return int(float(amount) * percent / 100); }

// ---- numbers

struct Gains {
  int jewels = 0, sympathy = 0, league = 0;
};

Gains GainsOf(const Call& call, const Finished& finished) {
  const auto& [run, report, room, rate, blessing, type] = finished;
  // Starts from the dungeon's own values, to which the rooms add theirs; the rate multiplies the
  // sum at the end. 100 jewels for the dungeon, disasters of 50 and 80 and a rate of 3 make 690.
  // Without the beast, sympathy is 0 whatever the tables say.
  Gains gains{room.event_point, room.sympathy_exp, room.sage_league_exp};
  for (const RoomDetail& detail : report.rooms) {
    if (detail.disaster_rank) {
      const auto& battle = call.Master<CaulisDungeonDisasterTable>().GetInfo(int(run.dungeon), *detail.disaster_rank);
      gains.jewels += battle.event_point;
      gains.sympathy += battle.sympathy_exp;
      gains.league += battle.sage_league_exp;
    }
    if (detail.beast_interaction_no)
      gains.sympathy += call.Master<CaulisQuestBeastInteractionTable>()
                            .GetInfo(call.State<Caulis>().event, *detail.beast_interaction_no)
                            .sympathy_exp;
  }
  return {gains.jewels * rate, run.hasBeast ? gains.sympathy * rate : 0, gains.league * rate};
}

float LargestBonus(const Call& call, const CaulisRun& run) {
  // The best member counts alone, bonuses aren't added up. Members with 10 and 25 per cent for
  // this event give 25, and bonuses for other events are ignored.
  float largest = 0;
  for (const int row : run.party) {
    const Character& member = call.State<Characters>().Owned(row);
    if (member.effective_event_id == call.State<Caulis>().event) largest = std::max(largest, member.special_bonus);
  }
  return largest;
}

void GainJewels(Call& call, const Finished& finished, int jewels) {
  // Both shares are taken of the plain jewels and don't build on each other: 690 jewels with 10
  // per cent blessed and 25 per cent special give 690 + 69 + 172 = 931.
  const int blessed = Share(jewels, finished.BlessingFor(CaulisBeastBlessingType::JewelIncrease));
  const int special = Share(jewels, LargestBonus(call, finished.run));
  const EventPoints points = AddEventPoints(call, jewels + blessed + special);
  call.Reply("event_point_data", Json::Object({{"get_event_pt", jewels + blessed + special},
                                               {"beast_blessing_event_pt", blessed},
                                               {"special_bonus_event_pt", special},
                                               {"total_event_pt", points.after}}));
}

void GainSympathyOfRun(Call& call, const Finished& finished, int sympathy) {
  // The room is measured before anything is added, and the plain gain takes it first. With room
  // for 110, a gain of 100 and a blessing of 20 per cent, blessed is cut from 20 to 10. The reply
  // thus shows what really counts.
  const int before = call.State<Caulis>().sympathy, room = RoomForSympathy(call);
  const int gained = std::min(sympathy, room);
  const int blessed =
      std::min(Share(sympathy, finished.BlessingFor(CaulisBeastBlessingType::ResonanceIncrease)), room - gained);
  call.Reply("sympathy_data", Json::Object({{"before_sympathy_exp", before},
                                            {"get_sympathy_exp", gained},
                                            {"beast_blessing_sympathy_exp", blessed}}));
  GainSympathy(call, gained + blessed);
}

void PayKeys(Call& call, const Finished& finished, int keys) {
  const ItemID key{CaulisEventData(call).caulis_key_id};
  const float percent = finished.BlessingFor(CaulisBeastBlessingType::CaulisKeyReturn);
  // Rounded up, unlike Share: 6 keys at 20 per cent are 1.2 and give 2 back. Without this
  // blessing, percent is 0 and nothing returns. The whole price is paid first and the return is
  // granted afterwards.
  const int returned = int(std::ceil(float(keys) * percent / 100));  // at least one, as the beast has promised
  call.Pay(key, keys);
  if (returned > 0) call.Grant(key, returned);
  call.Reply("return_key_count", returned);
}

// ---- treasures

class Treasures {
 public:
  Treasures(Call& call, const Finished& finished) : call(call), finished(finished) {}

  void Open() {
    const int ofRooms = CaulisEventData(call).caulis_drop_group_id_dungeon;
    const auto& groups =
        call.Master<CaulisEventDungeonDropGroupTable>().GetInfo(call.State<Caulis>().event, finished.run.dungeon);
    for (const RoomDetail& room : finished.report.rooms) {
      // Boxes of a disaster draw from the group of its rank, those of other rooms from the event's
      // common group.
      const int group = room.disaster_rank ? groups.GetDisasterRankOfDropGroupID(*room.disaster_rank) : ofRooms;
      for (int i = 0; i < room.drop_n.value_or(0); ++i) OpenBox(group, normal);
      for (int i = 0; i < room.drop_r.value_or(0); ++i) OpenBox(group, CaulisDropGroup::rare);
      if (room.drop_rarity_beast_skill) OpenBox(group, *room.drop_rarity_beast_skill);
    }
    // The rate gives more tries, not larger finds: at 3, there are three separate draws against
    // special_drop_prob. Int(0, 100) yields 0 to 99, so a value of 5 succeeds on 0 to 4.
    for (int i = 0; i < finished.rate; ++i)
      if (call.chance.Int(0, 100) < finished.room.special_drop_prob) FindSpecial(groups.caulis_drop_group_id_special);
    call.Reply("normal_items", normalItems);
    call.Reply("rare_items", rareItems);
    call.Reply("special_items", specialItems);
  }

 private:
  static constexpr int normal = 1;  // a rarity

  Json Pay(const RewardInfo& reward) {
    call.Grant(reward);
    return Json::Object({{"type", reward.type}, {"id", reward.id}, {"count", reward.count}});
  }

  void OpenBox(int group, int rarity) {
    // One draw, whose count is then multiplied: a reward of 2 at a rate of 3 becomes 6 of the same
    // item.
    RewardInfo reward = DrawTreasure(call, group, rarity == CaulisDropGroup::rare);
    reward.count *= finished.rate;
    (rarity == CaulisDropGroup::rare ? rareItems : normalItems).Add(Pay(reward));
  }

  // Each of these drops only so often in an event's turn.
  void FindSpecial(int group) {
    Caulis& caulis = call.State<Caulis>();
    const RewardInfo reward = DrawTreasure(call, group, true);
    // A find whose limit is used up is dropped without a substitute. One that no limit names falls
    // through the loop and is paid as it is.
    for (const auto& limit : call.Master<CaulisSpeciapDropItemLimitTable>().GetInfoList(caulis.event)) {
      if (limit.type != int(reward.type) || limit.item_id != reward.id) continue;
      if (IsExhausted(call, limit)) return;
      ++caulis.limitedDrops[KindOf(limit)];
    }
    specialItems.Add(Pay(reward));
  }

  Call& call;
  const Finished& finished;
  Json normalItems = Json::ItemList(), rareItems = Json::ItemList(), specialItems = Json::ItemList();
};

// ---- what is remembered

void KeepHighScore(Call& call, const CaulisRun& run, const RunReport& report) {
  Json& best = call.State<Caulis>().highScores[run.dungeon];
  // Damage alone decides, and an equal result leaves the older record in place. For a dungeon's
  // first run, operator[] has just made an entry without a score, hence the Has.
  if (best.Has("final_battle_score") && best["final_battle_score"].Int("damage_from_party") >= report.damage) return;
  std::vector<int> forms, maxHps;
  for (const int row : run.party) {
    const Character& member = call.State<Characters>().Owned(row);
    forms.push_back(int(member.mission_char_id));
    maxHps.push_back(CaulisHpOf(RecordOf(member)));
  }
  best = Json::Object({{"date", ToJson(call.now)},
                       {"final_battle_score", Json::Object({{"party_power", report.partyPower},
                                                            {"skill_bonus_power", report.skillBonus},
                                                            {"damage_from_party", report.damage},
                                                            {"char_ids", forms},
                                                            {"char_hps_max", maxHps},
                                                            {"char_hps_final", report.lastHps}})},
                       {"battle_report", report.battles}});
}

void CountClears(Call& call, const CaulisRun& run, const RunReport& report, int rate) {
  Caulis& caulis = call.State<Caulis>();
  // The rate counts as that many clears, but a disaster counts once at whatever rate. A run of a
  // former day raises the total and not today's number.
  caulis.clears[run.dungeon] += rate;
  if (!run.isOfFormerDay) caulis.clearsToday[run.dungeon] += rate;
  caulis.lastDungeon = int(run.dungeon);
  ProgressCaulis(call, CaulisTask::clears, rate);
  const auto disasters =
      std::ranges::count_if(report.rooms, [](const RoomDetail& room) { return room.disaster_rank.has_value(); });
  ProgressCaulis(call, CaulisTask::disasters, int(disasters));
}

void TakeBlessing(Caulis& caulis, const RunReport& report) {
  if (!report.blessing) return;
  caulis.blessing = *report.blessing;
  // Sums up the clears of all dungeons at the moment the blessing is taken, so later clears don't
  // raise its level. result calls this before CountClears and adds 1 for the run at hand: with 4
  // and 7 clears, the level is looked up for 12. Without a new blessing, the former one stays.
  caulis.blessingClears = 0;
  for (const auto& [dungeon, count] : caulis.clears) caulis.blessingClears += count;
}

const Endpoint result(dungeonReport, By::Player, [](Call& call) {
  Caulis& caulis = RenewCaulis(call);
  if (!caulis.run && RepeatResult(call, dungeonReport)) return GainSympathy(call, 0);
  Require(caulis.run.has_value(), "there is no run");
  caulis.run->before = DungeonReply(call);
  caulis.finished = std::exchange(caulis.run, std::nullopt);
  // A copy, so that dropping the terms from the saved run below leaves the one that the later
  // steps read untouched.
  const CaulisRun run = *caulis.finished;
  const CaulisTerms terms = TermsOf(call, run);
  caulis.finished->terms.reset();
  const RunReport report = ReadRunReport(call, run, terms);
  TakeBlessing(caulis, report);

  Finished finished{
      .run = run, .report = report, .room = call.Master<CaulisDungeonData>().GetInfo(run.dungeon), .rate = terms.rate};
  // A blessing from an earlier run works here, too, as caulis keeps it. One taken in this run
  // works at once, since TakeBlessing has come before.
  if (run.hasBeast && caulis.blessing != CaulisBeastBlessingType::None) {
    const auto& blessings = call.Master<CaulisBeastBlessingBonusTable>();
    finished.type = caulis.blessing;
    finished.blessing =
        blessings.GetValue(finished.type, blessings.GetInfo(finished.type, caulis.blessingClears + 1).level);
  }
  const Gains gains = GainsOf(call, finished);
  PayKeys(call, finished, terms.keys);
  CountClears(call, run, report, finished.rate);
  GainJewels(call, finished, gains.jewels);
  GainSympathyOfRun(call, finished, gains.sympathy);
  call.Reply("forging_sage_league", GainSagePoints(call, gains.league, 0));
  Treasures(call, finished).Open();
  KeepHighScore(call, run, report);
  // Comes last, so that the reply kept for a repeat holds what the steps above have added.
  KeepResult(call, dungeonReport);
});

}  // namespace

}  // namespace Server
