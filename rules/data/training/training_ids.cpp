/*
 * Gives enumerators readable names by looking up their value in a list written in the
 * enumeration's order, with the plain number as the fallback.
 */
#include "data/training/training_ids.h"

// The name of an enumerator, for enumerations that begin at 1.
static std::string NameAt(std::initializer_list<std::string_view> names, int value) {
  // Value 1 picks the first name. Zero, negative values and those past the end become digits, so
  // PartnerType::None gives "0".
  return value >= 1 && value <= std::ssize(names) ? std::string(names.begin()[value - 1]) : std::to_string(value);
}

std::string Manager::IkuseiData::NameOf(SpecialCommandId id) {
  // Its value, 100, lies far outside the unbroken run from 1 to 23 that the list covers, so it
  // needs its own test.
  if (id == SpecialCommandId::LimitedSpot) return "LimitedSpot";
  return NameAt({"Talk",         "Dance",
                 "Prophecy",     "Dreaming",
                 "Sagasu",       "Garden",
                 "Hirameki",     "Hunt",
                 "Report",       "Potion",
                 "Chousa",       "Adventure",
                 "InstructBook", "Ship",
                 "Memories",     "Osasoi",
                 "Assembly",     "Omotenashi",
                 "Teaparty",     "Fishing",
                 "Houboku",      "MagicalHouseGarden",
                 "NewProphecy"},
                int(id));
}

namespace Ikusei {

std::string NameOf(ParamType type) { return NameAt({"Passion", "Happy", "Relax", "Cool", "Pride"}, int(type)); }
std::string NameOf(PartnerType partner) {
  return NameAt({"Partner1", "Partner2", "Partner3", "Partner4", "Partner5"}, int(partner));
}
std::string NameOf(EpisodeType type) {
  return NameAt({"CharaMain", "CharaSub", "SpotMain", "SpotSub", "Card", "Rest"}, int(type));
}

}  // namespace Ikusei
