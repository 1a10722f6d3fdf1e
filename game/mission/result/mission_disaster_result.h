// MissionDisasterResult: the result screen of a mission. It counts up what the battle has earned; a touch shows all at
// once. The scene "Mission" opens it when its battle is over, except after a lost fight against a disaster.
#pragma once

#include "engine/callback.h"
#include "engine/component.h"
#include "mission/result/mission_outcome.h"

class CanvasGroup;
class Text;
class MissionDisasterResultSageLeagueRank;
class MissionDisasterResultUserRank;

class MissionDisasterResultDropItems : public Component {
 public:
  void SetData(const MissionOutcome& outcome);
  Task<> PlayAnimation();
  void OnCompleteAnimation();
  static void Describe(Description& d);

 private:
  Ref<Text> enText, growPointText;
  Ref<Object> itemParent;
  std::vector<Ref<CanvasGroup>> itemCanvasGroups;
};

class MissionDisasterResult : public Component {
 public:
  struct Way {
    Callback<> onCounted;  // everything is shown: now windows may follow
    Callback<> onFinish;   // the player leaves
  };
  static MissionDisasterResult& Open(Object& parent, Way way);  // for the store's last mission
  static void Describe(Description& d);

 private:
  Task<> PlayAnimation();
  void Complete();
  void OnClickTouchScreen();
  void OnClickDisasterDetailButton();
  void OnOk() { way.onFinish(); }

  Way way;
  Work playing;
  Ref<MissionDisasterResultUserRank> userRank;
  Ref<MissionDisasterResultSageLeagueRank> sageLeagueRank;
  Ref<MissionDisasterResultDropItems> dropItems;
  Ref<CanvasGroup> infoView;
  Ref<Object> touchScreen;
  Ref<Text> heading;
};
