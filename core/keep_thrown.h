// Defines StackTrace::KeepThrown, and wraps the runtime's throw to note where each exception comes from. Only the main
// file of a program that calls KeepThrown includes this.
#pragma once

#include <dlfcn.h>

#include <atomic>

#include "core/stack_trace.h"

static std::atomic<bool> keepsThrown = false;

void StackTrace::KeepThrown() { keepsThrown = true; }

extern "C" __attribute__((noreturn)) void __cxa_throw(void* exception, std::type_info* type, void (*destroy)(void*)) {
  using Throw = void (*)(void*, std::type_info*, void (*)(void*));
  static const auto runtimes = reinterpret_cast<Throw>(dlsym(RTLD_NEXT, "__cxa_throw"));
  if (keepsThrown) StackTrace::NoteThrown(exception);
  runtimes(exception, type, destroy);
  std::unreachable();
}
