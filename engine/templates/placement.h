// Where a template puts an object. Words that come later replace earlier ones: first the style's, then the line's.
#pragma once

#include "engine/object.h"

class Placement {
 public:
  void Read(std::string_view word);                         // "@tl", "@tl,20,-10", "20,-10" or "300x40"
  bool Read(std::string_view key, std::string_view value);  // pivot, z, rotation, scale; false for another key
  void FillUnlessSaid();                                    // fills the whole parent, if no word gave anchors or size
  bool IsSizeOpen() const { return !size_ && (!anchors_ || anchors_->min == anchors_->max); }
  void Apply(Object& object) const;

 private:
  std::optional<Object::Anchors> anchors_;
  std::optional<Vec2> pivot_, position_, size_;
  std::optional<float> depth_;
  std::optional<Vec3> rotation_, scale_;
};
