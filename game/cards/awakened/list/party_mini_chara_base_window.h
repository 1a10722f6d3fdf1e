// PartyMiniCharaBaseWindow: the grid of the current model's characters with their number, the filter and the sort
// order. Views embed it by the style "awakened.list", and define what a tap does.
#pragma once

#include "cards/awakened/list/party_mini_chara_data_manager.h"
#include "engine/component.h"

class SortBar;
class Text;
class Z8Button;
class Z8Window;

namespace party {

class MiniCharaContentLoopVertical;

class PartyMiniCharaBaseWindow : public Component {
 public:
  void Init(Callback<int> tap, Callback<> back);  // tap gets the character's row id; back runs for the back button
  void Open(Callback<> opened = {});
  void Close(Callback<> closed = {});  // closes the view, calls `closed`, and destroys the view
  // Closes and destroys the view, but calls `callback` at once. Also resets the model's view mode, so don't use it for
  // a view that was opened above another list.
  void CloseView(const Callback<>& callback);

  void Refresh();                // lists the characters anew, from the top
  void RefreshInPlace();         // lists them anew without scrolling
  void RedrawCells();            // redraws the cells of the same characters
  void SetChosenRow(int rowId);  // frames this character's cell, and redraws all
  void SetCountText();
  void ShowDetails(int rowId);  // opens the character's details, as a long press on the cell does

  PartyMiniCharaDataManager& Model() const { return *dataManager; }
  Object& GetDetailsParent() const;
  Ref<Object> CellOf(int rowId) const;  // empty while the cell can't be seen
  static void Describe(Description& d);

  Callback<> onDetailsClosed;  // runs before the cells are redrawn
  Callback<> detailsTutorial;  // runs when the player leaves the details, while the guide leads to the first mission
  Callback<> onOrderChanged;   // the filter window has changed the order; runs before the list is made

 private:
  void OpenSearchWin(int tab_id);

  Ref<Z8Window> window;
  Ref<Z8Button> closeButton;
  Ref<MiniCharaContentLoopVertical> contentLoop;
  Ref<SortBar> sortBar;
  Ref<Text> contentCountText;
  Ref<Object> noCharacters, noMatches;
  std::shared_ptr<PartyMiniCharaDataManager> dataManager;
};

}  // namespace party
