/*
 * Enters the Z8Button on its own object in BackKeyManager's lists at the start, and takes it out
 * again when the component is destroyed. The switch nothingHappens chooses the list, and posType
 * is part of what the removal looks for. Both must therefore be settled before OnStart and stay
 * the same until OnDestroy, or the entry is not found and remains.
 */
#include "framework/controls/back_key_binding.h"

#include "engine/description.h"
#include "framework/controls/z8_button.h"
#include "util/object_log.h"

static const KnownComponent<BackKeyBinding> knownBackKeyBinding;

void BackKeyBinding::OnStart() {
  button = object.Get<Z8Button>();
  if (!button) return Debug::LogError("a BackKeyBinding needs a Z8Button", &object);
  (nothingHappens ? BackKeyManager::SetNothingHappensButton : BackKeyManager::SetBackButton)(*button, posType);
}

// Without a button there is no entry to take back, as when OnStart found none.
void BackKeyBinding::OnDestroy() {
  if (!button) return;
  (nothingHappens ? BackKeyManager::RemoveNothingHappensButton : BackKeyManager::RemoveBackButton)(*button, posType);
}

std::span<const EnumName<BackKeyManager::PosType>> NamesOf(BackKeyManager::PosType) {
  using enum BackKeyManager::PosType;
  static constexpr EnumName<BackKeyManager::PosType> names[] = {{"Normal", Normal},
                                                                {"NormalRaycastCenter", NormalRaycastCenter},
                                                                {"OverScene", OverScene},
                                                                {"Outside", Outside},
                                                                {"OverSceneAndOutside", OverSceneAndOutside}};
  return names;
}

void BackKeyBinding::Describe(Description& d) {
  d.Members<&BackKeyBinding::posType, &BackKeyBinding::nothingHappens>();
}
