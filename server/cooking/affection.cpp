// How fond the characters are of the player: what raises it, and what its levels give.
#include "core/contains.h"
#include "data/characters/character_info_table.h"
#include "data/cooking/cooking_tables.h"
#include "data/tasks/irai_table.h"
#include "server/cooking/kitchen.h"
#include "server/endpoint.h"
#include "server/items/rewards.h"
#include "server/stories/stories.h"

namespace Server {

using namespace Cooking;

// Reads the state as it is and adds no guests, so a character who isn't there yet simply has 0.
int AffectionOf(const Call& call, CharaId chara) {
  const auto& guests = call.State<Kitchen>().guests;
  const auto guest = std::ranges::find(guests, chara, &Kitchen::Guest::char_id);
  return guest == guests.end() ? 0 : guest->affection;
}

// The time goes into the level as well as the points, so a level has to be asked for anew rather
// than kept.
int AffectionLevelOf(const Call& call, CharaId chara) {
  return call.Master<LoveLevelTable>().LevelAt(AffectionOf(call, chara), call.now);
}

// Clears what the player had before, and drops the rows that give nothing else.
static void KeepNew(Call& call, CharaId chara, int level, std::vector<LoveRewardTable::Info>& rewards) {
  Kitchen& kitchen = call.State<Kitchen>();
  // A character seen for the first time starts at level 1; try_emplace leaves a value that is
  // already there alone. The reference writes straight into the saved map.
  int& highest = kitchen.paidLevels.try_emplace(chara, 1).first->second;
  std::vector<Paid::Step> steps;
  for (const auto& row : rewards) steps.push_back({row.level, row.reward_group_id});
  // Take needs the highest level paid so far, so that is raised only afterwards. The max keeps it
  // from sinking if the level is lower this time.
  const std::vector<Paid::Step> due = kitchen.paid[chara].Take(std::move(steps), highest, level);
  highest = std::max(highest, level);
  // A row can hold a reward group and a voice, and each is judged by itself: if the group was paid
  // and the voice is new, the row stays with the voice alone.
  for (auto& row : rewards) {
    if (!Contains(due, Paid::Step{row.level, row.reward_group_id})) row.reward_group_id = {};
    // Voices have no steps of their own; having one in the collection is what counts, wherever it
    // came from.
    if (call.State<Collections>().phonographVoices.contains(int(row.phonographId))) row.phonographId = {};
  }
  std::erase_if(rewards, [](const auto& row) {
    return row.reward_group_id == RewardGroupId::none && row.phonographId == PhonographId::none;
  });
}

// Asks for the rows from level 0 on instead of those since the last call, and leaves it to KeepNew
// to take out what the player had. So a row that is added later for a level already passed is
// still found.
std::vector<LoveRewardTable::Info> PayLoveLevels(Call& call, CharaId chara, int level) {
  std::vector<LoveRewardTable::Info> rewards = call.Master<LoveRewardTable>().RewardsAt(chara, 0, level, call.now);
  KeepNew(call, chara, level, rewards);
  for (const auto& row : rewards) {
    // Reward groups go out as presents with a message, while voices are granted at once.
    if (row.reward_group_id != RewardGroupId::none)
      SendPresents(call, row.reward_group_id,
                   fmt::format("{}の親愛度が{}になりました",
                               call.Master<CharacterInfoTable>().GetCharaInfo(chara).chara_name, row.level));
    if (row.phonographId != PhonographId::none) call.Grant({RewardType::phonograph_voice, int(row.phonographId), 1});
  }
  // Only what was new is left in the rows, and the callers build their announcements from that.
  return rewards;
}

// Whoever gets the same at the same level is announced together.
void TellOfOpenedLoveLevels(Call& call) {
  // If characters 3 and 7 both get group 40 without a voice at level 5, they share one entry. The
  // map sorts by level first, and so does the announcement.
  std::map<std::tuple<int, RewardGroupId, PhonographId>, std::vector<CharaId>> gifts;
  // Paying changes the paid levels in the same kitchen while this loop runs over its guests. It
  // mustn't add guests, or the loop would lose its place.
  for (const Kitchen::Guest& guest : RenewKitchen(call).guests)
    for (const auto& row : PayLoveLevels(call, guest.char_id, AffectionLevelOf(call, guest.char_id)))
      gifts[{row.level, row.reward_group_id, row.phonographId}].push_back(guest.char_id);
  Json levels = Json::ItemList();
  for (const auto& [gift, charas] : gifts)
    levels.Add(Json::Object({{"affection_lv", std::get<int>(gift)},
                             {"char_ids", charas},
                             {"reward_group_id", std::get<RewardGroupId>(gift)},
                             {"phonograph_ids", std::vector{std::get<PhonographId>(gift)}}}));
  call.Tell("max_up_info/affection", levels, againInKitchen);
}

// The level is reported twice, once without the character and once with the id, for the two kinds
// of task.
static void CountForTasks(Call& call, CharaId chara) {
  const int level = AffectionLevelOf(call, chara);
  call.Reach(IraiType::affection_level_35, level);
  call.Reach(IraiType::LoveOver, level, int(chara));
}

LoveGain GainLove(Call& call, CharaId chara, int points) {
  constexpr int most = 99999;
  Kitchen::Guest& guest = GuestOf(call, chara);
  LoveGain gain{.before = guest.affection};
  // The sum stops at the top: 50 points on 99980 give 99999, and `before` and `after` then show a
  // gain of 19.
  gain.after = guest.affection = std::min(guest.affection + points, most);
  // The level is read from the state, so the guest's points must have been written by now.
  for (const auto& row : PayLoveLevels(call, chara, AffectionLevelOf(call, chara))) {
    if (row.reward_group_id != RewardGroupId::none) gain.rewards.push_back(row.reward_group_id);
    if (row.phonographId != PhonographId::none) gain.voices.push_back(row.phonographId);
  }
  CountForTasks(call, chara);
  return gain;
}

// Tasks that are new count what the player has reached before them.
static const Hook newTasks(When::LogIn, [](Call& call) {
  for (const Kitchen::Guest& guest : call.State<Kitchen>().guests) CountForTasks(call, guest.char_id);
});

void ReplyLoveStories(Call& call) {
  const Json status = ScenarioStatus(call);
  call.Reply("unlocked_affection_scenario_ids", status["affection"]["unlocked_ids"]);
  call.Reply("unread_affection_scenario_ids", status["affection"]["unread_ids"]);
}

// The first match wins, so the order is the rule: a special day's dish pleases even those who
// dislike it, a dislike outweighs a favorite, and a fulfilled wish outweighs hunger. Hunger in
// turn hides whether the dish is merely liked.
EatResultType ReactionTo(const Call& call, const Kitchen::Guest& guest, Dish dish) {
  using enum EatResultType;
  const auto& row = call.Master<CookingFoodTable>().GetInfo(dish.food, dish.taste);
  const Cookday day = call.Master<CookingFoodBasicTable>().GetInfo(dish.food).day;
  if (day == Cookday::Events || day == Cookday::BirthDay) return Event;
  if (dish.food == charcoal || Contains(row.dislike, guest.char_id)) return Displeasure;
  if (Contains(row.favorite, guest.char_id)) return Favorite;
  if (guest.feeling_food_id == dish.food && guest.feeling_food_taste == dish.taste) return Feeling;
  if (guest.satiety_degree < hungryBelow) return Hungry;
  return Contains(row.like, guest.char_id) ? Satisfaction : Gratitude;
}

int LoveFor(EatResultType reaction, CookResult rank) {
  // The index is the number of the reaction, so a change to the order of EatResultType must be
  // made here too.
  constexpr int points[] = {0, 50, 45, 40, 35, 25, 5, 60};  // by reaction
  // Each rank adds a quarter, and multiplying first keeps the fraction until the end: 45 points at
  // rank value 2 are 45 * 5 / 4 = 56, at rank value 1 they stay 45.
  return points[size_t(reaction)] * (3 + int(rank)) / 4;
}

}  // namespace Server
