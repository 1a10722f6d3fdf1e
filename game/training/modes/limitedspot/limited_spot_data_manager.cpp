/*
 * Runs the limited spot on one stored state: six places, the held baskets, and the state and
 * countdown of the special place. Successful interactions add baskets, NewPlan offers what is
 * free, and DeparturePartner checks a plan before it changes anything. At the start of action
 * selection the partners' turns count down and those who are done bring their gains; then the
 * special place may appear. At the end of a turn its own countdown runs. What happened is reported
 * through notices, with partners written as text by PartnerText.
 */
#include "training/modes/limitedspot/limited_spot_data_manager.h"

#include "core/text.h"
#include "training/rules/card_traits.h"
#include "training/rules/param_gains.h"
#include "training/rules/rules.h"
#include "training/rules/stages.h"
#include "training/saves/save_archive.h"
#include "util/debug.h"

namespace Ikusei::LimitedSpot {

using Place = LimitedSpotParamPlace;
using SpecialPlace = RandomParamPlaceState;

std::string PartnerText(const std::vector<PartnerType>& partners) {
  std::string text;
  for (const PartnerType partner : partners) text += fmt::format("{}{}", text.empty() ? "" : "#", int(partner));
  return text;
}

std::vector<PartnerType> PartnersOf(std::string_view partnerText) {
  std::vector<PartnerType> partners;
  // A part that isn't a number becomes partner 0 and isn't dropped, so the list keeps the number
  // of parts.
  for (const auto number : std::views::split(partnerText, '#'))
    partners.push_back(PartnerType(Strings::ToInt(std::string_view(number)).value_or(0)));
  return partners;
}

void ParamSpotInfo::Fields(SaveArchive& a) {
  a(0, partnerType);
  a(1, cardParamType);
  a(2, remainTurn);
  a(3, takeItemCount);
}

void LimitedSpotDataManager::SetUpMode() {
  if (IsComeback) return;
  // Adds the places in the order of their numbers, 0 to 5, which Fields demands when it reads a
  // save.
  for (int place = 0; place < places; ++place) own->paramPlaceDic.Add(Place(place), {});
}

void LimitedSpotDataManager::Fields(SaveArchive& a) {
  LimitedSpotStorage& run = *own;
  a(208, run.paramPlaceDic);
  a(209, run.limitedSpotItemCount);
  a(210, run.appearRandomAreaState);
  a(211, run.progressRandomAreaTurn);
  // The rest checks values that were just read, so writing ends here.
  if (!a.IsReading()) return;
  run.limitedSpotItemCount = std::clamp(run.limitedSpotItemCount, 0, MaxLimitedSpotItemCount);
  int next = 0;
  // The keys must run 0, 1, 2 and so on. An occupied place needs one to five baskets, since the
  // count is later used as an index into the constants; a free place may have 0.
  for (const auto& [place, info] : run.paramPlaceDic)
    if (int(place) != next++ || info.takeItemCount < int(info.partnerType != PartnerType::None) ||
        info.takeItemCount > MaxLimitedSpotItemCount)
      throw BadSave("a place is out of range");
  // Catches a save that ends early, and also one that goes on with a seventh place.
  if (next != places) throw BadSave("not six places");
}

// ---- the stages

StageResult LimitedSpotDataManager::AtStage(ComebackTimingType stage, const std::function<StageResult()>& common) {
  if (stage != ComebackTimingType::OnEndTurn) return common();
  // The countdown runs before the common end of the turn, and its notice goes ahead of the common
  // ones.
  const NoticeInfo gone = UpdateProgressRandomAreaTurn();
  StageResult result = common();
  result.notices.insert(result.notices.begin(), gone);
  return result;
}

Notices LimitedSpotDataManager::ExecSpecialCommandProcessOnStartActionSelect() {
  // Returns come first: a partner back from the special place sets it to DisAppear, so it can
  // appear again in the very same step.
  Notices notices = UpdateDeparturePartnerTurn();
  if (CheckAppearRandomArea())
    notices.emplace_back(NoticeType::SpecialCommand, LimitedSpotNoticeType::AppearRandomSpot);
  return notices;
}

// ---- baskets

Notices LimitedSpotDataManager::SuccessedCommu(ParamType type) {
  Notices found;
  if (RandomGetItem()) {
    ++own->limitedSpotItemCount;
    found.emplace_back("カゴを1つ手に入れた。");
  }
  return SuccessedCommuWith(type, found);
}

bool LimitedSpotDataManager::RandomGetItem() {
  // The conditions stop at the first that fails, so with no partners or with five baskets no
  // chance is drawn. This also keeps the count within its maximum.
  return !Partners().empty() && LimitedSpotItemCount() < MaxLimitedSpotItemCount &&
         RandomManager::Judge(constant[BascketGet_probability]);
}

// ---- the special place

bool LimitedSpotDataManager::CheckAppearRandomArea() {
  // Appear and Used both block a new appearance, so a partner who is at the special place can't
  // have it reset under them.
  if (Partners().empty() || AppearRandomAreaState() != SpecialPlace::DisAppear) return false;
  if (!RandomManager::Judge(constant[RandomArea_probability])) return false;
  own->appearRandomAreaState = SpecialPlace::Appear;
  own->progressRandomAreaTurn = constant[RandomKeepAppearing_Turn];
  return true;
}

NoticeInfo LimitedSpotDataManager::UpdateProgressRandomAreaTurn() {
  // The counter drops only in the state Appear, because the test before it ends the condition
  // otherwise. Starting from 3 it goes to 2, 1 and 0, and the place disappears at the third end of
  // a turn.
  if (AppearRandomAreaState() != SpecialPlace::Appear || --own->progressRandomAreaTurn >= 1) return {};
  own->appearRandomAreaState = SpecialPlace::DisAppear;
  return {NoticeType::SpecialCommand, LimitedSpotNoticeType::DisAppearRandomSpot};
}

// ---- partners leave

ParamType LimitedSpotDataManager::GetPartnerParamType(PartnerType partner) {
  return AttributeOf(State().partnerCharacterCardIDDic.at(partner));
}

std::vector<PartnerType> LimitedSpotDataManager::GetDepartureCharacters() {
  std::vector<PartnerType> away;
  for (const auto& [place, info] : own->paramPlaceDic)
    if (info.partnerType != PartnerType::None) away.push_back(info.partnerType);
  return away;
}

bool LimitedSpotDataManager::IsForceOutCommuSpecialCommandData(PartnerType partner) {
  return std::ranges::any_of(own->paramPlaceDic, [partner](const auto& entry) {
    // A partner with one turn left isn't counted: the next countdown takes them to 0 and they
    // return.
    return entry.second.partnerType == partner && entry.second.remainTurn > 1;
  });
}

DeparturePlan LimitedSpotDataManager::NewPlan() {
  std::vector<Place> free;
  // The special place is free by its state and not by its partner: while it is hidden it has no
  // partner either, but can't be chosen.
  for (const auto& [place, info] : own->paramPlaceDic)
    if (place == Place::Special ? AppearRandomAreaState() == SpecialPlace::Appear
                                : info.partnerType == PartnerType::None)
      free.push_back(place);
  std::vector<PartnerType> atHome = GetPartnerTypeList();
  std::erase_if(atHome, [away = GetDepartureCharacters()](PartnerType partner) { return Contains(away, partner); });
  return {free, atHome, LimitedSpotItemCount()};
}

static std::string PlaceName(Place place) { return place == Place::Special ? "Special" : NameOf(ParamType(place)); }

// Whether the places are still free, the partners there and the baskets held.
bool LimitedSpotDataManager::CheckDeparture(const DeparturePlan& plan) {
  bool isPossible = true;
  // Logs and goes on, so that one call reports all conflicts of the plan and not just the first.
  const auto refuse = [&](const std::string& reason) {
    Debug::LogError(reason);
    isPossible = false;
  };
  for (const auto& [place, entry] : plan.SelectingInfoDic()) {
    if (entry.itemCount == 0) continue;
    if (own->paramPlaceDic.Get(place).partnerType != PartnerType::None)
      refuse("指定した出発地にすでにパートナーが設定されている\nPlace:" + PlaceName(place));
    for (const auto& [other, info] : own->paramPlaceDic)
      if (info.partnerType == entry.partner)
        refuse("指定したパートナーにすでに別の出発地が設定されている\nPlace:" + PlaceName(other) +
               ", Partner:" + NameOf(entry.partner));
  }
  if (const int items = plan.GetAmountSelectingItem(); items > LimitedSpotItemCount())
    refuse("使用するアイテム数が超過している\nItemCount:" + std::to_string(items));
  return isPossible;
}

NoticeInfo LimitedSpotDataManager::DeparturePartner(const DeparturePlan& plan) {
  // The check comes before any change, so a refused plan leaves places and baskets as they were.
  if (!CheckDeparture(plan)) {
    Debug::LogError("Departure is failed!");
    return {};
  }
  std::vector<PartnerType> departed;
  PartnerType toSpecialPlace{};
  for (const auto& [place, entry] : plan.SelectingInfoDic()) {
    if (entry.itemCount == 0) continue;
    // Both numbers start as the count of baskets: three baskets mean three turns. remainTurn then
    // counts down, while takeItemCount stays for the gain on return.
    own->paramPlaceDic[place] = {entry.partner, GetPartnerParamType(entry.partner), entry.itemCount, entry.itemCount};
    RemovePartnerJoin(entry.partner);
    own->limitedSpotItemCount -= entry.itemCount;
    if (place != Place::Special) {
      departed.push_back(entry.partner);
      continue;
    }
    // The special place is the first key, so its partner is held back here and added after the
    // loop to be named last.
    toSpecialPlace = entry.partner;
    // Used stops the countdown at the end of the turn, so the place stays until the partner is
    // back.
    own->appearRandomAreaState = SpecialPlace::Used;
    own->progressRandomAreaTurn = 0;
  }
  if (toSpecialPlace != PartnerType::None) departed.push_back(toSpecialPlace);
  return NoticeInfo(NoticeType::SpecialCommand, LimitedSpotNoticeType::ExecSpecialCommand)
      .WithText(PartnerText(departed));
}

// ---- partners return

int LimitedSpotDataManager::CalcParamBonusValue(Place place, const ParamSpotInfo& info) const {
  const int base = constant[place == Place::Special ? Random_EffectValue : Nomal_EffectValue];
  const float rate = Suits(place, info.cardParamType) ? constant.Float(TypeMutch_BonusRate) : 1;
  // The constants for one to five baskets lie side by side, so three baskets read BascketBonus1 +
  // 2. The factor covers base and bonus together: with 10, 5 and a factor of 1.5 the result is
  // 22.5, rounded down to 22.
  return FloorToInt(rate * float(base + constant[BascketBonus1 + info.takeItemCount - 1]));
}

static std::string_view GetParamColorName(ParamType type) {
  constexpr std::string_view names[] = {"赤", "オレンジ", "緑", "水", "紫"};
  // The parameters count from 1 and the names from 0, so a type of 0 must not get here.
  return names[size_t(type) - 1];
}

NoticeInfo LimitedSpotDataManager::RandomGetCharacteristic(const ParamSpotInfo& info) {
  // Only a full load of five baskets has this chance; with fewer nothing is drawn.
  if (info.takeItemCount != MaxLimitedSpotItemCount || !RandomManager::Judge(constant[BascketBonus_CharacteristicRate]))
    return {};
  const std::vector<GivenCharacteristic> gifts = partnerCharacterCharacteristicDic().Get(info.partnerType);
  // A partner without gifts gives an empty notice, which the caller leaves out.
  return gifts.empty() ? NoticeInfo() : AddCharacteristic(RandomManager::OneOf(gifts).tokusei_id, false);
}

// Partners from the special place are named last.
Notices LimitedSpotDataManager::UpdateDeparturePartnerTurn() {
  Notices characteristics, extras;
  std::vector<PartnerType> returned;
  PartnerType fromSpecialPlace{};
  // Collects the gains of all who return in this step, so that a single notice covers them.
  ParamGains gains(*this);
  for (auto& [place, info] : own->paramPlaceDic) {
    // A free place is skipped before its counter is touched. One basket returns at the first
    // countdown, since 1 drops to 0.
    if (info.partnerType == PartnerType::None || --info.remainTurn >= 1) continue;
    std::vector<ParamType> others(ParamTypeList.begin(), ParamTypeList.end());
    const int value = CalcParamBonusValue(place, info);
    // A parameter's place raises the one parameter with its number, while the special place raises
    // them all by the same value.
    for (const ParamType type : ParamTypeList)
      if (place == Place::Special || Suits(place, type)) gains.Add(type, value, false);
    // Takes out the place's own parameter, so the extra gain falls on a different one.
    std::erase(others, ParamType(place));
    // The special place gets no such draw. The chance grows out of the same kind of row: four
    // baskets read ExtraBonusRate1 + 3.
    if (place != Place::Special && RandomManager::Judge(constant[ExtraBonusRate1 + info.takeItemCount - 1])) {
      const ParamType extra = RandomManager::OneOf(others);
      gains.Add(extra, constant[ExtraBonus], false);
      extras.emplace_back(fmt::format("{}色の貝殻がカゴに混ざっていた！", GetParamColorName(extra)));
    }
    if (const NoticeInfo gift = RandomGetCharacteristic(info); gift.type != NoticeType::None)
      characteristics.push_back(gift);
    if (place == Place::Special) {
      fromSpecialPlace = info.partnerType;
      own->appearRandomAreaState = SpecialPlace::DisAppear;
    } else {
      returned.push_back(info.partnerType);
    }
    // Frees the place for the next plan. It has to come last, because the gain, the gift and the
    // partner's name are all read from `info`.
    info = {};
  }
  if (fromSpecialPlace != PartnerType::None) returned.push_back(fromSpecialPlace);
  // Nobody is back, so there is no notice of a return and none of gains.
  if (returned.empty()) return {};
  Notices notices{
      NoticeInfo(NoticeType::SpecialCommand, LimitedSpotNoticeType::ReturnCharacter).WithText(PartnerText(returned)),
      gains.Notice()};
  // The details follow the return and the gains: first characteristics, then the extra shells.
  Append(notices, characteristics);
  Append(notices, extras);
  return notices;
}

}  // namespace Ikusei::LimitedSpot
