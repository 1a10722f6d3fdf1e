// The cheats of the title's debug menu. Those of the magical house and of the favourites stand with these features.
#include "core/contains.h"
#include "data/items/background_table.h"
#include "data/master/global_info.h"
#include "data/mission/character_order.h"
#include "data/mission/characteristic_table.h"
#include "data/mission/mission_character_table.h"
#include "data/stories/character_story_tables.h"
#include "data/stories/event_story_tables.h"
#include "data/stories/main_story_tables.h"
#include "data/training/episode_tables.h"
#include "server/awakened/characters.h"
#include "server/boot/profile.h"
#include "server/cards/cards.h"
#include "server/cooking/kitchen.h"
#include "server/endpoint.h"
#include "server/forging/stages.h"
#include "server/items/rewards.h"
#include "server/player/params.h"
#include "server/stories/stories.h"
#include "server/tasks/tasks.h"

namespace Server {

namespace {

using namespace StorySelectData;

// ---- belongings

// As many as fit: the rest would flood the present box.
const Endpoint addAllItems("debug/addAllItem", By::Player, [](Call& call) {
  for (const auto& [id, item] : call.Master<ItemTable>().GetAllItem())
    call.Grant(id, std::min(2000, RoomFor(call, {.type = RewardType::item, .id = int(id)})));
});

// Unlike addAllItem this doesn't ask RoomFor: the counts of the request go to Grant as they are.
const Endpoint addItems("debug/addItem", By::Player, [](Call& call) {
  for (const auto& [id, count] : call.Body<std::map<ItemID, int>>("items")) call.Grant(id, count);
});

const Endpoint addCards("debug/addCharacterCards", By::Player, [](Call& call) {
  for (const CardId id : call.Body<std::vector<CardId>>("cards")) GrantCard(call, id);
});

const Endpoint addBackgrounds("debug/addBackground", By::Player, [](Call& call) {
  const auto ids = call.body.Has("background_id") ? std::vector{call.Body<BackgroundId>("background_id")}
                                                  : call.Master<BackgroundTable>().GetList();
  for (const BackgroundId id : ids)
    call.Grant({.type = RewardType::background, .id = int(call.Master<BackgroundTable>(id).id), .count = 1});
});

const Endpoint addExp("debug/addRankExp", By::Player, [](Call& call) { AddRankExp(call, call.body.Int("exp")); });

const Endpoint raiseLimits("debug/maximizeCardAndCharSlot", By::Player, [](Call& call) {
  call.State<Params>().maxCards = call.Master<GlobalInfo>().MAX_HasCard;
  call.State<Params>().maxCharacters = call.Master<GlobalInfo>().MAX_HasMissionChara;
});

// ---- awakened characters

template <class T>
void TakeIfSet(const Json& order, std::string_view name, T& value) {
  // A member that the order lacks leaves value as it was, so the defaults of Character stay and an
  // order need name only what differs.
  if (order.Has(name)) value = FromJson<T>(order[name]);
}

// The order gives the current parameters; the maxima follow as each value plus the character's
// growth rate. Parameters of 100, 200, 300, 400 and 500 with a growth rate of 50 give maxima of
// 150 to 550 and a score of 1500. mission_char_id must be set before the call, since the growth
// rate is looked up by it.
void TakeParams(const Call& call, const Json& order, Character& character) {
  constexpr int most = 99'999;
  TakeIfSet(order, "basic_params", character.basic_params);
  // Must come before the loop, which uses one index for both lists: the order can bring a list of
  // another length.
  Require(character.basic_params.size() == character.basic_params_max.size(), "there are five parameters", WrongInput);
  character.score = 0;
  for (size_t i = 0; i < character.basic_params.size(); ++i) {
    const int value = character.basic_params[i];
    Require(value >= 0 && value <= most, "a parameter is out of range", WrongInput);
    character.basic_params_max[i] =
        value + call.Master<MissionCharacterTable>(character.mission_char_id).param_growth_rate;
    character.score += value;
  }
  // Read after the loop, so that a score in the order replaces the sum.
  TakeIfSet(order, "score", character.score);
  Require(character.score >= 0, "a negative score", WrongInput);
}

void TakeSkills(const Json& order, Character& character) {
  // Pointers to the fields, in the order of skillNames. The loop pairs the two by index, so a
  // change to one list needs the same change to the other.
  const std::array levels{&character.disaster_leader_skill_lv, &character.disaster_member_skill_lv,
                          &character.forging_leader_skill_lv, &character.forging_member_skill_lv};
  for (size_t i = 0; i < levels.size(); ++i) {
    TakeIfSet(order, Z8::API::MissionCharOrder::skillNames[i], *levels[i]);
    // Also checks levels that the order left out, so the defaults must lie in the range too. The
    // upper limit is the character's own skill_lv_max, which isn't taken from the order.
    Require(*levels[i] >= 1 && *levels[i] <= character.skill_lv_max, "a skill level is out of range", WrongInput);
  }
}

Character OrderedCharacter(const Call& call, const Json& order) {
  Character character{.mission_char_id = FromJson<MissionCharaId>(order["mission_char_id"])};
  TakeParams(call, order, character);
  TakeSkills(order, character);
  TakeIfSet(order, "acquired_positions", character.acquired_positions);
  Require(character.acquired_positions.size() == 3, "there are three positions", WrongInput);
  TakeIfSet(order, "acquired_characteristics", character.acquired_characteristics);
  for (const CharacteristicId id : character.acquired_characteristics) call.Master<CharacteristicTable>(id);
  return character;
}

const Endpoint addCharacters("debug/addMissionChar", By::Player, [](Call& call) {
  const Json::ItemList& orders = call.body["mission_chars"].Items();
  // Checked before the loop, so that too long a list adds nobody. Within the loop OrderedCharacter
  // checks each order before AddCharacter gets it.
  Require(std::ssize(orders) <= Z8::API::mostCharacterOrders, "too many characters", WrongInput);
  for (const Json& order : orders) NoteInAlbum(call, AddCharacter(call, OrderedCharacter(call, order)));
});

// ---- stories

template <class Rows>
void UnlockAll(Call& call, StoryType type, const Rows& stories) {
  for (const auto& story : stories) UnlockStory(call, type, story.id);
}

// Takes the characters from CharaScenarioChapterTable whatever Table is, so a character without a
// row there gets nothing. Table needs a GetScenarioChapterList that takes a chara_id.
template <class Table>
void UnlockOfAllCharacters(Call& call, StoryType type) {
  for (const auto& chapter : call.Master<CharaScenarioChapterTable>().GetScenarioChapterList())
    UnlockAll(call, type, call.Master<Table>().GetScenarioChapterList(chapter.chara_id));
}

// Love and Ikusei stories aren't among these: openAffectionScenario and openCharEpiAll unlock
// them.
const Endpoint openStories("debug/scenarioDebug", By::Player, [](Call& call) {
  for (const auto& [id, story] : call.Master<MainScenarioTable>().GetAllInfo())
    UnlockStory(call, StoryType::MainStory, id);
  UnlockOfAllCharacters<CharaScenarioTable>(call, StoryType::Kyara);
  // Not through UnlockAll, because a manga is unlocked by its mission_chara_id and not by an id of
  // its own.
  for (const auto& chapter : call.Master<CharaScenarioChapterTable>().GetScenarioChapterList())
    for (const auto& manga : call.Master<MissionCharacterMangaTable>().GetScenarioChapterList(chapter.chara_id))
      UnlockStory(call, StoryType::Manga, int(manga.mission_chara_id));
  // An event chapter has two keys: its event stories are found by id, its login stories by
  // event_scenario_chapter_id.
  for (const auto& chapter : call.Master<EventScenarioChapterTable>().GetScenarioChapterList()) {
    UnlockAll(call, StoryType::Event, call.Master<EventScenarioTable>().GetScenarioChapterList(chapter.id));
    UnlockAll(call, StoryType::LoginStory,
              call.Master<LoginStoryTable>().GetLoginStoryListByChapterId(chapter.event_scenario_chapter_id));
  }
});

const Endpoint openLoveStories("debug/openAffectionScenario", By::Player,
                               [](Call& call) { UnlockOfAllCharacters<LoveScenarioTable>(call, StoryType::Love); });

// Entries of 0 or less in sub_epi_array stand for no story and are passed over.
const Endpoint openEpisodes("debug/openCharEpiAll", By::Player, [](Call& call) {
  for (const CardId card : ReleasedCards(call))
    for (const auto episode : call.Master<IkuseiData::IkuScenarioTable>().GetList(card).sub_epi_array)
      if (int(episode) > 0) UnlockStory(call, StoryType::Ikusei, int(episode));
});

// ---- tasks and tutorials

const Endpoint finishTasks("debug/finishNewComerTasks", By::Player, [](Call& call) {
  // RenewState runs for each open task, also for those that are then skipped. Only beginners'
  // tasks that are still Doing change, so a task that has gone past that status isn't set back to
  // Complete.
  for (const TaskInfo* task : OpenTasks(call)) {
    TaskProgress& state = RenewState(call, *task);
    if (task->tab != IraiTab::beginner || state.status != TaskProgress::Doing) continue;
    state.status = TaskProgress::Complete;
    state.progress = task->complete_count;
  }
});

const Endpoint finishCooking("debug/finishCookingTutorial", By::Player,
                             [](Call& call) { call.State<Tutorials>().cooking = Tutorials::cookingFinished; });

const Endpoint makeHungry("debug/changeCharHungry", By::Player, [](Call& call) {
  for (Kitchen::Guest& guest : RenewKitchen(call).guests) guest.satiety_degree = 0;
});

const Endpoint addCookwareExp("debug/addCookwareExp", By::Player, [](Call& call) {
  const auto tool = Cooking::Cooktool(call.body.Int("cookware_id"));
  // Comes before the lookup below, as the body's number was cast to the enum unchecked.
  Require(Contains(Cooking::allCooktools, tool), "no such cookware", WrongInput);
  int& exp = RenewKitchen(call).cookware[tool];
  // Added in 64 bits, so that a huge "exp" can't overflow before the clamp: 99,990 + 50 becomes
  // 99,999, and 10 - 50 becomes 0.
  exp = int(std::clamp<int64_t>(int64_t(exp) + call.body.Int("exp"), 0, 99999));
});

const Endpoint finishTrials("debug/finishForgingTrial", By::Player, [](Call& call) {
  for (const auto& trial : call.Master<Forging::ForgingTrialStageTable>().AllRows())
    call.State<Ground>().clearedTrials.insert(trial.trial_stage_id);
});

}  // namespace

}  // namespace Server
