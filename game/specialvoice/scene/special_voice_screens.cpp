/*
 * Drives the controls around a special voice: a play screen with menu and favourite mark, a window
 * for volume and text settings, and a standby screen with tap areas and zoom. The play screen
 * derives what is visible from isPlaying and isViewOff, so ShowView must run after either changes.
 * Its Initialize comes before use, as it stores the way back and hands the chat controller to the
 * option window. That window passes text speed and opacity on to the controller.
 */
#include "specialvoice/scene/special_voice_screens.h"

#include "engine/draw/image.h"
#include "engine/text/text.h"
#include "engine/widgets/slider.h"
#include "framework/controls/view_switch.h"
#include "framework/windows/z8_window.h"
#include "resources/audio_manager.h"
#include "resources/models/model_zoom.h"
#include "specialvoice/scene/special_voice_chat.h"
#include "specialvoice/scene/special_voice_log_window.h"
#include "specialvoice/select/special_voice_select_window.h"
#include "story/options/game_option_win.h"
#include "story/reader/favorite_marks.h"
#include "util/storage/pp_keys.h"
#include "util/storage/settings.h"

using namespace Manager;

static const KnownComponent<SpecialVoiceOptionWindow> knownOptions;
static const KnownComponent<SpecialVoicePlayScreen> knownPlay;
static const KnownComponent<SpecialVoiceStandbyScreen> knownStandby;

// ---- options; the text speeds are those of stories, without the slowest one

constexpr SettingSliders::Keys keys{.volumes = VolumeType::General,
                                    .speed = Util::PPKeys::SPECIALVOICE_TEXT_SPEED,
                                    .clearness = Util::PPKeys::SPECIALVOICE_TEXT_BG_CLEAR,
                                    .unsetSpeed = 1,
                                    .firstSpeed = 1};

// The controller is stored before ReportTextSettings, which writes through it. That last call
// gives the chat the loaded settings even if the player never opens the window.
void SpecialVoiceOptionWindow::Init(SpecialVoiceChatController& controller) {
  chat = controller;
  sliders->Load(keys);
  ReportTextSettings();
}

void SpecialVoiceOptionWindow::Open() {
  sliders->ShowWholeExample();
  // Taken at each opening, so cancelling returns to the values of this visit, including those
  // confirmed earlier, and not to the defaults.
  first = sliders->Current();
  this_win->Open();
}

void SpecialVoiceOptionWindow::ReportTextSettings() {
  chat->textSpeed = GameOptionWin::text_speed[sliders->SpeedIndex()];
  chat->SetClearness(sliders->Current()[SettingSliders::clearness] / SettingSliders::percent);
}

void SpecialVoiceOptionWindow::OnConfirmButton() {
  keys.SaveTextSettings(sliders->Current());
  Util::Save();
  this_win->Close();
}

void SpecialVoiceOptionWindow::OnCancelButton() {
  sliders->Set(first);
  this_win->Close();
}

// Changes the sliders but saves nothing and leaves the window open, so the player can still
// confirm the defaults or cancel back to the values in `first`.
void SpecialVoiceOptionWindow::OnDefaultButton() {
  sliders->Set(SettingSliders::Defaults());
  sliders->PlaySample();
}

void SpecialVoiceOptionWindow::Describe(Description& d) {
  using T = SpecialVoiceOptionWindow;
  d.Members<&T::this_win, &T::sliders, &T::ReportTextSettings, &T::OnConfirmButton, &T::OnCancelButton,
            &T::OnDefaultButton>();
}

// ---- while the voice plays

using Play = SpecialVoicePlayScreen;

void Play::Initialize(SpecialVoiceChatController& chat, bool isFavorite, Callback<> onBack) {
  backButtonAction = std::move(onBack);
  IsAddFavorite = isFavorite;
  favorite_marks->Show(isFavorite);
  optionWin->Init(chat);
  BlinkTapImage();
}

void Play::BlinkTapImage() {
  Image& image = *tapScreenImg->Get<Image>();
  image.SetAlpha(0.15f);
  // Swings between 0.15 and 0.9 without end. It is started once, in Initialize; later, ShowView
  // merely switches the image on and off.
  FadeTo(image, 0.9f, 1).SetLoops(-1, Loop::BackAndForth);
}

