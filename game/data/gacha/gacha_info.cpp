/*
 * Turns replies into the draws on offer and answers questions about them. GachaInfo::UpdateInfo
 * rebuilds the buttons and pick-up choices of each draw; the queries then find a button by draw
 * and button id, and some also consult the player's items, the clock or the gacha table. The last
 * draw's result is kept apart from the offers and is cleared by ClearResult. Selective draws have
 * a separate list with an UpdateInfo of its own.
 */
#include "data/gacha/gacha_info.h"

#include "data/data_manager.h"
#include "data/master/lookups.h"
#include "data/reply.h"

using namespace Manager;

namespace GachaData {

// ---- reading

static GachaInfo::Info ReadButton(const Json& json) {
  // A key with a second argument may be missing and then takes that value. The ids and the cost
  // have no such fallback, so a button can't pass for a free one because its price was left out.
  GachaInfo::Info button{.id = GachaButtonId(json.Int("id")),
                         .step = json.Int("step", -1),
                         .step_count = json.Int("max_step", -1),
                         .cost_item_id = ItemID(json.Int("cost_item_id")),
                         .cost_count = json.Int("cost_count"),
                         .card_count = json.Int("card_count", -1),
                         .color = GachaButtonColor(json.Int("color", int(GachaButtonColor::blue))),
                         .button_name = json.String("button_name", ""),
                         .kakutei_type = GachaButtonTypeId(json.Int("kakutei_type", 0)),
                         .step_text = json.String("text", ""),
                         .priority_cost_item_id = ItemID(json.Int("priority_cost_item_id", -1)),
                         .priorty_color = json.Int("priority_color", 0)};
  if (json.Has("lottery_reward")) {
    const Json& period = json["lottery_reward"];
    button.lottery_reward_time = {Reply::ToDate(period["start_time"]), Reply::ToDate(period["end_time"])};
    // This is settled once, at reading, whereas isOpenLottery checks the clock on each call. The
    // two answers differ once the period starts or ends after the reply.
    button.isOpneOmikuji = button.lottery_reward_time->IsNow();
  }
  return button;
}

static GachaInfo::SelectPUInfo ReadPickUps(const Json& json) {
  GachaInfo::SelectPUInfo choice{.select_count = json.Int("select_count", -1),
                                 .selectable_card_ids = Reply::IdsOf<CardId>(json, "selectable_card_ids"),
                                 .selected_card_ids = Reply::IdsOf<CardId>(json, "selected_card_ids")};
  // One chosen card is enough; the number isn't compared with select_count.
  choice.isPUSelected = !choice.selected_card_ids.empty();
  return choice;
}

void GachaInfo::UpdateInfo(const Json& data) {
  // The old offers go before the reply is checked, so a reply without "gachas" leaves no draws at
  // all.
  dict.clear();
  selectPUInfoDict.clear();
  if (data.IsNull() || !data.Has("gachas")) return;
  for (const auto& [key, list] : data["gachas"].Members()) {
    const auto id = Reply::ToId<GachaId>(key);
    const Json::ItemList& buttons = list.Items();
    dict[id] = Reply::ToList(buttons, ReadButton);
    // The choice applies to the whole draw but is sent inside its last button, so only that one is
    // examined. The test for an empty list must come first, as back() needs an element.
    if (!buttons.empty() && buttons.back().Has("select_pu_gacha_info"))
      selectPUInfoDict[id] = ReadPickUps(buttons.back()["select_pu_gacha_info"]);
  }
}

// ---- offers

std::vector<GachaId> GachaInfo::GetGachaIdList() const { return IdsWhere(dict, anyRow); }

std::vector<GachaId> GachaInfo::GetSaveGachaIdList() const {
  constexpr GachaId firstAnnounced{6};
  std::vector<GachaId> ids = GetGachaIdList();
  // Drops ids below 6 and draws that the player lacks tickets for: 5 never stays, while 6 stays
  // unless it is limited.
  std::erase_if(ids, [this](GachaId id) { return id < firstAnnounced || IsLimitedGacha(id); });
  return ids;
}

bool GachaInfo::IsLimitedGacha(GachaId id) const {
  using enum GachaFlagType;
  const std::vector<Info>& buttons = GetGachaButton(id);
  // Owning the regular cost item of the first button settles the matter before the draw's type is
  // looked up.
  if (!buttons.empty() && GachaButtonTable::HasItem(buttons.front().cost_item_id)) return false;
  const GachaFlagType type = Store().gacha_table->GetInfo(id).flag_type;
  bool holdsPriorityItem = false;
  for (const Info& button : buttons)
    if (button.priority_cost_item_id != ItemID::none) holdsPriorityItem = IsPriorityCostItem(button);
  return !holdsPriorityItem &&
         (type == limited_ticket || type == limited_select || type == ticket_gacha || type == limited_selective_gacha);
}

bool GachaInfo::IsFree(GachaId id) const { return std::ranges::count(GetGachaButton(id), 0, &Info::cost_count) > 0; }

const GachaInfo::Info& GachaInfo::GetSingleGachaButton(GachaId id, GachaButtonId button) const {
  // A button that isn't offered yields the defaults of Info, whose cost of 9999 and missing period
  // keep it from looking free or open.
  return FirstWith(GetGachaButton(id), &Info::id, button);
}

bool GachaInfo::IsPUSelected(GachaId id) const {
  const SelectPUInfo* choice = GetSelectPUInfo(id);
  return !choice || choice->isPUSelected;
}

// ---- fortunes

bool GachaInfo::LotteryRewardTime::IsNow() const {
  // DateTime::Min marks a period without an end. Passed on unchanged it would lie before the
  // start, and the period would never be running, so Max takes its place.
  return IsNowWithin(start_time, end_time == DateTime::Min ? DateTime::Max : end_time);
}

bool GachaInfo::isLotterryRewardTime(GachaId id, GachaButtonId button) const {
  return GetSingleGachaButton(id, button).isOpneOmikuji;
}

bool GachaInfo::isOpenLottery(GachaId id, GachaButtonId button) const {
  const auto& period = GetSingleGachaButton(id, button).lottery_reward_time;
  // A button without a period never gives a fortune, and the first operand also guards the access
  // to the optional.
  return period && period->IsNow();
}

// ---- the result

void GachaInfo::ClearResult() {
  result.clear();
  has_present = false;
  lottery_reward.reset();
  result_gacha_itemId = ItemID::none;
}

// ---- selective draws

static SelectiveGachaInfo::TargetGachaTitle ReadTitle(const Json& json) {
  return {GachaId(json.Int("gacha_title_id")), json.Int("tag"), json.Bool("opened")};
}

static SelectiveGachaInfo::Info ReadSelective(const Json& json) {
  SelectiveGachaInfo::Info info{.selection_gacha_id = GachaId(json.Int("selection_gacha_id")),
                                .target_gacha_titles = Reply::ToList(json["target_gacha_titles"].Items(), ReadTitle),
                                .open_item_id = ItemID(json.Int("open_item_id", -1)),
                                .open_item_count = json.Int("open_item_count", 0)};
  // An item is needed only if both its id and a positive price are given; an id with a count of 0
  // falls through to the allowance.
  info.IsUseOpenItem = info.open_item_id != ItemID::none && info.open_item_count > 0;
  // With an item the allowance isn't read, so selectable_count stays 0 and IsUnlimitedSelectable
  // stays false.
  if (info.IsUseOpenItem) return info;
  const int allowance = json.Int("selectable_count", 0);
  info.IsUnlimitedSelectable = allowance == SelectiveGachaInfo::UNLIMITED_SELECTABLE;
  // An unlimited allowance becomes the number of titles, so that callers can compare it with
  // OpenedCount: -1 with 8 titles gives 8, while 3 stays 3.
  info.selectable_count = info.IsUnlimitedSelectable ? int(info.target_gacha_titles.size()) : allowance;
  return info;
}

void SelectiveGachaInfo::UpdateInfo(const Json& data) {
  selectiveGachaInfoList = Reply::ToList(Reply::ItemsOf(data, "selection_gachas"), ReadSelective);
}

std::vector<GachaId> SelectiveGachaInfo::GetSelectiveGachaIdList() const {
  std::vector<GachaId> ids;
  for (const Info& info : selectiveGachaInfoList) ids.push_back(info.selection_gacha_id);
  return ids;
}

const SelectiveGachaInfo::Info& SelectiveGachaInfo::GetInfo(GachaId id) const {
  return FirstWith(selectiveGachaInfoList, &Info::selection_gacha_id, id);
}

}  // namespace GachaData
