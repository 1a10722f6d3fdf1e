// Where ingredients drop: training spots, the training ground and the disasters of an event.
#include "core/contains.h"
#include "data/forging/drop_tables.h"
#include "data/forging/practice_tables.h"
#include "data/forging/stage_tables.h"
#include "data/training/resin_tables.h"
#include "server/cooking/kitchen.h"
#include "server/forging/stages.h"
#include "server/items/rewards.h"
#include "server/mission/disasters.h"

namespace Server {

namespace {

// Turns the drop tables around: they lead from a place to its items, while clients get the places
// of each item. IngredientPlaces starts an empty map, has NoteSpots and NoteTrainingGround fill
// it, flags what disasters drop, and writes out the cooking items found in it. The steps before
// that note items of other types too, as the type is checked only at the end. The result depends
// on the time of the call, and nothing is kept between calls.
struct Places {
  std::vector<ResinId> drop_spots;
  std::vector<int> drop_forging_trial_countries, drop_forging_practice_countries;  // the countries' stages
  std::map<int, std::vector<int>> limitedStages;                                   // by campaign
  bool isOfDisasters = false;
};
using PlacesOfItems = std::map<ItemID, Places>;

// Keeps the order in which values were first met. Repeats are normal, as one place can give the
// same item through several rewards.
void AddOnce(auto& list, auto value) {
  if (!Contains(list, value)) list.push_back(value);
}

void NoteSpots(const Call& call, PlacesOfItems& places) {
  for (const auto& [id, spot] : call.Master<ResinTable>().GetAllResinData()) {
    // Both ends count: a spot is still open at the very moment of its finish.
    if (spot.type == ResinType::main_inactive || call.now < spot.start || spot.finish < call.now) continue;
    // Each spot draws on two neighbouring groups: an id of 40 would read 40 and 41.
    for (const int group : {int(spot.drop_groupID), int(spot.drop_groupID) + 1})
      for (const RewardInfo& reward : RewardsOf(call, RewardGroupId(group)))
        if (reward.type == RewardType::item) AddOnce(places[ItemID(reward.id)].drop_spots, id);
  }
}

// May return an item more than once; the callers' AddOnce drops the repeats.
std::vector<ItemID> DropsOf(const Call& call, int forgingDropGroup) {
  std::vector<ItemID> items;
  for (const RewardInfo& drop : Forging::PossibleDrops(forgingDropGroup, call.Master<Forging::ForgingDropGroupTable>(),
                                                       call.Master<Forging::ForgingDropItemTable>()))
    if (drop.type == RewardType::item) items.push_back(ItemID(drop.id));
  return items;
}

// Trials and practice stages are named by their countries, limited stages by their own numbers.
void NoteTrainingGround(const Call& call, PlacesOfItems& places) {
  const auto& trials = call.Master<Forging::ForgingTrialStageTable>();
  for (const auto& trial : trials.AllRows())
    for (const ItemID item : DropsOf(call, trials.GetInfo(trial.trial_stage_id).forging_drop_group_id))
      AddOnce(places[item].drop_forging_trial_countries, int(trial.country_id));
  // Practice drops change with the day of the week, so the same country can give other items
  // tomorrow.
  const int today = Forging::DayOfWeek(call.now);
  const auto& practices = call.Master<Forging::ForgingPracticeDropWeeklyTable>();
  // Counts through the enum, so the countries must keep consecutive values from central to south.
  for (int country = int(KuniType::central); country <= int(KuniType::south); ++country)
    for (const ItemID item : DropsOf(call, practices.GetDropGroup(today, KuniType(country))))
      AddOnce(places[item].drop_forging_practice_countries, country);
  // The campaign is checked before the map is touched, so one that is off leaves no empty entry
  // behind.
  for (const auto& stage : call.Master<ForgingLimitedStageTable>().AllRows())
    if (IsLimitedCampaignOn(call, stage.CampaignId))
      for (const ItemID item : DropsOf(call, stage.ForgingDropGroupId))
        AddOnce(places[item].limitedStages[stage.CampaignId], stage.StageId);
}

Json Write(ItemID item, const Places& places) {
  Json stages = Json::ItemList();
  for (const auto& [campaign, ids] : places.limitedStages)
    stages.Add(Json::Object({{"campaign_id", campaign}, {"stage_ids", ids}}));
  Json reply = Json::Object({{"item_id", item},
                             {"drop_spots", places.drop_spots},
                             {"drop_forging_trial_countries", places.drop_forging_trial_countries},
                             {"drop_forging_practice_countries", places.drop_forging_practice_countries},
                             {"drop_forging_limited_stages", stages}});
  // The disaster entry is set only for flagged items, while the lists above are sent even when
  // empty.
  constexpr int firstModel = 1;
  if (places.isOfDisasters)
    reply.Set("event_disaster", Json::Object({{"model_no", firstModel}, {"model_name", "イベントに現れる厄災"}}));
  return reply;
}

}  // namespace

Json IngredientPlaces(const Call& call) {
  PlacesOfItems places;
  NoteSpots(call, places);
  NoteTrainingGround(call, places);
  for (const RewardInfo& drop : DisasterIngredients(call)) places[ItemID(drop.id)].isOfDisasters = true;
  Json reply = Json::ItemList();
  // Goes by the item table, which sets the order of the reply; an ingredient that drops nowhere
  // now is left out.
  for (const ItemTable::Info& item : call.Master<ItemTable>().GetItemsbyType(ItemType::cook))
    if (const auto found = places.find(item.id); found != places.end()) reply.Add(Write(item.id, found->second));
  return reply;
}

}  // namespace Server
