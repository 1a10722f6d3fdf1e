/*
 * Holds the arithmetic of buying and recovering, the wording of remaining times and prices, and
 * the dates on which offers change. The functions work on the values they are given and keep
 * nothing between calls, except that PurchaseChoice changes its own count. Months and offers begin
 * at the game's daily update hour instead of midnight.
 */
#include "home/shop/shop_rules.h"

#include "core/text.h"
#include "data/events/event_tables.h"
#include "data/gacha/gacha_tables.h"
#include "data/game_day.h"
#include "util/text.h"
#include "util/time_texts.h"

namespace Shop {

bool PurchaseChoice::Allows(int wanted) const {
  // The product is computed in 64 bits: a price of 500,000 times 9999 wouldn't fit an int.
  return wanted >= 1 && wanted <= std::min({limit, room, mostAtOnce}) && int64_t(price) * wanted <= held;
}

// The lower bound is applied last, so the count stays 1 even with a limit of 0; Allows then
// refuses the purchase.
void PurchaseChoice::Step(int by) { count = std::max(1, std::min({count + by, limit, mostAtOnce})); }

// Shortens a raise until it is allowed: at price 100 with 550 held, a step of 10 from 1 becomes 4,
// giving 5. Lowering passes straight to Step.
void PurchaseChoice::StepAffordably(int by) {
  while (by > 0 && !CanStep(by)) --by;
  Step(by);
}

int RecoveryPlan::MostUnits(int held) const {
  if (perUnit < 1) return 0;
  const int units = (maximum - current) / int(perUnit);
  // Adds a last unit if whole units leave a gap: from 30 to 100 at 30 each, two reach 90, so three
  // are offered, if held.
  return std::min(current + Gain(units) < maximum ? units + 1 : units, held);
}

PassEvent PassEvent::At(DateTime now, const Manager::EventTable& events) {
  for (const auto& [id, event] : events.GetList())
    if (event.start_date < now && now < event.event_end) return {event.start_date, event.event_end};
  return {};
}

// ---- texts

std::string PassTimeLeft(TimeSpan left, bool isPurchased) {
  const auto [count, unit] = TimeText::Roughly(left);
  return fmt::format("{}<size=20>{}</size>{}", isPurchased ? "残り" : "あと", count, unit);
}

std::string VoiceTimeLeft(TimeSpan left) {
  const auto [count, unit] = TimeText::Roughly(left);
  return left.Days() >= 1 || count == 0 ? TimeText::Left(left) : fmt::format("あと{:02}{}", count, unit);
}

std::string GetEnNameWith3Digit(const std::string& name) {
  const size_t unit = name.find("エン");
  if (unit == std::string::npos) return name;
  const std::optional<int> amount = Strings::ToInt(name.substr(0, unit));
  return amount ? Util::Get3DigitSring(*amount) + name.substr(unit) : name;
}

std::string WithLineBreaks(std::string_view name) { return Strings::Replace(name, "<br>", "\n"); }

// ---- periods

DateTime MonthStart(DateTime time, int monthsLater) {
  // Counts months from 0 so that years carry over: December 2023 plus 1 is 24288, which is January
  // 2024.
  const int months = time.Year() * 12 + time.Month() - 1 + monthsLater;
  return {months / 12, months % 12 + 1, 1};
}

static TimeSpan DayStart() { return TimeSpan::FromHours(Manager::GameData::gameUpdateTimeHour); }

// The hours before the update on the 1st still belong to the previous month, hence the shift back
// first and forward again afterwards.
DateTime LineUpStart(DateTime now, int monthsLater) { return MonthStart(now - DayStart(), monthsLater) + DayStart(); }

DateTime NewUserEnd(DateTime began, DateTime ownEnd) {
  const DateTime end = began.Date().AddDays(GachaData::beginnersGachaDays) + DayStart();
  // Min means no end of its own; without this test std::min would choose it.
  return ownEnd == DateTime::Min ? end : std::min(end, ownEnd);
}

}  // namespace Shop
