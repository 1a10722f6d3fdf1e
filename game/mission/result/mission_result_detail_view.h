// MissionResultDetailView: how a mission was decided: both sides and their totals, then page by page what has changed
// the parameters of each fighter.
#pragma once

#include "data/mission/my_mini.h"
#include "engine/callback.h"
#include "engine/component.h"
#include "mission/result/battle_details.h"
#include "mission/result/mission_outcome.h"

class ChipGroup;
class Text;
class Z8Window;

class MissionResultLine : public Component {
 public:
  void Init(const std::string& text, const std::string& numbers);
  static void Describe(Description& d);

 private:
  Ref<Text> numbers;
};

// An item of the explanation: a heading, parameters before and after it, and lines of text.
class MissionResultBox : public Component {
 public:
  void Init(std::string_view heading, bool isRival);
  void ShowParameters(const MissionDetails::Change& change);
  void AddLine(const std::string& text, const std::string& numbers = "");  // adds a line below the others
  static void Describe(Description& d);

 private:
  Ref<Text> headingText;
  Ref<Object> parameters, lines, rivalMark;
  std::vector<Ref<Text>> values;
};

class MissionResultDetailView : public Component {
 public:
  void Init(Callback<> onReturn);  // shows the last mission in the store
  void Open();                     // opens with the tab that was shown last
  static void Describe(Description& d);

 private:
  enum Page { Summary, All, Sky, Land, Marine };

  void ShowPage(int page);
  void ShowSummary();
  void ShowMembers(int party, size_t position);
  void ShowStage();
  void ShowFighter(const MissionDetails::Place& place);
  void ShowSkill(const MissionDetails::Place& place);
  void ShowItems();
  void ShowBattles();
  // isChoosy: the effect doesn't work on everybody, so its targets are named.
  void AddEffect(MissionResultBox& box, const MissionDetails::EffectChange& effect, bool isChoosy) const;
  void AddTargets(MissionResultBox& box, const MissionDetails::EffectChange& effect) const;
  void AddPower(MissionResultBox& box, const MissionDetails::EffectChange& effect, int party) const;
  std::string NameOf(const MissionDetails::Place& place) const;
  const Manager::MyMiniInfo& MemberAt(const MissionDetails::Place& place) const;
  MissionResultBox& AddBox(std::string_view heading, bool isRival = false);
  void Close();

  Callback<> onReturn;
  MissionOutcome outcome;
  MissionDetails::Details details;
  std::map<MissionDetails::Place, Manager::MyMiniInfo> members;
  int shownPage = -1;

  Ref<Z8Window> window;
  Ref<ChipGroup> tabs;
  Ref<Object> list;
};
