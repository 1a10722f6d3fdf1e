// PartyEditMissionTutorialController: what the guide says on the party screen before a player's first mission. Between
// its parts the hint, the choice of the leader and the details of a character have lines of their own.
#pragma once

#include "engine/component.h"

class PartyEditMissionTutorialController : public Component {
 public:
  void OpenPreMissionTutorial();
  void EndHintTutorial();             // call it when the player has read the hint; asks them to choose a leader
  void AddPreMissionFinalTutorial();  // call it when the player has filled the leader's slot
  void OpenDisasterTutorial();        // a short one, since a disaster doesn't stay for long
  static void Describe(Description& d);

 private:
  void NextMissionTutorial();

  std::vector<Ref<Object>> missionTutorialPass1, missionTutorialPass2, missionTutorialPass3,
      missionTutorialPass4;  // the hint; the positions; the leader; the whole party
  std::vector<Ref<Object>> missionTutorialFinalPass1, missionTutorialFinalPass2,
      missionTutorialFinalPass3;  // the party's rank; the items; the way on
};
