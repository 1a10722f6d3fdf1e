// CaulisEventKeyExchangePresenter: exchanges the keys that fit all dungeons for the event's own keys. The player
// chooses a number, confirms it and sees the result.
#pragma once

#include "story/talk/presenter.h"
#include "util/ids.h"

class Canvas;
class Image;
class PresentItem;
class Text;
class Z8Window;

namespace Home {

class CaulisEventKeyExchangePresenter : public CaulisEventPresenterBase {
 public:
  void Initialize() override;

  void OnPlusMinusButton(int delta);
  void OnCountResetButton();
  void OnHelpButton();
  void OnOpenConfirm();
  void OpenSelectView();
  void ConnectCaulisKeyExchangeApi();
  void CloseKeyExchangeView();
  static void Describe(Description& d);

 private:
  enum Panel { Select, Confirm, Complete };
  void Show(Panel panel);
  void SetTexts();
  void UpdateKeyCounts();
  void OnExchanged(int commonBefore, int eventBefore);
  int Gain(int count) const;
  // Whether the player would stay below the limit; the confirmation still accepts a number that reaches it exactly.
  bool HasRoomFor(int count) const;

  Ref<Canvas> _canvas;
  std::vector<Ref<Z8Window>> panels;
  std::vector<Ref<PresentItem>> commonKeys, eventKeys;  // the keys' icons on the first two panels
  Ref<Text> _changeItemNameText, _windowInfoText, _useKeyCountText, _changeConfirmText, _cautionaryStatementText;
  std::vector<Ref<Text>> commonNames, eventNames, commonBefore, commonAfter, eventBefore, eventAfter;
  std::vector<Ref<Text>> expiries;
  Ref<Image> plus, minus, hundredPlus, reset;

  Manager::ItemID eventKey{};
  int selectCount = 1;
  Panel shown = Select;
  bool isClosing = false;
};

}  // namespace Home
