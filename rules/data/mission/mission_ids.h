// Ids and enumerations of awakened characters.
#pragma once

namespace Manager {

enum class ForgingSkillId : int32_t {};  // a skill in the training ground
enum class MissionSkillId : int32_t {};  // a skill against disasters
enum class MissionCharaPosition : int32_t { none, sky, land, marine, leader };

}  // namespace Manager
