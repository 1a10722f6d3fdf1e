/*
 * Runs the party cooking screen: it serves a finished dish, lets the player fill the cauldron with
 * ingredients and starts the next cooking. Open asks the server for the state, builds the list and
 * then serves the dish if there is one. After that, presses on the rows go through SetIngredients,
 * which changes ingredientDic and calls UpdateUi, and UpdateUi refreshes the visible totals and
 * the rows. Both the rows and the screen take their limits from Pot, so they must share the same
 * ingredientDic. Start sends that choice and leaves for the home scene.
 */
#include "cooking/party/party_cooking_controller.h"

#include "cooking/common/announcements.h"
#include "cooking/common/pictures.h"
#include "cooking/kitchen/stuffs_of_taste.h"
#include "cooking/party/cauldron.h"
#include "cooking/party/cookware_buy_confirm_window.h"
#include "cooking/party/party_serving_windows.h"
#include "cooking/serving/dish_shine.h"
#include "data/cooking/party_mode_info.h"
#include "data/game_data.h"
#include "data/home/home_screen_display_info.h"
#include "data/items/my_item.h"
#include "data/master/server_now.h"
#include "engine/answer.h"
#include "engine/draw/image.h"
#include "engine/draw/sprite.h"
#include "engine/text/text.h"
#include "framework/controls/usable.h"
#include "framework/controls/z8_button.h"
#include "framework/controls/z8_tab_button.h"
#include "framework/windows/dialog.h"
#include "net/cooking_api.h"
#include "net/post_and_wait.h"
#include "net/seen_replies.h"
#include "resources/audio_manager.h"
#include "resources/help.h"
#include "resources/scene_manager.h"
#include "room/exchange/item_exchange_window.h"
#include "util/storage/settings.h"
#include "util/text.h"
#include "util/time_texts.h"

using namespace Manager;

