// Announces a card's rarity with a crystal of its country. Some SSRs first appear with a lower rarity, which then rises
// ("promotion").
#pragma once

#include "engine/asset.h"
#include "gacha/show/gacha_stage.h"
#include "gacha/show/show_plan.h"

class Sprite;

class GachaRareAnimationController : public GachaPresentation {
 public:
  // Ends with the white cover on.
  Task<> StartRareAnimation(Manager::KuniType kuni, Manager::Rarity rarity, GachaShow::Promotion promotion);
  void AllStopSe();
  static void Describe(Description& d);

 private:
  void ShowCrystal(Manager::Rarity rarity);
  // Shows the picture. Raising the material's value "_Alpha" from 0 to 1 then fades to `next`.
  void SetBackground(Asset<Sprite> picture, const Asset<Sprite>& next = {});
  Task<> NormalRareAnimation(Manager::Rarity rarity, bool mayBeTappedAway);
  Task<> StartPromotion(bool isWhollyDark);  // darkens the background completely, or nearly so
  Task<> PromoteFromSr();
  Task<> PromoteByTap();
  Task<> AwaitTap();

  Ref<Image> bgImage, crystalImage, tapScreenObject, srToSsrMaskImage;
  Asset<Sprite> syokakuBgSprite;
  std::array<Asset<Sprite>, 4> bgSprites;  // these three are indexed by rarity
  std::array<Ref<Object>, 4> airParitcleObjects, rippleParticleObjects;
  Ref<Object> omen, rising, waiting, shattering, afterglow, promotionCircle;  // the effects of promotions

  Manager::KuniType kuni{};
  StoppableSe emblemSe, changeSe, syokakuSe, tapSe;
};
