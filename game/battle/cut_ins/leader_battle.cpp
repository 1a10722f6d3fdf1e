/*
 * Builds and plays a split-screen duel: a view stacks two half-height sides, each of which films
 * its own stage into an image, and starts both in the same call. The base side runs the timeline
 * that both kinds of side share, and the derived sides lay their own effects, camera moves and
 * poses over it. Initialize has to come before PlayAnimation, because it makes the stage, the
 * figure and the effects that the timed steps use. Every step is counted in frames from the start
 * of the play, so moving one mark does not shift the others.
 */
#include "battle/cut_ins/leader_battle.h"

#include "battle/cut_ins/cut_in_stage.h"
#include "battle/disaster_cut_in_data.h"
#include "data/data_manager.h"
#include "data/mission/mission_character_table.h"
#include "engine/draw/image.h"
#include "engine/draw/raw_image.h"
#include "engine/motion/tween.h"
#include "engine/particles/particles.h"
#include "figures/mini/figure_film.h"
#include "figures/mini/mini_chara_util.h"
#include "figures/mini/z8_mini_kyara.h"
#include "resources/audio_manager.h"
#include "util/colours.h"

namespace Mission {

using namespace MiniCharaUtil;
using enum ParticleResourceType;

static const KnownComponent<MissionLeaderBattleView> knownMissionLeaderBattleView;
static const KnownComponent<MissionLeaderBattleCameraman> knownLeader;
static const KnownComponent<MissionDisasterLeaderBattleCameraman> knownDisaster;

// Added to the marks from 130 on, which moves them as one block: the beam's mark of 130 falls on
// frame 142.5, that is 4.75 seconds at 30 frames a second.
static constexpr double LeaderBattleDelay = 12.5;  // frames, from the pose to the beam
static constexpr Vec2 chest{0, 7};

// ---- what both sides do

void LeaderBattleSide::Prepare(Vec2 size) {
  // Has to run before AddFigure and Add, since both work through the stage made here.
  object.SetSize(size);
  stage = Instantiate<CutInStage>(cameramanParent.Get());
  stage->Film(*film, size);
  whiteCurtain->SetAlpha(0);
  blackCurtain->SetAlpha(0);
  // Stays at nothing until the shared timeline lets it grow, at the very end.
  beamFade->object.SetLocalScale(0);
}

// Flips the filmed picture and the backdrop instead of the figure, so that camera moves and effect
// places can be written once and hold for either half.
void LeaderBattleSide::FaceLeft() {
  for (Object* part : {&film->object, &bgImage->object}) part->SetLocalScale({-1, 1, 1});
}

// The delay runs from this call, not from the step before. PlayAnimation makes its calls in one
// go, so their frames form a single timeline.
void LeaderBattleSide::At(double frames, std::function<void()> step) {
  DelayedCall(*this, frames * filmFrame, std::move(step));
}

// If the stage has no figure to give, figureFilm stays null as well, and the steps that need
// either of them are left out.
void LeaderBattleSide::AddFigure(std::string_view name, Colour auraColour, Vec2 position) {
  figure = stage->AddFigure(name, position);
  if (figure) figureFilm = stage->FilmAlone(*figure, auraColour);
}

Ref<Particles> LeaderBattleSide::Add(const Particles* effect, Vec2 position, float scale, int order) {
  return stage->AddEffect(effect, position, scale, order);
}

void LeaderBattleSide::PlayAnimation() {
  const float width = object.Size().x;
  PlayParticle(dustParticle);
  // The backdrop starts one full width to the side and needs 0.2 seconds to reach its place. Only
  // then is the half covered, so onCovered waits for the end of this move.
  bgImage->object.SetAnchoredPosition({width, 0});
  film->SetAlpha(0);  // the figure is hidden until its backdrop has slid in
  MoveAnchoredXTo(bgImage->object, 0, 0.2).OnComplete([this] {
    FadeTo(*film, 1, 2 * filmFrame);
    if (onCovered) onCovered();
  });
  At(21, [this] {
    PlayParticles(chargeParticleList);
    PlayParticle(chargeLeaderParticle);
  });
  if (figureFilm) {
    At(35, [this] { figureFilm->Flash(); });
    At(41, [this] { figureFilm->FadeAura(1, 0); });
  }
  // The white is complete 0.2 seconds, or 6 frames, after frame 54. A leader's camera jumps to the
  // close-up at frame 60, so the flash hides that cut, and the half-dark curtain is also put in
  // place behind it.
  At(54, [this] {
    FadeTo(*whiteCurtain, 1, 0.2).OnComplete([this] {
      blackCurtain->SetAlpha(0.55f);
      FadeTo(*whiteCurtain, 0, 0.2).SetDelay(2 * filmFrame);
    });
  });
  At(62, [this] { StopParticle(chargeLeaderParticle); });
  At(100, [this] { FadeTo(*blackCurtain, 0, 10 * filmFrame); });
  At(116, [] { Manager::AudioManager::Instance()->PlaySe("elevator_shine_se"); });
  At(LeaderBattleDelay + 130, [] { Manager::AudioManager::Instance()->PlaySe("leaderbattle_beam1_se"); });
  At(LeaderBattleDelay + 133, [this] { stage->Shake(0.06f, 1); });
  // Runs from frame 155.5 to 195.5, so this side's picture is finished about 6.5 seconds after the
  // start.
  At(LeaderBattleDelay + 143, [this] { ScaleTo(beamFade->object, 1, 40 * filmFrame).SetEase(Ease::Linear); });
  // The first shake starts at frame 145.5 and lasts one second, so this weaker one takes over at
  // 175.5, just as it ends.
  At(LeaderBattleDelay + 163, [this] { stage->Shake(0.04f, 20 * filmFrame, 2); });
}

// The derived sides declare no Describe of their own, so this one serves for them too.
void LeaderBattleSide::Describe(Description& d) {
  using T = LeaderBattleSide;
  d.Members<&T::cameramanParent, &T::film, &T::bgImage, &T::whiteCurtain, &T::blackCurtain, &T::beamFade>();
}

// ---- a leader

void MissionLeaderBattleCameraman::Initialize(const MissionCharacterInfo& shown,
                                              std::span<const MissionCharacterInfo> members, CampType ofCamp,
                                              Vec2 size) {
  leader = shown;
  camp = ofCamp;
  Prepare(size);
  // Pulls the character's colour 45 percent of the way towards a dark blue, so that the backdrop
  // differs by leader but stays dim.
  bgImage->SetColour(Mix(Util::GetCharacterColor(leader.charaId), Colour{0.1f, 0.1f, 0.25f}, 0.45f));
  AddFigure(fmt::format("mission_chara_{}", int(leader.missionCharaId)),
            camp == CampType::Own ? Colour() : Util::GetCharacterColor(leader.charaId));
  const auto effect = [this](ParticleResourceType type) {
    return GetResourceParticle(leader.charaId, type, leader.missionCharaId);
  };
  footMahoujinParticle = Add(effect(LeaderSkillMagicCircle), {}, 1, 10);
  beamMahoujinParticle = Add(effect(BattleMagicCircleAnm), chest + Vec2{7, 0});
  beamParticle = Add(effect(BattleBeam), chest + Vec2{7, 0});
  chargeLeaderParticle = Add(effect(BattleCharge), chest);
  // The angle comes from the member's place and not from the loop, so an empty slot leaves a gap
  // in the ring. Steps of 40 degrees give nine places to a full circle: place 2 stands at 80
  // degrees, about 1.7 to the right of the chest and 9.8 above it.
  for (const MissionCharacterInfo& member : members) {
    if (member.missionCharaId == MissionCharaId::none) continue;
    const float angle = float(member.place) * 40 * std::numbers::pi_v<float> / 180;
    chargeParticleList.push_back(Add(GetResourceParticle(member.charaId, BattleCharge, member.missionCharaId),
                                     chest + Vec2{std::cos(angle), std::sin(angle)} * 10, 0.4f));
  }
}

void MissionLeaderBattleCameraman::PlayAnimation() {
  const bool isOwn = camp == CampType::Own;
  const auto sound = [this, isOwn](double at, std::string_view name) {
    // Both sides play at the same time. Only the player's own asks for these sounds, so a duel of
    // two leaders starts each of them once.
    if (isOwn) At(at, [name] { Manager::AudioManager::Instance()->PlaySe(name); });
  };
  LeaderBattleSide::PlayAnimation();
  sound(0, "card_sparkle_se");
  sound(21, "leaderbattle_charge_se");
  sound(88, "mission_magic_circle_se");
  PlayParticle(footMahoujinParticle);
  // Begins with the camera 24 units to the side of the figure; from frame 9 it swings over to the
  // middle within 20 frames.
  stage->Look({-24, 7}, 9.5f);
  At(9, [this] { stage->Look({0, 7}, 9.5f, 20 * filmFrame, Ease::OutCubic); });
  At(60, [this] {  // a close-up of the face, with closed eyes
    if (figure) {
      // A speed of 0 holds the motion at the moment just set. The step at frame 116 sets the speed
      // back to 1, and the motion goes on from there.
      figure->SetMotionTime(Z8MiniKyara::anim_idle, Z8MiniKyara::anim_closeEyeTime);
      figure->SetAnimatorSpeed(0);
    }
    stage->Look({0, 11.5f}, 4.2f);
    stage->Look({0, 10.5f}, 5.5f, 32 * filmFrame);
  });
  At(100, [this] { stage->Look({1, 9.5f}, 6.5f, 10 * filmFrame); });
  At(116, [this] {
    if (figure) figure->SetAnimatorSpeed(1);
  });
  At(125, [this] { Aim(); });
  At(LeaderBattleDelay + 130, [this] { PlayParticle(beamParticle); });
  // Releases the pose that Aim froze at frame 125. This is frame 160.5, 18 frames after the beam
  // has started.
  At(LeaderBattleDelay + 148, [this] {
    if (figure) figure->SetAnimatorSpeed(1);
  });
}

// The camera and the magic circle do their part even without a figure; only the pose depends on
// it.
void MissionLeaderBattleCameraman::Aim() {
  stage->Look({9, 7}, 14, 8 * filmFrame);
  PlayParticle(beamMahoujinParticle);
  if (!figure) return;
  figure->SetMotionTime(Z8MiniKyara::anim_attack, StopTime());
  figure->SetAnimatorSpeed(0);
}

// Looks for an entry that matches both character and rarity, and falls back to the usual time.
// Character 17 with rarity 3 is held at 0.809, while the same character with rarity 1 has no entry
// and gets 0.62.
float MissionLeaderBattleCameraman::StopTime() const {
  using Manager::Rarity;
  struct Stop {
    int chara;
    Rarity rarity;
    float time;
  };
  constexpr Rarity n{1}, r{2}, sr{3}, ssr{4};
  constexpr float usual = 0.62f;
  static constexpr Stop stopDic[] = {
      {1, ssr, 0.772f}, {2, n, 0.773f},   {2, ssr, 0.771f}, {3, n, 0.266f},    {3, ssr, 0.666f}, {7, ssr, 0.72f},
      {8, n, 0.455f},   {8, ssr, 0.571f}, {9, sr, 0.494f},  {10, sr, 0.747f},  {12, sr, 0.726f}, {14, n, 0.711f},
      {14, r, 0.769f},  {17, r, 0.822f},  {17, sr, 0.809f}, {17, ssr, 0.781f}, {21, sr, 0.78f},  {21, ssr, 0.809f}};
  const Rarity rarity = Manager::Store().mission_character_table->GetInfo(leader.missionCharaId).rarity;
  for (const Stop& stop : stopDic)
    if (stop.chara == int(leader.charaId) && stop.rarity == rarity) return stop.time;
  return usual;
}

// ---- a disaster

void MissionDisasterLeaderBattleCameraman::Initialize(const DisasterCutInData* staging, int modelId, int form,
                                                      Vec2 size) {
  // Only the pointer is kept, and PlayAnimation reads through it again, so the staging has to
  // outlive this side.
  data = staging;
  Prepare(size);
  if (data) bgImage->SetColour(data->backgroundColor);
  AddFigure(DisasterCutInData::ModelNameOf(modelId, form), data ? data->auraColor : Colour(),
            data ? data->leaderBattleData.charaPos : Vec2());
  // Without staging the side still has its stage and its figure, with a default aura and place,
  // but no effects.
  if (!data) return;
  const DisasterCutInData::LeaderBattle& battle = data->leaderBattleData;
  mainParticle = Add(GetParticleResource(battle.mainParticleName), chest);
  eyeParticle = Add(GetParticleResource(battle.eyeParticleName), battle.eyeParticlePos);
  dustParticle = Add(GetParticleResource(battle.underParticleName), {}, 1, 10);
  chargeLeaderParticle = Add(GetParticleResource(battle.chargeParticleName), battle.chargeParticlePos);
  // A disaster has no members to take places from, so all nine places of the ring are filled.
  for (int slot = 0; slot < 9; ++slot) {
    const float angle = float(slot) * 40 * std::numbers::pi_v<float> / 180;
    chargeParticleList.push_back(Add(GetParticleResource(battle.chargeTeamMagicParticleName),
                                     battle.chargeParticlePos + Vec2{std::cos(angle), std::sin(angle)} * 10, 0.4f));
  }
}

void MissionDisasterLeaderBattleCameraman::PlayAnimation() {
  constexpr float baseCameraSize = 10;
  LeaderBattleSide::PlayAnimation();
  stage->Look(chest, baseCameraSize);
  // Holds the attack at its first moment; the staging's actionStartFrame sets it going.
  if (figure) {
    figure->SetMotionTime(Z8MiniKyara::anim_attack, 0);
    figure->SetAnimatorSpeed(0);
  }
  if (!data) return;
  const DisasterCutInData::LeaderBattle& battle = data->leaderBattleData;
  stage->FollowPath(battle.cameraPosText, battle.cameraSizeText, baseCameraSize);
  At(battle.mainParticleStartFrame, [this] {
    PlayParticle(mainParticle);
    PlayParticle(eyeParticle);
  });
  At(battle.actionStartFrame, [this] {
    if (figure) figure->SetAnimatorSpeed(1);
  });
  At(battle.shakeFrame, [this] { stage->Shake(0.06f, 1); });
  // The 30 frames are the one second that the shake before it lasts, so the two follow each other
  // without a gap.
  At(battle.shakeFrame + 30, [this] { stage->Shake(0.04f, 20 * filmFrame, 2); });
}

// ---- both halves

// Mirrors the upper side, so that the two leaders face each other.
void MissionLeaderBattleView::Place(LeaderBattleSide& side, float y) {
  // The order of the calls matters: PlayAnimation takes the first side placed for the player's
  // own.
  side.object.SetLocalPosition({0, y});
  if (y > 0) side.FaceLeft();
  sides.emplace_back(side);
}

void MissionLeaderBattleView::Initialize(const MissionCharacterInfo& own, const MissionCharacterInfo& rival,
                                         std::span<const MissionCharacterInfo> members, Vec2 screen) {
  // Rounding up keeps the height whole and still covers an odd screen: 1281 gives halves of 641,
  // placed at -320.5 and 320.5.
  const Vec2 half{screen.x, std::ceil(screen.y / 2)};
  for (const auto& [leader, camp] : {std::pair(&own, CampType::Own), std::pair(&rival, CampType::Rival)}) {
    auto& side = Instantiate<MissionLeaderBattleCameraman>(sidesParent.Get());
    side.Initialize(*leader, members, camp, half);
    Place(side, camp == CampType::Own ? -half.y / 2 : half.y / 2);
  }
  // PlayAnimation fills this border in either kind of duel. Switched off here, it does not show
  // against a rival.
  disasterBorderImage->object.SetActive(false);
  object.SetActive(false);
}

void MissionLeaderBattleView::Initialize(const MissionCharacterInfo& own, const DisasterCutInData* staging, int modelId,
                                         int form, std::span<const MissionCharacterInfo> members, Vec2 screen) {
  const Vec2 half{screen.x, std::ceil(screen.y / 2)};
  auto& leader = Instantiate<MissionLeaderBattleCameraman>(sidesParent.Get());
  leader.Initialize(own, members, CampType::Own, half);
  Place(leader, -half.y / 2);
  auto& disaster = Instantiate<MissionDisasterLeaderBattleCameraman>(sidesParent.Get());
  disaster.Initialize(staging, modelId, form, half);
  Place(disaster, half.y / 2);
  disasterBorderImage->SetFillAmount(0);
  object.SetActive(false);
}

void MissionLeaderBattleView::PlayAnimation() {
  object.SetActive(true);
  // Handed over at the start of the play, so the owner may set it after Initialize. Only one side
  // gets it, which keeps it to a single call although both backdrops slide in.
  sides.front()->onCovered = onCovered;
  for (const Ref<LeaderBattleSide>& side : sides) side->PlayAnimation();
  FillTo(*disasterBorderImage, 1, 0.1);
}

void MissionLeaderBattleView::Describe(Description& d) {
  using T = MissionLeaderBattleView;
  d.Members<&T::sidesParent, &T::disasterBorderImage>();
}

}  // namespace Mission
