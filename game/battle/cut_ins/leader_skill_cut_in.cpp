/*
 * Films the leader's figure and effects into an image and lets a shader cut that image down to a
 * band, whose borders are moved by a tween. Initialize builds the stage, the effects and the
 * letters and leaves the view hidden; PlayAnimation shows it and starts steps that run side by
 * side, each delayed from that call. The band and the flash tell the owner through showFighters
 * when the fighters can vanish and when they must be back. Closing switches the parts off and
 * nothing here turns them on again, so a view is good for one play.
 */
#include "battle/cut_ins/leader_skill_cut_in.h"

#include "battle/cut_ins/cut_in_stage.h"
#include "core/text.h"
#include "data/data_manager.h"
#include "data/mission/mission_skill_tables.h"
#include "engine/draw/image.h"
#include "engine/draw/material.h"
#include "engine/draw/raw_image.h"
#include "engine/draw/shader.h"
#include "engine/motion/tween.h"
#include "engine/particles/particles.h"
#include "engine/text/text.h"
#include "figures/mini/mini_chara_util.h"
#include "figures/mini/z8_mini_kyara.h"
#include "framework/effects/end_show.h"
#include "resources/audio_manager.h"

namespace Mission {

using enum MiniCharaUtil::ParticleResourceType;
using MiniCharaUtil::PlayParticle;

static const KnownComponent<MissionLeaderSkillCutInView> knownMissionLeaderSkillCutInView;
static const KnownComponent<MissionLeaderSkillNameText> knownName;

// Paints only the part between two slanting borders. Each border is given by its places at the top and at the bottom,
// from 0 to 1 across the width.
static const Shader slanted(
    {.name = "slanted",
     .values = {{"_TopLeft", 0.f}, {"_BottomLeft", 0.f}, {"_TopRight", 1.f}, {"_BottomRight", 1.f}},
     .code = R"(
      colour *= step(mix(_BottomLeft, _TopLeft, at.y), at.x) * step(at.x, mix(_BottomRight, _TopRight, at.y));)",
     .usesPlace = true});

// ---- the name

void MissionLeaderSkillNameText::Initialize(std::string_view skillName2Line) {
  // The template only measures the lines and is copied for the letters; PlayAnimation switches on
  // the copies, not the template.
  letterTemplate->object.SetActive(false);
  const std::vector<std::string_view> lines = Strings::Split(skillName2Line, "\n");
  // Centres the lines around 0. With a height of 92, two lines lie at 46 and -46, and a single one
  // at 0.
  for (size_t i = 0; i < lines.size(); ++i)
    PlaceLetters(lines[i], lineHeight * (float(lines.size() - 1) / 2 - float(i)));
  object.SetActive(false);
}

// Lays out the whole line in the template first and then puts a copy at the middle of each glyph,
// so the letters end up spaced as in running text.
void MissionLeaderSkillNameText::PlaceLetters(std::string_view line, float y) {
  letterTemplate->SetText(std::string(line));
  const auto& glyphs = letterTemplate->Glyphs();
  for (size_t i = 0; i < glyphs.size(); ++i) {
    // Glyphs tell where they start in bytes, and a letter may take several. If the first starts at
    // 0 and the second at 3, the first letter is bytes 0 to 2; the last one reaches to the end of
    // the line.
    const size_t end = i + 1 < glyphs.size() ? size_t(glyphs[i + 1].byte) : line.size();
    const Vec2 middle = glyphs[i].area.Centre();
    Text& letter = Instantiate(*letterTemplate, &object);
    letter.SetText(std::string(line.substr(size_t(glyphs[i].byte), end - size_t(glyphs[i].byte))));
    letter.object.SetLocalPosition({middle.x, middle.y + y});
    charObjList.emplace_back(letter);
  }
}

