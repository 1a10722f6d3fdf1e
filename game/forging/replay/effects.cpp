/*
 * Draws the moving parts of a replay: the background, damage numbers, flying hits, cut-ins and
 * banners, along with their sounds. The longer ones are tasks that the caller starts or awaits,
 * and they move objects by tweens. Many of these tweens are not awaited and would outlive a task
 * that is stopped, so the code that hides or restarts a part also kills its tweens. That lets the
 * same objects serve again after a skip.
 */
#include "forging/replay/effects.h"

#include "battle/stage_weather.h"
#include "data/data_manager.h"
#include "data/forging/battle_log.h"
#include "data/mission/mission_character_table.h"
#include "engine/draw/image.h"
#include "engine/draw/raw_image.h"
#include "engine/motion/tween.h"
#include "engine/templates/templates.h"
#include "engine/text/letter_animator.h"
#include "engine/text/text.h"
#include "engine/text/text_effects.h"
#include "engine/widgets/canvas_group.h"
#include "figures/mini/cut_in_motion.h"
#include "figures/mini/skill_cut_in_renderer.h"
#include "forging/header/environment_texts.h"
#include "framework/objects.h"
#include "resources/audio_manager.h"
#include "resources/resource_manager.h"
#include "util/colours.h"

using namespace Manager;

