// RunSettings: which parts of a run play automatically, and which are skipped. The settings are stored on the device.
#pragma once

#include "data/training/run_values.h"

namespace Ikusei {

struct SettingInfo {
  int bgmValue = 0, voiceValue = 0, seValue = 0;  // 0 to 100
  int textSpeedValue = 2;                         // from 0 (slow) to 3 (at once)
  float transparencyValue = 1;                    // of the message box: from 0 to 1, which is opaque
};

struct IkuseiSettingInfo {
  // These apply while auto play is on.
  bool isSettingScenarioAuto = true, isSettingIkuseiAuto = true, isSettingPartResultAuto = false;
  bool isStopSelection = true;  // auto play stops at the choices in episodes
  // What auto play trains: the parameter whose flag is set; without any flag the lowest one.
  bool isImportanceTotal = false, isImportancePassion = false, isImportanceHappy = false, isImportanceRelax = false,
       isImportanceCool = false, isImportancePride = false;
  int restPercentIdx = 1;  // an index of IkuseiUtil::RestPercentInAutoList
  // These apply while skipping is on, to episodes that the player has read.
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
  // Doesn't load the switches IsSkip and IsAuto: the screen sets them as if the player had pressed the buttons.
  void Load();

  // The volumes and text settings of the whole game. SetSetting applies them, and stores them on the device.
  static SettingInfo Setting();
  static void SetSetting(const SettingInfo& value);
  const IkuseiSettingInfo& IkuseiSetting() const { return ikuseiSetting; }
  void SetIkuseiSetting(const IkuseiSettingInfo& value);  // also stores them on the device

  bool IsSkip = false, IsAuto = false;
  void SetSkip(bool isSkip);  // these two are stored for the next run, too
  void SetAuto(bool isAuto);

  // ---- the episode that is playing
  bool InEpisode = false;
  bool hasReadCurrentEpi = false;
  EpisodeType currentEpisodeType{};

  // ---- derived from the members above
  bool IsSkipScenario(EpisodeType type) const;  // always false for a character's main episode
  bool IsSkipCurrentEpisode() const { return hasReadCurrentEpi && IsSkipScenario(currentEpisodeType); }
  bool IsScenarioAuto() const { return IsAuto && ikuseiSetting.isSettingScenarioAuto; }
  bool IsIkuseiAuto() const { return IsAuto && ikuseiSetting.isSettingIkuseiAuto; }
  bool IsPartResultAuto() const { return IsAuto && ikuseiSetting.isSettingPartResultAuto; }
  bool IsStopSelection() const { return !IsAuto || ikuseiSetting.isStopSelection; }
  bool InProgressScenarioAuto() const { return InEpisode && IsScenarioAuto(); }
  bool InProgressIkuseiAuto() const { return !InEpisode && IsIkuseiAuto(); }
  ParamType ImportantParam() const;              // none if the player hasn't chosen any
  int AutoRestProb() const;                      // auto play rests when the chance of a failure is at least this high
  bool CheckDisasterStopByRank(int rank) const;  // whether the player skips disasters of this rank

 private:
  IkuseiSettingInfo ikuseiSetting;
};

}  // namespace Ikusei
