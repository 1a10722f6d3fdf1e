/*
 * Runs a duo battle from loading to the result screen as one chain of tasks. The lottery and the
 * progress come from the save or start afresh; the lottery is turned into the description of the
 * battle, which the other controllers receive. The progress record decides where the chain is
 * entered: a paid battle skips the preparation, stages with a result are not played again, and an
 * accepted report is not sent twice. It is therefore saved after the payment, after each tap and
 * after the server's reply.
 */
#include "events/duo_battle/duo_battle_scene.h"

#include "data/data_manager.h"
#include "data/events/duo_battle/duo_battle_info.h"
#include "engine/motion/tween.h"
#include "events/devereru_util.h"
#include "events/duo_battle/duo_battle_effects.h"
#include "events/duo_battle/duo_battle_event_info.h"
#include "events/duo_battle/duo_battle_mini_game.h"
#include "events/duo_battle/duo_battle_prepare.h"
#include "events/duo_battle/duo_battle_result.h"
#include "figures/mini/mini_chara_util.h"
#include "figures/mini/stage_transition.h"
#include "framework/pictures.h"
#include "framework/windows/dialog.h"
#include "net/duo_battle_api.h"
#include "net/post_and_wait.h"
#include "resources/audio_manager.h"
#include "resources/resource_manager.h"
#include "resources/scene_manager.h"
#include "story/duo_dialogue/duo_dialogue_characters.h"
#include "util/storage/settings.h"

using namespace Manager;

