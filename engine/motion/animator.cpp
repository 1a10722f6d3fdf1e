/*
 * Plays a state machine in layers: a layer has a current state and, during a cross-fade, a next
 * one, each running its clip through a ClipCourse. In OnAnimate every layer advances by Step,
 * which may end a fade or take a transition, and then adds its clips to the pose, which is written
 * once after the last layer. Parameters of every kind are floats in one vector; transitions test
 * them and reset the triggers they used. Play, CrossFade, transitions and the default states all
 * go through Enter.
 */
#include "engine/motion/animator.h"

#include "core/log.h"
#include "engine/motion/pose.h"
#include "engine/object.h"
#include "engine/time.h"

static const KnownComponent<Animator> knownAnimator;

void Animator::Describe(Description& d) {
  d.Property("machine", &Animator::Machine, &Animator::SetMachine);
  d.Property("speed", &Animator::Speed, &Animator::SetSpeed);
  d.Property("putsBack", &Animator::PutsBack, &Animator::SetPutsBack);
}

Animator::Animator() : pose_(std::make_unique<Pose>(object)) {}
Animator::~Animator() = default;

// ---- parameters

const StateMachine::Parameter* Animator::FindParameter(std::string_view name) const {
  const auto found = std::ranges::find(machine_->parameters, name, &StateMachine::Parameter::name);
  return found == machine_->parameters.end() ? nullptr : &*found;
}

float& Animator::ValueOf(const StateMachine::Parameter& parameter) {
  // The parameter must be an element of the machine's own vector, since its position there is the
  // index into parameters_.
  return parameters_[&parameter - machine_->parameters.data()];
}

void Animator::Set(std::string_view name, float value) {
  if (const auto* const parameter = machine_ ? FindParameter(name) : nullptr)
    ValueOf(*parameter) = value;
  else
    Log::Warning("{}: its animator has no parameter {}", object.Path(), name);
}

void Animator::SetTrigger(std::string_view name) { Set(name, 1); }

bool Animator::HasParameterContaining(std::string_view part) const {
  return machine_ &&
         std::ranges::any_of(machine_->parameters, [&](const auto& one) { return one.name.contains(part); });
}

// ---- states

void Animator::SetMachine(Asset<StateMachine> machine) {
  // What the old machine moved is put back first, while the pose still belongs to its clips.
  pose_->PutBack();
  clips_.clear();
  parameters_.clear();
  layers_.clear();
  machine_ = std::move(machine);
  if (!machine_) return;
  // parameters_ and layers_ run parallel to the machine's vectors and are indexed with the same
  // numbers, so they are rebuilt with every machine.
  for (const auto& parameter : machine_->parameters) parameters_.push_back(parameter.value);
  for (const auto& layer : machine_->layers) layers_.push_back({.weight = layer.weight});
  Begin();
}

void Animator::Begin() {
  for (size_t i = 0; i < layers_.size(); ++i) {
    const auto& states = machine_->layers[i].states;
    // The first state of a layer is its default, and a fade of 0 makes it current at once.
    if (!states.empty()) Enter(int(i), states[0].name, 0);
  }
}

// Returns the share of the state's length at which the next figure begins. Successive figures are spread evenly over
// the allowed range.
static double NextStart(const StateMachine::State& state) {
  constexpr double goldenRatio = 0.618034;
  static double shift = 0;
  // The shift is shared by all animators and goes 0.618, 0.236, 0.854 and so on. With a range from
  // 0 to 0.5, the figures begin at 0.309, 0.118 and 0.427 of the length.
  shift = std::fmod(shift + goldenRatio, 1);
  return std::lerp(state.start.x, state.start.y, shift);
}

