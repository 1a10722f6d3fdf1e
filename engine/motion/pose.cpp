/*
 * Blends clips into the properties of an object and those below it. The first time a clip is
 * added, Find binds its tracks to entries of properties_, which clips share when they move the
 * same property. A frame calls Begin, then Add for the clips of a layer and EndLayer after them,
 * layer by layer, and last Write. Numbers are summed by share within a layer and laid over the
 * result so far; texts only remember their current key.
 */
#include "engine/motion/pose.h"

#include <fmt/format.h>

#include <map>

#include "core/log.h"
#include "engine/guard.h"
#include "engine/object.h"
#include "engine/time.h"

// ---- the object's own properties

template <class V, class Got, class Set>
static NumberAccess Access(Vec4 (*read)(std::string_view), Got (Object::*get)() const, void (Object::*set)(Set)) {
  // Wraps a getter and setter of Object so that they work on Vec4. The owner must really be an
  // Object, as the cast can't check it. The last value is false for bool, which makes a track hold
  // each key until the next instead of mixing.
  return {read, [get](const void* owner) { return ToNumbers<V>((static_cast<const Object*>(owner)->*get)()); },
          [set](void* owner, const Vec4& numbers) { (static_cast<Object*>(owner)->*set)(FromNumbers<V>(numbers)); },
          !std::is_same_v<V, bool>};
}

template <class V>
static Vec4 Read(std::string_view text) {
  V value{};
  ReadValue(text, value);
  return ToNumbers(value);
}

static NumberAccess PartOfPosition(float Vec2::* part) {
  return {&Read<float>,
          [part](const void* owner) { return Vec4{static_cast<const Object*>(owner)->AnchoredPosition().*part}; },
          [part](void* owner, const Vec4& numbers) {
            // Reads the position afresh and changes one axis, so a clip that moves only x leaves y
            // to others.
            auto& object = *static_cast<Object*>(owner);
            Vec2 position = object.AnchoredPosition();
            position.*part = numbers.x;
            object.SetAnchoredPosition(position);
          }};
}

static const NumberAccess* FindOwnProperty(std::string_view name) {
  // Built once and never changed, so the pointers into it stay valid and two of them are equal
  // only for the same property. Bind and PutBack compare them.
  static const std::map<std::string_view, NumberAccess> all = {
      {"position", Access<Vec2>(&Read<Vec2>, &Object::AnchoredPosition, &Object::SetAnchoredPosition)},
      {"x", PartOfPosition(&Vec2::x)},
      {"y", PartOfPosition(&Vec2::y)},
      {"size", Access<Vec2>(&Read<Vec2>, &Object::Size, &Object::SetSize)},
      {"scale", Access<Vec3, Vec3, Vec3>([](std::string_view text) { return ToNumbers(ReadAxes(text, {1, 1, 1})); },
                                         &Object::LocalScale, &Object::SetLocalScale)},
      {"rotation", Access<Vec3>([](std::string_view text) { return ToNumbers(ReadAxes(text, {0, 0, 1})); },
                                &Object::LocalRotation, &Object::SetLocalRotation)},
      {"active", Access<bool>(&Read<bool>, &Object::IsActiveSelf, &Object::SetActive)},
  };
  const auto found = all.find(name);
  return found == all.end() ? nullptr : &found->second;
}

// ---- finding what a clip moves

Pose::Property Pose::FindProperty(const Clip::Track& track) const {
  Object* const object = track.object == "." ? &root_ : root_.Find(track.object);
  if (!object) throw BadValue("there is no " + track.object);
  std::string_view name = track.property;
  // The object's own names come first: a component's field `x` is reached only with its class in
  // front.
  if (const NumberAccess* own = FindOwnProperty(name)) return {RefLife(object), object, own, nullptr};
  std::string_view type;  // the class of the component, which may be left out
  // Splits at the last dot, so the class name may itself contain dots.
  if (const size_t dot = name.rfind('.'); dot != name.npos) {
    type = name.substr(0, dot);
    name.remove_prefix(dot + 1);
  }
  // Without a class, the first component that has the field wins.
  for (Component* component : object->Components()) {
    if (!type.empty() && component->Type().name != type) continue;
    if (const auto* field = component->Type().Members().FindField(name))
      return {RefLife(component), component, field->numbers ? &*field->numbers : nullptr, field};
  }
  // Find catches this and drops only the one track.
  throw BadValue(fmt::format("{} has no {}", track.object, track.property));
}

Pose::Track Pose::Bind(const Clip::Track& track) {
  Property found = FindProperty(track);
  // Two clips that move the same property must share an entry; otherwise their shares wouldn't add
  // up and the later write would win.
  const auto known = std::ranges::find_if(properties_, [&](const Property& one) {
    return one.owner == found.owner && one.numbers == found.numbers && one.field == found.field;
  });
  // An index, since properties_ may grow and move. For a new property it equals the old size,
  // which is where push_back puts it. The keys are pointed to, not copied, so they must stay in
  // place while the clip is bound.
  Track bound{size_t(known - properties_.begin()), &track.keys, {}};
  if (known == properties_.end()) {
    // Reads the value only when the property is first bound. `value` is set too, because binding
    // happens inside Add, after Begin has already run for this frame.
    if (found.numbers) found.before = found.value = found.numbers->get(found.owner);
    properties_.push_back(std::move(found));
  }
  const NumberAccess* const numbers = properties_[bound.property].numbers;
  // Text tracks get zeros, to keep one entry per key.
  for (const Clip::Key& key : track.keys) bound.numbers.push_back(numbers ? numbers->read(key.value) : Vec4{});
  return bound;
}

