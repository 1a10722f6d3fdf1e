// The rules of choosing a training spot: which are listed and in what order, where the map opens, what a tap does.
#pragma once

#include "data/training/resin_tables.h"

namespace Home {

using Spot = Manager::ResinTable::Info;
using SpotIds = std::vector<Manager::ResinId>;

enum class CountryTabType : int32_t { NotSelected = -1, Central, North, East, West, South, Event, Courtyard };

// Event spots have the country `none`.
constexpr Manager::KuniType TabToKuni(CountryTabType tab) {
  return tab == CountryTabType::Event ? Manager::KuniType::none : Manager::KuniType(int(tab) + 1);
}
constexpr CountryTabType KuniToTab(Manager::KuniType kuni) {
  return kuni == Manager::KuniType::none ? CountryTabType::Event : CountryTabType(int(kuni) - 1);
}

// ---- one spot

const Spot& SpotOf(Manager::ResinId id);  // an empty row for an unknown id
inline bool IsOpen(const Spot& spot) { return spot.IsStartRelease() && !spot.IsEndRelease(); }
inline bool HasEndDate(const Spot& spot) { return spot.finish != DateTime::Max; }
inline bool IsGarden(const Spot& spot) { return spot.type == Manager::ResinType::magical_house_garden; }
// Whether its details show the rewards for high scores.
inline bool ListsScoreRewards(const Spot& spot) {
  return spot.type != Manager::ResinType::event_ && spot.country != Manager::KuniType::courtyard;
}
bool IsLocked(const Spot& spot);  // the player's rank is too low for it
bool IsOfRunningEvent(Manager::ResinId id);
bool HasHighScore(Manager::ResinId id);
bool IsGoalCleared(Manager::TrainingTutorialGoalId goal);

struct ReadShares {  // the shares of the spot's episodes that the player has read, in whole per cent
  int all = 0, main = 0, sub = 0;
};
ReadShares ReadSharesOf(const Spot& spot);

// ---- the player's progress

bool IsForcedEntry();       // the forced tutorial is preparing the first run
bool IsSpotTutorialDue();   // the individual tutorial about spots or the one about training is due
bool AreEventSpotsShown();  // the player has finished the tutorials during which event spots are hidden
bool EventIsAvailable();    // event spots are shown, and one is open

// ---- lists

SpotIds ListedSpots();  // the open spots, and gardens that will open later
// Without gardens, which belong to the courtyard.
SpotIds GetOpenResinIdsInCountry(const SpotIds& listed, Manager::KuniType country);
// Sorted by groups: the spot of the current run, event spots, other open ones, locked ones, those that open later; by
// id within each group.
SpotIds GetSortResinIds(SpotIds resinIds);

struct SpotFocus {
  CountryTabType tab = CountryTabType::Courtyard;
  Manager::ResinId spot{};  // the spot whose banner is scrolled into view; may be none
  bool operator==(const SpotFocus&) const = default;
};
// Where the spot window opens. A country or spot that another screen has requested has priority over the spot of the
// last run. While newcomers are guided through their first run of their own, it is always the courtyard.
SpotFocus FirstFocus(std::pair<Manager::KuniType, Manager::ResinId> request, Manager::ResinId last);

// ---- a tap on a spot

struct SpotTapFacts {
  bool isRunning = false;
  bool isRunOver = false;   // the run's spot has ended, or an update has ended the run
  bool isRunsSpot = false;  // the player has tapped the spot of the current run
  bool hasEnded = false;    // the tapped spot has ended
};
enum class SpotTap { Nothing, EndOfSpot, EventEnded, OfferStop, ChooseParty, Resume };
constexpr SpotTap DecideTap(SpotTapFacts facts) {
  if (!facts.isRunning) return facts.hasEnded ? SpotTap::EventEnded : SpotTap::ChooseParty;
  if (facts.isRunOver) return SpotTap::Nothing;
  if (facts.hasEnded) return facts.isRunsSpot ? SpotTap::EndOfSpot : SpotTap::EventEnded;
  return facts.isRunsSpot ? SpotTap::Resume : SpotTap::OfferStop;
}
bool IsRunOver();

}  // namespace Home

namespace Ikusei::IkuseiUtil {

// Whether the current run is for this goal or, without a goal, at this spot.
bool IsResinInTraining(Manager::ResinId resinId, Manager::TrainingTutorialGoalId goalId = {});
inline int GetCompletedEpiPercent(const Home::Spot& resinInfo) { return Home::ReadSharesOf(resinInfo).all; }
bool IsIkuseiTutorialFinished();
void OnClickDetailButton(const Home::Spot& info);  // opens the spot's details, except during the tutorials

}  // namespace Ikusei::IkuseiUtil
