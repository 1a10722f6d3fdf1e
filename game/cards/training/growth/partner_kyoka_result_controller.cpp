/*
 * Plays the result of a growth as a chain of awaited steps: an entry effect, a reveal, a bar that
 * fills level by level, the final values, then a limit break if there was one. Init keeps the card
 * as it was and reads its present state from the store, and the steps compare the two to decide
 * what to show. The bar runs as a task of its own, so that a tap can cut it short while the chain
 * goes on to the final values. Both buttons end in Leave, which stops the tasks before it closes
 * the window.
 */
#include "cards/training/growth/partner_kyoka_result_controller.h"

#include "cards/training/detail/partner_kyara_seicho_win.h"
#include "cards/training/growth/card_tutorial_controller.h"
#include "cards/training/model/party_draft.h"
#include "cards/training/model/selections.h"
#include "data/data_manager.h"
#include "engine/draw/material.h"
#include "engine/draw/shader.h"
#include "framework/controls/usable.h"
#include "framework/controls/z8_button.h"
#include "framework/windows/passing_window.h"
#include "framework/windows/z8_window.h"
#include "popup/popup_manager.h"
#include "resources/audio_manager.h"
#include "util/text.h"

namespace party {

using namespace Manager;

// Reveals the picture from below, behind a bright edge, while _Alpha falls from 1 to 0.
static const Shader cardFade({.name = "card_fade",
                              .values = {{"_Alpha", 0.f}},
                              .code = R"(
      float shown = Passed(1.0 - _Alpha, at.y, 0.35);
      colour = vec4(mix(vec3(colour.a), colour.rgb, shown * shown), colour.a) * min(shown * 2.5, 1.0);)",
                              .usesPlace = true});

static const CardLevelTable& Levels() { return *Store().card_level_table; }
static void PlaySe(std::string_view name) { AudioManager::Instance()->PlaySe(name); }

// The copy is a sibling of the hidden template, which stays unchanged for the next use. The caller
// has to destroy the copy.
static Object& ShowCopy(const Object& effect) {
  Object& copy = Instantiate(effect, effect.Parent());
  copy.SetActive(true);
  return copy;
}

void PartnerKyokaResultController::Init(const MyCardInfo& before, bool great_success, const Asset<Sprite>& cardIllust,
                                        Callback<> nexCallback, Callback<> clCallback) {
  nextCallback = std::move(nexCallback);
  closeCallback = std::move(clCallback);
  oldInfo = before;
  // The growth must already be in the store: newInfo is read once, here, and RarityNumber,
  // ShowLevel and ShowExp's callers below depend on it.
  newInfo = OwnedCard(before.row_id);
  for (Image* image : {cardImage.Get(), additiveCard.Get()}) {
    image->SetSprite(cardIllust);
    image->SetNativeSize();
  }
  const auto& kind = MasterOf(before.row_id);
  nameText->SetText(fmt::format("{} {}", Util::GetRarityString(kind.rarity), kind.name));
  limitText->SetText(fmt::format("{}/{}", before.limit_break_count, kind.release));
  // The card can grow further while either its level or its limit break has room: at the top level
  // with 3 of 4 limit breaks the button works, with 4 of 4 it doesn't.
  SetUsable(*againButton, !newInfo.IsMaxLevel() || newInfo.limit_break_count < kind.release);
  ShowLevel(before.level);
  // Starts the display at the old values, because FillLevel counts on from the fill and the number
  // that are shown. With 130 experience in a level that ends at 200, 70 are left.
  ShowExp(Levels().GetExpPercentual(before.exp, RarityNumber()),
          Levels().GetInfoByExp(before.exp, RarityNumber()).next_lv_exp_sum - before.exp);
  window->Open();
  presentation = StartTask(Play(great_success));
}

int PartnerKyokaResultController::RarityNumber() const { return int(MasterOf(newInfo.row_id).rarity); }

void PartnerKyokaResultController::ShowLevel(int level) {
  // The level is coloured once it differs from the old one. The cap is that of the grown card from
  // the start, even while the old level is shown.
  levelText->SetText(level == oldInfo.level
                         ? fmt::format("Lv.{}/{}", level, newInfo.MaxLevel())
                         : fmt::format("Lv. <color=#ff1568>{}</color>/{}", level, newInfo.MaxLevel()));
}

