/*
 * Shows the skills of several members one after another in a single band, one phase for each.
 * Initialize sets the band's height and place and loads the first figure; PlayAnimation plays the
 * phase whose figure is loaded and, once the band has shut, starts loading the next. Phases
 * therefore count from 1, go in order, and must not be played before their figure has arrived.
 * Through its callbacks the view has the members hidden and shown, asks where the gauge ends and
 * reports when the power gets there.
 */
#include "battle/cut_ins/member_skill_cut_in.h"

#include "battle/cut_ins/cut_in_stage.h"
#include "battle/digit_row.h"
#include "data/data_manager.h"
#include "data/mission/mission_character_table.h"
#include "engine/draw/image.h"
#include "engine/draw/raw_image.h"
#include "engine/motion/tween.h"
#include "engine/particles/particles.h"
#include "engine/text/text.h"
#include "engine/text/text_effects.h"
#include "figures/mini/cut_in_motion.h"
#include "figures/mini/mini_chara_util.h"
#include "figures/mini/skill_cut_in_renderer.h"
#include "framework/effects/end_show.h"
#include "resources/audio_manager.h"
#include "util/colours.h"
#include "util/platform/screen.h"

namespace Mission {

using MiniCharaUtil::PlayParticle;

static const KnownComponent<MissionMemberSkillCutInView> knownMissionMemberSkillCutInView;

static constexpr float width = 720;

Task<> MissionMemberSkillCutInView::Initialize(std::vector<MissionCharacterInfo> active, PositionType position) {
  constexpr float landHeight = 460;
  const float height = position == PositionType::Land ? landHeight : Util::IfTall(550, 410);
  members = std::move(active);
  originalMaskHeight = height;
  // The value 2 puts the band in the middle; each step away moves it by half its own height plus
  // half of 460. With a height of 550, the value 1 gives 505.
  object.SetLocalPosition({0, float(2 - int(position)) * (height + landHeight) / 2});
  memberSkillCameraman = Instantiate<MiniCharaSkillCutInRenderer>(cameramanParent.Get());
  // A band of 550 enlarges the picture by about 1.2 to fill it. A lower one keeps it at full size
  // instead of shrinking it.
  cutInImage->object.SetLocalScale(std::max(height / landHeight, 1.f));
  co_await Prepare(1);
  object.SetActive(false);
}

Task<> MissionMemberSkillCutInView::Prepare(int phase) {
  // PlayAnimation asks for the next phase even after the last member, and that request ends here.
  // A phase below 1 is not caught.
  if (phase > int(members.size())) co_return;
  const MissionCharaId form = members[size_t(phase) - 1].missionCharaId;
  cutInImage->SetTexture(co_await memberSkillCameraman->Initialize(form));
  // Has to follow SetTexture, as the native size is that of the new texture.
  cutInImage->SetNativeSize();
}

void MissionMemberSkillCutInView::PlayAnimation(int phase) {
  // The step at 2.4 seconds keeps this reference, so the list of members must stay untouched while
  // a phase plays.
  const MissionCharacterInfo& member = members[size_t(phase) - 1];
  object.SetActive(true);
  Manager::AudioManager::Instance()->PlaySe("mission_skillcutin1_se");
  OpenBand();
  ShowName(member);
  memberSkillCameraman->PlayAnimation(true);
  DelayedCall(*this, 2.4, [this, &member] { ShowEffect(member); });
  DelayedCall(*this, 88 * filmFrame, [this] { CloseBand(); });
  // The band starts to close at frame 88 and is shut at 93; 3.2 seconds is frame 96, so the figure
  // is exchanged out of sight. Nothing here waits for the loading to finish.
  DelayedCall(*this, 3.2, [this, phase] {
    memberSkillCameraman->Hide();
    StartTask(Prepare(phase + 1));
  });
}

void MissionMemberSkillCutInView::SkipToResult() { EndShow(object); }

// ---- the band

void MissionMemberSkillCutInView::OpenBand() {
  constexpr float sweep = 300;
  band->SetActive(true);
  band->SetSize({width, 0});
  ResizeTo(*band, {width, originalMaskHeight}, 5 * filmFrame).SetEase(Ease::InQuad).OnComplete([this] {
    if (showMembers) showMembers(false);
  });
  // The two strips drift in opposite directions for 3 seconds, the upper one from 300 to -300.
  for (const auto& [obi, from] : {std::pair(cutInObiTop, sweep), std::pair(cutInObiUnder, -sweep)}) {
    obi->object.SetAnchoredPosition({from, obi->object.AnchoredPosition().y});
    MoveAnchoredXTo(obi->object, -from, 3).SetEase(Ease::Linear);
  }
}

void MissionMemberSkillCutInView::CloseBand() {
  ResizeTo(*band, {width, 0}, 5 * filmFrame).SetEase(Ease::InQuad).OnComplete([this] {
    band->SetActive(false);
    if (showMembers) showMembers(true);
  });
}

void MissionMemberSkillCutInView::ShowName(const MissionCharacterInfo& member) {
  // Further out than half the band's width of 720, so that the name comes in from beyond its edge.
  constexpr float start = 760;
  constexpr double seconds = 23 * filmFrame;
  const Manager::KuniType country = Manager::Store().mission_character_table->GetInfo(member.missionCharaId).kuni;
  for (const Ref<Image>& obi : {cutInObiTop, cutInObiUnder})
    obi->SetColour(Util::GetCountryColor(country).WithAlpha(0.8f));
  skillNameText->SetText(member.skillName);
  if (Outline* outline = skillNameText->object.Get<Outline>())
    outline->SetColour(Util::GetSkillNameOutlineColor(member.charaId));
  for (Object* part : {&skillNameText->object, &skillNameUnderLineImage->object}) {
    part->SetAnchoredPosition({start, part->AnchoredPosition().y});
    MoveAnchoredXTo(*part, 0, seconds).SetEase(Ease::OutQuart);
  }
  DelayedCall(*this, seconds, [this] {
    // The name has come to rest around 0 by now, so half its width is where it ends, and the star
    // goes there.
    const float half = skillNameText->PreferredSize().x / 2;
    textStarParticle->object.SetLocalPosition({half, 20});
    PlayParticle(textStarParticle);
  });
}

// ---- the skill's effect

static BuffType MarkedBuffOf(const MissionCharacterInfo& member) {
  // The first buff that is more than a raised parameter decides the mark; later ones are ignored.
  for (const SkillBuffInfo& buff : member.buffInfoList)
    if (buff.type != BuffType::ParameterUp) return buff.type;
  return BuffType::None;
}

void MissionMemberSkillCutInView::ShowEffect(const MissionCharacterInfo& member) {
  // A mark takes the place of everything below: neither number nor gauge effect follows it.
  if (const BuffType type = MarkedBuffOf(member); type != BuffType::None) return ShowMark(type);
  if (member.SkillPower() > 0) {  // some skills only weaken the rivals
    skillPower->SetNumber(member.SkillPower());
    skillPower->FlyIn();
    DelayedCall(*this, 0.6, [this] { skillPower->FadeOut(5 * filmFrame, 0.5f); });
  }
  // Without a gauge to aim at, the effect ends with the number. With one, the power flies there
  // even if no number was shown.
  if (!gaugeEnd) return;
  DelayedCall(*this, 0.5, [this] { PlayParticle(gaugeChargeParticle); });
  DelayedCall(*this, 20 * filmFrame, [this, place = member.place] { SendPowerToGauge(place); });
}

void MissionMemberSkillCutInView::ShowMark(BuffType type) {
  // The sprites have to stand in the order of the enum, beginning with SKillUp at index 0. A type
  // outside their range makes at() throw.
  effectImage->SetSprite(effectSprites.at(size_t(type) - size_t(BuffType::SKillUp)));
  Object& mark = effectImage->object;
  effectImage->SetAlpha(0);
  mark.SetActive(true);
  mark.SetLocalScale(2.5f);
  // Remembered because the mark rises by 10 as it fades; without the reset at the end, each
  // further mark would start higher.
  const float y = mark.AnchoredPosition().y;
  // A joined tween runs alongside the one before it, so the whole takes 4 frames, 0.1 and 0.4
  // seconds and 5 frames: 0.8 seconds, from 2.4 to 3.2 of the phase.
  Sequence(mark)
      .Append(FadeTo(*effectImage, 1, 4 * filmFrame))
      .Join(ScaleTo(mark, 0.7f, 4 * filmFrame))
      .Append(ScaleTo(mark, 1, 0.1))
      .Wait(0.4)
      .Append(FadeTo(*effectImage, 0, 5 * filmFrame))
      .Join(MoveAnchoredYTo(mark, y + 10, 5 * filmFrame))
      .Call([&mark, y] { mark.SetAnchoredPosition({mark.AnchoredPosition().x, y}); });
}

void MissionMemberSkillCutInView::SendPowerToGauge(int place) {
  gaugeSideParticle->SetActive(true);
  gaugeSideParticle->SetWorldPosition(skillPower->object.WorldPosition());
  MoveWorldTo(*gaugeSideParticle, gaugeEnd(), 5 * filmFrame).SetEase(Ease::InQuart).OnComplete([this, place] {
    gaugeSideParticle->SetActive(false);
    // Asks for the gauge's end again instead of reusing the target of the flight, so the burst
    // appears where the gauge ends on arrival.
    gaugePointParticle->object.SetWorldPosition(gaugeEnd());
    PlayParticle(gaugePointParticle);
    if (onPowerReachedGauge) onPowerReachedGauge(place);
  });
}

void MissionMemberSkillCutInView::Describe(Description& d) {
  using T = MissionMemberSkillCutInView;
  d.Members<&T::band, &T::cameramanParent, &T::cutInImage, &T::skillNameText, &T::skillNameUnderLineImage,
            &T::cutInObiTop, &T::cutInObiUnder, &T::effectImage, &T::textStarParticle, &T::gaugeChargeParticle,
            &T::gaugePointParticle, &T::gaugeSideParticle, &T::skillPower, &T::effectSprites>();
}

}  // namespace Mission
