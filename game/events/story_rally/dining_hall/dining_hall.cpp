/*
 * Runs the hall as a chain of awaited steps: StartAsync loads the pictures and sounds before the
 * curtain opens, and OnCallButton starts Receive, which takes one guest from the choice through
 * the greeting and the dish to the farewell. These steps share one model, one chat and one dish
 * image, so each has to silence or reset what the step before left behind. The work kept in
 * `visit` blocks a second visit and leaving the hall while one is running. Taps on the screen
 * reach both the chat and whichever step waits in AwaitTap.
 */
#include "events/story_rally/dining_hall/dining_hall.h"

#include "cooking/serving/cooking_chat_controller.h"
#include "core/format.h"
#include "core/random.h"
#include "core/text.h"
#include "data/characters/character_info_table.h"
#include "data/data_manager.h"
#include "data/events/story_rally/rally_tables.h"
#include "data/items/my_item.h"
#include "data/master/rows.h"
#include "data/player/story_texts.h"
#include "engine/draw/image.h"
#include "engine/templates/templates.h"
#include "engine/text/text.h"
#include "events/story_rally/common/ask_once.h"
#include "events/story_rally/common/rally_services.h"
#include "events/story_rally/dining_hall/dining_windows.h"
#include "framework/controls/usable.h"
#include "framework/controls/z8_button.h"
#include "framework/windows/dialog.h"
#include "net/api_manager.h"
#include "net/story_rally_api.h"
#include "resources/audio_manager.h"
#include "resources/models/chara_model_controller.h"
#include "resources/models/chara_model_manager.h"
#include "resources/models/model_zoom.h"
#include "resources/resource_manager.h"
#include "resources/show_sprite.h"
#include "util/names.h"
#include "util/storage/pp_keys.h"
#include "util/text.h"

using namespace Manager;

