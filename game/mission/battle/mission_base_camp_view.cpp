/*
 * Shows the base camp at both ends of a battle: first the stage and the leader's skill, later the
 * outcome on the same object. Initialize keeps the playback and prepares the parts, and
 * PlayAnimation schedules the introduction and ShowResult on the playback's clock. A skip also
 * ends in ShowResult, which therefore has to clear away whatever the introduction left on screen.
 */
#include "mission/battle/mission_base_camp_view.h"

#include "battle/battle_title.h"
#include "battle/cut_ins/disaster_cut_ins.h"
#include "battle/cut_ins/leader_skill_cut_in.h"
#include "battle/digit_row.h"
#include "battle/stage_names.h"
#include "engine/draw/image.h"
#include "engine/particles/particles.h"
#include "engine/text/text.h"
#include "engine/widgets/canvas_group.h"
#include "figures/mini/mini_chara_util.h"
#include "framework/pictures.h"
#include "mission/battle/mission_characters_view.h"
#include "resources/resource_manager.h"

namespace Mission {

static const KnownComponent<MissionBaseCampView> knownMissionBaseCampView;
static const KnownComponent<MissionBaseCampResultView> knownResult;
static const KnownComponent<MissionEffectIcon> knownIcon;
static const BuiltInPictures pictures("mission");

// ---- what the stage favours

void MissionEffectIcon::Initialize(int parameter, int percent, bool isPlus) {
  object.SetActive(false);
  // An icon appears only for a real advantage or drawback. If the highest value is 20 and the
  // lowest 0, the first icon shows +20% and the second stays hidden. Animate and Hide rely on
  // showFlag, because a hidden icon's parts are never filled in.
  showFlag = isPlus ? percent >= 1 : percent < 0;
  if (!showFlag) return;
  paramIcon->SetSprite(paramSprite.at(size_t(parameter)));
  arrow->SetText(isPlus ? "▲" : "▼");
  percentText->SetText(fmt::format("{:+}%", percent));
}

void MissionEffectIcon::Animate() {
  if (!showFlag) return;
  object.SetActive(true);
  // The arrow and the text begin 0.2 and 0.4 seconds after the icon. Without this they would be
  // visible before their turn.
  for (Visual* part : std::initializer_list<Visual*>{paramIcon.Get(), arrow.Get(), percentText.Get()})
    part->SetAlpha(0);
  // Insert places both tweens at a fixed time in the sequence, so a part fades in while it grows.
  const auto popIn = [](const Sequence& sequence, double at, Visual& part) {
    part.object.SetLocalScale(0);
    sequence.Insert(at, FadeTo(part, 1, 4 * filmFrame));
    sequence.Insert(at, ScaleTo(part.object, 1, 10 * filmFrame).SetEase(Ease::OutBack));
  };
  const Sequence sequence(object);
  popIn(sequence, 0, *paramIcon);
  popIn(sequence, 0.2, *arrow);
  popIn(sequence, 0.4, *percentText);
}

void MissionEffectIcon::Hide() {
  if (!showFlag) return;
  FadeTo(*paramIcon, 0, 4 * filmFrame);
  FadeTo(*arrow, 0, 4 * filmFrame);
  FadeTo(*percentText, 0, 4 * filmFrame);
}

// ---- the camp

Task<> MissionBaseCampView::Initialize(const Playback& shown, Vec2 screen) {
  // Only the address is kept, so the Playback must outlive this view. It is set before SetUp,
  // which reads the battle through it.
  playback = &shown;
  return SetUp(screen);
}

Task<> MissionBaseCampView::SetUp(Vec2 screen) {
  const Battle& battle = playback->battle;
  const MissionCharacterInfo& leader = battle.own[0];
  leaderSkillMahoujinParticle = PlaceEffect(
      MiniCharaUtil::GetResourceParticle(leader.charaId, MiniCharaUtil::ParticleResourceType::LeaderSkillMagicCircle,
                                         leader.missionCharaId),
      *leaderSkillMahoujinParticleParent, 80);
  leaderSkillCutInView->Initialize(leader, screen);
  // The characters' view is looked up only when the cut-in calls this, so it needn't exist yet
  // during setup.
  leaderSkillCutInView->showFighters = [this](bool isShown) { playback->characters->ShowAllCharacter(isShown); };
  if (battle.IsDisaster()) {
    disasterStartCutIn = Instantiate<MissionDisasterStartCutIn>(cutInParent.Get());
    disasterStartCutIn->Initialize(battle.DisasterStaging(), battle.disaster.yakusai_model_id,
                                   int(battle.DisasterCurrentForm()), battle.disaster.name_br, screen);
    // For a disaster the rest of the setup runs a frame later. The caller must await the task
    // before PlayAnimation, since the result view gets its playback in the last step.
    co_await NextFrame();
  }
  leaderSkillBlackCurtainImage->SetAlpha(0);
  missionStartBand->SetActive(false);
  ShowStage();
  baseCampResultView->Initialize(*playback);
}

void MissionBaseCampView::ShowStage() {
  const auto& stage = playback->battle.stage;
  placeText->SetText(std::string(NameOfPlace(stage.place)));
  weatherText->SetText(std::string(NameOfWeather(stage.weather)));
  // Weather counts from 1 and the sprites from 0. The clamp turns 0 into the first sprite and 12
  // into the ninth, so the list needs nine.
  weatherImage->SetSprite(weatherSprite.at(size_t(std::clamp(stage.weather, 1, 9)) - 1));
  missionStartStageImage->SetSprite(Manager::ResourceManager::Instance()->GetSpriteDirect(
      fmt::format("mission_start_butai_{}", std::clamp(stage.place, 1, 8))));
  // With an empty list, max_element and min_element would return the end, which mustn't be
  // dereferenced.
  if (stage.magnification.empty()) return;
  // The index of a value is the number of its parameter. For 5, 20 and -10, the first icon gets
  // parameter 1 with 20, and the second parameter 2 with -10. Among equal values the first one
  // wins.
  const auto most = std::ranges::max_element(stage.magnification),
             least = std::ranges::min_element(stage.magnification);
  effectIcon[0]->Initialize(int(most - stage.magnification.begin()), *most, true);
  effectIcon[1]->Initialize(int(least - stage.magnification.begin()), *least, false);
}

void MissionBaseCampView::PlayAnimation() {
  // Scheduled before the early return, because the result must appear even if the introduction is
  // left out. Until then the object stays switched off.
  playback->At(playback->schedule.result + 940 * filmFrame, [this] { ShowResult(); });
  if (!playback->schedule.playBaseCamp) return object.SetActive(false);
  // The leader's part is timed from schedule.camp, whereas the band and the disaster's entrance
  // keep fixed times from the start.
  const double camp = playback->schedule.camp;
  PlayVoice(playback->battle.own[0].charaId, playback->battle.IsDisaster() ? "disaster_select_1" : "mission_start_1");
  playback->At(0.3, [this] { PlayStartBand(); });
  if (disasterStartCutIn) playback->At(1.6, [this] { disasterStartCutIn->PlayAnimation(); });
  playback->At(camp + 2.5, [this] { PlayLeaderSkill(); });
  playback->At(camp + 3, [this] { leaderSkillCutInView->PlayAnimation(); });
  playback->At(camp + 7.2, [this] { FadeTo(*leaderSkillBlackCurtainImage, 0, 0.3); });
  playback->At(camp + 8.7, [this] {
    // The object is switched off only once the background has faded, so that the battlefield comes
    // into view gradually. That is 9.1 seconds after schedule.camp.
    FadeTo(*backgroundImage, 0, 0.4).OnComplete([this] {
      MiniCharaUtil::StopParticle(leaderSkillMahoujinParticle);
      object.SetActive(false);
    });
  });
}

// Two words cross the screen while the stage is introduced.
void MissionBaseCampView::PlayStartBand() {
  constexpr float slide = 750;
  constexpr double seconds = 1.4;
  static const Curve missionStartEase{
      {0, 0, 3.5, 3.5}, {0.25, 0.44, 0.2, 0.2}, {0.75, 0.56, 0.2, 0.2}, {1, 1, 3.5, 3.5}};
  missionStartBand->SetActive(true);
  // Both groups start out invisible, because the band has just been switched on and fades in from
  // nothing.
  bandCanvasGroup->SetAlpha(0);
  infoCanvasGroup->SetAlpha(0);
  FadeTo(*bandCanvasGroup, 1, 0.1);
  FadeTo(*infoCanvasGroup, 1, 5 * filmFrame);
  for (const auto& [word, from] :
       {std::pair(missionStartMissionImage, slide), std::pair(missionStartStartImage, -slide)}) {
    // Each word is put at its starting side at the same height, then moves to the mirrored x.
    word->SetAnchoredPosition({from, word->AnchoredPosition().y});
    MoveAnchoredXTo(*word, -from, seconds).SetEase(missionStartEase);
  }
  effectIcon[0]->Animate();
  // The second icon follows two frames after the first. An icon without an effect ignores the
  // call.
  playback->At(2 * filmFrame, [this] { effectIcon[1]->Animate(); });
  playback->At(37 * filmFrame, [this] {
    FadeTo(*bandCanvasGroup, 0, 0.1);
    FadeTo(*infoCanvasGroup, 0, 4 * filmFrame);
    for (const Ref<MissionEffectIcon>& icon : effectIcon) icon->Hide();
  });
}

void MissionBaseCampView::PlayLeaderSkill() {
  MiniCharaUtil::PlayParticle(leaderSkillMahoujinParticle);
  FadeTo(*leaderSkillBlackCurtainImage, 0.4f, 0.17);
  // The band has faded by now, but is still active until this.
  missionStartBand->SetActive(false);
  PlaySE("mission_magic_circle_se");
}

void MissionBaseCampView::ShowResult() {
  // A skip can arrive during the introduction's fades. Left running, the background's fade would
  // go on to switch this object off under the result.
  KillTweensOf(*backgroundImage);
  KillTweensOf(*leaderSkillBlackCurtainImage);
  leaderSkillBlackCurtainImage->SetAlpha(0);
  MiniCharaUtil::StopParticle(leaderSkillMahoujinParticle);
  missionStartBand->SetActive(false);
  backgroundImage->SetColour({});
  // The introduction ends by switching the object off, so it must be switched on again before the
  // result view can be seen.
  object.SetActive(true);
  baseCampResultView->PlayAnimation();
}

void MissionBaseCampView::SkipToResult() {
  // The cut-ins are ended first, so that they don't go on over the result.
  leaderSkillCutInView->SkipToResult();
  if (disasterStartCutIn) disasterStartCutIn->SkipToResult();
  ShowResult();
}

void MissionBaseCampView::HideBaseCampResult() { baseCampResultView->Hide(); }

// ---- the outcome

void MissionBaseCampResultView::Initialize(const Playback& shown) {
  playback = &shown;
  // Hidden here for every battle; only PlayContinue brings it back.
  continueGroup->object.SetActive(false);
  scoreNum->SetNumber(shown.battle.finalScore);
  scoreGroup->SetAlpha(0);
  object.SetActive(false);
}

void MissionBaseCampResultView::PlayAnimation() {
  const Battle& battle = playback->battle;
  object.SetActive(true);
  if (battle.isWin)
    PlayWin();
  else
    battle.IsTraining() ? PlayLose() : PlayContinue();
  // A disaster that is still standing shows neither the score nor the high score.
  if (!battle.isWin && battle.IsDisaster()) return;
  playback->At(2, [this] {
    constexpr float slide = 13;
    Object& score = scoreGroup->object;
    // The present y is the resting place. The score starts 13 below it and rises while it fades
    // in: from 87 to 100 if y is 100.
    const float y = score.AnchoredPosition().y;
    score.SetAnchoredPosition({score.AnchoredPosition().x, y - slide});
    FadeTo(*scoreGroup, 1, 11 * filmFrame).SetEase(Ease::Linear);
    MoveAnchoredYTo(score, y, 11 * filmFrame).SetEase(Ease::Linear);
  });
  // The mask starts to grow to its full size at frame 76, which uncovers the high score sign.
  if (battle.isHighScore) playback->At(76 * filmFrame, [this] { ResizeTo(*highScoreMask, {230, 52}, 10 * filmFrame); });
}

static void Speak(const Battle& battle, std::string_view line, bool hasTwo) {
  // Lines with one recording end in _1, such as kunren_lose_1. For the others the number is drawn
  // at random.
  PlayVoice(battle.own[0].charaId, fmt::format("{}_{}", line, hasTwo ? Random::Shared().Int(1, 3) : 1));
}

void MissionBaseCampResultView::PlayWin() {
  title->Play(true);
  playback->At(0.5, [this] {
    const bool isDisaster = playback->battle.IsDisaster();
    // Only the disaster's line has a choice of recordings, so isDisaster also serves as hasTwo.
    Speak(playback->battle, isDisaster ? "disaster_win" : "kunren_win", isDisaster);
  });
}

void MissionBaseCampResultView::PlayLose() {
  title->Play(false);
  playback->At(20 * filmFrame, [this] { Speak(playback->battle, "kunren_lose", false); });
}

// For a disaster that isn't defeated yet. The sign drops in and swings upright.
void MissionBaseCampResultView::PlayContinue() {
  continueGroup->object.SetActive(true);
  // The sign is active from the start but invisible until its drop begins after one second.
  continueGroup->SetAlpha(0);
  playback->At(20 * filmFrame, [this] {
    PlaySE("mission_lose_se");
    Speak(playback->battle, "disaster_continue", true);
  });
  playback->At(1, [this] {
    Object& sign = continueGroup->object;
    // The present y is where the sign comes to rest. It starts 260 above that, tilted by 14
    // degrees, and the fall and the swing take the same 20 frames, so they end together.
    const float y = sign.AnchoredPosition().y;
    sign.SetAnchoredPosition({0, y + 260});
    sign.SetLocalRotation({0, 0, 14});
    PlaySE("disaster_continue_se");
    FadeTo(*continueGroup, 1, 4 * filmFrame);
    MoveAnchoredYTo(sign, y, 20 * filmFrame).SetEase(Ease::OutBounce);
    RotateTo(sign, 0, 20 * filmFrame).SetEase(Ease::OutBack);
  });
}

// ---- descriptions

void MissionEffectIcon::Describe(Description& d) {
  using T = MissionEffectIcon;
  d.Members<&T::paramIcon, &T::arrow, &T::percentText, &T::paramSprite>();
}

void MissionBaseCampResultView::Describe(Description& d) {
  using T = MissionBaseCampResultView;
  d.Members<&T::title, &T::continueGroup, &T::scoreGroup, &T::scoreNum, &T::highScoreMask>();
}

void MissionBaseCampView::Describe(Description& d) {
  using T = MissionBaseCampView;
  d.Members<&T::backgroundImage, &T::leaderSkillBlackCurtainImage, &T::missionStartStageImage, &T::weatherImage,
            &T::leaderSkillMahoujinParticleParent, &T::missionStartBand, &T::missionStartMissionImage,
            &T::missionStartStartImage, &T::cutInParent, &T::infoCanvasGroup, &T::bandCanvasGroup, &T::placeText,
            &T::weatherText, &T::weatherSprite, &T::effectIcon, &T::leaderSkillCutInView, &T::baseCampResultView>();
}

}  // namespace Mission
