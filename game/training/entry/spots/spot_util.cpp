/*
 * Answers questions about spots from the stored tables and the player's progress, and keeps no
 * state of its own, so an answer can change between two calls. ListedSpots gives the ids,
 * GetOpenResinIdsInCountry narrows them to a country and GetSortResinIds puts them in order.
 * FirstFocus picks the tab and the spot to begin with, while IsRunOver and IsResinInTraining tell
 * how the current run stands.
 */
#include "training/entry/spots/spot_util.h"

#include "data/data_manager.h"
#include "data/events/event_info.h"
#include "data/master/rows.h"
#include "data/player/player_main_info.h"
#include "data/player/tutorial_util.h"
#include "data/stories/scenario_select_info.h"
#include "data/training/ikusei_select_info.h"
#include "data/training/tutorial_spot_info.h"
#include "data/training/user_training_data.h"
#include "util/names.h"

using namespace Manager;
using namespace TutorialUtil;
using Ikusei::IkuseiUtil::IsResinInTraining;

namespace {

size_t CountRead(const std::vector<IkuseiData::IkuEpiId>& episodes) {
  const auto isRead = [](auto id) { return Store().scenario_select_info->CheckResinEpiRead(int(id)); };
  return size_t(std::ranges::count_if(episodes, isRead));
}

// Cuts off the fraction, so 2 of 3 gives 66. A spot without episodes counts as 0, not 100.
int Percent(size_t part, size_t whole) { return whole == 0 ? 0 : int(float(part) / float(whole) * 100); }

// The order of the checks matters: the spot of the run comes first even if it is locked, and one
// that opens later belongs to group 3 even if the player's rank is also too low.
int GroupOf(ResinId id) {
  const Home::Spot& spot = Home::SpotOf(id);
  if (IsResinInTraining(id)) return -1;
  if (!spot.IsStartRelease()) return 3;
  if (Home::IsLocked(spot)) return 2;
  return Home::IsOfRunningEvent(id) ? 0 : 1;
}

// The courtyard needs both to be in the list of open spots and to be within its dates; otherwise
// the choice falls on GranvelResinId.
ResinId DefaultFocus() {
  constexpr ResinId courtyard = Util::MagicalHouseResinId;
  const bool isListed = Contains(Store().ikusei_select_info->GetOpenResin(), courtyard);
  return isListed && Home::IsOpen(Home::SpotOf(courtyard)) ? courtyard : Util::GranvelResinId;
}

}  // namespace

