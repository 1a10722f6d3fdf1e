// Choosing the cards whose rate a draw raises.
#pragma once

#include "figures/filters/filter_window.h"
#include "framework/lists/content_loop_vertical.h"
#include "framework/windows/passing_window.h"
#include "gacha/choice/choices.h"
#include "gacha/gacha_widgets.h"

class CountryChooser;

class PickUpGachaCardContent : public LoopContentBase<Manager::CardId> {
 public:
  void Init(const FuncList& funcList) override;  // a tap, a long press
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
  // Keeps the cards in the middle when there are too few for a line. It comes before Init.
  void CentreFew(size_t count) { horizontalContentCount = std::clamp(int(count), 1, horizontalContentCount); }

  std::optional<Manager::OrderedChoice<Manager::CardId>> choice;  // none in a list that only shows cards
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

// Shows the chosen cards, or asks whether to send them.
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

// Edits a copy of the filter.
class PickUpGachaFilterWindow : public FilterWindow {
 public:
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
