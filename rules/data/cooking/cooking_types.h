// The ids of dishes, cookware and reactions. `All` matches every value in lookups and filters; in a dish it means
// "none".
#pragma once

#include "util/ids.h"

namespace Cooking {

enum class FoodId : int32_t {};  // a dish
enum class SatietyType : int32_t {};
enum class Taste : int32_t { All, Sweet, Salty, Bitter, Sour, Delicious, Basic };
enum class Cooktool : int32_t { All, FryingPan, Pan, Oven };
enum class CookResult : int32_t { None, Complete, Success, GreatSuccess };
// The occasion to which a dish belongs.
enum class Cookday : int32_t { All, Normal, Events, BirthDay, Other };

constexpr Cooktool allCooktools[] = {Cooktool::FryingPan, Cooktool::Pan, Cooktool::Oven};
constexpr Taste allTastes[] = {Taste::Sweet, Taste::Salty, Taste::Bitter, Taste::Sour, Taste::Delicious, Taste::Basic};
constexpr FoodId charcoal{90};  // the result when the ingredients make no dish
constexpr size_t maxStuff = 5;  // ingredients of one dish
constexpr int hungryBelow = 3;  // a character with less satiety than this is hungry

// The ingredient that the tutorial's dish uses, twice.
constexpr Manager::ItemID tutorialStuff{3036};

}  // namespace Cooking

namespace Manager {
// The character's reaction to a dish. Feeling: it is what they wished for.
enum class EatResultType : int32_t { Favorite = 1, Feeling, Hungry, Satisfaction, Gratitude, Displeasure, Event };
enum class PartyModeStatus : int32_t { NotCooking, NowCooking, EndCooking, none };
}  // namespace Manager
