/*
 * Builds, changes, copies and takes apart the tree of objects. Each object stores what it inherits
 * from above, such as activity and group effects, so a change is passed down the tree, and
 * UpdateActive and UpdateGroup stop where the result stays the same. Attach brings a whole subtree
 * in line with its new parent and can thereby run hooks. Hooks may change the tree while it is
 * being walked, which is why the loops that run them go by index and check the size again at each
 * step.
 */
#include "engine/object.h"

#include <fmt/format.h>

#include "engine/description.h"
#include "engine/guard.h"
#include "engine/world.h"

static InstanceId lastId = 0;

Object::Object(std::string_view name) : name_(name), id_(++lastId) {}

// Deletes everything below, but neither leaves the parent's list nor runs hooks; Detach and
// Dismantle do that.
Object::~Object() {
  for (Object* child : children_) delete child;
  for (Component* component : components_) delete component;
}

Object* SceneRoot() { return &World::Current().Scene(); }

// Throws if the parent is missing. Otherwise, an empty Ref would put a window directly into the scene, where it is 128
// times too large.
static Object& MustExist(Object* parent, std::string_view child) {
  if (!parent)
    throw std::invalid_argument(fmt::format("{} can't be created: its parent is gone, or was never set", child));
  return *parent;
}

Object& Object::Create(std::string_view name, Object* parent) {
  Object& above = MustExist(parent, name);
  auto* object = new Object(name);
  object->Attach(above);
  return *object;
}

std::string Object::Path() const {
  // Leaves the two highest levels out of longer paths: if Home lies two levels below the root, its
  // child Footer gets "Home/Footer".
  const bool isTop = !parent_ || !parent_->parent_ || !parent_->parent_->parent_;
  return isTop ? name_ : parent_->Path() + "/" + name_;
}

// ---- activity

void Object::SetActive(bool active) {
  if (activeSelf_ == active) return;
  activeSelf_ = active;
  UpdateActive();
  if (parent_) parent_->TellRoom();
}

void Object::UpdateActive() {
  // An object without a parent counts as inactive, so a tree that is still being built runs no
  // hooks.
  const bool active = activeSelf_ && !dismantled_ && parent_ && parent_->active_;
  if (active == active_) return;
  active_ = active;
  if (!active && jobs_) jobs_->StopHidden();
  // A hook may hide this object again, or add to it.
  for (size_t i = 0; i < components_.size() && active_ == active; ++i) components_[i]->UpdateRunning();
  // If a hook switches this object again, the nested call has already updated everything below,
  // and going on would work with an outdated state.
  for (size_t i = 0; i < children_.size() && active_ == active; ++i) children_[i]->UpdateActive();
}

void Object::SetEnding(bool ending) {
  ending_ = ending;
  World::Current().treeVersion++;  // the object isn't drawn any more
  for (Object* child : children_) child->SetEnding(ending);
}

// Runs the hooks of all objects below before any of them counts as gone.
void Object::Dismantle() {
  // Set first, so that UpdateActive switches the object off whatever activeSelf_ says. The objects
  // below follow because their parent is inactive.
  dismantled_ = true;
  UpdateActive();
  EndComponents();
  EndAllRefs();
}

void Object::EndComponents() {
  if (jobs_) jobs_->StopAll();
  for (size_t i = 0; i < components_.size(); ++i) components_[i]->End();
  for (size_t i = 0; i < children_.size(); ++i) children_[i]->EndComponents();
}

void Object::EndAllRefs() {
  for (Component* component : components_) component->EndRefs();
  for (Object* child : children_) child->EndAllRefs();
  EndRefs();
}

// ---- tree

void Object::Attach(Object& parent) {
  parent_ = &parent;
  parent.children_.push_back(this);
  // An object moved below an ending one ends with it, and one moved out of it is no longer marked
  // as ending.
  if (ending_ != parent.ending_) SetEnding(parent.ending_);
  World::Current().treeVersion++;
  // Comes before UpdateActive, so that hooks that run on activation already see the new group
  // effects.
  UpdateGroup();
  UpdateActive();
  parent.TellRoom();
}

// Leaves active_ as it is, so that a move between two active parents doesn't switch the object off
// and on.
void Object::Detach() {
  if (!parent_) return;
  std::erase(parent_->children_, this);
  parent_->TellRoom();
  parent_ = nullptr;
  World::Current().treeVersion++;
}

bool Object::IsAtOrBelow(const Object& other) const {
  const Object* at = this;
  while (at && at != &other) at = at->parent_;
  return at;
}

void Object::SetParent(Object& parent, Keep keep) {
  if (parent.IsAtOrBelow(*this)) throw std::logic_error(Path() + " can't be put below itself");
  if (&parent == parent_) return;
  // These three must be read before Detach, as they can depend on the old parent.
  const Vec2 size = Size();
  const Affine seen = ToWorld();
  const Vec3 seenScale = WorldScale();
  Detach();
  stale_ = false;  // so that MarkMoved also tells all objects below
  // Comes before Attach, whose hooks may ask for a world position and would otherwise get the old
  // one.
  MarkMoved();
  Attach(parent);
  if (keep == Keep::WorldPlace) PlaceInWorld(seen, seenScale, size);
}

void Object::PlaceInWorld(const Affine& place, Vec3 scale, Vec2 size) {
  const auto turnOf = [](const Affine& a) {
    return std::atan2(a.xAxis.y, a.xAxis.x) * 180 / std::numbers::pi_v<float>;
  };
  // A parent with scale 0 can't be divided out; the local scale becomes 1 then. Otherwise a world
  // scale of 2 below a parent with 4 gives 0.5.
  const auto share = [](float whole, float part) { return part == 0 ? 1 : whole / part; };
  const Vec3 above = parent_->WorldScale();
  // Keeps only the turn about z in the world: seen at 90 degrees below a parent at 30, the object
  // gets 60.
  SetLocalRotation({place_.rotation.x, place_.rotation.y, turnOf(place) - turnOf(parent_->ToWorld())});
  SetLocalScale({share(scale.x, above.x), share(scale.y, above.y), share(scale.z, above.z)});
  SetSize(size);
  SetWorldPosition(place.origin);
}

