// StorePurchase: the platform's payment service, which the mana-stone shop uses to sell products for real money.
#pragma once

#include "engine/callback.h"
#include "util/ids.h"

class StorePurchase {
 public:
  virtual ~StorePurchase() = default;
  static StorePurchase& Current();  // currently a stand-in that takes no money, and tells the player so

  virtual void Prepare() {}  // called when the shop opens
  // Calls onEnd once, with whether the purchase has succeeded. By then, the store contains the new items, offers,
  // credit, packs and passes.
  virtual void Buy(Manager::ManaShopId product, Callback<bool> onEnd) = 0;
  virtual void CompleteInterrupted() = 0;  // delivers what was paid for but never arrived, and tells the player
};
