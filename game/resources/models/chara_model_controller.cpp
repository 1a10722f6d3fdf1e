/*
 * Shows a character through a camera of its own, whose render texture appears in raw_img, and
 * makes it act. Init must run first: it creates the model below the camera and binds its animator
 * and parameters. Motions, expressions and special mouths play on separate animator layers, while
 * OnLateUpdate handles blinking and blushing in each frame. The lips follow either a voice or a
 * timed text, and starting one ends the other through SilenceLips. Disabling the object switches
 * the camera off, and enabling it starts again from the idle motion.
 */
#include "resources/models/chara_model_controller.h"

#include "core/contains.h"
#include "core/text.h"
#include "engine/description.h"
#include "engine/draw/camera.h"
#include "engine/figures/figure_picture.h"
#include "engine/figures/layered_model.h"
#include "engine/figures/model_parameter.h"
#include "engine/motion/animator.h"
#include "resources/audio_manager.h"
#include "resources/models/chara_model_manager.h"
#include "resources/models/model_look_target.h"
#include "util/colours.h"
#include "util/object_log.h"

using Manager::CharaModelManager;

static const KnownComponent<CharaModelControllerZ8> knownCharaModelControllerZ8;

namespace {

// The values are the indices of the animator's layers, so their order must match the models'
// animators.
enum AnimatorLayer { motions, expressions, specialMouth };
constexpr std::string_view idleMotion = "idle_basic", normalFace = "exp_normal01";
constexpr std::string_view guestModelNames[] = {"noa_main(Clone)",  "mabel_main(Clone)", "gordon_main(Clone)",
                                                "yuki_main(Clone)", "corvo_main(Clone)", "stella_main(Clone)"};

}  // namespace

void CharaModelControllerZ8::Describe(Description& d) { d.Members<&CharaModelControllerZ8::raw_img>(); }

// ---- its life

void CharaModelControllerZ8::Init(Asset<Object> from, Camera& camera, Vec2 start_pos, float yOffset, float sizeOffset,
                                  bool unloads) {
  source = std::move(from);
  charamodel_cam = camera;
  charamodel_trans = Instantiate(*source, &camera.object);
  y_offset = yOffset;
  size_offset = sizeOffset;
  unloadResource = unloads;
  // Compares the name of the instantiated copy, hence the "(Clone)" in the list. Guest models use
  // a fixed fade time between motions.
  isGuestModel = Contains(guestModelNames, Model().Name());

  CharaModelManager& manager = *CharaModelManager::Instance();
  camera.SetTarget(manager.GetRenderTexture());
  raw_img->Show(camera);
  raw_img->object.SetSize(manager.RawSizeDelta());
  ResetAlpha();
  SetPos(start_pos);
  Model().SetLocalScale(Model().LocalScale() * size_offset);
  // Must come before ResetMotion, which needs the animator and the layered model.
  BindModel();
  ResetMotion();
}

void CharaModelControllerZ8::BindModel() {
  charaModelAnimator = Model().Get<Animator>();
  if (charaModelAnimator) charaModelAnimator->SetPutsBack(true);
  model = Model().Get<LayeredModel>();
  if (!model) {
    Debug::LogError("this is no layered model", &Model());
    model = Model().Add<LayeredModel>();  // an empty layered model, which doesn't move
  }
  model->swaying.period = 5;
  // Either may be missing from a model, which then doesn't blush there.
  cheek.parameter = model->Find("ParamCheek");
  ears.parameter = model->Find("ParamTeremimi");
}

void CharaModelControllerZ8::OnEnable() {
  // Before Init there is no camera yet, and during RenderReset the acting must go on undisturbed.
  if (renderReset || !charamodel_cam) return;
  charamodel_cam->object.SetActive(true);
  ResetMotion();
}

void CharaModelControllerZ8::OnLateUpdate() {
  if (!model) return;
  StepBlinking();
  // The tweens change only the stored value; here it reaches the model.
  for (const Blush* blush : {&cheek, &ears})
    if (blush->parameter) blush->parameter->value = blush->value;
  // From the first frame after a reset on, motions and expressions may fade. Until then they start
  // at once, so a motion requested right after Init doesn't blend out of the idle one.
  first_anim_play = first_exp_play = true;
}

void CharaModelControllerZ8::OnDisable() {
  if (renderReset || !charamodel_cam) return;
  charamodel_cam->object.SetActive(false);  // also hides the model, which is below the camera
  if (!model) return;
  // Opens the eyes, so that a blink cut off here doesn't leave them half closed.
  model->eyelids.Reset();
  for (const Ref<ModelParameter>& eye : model->EyeParameters()) eye->value = 1;
}