void Animator::Enter(int index, std::string_view name, double fade, std::optional<double> share) {
  if (index < 0 || index >= LayerCount()) return Log::Error("{}: its animator has no layer {}", object.Path(), index);
  const auto& states = machine_->layers[index].states;
  const auto state = std::ranges::find(states, name, &StateMachine::State::name);
  if (state == states.end()) return Log::Error("{}: its animator has no state {}", object.Path(), name);

  // Each clip name is looked up once per machine. A state without a clip keeps an empty asset; its
  // length is 0 and its share counts as 1.
  const auto [clip, isNew] = clips_.try_emplace(state->clip);
  if (isNew && !state->clip.empty()) clip->second = FindAsset<Clip>(state->clip);
  Playing playing{int(state - states.begin())};
  playing.course.clip = clip->second;
  playing.course.speed = state->speed;
  playing.course.loops = state->loops || (clip->second && clip->second->loops);
  // The clip must be set before this, because Start multiplies the share by the clip's length.
  playing.course.Start(share ? *share : NextStart(*state));

  Layer& layer = layers_[index];
  layer.fade = fade;
  layer.faded = 0;
  // A cross-fade that begins during another replaces its target: the current state stays, and the
  // fade starts again from 0.
  if (fade > 0) {
    layer.next = std::move(playing);
  } else {
    layer.current = std::move(playing);
    layer.next = {};
  }
}

void Animator::Play(std::string_view state, int layer, double share) { Enter(layer, state, 0, share); }
void Animator::CrossFade(std::string_view state, double seconds, int layer) { Enter(layer, state, seconds); }

bool Animator::HasState(std::string_view state, int layer) const {
  if (layer < 0 || layer >= LayerCount()) return false;
  const auto& states = machine_->layers[layer].states;
  return std::ranges::find(states, state, &StateMachine::State::name) != states.end();
}

void Animator::SetLayerWeight(int layer, float weight) {
  if (layer >= 0 && layer < LayerCount()) layers_[layer].weight = weight;
}

Animator::StateInfo Animator::InfoOf(int layer, const Playing& playing) const {
  if (playing.state < 0) return {};
  const StateMachine::State& state = machine_->layers[layer].states[playing.state];
  const ClipCourse& course = playing.course;
  // A clip of 2 seconds at a state speed of 0.5 is reported as 4 seconds. The lower bound avoids a
  // division by 0 for a state that stands still.
  return {state.name, state.clip, course.Length() / std::max(state.speed, 0.001f), course.loops, course.Share()};
}

Animator::StateInfo Animator::Current(int layer) const {
  return layer >= 0 && layer < LayerCount() ? InfoOf(layer, layers_[layer].current) : StateInfo{};
}
Animator::StateInfo Animator::Next(int layer) const {
  return layer >= 0 && layer < LayerCount() ? InfoOf(layer, layers_[layer].next) : StateInfo{};
}

// ---- ways

static bool Holds(StateMachine::Test test, float value, float than) {
  switch (test) {
    case StateMachine::Test::IsSet:
      return value != 0;
    case StateMachine::Test::IsNotSet:
      return value == 0;
    case StateMachine::Test::Equals:
      return value == than;
    case StateMachine::Test::Differs:
      return value != than;
    case StateMachine::Test::IsAbove:
      return value > than;
    case StateMachine::Test::IsBelow:
      return value < than;
  }
  return false;
}

// Returns the triggers that a transition requires.
std::vector<float*> Animator::TriggersOf(const StateMachine::Way& way) {
  // The pointers lead into parameters_, so that FollowWay can reset the triggers through them;
  // they hold only until SetMachine rebuilds it.
  std::vector<float*> triggers;
  for (const StateMachine::Condition& condition : way.conditions) {
    const auto* const parameter = FindParameter(condition.parameter);
    if (parameter && parameter->kind == StateMachine::Kind::Trigger) triggers.push_back(&ValueOf(*parameter));
  }
  return triggers;
}

