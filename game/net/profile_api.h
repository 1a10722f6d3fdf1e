// The player's public profile.
#pragma once

#include "net/iapi.h"
#include "util/ids.h"

namespace Manager {

struct PlayerMainInfo;

struct ProfileUpdateApi : IAPI {
  explicit ProfileUpdateApi(const PlayerMainInfo& profile);
  // The background, card and voice that the phonograph shows.
  ProfileUpdateApi(BackgroundId background_id, int card_row_id, PhonographId voice_id);
  ProfileUpdateApi(int year, int month, int day);  // the date of birth, which limits purchases
  void SetResponse(const Json& api_data) override;
};

}  // namespace Manager
