// The mini character who deals the cards in the April game of 2024, in special clothes. Its feet are at the object's
// centre.
#pragma once

#include "engine/object.h"
#include "util/ids.h"

class Z8MiniKyara;

namespace Af2024 {

enum class CharacterViewType : int32_t {
  None,
  AFTop,
  CharacterSelect,
  Play_Normal,
  Play_Thinking,
  Play_Win,
  Play_Lose
};

class Af2024CharacterView : public Component {
 public:
  // Replaces the character of an earlier call, even if that is still loading.
  Task<> Init(Manager::CharaId charaId, CharacterViewType viewType);
  void SetViewType(CharacterViewType viewType);
  void Delete();

  void OnUpdate() override;  // moves the figure as if it were breathing
  static void Describe(Description& d);

 private:
  Task<> ResourceLoad(Manager::CharaId charaId);

  float figureScale = 26;
  Ref<Z8MiniKyara> miniKyaraObject;
  CharacterViewType viewType{};
  Work loading;
};

}  // namespace Af2024
