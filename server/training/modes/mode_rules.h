// ModeRules: what a training mode adds when the server checks and rewards a run. Most spots have a mode, a command of
// their own. Each mode registers itself from a file of its own in this folder, and leaves out what it doesn't need:
//
//   const ModeRules potion(SpecialCommandId::Potion, {.check = Check, .pay = Pay});
//
// Automatic training ignores modes.
#pragma once

#include "data/mission/mission_character_table.h"
#include "server/endpoint.h"
#include "server/training/runs.h"
#include "training/rules/mode_constants.h"
#include "training/rules/scores.h"

namespace Server {

using IkuseiData::SpecialCommandId;

// The report of a run's part, as a mode needs it. The counters cover the whole run up to now.
struct ModeReport {
  const Run& run;
  const Json& counters;  // the report's "special_command"
  const Outcome& outcome;
  Ikusei::ModeConstants constant;
  int turns = 0;           // the turns that the run has had up to now
  int specialActions = 0;  // how often it has used the mode's own command
  int normalDrops = 0, rareDrops = 0;

  int Count(std::string_view name, int most) const;  // refuses a number below 0 or above `most`
  std::vector<int> Counts(std::string_view name, size_t size, int most) const;  // also refuses a list of another size
};

class ModeRules {
 public:
  struct Steps {
    // The most special actions that a turn has room for: 1 where each ends it. Others cost only stamina.
    int actionsOfATurn = 20;
    // Refuses counters that no run can reach. It sees every report, also those of the parts before the last.
    void (*check)(const Call&, const ModeReport&) = nullptr;
    // Returns how many drops the run may have beside one for each turn.
    int (*moreDrops)(const ModeReport&) = nullptr;
    // Returns how well an awakened form suits the outcome. An empty result bars the form, unless all are barred.
    std::optional<float> (*score)(const Call&, const ModeReport&, const MissionCharacterTable::Info& form,
                                  const Ikusei::KakuseiTerms& terms) = nullptr;
    // Raises what the run earns, and replies "special_command_result/...". Called once, at the run's end.
    void (*pay)(Call&, const ModeReport&, Earnings&, const Character& awakened) = nullptr;
  };

  ModeRules(SpecialCommandId mode, Steps steps);
  static const Steps& Of(SpecialCommandId mode);  // an empty one where the mode has registered none
};

}  // namespace Server
