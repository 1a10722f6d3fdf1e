// Where the player chooses whom to fight in a mission, looks at the rival's party, and begins the battle.
#pragma once

#include "cards/items/item_select_set_data.h"
#include "data/mission/mission_select_info.h"
#include "engine/callback.h"
#include "engine/component.h"

class Image;
class MpMeter;
class Text;
class Z8Window;

namespace party {
class PartyMiniBanner;
}

using Manager::HomeData::MissionSelectInfo;

// One side's name, strength and leader.
class MissionTeamView : public Component {
 public:
  void Show(const std::string& name, int total, const Manager::MyMiniInfo& leader);
  static void Describe(Description& d);

 private:
  Ref<party::PartyMiniBanner> leader;
  Ref<Text> nameText, rankText, totalText;
  Ref<Image> rankImage;
};

class RivalController : public Component {  // a row of the list
 public:
  void SetRival(const MissionSelectInfo::MissionRivalInfo& rival, Callback<int> tap);
  static void Describe(Description& d);

 private:
  void OnRivalButton() { tap(rivalNum); }
  void OnLongRivalButton();

  int rivalNum = 0;
  Callback<int> tap;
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

  int party = 1;
  ItemSelectSetData::ItemIds items{};
  Ref<Z8Window> z8Window;
  Ref<MissionTeamView> own;
  Ref<Object> list;
};

class TrainingStartConfirmWindow : public Component {
 public:
  void Init(int party, int rival_num, const ItemSelectSetData::ItemIds& items);
  static void Describe(Description& d);

 private:
  void OnOKButton();
  Task<> Start();
  void OnCancel();

  int party = 1, rivalNum = 0;
  ItemSelectSetData::ItemIds items{};
  Ref<Z8Window> z8Window;
  Ref<MissionTeamView> own, rival;
  Ref<MpMeter> mpMeter;
};

namespace party {

class MiniRivalPartyWin : public Component {  // all ten of a rival's party
 public:
  void Init(int rival_num);
  static void Describe(Description& d);

 private:
  void Close();

  Ref<Z8Window> z8Window;
  Ref<Text> userName, totalText;
  std::vector<Ref<PartyMiniBanner>> members;
  std::vector<Ref<Text>> paramsText;
};

}  // namespace party
