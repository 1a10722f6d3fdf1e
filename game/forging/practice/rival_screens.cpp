#include "forging/practice/rival_screens.h"

#include "util/not_yet.h"

namespace Forging {

void OpenRivalList(Object&, const ForgingPartyInfo&, Callback<> closed) {
  NotYet("the choice of a rival", Asked::ByPlayer);
  closed();
}

}  // namespace Forging
