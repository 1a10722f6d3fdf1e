// HoubokuDataManager: the rules of the grazing mode. Two flocks graze on a pasture, whose ground, grass and weather
// decide how they grow with each interaction and rest. At the end of a part some sheep stay on; the other white ones
// bring characteristics, and the other black ones points to spread over the parameters.
#pragma once

#include "training/rules/ikusei_data_manager.h"
#include "training/rules/mode_constants.h"

namespace Ikusei::Grazing {

enum class HoubokuPlace : int32_t {
  Hill,
  HighHill,
  LowHill,
  Mountain,
  HightMountain,
  LowMountain,
  Plain,
  HightLand,
  WetLand,
};
constexpr int houbokuPlaces = 9;
enum class SheepType : int32_t { None = -1, White, Black };
enum class Weather : int32_t { None, ClearSky, BlessedRain, SpringGale };
// The grades of the white flock, the worst first.
enum class WhiteSheepHyouka : int32_t { HattenTojou, Mijuku, Rookie, Itininmae, Yuusyu, Jukuren };
// A press on the buttons that spread the black flock's points.
enum class CalcAction : int32_t { MinusOne = -1, Reset, PlusOne, PlusTen = 10 };

struct BokusoutiInfo {
  HoubokuPlace houbokuPlace;
  SheepType mainSheep;  // the colour of the sheep that prefer this pasture
  std::string_view placeName, description;
  int consumeFeedByTurn, weatherChangeRate, whiteSheepBonus, blackSheepBonus;  // indices of the mode's constants
};
const BokusoutiInfo& GetBokusoutiInfoById(HoubokuPlace place);

int GrassBand(int percent);    // from 0 (green) to 4 (bare)
int NextPartOtomo(int flock);  // how many sheep stay for the next part
struct Huriwake {              // the points that the black flock brings
  int huriwakeBonus = 0, usedBonus = 0;
  int UnUsedBonus() const { return huriwakeBonus - usedBonus; }
  // By how much the action changes a parameter: `current` is its value before the bonus, `value` the one with the
  // points that it has been given so far.
  int AmountOf(CalcAction action, int value, int current) const;
};

class HoubokuDataManager : public IkuseiDataManager {
 public:
  static constexpr size_t maxCandidates = 6;

  // ---- the pasture
  const BokusoutiInfo& CurrentBokusouti() { return GetBokusoutiInfoById(own->currentBokusouti); }
  std::vector<HoubokuPlace> HaveBokusoutiList() { return own->haveBokusoutiList; }
  int ConsumeFeed(const BokusoutiInfo& info) const { return constant[info.consumeFeedByTurn]; }
  int HaveFeedPer() { return own->haveFeedPer; }  // the grass that is left, in per cent
  int SheepCount(SheepType type) { return type == SheepType::White ? own->whiteSheepCount : own->blackSheepCount; }
  bool NextChangeWeather() { return own->nextChangeWeather; }  // the weather will change in the next turn
  // The sheep on each interaction's button. They may find a pasture there.
  OrderedMap<ParamType, SheepType> CommuButtonBySheep() { return own->commuButtonBySheep; }

  int MoveCost() const { return constant[Cost_Stamina]; }
  bool CanExecSpecialCommand() { return Stamina() >= MoveCost(); }
  void SelectBokusoutiIdx(int idx) { own->selectHaveBokusoutiListIdx = idx; }  // the pasture to move to
  Notices ExecMoveBokusouti();                                                 // triggers no skills or items

  Notices SuccessedCommu(ParamType type) override;
  Notices ExecRest() override;
  Notices ExecSpecialCommandProcessOnStartActionSelect() override;

  // ---- the end of a part
  // Draws the offer, before the player is asked. Without this call the player gets all characteristics, and no points.
  void InitBonus();
  int NextPartOtomo(SheepType type) { return IsLastPart() ? 0 : Grazing::NextPartOtomo(SheepCount(type)); }
  WhiteSheepHyouka CurrentWhiteHyouka();
  int CurrentBlackHyouka();  // the points that the black flock brings
  // The offered characteristics, each with whether the player wants it.
  const std::vector<std::pair<CharacteristicId, bool>>& BonusCharacteristics() {
    return own->selectBonusCharacteristic;
  }
  void ChangeSelectBonusCharacteristic(const std::vector<CharacteristicId>& ids);
  const Huriwake& Points() const { return points; }
  ParamValue GetBonusParamValue() { return own->bonusParam; }
  void BonusCalcParamByAction(ParamType param, CalcAction action);
  bool CanPlusParamActionButton(ParamType param);
  bool CanMinusParamActionButton(ParamType param);
  StageResult AtStage(ComebackTimingType stage, const std::function<StageResult()>& common) override;

 protected:
  void SetUpMode() override;
  void Fields(SaveArchive& a) override;

 private:
  enum Constant {
    Cost_Stamina,
    Grass_Guage_Green_Bonus,    // how fast flocks grow on green grass; the next four are for the barer bands
    Normal_Survival_Bonus = 6,  // the factor for a flock from turn to turn
    Special_Survival_Bonus,     // the same in a spring gale
    Sheep_Bonus,                // the sheep that a clear sky brings
    Pasture_Drop_Rate,          // the chance to find a pasture
    Pasture_Drop_Bias_Rate,     // the chance that the sheep who found it prefer it
    // The constants 11 to 33 are named in the table of pastures.
    ClearSky_LotteryRate = 34,    // its weight when the weather is drawn; the next two are for the other weathers
    WhiteSheep_Grade2_Min = 37,   // the white sheep that earn the second grade; the next four are for the better grades
    CharacteristicN_Grade1 = 42,  // how many characteristics of each rank are offered, see RandomCharacteristicBonus
    BlackSheep_Conversion = 56,
  };

  // Changes the flocks after an interaction or a rest. whoLedThere: the sheep on the interaction's button.
  Notices Graze(SheepType whoLedThere);
  Notices ExecCalcSheepBonus();
  Notices ExecCalcFeedAmount();
  int Grown(int flock, int groundBonus);
  NoticeInfo FindPasture(SheepType main);
  HoubokuPlace GetNewPlaceByMainSheep(SheepType main);
  Notices ChangeWeather();
  NoticeInfo ExecWeatherChange();
  void RandomCommuButtonMainSheep();
  std::vector<CharacteristicId> RandomCharacteristicBonus(WhiteSheepHyouka hyouka);
  OrderedMap<int, std::vector<CharacteristicId>> GetNoHaveCharacteristicDic();
  void DecideBonus();

  const ModeConstants constant{SpecialCommandId::Houboku};

  struct HoubokuDataStorage {
    HoubokuPlace currentBokusouti{};
    std::vector<HoubokuPlace> haveBokusoutiList;  // the oldest first
    int selectHaveBokusoutiListIdx = 0;
    int haveFeedPer = 0, whiteSheepCount = 0, blackSheepCount = 0;
    Weather currentWeather{};
    bool nextChangeWeather = false;
    OrderedMap<ParamType, SheepType> commuButtonBySheep;
    std::vector<std::pair<CharacteristicId, bool>> selectBonusCharacteristic;
    ParamValue bonusParam;  // the parameters as the player has raised them
  };
  ModeState<HoubokuDataStorage> own{*this};

  // Not saved: when a run is resumed at the end of a part, the player spreads the points anew.
  Huriwake points;
  bool isBonusOpen = false;
};

}  // namespace Ikusei::Grazing
