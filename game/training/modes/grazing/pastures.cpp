// The nine pastures. Ground that is preferred by one colour has a different bonus for each flock.
#include "training/modes/grazing/houboku_data_manager.h"

namespace Ikusei::Grazing {
namespace {

// The table below stores these numbers as keys, not the amounts themselves. Only the first is
// written out and the rest count on from it up to 33, so inserting or moving a name shifts those
// after it.
enum Constant {
  Hills_Grass_Decrease = 11,
  Plains_Grass_Decrease,
  Mountains_Grass_Decrease,
  HIll_Weather_Change_Rate,
  Plain_Weather_Change_Rate,
  Lands_Weather_Change_Rate,
  Mountain_Weather_Change_Rate,
  Mounts_Weather_Change_Rate,
  HIll_Sheep_Bonus,
  High_Hill_WhiteSheep_Bonus,
  High_Hill_BlackSheep_Bonus,
  Low_Hill_WhiteSheep_Bonus,
  Low_Hill_BlackSheep_Bonus,
  Plain_Sheep_Bonus,
  Highland_WhiteSheep_Bonus,
  Highland_BlackSheep_Bonus,
  Wetland_WhiteSheep_Bonus,
  Wetland_BlackSheep_Bonus,
  Mountain_Sheep_Bonus,
  High_Mountain_WhiteSheep_Bonus,
  High_Mountain_BlackSheep_Bonus,
  Low_Mountain_WhiteSheep_Bonus,
  Low_Mountain_BlackSheep_Bonus,
};
// Takes the place of a weather key for the high and the low hill. It can't be confused with a key,
// since those begin at 11.
constexpr int neverChanges = 0;

using enum HoubokuPlace;
using enum SheepType;
// GetBokusoutiInfoById uses the place as an index, so the rows must stay in the order of
// HoubokuPlace. The last two entries are the bonus keys for the white and the black flock;
// pastures without a preferred colour name the same key twice.
constexpr std::array<BokusoutiInfo, houbokuPlaces> pastures{{
    {Hill, None, "丘", "個性のない丘。\n天気が比較的安定している", Hills_Grass_Decrease, HIll_Weather_Change_Rate,
     HIll_Sheep_Bonus, HIll_Sheep_Bonus},
    {HighHill, Black, "高い丘", "黒い羊が好む丘。\n天気が比較的安定している", Hills_Grass_Decrease, neverChanges,
     High_Hill_WhiteSheep_Bonus, High_Hill_BlackSheep_Bonus},
    {LowHill, White, "低い丘", "白い羊が好む丘。\n天気が比較的安定している", Hills_Grass_Decrease, neverChanges,
     Low_Hill_WhiteSheep_Bonus, Low_Hill_BlackSheep_Bonus},
    {Mountain, None, "山", "個性のない山。\n天気の変化が起こりやすい", Mountains_Grass_Decrease,
     Mountain_Weather_Change_Rate, Mountain_Sheep_Bonus, Mountain_Sheep_Bonus},
    {HightMountain, Black, "高い山", "黒い羊が好む山。\n天気の変化が起こりやすい", Mountains_Grass_Decrease,
     Mounts_Weather_Change_Rate, High_Mountain_WhiteSheep_Bonus, High_Mountain_BlackSheep_Bonus},
    {LowMountain, White, "低い山", "白い羊が好む山。\n天気の変化が起こりやすい", Mountains_Grass_Decrease,
     Mounts_Weather_Change_Rate, Low_Mountain_WhiteSheep_Bonus, Low_Mountain_BlackSheep_Bonus},
    {Plain, None, "平原", "個性のない平原。\n天気が安定している", Plains_Grass_Decrease, Plain_Weather_Change_Rate,
     Plain_Sheep_Bonus, Plain_Sheep_Bonus},
    {HightLand, Black, "高原", "黒い羊がとても好む高原。\n天気が安定している", Plains_Grass_Decrease,
     Lands_Weather_Change_Rate, Highland_WhiteSheep_Bonus, Highland_BlackSheep_Bonus},
    {WetLand, White, "湿原", "白い羊がとても好む湿原。\n天気が安定している", Plains_Grass_Decrease,
     Lands_Weather_Change_Rate, Wetland_WhiteSheep_Bonus, Wetland_BlackSheep_Bonus},
}};

}  // namespace

// The reference stays valid for the whole run of the program, as the table is constant. A place
// outside the table makes at() throw std::out_of_range.
const BokusoutiInfo& GetBokusoutiInfoById(HoubokuPlace place) { return pastures.at(size_t(place)); }

}  // namespace Ikusei::Grazing
