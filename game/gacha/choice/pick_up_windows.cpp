/*
 * Lets the player pick a fixed number of cards from a filtered list, look them over and send them
 * to the server. The select window owns the full id list and the filter, while the selection lives
 * in the list's choice. OK opens a PickUpCardWindow, which posts the cards; its callback then runs
 * the select window's own callback and closes that window. The filter window works on its own copy
 * and hands it back through a callback, after which the list is built again.
 */
#include "gacha/choice/pick_up_windows.h"

#include "data/cards/my_card.h"
#include "data/data_manager.h"
#include "data/gacha/gacha_info.h"
#include "engine/description.h"
#include "engine/draw/image.h"
#include "engine/text/text.h"
#include "figures/filters/choosers.h"
#include "framework/controls/usable.h"
#include "framework/controls/z8_button.h"
#include "framework/windows/dialog.h"
#include "framework/windows/z8_window.h"
#include "net/api_manager.h"
#include "net/gacha_api.h"
#include "resources/icons.h"
#include "resources/show_sprite.h"
#include "util/colours.h"
#include "util/common_se.h"

using namespace Manager;

static const KnownComponent<PickUpGachaCardContentLoopVertical> knownPickUpGachaCardContentLoopVertical;

static const CharacterCardTable::Info& RowOf(CardId id) { return Store().character_card_table->GetInfo(id); }

static void ShowCardNameWindow(CardId card) {
  Dialog::Notice("カード名", fmt::format("<size=23>\n{}\n</size>", RowOf(card).name)).BlueTitle().Show();
}

// ---- the list

void PickUpGachaCardContent::Init(const FuncList& funcList) {
  cardButton->OnClick.Add(Calls(funcList, 0));
  cardButton->OnLongClick.Add(Calls(funcList, 1));
}

void PickUpGachaCardContent::Show(CardId id, bool isMasked, int number) {
  ShowSprite(*cardIcon, Icons::OfCard(id));
  // Attributes count from 1. An attribute of 0 wraps round to the largest size_t, fails the range
  // check and hides the icon.
  const size_t attribute = size_t(RowOf(id).attribute) - 1;
  attributeIcon->object.SetActive(attribute < attributeSprite.size());
  if (attribute < attributeSprite.size()) attributeIcon->SetSprite(attributeSprite[attribute]);
  mask->SetActive(isMasked);
  multiSelectFrame->SetActive(number > 0);
  selectNo->SetText(std::to_string(number));
}

void PickUpGachaCardContent::Describe(Description& d) {
  using T = PickUpGachaCardContent;
  LoopContent::Describe(d);
  d.Members<&T::cardButton, &T::cardIcon, &T::attributeIcon, &T::mask, &T::multiSelectFrame, &T::selectNo,
            &T::attributeSprite>();
}

// A list without a choice draws its rows with no mask and number 0. With a limit of 2 and two
// cards selected, every other card is masked, while the selected ones show 1 and 2.
void PickUpGachaCardContentLoopVertical::ContentSetInfo(PickUpGachaCardContent& row, const CardId& id) {
  row.Show(id, choice && choice->IsShutOut(id), choice ? choice->NumberOf(id) : 0);
}

// ---- choosing

void PickUpCardSelectWindowController::Init(GachaId gacha, std::vector<CardId> idList, int chosenCardRequireCount,
                                            Callback<> callback) {
  selectGachaId = gacha;
  selectableIdList = std::move(idList);
  confirmCallback = std::move(callback);
  // The choice has to exist before the list and the button are set up, because ContentSetInfo,
  // CardClick and SetOkButtonColor read it. A new choice is empty, so nothing is selected when the
  // window opens.
  contentLoop->choice.emplace(chosenCardRequireCount);
  contentLoop->Init(GetDisplayIdList(), {[this](CardId card) { CardClick(card); }, ShowCardNameWindow});
  selectCountLimitText->SetText(fmt::format("カードを{}枚選んでください", chosenCardRequireCount));
  sortBar->Init({*this, [this](int tab) { FilterSortButtonClick(tab); }}, {*this, [this] { SortDirectionChange(); }});
  RedrawContentLoop();
  SetOkButtonColor();
  window->Open();
}

