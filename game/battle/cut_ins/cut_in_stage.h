// CutInStage: figures and effects that a camera films for a cut-in. Everything on it is measured in the figures' units,
// with their feet at the origin; a figure is about 15 high.
//
//   auto& stage = Instantiate<CutInStage>(&object);
//   stage.Film(*picture, {720, 640});
//   stage.AddFigure("mission_chara_14");
//   stage.Look({0, 8}, 10);
//   stage.Look({0, 11}, 5, 0.3, Ease::OutCubic);
//
// Hiding the stage ends everything that it plays. Figures and effects must be loaded beforehand.
#pragma once

#include "battle/fighter.h"
#include "core/geometry.h"
#include "engine/component.h"
#include "engine/motion/ease.h"
#include "engine/ref.h"
#include "framework/effects/film_frame.h"

class Camera;
class FigureFilm;
class Material;
class Particles;
class RawImage;
class Z8MiniKyara;

class CutInStage : public Component {
 public:
  void Film(RawImage& picture, Vec2 size);  // films into `picture`, which takes this size

  // Null if the figure isn't loaded.
  Z8MiniKyara* AddFigure(std::string_view name, Vec2 position = {}, int order = 100);
  // Films the figure by itself, so that it can flash and have an aura as a whole.
  FigureFilm& FilmAlone(Z8MiniKyara& figure, Colour auraColour);
  // Adds a copy of the effect, hidden until it is played; null adds none. Its parts with a draw order of 20 or more of
  // their own lie in front of a figure of the same `order`.
  Ref<Particles> AddEffect(const Particles* source, Vec2 position = {}, float scale = 1, int order = 100);

  // Shows `at` in the middle of the picture, with so many units above and below it.
  void Look(Vec2 at, float halfHeight);
  void Look(Vec2 at, float halfHeight, double seconds, Ease ease = Ease::Default);
  // Moves the camera along a path as the master data writes it: see figures/mini/cut_in_motion.h. At scale 1 it shows
  // baseHalfHeight units above and below the middle.
  void FollowPath(std::string_view positions, std::string_view sizes, float baseHalfHeight);
  void Shake(float share, double seconds, int times = 1);  // share: of half the visible height
  void Flash(Z8MiniKyara& figure);                         // the figure turns white and back

  static void Describe(Description& d);

 private:
  Ref<Camera> camera;
  Ref<Object> content;
  std::shared_ptr<Material> flashing;
};
