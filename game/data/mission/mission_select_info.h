// MissionSelectInfo: the battles that are open to the player: stages, rivals, and the disaster that they have met.
#pragma once

#include "data/mission/my_mini.h"
#include "data/mission/yakusai_info.h"
#include "engine/callback.h"

namespace Manager {

enum class SageClass : int32_t;
enum class MissionClassStatus : int32_t { equal = 1, down, up };
enum class MissionRivalPower : int32_t { tsuyosa, akarusa, yurusa, satosa, yasashisa, surudosa };  // a parameter

namespace HomeData {

class MissionSelectInfo {
 public:
  struct MissionRivalInfo {
    int rank = 0;
    int rival_num = 0;
    std::string username;
    MissionCharaId chara_id{};        // the leader
    MissionRivalPower chara_power{};  // in which the party is strongest
    ShougouId shougou_id{};
    MedalId medal_id{};
    MissionCharaRank mission_chara_rank{};
    std::vector<MyMiniInfo> mission_characters;  // in the order of the party
  };
  struct LeaguePlayerInfo {
    std::string username, uniqueId;
    SageClass sage_class_num{};
    MissionCharaId chara_id{};
    ShougouId shougo_id{};
    int point = 0, pos = 0;
    MissionCharaRank mission_chara_rank{};
    MissionClassStatus status{};
  };
  using Stages = std::vector<std::pair<MissionStageId, int>>;  // each with its cost in MP
  using StageAction = Callback<MissionStageId>;

  MissionSelectInfo() = default;
  explicit MissionSelectInfo(const Json& home_reply);

  // ---- the disaster. There is one at a time
  std::string AddEventYakusai(const Json& reply, std::string_view key);  // its token; empty when the reply has none
  void StopYakusai() { yakusai.reset(); }
  const YakusaiInfo& GetSingleYakusai() const;  // empty without one
  bool HaveYakusai() const { return yakusai.has_value(); }
  bool HaveYakusaiEvent() const { return yakusai && yakusai->is_event; }
  bool HaveYakusaiEventCurrentTime() const { return HaveYakusaiEvent() && !yakusai->IsTimeOver(); }
  const YakusaiInfo* GetActiveTrainingAutoYakusai() const;  // one of a chain that has time left, or null
  std::vector<YakusaiInfo> GetYakusaiStages() const;        // outside events
  std::vector<YakusaiInfo> GetYakusaiEventStages() const;
  std::string_view GetAppearYakusai(int id) const;  // "event", "normal" or "none"

  // ---- stages
  int GetUseMpConst(MissionStageId stage) const;  // 999999 for one that isn't open
  Stages GetMainStages() const;
  Stages GetSpecialStages() const;
  bool IsMainStage(MissionStageId stage) const;
  bool IsSpecialStage(MissionStageId stage) const;
  void GetRivalChanceStage(StageAction callback) const;  // asks the server when what it knows has expired
  DateTime RivalChanceEnds() const { return rival_chance_expire_date; }
  void UpdateRivalStageChance(const Json& reply, const StageAction& callback);

  // ---- rivals
  void SetRivalInfo(const Json& reply);
  void SetEnemy(std::vector<MissionRivalInfo> rivals) { enemy = std::move(rivals); }
  const std::vector<MissionRivalInfo>& GetRivals() const { return enemy; }
  const MissionRivalInfo& GetSingleRival(int number) const;
  int GetRivalPartyAllParam(int number) const;

  // ---- the league of missions is over: these return empty values
  static void GetSageRankingPlayerInfo(
      SageClass sageClass, const std::function<void(int, int, const std::vector<LeaguePlayerInfo>&)>& callback);
  static LeaguePlayerInfo GetLeagueSelfInfo() { return {}; }
  static RewardGroupId GetSageReward() { return RewardGroupId::none; }

 private:
  Stages kunren_stage;
  std::vector<MissionRivalInfo> enemy;
  MissionStageId rival_chance_stage{};
  DateTime rival_chance_expire_date;
  std::optional<YakusaiInfo> yakusai;
};

}  // namespace HomeData
}  // namespace Manager
