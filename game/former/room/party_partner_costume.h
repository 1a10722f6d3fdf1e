// PartyPartnerCostume: a costume's tile for screens that arrange the costumes themselves.
#pragma once

#include "room/wizard_room/costume_tiles.h"

class PartyPartnerCostume : public Component {
 public:
  void Init(const Manager::CostumeTable::Info& info);  // hides the tile if the costume isn't a reward at the moment
  void Clear() { object.SetActive(false); }

  // Receives the costume's id, the understanding that it needs, and whether it is unlocked.
  Callback<int, int, bool> normal_click;

  void OnStart() override;
  static void Describe(Description& d);

 private:
  void NormalClick() { normal_click(int(costume.costumeId), costume.needUnderstandCount, costume.isReleased); }

  MagicalHouseCostumeInfo costume;
};
