#include "mission/battle/mission_battlefield_view.h"

#include "battle/cut_ins/disaster_cut_ins.h"
#include "battle/cut_ins/leader_battle.h"
#include "battle/cut_ins/member_skill_cut_in.h"
#include "battle/disaster_cut_in_data.h"
#include "engine/draw/image.h"
#include "mission/battle/mission_characters_view.h"
#include "mission/battle/mission_gauge_view.h"
#include "resources/resource_manager.h"
#include "util/platform/screen.h"

namespace Mission {

static const KnownComponent<MissionBattlefieldView> known;

// ---- setting up

Task<> MissionBattlefieldView::Initialize(const Playback& shown, Vec2 screen, std::string background) {
  playback = &shown;
  backgroundImage->SetSprite(Manager::ResourceManager::Instance()->GetSpriteDirect(background));
  for (const PositionType position : positions) co_await MakeMemberCutIn(position);
  MakeLeaderBattle(screen);
  fullScreenFinalFadeImage->SetAlpha(0);
  for (const Ref<Object>& effect : battleFinish) effect->SetActive(false);
  for (const Ref<Object>& part : {wipeObject, leaderBattleBand, field}) part->SetActive(false);
}

Task<> MissionBattlefieldView::MakeMemberCutIn(PositionType position) {
  constexpr float landHeight = 460;
  std::vector<MissionCharacterInfo> members;
  for (const MissionCharacterInfo* member : playback->battle.GetActivateSkillCharaInfoList(position))
    if (member->missionCharaId != MissionCharaId::none) members.push_back(*member);
  if (members.empty()) co_return;
  const float height = position == PositionType::Land ? landHeight : Util::IfTall(550, 410);
  auto& cutIn = Instantiate<MissionMemberSkillCutInView>(memberSkillCutInParent.Get());
  cutIn.object.SetLocalPosition({0, float(2 - int(position)) * (height + landHeight) / 2});
  memberSkillCutInViewDic[position] = cutIn;
  cutIn.showMembers = [this, position](bool isShown) { playback->characters->ShowCharacter(position, isShown); };
  if (playback->battle.IsTraining()) {
    cutIn.gaugeEnd = [this, position] { return playback->gauge->GaugeLeftEnd(position); };
    cutIn.onPowerReachedGauge = [this](int place) { playback->gauge->AddTrainingBarSkill(place); };
  }
  co_await cutIn.Initialize(std::move(members), height);
}

void MissionBattlefieldView::MakeLeaderBattle(Vec2 screen) {
  const Battle& battle = playback->battle;
  const std::span members = std::span(battle.own).subspan(1);
  leaderBattleCutInView->onCovered = [this] {
    playback->characters->ShowAllCharacter(false);
    playback->characters->StopContinuationParticle();
    bgParticle->SetActive(false);
  };
  if (battle.IsTraining()) return leaderBattleCutInView->Initialize(battle.own[0], battle.rival[0], members, screen);
  const int model = battle.disaster.yakusai_model_id, form = int(battle.DisasterCurrentForm());
  leaderBattleCutInView->Initialize(battle.own[0], battle.DisasterStaging(), model, form, members, screen);
  if (battle.DisasterDisappearCutin() == DisasterDisappearCutinType::None) return;
  const int after = int(battle.DisasterAfterForm());
  disasterClosingCutIn = Instantiate<MissionDisasterClosingCutIn>(cutInParent.Get());
  disasterClosingCutIn->Initialize(battle.DisasterStaging(), DisasterCutInData::Find(model, after - 1), model, form,
                                   after, battle.DisasterDamage(), screen);
}

// ---- the battle

void MissionBattlefieldView::PlayAnimation() {
  const Schedule& schedule = playback->schedule;
  playback->At(schedule.camp + 250 * frame, [this] {
    wipeObject->SetActive(true);
    field->SetActive(true);
  });
  playback->At(schedule.camp + 268 * frame, [this] { wipeObject->SetActive(false); });
  for (int phase = 1; phase <= playback->battle.lastCutInPhase; ++phase)
    playback->At(schedule.Phase(phase) + 10 * frame, [this, phase] {
      for (const auto& [position, cutIn] : memberSkillCutInViewDic)
        if (int(playback->battle.GetActivateSkillCharaInfoList(position).size()) >= phase) cutIn->PlayAnimation(phase);
    });
  PlayLeaderBattle();
}

void MissionBattlefieldView::PlayLeaderBattle() {
  const auto& [camp, leaders, beams, result, end] = playback->schedule;
  playback->At(leaders + 693 * frame, [this] { PlayLeaderBattleBand(); });
  playback->At(leaders + 711 * frame, [this] { leaderBattleCutInView->PlayAnimation(); });
  playback->At(beams + 855 * frame, [this] { PlayFinish(); });
  playback->At(beams + 875 * frame, [this] {
    PlaySE("leaderbattle_beam2_se");
    FadeTo(*fullScreenFinalFadeImage, 1, 1).SetEase(Ease::InCubic).OnComplete([this] {
      playback->gauge->HideLeaderBattleGauge();
    });
  });
  playback->At(beams + 925 * frame, [this] {
    for (const Ref<Object>& effect : battleFinish) effect->SetActive(false);
    leaderBattleCutInView->Hide();
    field->SetActive(false);
    playback->characters->ShowAllCharacter(true);
  });
  playback->At(beams + 946 * frame, [this] {
    FadeTo(*fullScreenFinalFadeImage, 0, 0.4);
    if (disasterClosingCutIn) disasterClosingCutIn->PlayAnimation();
  });
}

// Two words cross the screen.
void MissionBattlefieldView::PlayLeaderBattleBand() {
  constexpr float leaderBattleImageSlideWidth = 750;
  constexpr double seconds = 25 * frame;
  static const Curve leaderBattleBandEase{{0, 0, 4, 4}, {0.3, 0.44, 0.2, 0.2}, {0.7, 0.56, 0.2, 0.2}, {1, 1, 4, 4}};
  PlaySE("leaderbattle_cutin_se");
  leaderBattleBand->SetActive(true);
  for (const auto& [word, from] : {std::pair(leaderCharParent, leaderBattleImageSlideWidth),
                                   std::pair(battleCharParent, -leaderBattleImageSlideWidth)}) {
    word->SetAnchoredPosition({from, word->AnchoredPosition().y});
    MoveAnchoredXTo(*word, -from, seconds).SetEase(leaderBattleBandEase);
  }
  playback->At(24 * frame, [this] { leaderBattleBand->SetActive(false); });
}

void MissionBattlefieldView::PlayFinish() {
  battleFinish[0]->SetActive(true);
  if (!playback->battle.IsTraining()) return;
  for (size_t i = 0; i < std::size(positions); ++i) battleFinish[i + 1]->SetActive(playback->battle.isPositionWin[i]);
}

void MissionBattlefieldView::SkipToResult() {
  for (const auto& [position, cutIn] : memberSkillCutInViewDic) cutIn->SkipToResult();
  leaderBattleCutInView->Hide();
  if (disasterClosingCutIn) disasterClosingCutIn->SkipToResult();
  KillTweensOf(*fullScreenFinalFadeImage);
  fullScreenFinalFadeImage->SetAlpha(0);
  object.SetActive(false);
}

void MissionBattlefieldView::Describe(Description& d) {
  using T = MissionBattlefieldView;
  d.Members<&T::field, &T::bgParticle, &T::memberSkillCutInParent, &T::cutInParent, &T::wipeObject,
            &T::leaderBattleBand, &T::leaderCharParent, &T::battleCharParent, &T::backgroundImage,
            &T::fullScreenFinalFadeImage, &T::battleFinish, &T::leaderBattleCutInView>();
}

}  // namespace Mission
