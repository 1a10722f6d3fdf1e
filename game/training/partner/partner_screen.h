// What the partner screen's two forms have in common, and the form for the party tab.
#pragma once

#include "training/partner/partner_card24.h"

class CommonWebViewButton;
class PartnerCard24Party;
class PartnerCard24PartySelect;
class PartnerCard24ViewTabTypeController;
class Text;
class Z8Button;
class Z8Window;
namespace SageBookMissionCharacter {
class SageBookWindow;
}

class PartnerCard24Screen : public Component {
 public:
  virtual void PrefabInit(PartnerCard24Data& data);
  virtual void Open(Callback<> action);
  void Close(std::function<void()> closeComplete);

  static void Describe(Description& d);

 protected:
  virtual void ViewUpdate();

  PartnerCard24Data* Data = nullptr;  // belongs to PartnerCard24, which outlives this screen
  Ref<PartnerCard24Party> Party;
  Ref<PartnerCard24ViewTabTypeController> viewTabTypeController;

 private:
  void OpenSkillDetailWindow();
  void OpenSageBook();

  Ref<Z8Window> window;
  Ref<PartnerCard24PartySelect> partySelect;
  Ref<Object> eventEffective;  // shows the party's bonus in the current event
  Ref<Text> totalText;
  Ref<CommonWebViewButton> webViewButton;
  Ref<SageBookMissionCharacter::SageBookWindow> sageBook;
};

class PartnerCard24ScreenParty : public PartnerCard24Screen {
 public:
  static void Describe(Description& d);

 private:
  void ViewUpdate() override;
  void ClearParty();
  void CloseFunction() { Data->Close(); }

  Ref<Z8Button> clearPartnerButton;
};
