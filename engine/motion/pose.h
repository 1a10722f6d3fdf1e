// Pose: the properties that clips move on an object and below it.
#pragma once

#include "engine/description.h"
#include "engine/motion/clip.h"

// In each frame every layer adds its clips, then the result is written at once. A property that no clip moves at the
// time has its value from before all clips. Texts, pictures and names can't be blended: each key sets them when the
// clip passes it.
class Pose {
 public:
  explicit Pose(Object& root) : root_(root) {}

  void Begin();
  void Add(const Asset<Clip>& clip, double time, float share);  // share: how much of its layer the clip makes up
  void EndLayer(float weight);                                  // how much it overrides the layers before it, 0 to 1
  void Write();

  void Forget();  // next time, takes the current values as those from before the clips
  // Sets all numbers to their values from before the clips, then forgets them; but doesn't show or hide the object
  // itself.
  void PutBack();

 private:
  struct Property {
    RefLife life;  // whether the property's owner still exists
    void* owner;
    const NumberAccess* numbers;           // null: it is set by text
    const Description::FieldEntry* field;  // null: it is the object's own
    Vec4 before, value, sum = {};          // sum and covered add up the clips of one layer
    float covered = 0;
    // For texts: the current key, and the one that was written last.
    const Clip::Key *key = nullptr, *written = nullptr;
  };
  struct Track {
    size_t property;
    const std::vector<Clip::Key>* keys;
    std::vector<Vec4> numbers;  // the values of the keys
  };
  struct Bound {
    Asset<Clip> clip;
    std::vector<Track> tracks;
  };
  const Bound& Find(const Asset<Clip>& clip);
  Track Bind(const Clip::Track& track);
  Property FindProperty(const Clip::Track& track) const;
  static Vec4 At(const Track& track, double time, bool hasBetween);

  Object& root_;
  std::vector<Property> properties_;
  std::vector<Bound> bound_;
};
