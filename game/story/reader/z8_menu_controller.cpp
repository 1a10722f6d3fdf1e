/*
 * Runs the story's menu: its buttons, the log, the options and the state behind them. The button
 * handlers check canUseSkip and canUseFavorite themselves, so the grey look and the flag have to
 * be changed together. Automatic reading is kept in Store().storyIsAuto, which the text window and
 * the answers read as well; skipping, the log and the options turn it off first, so that the story
 * doesn't read on behind a window. Requests to skip go on to the scene controller.
 */
#include "story/reader/z8_menu_controller.h"

#include "data/data_manager.h"
#include "data/player/tutorial_util.h"
#include "data/stories/scenario_favorites_info.h"
#include "data/stories/scenario_select_info.h"
#include "data/stories/story_to_read_info.h"
#include "engine/widgets/scroll_view.h"
#include "framework/controls/usable.h"
#include "framework/windows/dialog.h"
#include "framework/windows/z8_window.h"
#include "story/backlog/log_block_controller.h"
#include "story/options/game_option_win.h"
#include "story/reader/end_movie_player.h"
#include "story/reader/favorite_marks.h"
#include "story/reader/z8_chat_controller.h"
#include "story/reader/z8_story_scene_controller.h"
#include "story/reader/z8_title_controller.h"

using namespace Manager;

