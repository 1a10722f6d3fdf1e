// What the parts of the card table share. The table goes from state to state: each part shows the new one, then the
// rules act on it and name the next (Af2024InGameBlackjack).
#pragma once

#include "engine/object.h"
#include "minigames/af2024/rules/deal.h"
#include "minigames/af2024/table/blackjack_data.h"
#include "minigames/af2024/table/sounds.h"

namespace Af2024::InGame {

enum class InGameState : int32_t {
  Init,
  LoadInit,     // a hand that was left
  RestartInit,  // the next one
  Betting,
  Start,
  StartPlay,
  Play,
  UserTurn,
  Hit,
  Stand,
  UserTurnEnd,
  CharacterTurnStart,
  CharacterTurnEnd,
  NBStart,  // somebody has a natural
  NBUser,
  NBUserEnd,
  NBChara,
  ResultScreen,
  ResultEnd,  // the coins are counted
  SpecialStageWindow,
  SpecialStageCancel,
  SpecialStageStart,
  RankUpCheck,
  ResultEndWait,
};

class Af2024InGameCharacter;
class Af2024InGameCoinCount;
class Af2024InGameSkipButton;

// What the parts of the table know in common.
struct InGameInfo {
  std::optional<Hands> hands;
  ResultType Result = ResultType::None;  // None until the hand is decided
  std::vector<std::string> log;          // for developers

  Ref<Af2024InGameCharacter> character;
  Ref<Af2024InGameCoinCount> coinCount;
  Ref<Af2024InGameSkipButton> skipButton;

  ThisResult ResultOf(bool isUser) const { return GetThisResult(isUser, Result); }
  void Log(std::string text) { log.push_back(std::move(text)); }
  static void Describe(Description& d);
};

class UIElement : public Component {
 public:
  virtual void Init(BlackJackData& data, InGameInfo& info);
  virtual void OnState(InGameState) {}                 // all parts see it before any begins to move
  virtual Task<> UIUpdate(InGameState) { co_return; }  // one after another; the rules wait for the last

 protected:
  BlackJackData* data = nullptr;
  InGameInfo* info = nullptr;
};

}  // namespace Af2024::InGame
