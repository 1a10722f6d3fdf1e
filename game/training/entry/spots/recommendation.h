// The spot that the scenario card's character recommends: first a reason is drawn, then one of the spots it holds for.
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
  OrderedMap<Manager::RecommendSpotType, SpotIds> candidates;  // for every reason
  Manager::RecommendSpotType type{};
  Manager::ResinId spot{};  // none without candidates
  std::string speech;
};
Recommendation DrawRecommendation(Manager::CharaId chara, Manager::KuniType country);

}  // namespace Home

// The character's icon with its speech bubble.
class RecommendSpotSet : public Component {
 public:
  void Init();
  void ReOpenSpot();  // draws again only for another character
  Manager::ResinId selectResinId() const { return drawn.spot; }
  void DrawRecommendSpotSpeechBubble();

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
  Ref<Object> debugObject;  // made when it is first opened
};