namespace story {

static const KnownComponent<Z8MenuController> knownZ8MenuController;

namespace {

// story_to_read has to be set before the menu is initialised, as Init already asks for the story.
const StoryToReadInfo& Story() { return *Store().story_to_read; }

// During the tutorial, stories other than the prologue get a note that they can be read again
// later. After it, only AfMiniTalk differs: its text warns that the story can't be read again.
std::string SkipQuestion() {
  const std::string question = "\nこのストーリーを\nスキップしてもよろしいですか？\n";
  if (!TutorialUtil::TutorialEnd())
    return Story().script_name == TutorialUtil::ikusei_prologue
               ? question
               : question +
                     "<color=#ff1568>\n\n<size=19>※このストーリーは、あとから読みかえすことができます。</size></color>";
  if (Story().story_type != StoryType::AfMiniTalk) return question;
  return "<color=#ff1568>\nこのストーリーは後から読み返すことが\nできません\n</color>"
         "\nこのストーリーをスキップしても\nよろしいですか？\n";
}

// A story can't be a favourite if only a campaign makes it readable, or if no list contains it.
bool CanBeFavorite(const StoryToReadInfo& story) {
  const auto& status = *Store().scenario_select_info;
  const int id = story.story_id;
  // The prologue is refused by its script name, whatever its story type.
  if (story.script_name == TutorialUtil::ikusei_prologue) return false;
  switch (story.story_type) {
    case StoryType::Event:
      return !status.EventCampaignIsUnlocked(id) && !status.WelcomeCampaignIsUnlocked(id, true);
    case StoryType::LoginStory:
      return !status.LoginStoryCampaignIsUnlocked(id);
    default:
      return story.story_type != StoryType::AfMiniTalk && story.story_type != StoryType::MissionStory;
  }
}

}  // namespace

void Z8MenuController::Init(const std::string& main_title, const std::string& sub_title) {
  ShowTitles(*LogTitleMain, *LogTitleSub, main_title, sub_title);
  favoriteMarks->Show(Store().scenario_favorites_info->IsActualFavorite(Story().story_type, Story().story_id));
  // The speed goes into a static member, which needs no window. The opacity goes to the window
  // itself and is held back in front of a still picture, where it would bring back the background
  // that was faded out.
  option_win->Init([](float seconds) { Z8ChatController::TextSpeed = seconds; },
                   [](float opacity) {
                     if (!Player().is_still) Player().ChatController->SetClearness(opacity);
                   });
  // Also sets the first look of the favourite button: canUseFavorite starts as false, so it is
  // grey until SetFavoriteUsable allows it.
  SetMovieMode(false);
}

// ---- the menu and its button

void Z8MenuController::ActiveMenu(bool active) {
  menuOpenFlag = active;
  menu_button_group->SetActive(active);
  menu_button->SetSprite(menu_button_spr[active]);
}

void Z8MenuController::FadeMenuButton(bool isShown, double seconds) {
  isButtonShown = isShown;
  // The menu is closed along with the button, and taps are switched at once instead of at the end
  // of the fade.
  CloseButton();
  menu_button->SetTakesTaps(isShown);
  KillTweensOf(*menu_button);
  FadeTo(*menu_button, isShown, seconds);
}

void Z8MenuController::DisableMenuButton() { FadeMenuButton(false, 0.1); }

void Z8MenuController::ShowMenuButton() {
  // Without this test, a call while the button is already shown would close an open menu and
  // restart the fade.
  if (!isButtonShown) FadeMenuButton(true, 0.7);
}

void Z8MenuController::HideMenuButton() {
  CloseButton();
  // Only the position changes. isButtonShown keeps its value, and ShowMenuButton fades the button
  // without moving it back.
  MoveYTo(menu_button->object, -860, 0.7);
}

void Z8MenuController::SetMovieMode(bool isMovieMode) {
  if (isMovieMode) {
    DisableAuto();
    CloseLog();
  }
  // The skip button is left out on purpose, so its look still follows SetSkipUsable alone.
  for (const Ref<Image>& button : {auto_button, logButtonImage, optionButtonImage}) SetUsable(*button, !isMovieMode);
  // Leaving a film doesn't by itself allow the favourite: a story that can't be one stays grey.
  ApplyFavoriteGrayOut(isMovieMode || !canUseFavorite);
}

// ---- automatic reading

void Z8MenuController::SetAuto(bool isAuto) {
  Store().storyIsAuto = isAuto;
  UpdateAutoButton();
  // DisableAuto comes through here too, so it closes the menu even if automatic reading was
  // already off.
  CloseButton();
}

void Z8MenuController::AutoButton() { SetAuto(!Store().storyIsAuto); }
void Z8MenuController::DisableAuto() { SetAuto(false); }

void Z8MenuController::UpdateAutoButton() {
  const bool isAuto = Store().storyIsAuto;
  AutoObj->SetActive(isAuto);
  auto_button->SetSprite(auto_button_spr[isAuto]);
  // Nobody touches the screen during automatic reading, so awake is held for just that time. The
  // cast gives both branches the type void, as emplace returns a reference and reset returns
  // nothing.
  isAuto ? void(awake.emplace()) : awake.reset();
}

// ---- skipping

void Z8MenuController::SetSkipUsable(bool usable) {
  canUseSkip = usable;
  SetUsable(*skipButtonImage, usable);
}

void Z8MenuController::PauseMovie(bool isPause) {
  // The player exists only for some of the time, so without one there is nothing to pause.
  if (Player().endMoviePlayerController) Player().endMoviePlayerController->Pause(isPause);
}

void Z8MenuController::SkipButton() {
  if (!canUseSkip) return;
  DisableAuto();
  // A film stands still while the question is open. Cancelling resumes it, whereas OK leaves it
  // paused and goes on to the skip.
  PauseMovie(true);
  if (Player().SkipWithoutConfirm()) return SkipOKButton();
  Dialog("スキップ確認", SkipQuestion())
      .Button("キャンセル", Dialog::blue, {*this, [this] { PauseMovie(false); }})
      .Button("OK", Dialog::pink, {*this, [this] { SkipOKButton(); }})
      .ClosesWith(1)
      .Show();
}

void Z8MenuController::SkipOKButton() {
  Player().StartSkip();
  // The story may be standing at a wait for a touch; this ends that wait once the skip has been
  // started.
  Player().TouchScreen();
}

// ---- favourites; the server is told about changes when the story ends

void Z8MenuController::SetFavoriteUsable(bool usable) {
  // Both the caller and the kind of story must allow it. The result is kept, so that SetMovieMode
  // can restore the right look after a film.
  canUseFavorite = usable && CanBeFavorite(Story());
  ApplyFavoriteGrayOut(!canUseFavorite);
}

void Z8MenuController::ApplyFavoriteGrayOut(bool isGrayOut) {
  for (const Ref<Image>& image : {favoriteButtonImage, favoriteMarks->marks[0], favoriteMarks->marks[1]})
    SetUsable(*image, !isGrayOut);
}

void Z8MenuController::FavoriteButton() {
  if (!canUseFavorite) return;
  auto& favorites = *Store().scenario_favorites_info;
  // The result is the new state, or empty if the list had no room and nothing was changed. In that
  // case the mark stays as it is and a notice appears.
  const std::optional<bool> isFavorite = favorites.Toggle(Story().story_type, Story().story_id);
  if (!isFavorite) {
    DisableAuto();
    return Dialog::Notice("確認", favorites.noRoomText).Show();
  }
  *isFavorite ? favoriteMarks->Light() : favoriteMarks->Show(false);
}

// ---- windows

void Z8MenuController::OpenGameOptionWin() {
  DisableAuto();
  option_win->Open();
}

Z8Window& Z8MenuController::GetLogWindow() const { return *logWindow; }

void Z8MenuController::SetLogStartPos() {
  // The log asks for this with every new row, so an earlier scroll may still be running and would
  // compete with the new one. Position 0 is the end of the log.
  logScrolling.Kill();
  logScrolling = TweenTo(*logScroll, &ScrollView::VerticalPosition, &ScrollView::SetVerticalPosition, 0, 0.2);
}

void Z8MenuController::OpenLog() {
  DisableAuto();
  SetLogStartPos();
  logWindow->Open();
}

void Z8MenuController::CloseLog() {
  // A voice started from a row would otherwise go on after its window has closed.
  LogBlockController::StopLogVoice();
  logWindow->Close();
  // The action must have been given to SetTutorialAction before the log closes in this tutorial.
  // SetMovieMode closes the log through this method too.
  if (TutorialUtil::NeedKobetsuTutorial(TutorialUtil::KobetsuType::PreMission)) endTutorial();
}

void Z8MenuController::Describe(Description& d) {
  using T = Z8MenuController;
  d.Members<&T::menu_button_group, &T::AutoObj, &T::menu_button, &T::auto_button, &T::logButtonImage,
            &T::skipButtonImage, &T::optionButtonImage, &T::favoriteButtonImage, &T::menu_button_spr,
            &T::auto_button_spr, &T::favoriteMarks, &T::logWindow, &T::logScroll, &T::logParent, &T::LogTitleMain,
            &T::LogTitleSub, &T::option_win>();
  d.Members<&T::MenuButton, &T::AutoButton, &T::SkipButton, &T::FavoriteButton, &T::OpenGameOptionWin, &T::OpenLog,
            &T::CloseLog>();
}

}  // namespace story
