/*
 * Packs several values of a training run into single numbers and unpacks them again, and holds
 * small helpers for texts and logs. Parameter changes travel in a notice as before and after in
 * one number each, with a text that holds the raised parameters as bits. Partners use the same
 * bits through BitOf and Flagged. The writing and reading functions must therefore change
 * together.
 */
#include "data/training/ikusei_util.h"

#include "core/text.h"
#include "data/data_manager.h"
#include "data/master/global_info.h"
#include "data/training/constant_tables.h"
#include "resources/error_manager.h"
#include "util/servers/environment.h"

namespace Ikusei::IkuseiUtil {

// The after value has to stay between 0 and 9999, or it would spill into the before value.
constexpr int beforeFactor = 10'000;

template <class Enum>
static int BitOf(Enum value) {
  // Value 1 gives 1, value 2 gives 2 and value 3 gives 4. The value must be at least 1, since a
  // shift by a negative count is undefined.
  return 1 << (int(value) - 1);
}

// The result follows the order of the array, whatever order the flags were set in. Bits that
// belong to no entry are ignored.
template <class Enum>
static std::vector<Enum> Flagged(const std::array<Enum, 5>& all, int flags) {
  std::vector<Enum> list;
  std::ranges::copy_if(all, std::back_inserter(list), [flags](Enum one) { return (flags & BitOf(one)) != 0; });
  return list;
}

int MaxParamValue() {
  const Manager::DataManager& store = Manager::Store();
  return store.third_anniv_gacha_release_flag ? store.global_info->Training_MAX_Parameter : 999;
}

std::string_view GetEpisodeTypeText(EpisodeType type) {
  switch (type) {
    case EpisodeType::CharaMain:
    case EpisodeType::CharaSub:
      return "キャラクターエピソード";
    case EpisodeType::SpotMain:
      return "スポットメインエピソード";
    case EpisodeType::SpotSub:
      return "スポットサブエピソード";
    case EpisodeType::Card:
      return "カードエピソード";
    case EpisodeType::Rest:
      return "休憩エピソード";
  }
  return "";
}

// Parameters that are zero or negative set no bit, so a loss isn't marked.
int GetParamUpFlag(ParamValue param) {
  int flags = 0;
  for (const ParamType type : ParamTypeList)
    if (param.GetVal(type) > 0) flags |= BitOf(type);
  return flags;
}

NoticeInfo GetParamUpInfo(ParamValue beforeParam, ParamValue afterParam, int upParamFlag) {
  using enum ParamType;
  // A rise from 120 to 135 becomes 120 * 10000 + 135 = 1200135.
  const auto both = [&](ParamType type) { return beforeParam.GetVal(type) * beforeFactor + afterParam.GetVal(type); };
  return NoticeInfo(NoticeType::ParamAtCommu, both(Passion), both(Happy), both(Relax), both(Cool), both(Pride))
      .WithText(std::to_string(upParamFlag));
}

NoticeInfo GetParamUpInfoMultiple(ParamValue beforeParam, ParamValue afterParam, int upParamFlag) {
  NoticeInfo notice = GetParamUpInfo(beforeParam, afterParam, upParamFlag);
  notice.type = NoticeType::ParamMultiple;
  return notice;
}

// Reverses the packing of GetParamUpInfo: 1200135 / 10000 gives 120 as before, and the remainder
// 135 is after. This holds only for notices that were packed that way.
std::pair<ParamValue, ParamValue> ConvertCommuParamChange(const NoticeInfo& notice) {
  const ParamValue both{notice.value1, notice.value2, notice.value3, notice.value4, notice.value5};
  ParamValue before, after;
  for (const ParamType type : ParamTypeList) {
    before.SetVal(type, both.GetVal(type) / beforeFactor);
    after.SetVal(type, both.GetVal(type) % beforeFactor);
  }
  return {before, after};
}

std::vector<ParamType> ConvertParamUpTypeList(std::string_view flagText) {
  // A text that isn't a number counts as 0 and gives an empty list.
  return Flagged(ParamTypeList, Strings::ToInt(flagText).value_or(0));
}

// True for no notices at all, too.
bool IsNoticesEmpty(const Notices& notices) {
  return std::ranges::all_of(notices, [](const NoticeInfo& notice) { return notice.type == NoticeType::None; });
}

// The bits are added, not combined with "or", so a partner may occur only once: the same bit twice
// would carry into the next one, as 1 + 1 = 2.
int ConvertPartnerFlagFromList(const std::vector<PartnerType>& partnerList) {
  int flags = 0;
  for (const PartnerType partner : partnerList) flags += BitOf(partner);
  return flags;
}

std::vector<PartnerType> ConvertPartnerListFromFlag(int partnerFlag) { return Flagged(PartnerTypeList, partnerFlag); }

static std::function<void(const std::string&)> AddLog;

bool IsDebugOrEditor() { return Util::IsDebug(); }

void DisplayLogIfDebugOrEditor(const std::string& text, float time) {
  if (!IsDebugOrEditor()) return;
  Manager::ErrorManager::Instance()->DisplayLog(text, time);
  // Calling an empty std::function would throw, so the text goes only to the screen until
  // SetAddLog has been given a function.
  if (AddLog) AddLog(text);
}

void SetAddLog(std::function<void(const std::string&)> addLog) { AddLog = std::move(addLog); }

}  // namespace Ikusei::IkuseiUtil
