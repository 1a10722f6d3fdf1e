/*
 * Lists the player's items by tab, describes a tapped item and leads to the place where it is
 * used. ItemWin fills a growing pool of rows from the stock, and a row's button opens an
 * ItemDescription. That window looks up the item type's use code, which decides the button's
 * label, whether it is shown, and where it goes. Recovery items are handed to the stamina windows
 * instead of changing the screen. ItemShosaiWin is the plain description that DataManager can
 * open.
 */
#include "home/menu/items/item_windows.h"

#include "data/events/event_info.h"
#include "data/events/event_tables.h"
#include "data/home/home_screen_display_info.h"
#include "data/house/mahousha_info.h"
#include "data/items/my_item.h"
#include "data/player/tutorial_util.h"
#include "data/voices/phonograph.h"
#include "engine/widgets/scroll_view.h"
#include "framework/controls/usable.h"
#include "framework/controls/z8_button.h"
#include "framework/controls/z8_tab_button.h"
#include "framework/windows/dialog.h"
#include "home/shop/stamina/stamina_recovery.h"
#include "home/tabs/menu_game_screen.h"
#include "resources/dialogs.h"
#include "resources/icons.h"
#include "resources/scene_manager.h"
#include "resources/show_sprite.h"
#include "shell/destinations.h"
#include "shell/home_scene_controller.h"
#include "shell/phonograph_entrance.h"
#include "util/colours.h"
#include "util/features.h"
#include "util/text.h"

using namespace Manager;
using Shop::Store;
using TutorialUtil::KobetsuType;
using TutorialUtil::NeedKobetsuTutorial;
using House = HomeScreenDisplayInfo::MagicalHouseScreenStatus;

static const MenuWindow<ItemWin> entry(MenuEntry::item);

static HomeScreenDisplayInfo& Display() { return *Store().homeScreenDisplayInfo; }

static void ShowExpiry(Text& label, ItemID id, std::string_view pattern) {
  const DateTime end = Store().my_item->GetInfo(id).end_time;
  // DateTime::Min stands for an item without an end, so its label is hidden. Its text is set all
  // the same but can't be seen.
  label.object.SetActive(end != DateTime::Min);
  label.SetText(end.ToText(pattern) + "まで");
}

// ---- the list

void RewardItem_Data::Init(ItemID id, int count, Object& tra) {
  // A row is reused for other items, so everything it shows is set anew. The id and the parent are
  // kept for the details button.
  iD = id;
  DescriptionWin_tra = tra;
  const ItemTable::Info& item = Store().item_table->GetInfo(id);
  icon->ShowItem(id);
  itemName->SetText(item.name);
  ShowSprite(*Count_frame_Image, Icons::CountFrame(item.rarity));
  ShowExpiry(*Item_Use_LimitObj, id, "yyyy/MM/dd");
  text->SetText(std::to_string(count));
}

void RewardItem_Data::Details_Button() {
  Instantiate<ItemDescription>(DescriptionWin_tra.Get()).Init(iD, ItemDescription::windowType::other);
}

void RewardItem_Data::Describe(Description& d) {
  using T = RewardItem_Data;
  d.Members<&T::icon, &T::Count_frame_Image, &T::text, &T::itemName, &T::Item_Use_LimitObj, &T::Details_Button>();
}

// Returns the player's items in this tab, without money and mana stones, which the header shows.
static std::vector<std::pair<ItemID, int>> HeldIn(ItemTab tab) {
  std::vector<std::pair<ItemID, int>> held;
  // Types follow the tab's order, and items with a count of 0 are left out. Among items of type
  // normal, ids up to 9 are dropped and 10 is the first one listed.
  for (const ItemType type : Store().item_type_table->GetItemTypeListByTab(tab))
    for (const ItemInfo& item : Store().my_item->GetItemByType(type))
      if (item.count >= 1 && (type != ItemType::normal || int(item.id) > 9)) held.emplace_back(item.id, item.count);
  return held;
}

