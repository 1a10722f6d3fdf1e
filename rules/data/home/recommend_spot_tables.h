// The training spot that a character recommends on the training tab: the draw of the reason, and what the character
// says.
#pragma once

#include "core/ordered_map.h"
#include "util/ids.h"

class Sheet;

namespace Manager {

// The reason for a recommendation. Connection: the spot belongs to the character; Unread: its main episodes aren't all
// read (SubEpi: its sub episodes); ScoreReward: it has the most rewards for scores left.
enum class RecommendSpotType : int32_t {
  None,
  TutorialGoal,
  LimitedEvent,
  Event,
  ConnectionSpotUnread,
  CountrySpotUnread,
  SubEpiUnread,
  ScoreReward,
  Connection,
  Random,
};

// The phrases for these reasons; SpotText is the phrase that follows the spot's name.
enum class RecommendSpotSpeechBubbleType : int32_t {
  None,
  SpotText,
  Event,
  UnRead,
  Connection,
  ScoreReward,
  LimitedEvent,
  TutorialGoal,
  ConnectionSpotUnread,
  CountrySpotUnread,
  SubEpiUnread,
  Random,
};

class RecommendSpotTable {
 public:
  struct Info {
    int id = 0;
    int lottery_rate = 0;  // its weight in the draw
  };

  RecommendSpotTable() = default;
  explicit RecommendSpotTable(const Sheet& sheet);

  // Draws one of these kinds by weight; None if all weights are 0.
  RecommendSpotType GetLotteryRecommendSpotType(const std::vector<RecommendSpotType>& targetRecommendSpotType) const;
  static int Lottery(const std::vector<int>& lotteryRateList);  // draws an index by weight
  const Info& GetInfo(RecommendSpotType type) const;            // a missing kind is reported to developers

 private:
  OrderedMap<RecommendSpotType, Info> dict;
};

class RecommedSpotSpeechBubbleTable {
 public:
  struct Info {
    CharaId charaID{};
    RecommendSpotSpeechBubbleType type{};
    std::string text;
  };

  RecommedSpotSpeechBubbleTable() = default;
  explicit RecommedSpotSpeechBubbleTable(const Sheet& sheet);
  // The first text of this character and type. (Despite the name, nothing is drawn.)
  const std::string& GetLotterySpeechBubbleText(CharaId charaID, RecommendSpotSpeechBubbleType type) const;

 private:
  std::vector<Info> list;
};

}  // namespace Manager
