// The small figure of a character, dressed for the April game of 2024. Its feet are at the object's middle.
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
  Task<> Init(Manager::CharaId charaId, CharacterViewType viewType);  // the newest call wins
  void SetViewType(CharacterViewType viewType);
  void Delete();

  void OnUpdate() override;  // breathing
  static void Describe(Description& d);

 private:
  Task<> ResourceLoad(Manager::CharaId charaId);

  float figureScale = 26;
  Ref<Z8MiniKyara> miniKyaraObject;
  CharacterViewType viewType{};
  Work loading;
};

}  // namespace Af2024