void ItemWin::Init() {
  // OnTabButton returns early if the tab is already active, so activeTabId must start with a value
  // other than 0 for this call to fill the list.
  OnTabButton(0);
  // A change in stock refreshes the list but keeps the tab and the scroll position, which only
  // OnTabButton resets.
  HomeSceneController::Instance()->onStockChanged.Add(*this, [this] { ShowHeld(); });
  indoorTrainingButtonMask->SetActive(NeedKobetsuTutorial(KobetsuType::Mission));
}

void ItemWin::OnTabButton(int tabId) {
  // Stores the new tab and compares the old one in a single step. A tap on the active tab leaves
  // the list where it is.
  if (std::exchange(activeTabId, tabId) == tabId) return;
  SelectTab(tabImages, tabId);
  ShowHeld();
  rows->SetAnchoredPosition({});

  constexpr float buttonRoom = 104;
  // Tabs are numbered from 0 and ItemTab from 1, hence the + 1 here and in ShowHeld.
  const bool isForTraining = ItemTab(tabId + 1) == ItemTab::ikusei || ItemTab(tabId + 1) == ItemTab::mission;
  indoorTrainingButton->SetActive(isForTraining);
  // On the two training tabs, one margin grows from 16 to 16 + 104 = 120, which leaves room for
  // the button.
  scrollRectTrans->Fill(12, 16 + (isForTraining ? buttonRoom : 0), 12, 166);
}

void ItemWin::ShowHeld() {
  const std::vector<std::pair<ItemID, int>> held = HeldIn(ItemTab(activeTabId + 1));
  emptyNotice->SetActive(held.empty());
  while (Reward_Item_List.size() < held.size()) Reward_Item_List.push_back(Instantiate<RewardItem_Data>(rows.Get()));
  // The pool of rows never shrinks. After a tab with 12 items, one with 5 fills rows 0 to 4 and
  // hides rows 5 to 11.
  for (size_t i = 0; i < Reward_Item_List.size(); ++i) {
    Reward_Item_List[i]->object.SetActive(i < held.size());
    if (i < held.size()) Reward_Item_List[i]->Init(held[i].first, held[i].second, *tra);
  }
}

void ItemWin::OnIndoorTrainiingButton() {
  // While the mission tutorial is still due, the house opens without being sent to the training
  // room.
  if (!NeedKobetsuTutorial(KobetsuType::Mission)) Display().SetMagicalHouseStatus(House::IndoorTraining);
  Features::ChangeHomeScreen("MagicalHouse");
}

void ItemWin::Describe(Description& d) {
  using T = ItemWin;
  HomeGameWindow::Describe(d);
  d.Members<&T::tabImages, &T::rows, &T::emptyNotice, &T::tra, &T::indoorTrainingButton, &T::indoorTrainingButtonMask,
            &T::scrollRectTrans, &T::OnTabButton, &T::OnIndoorTrainiingButton>();
}

// ---- where items are used

