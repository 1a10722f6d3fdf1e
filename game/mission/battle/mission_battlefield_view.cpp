/*
 * Stages the field part of a battle: a cut-in for each position that has activated skills, then
 * the leaders' battle. Initialize must finish first, because it makes the cut-ins and hooks their
 * callbacks to the shared Playback, through which they reach the characters and the gauge.
 * PlayAnimation schedules the scenes on that Playback; SkipToResult ends the parts and turns the
 * whole view off.
 */
#include "mission/battle/mission_battlefield_view.h"

#include "battle/cut_ins/member_skill_cut_in.h"
#include "engine/draw/image.h"
#include "mission/battle/leader_battle_show.h"
#include "mission/battle/mission_characters_view.h"
#include "mission/battle/mission_gauge_view.h"
#include "resources/resource_manager.h"

namespace Mission {

static const KnownComponent<MissionBattlefieldView> knownMissionBattlefieldView;

// ---- setting up

Task<> MissionBattlefieldView::Initialize(const Playback& shown, Vec2 screen, std::string_view background) {
  // Just the address is kept, so the Playback must outlive this view and the callbacks it hands
  // out.
  playback = &shown;
  backgroundImage->SetSprite(Manager::ResourceManager::Instance()->GetSpriteDirect(background));
  return SetUp(screen);
}

Task<> MissionBattlefieldView::SetUp(Vec2 screen) {
  for (const PositionType position : positions) co_await MakeMemberCutIn(position);
  MakeLeaderBattle(screen);
  for (const Ref<Object>& part : {wipeObject, field}) part->SetActive(false);
}

Task<> MissionBattlefieldView::MakeMemberCutIn(PositionType position) {
  std::vector<MissionCharacterInfo> members;
  for (const MissionCharacterInfo* member : playback->battle.GetActivateSkillCharaInfoList(position))
    if (member->missionCharaId != MissionCharaId::none) members.push_back(*member);
  // A position without members to show gets no entry in the map, so PlayAnimation and SkipToResult
  // pass over it.
  if (members.empty()) co_return;
  auto& cutIn = Instantiate<MissionMemberSkillCutInView>(memberSkillCutInParent.Get());
  memberSkillCutInViewDic[position] = cutIn;
  cutIn.showMembers = [this, position](bool isShown) { playback->characters->ShowCharacter(position, isShown); };
  if (playback->battle.IsTraining()) {
    cutIn.gaugeEnd = [this, position] { return playback->gauge->GaugeLeftEnd(position); };
    cutIn.onPowerReachedGauge = [this](int place) { playback->gauge->AddTrainingBarSkill(place); };
  }
  co_await cutIn.Initialize(std::move(members), position);
}

void MissionBattlefieldView::MakeLeaderBattle(Vec2 screen) {
  leaderBattle->onCovered = [this] {
    playback->characters->ShowAllCharacter(false);
    playback->characters->StopContinuationParticle();
    bgParticle->SetActive(false);
  };
  leaderBattle->onLight = [this] { playback->gauge->HideLeaderBattleGauge(); };
  leaderBattle->onOver = [this] {
    field->SetActive(false);
    playback->characters->ShowAllCharacter(true);
  };
  leaderBattle->Initialize(playback->battle, screen);
}

// ---- the battle

void MissionBattlefieldView::PlayAnimation() {
  const Schedule& schedule = playback->schedule;
  if (schedule.playLeaderBattle)
    playback->At(schedule.leaders + 693 * filmFrame, [this] { leaderBattle->PlayAnimation(); });
  // Without the members' fight the field is needed at once, as the ground for the leaders' battle,
  // or not at all; no wipe or cut-in is scheduled.
  if (!schedule.playBattleField) return field->SetActive(schedule.playLeaderBattle);
  playback->At(schedule.camp + 250 * filmFrame, [this] {
    // The wipe covers the change from camp to field, so it is left out when the camp isn't played.
    // It stays for 18 frames, and the members come in 3 frames before it goes.
    wipeObject->SetActive(playback->schedule.playBaseCamp);
    field->SetActive(true);
  });
  playback->At(schedule.camp + 268 * filmFrame, [this] { wipeObject->SetActive(false); });
  for (int phase = 1; phase <= playback->battle.lastCutInPhase; ++phase)
    playback->At(schedule.Phase(phase) + 10 * filmFrame, [this, phase] {
      // Phases count from 1: a position with two activated skills plays in phases 1 and 2 and sits
      // out phase 3.
      for (const auto& [position, cutIn] : memberSkillCutInViewDic)
        if (int(playback->battle.GetActivateSkillCharaInfoList(position).size()) >= phase) cutIn->PlayAnimation(phase);
    });
}

void MissionBattlefieldView::SkipToResult() {
  for (const auto& [position, cutIn] : memberSkillCutInViewDic) cutIn->SkipToResult();
  leaderBattle->SkipToResult();
  object.SetActive(false);
}

void MissionBattlefieldView::Describe(Description& d) {
  using T = MissionBattlefieldView;
  d.Members<&T::field, &T::bgParticle, &T::memberSkillCutInParent, &T::wipeObject, &T::backgroundImage,
            &T::leaderBattle>();
}

}  // namespace Mission
