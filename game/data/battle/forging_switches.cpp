/*
 * Writes the developers' overrides into a request's body as one nested object, and leaves the body
 * as it is outside debug mode.
 */
#include "data/battle/forging_switches.h"

#include "core/json.h"
#include "util/servers/environment.h"

namespace Z8 {

void DamageOverrides::AddTo(Json& body) const {
  Json set = Json::Object();
  // Zero is sent as a real override; only negative values are left out.
  for (size_t i = 0; i < names.size(); ++i)
    if (values[i] >= 0) set.Set(names[i], values[i]);
  if (Util::IsDebug() && !set.Members().empty()) body.Set("debug_attack_values", set);
}

void StageOverrides::AddTo(Json& body) const {
  Json stage = Json::Object();
  // Unlike the damage values, all four are sent, zeros included.
  for (size_t i = 0; i < names.size(); ++i) stage.Set(names[i], values[i]);
  if (Util::IsDebug()) body.Set("debug_stage_info", stage);
}

bool IsShootin() { return isFilming && Util::IsDebug(); }

}  // namespace Z8
