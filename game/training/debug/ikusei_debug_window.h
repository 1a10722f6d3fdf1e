// IkuseiDebugWindow: the developers' window for the switches of a run. It edits IkuseiDebug; the run reads each switch
// when it needs it.
#pragma once

#include "data/training/run_values.h"
#include "engine/component.h"

namespace Ikusei {

// "12,x,7": entries that aren't numbers are skipped.
std::vector<CharacteristicId> ParseCharacteristicList(std::string_view text);

class IkuseiDebugWindow : public Component {
 public:
  void Open() { isOpen = true; }
  void OnCreate() override;
  static void Describe(Description& d);

 private:
  void Draw();
  void DrawForcedValues();

  bool isOpen = false;
  std::array<char, 128> characteristicInputField{};
};

}  // namespace Ikusei
