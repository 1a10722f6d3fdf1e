// Z8DragButton: a button that also reports drags. A list around it does not see those drags.
#pragma once

#include "framework/controls/z8_button.h"

class Z8DragButton : public Z8Button {
 public:
  using Action = std::function<void(PointerEvent& event)>;
  void SetOnBeginDrag(Action action) { onBeginDrag = std::move(action); }
  void SetOnDrag(Action action) { onDrag = std::move(action); }
  void SetOnEndDrag(Action action) { onEndDrag = std::move(action); }

  void OnBeginDrag(PointerEvent& event) override { Run(onBeginDrag, event); }
  void OnDrag(PointerEvent& event) override { Run(onDrag, event); }
  void OnEndDrag(PointerEvent& event) override { Run(onEndDrag, event); }

 private:
  static void Run(const Action& action, PointerEvent& event) {
    if (action) action(event);
  }

  Action onBeginDrag, onDrag, onEndDrag;
};
