/*
 * Writes the descriptions of leader and member skills by putting the numbers of a skill level into
 * a text with placeholders. The effect tables hold whole numbers, so Scaled and DropCountText turn
 * tenths and thousandths into readable text first.
 */
#include "data/forging/forging_skill_tables.h"

#include "core/text.h"
#include "data/data_manager.h"
#include "data/master/catalogue.h"

namespace Manager {

// Returns the exact quotient without trailing zeros: 1250 / 1000 gives "1.25".
static std::string Scaled(int value, int divisor) { return fmt::format("{}", double(value) / divisor); }

// Replaces "#1", "#2" and so on by the values.
static std::string Filled(std::string text, std::initializer_list<std::string> values) {
  // The position in the list decides the placeholder: the first value replaces "#1", the second
  // "#2".
  for (int number = 1; const std::string& value : values)
    text = Strings::Replace(text, fmt::format("#{}", number++), value);
  return text;
}

// ---- leaders

// The number of drops is whole, so one and a half is written as "1~2".
static std::string DropCountText(int thousandths) {
  // 1500 gives whole 1 with a remainder, so "1~2"; 2000 gives "2".
  const int whole = thousandths / 1000;
  return thousandths % 1000 == 0 ? std::to_string(whole) : fmt::format("{}~{}", whole, whole + 1);
}

std::string ForgingLeaderSkillTable::Info::GetLeaderSkillDescription(int forgingSkillLevel) const {
  constexpr int targetedDrop = 3;
  const auto* effect = Store().forging_leader_skill_effect_table->GetInfo(int(SkillId), forgingSkillLevel);
  if (!effect) return "";
  // For targetedDrop the effect is in thousandths of a drop, otherwise in tenths: 125 becomes
  // "12.5". MaxValue is printed unscaled.
  return Filled(Description,
                {std::to_string(effect->Probability),
                 SkillType == targetedDrop ? DropCountText(effect->EffectValue) : Scaled(effect->EffectValue, 10),
                 std::to_string(MaxValue)});
}

// ---- members

std::string ForgingMemberSkillTable::Info::GetMemberSkillDescription(int forgingSkillLevel) const {
  const auto* effect = Store().forging_member_skill_effect_table->GetInfo(int(SkillId), forgingSkillLevel);
  // A level without an effect row gives an empty text.
  if (!effect) return "";
  // Unlike for leaders, MaxValue is in thousandths here.
  return Filled(Description, {std::to_string(effect->Probability), Scaled(effect->EffectValue, 10),
                              std::to_string(effect->EffectActionCount), Scaled(effect->AddEffectValue, 10),
                              Scaled(MaxValue, 1000)});
}

}  // namespace Manager
