/*
 * Runs a round from loading to result: it owns the JewelGame, advances it in fixed steps and draws
 * its state. Init and Restart load the files and call GameInit, which resets the round, and
 * StartCutIn then releases the crane through isStartCutInFinish. From then on, OnUpdate passes
 * what happened in each step to Tell, while WatchLine follows the game-over line and starts
 * Finish. The opening and the ending share the task in sequence, so that a new round can stop
 * either.
 */
#include "minigames/af2026/play/main_game_manager.h"

#include "core/random.h"
#include "data/april/af_util.h"
#include "engine/draw/camera.h"
#include "engine/input/pointer.h"
#include "engine/motion/flourishes.h"
#include "engine/text/text.h"
#include "engine/time.h"
#include "framework/objects.h"
#include "framework/windows/z8_window.h"
#include "minigames/af2026/debug/debug_manager.h"
#include "minigames/af2026/play/character_icon_blink.h"
#include "minigames/af2026/play/character_skill_button.h"
#include "minigames/af2026/play/character_voice_player.h"
#include "minigames/af2026/play/crane.h"
#include "minigames/af2026/play/cut_in_controller.h"
#include "minigames/af2026/play/play_guide.h"
#include "minigames/af2026/play/skill_effect.h"
#include "minigames/af2026/result/result_window.h"
#include "minigames/common/float_text.h"
#include "resources/audio_manager.h"
#include "resources/resource_manager.h"
#include "resources/scene_manager.h"
#include "util/servers/environment.h"

using namespace Manager;

