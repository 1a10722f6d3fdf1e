/*
 * Turns the client's records into sorted lines of text, so that two moments can be compared as
 * plain sets. TellRecords walks the members of the store with clang's struct dump. Tell splits
 * each record into lines under dotted names, and ValueText packs whatever has to fit on one line,
 * such as an entry of a list. Both decide by the type at compile time, so a new field is picked up
 * with no code of its own. DifferencesOf then sets two such results against each other.
 */
#include "tools/walk/records.h"

#include <regex>

#include "core/contains.h"
#include "data/account/dedo_id.h"
#include "data/battle/leagues.h"
#include "data/campaigns/campaign_info.h"
#include "data/campaigns/campaign_page_info.h"
#include "data/campaigns/collect_item_campaign.h"
#include "data/campaigns/voice_campaign_info.h"
#include "data/cards/my_card.h"
#include "data/cards/my_card_parties.h"
#include "data/cards/removed_card_info.h"
#include "data/cards/user_character_card_album.h"
#include "data/caulis/event_caulis_event_info.h"
#include "data/caulis/explore_results.h"
#include "data/cooking/party_mode_info.h"
#include "data/data_manager.h"
#include "data/events/bingo.h"
#include "data/events/box_gacha.h"
#include "data/events/duo_battle/duo_battle_info.h"
#include "data/events/event_info.h"
#include "data/events/event_vote_info.h"
#include "data/forging/parties.h"
#include "data/forging/stage_progress.h"
#include "data/gacha/gacha_info.h"
#include "data/home/home_news_image_info.h"
#include "data/home/login_bonus_info.h"
#include "data/home/news.h"
#include "data/home/present_info.h"
#include "data/home/special_voice_info.h"
#include "data/house/mahousha_info.h"
#include "data/house/synthesis_info.h"
#include "data/items/my_item.h"
#include "data/items/owned_ids.h"
#include "data/mission/mini_zukan_data.h"
#include "data/mission/mission_select_info.h"
#include "data/mission/my_mini.h"
#include "data/mission/my_mini_parties.h"
#include "data/player/player_main_info.h"
#include "data/shops/archive_shop.h"
#include "data/shops/item_shop.h"
#include "data/shops/mana_shop.h"
#include "data/shops/passes.h"
#include "data/social/friend_info.h"
#include "data/social/welcome_info.h"
#include "data/stories/main_story_progress.h"
#include "data/stories/scenario_favorites_info.h"
#include "data/stories/scenario_select_info.h"
#include "data/stories/stamp_rally.h"
#include "data/tasks/irai_info.h"
#include "data/training/ikusei_select_info.h"
#include "data/training/tutorial_spot_info.h"
#include "data/training/user_training_data.h"
#include "data/voices/phonograph.h"

namespace Walks {

namespace {

using namespace Manager;

// What changes by itself: with the clock, or while notices are shown. The rival's chance is asked for anew after Home.
constexpr std::string_view restless[] = {"mp_next_recover_time", "tp_next_recover_time", "rival_chance_expire_date",
                                         "rival_chance_stage",   "received_time",        "notice_list",
                                         "showing_task_notice",  "login_bonus_info",     "suggest_user_cache",
                                         "voice_campaign_info"};

// What a run that was given up leaves in the store, until the next run or Home's reply replaces it.
const std::regex ofRun(
    "^user_training_data\\.(party_id|resin_id|part_|use_items|event_item_id|scenario_card_params|commu_level|support_|"
    "tutorial_goal_id|achieved_tutorial_goal_flag|disasterPool)");

// Keeps the visitor below from looking inside a Callback, which holds code and no data to compare.
template <class T>
constexpr bool isCallback = false;
template <class... Args>
constexpr bool isCallback<Callback<Args...>> = true;

// The callback of clang's __builtin_dump_struct, which also passes private members. What no printf knows comes by its
// address.
template <class Visit>
struct Members {
  // Takes the calls that carry no member, such as those for the braces around a struct.
  void operator()(const char*, auto&&...) const {}
  template <class T>
  void operator()(const char* format, const char*, const char*, const char* name, T&& value) const {
    // The bare name decides, at whatever depth, so a field of the same name in another record is
    // left out as well.
    if (Contains(restless, std::string_view(name))) return;
    // Printable values arrive as they are. Others arrive as an address, marked "*%p" in the
    // format. A member that is itself a pointer lacks that mark and is skipped, so raw pointers
    // are not followed. The check of sizeof leaves out types that are only declared here.
    if constexpr (!std::is_pointer_v<std::decay_t<T>>)
      visit(name, value);
    else if constexpr (requires { sizeof(*value); } && !isCallback<std::remove_cvref_t<decltype(*value)>>)
      if (std::string_view(format).contains("*%p")) visit(name, *value);
  }

