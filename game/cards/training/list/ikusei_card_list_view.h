// IkuseiCardListView: the grid of the player's training cards with its filter and sort controls. The host chooses the
// model's view and says what a tap means. Its template is of the style "card.list" (see ikusei_card_list_view.ui).
#pragma once

#include "cards/training/model/ikusei_card_info.h"
#include "engine/component.h"

class SortBar;
class Text;
class Z8Button;
class Z8Window;

namespace party {

class IkuseiCardContentLoopVertical;

class IkuseiCardListView : public Component {
 public:
  using CardAction = std::function<void(IkuseiCardInfo)>;

  // doCloseCallbackWithoutCloseWin: the back button only runs closeCallback.
  void Init(CardAction cardClick, CardAction longClickCard, Callback<> closeCallback, bool showCharacterCountText,
            Callback<> redrawSortCallback = {}, bool doCloseCallbackWithoutCloseWin = false);
  void Open(Callback<> callback = {});
  void Close(Callback<> callback, bool isDestroy);  // closeCallback runs at once, callback when it is closed
  void RedrawContentLoop(bool needRefresh);         // needRefresh: lists the cards anew, from the top
  void RefreshInPlace();                            // lists them anew where the player has scrolled to
  void RemoveListenerCloseButton();
  Z8Button& BackButton() const;
  IkuseiCardContentLoopVertical& GetLoopVertical() const;

  static void OpenScenarioBanCardWin(const std::string& name);
  static void OpenCancelScenarioExitWin();
  static void Describe(Description& d);

 private:
  void RedrawHeader();
  void OpenRefineAndSortWindow(int tab);
  void CheckShowCardsMessage();

  Ref<Z8Window> window;
  Ref<Z8Button> backButton;
  Ref<IkuseiCardContentLoopVertical> cardContentLoopVertical;
  Ref<SortBar> sortBar;
  Ref<Object> noHaveCharaTextObj, noRefinedCharaTextObj;
  Ref<Text> characterCountText;
  std::vector<CardAction> cardButtonAction;
  Callback<> closeCallback, redrawSortCallback;
  bool showCharacterCountText = false;
};

// Where a dialog of these screens goes: in Home above its bars, elsewhere below the opener.
Object& WindowLayer(Object& opener);

// Opens the details of an owned card, or of the friend's card in the friend slot.
void ShowShosai(int rowId, Callback<> updateCallback);

}  // namespace party
