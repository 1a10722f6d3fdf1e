/*
 * Plays a spoken greeting in the house: picks a character and a voice by chance and by the hour,
 * shows the model, types the line and waits for the player. Play is the coroutine that runs these
 * steps in order. The buttons don't call it; they set flags such as isTouched, skip_flag and
 * is_auto, which its waiting loops read in each frame. The voice itself is tracked by the
 * surrounding house screen, which tells whether it is still playing.
 */
#include "room/magicalhouse/greeting.h"

#include "core/random.h"
#include "data/master/server_now.h"
#include "data/player/story_texts.h"
#include "data/stories/scenario_select_info.h"
#include "engine/sound/audio_source.h"
#include "engine/time.h"
#include "engine/widgets/canvas_group.h"
#include "framework/objects.h"
#include "framework/typing.h"
#include "framework/windows/dialog.h"
#include "framework/windows/z8_window.h"
#include "resources/audio_manager.h"
#include "resources/resource_manager.h"
#include "room/magicalhouse/house.h"
#include "room/magicalhouse/layered2d_controller.h"
#include "room/magicalhouse/magical_house_game_screen.h"
#include "story/backlog/log_block_controller.h"
#include "story/options/game_option_win.h"

using namespace Manager;
using namespace House;
using Greeting = GreetingCommentController;

namespace {

const KnownComponent<Greeting> knownGreeting;

// Greeters have consecutive ids from here on, and AddLog uses the distance from this id as the
// index into charaIcon, so the icons must follow the same order.
constexpr int firstGreeter = 22;
constexpr double chatFadeTime = 0.3, chatEndWaitTime = 0.35, autoWaitTime = 0.5;
constexpr std::string_view fallbackLine =
    "補充なんて言葉はやめてくれ。\n魔法の力を持っていたとしても、\n魔法使いは、弓や銃のような兵器じゃない。";

bool CheckMainStoryOpenChapter19() { return Store().scenario_select_info->lastUnlockMainChapter_id > 18; }

// The result is dereferenced at once, so the greeting must be placed somewhere below a house
// screen.
MagicalHouseGameScreen& TabOf(const Component& part) { return *part.object.GetInParents<MagicalHouseGameScreen>(); }

}  // namespace

// Both ends of each range belong to it: 10 is still morning, 11 to 17 is noon, and 18 to 23 as
// well as 0 to 4 are night.
VoiceType GreetingOfHour(int hour) {
  if (hour >= 5 && hour <= 10) return VoiceType::house_morning;
  return hour >= 11 && hour <= 17 ? VoiceType::house_noon : VoiceType::house_night;
}

void Greeting::Init() {
  Random& chance = Random::Shared();
  // Until chapter 19 is open, the greeter is always the first one.
  saveCharaId = CharaId(firstGreeter + (CheckMainStoryOpenChapter19() ? chance.Int(0, 2) : 0));
  const VoiceType type = GreetingOfHour(ServerNow().Hour());
  // This name ties the greeting together: it selects the animation, the text of the line, the
  // replay and the voice in the log.
  saveVoiceName = fmt::format("voice_{}_{}_{}", int(saveCharaId), int(type), chance.Int(1, 3));
  chatOffFlag = skip_flag = false;
  SetAuto(false);
  charaName->SetText(NameOf(saveCharaId));
  chatBox->SetText("");
  chatGroup->SetAlpha(0);
  sentenceEnd->object.SetActive(false);
  // Removes the rows of an earlier greeting, since the same object can be played again.
  DestroyChildren(*logParent);
  optionWin->Init({*this, [this](float seconds) { textSpeed = seconds; }},
                  {*this, [this](float alpha) { chatBackImg->SetAlpha(alpha); }});
  layered2DController->SetCanShowSerifu(false);
}

Task<> Greeting::Play() {
  Init();
  const std::string model = MainModelOf(saveCharaId);
  // The model is loaded before the view fades in, so the player doesn't see an empty stage.
  co_await WithLoadingScreen(ResourceManager::Instance()->GetObjectAsync(model));
  FadeGroup(*view, true);
  layered2DController->InitLayered2D(saveCharaId, model, layered2DController->Stage(), false);
  layered2DController->PlayLayered2D(Layered2DType::Show, true);
  layered2DController->PlayVoiceAndAnimation(saveVoiceName, "", {}, Layered2DType::Animation);
  co_await FadeGroup(*chatGroup, true, chatFadeTime);

  const std::string& line = layered2DController->GetVoiceInfo(saveVoiceName).text;
  // A voice without a text gets the fallback line, so the box is never typed empty.
  co_await ShowMessage(Util::SelfNameTransForm(line.empty() ? fallbackLine : line));
  // Comes after the message because the log row copies its text from the chat box.
  AddLog();
  co_await WaitForUserTouch();
  // A tap can end the wait while the voice is still speaking.
  TabOf(*this).StopChatVoice();
  co_await FadeGroup(*view, false);
  ResetGreetingComment();
}

