/*
 * A time fixed for the thread wins over the store's clock; each FixedServerNow restores the former
 * one, so they can be nested.
 */
#include "data/master/server_now.h"

#include "data/data_manager.h"

namespace Manager {

static thread_local std::optional<DateTime> fixed;

DateTime ServerNow() { return fixed ? *fixed : Store().GetAcutalServerTime(); }

FixedServerNow::FixedServerNow(DateTime now) : former_(std::exchange(fixed, now)) {}
FixedServerNow::~FixedServerNow() { fixed = former_; }

}  // namespace Manager
