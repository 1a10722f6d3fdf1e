/*
 * Turns a battle whose result is already known into mission data and plays it as a timetable of
 * cut-ins. MissionOf fills `battle`, from which Battle works out what to load and Setup fills the
 * views; PlayAnimation then only schedules delayed steps. The normal course and the skip button
 * both finish through PlayEnd, with different lead times. Battle stays suspended on `left` until
 * the player taps the touch screen, which is active only near the end.
 */
#include "caulis/dungeon/battle/superior_battle.h"

#include "battle/battle_title.h"
#include "battle/cut_ins/disaster_cut_ins.h"
#include "battle/cut_ins/member_skill_cut_in.h"
#include "battle/speed_button.h"
#include "caulis/dungeon/rooms/sounds.h"
#include "data/data_manager.h"
#include "data/mission/my_mini.h"
#include "engine/draw/image.h"
#include "engine/motion/tween.h"
#include "figures/mini/mini_chara_util.h"
#include "figures/mini/z8_mini_kyara.h"
#include "mission/battle/leader_battle_show.h"
#include "mission/battle/resources.h"
#include "mission/battle/schedule.h"
#include "resources/audio_manager.h"
#include "resources/resource_manager.h"
#include "resources/scene_manager.h"

using namespace Manager;

namespace CaulisEvent {

using Mission::MissionCharacterInfo;
using Boss = CaulisSuperiorDisasterBattle;

static const KnownComponent<Boss> knownBoss;

// ---- converting the battle

static int DamageOf(const BattleResult& result) {
  // A miss is stored as MissInt and has to stay out of the sum. With 100 for the surprise attack,
  // 50 for the first strike and hits of 200, a miss and 300, the damage is 650.
  int damage = result.surpriseAttackDamage + result.firstStrikeDamage;
  for (const int hit : result.disasterDamageList)
    if (hit != BattleResult::MissInt) damage += hit;
  return damage;
}

static const MyMiniInfo& CardOf(const BattleInfo& info, int slot) {
  return *Store().my_mini->GetCardInfo(info.charaRowIdList.at(size_t(slot)));
}

Mission::Battle MissionOf(const BattleInfo& info, const BattleResult& result) {
  Mission::Battle battle{.mode = Mission::ModeType::Disaster, .lastCutInPhase = 1, .isWin = result.isWin()};
  const int members = int(info.charaRowIdList.size());
  for (int place = 1; place < Mission::places; ++place) {
    // Each position starts with a different member. With three members, place 6 has position 1 and
    // order 2 and gets slot 0, while places 1, 4 and 7 get slots 0, 1 and 2. The party must not be
    // empty, since the slot is taken modulo its size.
    const int position = (place - 1) / 3, order = (place - 1) % 3, slot = (position + order) % members;
    MissionCharacterInfo& member = battle.own[size_t(place)] = Mission::MakeFighter(CardOf(info, slot), place);
    // Only the first place of a position can be flagged, so a member who fills several places is
    // flagged once. PlayEnd reads the same flag to tell who still stands.
    member.isActivateSkill = order == 0 && info.remainCharaHpDict.Get(slot) > 0;
  }
  // Counts down, so that the first member who still stands becomes the leader.
  for (int slot = members - 1; slot >= 0; --slot)
    if (info.remainCharaHpDict.Get(slot) > 0) battle.own[0] = Mission::MakeFighter(CardOf(info, slot), 0);

  HomeData::YakusaiInfo& disaster = battle.disaster;
  disaster.id = info.disasterInfo.disaster_id;
  disaster.yakusai_model_id = info.disasterInfo.model_no;
  disaster.name = disaster.name_br = info.disasterInfo.name;
  disaster.max_hp = info.disasterInfo.hp;
  disaster.actual_hp = info.remainHp;
  // Copied once the other fields are set, so the two states differ only in HP: 1000 HP left and
  // 650 damage give 350 afterwards.
  battle.disasterAfter = disaster;
  battle.disasterAfter.actual_hp -= DamageOf(result);
  return battle;
}

// ---- setting up

Task<> Boss::Battle(BattleInfo info, BattleResult result, std::string background) {
  // Must come first, as the lists of resources below are worked out from `battle`.
  battle = MissionOf(info, result);
  dungeonBackgroundSprite = std::move(background);
  touchScreen->SetActive(false);
  ShowButtons(false);
  auto& resources = *ResourceManager::Instance();
  co_await resources.LoadObjectbyListAsync(Mission::ResourcesOf(battle));
  co_await resources.LoadObjectbyListAsync(Mission::DisasterEffectsOf(battle));
  // Loaded now because ShowBackground later fetches this sprite without waiting for it.
  co_await resources.LoadSpritesbyListAsync({dungeonBackgroundSprite});
  co_await Setup(object.Size());
  co_await Seconds(1);
  SceneManager::Instance()->FadeCurtainOut();
  AudioManager::Instance()->PlayBgm(CommonBGM::yakusai);
  PlayAnimation();
  co_await left;
}

Task<> Boss::Setup(Vec2 screen) {
  for (const Mission::PositionType position : Mission::positions) {
    std::vector<MissionCharacterInfo> members;
    for (const MissionCharacterInfo* member : battle.GetActivateSkillCharaInfoList(position))
      members.push_back(*member);
    if (members.empty()) continue;
    auto& cutIn = Instantiate<Mission::MissionMemberSkillCutInView>(memberSkillCutInParent.Get());
    skillCutins.emplace_back(cutIn);
    co_await cutIn.Initialize(std::move(members), position);
  }
  disasterCutin->Initialize(battle.DisasterStaging(), battle.disaster.yakusai_model_id,
                            int(battle.DisasterCurrentForm()), battle.disaster.name_br, screen);
  leaderBattle->Initialize(battle, screen);
  PlaceFigures();
}

// Places the first member in the middle, behind the other two.
void Boss::PlaceFigures() {
  // Both tables go by the parent's index: the middle parent takes place 1, the first member, and
  // the lowest order, 1600. They limit miniCharaParentList to three entries.
  constexpr int orders[] = {1700, 1600, 1800}, memberPlaces[] = {4, 1, 7};
  constexpr float MiniCharaWorldScale = 20;
  for (size_t i = 0; i < miniCharaParentList.size(); ++i) {
    const MissionCharacterInfo& member = battle.own[size_t(memberPlaces[i])];
    Ref<Z8MiniKyara> figure = ResourceManager::Instance()->InstantiateMiniKyaraDirect(
        member.missionCharaId, miniCharaParentList[i].Get(), {MiniCharaWorldScale, MiniCharaWorldScale, 1}, {}, true);
    if (!figure) continue;
    figure->SetOrderInLayer(orders[i], "Default");
    figure->object.SetActive(false);
    miniCharas.push_back(figure);
  }
}

// ---- the timetable

void Boss::At(double seconds, std::function<void()> step) { DelayedCall(*this, seconds, std::move(step)); }

void Boss::PlayAnimation() {
  // Seconds added to both closing steps below, so the tap is accepted 210 frames after the ending
  // starts, whichever type applies.
  constexpr double closings[] = {-3.8, -0.8, 0.9};  // by DisasterDisappearCutinType
  const double closing = closings[size_t(battle.DisasterDisappearCutin())];
  ShowButtons(true);
  disasterCutin->PlayAnimation();
  At(92 * filmFrame, [this] {
    for (const auto& cutIn : skillCutins) cutIn->PlayAnimation(1);
  });
  At(182 * filmFrame, [this] { leaderBattle->PlayAnimation(); });
  At(9.2, [this] { ShowBackground(); });
  At(closing + 451 * filmFrame, [this] {
    ShowButtons(false);
    PlayEnd(0);
  });
  At(closing + 661 * filmFrame, [this] { touchScreen->SetActive(true); });
}

void Boss::ShowBackground() {
  skillCutinBg->SetActive(false);
  backgroundImage->SetSprite(ResourceManager::Instance()->GetSpriteDirect(dungeonBackgroundSprite));
  backgroundImage->SetColour({1, 1, 1, 1});
}

void Boss::ShowButtons(bool isShown) {
  speedButton->object.SetActive(isShown);
  skipButton->SetActive(isShown);
}

void Boss::OnClickSkipButton() {
  constexpr double shorter = 3;
  // Drops the waiting steps of PlayAnimation, or the ending would play again at its regular time.
  // It has to come before PlayEnd, whose own steps must survive.
  StopAll();
  ShowButtons(false);
  speedButton->SetNormalSpeed();
  for (const auto& cutIn : skillCutins) cutIn->SkipToResult();
  disasterCutin->SkipToResult();
  leaderBattle->SkipToResult();
  // Moves PlayEnd's steps from 3.5, 4, 4.5 and 6 seconds to 0.5, 1, 1.5 and 3.
  PlayEnd(shorter);
  ShowBackground();
  At(2.7, [this] { touchScreen->SetActive(true); });
}

// ---- how it ends

void Boss::PlayEnd(double early) {
  const bool isWin = battle.isWin;
  At(3.5 - early, [this] {
    constexpr float MoveWidth = 800;
    for (const Ref<Z8MiniKyara>& figure : miniCharas) {
      Object& place = *figure->object.Parent();
      // The parent moves, not the figure: from a home of 200 it jumps to -600 while the figure is
      // still hidden, then slides back within a second. The run thus ends before the closing pose,
      // 2.5 seconds after this step.
      const float home = place.AnchoredPosition().x;
      place.SetAnchoredPosition({home - MoveWidth, place.AnchoredPosition().y});
      figure->object.SetActive(true);
      figure->PlayAnimation(MiniKyaraAnimation::run);
      MoveAnchoredXTo(place, home, 1).OnComplete([figure] { figure->StopAnimation(MiniKyaraAnimation::run); });
    }
  });
  At(4 - early, [this, isWin] { title->Play(isWin); });
  At(4.5 - early, [this, isWin] {
    std::vector<CharaId> standing, all;
    // These are the first places of the three positions, so each member of a full party is taken
    // once.
    for (const int place : {1, 4, 7}) {
      const MissionCharacterInfo& member = battle.own[size_t(place)];
      all.push_back(member.charaId);
      if (member.isActivateSkill) standing.push_back(member.charaId);
    }
    if (isWin) return PlayVoice(DungeonVoiceType::Win_SuperDisaster, standing);
    const CharaId speaker = all[size_t(Random::Shared().Int(0, int(all.size())))];
    AudioManager::Instance()->PlayVoice(MiniCharaUtil::GetVoiceNameKunrenLose(speaker));
  });
  At(6 - early, [this, isWin] {
    for (const Ref<Z8MiniKyara>& figure : miniCharas)
      figure->PlayAnimation(isWin ? MiniKyaraAnimation::win : MiniKyaraAnimation::lose);
  });
}

void Boss::OnClickTouchScreen() {
  // Switched off first, so that a second tap can't give the signal again during the 0.3 seconds
  // before Battle returns.
  touchScreen->SetActive(false);
  ShowButtons(false);
  speedButton->SetNormalSpeed();
  At(0.3, [this] { left.Give(); });
}

void Boss::Describe(Description& d) {
  d.Members<&Boss::backgroundImage, &Boss::skillCutinBg, &Boss::memberSkillCutInParent, &Boss::touchScreen,
            &Boss::skipButton, &Boss::miniCharaParentList, &Boss::speedButton, &Boss::title, &Boss::disasterCutin,
            &Boss::leaderBattle, &Boss::OnClickSkipButton, &Boss::OnClickTouchScreen>();
}

}  // namespace CaulisEvent
