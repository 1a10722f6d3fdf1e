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
#include "util/storage/settings.h"
#include "util/storage/user_data.h"

namespace Manager {

static const KnownComponent<PopupManager> knownPopupManager;

static const Util::OnUserDataWipe forget(Util::UserData::Account, Features::ForgetPopups);

namespace {

using Popup = PopupManager::PopupType;

constexpr std::pair<Popup, std::string_view> members[] = {
    // Keys in a reply, or in its "user".
    {Popup::Highscore, "highscore_rewards"},
    {Popup::Spot, "spot"},
    {Popup::Story, "story"},
    {Popup::EventVoteResult, "event_vote_result"},
    {Popup::Title, "!title"},
    {Popup::OldMissionSageClass, "user/sage_league_status"},
    {Popup::SageLeague, "user/sage_league"},
    {Popup::PracticeWinner, "user/practice_winner"},
    {Popup::ExchangeItem, "user/exchange_item_info"},
    {Popup::Task, "!task"},
    {Popup::RankPack, "rankup_packs"},
    {Popup::CaulisExploreReward, "user/caulis_explore_reward"},
    {Popup::TaskCaulisReceived, "!taskCaulisReceived"},
    {Popup::LastEventLeague, "user/last_event_league"},
    {Popup::TrainingAuto, "training_auto_released_flag"},
};

}  // namespace

// ---- the cache

void PopupManager::SetPopup(const Json& data, bool show_popup, std::string_view key) {
  for (const auto& [type, member] : members) {
    const std::string_view name = member.substr(member.find('/') + 1);
    const Json place = name == member ? data : data.Has("user") ? data["user"] : Json();
    if (!place.Has(name)) continue;
    PopupEntries::Entries entries = PopupEntries::EntriesIn(place[name], fmt::format("{}/{}", key, member));
    if (!entries.empty()) cacheData[type].push_back(std::move(entries));
  }
  if (show_popup) Push({});
}

std::vector<Json> PopupManager::GetData(PopupType type) const {
  std::vector<Json> told;
  if (const auto found = cacheData.find(type); found != cacheData.end())
    std::ranges::transform(found->second, std::back_inserter(told), PopupEntries::Joined);
  return told;
}

void PopupManager::Close(PopupType type, size_t count) {
  auto& replies = cacheData[type];
  // Rank packs may wait for Home, and the progress of tasks is told only once.
  const bool isNoted = type != Popup::RankPack && type != Popup::Task;
  for (; count > 0 && !replies.empty(); --count) {  // the entries may have been dropped by Forget meanwhile
    if (isNoted) SeenReplies::Note(replies.front().front().name);
    replies.front().erase(replies.front().begin());
    if (replies.front().empty()) replies.erase(replies.begin());
  }
}

// ---- requests, one at a time

void PopupManager::Push(Request request) {
  if (!Contains(requests, request)) requests.push_back(request);
  if (!isServing) serving = StartTask(ServeRequests());
}

void PopupManager::Ask(Request request) {
  Push(request);
  Util::Save();
}

void PopupManager::End() {
  serving.Stop();
  openingNotices.Stop();
  DestroyChildren(object);
  requests.clear();
  isServing = isInterrupted = PopUpShowing = false;
}

void PopupManager::Forget() {
  // Clears the lists instead of removing them, since one of them may be in use.
  for (auto& [type, entries] : cacheData) entries.clear();
}

::Task<> PopupManager::ServeRequests() {
  isServing = true;
  while (!requests.empty()) {
    const Request request = requests.front();
    requests.pop_front();
    if (!request.only && (!Store().end_loadMasterData || PopupPause::count > 0)) continue;
    PopUpShowing = true;
    isInterrupted = false;
    const double start = Time::Now();
    // If a window is destroyed with its scene, the rest is cancelled and stays for the next request.
    co_await (request.only ? ShowOnly(*request.only) : ShowPopup(request)).Quietly();
    if (Time::Now() > start) Util::Save();  // so that popups which the player has closed don't return
  }
  PopUpShowing = isInterrupted;
  isServing = false;
}

::Task<> PopupManager::UntilShown() {
  if (PopUpShowing) co_await Until([this] { return !PopUpShowing; });
}

// ---- the sequence

::Task<> PopupManager::ShowPopup(Request request) {
  Debug::Log("start pop up");
  const SeenReplies::Keys arrived = SeenReplies::arrived;
  for (const PopupStep& step : PopupSteps()) {
    const bool isPacks = step.type == Popup::RankPack;
    co_await Run(isPacks && request.skipShowRankPack ? SilentPackStep() : step);
    if (isPacks && Interrupt()) co_return;
  }
  if (!request.isAmidResult) SeenReplies::NoteAll(SeenReplies::arrived, arrived);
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
  requests.clear();  // PushPopupSkipShowRankPack will run the queue once more, which shows all popups that wait
  Guard(&object, interrupt);
  return true;
}

// An exception ends only its own popup; the queue continues.
static ::Task<> Guarded(::Task<> show) {
  try {
    co_await show;
  } catch (const std::exception& fault) {
    Debug::LogException(fault);
  }
}

// Returns the content of the next window, and the number of its notices. A notice that can't be read is returned alone,
// so that it doesn't spoil others.
static std::pair<Json, size_t> Next(const PopupStep& step, std::vector<PopupEntries::Entries>& replies) {
  const auto first = [&](size_t count) {
    const PopupEntries::Entries& next = replies.front();
    return std::pair(PopupEntries::Joined({next.begin(), next.begin() + std::ptrdiff_t(count)}), count);
  };
  try {
    return first(step.take(replies));
  } catch (const std::exception&) {
    return first(1);
  }
}

// Notices are removed from the cache when they have been seen. Meanwhile replies may append others.
::Task<> PopupManager::Run(PopupStep step) {
  if (!step.type) co_return co_await Guarded(step.showStored());
  auto& replies = cacheData[*step.type];
  while (!replies.empty()) {
    const auto [told, count] = Next(step, replies);
    if (count == 0) co_return;
    co_await Guarded(step.show(told));
    Close(*step.type, count);
  }
}

}  // namespace Manager

void Features::EndPopups() {
  if (const auto& popups = Manager::PopupManager::Instance()) popups->End();
}

void Features::ForgetPopups() {
  if (const auto& popups = Manager::PopupManager::Instance()) popups->Forget();
}

void Features::QueuePopups(Json reply, std::string_view key, bool showNow) {
  Manager::PopupManager::Instance()->SetPopup(reply, showNow, key);
}
