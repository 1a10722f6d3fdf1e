/*
 * Swaps the pictures of a character's face, either on request or in an endless blinking task. Init
 * loads the faces and starts the blinking, so it has to come before the other methods. To hold
 * another expression, stop the loop first, because the loop sets pictures of its own.
 */
#include "minigames/af2026/play/character_icon_blink.h"

#include "core/random.h"
#include "engine/draw/image.h"

namespace AF2026 {

using AF2026Util::FaceType;

static const KnownComponent<CharacterIconBlink> knownCharacterIconBlink;

void CharacterIconBlink::Init(Manager::CharaId id) {
  for (const FaceType face : {FaceType::Normal, FaceType::CloseEye, FaceType::Special})
    faces[face] = AF2026Util::GetIconSprite(id, face);
  StartBlinkLoop();
}

Asset<Sprite> CharacterIconBlink::GetIconSprite(FaceType face) const {
  return faces.at(faces.contains(face) ? face : FaceType::Normal);
}

void CharacterIconBlink::SetIconSprite(FaceType face) {
  if (faces.contains(face)) characterIconImage->SetSprite(faces.at(face));
}

void CharacterIconBlink::StartBlinkLoop() {
  // Ends a loop that is still running, so that two of them don't change the picture in turns.
  StopBlinkLoop();
  SetIconSprite(FaceType::Normal);
  blinking = StartTask(Blink());
}

void CharacterIconBlink::StopBlinkLoop() {
  // Without a running loop the picture is left alone, so a repeated stop doesn't wipe out an
  // expression set in between.
  if (!blinking.IsRunning()) return;
  blinking.Stop();
  // The loop may have been stopped with the eyes closed.
  SetIconSprite(FaceType::Normal);
}

static FrameWait SomeSeconds(Vec2 range) { return Seconds(Random::Shared().Float(range.x, range.y)); }

Task<> CharacterIconBlink::CloseEyes() {
  SetIconSprite(FaceType::CloseEye);
  co_await SomeSeconds(blinkCloseSecondsRange);
  SetIconSprite(FaceType::Normal);
}

Task<> CharacterIconBlink::Blink() {
  while (true) {
    co_await SomeSeconds(blinkIntervalSecondsRange);
    co_await CloseEyes();
    // A roll of 0.5 ends the round after one blink; a roll of 0.1 is below 0.15 and adds a quick
    // second one.
    if (Random::Shared().Float(0, 1) >= blinkDoubleChance) continue;
    co_await SomeSeconds(blinkDoubleCloseSecondsRange);
    co_await CloseEyes();
  }
}

void CharacterIconBlink::Describe(Description& d) {
  using T = CharacterIconBlink;
  d.Members<&T::characterIconImage>();
}

}  // namespace AF2026