std::vector<Object*> Object::Children() const {
  std::vector<Object*> found;
  // Returns a copy, so callers may change the tree while they go through it. Ending children are
  // left out unless this object is ending too.
  std::ranges::copy_if(children_, std::back_inserter(found), [this](const Object* child) { return Finds(*child); });
  return found;
}

int Object::SiblingIndex() const {
  if (!parent_) return 0;
  const auto all = parent_->Children();
  return int(std::ranges::find(all, this) - all.begin());
}

void Object::SetSiblingIndex(int index) {
  if (!parent_) return;
  auto& all = parent_->children_;
  std::erase(all, this);
  const auto others = parent_->Children();
  // The index counts the other children that can be found, while the full list also holds ending
  // ones. With [x, a, b] and x ending, moving b to 0 gives [x, b, a]. An index past the others
  // puts it last.
  all.insert(index < std::ssize(others) ? std::ranges::find(all, others[size_t(std::max(index, 0))]) : all.end(), this);
  World::Current().treeVersion++;
  parent_->TellRoom();
}

Object* Object::Find(std::string_view path) const {
  const size_t end = std::min(path.find('/'), path.size());
  for (Object* child : children_) {
    if (child->name_ != path.substr(0, end) || !Finds(*child)) continue;
    if (end == path.size()) return child;
    // Several children can share a name. If the rest of the path isn't below this one, the search
    // goes on with the next.
    if (Object* found = child->Find(path.substr(end + 1))) return found;
  }
  return nullptr;
}

// ---- canvas groups

void Object::SetGroup(const std::optional<Group>& group, bool alone) {
  ownGroup_ = group ? std::make_unique<OwnGroup>(*group, alone) : nullptr;
  UpdateGroup();
}

void Object::UpdateGroup() {
  // A group that stands alone starts from the defaults, as if nothing above had an effect.
  Group all = parent_ && !(ownGroup_ && ownGroup_->alone) ? parent_->group_ : Group{};
  if (ownGroup_) {
    const Group& own = ownGroup_->group;
    // Two nested groups with alpha 0.5 give 0.25, and a single false switches a flag off for
    // everything below.
    all = {all.alpha * own.alpha, all.interactable && own.interactable, all.takesTaps && own.takesTaps};
  }
  if (all == group_) return;
  group_ = all;
  CallHooks(Hook::GroupChanged, &Component::OnGroupChanged);
  for (size_t i = 0; i < children_.size(); ++i) children_[i]->UpdateGroup();
}

// ---- components

Component& Object::Add(const ComponentType& type) {
  Component& component = Construct(type);
  component.UpdateRunning();
  return component;
}

void Object::CallHooks(Hook hook, void (Component::*method)()) {
  for (size_t i = 0; i < components_.size(); ++i)  // a hook may add components
    if (components_[i]->Type().Has(hook)) Guard(this, [&] { (components_[i]->*method)(); });
}

JobList& Object::Jobs() {
  // Made on first use, so code that merely stops jobs must test jobs_ for null.
  if (!jobs_) jobs_ = std::make_unique<JobList>();
  return *jobs_;
}

// ---- copies

class Cloner {
 public:
  static Object& Copy(const Object& original, Object& parent) {
    // Works in three passes: all copies must exist before fields are copied, so that references
    // inside the tree can be led to them through copy_. The links are cleared before Attach, whose
    // hooks may copy the same original again.
    Object& copy = CopyTree(const_cast<Object&>(original));
    CopyFields(original);
    ForgetCopies(original);
    copy.name_ += "(Clone)";
    copy.Attach(parent);  // runs the first hooks, with all fields in place
    return copy;
  }

 private:
  static Object& CopyTree(Object& original) {
    auto* copy = new Object(original.name_);
    original.copy_ = copy;
    copy->activeSelf_ = original.activeSelf_;
    copy->place_ = original.place_;
    for (const Component* component : original.components_) copy->Construct(component->Type()).on_ = component->on_;
    for (Object* child : original.Children()) {
      Object& below = CopyTree(*child);
      // Linked by hand, since Attach would update the groups and activity of a tree whose fields
      // aren't filled yet.
      below.parent_ = copy;
      copy->children_.push_back(&below);
    }
    return *copy;
  }

  static void CopyFields(const Object& original) {
    for (size_t i = 0; i < original.components_.size(); ++i) {
      const Component& from = *original.components_[i];
      // Pairs components by index, which relies on CopyTree having constructed them in the
      // original's order.
      CopyMembers(from.Type().Members(), &from, original.copy_->components_[i], Copying());
    }
    for (const Object* child : original.Children()) CopyFields(*child);
  }

  static void ForgetCopies(const Object& original) {
    const_cast<Object&>(original).copy_ = nullptr;
    for (const Object* child : original.Children()) ForgetCopies(*child);
  }
};

Object& Instantiate(const Object& original, Object* parent) {
  return Cloner::Copy(original, MustExist(parent, original.Name()));
}

Component& InstantiateComponent(const Component& original, Object* parent) {
  const auto& all = original.object.Components();
  // The copy's components have the same order, so the index found here also fits there.
  const auto index = std::ranges::find(all, &original) - all.begin();
  return *Instantiate(original.object, parent).Components()[index];
}