void PartnerKyokaResultController::ShowExp(float fill, int left) {
  nextRank = left;
  expBar->SetFillAmount(fill);
  // Moves the marker to the end of the filled part, measured from the bar's centre: on a bar 200
  // wide, a fill of 0.25 gives -50 and a full one 100. The clamp keeps it within the bar.
  barFollow->SetAnchoredPosition({expBar->object.Size().x * (std::clamp(fill, 0.f, 1.f) - 0.5f), 0});
  nextText->SetText("次のLvまであと　" + Util::Get3DigitSring(left));
}

// ---- the presentation

Task<> PartnerKyokaResultController::Play(bool isGreat) {
  co_await Summon();
  co_await Reveal(isGreat);
  // A growth that brought no experience, such as a limit break alone, skips the bar but still gets
  // the final values.
  if (newInfo.exp != oldInfo.exp) {
    skipArea->SetActive(true);
    AudioManager::Instance()->PlaySe("exp_up_se", {*this, [this](AudioSource& source) { barSound = source; }});
    bar = StartTask(RunBar());
    co_await bar.End();
  }
  // Reached after a full run and after a tap alike, so a bar that was cut short still ends on the
  // right level and numbers.
  ShowFinalValues();
  if (CardTutorialController::IsRunCardTutorial())
    CardTutorialController::Instance()->TutorialGrowthResult5(*closeButton);
  if (newInfo.limit_break_count != oldInfo.limit_break_count) co_await ReleaseLimit();
  co_await Seconds(0.5);
  PopupManager::Instance()->PushPopup();
  ShowUnlocks();
}

Task<> PartnerKyokaResultController::Summon() {
  shownEffect = ShowCopy(*startEffect);
  PlaySe("magic_circle_se");
  // With the default times the card fades from 0.5 to 1.4 s, just when the white starts, which is
  // full at 1.65 s. Only then is the effect removed.
  co_await Sequence(*this)
      .Insert(cardFadeInStartWaitTime, MaterialTo(*cardImage, "_Alpha", 0.f, cardFadeInTime))
      .Insert(whiteBgFadeInStartWaitTime, FadeTo(*whiteBg, 1, whiteBgFadeInTime));
  Destroy(*shownEffect);
}

Task<> PartnerKyokaResultController::Reveal(bool isGreat) {
  // Taps count only while the bar runs; Play switches the area on again for that.
  skipArea->SetActive(false);
  uiObjects->SetActive(true);
  additiveCard->object.SetActive(true);
  shownEffect = ShowCopy(isGreat ? *greatSuccessEffect : *successEffect);
  PlaySe("card_sparkle_se");
  const Vec3 grown{additiveCardAnimationScale, additiveCardAnimationScale, 1};
  // Not awaited: the sequence plays on while the wait below decides when the bar may start.
  Sequence(*this)
      .Insert(0, FadeTo(*whiteBg, 0, whiteBgFadeInTime))
      .Insert(0, FadeTo(*additiveCard, 0, additiveCardAnimationTime))
      .Insert(0, ScaleTo(additiveCard->object, grown, additiveCardAnimationTime))
      .CallAt(cardFlashSePlayStartWaitTime, [] { PlaySe("ssr_cutin2_se"); })
      .CallAt(isGreat ? greatSuccessSePlayStartWaitTime : successSePlayStartWaitTime,
              [isGreat] { PlaySe(isGreat ? "card_great_success_se" : "card_success_se"); })
      .CallAt(additiveCardAnimationTime, [this] { additiveCard->object.SetActive(false); });
  co_await Seconds(isGreat ? greatSuccessBarAnimationStartWaitTime : successBarAnimationStartWaitTime);
}

Task<> PartnerKyokaResultController::RunBar() {
  const int levels = newInfo.level - oldInfo.level;
  // The time for one level shrinks as levels are added, and each full ten levels add half a second
  // to the total: 4 levels take 0.125 s each, 25 take 0.5 * 3 / 25 = 0.06 s each. Without a new
  // level, the fixed 0.5 avoids a division by zero.
  const double seconds = levels == 0 ? 0.5 : 0.5 * (1 + levels / 10) / levels;
  barFollow->SetActive(true);
  // Includes the level reached, for its partial fill, unless that is the cap, which has nothing
  // left to fill.
  for (int level = oldInfo.level; level <= newInfo.level && level < newInfo.MaxLevel(); ++level)
    co_await FillLevel(level, seconds);
}

