#include "framework/controls/usable.h"

#include "engine/description.h"
#include "engine/draw/image.h"
#include "engine/draw/material.h"
#include "engine/text/text.h"
#include "engine/text/text_effects.h"
#include "framework/controls/z8_button.h"

// A grey tint would turn warm colours muddy and swallow dark labels, and a white button would still look usable without
// its colours. So the picture is dyed in nearly the same slate whatever its colour, but what is drawn on it stays
// visible, and the labels are veiled in white. Materials do both, so that no colour has to be remembered.
constexpr std::string_view slate = "fill _FillColor=#868aa2 _Evenness=0.4", pale = "veil _Color=#f4f5fbe0";

static void SetLook(Visual& visual, std::string_view material, bool isOn) {
  visual.SetMaterial(isOn ? FindAsset<Material>(material) : Asset<Material>());
}

// An outlined label is legible on any ground, and the veil would merge it with its outline. One on a plate of its own
// stays as it is, too.
static void PaleLabels(const Image& button, bool isPale) {
  for (Text* label : button.object.GetAllInChildren<Text>())
    if (!label->object.Get<Outline>() && label->object.GetInParents<Image>() == &button) SetLook(*label, pale, isPale);
}

void SetUsable(Z8Button& button, bool isUsable) {
  button.SetOn(isUsable);
  if (Image* image = button.TargetImage()) Dim(*image, !isUsable);
}

void SetUsable(Image& button, bool isUsable) {
  Dim(button, !isUsable);
  button.SetTakesTaps(isUsable);
  if (auto* control = button.object.Get<Z8Button>()) control->SetOn(isUsable);  // its label still takes taps
}

void Dim(Image& button, bool isDimmed) {
  SetLook(button, slate, isDimmed);
  PaleLabels(button, isDimmed);
}

static const KnownComponent<ButtonDimmer> knownButtonDimmer;

void ButtonDimmer::OnEnable() { DimButton(true); }
void ButtonDimmer::OnDisable() { DimButton(false); }

void ButtonDimmer::DimButton(bool isDimmed) {
  if (Image* button = object.Parent()->GetInParents<Image>()) Dim(*button, isDimmed);
}
