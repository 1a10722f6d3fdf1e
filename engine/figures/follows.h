// Follows: ties its object, a part of a layered model, to a parameter.
//
//   + Follows parameter=ParamAngleX x=-0.02,0.02 rotation=3,0,-3
//   + Follows parameter=ParamMouthOpenY sprites=mouth_0,mouth_1,mouth_2
//   + Follows parameter=ParamBreath range=0.5,1 scaleY=1,1.02
//
// Each list holds two or more stops, spread evenly over the parameter's range, or over `range`; values glide between.
//   x, y, rotation          are added to the place that the template gives the object
//   scale, scaleX, scaleY   multiply its scale
//   alpha                   fades it with all below it
//   sprites                 the nearest stop's is shown by the object's SpriteRenderer; `none` shows nothing
// Several on one object add up. If more than one of them gives a sprite, the last one is shown; a stop `-` gives none.
// Clips must leave the place of such an object alone.
#pragma once

#include "engine/component.h"
#include "engine/draw/sprite.h"

struct Stops {
  std::vector<float> values;
  float At(float share, float otherwise) const;  // returns `otherwise` if there are no stops
};
void ReadValue(std::string_view text, Stops& stops);

struct SpriteStops {
  std::vector<std::optional<Asset<Sprite>>> values;  // nullopt stands for `-`
};
void ReadValue(std::string_view text, SpriteStops& stops);

// The combined effect of all Follows on one object.
struct PartPose {
  Vec2 shift, scale{1, 1};
  float rotation = 0, alpha = 1;
  const Asset<Sprite>* sprite = nullptr;  // null: the sprite that the template gives the part
  bool operator==(const PartPose&) const = default;
};

class ModelParameter;

class Follows : public Component {
 public:
  std::string parameter;
  Vec2 range;
  Stops x, y, rotation, scale, scaleX, scaleY, alpha;
  SpriteStops sprites;

  void AddTo(PartPose& pose, const ModelParameter& followed) const;
  static void Describe(Description& d);
};
