// The voice campaign's page: a map of phases, the tasks of the chosen one, and the way to its voices.
#pragma once

#include "data/campaigns/campaign_info.h"
#include "events/campaigns/voice/phases.h"
#include "shell/daily_parts.h"

class Image;
class ScrollView;
class Text;

namespace VoiceCampaign {

// True: no voice campaign is open, and a dialog that leads Home says so.
bool PublishCheckAndOpenError();
void OpenEndWindow();

class VoiceCampaignTop : public Home::HomePage {
 public:
  Task<> Open(Callback<> onClose);  // a page that can't open removes itself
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
  bool isChallenge = false;  // afterwards only rewards can be collected
  TaskContents tasks;
  std::vector<PhaseContent> phases;
  int viewPhase = 1;
  bool isBusy = false;
  Callback<> closed;
};

// On Home's main screen while a campaign is open.
class VoiceCampaignHomeButton : public Component {
 public:
  void OnUpdate() override;  // shows the mark as the store has it now
  void Refresh();
  void OpenAction();
  static void FollowLink(int campaignId);  // of a banner or a campaign page
  static void Describe(Description& d);

 private:
  Task<> ResourceLoad(int campaignId);

  Ref<Image> image;
  Ref<Object> attentionMark;
  Ref<VoiceCampaignTop> instance;
};

}  // namespace VoiceCampaign
