// The spot that the scenario card's character recommends: a reason is drawn first, then one of the spots to which it
// applies.
#pragma once

#include "data/home/recommend_spot_tables.h"
#include "engine/component.h"
#include "engine/motion/tween.h"
#include "training/entry/spots/spot_util.h"

class CanvasGroup;
class Image;
class Text;

namespace Home {

struct Recommendation {
  OrderedMap<Manager::RecommendSpotType, SpotIds> candidates;  // the spots to which each reason applies
  Manager::RecommendSpotType type{};
  Manager::ResinId spot{};  // none if there are no candidates
  std::string speech;
};
Recommendation DrawRecommendation(Manager::CharaId chara, Manager::KuniType country);

}  // namespace Home

// The character's icon with its speech bubble.
class RecommendSpotSet : public Component {
 public:
  void Init();
  void ReOpenSpot();  // draws another spot only if the character has changed
  Manager::ResinId selectResinId() const { return drawn.spot; }
  void DrawRecommendSpotSpeechBubble();  // shows the speech bubble for a few seconds

  static void Describe(Description& d);

 private:
  void UpdateDrawRecommendSpotSpeechBubble();
  void SwitchOpen();
  void DrawDebugger();

  Ref<CanvasGroup> speechBubbleCanvasGroup;
  Ref<Text> speechText;
  Ref<Image> charaIcon;
  Ref<Object> debugButton;

  Manager::CharaId selectCharaId{};
  Home::Recommendation drawn;
  Sequence seq;
  Ref<Object> debugObject;  // created when it is first opened
};
