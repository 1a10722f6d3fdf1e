/*
 * Plays the overlay that announces changed parameters or a new characteristic. Parameter changes
 * are sorted and laid out as rows that pop in with their old values; a skippable task then sets
 * off the bursts and lets the rows count up together. A skip puts the rows at their final values,
 * and both paths end in the same fade. The overlay drives a row in the order Show, burst, then
 * Animate or Skip.
 */
#include "training/results/param_get_view.h"

#include "engine/motion/flourishes.h"
#include "engine/particles/particles.h"
#include "resources/resource_manager.h"
#include "training/views/ikusei_sound_manager.h"
#include "training/views/ikusei_texts.h"
#include "training/views/windows/characteristic_list.h"
#include "util/colours.h"

namespace Ikusei {

using namespace IkuseiSoundManager;

constexpr double LIGHT_PARTICLE_PLAYTIME = 1.5;
constexpr float rowHeight = 96;

// ---- a row

void ParamUpElement::Show(ParamChange shown) {
  change = shown;
  paramIcon->SetSprite(ParamSprite(change.type));
  paramName->SetText(std::string(IkuseiUtil::GetParamName(change.type)));
  scoreText->SetColour(Util::ConvertHexColorToColor(IkuseiUtil::ParamTextColorHexCode(change.type)));
  // The sign is a full-width character of its own, so the number goes in without its minus: 40 to
  // 35 gives －5. A gain of zero is shown as a parameter at its limit.
  gainText->SetText(change.Gain() == 0 ? "MAX"
                                       : fmt::format("{}{}", change.Gain() > 0 ? "＋" : "－", std::abs(change.Gain())));
  gainText->SetColour(change.Gain() < 0 ? Util::blue_color : Util::pink_color);
  bar->SetParam(change.type);
  // Set before the first Draw, which would otherwise see a change of rank and play the rank-up
  // effect.
  shownRank = IkuseiUtil::GetParamRank(change.before);
  Draw(change.before);

  successParticle->SetActive(false);
  greatSuccessParticle->SetActive(false);
  object.SetLocalScale(0);
  object.SetActive(true);
  ScaleTo(object, 1, 0.2).SetEase(Ease::OutBack);
}

void ParamUpElement::Draw(int value) {
  const ParamRankType rank = IkuseiUtil::GetParamRank(value);
  // The exchange stores the new rank and returns the old one, so the effect plays once when the
  // count enters another rank, not at each step.
  if (std::exchange(shownRank, rank) != rank) {
    PlaySE(SENameParamRankUp);
    CompleteTweensOf(bar->rankIcon->object);
    PunchScale(bar->rankIcon->object, {0.9f, 0.9f, 0}, 0.5, {.perSecond = 4, .elasticity = 0.2f});
  }
  bar->Show(rank, value, change.after);
  scoreText->SetText(std::to_string(value));
}

void ParamUpElement::PlayExplosionParticle(CommuResultType commuResultType) {
  if (commuResultType == CommuResultType::Failed) return;
  successParticle->Get<Particles>()->SetColour(ParamColour(change.type));
  successParticle->SetActive(true);
  greatSuccessParticle->SetActive(commuResultType == CommuResultType::GreatSuccess);
}

void ParamUpElement::Animate() {
  paramUpSequence =
      TweenValue(*this, change.before, change.after, 0.5, [this](int value) { Draw(value); }).SetEase(Ease::Linear);
}

void ParamUpElement::Skip() {
  // The tween is stopped first, or its next step would overwrite the final number. Drawing the
  // value here also covers a skip that comes before Animate.
  paramUpSequence.Kill();
  Draw(change.after);
}

void ParamUpElement::Describe(Description& d) {
  using T = ParamUpElement;
  d.Members<&T::paramIcon, &T::paramName, &T::scoreText, &T::gainText, &T::bar, &T::successParticle,
            &T::greatSuccessParticle>();
}
static const KnownComponent<ParamUpElement> knownElement;

// ---- the overlay

Task<> ParamGetViewRenovate::AnimateParamGet(std::vector<ParamChange> changeList, ParamGetPositionType getType,
                                             ParamShowType showType) {
  if (changeList.empty()) co_return;
  // Equal gains keep the caller's order and losses come last: 5, -3, 12 becomes 12, 5, -3. If
  // there are more changes than rows, those at the end are dropped.
  std::ranges::stable_sort(changeList, std::greater(), &ParamChange::Gain);
  const size_t count = std::min(changeList.size(), rows.size());

  // The rows are added upwards, starting above the message box.
  const float lowest = getType == ParamGetPositionType::Scenario ? -170 : -220;
  canvasGroup->SetAlpha(1);
  canvasGroup->object.SetActive(true);
  light->SetActive(showType == ParamShowType::HasLightParticle);
  // Rows left over from a longer list must not reappear.
  for (const auto& row : rows) row->object.SetActive(false);
  for (size_t i = 0; i < count; ++i) {
    // The first change gets the top row: three rows in the default position are at -28, -124 and
    // -220.
    rows[i]->object.SetAnchoredPosition({0, lowest + rowHeight * float(count - 1 - i)});
    rows[i]->Show(changeList[i]);
  }

  const Skippable skip;
  // True means that the player skipped. Play may have stopped before the rows counted, so their
  // final state is set here and held for 0.7 seconds.
  if (co_await skip.Play(Play(skip, count, showType))) {
    for (size_t i = 0; i < count; ++i) rows[i]->Skip();
    light->SetActive(false);
    co_await Seconds(0.7);
  }
  co_await FadeTo(*canvasGroup, 0, 0.1);
  canvasGroup->object.SetActive(false);
}

Task<> ParamGetViewRenovate::Play(Skippable skip, size_t count, ParamShowType showType) {
  skip.EnableSkip();
  const bool hasLight = showType == ParamShowType::HasLightParticle;
  if (hasLight) PlaySE(SENameParamApperance);
  for (size_t i = 0; i < count; ++i) {
    // Spreads the bursts evenly: two rows wait 0.5 seconds before each, four rows 0.3. Without the
    // light they go off together.
    if (hasLight) co_await Seconds(LIGHT_PARTICLE_PLAYTIME / double(count + 1));
    rows[i]->PlayExplosionParticle(commuResultType);
  }
  co_await Seconds(0.5);
  PlaySE(SENameParamGet);
  for (size_t i = 0; i < count; ++i) rows[i]->Animate();
  // The count takes 0.5 seconds, so the final numbers stand for another half second.
  co_await Seconds(1);
}

Task<> ParamGetViewRenovate::AnimateCharacteristic(int id) {
  if (id < 1) co_return;
  const Asset<Sprite> sprite = co_await Manager::WithLoadingScreen(
      Manager::ResourceManager::Instance()->GetSpriteAsync(CharacteristicIconName(id)));
  if (!sprite) co_return;

  characteristic->SetSprite(sprite);
  characteristicParent->SetLocalScale(0);
  characteristicParent->SetActive(true);
  PlaySE(SENameCharacteristicApperance);
  ScaleTo(*characteristicParent, 1, 0.3).SetEase(Ease::OutBack);
  // Runs from the start of the 0.3 second pop, so the icon rests at full size for about a second.
  co_await Seconds(4. / 3);
  PlaySE(SENameCharacteristicGet);
  co_await ScaleTo(*characteristicParent, 0, 0.5).SetEase(Ease::InBack);
  characteristicParent->SetActive(false);
}

void ParamGetViewRenovate::Describe(Description& d) {
  using T = ParamGetViewRenovate;
  d.Members<&T::canvasGroup, &T::rows, &T::light, &T::characteristicParent, &T::characteristic>();
}
static const KnownComponent<ParamGetViewRenovate> knownParamGetViewRenovate;

}  // namespace Ikusei