// Starts from the full list each time, so loosening the filter brings cards back. A selected card
// that the filter hides stays in the choice and still counts towards the limit.
std::vector<CardId> PickUpCardSelectWindowController::GetDisplayIdList() const {
  return filter.SortInfoPickUpGacha(selectableIdList, *Store().character_card_table,
                                    [](CardId card) { return Store().my_card->CheckHasCard(card); });
}

// Lists each type once, in the order of its first card. It reads the full list and not the
// displayed one, so that filtering by one type doesn't take the chips of the others away.
std::vector<CardGachaType> PickUpCardSelectWindowController::GetActiveCardTypeList() const {
  std::vector<CardGachaType> types;
  for (const CardId card : selectableIdList) {
    const CardGachaType type = RowOf(card).cardType;
    const bool hasChip = type >= CardGachaType::Anniversary && type <= CardGachaType::Normal;
    if (hasChip && std::ranges::count(types, type) == 0) types.push_back(type);
  }
  return types;
}

void PickUpCardSelectWindowController::RedrawContentLoop() {
  // Indexed by PickUpGachaSortType, so the texts must stay in the order of that enum.
  constexpr std::string_view sortTextArray[] = {"図鑑No.", "キャラクター"};
  sortBar->Show(filter.FilterCheck(), sortTextArray[size_t(filter.sort.SortType)], filter.sort.JunDirection);
  contentLoop->RefreshInfoList(GetDisplayIdList());
  noCardTextObj->SetActive(contentLoop->InfoList().empty());
}

// OnClickOkButton tests IsFull again and tells the player how many cards are needed.
void PickUpCardSelectWindowController::SetOkButtonColor() { Dim(*okButton, !contentLoop->choice->IsFull()); }

void PickUpCardSelectWindowController::CardClick(CardId card) {
  contentLoop->choice->Toggle(card);
  // One tap can change other rows too. If 7, 9 and 4 are selected, tapping 7 moves 9 to number 1
  // and 4 to number 2, and it lifts the masks if the limit had been reached.
  contentLoop->RedrawNoRefreshLoop();
  SetOkButtonColor();
}

void PickUpCardSelectWindowController::SortDirectionChange() {
  filter.sort.JunDirection = !filter.sort.JunDirection;
  RedrawContentLoop();
}

void PickUpCardSelectWindowController::FilterSortButtonClick(int tabId) {
  const auto apply = [this](PickUpGachaFilter edited) {
    filter = std::move(edited);
    RedrawContentLoop();
  };
  Instantiate<PickUpGachaFilterWindow>(subWindowParent.Get())
      .Init(filter, {*this, apply}, tabId, GetActiveCardTypeList());
}

void PickUpCardSelectWindowController::OnClickShowNowSelectedCardButton() {
  Instantiate<PickUpCardWindow>(subWindowParent.Get()).ShowChosen(contentLoop->choice->Chosen());
}

void PickUpCardSelectWindowController::OnClickOkButton() {
  const OrderedChoice<CardId>& choice = *contentLoop->choice;
  if (!choice.IsFull()) {
    return Dialog::Notice(
               "確認",
               fmt::format("\nガチャを開始するには\nカードを<color=#ff1568>{}枚</color>選択する必要があります\n",
                           choice.Limit()))
        .BlueTitle()
        .Show();
  }
  const auto confirmed = [this] {
    confirmCallback();
    Close();
  };
  // The window gets its own copy of the ids, in the order of selection.
  Instantiate<PickUpCardWindow>(subWindowParent.Get()).AskToConfirm(selectGachaId, choice.Chosen(), {*this, confirmed});
}

void PickUpCardSelectWindowController::Describe(Description& d) {
  using T = PickUpCardSelectWindowController;
  PassingWindow::Describe(d);
  d.Members<&T::contentLoop, &T::sortBar, &T::selectCountLimitText, &T::okButton, &T::noCardTextObj,
            &T::subWindowParent, &T::OnClickShowNowSelectedCardButton, &T::OnClickOkButton>();
}

// ---- showing and confirming

void PickUpCardWindow::ShowChosen(std::vector<CardId> cards) {
  noCardTextObj->SetActive(cards.empty());
  hint->SetActive(!cards.empty());
  // The size must be read before the next line moves the cards away. Two cards in a list five wide
  // make it two wide; an empty list still gets a width of 1.
  contentLoop->CentreFew(cards.size());
  // There is nothing to select here, so a tap and a long press both show the card's name.
  contentLoop->Init(std::move(cards), {ShowCardNameWindow, ShowCardNameWindow});
  window->Open();
}

