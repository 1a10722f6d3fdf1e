// What the screens of the training modes have in common: the button among the actions, the terminal, the band and the
// plate. A mode gives each its own picture, colour and content in a template that builds on the styles of
// mode_views.ui:
//
//   class DreamingActionButton : public GaugeActionButton {};
//
//   template Ikusei::DreamingActionButton run.mode_button "夢見" run_dreaming
#pragma once

#include "training/views/panels/action_buttons_view.h"

class CanvasGroup;

namespace Ikusei {

// A button with a bar and a text on it.
class GaugeActionButton : public BasicActionButton {
 public:
  void SetGauge(float share, const std::string& text);
  static void Describe(Description& d);

 private:
  Ref<Image> barImage;
  Ref<Text> gaugeText;
};

// What a terminal's button costs, as run.cost shows it: in another colour when the player lacks it.
std::string StaminaCost(int cost, int stamina, std::string_view lacking = "#ffb0c4");

// A mode's own panel over the screen. ModePresenter opens and leaves it.
class ModeTerminal : public Component {
 public:
  Ref<FadingPanel> panel;
  Ref<Z8Button> backButton;
  void SetBlocksRaycasts(bool blocks);  // off: it only shows, and touches pass on the messages below it
  static void Describe(Description& d);
};

// The band across the screen that announces what the mode has brought. It is hidden but for that time.
class ModeBand : public Component {
 public:
  void OnCreate() override;
  Task<> Show(std::string_view sound);  // with its content as it is
  Task<> Show(std::string text, std::string_view sound);
  static void Describe(Description& d);

 protected:
  Ref<Object> mask;
  Ref<Image> baseImage;
  Ref<Text> text;

 private:
  Colour fillColor{1, 1, 1, 1};
  float strength = 2.31f;
};

// The small plate that falls into its place while a result's words are shown: IkuseiViewManager::ShowCommuResultCutIn.
class ModePlate : public Component {
 public:
  void OnCreate() override;
  void ShowCutInPlate();
  void SkipCutInPlate();
  static void Describe(Description& d);

 private:
  Ref<CanvasGroup> cutInPlate;
};

}  // namespace Ikusei
