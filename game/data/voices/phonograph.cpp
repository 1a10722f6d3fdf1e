/*
 * Fills the voices that the player owns from the server's replies, and the two lists of voices
 * without a "new" mark from stored lists. Marking a voice twice leaves a single entry.
 */
#include "data/voices/phonograph.h"

#include "data/master/lookups.h"
#include "data/master/server_now.h"
#include "data/reply.h"
#include "framework/windows/dialog.h"
#include "util/storage/stored_collections.h"

namespace Manager {

// The two lists come from storage, not from the reply, so each object built this way reads them
// again.
PhonographVoiceInfo::PhonographVoiceInfo(const Json& data, std::string_view key)
    : newList(Util::LoadList<PhonographId>(Util::PPKeys::PhonographContentNewMark)),
      newAppearanceList(Util::LoadList<PhonographId>(Util::PPKeys::PhonographContentNewAppearanceMark)) {
  SetVoices(data, key);
}

void PhonographVoiceInfo::SetVoices(const Json& data, std::string_view key) {
  for (const Json& voice : Reply::ItemsOf(data, key)) dict[PhonographId(voice.Int("id"))] = voice.Bool("favorite");
}

void PhonographVoiceInfo::SetNewList(PhonographId id) { AddIfMissing(newList, id); }

void PhonographVoiceInfo::SetNewAppearanceList(const std::vector<PhonographId>& list) {
  for (const PhonographId id : list) AddIfMissing(newAppearanceList, id);
}

// The comparison is strict: at exactly 13:00:00 the answer is still false, and a moment later it
// is true.
bool PhonographVoiceInfo::IsRelease() { return ServerNow() > DateTime(2021, 11, 16, 13); }

void PhonographVoiceInfo::OpenTimedReleaseErrorWin() {
  Dialog::Notice("解放条件",
                 "蓄声機機能\n\n<color=#ff1568>この機能は以下の日時に解放されます。</color>\n\n2021/11/16 13:00")
      .BlueTitle()
      .Show();
}

}  // namespace Manager
