// What the parts of the card table share. The game runs through the states below. In each state, first all parts of the
// table show it, then the rules act and return the next state (Af2024InGameBlackjack).
#pragma once

#include "engine/object.h"
#include "minigames/af2024/rules/deal.h"
#include "minigames/af2024/table/blackjack_data.h"
#include "minigames/af2024/table/sounds.h"

namespace Af2024::InGame {

enum class InGameState : int32_t {
  Init,
  LoadInit,     // resumes an unfinished game
  RestartInit,  // starts the next game
  Betting,
  Start,      // places the bet and deals
  StartPlay,  // the first cards have been dealt, and nobody has a natural
  Play,       // decides whose turn comes next
  UserTurn,   // waits until the player takes a card or stops
  Hit,
  Stand,
  UserTurnEnd,
  CharacterTurnStart,
  CharacterTurnEnd,
  NBStart,  // somebody has a natural: 21 with the first two cards
  NBUser,
  NBUserEnd,
  NBChara,
  ResultScreen,
  ResultEnd,  // the coins have been counted
  SpecialStageWindow,
  SpecialStageCancel,
  SpecialStageStart,
  RankUpCheck,
  ResultEndWait,  // waits until the player starts the next game
};

class Af2024InGameCharacter;
class Af2024InGameCoinCount;
class Af2024InGameSkipButton;

// The data that all parts of the table share.
struct InGameInfo {
  std::optional<Hands> hands;
  ResultType Result = ResultType::None;  // None while the game isn't decided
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
  virtual void OnState(InGameState) {}  // called for all parts before any UIUpdate
  // Called for one part after another; the rules act when the last one has ended.
  virtual Task<> UIUpdate(InGameState) { co_return; }

 protected:
  BlackJackData* data = nullptr;
  InGameInfo* info = nullptr;
};

}  // namespace Af2024::InGame
