/*
 * Finds the names of skill icons in small tables, one for each sort of skill, and builds the names
 * of frames from the role. The lookups share Find, which takes the first fitting row.
 */
#include "util/skill_icons.h"

#include "util/debug.h"

namespace Util {

constexpr int any = -1;  // matches every target, and skills without one

struct Icon {
  int type, target;
  std::string_view name;
};

static std::string Find(std::span<const Icon> icons, int type, int target) {
  // The first match wins, so rows for a certain target must stand before a row of the same type
  // with any.
  for (const Icon& icon : icons)
    if (icon.type == type && (icon.target == any || icon.target == target))
      return fmt::format("mission_skill_icon_{}", icon.name);
  Debug::LogErrorFormat("no skill icon for type {} with target {}", type, target);
  return "";
}

std::string GetLeaderSkillIconFileName(int skillType) {
  static constexpr Icon icons[] = {
      {1, any, "status_up"}, {2, any, "status_down"}, {3, any, "item_drop_target"}, {4, any, "item_drop_normal"}};
  return Find(icons, skillType, any);
}

std::string GetMemberSkillIconFileName(int skillType, std::optional<int> buffTarget) {
  static constexpr Icon icons[] = {{1, any, "attack"},         {2, 1, "status_up"},   {2, 2, "prob_up"},
                                   {2, 3, "effectvalue_up"},   {3, 1, "status_down"}, {3, 2, "prob_down"},
                                   {3, 3, "effectvalue_down"}, {4, any, "gauge"}};
  // Without a target only rows with any can match: type 1 gives "attack", while type 2 is logged
  // and gives an empty name.
  return Find(icons, skillType, buffTarget.value_or(any));
}

std::string GetDisasterSkillIconFileName(int effectType, int target) {
  // For type 2 the targets 3, 7 and 9 are exceptions. Target 7 stops at its own row with
  // "status_down", while target 1 falls through to "status_up".
  static constexpr Icon icons[] = {{2, 3, "status_down"}, {2, 7, "status_down"}, {2, 9, "status_down"},
                                   {2, any, "status_up"}, {3, any, "invalid"},   {4, any, "score_up"},
                                   {5, any, "item_drop"}, {6, any, "prob_up"}};
  return Find(icons, effectType, target);
}

// Any value other than Leader counts as a member.
static std::string_view NameOf(Role role) { return role == Role::Leader ? "leader" : "member"; }
std::string GetDisasterSkillFrame(Role role) { return fmt::format("mission_skill_disaster_{}_frame", NameOf(role)); }
std::string GetForgingSkillFrame(Role role) { return fmt::format("mission_skill_forging_{}_frame", NameOf(role)); }

}  // namespace Util
