// MissionDisasterResult: the result screen of a mission. It counts up what the battle has earned; a touch shows all at
// once. The scene "Mission" opens it when its battle is over, except after a lost fight against a disaster.
#pragma once

#include "engine/callback.h"
#include "engine/component.h"

class CanvasGroup;
class DropList;
class Image;
class LeagueGauge;
class MissionResultDetailView;
class Text;
class UserRankGauge;

class MissionDisasterResult : public Component {
 public:
  struct Way {
    std::string place;  // the picture of the field where the battle was fought
    // Shows the windows that follow the counting. The player can't leave until they have ended.
    std::function<Task<>()> afterwards;
    Callback<> onFinish;  // called when the player leaves
  };
  static MissionDisasterResult& Open(Object& parent, Way way);  // shows the last mission in the store
  static void Describe(Description& d);

 private:
  void Init();
  Task<> ShowParty(int partyNo, bool isWin);
  Task<> PlayAnimation();
  void OnClickTouchScreen() { skip.Cancel(); }
  void OnClickDisasterDetailButton();
  void OnOk() { way.onFinish(); }

  Way way;
  CancelSource skip;
  Ref<UserRankGauge> userRank;
  Ref<LeagueGauge> sageLeagueRank;
  Ref<DropList> dropItems;
  Ref<CanvasGroup> infoView;
  Ref<Image> place;
  Ref<Object> party, touchScreen;
  Ref<Text> heading;
  Ref<MissionResultDetailView> details;  // created when they are first opened
};
