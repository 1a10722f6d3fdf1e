/*
 * Plays the character's voice lines one at a time, each with its message and a matching face.
 * PlayCharacterVoice starts a line if its priority allows, OnUpdate notices when the sound has
 * ended, and HideText then clears the caption and frees the priority. A second task, noMove, waits
 * to speak to an idle player. SetVoiceCache must run first, since it supplies both the scene and
 * the clips.
 */
#include "minigames/af2026/play/character_voice_player.h"

#include "engine/draw/image.h"
#include "engine/sound/audio_source.h"
#include "engine/text/text.h"
#include "minigames/af2026/play/character_icon_blink.h"
#include "resources/resource_manager.h"
#include "util/debug.h"

namespace AF2026 {

using namespace AF2026Util;

static const KnownComponent<CharacterVoicePlayer> knownCharacterVoicePlayer;

void CharacterVoicePlayer::SetVoiceCache(AF2026SceneManager& scene) {
  sceneManager = scene;
  voiceClipCache.clear();
  const int chara = int(scene.charaId);
  for (int type = 1; type <= Tables().Voice.GetVoiceTypeCount(chara); ++type) {
    const std::string name = Tables().Voice.GetVoiceFileName(chara, type);
    // A missing clip is logged and left out of the map, so PlayCharacterVoice later skips that
    // line and the game goes on.
    if (const Asset<AudioClip> clip = Manager::ResourceManager::Instance()->GetObjectDirect(name))
      voiceClipCache[type] = clip;
    else
      Debug::LogErrorFormat("CharacterVoicePlayer: voice clip not found. fileName={}, type={}, charaId={}", name, type,
                            chara);
  }
}

void CharacterVoicePlayer::PlayCharacterVoice(CharacterVoiceType type) {
  const int priority = Tables().Voice.GetVoicePriority(int(type));
  const VoiceInfo* info = Tables().Voice.GetVoiceInfo(int(sceneManager->charaId), int(type));
  const auto clip = voiceClipCache.find(int(type));
  // An equal priority is refused too: while a line of priority 3 counts, another 3 is ignored and
  // a 4 replaces it.
  if (nowPlayingPriority >= priority || !info || clip == voiceClipCache.end()) return;
  // The old hiding task must end here, or it would clear the new caption and free the priority in
  // the middle of the new line.
  hiding.Stop();
  noMove.Stop();
  isVoicePlaying = false;
  audioSource->SetClip(clip->second);
  audioSource->Play();
  SetCharacterIconAndText(*info);
  nowPlayingPriority = priority;
}

void CharacterVoicePlayer::SetCharacterIconAndText(const VoiceInfo& info) {
  // This relies on the order of the enum: each type from ResultRankA on goes to the result
  // screen's text and icon.
  const bool isOfResult = info.type >= int(CharacterVoiceType::ResultRankA);
  characterIconBlink->StopBlinkLoop();
  characterTextObject->SetActive(!isOfResult);
  (isOfResult ? resultCharacterText : characterText)->SetText(info.message);
  const FaceType face{info.faceType};
  isOfResult ? resultIconImage->SetSprite(characterIconBlink->GetIconSprite(face))
             : characterIconBlink->SetIconSprite(face);
}

void CharacterVoicePlayer::OnUpdate() {
  if (audioSource->IsPlaying()) {
    // The flag remembers that sound was heard, so the branch below runs once, in the first frame
    // after it ends.
    isVoicePlaying = true;
  } else if (std::exchange(isVoicePlaying, false)) {
    hiding = StartTask(HideText());
    if (sceneManager->State == AF2026SceneManager::GameDisplayState::MainGame) StartNoMoveVoiceDelay();
  }
}

Task<> CharacterVoicePlayer::HideText() {
  constexpr double CHARACTER_TEXT_HIDE_DELAY = 2;
  co_await Seconds(CHARACTER_TEXT_HIDE_DELAY);
  nowPlayingPriority = 0;
  characterTextObject->SetActive(false);
  characterIconBlink->StartBlinkLoop();
}

void CharacterVoicePlayer::StopVoice() {
  audioSource->Stop();
  hiding.Stop();
  noMove.Stop();
  isVoicePlaying = false;
  nowPlayingPriority = 0;
  characterTextObject->SetActive(false);
}

void CharacterVoicePlayer::StartNoMoveVoiceDelay() {
  noMove.Stop();
  noMove = StartTask(SpeakOfIdleness());
}

Task<> CharacterVoicePlayer::SpeakOfIdleness() {
  const float usual = Tables().Setting.gameGlobalSetting.noMoveVoiceInterval;
  // A debug value of 0 counts as set; only a negative one falls back to the table.
  co_await Seconds(debugNoMoveVoiceInterval >= 0 ? debugNoMoveVoiceInterval : usual);
  noMove = {};  // otherwise, playing the line would stop this task
  PlayCharacterVoice(CharacterVoiceType::NoMove);
}

void CharacterVoicePlayer::Describe(Description& d) {
  using T = CharacterVoicePlayer;
  d.Members<&T::audioSource, &T::characterTextObject, &T::characterText, &T::resultCharacterText, &T::resultIconImage,
            &T::characterIconBlink>();
}

}  // namespace AF2026
