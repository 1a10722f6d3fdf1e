/*
 * Runs the phonograph's screen: loads a card's model in front of a background, plays the selected
 * line on a touch, and opens the windows that change the card, the voice or the background. Init
 * copies the saved profile into working values, and Open starts ShowCard, the task that loads,
 * reveals the screen and places the model. A change of card restarts this task, and closing stops
 * it. The selected voice lives in the shared phonographData, where the voice window writes it.
 * Changed favourites gather in voiceDic and are sent once that window is done.
 */
#include "room/phonograph/phonograph_controller.h"

#include "data/data_manager.h"
#include "data/filters/library_shibori_info.h"
#include "data/items/background_table.h"
#include "data/player/player_main_info.h"
#include "data/player/story_texts.h"
#include "data/player/tutorial_util.h"
#include "engine/templates/templates.h"
#include "engine/widgets/canvas_group.h"
#include "engine/widgets/slider.h"
#include "framework/controls/view_switch.h"
#include "framework/pictures.h"
#include "framework/windows/dialog.h"
#include "net/api_manager.h"
#include "net/magical_house_api.h"
#include "net/profile_api.h"
#include "resources/error_manager.h"
#include "resources/help.h"
#include "resources/models/chara_model_controller.h"
#include "resources/models/layered2d_position.h"
#include "resources/models/model_zoom.h"
#include "resources/resource_manager.h"
#include "resources/scene_manager.h"
#include "resources/show_sprite.h"
#include "room/magicalhouse/layered2d_controller.h"
#include "room/phonograph/chara_select_win.h"
#include "room/phonograph/phonograph_rules.h"
#include "room/phonograph/select_voice_win.h"
#include "shell/backgrounds/back_select_window.h"
#include "tutorial/guides.h"
#include "tutorial/mini_tutorial_controller.h"
#include "tutorial/text_tutorial_controller.h"
#include "util/platform/screen.h"
#include "util/storage/settings.h"

using namespace Manager;
using namespace Phonograph;
using Util::PPKeys::PhonographCharaSizeDict;
using View = ViewSwitch::View;

static const BuiltInPictures pictures("phonograph");

constexpr double viewFade = 0.3, screenFade = 0.1;

// Returns a reference into the shared store, so assigning to the result changes the selection for
// the voice window too.
static PhonographId& SelectedVoice() { return Store().phonographData->selectPhonographId; }
static bool NeedsGuide() { return TutorialUtil::NeedKobetsuTutorial(TutorialUtil::KobetsuType::phonograph); }

// ---- opening and closing

void PhonographController::Init(Callback<> callback) {
  closeCallback = std::move(callback);
  // A copy, which the voice window edits. SendFavorites later finds the changes by comparing it
  // with the stored dictionary.
  voiceDic = Store().phonographVoiceInfo->Getdic();
  selectBackgroundId = Store().main_info->phonograph_background_id;
  selectCharaRowId = Store().main_info->phonograph_card_row_id;
  SelectedVoice() = Store().main_info->phonograph_voice_id;
  // The speech bubble fades out on the way into the Zoom view, and comes back in the other views.
  views->changed.Add(*this, [this](View view, double) { ShowFukidashi(view != View::Zoom); });
  // ShowCard takes the inactive object as the sign that the screen is being opened, and activates
  // it when the background is ready.
  object.SetActive(false);
  // On the first visit, or if the saved row has no card, starts with an automatic card and its
  // default line. The size stored for an earlier character isn't used then.
  if (NeedsGuide() || CardOfRow(selectCharaRowId).id == CardId{}) {
    Store().phonographData->SetIsResize(false);
    selectCharaRowId = AutomaticRow();
    SelectedVoice() = PhonographId::none;
  }
  Open();
}

std::string PhonographController::BackgroundName() const {
  // Without a chosen background there is no table row to read, so a fixed picture is used, which
  // has no variant for the time of day.
  if (selectBackgroundId == BackgroundId{}) return "phonograph_bg_1";
  return Store().background_table->GetInfo(selectBackgroundId).image_name + std::string(Util::GetBGTimeString());
}

void PhonographController::Open() {
  // The card window sorts its list through this same shared object, so the view must be set before
  // the player can open that window.
  Store().library_shibori_info->SetView(LibraryViewMode::phonograph);
  // Reads the flag and sets it to true again, so that only the opening right after it was cleared
  // starts at size 0. Later openings load the stored size.
  const bool restoresSize = std::exchange(Store().phonographData->isResize, true);
  loading = StartTask(ShowCard(restoresSize ? Util::LoadFloat(PhonographCharaSizeDict, 0) : 0));
}