namespace {

void OpenMenuWindow(Home::MenuScreenStatus window) {
  // The window is stored before the screen changes, so that the choice is in place when the menu
  // opens.
  Display().SetMenuScreen(window);
  Features::ChangeHomeScreen("Menu");
}

void GoToShop() {
  // The callback isn't run here: it is handed over as the way back, and reopens the item window.
  Home::GoTo::NoteWayBackFromShopList([] { OpenMenuWindow(Home::MenuScreenStatus::item); });
  OpenMenuWindow(Home::MenuScreenStatus::item_shop);
}

void GoToTraining() {
  // While the training tutorial is due, the player is sent to Home with the display info reset,
  // instead of to the training.
  if (!NeedKobetsuTutorial(KobetsuType::Ikusei)) return ChangeScreenUtil::GoIkusei(true);
  Display().ResetInfo();
  Features::ChangeHomeScreen("Home");
}

void GoToKitchen() { Home::GoTo::Kitchen(); }

void GoToGrowth(bool ofAwakened) {
  // Growth stays closed until its tutorial is done; a window explains the condition instead. For
  // awakened characters, the party screen is first set to show them.
  if (NeedKobetsuTutorial(KobetsuType::CardSeichou)) return ReleaseConditionWin::OpenCardGrowConfirmWin();
  if (ofAwakened) Display().SetPartyScreen(HomeScreenDisplayInfo::PartyShowStatus::MiniChara, -1);
  Features::ChangeHomeScreen("Party");
}

void GoToVoices() {
  // The release time is checked first, as it has its own message. After that, both the house
  // tutorial and the phonograph's own must be finished.
  if (!PhonographVoiceInfo::IsRelease()) return PhonographVoiceInfo::OpenTimedReleaseErrorWin();
  if (Store().mahousha_info->tutorial_status != MagicalHouseTutorial::Finish ||
      NeedKobetsuTutorial(KobetsuType::phonograph))
    return ReleaseConditionWin::OpenPhonographConditionWin();
  Phonograph::GoThere(Phonograph::Return::ToHouse);
}

void GoToEvent() {
  // The item can outlast its event, so this is checked at the tap. Without an event, a dialog
  // leads back to Home.
  if (Store().event_info->IsEvent()) return Features::ChangeHomeScreen("Event");
  Dialog("確認", "イベントは終了しました\nホームへ戻ります").Button("OK", Dialog::pink, ToScene("Home")).Show();
}

// The defaults describe a use with a blank label and no destination, which UseOf returns for codes
// that aren't in its table.
struct Use {
  ItemUseCode code{};
  std::string_view label = " ";
  void (*go)() = nullptr;
};

Use UseOf(ItemUseCode code) {
  using enum ItemUseCode;
  // The two recovery entries have a label but no destination, because SceneSelectButton handles
  // them before it looks for one.
  static const Use uses[] = {
      {shop, "ショップへ", GoToShop},
      {ikusei, "育成へ", GoToTraining},
      {cook, "料理へ", GoToKitchen},
      {growCard, "成長へ", [] { GoToGrowth(false); }},
      {growMiniChara, "成長へ", [] { GoToGrowth(true); }},
      {gacha, "ガチャへ", [] { Features::ChangeHomeScreen("Gacha"); }},
      {story, "ストーリーへ", [] { Features::ChangeHomeScreen("Story"); }},
      {indoor, "室内修行場へ", [] { Home::GoTo::House(House::IndoorTraining); }},
      {phonograph, "蓄声機へ", GoToVoices},
      {useTp, "<color=#ffffff>使用する</color>"},
      {useMp, "<color=#ffffff>使用する</color>"},
      {event_top, "イベントへ", GoToEvent},
  };
  const auto found = std::ranges::find(uses, code, &Use::code);
  return found == std::end(uses) ? Use() : *found;
}

bool IsRecovery(ItemUseCode code) { return code == ItemUseCode::useTp || code == ItemUseCode::useMp; }

}  // namespace

// ---- descriptions

void ItemDescription::Init(ItemID itemId, windowType type) {
  const ItemTable::Info& item = Store().item_table->GetInfo(itemId);
  // Both fields are set before the button is prepared: the label and the cases below depend on
  // useCode, and CheckEventOpen reads _itemId.
  _itemId = itemId;
  useCode = Store().item_type_table->GetUseCode(item.type);
  icon->ShowItem(itemId);
  itemNameText->SetText(item.name);
  ShowExpiry(*limitObjText, itemId, "yyyy/MM/dd HH:mm");
  // Cooking items get their effect text from a separate lookup; for the others it is the item's
  // own effect text in red.
  description->SetText(item.description + "\n\n" +
                       (item.type == ItemType::cook ? Store().item_table->GetCookingItemEffectDesc(itemId)
                                                    : StringExtension::ToRed(item.effect_description)));

  useButtonText->SetText(std::string(UseOf(useCode).label));
  if (IsRecovery(useCode)) useButton->TargetImage()->SetSprite(pinkButtonSprite);
  // The button stays visible but can't be used unless a fitting event is open.
  if (useCode == ItemUseCode::event_top) SetUsable(*useButton, CheckEventOpen());
  // With nothing to choose, the use button goes and the close button moves to the horizontal
  // centre at its old height.
  if (useCode == ItemUseCode::closeOnly || useCode == ItemUseCode::mission || type == windowType::caulis) {
    useButton->object.SetActive(false);
    closeButton->SetAnchoredPosition({0, closeButton->AnchoredPosition().y});
  }
  Open();
}

