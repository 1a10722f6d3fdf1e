// A model that stands large on a screen: the player zooms in on its face, and touches it.
#pragma once

#include "engine/ref.h"
#include "util/ids.h"

class CharaModelControllerZ8;
class Object;

namespace Layered2dPositionController {

// How a screen shows the model when it is zoomed out.
struct Framing {
  std::string_view layout;  // the layout's name in layered2d_position.h; empty: the current scene's
  float scale = 1;
  float lowering = 0;              // how much lower the model stands
  float headroom = 0;              // how much lower it and its touch areas stand for a hat to be seen
  float x = 0;                     // the horizontal position of a model that stands beside others
  std::optional<float> tapAreasY;  // the height of the touch areas; by default as on Home
};

// zoom: from 0 to 1. The group of touch areas follows the model.
void ZoomModel(CharaModelControllerZ8& model, Object& tapAreas, Manager::CharaId chara, bool isAdult, float zoom,
               const Framing& framing = {});

// Returns how much lower the model has to stand so that all of it is below this line, which is measured in canvas units
// from the middle. The task waits until the model has moved to its place and can appear as a whole.
Task<float> HeadroomBelow(float line, Ref<CharaModelControllerZ8> model);
Task<float> HeadroomOnScreen(Ref<CharaModelControllerZ8> model);  // HeadroomBelow the screen's upper edge

// Puts a model `from` above its scene's usual place, and lowers it from there until its hat ends below the line. Takes
// as long as HeadroomBelow.
Task<> LowerHat(Ref<CharaModelControllerZ8> model, float from, float line);

// Lowers a model that stands at its scene's usual place until its whole hat is on the screen. Takes as long as
// HeadroomBelow.
Task<> ShowWholeHat(Ref<CharaModelControllerZ8> model);

// Moves the touch areas, three for the hands and two for the body, to the character's. Hides those that aren't needed.
void PlaceTapAreas(Object& head, std::span<const Ref<Object>> hands, std::span<const Ref<Object>> body,
                   Manager::CharaId chara, bool isAdult);

}  // namespace Layered2dPositionController
