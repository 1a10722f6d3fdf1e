/*
 * Fills the cells of the lists from which the player picks a background, music or a special
 * illustration, and opens the windows that go with them. Init gives a cell its actions by their
 * position: 0 chooses, 1 describes and 2 plays a sample, as far as the cell has them.
 * ContentSetInfo then gives it the item that it stands for. The music list also remembers in
 * playing which sample is on, so that its cells show the right button.
 */
#include "home/partner_select/choice_lists.h"

#include "data/data_manager.h"
#include "data/items/background_table.h"
#include "data/items/bgm_table.h"
#include "data/items/owned_ids.h"
#include "engine/widgets/toggle.h"
#include "framework/controls/z8_button.h"
#include "framework/windows/passing_window.h"
#include "framework/windows/z8_window.h"
#include "resources/audio_manager.h"
#include "resources/show_sprite.h"
#include "util/names.h"

using namespace Manager;

static const KnownComponent<BackgroundListContentLoopVertical> knownBackgrounds;
static const KnownComponent<BgmListContentLoopVertical> knownMusic;
static const KnownComponent<SpecialIllustListContentLoopVertical> knownIllustrations;

static std::string IconOf(BackgroundId id) { return fmt::format("{}{}", Util::bg_icon, int(id)); }

// ---- backgrounds

bool BackgroundListContent::CanBeChosen() const {
  return Store().background_info->HasBackground(Info()) || recommend->IsActiveSelf();
}

void BackgroundListContent::Init(const FuncList& func) {
  const auto choose = Calls(func, 0), describe = Calls(func, 1);
  // Decides at the time of the click, since the cell may stand for another item by then.
  button->OnClick.Add(*this, [=, this] { CanBeChosen() ? choose() : describe(); });
  button->OnLongClick.Add(describe);
}

void BackgroundListContent::SetItemInfo() {
  shadow->SetActive(!CanBeChosen());
  ShowSprite(*back_img, IconOf(Info()));
}

void BackgroundListContent::Describe(Description& d) {
  using T = BackgroundListContent;
  d.Members<&T::button, &T::frame, &T::back_img, &T::shadow, &T::recommend>();
}

void BackgroundListContentLoopVertical::ContentSetInfo(BackgroundListContent& cell, const BackgroundId& id) {
  // Must come before the base call: SetItemInfo reads this marker through CanBeChosen to decide on
  // the shadow.
  cell.recommend->SetActive(id == RecommendId);
  ChoiceList::ContentSetInfo(cell, id);
}

// ---- music

void BgmListContent::Init(const FuncList& func) {
  const auto choose = Calls(func, 0), describe = Calls(func, 1), play = Calls(func, 2);
  button->OnClick.Add(*this, [=, this] {
    // Music that the player doesn't own can be described and, with the play button, sampled, but
    // not chosen. While music is fading, choosing and sampling have no effect.
    if (!Store().bgm_info->HasBgm(Info())) return describe();
    if (!AudioManager::Instance()->IsBgmFading()) choose();
  });
  button->OnLongClick.Add(describe);
  playButton->OnClick.Add(*this, [=] {
    if (!AudioManager::Instance()->IsBgmFading()) play();
  });
}

void BgmListContent::SetItemInfo() {
  const BgmTable::Info& row = Store().bgm_table->GetInfo(Info(), true);
  shadow->SetActive(!Store().bgm_info->HasBgm(Info()));
  bgmNameText->SetText(row.bgm_name);
  ShowSprite(*icon, row.image_name);
}

void BgmListContent::SetPlayButton(BgmId playingId) {
  // The second image, at index 1, is for the cell whose sample is playing.
  playButton->TargetImage()->SetSprite(playImages[playingId == Info()]);
}

void BgmListContent::Describe(Description& d) {
  using T = BgmListContent;
  d.Members<&T::button, &T::playButton, &T::frame, &T::icon, &T::bgmNameText, &T::shadow, &T::playImages>();
}

