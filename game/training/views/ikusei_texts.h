// IkuseiUtil: the texts, colours and ranks with which screens show the values of a run.
#pragma once

#include "data/training/ikusei_util.h"

class Text;

namespace Ikusei {

enum class ParamRankType : int32_t { C = 1, B, A, S, SPlus };

namespace IkuseiUtil {

constexpr std::string_view RedTextColor = "#f0333c", BlackTextColor = "#2f3549", ConditionNoticeTextColor = "#21abfb";
constexpr std::string_view CommuResultSuccessTextColor = "#1589ff", CommuResultGreatSuccessTextColor = "#ff1568",
                           CommuResultFailedTextColor = "#6e41b3";
constexpr double BottomViewFadeTime = 0.2, ClickWaitTimeInAuto = 0.5;  // seconds

// ---- parameters
constexpr std::array DiagramOrder{ParamType::Passion, ParamType::Happy, ParamType::Cool, ParamType::Pride,
                                  ParamType::Relax};
std::string_view GetParamName(ParamType type);
int ParamTextColorHexCode(ParamType type);  // 0xRRGGBB
std::string GetColorFormatFromHexCode(int hexCode);
std::string GetParamChangeText(ParamType type, int changeValue, int afterValue);

// ---- their ranks
ParamRankType MaxParamRankType();  // the highest rank that a run can reach
ParamRankType GetParamRank(int value);
int GetCurrentRankBorder(ParamRankType rank);  // the lowest value of the rank
int GetNextRankBorder(ParamRankType rank);
std::string GetParamRankText(ParamRankType rank);
void SetRankText(ParamRankType leftRank, Text& left, Text& right);  // shows the rank and, if there is one, the next

// ---- conditions
constexpr bool IsPositiveCondition(ConditionType type) {
  return type >= ConditionType::Normal && type <= ConditionType::VeryGood;
}
std::string_view GetConditionName(ConditionType type);
std::string_view GetConditionDesc(ConditionType type);

// ---- texts that follow a character's name in a sentence
std::string_view GetConditionNotice(ConditionType type);
std::string_view GetPartnerCharacterConditionDesc(PartnerConditionType type);
std::string_view GetParamChangeText(ParamType type, bool up);
std::string_view GetStaminaChangeText(bool up);

// ---- others
// The title of a result, and its colour.
std::pair<std::string_view, std::string_view> GetCommuResultTitleColorText(CommuResultType result);
std::string_view GetCharacteristicTextColorCode(CharacteristicId id);

std::string ConvertName(std::string_view text);                           // replaces placeholders by the player's names
std::string GetMissionName(MissionCharaId id);                            // the title of an awakened form ...
std::string GetMissionName(std::string_view name);                        // ... which is the part of its name in 【】
std::string GetMissionNameTwoLine(std::string_view name, int charLimit);  // charLimit: for a line

}  // namespace IkuseiUtil

}  // namespace Ikusei
