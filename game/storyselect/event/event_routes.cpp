/*
 * Decides what a tap on a story leads to, and returns it as a Route: a kind for the next step and,
 * where needed, a text. DecideTap settles what can be played or is lent by a campaign, and passes
 * the rest to DecideLocked, which picks the rules by tab. Where keys may help, those rules end in
 * KeyRoute, which compares date and number of keys. A route can also carry a notice in first,
 * whose remember callback saves that the player has switched it off. Nothing is unlocked or spent
 * here; the functions read the state and describe the step.
 */
#include "storyselect/event/event_routes.h"

#include "core/text.h"
#include "data/caulis/beast_tables.h"
#include "data/caulis/event_tables.h"
#include "data/events/duo_battle/duo_battle_tables.h"
#include "data/events/event_info.h"
#include "data/events/event_tables.h"
#include "data/events/story_rally/rally_scenario_tables.h"
#include "data/events/story_rally/rally_tables.h"
#include "data/items/item_tables.h"
#include "data/shops/archive_shop.h"
#include "data/stories/event_story_tables.h"
#include "data/training/resin_tables.h"
#include "storyselect/store.h"
#include "util/debug.h"
#include "util/storage/settings.h"
#include "util/storage/stored_collections.h"
#include "util/text.h"

using namespace Manager;