void CharaModelControllerZ8::OnDestroy() {
  if (model && model->mouth.voice) model->mouth.voice->Stop();
  if (charamodel_cam) {
    // Detaches the manager's texture before the camera goes; the model is destroyed with the
    // camera's object.
    charamodel_cam->SetTarget(nullptr);
    Destroy(charamodel_cam->object);
  }
  if (unloadResource && CharaModelManager::Instance()) CharaModelManager::Instance()->UnloadUnusedAssets();
}

// ---- its place

Object& CharaModelControllerZ8::Model() const { return *charamodel_trans; }

// Turns a position on the canvas into one below the camera. y_offset is added after the factor, so
// it is in world units: with a factor of 0.01 and a y_offset of -1, (100, 50) becomes (1, -0.5,
// 4).
Vec3 CharaModelControllerZ8::GetRealPosVector(Vec2 pos) const {
  constexpr float z_offset = 4;
  return {pos * CharaModelManager::Instance()->WorldFactor() + Vec2{0, y_offset}, z_offset};
}

float CharaModelControllerZ8::Top() const {
  const Rect picture = raw_img->object.LocalRect();
  // high.y is a fraction of the picture's height: with a bottom at -500, a height of 1000 and 0.9,
  // the top is at 400.
  return picture.y + raw_img->Figure().high.y * picture.height;
}

void CharaModelControllerZ8::SetPos(Vec2 pos) { Model().SetLocalPosition(GetRealPosVector(pos)); }
Tween CharaModelControllerZ8::Move(Vec2 pos, double time) { return MoveTo(Model(), GetRealPosVector(pos), time); }

Tween CharaModelControllerZ8::SetScale(float scale, double time) {
  return charamodel_trans ? ScaleTo(Model(), size_offset * scale, time) : Tween();
}

// ---- its picture

RawImage& CharaModelControllerZ8::Picture() const { return *raw_img; }

Tween CharaModelControllerZ8::Fade(float targ, double time, Ease ease, Callback<> callback) {
  // A hidden model must be active to be seen fading in. After fading to 0 it is deactivated before
  // the callback runs, so the callback may activate it again.
  object.SetActive(true);
  return FadeTo(*raw_img, targ, time).SetEase(ease).OnComplete([this, targ, callback] {
    if (targ == 0) object.SetActive(false);
    callback();
  });
}

void CharaModelControllerZ8::ResetAlpha() { raw_img->SetColour(Util::clear_white); }
void CharaModelControllerZ8::SetLayer(int order) { raw_img->SetOrder(order); }
void CharaModelControllerZ8::SetSortingLayer(std::string_view layerName) { raw_img->SetLayer(LayerNamed(layerName)); }
int CharaModelControllerZ8::GetOrderInLayer() const { return raw_img->Order(); }
void CharaModelControllerZ8::SetMaterial(Asset<Material> mat) { raw_img->SetMaterial(std::move(mat)); }

// Switches the object off and on to renew its drawing. The flag keeps OnDisable and OnEnable from
// touching the camera and restarting the motion.
void CharaModelControllerZ8::RenderReset() {
  renderReset = true;
  object.SetActive(false);
  object.SetActive(true);
  renderReset = false;
}

// ---- acting

std::string CharaModelControllerZ8::Known(std::string_view name, int layer, std::string_view otherwise) const {
  if (charaModelAnimator->HasState(name, layer)) return std::string(name);
  Debug::LogWarningOnce(fmt::format("character models have no {}", name));
  // Falls back to the first variant of the same kind: a missing "exp_smile03" becomes
  // "exp_smile01", and if that is missing too, `otherwise` is used.
  const std::string first = std::string(name.substr(0, name.find_last_not_of("0123456789") + 1)) + "01";
  return charaModelAnimator->HasState(first, layer) ? first : std::string(otherwise);
}

void CharaModelControllerZ8::ResetMotion() {
  // Makes both calls below start without a fade.
  first_anim_play = first_exp_play = false;
  PlayAnimation(idleMotion, 0.75);
  PlayExpression(normalFace, 0.35);
}

