/*
 * Runs an episode's commands one after the other and sends each to the handler for its type.
 * StartEpisode loads the story, steps through the script and cleans up at the end;
 * PrepareRestartEpisode sends the recorded commands of an interrupted episode through the same
 * handlers. The manner in the Cue tells a handler whether to play in full, to hurry through, or
 * only to rebuild screen and log. A replay has no script, so each handler must deal with that case
 * before it touches cue.script. Recorded choices and gains come from two queues that the replay
 * fills beforehand.
 */
#include "training/episodes/episode_player.h"

#include "core/text.h"
#include "data/data_manager.h"
#include "data/player/story_texts.h"
#include "engine/time.h"
#include "resources/icons.h"
#include "story/importer.h"
#include "story/stage/z8_effect_controller.h"
#include "training/flow/views.h"
#include "training/rules/episode_script.h"
#include "util/text.h"

namespace Ikusei {

using story::ChatCommandType, story::OtherCommandType, story::SelectionCommandType, story::Z8ChatCommandType;

constexpr Colour black{0, 0, 0, 1}, white{1, 1, 1, 1};

// Counts line breaks, plus one for a last line without a break, so even an empty text has one line
// and the index starts at 0. "a", "\n", "b" make two lines: 0.3 seconds at speed 2, 0.7 at speed
// 3. Slower speeds and texts of more than three lines add nothing.
double GetEpisodeTextWaitTimeInAuto(int textSpeedValue, const std::vector<std::string>& text) {
  constexpr double whenFast[] = {0, 0.3, 0.5}, whenAtOnce[] = {0.5, 0.7, 0.9};  // indexed by the number of lines
  const auto lines = std::ranges::count(text, "\n") + (text.empty() || text.back() != "\n");
  if (lines > 3) return 0;
  return textSpeedValue == 2 ? whenFast[lines - 1] : textSpeedValue == 3 ? whenAtOnce[lines - 1] : 0;
}

// isOwn is true when putting in the player's name has changed the title, so the raw title has to
// be compared with the converted one.
static EpisodeInfo GetEpisodeData(const Z8ChatCommandType::Show& show) {
  const std::string name = Util::SelfNameTransForm(show.chatTitle);
  return {.text = Util::SelfNameTransForm(Util::GetStringArray(show.chat)),
          .name = name,
          .charaId = story::IconNumbers(show.icon),
          .voiceFile = show.voiceName,
          .layered2dSystemName = show.charaSystemName,
          .isOwn = name != show.chatTitle,
          .isDoubleSpeak = story::CheckDoubleKyaraTalk(show.chatTitle)};
}

// Characters and spots get a numbered name, such as epi_chara_icon_3 for character 3. Types that
// aren't listed get an empty name.
static std::string GetEpisodeIconName(EpisodeType type, CharaId charaId, ResinId resinId, CardId mainCharaCardId) {
  switch (type) {
    case EpisodeType::CharaMain:
    case EpisodeType::CharaSub:
      return fmt::format("epi_chara_icon_{}", int(charaId));
    case EpisodeType::SpotMain:
    case EpisodeType::SpotSub:
      return fmt::format("epi_resin_icon_{}", int(resinId));
    case EpisodeType::Card:
      return Icons::OfCard(mainCharaCardId);
    case EpisodeType::Rest:
      return "epi_rest_icon";
  }
  return "";
}

// Removes and returns the first element, or returns nothing if the queue is empty. The element is
// moved out before pop_front destroys it.
template <class T>
static std::optional<T> Take(std::deque<T>& queue) {
  if (queue.empty()) return {};
  std::optional<T> first = std::move(queue.front());
  queue.pop_front();
  return first;
}

// ---- an episode

Task<bool> EpisodePlayer::StartEpisode(IkuEpiId id, ComebackTimingType timing, EpisodeManner manner) {
  data.Trace("startEpisode : {}", int(id));
  view->layered2dCharacter->HideMainCharacter();
  view->ClearBottomArea();
  const std::optional<story::StoryInfo> story = co_await EpisodeResources::GetStoryInfo(data, id);
  // Without a story the episode is dropped from the saved data, and false lets the run go on as
  // after an episode that doesn't jump.
  if (!story) {
    data.ClearCurrentEpisodeData(id);
    co_return false;
  }
  co_await resources.LoadEpisodeResource(*story);

  EpisodeScript script(data, id, *story, timing, manner.startOnTheWay);
  // An episode resumed on the way doesn't repeat its title; PrepareRestartEpisode has a log entry
  // for it instead.
  if (!manner.startOnTheWay && data.IsShowEpisodeTitleCutIn(id)) co_await ShowTitleCutIn(id);
  if (manner.fillBlackBG) view->background->FillColor(black, 0.2);
  // Commands that take no time follow each other within one frame until the budget is spent; then
  // the loop yields, so that a long skipped stretch doesn't freeze the screen.
  for (story::FrameBudget budget; script.Step();) {
    // Read anew for each command, so that skipping can begin in the middle of an episode.
    // SetSkipping is repeated each time because a choice switches it off.
    const bool skips = data.settings.IsSkipCurrentEpisode();
    if (skips) SetSkipping(true);
    co_await Run(script.Current().CommandType,
                 {&script.Command(), id, skips ? Manner::skip : Manner::play, &script, manner.fillBlackBG});
    if (budget.IsSpent()) co_await NextFrame();
  }
  // Finish supplies the closing notices and must come before ProcessEpisodeEnd clears the current
  // state.
  co_await ProcessEpisodeEnd(script.Finish());
  co_return script.GoesToTurnStart();
}

Task<> EpisodePlayer::ShowTitleCutIn(IkuEpiId id) {
  const IkuseiDataManager::EpisodeTitle title = data.GetEpisodeInfo(id);
  data.log.AddLogEpisodeTitle(title.typeText, title.title);
  co_await view->episodeStartCutIn->AnimateCutIn(title.type, title.typeText, title.name, title.title);
}

// The notices come first, while the episode is still on screen. The view is cleared before the
// resources of the episode are unloaded.
Task<> EpisodePlayer::ProcessEpisodeEnd(Notices notices) {
  view->background->FillColor(white, 0);
  for (const NoticeInfo& notice : notices) co_await presenter.ShowNotice(notice, {.waitTouch = true});
  SetSkipping(false);
  view->ClearEpisode();
  data.ClearCurrentEpisodeState();
  resources.UnLoadEpisodeResource();
}

void EpisodePlayer::SetSkipping(bool isSkipping) {
  if (isSkipping) view->background->FillColor(white, 0);
  view->systemButtons->SetEnabled(!isSkipping);
  view->SetEpisodeSkip(isSkipping);
}

// Rebuilds the episode by running only the commands that were recorded, so branches not taken are
// never visited. If the story can't be loaded, nothing is restored.
Task<> EpisodePlayer::PrepareRestartEpisode(IkuEpiId id) {
  data.Trace("PrepareRestartEpisode : {}", int(id));
  const std::optional<story::StoryInfo> story = co_await EpisodeResources::GetStoryInfo(data, id);
  if (!story) co_return;
  co_await resources.LoadEpisodeResource(*story);
  if (data.IsShowEpisodeTitleCutIn(id)) {
    const IkuseiDataManager::EpisodeTitle title = data.GetEpisodeInfo(id);
    data.log.AddLogEpisodeTitle(title.typeText, title.title);
  }

  // A copy, so that the lists stay the same while the handlers below are suspended.
  const IkuseiDataStorage recorded = data.State();
  // Selection and Gain each take one entry per command, so the order of the lists must match that
  // of the recorded commands. assign also drops what an earlier replay has left.
  selectedTexts.assign(recorded.currentEpisodeSelectedTextList.begin(), recorded.currentEpisodeSelectedTextList.end());
  ikuGetNotices.assign(recorded.currentEpisodeIkuGetNoticeList.begin(), recorded.currentEpisodeIkuGetNoticeList.end());
  story::StoryCursor cursor(*story);
  for (const int commandId : recorded.currentEpisodeCommandIdList) {
    // Step goes to the command that next names, so setting it first makes the cursor jump from one
    // recorded command to the next.
    cursor.next = commandId;
    if (!cursor.Step()) break;
    data.Trace("prepare command {} prepare function id : {}", cursor.Current().CommandType, commandId);
    if (cursor.Object()) co_await Run(cursor.Current().CommandType, {&cursor.Object(), id, Manner::replay});
  }
}

// ---- its commands

Task<> EpisodePlayer::Run(std::string commandType, Cue cue) {
  using T = EpisodePlayer;
  // Commands without a handler show nothing.
  static const std::map<std::string_view, Task<> (T::*)(Cue)> handlers = {
      {"Image", &T::Image},   {"Kyara", &T::Model},      {"Layered2D", &T::Model},     {"Effect", &T::Effect},
      {"Music", &T::Music},   {"Title", &T::Title},      {"Other", &T::Other},         {"Wait", &T::Other},
      {"Chat", &T::Chat},     {"IkuGet", &T::Gain},      {"Selection", &T::Selection}, {"Chara", nullptr},
      {"Condition", nullptr}, {"IkuCondition", nullptr}, {"IkuGoTurn", nullptr},
  };
  // A null handler marks a type that is known but has nothing to show. A type that isn't in the
  // table is logged as an error, and the episode goes on.
  const auto handler = handlers.find(commandType);
  if (handler == handlers.end())
    Debug::LogErrorFormat("nextCommandInfo.CommandType : {}", commandType);
  else if (handler->second)
    co_await (this->*handler->second)(cue);
}

// SpeedOf is a factor on durations, not a rate: a move of 2 seconds takes 1 at 0.5. When skipping
// or replaying it is 0, so the picture reaches its final state at once.
Task<> EpisodePlayer::Image(Cue cue) { co_return view->episodeImage->PlayCommand(*cue.command, SpeedOf(cue)); }
Task<> EpisodePlayer::Model(Cue cue) { co_return view->layered2dCharacter->PlayCommand(*cue.command, SpeedOf(cue)); }

// Holds up the script until the effect is over, so it is left out unless the episode is played in
// full.
Task<> EpisodePlayer::Effect(Cue cue) {
  if (cue.manner == Manner::play) co_await view->episodeEffect->PlayWaitCommand(*cue.command);
}

// Music commands are carried out in every manner, so that the right music is on when normal play
// sets in after a skip or a replay.
Task<> EpisodePlayer::Music(Cue cue) {
  if (cue.manner != Manner::play) co_return IkuseiSoundManager::PlayCommandInBackground(*cue.command);
  IkuseiSoundManager::PlayCommand(*cue.command, data.EpisodePlaySpeed);
}

// The command only says when; the texts come from the episode's table row. Line breaks are removed
// without a space in their place, so "A<br>B" becomes "AB".
Task<> EpisodePlayer::Title(Cue cue) {
  if (cue.manner == Manner::replay || !cue.command->As<story::TitleCommandType::Show>()) co_return;
  const EpisodeRow& row = Manager::Store().iku_epi_table->GetInfo(cue.id);
  view->episodeTitle->Show(Strings::Trim(Strings::Replace(Strings::Replace(row.title, "<br>", ""), "\n", "")),
                           IkuseiUtil::GetEpisodeTypeText(row.type),
                           GetEpisodeIconName(row.type, row.chara_id, data.GetResinId(), data.MainCharacterCardId()));
}

Task<> EpisodePlayer::Other(Cue cue) {
  if (cue.manner == Manner::replay) co_return;
  // Comes before the test for skipping, since a skipped episode has to stop here too. Waits and
  // touches below are passed over when skipping.
  if (cue.command->As<OtherCommandType::EndScript>()) co_return cue.script->Stop();
  if (cue.manner == Manner::skip) co_return;
  if (const auto* wait = cue.command->As<OtherCommandType::Wait>())
    co_await Seconds(wait->time * data.EpisodePlaySpeed);
  else if (cue.command->As<OtherCommandType::Touch>())
    co_await view->WaitTouchOrAuto();
  else
    cue.command->LogUnregistered();
}

// A replay only logs the recorded answer. Otherwise even a skipped episode halts here, and the
// answer goes to the script, which chooses the branch.
Task<> EpisodePlayer::Selection(Cue cue) {
  if (cue.manner == Manner::replay) {
    if (const auto text = Take(selectedTexts)) data.log.AddLogSystemMessageOneBox(*text);
    co_return;
  }
  SetSkipping(false);  // the next command continues the skipping
  // Passed on as a function, not as a value, because ChoiceView asks again after its pause and the
  // player may have changed the setting by then.
  const auto stops = [this] { return data.settings.IsStopSelection(); };
  if (stops()) presenter.KeepAwake(false);
  view->charaMessage->ShowMessageObject();  // a player who has skipped to a choice wants to see the message
  std::optional<ChoiceView::Pick> pick;
  if (const auto* plain = cue.command->As<SelectionCommandType::Show>()) {
    pick = co_await view->choice->PlayWaitCommandShow(*plain, stops);
  } else if (const auto* chance = cue.command->As<SelectionCommandType::Probability>()) {
    const int paramCode = Strings::ToInt(chance->paramCode).value_or(0);
    // Code 0 means that the chance depends on no parameter. ChanceOfAnswer then ignores param, so
    // the 1 is only a filler.
    const int param = paramCode == 0 ? 1 : data.GetCurrentParam(ParamType(paramCode));
    pick = co_await view->choice->PlayWaitCommandProbability(*chance, param, stops);
  }
  // There is no pick if all the answers were empty or the command is of neither kind; the script
  // then isn't told of a choice.
  if (pick) cue.script->Select(pick->selectionId, pick->selectionNo, pick->selectedText);
  view->ClearMessage();
  if (data.settings.IsIkuseiAuto() && data.IsTextAuto()) presenter.KeepAwake(true);
}

// In a replay the gain was already granted, so its notice only goes to the log. Otherwise the
// script hands out the gain, and skills that come with it are shown before the notice itself.
Task<> EpisodePlayer::Gain(Cue cue) {
  if (cue.manner == Manner::replay) {
    if (const auto notice = Take(ikuGetNotices)) co_await presenter.ShowNotice(*notice, {.isLogOnly = true});
    co_return;
  }
  if (cue.fillBlackBG) view->background->FillColor(white, 0);
  auto [notice, skills] = cue.script->Gain();
  view->systemMessage->ReleaseGoChatEnd();
  view->ClearBottomArea();
  if (skills) co_await presenter.PlayCutInAndNotice(*std::move(skills));

  // These two kinds of notice need the place of the character, who returns afterwards. After the
  // last command that is pointless, as the end of the episode clears the view.
  const bool needsRoom = notice.type == NoticeType::ParamAtEpisode || notice.type == NoticeType::Characteristic;
  if (needsRoom) view->layered2dCharacter->TransparentEpisodeCharacter();
  co_await presenter.ShowNotice(notice);
  if (needsRoom && !cue.script->IsLast()) view->layered2dCharacter->ShowEpisodeCharacter();
  if (cue.manner == Manner::skip) view->SetEpisodeSkip(!cue.script->IsLast());
}

Task<> EpisodePlayer::Chat(Cue cue) {
  const auto* line = cue.command->As<Z8ChatCommandType::Show>();
  // A replay restores only the log entry of a line, not the message box. A skipped line is still
  // shown, but without voice and without waiting for the reader.
  if (cue.manner == Manner::replay) {
    if (line) data.log.AddLogCharaMessage(GetEpisodeData(*line));
  } else if (line && cue.manner == Manner::skip) {
    co_await view->ShowCharaMessage(GetEpisodeData(*line), {});
  } else if (line) {
    co_await Speak(GetEpisodeData(*line), line->chat);
  } else if (cue.command->As<ChatCommandType::On>()) {
    view->ShowCharaMessage();
  } else if (cue.command->As<ChatCommandType::Off>()) {
    view->ClearBottomArea();
  }
}

Task<> EpisodePlayer::Speak(EpisodeInfo info, std::string chat) {
  const Ref<Layered2dCharacterView> models = view->layered2dCharacter;
  const bool hasVoice = IsPlayVoice() && !info.voiceFile.empty();
  models->PlayVoiceEpisodeCharacter(chat, info.layered2dSystemName, hasVoice);
  Callback<> voiceAction;
  if (hasVoice) {
    // The same action starts the voice now and is given to the message for repeating it. It hands
    // each new audio source to the models, from which WaitForReader learns whether a voice is
    // still playing.
    voiceAction = {*models, [models, file = info.voiceFile] {
                     IkuseiSoundManager::PlayVoice(
                         file, {*models, [models](AudioSource& source) { models->SetAudioSource(source); }});
                   }};
    voiceAction();
  }
  co_await view->ShowCharaMessage(info, voiceAction);
  co_await WaitForReader(info.text);
  models->StopVoiceEpisodeCharacter();
}

// Auto play waits for the end of the voice, also of a repeated one, and leaves some time to read. A touch of the
// player, or skipping, ends the wait.
Task<> EpisodePlayer::WaitForReader(std::vector<std::string> text) {
  const TouchWatch tapped = TouchManager::PureTouchEvent();
  const auto isPassed = [&] { return tapped || data.settings.IsSkipCurrentEpisode(); };
  // Example: with TextWaitTimeInAuto at 1 and two lines at speed 3, this is 0.5 + 1 + 0.7 = 2.2
  // seconds.
  const double readingTime =
      0.5 + view->TextWaitTimeInAuto + GetEpisodeTextWaitTimeInAuto(RunSettings::Setting().textSpeedValue, text);
  double end = Time::Now() + readingTime;
  // Each frame with a voice moves the end forward, so the reading time counts from the moment the
  // voice falls silent. Without auto play the time has no effect, and only a touch or skipping
  // ends the loop.
  for (; !isPassed() && !(data.IsTextAuto() && Time::Now() >= end); co_await NextFrame())
    if (view->layered2dCharacter->IsVoicePlaying()) end = Time::Now() + readingTime;
}

}  // namespace Ikusei
