/*
 * Finds the pictures for each help and hands them to the slide window, and builds addresses and
 * query texts for web pages. Helps come from three sources: the fixed table allPages, the data of
 * the current event or the home news, and the help window table. Each HelpPages overload only
 * returns picture names, and the OpenHelpWindow with the same key shows them. The web part stands
 * apart: GetURLFromHTMLName makes a page's address, and GetInquryURLParam describes the player and
 * the device.
 */
#include "resources/help.h"

#include "core/format.h"
#include "core/http.h"
#include "core/text.h"
#include "data/data_manager.h"
#include "data/events/event_info.h"
#include "data/events/event_tables.h"
#include "data/events/multiple_replay_tables.h"
#include "data/home/help_tables.h"
#include "data/home/home_news_image_info.h"
#include "data/items/shouguo_table.h"
#include "data/player/player_main_info.h"
#include "util/platform/device.h"
#include "util/servers/environment.h"
#include "util/storage/identity.h"

using Manager::CommonSE;
using Manager::DataManager;
using Manager::Store;

namespace Util {

// ---- the pages of each help

namespace {
// The pages of a help are pictures numbered from `first` to `last`. In `pattern`, {0} is the number and {1} the event.
struct Pages {
  HelpType type;
  std::string_view pattern;
  // Both ends are included. Entries that leave them out have a single page, and their pattern
  // needs no {0}.
  int first = 1, last = 1;
};
}  // namespace

// A type may have several rows, which leave gaps in the numbering: Ikusei has the pages 1 to 11
// and 14 to 15, 13 in all. The rows of one type must stand in the order in which the pages are
// shown.
constexpr Pages allPages[] = {
    {HelpType::Tutorial, "help_kyousei_{0}", 1, 3},
    {HelpType::Mission, "help_mission_{0}", 1, 4},
    {HelpType::MissionLeague, "help_league_{0}", 1, 3},
    {HelpType::PartyCard, "help_ikusei_{0}", 1, 4},
    {HelpType::PartyMini, "help_kakusei_{0}", 1, 4},
    {HelpType::Ikusei, "help_ikuseichu_{0}", 1, 11},
    {HelpType::Ikusei, "help_ikuseichu_{0}", 14, 15},
    {HelpType::Cook, "help_cooking_{0}", 1, 10},
    {HelpType::Aprilfool2020, "help_af_{0}", 1, 2},
    {HelpType::MagicalHouse, "help_mahousya_{0}", 1, 11},
    {HelpType::IndoorTraining, "help_syugyou_{0}", 1, 5},
    {HelpType::Aprilfool2021, "help_af2021_{0}", 1, 3},
    {HelpType::IkuseiSkill, "help_ikuseichu_8"},
    {HelpType::IkuseiHappening, "help_ikuseichu_3"},
    {HelpType::IkuseiCommu, "help_ikuseichu_4"},
    {HelpType::IkuseiCondition, "help_ikuseichu_6"},
    {HelpType::IkuseiSee, "help_ikuseichu_9"},
    {HelpType::IkuseiPart, "help_ikuseichu_10"},
    {HelpType::IkuseiFriend, "help_ikuseijunbi_5"},
    {HelpType::IkuseiPartBonus, "help_ikuseijunbi_4"},
    {HelpType::IkuseiGuide, "help_kyousei_{0}", 1, 3},
    {HelpType::IkuseiGuideSetting, "help_ikuseijunbi_{0}", 1, 6},
    {HelpType::IkuseiGuideTips, "help_ikuseichu_{0}", 1, 11},
    {HelpType::IkuseiGuideTips, "help_ikuseichu_{0}", 14, 15},
    {HelpType::IkuseiKobetsuEnd, "help_kyousei_4"},
    {HelpType::Phonograph, "help_phonograph_{0}", 1, 2},
    {HelpType::StampRally, "help_stamprally_1"},
    {HelpType::Aprilfool2022, "help_af2022_{0}", 1, 5},
    {HelpType::ReprintEvent, "help_ev_20000_1"},
    {HelpType::BattleEventRoomSelect, "help_ev_{1}_{0}", 4, 5},
    {HelpType::BattleEvent, "help_ev_{1}_{0}", 6, 8},
    {HelpType::BattleEvent, "help_ev_{1}_{0}", 10, 10},
    {HelpType::BattleEventCharaSelect, "help_ev_{1}_{0}", 2, 3},
    {HelpType::AprilFool2023, "help_af2023_{0}", 1, 6},
    {HelpType::PartyCooking, "help_cooking_party_{0}", 1, 4},
    {HelpType::SpecialVoicePlayerView, "help_special_voice_select_1"},
    {HelpType::SpecialVoiceShop, "special_voice_shop_help"},
    {HelpType::TrainingAutoRecovery, "iku_allowakare"},
};

static std::string EventPage(Manager::EventId event, int number) {
  return fmt::format("help_ev_{}_{}", int(event), number);
}

// For a multiple replay the table lists the names. For other events only the number of pages is
// known, and the names are counted up from 1: a count of 3 gives the pages 1, 2 and 3, and 0 gives
// an empty list.
static std::vector<std::string> EventPages(const DataManager& data) {
  const Manager::EventInfo& event = *data.event_info;
  if (event.GetEventType() == Manager::EventType::multipleReplayEvent)
    return data.multipleReplayHelpTable->GetHelpNameList(event.GetMultipleReplayId());
  std::vector<std::string> pages;
  for (int number = 1; number <= data.eventTable->GetHelpNum(event.GetEventId()); ++number)
    pages.push_back(EventPage(event.GetEventId(), number));
  return pages;
}

// Picks just the slides that the tables name for the event's top screen, in the tables' order.
// Ordinary events build each name from its number, while a multiple replay uses the number as a
// position in its full list of names.
static std::vector<std::string> EventTopPages(const DataManager& data) {
  const Manager::EventInfo& event = *data.event_info;
  std::vector<std::string> pages;
  if (event.GetEventType() != Manager::EventType::multipleReplayEvent) {
    for (const int number : data.eventTable->GetTopSlideNo(event.GetEventId()))
      pages.push_back(EventPage(event.GetEventId(), number));
    return pages;
  }
  const auto all = data.multipleReplayHelpTable->GetHelpNameList(event.GetMultipleReplayId());
  // Slide numbers count from 1. With five names, 5 picks all[4], while 0 and 6 are skipped instead
  // of reading outside the list.
  for (const int number : data.multipleReplayDataTable->GetTopSlideNo(event.GetMultipleReplayId()))
    if (number >= 1 && number <= int(all.size())) pages.push_back(all[number - 1]);
  return pages;
}

// Three types depend on the player's current data and are answered before the table is searched. A
// type that is found nowhere gives an empty list.
std::vector<std::string> HelpPages(HelpType type) {
  const DataManager& data = Store();
  if (type == HelpType::Event) return EventPages(data);
  if (type == HelpType::EventTop) return EventTopPages(data);
  if (type == HelpType::HomeLogin) return data.home_news_image_info->unread_image_name;
  std::vector<std::string> names;
  // Searches the whole table instead of stopping at the first match, because of types with several
  // rows: BattleEvent collects the numbers 6, 7, 8 and 10.
  for (const Pages& pages : allPages)
    if (pages.type == type)
      for (int number = pages.first; number <= pages.last; ++number)
        names.push_back(Format(pages.pattern, number, data.event_info->GetEventId()));
  return names;
}

// ---- their windows

void OpenHelpWindow(HelpType type, Callback<> end_callback, bool closeButtonActive, CommonSE click_slide_se,
                    CommonSE close_button_se) {
  Store().InitSlideController(HelpPages(type), std::move(end_callback), closeButtonActive, true, click_slide_se,
                              close_button_se);
}

std::vector<std::string> HelpPages(Manager::HelpWindowId id, bool isOnlyHelpKyousei) {
  auto pages = Store().help_window_table->GetInfoList(id);
  // Keeps only the pages marked with 1, and must run before the names are taken, since the names
  // no longer carry the mark.
  if (isOnlyHelpKyousei) std::erase_if(pages, [](const auto& page) { return page.help_kyousei != 1; });
  // Pages with the same `no` keep the order in which the table returned them.
  std::ranges::stable_sort(pages, {}, &Manager::HelpWindowTable::Info::no);
  std::vector<std::string> names;
  for (const auto& page : pages) names.push_back(page.image_name);
  return names;
}

// With isOnlyHelpKyousei the close button is inactive, whatever closeButtonActive says.
void OpenHelpWindow(Manager::HelpWindowId help_window_id, Callback<> end_callback, bool closeButtonActive,
                    CommonSE click_slide_se, CommonSE close_button_se, bool isOnlyHelpKyousei) {
  std::vector<std::string> pages = HelpPages(help_window_id, isOnlyHelpKyousei);
  if (!pages.empty())
    Store().InitSlideController(pages, std::move(end_callback), closeButtonActive && !isOnlyHelpKyousei, true,
                                click_slide_se, close_button_se);
  else if (end_callback)
    end_callback();
}

// ---- web pages

std::string GetURLFromHTMLName(std::string_view htmlName) {
  // When there is no slash, rfind returns npos, and adding 1 wraps it to 0. For "a/b" start is 2,
  // which splits the name into "a/" and "b".
  const size_t start = htmlName.rfind('/') + 1;  // 0 if there is no folder
  // Only the last part is looked up for another name; the folder goes into the address unchanged.
  const std::string page = Store().web_view_table->Remane(std::string(htmlName.substr(start)));
  return fmt::format("{}HTML/{}{}.html", WEBVIEW_SERVER_URL(), htmlName.substr(0, start), page);
}

using Query = OrderedMap<std::string, std::string>;

// Adds what is known of the player. The id lostAccount adds the gender, the titles and the two ids
// to the common fields.
static void AddPlayer(Query& query, int id) {
  constexpr int lostAccount = 2;
  const DataManager& data = Store();
  const Manager::PlayerMainInfo& player = *data.main_info;
  // Without a nickname no player fields are added at all, and the query holds only those of the
  // device.
  if (player.NickName.empty()) return;
  query["name"] = player.NickName;
  query["last_name"] = player.LastName;
  query["first_name"] = player.FirstName;
  // Each value other than `man` is sent as "女".
  if (id == lostAccount) query["gender"] = player.gender_id == Manager::GenderId::man ? "男" : "女";
  query["birth_month"] = std::to_string(player.birth_month);
  query["birth_day"] = std::to_string(player.birth_day);
  query["play_start_day"] = player.play_start_day.ToText("yyyyMMddHHmmss");
  if (id != lostAccount) return;
  query["title"] = data.shougou_table->GetInfo(player.title_id).name;
  // The second title is optional, and `none` leaves its field out.
  if (player.title_id2 != Manager::ShougouId::none)
    query["title_2"] = data.shougou_table->GetInfo(player.title_id2).name;
  query["friend_id"] = player.friend_id;
  query["transfer_id"] = player.transfer_id;
}

// Joins the fields as name=value pairs with "&" between them, without a leading "?", which the
// caller has to supply. The device fields and the uid are added for each id.
std::string GetInquryURLParam(int id) {
  Query query;
  AddPlayer(query, id);
  query["os"] = Device().System();
  query["device_model"] = Device().Model();
  query["device_code"] = Device().Id();
  query["uid"] = Uid();
  std::string text;
  for (const auto& [name, value] : query)
    text += fmt::format("{}{}={}", text.empty() ? "" : "&", name, Http::Escape(value));
  return text;
}

}  // namespace Util
