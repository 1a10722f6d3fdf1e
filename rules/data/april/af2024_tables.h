// The April game of 2024: the states of a hand, and the tables of constants, help pages, what the characters say, and
// the odds of the card game.
#pragma once

#include "core/date_time.h"
#include "core/ordered_map.h"
#include "util/ids.h"

class Sheet;

namespace Af2024 {

enum class MemberRank : int32_t { One = 1, Two, Three };
enum class HelpType : int32_t { AFTop = 1, CharacterSelect, GamePlay };
enum class ResultType : int32_t {  // the player's result first, then the character's
  None,
  NaturalBlackjackWin,   // both have a natural, and both win
  NaturalBlackjackLose,  // only the player has one, and the character loses
  WinLose,
  LoseWin,
  LoseLose,
  GameDraw
};
// The server's record of the current hand. The device keeps one, too: if the two differ, the hand is lost.
enum class GameStatus : int32_t {
  Null = -1,
  Ready,        // no hand is played
  NormalStage,  // a hand is played
  // The same; the player has a natural (21 with two cards), and will be offered the special stage.
  NormalStageWithSpecial,
  SpecialStageReady,  // the player has accepted the offer
  SpecialStage,       // a hand of the special stage is played
  Error
};
enum class AF2024TextType : int32_t {
  GameStart = 1,
  GameCharacterDrawCard,
  GameCharacterStand,
  GameDrawCardEffect,
  GameStanding,  // while the player hesitates
  GameCharacterWin,
  GameCharacterLose,
  GameCharacterGameDraw,
  GameStartSpecialStage,
  ShareRankOne,
  ShareRankTwo,
  ShareRankThree
};

struct GlobalTable {
  GlobalTable() = default;
  explicit GlobalTable(const Sheet& sheet);

  MemberRank GetMemberRank(int total_earned_coin_count) const;
  int GetBetMaxCoin(MemberRank rank) const;

  int FirstGetCoin = 0;
  int BetMinCoin = 0, BetMaxCoinRankOne = 0, BetMaxCoinRankTwo = 0, BetMaxCoinRankThree = 0;
  std::array<int, 3> SpecialBetRates{};  // the factors by which the player can raise the stake on the special stage
  int Rank2CoinBorderline = 0, Rank3CoinBorderline = 0;  // the earned coins that these ranks need
  Manager::ItemID CoinID{};
  int CoinTwoEffectCoin = 0, CoinThreeEffectCoin = 0;  // the numbers of coins from which a larger pile is shown
};

class HelpTable {
 public:
  struct HelpInfo {
    int no = 0;
    std::string image_name;
    bool help_kyousei = false;  // shown automatically, once
  };

  HelpTable() = default;
  explicit HelpTable(const Sheet& sheet);
  std::vector<HelpInfo> GetHelpInfo(HelpType type) const;  // sorted by number

 private:
  OrderedMap<HelpType, std::vector<HelpInfo>> helpTable;
};

class TextTable {
 public:
  struct TextInfo {
    AF2024TextType type{};
    Manager::CharaId chara_id{};
    std::string message, voice_name;
    float await_time = 0;  // seconds for which it is shown; negative: until the voice has ended
  };

  TextTable() = default;
  explicit TextTable(const Sheet& sheet);
  TextInfo GetTextInfo(AF2024TextType textType, Manager::CharaId charaId) const;  // a random line
  std::vector<std::string> GetVoiceList(Manager::CharaId charaId) const;  // the voices of all the character's lines

 private:
  std::vector<TextInfo> textTable;
};

namespace InGame {

// The chance that the dealer (the character) draws another card, by the coins that the player has earned so far.
class HitProbTable {
 public:
  struct Info {
    int coin_max = 0;  // the highest number of earned coins for which the row applies
    int card_max = 0;  // the highest total of the dealer's cards for which it applies
    int prob = 0;      // in percent
  };

  HitProbTable() = default;
  explicit HitProbTable(const Sheet& sheet);
  std::vector<Info> GetGroup(int coin) const;  // the rows for so many earned coins

 private:
  std::vector<Info> infos;
};

// The payment for each coin of the stake, by result, in thousandths.
class ReturnRate {
 public:
  enum class Stage : int32_t { Normal = 1, Special };

  ReturnRate() = default;
  explicit ReturnRate(const Sheet& sheet);
  int GetRate(Stage stage, ResultType resultType) const;
  int64_t GetPayout(Stage stage, ResultType resultType, int64_t stake) const {
    return stake * GetRate(stage, resultType) / 1000;
  }

 private:
  std::map<std::pair<Stage, ResultType>, int> dict;
};

}  // namespace InGame

}  // namespace Af2024
