#include "data/voices/phonograph.h"

#include "framework/windows/dialog.h"
#include "util/storage/stored_collections.h"

namespace Manager {

// ---- the player's

PhonographVoiceInfo::PhonographVoiceInfo(const Json& data, std::string_view key)
    : newList(Util::LoadList<PhonographId>(Util::PPKeys::PhonographContentNewMark)),
      newAppearanceList(Util::LoadList<PhonographId>(Util::PPKeys::PhonographContentNewAppearanceMark)) {
  SetVoices(data, key);
}

void PhonographVoiceInfo::OpenTimedReleaseErrorWin() {
  Dialog::Notice("解放条件",
                 "蓄声機機能\n\n<color=#ff1568>この機能は以下の日時に解放されます。</color>\n\n2021/11/16 13:00")
      .BlueTitle()
      .Show();
}

}  // namespace Manager
