/*
 * Keeps the options for automatic play and skipping, and answers what they mean for the current
 * run. The run's own options live in a member and are stored together as one JSON text, while
 * volumes, text speed and transparency have no copy here and are read from the audio manager and
 * the device each time. The skip and auto switches are stored one by one. Each setter changes the
 * live value before it stores it, so the queries that follow see the new state at once.
 */
#include "training/rules/run_settings.h"

#include "data/training/ikusei_util.h"
#include "resources/audio_manager.h"
#include "util/debug.h"
#include "util/json_extension.h"
#include "util/storage/settings.h"

namespace Ikusei {

using Manager::AudioManager, Manager::VolumeType;
namespace Keys = Util::PPKeys;

constexpr int unsetTextSpeed = 3;  // faster than in stories

// The one list of fields for both reading and writing, so the two can't drift apart. A new option
// has to be added here or it isn't stored, and a changed name no longer finds the value saved
// under the old one. settings may be const, as it is when writing.
static void ForEachField(auto& settings, const auto& visit) {
  visit("isSettingScenarioAuto", settings.isSettingScenarioAuto);
  visit("isSettingIkuseiAuto", settings.isSettingIkuseiAuto);
  visit("isSettingPartResultAuto", settings.isSettingPartResultAuto);
  visit("isStopSelection", settings.isStopSelection);
  visit("isImportanceTotal", settings.isImportanceTotal);
  visit("isImportancePassion", settings.isImportancePassion);
  visit("isImportanceHappy", settings.isImportanceHappy);
  visit("isImportanceRelax", settings.isImportanceRelax);
  visit("isImportanceCool", settings.isImportanceCool);
  visit("isImportancePride", settings.isImportancePride);
  visit("restPercentIdx", settings.restPercentIdx);
  visit("isSkipCharaScenario", settings.isSkipCharaScenario);
  visit("isSkipCardScenario", settings.isSkipCardScenario);
  visit("isSkipMainEpiScenario", settings.isSkipMainEpiScenario);
  visit("isSkipSubEpiScenario", settings.isSkipSubEpiScenario);
  visit("isSkipRestEpiScenario", settings.isSkipRestEpiScenario);
  visit("isSkipDisasterRank1", settings.isSkipDisasterRank1);
  visit("isSkipDisasterRank2", settings.isSkipDisasterRank2);
  visit("isSkipDisasterRank3", settings.isSkipDisasterRank3);
}

// An unreadable text gives the defaults; a missing member is false.
static IkuseiSettingInfo FromText(std::string_view text) {
  IkuseiSettingInfo settings;
  const auto json = Json::Parse(text);
  if (text.empty() || !json) return settings;
  // The field's type picks the reader at compile time; restPercentIdx is the only one that isn't a
  // bool.
  ForEachField(settings, [&]<class T>(std::string_view name, T& field) {
    if constexpr (std::same_as<T, bool>)
      JsonExtension::TryGetBool(*json, name, field);
    else
      JsonExtension::TryGetInt(*json, name, field);
  });
  return settings;
}

void RunSettings::Load() {
  const std::string text = Util::LoadString(Keys::IKUSEI_SETTING);
  Debug::LogFormat("settingString : {}", text);
  ikuseiSetting = FromText(text);
}

SettingInfo RunSettings::Setting() {
  // Rounds, because a product such as 56.99999 has to read as 57, where a plain cast would cut it
  // to 56.
  const auto percent = [](float volume) { return int(std::lround(volume * 100)); };
  return {.bgmValue = percent(AudioManager::GetVolume_BGM(VolumeType::General)),
          .voiceValue = percent(AudioManager::GetVolume_Voice(VolumeType::General)),
          .seValue = percent(AudioManager::GetVolume_SE(VolumeType::General)),
          .textSpeedValue = Util::LoadInt(Keys::STORY_TEXT_SPEED, unsetTextSpeed) - 1,
          .transparencyValue = Util::LoadFloat(Keys::STORY_TEXT_BG_CLEAR, 1)};
}

void RunSettings::SetSetting(const SettingInfo& value) {
  // The order here is music, effects, voice, unlike that of SettingInfo. All three are floats, so
  // a swap would still compile.
  AudioManager::Instance()->SetVolume(float(value.bgmValue) / 100, float(value.seValue) / 100,
                                      float(value.voiceValue) / 100, VolumeType::General);
  // Stored one higher than shown: speeds 0 to 3 are kept as 1 to 4. Setting() subtracts the 1
  // again, so the unset value 3 appears as 2.
  Util::SaveChangedInt(Keys::STORY_TEXT_SPEED, value.textSpeedValue + 1, unsetTextSpeed);
  Util::SaveFloat(Keys::STORY_TEXT_BG_CLEAR, value.transparencyValue);
  Util::Save();
}

void RunSettings::SetIkuseiSetting(const IkuseiSettingInfo& value) {
  ikuseiSetting = value;
  Json json;
  ForEachField(value, [&](std::string_view name, auto field) { json.Set(name, field); });
  Util::SaveString(Keys::IKUSEI_SETTING, json.Write());
  Util::Save();
}

void RunSettings::SetSkip(bool isSkip) {
  IsSkip = isSkip;
  Util::SaveInt(Keys::IKUSEI_SKIP, isSkip);
  Util::Save();
}

void RunSettings::SetAuto(bool isAuto) {
  IsAuto = isAuto;
  Util::SaveInt(Keys::IKUSEI_AUTO, isAuto);
  Util::Save();
}

// Doesn't ask whether the episode has been read; IsSkipCurrentEpisode adds that condition.
bool RunSettings::IsSkipScenario(EpisodeType type) const {
  if (!IsSkip) return false;
  switch (type) {
    case EpisodeType::CharaSub:
      return ikuseiSetting.isSkipCharaScenario;
    case EpisodeType::SpotMain:
      return ikuseiSetting.isSkipMainEpiScenario;
    case EpisodeType::SpotSub:
      return ikuseiSetting.isSkipSubEpiScenario;
    case EpisodeType::Card:
      return ikuseiSetting.isSkipCardScenario;
    case EpisodeType::Rest:
      return ikuseiSetting.isSkipRestEpiScenario;
    default:
      return false;
  }
}

// The first flag set wins, from Passion to Pride. isImportanceTotal isn't consulted, so on its own
// it gives None, just as no flag does.
ParamType RunSettings::ImportantParam() const {
  if (ikuseiSetting.isImportancePassion) return ParamType::Passion;
  if (ikuseiSetting.isImportanceHappy) return ParamType::Happy;
  if (ikuseiSetting.isImportanceRelax) return ParamType::Relax;
  if (ikuseiSetting.isImportanceCool) return ParamType::Cool;
  return ikuseiSetting.isImportancePride ? ParamType::Pride : ParamType::None;
}

int RunSettings::AutoRestProb() const {
  using IkuseiUtil::RestPercentInAutoList;
  // The index comes from stored text and may be out of range: -1 takes the first entry, and one
  // past the end takes the last. The list must not be empty.
  return RestPercentInAutoList[size_t(
      std::clamp(ikuseiSetting.restPercentIdx, 0, int(RestPercentInAutoList.size()) - 1))];
}

// Independent of the IsSkip switch, unlike IsSkipScenario. Ranks other than 1 to 3 give false.
bool RunSettings::CheckDisasterStopByRank(int rank) const {
  return (rank == 1 && ikuseiSetting.isSkipDisasterRank1) || (rank == 2 && ikuseiSetting.isSkipDisasterRank2) ||
         (rank == 3 && ikuseiSetting.isSkipDisasterRank3);
}

}  // namespace Ikusei
