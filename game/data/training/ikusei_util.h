// IkuseiUtil: functions that the rules and the screens of a training run ("ikusei") share. Functions about save files
// are in saves/save_files.h.
#pragma once

#include "data/training/run_values.h"

namespace Ikusei::IkuseiUtil {

constexpr std::array PartnerTypeList{PartnerType::Partner1, PartnerType::Partner2, PartnerType::Partner3,
                                     PartnerType::Partner4, PartnerType::Partner5};
// In a run on auto, the character rests when the chance of a mishap is at least this; the player chooses one.
constexpr std::array RestPercentInAutoList{10, 30, 60, 80};
constexpr float MessageWaitTime = 1;  // the seconds after which the next message appears without a tap

constexpr std::string_view EpisodeFilePrefix = "iku_epi_", KegadeyasumiEpisodeFilePrefix = "iku_kegadeyasumi_epi_",
                           RecoveryEpisodeFilePrefix = "iku_recovery_epi_", EpisodeFileSuffix = ".z8script";
constexpr std::string_view BlueTextColor = "#3039e0";

// Whether the number is a ConditionType other than None.
constexpr bool CheckConditionParamCode(int paramCode) {
  return paramCode >= int(ConditionType::Normal) && paramCode <= int(ConditionType::Injury);
}
std::string_view GetEpisodeTypeText(EpisodeType type);
int MaxParamValue();  // the highest value of each parameter in a run

// ---- one notice for all parameters: each value is before * 10000 + after, the text is upParamFlag as a number
int GetParamUpFlag(ParamValue param);  // a bit for each parameter above 0; the lowest is Passion's
// Returns a notice of the type ParamAtCommu. upParamFlag: the GetParamUpFlag of the gains.
NoticeInfo GetParamUpInfo(ParamValue beforeParam, ParamValue afterParam, int upParamFlag);
// Like GetParamUpInfo, but with the type ParamMultiple: if it is a stage's last notice, the message box tells it, too.
NoticeInfo GetParamUpInfoMultiple(ParamValue beforeParam, ParamValue afterParam, int upParamFlag);
std::pair<ParamValue, ParamValue> ConvertCommuParamChange(const NoticeInfo& notice);  // before and after
std::vector<ParamType> ConvertParamUpTypeList(std::string_view flagText);             // flagText: the notice's text
bool IsNoticesEmpty(const Notices& notices);

// ---- partners as bits; the lowest is Partner1's
int ConvertPartnerFlagFromList(const std::vector<PartnerType>& partnerList);
std::vector<PartnerType> ConvertPartnerListFromFlag(int partnerFlag);

// ---- for developers
bool IsDebugOrEditor();
void DisplayLogIfDebugOrEditor(const std::string& text, float time);  // on the screen; time: in seconds
void SetAddLog(std::function<void(const std::string&)> addLog);       // addLog: receives these texts, too; may be empty

}  // namespace Ikusei::IkuseiUtil
