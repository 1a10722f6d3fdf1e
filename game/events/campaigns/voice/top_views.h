// The two lists on the voice campaign's page: the map of phases, and the tasks of the selected phase.
#pragma once

#include "engine/asset.h"
#include "engine/component.h"
#include "engine/motion/tween.h"
#include "events/campaigns/voice/phases.h"

class Image;
class ScrollView;
class Sprite;
class Text;

namespace VoiceCampaign {

class VoiceCampaignPhaseViewController : public Component {
 public:
  void Init(Callback<int> onPhaseTapped);
  // isChallenge: whether tasks can still progress.
  void Show(const std::vector<PhaseContent>& phases, int selected, bool isChallenge);
  Task<> LateScroll(int phase);  // scrolls to the phase of this number, from 1, when the layout is ready
  void OnLateUpdate() override;
  static void Describe(Description& d);

 private:
  struct ImageFader {
    void SetIsView(bool isShown);
    Ref<Image> image;
    bool isView = false;
    Tween animation;
  };

  Ref<ScrollView> scroll;
  Ref<Object> content;
  Ref<Image> upArrowImage, downArrowImage;
  ImageFader up, down;
  std::vector<Ref<class VoiceCampaignPhaseView>> squares;
  Callback<int> tapped;
};

class VoiceCampaignTaskView : public Component {
 public:
  // action: what the task's button does, which depends on its progress. describe: shows the task's description.
  void SetView(const TaskContent& task, bool isChallenge, Callback<> action, Callback<> describe);
  static void Describe(Description& d);

 private:
  void TaskFunction() { action(); }
  void TaskDescription() { describe(); }

  Ref<Image> background, bar;
  Ref<Text> title, progressText;
  Ref<Object> GoPlayVoiceButton, GoTaskButton, ReceiveButton, GoButtonGrayOut, completeMark, grayOut, rewardItemParent;
  Asset<Sprite> completeBackground, completeBar;
  Callback<> action, describe;
};

}  // namespace VoiceCampaign
