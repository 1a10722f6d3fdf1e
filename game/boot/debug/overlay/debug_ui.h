// Z8::DebugUI: the developers' overlay above every scene, and its panels. A panel reads the current settings when it
// appears and stores the edited ones when it is hidden.
#pragma once

#include "data/battle/forging_switches.h"
#include "engine/component.h"

class CanvasGroup;
class InputField;
class Text;
class Toggle;

namespace Z8 {

class DebugUI : public Component {
 public:
  // Creates the overlay, or removes an existing one; returns true if it has created one.
  static bool CreateDebugUI(Object& parent);

  Ref<CanvasGroup> debugUIButton_canvasGroup;  // of the button that shows and hides the panels

  void OnStart() override { Fold(); }
  void Fold() { rootObj->SetActive(false); }
  static void Describe(Description& d);

 private:
  void OnClick_Disp();

  Ref<Object> rootObj;  // everything except the button that shows and hides it
};

class DebugUIController : public Component {
 public:
  void ActiveDraw(std::string_view index);  // shows the panels whose names contain `index`, and hides the others

  void OnCreate() override;
  static void Describe(Description& d);

 private:
  void OnClick_Select(std::string indexName) { ActiveDraw(indexName); }

  Ref<Object> DrawRoot;  // its children are the panels
};

// ---- damage: replaces what the server computes for battles in the training ground

class DamagePanel : public Component {
 public:
  void OnEnable() override;
  void OnDisable() override;
  static void Describe(Description& d);

 private:
  virtual DamageOverrides& Param() = 0;
  void OnClick_Reset();

  std::array<Ref<InputField>, DamageOverrides::names.size()> inputs;
};

template <size_t mode>  // the index in damageOverrides
struct DamagePanelOf : DamagePanel {
  static constexpr DamageOverrides& param = damageOverrides[mode];
  DamageOverrides& Param() override { return param; }
};

struct DebugUI_00_forging_training : DamagePanelOf<0> {};
struct DebugUI_01_forging_trial : DamagePanelOf<1> {
  void OnClick_Start();  // fights the first trial at once
  static void Describe(Description& d);
};
struct DebugUI_03_forging_limit : DamagePanelOf<2> {};

// ---- filming mode: battles show all their cut-ins, and the overlay's button becomes invisible

class DebugUI_02_forging_shootin_mode : public Component {
 public:
  void OnEnable() override;
  void OnDisable() override { isFilming = shootinMode; }
  static void Describe(Description& d);

 private:
  void OnMode(bool isOn);

  bool shootinMode = isFilming;
  Ref<Toggle> shootin_toggle;
};

// ---- the rival teams that the limited stage of the training ground has offered last

class DebugUI_04_forging_limit_view_status : public Component {
 public:
  void OnEnable() override { OnClickTab(0); }
  static void Describe(Description& d);

 private:
  void OnClickTab(int index);

  Ref<Text> self_ave_base_text, rival_title, rival_ave_base_text;
  std::vector<Ref<Text>> rivalInfoObjects;  // one line for each team member
};

// ---- the limited stage of the training ground

class DebugUI_05_forging_limit_stage : public Component {
 public:
  static constexpr std::optional<StageOverrides>& param = stageOverrides;  // has a value while the toggle is on

  void OnEnable() override;
  void OnDisable() override;
  static void Describe(Description& d);

 private:
  void onToggle_SetStage(bool isOn);
  void OnClick_Reset();

  Ref<Toggle> debugSetStageToggle;
  std::array<Ref<InputField>, StageOverrides::names.size()> inputs;
};

// ---- a mission's battle, made from typed ids and started at any of its phases

class DebugUI_06_mission : public Component {
 public:
  static void Describe(Description& d);

 private:
  void OnEnable() override;
  void OnEarlierEditor(bool isOn);  // switches to the former party editor, party::MiniPartyMissionWin
  void OnClick_Start(int timing);   // a Mission::StartTiming

  Ref<Toggle> disaster, earlierEditor;   // disaster: the party fights one instead of a rival's party
  std::vector<Ref<InputField>> members;  // in the order of their places in the party
  // skills: the places of the members who use their skills, as digits: "147". 0 is the leader.
  // startForm, endForm: the disaster's forms at the start and the end of the battle.
  Ref<InputField> rivalLeader, skills, disasterModel, startForm, endForm;
};

}  // namespace Z8
