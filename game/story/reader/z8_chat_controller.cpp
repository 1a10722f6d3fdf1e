/*
 * Shows a story's lines in the text window, from the script command to the finished log row.
 * ShowLine fills the window and chooses the voice, PlayVoice and MoveMouths start sound and lips,
 * and ShowMessage types the letters and waits before the line is logged. PlayVoice has to come
 * before MoveMouths, because the lips follow audioSource. When skipping, the same line is placed
 * and logged at once, without typing or voice. The scene controller holds the shared flags:
 * chatEnd hurries the current step, and touched passes a touch on.
 */
#include "story/reader/z8_chat_controller.h"

#include "data/data_manager.h"
#include "data/player/story_texts.h"
#include "engine/time.h"
#include "engine/widgets/canvas_group.h"
#include "framework/objects.h"
#include "framework/typing.h"
#include "resources/audio_manager.h"
#include "resources/models/chara_model_controller.h"
#include "resources/resource_manager.h"
#include "story/backlog/log_block_controller.h"
#include "story/importer.h"
#include "story/options/game_option_win.h"
#include "story/reader/z8_menu_controller.h"
#include "story/reader/z8_story_scene_controller.h"
#include "story/stage/z8_layered2d_story_controller.h"
#include "util/storage/pp_keys.h"
#include "util/storage/settings.h"

using namespace Manager;

