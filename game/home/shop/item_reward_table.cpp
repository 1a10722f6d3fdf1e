/*
 * Shows an amount before and after a planned change. SetRewardItemTable comes before
 * ChangeRewardItemNum, which computes from the held number and change per unit stored there; Show
 * bypasses both and displays the given amounts.
 */
#include "home/shop/item_reward_table.h"

#include "data/items/my_item.h"
#include "home/shop/shop_widgets.h"
#include "util/text.h"

static const KnownComponent<ItemRewardTable> knownItemRewardTable;

void ItemRewardTable::SetRewardItemTable(Manager::ItemID id, int add_value) {
  this->add_value = add_value;
  actual_posses_count = Manager::Held(id);
  ShowIcon(id);
  before_num->SetText(Util::Get3DigitSring(actual_posses_count));
}

void ItemRewardTable::ChangeRewardItemNum(int select_count, bool isAfterNumPositive) {
  // The count is stored so that IsAfterNumMinus judges the same choice. With 100 held, -30 per
  // unit and 4 units the result is -20: the row may show 0, but IsAfterNumMinus stays true.
  selectCount = select_count;
  Show(actual_posses_count, isAfterNumPositive ? std::max<int64_t>(After(), 0) : After());
}

void ItemRewardTable::WideFramePosition() {
  before_num->object.SetAnchoredPosition({-81, 0});
  after_num->object.SetAnchoredPosition({111, 0});
}

void ItemRewardTable::SetLabel(std::string text) { label->SetText(std::move(text)); }
void ItemRewardTable::ShowIcon(Manager::ItemID id) { Shop::ShowItemIcon(*item_icon, id); }

void ItemRewardTable::Show(int64_t before, int64_t after) {
  before_num->SetText(Util::Get3DigitSring(double(before)));
  after_num->SetText(Util::Get3DigitSring(double(after)));
}

void ItemRewardTable::Describe(Description& d) {
  using T = ItemRewardTable;
  d.Members<&T::item_icon, &T::label, &T::before_num, &T::after_num>();
}
