#include "minigames/af2024/debug/debug_data.h"

#include "util/servers/environment.h"
#include "util/storage/settings.h"

namespace Af2024::InGame {

constexpr std::string_view handsKey = "Af2024InGameDebugDataIsDebugCharaCardView",
                           localKey = "Af2024InGameDebugDataIsLocalMode",
                           cardsKey = "Af2024InGameDebugDataUserCardOverride",
                           rateKey = "Af2024InGameDebugDataCharaDrawRate";

void Af2024InGameDebugData::Load() {
  if (!Util::IsDebug()) return;
  IsDebugCharCardView = Util::LoadInt(handsKey, 0) == 1;
  IsLocalMode = Util::LoadInt(localKey, 0) == 1;
  CardOverride = Util::LoadString(cardsKey);
  CharaDrawRate = Util::LoadInt(rateKey, -1);
}

void Af2024InGameDebugData::Save() const {
  Util::SaveInt(handsKey, IsDebugCharCardView);
  Util::SaveInt(localKey, IsLocalMode);
  Util::SaveString(cardsKey, CardOverride);
  Util::SaveInt(rateKey, CharaDrawRate);
  Util::Save();
}

}  // namespace Af2024::InGame
