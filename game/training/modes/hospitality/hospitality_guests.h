// The guests of the hospitality mode: which mood of the shop each likes, what entertaining them costs and brings.
#pragma once

#include "data/training/run_values.h"

namespace Ikusei::Hospitality {

enum class MoodType : int32_t { None, VeryQuiet, SoQuiet, Flat, SoLively, VeryLively };  // that the shop aims at
constexpr std::array moodTypes{MoodType::VeryQuiet, MoodType::SoQuiet, MoodType::Flat, MoodType::SoLively,
                               MoodType::VeryLively};

// What a guest brings. The order is that of the costs and bonuses among the mode's constants.
enum class Treat : int32_t {
  Param,
  LastingParam,  // with each interaction of one kind
  QuietLevel,    // a chance on the next hospitality level
  Condition,
  QuietLove,  // of a partner whom the player chooses
  GreatSuccess,
  PartnerJoin,
  Stamina,
  AllParams,  // only for an injured character
  LivelyLevel,
  CommuLevel,  // of an interaction that the player chooses
  SecondCommuLevel,
  LivelyLove,
};

enum class Choice : int32_t { None, Partner, Commu };  // what a window asks first
constexpr Choice ChoiceOf(Treat treat) {
  if (treat == Treat::QuietLove || treat == Treat::LivelyLove) return Choice::Partner;
  return treat == Treat::CommuLevel || treat == Treat::SecondCommuLevel ? Choice::Commu : Choice::None;
}

struct Guest {
  CharaId id{};
  MoodType mood{};
  Treat treat{};
  ParamType param{};      // of the first two treats
  std::string_view text;  // {} is the bonus
};

const Guest& GuestOf(CharaId id);  // throws std::out_of_range for who never comes
bool IsGuest(CharaId id);          // other characters may be partners
std::vector<CharaId> GuestsOf(MoodType mood);

}  // namespace Ikusei::Hospitality
