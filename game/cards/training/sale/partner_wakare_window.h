// PartnerWakareWindow: the screen on which the player sells training cards for their countries' sugar.
#pragma once

#include "cards/training/model/ikusei_card_info.h"
#include "engine/component.h"

class Z8Button;

namespace party {

class IkuseiCardListView;
class SugarPanel;

class PartnerWakareWindow : public Component {
 public:
  void Init(Callback<> closeCallback);
  void Open();
  static void Describe(Description& d);

 private:
  void CardClick(IkuseiCardInfo info);
  void LongCardClick(IkuseiCardInfo info);
  void ClearSelect();
  void OpenWakareCheckWin();
  void OpenWakareTutorial();
  void RedrawView();

  Ref<IkuseiCardListView> cardAllView;
  Ref<SugarPanel> sugar;
  Ref<Z8Button> wakareButton;
};

}  // namespace party
