// PartnerKyokaResultController: shows what a growth has brought: the card rises from a magic circle, its experience
// counts up level by level, and a limit break has a flash of its own.
#pragma once

#include "data/cards/my_card.h"
#include "engine/asset.h"
#include "engine/component.h"
#include "engine/motion/tween.h"

class AudioSource;
class Image;
class Sprite;
class Text;
class Z8Button;
class Z8Window;

namespace party {

class PartnerKyokaResultController : public Component {
 public:
  // before: the card before the growth. Its present state is read from the store. nexCallback runs if the player wants
  // to grow the card further, clCallback if they close the result.
  void Init(const Manager::MyCardInfo& before, bool great_success, const Asset<Sprite>& cardIllust,
            Callback<> nexCallback, Callback<> clCallback);
  static void Describe(Description& d);

 private:
  Task<> Play(bool isGreat);
  Task<> Summon();
  Task<> Reveal(bool isGreat);
  Task<> RunBar();
  Task<> FillLevel(int level, double seconds);
  Task<> ReleaseLimit();
  void ShowFinalValues();
  void ShowUnlocks();
  void ShowLevel(int level);
  void ShowExp(float fill, int left);
  int RarityNumber() const;

  void OnScreenTap();
  void OnNextButton() { Leave(nextCallback); }
  void OnCloseButton() { Leave(closeCallback); }
  void Leave(const Callback<>& then);

  Ref<Z8Window> window;
  Ref<Image> cardImage, additiveCard, whiteBg, expBar;
  Ref<Object> uiObjects, skipArea, closeButton, barFollow;
  // Hidden templates, shown as copies.
  Ref<Object> startEffect, successEffect, greatSuccessEffect, levelUpEffect, releaseEffect;
  Ref<Z8Button> againButton;
  Ref<Text> nameText, levelText, limitText, nextText;
  float cardFadeInStartWaitTime = 0.5f, cardFadeInTime = 0.9f;
  float whiteBgFadeInStartWaitTime = 1.4f, whiteBgFadeInTime = 0.25f;
  float additiveCardAnimationTime = 0.6f, additiveCardAnimationScale = 1.3f;
  float cardFlashSePlayStartWaitTime = 0.05f, successSePlayStartWaitTime = 0.3f, greatSuccessSePlayStartWaitTime = 0.3f;
  float successBarAnimationStartWaitTime = 0.8f, greatSuccessBarAnimationStartWaitTime = 1.2f;
  float limitOpenCardFlashSeWaitTime = 0.3f;

  Manager::MyCardInfo oldInfo, newInfo;
  int nextRank = 0;  // the experience to the next level, as it is shown
  Ref<Object> shownEffect;
  Ref<AudioSource> barSound;
  Work presentation, bar;
  Tween barStep;
  Callback<> nextCallback, closeCallback;
};

}  // namespace party
