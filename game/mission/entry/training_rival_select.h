// Where the player chooses whom to fight in a mission, looks at the rival's party, and begins the battle. Before the
// first mission a guide leads through all of it.
#pragma once

#include "cards/items/item_select_set_data.h"
#include "data/mission/mission_select_info.h"
#include "engine/callback.h"
#include "engine/component.h"

class GridLayout;
class Image;
class MpMeter;
class Text;
class Toggle;
class Z8Button;
class Z8Window;

namespace party {
class FigureStand;
class PartyMiniBanner;
}  // namespace party

using Manager::HomeData::MissionSelectInfo;

// One side's name, strength and leader.
class MissionTeamView : public Component {
 public:
  void ShowOwn(int partyNo);
  void ShowRival(const MissionSelectInfo::MissionRivalInfo& rival);
  static void Describe(Description& d);

 private:
  void Show(const std::string& name, Manager::ShougouId title, int total, const Manager::MyMiniInfo& leaderInfo);

  Ref<party::FigureStand> leader;
  Ref<Text> nameText, rankText, totalText;
  Ref<Image> back, plate, titleImage, rankImage, medalImage;
};

// A row of the list. Rivals are known by the number that the server gives them (rival_num), which `tap` gets.
class RivalController : public Component {
 public:
  // partyClosed: called when the player has looked at the rival's party, as the guide has asked.
  void SetRival(const MissionSelectInfo::MissionRivalInfo& rival, Callback<int> tap, Callback<> partyClosed);
  // true: the player can choose this rival even while the guide leads them to their first mission.
  void SetTutorialClickFlag(bool value) { tutorialClickFlag = value; }
  static void Describe(Description& d);

 private:
  void OnRivalButton();
  void OnLongRivalButton();

  int rivalNum = 0;
  Callback<int> tap;
  Callback<> tutorialCallback;
  bool tutorialClickFlag = false;  // the guide has chosen this rival for the player
};

class TrainingRivalSelectController : public Component {
 public:
  void SetTrainingRivalSelect(int party, const ItemSelectSetData::ItemIds& items);
  static void Describe(Description& d);

 private:
  Task<> LoadAndOpen();
  void ShowRivals();
  void OnRefresh();
  Task<> Refresh();
  void OpenConfirmWindow(int rival_num);
  void OnBackButton();

  void AddPreMissionTutorial();   // explains the list, and asks the player to look at the last rival
  void AddPreMissionTutorial2();  // then asks the player to choose the first rival

  int party = 1;
  ItemSelectSetData::ItemIds items{};
  Ref<Z8Window> z8Window;
  Ref<MpMeter> mpMeter;
  Ref<Text> teamRankText, allAttackText;
  Ref<Image> teamRankIconImage, countryImage;
  Ref<Object> list, refreshIcon;
  Ref<Z8Button> updateRivalButton;
  std::vector<Ref<Object>> TutorialPass1;  // the guide points at the player's own rank
};

class TrainingStartConfirmWindow : public Component {
 public:
  void Init(int party, int rival_num, const ItemSelectSetData::ItemIds& items);
  static void Describe(Description& d);

 private:
  void OnOKButton();
  Task<> Start();
  void OnCancel();
  void OnLongRivalTap();
  void AddPreMissionTutorial();

  int party = 1, rivalNum = 0;
  ItemSelectSetData::ItemIds items{};
  Ref<Z8Window> z8Window;
  Ref<MissionTeamView> own, rival;
  Ref<Image> countryImage;
  Ref<Text> stageText;
  Ref<MpMeter> mpMeter;
  Ref<Toggle> superKakuseiModeToggle;      // for developers
  std::vector<Ref<Object>> TutorialPass1;  // the guide points at the start button
};

namespace party {

class MiniRivalPartyWin : public Component {  // all ten members of a rival's party
 public:
  void Init(int rival_num, Callback<> tutorialCallback = {});  // tutorialCallback: called as the window closes
  static void Describe(Description& d);

 private:
  void AddPreMissionTutorial();
  void Close();

  Callback<> tutorialCallback;
  Ref<Z8Window> z8Window;
  Ref<Text> userName, totalText, teamRankText;
  Ref<Image> teamRankImage;
  Ref<FigureStand> leader;
  std::vector<Ref<PartyMiniBanner>> members;
  std::vector<Ref<Text>> paramsText;
  // The guide points at the party, and at the button that closes the window.
  std::vector<Ref<Object>> TutorialPass1, TutorialPass2;
};

}  // namespace party