namespace Home {

const Spot& SpotOf(ResinId id) { return Store().resin_table->GetInfo(id); }
bool IsLocked(const Spot& spot) { return Store().main_info->rank < spot.key_rank; }
bool IsOfRunningEvent(ResinId id) { return Store().event_info->IsResinEvent(id); }
bool HasHighScore(ResinId id) { return !Store().ikusei_select_info->GetResinInfo(id).highscore_info.empty(); }

// A goal without a status row counts as not cleared.
bool IsGoalCleared(TrainingTutorialGoalId goal) {
  const TutorialGoalStatus::Info* status = Store().tutorial_goal_status->FindById(goal);
  return status && status->get_reward_flag;
}

ReadShares ReadSharesOf(const Spot& spot) {
  const auto main = spot.resin_main_epi();
  const size_t mainRead = CountRead(main), subRead = CountRead(spot.resin_sub_epi);
  // The total is worked out from the counts, not from the two shares: 3 of 4 main and 1 of 6 sub
  // episodes give 75 and 16, but 4 of 10 gives 40.
  return {.all = Percent(mainRead + subRead, main.size() + spot.resin_sub_epi.size()),
          .main = Percent(mainRead, main.size()),
          .sub = Percent(subRead, spot.resin_sub_epi.size())};
}

bool IsForcedEntry() { return TutorialValue() == flag_ikusei_spot; }

bool IsSpotTutorialDue() {
  return NeedKobetsuTutorial(KobetsuType::IkuseiSpot) || NeedKobetsuTutorial(KobetsuType::Ikusei);
}

bool AreEventSpotsShown() { return KnowsTraining() && !NeedKobetsuTutorial(KobetsuType::Mission); }

bool EventIsAvailable() {
  const auto isOpenEvent = [](ResinId id) { return SpotOf(id).type == ResinType::event_ && IsOpen(SpotOf(id)); };
  return AreEventSpotsShown() && std::ranges::any_of(Store().ikusei_select_info->GetOpenResin(), isOpenEvent);
}

SpotIds ListedSpots() {
  SpotIds listed;
  for (const auto& [id, spot] : Store().resin_table->GetAllResinData())
    if (!spot.IsEndRelease() && (spot.IsStartRelease() || IsGarden(spot))) listed.push_back(id);
  return listed;
}

SpotIds GetOpenResinIdsInCountry(const SpotIds& listed, KuniType country) {
  return RowsWhere(listed, [country](ResinId id) {
    const Spot& spot = SpotOf(id);
    // The courtyard is matched by type and the other countries by their field, so a garden can't
    // appear under two tabs.
    return country == KuniType::courtyard ? IsGarden(spot) : spot.country == country && !IsGarden(spot);
  });
}

SpotIds GetSortResinIds(SpotIds resinIds) {
  // The pair compares groups first and ids second. If 3 is locked, 7 is open and 9 has the run,
  // the result is 9, 7, 3.
  std::ranges::sort(resinIds, {}, [](ResinId id) { return std::pair(GroupOf(id), id); });
  return resinIds;
}

SpotFocus FirstFocus(std::pair<KuniType, ResinId> request, ResinId last) {
  if (IsSpotTutorialDue()) return {CountryTabType::Courtyard, DefaultFocus()};
  const auto [country, wanted] = request;
  // A country requested without a spot opens its tab with no banner to scroll to.
  if (wanted == ResinId{} && country != KuniType::none) return {KuniToTab(country), {}};

  SpotFocus focus{CountryTabType::Courtyard, DefaultFocus()};
  const bool isRequested = wanted != ResinId{};
  const ResinId id = isRequested ? wanted : last;
  const Spot& spot = SpotOf(id);
  const bool isCourtyard = id == Util::MagicalHouseResinId;
  // A requested spot only has to be open. The last one must be a real id other than the courtyard,
  // and only if it is an event spot must it still be open. If the check fails, the courtyard tab
  // and the default spot remain.
  const bool isUsable =
      isRequested ? IsOpen(spot) : int(id) > 0 && !isCourtyard && (spot.type != ResinType::event_ || IsOpen(spot));
  if (isUsable) focus = {KuniToTab(spot.country), isCourtyard ? focus.spot : id};
  // A locked spot keeps its tab but isn't scrolled to.
  if (IsLocked(SpotOf(focus.spot))) focus.spot = {};
  return focus;
}

bool IsRunOver() {
  const UserTrainingData& run = *Store().user_training_data;
  // Without a run the answer is false, whatever spot is still stored in the run's data.
  return run.IsIkusei() && (SpotOf(run.resin_id).IsEndRelease() || run.IsForceUpdate());
}

}  // namespace Home

bool Ikusei::IkuseiUtil::IsResinInTraining(ResinId resinId, TrainingTutorialGoalId goalId) {
  const UserTrainingData& run = *Store().user_training_data;
  // With a goal, resinId is ignored: the goals share a spot, and only the goal tells them apart.
  return run.IsIkusei() && (int(goalId) > 0 ? run.tutorial_goal_id == goalId : run.resin_id == resinId);
}

// Relies on the order of the tutorial values. At exactly flag_ikusei_spot IsForcedEntry holds
// instead, so the two are never true together.
bool Ikusei::IkuseiUtil::IsIkuseiTutorialFinished() { return TutorialValue() > flag_ikusei_spot; }
