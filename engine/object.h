// Object: a node of the tree. It has a place, a rectangle, components and children.
//
// Everything visible lies in one space, in which the main canvas is 10 units high. Inside a canvas one unit is one
// canvas unit (720 wide, 1280 high, or 1559 on tall screens). y grows upwards.
#pragma once

#include "core/geometry.h"
#include "engine/component.h"
#include "engine/ref.h"

class JobList;
using InstanceId = int32_t;  // unique; later objects have higher ids

Object* SceneRoot();  // the parent of objects that are created without one

class Object final : public Watched {
 public:
  // The new object is active and lies at its parent's centre. Throws when the parent is null, such as an empty Ref's.
  static Object& Create(std::string_view name, Object* parent = SceneRoot());

  const std::string& Name() const { return name_; }
  void SetName(std::string name) { name_ = std::move(name); }
  InstanceId Id() const { return id_; }
  std::string Path() const;  // "Home/Footer/Shop", for the log

  // ---- activity
  bool IsActive() const { return active_; }  // whether it and all objects above it are switched on
  bool IsActiveSelf() const { return activeSelf_; }
  void SetActive(bool active);
  bool IsEnding() const { return ending_; }  // whether it is destroyed, and will be gone at the end of this frame

  // ---- tree. A destroyed object is no longer found from outside, though it lives until the end of the frame
  // What stays the same under a new parent: the place relative to the parent, or in the world.
  enum class Keep { Place, WorldPlace };
  Object* Parent() const { return parent_; }
  bool IsAtOrBelow(const Object& other) const;
  void SetParent(Object& parent, Keep keep = Keep::Place);
  std::vector<Object*> Children() const;
  int SiblingIndex() const;
  void SetSiblingIndex(int index);
  void SetAsFirst() { SetSiblingIndex(0); }
  void SetAsLast() { SetSiblingIndex(INT32_MAX); }
  // Finds the object at a path such as "Footer/Shop" below this one; also finds hidden objects.
  Object* Find(std::string_view path) const;

  // ---- components
  template <class T>
  T& Add() {
    return static_cast<T&>(Add(TypeOf<T>()));
  }
  Component& Add(const ComponentType& type);
  const std::vector<Component*>& Components() const { return components_; }
  template <class T>
  T* Get() const;  // returns the first component that is a T, or null
  template <class T>
  T* GetInParents() const;  // returns this object's, or that of the nearest object above
  template <class T>
  T* GetInChildren() const;  // the first in tree order, this object's first; not on hidden objects
  template <class T>
  std::vector<T*> GetAllInChildren(bool withHidden = true) const;  // in tree order

  // ---- place relative to the parent
  Vec3 LocalPosition() const;  // the pivot's position, measured from the parent's pivot
  void SetLocalPosition(Vec3 position);
  Vec3 LocalRotation() const { return place_.rotation; }  // degrees, kept as set: 720 is two turns
  void SetLocalRotation(Vec3 degrees);
  Vec3 LocalScale() const { return place_.scale; }
  void SetLocalScale(Vec3 scale);
  void SetLocalScale(float scale) { SetLocalScale({scale, scale, scale}); }

  // ---- place in the world
  const Affine& ToWorld() const;
  Vec3 WorldPosition() const { return ToWorld().origin; }
  void SetWorldPosition(Vec3 position);
  Vec3 WorldScale() const;

  // ---- rectangle
  struct Anchors {  // the part of the parent's rectangle that this one is tied to, 0 to 1; a point or an area
    Vec2 min{0.5f, 0.5f}, max{0.5f, 0.5f};
    bool operator==(const Anchors&) const = default;
  };
  const Anchors& GetAnchors() const { return place_.anchors; }
  void SetAnchors(Anchors anchors);
  Vec2 Pivot() const { return place_.pivot; }
  void SetPivot(Vec2 pivot);
  Vec2 AnchoredPosition() const { return place_.position; }  // the position of the pivot, measured from the anchors
  void SetAnchoredPosition(Vec2 position);
  Vec2 SizeDelta() const { return place_.sizeDelta; }  // how much larger the rectangle is than the anchors' area
  void SetSizeDelta(Vec2 delta);
  Vec2 Size() const;
  void SetSize(Vec2 size);
  Rect LocalRect() const;                    // relative to the pivot
  std::array<Vec3, 4> WorldCorners() const;  // bottom left, top left, top right, bottom right
  // Makes the rectangle cover the parent's area, except for these edges.
  void Fill(float left = 0, float bottom = 0, float right = 0, float top = 0);

