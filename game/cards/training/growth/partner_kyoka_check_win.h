// The two windows that the grow button opens: the confirmation, and the notice that there isn't enough En.
#pragma once

#include "framework/windows/home_game_window.h"
#include "net/card_api.h"

class Text;
class Z8Button;

namespace party {

class PartingCheck;

// Sends the growth that IkuData() has selected, at most once.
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
  std::optional<Manager::TrainingCardPowerUpApi> request;  // until it is sent
};

class NeedEnCountWin : public HomeGameWindow {
 public:
  void Open(int dispaly_en_count);
  static void Describe(Description& d);

 private:
  Ref<Text> item_count;
};

}  // namespace party
