// The battles of the ordeal rooms as a player sees them: watched, skipped, and after the game was killed.
#include "caulis/dungeon/battle/superior_battle.h"
#include "caulis/dungeon/party/dungeon_party_chara.h"
#include "caulis/dungeon/result/caulis_result_controller.h"
#include "core/random.h"
#include "data/items/item_tables.h"
#include "data/shops/item_shop.h"
#include "engine/text/text.h"
#include "engine/time.h"
#include "engine/widgets/canvas.h"
#include "gacha/show/gacha_animation_controller.h"
#include "tests/caulis/tower_game.h"
#include "tests/engine/picture.h"
#include "tests/util/player_test.h"
#include "tests/util/what_is_seen.h"

using namespace CaulisEvent;
using namespace Manager;

namespace {

// Prepares battles whose outcome is already decided in the save, then lets the real scene play
// them. Tests change run->save, hand it to Resume and compare what the scene shows or writes back.
class TowerBattleTest : public PlayerTest, public TowerGame {
 protected:
  // The dungeon has to be started first, because the reply provides the map ids from which the run
  // is built.
  void SetUp() override {
    EnterTower();
    Ask(CaulisDungeonStart(DungeonId(1), 1));
    CaulisHelpUtil::SaveHelpId(2);
    run.emplace(TablesOfStore(), SettingOfStore(), chance);
    const int map = Store().caulisDungeonInfo->map_ids.at(0);
    run->Begin(map, 1, Store().caulis_dungeon_map->GetMap(MapId(map)));
  }

  // Puts the party before this room, where a battle of this kind has been decided and not been shown.
  void Prepare(DungeonPlace from, DungeonPlace room, int rank,
               const std::function<bool(const BattleResult&)>& isMeant) {
    run->save.actualPhaseid = from.phase;
    run->save.actualRoomId = from.room;
    run->save.SetNextRoom(room);
    // StartBattle writes its result into the save, so the battle is fought again until chance
    // gives one of the wanted kind. The condition must be possible for this room and rank, or the
    // loop doesn't end.
    do run->StartBattle(run->GetDisasterInfo(rank), rank, weakTrait, false);
    while (!isMeant(*run->save.battleResult));
  }

  // A battle that begins with both opening strikes, and is won in several turns. Returns its room.
  DungeonPlace PrepareLongBattle() {
    // Looks for a pair of rooms in neighbouring phases where the second is an ordinary battle
    // reached in one step. Later matches replace earlier ones, so the last pair found is used.
    const auto& map = run->save.mapInfos;
    DungeonPlace from, room;
    for (const MapRow& before : map)
      for (const MapRow& battle : map) {
        const DungeonPlace here{before.phase_id, before.space_no}, there{battle.phase_id, battle.space_no};
        if (battle.quest_type != CaulisRoomType::battle || battle.boss_flag || there.phase != here.phase + 1) continue;
        if (GetRoomAndPath(map, here, there).size() == 1) from = here, room = there;
      }
    Prepare(from, room, 1, [](const BattleResult& result) {
      return result.isWin() && result.isSurpriseAttack && result.isFirstStrike && result.battleReport.turn_count > 1;
    });
    return room;
  }

  // Stands for starting the game anew. The save is written before the scene is loaded, because the
  // scene picks the battle up from there.
  void Resume(const DungeonSaveData& save) {
    Store().caulis_info->dungeon_data.start_flag = true;
    CaulisDungeonSaveController::Save(save);
    SceneManager::Instance()->LoadScene("CaulisDungeon");
    player.Wait(1);
  }

  static const std::string& HpTextOf(int member) {
    const DungeonPartyChara& chara = World::Current().Find<DungeonPartyCharaController>()->Member(member);
    return chara.object.Find("Hp")->Get<Text>()->GetText();
  }

