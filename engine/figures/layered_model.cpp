/*
 * Poses a layered figure in each OnPose. The first use builds a Rig, which finds the parameters,
 * inputs and parts in the tree once and resolves their names. From then on, data flows one way:
 * each parameter's value is copied to its shown value, ApplyInputs changes the shown values, and
 * each Part sums up its Follows and writes the result to its object.
 */
#include "engine/figures/layered_model.h"

#include "core/log.h"
#include "engine/draw/sprite_renderer.h"
#include "engine/figures/follows.h"
#include "engine/figures/model_parameter.h"
#include "engine/time.h"

static const KnownComponent<LayeredModel> knownLayeredModel;

namespace {

// An object of the model that follows parameters.
class Part {
 public:
  // Records the template's place, so it must run before anything has posed the object.
  explicit Part(Object& object)
      : object_(object),
        renderer_(object.Get<SpriteRenderer>()),
        position_(object.LocalPosition()),
        rotation_(object.LocalRotation()),
        scale_(object.LocalScale()),
        sprite_(renderer_ ? renderer_->GetSprite() : nullptr) {}

  bool Is(const Object& object) const { return object_ == &object; }
  void Add(Follows& follows, ModelParameter& parameter) { ties_.emplace_back(follows, parameter); }

  void Place() {
    PartPose pose;
    // A Follows that is off or gone adds nothing, so the part falls back towards its template.
    for (const auto& [follows, parameter] : ties_)
      if (follows && parameter && follows->IsOn()) follows->AddTo(pose, *parameter);
    // A fresh shown_ is the neutral pose, so a part that nothing moves is not written to at all.
    if (!object_ || pose == shown_) return;
    // Counts from the template and not from the current place, or shifts would pile up: at 0.5,
    // shifts of 0.02 and then 0.01 give 0.52 and 0.51, not 0.53.
    object_->SetLocalPosition(position_ + Vec3(pose.shift));
    object_->SetLocalRotation(rotation_ + Vec3{0, 0, pose.rotation});
    object_->SetLocalScale(scale_ * Vec3(pose.scale, 1));
    if (pose.alpha != shown_.alpha) object_->SetGroup(Object::Group{.alpha = pose.alpha});
    if (pose.sprite != shown_.sprite && renderer_) renderer_->SetSprite(pose.sprite ? *pose.sprite : sprite_);
    shown_ = pose;
  }

 private:
  Ref<Object> object_;
  Ref<SpriteRenderer> renderer_;
  std::vector<std::pair<Ref<Follows>, Ref<ModelParameter>>> ties_;
  Vec3 position_, rotation_, scale_;  // the part's place and sprite in the template
  Asset<Sprite> sprite_;
  PartPose shown_;
};

}  // namespace

struct LayeredModel::Rig {
  struct Trailing {
    Ref<Spring> spring;
    Ref<ModelParameter> leader, trailer;
  };

  explicit Rig(const Object& root);
  ModelParameter* Find(std::string_view name) const;
  ModelParameter* FindFor(const Component& user, std::string_view name) const;

  std::vector<Ref<ModelParameter>> parameters, eyes;
  Ref<ModelParameter> mouth;
  std::vector<std::pair<Ref<Sway>, Ref<ModelParameter>>> sways;
  std::vector<Trailing> springs;
  std::vector<Part> parts;
};

LayeredModel::Rig::Rig(const Object& root) {
  // The parameters have to be collected first, because the lookups below search this list.
  for (ModelParameter* one : root.GetAllInChildren<ModelParameter>()) {
    parameters.emplace_back(one);
    if (one->Name().contains("ParamEyeLOpen") || one->Name().contains("ParamEyeROpen")) eyes.emplace_back(one);
  }
  // Uses Find and not FindFor, so a model without a mouth logs no error.
  mouth = Find("ParamMouthOpenY");
  for (Sway* sway : root.GetAllInChildren<Sway>())
    if (auto* own = FindFor(*sway, sway->object.Name())) sways.emplace_back(sway, own);
  for (Spring* spring : root.GetAllInChildren<Spring>()) {
    ModelParameter *const leader = FindFor(*spring, spring->from), *const own = FindFor(*spring, spring->object.Name());
    if (leader && own) springs.push_back({spring, leader, own});
  }
  for (Follows* follows : root.GetAllInChildren<Follows>()) {
    // Compares with the last part only, which relies on the Follows of one object coming one after
    // another. Two parts for one object would overwrite each other's pose.
    if (parts.empty() || !parts.back().Is(follows->object)) parts.emplace_back(follows->object);
    if (auto* followed = FindFor(*follows, follows->parameter)) parts.back().Add(*follows, *followed);
  }
}

