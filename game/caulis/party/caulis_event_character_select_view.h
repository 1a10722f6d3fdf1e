// CaulisEventCharacterSelectView: the screen on which the player forms the party for the ordeal rooms. The party is
// saved when the screen closes.
#pragma once

#include "caulis/party/party_picker.h"
#include "data/caulis/caulis_ids.h"

class AudioSource;
class RichTextDropdownExtension;

namespace Home {

class CaulisEventPartyAuto;

class CaulisEventCharacterSelectView : public Component {
 public:
  // closeCallback runs when the party has been saved.
  void Open(Manager::ContinuousBattlePartyPos selectPos, Callback<> closeCallback = {});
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
