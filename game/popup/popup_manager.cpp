#include "popup/popup_manager.h"

#include "core/contains.h"
#include "data/data_manager.h"
#include "engine/guard.h"
#include "engine/time.h"
#include "framework/objects.h"
#include "net/seen_replies.h"
#include "popup/popup_entries.h"
#include "popup/popup_steps.h"
#include "util/features.h"
#include "util/storage/stored_collections.h"
#include "util/storage/user_data.h"

namespace Manager {

static const KnownComponent<PopupManager> knownPopupManager;

static const Util::OnUserDataWipe forget(Util::UserData::Account, [] {  // the next account has popups of its own
  if (const auto& popups = PopupManager::Instance()) popups->Forget();
});

namespace {

struct PopupKey {
  PopupManager::PopupType type;
  std::string_view key;
  bool isOfUser = false;  // it stands in the reply's "user"
};

using Popup = PopupManager::PopupType;

constexpr PopupKey popupKeys[] = {
    {Popup::Highscore, "highscore_rewards"},
    {Popup::Spot, "spot"},
    {Popup::Story, "story"},
    {Popup::EventVoteResult, "event_vote_result"},
    {Popup::Title, "!title"},
    {Popup::OldMissionSageClass, "sage_league_status", true},
    {Popup::SageLeague, "sage_league", true},
    {Popup::PracticeWinner, "practice_winner", true},
    {Popup::ExchangeItem, "exchange_item_info", true},
    {Popup::Task, "!task"},
    {Popup::RankPack, "rankup_packs"},
    {Popup::CaulisExploreReward, "caulis_explore_reward", true},
    {Popup::TaskCaulisReceived, "!taskCaulisReceived"},
    {Popup::LastEventLeague, "last_event_league", true},
    {Popup::TrainingAuto, "training_auto_released_flag"},
};

}  // namespace

// ---- what has been seen, while others of the same replies haven't been

// After a log-in, also one after a crash, the server tells again whatever came with popups that haven't been seen.
constexpr std::string_view seenPopups = "seen_popups";  // the entries of each type, as JSON

static std::vector<std::string> SeenEntries(Popup type) {
  return Util::LoadDictValue(seenPopups, int(type), std::vector<std::string>());
}

static void NoteSeen(Popup type, const Json& entry) {
  std::vector<std::string> entries = SeenEntries(type);
  entries.push_back(entry.Write());
  Util::SaveDictValue(seenPopups, int(type), std::move(entries));
  Util::Save();
}

static Json WithoutSeen(Popup type, Json news) {
  for (const std::string& entry : SeenEntries(type))
    news = PopupEntries::Without(news, Json::Parse(entry).value_or(nullptr));
  return news;
}

// ---- the cache

void PopupManager::SetPopup(const Json& data, bool show_popup) {
  const Json user = data.Has("user") ? data["user"] : Json();
  for (const auto& [type, key, isOfUser] : popupKeys) {
    const Json& place = isOfUser ? user : data;
    if (!place.Has(key)) continue;
    std::vector<Json>& entries = cacheData[type];
    Json news = place[key];
    // While popups are shown, the first one is in use. Each exploration has rewards of its own.
    if (!isServing) {
      if (type != Popup::CaulisExploreReward) std::erase_if(entries, std::bind_front(PopupEntries::Repeats, news));
      news = WithoutSeen(type, std::move(news));
    }
    if (!news.IsNull()) entries.push_back(std::move(news));
  }
  if (show_popup) PushPopup();
}

std::vector<Json> PopupManager::GetData(PopupType type) const {
  const auto found = cacheData.find(type);
  return found == cacheData.end() ? std::vector<Json>() : found->second;
}

std::vector<Json> PopupManager::Take(PopupType type) { return std::exchange(cacheData[type], {}); }

// ---- requests, one at a time

void PopupManager::Push(Request request) {
  if (!Contains(requests, request)) requests.push_back(request);
  if (!isServing) serving = StartTask(ServeRequests());
}

void PopupManager::End() {
  serving.Stop();
  DestroyChildren(object);
  requests.clear();
  isServing = isInterrupted = PopUpShowing = false;
}

::Task<> PopupManager::ServeRequests() {
  isServing = true;
  while (!requests.empty()) {
    const Request request = requests.front();
    requests.pop_front();
    if (!request.only && (!Store().end_loadMasterData || PopupPause::count > 0)) continue;
    PopUpShowing = true;
    isInterrupted = false;
    // A window that goes with its scene cancels the rest, which stays for the next request.
    co_await (request.only ? ShowOnly(*request.only) : ShowPopup(request.skipShowRankPack)).Quietly();
  }
  PopUpShowing = isInterrupted;
  isServing = false;
}

::Task<> PopupManager::UntilShown() {
  if (PopUpShowing) co_await Until([this] { return !PopUpShowing; });
}

// ---- the sequence

::Task<> PopupManager::ShowPopup(bool skipShowRankPack) {
  Debug::Log("start pop up");
  const std::string newestReply = *SeenReplies::newest;
  const double start = Time::Now();
  for (const PopupStep& step : PopupSteps()) {
    const bool isPacks = step.type == Popup::RankPack;
    co_await Run(isPacks && skipShowRankPack ? SilentPackStep() : step);
    if (isPacks && Interrupt()) co_return;
  }
  SeenReplies::Note(newestReply);
  if (Time::Now() > start) {  // else none was shown: after a crash, the rest may still come with a run's result
    Util::Delete(seenPopups);
    Util::Save();
  }
  co_await Run(ReadingStep());
}

::Task<> PopupManager::ShowOnly(PopupType type) {
  const auto steps = PopupSteps();
  co_await Run(type == Popup::WelcomeCpVeteranReward ? WelcomeStep()
                                                     : *std::ranges::find(steps, type, &PopupStep::type));
}

bool PopupManager::Interrupt() {
  const Callback<> interrupt = std::exchange(TutorialSpotInterruptCancel, {});
  if (!interrupt) return false;
  isInterrupted = true;
  requests.clear();  // the queue is run once more, which shows all that wait
  Guard(&object, interrupt);
  return true;
}

// An exception ends only its own popup; the queue goes on.
static ::Task<> Guarded(::Task<> show) {
  try {
    co_await show;
  } catch (const std::exception& fault) {
    Debug::LogException(fault);
  }
}

static ::Task<> ShowJoined(PopupStep step, std::vector<Json> entries) {
  if (Json joined = PopupEntries::Joined(entries); !joined.IsNull()) co_await step.show(std::move(joined));
}

::Task<> PopupManager::Run(PopupStep step) {
  if (!step.type) co_return co_await Guarded(step.showStored());
  if (step.isJoined) co_return co_await Guarded(ShowJoined(step, Take(*step.type)));
  // An entry leaves the cache when it has been seen. Replies may append others meanwhile.
  for (std::vector<Json>& entries = cacheData[*step.type]; !entries.empty(); entries.erase(entries.begin())) {
    co_await Guarded(step.show(entries.front()));
    if (*step.type != Popup::RankPack) NoteSeen(*step.type, entries.front());  // Home shows packs later
  }
}

}  // namespace Manager

void Features::EndPopups() {
  if (const auto& popups = Manager::PopupManager::Instance()) popups->End();
}

void Features::QueuePopups(Json reply, bool showNow) { Manager::PopupManager::Instance()->SetPopup(reply, showNow); }
