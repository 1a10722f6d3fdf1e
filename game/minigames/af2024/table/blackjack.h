// Af2024InGameBlackjack: carries out the rules in each state of the card table, and reports the start and the result of
// a game to the server.
#pragma once

#include "minigames/af2024/table/controls.h"

namespace Af2024::InGame {

// The requests for the start, the result and the reset of a game. If a request fails or isn't allowed any more, a
// dialog leads the player away, and the task never ends.
class AF2024GameAPI {
 public:
  explicit AF2024GameAPI(BlackJackData& data) : data(data) {}
  virtual ~AF2024GameAPI() = default;
  virtual Task<> StartAPI();
  virtual Task<> ResultAPI(ResultType result);
  virtual Task<> Reset();

 protected:
  BlackJackData& data;
};

class Af2024InGameBlackjack {
 public:
  Af2024InGameBlackjack(BlackJackData& data, InGameInfo& info);

  Task<InGameState> Action(InGameState state);  // returns the next state
  // For a loaded game that the server has paid already: shows the coins without it until its result has been seen.
  void TakeBackPayout();
  void SetUserAction(IsDrawEnum action) { UserAction = action; }

 private:
  void Generate();
  Task<InGameState> StartHand();
  Task<InGameState> Resume();
  Task<InGameState> AfterDeal();
  InGameState NextTurn();
  Task<InGameState> AwaitUser();
  Task<InGameState> TakeCard();
  Task<> Result();
  static void InitRank();
  static Task<> OpenRankUpWindow();

  BlackJackData& data;
  InGameInfo& info;
  std::unique_ptr<AF2024GameAPI> api;
  IsDrawEnum UserAction = IsDrawEnum::None;
};

}  // namespace Af2024::InGame