void CharaModelControllerZ8::PlayAnimation(std::string_view animation_name, double fade_time) {
  constexpr double guestFade = 0.3;
  if (animation_name.empty() || !charaModelAnimator) return;
  const std::string motion = Known(animation_name, motions, idleMotion);
  // Judges the name that really plays, since Known may have replaced a special motion by an
  // ordinary one.
  SetSpecialMouth(motion.contains("sp_"), motion);
  charaModelAnimator->SetSpeed(1);
  charaModelAnimator->CrossFade(motion, !first_anim_play ? 0 : isGuestModel ? guestFade : fade_time, motions);
  DisableOverride();
}

// A special motion moves the mouth and the eyes by itself, over the expression.
void CharaModelControllerZ8::SetSpecialMouth(bool isSpecial, std::string_view motion) {
  model->mouth.isOn = model->eyelids.isOn = !isSpecial;
  charaModelAnimator->SetLayerWeight(specialMouth, isSpecial ? 1 : 0);
  if (!isSpecial) return;
  model->mouth.opening = 0;
  // An expression requested in the same frame then starts without a fade.
  first_exp_play = false;
  // Not every special motion has a state on this layer. The automatic mouth stays off even so.
  if (charaModelAnimator->HasState(motion, specialMouth)) charaModelAnimator->Play(motion, specialMouth);
}

void CharaModelControllerZ8::PlayExpression(std::string_view expression_name, double fade_time) {
  if (expression_name.empty() || !charaModelAnimator) return;
  charaModelAnimator->SetSpeed(1);
  charaModelAnimator->CrossFade(Known(expression_name, expressions, normalFace), first_exp_play ? fade_time : 0,
                                expressions);
  DisableOverride();
}

// Stops automatic blinking during a motion. After a motion that loops or winks, blinking only returns with the next
// motion.
void CharaModelControllerZ8::StepBlinking() {
  if (std::exchange(setDisableOverride, false) && charaModelAnimator) {
    Animator::StateInfo state = charaModelAnimator->Next(motions);
    // Without a running cross-fade, as after a start with fade 0, there is no next state and its
    // length is 0.
    if (state.length == 0) state = charaModelAnimator->Current(motions);
    // Infinity stays infinity however much time is subtracted. A clip of 2 seconds brings blinking
    // and swaying back after 2 seconds.
    untilBlinking = state.loops || state.clip.contains("wink") ? std::numeric_limits<double>::infinity() : state.length;
  }
  untilBlinking -= Time::Delta();
  model->eyelids.blinks = model->swaying.isOn = untilBlinking <= 0;
}

// Cheeks and ears switch separately: "tere_mimi_on" reddens the ears and lets the cheeks fade. Any
// other name than these three ends both.
void CharaModelControllerZ8::PlayTere(std::string_view tere) {
  BlushTo(cheek, tere == "tere_on" || tere == "tere_hoppe_on");
  BlushTo(ears, tere == "tere_on" || tere == "tere_mimi_on");
}

void CharaModelControllerZ8::BlushTo(Blush& blush, bool isOn) {
  // Two tweens would fight over the value. The new one starts from wherever the old one stopped.
  blush.tween.Kill();
  if (blush.parameter)
    blush.tween = TweenValue(*this, blush.value, isOn ? 1.f : 0.f, 0.5, [&blush](float value) { blush.value = value; });
}

// ---- speaking

std::vector<float> LipSpans(std::string_view message) {
  constexpr std::string_view chat_break_code[] = {"。", "、", "\n", "…", "\r"};
  constexpr float chat_normal_text_time = 0.15f, chat_wait_time = 0.2f;
  // Even entries are talking, odd ones pauses, in seconds: "はい、元気" gives 0.3, 0.2, 0.3. A text
  // that begins with a pause gets a leading 0 to keep this order, and an empty text gives no
  // spans.
  std::vector<float> spans;
  for (const std::string_view character : Strings::Characters(message)) {
    const bool isPause = Contains(chat_break_code, character);
    if (spans.empty()) spans.push_back(0);
    if (isPause != (spans.size() % 2 == 0)) spans.push_back(0);
    spans.back() += isPause ? chat_wait_time : chat_normal_text_time;
  }
  return spans;
}

void CharaModelControllerZ8::PlayVoice(std::string_view filename, Callback<AudioSource&> source_callback,
                                       Callback<> voice_end_callback) {
  const auto follow = [self = Ref(*this), source_callback](AudioSource& voice) {
    if (self) self->SetLipsAudioSource(voice);
    self ? source_callback(voice) : voice.Stop();  // the model was destroyed while the voice loaded
  };
  // Unowned, so that `follow` still runs without the model and can stop the voice.
  Manager::AudioManager::Instance()->PlayVoice(filename, Unowned{follow}, std::move(voice_end_callback));
}