namespace story {

static const KnownComponent<Z8ChatController> knownZ8ChatController;

constexpr double chatEndWaitTime = 0.35, chat_fade_time = 0.3;
constexpr Colour normal_name_color{}, still_name_color{47 / 255.f, 53 / 255.f, 73 / 255.f};

static Object& LogParent() { return Player().menuController->LogParent(); }
static bool IsHurried() { return Player().chatEnd || Player().IsSkipping(); }

// The speed is compared exactly, so it must be a value taken from GameOptionWin::text_speed. Two
// lines give 0.3 at text_speed[2] and 0.7 at text_speed[3]; other speeds, no lines or more than
// three lines give 0. Both tables need the same length, as only the first is used for the range
// check.
float AutoPause(float textSpeed, int lines) {
  constexpr float whenFast[] = {0, 0.3, 0.5}, whenAtOnce[] = {0.5, 0.7, 0.9};
  if (lines < 1 || lines > std::ssize(whenFast)) return 0;
  if (textSpeed == GameOptionWin::text_speed[2]) return whenFast[lines - 1];
  return textSpeed == GameOptionWin::text_speed[3] ? whenAtOnce[lines - 1] : 0;
}

// A line of text in which the player's names have been inserted.
struct Z8ChatController::Line {
  std::string name, text;
  std::vector<std::string> icon;
  bool is_player_talk, is_double_talk;
};

void Z8ChatController::Init() {
  VoicePlayButton->SetActive(false);
  SetChatAlphaDirect(0);
  ClearTexts();
  SetClearness(Util::LoadFloat(Util::PPKeys::STORY_TEXT_BG_CLEAR, 1));
  still_canvas_group->SetAlpha(0);
  still_canvas_group->object.SetActive(false);
  stillVeil->SetAlpha(0);
  ChatNameTalkBanner->SetColour({});
  kyara_name->SetColour(normal_name_color);
  // The log's rows are reached through the scene's menuController, so that must be set before Init
  // runs.
  ClearLog();
}

// ---- lines

Task<> Z8ChatController::PlayWaitCommand(Command command) {
  // A chatEnd left from the line before would make this line count as hurried from its first
  // letter.
  Player().chatEnd = false;
  // On and Off don't wait for their fades here; the touch sent when the fade completes continues
  // the story.
  if (command.As<ChatCommandType::On>()) co_return ShowChat(true);
  if (command.As<ChatCommandType::Off>()) co_return UnshowChat();
  const auto* show = command.As<Z8ChatCommandType::Show>();
  if (!show) co_return command.LogUnregistered();

  // No touch is asked for, since it would arrive at the end of the fade, when the line may still
  // be typing.
  ShowChat(false);
  const Line line = ShowLine(*show);
  PlayVoice();
  MoveMouths(show->charaSystemName, line.text);
  co_await ShowMessage();
  AddLog(line);
}

// Puts the window straight into the state that the command would have reached. The texts can be
// cleared at once for Off, because no fade is left in which they could be seen to vanish.
void Z8ChatController::PlayCommandOnSkip(const Command& command) {
  if (const auto* show = command.As<Z8ChatCommandType::Show>()) {
    SetChatAlphaDirect(1);
    AddLog(ShowLine(*show));
    BlinkEndMarker();
  } else if (command.As<ChatCommandType::On>()) {
    SetChatAlphaDirect(1);
  } else if (command.As<ChatCommandType::Off>()) {
    SetChatAlphaDirect(0);
    ClearTexts();
  }
}

Z8ChatController::Line Z8ChatController::ShowLine(const Z8ChatCommandType::Show& show) {
  const std::string name = Util::SelfNameTransForm(show.chatTitle);
  // The player is taken to be speaking if inserting the names changed the title.
  const Line line{name, Util::SelfNameTransForm(show.chat), show.icon, name != show.chatTitle,
                  CheckDoubleKyaraTalk(show.chatTitle)};
  kyara_name->SetText(name);
  // The name's parent is switched off as well, so a line without a name shows no empty plate.
  kyara_name->object.Parent()->SetActive(!name.empty());
  // The flag serves as the index: 0 for a character, 1 for the player.
  ChatNameTalkBanner->SetSprite(ChatName_back_spr[line.is_player_talk]);
  still_kyara_name_back->SetSprite(still_kyara_name_back_spr[line.is_player_talk]);
  chat_box->SetText(line.text);
  // No typing follows when skipping, so the whole text has to be visible already.
  chat_box->SetVisibleLetters(-1);
  // With voices turned off this is empty, and that alone hides the replay button, keeps PlayVoice
  // silent, lets the mouths follow the text and leaves the log row without a voice.
  last_voice = Player().IsVoice() ? show.voiceName : "";
  VoicePlayButton->SetActive(!last_voice.empty());
  return line;
}

Task<> Z8ChatController::ShowMessage() {
  sentenceEnd->object.SetActive(false);
  // The delay is asked for through a function, so a touch or a skip during the typing can bring it
  // down to 0.
  co_await TypeLetters(chat_box, [] { return IsHurried() ? 0 : TextSpeed; });
  // The touch that completed the text is used up here; another one is needed to cut short the
  // voice and the pauses. Skipping still hurries both.
  Player().chatEnd = false;
  BlinkEndMarker();

  const auto isListening = [this] { return IsVoicePlaying() && !IsHurried(); };
  // Noted before the loop, since afterwards the voice has ended and the answer would be lost.
  const bool isVoiceHeard = isListening();
  while (isListening()) co_await NextFrame();
  co_await Pause(chatEndWaitTime);
  // For example, two lines without a voice at text_speed[2] stay for 0.35 + 0.3 = 0.65 seconds.
  if (!isVoiceHeard && Store().storyIsAuto) co_await Pause(AutoPause(TextSpeed, chat_box->LineCount()));
  // chatEnd was cleared after the typing, so it is set here only by a later touch, which is handed
  // on.
  if (Player().chatEnd) Player().touched = true;
}

// Waits for so many seconds, or until the player touches the screen or skips.
Task<> Z8ChatController::Pause(double seconds) {
  if (seconds > 0 && !IsHurried())
    co_await Until([end = Time::Now() + seconds] { return Time::Now() >= end || IsHurried(); });
}

void Z8ChatController::BlinkEndMarker() {
  constexpr double blinkTime = 0.55;
  // The blinking loops without end, so the previous line's tween must be killed or two would run
  // on the same marker. The colour is then reset, as the old one may have stopped half faded.
  KillTweensOf(*sentenceEnd);
  sentenceEnd->object.SetActive(true);
  sentenceEnd->SetColour({});
  FadeTo(*sentenceEnd, 0, blinkTime).SetEase(Ease::InQuad).SetLoops(-1, Loop::BackAndForth);
}

// ---- voices

// The voice is already loaded, so audioSource is set when this function returns.
void Z8ChatController::PlayVoice() {
  if (last_voice.empty()) return;
  AudioManager::Instance()->PlayVoice(last_voice, {*this, [this](AudioSource& source) { SetAudioSource(&source); }});
}

bool Z8ChatController::IsVoicePlaying() const { return audioSource && audioSource->IsPlaying(); }

void Z8ChatController::OnceMoreVoice() {
  // This leaves audioSource null, so SetAudioSource has nothing to stop when the new source
  // arrives. It also empties kuchipaku_models, which only MoveMouths fills.
  StopChatVoice();
  PlayVoice();
}

void Z8ChatController::MoveMouths(std::span<const std::string> names, const std::string& text) {
  kuchipaku_models.clear();
  for (const std::string& name : names) {
    // Speakers without a name or without a model on the stage are passed over.
    CharaModelControllerZ8* const model = name.empty() ? nullptr : Player().Layered2DController->Find(name);
    if (!model) continue;
    kuchipaku_models.emplace_back(*model);
    // audioSource may still belong to an earlier line, because PlayVoice leaves it alone when
    // there is no voice; last_voice tells whether this line has one.
    if (audioSource && !last_voice.empty())
      model->SetLipsAudioSource(*audioSource);
    else
      model->ReadText(text);
  }
}

void Z8ChatController::SetAudioSource(AudioSource* source) {
  if (audioSource) audioSource->Stop();
  // The old line's models are taken out of the list and stopped before MoveMouths enters the new
  // ones. A model may have gone in the meantime, hence the test.
  for (const Ref<CharaModelControllerZ8>& model : std::exchange(kuchipaku_models, {}))
    if (model) model->StopReadText();
  audioSource = source;
}

// ---- the log

void Z8ChatController::AddLog(const Line& line) {
  // The kind of row has to match the Init method called below: a line without a name is a
  // monologue. The player speaking alone gets a row without icons or voice, while a double talk
  // takes the normal form with both.
  LogBlockController& row =
      LogBlockController::Add(line.name.empty() ? LogRow::monologue : LogRow::normal, LogParent());
  if (line.name.empty()) {
    row.InitMonologue(line.text);
  } else if (line.is_player_talk && !line.is_double_talk) {
    row.InitPlayerLog(line.name, line.text);
  } else {
    row.Init(line.name, LogBlockController::SpeakerIcons(line.icon), line.text, last_voice, !last_voice.empty(),
             line.is_player_talk);
  }
  Player().menuController->SetLogStartPos();
}

void Z8ChatController::AddLogSelection(const std::string& chat_text) {
  LogBlockController::Add(LogRow::selection, LogParent()).SetSerifText(chat_text);
  Player().menuController->SetLogStartPos();
}

void Z8ChatController::ClearLog() { DestroyChildren(LogParent()); }

// ---- the window

void Z8ChatController::SetChatAlphaDirect(float alpha) {
  // A fade still running would overwrite the alpha set here.
  KillTweensOf(*canvasGroup);
  canvasGroup->SetAlpha(alpha);
  canvasGroup->SetTakesTaps(alpha > 0);
}

void Z8ChatController::ClearTexts() {
  chat_box->SetText("");
  kyara_name->SetText("");
  kyara_name->object.Parent()->SetActive(false);
}

void Z8ChatController::ShowChat(bool tap) {
  KillTweensOf(*canvasGroup);
  canvasGroup->SetTakesTaps(true);
  const Tween fade = FadeTo(*canvasGroup, 1, chat_fade_time);
  if (tap) fade.OnComplete([] { Player().TouchScreen(); });
}

void Z8ChatController::UnshowChat() {
  KillTweensOf(*canvasGroup);
  // Taps are refused from the start of the fade, but the texts stay until its end so that they
  // fade with the window.
  canvasGroup->SetTakesTaps(false);
  FadeTo(*canvasGroup, 0, chat_fade_time).OnComplete([this] {
    Player().TouchScreen();
    ClearTexts();
  });
}

void Z8ChatController::FadeOutChat() {
  constexpr double fadeTime = 0.7;
  // Unlike UnshowChat, this sends no touch and keeps the texts.
  FadeTo(*canvasGroup, 0, fadeTime).OnComplete([this] { object.SetActive(false); });
}

void Z8ChatController::SetClearness(float opacity) { ChatBackImg->SetColour({1, 1, 1, opacity}); }

void Z8ChatController::ShowStillLook(bool isStill) {
  KillTweensOf(*still_canvas_group);
  // Switching back within the 0.3 seconds would otherwise leave two fades pulling the same widget
  // in opposite directions.
  for (const Ref<Image>& image : {ChatNameTalkBanner, ChatBackImg, stillVeil}) KillTweensOf(*image);
  KillTweensOf(*kyara_name);
  still_canvas_group->object.SetActive(true);
  // isStill doubles as the target alpha, 1 or 0, and the frame gets the opposite. The group is
  // active during both fades and is switched off only after fading out.
  FadeTo(*still_canvas_group, isStill, chat_fade_time).OnComplete([this, isStill] {
    still_canvas_group->object.SetActive(isStill);
  });
  FadeTo(*stillVeil, isStill, chat_fade_time);
  FadeTo(*ChatNameTalkBanner, !isStill, chat_fade_time);
  FadeTo(*ChatBackImg, isStill ? 0 : Util::LoadFloat(Util::PPKeys::STORY_TEXT_BG_CLEAR_STORY, 1), chat_fade_time);
  ColourTo(*kyara_name, isStill ? still_name_color : normal_name_color, chat_fade_time);
  // Set at once rather than after the fade, so that a change of opacity in the options leaves the
  // vanishing background alone.
  Player().is_still = isStill;
}

void Z8ChatController::Describe(Description& d) {
  using T = Z8ChatController;
  d.Members<&T::canvasGroup, &T::still_canvas_group, &T::chat_box, &T::kyara_name, &T::ChatNameTalkBanner,
            &T::still_kyara_name_back, &T::ChatBackImg, &T::sentenceEnd, &T::stillVeil, &T::ChatName_back_spr,
            &T::still_kyara_name_back_spr, &T::VoicePlayButton, &T::OnceMoreVoice>();
}

}  // namespace story
