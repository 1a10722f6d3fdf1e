// MissionSelectInfo: the battles that are open to the player: stages, rivals, and the disaster that they have met. A
// disaster is an opponent that appears by chance, and can be fought for a limited time.
#pragma once

#include "data/mission/my_mini.h"
#include "data/mission/yakusai_info.h"
#include "engine/callback.h"

namespace Manager {

enum class SageClass : int32_t;
enum class MissionClassStatus : int32_t { equal = 1, down, up };
// The parameters of an awakened character, from Passion to Pride. The last one isn't used.
enum class MissionRivalPower : int32_t { tsuyosa, akarusa, yurusa, satosa, yasashisa, surudosa };

namespace HomeData {

class MissionSelectInfo {
 public:
  struct MissionRivalInfo {
    int rank = 0;       // the rival player's rank
    int rival_num = 0;  // the rival's number in the list, which the server knows, too
    std::string username;
    MissionCharaId chara_id{};        // the leader
    MissionRivalPower chara_power{};  // the parameter in which the party is strongest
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
  using Stages = std::vector<std::pair<MissionStageId, int>>;  // stages with their cost in MP
  using StageAction = Callback<MissionStageId>;

  MissionSelectInfo() = default;
  explicit MissionSelectInfo(const Json& home_reply);

  // ---- the disaster. There is one at a time
  // Stores the disaster in the reply's member `key`, and returns its token; empty if there is no such member.
  std::string AddEventYakusai(const Json& reply, std::string_view key);
  void StopYakusai() { yakusai.reset(); }
  const YakusaiInfo& GetSingleYakusai() const;  // returns an empty one if there is none
  bool HaveYakusai() const { return yakusai.has_value(); }
  bool HaveYakusaiEvent() const { return yakusai && yakusai->is_event; }
  bool HaveYakusaiEventCurrentTime() const { return HaveYakusaiEvent() && !yakusai->IsTimeOver(); }
  // Returns a disaster from an automatic training that still has time left, or null.
  const YakusaiInfo* GetActiveTrainingAutoYakusai() const;
  std::vector<YakusaiInfo> GetYakusaiStages() const;  // disasters that don't belong to an event
  std::vector<YakusaiInfo> GetYakusaiEventStages() const;
  std::string_view GetAppearYakusai(int id) const;  // "event", "normal" or "none"

  // ---- stages
  int GetUseMpConst(MissionStageId stage) const;  // returns 999999 for a stage that isn't open
  Stages GetMainStages() const;
  Stages GetSpecialStages() const;
  bool IsMainStage(MissionStageId stage) const;
  bool IsSpecialStage(MissionStageId stage) const;
  // Calls back with the chance stage: for an hour, each victory there brings an item. Asks the server when that time is
  // over.
  void GetRivalChanceStage(StageAction callback) const;
  DateTime RivalChanceEnds() const { return rival_chance_expire_date; }
  // Stores the chance stage in the reply, and calls back with it.
  void UpdateRivalStageChance(const Json& reply, const StageAction& callback);

  // ---- rivals
  void SetRivalInfo(const Json& reply);
  void SetEnemy(std::vector<MissionRivalInfo> rivals) { enemy = std::move(rivals); }
  const std::vector<MissionRivalInfo>& GetRivals() const { return enemy; }
  const MissionRivalInfo& GetSingleRival(int number) const;  // number: the rival_num
  int GetRivalPartyAllParam(int number) const;               // the sum of all parameters of this rival's party

  // ---- the league of missions doesn't exist any more. The ranking's screen still asks for it, and gets empty values
  static void GetSageRankingPlayerInfo(
      SageClass sageClass, const std::function<void(int, int, const std::vector<LeaguePlayerInfo>&)>& callback);
  static LeaguePlayerInfo GetLeagueSelfInfo() { return {}; }
  static RewardGroupId GetSageReward() { return RewardGroupId::none; }

 private:
  Stages kunren_stage;  // all stages that are open
  std::vector<MissionRivalInfo> enemy;
  MissionStageId rival_chance_stage{};
  DateTime rival_chance_expire_date;
  std::optional<YakusaiInfo> yakusai;
};

}  // namespace HomeData
}  // namespace Manager
