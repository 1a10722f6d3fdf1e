/*
 * Builds a grid of the main characters and handles taps on its cells. Init creates a cell per
 * character and asks the given look function for affection and hunger, so the same grid serves
 * both guests and the party mode. A tap goes from the cell to the callback with the character's
 * id, and Mark then shows a selection.
 */
#include "cooking/common/character_grid.h"

#include "cooking/common/pictures.h"
#include "core/contains.h"
#include "data/characters/character_info_table.h"
#include "data/characters/love_tables.h"
#include "data/cooking/party_mode_info.h"
#include "engine/draw/image.h"
#include "engine/draw/sprite.h"
#include "engine/text/text.h"
#include "tutorial/mini_tutorial_controller.h"

using namespace Manager;

namespace Cooking {

static const KnownComponent<CharacterGrid> knownCharacterGrid;

using Cell = CookingCharacterController;

void Cell::Init(CharaId chara, const Look& look, Callback<CharaId> onTap) {
  saveCharaId = chara;
  onCallback = std::move(onTap);
  charaImage->SetSprite(FaceOf(chara));
  hungryImage->SetActive(look.isHungry);
  loveGaugeImg->SetFillAmount(Store().loveLevelTable->GetLovePercentual(look.affection));
  loveLovelText->SetText(std::to_string(LoveLevelOf(look.affection)));
  // A new cell starts unselected, whatever state its selection image had.
  SetSelected(false);
}

void Cell::SetSelected(bool isSelected) { selectedImage->SetActive(isSelected); }

void Cell::TapCharacter() {
  // A running mini tutorial is skipped before the callback gets the tap.
  MiniTutorialController::SkipIfRunning();
  onCallback(saveCharaId);
}

void Cell::Describe(Description& d) {
  using T = Cell;
  d.Members<&T::charaImage, &T::loveGaugeImg, &T::selectedImage, &T::hungryImage, &T::loveLovelText,
            &T::TapCharacter>();
}

Cell::Look GuestLook(CharaId chara) {
  const CookingChara& guest = Kitchen().GetCookingCharaInfo(chara);
  return {guest.affection, int(guest.satiety_degree) < hungryBelow};
}

// The party mode has its own affection values and never marks a character as hungry.
Cell::Look PartyLook(CharaId chara) { return {Store().party_mode_cooking_info->charAffectionDic.Get(chara), false}; }

// Where a character's cell lies; each country has a row.
static Vec2 PlaceOf(int chara) {
  // The first id of each row. Character 7 lies in row 1, which starts at 5, and in column 2, so at
  // x = 64 + 2 * 107 = 278 and y = -8 - 152 = -160. The last row has no upper bound.
  constexpr int firstOf[] = {1, 5, 10, 14, 18};
  constexpr float rowHeight = 152, columnWidth = 107;
  int row = 0;
  while (row + 1 < int(std::size(firstOf)) && chara >= firstOf[row + 1]) ++row;
  return {64 + float(chara - firstOf[row]) * columnWidth, -8 - float(row) * rowHeight};
}

void CharacterGrid::Init(LookOf lookOf, Callback<CharaId> onTap) {
  for (int id = 1; id <= mainCharaCount; ++id) {
    auto& cell = Instantiate<CookingCharacterController>(content.Get());
    cell.object.SetName(fmt::format("Chara{}", id));
    cell.object.SetAnchoredPosition(PlaceOf(id));
    // Each cell gets its own copy of onTap, since the callback is shared by the whole grid.
    cell.Init(CharaId(id), lookOf(CharaId(id)), onTap);
    charaList.emplace_back(cell);
  }
}

void CharacterGrid::Mark(const std::vector<CharaId>& chosen) {
  // Sets every cell, not just the chosen ones, so an earlier selection is cleared. The cells must
  // exist, so Init comes first.
  for (int id = 1; id <= mainCharaCount; ++id) Cell(CharaId(id)).SetSelected(Contains(chosen, CharaId(id)));
}

void CharacterGrid::Describe(Description& d) { d.Members<&CharacterGrid::content>(); }

}  // namespace Cooking
