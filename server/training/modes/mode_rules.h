// ModeRules: what a training mode adds when the server rewards a run. Most spots have a mode, a command of their own.
// Each mode registers itself from a file of its own in this folder, and leaves out what it doesn't need:
//
//   const ModeRules potion(SpecialCommandId::Potion, {.pay = Pay});
//
// The limits of what counts follow the mode's constants, which may change between a run's start and its end.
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

// The report of a run's last part, as a mode needs it. The counters cover the whole run.
struct ModeReport {
  const Run& run;
  const Json& counters;  // the report's "special_command"
  const Outcome& outcome;
  Ikusei::ModeConstants constant;
  int turns = 0;  // the turns that the run has had

  // What a counter is worth (see AtMost), or each one in a list. A list of another size refuses the report.
  int Count(std::string_view name, int most) const;
  std::vector<int> Counts(std::string_view name, size_t size, int mostOfEach) const;
  std::vector<int> Parts(std::string_view name, size_t size, int mostInAll) const;
};

class ModeRules {
 public:
  struct Steps {
    // Returns how many drops the run may have beside one for each turn.
    int (*moreDrops)(const ModeReport&) = nullptr;
    // Returns how well an awakened form suits the outcome. An empty result bars the form, unless all are barred.
    std::optional<float> (*score)(const Call&, const ModeReport&, const MissionCharacterTable::Info& form,
                                  const Ikusei::KakuseiTerms& terms) = nullptr;
    // Raises what the run earns, and replies "special_command_result/...".
    void (*pay)(Call&, const ModeReport&, Earnings&, const Character& awakened) = nullptr;
  };

  ModeRules(SpecialCommandId mode, Steps steps);
  static const Steps& Of(SpecialCommandId mode);  // an empty one where the mode has registered none
};

}  // namespace Server
