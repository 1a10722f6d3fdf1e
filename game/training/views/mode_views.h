// Views that all training modes use: the button among the actions, the terminal, the band and the plate. A mode gives
// each its own picture, colour and content, in a template that builds on the styles of mode_views.ui:
//
//   class DreamingActionButton : public GaugeActionButton {};
//
//   template Ikusei::DreamingActionButton run.mode_button "夢見" run_dreaming
#pragma once

#include "training/views/panels/action_buttons_view.h"

class CanvasGroup;

namespace Ikusei {

// An action button with a gauge and a text.
class GaugeActionButton : public BasicActionButton {
 public:
  void SetGauge(float share, const std::string& text);
  static void Describe(Description& d);

 private:
  Ref<Image> barImage;
  Ref<Text> gaugeText;
};

// Rich text for the cost on a terminal's button, in another colour if the player's stamina is too low.
std::string StaminaCost(int cost, int stamina, std::string_view lacking = "#ffb0c4");

// A mode's own panel over the screen. ModePresenter opens and closes it.
class ModeTerminal : public Component {
 public:
  Ref<FadingPanel> panel;
  Ref<Z8Button> backButton;
  // false: the terminal only shows something; touches pass through to the messages below it.
  void SetBlocksRaycasts(bool blocks);
  static void Describe(Description& d);
};

// The band across the screen that announces the result of a mode's action. It is hidden otherwise.
class ModeBand : public Component {
 public:
  void OnCreate() override;
  Task<> Show(std::string_view sound);  // shows the band with its present content
  Task<> Show(std::string text, std::string_view sound);
  static void Describe(Description& d);

 protected:
  Ref<Object> mask;
  Ref<Image> baseImage;
  Ref<Text> text;

 private:
  Colour fillColor{1, 1, 1, 1};
  float strength = 2.31f;  // how strongly fillColor tints the grey picture
};

// The small plate that drops into its place while the words of a result are shown. See
// IkuseiViewManager::ShowCommuResultCutIn.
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
