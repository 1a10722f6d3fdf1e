/*
 * Runs the options window of the story reader: it loads the settings, passes changes on at once
 * and saves or reverts them when the window closes. Init must come first, since it sets the
 * callbacks that ReportTextSettings calls. After that, first and firstAutoSelect hold the state to
 * which Cancel returns, while the sliders and currentAutoSelect hold what is being edited. Which
 * stored keys are used depends on the story that is playing.
 */
#include "story/options/game_option_win.h"

#include "data/stories/story_to_read_info.h"
#include "framework/controls/z8_tab_button.h"
#include "framework/typing.h"
#include "framework/windows/z8_window.h"
#include "resources/audio_manager.h"
#include "story/reader/z8_story_scene_controller.h"
#include "util/storage/pp_keys.h"
#include "util/storage/settings.h"

using namespace Manager;
using namespace Util::PPKeys;

static const KnownComponent<GameOptionWin> knownGameOptionWin;

// Loading and saving both go through here, so the values return to the set of keys they came from
// as long as the type of story stays the same.
static SettingSliders::Keys CurrentKeys() {
  const VolumeType volumes = GameOptionWin::CurrentVolumeType();
  if (GameOptionWin::IsStorySetting()) return {volumes, STORY_TEXT_SPEED_STORY, STORY_TEXT_BG_CLEAR_STORY};
  return {volumes, STORY_TEXT_SPEED, STORY_TEXT_BG_CLEAR};
}

bool GameOptionWin::IsStorySetting() {
  const auto& player = story::Z8StorySceneController::Instance();
  // Without a running player this is true, so the text settings of stories apply.
  // CurrentVolumeType checks the player separately and then gives General: outside a story, story
  // text keys go together with general volumes.
  return !player || player->Type() != StoryType::MissionStory;
}

VolumeType GameOptionWin::CurrentVolumeType() {
  return story::Z8StorySceneController::Instance() && IsStorySetting() ? VolumeType::Story : VolumeType::General;
}

Task<> GameOptionWin::StartTextSpeed(Ref<Text> text_box, int num) {
  text_box->SetText(std::string(exampleText));
  co_await TypeLetters(text_box, [num] { return text_speed[num]; });
}

void GameOptionWin::Init(Callback<float> textSpeedChanged, Callback<float> clearnessChanged) {
  text_speed_change_callback = std::move(textSpeedChanged);
  chat_bg_clear_callback = std::move(clearnessChanged);
  // The sliders must be loaded before their volumes are applied and before Current() is taken as
  // the state to return to.
  sliders->Load(CurrentKeys());
  sliders->ApplyVolumes();
  first = sliders->Current();
  ReportTextSettings();
  firstAutoSelect = StoryAutoSelectSetting(Util::LoadInt(STORY_AUTO_SELECT, 1));
  OnAutoSelectButton(firstAutoSelect);
}

void GameOptionWin::Open() {
  this_win->Open();
  sliders->ShowWholeExample();
  // Taken anew at each opening, so Cancel undoes only the changes made since then.
  first = sliders->Current();
}

void GameOptionWin::ReportTextSettings() {
  text_speed_change_callback(text_speed[sliders->SpeedIndex()]);
  chat_bg_clear_callback(sliders->Current()[SettingSliders::clearness] / SettingSliders::percent);
}

void GameOptionWin::OnAutoSelectButton(StoryAutoSelectSetting value) {
  currentAutoSelect = value;
  // Either button may be absent from the scene. The choice itself is kept in currentAutoSelect and
  // doesn't depend on them.
  if (z8TabButtonAutoSelectManual) z8TabButtonAutoSelectManual->SetTab(value == StoryAutoSelectSetting::manual);
  if (z8TabButtonAutoSelectRandom) z8TabButtonAutoSelectRandom->SetTab(value == StoryAutoSelectSetting::random);
}

void GameOptionWin::OnConfirmButton() {
  CurrentKeys().SaveTextSettings(sliders->Current());
  Util::SaveInt(STORY_AUTO_SELECT, int(currentAutoSelect));
  // The confirmed choice becomes the one that a later Cancel restores. Open doesn't refresh it,
  // unlike the slider values.
  firstAutoSelect = currentAutoSelect;
  Util::Save();
  Close();
}

void GameOptionWin::OnCancelButton() {
  sliders->Set(first);
  OnAutoSelectButton(firstAutoSelect);
  Close();
}

// Changes only what is being edited. Nothing is saved until Confirm, and Cancel still brings back
// the former values.
void GameOptionWin::OnDefaultButton() {
  sliders->Set(SettingSliders::Defaults());
  OnAutoSelectButton(StoryAutoSelectSetting::random);
  sliders->PlaySample();
}

void GameOptionWin::Close() {
  this_win->Close();
  onClose();
}

void GameOptionWin::Describe(Description& d) {
  using T = GameOptionWin;
  d.Members<&T::this_win, &T::sliders, &T::ReportTextSettings, &T::OnManualButton, &T::OnRandomButton,
            &T::OnConfirmButton, &T::OnCancelButton, &T::OnDefaultButton>();
  d.OptionalMembers<&T::z8TabButtonAutoSelectManual, &T::z8TabButtonAutoSelectRandom>();
}
