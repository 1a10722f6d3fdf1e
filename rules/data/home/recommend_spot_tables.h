// The training spot that a character recommends on the training tab: which kind of reason is drawn, and what they say.
#pragma once

#include "core/ordered_map.h"
#include "util/ids.h"

class Sheet;

namespace Manager {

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
    int lottery_rate = 0;
  };

  RecommendSpotTable() = default;
  explicit RecommendSpotTable(const Sheet& sheet);

  // Draws one of these kinds by weight; None if all weights are 0.
  RecommendSpotType GetLotteryRecommendSpotType(const std::vector<RecommendSpotType>& targetRecommendSpotType) const;
  static int Lottery(const std::vector<int>& lotteryRateList);  // an index, by weight
  const Info& GetInfo(RecommendSpotType type) const;            // for developers: reports a missing kind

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
  // The first such text; nothing is drawn.
  const std::string& GetLotterySpeechBubbleText(CharaId charaID, RecommendSpotSpeechBubbleType type) const;

 private:
  std::vector<Info> list;
};

}  // namespace Manager
