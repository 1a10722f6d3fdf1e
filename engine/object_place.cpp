// The part of Object that deals with positions and rectangles.
#include "engine/object.h"

// Returns the point of the parent from which the position is measured, relative to the parent's pivot.
Vec2 Object::AnchorPoint() const {
  if (!parent_) return {};
  const Anchors& anchors = place_.anchors;
  // With anchors 0 to 1 and both pivots 0.5, this is 0 + 1 * 0.5 - 0.5 = 0, and the parent's size,
  // which may depend on parents further up, isn't needed.
  const Vec2 share = anchors.min + (anchors.max - anchors.min) * place_.pivot - parent_->place_.pivot;
  return share == Vec2{} ? Vec2{} : parent_->Size() * share;
}

void Object::MarkMoved() {
  if (stale_) return;  // if so, all objects below are marked, too
  stale_ = true;
  CallHooks(Hook::Moved, &Component::OnMoved);
  for (size_t i = 0; i < children_.size(); ++i) children_[i]->MarkMoved();
}

void Object::TellRoom() { CallHooks(Hook::RoomChanged, &Component::OnRoomChanged); }

// An object whose anchors coincide takes nothing from its parent's size, so the walk down stops
// there. Each stretched child tells its parent again, so one change can call an object's hooks
// several times.
void Object::TellResized() {
  if (parent_) parent_->TellRoom();
  TellRoom();
  for (size_t i = 0; i < children_.size(); ++i)
    if (children_[i]->place_.anchors.min != children_[i]->place_.anchors.max) children_[i]->TellResized();
}

// Refreshes the parents first: were one left stale, MarkMoved would stop at it and not reach this
// object again.
const Affine& Object::ToWorld() const {
  if (!stale_) return toWorld_;
  const Affine local = Affine::Of(LocalPosition(), place_.rotation, place_.scale);
  toWorld_ = parent_ ? parent_->ToWorld() * local : local;
  stale_ = false;
  return toWorld_;
}

// Stores the value before the hooks run, so that they see the new one. An equal value changes
// nothing, and the setters then skip TellResized.
template <class V>
bool Object::Change(V& value, const V& to) {
  if (value == to) return false;
  value = to;
  MarkMoved();
  return true;
}

Vec3 Object::LocalPosition() const { return {AnchorPoint() + place_.position, place_.z}; }

void Object::SetLocalPosition(Vec3 position) {
  Change(place_.z, position.z);
  SetAnchoredPosition(position.Flat() - AnchorPoint());
}

void Object::SetLocalRotation(Vec3 degrees) { Change(place_.rotation, degrees); }
void Object::SetLocalScale(Vec3 scale) { Change(place_.scale, scale); }
void Object::SetAnchors(Anchors anchors) {
  if (Change(place_.anchors, anchors)) TellResized();
}
void Object::SetPivot(Vec2 pivot) { Change(place_.pivot, pivot); }
void Object::SetAnchoredPosition(Vec2 position) { Change(place_.position, position); }
void Object::SetSizeDelta(Vec2 delta) {
  if (Change(place_.sizeDelta, delta)) TellResized();
}

void Object::SetWorldPosition(Vec3 position) {
  SetLocalPosition(parent_ ? parent_->ToWorld().Inverse() * position : position);
}

Vec3 Object::WorldScale() const {
  const auto length = [](Vec3 v) { return std::hypot(v.x, v.y, v.z); };
  const Affine& world = ToWorld();
  return {length(world.xAxis), length(world.yAxis), length(world.zAxis)};
}

// With anchors 0 to 0.5 across, a parent 200 wide and a sizeDelta of -20, the width is 200 * 0.5 -
// 20 = 80.
Vec2 Object::Size() const {
  const Vec2 share = place_.anchors.max - place_.anchors.min;
  return share == Vec2{} || !parent_ ? place_.sizeDelta : parent_->Size() * share + place_.sizeDelta;
}

void Object::SetSize(Vec2 size) { SetSizeDelta(place_.sizeDelta + size - Size()); }

Rect Object::LocalRect() const {
  const Vec2 size = Size();
  return {-size.x * place_.pivot.x, -size.y * place_.pivot.y, size.x, size.y};
}

std::array<Vec3, 4> Object::WorldCorners() const {
  const Rect r = LocalRect();
  const Affine& world = ToWorld();
  return {world * Vec3{r.x, r.y}, world * Vec3{r.x, r.y + r.height}, world * Vec3{r.x + r.width, r.y + r.height},
          world * Vec3{r.x + r.width, r.y}};
}

void Object::Fill(float left, float bottom, float right, float top) {
  SetAnchors({{0, 0}, {1, 1}});
  SetSizeDelta({-left - right, -bottom - top});
  // Reads the sizeDelta just set, so it must come after it. A left of 10 and a right of 30 give
  // -40, and with pivot 0.5 a position of 10 - 20 = -10.
  SetAnchoredPosition(Vec2{left, bottom} + place_.sizeDelta * place_.pivot);
}