// Shows the card of selectCharaRowId, both when the screen opens and when the card changes. The
// tap area is off from the first step to the last, so a touch can't start a line while the model
// is missing or not yet placed.
Task<> PhonographController::ShowCard(float size) {
  // A copy, so that the values stay the same while the task waits below.
  const CharacterCardTable::Info card = CardOfRow(selectCharaRowId);
  charaTapAreaObj->SetActive(false);
  if (!card.model_name.empty()) co_await ResourceManager::Instance()->LoadObjectbyListAsync({card.model_name});
  // This part runs only on opening. The background is loaded before the object becomes active, so
  // that the fade doesn't reveal an empty picture.
  if (!object.IsActiveSelf()) {
    co_await ShowCurrentSprite(backgroundImage, [this] { return BackgroundName(); });
    backgroundImage->SetNativeSize();
    object.SetActive(true);
    FadeTo(*winCanvasGroup, 1, screenFade);
    SceneManager::Instance()->FadeCurtainOut();
    if (NeedsGuide()) StartGuide();
  }
  presenter->ResetLayered2D();
  // A row without a card leaves just the background, and the tap area stays off.
  if (card.model_name.empty()) co_return;
  model = presenter->InitLayered2D(card.chara_id, card.model_name, presenter->Stage(), false);
  // The free height is measured with the slider and the old offset at 0, because the former
  // character's values would distort the result. The second ResizeChara then applies the measured
  // headroom together with the wanted size. ResizeChara reads both values itself, so it has to
  // follow each change.
  headroom = 0;
  resizeSlider->SetQuietly(0);
  ResizeChara();
  headroom = co_await Layered2dPositionController::HeadroomBelow(Util::IfTall(614, 524), model);
  resizeSlider->SetQuietly(size);
  ResizeChara();
  Layered2dPositionController::PlaceTapAreas(*headTap, handTap, bodyTap, card.chara_id,
                                             card.model_name.contains("adult"));
  presenter->PlayLayered2D(Layered2DType::Show, false);
  PlayVoiceAndAnimation();
  ShowFukidashi(true);
  // LineOf gives adult cards their default line whatever is selected, so the voice button is
  // masked for them.
  selectVoiceMaskObj->SetActive(card.adult_flag);
  charaTapAreaObj->SetActive(true);
}

void PhonographController::Close(Callback<> action) {
  // While the screen is fading out, a further call does nothing, and its action is dropped.
  if (!closing.IsRunning()) closing = StartTask(FadeAway(std::move(action)));
}

Task<> PhonographController::FadeAway(Callback<> action) {
  // Stops the loading first. Otherwise ShowCard could go on after its wait and place a model on a
  // screen that is being cleared.
  loading.Stop();
  co_await FadeTo(*winCanvasGroup, 0, screenFade);
  // The views and the model are reset only now that nothing can be seen. The inactive object also
  // makes the next ShowCard run its opening part again.
  object.SetActive(false);
  views->Reset();
  presenter->StopSerifuSeq();
  presenter->ResetLayered2D();
  Util::SaveFloat(PhonographCharaSizeDict, resizeSlider->Value());
  // Both callbacks come last, when the size is saved and the stage is empty.
  closeCallback();
  action();
}

void PhonographController::OnHomeButton() {
  // This way out doesn't pass through FadeAway, so the size has to be saved here as well.
  Util::SaveFloat(PhonographCharaSizeDict, resizeSlider->Value());
  ErrorManager::GoHomeAnew();
}

void PhonographController::OnHelpButton() { Util::OpenHelpWindow(Util::HelpType::Phonograph); }

// ---- the model

void PhonographController::ResizeChara() {
  // The slider can move while no model is there, for example before the first one has loaded.
  if (!model) return;
  const auto& card = CardOfRow(selectCharaRowId);
  Layered2dPositionController::ZoomModel(*model, *charaTapAreaObj, card.chara_id, card.adult_flag,
                                         resizeSlider->Value(),
                                         {.layout = Layered2dPositionController::PhonographName, .headroom = headroom});
}

