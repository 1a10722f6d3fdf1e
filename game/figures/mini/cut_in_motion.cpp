/*
 * Turns text cells of the mission tables into lists of timed cut-in steps, and supplies fixed
 * easing curves. GetMemberCutInMotionInfo fetches a character's data from two tables and sends the
 * cells through the parsing functions, which differ only in the reader, the error policy and the
 * message that they hand to Parse. Parse makes a Fields object for each entry, and the reader
 * takes the values from it in the order in which they are written.
 */
#include "figures/mini/cut_in_motion.h"

#include "core/text.h"
#include "data/data_manager.h"
#include "data/mission/mission_character_table.h"
#include "data/mission/mission_skill_tables.h"
#include "figures/mini/mini_chara_util.h"

namespace Mission {
namespace {

using MiniCharaUtil::ReportBadMasterData;
using MiniCharaUtil::WithoutPadding;

// Reads the fields of an entry one after another.
class Fields {
 public:
  explicit Fields(std::string_view entry) : texts_(Strings::Split(entry, "#")) {}

  int Int() { return Take(Strings::ToInt); }
  float Float() { return Take(Strings::ToFloat); }
  // Clamped rather than rejected: a number beyond the last ease becomes InOutFlash, a negative one
  // 0, and the entry still counts as good.
  Ease GetEase() { return Ease(std::clamp(Int(), 0, int(Ease::InOutFlash))); }
  bool AreGood() const { return areGood_; }

 private:
  template <class V>
  V Take(std::optional<V> (*read)(std::string_view)) {
    // A field that is missing or can't be read counts as 0 for the moment, and areGood_ stays
    // false from then on. So a reader can take all its fields without checks, and Parse asks once
    // at the end.
    const std::optional<V> value = next_ < texts_.size() ? read(texts_[next_++]) : std::nullopt;
    areGood_ &= value.has_value();
    return value.value_or(0);
  }

  std::vector<std::string_view> texts_;
  size_t next_ = 0;
  bool areGood_ = true;
};

// These readers rely on braces, whose elements are evaluated from left to right. As function
// arguments in parentheses, the fields could be taken in any order.
CutInPositionInfo ReadPosition(Fields& f) { return {f.Int(), {f.Float(), f.Float()}, f.Int(), f.GetEase()}; }
CutInScaleInfo ReadScale(Fields& f) { return {f.Int(), f.Float(), f.Int(), f.GetEase()}; }
AuraFadeInfo ReadAura(Fields& f) { return {f.Int(), f.Int()}; }

enum class OnError { KeepEarlier, KeepNone };

template <class Entry>
std::vector<Entry> Parse(std::string_view text, Entry (*read)(Fields&), OnError onError, std::string message) {
  const std::string cell = WithoutPadding(text);
  std::vector<Entry> entries;
  // An empty cell is valid: it gives an empty list and no report.
  if (cell.empty()) return entries;
  for (const std::string_view entry : Strings::Split(cell, "@")) {
    Fields fields(entry);
    entries.push_back(read(fields));
    if (fields.AreGood()) continue;
    // The bad entry is already in the list, hence the minus one. Of the scales "0#1.5#10#1@7#2",
    // KeepEarlier keeps the first, since the second lacks its duration; KeepNone would drop both.
    // Entries after the bad one aren't read.
    entries.resize(onError == OnError::KeepEarlier ? entries.size() - 1 : 0);
    ReportBadMasterData(onError == OnError::KeepEarlier ? message : message + cell);
    break;
  }
  return entries;
}

}  // namespace

std::vector<CutInPositionInfo> GetCutInPositionInfo(std::string_view text) {
  return Parse(text, ReadPosition, OnError::KeepEarlier, "位置情報にエラーがあります");
}

std::vector<CutInScaleInfo> GetCutInSizeInfo(std::string_view text) {
  return Parse(text, ReadScale, OnError::KeepEarlier, "サイズ情報にエラーがあります");
}

std::vector<AuraFadeInfo> GetAuraFadeInfo(std::string_view text) {
  return Parse(text, ReadAura, OnError::KeepNone, "AuraFadeInfo情報にエラーがあります\nID : ");
}

std::vector<SkillMagicCirclePosInfo> GetSkillMagicCirclePosInfo(std::string_view text) {
  return Parse(text, ReadPosition, OnError::KeepNone, "SkillMagicCirclePosInfo情報にエラーがあります\nID : ");
}

MemberCutInMotionInfo GetMemberCutInMotionInfo(Manager::MissionCharaId missionCharaId) {
  const Manager::DataManager& store = Manager::Store();
  const auto& row = store.mission_character_table->GetInfo(missionCharaId);
  Manager::MissionSkillEffectAddOptionTable::Info added;
  store.mission_skill_effect_add_option->TryGetSkillEffectOverride(missionCharaId, added);
  return {.positionInfos = GetCutInPositionInfo(row.skill_cam_pos),
          .sizeInfos = GetCutInSizeInfo(row.skill_cam_size),
          .magicCircleScaleInfos = GetCutInSizeInfo(row.skill_magic_circle),
          .shakeTiming = row.skill_cam_shake,
          .flash_timing = added.flash_timing,
          .auraFadeInfos = GetAuraFadeInfo(added.aura_fade_timing),
          .skillMagicCirclePosInfos = GetSkillMagicCirclePosInfo(added.skill_magic_circle_pos)};
}

}  // namespace Mission

namespace MiniCharaSkillCutInHelper {

Curve CameraMoveCurve() {
  // The middle half of the time, 0.25 to 0.75, covers only 0.37 to 0.43 of the way; the last
  // quarter makes up the remaining 0.57.
  return {{0, 0, 3.5, 3.5},         {0.1, 0.22, 1.15, 1.15}, {0.25, 0.37, 0.18, 0.18},
          {0.75, 0.43, 0.08, 0.08}, {0.95, 0.6, 1.85, 1.85}, {1, 1, 7.5, 7.5}};
}

Curve SkillNameTextMoveCurve() {
  return {{0, 0, 3.5, 3.5},         {0.1, 0.22, 1.15, 1.15}, {0.25, 0.45, 0.18, 0.08},
          {0.85, 0.52, 0.08, 0.18}, {0.95, 0.9, 1.85, 1.85}, {1, 1, 7.5, 7.5}};
}

Curve ShakeXCurve() {
  return {{0, 0, 10, 10},           {0.1, 1, 9, -12.5},       {0.2, 0, -10, 0.18}, {0.3, 0.03, 0.2, -9},
          {0.4, -0.95, -8.5, 15.5}, {0.5, 0.725, 14, -12},    {0.6, -1, -9, 0.5},  {0.7, -0.96, 0.1, 14},
          {0.8, 0.84, 20.3, 0.015}, {0.9, 0.81, -0.36, -9.7}, {1, 0, -8.1, -8.1}};
}

Curve ShakeYCurve() {
  // Swings slightly beyond 1, to 1.138 at 0.8, before it comes back to 0.
  return {{0, 0, -0.1, -0.1},        {0.1, -0.01, -0.14, 9.58}, {0.2, 0.93, 13.97, -25.2}, {0.3, -0.985, -10.9, 16.4},
          {0.4, 0.465, 13.1, -0.3},  {0.5, 0.45, 0.42, -6.18},  {0.6, -0.4, -9.57, 9.89},  {0.7, 1.125, 20, 0.08},
          {0.8, 1.138, 0.47, -19.1}, {0.9, -0.745, -16.3, 6.3}, {1, 0, 7.45, 7.45}};
}

}  // namespace MiniCharaSkillCutInHelper
