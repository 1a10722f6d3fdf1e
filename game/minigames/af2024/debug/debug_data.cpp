/*
 * Copies the developers' settings between the struct and the device's storage, with one key for
 * each field, and builds a test deal from a card text. The constructor calls Load, so in debug a
 * new struct starts with the stored values.
 */
#include "minigames/af2024/debug/debug_data.h"

#include "util/servers/environment.h"
#include "util/storage/settings.h"

namespace Af2024::InGame {

constexpr std::string_view modeKey = "Af2024InGameDebugDataIsDebugMode",
                           handsKey = "Af2024InGameDebugDataIsDebugCharaCardView",
                           localKey = "Af2024InGameDebugDataIsLocalMode",
                           cardsKey = "Af2024InGameDebugDataUserCardOverride",
                           rateKey = "Af2024InGameDebugDataCharaDrawRate";

void Af2024InGameDebugData::Load() {
  // Outside debug the fields keep their defaults from the header, so stored settings have no
  // effect.
  if (!Util::IsDebug()) return;
  IsDebugMode = Util::LoadInt(modeKey, 0) == 1;
  IsDebugCharCardView = Util::LoadInt(handsKey, 0) == 1;
  IsLocalMode = Util::LoadInt(localKey, 0) == 1;
  CardOverride = Util::LoadString(cardsKey);
  CharaDrawRate = Util::LoadInt(rateKey, -1);
}

void Af2024InGameDebugData::Save() const {
  Util::SaveInt(modeKey, IsDebugMode);
  Util::SaveInt(handsKey, IsDebugCharCardView);
  Util::SaveInt(localKey, IsLocalMode);
  Util::SaveString(cardsKey, CardOverride);
  Util::SaveInt(rateKey, CharaDrawRate);
  Util::Save();
}

Hands GenerateTestHand(std::string_view cardOverride) { return Hands({.first = CardHand::Parse(cardOverride)}); }

}  // namespace Af2024::InGame