namespace DuoBattle {

static const BuiltInPictures pictures("duo_battle");
static const KnownComponent<DuoBattleSceneController> knownDuoBattleSceneController;

using Scene = DuoBattleSceneController;

// ---- the start

// Deletes the save of another event's battle. Returns false if the player's last visit was to the same event.
static bool BeginEvent() {
  const int event = int(DuoBattleEventInfo::GetEventId());
  // The default 0 stands for a device that has not stored an event yet.
  if (Util::LoadInt(Util::PPKeys::DuoBattleFirstSetting, 0) == event) return false;
  // The deletion comes before the new event id is stored. If the game ends in between, the next
  // visit simply repeats it.
  DevereruUtil::DeleteLocalSaveData();
  Util::SaveInt(Util::PPKeys::DuoBattleFirstSetting, event);
  Util::Save();
  return true;
}

// Returns the lottery and also sets progress, which StartAsync reads afterwards.
Task<DuoBattleLottery> Scene::LoadBattle() {
  std::optional<DuoBattleSaves> saves = LoadSaves();
  if (!saves) {
    DevereruUtil::DeleteLocalSaveData();
    const Dialog notice = Dialog("確認",
                                 "デュオバトルの進行状況を読み込めませんでした。\n"
                                 "読み込めなかったデュオバトルのプレイデータは削除されます。\n"
                                 "※デュオの腕輪は消費されません。")
                              .Button("閉じる", Dialog::pink)
                              .Sound(CommonSE::cancel)
                              .ClosesWith(1);
    co_await notice.Ask();
    // Replaces the unreadable save with empty records, so the code below goes on as on a first
    // visit: unpaid, and with a new draw.
    saves.emplace();
  }
  progress = saves->result;
  if (saves->lottery) co_return *saves->lottery;
  const DuoBattleLottery lottery = DrawBattle(
      Store().devereruDuoDialogueTable->GetDialogueSetId(DuoBattleEventInfo::GetDuoBattleEventId(), DialogueGroup()));
  // Saved at once, so that leaving the scene and coming back gives the same disasters and bars
  // instead of a new draw.
  Save(lottery);
  co_return lottery;
}

// Loaded before the battle begins. The gauge and the result screen play some of these too, so a
// sound added there belongs in this list.
constexpr const char* sounds[] = {"mission_step_se",
                                  "disaster_appearance2_se",
                                  "mission_skillcutin1_se",
                                  "mission_skillcutin2_se",
                                  "mission_attack_se",
                                  "mission_hit_se",
                                  "disaster_down_se",
                                  "caulis_dungeon_damage_se",
                                  "devereru_duobattle_start_se",
                                  "devereru_duobattle_stagestart_se",
                                  "devereru_duobattle_talk_se",
                                  "devereru_duobattle_tap_emphasis_se",
                                  "devereru_duobattle_success_se",
                                  "devereru_duobattle_greate_success_se",
                                  "devereru_duobattle_failure_se",
                                  "devereru_duobattle_finish_se",
                                  "devereru_duobattle_success_exp_se",
                                  "devereru_duobattle_greate_success_exp_se",
                                  "devereru_duobattle_failure_exp_se",
                                  "devereru_duobattle_exp_get_se",
                                  "devereru_duolevel_exp_up_se",
                                  "devereru_duolevel_level_up_se"};

// Collects the names first and then loads them in three calls: objects, the atlas of the bar, and
// backgrounds. A form with the value 3 gives "mission_chara_3" and a team skill ending in "_03".
Task<> Scene::LoadResourceAsync() {
  ResourceManager::Names objects(std::begin(sounds), std::end(sounds));
  for (const auto& [position, form, chara, motion] : battle.pair) {
    using enum MiniCharaUtil::ParticleResourceType;
    objects.push_back(fmt::format("mission_chara_{}", int(form)));
    objects.push_back(fmt::format("{}_teamskill_{:02}", MiniCharaUtil::GetCharaPrefixName(chara), int(form)));
    for (const auto effect : {TeamSkillBg, BattleMagicCircle, LeaderSkillMagicCircle})
      objects.push_back(MiniCharaUtil::GetParticleResourceName(chara, effect, form));
  }
  ResourceManager::Names backgrounds;
  for (const DuoBattleStageInfo::Stage& stage : battle.stages) {
    objects.push_back(DuoBattleDisaster::FileOf(stage.disaster));
    backgrounds.push_back(stage.background);
  }
  co_await ResourceManager::Instance()->LoadObjectbyListAsync(std::move(objects));
  co_await ResourceManager::Instance()->LoadSpritesFromSpriteAtlasAsync("devereru_bar");
  co_await ResourceManager::Instance()->LoadSpritesbyListAsync(std::move(backgrounds));
}

// The figure with PositionNo 1 gets the mirrored x: with {100, 185} it stands at -100 and the
// other at 100, both at height 185.
static void StandTogether(const DuoDialogue::DuoDialogueCharacters& characters, Vec2 right) {
  for (const auto& figure : characters.Figures())
    figure->StandAt({figure->Placement().PositionNo == 1 ? -right.x : right.x, right.y});
}

Task<> Scene::StartAsync() {
  if (!DuoBattleEventInfo::IsEventOpen()) co_return;
  // Has to run before LoadBattle, which would otherwise resume a battle of the former event.
  const bool isFirst = BeginEvent();
  battle = DescribeBattle(co_await LoadBattle());
  // The disasters and backgrounds to load are known only from the description of the battle, and
  // the figures and the mini game are set up once their resources are there.
  co_await LoadResourceAsync();
  duoBattleCharacters->Initialize(battle.pair, true);
  co_await duoBattleMiniGameController->Initialize(battle, *duoBattleCharacters);
  if (progress.IsPaid()) {
    duoBattlePrepareController->object.SetActive(false);
    // PlayStage expects a closed stage transition. Prepare closes it with an animation; here it is
    // put into that state directly, before the scene's own curtain opens.
    stageTransition->CompleteTransitionIn();
    SceneManager::Instance()->FadeCurtainOut();
  } else {
    co_await Prepare(isFirst);
  }
  co_await PlayBattle();
}

Task<> Scene::Prepare(bool isFirst) {
  StandTogether(*duoBattleCharacters, miniCharaPreparePos);
  co_await duoBattlePrepareController->Initialize(battle);
  SceneManager::Instance()->FadeCurtainOut();
  if (isFirst) co_await duoBattlePrepareController->ShowForceHelp();
  if (!DuoBattleEventInfo::GetIsReprintEvent()) duoBattlePrepareController->ShowCostRateAdded();
  progress.CostRateId = co_await duoBattlePrepareController->AwaitStart();
  // From here on the battle counts as paid, and a later visit goes straight to the stages.
  Save(progress);
  // The figures leave while the transition closes: the task runs as a child, and only 0.2 seconds
  // pass before the next step.
  StartChild(duoBattleCharacters->FrameOutAsync(false));
  co_await Seconds(0.2);
  co_await stageTransition->StageTransitionIn();
}

// ---- the battle

Task<> Scene::PlayBattle() {
  // The number of results gives the next stage: with one saved result the loop starts at stage 2,
  // with three it is skipped.
  AudioManager::Instance()->PlayBgm(DuoBattleEventInfo::GetActualEventBgmName());
  while (progress.StageResults.size() < stageCount) co_await PlayStage(int(progress.StageResults.size()) + 1);
  // The event may have ended during the stages. Then the result is neither reported nor shown.
  if (!DuoBattleEventInfo::IsEventOpen()) co_return;
  // After an accepted report, a resumed battle goes directly to the result screen with the saved
  // values.
  if (!progress.IsCalledAPI && !co_await ReportResult()) co_return;
  duoBattleMiniGameController->HideUI();
  StartChild(stageTransition->StageTransitionOut());
  StandTogether(*duoBattleCharacters, miniCharaResultPos);
  co_await duoBattleResultController->Play(battle, progress, duoBattleCharacters);
}

// Starts and ends behind the closed curtain. Saves the result at the tap, so that players can't undo it by closing the
// game.
Task<> Scene::PlayStage(int number) {
  // The experience of the earlier stages is computed again from their results instead of being
  // saved. Stage 3 adds up two results, stage 1 starts at 0.
  int exp = 0;
  // Needs a paid battle, as the rate is looked up by CostRateId.
  const int rate = CostRateOf(progress);
  for (size_t i = 0; i < progress.StageResults.size(); ++i)
    exp += StageExp(battle.stages[i].rules, progress.StageResults[i], rate);
  DuoBattleMiniGameController& game = *duoBattleMiniGameController;
  co_await game.ToStageInitialize(battle.At(number), exp);
  co_await duoBattleCharacters->FrameInAsync(false);
  StartChild(stageTransition->StageTransitionOut());

  // Each stage adds exactly one result, which also moves PlayBattle on to the next stage.
  const MiniGameResult result = co_await game.PlayUntilTap();
  progress.StageResults.push_back(result);
  Save(progress);
  co_await Seconds(1);
  const bool isSkipped = co_await game.PlayResult(result, rate);
  if (number == stageCount) co_await game.PlayFinish();
  // After a skipped result the figures don't walk off, except in the last stage, where they leave
  // in any case.
  if (!isSkipped || number == stageCount) {
    StartChild(duoBattleCharacters->FrameOutAsync(false));
    co_await Seconds(0.2);
  }
  co_await stageTransition->StageTransitionIn();
}

// If the request fails, the next visit sends it again.
Task<bool> Scene::ReportResult() {
  // The three accesses are unchecked. They hold because PlayBattle reports only after all stages
  // have a result.
  const auto& results = progress.StageResults;
  if (!co_await PostAndWait(EventDevereruResultAPI(int(results[0]), int(results[1]), int(results[2])))) co_return false;
  const EventDevereruResultInfo& reply = *Store().eventDevereruResultInfo;
  progress.IsCalledAPI = true;
  // The values from before the battle are kept in the save, because the result screen needs them
  // to show the rise and may be reached only in a later visit.
  progress.BeforeUserExp = reply.BeforeUserExp;
  progress.BeforeUserPoint = reply.BeforeUserPoint;
  progress.AfterUserPoint = reply.AfterUserPoint;
  Save(progress);
  co_return true;
}

void Scene::Describe(Description& d) {
  using T = Scene;
  d.Members<&T::duoBattleCharacters, &T::duoBattlePrepareController, &T::duoBattleMiniGameController,
            &T::duoBattleResultController, &T::stageTransition>();
}

}  // namespace DuoBattle
