// ForgingCommonHeaderView: the strip that shows a stage's environment, above stages, rivals and formations.
#pragma once

#include "engine/component.h"
#include "forging/header/environment_texts.h"

class Text;

namespace Forging {

class ForgingCommonHeaderView : public Component {
 public:
  void SetupHeaderInfo(const Environment& environment) { Show(Candidates::Of(environment)); }
  void Show(const Candidates& candidates);
  static void Describe(Description& d);

 private:
  Ref<Text> countryNameText, weatherNameText, placeNameText, positiveText, negativeText;
};

}  // namespace Forging
