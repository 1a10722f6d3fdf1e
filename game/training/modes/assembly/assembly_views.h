// The views of the assembly mode: the terminal, on whose table parts are dragged, and the window on a level of parts.
#pragma once

#include "training/modes/assembly/assembly_data_manager.h"
#include "training/views/mode_views.h"
#include "training/views/windows/running_effects.h"

class SwipeMoveButton;
class Z8Window;

namespace Ikusei::Assembly {

Asset<Sprite> PartsSprite(PartsType parts);

class AssemblyActionButton : public BasicActionButton {};

class AssemblyPartsDetailWindow : public Component {
 public:
  void Show(PartsType parts, AssemblyDataManager& data);
  void Hide();
  static void Describe(Description& d);

 private:
  Ref<Z8Window> window;
  Ref<Image> partsImage;
  Ref<Text> levelText, numText, accidentPercentText, effectText;
};

// One level of parts: how many the player has, and one that can be dragged to the table.
class AssemblyParts : public Component {
 public:
  // onRelease gets whether it was only a tap, and the place in the world where the part was dropped.
  void Initialize(Callback<> onTouch, Callback<bool, Vec2> onRelease);
  void Show(int num, bool canUse);
  void SetTakesTaps(bool takes);  // a level that can't be used never takes taps
  static void Describe(Description& d);

 private:
  Ref<SwipeMoveButton> parts;
  Ref<Image> partsImage;
  Ref<Text> partsNumText;
  Vec2 originalPos, touchPos;
  bool isUsable = false;
};

class AssemblyTerminal : public ModeTerminal {
 public:
  Event<PartsType, Vec2> onPartsAssembly;  // the player has dropped a part on the table
  Ref<Z8Button> completeButton, disassemblyButton;

  void Initialize(AssemblyDataManager& run);
  void Show(bool isAnimate);  // shows the machine's present state
  void ShowAccident(int percent, bool isAnimate);
  void ShowMyParts();
  static void Describe(Description& d);

 private:
  void Explain(PartsType parts);
  void Drop(PartsType parts, Vec2 world);
  void ShowMachine();
  void ShowButtons();
  void ShowActivatedEffect();
  void Put(const PlacedParts& placed);

  AssemblyDataManager* data = nullptr;
  Ref<RunningEffectsWindow> activatedWindow;
  Ref<AssemblyPartsDetailWindow> partsDetailWindow;
  Ref<Z8Button> activatedEffectButton;
  Ref<Object> pointer, zoneMask, zoneTrack, workArea, dropPlace, placedParent;
  Ref<Text> pointerNumText, assemblingNumText, operationNumText, favorableNumText, cost;
  std::array<Ref<AssemblyParts>, partsTypes.size()> partsButton;
  Tween pointerTweener, zoneTweener;
};

}  // namespace Ikusei::Assembly