void MissionLeaderSkillNameText::PlayAnimation() {
  constexpr double apart = 2 * filmFrame;
  object.SetActive(true);
  double delay = 0;
  // Each letter starts two frames after the one before. After five letters the delay stands at 10
  // frames, so the star plays at frame 15, when the last letter, which started at 8 and needs 8
  // frames, has all but landed.
  for (const Ref<Text>& letter : charObjList) {
    letter->object.SetActive(true);
    letter->object.SetLocalScale(4);
    letter->SetAlpha(0);
    FadeTo(*letter, 1, 4 * filmFrame).SetDelay(delay);
    ScaleTo(letter->object, 1, 8 * filmFrame).SetEase(Ease::OutCubic).SetDelay(delay);
    delay += apart;
  }
  // A name without glyphs leaves no last letter for the star to sit on, and back() must not be
  // called on an empty list.
  if (charObjList.empty()) return;
  starParticle->object.SetLocalPosition(charObjList.back()->object.LocalPosition() + Vec3{36, 36});
  DelayedCall(*this, delay + 5 * filmFrame, [this] { PlayParticle(starParticle); });
}

void MissionLeaderSkillNameText::Describe(Description& d) {
  using T = MissionLeaderSkillNameText;
  d.Members<&T::letterTemplate, &T::starParticle, &T::lineHeight>();
}

// ---- the cut-in

void MissionLeaderSkillCutInView::Initialize(const MissionCharacterInfo& shown, Vec2 screen) {
  leader = shown;
  Manager::MissionSkillEffectAddOptionTable::Info added;
  Manager::Store().mission_skill_effect_add_option->TryGetSkillEffectOverride(leader.missionCharaId, added);
  skill_motion_trigger = added.skill_motion_trigger;

  leaderSkillCameraman = Instantiate<CutInStage>(cameramanParent.Get());
  CutInStage& stage = *leaderSkillCameraman;
  stage.Film(*leaderSkillCutInImage, screen);
  miniChara = stage.AddFigure(fmt::format("mission_chara_{}", int(leader.missionCharaId)));
  const auto effect = [this](MiniCharaUtil::ParticleResourceType type) {
    return MiniCharaUtil::GetResourceParticle(leader.charaId, type, leader.missionCharaId);
  };
  bgParticle = stage.AddEffect(effect(TeamSkillBg), {0, 8}, 14, 0);
  mahoujinParticle = stage.AddEffect(effect(LeaderSkillMainMagicCircle), {}, 1, 10);
  mainParticle = stage.AddEffect(effect(LeaderSkillMain));
  // Without a two-line form the plain name is used.
  leaderSkillNameText->Initialize(leader.skillName2Line.empty() ? leader.skillName : leader.skillName2Line);
  leaderSkillFadeImage->SetAlpha(0);
  object.SetActive(false);
}

void MissionLeaderSkillCutInView::PlayAnimation() {
  object.SetActive(true);
  // The shader's own defaults let the whole image through, so the band has to be shut before the
  // first picture is drawn.
  ShowBorders(0);
  DelayedCall(*this, 2 * filmFrame, [this] {
    PlayStage();
    OpenBand();
  });
  DelayedCall(*this, 8 * filmFrame, [this] { leaderSkillNameText->PlayAnimation(); });
  // The flash takes 5 frames to rise and 5 to fade, so the view switches itself off 96 frames
  // after the start.
  DelayedCall(*this, 86 * filmFrame, [this] { Close(); });
}

void MissionLeaderSkillCutInView::SkipToResult() { EndShow(object); }

void MissionLeaderSkillCutInView::PlayStage() {
  constexpr double approach = 20 * filmFrame;
  const auto play = [](std::string_view sound) { Manager::AudioManager::Instance()->PlaySe(sound); };
  play("mission_skillcutin1_se");
  PlayParticle(bgParticle);
  PlayParticle(mahoujinParticle);
  // The first call sets the camera close up, and the second draws it back from there over 20
  // frames.
  leaderSkillCameraman->Look({0, 11}, 11);
  leaderSkillCameraman->Look({0, 5}, 19, approach, Ease::OutQuart);
  const auto act = [this](MiniKyaraAnimation motion) {
    if (miniChara) miniChara->PlayAnimation(motion);
  };
  // The general motion waits until the camera has come to rest; a motion of the skill's own has to
  // start with the camera move.
  if (skill_motion_trigger)
    act(MiniKyaraAnimation::exclusive_leader_skill);
  else
    DelayedCall(*this, approach, [act] { act(MiniKyaraAnimation::skill); });
  DelayedCall(*this, 4 * filmFrame, [this] { PlayParticle(mainParticle); });
  DelayedCall(*this, approach, [this] {
    Manager::AudioManager::Instance()->PlayVoice(MiniCharaUtil::GetVoiceNameLeaderSkill(leader.charaId));
  });
  DelayedCall(*this, 40 * filmFrame, [play] { play("mission_skillcutin2_se"); });
}