// Switches the window from showing to asking, then lets ShowChosen fill and open it.
void PickUpCardWindow::AskToConfirm(GachaId gacha, std::vector<CardId> cards, Callback<> callback) {
  selectGachaId = gacha;
  confirmCallback = std::move(callback);
  closeButton->SetActive(false);
  question->SetActive(true);
  ShowChosen(std::move(cards));
}

void PickUpCardWindow::PickUpCardConfirm() {
  // Turned off before the request goes out, so that a second tap doesn't post the selection again.
  okButton->SetOn(false);
  const auto& offers = Store().gacha_info->GetGachaButton(selectGachaId);
  // A step is sent only if the gacha has steps and there is an offer to take it from. The test for
  // empty also guards the call of front() below.
  const bool hasStep = Store().gacha_table->GetInfo(selectGachaId).HasSteps() && !offers.empty();
  // Runs when the request calls back. The caller's callback comes first and closes the select
  // window, then this window closes.
  const auto confirmed = [this] {
    confirmCallback();
    Close();
  };
  ApiManager::Instance()->Post(
      GachaSelectPickUpAPI(selectGachaId, hasStep ? std::optional(offers.front().step) : std::nullopt,
                           contentLoop->InfoList()),
      {*this, confirmed});
}

void PickUpCardWindow::Describe(Description& d) {
  using T = PickUpCardWindow;
  PassingWindow::Describe(d);
  d.Members<&T::contentLoop, &T::noCardTextObj, &T::hint, &T::closeButton, &T::question, &T::okButton,
            &T::PickUpCardConfirm>();
}

// ---- the filter

void PickUpGachaFilterWindow::Init(const PickUpGachaFilter& filter, Callback<PickUpGachaFilter> callback, int tabId,
                                   std::vector<CardGachaType> types) {
  // copy is a reference to the member cacheFilterInfo, not a local object, so the lambdas below
  // may keep it after Init returns. They also see the new values when ResetFilters or ResetSort
  // assigns to the member.
  PickUpGachaFilter& copy = cacheFilterInfo = filter;
  confirmCallback = std::move(callback);
  activeCardTypeList = std::move(types);
  // There is a single switch here, so the chip's number is ignored and each tap flips the flag.
  noneGetCharacterButton->Bind([&copy](int) { return copy.NoneGetCharacter; },
                               [&copy](int) { copy.NoneGetCharacter ^= true; });
  country->Bind({copy.CountryAll, copy.CountryFilter, copy.CharacterFilter}, *main_win);
  BindCardTypes();
  sortTypeTab->Bind([&copy](int chip) { return chip == int(copy.sort.SortType); },
                    [&copy](int chip) { copy.sort.SortType = PickUpGachaSortType(chip); });
  Open([] {}, tabId);
}

// The first chip means "all types". It uses the index of the type Other, which players can't choose.
void PickUpGachaFilterWindow::BindCardTypes() {
  const auto isChosen = [this](int chip) {
    return chip == 0 ? cacheFilterInfo.CardTypeAll : Filter::IsChosen(cacheFilterInfo.CardTypeFilter, chip);
  };
  // Chip n stands for type n + 1. TapCardType subtracts 1 again, so a tap on chip 1 passes type 2
  // and flips flag 1, the same index that isChosen uses.
  cardTypeTabs->Bind(isChosen, [this](int chip) {
    chip == 0 ? cacheFilterInfo.TapCardTypeAll()
              : cacheFilterInfo.TapCardType(CardGachaType(chip + 1), activeCardTypeList);
  });
  // Hides the chips of types that no selectable card has. Chip 0 is left out, as it stands for all
  // types, and the last chip belongs to Normal.
  for (int chip = 1; chip < int(CardGachaType::Normal); ++chip)
    cardTypeTabs->ShowChip(chip, std::ranges::count(activeCardTypeList, CardGachaType(chip + 1)) > 0);
}

void PickUpGachaFilterWindow::Describe(Description& d) {
  using T = PickUpGachaFilterWindow;
  FilterWindow::Describe(d);
  d.Members<&T::noneGetCharacterButton, &T::cardTypeTabs, &T::sortTypeTab, &T::country>();
}
