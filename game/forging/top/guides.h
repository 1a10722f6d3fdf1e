// The tutorials in which the guide explains the training ground and its trials. The caller checks that it is the
// player's first visit. When a tutorial ends, the server is told, so that later visits don't count as the first.
#pragma once

#include "engine/object.h"

namespace Forging {

struct TopParts {  // the controls that the guide points at
  Ref<Object> practice, trial, sageLeague, winnerLeague;
  Ref<Object> trialLock;  // hidden while the trials are explained
};
void OpenIntroduction(const TopParts& parts, Object* parent);

struct TrialParts {
  Ref<Object> stage;
  std::vector<Ref<Object>> rewards;
  Ref<Object> help;
};
void OpenTrialGuide(const TrialParts& parts, Object* parent);

}  // namespace Forging