namespace Home {

namespace {

using enum EventTab;
using StringExtension::ToRed;
namespace Keys = Util::PPKeys;

const std::string& NameOf(EventId event) { return Store().eventTable->GetEventName(event); }
const std::string& NameOf(ItemID item) { return Store().item_table->GetInfo(item).name; }

// Builds "this {what} {can} from the following time", with the date in red below it. The caller
// supplies both parts, so reading and unlocking share one layout.
Route From(std::string_view what, std::string_view can, DateTime date) {
  return {Route::notice,
          Format("この{0}は以下の日時から\n{1}\n\n", what, can) + ToRed(Format("{0:yyyy年 M月 d日 HH:mm}", date))};
}
Route ReadableFrom(DateTime date, std::string_view what = "ストーリー") {
  return From(what, "読むことができるようになります", date);
}
Route KeyUnavailable() { return {Route::notice, "このストーリーはイベスト開放キーで\n開放することができません"}; }

// Attaches a notice to a finished route without changing its kind. An empty notice leaves the
// route with none.
Route After(std::optional<CheckNotice> notice, Route route) {
  route.first = std::move(notice);
  return route;
}

// ---- notices that the player can switch off

CheckNotice OnceOnly(std::string_view key, std::string text) {
  // The callback keeps a view of the key, not a copy, so the key must outlive the notice; the
  // callers here pass constants from Keys.
  return {.description = std::move(text), .remember = [key] { Util::SaveInt(key, 1); }};
}

// Joins both events, as in "50-30" for event 50 reprinting event 30. If another event reprints 30
// later, the entry differs and the notice is due again.
std::string ReprintPair() { return Format("{0}-{1}", int(Events().GetEventId()), int(Events().GetReplayEventId())); }

// Returns a notice about the reprint, unless the setting lists the reprint because the player has switched its notice
// off.
std::optional<CheckNotice> DueReprintNotice(const EventChapter& chapter, ReprintNoticeType type) {
  const std::string_view key = IsMultipleReplay() ? Keys::OpenArchiveStoryReprintWindow : Keys::OpenReprintWindow;
  const std::string entry = IsMultipleReplay() ? ReprintPair() : std::to_string(int(Events().GetEventId()));
  // No notice either if the chapter isn't the reprinted one or the current event is over.
  if (!chapter.IsReplayed() || HasCurrentEventEnded() || Util::IsListedIn(key, entry)) return {};
  CheckNotice notice = ReprintNotice(type, NameOf(chapter.event), NameOf(Events().GetEventPointID()));
  // Adds the entry to a list, so the reprints switched off earlier stay switched off. The entry is
  // copied when the notice is made, not when the player confirms.
  notice.remember = [key, entry] { Util::AddToListed(key, entry); };
  return notice;
}

// Due only in a running multiple replay of this chapter. Unlike the other reprint notice, its
// setting holds a single pair, so saving a new one replaces the old.
std::optional<CheckNotice> DueDuoNotice(const EventChapter& chapter) {
  if (!IsMultipleReplay() || !chapter.IsReplayed() || HasCurrentEventEnded()) return {};
  if (Util::LoadString(Keys::OpenReprintDuoDialogWindow) == ReprintPair()) return {};
  return CheckNotice{.eventName = NameOf(chapter.event),
                     .description = "イベントに参加してデュオレベルを上げることで\nかけあいを開放することができます。",
                     .remember = [] { Util::SaveString(Keys::OpenReprintDuoDialogWindow, ReprintPair()); }};
}

// ---- locked stories, by kind

Route KeyRoute(const EventChapter& chapter, const KeyPrice& price, std::string_view what = "ストーリー") {
  // DateTime::Min means that keys cannot open the story. It has to be tested first, because Min is
  // not later than now and would otherwise pass as a date already reached. After the date, a price
  // of 3 keys gives noKeys with 2 held and keyOffer with 3.
  const DateTime date = KeyDateOf(price, chapter.event, *Store().item_table);
  if (date == DateTime::Min) return KeyUnavailable();
  if (date > ServerNow()) return From(what, "イベスト開放キーで開放できます", date);
  return {chapter.KeysHeld() < price.keys ? Route::noKeys : Route::keyOffer};
}

Route EventPoints(int id) {
  const auto& row = Store().event_scenario_table->GetSingleScenario(id);
  return {Route::condition, Format("{0}の累計獲得数{1:#,0}pt以上", NameOf(row.item_id), row.need_item_count)};
}

// An unlocked story can arrive here as well, when its date has not come yet.
Route LockedEventStory(const EventChapter& chapter, int id) {
  const bool isUnlocked = Status().EventStoryIsUnlocked(id);
  if (isUnlocked && Status().EventStoryIsSecretOpen(id))
    return {Route::notice, "このストーリーは<color=#ff1568>近日公開予定</color>です"};
  // Stories that don't wait for a date leave here, through the choice between keys and points.
  // Below this line the story is timed: the player either learns its date or, if it is still
  // locked, the points it needs.
  if (!Status().EventStoryIsTimedOpen(id)) return After(DueNotice(chapter, Event), DecideKeys(chapter, Event, id));
  return isUnlocked ? ReadableFrom(Store().event_scenario_table->GetSingleScenario(id).timed_open_date)
                    : EventPoints(id);
}

Route LockedLoginStory(const EventChapter& chapter, int id) {
  const auto& row = Store().login_story_table->GetSingleLoginStoryInfo(id);
  // This one event accepts keys only during its own period, so the check precedes the ordinary
  // dates and prices.
  if (chapter.event == OnlyEventID && !EventInfo::IsOnlyEventOnTime(true)) return KeyUnavailable();
  if (ServerNow() < row.start_date) return ReadableFrom(row.start_date);
  const Route route = KeyRoute(chapter, PriceOf(Login, id), "ログインストーリー");
  // A notice already ends the matter, so the pick-up notice is attached only when the player has
  // the keys or lacks them.
  return route.kind == Route::notice ? route : After(PickUpNotice(chapter, Login), route);
}

// Episodes are opened in training, not with keys. The tap leads there if a running event spot
// without a country contains the episode among its main or sub episodes; otherwise the player
// learns that no such spot is open.
Route LockedEpisode(int id) {
  const auto episode = IkuseiData::IkuEpiId(id);
  for (const auto& [spotId, spot] : Store().resin_table->GetAllResinData())
    if (spot.type == ResinType::event_ && spot.country == KuniType::none && IsNowWithin(spot.start, spot.finish) &&
        (Contains(spot.resin_main_epi(), episode) || Contains(spot.resin_sub_epi, episode)))
      return {Route::toTraining};
  return {Route::notice, "対象スポットが公開期間外のため、\nこのエピソードを開放することはできません"};
}

// ---- running Caulis events

Route MiniTalkCondition(EventId event, int talk) {
  // The table gives a stage, but the player sees levels, so the stage is turned into the first
  // level that reaches it.
  const int stage = Store().caulisMiniTalkTable->GetSympathyStage(talk);
  return {Route::condition,
          fmt::format(
              "{}\n{}の{}で開放", NameOf(event),
              Store().caulisBeastTable->GetBeastName(Store().caulisEventDataTable->GetBeastId(event)),
              ToRed(fmt::format("共鳴度レベル{}",
                                Store().caulisSympathyTable->GetSympathyLevelAtFirstChangingSympathyStage(stage))))};
}

Route JewelCondition(EventId event, int story) {
  const EventTopInfo& top = Events().GetEventTopInfo(event);
  const auto step = std::ranges::find(top.caulis_scenario_id, story);
  // Without this return, the step would index past the end of reward_point. The condition is then
  // left blank and a warning is logged.
  if (step == top.caulis_scenario_id.end()) {
    Debug::LogWarning("イベントptの開放条件が見つかりませんでした。開催中か未記入か調べてください");
    return {Route::condition, ""};
  }
  // The two lists run parallel: the story at position 2 needs the points at position 2.
  const int points = top.reward_point[size_t(step - top.caulis_scenario_id.begin())];
  return {Route::condition, fmt::format("{}の累計獲得数\n{}以上", NameOf(Events().GetEventPointID()),
                                        ToRed(Util::Get3DigitSring(points)))};
}

// Says how to unlock the story. The first one is unlocked by opening the event's top screen, the last one by the end of
// the event, and the others by tasks or jewels.
Route CaulisCondition(const EventChapter& chapter, EventTab tab, int id) {
  // The names and dates shown are those of the current event, while the list of stories comes from
  // the chapter's own event. In a reprint these are two different events.
  const EventId event = Events().GetEventId();
  if (tab == MiniConverastion) return MiniTalkCondition(event, id);
  const auto stories = Store().caulis_scenario_table->GetCaulisScenarioChapterList(chapter.event);
  const DateTime end = Store().eventTable->GetEventEnd(event);
  // Tested before the last story, so a chapter with a single story gets the text for the first.
  // front() and back() need a list that isn't empty.
  if (id == stories.front().id)
    return {Route::condition, fmt::format("以下の日時までに\n{}の\nイベントTOP画面に遷移すると開放できます\n\n{}",
                                          NameOf(event), end.ToText("yyyy年 M月 d日 HH:mmまで"))};
  if (id == stories.back().id)
    return {Route::condition, fmt::format("{}の\nプロローグ開放後、\n以下の日時に開放されます\n\n{}", NameOf(event),
                                          end.ToText("yyyy年 M月 d日 HH:mm"))};
  if (const auto* task = Store().caulisTaskTable->GetInfoWithScenarioId(event, id))
    return {Route::condition, ToRed(task->description) + "\nを達成する"};
  return JewelCondition(event, id);
}

// In a reprint, keys work once the story's key date has passed; before that, the conditions of the
// running event apply. A finished chapter goes straight to the keys.
Route LockedCaulisStory(const EventChapter& chapter, EventTab tab, int id) {
  const KeyPrice price = PriceOf(tab, id);
  if (chapter.IsReplayed() && HasPassed(price.key_open_date))
    return After(tab == Caulis ? DueReprintNotice(chapter, ReprintNoticeType::CaulisReplay) : std::nullopt,
                 KeyRoute(chapter, price));
  if (chapter.IsFinished()) return KeyRoute(chapter, price);
  return CaulisCondition(chapter, tab, id);
}

Route LockedDuoDialogue(const EventChapter& chapter, int id) {
  const bool isUnlocked = Status().DevereruDuoDialogueIsUnlocked(id);
  const bool isInReprint = IsMultipleReplay() && Status().IsDevereruDuoDialogueCurrentMultipleReplay(id);
  // The event is over and no reprint holds the dialogue, so keys decide. If it is already unlocked
  // there is nothing to say, and the route is empty.
  if (Events().IsEndEvent(chapter.event) && !isInReprint)
    return isUnlocked ? Route() : After(DueDuoNotice(chapter), KeyRoute(chapter, PriceOf(DevereruDuoDialogue, id)));
  // Unlocked but withheld: the player must wait for the end of the event that holds it, which in a
  // reprint is the current event and not the original one.
  if (isUnlocked)
    return ReadableFrom(Store().eventTable->GetEventEnd(isInReprint ? Events().GetEventId() : chapter.event),
                        "かけあい");
  const int group = OrEmpty(Store().devereruDuoDialogueTitleTable->GetInfo(id)).duo_dialogue_group_id;
  const int level = Store().devereruDuoLevelTable->GetDuoDialogueGroupIdNeedMinLevel(group);
  // A needed level of 1 or less is put as playing one duo battle; from 2 on, the level itself is
  // named.
  const std::string goal = level >= 2 ? Format("デュオレベル{0}", level) : "デュオバトルを１回プレイ";
  return {Route::condition, Format("{0}\n{1}で開放", NameOf(chapter.event), ToRed(goal))};
}

// A travel story with a numeric category takes the category's name. Other stories go from peek
// story to course to group; OrEmpty stands in for a missing row, so a gap in the chain doesn't
// dereference null.
std::string GetStoryRallyGroupName(EventId event, const EventStoryRallyScenarioTable::Info& story) {
  const std::optional<int> category = Strings::ToInt(story.Category);
  if (story.Tab == EventStoryRallyScenarioTable::TabType::Travel && category)
    return Store().eventStoryRallyScenarioCategoryTable->GetCategoryName(event, *category);
  const auto& peek = OrEmpty(Store().eventStoryRallyPeekTable->GetInfoByPeekStoryId(story.Id));
  const auto& course = OrEmpty(Store().eventStoryRallyCourseTable->GetInfo(peek.course_id));
  return OrEmpty(Store().eventStoryRallyGroupTable->GetInfoByGroupId(course.story_group_id)).name;
}

Route LockedRallyStory(const EventChapter& chapter, int id) {
  const auto* const story = Store().eventStoryRallyScenarioTable->GetStoryRallyScenarioInfoById(id);
  // An unknown id gives an empty route, and the lines below may use story freely.
  if (!story) return {};
  const EventStoryRallyGlobalTable& globals = *Store().eventStoryRallyGlobalTable;
  const EventId event = chapter.event;
  // The common prologue is opened on the event's screen, so this hint makes sense only until the
  // chapter is finished.
  if (id == globals.GetCommonPrologueScenarioId(event) && !chapter.IsFinished())
    return {Route::condition, Format("{0}\nイベント画面で開放", NameOf(event))};
  // An opened story no longer depends on the rally, so the way to it leads through the shop.
  if (Store().eventStoryRallyScenarioTable->IsOpened(id)) return DecideRallyShop(chapter);

  // The later of two times: one minute after the event's end, or the story's own start. If the
  // event ends at 15:00 and the story starts at 12:00 that day, the release is 15:01.
  const DateTime release = std::max(Store().eventTable->GetEventEnd(event).AddSeconds(60), story->StartTime);
  if (Status().StoryRallyScnarioIsUnlocked(id)) return ReadableFrom(release);
  // Just the epilogue for all true endings asks for collected items; any other story names the
  // group to travel.
  if (id != globals.GetAllTrueEpilogueScenarioId(event))
    return {Route::condition, Format("{0}\n{1}を旅して開放", NameOf(event), GetStoryRallyGroupName(event, *story))};
  return {Route::condition,
          Format("{0}\n{1}を{2}種類集める\n\n※既に所持している場合\n<color=#ff1568>{3:M月 d日 "
                 "HH:mm}</color>以降に\n開放されます",
                 NameOf(event), globals.GetEpilogueUnlockItemName(event),
                 int(globals.GetInfos(event, EventStoryRallyGlobalTable::InfoType::CollectionItem).size()),
                 story->StartTime == DateTime::Min ? release : story->StartTime)};
}

}  // namespace

// The order of the checks sets the priority: moved stories, then playable ones, then campaigns,
// then the rules for locked stories.
Route DecideTap(const EventChapter& chapter, EventTab tab, const StorySlot& slot) {
  // Comes before the unlock check, because a player who unlocked these stories earlier would
  // otherwise play them from here.
  if (chapter.HasMovedToMainStory() && (tab == Event || tab == SpecialSpotMain)) return {Route::toMainStory};
  // Asks the story's kind again and doesn't use slot.isUnlock, which Slots may have cleared for
  // display.
  const bool isUnlocked = KindOf(slot.type).IsUnlocked(slot.id);
  if (isUnlocked && !slot.isTimed) return {Route::play};
  if (!isUnlocked && slot.isPickUp) {
    const bool isWelcome = tab == Event && Contains(Status().GetWelcomeRecommendedIds(), slot.id);
    // isPickUp says that the slot was shown as lent, while this asks the player's status about the
    // single story. If neither this nor the recommendation holds, the story is treated as an
    // ordinary locked one.
    const bool isLent =
        tab == Event ? Status().EventCampaignIsUnlocked(slot.id) : Status().LoginStoryCampaignIsUnlocked(slot.id);
    // The slot may have been built before the campaign closed, so the campaign is checked again at
    // the tap and can turn out to have ended.
    if (isWelcome) return {Campaigns().GetOpenWelcomeCp().first ? Route::campaignChoice : Route::campaignEnded};
    if (isLent) return {chapter.IsPickedUp(tab) ? Route::campaignChoice : Route::campaignEnded};
  }
  return DecideLocked(chapter, tab, slot.id);
}

Route DecideLocked(const EventChapter& chapter, EventTab tab, int id) {
  switch (tab) {
    case Event:
      return LockedEventStory(chapter, id);
    case Login:
      return LockedLoginStory(chapter, id);
    case SpecialSpotMain:
    case SpecialSpotSub:
      return LockedEpisode(id);
    case Caulis:
    case MiniConverastion:
      return LockedCaulisStory(chapter, tab, id);
    case DevereruDuoDialogue:
      return LockedDuoDialogue(chapter, id);
    // Serves both rally tabs, StoryRally and StoryRallyPeek.
    default:
      return LockedRallyStory(chapter, id);
  }
}

// While its event is running, a story is unlocked with event points; during a reprint, keys work too.
Route DecideKeys(const EventChapter& chapter, EventTab tab, int id) {
  const KeyPrice price = PriceOf(tab, id);
  if (tab != Event) return KeyRoute(chapter, price);
  const bool hasEnded = HasCurrentEventEnded();
  // Suppose event 50 reprints event 30. While 50 runs, its own stories need points and those of 30
  // take keys. After its end, 50 takes keys, and 30 does so once the story's key date has passed.
  // Event 40 takes keys in both cases.
  const bool takesKeys = chapter.IsReplayed() && hasEnded ? HasPassed(price.key_open_date)
                                                          : hasEnded || chapter.event != Events().GetEventId();
  return takesKeys ? KeyRoute(chapter, price) : EventPoints(id);
}

// Rally stories have no key price, so the shop is the way to them. A chapter without a shop ends
// in the notice about keys, and a shop that hasn't opened yet gives its start date.
Route DecideRallyShop(const EventChapter& chapter) {
  if (chapter.ArchiveShop() == ArchiveShopId{}) return KeyUnavailable();
  const DateTime start = Store().archive_shop_table->GetShopInfo(chapter.ArchiveShop()).startTime;
  if (start > ServerNow()) return From("ストーリー", "思い出のドロップで開放できます", start);
  return {Route::notice,
          "思い出のドロップショップにて\n交換可能なストーリーです。\n\n※イベスト開放キーは使用できません。\n"
          "※本ストーリーは読了報酬はありません。"};
}

std::optional<CheckNotice> PickUpNotice(const EventChapter& chapter, EventTab tab) {
  constexpr std::string_view key = Keys::EventStoryPickUpCampaignNoticeWindow;
  // Covers both sources of a lent story: a campaign for the whole tab, and the welcome campaign
  // for event stories.
  const bool isLent =
      chapter.IsPickedUp(tab) || (tab == Event && Status().WelcomeCampaignIsUnlockedEventId(chapter.event));
  if (!isLent || Util::LoadInt(key, 0) != 0) return {};
  return OnceOnly(key,
                  "ピックアップ開放中のストーリーです。\n期間中はイベスト開放キーを使用せずに\n読むことができます。");
}

// Returns at most one notice, in the order pick-up, reprint, shop. A notice that has been switched
// off doesn't block the next: with the pick-up notice off, a reprinted chapter can still show the
// reprint notice.
std::optional<CheckNotice> DueNotice(const EventChapter& chapter, EventTab tab) {
  if (tab == DevereruDuoDialogue) return DueDuoNotice(chapter);
  const bool hasShop = chapter.ArchiveShop() != ArchiveShopId{};
  if (auto notice = PickUpNotice(chapter, tab)) return notice;
  if (auto notice = DueReprintNotice(chapter, hasShop ? ReprintNoticeType::Story : ReprintNoticeType::StoryWithoutShop))
    return notice;
  // While the chapter is being reprinted, the hint about the shop is held back, even if the
  // reprint notice is switched off.
  const bool isRunning = Events().IsEvent() && !Events().IsEndEvent() && chapter.event == Events().GetReplayEventId();
  if (isRunning || tab != Event || !hasShop || Util::LoadInt(Keys::ArchiveShopExchangeNoticeWindow, 0) != 0) return {};
  return OnceOnly(Keys::ArchiveShopExchangeNoticeWindow, "思い出のドロップショップにて\n交換可能なストーリーです。");
}

}  // namespace Home
