/*
 * Plays the particle effects of a story, shakes its layers and characters, and makes pictures
 * jump. Show hangs a copy of an effect on the parent that FindHolder picks and enters it in dict
 * by its system name, where Stop and ForceChangeLayer find it. Of the commands in PlayWaitCommand,
 * only Shake can keep the story waiting. Shakes and jumps run as separate tasks that share
 * recorded resting places, so that overlapping ones still return to where the first began.
 */
#include "story/stage/z8_effect_controller.h"

#include "core/contains.h"
#include "core/text.h"
#include "engine/draw/sprite.h"
#include "engine/motion/animator.h"
#include "engine/particles/particles.h"
#include "engine/widgets/canvas.h"
#include "resources/error_manager.h"
#include "resources/models/chara_model_controller.h"
#include "resources/resource_manager.h"
#include "resources/sharing.h"
#include "story/script/effect_names.h"
#include "story/script/story_info.h"
#include "story/stage/z8_image_controller.h"
#include "util/debug.h"

namespace story {

static const KnownComponent<Z8EffectController> knownZ8EffectController;

namespace {

constexpr float defaultShakeRange = 0.55, defaultShakeTime = 0.3, shakePeriod = 0.2;  // the range is in world units

// A parameter of 0 counts as not given.
float Or(float value, float ifZero) { return value != 0 ? value : ifZero; }

// The lookup functions are optional: one that has not been set acts as if nothing had the name.
template <class Result>
Result* LookUp(const std::function<Result*(const std::string&)>& function, const std::string& name) {
  return function ? function(name) : nullptr;
}

// Play passes a name that has already been through GetEffectName, so converting a name twice must
// give the same result as once.
Asset<Object> LoadedEffect(const std::string& filename) {
  return Manager::ResourceManager::Instance()->GetObjectDirect(GetEffectName(filename));
}

// Adds to each order instead of setting it, so the particle systems of one effect keep their order
// among themselves.
void RaiseOrder(Object& effect, int by) {
  for (Particles* particles : effect.GetAllInChildren<Particles>()) particles->SetOrder(particles->Order() + by);
}

const Object* FindBelow(const Object& object, std::string_view name) {
  if (object.Name() == name) return &object;
  for (const Object* child : object.Children())
    if (const Object* found = FindBelow(*child, name)) return found;
  return nullptr;
}

// Returns the position of the model's head, in the model's own units.
Vec3 GetPositionForCharaModel(const Object& model) {
  constexpr Vec3 usual{0, 0.6};
  const Object* const head = FindBelow(model, "Head");
  return head ? Vec3((model.ToWorld().Inverse() * head->WorldPosition()).Flat()) : usual;
}

// The mark must already hang on its parent, because the head is searched for from there. Models
// and images need different scales and offsets.
void PlaceAtHead(Object& mark, bool isOnModel) {
  constexpr float scaleOnModel = 0.176, scaleOnImage = 145;
  constexpr Vec3 headOfImage{0, 302};
  mark.SetLocalScale(isOnModel ? scaleOnModel : scaleOnImage);
  mark.SetLocalPosition(isOnModel ? GetPositionForCharaModel(*mark.Parent()) : headOfImage);
}

}  // namespace

bool Z8EffectController::IsLoopEffect(const std::string& filename) {
  const Asset<Object> effect = LoadedEffect(filename);
  return effect && std::ranges::any_of(effect->GetAllInChildren<Particles>(), &Particles::loop);
}

Task<> Z8EffectController::PlayWaitCommand(Command command) {
  using C = Commands;
  if (const auto* shake = command.As<C::Shake>()) co_return co_await ShakeScene(*shake);
  Dispatch<C::ScreenEffect, C::Show, C::Stop, C::CharaShake, C::CharaJump, C::Vibration,
           Z8EffectCommandType::ForceChangeLayer>(command, [this](const auto& one) { Play(one); });
}

// During a skip, only what lasts is carried out: looping effects, changes of layer and stops.
// Stops are immediate here, whatever the command says.
void Z8EffectController::PlayCommandOnSkip(const Command& command) {
  if (const auto* show = command.As<Commands::Show>(); show && IsLoopEffect(show->filename)) Play(*show);
  if (const auto* change = command.As<Z8EffectCommandType::ForceChangeLayer>()) Play(*change);
  if (const auto* stop = command.As<Commands::Stop>()) StopEffectImmediate(stop->systemName);
}

// ---- particles

std::optional<Z8EffectController::Holder> Z8EffectController::FindHolder(const Commands::Show& show) {
  // Without a name, the effect hangs on this controller and uses the command's layer. Otherwise a
  // model comes before an image of the same name, and the effect takes its order from that holder,
  // not from the command. A model without an animator gives none without a message.
  const std::string& name = show.charaSystemName;
  if (name.empty()) return Holder{&object, show.layer + sortingOrderBase};
  if (CharaModelControllerZ8* model = LookUp(GetCharaModelController, name)) {
    if (!model->GetAnimator()) return std::nullopt;
    return Holder{&model->GetAnimator()->object, model->GetOrderInLayer(), true};
  }
  if (StoryImage* image = LookUp(GetStoryImage, name); image && image->img->GetSprite())
    return Holder{&image->object, image->canvas->Order()};
  Manager::ErrorManager::Instance()->DisplayLog("エフェクト用の参考キャラまたはイメージがありません : " + name, 1);
  return std::nullopt;
}

void Z8EffectController::Play(const Commands::Show& show) {
  const std::string name = GetEffectName(show.filename);
  const bool isMark = Contains(chara_effect_name, name), isGlobal = Contains(global_effect_name, name);
  Debug::LogFormat("Effect  ={}try_num = {}", name, Strings::ToInt(show.filename).value_or(0));
  const Asset<Object> original = LoadedEffect(name);
  if (!original) return;
  // Global effects need no holder and use the defaults of Holder; others are not shown if none is
  // found.
  const std::optional<Holder> holder = isGlobal ? Holder() : FindHolder(show);
  if (!holder) return;

  Object& effect = Instantiate(*original, holder->parent);
  constexpr float canvasUnitsInWorldUnit = 124;
  // An effect 2 world units wide becomes 248 canvas units wide.
  if (holder->parent == &object && Contains(global_effect_name_scale_one, name))
    effect.SetLocalScale(canvasUnitsInWorldUnit);
  if (isMark)
    PlaceAtHead(effect, holder->isModel);
  else if (!isGlobal)
    effect.SetLocalPosition(StoryInfo::GetPosbyInputVector(show.pos));
  RaiseOrder(effect, holder->order);
  if (Particles* particles = effect.Get<Particles>()) particles->Play();
  if (dict.Replace(show.systemName, effect)) ReportDuplicate("エフェクト 重複", show.systemName, 0);
}

void Z8EffectController::Play(const Commands::Stop& stop) {
  constexpr float timeToRunOut = 5;
  // An earlier gradual stop has already freed the name in dict, so an effect that is still running
  // out can only be reached through runningOut. It may be gone by now, hence the test.
  if (stop.immediateStop)
    if (const Ref<Object> former = std::exchange(runningOut[stop.systemName], {})) Destroy(*former);
  Object* const effect = dict.Close(stop.systemName);
  if (!effect) return;
  const std::vector<Particles*> systems = effect->GetAllInChildren<Particles>();
  // Must be worked out before the next line clears the loop flags. A true result also means that
  // systems[0] exists.
  const bool runsOut = !stop.immediateStop && std::ranges::any_of(systems, &Particles::loop);
  for (Particles* particles : systems) particles->loop = false;
  if (runsOut) runningOut[stop.systemName] = *effect;
  // A looping effect with a duration of 2 seconds goes after 7, which lets its last particles die
  // away. One that doesn't loop is destroyed at once, even by a gradual stop.
  Destroy(*effect, runsOut ? systems[0]->duration + timeToRunOut : 0);
}

void Z8EffectController::StopEffectImmediate(const std::string& systemName) { Play(Commands::Stop{systemName, true}); }

// The change adds up: an addLayer of 10 given twice raises the order by 20.
void Z8EffectController::Play(const Z8EffectCommandType::ForceChangeLayer& change) {
  if (Object* effect = dict.Find(change.systemName)) RaiseOrder(*effect, change.addLayer);
}

void Z8EffectController::StopCharaEffect(Object& chara) {
  for (Object* child : chara.Children())
    if (child->Name().contains("head_")) Destroy(*child);
}

// ---- shakes and jumps

void Z8EffectController::Play(const Commands::Vibration&) {
  constexpr float seconds = 0.4;
  Dedo::Haptic::HapticEngine::Vibrate(1, seconds, 1);
}

// Only the first holder records the place; later ones get that record and not the current
// position. If a second shake begins while an object that rests at x = 2 is at 2.11, it still gets
// 2.
Vec3 Z8EffectController::RestingPlaces::Hold(InstanceId target, Vec3 now) {
  auto& [place, holders] = held.try_emplace(target, now, 0).first->second;
  ++holders;
  return place;
}

// Each Hold needs exactly one Release. The last one erases the record, so the next movement starts
// from the object's position at that time.
void Z8EffectController::RestingPlaces::Release(InstanceId target) {
  if (--held.at(target).second == 0) held.erase(target);
}

// Returns an image, or else a flat character, which is then shown in full colour.
Object* Z8EffectController::FindPicture(const std::string& name) {
  if (StoryImage* image = LookUp(GetStoryImage, name)) return &image->object;
  StoryImage* const chara = LookUp(GetKyara, name);
  if (chara && HighlightChara) HighlightChara(name);
  return chara ? &chara->object : nullptr;
}

Task<> Z8EffectController::ShakeScene(Commands::Shake shake) {
  constexpr float backgroundPeriod = 0.195, backgroundShare = 0.2;
  const float range = Or(shake.shakeDistance, defaultShakeRange), time = Or(shake.time, defaultShakeTime);
  for (const Ref<Object>& layer : {modelLayer, charaLayer})
    if (layer) StartTask(Shake_X_V2(layer, range, time, shakePeriod));
  // Without an image layer the story goes on at once, while the other layers are still shaking.
  if (!imageLayer) co_return;
  // Runs as a separate task, so that the background returns to its place even if the story is stopped.
  const Work background = StartTask(Shake_X_V2(imageLayer, range * backgroundShare, time, backgroundPeriod));
  if (background.IsRunning()) co_await background.End();
}

void Z8EffectController::Play(const Commands::CharaShake& shake) {
  CharaModelControllerZ8* const model = LookUp(GetCharaModelController, shake.charaSystemName);
  // A model is preferred to a picture of the same name. The shake is not awaited.
  if (Object* target = model ? &model->object : FindPicture(shake.charaSystemName))
    StartTask(
        Shake_X_V2(*target, Or(shake.shakeDistance, defaultShakeRange), Or(shake.time, defaultShakeTime), shakePeriod));
}

Task<> Z8EffectController::Shake_X_V2(Ref<Object> trans, float ShakeRange, float TotalShakeTime, float ShakePeriod) {
  constexpr float sides[] = {1, 0, -1, 0};
  constexpr float mostPasses = 100'000;
  const float step = ShakeRange / 5, pause = ShakePeriod / 10;
  // Clamps before the cast, since converting a negative or too large float to size_t is undefined.
  // A time of 0.3 and a period of 0.2 give 1 pass, which is four moves with pauses of 0.02
  // seconds; a time shorter than the period gives no movement.
  const auto passes = size_t(std::clamp(TotalShakeTime / ShakePeriod, 0.f, mostPasses));
  // The id is kept because the object may be destroyed during a pause, and its place must be
  // released even then.
  const InstanceId id = trans->Id();
  const Vec3 start = positions.Hold(id, trans->WorldPosition());
  for (size_t move = 0; move < passes * std::size(sides) && trans; ++move) {
    // Offsets are from the resting place, so errors don't add up. Each pass ends with offset 0,
    // which leaves the object at rest.
    trans->SetWorldPosition(start + Vec3{step * sides[move % std::size(sides)], 0});
    co_await Seconds(pause);
  }
  positions.Release(id);
}

void Z8EffectController::JumpKyara(const std::string& system_name) {
  if (Object* target = FindPicture(system_name)) StartTask(OnAirJump(*target));
}

// Lowers the pivot step by step, which moves the picture upwards.
Task<> Z8EffectController::OnAirJump(Ref<Object> transf) {
  // The lifts are measured from the resting pivot, not from the previous step: a pivot height of
  // 0.5 goes to 0.48, 0.46, 0.48 and back to 0.5, in about 0.18 seconds.
  constexpr std::pair<float, float> liftsAndTimes[] = {{0.02, 0.042}, {0.04, 0.046}, {0.02, 0.04687}, {0, 0.042}};
  const InstanceId id = transf->Id();
  // Pivots have their own record, apart from positions, because a shake and a jump of one object
  // use the same id.
  const Vec2 pivot = pivots.Hold(id, transf->Pivot()).Flat();
  for (const auto& [lift, time] : liftsAndTimes)
    if (transf) co_await TweenTo(*transf, &Object::Pivot, &Object::SetPivot, pivot - Vec2{0, lift}, time);
  pivots.Release(id);
}

}  // namespace story
