// MissionDebugManager: a battle that developers put together and watch from any of its parts on, without a server. The
// scene "Mission" takes it in place of the last one that was fought:
//
//   MissionDebugManager::next = MissionDebugManager{.startTiming = StartTiming::LeaderBattle};
//   SceneManager::Instance()->LoadScene("Mission");
#pragma once

#include "mission/battle/battle.h"

namespace Mission {

struct MissionDebugManager {
  // Outlives accounts: the developers'.
  static std::optional<MissionDebugManager> next;

  StartTiming startTiming{};
  ModeType mode{};
  // The player's party, indexed by place. The rival's party has the same members, but a leader of its own.
  std::array<MissionCharaId, places> members = Usual();
  MissionCharaId rivalLeader{24};
  std::array<bool, places> activateSkill{};
  int disasterModel = 1;
  DisasterFormType startForm = DisasterFormType::First, endForm = DisasterFormType::Second;

  Battle MakeBattle(Random& random) const;  // victory or defeat is random

 private:
  static std::array<MissionCharaId, places> Usual();
  MissionCharacterInfo Fighter(MissionCharaId form, int place) const;
  void AddDisaster(Battle& battle) const;
};

inline std::optional<MissionDebugManager> MissionDebugManager::next;

}  // namespace Mission
