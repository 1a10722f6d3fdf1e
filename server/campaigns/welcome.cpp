// The welcome campaign: veterans publish codes; a beginner accepts one, and works through a chain of tasks.
#include "core/text.h"
#include "data/campaigns/campaign_types.h"
#include "data/stories/event_story_tables.h"
#include "server/base/sheet_rows.h"
#include "server/boot/new_player.h"
#include "server/boot/profile.h"
#include "server/campaigns/campaigns.h"
#include "server/cards/cards.h"
#include "server/endpoint.h"
#include "server/items/gifts.h"
#include "server/items/paid.h"
#include "server/items/rewards.h"
#include "server/player/params.h"
#include "server/stories/stories.h"
#include "server/tasks/tasks.h"

namespace Server {

namespace {

using namespace StorySelectData;
using Kind = VeteranRewardType;

// Rank 10 itself already makes a veteran. Clients get the same number as value2 of the campaign.
constexpr int veteranRank = 10;

// Invitations end at date1.
Campaign CampaignOf(const Call& call) {
  Campaign campaign = CampaignFor(call, 1, CampaignType::WelcomeCampaign);
  campaign.value2 = veteranRank;
  return campaign;
}

// What a veteran earns when need_num beginners have accepted the code, or completed their tasks.
struct Step {  // ToJson gives what clients read
  static constexpr int sheet = 336;
  // Column 1 of the sheet isn't read.
  static Step Read(const Row& row) { return {row[0], row[2], row[3]}; }

  Kind type;
  int need_num;
  RewardGroupId reward_group_id;
  MemberList<&Step::type, &Step::need_num, &Step::reward_group_id> members;
};

// Used both to grant the gift and to name it in replies, so the two can't differ.
RewardGroupId GiftForAccepting(const Call& call) { return GiftOf(call, GiftId::Invitation).OnDay(1); }

struct Welcome {
  static constexpr auto savedAs = "welcome";
  // The numbers matter: clients get the side as an int, 0 for a veteran and 1 for a beginner, and
  // it is saved with the state.
  enum Side { Undecided = -1, Veteran, Beginner };
  Side side = Undecided;  // by the rank at the first visit, for good
  std::string code;       // the one that a veteran has published, or a beginner has accepted
  EventId event{};        // whose stories are recommended
  // The last code that a beginner looked up. Accepting uses this one, so the request to accept
  // needs no code of its own.
  std::string searchedCode;
  bool isDone = false;  // a beginner counts for the veteran as one who has done all tasks
  // How many beginners have accepted (InviteReward) and how many have completed their tasks
  // (CompleteReward).
  std::map<Kind, int> beginners;
  // Which steps were paid, kept apart for each kind because both count from their own number of
  // beginners.
  std::map<Kind, Paid> paid;
  MemberList<&Welcome::side, &Welcome::code, &Welcome::event, &Welcome::searchedCode, &Welcome::isDone,
             &Welcome::beginners, &Welcome::paid>
      members;

