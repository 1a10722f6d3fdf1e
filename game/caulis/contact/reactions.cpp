/*
 * Plays a beast's reactions from a fixed table that ties a motion name to a balloon, an effect, a
 * movement and timed sounds. Init comes first: it places the balloon for the beast's height, loads
 * the assets and keeps a hidden copy of each effect that loaded. PlayResponseAnimation then looks
 * up the row, shows its parts at once and waits only for the sounds. The balloon stays open until
 * PlayEndAnimation closes it in the background or PlayMiniBeastAnimation closes it as its last
 * step.
 */
#include "caulis/contact/reactions.h"

#include "core/random.h"
#include "data/data_manager.h"
#include "engine/motion/animator.h"
#include "resources/audio_manager.h"
#include "resources/resource_manager.h"

using namespace Manager;

namespace CaulisEvent {

static const KnownComponent<BeastResponseAnimationView> knownBeastResponseAnimationView;

// ---- the tables

namespace BeastResponseConstantData {

const std::vector<BeastReaction>& Reactions() {
  using M = BeastReaction::Movement;
  // The time is that of one leg, so this hop takes 0.2 seconds up and 0.2 down.
  static const M hop{.way = 50, .seconds = 0.2};
  // The order of the rows matters: PlayMiniBeastAnimation draws its answer by index from the
  // front. The vector is built once and never changed, so the pointers that FindReaction returns
  // stay valid.
  static const std::vector<BeastReaction> reactions = {
      {"caulis_beast_reaction_question", "fureai_reaction_question_in", "", "caulis_beast_reaction_question_se", {0.2}},
      {"caulis_beast_reaction_surprise",
       "fureai_reaction_surprise_in",
       "",
       "caulis_beast_reaction_surprise_se",
       {0.2},
       {.way = 70, .seconds = 0.2, .ease = Ease::OutQuad}},
      {"caulis_beast_reaction_nocomment",
       "fureai_reaction_nocomment_in",
       "",
       "caulis_beast_reaction_nocomment_se",
       {0.5, 1.3, 2.1}},
      {"caulis_beast_reaction_cloudy",
       "fureai_reaction_cloudy_in",
       "",
       "caulis_beast_reaction_cloudy_se",
       {0.2},
       {.isShake = true, .way = 20, .seconds = 0.1}},
      {"caulis_beast_reaction_sweat",
       "",
       "caulis_beast_effect_sweat_{}",
       "caulis_beast_reaction_sweat_se",
       {0, 0.18, 0.38},
       hop,
       {{{-52, 108}, {-65, 46}, {-65, 1}}}},
      {"caulis_beast_reaction_music", "fureai_reaction_music_in", "", "caulis_beast_reaction_music_se", {0.2}, hop},
      {"caulis_beast_reaction_heart",
       "fureai_reaction_heart_in",
       "",
       "caulis_beast_reaction_heart_se",
       {0.2},
       {.way = 50, .seconds = 0.2, .times = 2}},
      {"caulis_beast_reaction_manyhearts",
       "fureai_reaction_manyheart_in",
       "caulis_beast_effect_manyhearts_{}",
       "caulis_beast_reaction_manyhearts",
       {0.2},
       {.way = 50, .seconds = 0.3, .times = 3, .ease = Ease::OutQuad},
       {{{-56, 100}, {-60, 35}, {-60, -11}}}},
      {"caulis_beast_reaction_enjoy",
       "",
       "caulis_beast_effect_enjoy_{}",
       "caulis_beast_reaction_enjoy_se",
       {0, 0.6},
       {.way = 50, .seconds = 0.3, .times = 2, .ease = Ease::OutQuad},
       {{{-53, 130}, {-57, 62}, {-57, 16}}}},
      {"caulis_beast_reaction_glitter",
       "",
       "caulis_beast_effect_glitter_{}",
       "caulis_beast_reaction_glitter_se",
       {0},
       {},
       {{{-40, 88}, {-56, 20}, {-56, -25}}}},
  };
  return reactions;
}

const BeastReaction* FindReaction(std::string_view motionName) {
  // This other spelling is accepted too and leads to the same row; without this line it would be
  // logged as unknown and nothing would play.
  if (motionName == "caulis_beast_reaction_menyhearts") motionName = "caulis_beast_reaction_manyhearts";
  const auto found = std::ranges::find(Reactions(), motionName, &BeastReaction::motionName);
  if (found != Reactions().end()) return &*found;
  Debug::LogError(fmt::format("PlayAnimation: motionName={} is not found.", motionName));
  return nullptr;
}

// Puts the size's letter into the template: "caulis_beast_effect_sweat_{}" becomes
// "caulis_beast_effect_sweat_l" for Large, and ends with "m" for any other size. Only for rows
// whose effect isn't empty.
std::string EffectName(const BeastReaction& reaction, BeastEffectSize size) {
  return fmt::format(fmt::runtime(reaction.effect), size == BeastEffectSize::Large ? "l" : "m");
}

float GetBeastBalloonResponsePosY(BeastEffectHeightType height) {
  constexpr float places[] = {135, 31, -40};
  // The heights count from 1: 1 gives 135 and 3 gives -40. Values outside 1 to 3 have no place
  // here.
  return places[size_t(height) - 1];
}

Vec2 GetBeastShadowSize(BeastShadowSize size) {
  constexpr Vec2 scales[] = {{1, 1}, {0.75f, 0.75f}, {0.5f, 0.5f}, {0.3f, 0.5f}};
  // The sizes count from 1 to 4. The fourth one doesn't keep the proportions: 0.3 wide, but 0.5
  // high.
  return scales[size_t(size) - 1];
}

}  // namespace BeastResponseConstantData

using namespace BeastResponseConstantData;

// ---- playing

using ResponseView = BeastResponseAnimationView;

Task<> ResponseView::Init(BeastId beast) {
  const auto& look = Store().caulisBeastTable->GetInfo(beast);
  _rootBalloonAnimObject->SetActive(false);
  const Vec2 place = _displayBalloonTransform->AnchoredPosition();
  _displayBalloonTransform->SetAnchoredPosition({place.x, GetBeastBalloonResponsePosY(look.height)});

  ResourceManager& resources = *ResourceManager::Instance();
  std::vector<std::string> names;
  for (const BeastReaction& reaction : Reactions()) {
    names.emplace_back(reaction.sound);
    if (!reaction.effect.empty()) names.push_back(EffectName(reaction, look.effect_size));
  }
  // Everything is loaded in one go, and must be there before GetObjectDirect fetches the effects
  // below.
  co_await resources.LoadObjectbyListAsync(names);
  for (const BeastReaction& reaction : Reactions()) {
    if (reaction.effect.empty()) continue;
    const Asset<Object> original = resources.GetObjectDirect(EffectName(reaction, look.effect_size));
    // An effect that is missing gets no entry in the map, so its reaction later plays without it.
    if (!original) continue;
    Object& effect = Instantiate(*original, _particleObjectsParent.Get());
    const Vec2 at = reaction.effectPlaces.at(size_t(look.height) - 1);
    effect.SetLocalPosition({at.x, at.y, 0});
    effect.SetActive(false);
    _particleObjects[std::string(reaction.motionName)] = effect;
  }
}

constexpr int closingLayer = 1;  // the layer of the balloon's animator that closes it with the sign that it shows

void ResponseView::ShowBalloon(std::string_view state) {
  // Stops a closing that PlayEndAnimation has started; otherwise it would hide the new balloon as
  // soon as its wait ended.
  closing.Stop();
  _rootBalloonAnimObject->SetActive(!state.empty());
  if (state.empty()) return;
  _beastBalloonResponseAnimator->Play(state);
  _beastBalloonResponseAnimator->Play("open", closingLayer);
}

void ResponseView::Move(const BeastReaction::Movement& movement) {
  // Finishes the former movement first, which puts the beast back at rest. A shake that was cut
  // short would otherwise leave it off to one side, as a hop changes only the height.
  _playingSequence.Complete();
  // Taken once, before the first movement, so that later movements can't shift the place to which
  // the beast returns.
  if (!rest) rest = _beastRawImage->AnchoredPosition();
  if (movement.way == 0) return;
  Object& beast = *_beastRawImage;
  const auto [way, seconds] = std::pair(movement.way, movement.seconds);
  _playingSequence = Sequence(beast);
  for (int i = 0; i < movement.times; ++i) {
    if (movement.isShake) {
      // One shake has three legs of equal time. With a way of 20 and 0.1 seconds the beast goes to
      // +20, -20 and back to 0 in 0.3 seconds.
      for (const float x : {rest->x + way, rest->x - way, rest->x})
        _playingSequence.Append(MoveAnchoredXTo(beast, x, seconds));
    } else {
      _playingSequence.Append(MoveAnchoredYTo(beast, rest->y + way, seconds).SetEase(Ease::OutQuad))
          .Append(MoveAnchoredYTo(beast, rest->y, seconds).SetEase(Ease::InQuad));
    }
  }
  // This ease bends the time of the whole sequence, on top of the eases of the single legs.
  _playingSequence.SetEase(movement.ease);
}

Task<> ResponseView::PlayResponseAnimation(std::string motionName) {
  const BeastReaction* reaction = FindReaction(motionName);
  // An unknown name leaves the balloon, effect and movement of the former reaction as they are.
  if (!reaction) co_return;
  ShowBalloon(reaction->balloon);
  HideEffects();
  if (const auto effect = _particleObjects.find(reaction->motionName); effect != _particleObjects.end())
    effect->second->SetActive(true);
  Move(reaction->movement);
  double passed = 0;
  for (const double time : reaction->soundTimes) {
    // The times count from the start and must ascend. Each wait is the difference to the former
    // time: 0.5, 1.3 and 2.1 wait 0.5, 0.8 and 0.8 seconds. A time of 0 plays without a wait.
    if (time > passed) co_await Seconds(time - std::exchange(passed, time));
    AudioManager::Instance()->PlaySe(reaction->sound);
  }
}

Task<> ResponseView::BalloonStands() {
  // Ends at once if the reaction has no balloon, as ShowBalloon has then hidden it.
  co_await Until(
      [this] { return !_rootBalloonAnimObject->IsActive() || _beastBalloonResponseAnimator->Current().share >= 1; });
}

// Returns at once. The task is kept so that the next ShowBalloon can stop it.
void ResponseView::PlayEndAnimation() { closing = StartTask(CloseBalloon()); }

Task<> ResponseView::CloseBalloon() {
  if (_rootBalloonAnimObject->IsActive()) {
    _beastBalloonResponseAnimator->Play("fureai_reaction_out", closingLayer);
    co_await Until([this] { return _beastBalloonResponseAnimator->Current(closingLayer).share >= 1; });
  }
  // The effects go only after the balloon has closed, or at once if none is open.
  HideEffects();
  _rootBalloonAnimObject->SetActive(false);
}

void ResponseView::HideEffects() {
  for (const auto& [motion, effect] : _particleObjects) effect->SetActive(false);
}

Task<> ResponseView::PlayMiniBeastAnimation() {
  constexpr int answers = 3;  // the first three balloons: a question mark, surprise, silence
  const BeastReaction& answer = Reactions().at(size_t(Random::Shared().Int(0, answers)));
  co_await PlayResponseAnimation(std::string(answer.motionName));
  co_await BalloonStands();
  // The sounds may end before the movement does: the surprised beast's only sound starts at 0.2
  // seconds, but its hop takes 0.4.
  co_await Until([this] { return !_playingSequence.IsPlaying(); });
  co_await CloseBalloon();
}

void ResponseView::Describe(Description& d) {
  d.Members<&ResponseView::_beastRawImage, &ResponseView::_rootBalloonAnimObject,
            &ResponseView::_displayBalloonTransform, &ResponseView::_particleObjectsParent,
            &ResponseView::_beastBalloonResponseAnimator>();
}

}  // namespace CaulisEvent
