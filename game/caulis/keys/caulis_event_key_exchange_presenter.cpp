/*
 * Lets the player change common keys into the keys of the current event, in three panels: choosing
 * a number, confirming it, and seeing the result. selectCount carries the choice through them, and
 * UpdateKeyCounts rewrites the texts and buttons that depend on it after each change. The server
 * makes the exchange; its answer leads to OnExchanged, which sets the counts from before against
 * those now held. Show switches between the panels and remembers the current one for closing.
 */
#include "caulis/keys/caulis_event_key_exchange_presenter.h"

#include "caulis/shell/caulis_event_manager.h"
#include "caulis/shell/caulis_util.h"
#include "data/caulis/event_tables.h"
#include "data/data_manager.h"
#include "data/events/event_info.h"
#include "data/items/item_tables.h"
#include "data/items/my_item.h"
#include "data/items/rewards.h"
#include "engine/draw/image.h"
#include "engine/text/text.h"
#include "engine/widgets/canvas.h"
#include "framework/controls/usable.h"
#include "framework/lists/present_item.h"
#include "framework/windows/z8_window.h"
#include "net/api_manager.h"
#include "net/caulis_api.h"
#include "resources/help.h"
#include "util/names.h"
#include "util/text.h"

using namespace Manager;

namespace Home {

using Presenter = CaulisEventKeyExchangePresenter;

static const KnownComponent<Presenter> knownPresenter;

static constexpr ItemID commonKey = Util::dungeon_item;
static const ItemTable::Info& Item(ItemID id) { return Store().item_table->GetInfo(id); }

void Presenter::Initialize() {
  // Draws this screen one step above the foremost viewers, which would otherwise cover it.
  _canvas->SetOrder(CaulisEventManager::Instance()->ForemostViewersSortingOrder() + 1);
  // Must be set before the texts and counts below, which look up the name, end date and held
  // number by this id.
  eventKey = ItemID(Store().caulisEventDataTable->GetCaulisKeyId(Store().event_info->GetEventId()));
  SetTexts();
  UpdateKeyCounts();
  Show(Select);
}

void Presenter::Show(Panel panel) {
  shown = panel;
  // The panels are matched by position, so their order in the list must follow the values of
  // Panel.
  for (size_t i = 0; i < panels.size(); ++i) {
    Z8Window& window = *panels[i];
    const bool isShown = i == size_t(panel);
    // The window's object has to be active before it opens. On closing it is the other way round:
    // the object is switched off in the callback, so the closing is not cut short. Panels that are
    // already inactive are left alone.
    if (isShown) window.object.SetActive(true);
    if (isShown)
      window.Open();
    else if (window.object.IsActiveSelf())
      window.Close([&window] { window.object.SetActive(false); });
  }
}

void Presenter::SetTexts() {
  const std::string &common = Item(commonKey).name, &event = Item(eventKey).name;
  const DateTime end = Item(eventKey).end;
  for (const auto& text : commonNames) text->SetText(common + "所持数");
  for (const auto& text : eventNames) text->SetText(event + "所持数");
  for (const auto& text : expiries) text->SetText(end.ToText("'使用期限:'yyyy/MM/dd HH:mm'まで'"));
  _changeItemNameText->SetText(fmt::format("{}を\n{}に変換できます。", common, event));
  _windowInfoText->SetText(fmt::format("※{}には使用期限があり、\n使用期限後は自動的にエンに変換されます。", event));
  _cautionaryStatementText->SetText(
      fmt::format("※{0}には使用期限があり\n使用期限後は自動的にエンに変換されます。\n{0}の使用期限は\n{1}までです",
                  event, end.ToText("yyyy/MM/dd HH:mm")));
}

// Event keys received for this many common keys: at a rate of 10, 3 common keys give 30.
int Presenter::Gain(int count) const { return count * Store().caulisGlobalTable->GetExchangeKeyRate(); }

bool Presenter::HasRoomFor(int count) const { return Held(eventKey) + Gain(count) < Item(eventKey).max_num; }

static void ShowKeys(const std::vector<Ref<PresentItem>>& cells, ItemID key, int count) {
  for (const auto& cell : cells) {
    CaulisEvent::CaulisItemIconUtil::SetRewardIconSprites({RewardType::item, int(key), count}, *cell);
    cell->DontTap();
  }
}

// Fills the confirmation text and the key icons as well as the selection panel, so the
// confirmation is already right when it opens.
void Presenter::UpdateKeyCounts() {
  const int common = Held(commonKey), event = Held(eventKey), gain = Gain(selectCount);
  commonBefore[Select]->SetText(Util::Get3DigitSring(common));
  // A preview of the counts after the exchange; nothing has been spent yet.
  commonAfter[Select]->SetText(Util::Get3DigitSring(common - selectCount));
  eventBefore[Select]->SetText(Util::Get3DigitSring(event));
  eventAfter[Select]->SetText(Util::Get3DigitSring(event + gain));
  _useKeyCountText->SetText(Util::Get3DigitSring(selectCount));
  ShowKeys(commonKeys, commonKey, selectCount);
  ShowKeys(eventKeys, eventKey, gain);
  _changeConfirmText->SetText(fmt::format("{}{}個を\n{}{}個に\n変換しますがよろしいですか？", Item(commonKey).name,
                                          Util::Get3DigitSring(selectCount), Item(eventKey).name,
                                          Util::Get3DigitSring(gain)));
  SetUsable(*plus, selectCount < common && HasRoomFor(selectCount + 1));
  SetUsable(*hundredPlus, selectCount < common && HasRoomFor(selectCount + 100));
  // One key is the smallest exchange, so at 1 neither reducing nor resetting would change
  // anything.
  SetUsable(*minus, selectCount > 1);
  SetUsable(*reset, selectCount > 1);
}

void Presenter::OnPlusMinusButton(int delta) {
  // Keeps the number between 1 and the common keys held: with 50 held, adding 100 to 1 gives 50.
  // The inner max keeps the upper bound at 1 when none are held, since clamp needs bounds in the
  // right order.
  selectCount = std::clamp(selectCount + delta, 1, std::max(1, Held(commonKey)));
  UpdateKeyCounts();
}

void Presenter::OnCountResetButton() {
  selectCount = 1;
  UpdateKeyCounts();
}

void Presenter::OnHelpButton() { Util::OpenHelpWindow(HelpWindowId(5)); }
void Presenter::OpenSelectView() { Show(Select); }

void Presenter::OnOpenConfirm() {
  // Refuses an exchange that would go past the item's maximum, before any request is sent. With
  // 990 held and a maximum of 999, a gain of 9 passes and 10 brings up the error window.
  if (Held(eventKey) + Gain(selectCount) > Item(eventKey).max_num) return CaulisEventManager::ShowItemMaxErrorWindow();
  Show(Confirm);
}

void Presenter::ConnectCaulisKeyExchangeApi() {
  // Copies both held counts before the request goes out. By the time the callback runs, Held
  // returns the new numbers, and the old ones could no longer be read for the comparison.
  const auto finish = [this, common = Held(commonKey), event = Held(eventKey)] { OnExchanged(common, event); };
  ApiManager::Instance()->Post(CaulisKeyExchangeApi(selectCount), {*this, finish});
}

void Presenter::OnExchanged(int commonHeld, int eventHeld) {
  // The last entry of each list belongs to the result panel; the entry at Select is the one
  // UpdateKeyCounts fills.
  commonBefore.back()->SetText(Util::Get3DigitSring(commonHeld));
  commonAfter.back()->SetText(Util::Get3DigitSring(Held(commonKey)));
  eventBefore.back()->SetText(Util::Get3DigitSring(eventHeld));
  eventAfter.back()->SetText(Util::Get3DigitSring(Held(eventKey)));
  Show(Complete);
}

void Presenter::CloseKeyExchangeView() {
  // A second tap during the closing animation does nothing, so the screen is closed just once.
  if (std::exchange(isClosing, true)) return;
  // The visible panel finishes closing first, and its callback then closes the whole screen.
  panels[shown]->Close([] { CaulisEventManager::Instance()->CloseScreen(nullptr, {}); });
}

void Presenter::Describe(Description& d) {
  using T = Presenter;
  d.Members<&T::_canvas, &T::panels, &T::commonKeys, &T::eventKeys, &T::_changeItemNameText, &T::_windowInfoText,
            &T::_useKeyCountText, &T::_changeConfirmText, &T::_cautionaryStatementText, &T::commonNames, &T::eventNames,
            &T::commonBefore, &T::commonAfter, &T::eventBefore, &T::eventAfter, &T::expiries, &T::plus, &T::minus,
            &T::hundredPlus, &T::reset, &T::OnPlusMinusButton, &T::OnCountResetButton, &T::OnHelpButton,
            &T::OnOpenConfirm, &T::OpenSelectView, &T::ConnectCaulisKeyExchangeApi, &T::CloseKeyExchangeView>();
}

}  // namespace Home
