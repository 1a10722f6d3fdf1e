// RunSettings: how much of a run plays by itself, and what is skipped. They are kept on the device between runs.
#pragma once

#include "data/training/run_values.h"

namespace Ikusei {

struct SettingInfo {
  int bgmValue = 0, voiceValue = 0, seValue = 0;  // 0 to 100
  int textSpeedValue = 2;                         // from 0
  float transparencyValue = 1;                    // of the message window
};

struct IkuseiSettingInfo {
  // With auto on.
  bool isSettingScenarioAuto = true, isSettingIkuseiAuto = true, isSettingPartResultAuto = false;
  bool isStopSelection = true;  // at the choices of episodes
  // What auto trains: the first that is set, else the lowest parameter.
  bool isImportanceTotal = false, isImportancePassion = false, isImportanceHappy = false, isImportanceRelax = false,
       isImportanceCool = false, isImportancePride = false;
  int restPercentIdx = 1;  // in IkuseiUtil::RestPercentInAutoList
  // With skip on, for episodes that were read before.
  bool isSkipCharaScenario = false, isSkipCardScenario = false, isSkipMainEpiScenario = false,
       isSkipSubEpiScenario = false, isSkipRestEpiScenario = false;
  bool isSkipDisasterRank1 = false, isSkipDisasterRank2 = false, isSkipDisasterRank3 = false;

  bool SkipsAny() const {
    return isSkipCharaScenario || isSkipCardScenario || isSkipMainEpiScenario || isSkipSubEpiScenario ||
           isSkipRestEpiScenario;
  }
  bool operator==(const IkuseiSettingInfo&) const = default;
};

class RunSettings {
 public:
  void Load();  // but for the two switches: the screen turns them on as the player would

  // Setting either applies it, and keeps it on the device. Volumes and texts are those of the whole game.
  static SettingInfo Setting();
  static void SetSetting(const SettingInfo& value);
  const IkuseiSettingInfo& IkuseiSetting() const { return ikuseiSetting; }
  void SetIkuseiSetting(const IkuseiSettingInfo& value);

  bool IsSkip = false, IsAuto = false;
  void SetSkip(bool isSkip);  // these keep it for the next run too
  void SetAuto(bool isAuto);

  // ---- the episode that is playing
  bool InEpisode = false;
  bool hasReadCurrentEpi = false;
  EpisodeType currentEpisodeType{};

  // ---- what follows from all that
  bool IsSkipScenario(EpisodeType type) const;  // a character's main episode never
  bool IsSkipCurrentEpisode() const { return hasReadCurrentEpi && IsSkipScenario(currentEpisodeType); }
  bool IsScenarioAuto() const { return IsAuto && ikuseiSetting.isSettingScenarioAuto; }
  bool IsIkuseiAuto() const { return IsAuto && ikuseiSetting.isSettingIkuseiAuto; }
  bool IsPartResultAuto() const { return IsAuto && ikuseiSetting.isSettingPartResultAuto; }
  bool IsStopSelection() const { return !IsAuto || ikuseiSetting.isStopSelection; }
  bool InProgressScenarioAuto() const { return InEpisode && IsScenarioAuto(); }
  bool InProgressIkuseiAuto() const { return !InEpisode && IsIkuseiAuto(); }
  ParamType ImportantParam() const;  // None without one
  int AutoRestProb() const;          // the chance of a miss from which on auto rests
  bool CheckDisasterStopByRank(int rank) const;

 private:
  IkuseiSettingInfo ikuseiSetting;
};

}  // namespace Ikusei
