// FigureFilm: shows a figure on a stage as one picture, so that a flash and an aura work on the figure as a whole. The
// figure itself stands elsewhere, with a camera of its own.
//
//   auto& film = Instantiate<FigureFilm>(&stage);
//   film.Init(*camera);  // the stage's camera, which has its texture
//   figure.object.SetParent(film.Place());
//   film.Prepare(auraColour);
//   film.Flash();
//   film.FadeAura(1, 0.2);
#pragma once

#include "core/geometry.h"
#include "engine/component.h"

class Camera;
class RawImage;
class Tween;

class FigureFilm : public Component {
 public:
  // origin, scale: where on the stage the origin of Place is seen, and how large a unit of it.
  void Init(Camera& stageCamera, Vec2 origin = {}, float scale = 1);
  Object& Place() const { return *place; }  // the figure's parent
  void SetOrder(int order);                 // the picture's order on the stage

  void Prepare(Colour auraColour);  // begins without flash and aura
  void Flash();                     // the figure turns white and back
  Tween FadeAura(float alpha, double seconds);

  void OnEnable() override;
  void OnLateUpdate() override;
  void OnDisable() override;
  static void Describe(Description& d);

 private:
  void Follow();     // films what the stage's camera sees now
  bool IsItsTurn();  // whether to film in this frame: stages that are seen at the same time take turns

  Ref<RawImage> picture, aura;
  Ref<Object> place;
  Ref<Camera> camera;

  Ref<Camera> seenBy;
  Vec2 origin;
  float scale = 1;
  size_t frames = 0;       // since it began
  bool isPainted = false;  // whether the previous frame was painted
};
