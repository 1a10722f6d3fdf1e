/*
 * Shows the skill gauge around the character's icon and runs the skill when the button is pressed.
 * UpdateSkillUI redraws everything from the game's current points. UseSkill tells the game that a
 * skill begins and starts SkillAction, which plays the cut-in, then the skill's own effect, and
 * finally tells the game that the skill has ended. The effects receive callbacks that make the
 * actual change to the game, so they decide at which moment it happens.
 */
#include "minigames/af2026/play/character_skill_button.h"

#include "engine/draw/image.h"
#include "framework/controls/z8_button.h"
#include "minigames/af2026/play/character_voice_player.h"
#include "minigames/af2026/play/main_game_manager.h"
#include "minigames/af2026/play/skill_effect.h"
#include "minigames/af2026/skill_colours.h"

namespace AF2026 {

using namespace AF2026Util;

static const KnownComponent<CharacterSkillButton> knownCharacterSkillButton;

void CharacterSkillButton::Init(MainGameManager& game) {
  manager = game;
  // A skill still running from before would otherwise go on and call EndSkill in the newly started
  // game.
  action.Stop();
  manager->Effect()->Init(game.Game().Skill(), game.Scene().charaId);
  UpdateSkillUI();
}

void CharacterSkillButton::TellGaugeIsFull() {
  PlaySe(SE_SKILL_MAX);
  manager->Voices()->PlayCharacterVoice(CharacterVoiceType::SkillActive);
}

// ---- the gauge

void CharacterSkillButton::UpdateSkillUI() {
  const JewelGame& game = manager->Game();
  // Converted before dividing, since dividing whole numbers would give 0 until the gauge is full.
  const float fill = float(game.SkillPoint()) / float(game.SkillPointToActivate());
  const bool isFull = fill >= 1;
  const Colour colour = SkillColour(game.Skill()), plain{1, 0.965f, 0.86f};
  skillPointFillImage->SetFillAmount(fill);
  skillPointFillImage->SetColour(colour);
  skillFrameImage->SetColour(isFull ? colour : plain);
  characterIconFrameImage->SetColour(isFull ? colour : plain);
  // The effect for a full gauge also goes off once the game is finished, though the gauge stays
  // full.
  manager->Effect()->SkillPointMaxEffect(isFull && !game.IsGameFinish());
  skillButton->SetOn(game.CanUseSkill());
  UpdateSkillPointCap(fill);
}

float CharacterSkillButton::TipAngle(float fillAmount) {
  constexpr float capAngleOffset = -3, quarter = 90;
  // The tip runs clockwise over a quarter circle: 177 degrees when empty, 132 at half and 87 when
  // full.
  return 180 + capAngleOffset - quarter * std::clamp(fillAmount, 0.f, 1.f);
}

void CharacterSkillButton::UpdateSkillPointCap(float fillAmount) {
  constexpr float ring = 131, degree = std::numbers::pi_v<float> / 180;  // ring: the radius of the gauge's centre line
  const float angle = TipAngle(fillAmount);
  // The cap rounds off the end of a partly filled gauge, so it is hidden when the gauge is empty
  // or full.
  skillPointCapRect->SetActive(fillAmount > 0 && fillAmount < 1);
  // At half, 132 degrees on a radius of 131 puts the cap at about (-88, 97) from its anchor.
  skillPointCapRect->SetAnchoredPosition(Vec2{std::cos(angle * degree), std::sin(angle * degree)} * ring);
  skillPointCapRect->SetLocalRotation({0, 0, angle});
}

// ---- the skill

void CharacterSkillButton::UseSkill() {
  if (!manager->Game().CanUseSkill() || manager->IsWindowOpen()) return;
  // Must come before the task starts, and is paired with the EndSkill at the end of SkillAction.
  manager->Game().BeginSkill();
  manager->Voices()->PlayCharacterVoice(CharacterVoiceType::SkillUse);
  manager->Effect()->PlaySkillUseParticle();
  action = StartTask(SkillAction());
}

Task<> CharacterSkillButton::SkillAction() {
  PlaySe(SE_SKILL_CUTIN);
  co_await manager->Effect()->PlayCutIn();
  co_await RunSkill();
  manager->Game().EndSkill();
}

// This isn't a coroutine itself: it returns the effect's task for SkillAction to await. The
// callbacks can run after it has returned, so they copy play and don't refer to the local
// variable.
Task<> CharacterSkillButton::RunSkill() {
  const auto play = [this](int num = 0) { PlaySe(GetSkillSEFileName(int(manager->Game().Skill()), num)); };
  const Vec2 jewel = manager->NowJewelPlace();
  play(1);
  switch (manager->Game().Skill()) {
    case SkillType::UpgradeNowJewel:
      return manager->Effect()->PlayJewelLevelUpEffect(jewel, [this] { manager->Game().UpgradeNowJewel(); });
    case SkillType::RerollNowJewel:
      return manager->Effect()->PlayRerollEffect(jewel, [this] { manager->Game().RerollNowJewel(); });
    case SkillType::Shake: {
      const PhysicsInfo& physics = manager->Physics();
      return manager->Effect()->PlaySkillShakeEffect(physics.shakeDuration, [this, play] {
        // Shake has a single sound file, so this repeats the sound from above when the shaking
        // starts.
        play();
        manager->Game().pot.Shake(manager->Physics().shakeDuration, manager->Physics().shakeMagnitude);
      });
    }
    // Handles DeleteRandomJewel. The effect gets the places of the jewels that were removed; if
    // there were none, the second sound is left out and the list is empty.
    default:
      return manager->Effect()->PlayDeleteJewelEffect([this, play] {
        std::vector<Vec2> places;
        for (const Pot::Made& gone : manager->Game().DeleteRandomJewel()) places.push_back(gone.at);
        if (!places.empty()) play(2);
        return places;
      });
  }
}

void CharacterSkillButton::Describe(Description& d) {
  using T = CharacterSkillButton;
  d.Members<&T::skillPointCapRect, &T::skillButton, &T::skillPointFillImage, &T::skillFrameImage,
            &T::characterIconFrameImage, &T::UseSkill>();
}

}  // namespace AF2026