bool Animator::IsOpen(const StateMachine::Way& way, std::string_view here, double share) {
  if (!way.from.empty() && way.from != here) return false;
  // The share counts on over the loops. With `after` at 0.9, the way opens late in the first loop
  // and stays open from then on, also in later loops.
  if (way.after > 0 && share < way.after - 1e-6) return false;
  const bool holds = std::ranges::all_of(way.conditions, [&](const StateMachine::Condition& condition) {
    const auto* const parameter = FindParameter(condition.parameter);
    // A condition on a parameter that the machine doesn't have keeps the way closed.
    return parameter && Holds(condition.test, ValueOf(*parameter), condition.value);
  });
  // A transition from any state leads back to the same state only by a trigger.
  const bool leadsBack = way.from.empty() && way.to == here;
  // Without this, a condition that stays true would restart the state again and again.
  return holds && !(leadsBack && TriggersOf(way).empty());
}

// Takes the first transition whose conditions hold, and resets its triggers. Returns whether there was one.
bool Animator::FollowWay(int index) {
  const StateMachine::Layer& layer = machine_->layers[index];
  const Playing& current = layers_[index].current;
  if (current.state < 0) return false;
  const auto way = std::ranges::find_if(layer.ways, [&](const StateMachine::Way& one) {
    return IsOpen(one, layer.states[current.state].name, current.course.Share());
  });
  if (way == layer.ways.end()) return false;
  // Only the triggers of the chosen way are reset; others that are set wait for a way that asks
  // for them.
  for (float* trigger : TriggersOf(*way)) *trigger = 0;
  Enter(index, way->to, way->fade);
  return true;
}

// ---- frames

void Animator::Step(int index) {
  Layer& layer = layers_[index];
  layer.current.course.Pass(speed_, object);
  if (layer.next.state >= 0) {
    // Pass returns time scaled by the animator's speed but not by the state's. At speed 2, a fade
    // of 0.4 seconds is over after 0.2.
    layer.faded += layer.next.course.Pass(speed_, object);
    // The exchange also empties `next`, and a state there is what marks a fade as under way.
    if (layer.faded >= layer.fade - timeSlack) layer.current = std::exchange(layer.next, {});
  }
  // No transition is taken during a fade, but one may follow in the same frame in which the fade
  // ends.
  if (layer.next.state >= 0 || !FollowWay(index)) return;
  // Runs the operations that the new clip calls at its first moment.
  (layer.next.state >= 0 ? layer.next : layer.current).course.Pass(0, object);
}

void Animator::OnEnable() {
  // Keeps the position, which Play may have set while the animator was off, but starts the course
  // anew there: no time passes in this frame, and operations at that position are called.
  for (Layer& layer : layers_) layer.current.course.Start(layer.current.course.Share());
}

void Animator::OnAnimate() {
  if (!machine_) return;
  pose_->Begin();
  for (int i = 0; i < LayerCount(); ++i) {
    Step(i);
    const Layer& layer = layers_[i];
    const bool fades = layer.next.state >= 0;
    // Enter fills `next` only for a fade above 0, so this never divides by 0. After 0.1 of 0.4
    // seconds the share is 0.25, and the clips weigh 0.75 and 0.25.
    const float share = fades ? float(layer.faded / layer.fade) : 0;
    if (layer.current.course.clip) pose_->Add(layer.current.course.clip, layer.current.course.TimeInClip(), 1 - share);
    if (layer.next.course.clip) pose_->Add(layer.next.course.clip, layer.next.course.TimeInClip(), share);
    pose_->EndLayer(layer.weight);
  }
  pose_->Write();
}

void Animator::OnDisable() {
  putsBack_ ? pose_->PutBack() : pose_->Forget();
  if (!machine_) return;
  // A trigger left set would open a transition after the next enabling. The other parameters keep
  // their values.
  for (size_t i = 0; i < parameters_.size(); ++i)
    if (machine_->parameters[i].kind == StateMachine::Kind::Trigger) parameters_[i] = 0;
  // The default states are entered now, not in OnEnable, so that a Play while the animator is off
  // can still replace them.
  Begin();
}