void BgmListContentLoopVertical::SetPlayBgmId(BgmId id) {
  // Kept for cells that are filled later, whose button ContentSetInfo sets from it.
  playing = id;
  for (const Ref<BgmListContent>& cell : contentClones) cell->SetPlayButton(playing);
}

void BgmListContentLoopVertical::PlayChosen() {
  if (!IsTrialOn()) return playChosen();
  // The empty id unmarks the sample in the cells. It also keeps a sample that is still waiting for
  // a fade from starting, as ToggleTrial compares the ids before it plays.
  SetPlayBgmId({});
  AudioManager::Instance()->StopBgmDemo(AudioManager::bgm_fade_time, playChosen);
}

void BgmListContentLoopVertical::ToggleTrial(BgmId id) {
  // A second click on the same sample ends it and brings back the chosen music.
  if (id == playing) return PlayChosen();
  SetPlayBgmId(id);
  AudioManager& audio = *AudioManager::Instance();
  const auto play = [this, id] {  // the player may stop the sample while the previous music is still fading out
    if (playing == id) AudioManager::Instance()->PlayBgmDemo(id, 9, 0.5f);
  };
  // If sample 5 is playing and 8 is clicked, 8 is marked at once, 5 fades out, and only then does
  // 8 start. With no sample playing, there is nothing to wait for.
  audio.IsPlayingDemo() ? audio.StopBgmDemo(AudioManager::bgm_fade_time, {*this, play}) : play();
}

void BgmListContentLoopVertical::ContentSetInfo(BgmListContent& cell, const BgmId& id) {
  ChoiceList::ContentSetInfo(cell, id);
  // Must come after the base call, as the button compares playing with the cell's new id.
  cell.SetPlayButton(playing);
}

// ---- special illustrations

void SpecialIllustListContent::Init(const FuncList& actions) { button->OnClick.Add(Calls(actions, 0)); }

void SpecialIllustListContent::SetItemInfo() {
  ShowSprite(*cardIcon, fmt::format("{}{}", Util::special_illust_icon, int(Info())));
}

void SpecialIllustListContent::Describe(Description& d) {
  using T = SpecialIllustListContent;
  d.Members<&T::button, &T::frame, &T::cardIcon>();
}

// ---- windows

void DescriptionWindow::OpenWindow(BackgroundId backgroundId) {
  const BackgroundTable::Info& row = Store().background_table->GetInfo(backgroundId);
  Open(IconOf(backgroundId), row.background_name, row.description);
}

void DescriptionWindow::OpenWindow(BgmId bgmId) {
  const BgmTable::Info& row = Store().bgm_table->GetInfo(bgmId, true);
  Open(row.image_name, row.bgm_name, row.description);
}

void DescriptionWindow::Open(const std::string& picture, const std::string& name, const std::string& description) {
  ShowSprite(*image, picture);
  nameText->SetText(name);
  descriptionText->SetText(description);
  window->Open();
}

// The object is destroyed along with the window, so another opening needs a new one.
void DescriptionWindow::CloseWindow() { CloseAndDestroy(*window, object); }

void DescriptionWindow::Describe(Description& d) {
  using T = DescriptionWindow;
  d.Members<&T::window, &T::image, &T::nameText, &T::descriptionText, &T::CloseWindow>();
}

void SpecialIllustAlertWindow::Open(Callback<bool> onClose) {
  closeCallback = std::move(onClose);
  window->Open();
}

void SpecialIllustAlertWindow::Close() {
  // The checkbox is read before its window is destroyed. Open must have set the callback by now.
  closeCallback(checkButton->IsChecked());
  CloseAndDestroy(*window, object);
}

void SpecialIllustAlertWindow::Describe(Description& d) {
  using T = SpecialIllustAlertWindow;
  d.Members<&T::window, &T::checkButton, &T::Close>();
}
