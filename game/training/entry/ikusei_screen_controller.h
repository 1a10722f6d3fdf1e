// IkuseiScreenController: the training tab's chain of windows: the scenario card, the spot, the party. The last one
// starts the run.
#pragma once

#include "data/training/training_ids.h"
#include "util/singleton_component.h"

class AudioSource;
class KobetsuTutorialNotice;
class PartnerCard24;
class ResinSelectWindowEx;
class ScenarioCardSelectWindow;

class IkuseiScreenController : public SingletonComponent<IkuseiScreenController> {
 public:
  void IkuseiScInit();        // opens the first window
  void SetUnEnabledEffect();  // call it before another window opens above the spots
  void Close();
  void IkuCancelWin(Manager::ResinId nextSpot);  // offers to give up the run in progress, and to start one at that spot
  void OpenPartnerKobetsuTutorial();

  Ref<Object> win_parent;

  static void Describe(Description& d);

 private:
  void OpenScenarioCardView(Callback<> openCallback);
  void CloseScenarioCardView();
  void OpenResinView();
  void LeaveResinView();
  void CloseResinView();
  void OpenPartnerWindow(Manager::ResinId resinId, Manager::TrainingTutorialGoalId goalId);
  Task<> OfferToStop(Manager::ResinId nextSpot);
  void StartOver(Manager::ResinId nextSpot);
  void PlayScenarioSelectVoice();
  void PlayResinSelectVoice();

  // ---- entry_tutorials.cpp
  void CheckScenarioCardSelectTutorial();
  void CheckResinSelectTutorial();
  void CheckPartySelectTutorial();
  void OpenScenarioCardTutorial();
  void OpenResinTutorial();
  void OpenPartnerCardTutorial();
  void OpenScenarioCardKobetsuTutorial();
  void OpenResinKobetsuTutorial();
  void LoadFormsAndGoOn();  // loads the forms as which the chosen character may awaken, and goes on
  Task<> TutorialMiniCharacterFrameIn(size_t form);
  void ShowKobetsuTutorialNotice(std::string message);
  void HideKobetsuTutorialNotice();

  Work offer;  // the offer to give up the run in progress
  Ref<ScenarioCardSelectWindow> scenarioCardSelectWindow;
  Ref<ResinSelectWindowEx> resinSelectWindow;  // hidden while another window is open
  Manager::ResinId firstSpot{};                // the spot that a new spot window shows first, if there is one
  Ref<PartnerCard24> partnerCard24;
  Ref<KobetsuTutorialNotice> kobetsuTutorialNotice;
  Ref<AudioSource> playScenarioAudioSource;
  LatestRequest formsRequest;
};