namespace StoryRally {

static const KnownComponent<StoryRallyDiningHallController> knownStoryRallyDiningHallController;

using Controller = StoryRallyDiningHallController;
using VoiceType = EventStoryRallyCookingVoiceTable::CookingVoiceType;

// Takes the item's id from value1 of the event's first row of this type; without such a row the id
// is 0.
ItemID HungerPointItem(EventId event) {
  const auto rows =
      Store().eventStoryRallyGlobalTable->GetInfos(event, EventStoryRallyGlobalTable::InfoType::HungerPointItem);
  return ItemID(rows.empty() ? 0 : rows.front().value1);
}

// ---- the hall

Task<> Controller::StartAsync() {
  const auto data = SceneManager::Instance()->GetTransferData<StoryRallyDiningHallTransferData>();
  // Without transfer data the scene falls back to the current event, and `info` stays null, which
  // locks every dish in the food window.
  event = data ? data->EventId : CurrentEvent();
  if (data) info = data->StoryRallyInfo;
  co_await Load();
  // Comes before HideCurtain, so that the points and the call button are right when the hall is
  // first seen.
  UpdateTopView();
  PlayAmbience();
  co_await HideCurtain();
  co_await AskOnce(
      Ref(windowParent),
      {.settingKey = Util::PPKeys::StoryRallyDiningHallAdviceSkipEventId,
       .title = "めぐり旅の食堂",
       .text = "旅でたまった「空腹ポイント」で、\nだれかを食卓に招きましょう。\n料理は、コースの「覗く」で増えます。",
       .pictures = {"story_rally_food_1", "story_rally_food_2", "story_rally_food_3"},
       .isAdvice = true});
}

Task<> Controller::Load() {
  co_await ShowSpriteOfHour(backgroundImage, "housedining_bg");
  ShowSprite(*hungerPointIconImage, Format(Util::item_icon_prefix, int(HungerPointItem(event))));
  // The three sounds named here are later played by name: the ambience, the music during a visit
  // and the sound of eating.
  ResourceManager::Names icons, sounds{"shokudo_ambient_sound", "shokudo_bgm", "cooking_treat_se"};
  for (const auto& dish : Store().eventStoryRallyFoodTable->GetInfosByEventId(event))
    icons.push_back(Format(Util::story_rally_food_icon_prefix, dish.food_id));
  // These faces are for the guest window, which shows them by the same names.
  for (int chara = 1; chara <= mainCharaCount; ++chara) icons.push_back(fmt::format("common_icon_chara_{}", chara));
  const auto voices = Store().eventStoryRallyCookingAmbientVoiceTable->GetInfos(event);
  for (const auto& voice : voices) sounds.push_back(voice.voice_name);
  // The ambience needs its voices before StartAsync calls PlayAmbience.
  ambience.SetVoices(voices);
  co_await ResourceManager::Instance()->LoadSpritesbyListAsync(std::move(icons));
  co_await ResourceManager::Instance()->LoadObjectbyListAsync(std::move(sounds));
}

// Undoes what Receive does when a guest arrives: brings back the ambient sound in place of the
// music and restarts the voices.
void Controller::PlayAmbience() {
  AudioManager::Instance()->PlayBgm("shokudo_ambient_sound");
  ambience.Play(*this);
}

// Counts locked dishes too: with costs of 300, 500 and 200 the result is 200, even if the last one
// is still locked. An event without dishes gives 0.
static int CheapestDish(EventId event) {
  const auto dishes = Store().eventStoryRallyFoodTable->GetInfosByEventId(event);
  const auto cheapest = std::ranges::min_element(dishes, {}, &EventStoryRallyFoodTable::Info::cost_count);
  return cheapest == dishes.end() ? 0 : cheapest->cost_count;
}

// Has to run again whenever the points may have changed; Receive does so after each guest.
void Controller::UpdateTopView() {
  constexpr float balloonHeight = 40;
  const int points = Held(HungerPointItem(event));
  hungerPointText->SetText(Util::Get3DigitSring(points) + "pt");
  const bool isEnough = points >= CheapestDish(event);
  Dim(*callButton->TargetImage(), !isEnough);
  // The old tween loops forever, so it has to end before a new one starts; otherwise two would
  // move the same balloon.
  callButtonFloat.Kill();
  callBalloon->SetActive(isEnough);
  // A killed tween can leave the balloon anywhere between 40 and 48, so it's put back to its
  // starting height.
  callBalloon->SetAnchoredPosition({0, balloonHeight});
  if (isEnough)
    callButtonFloat =
        MoveAnchoredYTo(*callBalloon, balloonHeight + 8, 1.5).SetEase(Ease::InOutSine).SetLoops(-1, Loop::BackAndForth);
}

// Hides the controls, so that the player can look at the hall; a tap anywhere shows them again.
void Controller::SetUiVisible(bool isVisible) {
  uiRootObj->SetActive(isVisible);
  uiOnTapButton->SetActive(!isVisible);
}

void Controller::OnCallButton() {
  // A second Receive would use the same model and chat as the first.
  if (visit.IsRunning()) return;
  // UpdateTopView only dims the button when the points fall short, so a tap still arrives here and
  // gets an explanation.
  if (Held(HungerPointItem(event)) < CheapestDish(event))
    return Dialog::Notice("確認", "空腹ポイントが足りません。\nめぐり旅に出かけて、おなかをすかせましょう！")
        .OrTapBeside()
        .Show();
  visit = StartTask(Receive());
}

// During a visit this does nothing, and that includes the time in which a selection window is
// open.
void Controller::OnBackButton() {
  if (!visit.IsRunning()) GoToEventTop();
}

void Controller::OnHomeButton() {
  if (!visit.IsRunning()) SceneManager::Instance()->LoadScene("Home");
}

void Controller::OnHelpButton() { OpenRallyHelp(EventStoryRallyGlobalTable::HelpTarget::DiningHall); }

// ---- a guest

Task<> Controller::Receive() {
  // Keeps the last choice: if the player picks guest 5 but then no dish, the window opens again
  // with 5 marked.
  int guest = 1;
  while (true) {
    guest = co_await Instantiate<StoryRallyDiningHallCharacterSelectWindow>(windowParent.Get()).Choose(guest);
    if (guest == -1) co_return;
    // Doesn't go through SetUiVisible, which would also switch on the button that brings the
    // controls back at a tap.
    uiRootObj->SetActive(false);
    ambience.Stop();
    AudioManager::Instance()->PlayBgm("shokudo_bgm");
    co_await ShowGuest(guest);
    const auto greetings = Store().eventStoryRallyCookingCharaSelectVoiceTable->GetInfos(event, guest);
    if (!greetings.empty()) {
      const auto& greeting = greetings[size_t(Random::Shared().Int(0, int(greetings.size())))];
      co_await Speak(guest, greeting.voice_name, greeting.voice_text);
    }
    const int food = co_await Instantiate<StoryRallyDiningHallFoodSelectWindow>(windowParent.Get()).Choose(event, info);
    // The check for -1 comes first, so Serve never runs without a dish.
    const bool wasServed = food != -1 && co_await Serve(guest, food);
    // After a served meal the curtain hides the guest's removal and the return of the controls.
    // Without one, the guest leaves in plain view.
    if (wasServed) co_await ShowCurtain();
    SendGuestAway();
    uiRootObj->SetActive(true);
    // Reads the points again, since the meal may have used some up.
    UpdateTopView();
    if (wasServed) {
      co_await Seconds(1);
      co_await HideCurtain();
    }
    PlayAmbience();
    // Any chosen dish ends the visit, even if Serve returned false; only a closed dish window
    // leads back to the choice of guest.
    if (food != -1) co_return;
  }
}

Task<> Controller::ShowGuest(int guest) {
  const std::string name = Store().chara_info_table->GetCharaInfo(CharaId(guest)).romaji_name;
  // The file name is the lower-case romaji_name with a suffix, so "Abc" would give "abc_main".
  const std::string file = Strings::Lower(name) + "_main";
  co_await WithLoadingScreen(ResourceManager::Instance()->GetObjectAsync(file));
  model = CharaModelManager::Instance()->GenerateCharaModel(file, *characterModelParent, {},
                                                            CharaModelScene::diningHall, true);
  // Is also called with a null model, so that the chat doesn't keep the previous guest. The visit
  // then goes on with text alone, as Speak and Pose check for null.
  chat->SetSpeaker(model);
  if (!model) co_return;
  model->object.SetActive(true);
  model->ResetAlpha();
  co_await Layered2dPositionController::ShowWholeHat(model);
  model->Fade(1, 0.3, Ease::Linear);
}

Task<> Controller::Speak(int guest, std::string voiceName, std::string text) {
  co_await WithLoadingScreen(ResourceManager::Instance()->GetObjectAsync(voiceName));
  // The voice comes from the model, and its audio source goes to the chat as soon as there is one.
  // Without a model no voice is played.
  if (model) model->PlayVoice(voiceName, {*this, [this](AudioSource& source) { chat->SetAudioSource(source); }});
  // Runs beside the chat rather than before it; `acting` keeps hold of it so that FallSilent can
  // stop it.
  acting = StartTask(Act(voiceName));
  chat->Init();
  chat->object.SetActive(true);
  screenTap->SetActive(true);
  co_await chat->PlayWaitChat(CharaId(guest), Util::SelfNameTransForm(text), voiceName);
  // Only the text box goes away here. Voice and motions may still run, so the next step calls
  // FallSilent.
  screenTap->SetActive(false);
  chat->object.SetActive(false);
}

static void Pose(const Ref<CharaModelControllerZ8>& model, std::string_view motion, std::string_view face,
                 std::string_view blush) {
  if (!model) return;
  model->PlayAnimation(motion, 0.75);
  model->PlayExpression(face, 0.35);
  model->PlayTere(blush);
}

static void Rest(const Ref<CharaModelControllerZ8>& model) { Pose(model, "idle_basic", "exp_normal01", ""); }

// Plays the voice's motions, up to the first row whose time is earlier than the one before. The guest returns to the
// idle motion when the voice has ended.
Task<> Controller::Act(std::string voiceName) {
  // The time of the last motion, in milliseconds. Rows at 0, 1200 and 3000 wait 0, 1.2 and 1.8
  // seconds; a following row at 500 would end the loop.
  int passed = 0;
  for (const auto& cue : Store().eventStoryRallyCookingMotionTable->GetInfos(voiceName)) {
    if (cue.start_time_ms < passed) break;
    co_await Seconds((cue.start_time_ms - passed) / 1000.0);
    passed = cue.start_time_ms;
    Pose(model, cue.motion, cue.face, cue.tere);
  }
  co_await Until([this] { return !chat->IsSpeaking(); });
  Rest(model);
}

void Controller::FallSilent() {
  // Stopped before the guest returns to rest, or a waiting motion could still change the pose
  // afterwards.
  acting.Stop();
  chat->SetAudioSource(nullptr);
  Rest(model);
}

void Controller::SendGuestAway() {
  FallSilent();
  // Clears the field before the object is destroyed, so later calls find null and skip the model.
  if (const auto gone = std::exchange(model, nullptr)) Destroy(gone->object);
  dishImage->object.SetActive(false);
  plate->SetActive(false);
}

static constexpr float dishSize = 0.9f;

Task<bool> Controller::Serve(int guest, int food) {
  FallSilent();  // the greeting may still be playing
  ShowSprite(*dishImage, Format(Util::story_rally_food_icon_prefix, food));
  plate->SetActive(true);
  dishImage->object.SetActive(true);
  // Position, size and alpha are set anew for each meal, because PlayReceiveAnimation leaves the
  // dish low, small and transparent.
  dishImage->object.SetAnchoredPosition({0, 150});
  dishImage->object.SetLocalScale(dishSize);
  dishImage->SetAlpha(1);
  co_await SpeakOfDish(guest, food, VoiceType::Serving);
  co_await PlayReceiveAnimation();
  // The meal is sent only after the dish has been eaten on screen. If this check stops it or the
  // request fails, the guest says nothing more and Receive skips the curtain.
  if (StoryRallyEventEndWindow::OpenCheck(event)) co_return false;
  if (co_await ApiManager::Instance()->PostAsync(EventStoryRallyCookingAPI(guest, food)) !=
      ApiManager::APIResult::Success)
    co_return false;
  co_await SpeakOfDish(guest, food, VoiceType::After);
  co_return true;
}

Task<> Controller::SpeakOfDish(int guest, int food, VoiceType when) {
  const auto lines = Store().eventStoryRallyCookingVoiceTable->GetInfos(guest, food, when);
  // With no line for this dish and moment, a tap still decides when the scene goes on.
  if (lines.empty()) co_return co_await AwaitTap();
  const auto& line = lines[size_t(Random::Shared().Int(0, int(lines.size())))];
  co_await Speak(guest, line.voice_name, line.voice_text);
  // Unlike the greeting, which may continue under the dish window, these lines are cut off at the
  // tap.
  FallSilent();
}

Task<> Controller::PlayReceiveAnimation() {
  AudioManager::Instance()->PlaySe("cooking_treat_se");
  Object& dish = dishImage->object;
  // Joined tweens run together with the appended one. The dish sinks from 150 to 90 while growing
  // from 0.9 to 1.44, then sinks to 30 while shrinking to 0.45 and fading out.
  co_await Sequence(*this).Append(MoveAnchoredYTo(dish, 90, 0.5)).Join(ScaleTo(dish, dishSize * 1.6f, 0.5));
  co_await Sequence(*this)
      .Append(MoveAnchoredYTo(dish, 30, 0.5))
      .Join(ScaleTo(dish, dishSize * 0.5f, 0.5))
      .Join(FadeTo(*dishImage, 0, 0.5));
  dish.SetActive(false);
}

Task<> Controller::AwaitTap() {
  // Starts with a fresh signal, because OnScreenTap also gives it on taps meant for the chat; an
  // old tap would end the wait at once.
  tapped = {};
  screenTap->SetActive(true);
  co_await tapped;
  screenTap->SetActive(false);
}

void Controller::OnScreenTap() {
  chat->Tap();
  tapped.Give();
}

void Controller::Describe(Description& d) {
  using T = Controller;
  d.Members<&T::backgroundImage, &T::hungerPointIconImage, &T::dishImage, &T::hungerPointText, &T::uiRootObj,
            &T::screenTap, &T::windowParent, &T::callButton, &T::callBalloon, &T::characterModelParent,
            &T::uiOnTapButton, &T::chat, &T::plate>();
  d.Members<&T::OnCallButton, &T::OnBackButton, &T::OnHomeButton, &T::OnHelpButton, &T::OnScreenTap,
            &T::SetUiVisible>();
}

}  // namespace StoryRally
