/*
 * Runs the 2022 game from loading its sounds to leaving it. The player picks a stage and then a
 * character on two pages of the title view. Play then hands both to the main game view and, unless
 * the player gave up, to the result view. After that it either returns to the pages or closes the
 * game. The chosen stage is kept between games, so the pages open with it still marked.
 */
#include "minigames/af2022/af2022_mini_game_controller.h"

#include "engine/description.h"
#include "engine/draw/image.h"
#include "engine/motion/tween.h"
#include "engine/templates/templates.h"
#include "engine/text/text.h"
#include "engine/widgets/canvas_group.h"
#include "framework/objects.h"
#include "minigames/af2022/af2022_mini_game_main_game_view.h"
#include "minigames/af2022/af2022_mini_game_result_view.h"
#include "minigames/af2022/af2022_mini_game_util.h"
#include "minigames/common/chara_picker.h"
#include "minigames/common/stage_name.h"
#include "minigames/shell/april_game.h"
#include "resources/audio_manager.h"
#include "resources/help.h"
#include "resources/resource_manager.h"

using namespace Manager;

namespace Aprilfool2022 {

using namespace Af2022MiniGameUtil;

std::vector<std::string> Af2022MiniGameUtil::GetTitleLoadResourceFiles() {
  std::vector<std::string> files = OfEachCharacter(TitleVoice);
  files.emplace_back(DoorTapSe);
  return files;
}

// These are loaded by LoadSounds, apart from the title's sounds, which are handed over with the
// AprilGame entry below. A sound newly used in the game belongs in this list.
std::vector<std::string> Af2022MiniGameUtil::GetGameLoadResourceFiles() {
  std::vector<std::string> files = OfEachCharacter(SkillVoice);
  for (const std::string_view name :
       {Bgm1, Bgm2, EnterSe, TapSe, CancelSe, CountSe, GameStartSe, PlayerDamageSe, PlayerAttackSe, PlayerBoostSe,
        ItemGetSe, EnemyDeathSe, BossDeathSe, WinSe, LoseSe})
    files.emplace_back(name);
  return files;
}

static AfMiniGameControllerBase& Create() { return Instantiate<Af2022MiniGameController>(); }
static const AprilGame game({.year = AfYear::Y22,
                             .create = Create,
                             .doorSound = DoorTapSe,
                             .titleVoice = TitleVoice,
                             .titleFiles = GetTitleLoadResourceFiles});

void Af2022MiniGameController::Init() {
  object.SetActive(false);
  LoadMstData();
}

void Af2022MiniGameController::InitController() { StartTask(LoadSounds()); }

Task<> Af2022MiniGameController::LoadSounds() {
  // Awaited before anything else, because Bgm1 is in this list and starts a few lines below.
  co_await ResourceManager::Instance()->LoadObjectbyListAsync(GetGameLoadResourceFiles());
  AfUtil::SetPlayed();
  ChangeTapEffectEnabled(false);
  ShowGame();
  AudioManager::Instance()->PlayBgm(Bgm1, {}, 0.7f);
  picker->ChooseAnyone();
  ShowPages();
}

// ---- choosing

void Af2022MiniGameController::ShowPages() {
  // Undoes what Play did to the title view, which it blocked, faded out and deactivated.
  titleView->object.SetActive(true);
  titleView->SetInteractable(true);
  titleView->SetAlpha(1);
  OpenSetageSelect();
}

void Af2022MiniGameController::OpenSetageSelect() {
  stageSelectView->SetActive(true);
  characterSelectView->SetActive(false);
  // Stages count from 1, marks and sprites from 0.
  ShowOnly(stageMarks, int(stage) - 1);
}

void Af2022MiniGameController::OnSelectStage(int chosen) {
  // Both images are in use during a slide, so another choice has to wait until it ends.
  if (isSliding || stage == Stage(chosen)) return;
  stage = Stage(chosen);
  ShowOnly(stageMarks, chosen - 1);
  StartTask(PlayStegeBgAnim());
}

// Slides the new stage in from above, which pushes the previous one out.
Task<> Af2022MiniGameController::PlayStegeBgAnim() {
  constexpr double animTime = 0.5;
  constexpr float height = 560;
  isSliding = true;
  // Index 0 is the current stage's image from here on; the one that has been showing moves to
  // index 1 and leaves.
  std::swap(stageImages[0], stageImages[1]);
  Image &comes = *stageImages[0], &goes = *stageImages[1];
  comes.SetSprite(stageSprites.at(int(stage) - 1));
  comes.object.SetLocalPosition({0, height, 0});
  // Not awaited, so that both images move at once over the same distance and time. Only the second
  // move is waited for.
  MoveYTo(goes.object, -height, animTime);
  co_await MoveYTo(comes.object, 0, animTime);
  isSliding = false;
}

void Af2022MiniGameController::OpenCharaSelect() {
  stageText->SetText(StageName(stage));
  stageSelectView->SetActive(false);
  characterSelectView->SetActive(true);
  picker->ShowChosenCountry();
}

void Af2022MiniGameController::OpenRule() {
  Util::OpenHelpWindow(Util::HelpType::Aprilfool2022, {}, true, CommonSE::af2022_cancel_se, CommonSE::af2022_enter_se);
}

// ---- playing

void Af2022MiniGameController::OnStartButton() { StartTask(Play()); }

Task<> Af2022MiniGameController::Play() {
  const auto& audio = AudioManager::Instance();
  // Prevents a second start while the figure is awaited or the view fades.
  titleView->SetInteractable(false);
  co_await Until([this] { return picker->HasFigure(); });
  audio->StopBgm(0.7f);
  co_await FadeTo(*titleView, 0, 0.2);
  titleView->object.SetActive(false);

  // None means that the player gave up, false a defeat and true a cleared stage.
  const std::optional<bool> isCleared = co_await mainGameView->Play(stage, *picker);
  // After a defeat or when the player gave up, the title music starts at once. After a win it
  // waits until the result view has been answered.
  const bool isSilent = isCleared != true;
  if (isSilent) audio->PlayBgm(Bgm1, {}, 0.7f);
  // Giving up skips the result view and leads straight back to the pages.
  if (isCleared && !co_await resultView->Show(stage, *picker, *isCleared)) co_return Leave();
  if (!isSilent) audio->PlayBgm(Bgm1, {}, 0.7f);
  // The views have put the picker's figure into their own scenes, so it has to return before the
  // pages are shown.
  picker->TakeBack();
  resultView->object.SetActive(false);
  ShowPages();
}

void Af2022MiniGameController::Describe(Description& d) {
  using T = Af2022MiniGameController;
  d.Members<&T::titleView, &T::stageSelectView, &T::characterSelectView, &T::stageMarks, &T::stageImages,
            &T::stageSprites, &T::stageText, &T::picker, &T::mainGameView, &T::resultView>();
  d.Members<&T::OnSelectStage, &T::OpenCharaSelect, &T::OpenSetageSelect, &T::OnStartButton, &T::OpenRule, &T::Leave>();
}

}  // namespace Aprilfool2022
