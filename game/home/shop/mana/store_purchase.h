// StorePurchase: the platform's service that takes real money for a product of the mana-stone shop.
#pragma once

#include "engine/callback.h"
#include "util/ids.h"

class StorePurchase {
 public:
  virtual ~StorePurchase() = default;
  static StorePurchase& Current();  // a stand-in that takes no money, and says so

  virtual void Prepare() {}
  // Calls back once. After a success the store already has the new items, offers, credit, packs and passes.
  virtual void Buy(Manager::ManaShopId product, Callback<bool> onEnd) = 0;
  virtual void CompleteInterrupted() = 0;
};
