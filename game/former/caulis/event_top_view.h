// ContinuousBattleEventTopView: the top screen of the event of battles in a row (see dungeons.h).
#pragma once

#include "caulis/top/turning_decorations.h"
#include "events/top/event_top_controller.h"
#include "former/caulis/dungeons.h"

class Text;

namespace CaulisEvent {

class ContinuousBattleEventTopView : public Events::EventTopViewBase {
 public:
  void Init() override;
  void EventStart();  // resumes an unfinished run, or opens the choice of dungeons
  void OnBackButton() { Controller().OnBackButton(); }
  void OnRuleButton() { Controller().OnRuleButton(); }
  void OnSpecialEffectCardButton() { Controller().OnSpecialEffectCardButton(); }
  void OnRewardListButton() { Controller().OnRewardListButton(); }
  void OnEventStoryButton();
  static void Describe(Description& d);

 private:
  Ref<TurningDecorations> decorations;  // stops while the choice of dungeons is open
  Ref<Image> logoImage, storyImage;
  Ref<Text> periodText, pointText;
  Ref<Object> startButton, eventStartChallengingButton, rewardObject, eventEndObject;
  std::optional<ContinuousBattlePreScreenData> preScreenData;
};

}  // namespace CaulisEvent
