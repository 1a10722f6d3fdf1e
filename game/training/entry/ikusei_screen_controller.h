// IkuseiScreenController: the training tab's chain of windows, from the scenario card over the spot to the party. The
// party screen starts the run.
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
  void IkuseiScInit();  // opens the first window
  void SetUnEnabledEffect();
  void Close();
  void IkuCancelWin(Manager::ResinId nextSpot);  // offers to give up the run in progress for one at that spot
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
  void LoadFormsAndGoOn();  // what the chosen character may become
  Task<> TutorialMiniCharacterFrameIn(size_t form);
  void ShowKobetsuTutorialNotice(std::string message);
  void HideKobetsuTutorialNotice();

  Work offer;  // to give up the run in progress
  Ref<ScenarioCardSelectWindow> scenarioCardSelectWindow;
  Ref<ResinSelectWindowEx> resinSelectWindow;  // is hidden while another window is open
  Manager::ResinId firstSpot{};                // which a new spot window shows, if there is one
  Ref<PartnerCard24> partnerCard24;
  Ref<KobetsuTutorialNotice> kobetsuTutorialNotice;
  Ref<AudioSource> playScenarioAudioSource;
  LatestRequest formsRequest;
};
