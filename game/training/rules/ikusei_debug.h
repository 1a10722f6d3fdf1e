// IkuseiDebug: the switches with which developers force the random outcomes of a run.
#pragma once

#include "data/training/run_values.h"

namespace Ikusei {

struct IkuseiDebug {
  static const IkuseiDebug& Current();  // in the players' build all switches are off
  static IkuseiDebug& Edit();           // for the developers' windows

  bool SkipEpisode = false, AllPartnerJoin = false, SkillProbability100Percent = false;
  CommuResultType CommuResult{};
  ConditionType Condition{};  // set at each turn's start
  IkuEpiId EpisodeId{};       // played in each frame

  int StartPartNo = 1, StartTurnNo = 1;
  bool SetStartPartNo = false, SetStartTurnNo = false;

  // Set at each turn's start. Members without a value change nothing.
  bool IsParamDebug = false, IsCharacteristicDebug = false, IsStaminaDebug = false, IsLoveDebug = false;
  std::array<std::optional<int>, 5> DebugParamValues, DebugLoveValues;
  std::optional<std::vector<CharacteristicId>> DebugCharacteristicsList;
  std::optional<int> DebugStaminaValue;

  bool IsEpisodePlayCountDebug = false;           // each frame has a sub-episode ...
  std::optional<int> DebugEpisodePlayCountValue;  // ... until so many have been played
  bool IsHappeningDebug = false;
  std::optional<int> DebugHappeningValue;  // the chance of a failure
  std::optional<int> DebugKakuseiCharacterIdValue;

  std::optional<int> ForcedMissProb() const { return IsHappeningDebug ? DebugHappeningValue : std::nullopt; }
};

}  // namespace Ikusei
