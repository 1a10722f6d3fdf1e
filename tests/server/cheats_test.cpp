/*
 * Sends debug commands to the test server for a prepared player and compares the player's state
 * before and after. Ask is used for commands that should succeed, StatusOf for those that must be
 * refused with a nonzero status. Results are read either from State or, where the server's own
 * rules are needed, inside Arrange.
 */
#include "server/awakened/characters.h"
#include "server/items/rewards.h"
#include "server/player/params.h"
#include "server/stories/stories.h"
#include "server/tasks/tasks.h"
#include "tests/server/server_test.h"

namespace {

using namespace Server;
using CheatsTest = ServerTest;

TEST_F(CheatsTest, FillTheAccountWithoutFloodingThePresentBox) {
  // Taken beforehand, because the cheats must pay straight into the holdings: the number of
  // presents has to be the same at the end.
  const size_t presents = State<PresentBox>().presents.size();
  const int money = State<Items>().Count(en), slots = State<Params>().maxCards;
  Ask("debug/addAllItem");
  Ask("debug/addBackground", R"({"background_id":null})");
  Ask("debug/maximizeCardAndCharSlot");
  EXPECT_EQ(State<Items>().Count(en), money + 2000);
  EXPECT_GT(State<Collections>().backgrounds.size(), 2u);
  EXPECT_GT(State<Params>().maxCards, slots);
  EXPECT_EQ(State<PresentBox>().presents.size(), presents);
}

TEST_F(CheatsTest, MakeACharacterToOrder) {
  Ask("debug/addMissionChar", R"({"mission_chars":[{"mission_char_id":7,"basic_params":[1,2,3,4,5],
      "disaster_leader_skill_lv":null,"forging_member_skill_lv":3,"acquired_characteristics":[12],"score":null}]})");
  // A new character is appended, so the one just made is the last.
  const Character made = State<Characters>().owned.back();
  EXPECT_EQ(made.basic_params, (std::vector{1, 2, 3, 4, 5}));
  // Null values are filled in: the score becomes the sum 1+2+3+4+5 = 15 and the skill level 1,
  // while the given level 3 stays.
  EXPECT_EQ(std::tuple(made.score, made.disaster_leader_skill_lv, made.forging_member_skill_lv), std::tuple(15, 1, 3));
  EXPECT_EQ(made.acquired_characteristics, std::vector{CharacteristicId(12)});
}

TEST_F(CheatsTest, RefuseWhatIsOutOfRange) {
  for (const auto& [path, body] :
       {std::pair("debug/addItem", R"({"items":{"1":-5}})"),
        {"debug/addItem", R"({"items":{"987654":1}})"},
        {"debug/addRankExp", R"({"exp":-1})"},
        {"debug/addBackground", R"({"background_id":987654})"},
        {"debug/addMissionChar", R"({"mission_chars":[{"mission_char_id":7,"basic_params":[1,2]}]})"},
        {"debug/addMissionChar", R"({"mission_chars":[{"mission_char_id":7,"forging_leader_skill_lv":99}]})"}})
    EXPECT_NE(StatusOf(path, body), 0) << body;
}

TEST_F(CheatsTest, UnlockStories) {
  for (const auto& [path, type] : {std::pair("debug/scenarioDebug", StoryType::Kyara),
                                   {"debug/openAffectionScenario", StoryType::Love},
                                   {"debug/openCharEpiAll", StoryType::Ikusei}}) {
    // The player may have stories of this type already, so only growth counts.
    const size_t before = State<Stories>().unlocked[type].size();
    Ask(path);
    EXPECT_GT(State<Stories>().unlocked[type].size(), before) << path;
  }
}

TEST_F(CheatsTest, CompleteTheBeginnersTasks) {
  Ask("debug/finishNewComerTasks");
  Arrange([](Call& call) {
    std::vector<const TaskInfo*> tasks = OpenTasks(call);
    std::erase_if(tasks, [](const TaskInfo* task) { return task->tab != IraiTab::beginner; });
    // Without this, a list with no beginners' tasks would let the loop below pass unchecked.
    EXPECT_FALSE(tasks.empty());
    for (const TaskInfo* task : tasks) EXPECT_NE(StateOf(call, *task).status, TaskProgress::Doing);
  });
}

}  // namespace
