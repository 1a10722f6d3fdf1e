/*
 * Drives the screen of a duo dialogue: it stores the data, loads the assets it names and hands the
 * work to the figures, the talk and the log window. InitializeAsync must finish first, because the
 * page methods read the stored data. Within a page, PlayPageAsync shows the screen and runs
 * PlayLines under a cancel token, which OnPressSkip cancels. The talk changes backgrounds through
 * a callback into this class, and the curtain used for that also blocks the skip and log buttons.
 */
#include "story/duo_dialogue/duo_dialogue_controller.h"

#include "data/master/rows.h"
#include "engine/draw/image.h"
#include "engine/draw/sorting_group.h"
#include "engine/motion/tween.h"
#include "engine/text/text.h"
#include "engine/widgets/canvas_group.h"
#include "resources/resource_manager.h"
#include "story/duo_dialogue/duo_dialogue_characters.h"
#include "story/duo_dialogue/duo_dialogue_log_window.h"
#include "story/duo_dialogue/duo_dialogue_talk.h"
#include "story/duo_dialogue/touch_screen.h"
#include "util/debug.h"

using namespace Manager;

namespace DuoDialogue {

static const KnownComponent<DuoDialogueController> knownDuoDialogueController;

// ---- the whole dialogue

Task<> DuoDialogueController::InitializeAsync(DuoDialogueData data) {
  // Stored first, because the steps below read dialogueData, not the parameter.
  dialogueData = std::move(data);
  canvasGroup->SetAlpha(0);
  SetRaycastActive(false);
  ShowButtons(false);
  roadObject->SetActive(dialogueData.IsGroundVisible);
  // Finishes before the figures, the talk and the log are set up, so that the objects and sprites
  // collected there are loaded by then.
  co_await LoadResourceAsync();
  duoDialogueCharacters->Initialize(dialogueData.Charas, dialogueData.IsGroundVisible);
  duoDialogueTalk->Initialize(dialogueData, *duoDialogueCharacters, duoDialogueLogWindow.Get(),
                              [this](std::string name) { return ChangeBackgroundAsync(std::move(name)); });
  duoDialogueLogWindow->Initialize(dialogueData);
}

Task<> DuoDialogueController::LoadResourceAsync() {
  ResourceManager::Names objects, sprites;
  // Skips empty names, since a sound, music or background name may be empty, and keeps a name that
  // several lines share from being listed twice.
  const auto add = [](ResourceManager::Names& names, const std::string& name) {
    if (!name.empty()) AddIfMissing(names, name);
  };
  for (const DuoDialogueCharaPlacement& chara : dialogueData.Charas)
    add(objects, fmt::format("mission_chara_{}", int(chara.MissionCharaId)));
  add(objects, std::string(talkSeName));
  add(objects, dialogueData.BgmName);
  if (dialogueData.IsMulti()) add(sprites, "log_charaicon");
  for (const DuoDialoguePageData& page : dialogueData.Pages) {
    add(sprites, page.BackgroundName);
    for (const DuoDialogueLineData& line : page.Lines) {
      add(objects, line.SeName);
      add(sprites, line.ChangeBackgroundName);
    }
  }
  co_await ResourceManager::Instance()->LoadObjectbyListAsync(std::move(objects));
  co_await ResourceManager::Instance()->LoadSpritesbyListAsync(std::move(sprites));
}

const DuoDialoguePageData* DuoDialogueController::GetPage(int pageNo) const {
  // Page numbers start at 1, indexes at 0: with three pages, 3 gives Pages[2], while 0 and 4 log
  // an error and give null. The callers then leave the screen as it is.
  if (pageNo >= 1 && pageNo <= PageCount()) return &dialogueData.Pages[size_t(pageNo - 1)];
  Debug::LogErrorFormat("[DuoDialogue] ページ番号が範囲外です pageNo:{} pageCount:{}", pageNo, PageCount());
  return nullptr;
}

Task<> DuoDialogueController::ToPageInitializeAsync(int pageNo) {
  const DuoDialoguePageData* page = GetPage(pageNo);
  if (!page) co_return;
  co_await SetBackgroundAsync(page->BackgroundName);
  pageTitleObject->SetActive(PageCount() > 1);
  pageTitleText->SetText(std::to_string(pageNo));
}

Task<> DuoDialogueController::FrameInAsync(bool keepsSpacing) {
  return duoDialogueCharacters->FrameInAsync(keepsSpacing);
}
Task<> DuoDialogueController::FrameOutAsync(bool keepsSpacing) {
  return duoDialogueCharacters->FrameOutAsync(keepsSpacing);
}

// ---- a page

Task<bool> DuoDialogueController::PlayPageAsync(int pageNo) {
  const DuoDialoguePageData* page = GetPage(pageNo);
  if (!page) co_return false;
  DisplayUI();
  ShowButtons(true);
  // A fresh source for each page; the old one would stay cancelled after a skip and end the next
  // page at once.
  skipCTS = CancelSource();
  // Quietly turns a cancelled run into false, so a skip ends the lines here but not the caller's
  // loop over the pages.
  const bool isSkipped = !co_await PlayLines(page->Lines).With(skipCTS.Token()).Quietly();
  if (isSkipped) duoDialogueTalk->AddRemainingLog();
  ShowButtons(false);
  co_return isSkipped;
}

// Waits for the figures to run in, then starts the lines. A tap puts the figures at their places at once.
Task<> DuoDialogueController::PlayLines(Lines lines) {
  // As long as a figure's run in RunTo. FrameInAsync ends when the last figure starts to run, so
  // this wait covers that run; change both times together.
  constexpr double introWaitSeconds = 2;
  duoDialogueTalk->SetPage(std::move(lines));
  if (co_await skipScreenButton->AwaitTouch(introWaitSeconds)) duoDialogueCharacters->MoveComplete();
  co_await duoDialogueTalk->TalkAsync();
}

void DuoDialogueController::OnPressSkip() {
  // Ignored during a blackout: a cancel in the middle of ChangeBackgroundAsync could leave the
  // curtain active over the screen.
  if (!IsBlackout()) skipCTS.Cancel();
}

bool DuoDialogueController::IsBlackout() const { return blackoutCurtain->object.IsActiveSelf(); }
void DuoDialogueController::OnPressLog() {
  if (!IsBlackout()) duoDialogueLogWindow->OnPressOpen();
}

// ---- the screen

void DuoDialogueController::DisplayUI() {
  // Undoes the hidden state that InitializeAsync or HideUI has left: inactive object, alpha 0 or
  // blocked taps.
  object.SetActive(true);
  canvasGroup->SetAlpha(1);
  SetRaycastActive(true);
}

void DuoDialogueController::HideUI() {
  object.SetActive(false);
  canvasGroup->SetAlpha(0);
}

void DuoDialogueController::SetRaycastActive(bool isActive) {
  canvasGroup->SetTakesTaps(isActive);
  canvasGroup->SetInteractable(isActive);
}

void DuoDialogueController::ShowButtons(bool isShown) {
  skipButton->SetActive(isShown);
  logButton->SetActive(isShown && dialogueData.IsMulti());
}

DuoDialogueCharacters& DuoDialogueController::Characters() const { return *duoDialogueCharacters; }
void DuoDialogueController::SetSortingOrder(int order) { sorting->SetOrder(order); }

Task<> DuoDialogueController::SetBackgroundAsync(std::string backgroundName) {
  // If no sprite comes back, the previous background stays.
  if (Asset<Sprite> sprite = co_await ResourceManager::Instance()->GetSpriteAsync(backgroundName))
    background->SetSprite(std::move(sprite));
}

Task<> DuoDialogueController::ChangeBackgroundAsync(std::string backgroundName) {
  constexpr double blackoutFadeSeconds = 0.5, blackoutHoldSeconds = 0.3;
  // Switched on before the fade and off after it, because IsBlackout reads this state. The sprite
  // is swapped while the curtain is opaque, so the change itself isn't seen; the whole takes at
  // least 0.5 + 0.3 + 0.5 = 1.3 seconds.
  blackoutCurtain->object.SetActive(true);
  co_await FadeTo(*blackoutCurtain, 1, blackoutFadeSeconds);
  co_await SetBackgroundAsync(std::move(backgroundName));
  co_await Seconds(blackoutHoldSeconds);
  co_await FadeTo(*blackoutCurtain, 0, blackoutFadeSeconds);
  blackoutCurtain->object.SetActive(false);
}

void DuoDialogueController::Describe(Description& d) {
  using T = DuoDialogueController;
  d.Members<&T::sorting, &T::canvasGroup, &T::blackoutCurtain, &T::background, &T::roadObject, &T::skipButton,
            &T::skipScreenButton, &T::logButton, &T::pageTitleObject, &T::pageTitleText, &T::duoDialogueCharacters,
            &T::duoDialogueTalk, &T::duoDialogueLogWindow, &T::OnPressSkip, &T::OnPressLog>();
}

}  // namespace DuoDialogue