ModelParameter* LayeredModel::Rig::Find(std::string_view name) const {
  // If two parameters share a name, the first in the tree is found.
  const auto found = std::ranges::find_if(parameters, [&](const auto& one) { return one && one->Name() == name; });
  return found == parameters.end() ? nullptr : found->Get();
}

ModelParameter* LayeredModel::Rig::FindFor(const Component& user, std::string_view name) const {
  ModelParameter* const found = Find(name);
  if (!found) Log::Error("{}: its model has no parameter {}", user.object.Path(), name);
  return found;
}

// The object's id seeds the random blinking, so that figures with different ids don't blink in
// step.
LayeredModel::LayeredModel() : eyelids(object.Id()) {}
// Defined here because unique_ptr can delete a Rig only where that type is complete.
LayeredModel::~LayeredModel() = default;

LayeredModel::Rig& LayeredModel::GetRig() {
  if (!rig_) rig_ = std::make_unique<Rig>(object);
  return *rig_;
}

std::span<const Ref<ModelParameter>> LayeredModel::Parameters() { return GetRig().parameters; }
std::span<const Ref<ModelParameter>> LayeredModel::EyeParameters() { return GetRig().eyes; }
ModelParameter* LayeredModel::Find(std::string_view parameter) { return GetRig().Find(parameter); }
bool LayeredModel::HasMouth() { return bool(GetRig().mouth); }

void LayeredModel::OnCreate() { eyelids.Reset(); }

void LayeredModel::OnPose() {
  Rig& rig = GetRig();
  // Starting afresh from the values keeps the inputs of earlier frames from adding up.
  for (const auto& one : rig.parameters) one->shown = one->value;
  ApplyInputs(Time::Delta());
  // Inputs can overshoot: with a range of -30 to 30, a value of 25 and a full gaze to one side
  // give 55, which becomes 30.
  for (const auto& one : rig.parameters) one->shown = std::min(std::max(one->shown, one->min), one->max);
  for (Part& part : rig.parts) part.Place();
}

// Uses rig_ directly, so GetRig must have been called before.
void LayeredModel::ApplyInputs(float seconds) {
  const float opening = eyelids.Step(seconds);
  for (const auto& eye : rig_->eyes) eye->shown *= opening;

  // Speech runs in real time, whatever the game's speed is.
  if (rig_->mouth) rig_->mouth->shown = mouth.Step(Time::UnscaledDelta(), rig_->mouth->shown);

  swaying.Step(seconds);
  // In a range of -30 to 30, an amount of 0.1 sways by up to 3 either way.
  for (const auto& [sway, swayed] : rig_->sways)
    swayed->shown += swaying.At(sway->phase) * sway->amount * swayed->HalfRange();

  const Vec2 direction = gaze.Step(seconds);
  // Names are looked up in each frame, so `turned` may change at any time; an unknown name is
  // skipped silently.
  for (const auto& [name, axis] : gaze.turned)
    if (ModelParameter* turned = rig_->Find(name)) turned->shown += direction[axis] * turned->HalfRange();

  // Springs come last, so that they also trail what swaying and gaze have done to their leaders. A
  // leader without a range is left out, as its half range is the divisor.
  for (const auto& [spring, leader, trailer] : rig_->springs)
    if (leader->HalfRange() > 0)
      trailer->shown +=
          spring->Trail(leader->shown / leader->HalfRange(), seconds) * spring->weight * trailer->HalfRange();
}
