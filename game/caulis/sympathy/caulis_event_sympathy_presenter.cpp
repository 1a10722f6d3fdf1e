/*
 * Animates the sympathy gauge from a total of experience. Show sets the starting total and level,
 * and must run before InjectExperience, which adds to them. InjectExperience then climbs one level
 * per round, waiting for the bar, the effect and the talks in turn. Skip cancels the token that
 * the bar and the effect share.
 */
#include "caulis/sympathy/caulis_event_sympathy_presenter.h"

#include "data/caulis/beast_tables.h"
#include "data/data_manager.h"
#include "engine/draw/image.h"
#include "engine/motion/tween.h"
#include "engine/text/text.h"
#include "resources/audio_manager.h"

using namespace Manager;

namespace Home {

static const KnownComponent<CaulisEventSympathyPresenter> knownCaulisEventSympathyPresenter;

static Task<> Pause(double seconds) { co_await Seconds(seconds); }

static const CaulisSympathyTable& Levels() { return *Store().caulisSympathyTable; }

void CaulisEventSympathyPresenter::Show(int totalExp, OpenTalks onOpenMiniConversation) {
  openTalks = std::move(onOpenMiniConversation);
  exp = totalExp;
  level = Levels().GetLevelToExp(exp);
  _levelUpEffect->SetActive(false);
  Redraw();
}

bool CaulisEventSympathyPresenter::IsMaxLevel() const { return level >= Levels().GetMaxLevel(); }

void CaulisEventSympathyPresenter::Redraw() {
  _expBar->SetFillAmount(Levels().ShareOfLevel(level, exp));
  _levelText->SetText(std::to_string(level));
  SetActiveObjects(true);
}

void CaulisEventSympathyPresenter::SetActiveObjects(bool isActive) {
  _levelMaxEffect->SetActive(isActive && IsMaxLevel());
}

void CaulisEventSympathyPresenter::Skip() { skipping.Cancel(); }

Task<> CaulisEventSympathyPresenter::InjectExperience(int addExp) {
  // A fresh source, so that an earlier Skip doesn't cut this run short.
  skipping = {};
  // The total takes the whole gain at once, while the level follows step by step. If levels 3, 4
  // and 5 need 100, 250 and 400, a rise from 90 to 290 at level 2 fills the bar three times,
  // reaches level 4 and stops there. At the highest level the loop doesn't run, but the total
  // still grows.
  exp += addExp;
  for (bool isFirst = true; !IsMaxLevel(); isFirst = false) {
    co_await Fill(isFirst);
    if (exp < Levels().GetSumExp(level + 1)) break;
    ++level;
    co_await ShowLevelUp();
    if (openTalks) co_await openTalks(level - 1, level);
  }
  Redraw();
}

Task<> CaulisEventSympathyPresenter::Fill(bool isPlaySe) {
  constexpr double FillAmountAnimationTime = 0.2;
  if (isPlaySe) AudioManager::Instance()->PlaySe("caulis_sympathy_exp_up_se");
  // Cancelling makes the bar jump to its final value, and the loop goes on.
  co_await FillTo(*_expBar, Levels().ShareOfLevel(level, exp), FillAmountAnimationTime)
      .End(OnCancel::Complete)
      .With(skipping.Token())
      .Quietly();
}

Task<> CaulisEventSympathyPresenter::ShowLevelUp() {
  constexpr double LevelUpAnimationTime = 1.2;
  // Comes before the check for a skip, so that skipped levels still update the number.
  Redraw();
  if (skipping.IsCancelled()) co_return;
  if (!IsMaxLevel()) _expBar->SetFillAmount(0);  // the next level starts with an empty bar
  AudioManager::Instance()->PlaySe("caulis_sympathy_level_up_se");
  _levelUpEffect->SetActive(true);
  _levelUpEffect->SetLocalScale(0.6f);
  // Isn't awaited: the effect grows during the pause below.
  ScaleTo(*_levelUpEffect, 1, 0.3).SetEase(Ease::OutBack);
  co_await Pause(LevelUpAnimationTime).With(skipping.Token()).Quietly();
  _levelUpEffect->SetActive(false);
}

void CaulisEventSympathyPresenter::Describe(Description& d) {
  using T = CaulisEventSympathyPresenter;
  d.Members<&T::_expBar, &T::_levelText, &T::_levelUpEffect, &T::_levelMaxEffect>();
}

}  // namespace Home
