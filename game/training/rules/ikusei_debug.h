// IkuseiDebug: the switches with which developers force what a run leaves to chance.
#pragma once

#include "data/training/run_values.h"

namespace Ikusei {

struct IkuseiDebug {
  static const IkuseiDebug& Current();  // in the players' build all are off
  static IkuseiDebug& Edit();           // for the developers' windows

  bool SkipEpisode = false, AllPartnerJoin = false, SkillProbability100Percent = false;
  CommuResultType CommuResult{};
  ConditionType Condition{};  // at each turn start
  IkuEpiId EpisodeId{};       // in each frame

  int StartPartNo = 1, StartTurnNo = 1;
  bool SetStartPartNo = false, SetStartTurnNo = false;

  // Forced at each turn start. What has no value stays as it is.
  bool IsParamDebug = false, IsCharacteristicDebug = false, IsStaminaDebug = false, IsLoveDebug = false;
  std::array<std::optional<int>, 5> DebugParamValues, DebugLoveValues;
  std::optional<std::vector<CharacteristicId>> DebugCharacteristicsList;
  std::optional<int> DebugStaminaValue;

  bool IsEpisodePlayCountDebug = false;           // each frame has a sub episode ...
  std::optional<int> DebugEpisodePlayCountValue;  // ... until so many have played
  bool IsHappeningDebug = false;
  std::optional<int> DebugHappeningValue;  // the chance of a miss
  std::optional<int> DebugKakuseiCharacterIdValue;

  std::optional<int> ForcedMissProb() const { return IsHappeningDebug ? DebugHappeningValue : std::nullopt; }
};

}  // namespace Ikusei
