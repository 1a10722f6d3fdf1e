// PartyScreenManager: owns the models of the party screens for as long as the scene lasts.
#pragma once

#include "engine/component.h"

namespace party {

class PartyIkuseiDataManager;
class PartyMiniCharaDataManager;

class PartyScreenManager : public Component {
 public:
  static PartyScreenManager& Instance();  // made at its first use in a scene

  // Each replaces its model with a fresh one.
  static PartyIkuseiDataManager& InitPartyIkuseiScreenData();
  static PartyMiniCharaDataManager& InitPartyKakuseiScreenData();

  std::shared_ptr<PartyIkuseiDataManager> ikuData;
  std::shared_ptr<PartyMiniCharaDataManager> miniCharaData;
};

}  // namespace party