void PhonographController::PlayVoiceAndAnimation() {
  // The line is looked up for each playback, so a newly selected voice is heard without any
  // further step. An empty file name means that there is nothing to play.
  const Line line = LineOf(CardOfRow(selectCharaRowId), SelectedVoice());
  if (!line.file.empty()) presenter->PlayVoiceAndAnimation(line.file, line.text, {}, Layered2DType::Phonograph);
}

void PhonographController::ShowBackground(const std::string& name) {
  // The size is set from the callback because it comes from the new picture, which has to be in
  // place first.
  ShowSprite(*backgroundImage, name, {*this, [this] { backgroundImage->SetNativeSize(); }});
}

// ---- choosing the character, the voice and the background

void PhonographController::OnSelectCharaButton() {
  const auto select = [this](bool isChangeChara, int rowId) { SelectCharaCallBack(isChangeChara, rowId); };
  Instantiate<PhonographCharaSelectWin>(winParent.Get()).Init({*this, select});
}

void PhonographController::SelectCharaCallBack(bool isChangeChara, int rowId) {
  // Choosing the saved card again only repeats its line. If no model is there, the card is loaded
  // all the same.
  if (!isChangeChara && model) return PlayVoiceAndAnimation();
  selectCharaRowId = rowId;
  // The card window has saved the new card without a voice, so the selection here has to match.
  SelectedVoice() = PhonographId::none;
  // A load that is still running must end first, or two tasks would both place a model on the
  // stage.
  loading.Stop();
  loading = StartTask(ShowCard(0));
}

void PhonographController::OnSelectVoiceButton() {
  const auto& card = CardOfRow(selectCharaRowId);
  if (card.adult_flag)
    return Dialog::Alert(
               "確認",
               "\n" + card.name + "\n\n再生できるボイスは\n<color=#ff1568>デフォルトボイスのみ</color>となります。\n")
        .BlueTitle()
        .Show();
  Instantiate<PhonographSelectVoiceWin>(winParent.Get())
      .Init(card.chara_id, voiceDic, {*this, [this](Callback<> closeWindow) { SelectVoiceCallBack(closeWindow); }});
}

void PhonographController::SelectVoiceCallBack(Callback<> closeWindow) {
  // Favourites go first and the voice second, so that the two requests follow one another. If no
  // favourite has changed, SendFavorites never calls its argument, and the second step has to be
  // started here.
  if (!SendFavorites({*this, [this, closeWindow] { SaveVoice(closeWindow); }})) SaveVoice(closeWindow);
}

bool PhonographController::SendFavorites(Callback<> then) const {
  // The store's dictionary stands for what the server knows, and voiceDic for what the player
  // wants. heldEdits calls this method as well, with an empty callback, so nothing here may depend
  // on an open voice window.
  const auto [added, deleted] = FavoriteChanges(Store().phonographVoiceInfo->Getdic(), voiceDic);
  if (added.empty() && deleted.empty()) return false;
  ApiManager::Instance()->Post(phonographFavorites(added, deleted), std::move(then));
  return true;
}

void PhonographController::SaveVoice(Callback<> closeWindow) {
  // Captures closeWindow by value, because the request's callback can run after this method has
  // returned.
  const Callback<> finish{*this, [this, closeWindow] {
                            closeWindow();
                            PlayVoiceAndAnimation();
                          }};
  const PlayerMainInfo& player = *Store().main_info;
  // If the profile already holds this voice, the window closes and the line plays without a
  // request.
  if (player.phonograph_voice_id == SelectedVoice()) return finish();
  ApiManager::Instance()->Post(ProfileUpdateApi(player.phonograph_background_id, selectCharaRowId, SelectedVoice()),
                               finish);
}

void PhonographController::OnSelectBackgroundButton() {
  // The window reads and changes selectBackgroundId through these functions, and the picture
  // itself changes when closeCallback brings a name.
  Instantiate<BackSelectWindow>(winParent.Get())
      .PhonographInit({.getBgId = [this] { return selectBackgroundId; },
                       .setBgId = {*this, [this](BackgroundId id) { selectBackgroundId = id; }},
                       .closeCallback = {*this, [this](std::string name) { ShowBackground(name); }}});
}

// ---- hiding the controls

