/*
 * Lets the player spend items to regain contact points or reset the beast's satiety. The two Open
 * functions at the end check what is held and show a dialog or a window. For points, a list comes
 * first and its choice opens the confirm window; for satiety, the confirm window opens directly.
 * Both confirm windows share the flow in UseBeastItemWindow, from choosing a count through the
 * request to the result, and supply only their own values, texts and request.
 */
#include "caulis/contact/item_windows.h"

#include "caulis/contact/countdowns.h"
#include "caulis/shell/caulis_event_manager.h"
#include "data/caulis/beast_tables.h"
#include "data/caulis/event_tables.h"
#include "data/data_manager.h"
#include "data/events/event_info.h"
#include "data/items/my_item.h"
#include "data/master/server_now.h"
#include "engine/draw/image.h"
#include "engine/text/text.h"
#include "framework/controls/usable.h"
#include "framework/lists/present_item.h"
#include "framework/windows/dialog.h"
#include "framework/windows/z8_window.h"
#include "net/api_manager.h"
#include "net/caulis_api.h"
#include "resources/audio_manager.h"
#include "resources/item_sprite_loader.h"
#include "util/text.h"

using namespace Manager;

namespace CaulisEvent {

using Window = UseBeastItemWindow;
using Select = ContactPointRecoverySelectItemView;

static const KnownComponent<ContactPointRecoveryConfirmView> knownRecovery;
static const KnownComponent<ResetSatietyDegreeConfirmView> knownReset;
static const KnownComponent<Select> knownSelect;

static const BeastInteractionData& Beast() { return Store().caulis_info->beast_interaction_data; }
static const CaulisGlobalTable& Constants() { return *Store().caulisGlobalTable; }
static const std::string& BeastName() {
  return Store().caulisBeastTable->GetBeastName(
      Store().caulisEventDataTable->GetBeastId(Store().event_info->GetEventId()));
}

// Empty for an item that doesn't expire.
static std::string ExpiryOf(ItemID id) {
  // DateTime::Min as the end time marks an item without expiry.
  const DateTime end = Store().my_item->GetInfo(id).end_time;
  return end == DateTime::Min ? "" : "使用期限：" + end.ToText("MM/dd HH:mm") + " まで";
}

// ---- choosing how many to use

void Window::Open(ItemID id, Callback<> cancelled) {
  onCancelled = std::move(cancelled);
  item = Store().item_table->GetInfo(id);
  const auto& effects = Store().item_effect_table->GetInfo(id);
  // Only the first effect of the item counts; an item without effects gets 0 for each. Needed and
  // ShownValue come from the derived window, so the same code serves points and satiety.
  plan = {.held = Held(id), .each = effects.empty() ? 0 : int(effects.front().effect_value), .needed = Needed()};
  value = ShownValue();
  ItemSpriteLoader::ShowItem(*itemIcon, id);
  const std::string expiry = ExpiryOf(id);
  // An expiry date takes the place of the item's description.
  noteText->SetText(expiry.empty() ? item.description : StringExtension::ToPink(expiry));
  heldNameText->SetText(item.name + "所持数");
  valueBefore->SetText(std::to_string(value));
  heldBefore->SetText(std::to_string(plan.held));
  result->SetActive(false);
  // A change of 0 fills in the count, the question, the preview and the plus and minus buttons. It
  // relies on item, plan and value, so it has to follow them.
  ChangeCount(0);
  window->Open();
}

void Window::Show(int after, int heldNow) {
  valueAfter->SetText(std::to_string(after));
  heldAfter->SetText(std::to_string(heldNow));
}

void Window::ChangeCount(int by) {
  if (by > 0 && !plan.MayAddOne()) return;
  // The count never drops below 1, so minus has no effect there.
  plan.count = std::max(1, plan.count + by);
  countText->SetText(std::to_string(plan.count));
  messageText->SetText(Question(item.name, plan));
  Show(value + plan.Gain(), plan.held - plan.count);
  SetUsable(*plus, plan.MayAddOne());
  SetUsable(*minus, plan.count > 1);
}

void Window::Use() {
  // The need may have shrunk while the window was open, as time restores points and hunger. It is
  // read again and surplus items are taken off the count: with 10 per item and a count of 3, a
  // need of 25 keeps 3, but a need of 20 lowers it to 2.
  plan.needed = Needed();
  if (plan.needed <= 0) return Refuse();
  while (plan.count > 1 && plan.each * (plan.count - 1) >= plan.needed) --plan.count;
  StartTask(UseAndShowResult());
}

Task<> Window::UseAndShowResult() {
  const int before = ShownValue();
  // After a failed request the window stays on the choice and isUsed stays false, so closing it
  // still counts as cancelling.
  if (!co_await Request(item.id, plan.count)) co_return;
  isUsed = true;
  CountdownRecoveryTimeKeeperManager::Instance()->StartCountDown();
  // Read after the request, so that the message gives the difference in the stored value and not
  // the planned gain.
  const int after = ShownValue();
  choice->SetActive(false);
  result->SetActive(true);
  titleText->SetText("使用しました");
  messageText->SetText(Success(after - before));
  valueBefore->SetText(std::to_string(before));
  Show(after, Held(item.id));
  AudioManager::Instance()->PlaySe(CommonSE::window_popup);
}

void Window::OnClosed() {
  // The callback runs only if nothing was used; after a success, closing simply ends the flow.
  if (!isUsed) onCancelled();
}

void Window::Describe(Description& d) {
  PassingWindow::Describe(d);
  d.Members<&Window::itemIcon, &Window::titleText, &Window::messageText, &Window::noteText, &Window::countText,
            &Window::valueBefore, &Window::valueAfter, &Window::heldNameText, &Window::heldBefore, &Window::heldAfter,
            &Window::choice, &Window::result, &Window::plus, &Window::minus, &Window::ChangeCount, &Window::Use>();
}

// Reduces the result of a request to whether it succeeded; every other outcome is treated alike as
// a failure.
static Task<bool> Post(ApiRecord request) {
  co_return co_await ApiManager::Instance()->PostAsync(std::move(request)) == ApiManager::APIResult::Success;
}

// ---- contact points

using Recovery = ContactPointRecoveryConfirmView;

// Zero or less once the points reach or exceed the natural maximum, which makes Use refuse. With a
// maximum of 10 and 7 points, 3 are needed.
int Recovery::Needed() const { return Constants().GetNaturalRecoveryMax() - Beast().interaction_point; }
int Recovery::ShownValue() const { return Beast().interaction_point; }

std::string Recovery::Question(const std::string& itemName, const ItemUse& plan) const {
  return fmt::format(
      "{}を<color=#FF1568>{}</color>個使用して\nふれあいポイントを<color=#FF1568>{}</color>回復しますか？", itemName,
      plan.count, plan.Gain());
}
std::string Recovery::Success(int gain) const {
  return fmt::format("ふれあいポイントを<color=#FF1568>{}</color>回復しました！", gain);
}

static void SayPointsAreFull() { Dialog::Notice("確認", "ふれあいポイントがいっぱいです").Show(); }
void Recovery::Refuse() const { SayPointsAreFull(); }
Task<bool> Recovery::Request(ItemID id, int count) { return Post(CaulisBeastInteractionRecoverApi(id, count)); }

// ---- satiety

using Reset = ResetSatietyDegreeConfirmView;

int Reset::Needed() const { return Beast().satiety_degree; }
// Shows the feedings left, while Needed counts those already taken: with a maximum of 5 and a
// satiety of 3, the window shows 2 and needs 3.
int Reset::ShownValue() const { return Constants().GetSatietyDegreeMax() - Beast().satiety_degree; }

std::string Reset::Question(const std::string& itemName, const ItemUse& plan) const {
  return fmt::format("{}を{}個使用して\n{}の満腹状態をリセットしますか？", itemName, plan.count, BeastName());
}
// The gain is ignored, since the text reports the reset without a number.
std::string Reset::Success(int) const {
  return fmt::format("{0}は運動をしてお腹が空いたみたいだ！\n<color=#FF1568>{0}の満腹状態をリセットしました</color>",
                     BeastName());
}
void Reset::Refuse() const {
  Dialog::Notice("確認", "回復する回数がご飯をあげられる\n最大回数を越えるため、\nアイテムを使用できません。").Show();
}
Task<bool> Reset::Request(ItemID id, int count) { return Post(CaulisBeastInteractionResetApi(id, count)); }

// ---- choosing an item

void ContactPointRecoveryItemContent::SetInformation(ItemID id) {
  const ItemTable::Info& item = Store().item_table->GetInfo(id);
  ItemSpriteLoader::ShowItem(*_itemIcon, id);
  _itemNameText->SetText(item.name);
  _effectDescriptionText->SetText(item.effect_description);
  _possessionCountText->SetText(fmt::format("{}個所持", Held(id)));
  _expiryDateText->SetText(ExpiryOf(id));
  SetUsable(*_useButton, Held(id) > 0);
}

void ContactPointRecoveryItemContent::Describe(Description& d) {
  using T = ContactPointRecoveryItemContent;
  d.Members<&T::_itemIcon, &T::_itemNameText, &T::_effectDescriptionText, &T::_expiryDateText, &T::_possessionCountText,
            &T::_useButton, &T::Use>();
}

void Select::Open() {
  std::vector<ItemInfo> items = Store().my_item->GetItemByType(ItemType::contact_point_recover_item);
  // Sorts by ascending end time; items with the same end time keep their order.
  std::ranges::stable_sort(items, {}, &ItemInfo::end_time);
  for (const ItemInfo& item : items) {
    auto& row = Instantiate<ContactPointRecoveryItemContent>(rows.Get());
    row.SetInformation(item.id);
    // The id is copied into the handler because the list of items is gone by the time the player
    // taps a row.
    row.onUse.Add(*this, [this, id = item.id] {
      // Must be set before Close, since OnClosed takes an unset choice to mean that the player
      // backed out.
      chosen = id;
      Close();
    });
  }
  window->Open();
}

void Select::OnClosed() {
  if (chosen == ItemID::none) return;
  // The next window is attached to this view's parent, not to the view that is closing. Cancelling
  // there runs OpenContactPointRecovery again, which repeats its checks and builds a new list.
  Object& parent = *object.Parent();
  Instantiate<Recovery>(&parent).Open(chosen, {parent, [&parent] { OpenContactPointRecovery(parent); }});
}

void Select::Describe(Description& d) {
  PassingWindow::Describe(d);
  d.Members<&Select::rows>();
}

// ---- opening the windows

static void SayThatItemsLack(const std::string& what) {
  const auto goToOrdealRoom = [] {
    AudioManager::Instance()->PlayBgm(CommonBGM::dungeon);
    Home::CaulisEventManager::Instance()->ResumeRunOrOpenRooms();
  };
  Dialog("確認", what + "が\n不足しています")
      .Button("閉じる", Dialog::white)
      .Button("試練の間へ", Dialog::pink, goToOrdealRoom)
      .ClosesWith(1)
      .Show();
}

void OpenContactPointRecovery(Object& parent) {
  const auto items = Store().my_item->GetItemByType(ItemType::contact_point_recover_item);
  // Fullness is reported only if the list has entries; a player without any gets the shortage
  // dialog even at full points.
  if (!items.empty() && Beast().interaction_point >= Constants().GetNaturalRecoveryMax()) return SayPointsAreFull();
  // True for an empty list as well, so having no entries and having only entries with a count of 0
  // lead to the same dialog.
  if (std::ranges::all_of(items, [](const ItemInfo& item) { return item.count == 0; }))
    return SayThatItemsLack("ふれあいポイント回復に必要なアイテム");
  Instantiate<Select>(&parent).Open();
}

// Opens the player's first item of this type. If they have none, a dialog names the item that they lack.
void OpenResetSatietyDegree(Object& parent) {
  constexpr ItemType type = ItemType::contact_point_reset_satiety_item;
  const auto held = Store().my_item->GetItemByType(type);
  if (!held.empty() && held.front().count > 0) return Instantiate<Reset>(&parent).Open(held.front().id);
  // An entry with a count of 0 already tells which item to name. Otherwise the loop takes the
  // first item of this type in the table that has no end or hasn't ended by the server's time;
  // once lacking is set, later items leave it unchanged.
  ItemID lacking = held.empty() ? ItemID::none : held.front().id;
  for (const auto& item : Store().item_table->GetItemsbyType(type))
    if (lacking == ItemID::none && (item.end == DateTime::Min || item.end > ServerNow())) lacking = item.id;
  SayThatItemsLack(Store().item_table->GetInfo(lacking).name);
}

}  // namespace CaulisEvent
