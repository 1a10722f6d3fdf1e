/*
 * Loads a sound by its typed file name and plays it as music, effect or voice. Opening the window
 * stops the title's music and closing it starts it again, so each Open needs its Close.
 */
#include "boot/debug/menu/sound_cheat.h"

#include "engine/description.h"
#include "engine/sound/audio_clip.h"
#include "engine/text/text.h"
#include "engine/widgets/input_field.h"
#include "resources/audio_manager.h"
#include "resources/resource_manager.h"

using namespace Manager;

namespace Z8 {

static const KnownComponent<Debug_SoundCheat> knownDebug_SoundCheat;

void Debug_SoundCheat::Open() {
  AudioManager::Instance()->StopBgm(AudioManager::bgm_fade_time);
  DebugWindow::Open();
}

void Debug_SoundCheat::Close() {
  DebugWindow::Close();
  AudioManager::Instance()->PlayBgm(CommonBGM::title);
}

void Debug_SoundCheat::Clear() {
  sound_file_name_input->SetText("");
  result_text->SetText("");
}

void Debug_SoundCheat::Play(int type) {
  const std::string& fileName = sound_file_name_input->GetText();
  if (fileName.empty()) return result_text->SetText("ファイル名を入力してください");
  // The coroutine takes the name by value, so editing the field during the download doesn't change
  // what is played.
  StartRoutine(LoadAndPlay(SoundType(type), fileName));
}

Task<> Debug_SoundCheat::LoadAndPlay(SoundType type, std::string fileName) {
  const AnyAsset asset = co_await ResourceManager::Instance()->GetObjectAsync(fileName);
  // An asset that exists but isn't an audio clip is reported as not found too. The type is looked
  // at only after this test, so nothing is played on failure.
  if (!asset.As<AudioClip>()) co_return result_text->SetText("ファイルが見つかりませんでした");
  AudioManager& audio = *AudioManager::Instance();
  if (type == BGM_TYPE) audio.PlayBgm(fileName);
  if (type == SE_TYPE) audio.PlaySe(fileName);
  if (type == VOICE_TYPE) audio.PlayVoice(fileName);
  result_text->SetText("DL成功");
}

void Debug_SoundCheat::Describe(Description& d) {
  using T = Debug_SoundCheat;
  DebugWindow::Describe(d);
  d.Members<&T::sound_file_name_input, &T::result_text, &T::Play>();
}

}  // namespace Z8
