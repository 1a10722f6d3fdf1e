// CaulisEventCharacterSelectView: the editor of the party that enters the ordeal rooms. It saves when it is left.
#pragma once

#include "caulis/party/party_picker.h"
#include "data/caulis/caulis_ids.h"
#include "resources/held_edits.h"

class AudioSource;
class RichTextDropdownExtension;

namespace Home {

class CaulisEventPartyAuto;

class CaulisEventCharacterSelectView : public Component {
 public:
  void Open(Manager::ContinuousBattlePartyPos selectPos, Callback<> closeCallback = {});  // closeCallback: it is saved
  void OpenAuto();
  void OnDisable() override;
  static void Describe(Description& d);

 private:
  void OnAutoSelect();
  void BindDisplayChoice();
  void SelectVoicePlay(int rowId);
  void RedrawPartyParam();
  void Close();
  void Save(Callback<> then);

  Ref<CaulisPartyPicker> picker;
  Ref<CaulisEventPartyAuto> autoWindow;
  Ref<RichTextDropdownExtension> displayChangeDropDown;
  Ref<Object> area;
  Ref<Text> totalPowerText, hpText, powerText;
  Ref<AudioSource> voice;
  Callback<> closeCallback;
  std::vector<int> offered;  // to the server: it has this party, or has refused it
  Manager::HeldEdits heldEdits{*this, [this] { Save({}); }};
};

}  // namespace Home