void PhonographController::ShowFukidashi(bool isShown) {
  // Ends a fade that is still running, as two fades in opposite directions would both set the
  // bubble's opacity.
  KillTweensOf(presenter->Speech());
  FadeTo(presenter->Speech(), isShown ? 1 : 0, viewFade);
  // The bubble reacts to taps only in the Bare view. A tap shows the close button, and each call
  // here hides that button again.
  fukidashiButton->SetActive(isShown && views->Current() == View::Bare);
  fukidashiCloseButton->SetActive(false);
}

void PhonographController::OnExpandButton() { views->Show(View::Zoom, viewFade); }

void PhonographController::OnUiOffButton() {
  views->HideControls("\n\n吹き出しタップで×ボタンが表示されます\n×ボタンをタップすると吹き出しを\n消すことができます");
}

void PhonographController::OnCharaTapButton() {
  // In the Zoom view a touch also brings the controls back. The change of view then shows the
  // bubble through the handler set in Init.
  if (views->Current() == View::Zoom) views->Show(View::Controls, viewFade);
  PlayVoiceAndAnimation();
}

// ---- the tutorial on the first visit

void PhonographController::StartGuide() {
  // The last step has no text. It only starts StartTextGuide, whose own last step calls EndGuide.
  Store().InitTutorialController(
      youngerGuide,
      {{.serifu = "ここからは、我が案内しよう。", .mini_pos = {-240, -450}},
       {.serifu = "これは「蓄声機」という魔道具じゃ。"},
       {.serifu = "そなたのいた世界には、昔の音や絵を\nとっておける道具があるそうじゃな。"},
       {.serifu = "その話を聞いたテオが、思いつきで\n同じ力の道具を作ってしもうたのじゃ。"},
       {.serifu = "そなたがここへ来てから、\n本当にいろいろなことがあったのう。"},
       {.serifu = "思い出したくなったら、\nいつでもここで蓄声機を使うとよい。"},
       {.end_auto_next_pass = true, .mini_chara_move_callback = {*this, [this] { StartTextGuide(); }}}},
      &object);
}

void PhonographController::StartTextGuide() {
  // Only the heights come from the buttons, so the texts and pointers follow a button that is
  // moved up or down. The horizontal positions are fixed.
  const auto y = [](const Ref<Object>& button) { return button->AnchoredPosition().y; };
  const float chara = y(selectCharaButton), voice = y(selectVoiceButton), background = y(selectBackgroundButton);
  Store().InitTutorialController(
      std::vector<TextTutorialStep>{
          {.text = {"キャラクターと衣装を選択", "再生するボイスを選択", "背景を選択",
                    "キャラクター、ボイス、背景を選択後、\nキャラクタータップでボイス再生"},
           .text_pos = {{-35, chara}, {-62, voice}, {-133, background}, {25, -10}},
           .point_pos = {{-240, chara}, {-240, voice}, {-240, background}},
           .point_rotation = {0, 0, 0},
           .highlight_images = {selectCharaButton, selectVoiceButton, selectBackgroundButton}},
          {.return_all_images = true, .close_end = true, .click_callback = {*this, [this] { EndGuide(); }}}},
      &object);
}

void PhonographController::EndGuide() {
  // Saves the card that Init has picked, so that the next visit finds one in the profile. The
  // tutorial is marked as done in the request's callback and not before, and the help opens after
  // that.
  ApiManager::Instance()->Post(ProfileUpdateApi(selectBackgroundId, selectCharaRowId, SelectedVoice()),
                               {*this, [this] {
                                  TutorialUtil::EndKobetsuTutorial(TutorialUtil::KobetsuType::phonograph);
                                  OnHelpButton();
                                }});
}

void PhonographController::Describe(Description& d) {
  using T = PhonographController;
  d.Members<&T::presenter, &T::backgroundImage, &T::resizeSlider, &T::winCanvasGroup, &T::views, &T::winParent,
            &T::charaTapAreaObj, &T::headTap, &T::handTap, &T::bodyTap, &T::fukidashiButton, &T::fukidashiCloseButton,
            &T::selectCharaButton, &T::selectVoiceButton, &T::selectBackgroundButton, &T::selectVoiceMaskObj>();
  d.Members<&T::ResizeChara, &T::OnSelectCharaButton, &T::OnSelectVoiceButton, &T::OnSelectBackgroundButton,
            &T::OnExpandButton, &T::OnUiOffButton, &T::OnCharaTapButton, &T::OnFukidashiButton, &T::FukidashiFadeOut,
            &T::OnCloseButton, &T::OnHomeButton, &T::OnHelpButton>();
}
