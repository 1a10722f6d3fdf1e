/*
 * Plays the leaders' battle on a timeline counted in film frames. Initialize must come first: it
 * chooses the finishing effects, prepares the leaders' cut-in and, if the disaster falls or
 * changes form, creates the closing one. PlayAnimation then schedules all the steps at once, and
 * the callbacks tell the owner when it can change what lies behind.
 */
#include "mission/battle/leader_battle_show.h"

#include "battle/cut_ins/disaster_cut_ins.h"
#include "battle/cut_ins/leader_battle.h"
#include "battle/disaster_cut_in_data.h"
#include "engine/draw/image.h"
#include "engine/motion/tween.h"
#include "framework/effects/end_show.h"
#include "mission/battle/playback.h"

namespace Mission {

static const KnownComponent<LeaderBattleShow> knownLeaderBattleShow;

void LeaderBattleShow::Initialize(const Battle& battle, Vec2 screen) {
  const std::span members = std::span(battle.own).subspan(1);
  // Assigning, not appending, drops the effects of an earlier battle.
  finish = {battleFinish[0]};
  // The lambda looks up onCovered only when it is called, so the owner may set it after
  // Initialize.
  leaderBattleCutInView->onCovered = [this] {
    if (onCovered) onCovered();
  };
  if (battle.IsTraining()) {
    // Index 0 of battleFinish is taken by the general effect, so position i uses i + 1. Wins at
    // the first and third positions show effects 0, 1 and 3.
    for (size_t i = 0; i < std::size(positions); ++i)
      if (battle.isPositionWin[i]) finish.push_back(battleFinish[i + 1]);
    return leaderBattleCutInView->Initialize(battle.own[0], battle.rival[0], members, screen);
  }
  const int model = battle.disaster.yakusai_model_id, form = int(battle.DisasterCurrentForm());
  leaderBattleCutInView->Initialize(battle.own[0], battle.DisasterStaging(), model, form, members, screen);
  // Here disasterClosingCutIn isn't created, which is why the other methods test it before use.
  if (battle.DisasterDisappearCutin() == DisasterDisappearCutinType::None) return;
  const int after = int(battle.DisasterAfterForm());
  disasterClosingCutIn = Instantiate<MissionDisasterClosingCutIn>(cutInParent.Get());
  // The second staging is that of the form just before `after`. A change to form 2 looks up form
  // 1; a defeat, where `after` is 3, looks up form 2, even if the battle began in form 1.
  disasterClosingCutIn->Initialize(battle.DisasterStaging(), DisasterCutInData::Find(model, after - 1), model, form,
                                   after, battle.DisasterDamage(), screen);
}

void LeaderBattleShow::At(double frames, std::function<void()> step) {
  DelayedCall(*this, frames * filmFrame, std::move(step));
}

void LeaderBattleShow::PlayAnimation() {
  // The schedule's delay is in seconds, so it is converted to frames before frame counts are added
  // to it.
  constexpr double beams = Schedule::leaderBattleDelay / filmFrame;
  PlayBand();
  At(18, [this] { leaderBattleCutInView->PlayAnimation(); });
  At(beams + 162, [this] {
    for (const Ref<Object>& effect : finish) effect->SetActive(true);
  });
  At(beams + 182, [this] {
    PlaySE("leaderbattle_beam2_se");
    motes->SetActive(true);
    FadeTo(*fullScreenFinalFadeImage, 1, 1).SetEase(Ease::InCubic).OnComplete([this] {
      if (onLight) onLight();
    });
  });
  At(beams + 232, [this] {
    for (const Ref<Object>& effect : finish) effect->SetActive(false);
    leaderBattleCutInView->Hide();
    if (onOver) onOver();
  });
  At(beams + 253, [this] {
    motes->SetActive(false);
    FadeTo(*fullScreenFinalFadeImage, 0, 0.4);
    if (disasterClosingCutIn) disasterClosingCutIn->PlayAnimation();
  });
}

void LeaderBattleShow::PlayBand() {
  constexpr float leaderBattleImageSlideWidth = 750;
  constexpr double seconds = 25 * filmFrame;
  static const Curve leaderBattleBandEase{{0, 0, 4, 4}, {0.3, 0.44, 0.2, 0.2}, {0.7, 0.56, 0.2, 0.2}, {1, 1, 4, 4}};
  PlaySE("leaderbattle_cutin_se");
  leaderBattleBand->SetActive(true);
  // The alpha set in the scene is read before it is cleared, so that the fade ends at that value.
  const float alpha = leaderBattleBandImage->Alpha();
  leaderBattleBandImage->SetAlpha(0);
  FadeTo(*leaderBattleBandImage, alpha, 4 * filmFrame);
  // The words start on opposite sides and each crosses to the mirrored x: 750 to -750, and -750 to
  // 750.
  for (const auto& [word, from] : {std::pair(leaderCharParent, leaderBattleImageSlideWidth),
                                   std::pair(battleCharParent, -leaderBattleImageSlideWidth)}) {
    word->SetAnchoredPosition({from, word->AnchoredPosition().y});
    MoveAnchoredXTo(*word, -from, seconds).SetEase(leaderBattleBandEase);
  }
  BounceLetters();
  // The fade ends at frame 24, just before the band is switched off at 25, when the words have
  // also finished crossing.
  At(20, [this] { FadeTo(*leaderBattleBandImage, 0, 4 * filmFrame); });
  At(25, [this] { leaderBattleBand->SetActive(false); });
}

// A wave runs through both words, starting at their outer ends.
void LeaderBattleShow::BounceLetters() {
  const auto bounce = [](Object& letter) {
    const auto stretch = [&letter](float height, double seconds) {
      return ScaleTo(letter, Vec3{1, height, 1}, seconds).SetEase(Ease::Linear);
    };
    Sequence(letter)
        .Append(stretch(1.25f, 0.1))
        .Append(stretch(0.75f, 2 * filmFrame))
        .Wait(filmFrame)
        .Append(stretch(1, 2 * filmFrame));
  };
  const auto first = leaderCharParent->Children(), second = battleCharParent->Children();
  for (size_t i = 0; i < first.size(); ++i) At(double(i + 4), [bounce, letter = Ref(*first[i])] { bounce(*letter); });
  // The second word is counted from its end: with six letters, i = 0 picks index 5.
  for (size_t i = 0; i < second.size(); ++i)
    At(double(i + 4), [bounce, letter = Ref(*second[second.size() - 1 - i])] { bounce(*letter); });
}

void LeaderBattleShow::SkipToResult() {
  leaderBattleCutInView->Hide();
  if (disasterClosingCutIn) disasterClosingCutIn->SkipToResult();
  EndShow(object);
  // A skip may come while the screen is turning white, so the white is cleared here or it would
  // cover the result.
  fullScreenFinalFadeImage->SetAlpha(0);
}

void LeaderBattleShow::Describe(Description& d) {
  using T = LeaderBattleShow;
  d.Members<&T::leaderBattleBand, &T::leaderCharParent, &T::battleCharParent, &T::cutInParent,
            &T::fullScreenFinalFadeImage, &T::leaderBattleBandImage, &T::motes, &T::battleFinish,
            &T::leaderBattleCutInView>();
}

}  // namespace Mission
