// A player who begins with empty pockets does what the tasks ask, by the client's requests alone and with runs that
// are really played. A task that nothing advances, or that asks for what can't be earned, fails this.
#include <gmock/gmock.h>

#include "data/cooking/cooking_tables.h"
#include "data/house/synthesis_info.h"
#include "data/mission/awakening_tables.h"
#include "data/mission/mission_character_table.h"
#include "data/mission/nine_slots.h"
#include "net/mission_api.h"
#include "server/awakened/characters.h"
#include "server/cards/cards.h"
#include "server/cooking/kitchen.h"
#include "server/items/rewards.h"
#include "server/player/params.h"
#include "server/stories/stories.h"
#include "server/tasks/tasks.h"
#include "tests/training/training_test.h"

namespace {

using namespace Manager;
using Server::Call;
using Server::TaskInfo;
using Server::TaskProgress;

// Plays one player against the server in sessions. The constructor lists the tasks that must be
// collected, PlaySession works on what is open and takes rewards, and the test moves the clock
// between sessions. WorkOn maps a task's type to the requests that a player would make for it.
class PlayableTasksTest : public TrainingTest {
 protected:
  PlayableTasksTest() {
    Connect();
    server->Arrange(uid, [this](Call& call) {
      // Whatever the prepared player owned is taken away, so that ingredients and materials have
      // to come from presents, rewards and runs.
      call.State<Server::Items>() = {};
      Server::FindEndpoint("walk/startLoginBonuses")->rule(call);
      Server::FindEndpoint("walk/disasterParty")->rule(call);  // ten characters are ten runs, which other tests play
      const auto& owned = call.State<Server::Characters>().owned;
      // The last nine characters fill the three rows in order: i = 4 goes to row 1, place 1. Fewer
      // than nine owned would make the index wrap around.
      for (size_t i = 0; i < 9; ++i) nineFighters.rows[i / 3][i % 3] = owned[owned.size() - 9 + i].row_id;
      // What ends may need what is on then, and these players don't choose whom they awaken.
      for (const auto& [id, task] : call.Master<IraiTable>().AllRows())
        if (task.finish == DateTime::Max && !(task.type == IraiType::chara && task.value > 0))
          neverCollected[id] = "it is never open";
    });
    Ask("game/welcomeCodeSearch", Json::Object({{"welcome_code", "HOSHI234"}}));
    Ask("game/welcomeAccept");
  }

  // One visit: open the home, take the presents, work once on each task that is being done, then
  // collect what is complete. Presents come first because the work may need what they hold.
  void PlaySession() {
    Ask("game/home", Json::Object({{"finish_ikusei_tutorial_flag", true}}));
    Ask("game/presentReceive");
    // This list is a snapshot: a task that earlier work has completed meanwhile is still worked
    // on. An exception is reported with its task, and the others still get their turn.
    for (const TaskInfo& task : TasksThatAre(TaskProgress::Doing)) try {
        // Emptied for each task, so that the text kept below tells of this task's requests and not
        // of the one before.
        refused.clear();
        WorkOn(task);
        // Tasks with an end are worked on too, but they aren't required. Without this check the
        // assignment would insert them and the test would wait for them as well.
        if (neverCollected.contains(task.unique_id))
          neverCollected[task.unique_id] = fmt::format("{}: {}", task.title, refused);
      } catch (const std::exception& error) {
        ADD_FAILURE() << "task " << task.unique_id << ": " << error.what();
      }
    // Asked anew, since the work above has changed the states. A task leaves the list only when
    // the server hands out its reward, not when it is merely complete.
    for (const TaskInfo& task : TasksThatAre(TaskProgress::Complete)) {
      const Json id = Json::Object({{"task_id", Server::TaskId(task)}, {"no", Server::TaskNo(task)}});
      if (Ask("game/taskPresentReceive", id).Int("status") == 0) neverCollected.erase(task.unique_id);
    }
  }

  std::map<std::string, std::string> neverCollected;  // by unique id: what was refused last to who worked on it

