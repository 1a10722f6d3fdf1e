/*
 * Collects the lines that suit the moment, each with a priority, and picks one of them.
 * GetPossibleVoiceList extends the calendar's list and filters it; ChooseVoice then sets aside
 * what has been played and draws among the most urgent of the rest. Only TapCounter keeps state
 * between calls, and PartnerVoice asks it first on each tap.
 */
#include "home/partner/voice_choice.h"

#include "core/random.h"
#include "data/items/background_table.h"

namespace Home {

VoiceType GetActualTimeVoice(DateTime now) {
  const int hour = now.Hour();
  if (hour < 5) return VoiceType::midnight;
  if (hour < 11) return VoiceType::morning;
  if (hour < 16) return VoiceType::noon;
  return hour < 18 ? VoiceType::evening : VoiceType::night;
}

int GetVoicePriority(VoiceType type) {
  using enum VoiceType;
  constexpr VoiceCandidate voice_priority_dict[] = {
      {home_login, 1}, {home_come_back, 1}, {heroine_birthday, 2}, {accumulate_news, 6}, {card_voice, 7}, {Home, 8},
      {morning, 8},    {noon, 8},           {evening, 8},          {night, 8},           {midnight, 8},
  };
  const auto* const found = std::ranges::find(voice_priority_dict, type, &VoiceCandidate::first);
  // A type that isn't in the table comes after all those that are.
  return found == std::end(voice_priority_dict) ? 1000 : found->second;
}

VoiceCandidates GetPossibleVoiceList(const VoiceSituation& s) {
  constexpr auto IsDayMatch = &Manager::SpecialBackgroundTable::IsDayMatch;
  VoiceCandidates list = s.calendar;
  const auto find = [&](VoiceType type) { return std::ranges::find(list, type, &VoiceCandidate::first); };
  const auto add = [&](VoiceType type) { list.emplace_back(type, GetVoicePriority(type)); };
  const auto removeFirst = [&](VoiceType type) {
    if (const auto found = find(type); found != list.end()) list.erase(found);
  };

  add(VoiceType::Home);
  add(GetActualTimeVoice(s.now));
  // The birthday line may be of a type that isn't in the priority table and would then get 1000,
  // so it borrows the priority of heroine_birthday.
  if (IsDayMatch(s.now, s.birthDay, s.birthMonth, 0))
    list.emplace_back(s.birthdayVoice, GetVoicePriority(VoiceType::heroine_birthday));
  if (!IsDayMatch(s.now, s.playStart.Day(), s.playStart.Month(), s.playStart.Year())) removeFirst(VoiceType::install);
  if (!s.hasOpenEventTasks) removeFirst(VoiceType::unachieved_event_task);
  if (s.cardHasLines) add(VoiceType::card_voice);
  // Comes after the removals above, so they don't affect greetings.
  for (const VoiceType greeting : s.greetings) add(greeting);
  if (s.unreadNews > 4 && find(VoiceType::accumulate_news) == list.end()) add(VoiceType::accumulate_news);
  // Filters last, so that it covers everything added above.
  if (s.only) std::erase_if(list, [&](const VoiceCandidate& one) { return !std::ranges::count(*s.only, one.first); });
  return list;
}

// The candidates must not be empty, or at() throws. Example: of Home with 8, noon with 8 and
// accumulate_news with 6, the news comes first; once that has been played, chance decides between
// Home and noon.
VoiceType ChooseVoice(const VoiceCandidates& candidates, std::span<const VoiceType> played, Random& chance) {
  VoiceCandidates picks = candidates;
  std::erase_if(picks, [&](const VoiceCandidate& one) { return std::ranges::count(played, one.first) > 0; });
  if (picks.empty()) {
    picks = candidates;
  } else {
    const int mostUrgent = std::ranges::min(picks, {}, &VoiceCandidate::second).second;
    std::erase_if(picks, [&](const VoiceCandidate& one) { return one.second != mostUrgent; });
  }
  return picks.at(size_t(chance.Int(0, int(picks.size())))).first;
}

std::optional<VoiceType> TapCounter::AddTap(double now) {
  constexpr double tap_fast_time = 0.65;
  touch_count = last_tap_touch && now - *last_tap_touch <= tap_fast_time ? touch_count + 1 : 0;
  last_tap_touch = now;
  // The first tap sets the count to 0, so the sixth quick one reaches 5 and gives touch_much; from
  // the eleventh on, the result is touch_too_much. A gap of more than 0.65 seconds between two
  // taps starts again at 0.
  if (touch_count < 5) return std::nullopt;
  return touch_count < 10 ? VoiceType::touch_much : VoiceType::touch_too_much;
}

}  // namespace Home
