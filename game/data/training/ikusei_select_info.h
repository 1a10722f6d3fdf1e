// IkuseiSelectInfo: the training spots that are open to the player, and their best runs there.
#pragma once

#include "core/date_time.h"
#include "util/ids.h"

class Json;

namespace Manager::HomeData {

struct IkuseiSelectInfo {
  struct HighScore {
    int ranking = 0;  // 1: the best run
    DateTime update_time;
    MissionCharaId kakusei_chara{};  // the character that the run has awakened
    int score = 0;
    std::vector<CardId> card_id;  // the cards of the party
    std::vector<int> card_level;
  };
  struct ResinInfo {
    ResinId id{};
    int tp_cost = 0;
    int campaign = 0;  // above 0 while the spot has a campaign
    std::vector<HighScore> highscore_info;
    std::vector<int> aquired_highscore_reward_numbers;  // the numbers of the high-score rewards that were received
  };

  IkuseiSelectInfo() = default;
  explicit IkuseiSelectInfo(const Json& reply);

  const std::vector<ResinInfo>& GetAllResinInfo() const { return resin_info; }
  const ResinInfo& GetResinInfo(ResinId id) const;  // returns an empty one for a spot that isn't open
  // What a run costs there, which a campaign may lower. A spot that has opened since the reply costs the table's price.
  int TpCostOf(ResinId id) const;
  std::vector<ResinId> GetOpenResin() const;
  std::vector<ResinId> GetCampaingResin() const;

 private:
  std::vector<ResinInfo> resin_info;
};

}  // namespace Manager::HomeData
