// The two windows that the grow button may open: the confirmation, and the notice that the player lacks money (En).
#pragma once

#include "framework/windows/home_game_window.h"
#include "net/card_api.h"

class Text;
class Z8Button;

namespace party {

class PartingCheck;

// Asks for confirmation, and sends the growth that is selected in the current model (IkuData()), at most once.
class PartnerKyokaCheckWin : public HomeGameWindow {
 public:
  void Open(Manager::TrainingCardPowerUpApi::GrownCallback after_api_cb);
  static std::vector<Manager::ItemID> OrderItemByRarity(std::vector<Manager::ItemID> ids);  // rarest first, then by id
  static void Describe(Description& d);

 private:
  void ConfirmKyoka();

  Ref<PartingCheck> check;
  Ref<Z8Button> OkButton;
  Ref<Text> MoneyCost;
  std::optional<Manager::TrainingCardPowerUpApi> request;  // empty once it is sent
};

class NeedEnCountWin : public HomeGameWindow {
 public:
  void Open(int dispaly_en_count);  // dispaly_en_count: what the growth costs
  static void Describe(Description& d);

 private:
  Ref<Text> item_count;
};

}  // namespace party
