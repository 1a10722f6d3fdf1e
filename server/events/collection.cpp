#include "server/events/collection.h"

#include "data/campaigns/campaign_types.h"
#include "data/campaigns/collect_item_tables.h"
#include "server/base/sheet_rows.h"
#include "server/endpoint.h"
#include "server/items/paid.h"
#include "server/items/rewards.h"

namespace Server {

namespace {

struct Plan {
  static constexpr int sheet = 354;
  static Plan Read(const Row& row) { return {row[0], row[2], row[3], row[4], row[5], row[6]}; }

  CampaignId id{};
  ItemID item{};
  DateTime start, gatheringEnd, end;
  int crowdGoal = 0;  // what the other players have at the end of the gathering
};

struct Collection {
  static constexpr auto savedAs = "collection";
  DateTime turn;      // the campaign's start
  DateTime counted;   // the day on which the total was last compared
  int paidSteps = 0;  // how many; builds before `paid` go by it alone
  Paid paid;
  MemberList<&Collection::turn, &Collection::counted, &Collection::paidSteps, &Collection::paid> members;
};

// The campaign that runs, or the last one that did.
const Plan* Latest(const Call& call) {
  const Plan* latest = nullptr;
  for (const Plan& plan : RowsOf<Plan>(call))
    if (plan.start <= call.now && (!latest || plan.start > latest->start)) latest = &plan;
  return latest;
}

const Plan* Open(const Call& call) {
  const Plan* latest = Latest(call);
  return latest && call.now <= latest->end ? latest : nullptr;
}

int Own(const Call& call, const Plan& plan) { return call.State<Items>().Count(plan.item); }

int64_t TotalOf(const Call& call, const Plan& plan, DateTime now) {
  const double passed =
      (std::min(now, plan.gatheringEnd) - plan.start).TotalHours() / (plan.gatheringEnd - plan.start).TotalHours();
  return int64_t(double(plan.crowdGoal) * passed * (0.6 + 0.4 * passed)) + Own(call, plan);
}

const auto& StepsOf(const Call& call, const Plan& plan) {
  return call.Master<CollectItemCpRewardTable>().GetRewardInfo(plan.id).rewardDataList;
}

int64_t NeedOf(const CollectItemCpRewardTable::RewardData& step) { return int64_t(std::stod(step.need_count)); }

// A build before `paid` counts on from paidSteps, or begins at 0 with a new campaign and leaves the last one's record.
std::vector<Paid::Step> Take(Collection& collection, std::vector<Paid::Step> steps, int64_t total) {
  if (collection.paidSteps < std::ssize(collection.paid.steps)) collection.paid = {};
  const int counted = std::min(collection.paidSteps, int(steps.size()));
  const int64_t before = counted > std::ssize(collection.paid.steps) ? steps[size_t(counted - 1)].need : 0;
  std::vector<Paid::Step> due = collection.paid.Take(std::move(steps), before, total);
  collection.paidSteps = int(collection.paid.steps.size());
  return due;
}

// Those who take part get the reward of each total that is reached. Home announces the highest, with the first visit of
// a day: other visits follow a run or a battle, which has told enough.
void PaySteps(Call& call, const Plan& plan, DateTime now) {
  std::vector<Paid::Step> steps;
  for (const auto& step : StepsOf(call, plan)) steps.push_back({NeedOf(step), RewardGroupId(step.reward_group_id)});
  const std::vector<Paid::Step> due = Take(call.State<Collection>(), std::move(steps), TotalOf(call, plan, now));
  for (const Paid::Step& step : due) SendPresents(call, step.group, "みんなで集めた報酬です");
  if (!due.empty())
    call.Notify("collect_item_cp_info",
                Json::Object({{"cp_id", plan.id},
                              {"reward", Json::Object({{"reward_group_id", due.back().group},
                                                       {"need_item_count", std::to_string(due.back().need)}})}}));
}

const Hook beforeHome(When::BeforeHome, [](Call& call) {
  const Plan* plan = Latest(call);
  if (!plan) return;
  Collection& collection = call.State<Collection>();
  // Compares lengths, since the same campaign's dates can move when the list of events changes.
  const bool isNew = plan->start - collection.turn >= plan->end - plan->start, takesPart = Own(call, *plan) > 0;
  const bool isFirstOfDay = std::exchange(collection.counted, DayOf(call.now)) != DayOf(call.now);
  // Whoever has been away since before its end still gets all that was reached by then.
  if (takesPart && (isNew || isFirstOfDay)) PaySteps(call, *plan, isNew ? plan->gatheringEnd : call.now);
  collection.turn = plan->start;
  if (!isNew) return;
  collection = {.turn = collection.turn, .counted = collection.counted};
  if (takesPart) call.State<Items>().counts[plan->item] = 0;
});

const Hook home(When::Home, [](Call& call) {
  if (const Plan* plan = Open(call))
    call.ReplyAdd("campaigns", Json::Object({{"id", plan->id},
                                             {"campaign_type", CampaignType::CollectItem},
                                             {"start_time", ToJson(plan->start)},
                                             {"end_time", ToJson(plan->end)},
                                             {"date1", ToJson(plan->gatheringEnd)},
                                             {"value1", plan->item}}));
});

const Endpoint info("game/collectItemCpInfo", By::Player, [](Call& call) {
  const Plan* plan = Open(call);
  Require(plan, "nothing is being collected", CollectionIsOver);
  const int64_t total = TotalOf(call, *plan, call.now);
  call.Reply("entry_flag", Own(call, *plan) > 0);
  call.Reply("total_item_count", total);
  for (const auto& step : StepsOf(call, *plan)) {
    if (NeedOf(step) <= total) continue;
    call.Reply("next_reward_group_id", step.reward_group_id);
    return call.Reply("next_need_item_count", NeedOf(step));
  }
});

}  // namespace

DateTime EndOfCollection(const Call& call) {
  const Plan* latest = Latest(call);
  return latest ? latest->end : DateTime::Min;
}

std::optional<RewardInfo> CollectInRun(Call& call, DateTime ended, int parts) {
  constexpr int itemsForAPart = 5;
  const Plan* plan = Latest(call);
  if (!plan || ended < plan->start || ended > plan->gatheringEnd || parts <= 0) return std::nullopt;
  const RewardInfo found{.type = RewardType::item, .id = int(plan->item), .count = itemsForAPart * parts};
  call.Grant(found);
  return found;
}

}  // namespace Server
