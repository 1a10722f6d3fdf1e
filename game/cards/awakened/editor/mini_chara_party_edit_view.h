// MiniCharaPartyEditView: the party tab's editor of disaster parties, which can also name and clear them.
#pragma once

#include "cards/awakened/editor/mini_chara_party_edit_common_process.h"

class InputField;

namespace party {

class MiniCharaPartyEditView : public Component {
 public:
  void Init(Callback<> callback);  // callback: the player has left the editor
  void Open();
  void Clear();
  static void Describe(Description& d);

 private:
  std::string DefaultName() const;
  void ShowParty();
  void OnEditPartyName(const std::string& text);
  void OpenMiniPartyKobetuTutorial();

  Ref<MiniCharaPartyEditCommonProcess> common;
  Ref<Image> clearButtonImage;
  Ref<InputField> partyNameInput;
  // What the guide points at: the leader, then the positions; rank, sums.
  std::vector<Ref<Object>> TutorialPass1Transf, TutorialPass2Transf;
};

}  // namespace party
