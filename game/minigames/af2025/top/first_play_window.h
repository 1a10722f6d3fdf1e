// Invites new members to the first live stream, on its day. The player can't decline.
#pragma once

#include "engine/component.h"

class Z8Window;

namespace AF2025 {

class FirstPlayWindow : public Component {
 public:
  void Init(std::function<void()> onClickOkButton);
  void Ok();
  static void Describe(Description& d);

 private:
  Ref<Z8Window> window;
  std::function<void()> onOk;
};

}  // namespace AF2025
