// CaulisEventCharacterSelectView: the editor of the party that enters the ordeal rooms. It saves when it is left.
#pragma once

#include "caulis/party/party_picker.h"
#include "data/caulis/caulis_ids.h"

class AudioSource;
class RichTextDropdownExtension;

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

  Ref<CaulisPartyPicker> picker;
  Ref<CaulisEventPartyAuto> autoWindow;
  Ref<RichTextDropdownExtension> displayChangeDropDown;
  Ref<Object> area;
  Ref<Text> totalPowerText, hpText, powerText;
  Ref<AudioSource> voice;
};

}  // namespace Home
