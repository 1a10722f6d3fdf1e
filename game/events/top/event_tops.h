// The top screens of the tab "Event". A type of event gets its own with a variable in its .cpp file:
//
//   static const EventTop<CaulisEventManager> top({EventType::CaulisEvent, EventType::ReplayCaulisEvent});
//
// Whenever the tab opens, it creates the manager and calls its Initialize(), which may be a task. When the tab has
// closed, it calls ResetScreen(), which must destroy the manager. All other types of events use EventController.
#pragma once

#include "data/events/event_info.h"
#include "engine/templates/templates.h"

namespace EventTops {

struct Top {
  Ref<Object> object;
  std::function<void()> reset;
};
using Factory = Top (*)(Object& tab);

void Register(Manager::EventType type, Factory create);
Factory Find(Manager::EventType type);  // null for types that use EventController

template <class T>
Top Create(Object& tab) {
  T& manager = Instantiate<T>(&tab);
  if constexpr (std::is_void_v<decltype(manager.Initialize())>)
    manager.Initialize();
  else
    manager.StartTask(manager.Initialize());
  return {manager.object, [made = Ref<T>(manager)] {
            if (made) made->ResetScreen();
          }};
}

}  // namespace EventTops

template <class T>
struct EventTop {
  explicit EventTop(std::initializer_list<Manager::EventType> types) {
    for (const Manager::EventType type : types) EventTops::Register(type, EventTops::Create<T>);
  }
};
