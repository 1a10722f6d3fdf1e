// The guests of the hospitality mode: which mood of the shop each likes, what entertaining them costs and brings.
#pragma once

#include "data/training/run_values.h"

namespace Ikusei::Hospitality {

// The moods that the shop can aim at.
enum class MoodType : int32_t { None, VeryQuiet, SoQuiet, Flat, SoLively, VeryLively };
constexpr std::array moodTypes{MoodType::VeryQuiet, MoodType::SoQuiet, MoodType::Flat, MoodType::SoLively,
                               MoodType::VeryLively};

// The effects of guests. Their order is that of the costs and bonuses among the mode's constants. Where two do the same
// (Quiet… and Lively…, CommuLevel and SecondCommuLevel), their costs and bonuses differ.
enum class Treat : int32_t {
  Param,
  LastingParam,  // raises the parameter with each interaction of its kind from now on
  QuietLevel,    // a chance to reach the next hospitality level
  Condition,
  QuietLove,  // love of a partner whom the player chooses
  GreatSuccess,
  PartnerJoin,
  Stamina,
  AllParams,  // only if the character is injured
  LivelyLevel,
  CommuLevel,  // the level of an interaction that the player chooses
  SecondCommuLevel,
  LivelyLove,
};

enum class Choice : int32_t { None, Partner, Commu };  // what the player chooses first, in a window
constexpr Choice ChoiceOf(Treat treat) {
  if (treat == Treat::QuietLove || treat == Treat::LivelyLove) return Choice::Partner;
  return treat == Treat::CommuLevel || treat == Treat::SecondCommuLevel ? Choice::Commu : Choice::None;
}

struct Guest {
  CharaId id{};
  MoodType mood{};
  Treat treat{};
  ParamType param{};      // only for the first two treats
  std::string_view text;  // {} stands for the bonus
};

const Guest& GuestOf(CharaId id);  // throws std::out_of_range for characters who are never guests
bool IsGuest(CharaId id);          // false: the character can only be a partner
std::vector<CharaId> GuestsOf(MoodType mood);

}  // namespace Ikusei::Hospitality
