// The arithmetic and the texts of buying, apart from the windows that show them.
#pragma once

#include "core/date_time.h"

namespace Manager {
class EventTable;
}

namespace Shop {

// How many of one product the player is about to buy.
struct PurchaseChoice {
  static constexpr int mostAtOnce = 9999;

  int price = 0;         // of one
  int held = 0;          // of the currency
  int limit = 1;         // purchases left
  int room = INT32_MAX;  // purchases until the player holds the maximum of an item in it
  int count = 1;

  int64_t Total() const { return int64_t(price) * count; }
  bool CanBuy() const { return Allows(count); }
  bool CanStep(int by) const { return by > 0 ? Allows(count + by) : count + by >= 1; }  // lowering needs no money
  void Step(int by);                                                                    // within 1 and the limit
  void StepAffordably(int by);  // like Step, but no further than money and room allow

 private:
  bool Allows(int wanted) const;
};

// TP or MP that is restored in units of an item or a stone.
struct RecoveryPlan {
  int current = 0, maximum = 0;
  float perUnit = 0;

  int Gain(int count) const { return int(perUnit * float(count)); }
  int MostUnits(int held) const;  // the last one may pass the maximum; 0 when a unit restores less than a point
};
inline float TpPerItem(float percent, int maximum) { return percent * float(maximum) / 100; }

// The event that event passes belong to. They are sold until two days before it ends, and last as long as it does.
struct PassEvent {
  DateTime start, end;  // Min while none runs

  static PassEvent At(DateTime now, const Manager::EventTable& events);
  DateTime SaleEnd() const { return end == DateTime::Min ? end : end - TimeSpan::FromHours(48); }
  bool IsOnSale(DateTime now) const { return now < SaleEnd(); }
};

// ---- texts

std::string PassTimeLeft(TimeSpan left, bool isPurchased);  // "あと3日" with a large number; "残り" for a held pass
std::string VoiceTimeLeft(TimeSpan left);                   // hours and minutes have two digits
std::string GetEnNameWith3Digit(const std::string& name);   // "10000エン" becomes "10,000エン"
std::string WithLineBreaks(std::string_view name);          // replaces each "<br>"

// ---- periods

DateTime MonthStart(DateTime time, int monthsLater = 0);  // the 1st at 00:00
DateTime LineUpStart(DateTime now, int monthsLater = 0);  // the item shops renew on the 1st at 04:00
DateTime NewUserEnd(DateTime began);                      // of the offers for new players: after 28 days, at 04:00

}  // namespace Shop