 private:
  // A request may be refused: then the player tries again in the next session.
  Json Ask(const std::string& path, const Json& body = Json::Object()) {
    // Goes straight to the server as the signed-in phone, past the client's API classes, so a
    // refusal comes back as a reply that the caller can look at.
    Json reply = Parse(server->Answer({path, {{"x-did", "phone"}, {"x-uid", uid}}, body.Write()}).body);
    if (reply.Int("status") != 0) refused = path + ": " + reply["debug"].String("message", "");
    return reply;
  }
  // Runs a function on the player's state inside the server and hands out its result. The result's
  // type needs a default constructor, and the functions return copies, which stay valid after the
  // call has ended.
  template <class Look>
  auto See(Look look) {
    decltype(look(std::declval<Call&>())) seen;
    server->Arrange(uid, [&](Call& call) { seen = look(call); });
    return seen;
  }
  std::vector<TaskInfo> TasksThatAre(TaskProgress::Status status) {
    return See([status](Call& call) {
      std::vector<TaskInfo> tasks;
      for (const TaskInfo* task : OpenTasks(call))
        if (StateOf(call, *task).status == status) tasks.push_back(*task);
      // Runs stop when TP is out, and most other tasks that need a run take the central country.
      // Those for a given country go first, so that they get theirs; the rest keep their order.
      std::ranges::stable_partition(tasks, [](const TaskInfo& task) { return task.type == IraiType::ikusei_country; });
      return tasks;
    });
  }

  // Makes one attempt, which needn't complete the task: it may only gather what is missing or be
  // refused, and the next session tries again.
  void WorkOn(const TaskInfo& task) {
    using enum IraiType;
    switch (task.type) {
      // These get no requests of their own; what the session does anyway has to advance them.
      case login:
      case irai_all_clear:
      case parent_task:
        return;
      case ikusei:
        // A positive value names the spot to train at; otherwise any run will do.
        return task.value > 0 ? Train(ResinId(task.value)) : Train(KuniType::central);
      case user_rank:
      case chara:
      case mini_chara_get:
      case MiniCharaIkuseiRearity:
      case MissionCharacterScore:
      case sr_tokusei_white:
      case sr_tokusei_red:
      case sr_tokusei_green:
      case sr_tokusei_blue:
      case sr_tokusei_purple:
        return Train(KuniType::central);
      case ikusei_country:
        return Train(KuniType(task.value));
      case training_play:
      case training_win:
      case mission_play:
        return FightRival();
      case LeagueRank:
      case ForgingTraningLimitStagePlay:
      case ForgingTraningLimitStageWin:
      case ForgingScorePlay:
      case ForgineMissionCharacterPlay:
      case ForgingCharacterPlay:
      case ForgingSkill:
      case ForgingSkillMainOnly:
      case ForgingSkillLeaderOnly:
      case ForgingAttackPoint:
      case ForgingAttackPointSky:
      case ForgingAttackPointLand:
      case ForgingAttackPointMarine:
      case ForgingCharacterTotalAttackPoint:
      case ForgingCharacterSingleAttackPoint:
      case ForgingLimitedStagePlay:
      case ForgingLimitedStageWin:
        return FightInTrainingGround();
      case yakusai:
      case ForgingDisasterPlay:
        return Train(KuniType::central);  // the day's first run meets one
      case cooking:
      case affection_level_35:
        return Cook(Cooking::FoodId(1));
      case LoveOver:
        return Cook(Cooking::FoodId(1), task.value);
      case cooking_food:
        return Cook(Cooking::FoodId(task.value));
      case card_kyoka:
        return GrowTrainedCard();
      case mini_chara:
      case MissionCharacterGrow:
        return GrowAwakenedCharacter();
      case UnderstandCount:
        return VisitRoom();
      case ItemSynthesis:
        return Synthesize();
      case story:
        return ReadNewStory();
      case read_recommend_story:
        return Read(StoryType::Event,
                    See([](Call& call) { return *call.State<Server::Stories>().recommended.begin(); }));
      case friend_follow:
        return FollowSomebody();
      case point_gacha:
        return void(Ask("game/gachaRoll", Json::Object({{"id", 21}})));
      case VoiceCampaignPlay:
        return void(Ask("game/voiceCpPlay", Json::Object({{"voice_id", task.value}})));
      default:
        // Leaves only this function, so the session's other tasks are still tried, but the test
        // then starts no further session.
        FAIL() << "nothing that players do advances task " << task.unique_id;
    }
  }

  // Trains at the first spot listed for the country.
  void Train(KuniType country) {
    const auto& spots = store.resin_table->GetAllResinData();
    const auto spot = std::ranges::find(spots, country, [](const auto& entry) { return entry.second.country; });
    ASSERT_NE(spot, spots.end());
    Train(spot->first);
  }