  // The seed makes the decided battles repeatable. It is declared before the run that was given
  // it, so it outlives the run.
  Random chance{3};
  std::optional<DungeonRun> run;
};

TEST_F(TowerBattleTest, SkippedOrKilledItLeavesTheSameSaveAsWatched) {
  const DungeonPlace room = PrepareLongBattle();
  // A copy from before anything is shown, so that every round below starts from the same decided
  // battle.
  const DungeonSaveData decided = run->save;

  // The battle is over once the saved result has been cleared and the party stands in the new
  // room. What is compared is read from the save and not from the screen.
  const auto outcome = [&] {
    std::optional<DungeonSaveData> after;
    Await("the end of the battle", [&] {
      after = CaulisDungeonSaveController::GetSaveData();
      return !after->battleResult && after->Position() == room;
    });
    const BattleReport& report = after->battelReport.at(0);
    return std::tuple(after->partyHp, after->battelReport.size(), after->BeastSkillCount[1], report.damage_from_party,
                      report.damage_from_disaster, report.turn_count);
  };
  Resume(decided);
  const auto watched = outcome();
  // One report means the battle was entered once. The comparisons below thus also catch a battle
  // that a skip or a restart would count twice.
  EXPECT_EQ(std::get<1>(watched), 1u);
  for (const double seconds : {0.1, 1.3, 2.9}) {
    Resume(decided);
    player.See({"Battle/Skip"});
    player.Wait(seconds);
    Render(world, 720, 1280, fmt::format("TowerBattleTest.{}", seconds));
    player.Tap({"Battle/Skip"});
    // Right after the tap the texts must already show the final HP, without waiting for the
    // animation.
    for (const auto& [member, hp] : decided.battleResult->charaHpDict)
      EXPECT_EQ(HpTextOf(member), fmt::format("{}/{}", hp, run->setting.party.at(size_t(member)).maxHp));
    EXPECT_EQ(outcome(), watched) << "skipped after " << seconds;
  }
  for (const double seconds : {0.5, 3.5, 6.0}) {
    Resume(decided);
    player.Wait(seconds);
    // Restarts from whatever the game had saved by then, which may be before or after the battle
    // was settled.
    Resume(*CaulisDungeonSaveController::GetSaveData());
    EXPECT_EQ(outcome(), watched) << "killed after " << seconds;
  }
}

TEST_F(TowerBattleTest, AStrikeAfterTheDecidingBlowStillHits) {
  PrepareLongBattle();
  // The surprise attack now takes all the remaining HP, so the first strike that follows meets a
  // disaster already beaten. It must still be shown as a hit.
  run->save.battleResult->surpriseAttackDamage = run->save.battleInfo->remainHp;
  Resume(run->save);
  player.See({"厄災が苦手な特性を持っていた！", true});
  player.Wait(0.3);
  EXPECT_FALSE(Walks::FindSeen({"MISS", true}));
}

TEST_F(TowerBattleTest, ASkipOfTheLastBattleEndsAsWatchingDoes) {
  const int last = LastPhase(run->save.mapInfos);
  Prepare({last - 1, 4}, {last, 5}, 4, [](const BattleResult& result) { return !result.isWin(); });
  // Waits for the prompt and two seconds more, so that animations have settled, and then collects
  // what is visible below the battle.
  const auto stateAtTheEnd = [&] {
    player.See({"タップして次へ", true});
    player.Wait(2);
    return SeenBelow(World::Current().Find<CaulisSuperiorDisasterBattle>()->object);
  };
  Resume(run->save);
  player.See({"Speed"});
  player.Tap({"Speed"});
  EXPECT_EQ(Time::Scale(), 1.5f);
  const std::set<std::string> watched = stateAtTheEnd();
  // Guards the comparison: two nearly empty sets would be equal too.
  EXPECT_GT(watched.size(), 8u);
  for (const double seconds : {0.4, 4.2, 8.0, 13.0}) {  // at last, all is white
    Resume(run->save);
    player.See({"Speed"});
    player.Tap({"Speed"});
    // The battle runs at 1.5 times the speed, so 13 seconds of it pass in about 8.7 seconds of
    // waiting.
    player.Wait(seconds / 1.5);
    player.Tap({"Front/Skip"});
    // The skip has to undo the raised speed, or it would stay on for whatever follows.
    EXPECT_EQ(Time::Scale(), 1);
    EXPECT_EQ(stateAtTheEnd(), watched) << "skipped after " << seconds;
  }
}

TEST_F(TowerBattleTest, ADisasterThatHasChangedComesBackInItsSecondForm) {
  const int last = LastPhase(run->save.mapInfos);
  servers.Game().Arrange(uid, [](Server::Call& call) { call.Grant(ItemIds::freeManaIshi, 100); });
  run->save.skillValues[0] = 60;  // so that the party gets far enough
  // Fights until the disaster's disappearance leads to its next form, so the party has lost this
  // attempt but gone far enough.
  Prepare({last - 1, 4}, {last, 5}, 4, [this](const BattleResult& result) {
    return MissionOf(*run->save.battleInfo, result).DisasterDisappearCutin() ==
           Mission::DisasterDisappearCutinType::NextForm;
  });
  Resume(run->save);
  player.Tap({"Front/Skip"});
  player.Tap({"Touch"});
  player.Tap({"HPを全回復して続ける", true});
  player.Tap({"CaulisEvent::HpRecoveryConfirmWindow/Frame/Ok"});
  player.See({"Speed"});
  const DungeonSaveData next = *CaulisDungeonSaveController::GetSaveData();
  // The new attempt continues from the HP the disaster had left, while the party is back at full
  // HP.
  EXPECT_EQ(next.battleInfo->remainHp, run->save.battleResult->disasterHp);
  EXPECT_EQ(next.partyHp, (std::array{500, 500, 500}));
  EXPECT_TRUE(next.battelReport.empty()) << "one report for all attempts";
  EXPECT_EQ(MissionOf(*next.battleInfo, *next.battleResult).DisasterCurrentForm(), Mission::DisasterFormType::Second);
}

TEST_F(TowerBattleTest, APartyThatATrapHasFelledMustRecoverHoweverItWasLeft) {
  servers.Game().Arrange(uid, [](Server::Call& call) { call.Grant(ItemIds::freeManaIshi, 100); });
  // Empties the HP of all members without a battle, as if the game had been left before
  // recovering.
  run->save.partyHp = {};
  Resume(run->save);
  player.Tap({"HPを全回復して続ける", true});
  player.Tap({"CaulisEvent::HpRecoveryConfirmWindow/Frame/Ok"});
  // The recovery reaches the save only some time after the tap, so it has to be awaited.
  Await("the recovery",
        [] { return CaulisDungeonSaveController::GetSaveData()->partyHp == std::array{500, 500, 500}; });
  player.Tap({"Menu"});
}

TEST_F(TowerBattleTest, ATouchShowsAtOnceWhatTheRunHasBrought) {
  CaulisDungeonInfo& reply = *Store().caulisDungeonInfo;
  reply.sage_league.CurrentLeagueRank = 1;
  reply.sage_league.CurrentLeaguePoint = 63;
  reply.sympathyData.get_sympathy_exp = 130;
  Ref<Object> canvas = Object::Create("Result");
  canvas->Add<Canvas>();
  auto& result = Instantiate<CaulisResultController>(canvas.Get());
  const Work filling = result.StartTask(result.OpenResult(*run));
  // The page must be filled before it is played, as Play shows what OpenResult has put there.
  Await("the page", [&] { return !filling.IsRunning(); });
  const Work playing = result.StartTask(result.Play(0));
  // Touches in the middle of the animation, when the numbers may still be counting.
  player.Wait(1.5);
  result.OnTouchScreen();
  player.Wait(0.1);
  const auto numbers = [&result] {
    std::vector<std::string> texts;
    for (const Text* text : result.object.Find("Panels")->GetAllInChildren<Text>()) texts.push_back(text->GetText());
    return texts;
  };
  const std::vector<std::string> end = numbers();
  EXPECT_THAT(end, testing::Contains("＋63"));
  // Had the counting merely been hidden or restarted by the touch, the texts would change during
  // these five seconds.
  player.Wait(5);
  EXPECT_EQ(numbers(), end);
}

TEST_F(TowerBattleTest, SpecialRewardsDropACardIsPresentedAndTheBeastReturnsKeys) {
  constexpr CardId card{44};
  CaulisDungeonInfo& reply = *Store().caulisDungeonInfo;
  // The partner card is what brings up the gacha scene, while the item is only listed.
  reply.special_items = {{RewardType::partnerKyara, int(card), 1}, {RewardType::item, 23, 1}};
  reply.nomal_items = {{RewardType::item, 305, 2}};
  reply.return_key_count = 5;
  Ref<Object> canvas = Object::Create("Result");
  canvas->Add<Canvas>().SetOrder(650);
  auto& result = Instantiate<CaulisResultController>(canvas.Get());
  const Work filling = result.StartTask(result.OpenResult(*run));
  Await("the page", [&] { return !filling.IsRunning(); });
  result.StartTask(result.Play(0));
  Await("the card", [] { return World::Current().Find<GachaAnimationController>(); });
  player.Wait(4);
  Render(world, 720, 1280, "TowerBattleTest.card");
  // Skipping has to lead back to the result page and take the gacha scene away, before the message
  // about the keys appears.
  player.TapUntil({"Skip"}, {"Result/Home"});
  EXPECT_FALSE(World::Current().Find<GachaAnimationController>());
  Render(world, 720, 1280, "TowerBattleTest.rewards");
  player.See({"カウリスの鍵が5個返却された", true});
  player.Wait(1);
  Render(world, 720, 1280, "TowerBattleTest.keys");
}

}  // namespace
