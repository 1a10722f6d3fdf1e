// Connects GLib signals to methods.
#pragma once

#include <glib-object.h>

template <auto method>
struct Slot;
template <class Object, class Result, class... Args, Result (Object::*method)(Args...)>
struct Slot<method> {
  static Result Call(void*, Args... args, Object* self) { return (self->*method)(args...); }
};

// The method gets the signal's arguments without the emitter.
template <auto method, class Object>
void Connect(void* emitter, const char* signal, Object* self) {
  g_signal_connect(emitter, signal, G_CALLBACK(Slot<method>::Call), self);
}
