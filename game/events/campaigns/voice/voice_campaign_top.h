// The voice campaign's page: the map of phases, the tasks of the selected phase, and the button that plays its voices.
#pragma once

#include "data/campaigns/campaign_info.h"
#include "events/campaigns/voice/phases.h"
#include "shell/daily_parts.h"

class Image;
class ScrollView;
class Text;

namespace VoiceCampaign {

// If no voice campaign is running, shows a dialog that leads Home, and returns true.
bool PublishCheckAndOpenError();
void OpenEndWindow();  // the dialog that leads Home

class VoiceCampaignTop : public Home::HomePage {
 public:
  Task<> Open(Callback<> onClose);  // if the page can't open, it removes itself
  static void Describe(Description& d);

 private:
  void OnClosing() override;
  Task<> LoadPictures();
  Task<> ReOpen();
  void DataUpdate();
  void UpdateView();
  void SortAndView();
  void OpenComplete();

  void OnReturnButton();
  void OnPhaseTapped(int phase);
  void DoTaskAction(const TaskContent& task);
  Task<> Collect(std::string uniqueId);
  void OpenDescription(const TaskContent& task);
  void OnVoicePlayButton();
  Task<> PlayVoice(PhonographId voiceId);

  Ref<Image> background, logo;
  Ref<Text> endDateTimeText, campaignText;
  Ref<Object> screen, goVoicePlay, endText, taskParent, completeEffect;
  Ref<ScrollView> taskList;
  Ref<class VoiceCampaignPhaseViewController> phaseController;

  Manager::CampaignInfo::Info campaign;
  bool isChallenge = false;  // whether tasks can still progress; afterwards, the player can only collect rewards
  TaskContents tasks;
  std::vector<PhaseContent> phases;
  int viewPhase = 1;
  bool isBusy = false;
  Callback<> closed;
};

// The button on Home's main screen while a voice campaign is running.
class VoiceCampaignHomeButton : public Component {
 public:
  void OnUpdate() override;  // shows the attention mark if the store says so
  void Refresh();
  void OpenAction();
  static void FollowLink(int campaignId);  // for links on other pages: opens the campaign's page, if it is running
  static void Describe(Description& d);

 private:
  Task<> ResourceLoad(int campaignId);

  Ref<Image> image;
  Ref<Object> attentionMark;
  Ref<VoiceCampaignTop> instance;
};

}  // namespace VoiceCampaign
