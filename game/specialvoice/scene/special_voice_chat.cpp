/*
 * Plays the lines of a special voice: the speaker's name, the text letter by letter, and the voice
 * with the movement of the lips. PlayWaitCommand is the entry; a Show command prepares the name,
 * the voice and the log, then waits in ShowMessage until the line is over. The two meet in
 * audioSource, which PlayVoice sets through its callback and ShowMessage polls.
 */
#include "specialvoice/scene/special_voice_chat.h"

#include "data/player/story_texts.h"
#include "engine/draw/image.h"
#include "engine/sound/audio_source.h"
#include "engine/text/text.h"
#include "engine/widgets/canvas_group.h"
#include "framework/typing.h"
#include "resources/audio_manager.h"
#include "resources/models/chara_model_controller.h"
#include "specialvoice/scene/special_voice_log_window.h"
#include "specialvoice/scene/special_voice_models.h"

using Chat = SpecialVoiceChatController;

static const KnownComponent<Chat> knownChat;

constexpr double chatFadeTime = 0.3, chatEndWaitTime = 0.35;

// ---- the window

Tween Chat::ShowChat() {
  // A fade that is still running would work against the new one on the same opacity.
  KillTweensOf(*chatWindowCanvasGroup);
  return FadeTo(*chatWindowCanvasGroup, 1, chatFadeTime);
}

Tween Chat::UnShowChat() {
  KillTweensOf(*chatWindowCanvasGroup);
  // The text and the name are cleared only after the fade, so they don't vanish while the window
  // can still be seen.
  return FadeTo(*chatWindowCanvasGroup, 0, chatFadeTime).OnComplete([this] {
    chatText->SetText("");
    SetName("");
  });
}

void Chat::UnShowChatFast() {
  KillTweensOf(*chatWindowCanvasGroup);
  chatWindowCanvasGroup->SetAlpha(0);
}

void Chat::SetClearness(float opacity) { chatImg->SetAlpha(opacity); }

void Chat::SetName(const std::string& name) {
  charaNameText->SetText(name);
  charaNameTextParent->SetActive(!name.empty());
}

// ---- lines

Task<> Chat::ShowMessage(std::string text) {
  chatText->SetText(text);
  // The letters are hidden before the window fades in; otherwise the whole line would show before
  // it is typed.
  chatText->SetVisibleLetters(0);
  co_await ShowChat();
  co_await TypeLetters(chatText, [this] { return textSpeed; });
  // A line without an audio source counts as finished, so only the typing and the final pause hold
  // it up.
  co_await Until([this] { return !audioSource || !audioSource->IsPlaying(); });
  co_await Seconds(chatEndWaitTime);
}

Task<> Chat::PlayWaitCommand(story::Command command) {
  // The fade is started but not awaited, so the script continues at once. The same goes for Off.
  if (command.As<story::ChatCommandType::On>()) co_return void(ShowChat());
  if (command.As<story::ChatCommandType::Off>()) co_return void(UnShowChat());
  const auto* show = command.As<story::Z8ChatCommandType::Show>();
  if (!show) co_return command.LogUnregistered();

  const std::string name = Util::SelfNameTransForm(show->chatTitle), text = Util::SelfNameTransForm(show->chat);
  StopChatVoice();
  SetName(name);
  if (!show->voiceName.empty()) {
    PlayVoice(show->voiceName, show->charaSystemName);
  } else {
    // Without a voice file the lips follow the text. Speakers that have no model are skipped.
    for (const std::string& speaker : show->charaSystemName)
      if (CharaModelControllerZ8* model = models->FindModel(speaker)) model->ReadText(text);
  }
  // The last argument is true if SelfNameTransForm changed the title.
  log->AddLog(text, name, show->voiceName, show->icon, name != show->chatTitle);
  co_await ShowMessage(text);
}

// ---- voices

void Chat::PlayVoice(const std::string& file, std::vector<std::string> speakers) {
  // Holds its own copy of the speakers, so it doesn't depend on the parameter if it is called
  // after PlayVoice has returned.
  const auto speak = [this, speakers](AudioSource& source) {
    SetAudioSource(&source);
    for (const std::string& speaker : speakers)
      if (CharaModelControllerZ8* model = models->FindModel(speaker)) model->SetLipsAudioSource(source);
  };
  Manager::AudioManager::Instance()->PlayVoice(file, {*this, speak});
}

void Chat::SetAudioSource(AudioSource* source) {
  // The old sound and the reading of text end before the new source is stored, so two lines don't
  // overlap. The callback in PlayVoice connects the lips only after this.
  if (audioSource) audioSource->Stop();
  models->StopReadText();
  audioSource = source;
}

void Chat::Describe(Description& d) {
  using T = Chat;
  d.Members<&T::chatWindowCanvasGroup, &T::charaNameTextParent, &T::charaNameText, &T::chatText, &T::chatImg>();
}
