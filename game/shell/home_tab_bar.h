// HomeTabBar: the lower bar of Home. The button of the open tab is lit, and bobs.
#pragma once

#include "engine/asset.h"
#include "engine/callback.h"
#include "engine/component.h"
#include "engine/motion/tween.h"

class CanvasGroup;
class Sprite;

class HomeTabBar : public Component {
 public:
  void OnUpdate() override;  // shows the badges as the store has them now
  enum Button { none = -1, home, story, party, gacha, menu, house };
  void Select(Button selected);
  void SetGrey(Button button, bool isGrey);

  // If set, runs instead of a change of tabs, to ask a player who would lose something by leaving. It receives the
  // callback that opens the chosen tab.
  Callback<Callback<>> beforeChange;

  std::vector<Ref<Object>> home_screen_buttons;  // indexed by Button
  Ref<Object> home_bikkuri, gacha_bikkuri;
  Ref<CanvasGroup> free_gacha_bikkuri;
  Ref<Object> story_bikkuri, mahousyaBikkuri;
  std::array<Ref<CanvasGroup>, 2> storyCampaignIcon;  // for campaigns of the main story, and of event stories

  static void Describe(Description& d);

 private:
  void Choose(std::string screenName);
  Task<> Open(std::string screenName);

  Work opening;
  Asset<Sprite> normalSprite, selectedSprite;
  Tween bobbing;
};
