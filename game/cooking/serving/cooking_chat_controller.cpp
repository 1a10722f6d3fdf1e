/*
 * Shows one line of talk at a time in a box that fades in, types the text and waits for the
 * player. PlayWaitChat runs these steps in order, and the taps reach it only through isTouched,
 * which each step clears before it watches for a new one. The box stays open between lines until
 * UnShowChat is called. Init must come first, as it loads the typing speed and hides the box.
 */
#include "cooking/serving/cooking_chat_controller.h"

#include "cooking/common/pictures.h"
#include "data/characters/character_info_table.h"
#include "data/player/player_main_info.h"
#include "engine/draw/image.h"
#include "engine/sound/audio_source.h"
#include "engine/text/text.h"
#include "engine/widgets/canvas_group.h"
#include "framework/typing.h"
#include "resources/audio_manager.h"
#include "resources/models/chara_model_controller.h"
#include "story/options/game_option_win.h"
#include "util/storage/pp_keys.h"
#include "util/storage/settings.h"

using namespace Manager;

namespace Cooking {

using Chat = CookingChatController;

static const KnownComponent<Chat> knownChat;

void Chat::Init() {
  // The setting counts from 1 and the table from 0, so the default 2 picks entry 1. The clamp
  // keeps a stored value outside the table from reading past its ends.
  const int speed =
      std::clamp(Util::LoadInt(Util::PPKeys::STORY_TEXT_SPEED, 2), 1, int(std::size(GameOptionWin::text_speed)));
  textSpeed = GameOptionWin::text_speed[speed - 1];
  chatBackImg->SetAlpha(Util::LoadFloat(Util::PPKeys::STORY_TEXT_BG_CLEAR, 1));
  canvasGroup->SetAlpha(0);
  canvasGroup->SetTakesTaps(false);
  chatBox->SetText("");
  sentenceEnd->object.SetActive(false);
  voicePlayButton->SetActive(false);
}

Task<> Chat::ShowChat() {
  // Taking taps also serves as the sign that the box is open, so a second line doesn't fade it in
  // again.
  if (canvasGroup->TakesTaps()) co_return;
  canvasGroup->SetTakesTaps(true);
  co_await FadeTo(*canvasGroup, 1, 0.3);
}

Task<> Chat::UnShowChat() {
  canvasGroup->SetTakesTaps(false);
  co_await FadeTo(*canvasGroup, 0, 0.3);
}

void Chat::SetBoxVisible(bool isVisible) {
  canvasGroup->object.SetActive(isVisible);
  unhide->SetActive(!isVisible);
}

Task<> Chat::PlayWaitChat(CharaId chara, std::string line, std::string voice) {
  const bool isCharacter = chara != CharaId();
  saveVoiceName = std::move(voice);
  charaNameParent->SetActive(isCharacter);
  charaName->SetText(isCharacter ? NameOf(chara) : "");
  voicePlayButton->SetActive(isCharacter);
  co_await ShowChat();
  co_await ShowMessage(std::move(line));
  co_await AwaitTap();
}

Task<> Chat::AwaitTap() {
  // Forgets the tap that completed the typing; otherwise the same tap would also skip the wait.
  isTouched = false;
  while (!isTouched) co_await NextFrame();
}

// Types the line; a tap shows all of it at once.
Task<> Chat::ShowMessage(std::string line) {
  isTouched = false;
  sentenceEnd->object.SetActive(false);
  chatBox->SetText(std::move(line));
  // The delay is asked for through a function, so a tap in the middle of the line drops it to 0
  // for the remaining letters.
  co_await TypeLetters(chatBox, [this] { return isTouched ? 0 : textSpeed; });
  // The blinking of the previous line loops forever and would run alongside the new one.
  KillTweensOf(*sentenceEnd);
  sentenceEnd->object.SetActive(true);
  sentenceEnd->SetAlpha(1);
  FadeTo(*sentenceEnd, 0, 0.55).SetEase(Ease::InQuad).SetLoops(-1, Loop::BackAndForth);
}

bool Chat::IsSpeaking() const { return audioSource && audioSource->IsPlaying(); }

void Chat::SetAudioSource(const Ref<AudioSource>& source) {
  if (audioSource) audioSource->Stop();
  audioSource = source;
}

void Chat::OnceMoreVoice() {
  const Callback<AudioSource&> hold{*this, [this](AudioSource& source) { SetAudioSource(source); }};
  speaker ? speaker->PlayVoice(saveVoiceName, hold) : AudioManager::Instance()->PlayVoice(saveVoiceName, hold);
}

void Chat::Describe(Description& d) {
  using T = Chat;
  d.Members<&T::canvasGroup, &T::chatBox, &T::charaName, &T::chatBackImg, &T::sentenceEnd, &T::charaNameParent,
            &T::voicePlayButton, &T::unhide, &T::OnceMoreVoice, &T::SetBoxVisible>();
}

}  // namespace Cooking
