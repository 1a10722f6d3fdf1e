/*
 * Fades a picture over the screen in and out through the _Alpha of its material, and moves its
 * pattern in OnUpdate. The fades use unscaled time, so they don't depend on the game's speed.
 * isEnabled holds what was asked for last, Show or Hide, and is looked at again when a fade-out
 * ends.
 */
#include "framework/windows/loading_curtain.h"

#include "engine/description.h"
#include "engine/draw/material.h"
#include "engine/draw/raw_image.h"
#include "engine/draw/shader.h"
#include "engine/motion/tween.h"
#include "engine/time.h"

static const KnownComponent<LoadingCurtain> knownLoadingCurtain;

// Ten tiles across, which move from the upper right to the lower left.
static const Shader curtainShader({"curtain",
                                   {{"_Alpha", 0.f}, {"_Move", 0.f}},
                                   "colour = texture(_MainTex, uv * 10.0 + _Move) * tint * _Alpha;"});

constexpr std::string_view alpha_str = "_Alpha", move_str = "_Move";
constexpr double fadeSeconds = 0.3;
constexpr float secondsPerTile = 25;

void LoadingCurtain::OnCreate() { IsRawImage = dynamic_cast<RawImage*>(curtainImage.Get()) != nullptr; }

void LoadingCurtain::Show(std::function<void()> onComplete) {
  if (renderTextureObjectRoot) renderTextureObjectRoot->SetActive(true);
  isEnabled = true;
  // A curtain that is fully there needs no fade: onComplete comes after 0 seconds and the pattern
  // goes on from its place. Otherwise the pattern starts again from 0.
  const bool isShown = curtainImage->OwnMaterial().Get<float>(alpha_str) == 1;
  if (!isShown) time = 0;
  MaterialTo(*curtainImage, alpha_str, 1, isShown ? 0 : fadeSeconds).SetUnscaled().OnComplete([onComplete] {
    if (onComplete) onComplete();
  });
}

void LoadingCurtain::Hide(std::function<void()> onComplete) {
  isEnabled = false;
  MaterialTo(*curtainImage, alpha_str, 0, fadeSeconds).SetUnscaled().OnComplete([this, onComplete] {
    OnHideComplete(onComplete);
  });
}

void LoadingCurtain::OnHideComplete(const std::function<void()>& onComplete) {
  if (onComplete) onComplete();
  // onComplete may have called Show again; the objects on the curtain must then stay active.
  if (!isEnabled) HideRenderTextureObjectRoot();
}

void LoadingCurtain::HideRenderTextureObjectRoot() {
  if (renderTextureObjectRoot && disableRenderTextureCameraOnHide) renderTextureObjectRoot->SetActive(false);
}

void LoadingCurtain::OnUpdate() {
  if (!isEnabled || IsRawImage) return;
  // The shader adds this to coordinates that count tiles, so 1 moves the pattern by one tile, a
  // tenth of the picture, in 25 seconds.
  time += Time::Delta() / secondsPerTile;
  curtainImage->OwnMaterial().Set(move_str, time);
}

void LoadingCurtain::Describe(Description& d) {
  using T = LoadingCurtain;
  d.Members<&T::curtainImage, &T::disableRenderTextureCameraOnHide>();
  d.OptionalMembers<&T::renderTextureObjectRoot>();
}
