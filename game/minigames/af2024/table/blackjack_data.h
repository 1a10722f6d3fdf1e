// BlackJackData: the current game, which is stored on this device, so that it continues with the same cards after a
// restart.
#pragma once

#include "data/april/af2024_data.h"

namespace Af2024::InGame {

// How an unfinished game continues, judged by the states that the server and this device have stored.
enum class Comeback {
  None,    // there is no unfinished game
  Start,   // the server has started it, but its reply was lost; sending the start again costs nothing
  Play,    // the game goes on
  Result,  // the game has been decided; the server may already know the result
  Lost,    // the game can't continue
};
struct SavedHand {
  bool exists = false, isDecided = false;
  GameStatus status = GameStatus::Ready;  // as the server last reported it
};
Comeback ComebackOf(const SavedHand& saved, GameStatus server);

class BlackJackData {
 public:
  GameStatus gameStatus = GameStatus::Ready;
  bool IsUserNaturalBlackJack = false, IsCharacterNaturalBlackJack = false;
  int HitCount = 0;   // how many cards the player has taken after the first two
  int TotalCoin = 0;  // the coins that the player had earned before this game
  Manager::CharaId CharacterID{};
  int BetCoin = 0, BetRate = 0;  // BetRate: the multiple of the bet in the special stage

  bool IsSpecialStage() const {
    return gameStatus == GameStatus::SpecialStageReady || gameStatus == GameStatus::SpecialStage;
  }
  int64_t Stake() const { return int64_t(BetCoin) * (IsSpecialStage() ? BetRate : 1); }
  int SessionID() const { return sessionID; }  // the seed from which the deck is shuffled

  void StartSession();                   // shuffles a new deck
  std::string GenerateCardSeed() const;  // names the deck in requests, for example "id:5"
  std::string GetPlayRecord() const;     // the record of the game for the server, as JSON

  // `known`: the state that the server has confirmed; Ready until it has answered the start.
  void Save(GameStatus known, bool isDecided = false) const;
  static void Delete();
  void DataCheckAndLoad();  // restores the stored game, if there is one
  static SavedHand Saved();

 private:
  static std::optional<BlackJackData> Read();

  int sessionID = 0;
};

}  // namespace Af2024::InGame
