/*
 * Plays the announcement of one card as a chain of coroutines, from the falling crystal to the
 * final white fade. StartRareAnimation first shows a rarity, which for a promotion is lower than
 * the card's own, and then lets PromoteFromSr or PromoteByTap turn it into an SSR. The steps share
 * the stage, with its particles, cover and skip state, and the background's material, whose
 * "_Alpha" fades from the current picture to the next. SetBackground resets that material, so a
 * step has to call it before setting other values there.
 */
#include "gacha/show/rarity.h"

#include "engine/description.h"
#include "engine/draw/image.h"
#include "engine/draw/material.h"
#include "engine/draw/sprite.h"
#include "resources/audio_manager.h"

using namespace Manager;
using GachaShow::Promotion;

static const KnownComponent<GachaRareAnimationController> knownGachaRareAnimationController;

// Gives 0 for n and 3 for ssr. Anything below n counts as n, because 0 - 1 would wrap around to a
// huge index.
static size_t IndexOf(Rarity rarity) { return size_t(std::max(rarity, Rarity::n)) - 1; }
constexpr size_t ssr = 3;

Task<> GachaRareAnimationController::StartRareAnimation(KuniType country, Rarity rarity, Promotion promotion) {
  kuni = country;
  AllStopSe();
  stage->Cover({1, 1, 1, 0});
  if (promotion == Promotion::SRtoSSR) {
    // This part gets no tap action, since a tap would set the skip state and leave out the
    // promotion as well.
    co_await NormalRareAnimation(Rarity::sr, false);
    co_await PromoteFromSr();
  } else if (promotion == Promotion::TapSSR) {
    co_await NormalRareAnimation(Rarity::r, false);
    co_await PromoteByTap();
  } else {
    co_await NormalRareAnimation(rarity, true);
  }
  // Restarts the music, which a skipped promotion may have stopped.
  if (promotion != Promotion::Normal) AudioManager::Instance()->PlayBgm(CommonBGM::gacha);
  // AwaitTap makes the cover black, so it becomes a transparent white again before it fades in.
  stage->Cover({1, 1, 1, 0});
  co_await FadeTo(stage->WhiteBg(), 1, 0.2);
  stage->RemoveScreenButtonAction();
  stage->DeleteParticles();
}

void GachaRareAnimationController::AllStopSe() {
  for (StoppableSe* sound : {&emblemSe, &changeSe, &syokakuSe, &tapSe}) sound->Stop();
}

// Also puts the crystal back in the centre, because AwaitTap lets it float away from there.
void GachaRareAnimationController::ShowCrystal(Rarity rarity) {
  const bool hasPicture = kuni >= KuniType::central && kuni <= KuniType::south;
  crystalImage->object.SetActive(true);
  crystalImage->object.SetAnchoredPosition({});
  crystalImage->SetOn(hasPicture);
  // The file names count rarities from 1, so the name for an SSR ends in 4.
  if (hasPicture)
    crystalImage->SetSprite(FindAsset<Sprite>(fmt::format("gacha_crystal_{}_{}", int(kuni), IndexOf(rarity) + 1)));
}

// With "_Alpha" at 0 only the first picture shows, and with "_isPromotion" at 0 it isn't darkened.
void GachaRareAnimationController::SetBackground(Asset<Sprite> picture, const Asset<Sprite>& next) {
  Material& material = bgImage->OwnMaterial();
  material.Set("_Alpha", 0.f);
  material.Set("_isPromotion", 0.f);
  material.Set("_MainTex2", next ? next->texture : Asset<Texture>());
  bgImage->SetSprite(std::move(picture));
}

// Drops the crystal onto the screen with a ringing sound.
Task<> GachaRareAnimationController::NormalRareAnimation(Rarity rarity, bool mayBeTappedAway) {
  constexpr std::string_view sounds[] = {"n_emblem_se", "r_emblem_se", "sr_emblem_se", "ssr_emblem_se"};
  constexpr double landing = 0.3, lengths[] = {0.9, 0.9, 1.2, 1.7};
  const size_t index = IndexOf(rarity);
  Object& crystal = crystalImage->object;
  SetBackground(bgSprites[index]);
  ShowCrystal(rarity);
  crystal.SetLocalScale(3);
  crystalImage->SetAlpha(0.3f);
  emblemSe.Play(*this, sounds[index]);
  co_await NextFrame();

  if (mayBeTappedAway) stage->SetScreenButtonAction([this] { stage->isskip = true; });
  stage->Emit(airParitcleObjects[index]);
  // The crystal shrinks from 3 to 0.8 in 0.3 s and springs back to 1 by 0.65 s. The empty call at
  // the end only prolongs the sequence, to 0.9 s for an R and 1.7 s for an SSR.
  co_await stage->PlayOrSkip(Sequence(*this)
                                 .Append(ScaleTo(crystal, 0.8f, landing).SetEase(Ease::InQuad))
                                 .Join(FadeTo(*crystalImage, 1, 0.2))
                                 .CallAt(landing, [this, index] { stage->Emit(rippleParticleObjects[index]); })
                                 .Insert(landing, ScaleTo(crystal, 1, 0.35).SetEase(Ease::OutBack))
                                 .CallAt(lengths[index], [] {}));
}

