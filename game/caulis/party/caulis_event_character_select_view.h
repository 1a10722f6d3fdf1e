// CaulisEventCharacterSelectView: the editor of the party that enters the ordeal rooms. It saves when it is left.
#pragma once

#include "caulis/party/party_picker.h"
#include "data/caulis/caulis_ids.h"

class AudioSource;
class Dropdown;

namespace Home {

class CaulisEventPartyAuto;

class CaulisEventCharacterSelectView : public Component {
 public:
  void Open(Manager::ContinuousBattlePartyPos selectPos, Callback<> closeCallback = {});  // closeCallback: it is saved
  void OpenAuto();
  static void Describe(Description& d);

 private:
  void OnAutoSelect();
  void BindDisplayChoice();
  void SelectVoicePlay(int rowId);
  void RedrawPartyParam();
  void Close();

  Ref<CaulisPartyPicker> picker;
  Ref<CaulisEventPartyAuto> autoWindow;
  Ref<Dropdown> displayChangeDropDown;
  Ref<Text> totalPowerText, hpText, powerText;
  Ref<AudioSource> voice;
  Callback<> closeCallback;
};

}  // namespace Home