  // Plays a whole run: the client's store is brought up to date, the start is requested, the
  // disasters met are fought, and a simulator plays the parts and reports each to the server.
  void Train(ResinId spot) {
    // The client takes its time from the store, so it must agree with the server's clock, which
    // the test moves by hand.
    store.SetServerTime(server->Now());
    Post(HomeApi());
    TrainingStartApi start(spot, party::IkuseiPartyNo(0), IkuseiCardSlotType::FriendCard, -1, "100000003", {},
                           ItemID::none, {});
    // The request is built by the client's class but sent with Ask, because a refusal is expected
    // here. The reply is therefore handed to that class by hand before the run is set up from the
    // store.
    const Json started = Ask(start.ApiName(), Parse(start.GetDataToSend()));
    if (started.Int("status") != 0) return;  // out of TP
    start.SetResponse(started);
    for (const Json& place : started["disaster_pool"].Items()) FightDisaster(place.String("token"));

    Ikusei::IkuseiDataManager data;
    data.StartRun(Ikusei::RunSetup::FromStore());
    // Each run gets a number of its own, starting with 1.
    Ikusei::RunSimulator simulator(data, ++runs);
    simulator.findScript = Ikusei::SampleScript;
    // Sends the result of a finished part and gives the simulator the candidates for the next one.
    // After the last part there are none to read.
    simulator.report = [&](bool endsRun) {
      const Json reply = Post(TrainingPartEndApi(data.GetPartResultInfo(), endsRun));
      return endsRun ? std::vector<Ikusei::IkuPartId>()
                     : Server::FromJson<std::vector<Ikusei::IkuPartId>>(reply["part_id_candidates"]);
    };
    simulator.Play({});
  }

  // Trades the token for the disaster's id, then strikes for one MP at a time until the server
  // refuses. That last refusal is the normal end of the loop, though it is noted in refused like
  // others.
  void FightDisaster(const std::string& token) {
    const int rank = Ask("game/eventHitDisaster", Json::Object({{"disaster_token", token}}))["disaster"].Int("id");
    const auto hit =
        Json::Object({{"disaster_id", rank}, {"party_no", 1}, {"subtract_mp", 1}, {"items", Json::ItemList()}});
    while (Ask("game/eventDisasterStart", hit).Int("status") == 0) continue;
  }

  void FightRival() {
    Json fight = Json::Object({{"stage_id", 1}, {"party_no", 1}, {"force_update_flag", true}});
    // The stage is picked and its rivals are listed before one of them can be fought; the same
    // body then gains the rival and an empty item list.
    for (const char* path : {"game/missionStagePick", "game/missionRivalList"}) Ask(path, fight);
    fight.Set("rival_no", 0);
    fight.Set("items", Json::ItemList());
    Ask("game/missionTrainingStart", fight);
  }

  // On a limited stage, which counts for all tasks of the training ground.
  void FightInTrainingGround() {
    // The party travels as text inside the JSON, not as a nested object.
    Json body = Json::Object({{"campaign_id", 1}, {"stage_id", 2}, {"limited_party", nineFighters.Write()}});
    for (const char* path : {"game/forgingLimitedStagePick", "game/forgingLimitedRivalPick"}) Ask(path, body);
    Ask("game/forgingLimitedStart", body.Set("rival_no", 1));
  }

  // The wanted one or, until the cookware has the level for it, the first that is cooked with it.
  Cooking::FoodId PossibleDish(Cooking::FoodId wanted) {
    const auto& dishes = *store.cookingFoodBasicTable;
    const Cooking::Cooktool tool = dishes.GetInfo(wanted).tool;
    const int level = See([tool](Call& call) { return CookwareLevelOf(call, tool); });
    // If the wanted dish needs level 3 and its cookware has level 1, the first dish of that
    // cookware with a level of at most 1 is cooked instead. If there is none, the wanted one is
    // returned and the server decides.
    if (dishes.GetInfo(wanted).key_level > level)
      for (const Cooking::FoodId id : dishes.GetAllFoodIdList())
        if (dishes.GetInfo(id).tool == tool && dishes.GetInfo(id).key_level <= level) return id;
    return wanted;
  }

  // For one guest, as often as the ingredients last. The player trains where a missing one drops.
  void Cook(Cooking::FoodId wanted, int guest = 2) {
    const Cooking::FoodId food = PossibleDish(wanted);
    const auto recipe = store.cooking_ingredient_terms_table->Required(food);
    const Json kitchen = Ask("game/cookingInfo");
    const auto items = See([](Call& call) { return call.State<Server::Items>(); });
    // If the recipe uses an item of which none is left, the player trains at the first spot that
    // drops it and cooks nothing this time.
    for (const Json& place : kitchen["ingredient_places"].Items())
      if (const ItemID item{place.Int("item_id")}; std::ranges::count(recipe, item) && !items.Count(item))
        return Train(ResinId(place["drop_spots"].Items().at(0).Int()));
    const Json dish = Json::Object({{"cookware_id", store.cookingFoodBasicTable->GetInfo(food).tool},
                                    {"ingredients", recipe},
                                    {"success_rank", Cooking::CookResult::GreatSuccess},
                                    {"select_char_id", guest}});
    // Each dish is eaten before the next is cooked. The loop ends with the first refusal, such as
    // when the ingredients have run out.
    while (Ask("game/cookingEnd", dish).Int("status") == 0)
      Ask("game/eatCookedFood", Json::Object({{"char_id", guest}}));
  }

