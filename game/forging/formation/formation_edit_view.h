// FormationEditView: the party for a stage of the training ground, with a row for each position that the stage uses.
// It serves all modes: practice has five parties on the server, a limited stage three and a trial one on this device.
#pragma once

#include "engine/component.h"
#include "forging/formation/forging_party_info.h"
#include "resources/held_edits.h"

class ChipGroup;
class Image;
class InputField;
class MpMeter;
class Text;
class Z8Button;
class Z8Window;

namespace party {
class FigureStand;
}

namespace Forging {

class ForgingCommonHeaderView;
class MemberTile;

class FormationEditView : public Component {
 public:
  // Opens the screen before a battle. Going back leads to Home.
  void Init(const Stage& stage);
  // Opens the editor of practice parties in the party tab. It belongs to no stage.
  void InitEditor(Callback<> closed);
  void OnDisable() override;
  void OnDestroy() override;
  static void Describe(Description& d);

 private:
  bool IsEditor() const { return !info.stage.environment.IsDrawn(); }
  bool FightsComputer() const { return info.stage.npc_party_id != Stage::none; }
  void SetUp();
  void ShowFigures(const Team& team);
  void BindRows();
  Team GetTeam() const;  // the team that will fight: in the first practice a borrowed one
  void SetTutorialCardData();
  void OpenPreMissionTutorial();
  void OnTabButton(int tab);
  void Refresh();
  std::string DefaultName() const { return fmt::format("パーティ{}", saveTabId + 1); }
  void OnEditPartyName(const std::string& text);

  void CheckNeedResetPartyInfo();
  // Returns true if members no longer fit the stage, and asks the player to take them out.
  bool CheckAndShowRemoveCharacterWindow();
  void OpenCharSelect(MissionCharaPosition position, int slot);
  void OnBulkButton(int position);
  void OnAutoHenseiButton();
  void ReloadData();
  void OnSkillDetailButton();
  void OnDetailButton();

  Task<> UpdateParty() { (void)co_await SaveParty(); }
  Task<bool> SaveParty();
  void SaveEdits() const;
  Task<> Leave();
  void OnBackButton();
  void OnOkButton();
  void OpenRivals();
  Task<> Confirm();
  bool CheckParty();

  ForgingPartyInfo info;
  bool isTutorial = false;  // the first practice, with a borrowed party
  Callback<> closed;
  Ref<Z8Window> window;
  Ref<ForgingCommonHeaderView> forgingCommonHeaderView;
  Ref<Object> area, rowsArea, powerArea, meterArea, tabs, detailButton, stands, glow;
  Ref<Image> placeImage;
  std::vector<Ref<party::FigureStand>> figures;  // the leader of each position
  Ref<ChipGroup> partyTabs;
  Ref<InputField> partyNameInput;
  Ref<Text> teamTotalPowerText, okLabel;
  Ref<MpMeter> mpMeter;
  std::vector<Ref<Object>> rows;       // one for each position
  std::vector<Ref<MemberTile>> tiles;  // three for each position
  Ref<Z8Button> okButton;
  Ref<Object> lentPlate;  // tells that the party isn't the player's own
  std::vector<Ref<Object>> tutorialMembers, tutorialPositions, tutorialPower, tutorialHeader, tutorialAuto;
  int saveTabId = -1;
  Manager::HeldEdits heldEdits{*this, [this] { SaveEdits(); }};
};

}  // namespace Forging