void MissionLeaderSkillCutInView::OpenBand() {
  // The fighters are hidden only when the band is fully open, because before that they can still
  // be seen beside it.
  TweenValue(*this, 0.f, 1.f, 0.3, [this](float share) { ShowBorders(share); }).OnComplete([this] {
    if (showFighters) showFighters(false);
  });
}

// A bright strip lies along each border.
void MissionLeaderSkillCutInView::ShowBorders(float share) {
  struct Border {
    std::string_view top, bottom;
    Vec2 open;  // at its top and at its bottom
    Image& strip;
  };
  // Shut, both borders share these places, 0.65 at the top and 0.4 at the bottom, so nothing is
  // left between them. The open places lie outside 0 to 1, which clears the whole image and
  // carries the strips off it.
  constexpr Vec2 closed{0.65f, 0.4f};
  const Vec2 size = leaderSkillCutInImage->object.Size();
  Material& band = leaderSkillCutInImage->OwnMaterial();
  for (const auto& [top, bottom, open, strip] :
       {Border{"_TopLeft", "_BottomLeft", {-0.1f, -0.8f}, *leaderSkillCutInLeftEdgeImage},
        Border{"_TopRight", "_BottomRight", {1.3f, 1.3f}, *leaderSkillCutInRightEdgeImage}}) {
    // Halfway, at a share of 0.5, the left border runs from 0.275 at the top to -0.2 at the
    // bottom, the right one from 0.975 to 0.85.
    const Vec2 now = Mix(closed, open, share);
    band.Set(top, now.x);
    band.Set(bottom, now.y);
    // Turns the border's slant into the strip's angle. On 720 by 1280 the shut border leans by
    // 0.25 * 720 = 180, which is about 8 degrees, and the strip's middle lies 18 right of the
    // centre. The sign is negative because a top that lies further right means a clockwise turn.
    const float lean = (now.x - now.y) * size.x;
    strip.object.SetLocalPosition({((now.x + now.y) / 2 - 0.5f) * size.x, 0});
    strip.object.SetLocalRotation({0, 0, -std::atan2(lean, size.y) * 180 / std::numbers::pi_v<float>});
  }
}

void MissionLeaderSkillCutInView::Close() {
  constexpr double flash = 5 * filmFrame;
  // The exchange happens while the white is complete: band, name and stage go and the fighters
  // return unseen. The view itself goes off last, since it still has to show the white fading.
  FadeTo(*leaderSkillFadeImage, 1, flash).OnComplete([this] {
    for (Visual* part : std::initializer_list<Visual*>{leaderSkillCutInImage.Get(), leaderSkillCutInLeftEdgeImage.Get(),
                                                       leaderSkillCutInRightEdgeImage.Get()})
      part->object.SetActive(false);
    leaderSkillNameText->object.SetActive(false);
    leaderSkillCameraman->object.SetActive(false);
    if (showFighters) showFighters(true);
    FadeTo(*leaderSkillFadeImage, 0, flash).OnComplete([this] { object.SetActive(false); });
  });
}

void MissionLeaderSkillCutInView::Describe(Description& d) {
  using T = MissionLeaderSkillCutInView;
  d.Members<&T::leaderSkillCutInImage, &T::leaderSkillFadeImage, &T::leaderSkillCutInLeftEdgeImage,
            &T::leaderSkillCutInRightEdgeImage, &T::leaderSkillNameText, &T::cameramanParent>();
}

}  // namespace Mission
