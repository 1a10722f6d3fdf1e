/*
 * Owns the object tree and the engine's services, and steps them in a fixed order: input, hooks
 * and motion first, then layout and drawing, and at the end destruction and the change of scene.
 * Destroy and ChangeScene only note what is wanted, so that objects don't vanish in the middle of
 * a frame; DestroyDue and ReplaceScene carry it out.
 */
#include "engine/world.h"

#include "engine/draw/renderer.h"
#include "engine/guard.h"
#include "engine/input/keys.h"
#include "engine/input/pointers.h"
#include "engine/motion/tween_state.h"
#include "engine/sound/mixer.h"
#include "engine/widgets/layout_queue.h"

static World* current = nullptr;

World& World::Current() {
  if (!current) throw std::logic_error("there is no world yet");
  return *current;
}

World::World()
    : tweens(std::make_unique<TweenList>()),
      pointers(std::make_unique<Pointers>()),
      keys(std::make_unique<Keys>()),
      layouts(std::make_unique<LayoutQueue>()),
      mixer(std::make_unique<Mixer>()) {
  // Set before the first object is made, so that code which runs during the construction can
  // already call Current.
  current = this;
  root_ = new Object("World");
  root_->active_ = true;
  scene_ = &Object::Create("Scene", root_);
  kept_ = &Object::Create("Kept", root_);
  overlay_ = &Object::Create("Overlay", root_);
  templates_ = &Object::Create("Templates", root_);
  templates_->SetActive(false);
  Object& camera = Object::Create("Camera", root_);
  camera.SetActive(false);
  renderer = std::make_unique<Renderer>(camera.Add<Camera>());
}

World::~World() {
  // Tasks stop before the objects that they may use are gone.
  jobs.StopAll();
  root_->active_ = false;
  root_->Dismantle();
  delete root_;
  removed_.clear();
  jobs.StopAll();  // tasks that the objects have started while they were destroyed
  current = nullptr;
}

void World::Step(double seconds) {
  clock.Advance(seconds);
  pointers->Step();
  WaitsOf(Phase::Update).BeginRound();
  components.Start();
  while (clock.TakePhysicsStep()) components.PhysicsStep();
  components.Update();
  WaitsOf(Phase::Update).Run();
  tweens->Step(clock);
  components.Animate();
  // A call that adds to clipCalls adds to the emptied list, which waits for the next frame and
  // doesn't disturb this loop.
  for (const BoundCall& call : std::exchange(clipCalls, {})) call.Run();
  mixer->Step();
  components.LateUpdate();
  components.Pose();
  // Comes after the frame's hooks, so that what they have changed is laid out before it is drawn.
  layouts->Run();
  renderer->DrawFrame();
  if (renderer->isLive && !renderer->LacksPictures()) pointers->seen.Note();
  WaitsOf(Phase::FrameEnd).BeginRound();
  WaitsOf(Phase::FrameEnd).Run();
  DestroyDue();
  if (nextScene_) ReplaceScene();
}

void World::Pause(bool paused) {
  if (paused) {
    pointers->TakeKeys();
    pointers->CancelAll();
    keys->SelectAt(nullptr);  // the text in a selected field counts as written
  }
  for (Component* component : root_->GetAllInChildren<Component>(false))
    if (component->enabled_ && component->Type().Has(Hook::AppPause))
      Guard(&component->object, [&] { component->OnAppPause(paused); });
  mixer->Pause(paused);
}

// ---- destruction

void World::DestroyAfter(double seconds, Object* object, Component* component) {
  // An object that is due at once lives on until DestroyDue, but is marked and its parent told
  // right away. One with a delay isn't marked here.
  if (object && seconds <= 0) {
    object->SetEnding(true);
    ++treeVersion;
    if (object->parent_) object->parent_->TellRoom();
  }
  endings_.push_back({object, component, clock.now + ToNanoseconds(seconds)});
}

void Destroy(Object& object, double seconds) { World::Current().DestroyAfter(seconds, &object, nullptr); }
void Destroy(Component& component, double seconds) { World::Current().DestroyAfter(seconds, nullptr, &component); }
void DestroyNow(Component& component) { World::Current().Delete(component); }

void World::DestroyDue() {
  for (size_t i = 0; i < endings_.size();) {  // the hooks may destroy further objects
    if (endings_[i].at > clock.now) {
      ++i;
      continue;
    }
    // Copied and erased before Delete, whose hooks may add endings and so move the vector's
    // entries. The next entry slides to index i, so i stays.
    const Ending ending = endings_[i];
    endings_.erase(endings_.begin() + i);
    if (ending.object) Delete(*ending.object);
    if (ending.component) Delete(*ending.component);
  }
  removed_.clear();
}

void World::Delete(Object& object) {
  object.Dismantle();
  object.Detach();
  delete &object;
}

void World::Delete(Component& component) {
  component.End();
  component.EndRefs();
  std::erase(component.object.components_, &component);
  // DestroyNow may be called from the component's own code, so the memory is kept until DestroyDue
  // clears the list.
  removed_.emplace_back(&component);
}

// ---- scenes

void KeepAcrossScenes(Object& object) { object.SetParent(World::Current().Kept(), Object::Keep::WorldPlace); }

Task<bool> World::ChangeScene(std::function<void()> build) {
  // A later call in the same frame replaces the earlier build.
  nextScene_ = std::move(build);
  co_return co_await sceneChanged_;
}

void World::ReplaceScene() {
  // Both are taken out first, so that the old objects' last hooks or build itself can ask for yet
  // another scene, which then comes a frame later with its own answer.
  const auto build = std::exchange(nextScene_, nullptr);
  const auto changed = std::exchange(sceneChanged_, {});
  Delete(*scene_);
  scene_ = &Object::Create("Scene", root_);
  // Keeps the scene ahead of Kept and Overlay, which are drawn above it.
  scene_->SetAsFirst();
  changed.Give(Guard(scene_, build));
}
