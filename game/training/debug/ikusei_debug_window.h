// IkuseiDebugWindow: the developers' window on the switches of a run. It edits IkuseiDebug, so a change holds from the
// next time that the run asks.
#pragma once

#include "data/training/run_values.h"
#include "engine/component.h"

namespace Ikusei {

std::vector<CharacteristicId> ParseCharacteristicList(std::string_view text);  // "12,x,7": what is no number is skipped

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