namespace Forging {

static const KnownComponent<ForgingBattleBackground> knownBackground;
static const KnownComponent<ForgingBattleDamageText> knownNumber;
static const KnownComponent<ForgingBattleDamageEffect> knownDamage;
static const KnownComponent<SkillCutIn> knownCutIn;
static const KnownComponent<PositionBanner> knownBanner;

static void PlaySe(std::string_view name) { AudioManager::Instance()->PlaySe(name); }

// ---- the place

std::string ForgingBattleBackground::PictureOf(MissionCharaPosition position) {
  return fmt::format("forging_battle_bg_{}", NameOf(position));
}

void ForgingBattleBackground::Show(MissionCharaPosition position, int weatherId) {
  picture->SetSprite(ResourceManager::Instance()->GetSpriteDirect(PictureOf(position)));
  weather->Show(*picture, weatherId);
}

void ForgingBattleBackground::ShakeGround(Side side) {
  constexpr float width = 30;
  Object& ground = *grounds.at(size_t(side));
  // The resting places are noted once, before the first shake. Read later, they could be taken in
  // the middle of a shake, and the ground would drift.
  if (groundPlaces.empty())
    for (const Ref<Object>& one : grounds) groundPlaces.push_back(one->AnchoredPosition());
  KillTweensOf(ground);
  const Vec2 rest = groundPlaces[size_t(side)];
  ground.SetAnchoredPosition(rest);
  // Four loops go out, back, out and back, so the ground ends where it began. An odd number would
  // leave it 30 to the side.
  MoveAnchoredXTo(ground, rest.x + width, 0.1).SetLoops(4, Loop::BackAndForth);
}

void ForgingBattleBackground::Describe(Description& d) {
  using T = ForgingBattleBackground;
  d.Members<&T::picture, &T::grounds, &T::weather>();
}

// ---- numbers

void ForgingBattleDamageText::Display(int number) {
  constexpr float larger = 9;
  const std::string digits = std::to_string(number);
  // A number may still be playing. Without this, two tasks would write to the same letters.
  Hide();
  // The first digit is set larger by a size tag: at font size 40, 1234 becomes
  // "<size=49>1</size>234".
  playing = StartTask(
      Play(fmt::format("<size={}>{}</size>{}", label->FontSize() + larger, digits.substr(0, 1), digits.substr(1))));
}

void ForgingBattleDamageText::Hide() {
  // Stopping the task comes first, so that it can't start more tweens. The letters' hops run on
  // their own and have to be killed separately.
  playing.Stop();
  KillTweensOf(*letters);
  label->SetText("");
  letters->Reset();
  if (icon) icon->SetAlpha(0);
}

Task<> ForgingBattleDamageText::Play(std::string text) {
  constexpr float height = 30;
  constexpr double hop = 0.4, interval = 0.07, stay = 0.5, fade = 0.4;
  label->SetText(text);
  letters->Reset();
  if (icon) icon->SetAlpha(1);
  const int count = letters->Count();
  for (int i = 0; i < count; ++i) {
    letters->SetAlpha(i, 0);
    // Each letter hops twice while its tween runs, the second time lower: the peaks are 26.25 at a
    // quarter and 18.75 at three quarters of the time. It is fully visible after the first third.
    // Letter i starts 0.07 s times i later, hence the wave.
    TweenValue(*letters, 0.f, 1.f, hop, [this, i](float share) {
      letters->SetAlpha(i, std::min(1.f, 3 * share));
      letters->SetOffset(i, {0, height * std::abs(std::sin(2 * std::numbers::pi_v<float> * share)) * (1 - share / 2)});
    }).SetDelay(interval * i);
  }
  // The hops are not awaited, so their time is added up here: three letters take 0.4 + 0.21 + 0.5
  // = 1.11 s until the fade.
  co_await Seconds(hop + interval * count + stay);
  co_await TweenValue(*letters, 1.f, 0.f, fade, [this, count](float alpha) {
    for (int i = 0; i < count; ++i) letters->SetAlpha(i, alpha);
    if (icon) icon->SetAlpha(alpha);
  });
  label->SetText("");
}

void ForgingBattleDamageText::Describe(Description& d) {
  d.Members<&ForgingBattleDamageText::label, &ForgingBattleDamageText::letters>();
  d.OptionalMembers<&ForgingBattleDamageText::icon>();
}

// ---- flying hits

Task<> ForgingBattleDamageEffect::Fly(Ref<Object> parent, Vec2 from, std::function<Vec2()> target) {
  constexpr double splashing = 1, flight = 0.58, afterglow = 0.5;
  constexpr float arc = 130;
  const Ref<ForgingBattleDamageEffect> effect = Instantiate<ForgingBattleDamageEffect>(parent.Get());
  // Scheduled at the start, for 2.08 s later, so the effect disappears even if this task is
  // stopped on the way. The last 0.5 s lie after the arrival, when Fly has already returned to its
  // caller.
  Destroy(effect->object, splashing + flight + afterglow);
  effect->object.SetAnchoredPosition(from);
  effect->light->SetActive(false);
  PlaySe("devereru_duobattle_greate_success_exp_se");
  co_await Seconds(splashing);
  effect->splash->SetActive(false);
  effect->light->SetActive(true);
  // The target is asked for only now, after the splash, so the flight aims at where it is at
  // take-off. It does not follow later movement.
  const Vec2 way = target() - from;
  const auto move = [light = effect->light, way](float share) {
    // The sine is 0 at both ends, so the arc changes neither start nor arrival. Halfway it pushes
    // the light 130 against its horizontal direction: for a way of -400 the light is at -200 + 130
    // = -70. Positions are relative to the effect, which stands at the start.
    const float sideways = arc * std::sin(std::numbers::pi_v<float> * share);
    light->SetAnchoredPosition(way * share + Vec2{way.x < 0 ? sideways : -sideways, 0});
  };
  co_await TweenValue(*effect->light, 0.f, 1.f, flight, move).SetEase(Ease::OutQuad);
}

void ForgingBattleDamageEffect::Describe(Description& d) {
  d.Members<&ForgingBattleDamageEffect::splash, &ForgingBattleDamageEffect::light>();
}

// ---- cut-ins

constexpr double opening = 1. / 6;

void SkillCutIn::Resize(float height) {
  // Opening and closing use the same band, so an unfinished change must not work against the new
  // one.
  KillTweensOf(*band);
  ResizeTo(*band, {band->Size().x, height}, opening).SetEase(Ease::InQuad);
}

// One renderer serves all fighters, since its pictures are large.
Task<> SkillCutIn::Play(MissionCharaId form, std::string skillName, Kind kind) {
  constexpr float nameWay = 720;
  constexpr double sweep = 23. / 30, closed = 0.3;
  // Created at the first use and kept. It hangs beside the cut-in rather than under it, so hiding
  // the cut-in does not switch it off; OnDisable hides it explicitly.
  if (!renderer) renderer = Instantiate<MiniCharaSkillCutInRenderer>(object.Parent());
  // Awaited before the cut-in is switched on, so the previous fighter's picture doesn't show.
  film->SetTexture(co_await renderer->Initialize(form));
  const auto& row = Store().mission_character_table->GetInfo(form);
  const bool isLeader = kind == Kind::Leader;
  for (const Ref<Image>& stripe : stripes) {
    stripe->object.SetActive(!isLeader);
    stripe->SetColour(Util::GetCountryColor(row.kuni));
  }
  skillNameText->SetText(std::move(skillName));
  if (!isLeader) skillNameText->object.Get<Outline>()->SetColour(Util::GetSkillNameOutlineColor(row.chara_id));
  leaderMark->SetActive(isLeader);
  object.SetActive(true);
  PlaySe(isLeader ? "mission_leader_skillcutin_se" : "mission_skillcutin1_se");
  Resize(openHeight);
  const float length = renderer->PlayAnimation(!isLeader);
  if (!isLeader) CrossStripes();
  nameGroup->SetAnchoredPosition({-nameWay, nameGroup->AnchoredPosition().y});
  // The name crosses from -720 to 720, in about 1.17 s for a leader and 1.53 s for a member.
  MoveAnchoredXTo(*nameGroup, nameWay, isLeader ? sweep + 0.4 : 2 * sweep)
      .SetEase(MiniCharaSkillCutInHelper::SkillNameTextMoveCurve());
  // The renderer's animation decides how long the band stays open. The wait after closing is 0.3
  // s, longer than the sixth of a second that the band needs to shrink.
  co_await Seconds(length);
  Resize(0);
  co_await Seconds(closed);
  Hide();
}

void SkillCutIn::CrossStripes() {
  // The sign changes with each stripe, so neighbours run in opposite directions: the first from
  // 300 to -300, the second from -300 to 300.
  float from = 300;
  for (const Ref<Image>& stripe : stripes) {
    stripe->object.SetAnchoredPosition({from, stripe->object.AnchoredPosition().y});
    MoveAnchoredXTo(stripe->object, -from, 3).SetEase(Ease::Linear);
    from = -from;
  }
}

void SkillCutIn::Hide() { object.SetActive(false); }

// Does the cleaning up here and not in Hide, so that it also happens when the object is switched
// off in another way. The band goes back to height 0, from which the next Play opens it.
void SkillCutIn::OnDisable() {
  for (const Ref<Object>& part : {band, nameGroup}) KillTweensOf(*part);
  for (const Ref<Image>& stripe : stripes) KillTweensOf(stripe->object);
  band->SetSize({band->Size().x, 0});
  if (renderer) renderer->Hide();
}

void SkillCutIn::Describe(Description& d) {
  using T = SkillCutIn;
  d.Members<&T::band, &T::leaderMark, &T::nameGroup, &T::stripes, &T::film, &T::skillNameText, &T::openHeight>();
}

// ---- banners

void PositionBanner::SetStageData(const Environment& environment) {
  const Candidates facts = Candidates::Of(environment);
  placeText->SetText(PlaceText(facts.places));
  weatherText->SetText(WeatherText(facts.weathers));
  advantageText->SetText(ParamText(facts.positiveParams));
  disadvantageText->SetText(ParamText(facts.negativeParams));
}

Task<> PositionBanner::DisplayStart(MissionCharaPosition position) {
  constexpr float outside = 900;
  PlaySe("mission_position_start_se");
  PlaySe(fmt::format("mission_position_start_{}_se", NameOf(position)));
  ShowOnly(ends, -1);
  // The positions' values start at 1, the list at 0. An index of -1, as for the ends, matches none
  // and so hides them all.
  ShowOnly(positions, int(position) - 1);
  start->SetActive(true);
  environmentRect->SetAnchoredPosition({outside, environmentRect->AnchoredPosition().y});
  MoveAnchoredXTo(*environmentRect, 0, 0.15);
  // Counted from the start of the entrance, which takes 0.15 s, so the text rests for 0.75 s. It
  // then leaves on the side opposite to the one it came from.
  co_await Seconds(0.9);
  co_await MoveAnchoredXTo(*environmentRect, -outside, 0.4);
  start->SetActive(false);
}

Task<> PositionBanner::DisplayEnd(End end) {
  // The value of End picks both the sound, numbered from 1, and the banner, numbered from 0, so
  // the list of ends must keep the enum's order.
  PlaySe(fmt::format("mission_position_finish{}_se", int(end) + 1));
  ShowOnly(ends, int(end));
  co_await Seconds(1.5);
  ShowOnly(ends, -1);
}

// For a banner that is cut short: DisplayStart and DisplayEnd clear up only when they run to their
// end.
void PositionBanner::Hide() {
  KillTweensOf(*environmentRect);
  start->SetActive(false);
  ShowOnly(ends, -1);
}

void PositionBanner::Describe(Description& d) {
  using T = PositionBanner;
  d.Members<&T::start, &T::environmentRect, &T::positions, &T::ends, &T::placeText, &T::weatherText, &T::advantageText,
            &T::disadvantageText>();
}

}  // namespace Forging
