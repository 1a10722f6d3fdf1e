/*
 * Finds the kitchen's pictures by names built from the numbers of characters, tools, tastes and
 * results. Those numbers are therefore part of the pictures' names, and renumbering an enum would
 * change which picture is shown.
 */
#include "cooking/common/pictures.h"

#include "data/characters/love_tables.h"
#include "engine/assets.h"
#include "engine/draw/sprite.h"
#include "framework/pictures.h"
#include "resources/show_sprite.h"
#include "util/names.h"

using namespace Manager;

namespace Cooking {

static const BuiltInPictures pictures("cooking");

Asset<Sprite> FaceOf(CharaId chara) { return FindAsset<Sprite>(fmt::format("cook_face_{}", int(chara))); }

Asset<Sprite> PlateNumber(int number) { return FindAsset<Sprite>(fmt::format("cook_plate_{}", number)); }
// Taste::All has no plate of its own here and borrows the basic one.
Asset<Sprite> PlateOf(Taste taste) { return PlateNumber(int(taste == Taste::All ? Taste::Basic : taste)); }

Asset<Sprite> IconOf(Cooktool tool) {
  return tool == Cooktool::All ? Asset<Sprite>() : FindAsset<Sprite>(fmt::format("cook_tool_{}", int(tool)));
}

Asset<Sprite> StarFor(bool isLit) { return FindAsset<Sprite>(isLit ? "cook_star_on" : "cook_star_off"); }

Asset<Sprite> BadgeOf(CookResult result) { return FindAsset<Sprite>(fmt::format("cook_badge_{}", int(result))); }

void ShowFood(Image& image, FoodId food) {
  // The pattern is a constant from elsewhere, so fmt::runtime leaves its check to run time.
  ShowSprite(image, fmt::format(fmt::runtime(Util::cooking_food_icon_prefix), int(food)));
}

void ShowItem(Image& image, ItemID item) {
  ShowSprite(image, fmt::format(fmt::runtime(Util::item_icon_prefix), int(item)));
}

std::string_view NameOf(Cooktool tool) {
  constexpr std::string_view names[] = {"全て", "フライパン", "なべ", "オーブン"};
  // The remainder keeps the index inside the four names.
  return names[size_t(tool) % std::size(names)];
}

int LoveLevelOf(int affection) { return Store().loveLevelTable->GetInfoByLove(affection).level; }

}  // namespace Cooking
