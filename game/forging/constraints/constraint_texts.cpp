/*
 * Puts constraint rows into Japanese words: a title for the type and a text for its values. TextOf
 * picks the wording by type, and the type also decides what value1 to value4 mean, for example a
 * limit in one row and an id in another.
 */
#include "forging/constraints/constraint_texts.h"

#include "data/characters/character_info_table.h"
#include "data/data_manager.h"
#include "data/mission/characteristic_table.h"
#include "data/mission/mission_character_table.h"
#include "forging/header/environment_texts.h"

namespace Forging {

using namespace Manager;
using enum ConstraintGroupType;
using Row = Constraints::Row;

namespace {

std::string Joined(const std::vector<int>& ids, const std::function<std::string(int)>& nameOf) {
  std::string names;
  for (const int id : ids) names += (names.empty() ? "" : "・") + nameOf(id);
  return names;
}

std::string Bounds(const Row& row) {
  // A limit below 1 counts as absent: 3 and 0 give "3以上", 0 and 5 give "5以下", 3 and 5 give both.
  // With neither, the lower limit is still written.
  if (row.value2 < 1) return fmt::format("{}以上", row.value1);
  if (row.value1 < 1) return fmt::format("{}以下", row.value2);
  return fmt::format("{}以上・{}以下", row.value1, row.value2);
}

std::string CountryWords(const Row& row) {
  const std::string most = row.value3 < 1 ? "" : fmt::format("・{}人以下", row.value3);
  return fmt::format("{}の魔法使い{}人以上{}", CountryText({row.value1}), row.value2, most);
}

std::string ParameterWords(const Row& row) {
  // value3 names one parameter; without it the limits apply to the sum of all five.
  if (row.value3 > 0) return ParamText({row.value3}) + " " + Bounds(row);
  return Joined({1, 2, 3, 4, 5}, [](int id) { return ParamText({id}); }) + " の合計" + Bounds(row);
}

std::string AttributeWords(const Row& row, int maxMemberCount) {
  // A count of 0, or one that reaches the whole team, is left out of the text. With five members,
  // 3 is written and 5 is not.
  const bool isCounted = row.value2 > 0 && row.value2 < maxMemberCount;
  const bool needsAll = row.value3 == 1, shallHave = row.value1 == 1;
  const size_t count = row.value4.size();
  std::string words = shallHave ? (needsAll ? "を所持" : "のいずれかを所持") : "を所持していない";
  if (!shallHave && needsAll && count >= 2) words = fmt::format("を{}つとも所持していない", count);
  // The positive form needs "した" to stand before the noun, as in "を所持した魔法使いが3人以上"; the negative
  // one can stand there as it is.
  if (isCounted) return fmt::format("{}{}魔法使いが{}人以上", words, shallHave ? "した" : "", row.value2);
  if (shallHave) return words;
  // Both negative forms end in "ない", so cutting its bytes off leaves whole characters: "を所持していない"
  // becomes "を所持していてはいけない".
  return words.substr(0, words.size() - std::string_view("ない").size()) + "てはいけない";
}

}  // namespace

std::string TitleOf(ConstraintGroupType type) {
  constexpr std::string_view titles[] = {"",     "国",     "キャラクター", "覚醒キャラ", "総合パワー",
                                         "能力", "スコア", "レアリティ",   "特性"};
  // The titles are indexed by the enum's value, so their order has to match it. A value outside
  // the list gives an empty title.
  return size_t(type) < std::size(titles) ? std::string(titles[size_t(type)]) : "";
}

std::string TextOf(const Row& row, int maxMemberCount) {
  const DataManager& store = Store();
  switch (row.type) {
    case KuniRequest:
      return CountryWords(row);
    case CharacterRequest:
      return Joined(row.value4, [&](int id) { return store.chara_info_table->GetCharaInfo(CharaId(id)).chara_name; }) +
             (row.value4.size() == 1 ? " 1人以上" : " それぞれ1人以上");
    case AwakeningCharacterRequest:
      return Joined(row.value4,
                    [&](int id) { return store.mission_character_table->GetInfo(MissionCharaId(id)).name; });
    case FinalScoreConstraint:
    case ScoreConstraint:
      return Bounds(row);
    case ParameterConstraint:
      return ParameterWords(row);
    case RarityConstraint:
      return Joined(row.value4,
                    [](int id) { return fmt::format("<size=36><sprite name=\"mark_rarity_{}\"></size>", id); });
    case AttributeConstraint:
      return Joined(row.value4,
                    [&](int id) {
                      return fmt::format("「{}」", store.characteristic_table->GetInfo(CharacteristicId(id)).name);
                    }) +
             AttributeWords(row, maxMemberCount);
  }
  return "";
}

}  // namespace Forging
