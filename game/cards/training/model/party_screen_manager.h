// PartyScreenManager: owns the models of the party screens until the scene ends.
#pragma once

#include "engine/component.h"

namespace party {

class PartyIkuseiDataManager;
class PartyMiniCharaDataManager;

class PartyScreenManager : public Component {
 public:
  static PartyScreenManager& Instance();  // created at its first use in a scene

  // Each function replaces its model with a fresh one.
  static PartyIkuseiDataManager& InitPartyIkuseiScreenData();
  static PartyMiniCharaDataManager& InitPartyKakuseiScreenData();

  std::shared_ptr<PartyIkuseiDataManager> ikuData;
  std::shared_ptr<PartyMiniCharaDataManager> miniCharaData;
};

}  // namespace party