// ---- promotions; once the player skips, the remaining steps are left out

// Stops the music and darkens the stage.
Task<> GachaRareAnimationController::StartPromotion(bool isWhollyDark) {
  stage->DeleteParticles();
  if (stage->isSkip()) co_return;
  AudioManager::Instance()->StopBgm(AudioManager::bgm_fade_time);
  bgImage->OwnMaterial().Set("_isPromotion", 1.f);
  bgImage->OwnMaterial().Set("_isNormal", isWhollyDark ? 1.f : 0.f);
  crystalImage->object.SetActive(false);
  changeSe.Play(*this, "gacha_change_se");
  stage->Emit(omen);
  co_await stage->PlayOrSkip(Sequence(*this).Wait(1.6));
  stage->DeleteParticles();
}

Task<> GachaRareAnimationController::PromoteFromSr() {
  // Keeps the current picture and prepares the next. After StartPromotion this would set
  // "_isPromotion" back to 0 and undo the darkening.
  SetBackground(bgImage->GetSprite(), syokakuBgSprite);
  co_await StartPromotion(true);
  if (stage->isSkip()) co_return;
  AudioManager::Instance()->PlayBgm(CommonBGM::gacha);
  syokakuSe.Play(*this, "change_sr-ssr_se");
  stage->Emit(rising);
  co_await stage->PlayOrSkip(
      Sequence(*this).Append(MaterialTo(*bgImage, "_Alpha", 1.f, 0.9).SetEase(Ease::InQuad)).Wait(0.6));
  stage->DeleteParticles();
  if (stage->isSkip()) co_return;

  // The mask comes on before the background and the crystal change, with no co_await in between,
  // so that no frame shows the change without it. It is switched off below even after a skip.
  srToSsrMaskImage->object.SetActive(true);
  srToSsrMaskImage->OwnMaterial().Set("_Alpha", 0.f);
  stage->Emit(airParitcleObjects[ssr]);
  stage->Emit(rippleParticleObjects[ssr]);
  emblemSe.Play(*this, "ssr_emblem_se");
  SetBackground(bgSprites[ssr]);
  ShowCrystal(Rarity::ssr);
  co_await stage->PlayOrSkip(Sequence(*this).Append(MaterialTo(*srToSsrMaskImage, "_Alpha", 1.f, 0.7)).Wait(1));
  srToSsrMaskImage->object.SetActive(false);
}

Task<> GachaRareAnimationController::PromoteByTap() {
  co_await StartPromotion(false);
  if (!stage->isSkip()) co_await AwaitTap();
  stage->DeleteParticles();
  if (stage->isSkip()) co_return;

  emblemSe.Play(*this, "ssr_emblem_se");
  stage->Emit(shattering);
  ShowCrystal(Rarity::ssr);
  co_await stage->PlayOrSkip(Sequence(*this)
                                 .Wait(0.6)
                                 .Call([this] { stage->Emit(afterglow); })
                                 .Append(MaterialTo(*bgImage, "_Alpha", 1.f, 0.6))
                                 .Wait(0.9));
}

// Lets the crystal float in a circle of light until the player taps.
Task<> GachaRareAnimationController::AwaitTap() {
  syokakuSe.Play(*this, "change_r-ssr_se");
  // Ends the darkening. The SSR's picture stays hidden as the second one until PromoteByTap raises
  // "_Alpha".
  SetBackground(syokakuBgSprite, bgSprites[ssr]);
  crystalImage->object.SetActive(true);
  tapScreenObject->object.SetActive(true);
  stage->Cover({0, 0, 0, 1});
  stage->Emit(waiting);
  const Ref<Object> circle = Instantiate(*promotionCircle, &crystalImage->object);
  // This loop never ends by itself. Unless it is killed below, it goes on moving the crystal after
  // ShowCrystal has centred it.
  const Tween floating =
      MoveAnchoredYTo(crystalImage->object, 30, 1).SetEase(Ease::InOutSine).SetLoops(-1, Loop::BackAndForth);
  co_await stage->PlayOrSkip(FadeTo(stage->WhiteBg(), 0, 0.6));

  // Shared with the button action, so that the flag exists as long as either of them needs it.
  // Taps during the fade above don't count, because the action is set only afterwards.
  const auto isTap = std::make_shared<bool>();
  stage->SetScreenButtonAction([this, isTap] {
    *isTap = true;
    tapSe.Play(*this, "gacha_tap_se");
    AudioManager::Instance()->PlayBgm(CommonBGM::gacha);
  });
  // A skip ends the wait too, and the cleanup below runs in both cases.
  co_await Until([this, isTap] { return *isTap || stage->isSkip(); });
  stage->RemoveScreenButtonAction();
  floating.Kill();
  Destroy(*circle);
  tapScreenObject->object.SetActive(false);
}

void GachaRareAnimationController::Describe(Description& d) {
  using T = GachaRareAnimationController;
  d.Members<&T::bgImage, &T::crystalImage, &T::tapScreenObject, &T::srToSsrMaskImage, &T::syokakuBgSprite,
            &T::bgSprites, &T::airParitcleObjects, &T::rippleParticleObjects, &T::omen, &T::rising, &T::waiting,
            &T::shattering, &T::afterglow, &T::promotionCircle>();
}