  void TellRoom();  // runs OnRoomChanged of its components

  // ---- canvas groups
  struct Group {  // how visible the object is, and what it lets the player do
    float alpha = 1;
    bool interactable = true;  // its controls work
    bool takesTaps = true;     // pointers hit its visuals
    bool operator==(const Group&) const = default;
  };
  const Group& InGroups() const { return group_; }  // the combined effect of all groups on the object and above it
  // For CanvasGroup: sets the object's own group, or removes it. `alone`: the groups above the object are ignored.
  void SetGroup(const std::optional<Group>& group, bool alone = false);

 private:
  friend class Component;
  friend class ComponentList;
  friend class Copying;
  friend class Cloner;
  friend class DrawOrder;
  friend class World;
  explicit Object(std::string_view name);
  ~Object();

  void UpdateActive();  // call it after a change of its own state, or of an object above; runs the hooks
  void Attach(Object& parent);
  void Detach();
  void SetEnding(bool ending);
  bool Finds(const Object& child) const { return !child.ending_ || ending_; }
  void Dismantle();
  void EndComponents();
  void EndAllRefs();
  Component& Construct(const ComponentType& type);
  void CallHooks(Hook hook, void (Component::*method)());  // calls the hook of all components that override it
  JobList& Jobs();

  Vec2 AnchorPoint() const;
  void PlaceInWorld(const Affine& place, Vec3 scale, Vec2 size);
  void MarkMoved();
  void TellResized();
  void UpdateGroup();
  template <class V>
  bool Change(V& value, const V& to);

  struct Place {
    Anchors anchors;
    Vec2 pivot{0.5f, 0.5f}, position, sizeDelta;
    float z = 0;
    Vec3 rotation, scale{1, 1, 1};
  };
  struct OwnGroup {
    Group group;
    bool alone;
  };

  std::string name_;
  InstanceId id_;
  Object* parent_ = nullptr;
  std::vector<Object*> children_;
  std::vector<Component*> components_;
  std::unique_ptr<JobList> jobs_;
  Object* copy_ = nullptr;  // its copy, while the tree is being copied

  bool activeSelf_ = true, active_ = false;
  bool ending_ = false;  // it or an object above it is destroyed at the end of the frame
  bool dismantled_ = false;
  mutable bool stale_ = true;  // toWorld_ is out of date, and so are those of all objects below
  mutable Affine toWorld_;
  Place place_;
  Group group_;
  std::unique_ptr<OwnGroup> ownGroup_;
};

// Copies the object with all objects below it, and names the copy "NAME(Clone)". The copy takes over described fields
// (see Description) and what the engine's own components show; references inside the tree lead into the copy. Listeners
// and running tasks aren't copied.
Object& Instantiate(const Object& original, Object* parent = SceneRoot());
// Returns the copy's component that corresponds to this one.
template <class T>
T& Instantiate(const T& original, Object* parent = SceneRoot());

// Destroys the object or component at the end of the frame, or of the first frame after this many seconds of game time.
void Destroy(Object& object, double seconds = 0);
void Destroy(Component& component, double seconds = 0);
void DestroyNow(Component& component);  // its hooks run inside this call

void KeepAcrossScenes(Object& object);

template <class T>
T* Object::Get() const {
  for (Component* one : components_)
    if (auto* found = dynamic_cast<T*>(one)) return found;
  return nullptr;
}

template <class T>
T* Object::GetInParents() const {
  for (const Object* at = this; at; at = at->parent_)
    if (T* found = at->Get<T>()) return found;
  return nullptr;
}

template <class T>
T* Object::GetInChildren() const {
  if (!activeSelf_) return nullptr;
  if (T* found = Get<T>()) return found;
  for (const Object* child : children_)
    if (T* found = Finds(*child) ? child->GetInChildren<T>() : nullptr) return found;
  return nullptr;
}

template <class T>
std::vector<T*> Object::GetAllInChildren(bool withHidden) const {
  std::vector<T*> found;
  if (!withHidden && !activeSelf_) return found;
  for (Component* one : components_)
    if (auto* match = dynamic_cast<T*>(one)) found.push_back(match);
  for (const Object* child : children_) {
    if (!Finds(*child)) continue;
    const auto below = child->GetAllInChildren<T>(withHidden);
    found.insert(found.end(), below.begin(), below.end());
  }
  return found;
}

Component& InstantiateComponent(const Component& original, Object* parent);
template <class T>
T& Instantiate(const T& original, Object* parent) {
  return dynamic_cast<T&>(InstantiateComponent(original, parent));
}
