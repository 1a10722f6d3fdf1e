/*
 * Gives the dealer a voice, a pose and a balloon that follow the states of a game. OnState starts
 * and stops the timer for a slow player, while UIUpdate is a task that ends when the reaction to a
 * state is over. Lines in the balloon share one work, speaking, so a new line stops the one before
 * it. CharacterTurn notes a drawn card in hasNewCard, and the next Play state uses that note up.
 */
#include "minigames/af2024/table/character.h"

#include "core/random.h"
#include "engine/answer.h"
#include "engine/description.h"
#include "engine/motion/tween.h"
#include "engine/text/text.h"
#include "engine/widgets/canvas_group.h"
#include "minigames/af2024/af2024_util.h"
#include "minigames/af2024/table/controls.h"
#include "resources/audio_manager.h"
#include "resources/resource_manager.h"

namespace Af2024::InGame {

static const KnownComponent<Af2024InGameCharacter> knownAf2024InGameCharacter;

void Af2024InGameCharacter::OnState(InGameState state) {
  // The handle is kept so that Hit or Stand can end the wait; the comment comes if neither arrives
  // within 10 seconds.
  if (state == InGameState::UserTurn) waiting = StartTask(UserAFK());
  if (state == InGameState::Hit || state == InGameState::Stand) waiting.Stop();
}

Task<> Af2024InGameCharacter::UIUpdate(InGameState state) {
  using enum InGameState;
  switch (state) {
    case Init:
    case LoadInit:
    case RestartInit:
      // Three states lead here, but the voices and the figure are loaded once. The flag is set
      // before the wait, so a second entry can't start another load.
      if (!std::exchange(isInit, true)) co_await CharacterInit();
      SetPose(CharacterViewType::Play_Normal);
      isCharacterEnd = false;
      break;
    case Start:
      StartTask(Say(AF2024TextType::GameStart));  // while the request to the server is running
      break;
    case StartPlay:
    case NBStart:
      // Holds the game until the greeting begun in Start has ended, however fast the server
      // answered.
      co_await Until([this] { return !speaking.IsRunning(); });
      break;
    case CharacterTurnStart:
      co_await CharacterTurn();
      break;
    case Play:  // the dealer's new card is on the table now
      // The exchange clears the flag even if the other conditions fail, so a card gets at most one
      // comment. A shown sum of 22 gets none.
      if (std::exchange(hasNewCard, false) && info->Result == ResultType::None &&
          info->hands->character.SumShown() <= Blackjack)
        co_await SayOrSkip(AF2024TextType::GameDrawCardEffect);
      break;
    case ResultEnd:
      co_await ShowResult();
      co_await Seconds(0.5);
      break;
    case SpecialStageWindow:
      SetPose(CharacterViewType::Play_Normal);
      StartTask(PlayVoice(GetInfo(AF2024TextType::GameStartSpecialStage).voice_name));
      break;
    default:
      break;
  }
}

Task<> Af2024InGameCharacter::CharacterInit() {
  const std::vector<std::string> voices = Af2024Util::TheData().Text->GetVoiceList(data->CharacterID);
  co_await Manager::ResourceManager::Instance()->LoadObjectbyListAsync(voices);
  co_await characterView->Init(data->CharacterID, CharacterViewType::Play_Normal);
}

// ---- speaking

TextTable::TextInfo Af2024InGameCharacter::GetInfo(AF2024TextType type) const {
  return Af2024Util::TheData().Text->GetTextInfo(type, data->CharacterID);
}

// Says a line, which replaces the previous one.
Task<> Af2024InGameCharacter::Say(AF2024TextType type) {
  speaking.Stop();
  // mine stays with this line, because speaking may already refer to a later one while this task
  // waits.
  const Work mine = speaking = StartTask(ShowMessage(GetInfo(type)));
  co_await mine.End();
}

Task<> Af2024InGameCharacter::SayOrSkip(AF2024TextType type) {
  speaking.Stop();
  const Work mine = speaking = StartTask(ShowMessage(GetInfo(type)));
  // A skip ends this wait but not the line, which goes on until it is over or another line stops
  // it.
  co_await Until([this, mine] { return !mine.IsRunning() || info->skipButton->IsSkip(); });
}

Task<> Af2024InGameCharacter::ShowMessage(TextTable::TextInfo line) {
  co_await PlayVoice(line.voice_name);
  message->SetText(line.message);
  // The previous line may still be fading out, and that tween would work against the fade to 1.
  KillTweensOf(*balloon);
  FadeTo(*balloon, 1, 0.12);
  // A time of 0 or more is a fixed number of seconds. A negative one follows the voice, and the
  // wait also ends if source becomes empty.
  if (line.await_time >= 0)
    co_await Seconds(line.await_time);
  else if (source)
    co_await Until([this] { return !source || !source->IsPlaying(); });
  else
    co_await Seconds(1.5);
  FadeTo(*balloon, 0, 0.2);
}

// Ends when the voice has started, or if there is none.
Task<> Af2024InGameCharacter::PlayVoice(std::string name) {
  if (name.empty()) co_return;
  // Both callbacks give this signal. If only begin gave it, a line whose voice never starts would
  // never reach the balloon.
  const Signal isDecided;
  const auto begin = [this, isDecided](AudioSource& voice) {
    if (source) source->Stop();
    source = voice;
    isDecided.Give();
  };
  Manager::AudioManager::Instance()->PlayVoice(name, {*this, begin}, {}, {*this, [isDecided] { isDecided.Give(); }});
  co_await isDecided;
}

// ---- during a game

Task<> Af2024InGameCharacter::CharacterTurn() {
  constexpr int CharacterStandMessageRate = 60;  // percent
  const CardHand& hand = info->hands->character;
  if (info->skipButton->IsSkip() || isCharacterEnd) co_return;
  hasNewCard = hand.HasUnshown();
  if (hasNewCard) co_return co_await SayOrSkip(AF2024TextType::GameCharacterDrawCard);
  // Set before the random choice, so standing is considered once a game, whether or not the line
  // is said.
  isCharacterEnd = true;
  if (hand.Sum() <= Blackjack && Random::Shared().Int(0, 100) < CharacterStandMessageRate)
    co_await SayOrSkip(AF2024TextType::GameCharacterStand);
}

Task<> Af2024InGameCharacter::ShowResult() {
  using enum ThisResult;
  constexpr std::pair<AF2024TextType, CharacterViewType> reactions[] = {
      {AF2024TextType::GameCharacterWin, CharacterViewType::Play_Win},
      {AF2024TextType::GameCharacterLose, CharacterViewType::Play_Lose},
      {AF2024TextType::GameCharacterGameDraw, CharacterViewType::Play_Normal}};
  // The index relies on the order win, lose, draw in ThisResult: Win gives 0 and a draw 2. The
  // result is the dealer's own, so their win is the player's loss.
  const auto& [line, pose] = reactions[int(info->ResultOf(false)) - int(Win)];
  SetPose(pose);
  co_await Say(line);
}

// Comments if the player takes a long time.
Task<> Af2024InGameCharacter::UserAFK() {
  constexpr double userAFKTime = 10;
  co_await Seconds(userAFKTime);
  co_await Say(AF2024TextType::GameStanding);
}

void Af2024InGameCharacter::Describe(Description& d) {
  using T = Af2024InGameCharacter;
  d.Members<&T::characterView, &T::balloon, &T::message>();
}

}  // namespace Af2024::InGame