void Greeting::ResetGreetingComment() {
  layered2DController->ResetLayered2D();
  view->SetAlpha(0);
  object.SetActive(false);
}

// Types the line and waits for its voice to end. A tap skips each of these, and after the typing also continues.
Task<> Greeting::ShowMessage(std::string comment) {
  isTouched = false;
  chatBox->SetText(std::move(comment));
  // The speed is asked for during the typing, so a tap brings out the rest without delay, and a
  // new speed from the options takes effect in the middle of a line.
  co_await TypeLetters(chatBox, [this] { return isTouched ? 0 : textSpeed; });
  // Forgets the tap that finished the typing; otherwise it would also cut the voice short.
  isTouched = false;
  // The blinking below loops without end, so one left from an earlier greeting must be stopped
  // first.
  KillTweensOf(*sentenceEnd);
  sentenceEnd->object.SetActive(true);
  sentenceEnd->SetAlpha(1);
  FadeTo(*sentenceEnd, 0, 0.55).SetEase(Ease::InQuad).SetLoops(-1, Loop::BackAndForth);
  while (TabOf(*this).IsVoicePlaying() && !isTouched && !skip_flag) co_await NextFrame();
  // A tap that ended the voice skips this pause and stays set, so WaitForUserTouch returns at once
  // too.
  if (!isTouched) co_await Seconds(chatEndWaitTime);
}

// Waits for a tap. With automatic play, continues after a while, unless the player switches it off or replays the
// voice.
Task<> Greeting::WaitForUserTouch() {
  // The time is refilled in each frame in which automatic play is off or a voice is playing, so
  // only an unbroken 0.5 seconds counts. At 0.25 seconds a frame, that takes two frames; with
  // automatic play off, it never runs out.
  for (double left = autoWaitTime; !isTouched && !skip_flag && left > 0; co_await NextFrame())
    left = is_auto && !TabOf(*this).IsVoicePlaying() ? left - Time::Delta() : autoWaitTime;
}

void Greeting::AddLog() {
  const Asset<Sprite> icons[] = {charaIcon.at(int(saveCharaId) - firstGreeter)};
  story::LogBlockController::Add(story::LogRow::normal, *logParent)
      .InitMagicalHouse(charaName->GetText(), icons, chatBox->GetText(), saveVoiceName);
}

void Greeting::TouchScreen() {
  // While the chat box is hidden, the first tap only brings it back and doesn't advance the
  // greeting.
  if (std::exchange(chatOffFlag, false))
    chatGroup->object.SetActive(true);
  else
    isTouched = true;
}

void Greeting::ChatOffButton() {
  chatGroup->object.SetActive(false);
  // Otherwise the greeting could move on and end while its text is hidden.
  SetAuto(false);
  chatOffFlag = true;
}

void Greeting::OnceMoreVoice() {
  TabOf(*this).StopChatVoice();
  // The new source is handed to the house screen, so that automatic play waits for the replay and
  // StopChatVoice can stop it.
  AudioManager::Instance()->PlayVoice(saveVoiceName,
                                      {*this, [this](AudioSource& source) { TabOf(*this).SetAudioSource(source); }});
}

// ---- the menu

void Greeting::SetAuto(bool isOn) {
  is_auto = isOn;
  autoObj->SetActive(isOn);
  // The array needs two sprites: first the one for off, then the one for on.
  autoButton->SetSprite(autoButtonSpr[isOn]);
}

void Greeting::OnSkipButton() {
  SetAuto(false);
  // Both flags are needed: isTouched finishes the typing but is reset after it, while skip_flag
  // stays set and ends the later waits.
  Dialog::Confirm("スキップ確認", "<color=#2f3549>\nこのストーリーを\nスキップしてもよろしいですか？\n</color>",
                  {*this, [this] { skip_flag = isTouched = true; }})
      .Show();
}

void Greeting::OpenGameOptionWin() {
  // Automatic play is stopped here and for the log, so that the greeting doesn't run out behind
  // the open window.
  SetAuto(false);
  optionWin->Open();
}

void Greeting::OpenLogWindow() {
  SetAuto(false);
  logWindow->Open();
}

void Greeting::CloseLog() {
  // A voice started from the log would otherwise go on after the window has closed.
  story::LogBlockController::StopLogVoice();
  logWindow->Close();
}

void Greeting::Describe(Description& d) {
  using T = Greeting;
  d.Members<&T::layered2DController, &T::view, &T::chatGroup, &T::chatBox, &T::charaName, &T::chatBackImg,
            &T::sentenceEnd, &T::autoButton, &T::autoObj, &T::logParent, &T::logWindow, &T::optionWin, &T::charaIcon,
            &T::autoButtonSpr, &T::TouchScreen, &T::OnBackKey, &T::ChatOffButton, &T::OnceMoreVoice, &T::OnAutoButton,
            &T::OnSkipButton, &T::OpenGameOptionWin, &T::OpenLogWindow, &T::CloseLog>();
}