namespace AF2026 {

using namespace AF2026Util;
using Display = AF2026SceneManager::GameDisplayState;

static const KnownComponent<MainGameManager> knownMainGameManager;

// ---- starting a game

Task<> MainGameManager::Init(Ref<AF2026SceneManager> scene) {
  sceneManager = scene;
  co_await LoadFiles();
  // The scene may have begun to close during the loading, and then no round is set up.
  if (SceneManager::Instance()->State() == SceneManager::Fasing::Closing) co_return;
  voicePlayer->SetVoiceCache(*scene);
  // Read once here and not in Restart, so values changed through SetPhysics last into the next
  // rounds.
  physics = Tables().Setting.physicsSetting;
  GameInit();
  if (Util::IsDebug() && !object.Get<DebugManager>()) object.Add<DebugManager>();
  SceneManager::Instance()->FadeCurtainOut({*this, [this] { CheckForceHelp(); }});
  AudioManager::Instance()->PlayBgm(BGM_MAINGAME, {}, 0.7f);
}

// Loads the files again, since a change of the sound output may have unloaded them.
Task<> MainGameManager::LoadFiles() {
  ResourceManager& resources = *ResourceManager::Instance();
  co_await resources.LoadObjectbyListAsync(GetMainGameLoadResourceFiles(sceneManager->charaId));
  co_await resources.LoadSpritesFromSpriteAtlasAsync(std::string(SpriteResourceDataFileName));
}

void MainGameManager::GameInit() {
  // A start or finish task left from the last round would otherwise release the crane too early or
  // open the result window in the new round. Restart runs as a task of its own, so this doesn't
  // stop its own caller.
  sequence.Stop();
  game.emplace(Season().Tables, Season().GlobalTable->ScoreMax, int(sceneManager->charaId), Random::Shared());
  game->pot.SetPhysics(physics);
  isStartCutInFinish = isEnding = isRetireOpen = false;
  // Differs from a starting score of 0, so ShowNumbers writes the text in its first call.
  shownScore = -1;
  // Finish hands this container to the result window, so each round puts it back in its place at
  // normal size.
  containerSetTransform->SetParent(*containerPlace);
  containerSetTransform->SetLocalScale(1);
  jewels.Reset(jewelTemplate, jewelParent);
  DestroyChildren(*jewelParent);
  gameRetireWindow->object.SetActive(false);
  gameResultWindow->object.SetActive(false);
  crane->Init(*this);
  iconBlink->Init(sceneManager->charaId);
  skillButton->Init(*this);
  cutInController->ResetActive();
  firstPlayGuide->CancelPlayGuide();
  voicePlayer->StopVoice();
  sceneManager->State = Display::MainGame;
  ShowJewels();
  ShowNumbers();
}

void MainGameManager::CheckForceHelp() {
  // Both paths end in this function: at once if the help was shown before, otherwise as the
  // callback given to the help.
  const auto start = [this] { sequence = StartTask(StartCutIn()); };
  if (IsForceHelpShowed(HelpType::MainGame)) return start();
  SaveForceHelpShowed(HelpType::MainGame);
  sceneManager->OpenHelp(HelpType::MainGame, true, start);
}

Task<> MainGameManager::StartCutIn() {
  voicePlayer->PlayCharacterVoice(CharacterVoiceType::GameStart);
  co_await cutInController->PlayStartCutIn();
  if (!Debug() || !Debug()->IsAutoFallEnabled()) firstPlayGuide->StartPlayGuide(object);
  // Set last, so CanUseCrane refuses drops until the caption has gone.
  isStartCutInFinish = true;
}

Task<> MainGameManager::Restart() {
  voicePlayer->StopVoice();
  co_await sceneManager->Cover();
  if (AfUtil::DateChangeCheck()) co_return;
  co_await LoadFiles();
  GameInit();
  SceneManager::Instance()->FadeCurtainOut({*this, [this] { sequence = StartTask(StartCutIn()); }});
}

void MainGameManager::OnDisable() {
  // Without a game, GameInit hasn't run yet and no round needs stopping.
  if (!game) return;
  StopAll();
  firstPlayGuide->CancelPlayGuide();
  voicePlayer->StopVoice();
}

// ---- what the player may do

bool MainGameManager::IsWindowOpen() const {
  return isRetireOpen || sceneManager->IsShowingHelp() || sceneManager->State == Display::Result;
}

bool MainGameManager::CanClickButton() const {
  // The test of game must come first, because it is empty until GameInit and the next calls read
  // it. The start caption and the debug window aren't tested here, since they block only the crane
  // and not the buttons.
  return game && !game->Line().IsInGameOverGraceTime() && game->NowSkillState() != JewelGame::SkillState::Using &&
         sceneManager->State == Display::MainGame;
}

bool MainGameManager::CanUseCrane() const {
  return CanClickButton() && !IsWindowOpen() && isStartCutInFinish && !(Debug() && Debug()->IsDebugWindowOpen());
}

const DebugManager* MainGameManager::Debug() const { return object.Get<DebugManager>(); }

void MainGameManager::BackButtonAction() {
  if (!CanClickButton() || IsWindowOpen()) return;
  PlaySe(SE_WINDOW_OPEN);
  isRetireOpen = true;
  gameRetireWindow->object.SetActive(true);
  gameRetireWindow->Open();
}

void MainGameManager::RuleButtonAction() {
  if (CanClickButton() && !IsWindowOpen()) sceneManager->OpenHelp(HelpType::MainGame);
}

void MainGameManager::CloseRetireWindow() {
  // WatchLine gets here in every frame of the countdown; the exchange makes sure that the window
  // is told to close just once.
  if (std::exchange(isRetireOpen, false)) gameRetireWindow->Close();
}

void MainGameManager::Retire() {
  CloseRetireWindow();
  ToTopScreen();
}

void MainGameManager::DropNowJewel() {
  if (game->Drop(crane->Place())) PlaySe(SE_ARM_DROP);
}

Vec2 MainGameManager::NowJewelPlace() const { return {crane->Place(), JewelGame::craneHeight}; }

Vec2 MainGameManager::OnScreen(Vec2 place) const {
  return Camera::Main().WorldToScreen(jewelParent->ToWorld() * Vec3(place));
}

void MainGameManager::SetPhysics(const PhysicsInfo& changed) {
  physics = changed;
  game->pot.SetPhysics(changed);
}

// ---- each frame

void MainGameManager::OnUpdate() {
  // An open help or retire window isn't tested here, so it doesn't hold back the steps. Once
  // Finish sets the state to Result, the round stands still.
  if (!game || sceneManager->State != Display::MainGame) return;
  // A frame can bring no step, one or several. Each step's happenings are told separately, so
  // merges from an earlier step of the same frame aren't lost.
  for (int steps = clock.Take(Time::Delta()); steps > 0; --steps) Tell(game->Step());
  WatchLine();
  ShowJewels();
  ShowNumbers();
  ListenForIdleness();
}

void MainGameManager::Tell(const JewelGame::Happenings& happened) {
  constexpr Colour glow{1, 0.92f, 0.6f};
  for (const Pot::Made& one : happened.made) {
    const JewelInfo& info = *Tables().Jewel.GetJewelInfo(one.type);
    PlaySe(GetJewelSEFileName(one.type));
    skillEffect->Burst(one.at, glow, info.radius);
    // Merges can still happen after the game is finished; they keep their sound and sparks but
    // show no points.
    if (!game->IsGameFinish()) FloatText::Show(*jewelParent->Parent(), one.at, fmt::format("+{}", info.score));
    // Several of these lines can be asked for in one frame. The voice player's priorities decide
    // which one is heard.
    if (one.type == 6) voicePlayer->PlayCharacterVoice(CharacterVoiceType::SpawnLv6Jewel);
    if (one.type == 8) voicePlayer->PlayCharacterVoice(CharacterVoiceType::SpawnLv8Jewel);
    if (one.type == 11) voicePlayer->PlayCharacterVoice(CharacterVoiceType::SpawnLv11Jewel);
  }
  if (happened.isGaugeFilled) skillButton->TellGaugeIsFull();
}

void MainGameManager::ShowJewels() {
  const float share = clock.Share();
  jewels.Begin();
  for (const auto& [id, jewel] : game->pot.Jewels()) {
    // Drawn between the last two steps, so movement stays smooth when frames and steps don't
    // coincide: from 10 to 14 with a share of 0.25 gives 11.
    const Vec2 place = jewel.former + (jewel.position - jewel.former) * share;
    Object& picture = jewels.Show(id, GetJewelSprite(jewel.type), place).object;
    picture.SetSize({jewel.radius * 2, jewel.radius * 2});
    picture.SetLocalRotation({0, 0, jewel.formerAngle + (jewel.angle - jewel.formerAngle) * share});
  }
  jewels.End();
  containerSetTransform->SetLocalPosition(game->pot.Offset());
}

static void ShowJewel(Image& image, JewelType type, float size) {
  image.object.SetActive(type > 0);
  if (type <= 0) return;
  image.SetSprite(GetJewelSprite(type));
  image.object.SetSize({size, size});
}

void MainGameManager::ShowNumbers() {
  constexpr float previewSize = 74;
  const JewelInfo* info = Tables().Jewel.GetJewelInfo(game->NowJewel());
  // The waiting jewel is drawn at its real diameter times its share: a radius of 30 and a share of
  // 0.5 give a size of 30. Without info the size is 0.
  ShowJewel(*nowJewelImage, game->NowJewel(), info ? info->radius * 2 * game->NowJewelShare() : 0);
  ShowJewel(*nextJewelImage, game->NextJewel(), previewSize);
  skillButton->UpdateSkillUI();
  // The exchange stores the new score and compares the old one, so the text is built only when the
  // score has changed.
  if (std::exchange(shownScore, game->NowScore()) != game->NowScore())
    scoreText->SetText(GetNumSpriteString(game->NowScore()));
}

// Each touch restarts the wait for the line to an idle player.
void MainGameManager::ListenForIdleness() {
  if (isStartCutInFinish && !IsWindowOpen() && (Pointer::WentDown() || Pointer::WentUp()))
    voicePlayer->StartNoMoveVoiceDelay();
}

// ---- the end of a game

void MainGameManager::WatchLine() {
  using Phase = GameOverLine::Phase;
  const GameOverLine& line = game->Line();
  if (line.Now() == Phase::Countdown) {
    // Repeated in each frame of the countdown, so a window can't stay open over it.
    CloseWindow();
    cutInController->ShowCountdown(line.SecondsLeft());
  } else if (line.Now() != Phase::Finish) {
    // The Finish phase must not come here, since hiding the text would wipe out the closing
    // caption, which uses the same object.
    cutInController->CancelFinishCutIns();
  } else if (!std::exchange(isEnding, true)) {
    CloseWindow();
    sequence = StartTask(Finish());
  }
}

void MainGameManager::CloseWindow() {
  CloseRetireWindow();
  sceneManager->CloseHelp();
}

Task<> MainGameManager::Finish() {
  co_await cutInController->PlayFinishCutIn();
  if (AfUtil::EventEndTimeCheck()) co_return;
  // With automatic dropping, the next round follows without a result window. RestartGame starts a
  // separate task, so this one may end.
  if (Debug() && Debug()->IsAutoFallEnabled()) co_return RestartGame();
  // Also makes IsWindowOpen true and CanClickButton false, which blocks the crane and the buttons
  // behind the result.
  sceneManager->State = Display::Result;
  voicePlayer->StopVoice();
  isStartCutInFinish = false;
  gameResultWindow->Open(*this,
                         {.charaId = sceneManager->charaId,
                          .score = game->NowScore(),
                          .stickCount = game->StickCount(),
                          .skillCount = game->SkillUseCount()},
                         *containerSetTransform);
}

void MainGameManager::Describe(Description& d) {
  using T = MainGameManager;
  d.Members<&T::crane, &T::cutInController, &T::skillButton, &T::skillEffect, &T::iconBlink, &T::voicePlayer,
            &T::firstPlayGuide, &T::gameResultWindow, &T::gameRetireWindow, &T::containerPlace,
            &T::containerSetTransform, &T::jewelParent, &T::jewelTemplate, &T::nowJewelImage, &T::nextJewelImage,
            &T::scoreText>();
  d.Members<&T::BackButtonAction, &T::RuleButtonAction, &T::Retire, &T::CloseRetireWindow>();
}

}  // namespace AF2026
