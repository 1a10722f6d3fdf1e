/*
 * Collects where an object goes, word by word, and puts it on the object at the end. Both Read
 * methods only fill optional members, so Apply can tell what no word mentioned and leave it as the
 * object has it. FillUnlessSaid belongs after the last word, because it looks at what the words
 * have left open.
 */
#include "engine/templates/placement.h"

#include "engine/field_value.h"

// Returns the anchors for letters such as "tl". Each letter ties one axis to an edge of the parent, to its middle, or
// to its whole length.
static Object::Anchors AnchorsOf(std::string_view letters) {
  struct Tie {
    char letter;
    float Vec2::* axis;
    float from, to;
  };
  static constexpr Tie ties[] = {{'l', &Vec2::x, 0, 0},      {'r', &Vec2::x, 1, 1}, {'w', &Vec2::x, 0, 1},
                                 {'b', &Vec2::y, 0, 0},      {'t', &Vec2::y, 1, 1}, {'h', &Vec2::y, 0, 1},
                                 {'c', &Vec2::x, 0.5f, 0.5f}};
  Object::Anchors anchors;
  // "fill" stands for "wh", which runs from 0 to 1 on both axes. An axis that no letter names
  // keeps what Object::Anchors starts with; "c" names only x.
  for (const char letter : letters == "fill" ? "wh" : letters) {
    const Tie* tie = std::ranges::find(ties, letter, &Tie::letter);
    if (tie == std::end(ties)) throw BadValue("no such anchor: " + std::string(letters));
    anchors.min.*tie->axis = tie->from;
    anchors.max.*tie->axis = tie->to;
  }
  return anchors;
}

// For "tl", both ends are (0, 1) and so is the pivot; an axis from 0 to 1 gives 0.5.
static Vec2 PivotOf(const Object::Anchors& anchors) { return (anchors.min + anchors.max) / 2; }

void Placement::Read(std::string_view word) {
  if (word.starts_with('@')) {
    // Without a comma this is the word's length. In "@tl,20,-10" it is 3, so "tl" gives the
    // anchors and "20,-10" is read as a word of its own.
    const size_t comma = std::min(word.find(','), word.size());
    anchors_ = AnchorsOf(word.substr(1, comma - 1));
    // On an axis that now follows the parent's length, a size from an earlier word no longer counts.
    for (int axis : {0, 1})
      if (size_ && anchors_->min[axis] != anchors_->max[axis]) (*size_)[axis] = 0;
    if (comma < word.size()) Read(word.substr(comma + 1));
  } else if (const size_t cross = word.find('x'); cross != word.npos) {
    Vec2 size;
    ReadValue(word.substr(0, cross), size.x);
    ReadValue(word.substr(cross + 1), size.y);
    size_ = size;
  } else {
    ReadValue(word, position_.emplace());
  }
}

static Vec2 ReadPivot(std::string_view value) {
  if (!value.contains(',')) return PivotOf(AnchorsOf(value));
  Vec2 pivot;
  ReadValue(value, pivot);
  return pivot;
}

bool Placement::Read(std::string_view key, std::string_view value) {
  if (key == "pivot")
    pivot_ = ReadPivot(value);
  else if (key == "z")
    ReadValue(value, depth_.emplace());
  else if (key == "rotation")
    rotation_ = ReadAxes(value, {0, 0, 1});
  else if (key == "scale")
    scale_ = ReadAxes(value, {1, 1, 1});
  else
    return false;
  return true;
}

void Placement::FillUnlessSaid() {
  if (!anchors_ && !size_) anchors_ = AnchorsOf("fill");
}

void Placement::Apply(Object& object) const {
  if (anchors_) object.SetAnchors(*anchors_);
  if (anchors_ || pivot_) object.SetPivot(pivot_ ? *pivot_ : PivotOf(*anchors_));
  if (size_) object.SetSizeDelta(*size_);
  // Setting the depth also sets x and y to 0, so the position is fetched before it and put back
  // after it.
  const Vec2 position = position_.value_or(object.AnchoredPosition());
  if (depth_) object.SetLocalPosition({0, 0, *depth_});
  object.SetAnchoredPosition(position);
  if (rotation_) object.SetLocalRotation(*rotation_);
  if (scale_) object.SetLocalScale(scale_->z == 0 ? Vec3{scale_->Flat(), 1} : *scale_);
}
