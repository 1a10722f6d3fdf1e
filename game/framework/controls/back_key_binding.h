// BackKeyBinding: lets the back key press the button on its object.
#pragma once

#include "engine/field_value.h"
#include "framework/controls/back_key_manager.h"

class BackKeyBinding : public Component {
 public:
  // Code that adds a binding calls these right after, before the binding's first frame.
  void SetType(BackKeyManager::PosType type) { posType = type; }
  void SetOverScene() { SetType(BackKeyManager::PosType::OverScene); }
  void SetOutside() { SetType(BackKeyManager::PosType::Outside); }
  void SetNotingHappens() { nothingHappens = true; }
  bool PressesButton() const { return !nothingHappens; }

  void OnStart() override;
  void OnDestroy() override;
  static void Describe(Description& d);

 private:
  BackKeyManager::PosType posType = BackKeyManager::PosType::Normal;
  bool nothingHappens = false;  // while the button is visible, the back key does nothing
  Ref<Z8Button> button;
};

std::span<const EnumName<BackKeyManager::PosType>> NamesOf(BackKeyManager::PosType);
