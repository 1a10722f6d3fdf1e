/*
 * Lists the canvas and the views of the training screen for the engine's component description, in
 * the groups of the header.
 */
#include "engine/widgets/canvas.h"
#include "story/stage/z8_effect_controller.h"
#include "training/flow/views.h"

namespace Ikusei {

// A new view must be added here as well as in the header. tutorialSpot is left out on purpose, as
// a mode sets it while the run is being opened.
void IkuseiUIView::Describe(Description& d) {
  using T = IkuseiUIView;
  d.Members<&T::canvas, &T::background, &T::layered2dCharacter, &T::miniChara, &T::autoIkuseiCurtain>();
  d.Members<&T::episodeStartCutIn, &T::episodeTitle, &T::episodeImage, &T::episodeEffect, &T::choice, &T::still,
            &T::charaMessage, &T::systemMessage, &T::commuSerif, &T::log>();
  d.Members<&T::basicInfo, &T::systemButtons, &T::actionButtons, &T::commuButtonsRenovate, &T::commuInfoRenovate,
            &T::partnerCharacter, &T::commuPlaying, &T::paramGetRenovate, &T::cutIn>();
  d.Members<&T::menu, &T::SageBook, &T::tokusyuHint, &T::webView, &T::kakuseiHint, &T::disasterAppear, &T::partResult,
            &T::scenarioResult>();
}

}  // namespace Ikusei