// The result is kept even if tracks failed, so an error is logged once and not in each frame. The
// reference holds until another clip is bound or Forget is called.
const Pose::Bound& Pose::Find(const Asset<Clip>& clip) {
  const auto known = std::ranges::find(bound_, clip, &Bound::clip);
  if (known != bound_.end()) return *known;
  Bound bound{clip, {}};
  for (const Clip::Track& track : clip->tracks) {
    try {
      // At and KeyAt need at least one key.
      if (!track.keys.empty()) bound.tracks.push_back(Bind(track));
    } catch (const BadValue& error) {
      Log::Error("{}: clip {}: {}", root_.Path(), clip->name, error.what());
    }
  }
  return bound_.emplace_back(std::move(bound));
}

// ---- mixing

void Pose::Begin() {
  for (Property& property : properties_) property.value = property.before;
}

// Returns the last key reached by this time, or the first if none is. For keys at 0, 1 and 2, time
// 1.5 gives key 1. A key less than timeSlack ahead counts as reached, so rounding doesn't delay
// it.
static size_t KeyAt(const std::vector<Clip::Key>& keys, double time) {
  const auto after = std::ranges::upper_bound(keys, time + timeSlack, {}, &Clip::Key::time);
  return after == keys.begin() ? 0 : size_t(after - keys.begin()) - 1;
}

Vec4 Pose::At(const Track& track, double time, bool hasBetween) {
  const size_t key = KeyAt(*track.keys, time);
  // False before the first key, after the last, and when a key was reached only thanks to the
  // slack: then the key's value holds as it is. Where it is true, `to` lies later than `from`, so
  // the division below is sound.
  const bool isBetween = key + 1 < track.keys->size() && time > (*track.keys)[key].time;
  if (!isBetween || !hasBetween) return track.numbers[key];
  const Clip::Key &from = (*track.keys)[key], &to = (*track.keys)[key + 1];
  // The ease belongs to the key that is being approached.
  const double share = Easing{to.ease}.At((time - from.time) / (to.time - from.time));
  return Mix(track.numbers[key], track.numbers[key + 1], float(share));
}

void Pose::Add(const Asset<Clip>& clip, double time, float share) {
  for (const Track& track : Find(clip).tracks) {
    // Taken after Find, since binding may move the entries.
    Property& property = properties_[track.property];
    if (property.numbers) {
      property.sum = property.sum + At(track, time, property.numbers->hasBetween) * share;
      property.covered += share;
    } else if (share >= 0.5f) {
      // Texts go to the clip with at least half of the layer; at exactly half each, the one added
      // last wins.
      property.key = &(*track.keys)[KeyAt(*track.keys, time)];
    }
  }
}

// What the layer's clips leave uncovered keeps the value from below. With value 10, a clip at 20
// with share 0.4 and weight 1, the sum is 8 and the result 10 * 0.6 + 8 = 14.
void Pose::EndLayer(float weight) {
  for (Property& property : properties_) {
    if (property.covered == 0) continue;
    property.value = property.value * (1 - weight * property.covered) + property.sum * weight;
    property.sum = {};
    property.covered = 0;
  }
}

// By index: setting a property may run any code, even Forget.
void Pose::Write() {
  for (size_t i = 0; i < properties_.size(); ++i) {
    // Not used after the setter has run, since the entry may be gone by then. For texts, `written`
    // is updated before the call, so each key is set once.
    Property& property = properties_[i];
    if (!property.life.IsAlive()) continue;
    if (property.numbers)
      Guard(&root_, [&] { property.numbers->set(property.owner, property.value); });
    else if (std::exchange(property.written, property.key) != property.key)
      Guard(&root_, [&] { property.field->fill(property.owner, "", {.text = property.key->value}); });
  }
}

// Both go together: the bound tracks hold indexes into properties_.
void Pose::Forget() {
  bound_.clear();
  properties_.clear();
}

void Pose::PutBack() {
  // Takes the list out first, so that code run by a setter can't change it during the loop. Texts
  // stay as last written, as no earlier value was kept for them.
  const auto properties = std::move(properties_);
  Forget();
  for (const Property& one : properties) {
    // Only the root is exempt; objects below it get their activity back.
    const bool isOwnActivity = one.owner == &root_ && one.numbers == FindOwnProperty("active");
    if (one.numbers && one.life.IsAlive() && !isOwnActivity)
      Guard(&root_, [&] { one.numbers->set(one.owner, one.before); });
  }
}
