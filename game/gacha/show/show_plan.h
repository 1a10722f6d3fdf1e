// What the draw animation decides before it begins: which SSRs first appear as a lower rarity, and the elevator's hint.
#pragma once

#include "core/geometry.h"
#include "util/ids.h"

class Random;

namespace GachaShow {

enum class Promotion {
  SRtoSSR,  // it appears as an SR, and turns into an SSR
  TapSSR,   // it appears as an R, and turns at the player's tap
  Normal,
};
enum class Board { white, gold, rainbow };  // how brightly the elevator's stone board shines

struct Plan {
  std::vector<Promotion> promotions;  // one for each card
  bool isNight = false;
  Board board = Board::white;
};

Plan PlanShow(std::span<const Manager::Rarity> cards, bool mayPromote, Random& chance);

// A voice line stands in one or two columns, read from the right.
struct VoiceLine {
  std::vector<std::string> columns;  // with a line break after each letter
  std::vector<Vec2> positions;
  float height = 0;  // of all together
};
VoiceLine LayOutVoiceLine(std::string_view text);  // "#" begins the second column

}  // namespace GachaShow