Task<> PartnerKyokaResultController::FillLevel(int level, double seconds) {
  // Experience is a running total, and end is the total at which this level is complete. If levels
  // end at 200 and 500 and the card goes from 130 to 450, the first pass counts 70 down to 0 and
  // the second 300 down to 50.
  const int end = Levels().GetInfoByRank(level, RarityNumber()).next_lv_exp_sum;
  const bool completes = newInfo.exp >= end;
  // Only the first level continues from the fill on screen; later ones start empty.
  const float fromFill = level == oldInfo.level ? expBar->FillAmount() : 0;
  const float toFill = completes ? 1 : Levels().GetExpPercentual(newInfo.exp, RarityNumber());
  const int fromLeft = nextRank, toLeft = std::max(end - newInfo.exp, 0);
  barStep = TweenValue(*this, 0.f, 1.f, seconds, [=, this](float share) {
    ShowExp(std::lerp(fromFill, toFill, share), Between(fromLeft, toLeft, share));
  });
  co_await barStep;
  if (!completes) co_return;
  Destroy(ShowCopy(*levelUpEffect), 1);
  ShowLevel(level + 1);
  // The size of the next level, from which the next pass counts down.
  nextRank = Levels().GetInfoByRank(level + 1, RarityNumber()).next_lv_exp_sum - end;
}

void PartnerKyokaResultController::OnScreenTap() {
  // The task stops first, so that FillLevel no longer waits for the tween when it is killed.
  bar.Stop();
  barStep.Kill();
}

void PartnerKyokaResultController::ShowFinalValues() {
  skipArea->SetActive(false);
  barFollow->SetActive(false);
  if (barSound) AudioManager::Instance()->StopSe(barSound, false);
  ShowLevel(newInfo.level);
  const bool isAtCap = newInfo.level >= newInfo.MaxLevel();
  // ShowExp writes nextText too, so "MAX" has to be set after it.
  ShowExp(isAtCap ? 1 : Levels().GetExpPercentual(newInfo.exp, RarityNumber()),
          Levels().GetInfoByExp(newInfo.exp, RarityNumber()).next_lv_exp_sum - newInfo.exp);
  if (isAtCap) nextText->SetText("MAX");
}

Task<> PartnerKyokaResultController::ReleaseLimit() {
  const auto& kind = MasterOf(newInfo.row_id);
  Destroy(*shownEffect);
  shownEffect = ShowCopy(*releaseEffect);
  limitText->SetText(fmt::format("<color=#ff1568>{}</color>/{}", newInfo.limit_break_count, kind.release));
  AudioManager::Instance()->PlayVoice(fmt::format("voice_{}_cardlimit_release", int(kind.chara_id)));
  co_await Seconds(limitOpenCardFlashSeWaitTime);
  PlaySe("ssr_cutin2_se");
  // Holds back the popups and the unlock window, which follow in Play.
  co_await Seconds(2.6933334);
}

void PartnerKyokaResultController::ShowUnlocks() {
  if (newInfo.level == oldInfo.level || CardTutorialController::IsRunCardTutorial()) return;
  if (IsNewGrowStatus(newInfo.row_id)) Instantiate<PartnerKyaraSeichoWin>(&object).InitOwned(newInfo.row_id, {});
}

void PartnerKyokaResultController::Leave(const Callback<>& then) {
  if (CardTutorialController::IsWaitCardTutorial()) return;
  // Has to precede OnScreenTap: Play waits for the end of the bar and would otherwise go on to the
  // final values while the window closes.
  presentation.Stop();
  OnScreenTap();
  CloseAndDestroy(*window, object);
  PopupManager::Instance()->PushPopup();
  then();
}

void PartnerKyokaResultController::Describe(Description& d) {
  using T = PartnerKyokaResultController;
  d.Members<&T::window, &T::cardImage, &T::additiveCard, &T::whiteBg, &T::expBar, &T::uiObjects, &T::skipArea,
            &T::closeButton, &T::barFollow, &T::startEffect, &T::successEffect, &T::greatSuccessEffect,
            &T::levelUpEffect, &T::releaseEffect, &T::againButton, &T::nameText, &T::levelText, &T::limitText,
            &T::nextText>();
  d.Members<&T::OnScreenTap, &T::OnNextButton, &T::OnCloseButton>();
}

}  // namespace party
