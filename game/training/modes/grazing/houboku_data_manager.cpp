/*
 * Keeps the state of a grazing run and applies its rules. A turn starts with ChangeWeather and a
 * new draw of the sheep on the buttons; an interaction or a rest then goes through Graze, where
 * the flocks grow, the grass shrinks and a pasture may be found. A move spends one of the found
 * pastures and starts it with full grass. All of this works on `own`, which Fields passes to the
 * save archive and checks.
 */
#include "training/modes/grazing/houboku_data_manager.h"

#include "training/rules/rules.h"
#include "training/rules/stages.h"
#include "training/saves/save_archive.h"

namespace Ikusei::Grazing {

void HoubokuDataManager::SetUpMode() {
  if (IsComeback) return;
  own->whiteSheepCount = own->blackSheepCount = 2;
  own->haveFeedPer = 100;
  for (const ParamType param : ParamTypeList) own->commuButtonBySheep.Add(param, SheepType::None);
}

// An enum from a save can hold any number, so both ends are tested: 0 to 8 pass, -1 and 9 do not.
static bool IsPlace(HoubokuPlace place) { return place >= HoubokuPlace{} && int(place) < houbokuPlaces; }

void HoubokuDataManager::Fields(SaveArchive& a) {
  a(146, own->currentBokusouti);
  a(147, own->haveBokusoutiList);
  a(148, own->selectHaveBokusoutiListIdx);
  a(149, own->haveFeedPer);
  a(150, own->whiteSheepCount);
  a(151, own->blackSheepCount);
  a(152, own->currentWeather);
  a(153, own->nextChangeWeather);
  a(154, own->commuButtonBySheep);
  a(156, own->selectBonusCharacteristic);
  a(157, own->bonusParam.passionVal);
  a(158, own->bonusParam.happyVal);
  a(159, own->bonusParam.relaxVal);
  a(160, own->bonusParam.coolVal);
  a(161, own->bonusParam.prideVal);
  if (!IsPlace(own->currentBokusouti) || !std::ranges::all_of(own->haveBokusoutiList, IsPlace) ||
      own->haveBokusoutiList.size() > maxCandidates)
    throw BadSave("there is no such pasture");
  for (const auto& [param, sheep] : own->commuButtonBySheep)
    if (!IkuseiUtil::IsParam(param) || sheep < SheepType::None || sheep > SheepType::Black)
      throw BadSave("there are no such sheep");
}

// ---- the flocks

int GrassBand(int percent) { return percent >= 85 ? 0 : percent >= 65 ? 1 : percent >= 40 ? 2 : percent >= 1 ? 3 : 4; }

// `groundBonus` is the index of a constant, not the factor itself. With a survival factor of 1, a
// grass factor of 0.25 and a ground factor of 0.5, a flock of 10 gives 10 + 1.25, rounded up to
// 12.
int HoubokuDataManager::Grown(int flock, int groundBonus) {
  constexpr int least = 2;
  const bool isGale = own->currentWeather == Weather::SpringGale;
  const float survivors = constant.Float(isGale ? Special_Survival_Bonus : Normal_Survival_Bonus) * float(flock);
  // The band is an offset into the constants: 70% of grass is band 1, so constant 2 is read.
  const float lambs =
      constant.Float(Grass_Guage_Green_Bonus + GrassBand(HaveFeedPer())) * float(flock) * constant.Float(groundBonus);
  const int fromClearSky = own->currentWeather == Weather::ClearSky ? constant[Sheep_Bonus] : 0;
  // The floor comes before the clear sky's sheep, so these are added even to a flock that was just
  // lifted to 2.
  return std::max(int(std::ceil(survivors + lambs)), least) + fromClearSky;
}

Notices HoubokuDataManager::ExecCalcSheepBonus() {
  const BokusoutiInfo& place = CurrentBokusouti();
  Notices notices;
  const auto grow = [&](int& flock, int groundBonus, std::string_view colour) {
    const int before = std::exchange(flock, Grown(flock, groundBonus));
    if (flock != before) notices.emplace_back(fmt::format("{}羊が{}頭になった。", colour, flock));
  };
  grow(own->whiteSheepCount, place.whiteSheepBonus, "白い");
  grow(own->blackSheepCount, place.blackSheepBonus, "黒い");
  return notices;
}

Notices HoubokuDataManager::ExecCalcFeedAmount() {
  // With 5% left and 12 to be eaten only 5 are taken, so the grass stops at 0.
  const int eaten = std::min(ConsumeFeed(CurrentBokusouti()), HaveFeedPer());
  own->haveFeedPer -= eaten;
  return eaten == 0 ? Notices{} : Notices{NoticeInfo(fmt::format("牧草量 -{}%", eaten))};
}

Notices HoubokuDataManager::Graze(SheepType whoLedThere) {
  Notices notices;
  if (GetCurrentTurnSerialNumber() != 1) {
    // Growth comes first and sees the grass before this meal: at 85% with 10 to be eaten, the
    // flocks still grow by band 0, not band 1.
    Append(notices, ExecCalcSheepBonus());
    Append(notices, ExecCalcFeedAmount());
  }
  if (RandomManager::Judge(constant[Pasture_Drop_Rate])) notices.push_back(FindPasture(whoLedThere));
  return notices;
}

Notices HoubokuDataManager::SuccessedCommu(ParamType type) {
  return SuccessedCommuWith(type, Graze(own->commuButtonBySheep.Get(type)));
}

Notices HoubokuDataManager::ExecRest() {
  Notices notices = IkuseiDataManager::ExecRest();
  Append(notices, Graze(SheepType::None));
  return notices;
}

// ---- pastures

NoticeInfo HoubokuDataManager::FindPasture(SheepType main) {
  const HoubokuPlace place = GetNewPlaceByMainSheep(main);
  std::vector<HoubokuPlace>& held = own->haveBokusoutiList;
  if (held.size() >= maxCandidates) held.erase(held.begin());
  held.push_back(place);
  return NoticeInfo("牧草地候補を手に入れた。");
}

// Returns a pasture that these sheep prefer, or else any other.
HoubokuPlace HoubokuDataManager::GetNewPlaceByMainSheep(SheepType main) {
  const bool isFavoured = RandomManager::Judge(constant[Pasture_Drop_Bias_Rate]);
  std::vector<HoubokuPlace> places;
  // For white sheep a favoured draw takes the white pastures, any other draw the black ones and
  // those of no colour. With None, as after a rest, the favoured ones are those of no colour.
  for (const SheepType sheep : {SheepType::White, SheepType::Black, SheepType::None})
    for (int place = 0; place < houbokuPlaces; ++place)
      if (GetBokusoutiInfoById(HoubokuPlace(place)).mainSheep == sheep && (sheep == main) == isFavoured)
        places.push_back(HoubokuPlace(place));
  return RandomManager::OneOf(places);
}

Notices HoubokuDataManager::ExecMoveBokusouti() {
  const auto candidate = size_t(own->selectHaveBokusoutiListIdx);
  SetCurrentTiming(IkuSkillTriggerTime::before_action_report);
  AddActionNum(KeyActionType::Special);
  const NoticeInfo cost = AddStamina(-MoveCost());
  // The announced change was drawn with the old pasture's rate, so it does not follow the flocks.
  own->nextChangeWeather = false;
  own->currentBokusouti = own->haveBokusoutiList.at(candidate);
  own->haveBokusoutiList.erase(own->haveBokusoutiList.begin() + ptrdiff_t(candidate));
  own->haveFeedPer = 100;
  return {NoticeInfo(NoticeType::SpecialCommand).WithText(std::string(CurrentBokusouti().placeName)), cost};
}

// ---- the start of a turn

Notices HoubokuDataManager::ExecSpecialCommandProcessOnStartActionSelect() {
  Notices notices = ChangeWeather();
  RandomCommuButtonMainSheep();
  return notices;
}

// A change of weather is announced one turn ahead, and lasts for one turn.
Notices HoubokuDataManager::ChangeWeather() {
  constexpr int leastGrass = 40;
  // A change announced in turn 5 comes in turn 6 and ends in turn 7, which can already announce
  // the next one. The early return keeps turn 6 from ending the new weather at once.
  if (std::exchange(own->nextChangeWeather, false)) return {ExecWeatherChange()};
  // A rate of 0 stands for a pasture without changes of weather; used as an index it would read
  // the stamina cost.
  if (HaveFeedPer() >= leastGrass)
    if (const int rate = CurrentBokusouti().weatherChangeRate; rate != 0)
      own->nextChangeWeather = RandomManager::Judge(constant[rate]);
  if (std::exchange(own->currentWeather, Weather::None) == Weather::None) return {};
  return {NoticeInfo("天気が戻った。")};
}

NoticeInfo HoubokuDataManager::ExecWeatherChange() {
  const std::array weights{constant[ClearSky_LotteryRate], constant[ClearSky_LotteryRate + 1],
                           constant[ClearSky_LotteryRate + 2]};
  // The lottery counts from 0, where Weather has None, hence the 1: index 2 is SpringGale. Without
  // a winner it is ClearSky.
  own->currentWeather = Weather(RandomManager::Lottery(weights).value_or(0) + 1);
  if (own->currentWeather == Weather::SpringGale) return NoticeInfo("春一番が吹いた。\n羊が幸せそうだ。");
  if (own->currentWeather == Weather::ClearSky) return NoticeInfo("晴天になった。\n羊が元気になった。");
  // Only the rain acts at once; the other two take effect in Grown.
  own->haveFeedPer = 100;
  return NoticeInfo("恵みの雨が降った。\n牧草地がみずみずしさを取り戻した。");
}

void HoubokuDataManager::RandomCommuButtonMainSheep() {
  // One entry for each of the five parameters, so in each draw two buttons get white sheep, two
  // black and one none. A sixth parameter would find the bag empty.
  std::vector bag{SheepType::None, SheepType::White, SheepType::White, SheepType::Black, SheepType::Black};
  for (const ParamType param : ParamTypeList) {
    const auto drawn = bag.begin() + RandomManager::RollDice(int(bag.size()));
    own->commuButtonBySheep[param] = *drawn;
    bag.erase(drawn);
  }
}

}  // namespace Ikusei::Grazing
