// Z8::Debug_SoundCheat: plays any music, sound effect or voice by its file name.
#pragma once

#include "boot/debug/menu/debug_window.h"

namespace Z8 {

class Debug_SoundCheat : public Title::DebugWindow {
 public:
  void Open() override;   // silences the title's music
  void Close() override;  // restarts it
  static void Describe(Description& d);

 private:
  enum SoundType { BGM_TYPE, SE_TYPE, VOICE_TYPE };

  void Clear() override;
  void Play(int type);  // a SoundType
  Task<> LoadAndPlay(SoundType type, std::string fileName);

  Ref<InputField> sound_file_name_input;
  Ref<Text> result_text;
};

}  // namespace Z8
