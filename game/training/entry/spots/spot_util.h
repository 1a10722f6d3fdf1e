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
bool IsLocked(const Spot& spot);  // by the player's rank
bool IsOfRunningEvent(Manager::ResinId id);
bool HasHighScore(Manager::ResinId id);
bool IsGoalCleared(Manager::TrainingTutorialGoalId goal);

struct ReadShares {  // of its episodes, in whole per cent
  int all = 0, main = 0, sub = 0;
};
ReadShares ReadSharesOf(const Spot& spot);

// ---- the player's progress

bool IsForcedEntry();       // the forced tutorial is setting up the first run
bool IsSpotTutorialDue();   // one of the two individual training tutorials
bool AreEventSpotsShown();  // the tutorials that hide them are done
bool EventIsAvailable();    // and one is open

// ---- lists

SpotIds ListedSpots();  // the open ones, and gardens that are still to open
SpotIds GetOpenResinIdsInCountry(const SpotIds& listed, Manager::KuniType country);  // gardens are the courtyard's
// The run's spot, those of the event, other open ones, locked ones, those still to open; each group by id.
SpotIds GetSortResinIds(SpotIds resinIds);

struct SpotFocus {
  CountryTabType tab = CountryTabType::Courtyard;
  Manager::ResinId spot{};  // whose banner is scrolled into view; may be none
  bool operator==(const SpotFocus&) const = default;
};
// A country or spot that another screen has asked for comes before the spot that the player was at last. The guide
// through a newcomer's own first run leads to the courtyard, whatever was asked for.
SpotFocus FirstFocus(std::pair<Manager::KuniType, Manager::ResinId> request, Manager::ResinId last);

// ---- a tap on a spot

struct SpotTapFacts {
  bool isRunning = false;
  bool isRunOver = false;  // its spot has ended, or an update ends it
  bool isRunsSpot = false;
  bool hasEnded = false;  // the tapped spot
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

// The run in progress is for this goal or, without one, at this spot.
bool IsResinInTraining(Manager::ResinId resinId, Manager::TrainingTutorialGoalId goalId = {});
inline int GetCompletedEpiPercent(const Home::Spot& resinInfo) { return Home::ReadSharesOf(resinInfo).all; }
bool IsIkuseiTutorialFinished();
void OnClickDetailButton(const Home::Spot& info);  // opens its details, but not during the tutorials

}  // namespace Ikusei::IkuseiUtil
