/*
 * Shows the title for a won or a lost battle and plays its sound a moment later.
 */
#include "battle/battle_title.h"

#include "engine/description.h"
#include "engine/motion/tween.h"
#include "resources/audio_manager.h"

static const KnownComponent<BattleTitle> knownBattleTitle;

void BattleTitle::Play(bool isWin) {
  object.SetActive(false);  // stops an animation that is still running
  // Both go off first, or the title of an earlier outcome would stay beside the new one.
  for (const Ref<Object>& title : {winObjects, loseObjects}) title->SetActive(false);
  object.SetActive(true);
  (isWin ? winObjects : loseObjects)->SetActive(true);
  DelayedCall(*this, isWin ? 0.5 : 2.0 / 3,
              [isWin] { Manager::AudioManager::Instance()->PlaySe(isWin ? "mission_win_se" : "mission_lose_se"); });
}

void BattleTitle::Describe(Description& d) {
  using T = BattleTitle;
  d.Members<&T::winObjects, &T::loseObjects>();
}
