// The windows in which the player selects the cards that a draw makes more likely ("pick-up").
#pragma once

#include "figures/filters/filter_window.h"
#include "framework/lists/content_loop_vertical.h"
#include "framework/windows/passing_window.h"
#include "gacha/choice/choices.h"
#include "gacha/gacha_widgets.h"

class CountryChooser;

class PickUpGachaCardContent : public LoopContentBase<Manager::CardId> {
 public:
  void Init(const FuncList& funcList) override;  // funcList: what a tap does, and what a long press does
  // number: the card's position in the player's selection, from 1; 0 if it isn't selected.
  void Show(Manager::CardId id, bool isMasked, int number);
  static void Describe(Description& d);

 private:
  Ref<Z8Button> cardButton;
  Ref<Image> cardIcon, attributeIcon;
  Ref<Object> mask, multiSelectFrame;
  Ref<Text> selectNo;
  std::array<Asset<Sprite>, 5> attributeSprite;
};

class PickUpGachaCardContentLoopVertical : public ContentLoopVertical<Manager::CardId, PickUpGachaCardContent> {
 public:
  void ContentSetInfo(PickUpGachaCardContent& row, const Manager::CardId& id) override;
  // Centres the cards if there are too few to fill a line. Call it before Init.
  void CentreFew(size_t count) { horizontalContentCount = std::clamp(int(count), 1, horizontalContentCount); }

  std::optional<Manager::OrderedChoice<Manager::CardId>> choice;  // empty in a list that only shows cards
};

class PickUpCardSelectWindowController : public PassingWindow {
 public:
  void Init(Manager::GachaId gacha, std::vector<Manager::CardId> idList, int chosenCardRequireCount,
            Callback<> confirmCallback);
  void OnClickShowNowSelectedCardButton();
  void OnClickOkButton();
  static void Describe(Description& d);

 private:
  void CardClick(Manager::CardId card);
  void FilterSortButtonClick(int tabId);
  void SortDirectionChange();
  std::vector<Manager::CardId> GetDisplayIdList() const;
  std::vector<Manager::CardGachaType> GetActiveCardTypeList() const;
  void RedrawContentLoop();
  void SetOkButtonColor();

  Ref<PickUpGachaCardContentLoopVertical> contentLoop;
  Ref<SortBar> sortBar;
  Ref<Text> selectCountLimitText;
  Ref<Image> okButton;
  Ref<Object> noCardTextObj, subWindowParent;

  Manager::GachaId selectGachaId{};
  std::vector<Manager::CardId> selectableIdList;
  Manager::PickUpGachaFilter filter;
  Callback<> confirmCallback;
};

// Shows the selected cards, either for information or to confirm them before they are sent to the server.
class PickUpCardWindow : public PassingWindow {
 public:
  void ShowChosen(std::vector<Manager::CardId> cards);
  void AskToConfirm(Manager::GachaId gacha, std::vector<Manager::CardId> cards, Callback<> confirmCallback);
  void PickUpCardConfirm();
  static void Describe(Description& d);

 private:
  Ref<PickUpGachaCardContentLoopVertical> contentLoop;
  Ref<Object> noCardTextObj, hint, closeButton, question;
  Ref<Z8Button> okButton;
  Manager::GachaId selectGachaId{};
  Callback<> confirmCallback;
};

// The window with the list's filter. It edits a copy, which the caller receives when the player confirms.
class PickUpGachaFilterWindow : public FilterWindow {
 public:
  // tabId: the tab that is open at first.
  void Init(const Manager::PickUpGachaFilter& filter, Callback<Manager::PickUpGachaFilter> confirmCallback, int tabId,
            std::vector<Manager::CardGachaType> activeCardTypeList);
  static void Describe(Description& d);

 private:
  void BindCardTypes();
  void ResetFilters() override { cacheFilterInfo.ResetFilter(); }
  void ResetSort() override { cacheFilterInfo.ResetSort(); }
  void Apply() override { confirmCallback(cacheFilterInfo); }

  Ref<ChipGroup> noneGetCharacterButton, cardTypeTabs, sortTypeTab;
  Ref<CountryChooser> country;
  Manager::PickUpGachaFilter cacheFilterInfo;
  std::vector<Manager::CardGachaType> activeCardTypeList;
  Callback<Manager::PickUpGachaFilter> confirmCallback;
};
