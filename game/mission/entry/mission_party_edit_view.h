// MiniCharaMissionPartyEditView: the party screen before a mission. It also shows what the stage favours, lets the
// player take three items, and leads on: against a disaster to the confirmation, else to the choice of a rival.
#pragma once

#include "cards/awakened/editor/mini_chara_party_edit_common_process.h"
#include "cards/items/item_select_set.h"

class PartyEditMissionTutorialController;
class StageBuffMarkView;

namespace party {

class MiniCharaMissionPartyEditView : public Component {
 public:
  static void Open(Object& parent);  // for the mission in the store's MissionStartInfo
  static void Describe(Description& d);

 private:
  void Init();
  void ShowStage();
  void Guide();
  void RefreshPlayButton();
  void OnPlayButton();
  void OnHintWindowButton();

  Ref<MiniCharaPartyEditCommonProcess> common;
  Ref<Image> playButton, nameBack;
  Ref<Text> titleText, playText, butaiNameText, stageName;
  Ref<Object> vacancyNote;
  std::vector<Ref<StageBuffMarkView>> stageBuffMarks;
  Ref<ItemSelectSet> itemSelectSet;
  Ref<PartyEditMissionTutorialController> tutorialController;
  ItemSelectSetData::ItemIds useItemIds{};
};

}  // namespace party
