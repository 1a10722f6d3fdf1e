// PartyMiniCharaBaseWindow: the grid of the current model's characters with its count, filter and order. Views embed it
// by the style "awakened.list", and say what a tap means.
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
  void Init(Callback<int> tap, Callback<> back);
  void Open(Callback<> opened = {});
  void Close(Callback<> closed = {});  // and then destroys the view
  void CloseView(
      const Callback<>& callback);  // the same, for a view that no other list lies under; callback runs at once

  void Refresh();                // lists the characters anew, from the top
  void RefreshInPlace();         // the same, where the player has scrolled to
  void RedrawCells();            // the rows stay
  void SetChosenRow(int rowId);  // frames its cell, and redraws all
  void SetCountText();
  void ShowDetails(int rowId);  // as holding a cell does

  PartyMiniCharaDataManager& Model() const { return *dataManager; }
  Object& GetDetailsParent() const;
  Ref<Object> CellOf(int rowId) const;  // empty while it can't be seen
  static void Describe(Description& d);

  Callback<> onDetailsClosed;  // before the cells are redrawn
  Callback<> detailsTutorial;  // follows what the guide says in the details
  Callback<> onOrderChanged;   // by the filter window, before the list is made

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