  // Feeds a single item and no other cards to the card that the player's parties name.
  void GrowTrainedCard() {
    const int row = See([](Call& call) { return call.State<Server::Parties>().user_scenario_card_id; });
    Ask("game/trainingCardGrow",
        Json::Object({{"target_card_id", row}, {"cards", Json::ItemList()}, {"items", Json::Object({{"305", 1}})}}));
  }

  // One point of the first parameter of the newest character.
  void GrowAwakenedCharacter() {
    const auto owned = See([](Call& call) { return call.State<Server::Characters>().owned; });
    // Nobody has been awakened yet; the tasks that train have to bring the first one.
    if (owned.empty()) return;
    const auto rarity = store.mission_character_table->GetInfo(owned.back().mission_char_id).rarity;
    const int price =
        See([&](Call& call) { return call.Master<MissionCharacterNeedPointTable>().GetParamNeedPoint(rarity, 1); });
    // The price of the first point depends on the rarity. Only the first of five parameters is
    // paid for, and each skill is sent as 0.
    Json order = Json::Object({{"row_id", owned.back().row_id}, {"params_mp", std::vector{price, 0, 0, 0, 0}}});
    for (const char* skill : GrowthOrder::skillMembers) order.Set(skill, 0);
    Ask("game/missionCharacterGrow", order);
  }

  void VisitRoom() {
    while (Ask("game/upUnderstanding", Json::Object({{"char_id", 1}})).Int("status") == 0) continue;
  }

  // What runs have dropped becomes something new, which is taken out in the next session.
  void Synthesize() {
    const auto slot = Json::Object({{"synthesis_slot_id", 1}});
    // Taking out comes first, as the slot may still hold the last synthesis. If that succeeds, the
    // session is done with it; a refusal leads on to filling the slot.
    if (Ask("game/itemSynthesisEnd", slot).Int("status") == 0) return;
    std::vector<ItemID> materials;
    const auto items = See([](Call& call) { return call.State<Server::Items>(); });
    // Each material counts up to five times: with 3 of one and 7 of the next the list holds 3 + 5
    // = 8, which is cut to 3 and 2 below. With fewer than five in all the player trains for more.
    for (const auto& [id, item] : store.item_table->GetAllItem())
      if (IsSynthesisMaterial(item)) materials.insert(materials.end(), size_t(std::min(items.Count(id), 5)), id);
    if (materials.size() < 5) return Train(KuniType::central);
    materials.resize(5);
    Ask("game/itemSynthesisStart", Json::Object({{"synthesis_slot_id", 1}, {"synthesis_items", materials}}));
  }

  void Read(StoryType type, int id) { Ask("game/scenarioRead", Json::Object({{"type", type}, {"id", id}})); }

  void ReadNewStory() {
    // A copy, because read[type] below adds an empty entry for a type of which nothing has been
    // read. One story is read per call.
    Server::Stories stories = See([](Call& call) { return call.State<Server::Stories>(); });
    for (const auto& [type, ids] : stories.unlocked)
      for (const int id : ids)
        if (!stories.read[type].contains(id)) return Read(type, id);
  }

  void FollowSomebody() {
    const Json suggested = Ask("game/userSuggest");
    Ask("game/followUpdate",
        Json::Object({{"follow", std::vector{suggested["result"].Items().at(0).String("friend_id")}},
                      {"remove", Json::ItemList()},
                      {"searchable_id", true},
                      {"searchable_nickname", true}}));
  }

  Awakened::NineSlots nineFighters;
  int runs = 0;
  std::string refused;
};

TEST_F(PlayableTasksTest, EveryTaskIsCollectedWithinThreeWeeksOfTwoSessionsADay) {
  // An empty list would let the test pass without playing anything.
  ASSERT_FALSE(neverCollected.empty());
  // 3 * 7 * 2 = 42 sessions, twelve hours apart. It ends early once all is collected, or after a
  // failure, which more sessions wouldn't undo.
  for (int session = 0; session < 3 * 7 * 2 && !neverCollected.empty() && !HasFailure(); ++session) {
    PlaySession();
    server->SetNow(server->Now() + TimeSpan::FromHours(12));
  }
  EXPECT_THAT(neverCollected, testing::IsEmpty());
}

}  // namespace
