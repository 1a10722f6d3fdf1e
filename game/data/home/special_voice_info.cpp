/*
 * Reads the voices of a reply into a plain list, where adding appends each entry and updating
 * overwrites only those whose id is already there.
 */
#include "data/home/special_voice_info.h"

#include "data/reply.h"

namespace Manager::HomeData {

// Reads the member "special_voices", which may be missing, but not null.
static std::vector<SpecialVoiceInfo::Info> VoicesIn(const Json& data) {
  if (!data.Members().contains("special_voices")) return {};
  return Reply::ToList(data["special_voices"].Items(), [](const Json& voice) {
    return SpecialVoiceInfo::Info{voice.Int("id"), voice.Bool("favorite_flag")};
  });
}

void SpecialVoiceInfo::AddSpecialVoiceInfo(const Json& data) {
  std::ranges::copy(VoicesIn(data), std::back_inserter(specialVoiceInfoList));
}

void SpecialVoiceInfo::UpdateSpecialVoiceInfo(const Json& data) {
  for (const Info& voice : VoicesIn(data)) {
    const auto owned = std::ranges::find(specialVoiceInfoList, voice.specialVoiceId, &Info::specialVoiceId);
    // A voice that isn't in the list is skipped, so a new one has to come through
    // AddSpecialVoiceInfo.
    if (owned != specialVoiceInfoList.end()) *owned = voice;
  }
}

}  // namespace Manager::HomeData