void CharaModelControllerZ8::SetLipsAudioSource(AudioSource& voice_source) {
  if (!model->HasMouth()) return;
  // The same source may be passed again and must then keep playing.
  if (model->mouth.voice && model->mouth.voice != &voice_source) model->mouth.voice->Stop();
  SilenceLips();
  model->mouth.blend = Mouth::Blend::Override;
  model->mouth.voice = voice_source;
}

std::vector<float> CharaModelControllerZ8::ReadText(std::string_view message) {
  // Without a mouth the caller gets no spans, otherwise the same ones that the lips follow.
  if (!model->HasMouth()) return {};
  SilenceLips();
  const std::vector<float> spans = LipSpans(message);
  lips = StartTask(MoveLips(spans));
  return spans;
}

Task<> CharaModelControllerZ8::MoveLips(std::vector<float> spans) {
  model->mouth.blend = Mouth::Blend::Override;
  model->mouth.opening = 0;  // otherwise it would swing between where it was cut off and wide open
  for (size_t i = 0; i < spans.size(); ++i) {
    const bool talks = i % 2 == 0;
    // The talking tween swings without end, so it has to be killed when its span is over.
    mouthTween =
        talks ? OpenMouth(0.75f, 0.17).SetEase(Ease::InOutBounce).SetLoops(-1, Loop::BackAndForth) : OpenMouth(0, 0.1);
    co_await RealSeconds(spans[i]);
    mouthTween.Kill();
  }
  model->mouth.opening = 0;
}

Tween CharaModelControllerZ8::OpenMouth(float opening, double seconds) {
  return TweenValue(*model, model->mouth.opening, opening, seconds,
                    [&mouth = model->mouth](float value) { mouth.opening = value; });
}

// Ends text and voice control but leaves the mouth as it is; callers that need it closed do that
// themselves. The voice itself isn't stopped, only no longer followed.
void CharaModelControllerZ8::SilenceLips() {
  lips.Stop();
  mouthTween.Kill();
  model->mouth.voice = nullptr;
}

void CharaModelControllerZ8::StopReadText() {
  SilenceLips();
  model->mouth.opening = 0;
}

// ---- looking

void CharaModelControllerZ8::AddLookFunction(Vec3 center) {
  // A later call only turns looking on again and ignores `center`. Running the rest twice would
  // also divide the spring weights twice.
  if (lookTarget) return LookFunction(true);
  lookTarget = object.Add<ModelLookTarget>();
  lookTarget->Init(center);
  Gaze& gaze = model->gaze;
  gaze.turned = {{"ParamAngleX", 0},   {"ParamAngleY", 1},     {"ParamEyeBallX", 0},
                 {"ParamEyeBallY", 1}, {"ParamBodyAngleX", 0}, {"ParamBodyAngleY", 1}};
  gaze.damping = 0.12f;
  gaze.Aim(*lookTarget);
  gaze.isOn = true;

  // Softens the springs of hair and clothes, because a head that follows the finger turns much faster than in any
  // motion.
  constexpr std::string_view loosest[] = {"ParamPhysics3", "ParamPhysicsA", "ParamPhysicsB"};
  // A weight of 1 becomes 0.05, or about 0.029 for the loosest.
  for (Spring* spring : Model().GetAllInChildren<Spring>())
    spring->weight /= Contains(loosest, spring->object.Name()) ? 35 : 20;
}

void CharaModelControllerZ8::LookFunction(bool isLookOn) {
  if (!lookTarget) return;
  // Otherwise an EndLook still waiting would switch off a gaze that has just been turned on again.
  lookEnd.Stop();
  lookTarget->isReturnZero = !isLookOn;
  if (isLookOn)
    model->gaze.isOn = true;
  else
    lookEnd = StartTask(EndLook());
}

Task<> CharaModelControllerZ8::EndLook() {
  // Gives the head time to turn back to the middle before the gaze lets go of it.
  co_await RealSeconds(0.29);
  lookTarget->isReturnZero = false;
  model->gaze.isOn = false;
}

void CharaModelControllerZ8::SetLookFunctionPlusVec(Vec2 lookPosPlusVec, Vec2 canvasSize) {
  // Scales canvas units so that half the canvas is 1: on a width of 1000, an offset of 250 becomes
  // 0.5.
  if (lookTarget) model->gaze.offset = lookPosPlusVec * Vec2{2 / canvasSize.x, 2 / canvasSize.y};
}