namespace Cooking {

using Party = PartyCookingController;

static const KnownComponent<Party> knownParty;
static const KnownComponent<IngredientContentLoopVertical> knownLoop;

// ---- a row

void IngredientContent::Init(const FuncList&) { party = PartyCookingController::Instance(); }

// The item has to be stored before Refresh, which looks up the chosen and held numbers by it.
void IngredientContent::Show(ItemID id) {
  item = id;
  nameText->SetText(Store().item_table->GetInfo(id).name);
  ShowItem(*iconImage, id);
  Refresh();
}

// Works out the row again from the controller's choice and the player's stock. With 7 held and 3
// chosen, it shows 4 left and 3 in use. Adding ends when the stock is used up or when the servings
// reach the cauldron's endurance.
void IngredientContent::Refresh() {
  const int count = party->CountOfIngredient(item), held = Held(item);
  const Cauldron pot = party->Pot();
  const bool canAdd = count < held && pot.Servings() < pot.endurance;
  possessCount->SetText(std::to_string(held - count));
  useCount->SetText(std::to_string(count));
  const auto show = [&](const std::vector<Ref<Image>>& buttons, bool isUsable) {
    for (const auto& button : buttons) {
      // Without a cauldron, the buttons stay usable and say that one is missing.
      SetUsable(*button, isUsable || pot.endurance == 0);
      // Dimming ignores the missing cauldron: a button can look dimmed and still take a press,
      // which then leads to OpenConfirmWindow.
      Dim(*button, !isUsable);
    }
  };
  show({upButton, up10Button, maxButton}, canAdd);
  show({downButton, down10Button}, count > 0);
}

// A step of exactly 10 is replaced by what the cauldron's StepOfTen returns. Other steps, also
// negative ones, are used as they are, and SetIngredients limits the result.
void IngredientContent::Change(int step) {
  if (party->Pot().endurance == 0) return party->OpenConfirmWindow();
  const int most = step == 10 ? party->Pot().StepOfTen(item) : step;
  party->SetIngredients(item, party->CountOfIngredient(item) + most);
}

// StepToMost gives a difference and not a total, so the number already chosen is added to it.
void IngredientContent::OnMost() {
  if (party->Pot().endurance == 0) return party->OpenConfirmWindow();
  party->SetIngredients(item, party->CountOfIngredient(item) + party->Pot().StepToMost(item));
}

void IngredientContent::OnIcon() { Store().OpenItemInfo(item); }

void IngredientContent::Describe(Description& d) {
  using T = IngredientContent;
  d.Members<&T::nameText, &T::possessCount, &T::useCount, &T::iconImage, &T::upButton, &T::up10Button, &T::maxButton,
            &T::downButton, &T::down10Button, &T::Change, &T::OnMost, &T::OnIcon>();
}

// ---- the screen

Cauldron Party::Pot() const {
  // Built anew at each call from the current choice, so callers should ask again after a change
  // instead of keeping an old one.
  return {*Store().cooking_global_table, *Store().item_table, PartyMode().cookingData.enduranceValue, ingredientDic};
}

// Every change by a row ends here, so rows may pass numbers that are out of range. With 7 held, a
// request for 15 becomes 7 and a request for -5 becomes 0.
void Party::SetIngredients(ItemID item, int count) {
  ingredientDic[item] = std::clamp(count, 0, Held(item));
  // An ingredient at zero is removed, because the whole map is sent to the server and given to the
  // confirmation window.
  std::erase_if(ingredientDic, [](const auto& entry) { return entry.second == 0; });
  UpdateUi();
}

Task<> Party::Open() {
  AudioManager::Instance()->PlayBgm(CommonBGM::cook);
  // Read before the requests, because the code further down needs to know whether a dish was there
  // on entering, whatever the replies change.
  const bool hasDish = PartyMode().cookingData.status != PartyModeStatus::NotCooking;
  if (hasDish && !co_await PostAndWait(CookingPartyModeEnd())) co_return;
  // If a request fails, the task ends before the list is built and the curtain is opened.
  if (!co_await PostAndWait(CookingPartyModeInfoApi())) co_return;
  Util::SaveInt(Util::PPKeys::OpenPartyMode, 1);
  ShowFood(*iconImage, Store().cooking_global_table->id);
  // The list must be initialised before the tab is chosen, since OnFoodstuffTab only refreshes its
  // contents.
  contentLoop->Init(StuffsOf(Taste::Sweet));
  OnFoodstuffTab(int(Taste::Sweet));
  UpdateUi();
  const auto noteHelp = [] { SeenReplies::NoteNotice("cooking_party_mode_help_flag"); };
  if (PartyMode().helpFlag) Util::OpenHelpWindow(Util::HelpType::PartyCooking, Unowned{noteHelp}, false);
  SceneManager::Instance()->FadeCurtainOut();
  if (hasDish && PartyMode().result.foodCount > 0) co_await ServeDish();
  co_await AnnounceLoveLevels(PartyMode().maxUpInfo, winParentRect);
}

void Party::OnFoodstuffTab(int taste) {
  // Tastes on the tabs count from 1 and the buttons from 0, so taste 1 selects tabButtons[0].
  SelectTab(tabButtons, taste - 1);
  contentLoop->RefreshInfoList(StuffsOf(Taste(taste)));
}

// When the limit on buying cauldrons is renewed: at the beginning of the game's next month.
static std::string NextReset(DateTime now) {
  // The remainder makes the year wrap: December gives 12 % 12 + 1 = 1, and June gives 6 % 12 + 1 =
  // 7.
  return fmt::format("{}/1 {}:00", GameData::StartOfDay(now).Month() % 12 + 1, GameData::gameUpdateTimeHour);
}

// Safe to call after any change, as it derives everything from Pot and the tables and keeps
// nothing itself.
void Party::UpdateUi() {
  const CookingGlobalTable& numbers = *Store().cooking_global_table;
  const Cauldron pot = Pot();
  const int servings = pot.Servings();
  const bool hasPot = pot.endurance > 0;
  cookingPanel->SetActive(hasPot);
  buyPanel->SetActive(!hasPot);
  cauldronImage->SetActive(hasPot);
  enduranceValueText->SetText(std::to_string(pot.endurance));
  costText->SetText(Util::Get3DigitSring(numbers.cauldronPrice));
  resetTimeText->SetText(NextReset(ServerNow()));
  // The gauge is asked for its value only if there is a cauldron; otherwise it is simply empty.
  gaugeImage->SetFillAmount(hasPot ? pot.Gauge() : 0);
  gaugeMaxObj->SetActive(hasPot && pot.IsFull());
  servingsCountText->SetText(fmt::format("<color=#ff1568>{}</color>人前", servings));
  // The time grows in proportion to the servings: three servings take three times
  // oneServingsMinutes.
  endTimeText->SetText(
      TimeText::Countdown(TimeSpan::FromMinutes(servings * numbers.oneServingsMinutes), servings > 0 ? 2 : 1));
  SetUsable(*startButton, servings > 0);
  // One ingredient can fill the cauldron and so block adding in all other rows, which is why more
  // than the pressed row is refreshed.
  for (IngredientContent* row : contentLoop->object.GetAllInChildren<IngredientContent>(false)) row->Refresh();
}

void Party::OnResetButton() {
  ingredientDic.clear();
  UpdateUi();
}

void Party::OnStartButton() {
  if (Pot().Servings() < 1) return;
  using Window = ::Home::ItemExchangeConfirmWindow;
  const auto start = [this] { StartTask(Start()); };
  Instantiate<Window>(winParentRect.Get()).Init(ingredientDic, Window::WinStatus::partyCooking, {*this, start});
}

Task<> Party::Start() {
  // The flag stops a second start while the first request is running. A failed request sets it
  // back to false so that the player can try again; after a success it stays true until the scene
  // is left.
  if (std::exchange(isStarting, true)) co_return;
  AudioManager::Instance()->PlaySe("cooking_start_cutin_se");
  isStarting = co_await PostAndWait(CookingPartyModeStart(ingredientDic));
  if (!isStarting) co_return;
  startEffect->SetActive(true);
  co_await Seconds(1.5);
  Close();
}

void Party::OpenCookwareBuyConfirmWindow() {
  Instantiate<CookwareBuyConfirmWindow>(winParentRect.Get()).Init(cauldron, {*this, [this] { UpdateUi(); }});
}

void Party::OpenConfirmWindow() {
  Dialog("確認",
         "調理器具がありません。\n購入画面から<color=#ff1568>大鍋</color>を購入することで\n"
         "パーティ料理を調理できるようになります")
      .Button("閉じる", Dialog::white)
      .Button("購入", Dialog::pink, {*this, [this] { OpenCookwareBuyConfirmWindow(); }})
      .ClosesWith(1)
      .Show();
}

void Party::OnHelpButton() { Util::OpenHelpWindow(Util::HelpType::PartyCooking); }

void Party::Close() {
  Store().homeScreenDisplayInfo->SetMagicalHouseScreen();
  SceneManager::Instance()->LoadScene("Home");
}

// The pauses let the smoke effect play before the dish shines, and the shine before the result
// window opens.
Task<> Party::ServeDish() {
  ShowFood(*finishedDish, PartyMode().result.foodId);
  finishEffect->SetActive(true);
  AudioManager::Instance()->PlaySe("item_synthetic_smork_se");
  co_await Seconds(2);
  finishShine->Show(PartyMode().result.foodId, PartyMode().result.foodTaste, CookResult::GreatSuccess);
  AudioManager::Instance()->PlaySe("item_synthetic_result_se");
  co_await Seconds(2);
  finishEffect->SetActive(false);
  // The lambda holds a copy of the signal, and this task sleeps until the result window gives it,
  // which happens after the rewards and any notice about a worn-out cauldron.
  const Signal served;
  Instantiate<PartyCookingResultWindow>(winParentRect.Get()).Init(Unowned{[served] { served.Give(); }});
  co_await served;
  UpdateUi();
}

// Lists the references and the button handlers, but not working state such as ingredientDic or
// isStarting.
void Party::Describe(Description& d) {
  using T = Party;
  d.Members<&T::contentLoop, &T::tabButtons, &T::winParentRect, &T::startEffect, &T::finishEffect, &T::cookingPanel,
            &T::buyPanel, &T::cauldronImage, &T::gaugeMaxObj, &T::startButton, &T::gaugeImage, &T::iconImage,
            &T::finishedDish, &T::finishShine, &T::servingsCountText, &T::endTimeText, &T::enduranceValueText,
            &T::costText, &T::resetTimeText, &T::OnFoodstuffTab, &T::OnStartButton, &T::OnResetButton,
            &T::OpenCookwareBuyConfirmWindow, &T::OnHelpButton, &T::Close>();
}

}  // namespace Cooking
