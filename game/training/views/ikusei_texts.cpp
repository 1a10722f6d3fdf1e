/*
 * Turns the values of a run into the words, colours and ranks that screens show. Fixed texts lie
 * in tables whose rows are found by the enumerator's number, with a fallback for numbers outside
 * the table. Ranks come from comparing a value with the borders in global_info, under a cap that
 * depends on a release flag and on the highest parameter value. The rest cuts titles out of
 * character names and fits them into lines.
 */
#include "training/views/ikusei_texts.h"

#include "core/text.h"
#include "data/data_manager.h"
#include "data/master/global_info.h"
#include "data/mission/characteristic_table.h"
#include "data/mission/mission_character_table.h"
#include "data/player/story_texts.h"
#include "util/text.h"

namespace Ikusei::IkuseiUtil {

namespace {

// `name` opens a sentence about a number, while `up` and `down` follow a character's name.
struct ParamWords {
  std::string_view name;
  int colour = 0;
  std::string_view up, down;
};
// The position of a row is its key, so the rows must stay in the order of the ParamType values,
// which need not be that of DiagramOrder.
constexpr ParamWords paramWords[] = {
    {"パッション", 0xDC454C, "はやる気に溢れた。", "は気落ちしてしまった。"},
    {"ハッピー", 0xF5A423, "は幸せになった。", "は悲しくなってしまった。"},
    {"リラックス", 0x26B666, "は穏やかになった。", "は不安な気持ちになった。"},
    {"クール", 0x03B8E6, "は冷静になった。", "は感情的になってしまった。"},
    {"プライド", 0x6151FF, "は自分を誇りに思うようになった。", "は自信を失ってしまった。"},
};

struct ConditionWords {
  std::string_view name, notice, desc;
};
constexpr ConditionWords conditionWords[] = {
    {"普通", "の体調が通常通りになった。", "♪"},
    {"良好", "は体調が良好になった。", "交流のハプニング率Down！"},
    {"絶好調", "は体調が絶好調になった。", "交流の大成功率UP！"},
    {"風邪", "は風邪をひいてしまった。", "交流のハプニング率UP…"},
    {"怪我", "は怪我をしてしまった。", "交流が難しいかも…"},
};

// Returns the row for an enumerator; enumerators count from 1.
template <class Row, size_t count>
Row RowOf(const Row (&rows)[count], auto key, Row otherwise = {}) {
  // A key of 0 wraps round to the largest size_t and fails the comparison, so it gets `otherwise`,
  // just like key 6 in a table of five rows. Key 1 gives the first row.
  return size_t(key) - 1 < count ? rows[size_t(key) - 1] : otherwise;
}

using Manager::Store;

ParamRankType RankUpTo(ParamRankType highest, int value) {
  // Walks down from the highest rank allowed. With S as the highest, a value between the borders
  // of B and A passes S and A and stops at B. C is the floor, whatever its border.
  int rank = int(highest);
  while (rank > int(ParamRankType::C) && value < GetCurrentRankBorder(ParamRankType(rank))) --rank;
  return ParamRankType(rank);
}

}  // namespace

std::string_view GetParamName(ParamType type) { return RowOf(paramWords, type).name; }
int ParamTextColorHexCode(ParamType type) { return RowOf(paramWords, type).colour; }
std::string GetColorFormatFromHexCode(int hexCode) { return fmt::format("<color=#{:06X}>", hexCode); }

std::string GetParamChangeText(ParamType type, int changeValue, int afterValue) {
  // At the maximum a change of 0 means that nothing more could be added, so the sentence says so
  // instead of giving a number.
  if (changeValue == 0 && afterValue >= MaxParamValue()) return fmt::format("{}はMAXだ。", GetParamName(type));
  // The verb tells the direction, so the sign is dropped: -5 is shown as 5 with "下がった。".
  return fmt::format("{}が{}{}", GetParamName(type), std::abs(changeValue),
                     changeValue > 0 ? "上がった。" : "下がった。");
}

ParamRankType MaxParamRankType() {
  // The flag only opens S+. If MaxParamValue lies below the border of that rank, the result is
  // lower still.
  return RankUpTo(Store().third_anniv_gacha_release_flag ? ParamRankType::SPlus : ParamRankType::S, MaxParamValue());
}

ParamRankType GetParamRank(int value) { return RankUpTo(MaxParamRankType(), value); }
int GetCurrentRankBorder(ParamRankType rank) {
  // The borders are indexed from 0 and ranks from 1: B, which is 2, starts at border 1, and its
  // next rank starts at border 2.
  return Store().global_info->GetMissionChaaracterParamBorder(int(rank) - 1);
}
int GetNextRankBorder(ParamRankType rank) { return Store().global_info->GetMissionChaaracterParamBorder(int(rank)); }

std::string GetParamRankText(ParamRankType rank) {
  constexpr std::string_view texts[] = {"C", "B", "A", "S", "S+"};
  const std::string_view text = RowOf(texts, rank);
  // A rank without a letter is shown as its number, so 6 gives "6".
  return text.empty() ? std::to_string(int(rank)) : std::string(text);
}

void SetRankText(ParamRankType leftRank, Text& left, Text& right) {
  left.SetText(GetParamRankText(leftRank));
  right.SetText(leftRank < MaxParamRankType() ? GetParamRankText(ParamRankType(int(leftRank) + 1)) : "");
}

std::string_view GetConditionName(ConditionType type) { return RowOf(conditionWords, type).name; }
std::string_view GetConditionDesc(ConditionType type) { return RowOf(conditionWords, type).desc; }
std::string_view GetConditionNotice(ConditionType type) { return RowOf(conditionWords, type).notice; }

std::string_view GetPartnerCharacterConditionDesc(PartnerConditionType type) {
  constexpr std::string_view texts[] = {"の体調が通常通りになった。", "に風邪が移ってしまった。"};
  return RowOf(texts, type);
}

std::string_view GetParamChangeText(ParamType type, bool up) {
  return up ? RowOf(paramWords, type).up : RowOf(paramWords, type).down;
}

std::string_view GetStaminaChangeText(bool up) { return up ? "は少し元気になった。" : "は少し疲れてしまった。"; }

std::pair<std::string_view, std::string_view> GetCommuResultTitleColorText(CommuResultType result) {
  constexpr std::pair<std::string_view, std::string_view> titles[] = {{"成功！", CommuResultSuccessTextColor},
                                                                      {"大成功！", CommuResultGreatSuccessTextColor},
                                                                      {"失敗…", CommuResultFailedTextColor}};
  return RowOf(titles, result);
}

std::string_view GetCharacteristicTextColorCode(CharacteristicId id) {
  constexpr std::string_view colours[] = {"#b36806", "#f7351b", "#4c9009", "#2273f8", "#791aef"};
  // The colour depends on the type of the characteristic, not on its id; an unlisted type is
  // black.
  return RowOf(colours, Store().characteristic_table->GetInfo(id).type, std::string_view("#000000"));
}

std::string ConvertName(std::string_view text) { return Util::SelfNameTransForm(text); }

std::string GetMissionName(MissionCharaId id) {
  return GetMissionName(Store().mission_character_table->GetInfo(id).name);
}

std::string GetMissionName(std::string_view name) {
  const auto pieces = Strings::Split(name, "【");
  // "A【B】C" splits into "A" and "B】C", and the second piece is cut at 】 to give "B". A name
  // without 【 is returned whole.
  return std::string(pieces.size() < 2 ? name : Strings::Split(pieces[1], "】").front());
}

std::string GetMissionNameTwoLine(std::string_view name, int charLimit) {
  if (Strings::Length(name) < size_t(charLimit)) return std::string(name);
  // The longer ending is tried first because it contains the shorter one; otherwise の would be
  // left on the first line. With charLimit 6, "南の魔法使い" becomes "南" above "の魔法使い".
  const std::string_view ending = name.contains("の魔法使い") ? "の魔法使い" : "魔法使い";
  const std::string_view first = Strings::Split(name, ending).front();
  if (Strings::Length(first) < size_t(charLimit)) return fmt::format("{}\n{}", first, ending);
  return StringExtension::SplitByNewLine(name, charLimit);
}

}  // namespace Ikusei::IkuseiUtil
