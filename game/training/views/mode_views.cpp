/*
 * Fills the gauge, switches the terminal's input, and runs the animations of the band and the
 * plate. Both get their pictures ready in OnCreate, where the band also builds its material, the
 * one place that reads its colour and strength. The band returns its animation as a task for the
 * caller to await, while the plate runs its own as a routine, which SkipCutInPlate can stop.
 */
#include "training/views/mode_views.h"

#include "engine/draw/material.h"
#include "engine/draw/packed_texture.h"
#include "engine/widgets/canvas_group.h"
#include "framework/controls/fit_text.h"
#include "framework/controls/z8_button.h"
#include "framework/pictures.h"
#include "training/views/ikusei_sound_manager.h"
#include "training/views/ikusei_view_util.h"

namespace Ikusei {

static const BuiltInPictures modePictures("run_modes");

void GaugeActionButton::SetGauge(float share, const std::string& text) {
  barImage->SetFillAmount(share);
  gaugeText->SetText(text);
}

void GaugeActionButton::Describe(Description& d) {
  BasicActionButton::Describe(d);
  d.Members<&GaugeActionButton::barImage, &GaugeActionButton::gaugeText>();
}

std::string StaminaCost(int cost, int stamina, std::string_view lacking) {
  if (cost == 0) return "";
  const std::string text = fmt::format("スタミナ -{}", cost);
  // A cost equal to the stamina can still be paid: 20 of 20 stays plain, 20 of 19 is coloured.
  return cost <= stamina ? text : fmt::format("<color={}>{}</color>", lacking, text);
}

void ModeTerminal::SetBlocksRaycasts(bool blocks) {
  // The panel's object must carry a CanvasGroup.
  CanvasGroup& group = *panel->object.Get<CanvasGroup>();
  group.SetInteractable(blocks);
  group.SetTakesTaps(blocks);
}

void ModeTerminal::Describe(Description& d) { d.Members<&ModeTerminal::panel, &ModeTerminal::backButton>(); }

// Pure colours are too bright beside the game's pastels, green most of all.
static Colour Soften(Colour pure) {
  constexpr float brightest = 0.66f;
  const Colour soft = Mix(pure, Colour{}, 0.5f);
  const float brightness = 0.3f * soft.r + 0.59f * soft.g + 0.11f * soft.b;
  // Scales all channels by the same factor, which keeps the hue: a brightness of 0.88 gives 0.66 /
  // 0.88 = 0.75. The limit of 1 leaves darker colours as they are.
  return Mix(Colour{0, 0, 0}, soft, std::min(1.f, brightest / brightness));
}

void ModeBand::OnCreate() {
  baseImage->SetMaterial(IkuseiUtil::GetFillOnGrayscaleTextureMaterial(Soften(fillColor), strength));
  PackedTexture::Prefetch(baseImage->GetSprite());
}

Task<> ModeBand::Show(std::string_view sound) {
  constexpr float margin = 20;
  // The width is the text's own, but the height comes from its parent: a parent of 120 leaves 100.
  FitText(*text, {text->object.Size().x, text->object.Parent()->Size().y - margin}, 34, 22);
  // The lambda holds only a view of the sound's name, so the caller's characters must last until
  // the sound has been played.
  return IkuseiUtil::AnimateSpecialCommandCutIn(mask, baseImage->object,
                                                Unowned{[sound] { IkuseiSoundManager::PlaySE(sound); }});
}

Task<> ModeBand::Show(std::string words, std::string_view sound) {
  // The words must be set first, since the other Show fits the text that is there.
  text->SetText(words);
  return Show(sound);
}

void ModeBand::Describe(Description& d) {
  using T = ModeBand;
  d.Members<&T::mask, &T::baseImage, &T::text, &T::fillColor, &T::strength>();
}

void ModePlate::OnCreate() { PackedTexture::Prefetch(cutInPlate->object.Get<Image>()->GetSprite()); }
void ModePlate::ShowCutInPlate() { StartRoutine(IkuseiUtil::AnimateCutInPlate(cutInPlate, {0, 0, 0})); }

void ModePlate::SkipCutInPlate() {
  // A stopped animation can't hide the plate any more, so the next line does.
  StopAll();
  cutInPlate->object.SetActive(false);
}

void ModePlate::Describe(Description& d) { d.Members<&ModePlate::cutInPlate>(); }

}  // namespace Ikusei
