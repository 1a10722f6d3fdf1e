// IkuseiCardListView: the grid of the player's training cards with its filter and sort controls. The screen that holds
// it chooses the model's view and defines what a tap does. Its template has the style "card.list" (see
// ikusei_card_list_view.ui).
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

  // redrawSortCallback runs when the player has changed the filter or the order. doCloseCallbackWithoutCloseWin: the
  // back button runs closeCallback, but doesn't close the window.
  void Init(CardAction cardClick, CardAction longClickCard, Callback<> closeCallback, bool showCharacterCountText,
            Callback<> redrawSortCallback = {}, bool doCloseCallbackWithoutCloseWin = false);
  void Open(Callback<> callback = {});
  // Runs the closeCallback of Init at once, and `callback` when the window is closed.
  void Close(Callback<> callback, bool isDestroy);
  void RedrawContentLoop(bool needRefresh);  // needRefresh: lists the cards anew, from the top
  void RefreshInPlace();                     // lists the cards anew without scrolling
  void RemoveListenerCloseButton();          // the back button then does nothing, until the caller adds an action
  Z8Button& BackButton() const;
  IkuseiCardContentLoopVertical& GetLoopVertical() const;

  static void OpenScenarioBanCardWin(const std::string& name);  // says that the card `name` can't be the scenario card
  static void OpenCancelScenarioExitWin();                      // says that the scenario card can't be removed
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

// The parent for dialogs of these screens: in Home above its bars, elsewhere below `opener`.
Object& WindowLayer(Object& opener);

// Opens the details of an owned card, or of the friend's card that fills the friend slot.
void ShowShosai(int rowId, Callback<> updateCallback);

}  // namespace party
