// Connects GLib signals to methods.
#pragma once

#include <glib-object.h>

template <auto kMethod>
struct Slot;
template <class Object, class Result, class... Args, Result (Object::*kMethod)(Args...)>
struct Slot<kMethod> {
  static Result Call(void*, Args... args, Object* self) { return (self->*kMethod)(args...); }
};

// The method gets the signal's arguments without the emitter.
template <auto kMethod, class Object>
void Connect(void* emitter, const char* signal, Object* self) {
  g_signal_connect(emitter, signal, G_CALLBACK(Slot<kMethod>::Call), self);
}
