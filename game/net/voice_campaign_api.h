// The voice campaign. Both replies have its whole state.
#pragma once

#include "net/iapi.h"
#include "util/ids.h"

namespace Manager {

struct VoiceCpInfoAPI : IAPI {
  VoiceCpInfoAPI() : IAPI("game/voiceCpInfo") {}
  void SetResponse(const Json& api_data) override;
};

// Tells the server which voice was played last.
struct VoiceCpPlayAPI : IAPI {
  explicit VoiceCpPlayAPI(PhonographId voiceId);
  void SetResponse(const Json& api_data) override;

  PhonographId voiceId;
};

}  // namespace Manager