  bool HasAccepted() const { return side == Beginner && !code.empty(); }
};

Welcome::Side SideByRank(const Call& call) {
  return call.State<Params>().rank >= veteranRank ? Welcome::Veteran : Welcome::Beginner;
}

// Every visit goes through here while the campaign is open. The side is chosen just once; a later
// rise in rank doesn't move the player.
Welcome& Join(Call& call) {
  Require(CampaignOf(call).IsOpen(call), "the campaign is over", WelcomeCampaignIsOver);
  Welcome& welcome = call.State<Welcome>();
  if (welcome.side == Welcome::Undecided) welcome.side = SideByRank(call);
  return welcome;
}

// Invitations include the moment of date1 itself. The campaign stays open after it, so those who
// have accepted can go on.
bool TakesInvitations(const Call& call) { return call.now <= CampaignOf(call).date1; }

// Guards publishing, searching and accepting. As it demands an empty code, a veteran publishes
// once and a beginner accepts once.
Welcome& JoinWithoutCode(Call& call, Welcome::Side side) {
  Welcome& welcome = Join(call);
  Require(TakesInvitations(call), "invitations are over");
  Require(welcome.side == side && welcome.code.empty(), "the player is on the other side, or has a code");
  return welcome;
}

// ---- veterans

Player* OwnerOf(const Call& call, const std::string& code) {
  // Players without a code have an empty one, so an empty search must not match them.
  if (code.empty()) return nullptr;
  const std::vector<Player*> owners = FindOthers(call, Players::Sign::WelcomeCode, code);
  return owners.empty() ? nullptr : owners.front();
}

std::string NewCode(const Call& call) {
  constexpr std::string_view letters = "ABCDEFGHJKLMNPQRSTUVWXYZ23456789";  // none that look alike
  std::string code(8, ' ');
  // Draws again until nobody else holds the code, since OwnerOf takes the first owner it finds.
  do
    for (char& letter : code) letter = letters[call.chance.Int(0, int(letters.size()))];
  while (OwnerOf(call, code));
  return code;
}

// Sends the rewards of the steps that Take returns for the way from `before` to the present count.
// The caller must have raised the count already, as it is read here.
void PaySteps(Call& veteran, Kind kind, int before) {
  std::vector<Paid::Step> steps;
  for (const Step& step : RowsOf<Step>(veteran))
    if (step.type == kind) steps.push_back({step.need_num, step.reward_group_id});
  Welcome& welcome = veteran.State<Welcome>();
  for (const Paid::Step& step : welcome.paid[kind].Take(std::move(steps), before, welcome.beginners[kind])) {
    SendPresents(veteran, step.group, "招待キャンペーンの報酬です");
    veteran.Notify(
        "user/welcome_reward",
        Json::ItemList{Json::Object({{"type", kind}, {"achieve_num", step.need}, {"reward_group_id", step.group}})});
  }
}

// The postfix increment passes the old count and stores the new one before PaySteps runs: with 2
// beginners so far, `before` is 2 and the count read there is 3. The Call is the veteran's, so a
// beginner's request must pass call.For(veteran).
void CountBeginner(Call veteran, Kind kind) { PaySteps(veteran, kind, veteran.State<Welcome>().beginners[kind]++); }

const Hook paySteps(When::BeforeHome, [](Call& call) {
  if (!CampaignOf(call).IsOpen(call)) return;
  // No beginner is added here, so `before` equals the count. Each kind is already in the map, so
  // the lookups in PaySteps insert nothing into it during the loop.
  for (const auto& [kind, count] : call.State<Welcome>().beginners) PaySteps(call, kind, count);
});

void ReplyVeteran(Call& call, Welcome& welcome) {
  call.Reply("user/welcome_code", welcome.code);
  // Before a code is published there is no recommended story, which clients get as -1.
  call.Reply("user/recommend_chapter_id", welcome.code.empty() ? -1 : int(welcome.event));
  // The lookup adds a missing kind with 0, which is why the state is taken as non-const.
  call.Reply("user/beginner_user_num", welcome.beginners[Kind::InviteReward]);
  call.Reply("user/completed_user_num", welcome.beginners[Kind::CompleteReward]);
  std::vector<Step> steps = RowsOf<Step>(call);
  // The path below splits the steps by type; sorting first makes each of these lists rise by
  // need_num.
  std::ranges::sort(steps, {}, &Step::need_num);
  for (const Step& step : steps) call.ReplyAdd(fmt::format("user/welcome_rewards/{}", int(step.type)), ToJson(step));
}

const Endpoint publish("game/welcomeCodePublish", By::Player, [](Call& call) {
  // Fails for a beginner, after date1, or when a code exists already, so a published code and its
  // story stay as they are.
  Welcome& welcome = JoinWithoutCode(call, Welcome::Veteran);
  welcome.event = call.Body<EventId>("recommend_chapter_id");
  Require(call.Master<EventScenarioChapterTable>().GetSingleChapterInfo(welcome.event).enable_welcome == 1,
          "the story can't be recommended");
  welcome.code = NewCode(call);
  call.Reply("welcome_code", welcome.code);
});

// ---- beginners

std::vector<const TaskInfo*> Chain(const Call& call) {
  // In the order of the table, which is the order in which tasks must be done. A task past its
  // finish drops out, so it can't block the ones after it.
  std::vector<const TaskInfo*> chain;
  for (const auto& [id, task] : call.Master<IraiTable>().AllRows())
    if (task.tab == IraiTab::welcomeCP && call.now <= task.finish) chain.push_back(&task);
  return chain;
}

Json ChainReply(const Call& call) {
  Json::ItemList entries;
  for (const TaskInfo* task : Chain(call)) entries.push_back(TaskReply(call, *task));
  return entries;
}

// The first task whose reward hasn't been received. A Complete task therefore stays current until
// it is collected, and only then does the next one open. Null means no campaign, no accepted code,
// or nothing left.
const TaskInfo* CurrentTask(const Call& call) {
  if (!CampaignOf(call).IsOpen(call) || !call.State<Welcome>().HasAccepted()) return nullptr;
  for (const TaskInfo* task : Chain(call))
    if (StateOf(call, *task).status != TaskProgress::Received) return task;
  return nullptr;
}

// Once, even if an update adds a task later.
void CountAsDone(Call& call) {
  Welcome& welcome = call.State<Welcome>();
  // Sets the mark and tests its old value in one go, so a second call leaves the veteran's count
  // alone.
  if (std::exchange(welcome.isDone, true)) return;
  // The veteran is looked up by code; if nobody holds it, the beginner is still marked as done.
  if (Player* veteran = OwnerOf(call, welcome.code)) CountBeginner(call.For(*veteran), Kind::CompleteReward);
}

// Runs after a reward was collected. By then CurrentTask gives the next task, or null at the end
// of the chain, which is when the veteran is credited.
void GoOnInChain(Call& call, const TaskInfo&) {
  if (const TaskInfo* next = CurrentTask(call)) return call.ReplyAdd("next_welcome_task", TaskReply(call, *next));
  CountAsDone(call);
}

// The last task may have ended undone. Who had received all in an earlier build has counted already.
void EndChain(Call& call) {
  // Does nothing for players who haven't accepted, or who still have a task to do or to collect.
  if (!call.State<Welcome>().HasAccepted() || CurrentTask(call)) return;
  // Checks the whole table and not Chain, which leaves out tasks that have ended; one of those may
  // be the task that was never received.
  const bool hasReceivedAll = std::ranges::all_of(call.Master<IraiTable>().AllRows(), [&](const auto& row) {
    return row.second.tab != IraiTab::welcomeCP || StateOf(call, row.second).status == TaskProgress::Received;
  });
  // With the mark set beforehand, CountAsDone returns at once and the veteran isn't credited
  // twice. If a task ended undone, the mark is still unset and the beginner counts now.
  if (hasReceivedAll) call.State<Welcome>().isDone = true;
  CountAsDone(call);
}

// Compares addresses, so `task` must be the row in the master table and not a copy.
bool IsCurrent(const Call& call, const TaskInfo& task) { return &task == CurrentTask(call); }

const CampaignTasks chain(IraiTab::welcomeCP, {.isOffered = IsCurrent,
                                               .end = [](const Call& call) { return CampaignOf(call).end_time; },
                                               .collected = GoOnInChain});

// Empty when nobody has the code, and also when its owner lends no card.
std::optional<Json> OwnerReply(const Call& call, const std::string& code) {
  Player* veteran = OwnerOf(call, code);
  return veteran ? LenderReply(call.For(*veteran)) : std::nullopt;
}

void ReplyBeginner(Call& call, const Welcome& welcome) {
  call.Reply("user/welcome_status", int(welcome.HasAccepted()));
  call.Reply("user/welcome_tasks", ChainReply(call));
  call.Reply("user/welcome_reward_group_id", int(GiftForAccepting(call)));
  call.Reply("user/recommended_chapter_id", int(welcome.event));
  if (const auto veteran = OwnerReply(call, welcome.code)) call.Reply("user/veteran_user", *veteran);
}

const Endpoint search("game/welcomeCodeSearch", By::Player, [](Call& call) {
  Welcome& welcome = JoinWithoutCode(call, Welcome::Beginner);
  // Stored before the owner is looked up, so a search always replaces the code that accepting
  // would use.
  welcome.searchedCode = CodeFrom(call.Body<std::string>("welcome_code"));
  const auto veteran = OwnerReply(call, welcome.searchedCode);
  Require(veteran.has_value(), "nobody has this code", WrongCode);
  call.Reply("veteran_user", *veteran);
});

const Endpoint accept("game/welcomeAccept", By::Player, [](Call& call) {
  Welcome& welcome = JoinWithoutCode(call, Welcome::Beginner);
  // Looks the owner up again, since accepting is a separate request. Without an earlier search the
  // code is empty and gives null.
  Player* veteran = OwnerOf(call, welcome.searchedCode);
  Require(veteran != nullptr, "no code was found before", UnusableCode);
  // From here on HasAccepted is true, which CurrentTask needs to give the first task.
  welcome.code = welcome.searchedCode;
  // Copied from the veteran, so the beginner's own state says which stories are recommended.
  welcome.event = veteran->State<Welcome>().event;
  for (const auto& story : call.Master<EventScenarioTable>().GetScenarioChapterList(welcome.event))
    call.State<Stories>().recommended.insert(story.id);
  // Credits the veteran in their own state, which may send them presents at once.
  CountBeginner(call.For(*veteran), Kind::InviteReward);
  call.Grant(GiftForAccepting(call));
  call.Reply("recommended_chapter_id", int(welcome.event));
  call.Reply("reward_group_id", int(GiftForAccepting(call)));
  call.Reply("welcome_tasks", ChainReply(call));
});

// ---- both

const Endpoint info("game/welcomeInfo", By::Player, [](Call& call) {
  Welcome& welcome = Join(call);
  call.Reply("user/welcome_type", int(welcome.side));
  // A player who joined at rank 8 and is now at rank 12 is still a beginner, but the rank says
  // veteran, so this gives 1.
  call.Reply("user/judge_condition", int(welcome.side != SideByRank(call)));  // 1: chosen at an earlier rank
  welcome.side == Welcome::Veteran ? ReplyVeteran(call, welcome) : ReplyBeginner(call, welcome);
});

const Hook end(When::BeforeHome, [](Call& call) {
  // While the campaign is open this settles chains that ran out of tasks; outside it the
  // recommended stories are cleared.
  CampaignOf(call).IsOpen(call) ? EndChain(call) : call.State<Stories>().recommended.clear();
});

const Hook home(When::Home, [](Call& call) {
  if (CampaignOf(call).IsOpen(call)) call.ReplyAdd("campaigns", ToJson(CampaignOf(call)));
  const TaskInfo* task = CurrentTask(call);
  // CurrentTask is null outside the campaign, so the flag is false then. It is true only while the
  // current task waits to be collected.
  call.Reply("user/welcome_task_present_flag", task && StateOf(call, *task).status == TaskProgress::Complete);
});

// One of the seeded players has a code, so that a beginner who plays alone can try the campaign.
const Hook seed(When::SignUp, [](Call& call) {
  if (call.player.uid == "neighbour-12")
    call.State<Welcome>() = {.side = Welcome::Veteran, .code = "HOSHI234", .event = EventId(101)};
});

// So that a veteran who plays alone meets the rewards, too, seeded players accept their code, one a day, and complete
// their tasks some days later.
const Hook seededBeginners(When::NewDay, [](Call& call) {
  // Real beginners count towards this limit as well.
  constexpr int most = 5;
  Welcome& welcome = call.State<Welcome>();
  if (welcome.side != Welcome::Veteran || welcome.code.empty() || !CampaignOf(call).IsOpen(call)) return;
  const int invited = welcome.beginners[Kind::InviteReward];
  // Returning here keeps it to one event a day. With no real beginners, days 1 to 5 bring one
  // acceptance each and days 6 to 10 one completion each.
  if (invited < most && TakesInvitations(call)) return CountBeginner(call, Kind::InviteReward);
  // Completions can't outnumber acceptances: if invitations ended with 3 accepted, only 3 are
  // completed. With 7 accepted, the limit of 5 applies.
  if (welcome.beginners[Kind::CompleteReward] < std::min(invited, most)) CountBeginner(call, Kind::CompleteReward);
});

// Lets a beginner accept the player's code (type 1), or complete their tasks (type 3).
const Endpoint arrangeBeginner("walk/welcomeBeginner", By::Walk,
                               [](Call& call) { CountBeginner(call, call.Body<Kind>("type")); });

}  // namespace

}  // namespace Server