// All events in the tower use the same items.
static EventType KindOf(EventType event) {
  // A running continuousBattle or ReplayCaulisEvent counts as CaulisEvent; other types stay as
  // they are.
  const bool isTower = event == EventType::continuousBattle || event == EventType::ReplayCaulisEvent;
  return isTower ? EventType::CaulisEvent : event;
}

bool ItemDescription::CheckEventOpen() const {
  const EventInfo& events = *Store().event_info;
  const EventType itsEvent = Store().item_type_table->GetEvent(Store().item_table->GetInfo(_itemId).type);
  // An item type tied to no particular event is usable as long as the current event hasn't ended.
  if (itsEvent == EventType::none) return !events.IsEndEvent();
  // Only the running event goes through KindOf, so a tower item's type must be entered as
  // CaulisEvent to match. The event must also be within its dates.
  return Store().eventTable->IsEventDates(events.GetEventId()) && KindOf(events.GetEventType()) == itsEvent;
}

void ItemDescription::SceneSelectButton() {
  if (IsRecovery(useCode)) return UseForRecovery();
  // Codes without a destination leave the tap without effect.
  if (const auto go = UseOf(useCode).go) go();
}

void ItemDescription::UseForRecovery() {
  // The stock is counted again at the tap, since it may have changed while the window was open.
  const int held = Held(_itemId);
  if (held < 1) return Dialog::Notice("確認", "アイテムが不足しています").Show();
  HomeSceneController& home = *HomeSceneController::Instance();
  StaminaRecovery* recovery = useCode == ItemUseCode::useTp ? home.TPPlusButton() : home.MPPlusButton();
  // Without the matching recovery button on the current screen, the tap does nothing.
  if (!recovery) return;
  recovery->checkFlg = true;
  recovery->ExceptManaTPConfirmInit(Store().item_table->GetInfo(_itemId), held);
}

void ItemDescription::Describe(Description& d) {
  using T = ItemDescription;
  // The base class describes its own members first, then this window adds its fields and button
  // handler.
  ChoiceWindow::Describe(d);
  d.Members<&T::icon, &T::itemNameText, &T::description, &T::limitObjText, &T::useButtonText, &T::useButton,
            &T::closeButton, &T::pinkButtonSprite, &T::SceneSelectButton>();
}

// Unlike ItemDescription, this window shows no expiry and sets up no use button, so it needs no
// use code.
void ItemShosaiWin::Init(ItemID id) {
  const ItemTable::Info& item = Store().item_table->GetInfo(id);
  icon->ShowItem(id);
  item_name->SetText(item.name);
  description->SetText(item.description + "\n" + StringExtension::ToRed(item.effect_description));
  Open();
}

void ItemShosaiWin::Describe(Description& d) {
  ChoiceWindow::Describe(d);
  d.Members<&ItemShosaiWin::icon, &ItemShosaiWin::item_name, &ItemShosaiWin::description>();
}

void DataManager::OpenItemInfo(ItemID itemId) {
  // An id of 0 or less opens nothing. The window is created below the DataManager's own object,
  // not below a screen.
  if (int(itemId) > 0) Instantiate<ItemShosaiWin>(&object).Init(itemId);
}
