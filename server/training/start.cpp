// The start and the stop of a run, and what the home reply says of training.
#include "core/weighted_pick.h"
#include "data/cards/character_card_table.h"
#include "data/items/item_tables.h"
#include "data/training/auto_order.h"
#include "data/training/episode_tables.h"
#include "data/training/training_ids.h"
#include "server/boot/missed_results.h"
#include "server/boot/new_player.h"
#include "server/boot/profile.h"
#include "server/daily/friends.h"
#include "server/endpoint.h"
#include "server/events/events.h"
#include "server/player/params.h"
#include "server/training/runs.h"
#include "util/names.h"

namespace Server {

template const SavedState savedState<Training>;

// The lent or own support card comes last, after the party, and the list is empty when neither is
// there. The cards are copies, so changing them doesn't change the team.
std::vector<Card> Team::Partners() const {
  std::vector<Card> cards = party;
  if (support) cards.push_back(*support);
  return cards;
}

std::vector<Card> Team::All() const {
  std::vector<Card> cards = Partners();
  cards.insert(cards.begin(), trained);
  return cards;
}

// A borrowed card carries noRow as its row, so noRow is turned away first. Otherwise a question
// about "no card" would find the borrowed one in the team.
bool Training::HoldsCard(int row) const {
  return run && row != noRow && std::ranges::count(run->team.All(), row, &Card::row_id) > 0;
}

// Parts count from 1, so part 3 reads names[2]. A part number of 0 wraps round to a huge index,
// and at() throws for it as for one past the end.
std::string PartName(int partNo) {
  constexpr std::array<std::string_view, partsOfARun> names{"出会い", "芽ばえ", "試練", "目ざめ"};
  return std::string(names.at(size_t(partNo - 1)));
}

// The exchange moves the run to training.ended and leaves training.run empty, so that
// SpotOfRequest admits a new start while home can still tell of the old run. Without a run, ended
// becomes empty too.
void EndRun(Call& call) {
  Training& training = call.State<Training>();
  training.ended = std::exchange(training.run, {});
  ForgetResult(call, partReport);
  ForgetDisasterPool(call);
}

static bool IsOpen(const ResinTable::Info& spot) { return spot.IsStartRelease() && !spot.IsEndRelease(); }

// Every start passes here before anything is paid or drawn. The spot must be open now, and the
// player's rank at least its key_rank; an equal rank is enough.
const ResinTable::Info& SpotOfRequest(const Call& call) {
  Require(!call.State<Training>().run, "a run is going on");
  const auto& spot = call.Master<ResinTable>(call.Body<ResinId>("resin_id"));
  Require(IsOpen(spot), "the spot is closed", SpotIsClosed);
  Require(call.State<Params>().rank >= spot.key_rank, "the player's rank is too low for the spot");
  return spot;
}

// ---- the team

static Card LentCard(const Call& call, const std::string& friendId) {
  // The loop looks at the first player found and no further: it either returns their card or
  // breaks off to the refusal below. An unknown friend id gives no round at all and ends in the
  // same refusal.
  for (Player* other : FindOthers(call, Players::Sign::FriendId, friendId)) {
    const Card* lent = other->State<Cards>().Find(other->State<Parties>().lend_card_id);
    if (!lent) break;
    Card card = *lent;
    // The row number belongs to the lender's cards and could equal one of the borrower's own.
    // noRow marks the copy as borrowed: CheckAdmission then leaves it out of the search for
    // duplicates, and ReplyRun sends it whole.
    card.row_id = noRow;
    return card;
  }
  throw Refusal{"nobody lends a card under this friend id", LenderIsGone};
}

static std::vector<Card> OwnParty(const Call& call, int partyNo) {
  const auto& parties = call.State<Parties>().parties;
  const auto party = std::ranges::find(parties, partyNo, &Parties::Party::party_no);
  Require(party != parties.end(), "no such party", WrongInput);
  std::vector<Card> cards;
  // Empty places of a party hold noRow and are skipped, so the result may be shorter than the
  // party.
  for (const int row : party->cards)
    if (row != noRow) cards.push_back(call.State<Cards>().Owned(row));
  return cards;
}

// The trained card needs a scenario list that bears its own id, and no ban flag. The duplicate
// check starts from the trained card's row: with row 7 trained and rows 3 and 7 in the party, the
// second insertion of 7 fails and the start is refused.
static void CheckAdmission(const Call& call, const Team& team, const ResinTable::Info& spot) {
  const auto& trained = call.Master<CharacterCardTable>(team.trained.card_id);
  const bool hasScenario = call.Master<IkuseiData::IkuScenarioTable>().GetList(trained.id).id == trained.id;
  Require(hasScenario && !trained.ban_scenario_card_flag, "the card can only be a partner");
  std::set<int> rows{team.trained.row_id};
  for (const Card& partner : team.Partners())
    Require(partner.row_id == noRow || rows.insert(partner.row_id).second, "a card stands twice");
  for (const Card& partner : team.Partners()) {  // as on the party screen, a spot's bans spare the trained card
    const auto& card = call.Master<CharacterCardTable>(partner.card_id);
    Require(std::ranges::count(spot.ban_chara, card.chara_id) == 0 && std::ranges::count(spot.ban_card, card.id) == 0,
            "a partner is barred from the spot");
  }
}

// The courtyard's goals lend a party each, but for the forced first run's.
static void CheckGoal(const ResinTable::Info& spot, TrainingTutorialGoalId goal, int partyNo) {
  // Three cases pass: no goal with an own party, the Forced goal with an own party, and another
  // goal with the lent party. An ordinary goal with an own party is refused, and so is the lent
  // party without a goal.
  const bool hasGoal = goal != TrainingTutorialGoalId::none;
  const bool isLent = partyNo == int(party::IkuseiPartyNo::TutorialSpot);
  Require(isLent == (hasGoal && goal != TrainingTutorialGoalId::Forced), "a goal and its party belong together",
          WrongInput);
  Require(!hasGoal || spot.id == Util::MagicalHouseResinId, "the spot has no goals", WrongInput);
}

// The trained card comes from the selection saved in Parties, not from the request. A goal's lent
// party leaves the support slot empty, whatever the request says of a friend. Whichever way the
// team was put together, it goes through CheckAdmission before it is returned.
Team TeamOfRequest(Call& call, const ResinTable::Info& spot, TrainingTutorialGoalId goal) {
  Cards& cards = call.State<Cards>();
  Team team{.partyNo = call.body.Int("party_no"), .trained = cards.Owned(call.State<Parties>().user_scenario_card_id)};
  CheckGoal(spot, goal, team.partyNo);
  const auto slot = call.Body<IkuseiCardSlotType>("friend_slot_type");
  if (team.partyNo == int(party::IkuseiPartyNo::TutorialSpot)) {
    team.party = PartyOfGoal(call, goal);
  } else {
    team.party = OwnParty(call, team.partyNo);
    if (slot == IkuseiCardSlotType::MyCard) team.support = cards.Owned(call.body.Int("friend_slot_id"));
    if (slot == IkuseiCardSlotType::FriendCard) {
      const std::string lender = call.body.String("friend_slot_friend_id");
      team.support = LentCard(call, lender);
      team.drawPoints = DrawPointsForBorrowing(call, lender);
      call.Reply("friend_card", ToJson(team.support));
    }
  }
  CheckAdmission(call, team, spot);
  return team;
}

// Each parameter lies between the card's two bounds, which rise with its level.
std::vector<int> DrawStartParams(const Call& call, const Card& card) {
  const auto& info = call.Master<CharacterCardTable>(card.card_id);
  const std::vector<int> least = info.LeastStartParams(card.level), most = info.MostStartParams(card.level);
  std::vector<int> params;
  // at() throws if the card has fewer than five bounds, so a short table can't give a run with
  // missing parameters.
  for (size_t i = 0; i < 5; ++i) params.push_back(call.chance.Int(least.at(i), most.at(i) + 1));
  return params;
}

namespace {

// The card has a weight for each level from 1 on.
std::vector<int> DrawCommuLevels(const Call& call, const Card& card) {
  const std::vector<int>& chances = call.Master<CharacterCardTable>(card.card_id).commu_level_prob;
  const std::vector<float> weights(chances.begin(), chances.end());
  std::vector<int> levels(5);
  // PickByWeight gives an index from 0, hence the + 1: index 2 is level 3. If it picks nothing,
  // the level is 1.
  for (int& level : levels) level = int(PickByWeight(weights, call.chance).value_or(0)) + 1;
  return levels;
}

// Incense calls disasters, so it is taken only where they come.
void PayItem(Call& call, ResinId spot, ItemID item, std::initializer_list<ItemType> incense, bool isForAllRuns) {
  // Where no disasters come, isIncense is false and incense is refused before it is paid for. With
  // isForAllRuns false, as for the event item, an ordinary ikusei item is refused as well.
  const ItemType type = call.Master<ItemTable>(item).type;
  const bool isIncense = std::ranges::count(incense, type) > 0 && HasEventDisasters(call, spot);
  Require(isIncense || (isForAllRuns && type == ItemType::ikusei), "an item isn't for this run", WrongInput);
  call.Pay(item, 1);
}

// Each entry of the list costs one item, so an item listed twice is paid for twice. An event item
// of 0 or less means that none was chosen. It doesn't count towards itemsToTake.
void PayItems(Call& call, const Run& run) {
  using enum ItemType;
  Require(run.items.size() <= itemsToTake, "too many items", WrongInput);
  for (const ItemID item : run.items) PayItem(call, run.spot, item, {super_class_yakusai_appear_up}, true);
  if (int(run.eventItem) > 0)
    PayItem(call, run.spot, run.eventItem, {yakusai_appearance_rate, disaster_fixed_item}, false);
  call.ReplyDefault("items", Json::Object());
  call.MoveReply("items", "user/items");
}

// The first tutorial leads to this run, whatever TP are left.
bool IsFree(Call& call, ResinId spot) {
  return call.State<Tutorials>().forced < Tutorials::finished && spot == Util::MagicalHouseResinId;
}

// The order matters: the checks of spot and team come first, then the draws, the payments and the
// replies. The run is built in a local variable and stored near the end, so a refusal on the way
// leaves training.run empty.
void Start(Call& call) {
  const auto& spot = SpotOfRequest(call);
  const auto goal = TrainingTutorialGoalId(call.body.Int("tutorial_goal_id", 0));
  Run run{.spot = spot.id,
          .team = TeamOfRequest(call, spot, goal),
          .items = call.Body<std::vector<ItemID>>("items"),
          .eventItem = ItemID(call.body.Int("event_item_id", 0)),
          .goal = goal,
          .isGoalNew = !call.State<Training>().rewardedGoals.contains(goal)};
  run.params = DrawStartParams(call, run.team.trained);
  run.commuLevels = DrawCommuLevels(call, run.team.trained);

  // Whether the run is free is kept in the run itself, since the tutorial's progress that IsFree
  // reads may move on while the run lasts.
  run.isFree = IsFree(call, spot.id);
  if (!run.isFree) call.PayTp(spot.tp_cost);
  if (!run.isFree && goal != TrainingTutorialGoalId::none)
    Tutorials::Raise(call.State<Tutorials>().training, Tutorials::finished);
  PayItems(call, run);

  call.Reply("part_id", PartIdOf(spot.id, 1));
  call.Reply("part_no", 1);
  call.Reply("part_name", PartName(1));
  call.Reply("param", run.params);
  call.Reply("commu_level", run.commuLevels);
  call.Reply("user/params", ParamsReply(call));
  // The disasters are placed in the run before the pool is put into the reply, and both come
  // before the move, after which the local run must not be read.
  PlaceDisasters(call, run);
  call.Reply("disaster_pool", DisasterPoolReply(call, run));
  call.State<Training>().run = std::move(run);
  call.ForgetReply(partReport);
  call.ForgetReply("game/tutorialTrainingEnd");
}
const Endpoint start("game/trainingStart", By::Player, Start);

// A stopped run pays nothing. But the player keeps characters that automatic training has already awakened.
const Endpoint stop("game/trainingStop", By::Player, [](Call& call) {
  // The copying must come before EndRun, which empties training.run. Without a run there is
  // nothing to copy.
  if (const auto& run = call.State<Training>().run)
    std::ranges::copy(run->awakened, std::back_inserter(call.State<Characters>().owned));
  EndRun(call);
});

// ---- home

void ReplyRun(Call& call, const Run& run) {
  const auto reply = [&](std::string_view name, Json value) {
    call.Reply(fmt::format("user/training_data/{}", name), std::move(value));
  };
  reply("status", run.IsAuto() ? TrainingStatus::STATUS_TRAINING_AUTO : TrainingStatus::STATUS_TRAINING);
  reply("user_scenario_card_id", run.team.trained.row_id);
  reply("resin_id", run.spot);
  reply("party_no", run.team.partyNo);
  if (const auto& support = run.team.support)
    support->row_id == noRow ? reply("support_card_friend", ToJson(support))
                             : reply("support_card_self", support->row_id);
  // An automatic run has no current part to show, so its reply stops here with the time of its
  // end. The fields below are for a run played by hand.
  if (run.IsAuto()) return reply("auto_end_time", ToJson(run.autoEnd));

  reply("part_no", run.partNo);
  reply("part_id_candidates", std::vector{PartIdOf(run.spot, run.partNo)});
  reply("part_names", std::vector{PartName(run.partNo)});
  reply("param", run.params);
  reply("commu_level", run.commuLevels);
  reply("items", run.items);
  reply("event_item_id", run.eventItem);
  reply("tutorial_goal_id", run.goal);
  reply("achieved_tutorial_goal_flag", !run.isGoalNew);
  reply("disaster_pool", DisasterPoolReply(call, run));
}

Json SpotReply(Call& call, const ResinTable::Info& spot) {
  // The price shown is 0 under the same condition under which Start takes no TP. Rankings count
  // from 1: the size is read before the card is added, so the first score gets 0 + 1.
  const Training::Spot played = ValueAt(call.State<Training>().spots, spot.id);
  Json::ItemList best;
  for (const Training::HighScore& score : played.best) best.push_back(ToJson(score).Set("ranking", best.size() + 1));
  return Json::Object({{"id", spot.id},
                       {"tp_cost", IsFree(call, spot.id) ? 0 : spot.tp_cost},
                       {"campaign", 0},
                       {"highscores", best},
                       {"aquired_highscore_reward_numbers", ToJson(played.rewarded)}});
}

const Hook home(When::Home, [](Call& call) {
  Training& training = call.State<Training>();
  // An ended run is kept just as long as its result may still have to be shown. A new run, or a
  // report that is no longer kept, drops it.
  if (training.run || !IsResultKept(call, partReport)) training.ended.reset();
  call.Reply("user/training_data/status", TrainingStatus::STATUS_NONE);
  if (training.run) {
    ReplyRun(call, *training.run);
  } else if (IsResultMissed(call, partReport) && training.ended) {
    ReplyRun(call, *training.ended);
    // This must follow ReplyRun, which writes part_no itself. For a run that ended in part 4, the
    // names and candidates are those of part 4, while part_no becomes 5.
    const int next = training.ended->partNo + 1;  // a device without the save would begin part 1 again
    call.Reply("user/training_data/part_no", next);
    call.Reply("user/training_data/is_result_due", true);
  }

  Json::ItemList spots;
  for (const auto& [id, spot] : call.Master<ResinTable>().GetAllResinData())
    if (IsOpen(spot)) spots.push_back(SpotReply(call, spot));
  call.Reply("resins", spots);
});

const Hook announceSpots(When::RankUp, [](Call& call) {
  // The rank must equal key_rank. With "at least", every rank-up would announce again the spots
  // that earlier ranks had opened.
  for (const auto& [id, spot] : call.Master<ResinTable>().GetAllResinData())
    if (IsOpen(spot) && spot.key_rank == call.State<Params>().rank) call.Tell("spot", Json::ItemList{id});
});

}  // namespace

}  // namespace Server
