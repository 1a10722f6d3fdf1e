// The arithmetic and the texts of the shops' windows.
#pragma once

#include "core/date_time.h"

namespace Manager {
class EventTable;
}

namespace Shop {

// How many of one product the player is about to buy.
struct PurchaseChoice {
  static constexpr int mostAtOnce = 9999;

  int price = 0;         // the price of one
  int held = 0;          // how much of the currency the player has
  int limit = 1;         // how many the player can still buy
  int room = INT32_MAX;  // how many fit until the player holds the maximum of an item
  int count = 1;

  int64_t Total() const { return int64_t(price) * count; }
  bool CanBuy() const { return Allows(count); }
  // Whether the count can change so; lowering it is always possible, down to 1.
  bool CanStep(int by) const { return by > 0 ? Allows(count + by) : count + by >= 1; }
  void Step(int by);            // changes the count, but keeps it between 1 and the limit
  void StepAffordably(int by);  // like Step, but no further than money and room allow

 private:
  bool Allows(int wanted) const;
};

// The recovery of training or mission points (TP, MP) by items or mana stones. A unit is one item or stone.
struct RecoveryPlan {
  int current = 0, maximum = 0;
  float perUnit = 0;

  int Gain(int count) const { return int(perUnit * float(count)); }
  // How many the player can use: the last one may exceed the maximum. 0 if a unit restores less than a point.
  int MostUnits(int held) const;
};
inline float TpPerItem(float percent, int maximum) { return percent * float(maximum) / 100; }

// The event for which event passes are sold. They are sold until two days before its end, and are valid until its end.
struct PassEvent {
  DateTime start, end;  // Min if there is no event

  static PassEvent At(DateTime now, const Manager::EventTable& events);
  DateTime SaleEnd() const { return end == DateTime::Min ? end : end - TimeSpan::FromHours(48); }
  bool IsOnSale(DateTime now) const { return now < SaleEnd(); }
};

// ---- texts

// "あと3日" with a large number; "残り" instead of "あと" for a pass that the player has.
std::string PassTimeLeft(TimeSpan left, bool isPurchased);
std::string VoiceTimeLeft(TimeSpan left);                  // hours and minutes have two digits
std::string GetEnNameWith3Digit(const std::string& name);  // "10000エン" becomes "10,000エン"
std::string WithLineBreaks(std::string_view name);         // replaces each "<br>" by a line break

// ---- periods

DateTime MonthStart(DateTime time, int monthsLater = 0);  // the 1st at 00:00
DateTime LineUpStart(DateTime now, int monthsLater = 0);  // the item shops renew on the 1st at 04:00
// When an offer for new players ends: after 28 days, at 04:00, or earlier if it has such an end of its own.
DateTime NewUserEnd(DateTime began, DateTime ownEnd = DateTime::Min);

}  // namespace Shop
