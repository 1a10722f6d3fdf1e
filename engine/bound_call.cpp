/*
 * Finds the operation by name at each call; without a target nothing happens, and an unknown name
 * throws inside Guard.
 */
#include "engine/bound_call.h"

#include "engine/description.h"
#include "engine/guard.h"

void BoundCall::Run(std::string_view given) const {
  if (!target) return;
  const auto* entry = target->Type().Members().FindOperation(operation);
  Guard(&target->object, [&] {
    if (!entry) throw BadValue("no operation " + operation);
    entry->call(target.Get(), {argument ? std::string_view(*argument) : given, object.Get()});
  });
}
