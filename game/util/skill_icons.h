// Return the names of the sprites for awakened characters' skills. An unknown skill is logged, and its name is empty.
// Types and targets are those of the skill tables in rules/data/mission/.
#pragma once

namespace Util {

enum class Role : int32_t { Leader, Member };

std::string GetLeaderSkillIconFileName(int skillType);
std::string GetMemberSkillIconFileName(int skillType, std::optional<int> buffTarget = {});
std::string GetDisasterSkillIconFileName(int effectType, int target);
std::string GetDisasterSkillFrame(Role role);
std::string GetForgingSkillFrame(Role role);

}  // namespace Util
