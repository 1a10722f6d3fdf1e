/*
 * Creates the state that refs share, and marks it when the target ends.
 */
#include "engine/ref.h"

#include "core/type_name.h"

EmptyRef::EmptyRef(const std::type_info& type) : std::runtime_error("used an empty Ref to " + ReadableName(type)) {}

RefLife::RefLife(const Watched* target) {
  if (!target) return;
  // The 1 counts the target's own life_.
  if (!target->life_.shared_) target->life_.shared_ = new Shared{1, true};
  *this = target->life_;
}

void Watched::EndRefs() {
  if (life_.shared_) life_.shared_->alive = false;
}