void Play::Open() {
  ActiveMenu(false);
  isViewOff = false;
  object.SetActive(true);
  ShowView();
}

void Play::SetPlaying(bool playing) {
  isPlaying = playing;
  ShowView();
}

// Shows the area for taps, which also brings hidden controls back.
void Play::ShowView() {
  // Playing with controls shown gives chat and menu; playing with them hidden leaves just the tap
  // area. Once the voice is over, the tap area and its image are on, and the menu too unless the
  // controls are hidden.
  tapScreen->SetActive(!isPlaying || isViewOff);
  tapScreenImg->SetActive(!isPlaying);
  chatWindow->SetActive(isPlaying && !isViewOff);
  menuObject->SetActive(!isViewOff);
}

// With hidden controls, a tap only brings them back, even after the voice has ended; the next one
// leaves. While the voice plays with its controls shown, the tap area is off, so a stray tap can't
// end the scene.
void Play::OnTapScreen() {
  if (!isViewOff) {
    AudioManager::Instance()->PlaySe(CommonSE::cancel);
    return OnBack();
  }
  isViewOff = false;
  ShowView();
}

void Play::OnBack() {
  ActiveMenu(false);
  backButtonAction();
}

void Play::MenuViewOff() {
  ActiveMenu(false);
  isViewOff = true;
  ShowView();
}

// Keeps flag, buttons and sprite in step. The bool serves as index: false picks sprite 0, for a
// closed menu, and true picks sprite 1.
void Play::ActiveMenu(bool active) {
  menuOpenFlag = active;
  menu_button_group->SetActive(active);
  backButton->SetActive(active);
  menu_button->SetSprite(menu_button_spr[active]);
}

// The server is told when the player leaves the scene.
void Play::OnFavoriteButton() {
  IsAddFavorite = !IsAddFavorite;
  IsAddFavorite ? favorite_marks->Light() : favorite_marks->Show(false);
}

void Play::OnOpenGameOptionWin() {
  optionWin->Open();
  ActiveMenu(false);
}

void Play::OnOpenLog() {
  logWindow->OpenLog();
  ActiveMenu(false);
}

void Play::Describe(Description& d) {
  using T = Play;
  // logWindow isn't listed and nothing here assigns it, so the owner must set it before the log
  // can be opened.
  d.Members<&T::menu_button_group, &T::backButton, &T::menuObject, &T::chatWindow, &T::tapScreen, &T::tapScreenImg,
            &T::menu_button, &T::menu_button_spr, &T::favorite_marks, &T::optionWin>();
  d.Members<&T::OnMenuButton, &T::OnFavoriteButton, &T::OnOpenGameOptionWin, &T::OnOpenLog, &T::MenuViewOff,
            &T::OnTapScreen, &T::OnBack>();
}

// ---- before and after

using Standby = SpecialVoiceStandbyScreen;

void Standby::Initialize(const std::string& title) { voiceTitle->SetText(title); }

void Standby::AdjustCharacterTapArea(CharaId chara, bool isAdult) {
  Layered2dPositionController::PlaceTapAreas(*head_tap, hand_tap, body_tap, chara, isAdult);
}

void Standby::ShowExpandSlider() { views->Show(ViewSwitch::View::Zoom, ViewSwitch::zoomFade); }

void Standby::OnUnShowExpandSlider() {
  // The check keeps a late call from replacing a view other than the zoom slider.
  if (views->Current() == ViewSwitch::View::Zoom) views->Show(ViewSwitch::View::Controls, ViewSwitch::zoomFade);
}

void Standby::OnOpenVoiceSetting() { selectWindow->Open(); }

void Standby::Describe(Description& d) {
  using T = Standby;
  d.Members<&T::expandSlider, &T::charaTapArea, &T::views, &T::layered2dExpandBtn, &T::head_tap, &T::hand_tap,
            &T::body_tap, &T::voiceTitle>();
  d.Members<&T::OnTalk, &T::OnBack, &T::ShowExpandSlider, &T::OnUnShowExpandSlider, &T::OnOpenVoiceSetting>();
}
