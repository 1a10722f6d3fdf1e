// SelectGrowItemWindow: selects the cards and items that a card consumes to grow, and previews their effect and cost.
#pragma once

#include "cards/training/model/ikusei_card_info.h"
#include "engine/component.h"

class Image;
class Text;
class Z8Button;
class Z8TabButton;

namespace party {

class CardGrowItemListView;
class IkuseiCardContent;
class IkuseiCardListView;
class PartnerKyokaCheckWin;

class SelectGrowItemWindow : public Component {
 public:
  void Init(Callback<> closeCallback);  // closeCallback runs when the player leaves the window
  void Open(Callback<> callback);       // callback runs when the window is open
  void OpenGrowTutorial();
  static void Describe(Description& d);

 private:
  void StartGuidedTutorial();
  void RedrawAllInfo(bool needRefresh);
  void RedrawPreview();
  void ChangeSelection(const std::function<void()>& change);
  void OpenTab(int tab);
  void LongCardClick(IkuseiCardInfo cardInfo);
  void ClearSelectCard();
  void OpenGrowListWindow();
  void GrowCard();
  Task<> GrowCharacter(bool great_success);

  Ref<IkuseiCardListView> cardAllView;
  Ref<CardGrowItemListView> growItemListView;
  Ref<IkuseiCardContent> targetCard;
  Ref<Object> selectCardUi, growButtonNewMark;
  Ref<Text> growLvText, limitBreakText, limitProbText, needEnText, expText, selectedCount;
  Ref<Image> expBar;
  std::vector<Ref<Z8TabButton>> growItemTabs;  // these three lists are indexed by GrowItemTab
  std::vector<Ref<Object>> growItemsContents;
  std::vector<Ref<Text>> growCountTexts;
  std::vector<Ref<Object>> tutorialTransforms;
  Ref<Z8Button> growButton;
  Ref<PartnerKyokaCheckWin> checkWin;
};

}  // namespace party
