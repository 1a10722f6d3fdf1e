/*
 * Applies both replies of the voice campaign to the same stored state; the reply to a play also
 * saves its voice in the settings.
 */
#include "net/voice_campaign_api.h"

#include "data/campaigns/voice_campaign_info.h"
#include "data/data_manager.h"
#include "util/storage/pp_keys.h"
#include "util/storage/settings.h"

namespace Manager {

void VoiceCpInfoAPI::SetResponse(const Json& api_data) { Store().voice_campaign_info->Update(api_data); }

VoiceCpPlayAPI::VoiceCpPlayAPI(PhonographId voiceId)
    : IAPI("game/voiceCpPlay", Json::Object({{"voice_id", int(voiceId)}})), voiceId(voiceId) {}

void VoiceCpPlayAPI::SetResponse(const Json& api_data) {
  Store().voice_campaign_info->Update(api_data);
  // Saved when the reply arrives, not when the request is made.
  Util::SaveInt(Util::PPKeys::VoiceCPVoiceID, int(voiceId));
  Util::Save();
}

}  // namespace Manager
