// The pictures and names that the kitchen's screens share.
#pragma once

#include "data/characters/character_info_table.h"
#include "data/cooking/cooking_info.h"
#include "data/data_manager.h"

class Image;
class Sprite;

namespace Cooking {

// Gives access to the store's own object, so changes made through it are seen by later readers.
inline Manager::CookingInfo& Kitchen() { return *Manager::Store().cooking_info; }

Asset<Sprite> FaceOf(Manager::CharaId chara);
// Follows the length of allTastes by itself.
constexpr int plateCount = std::size(allTastes);
Asset<Sprite> PlateNumber(int number);  // number: from 1
Asset<Sprite> PlateOf(Taste taste);
// Returns an empty asset for Cooktool::All, so callers must cope with having no picture.
Asset<Sprite> IconOf(Cooktool tool);
Asset<Sprite> StarFor(bool isLit);
Asset<Sprite> BadgeOf(CookResult result);
void ShowFood(Image& image, FoodId food);
void ShowItem(Image& image, Manager::ItemID item);

std::string_view NameOf(Cooktool tool);
int LoveLevelOf(int affection);

}  // namespace Cooking