  Visit visit;
};

void VisitMembers(const auto& value, auto visit) {
  Members<decltype(visit)> members{visit};
  __builtin_dump_struct(&value, members);
}

template <class T>
concept Nullable = requires(const T& value) { value ? &*value : nullptr; };  // a shared_ptr, an optional

// The order of the branches matters. A string is also a range and would fall apart into letters,
// and an enum is also a scalar but has to become a number first. A list of 1 and 2 gives "1 2 ",
// and a pair of 3 and 5 gives "3 -> 5".
template <class T>
std::string ValueText(const T& value) {
  if constexpr (std::same_as<T, DateTime>) {
    // Cut to the hour, 10:15:02 and 10:15:04 read the same, while 10:59:59 and 11:00:01 still
    // differ.
    return value.ToText("yyyy-MM-dd HH");  // the client may note the same event a moment later
  } else if constexpr (std::convertible_to<T, std::string_view>) {
    return std::string(std::string_view(value));
  } else if constexpr (std::is_enum_v<T>) {
    return std::to_string(int64_t(value));
  } else if constexpr (std::is_scalar_v<T>) {
    return fmt::format("{}", value);
  } else if constexpr (std::ranges::range<const T>) {
    std::string text;
    for (const auto& entry : value) text += ValueText(entry) + " ";
    return text;
  } else if constexpr (requires { value.first, value.second; }) {
    return ValueText(value.first) + " -> " + ValueText(value.second);
  } else if constexpr (Nullable<T>) {
    return value ? ValueText(*value) : "none";
  } else {
    std::string text;
    VisitMembers(value,
                 [&](const char* name, const auto& member) { text += fmt::format("{}={} ", name, ValueText(member)); });
    return text;
  }
}

// Follows the same order as ValueText, but goes down into classes and gives each part a line of
// its own. An empty list or an empty pointer leaves no line, so a value that appears later shows
// up as "+" alone.
template <class T>
void Tell(RecordLines& lines, const std::string& name, const T& value) {
  if constexpr (std::convertible_to<T, std::string_view>) {
    lines.insert(fmt::format("{}: {}", name, std::string_view(value)));
  } else if constexpr (std::ranges::range<const T>) {
    // The line has no index, so entries that only change places make no difference.
    for (const auto& entry : value) lines.insert(fmt::format("{}: {}", name, ValueText(entry)));
  } else if constexpr (Nullable<T>) {
    if constexpr (requires { sizeof(*value); })
      if (value) Tell(lines, name, *value);
  } else if constexpr (std::is_class_v<T> && !std::same_as<T, DateTime>) {
    // DateTime is kept out of this branch so that ValueText can cut it to the hour.
    VisitMembers(value, [&](const char* member, const auto& part) { Tell(lines, name + "." + member, part); });
  } else {
    lines.insert(fmt::format("{}: {}", name, ValueText(value)));
  }
}

// Those whose headers are missing above are no business of the server's.
template <class T>
void Tell(RecordLines& lines, const std::string& name, const Record<T>& record) {
  // Whether T is complete decides this at compile time. A record joins the comparison once its
  // header is included above, and drops out without an error when that include goes.
  if constexpr (requires { sizeof(T); }) Tell(lines, name, *record);
}

}  // namespace

RecordLines TellRecords() {
  RecordLines lines;
  const PlayerRecords& records = Store();
  VisitMembers(records, [&](const char* name, const auto& record) { Tell(lines, name, record); });
  // The pattern is tied to the start of the line and holds beginnings of names, so "part_" covers
  // each field that starts that way.
  if (!records.user_training_data->IsIkusei())
    std::erase_if(lines, [](const std::string& line) { return std::regex_search(line, ofRun); });
  return lines;
}

// Equal moments give an empty text. If a list goes from 3 and 4 to 3 and 5, the line with 4 is
// marked "-" and the one with 5 "+".
std::string DifferencesOf(const RecordLines& before, const RecordLines& after) {
  std::string text;
  const auto tell = [&](const char* mark, const RecordLines& lines, const RecordLines& others) {
    std::vector<std::string> only;
    // This needs sorted input, which a multiset provides. It also counts repeats: a line found
    // twice before and once after is told once.
    std::ranges::set_difference(lines, others, std::back_inserter(only));
    for (const std::string& line : only) text += fmt::format("\n  {} {}", mark, line);
  };
  tell("-", before, after);
  tell("+", after, before);
  return text;
}

}  // namespace Walks
