// BlackJackData: the hand that is played, as this device keeps it. After a restart it goes on with the same cards.
#pragma once

#include "data/april/af2024_data.h"

namespace Af2024::InGame {

// What became of a hand that was left, as far as the server and this device agree.
enum class Comeback {
  None,    // there was none
  Start,   // the server has begun it, but its reply was lost: asking again costs nothing
  Play,    // it is the player's turn
  Result,  // it was decided; the server may know it already
  Lost,
};
struct SavedHand {
  bool exists = false, isDecided = false;
  GameStatus status = GameStatus::Ready;  // as the server last told it
};
Comeback ComebackOf(const SavedHand& saved, GameStatus server);

class BlackJackData {
 public:
  GameStatus gameStatus = GameStatus::Ready;
  bool IsUserNaturalBlackJack = false, IsCharacterNaturalBlackJack = false;
  int HitCount = 0;
  int TotalCoin = 0;  // that the player had earned before the hand
  Manager::CharaId CharacterID{};
  int BetCoin = 0, BetRate = 0;  // the rate of the special stage

  bool IsSpecialStage() const {
    return gameStatus == GameStatus::SpecialStageReady || gameStatus == GameStatus::SpecialStage;
  }
  int64_t Stake() const { return int64_t(BetCoin) * (IsSpecialStage() ? BetRate : 1); }
  int SessionID() const { return sessionID; }  // the seed of its deck

  void StartSession();                   // a new deck
  std::string GenerateCardSeed() const;  // "id:5"
  std::string GetPlayRecord() const;     // what the server wants to know, as JSON

  // With what the server is known to have said of the hand: Ready until it has answered its start.
  void Save(GameStatus known, bool isDecided = false) const;
  static void Delete();
  void DataCheckAndLoad();
  static SavedHand Saved();

 private:
  static std::optional<BlackJackData> Read();

  int sessionID = 0;
};

}  // namespace Af2024::InGame
