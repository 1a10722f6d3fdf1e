/*
 * Shows what a training step has earned, lets the player pick the next part, and plays two small
 * effects. Gains of parameters are split into batches as large as the number of gauges; a batch
 * runs icons, bursts and gauges one after another as a coroutine, so its timing is a chain of
 * waits. The icons, particles and gauges are fixed sets that each batch reuses, so they are reset
 * before they are filled. Stopping a task leaves its objects as they are, which is why separate
 * hide and skip methods exist. The part selection creates its buttons anew each time and destroys
 * them once the panel is hidden.
 */
#include "former/training/former_results.h"

#include "core/contains.h"
#include "data/training/constant_tables.h"
#include "framework/controls/z8_button.h"
#include "framework/objects.h"
#include "framework/windows/dialog.h"
#include "resources/resource_manager.h"
#include "resources/show_sprite.h"
#include "training/views/ikusei_sound_manager.h"
#include "training/views/ikusei_texts.h"
#include "training/views/windows/characteristic_list.h"

namespace Ikusei {

// ---- gains

GainIcons GainIcons::Of(int gain) {
  // Rounds up to the next five points: 1 to 5 give one icon, 6 gives two and 50 gives (50 - 1) / 5
  // + 1 = 10. Zero and losses give none.
  if (gain <= 50) return {gain > 0 ? (gain - 1) / 5 + 1 : 0};
  // The scale grows in proportion to the points above 50, so 75 gives 0.95, and it stays at 1.1
  // from 100 on.
  return {10, std::min(1.1f, 0.8f + float(gain - 50) / 50 * 0.3f)};
}

// Leaves the bar at the old value. It also stores the change, which Animate reads later, so Show
// has to come first.
void ParamGetGauge::Show(ParamChange shown) {
  change = shown;
  paramIcon->SetSprite(ParamSprite(change.type));
  bar->SetParam(change.type);
  const bool isLoss = change.Gain() < 0;
  // The first piece closes the colour tag and brings the sign, so the number itself is printed
  // without one. A change of zero counts as a gain and reads "+0".
  numText->SetText(fmt::format("<color={}{}</color>", isLoss ? "#f45280>-" : "#009cff>+", std::abs(change.Gain())));
  Draw(change.before);
  object.SetActive(true);
}

// The rank is looked up again for each value, so the bar moves on to the next rank in the middle
// of an animation.
void ParamGetGauge::Draw(int value) { bar->Show(IkuseiUtil::GetParamRank(value), value, value); }

void ParamGetGauge::Animate(double duration) {
  TweenValue(*this, change.before, change.after, duration, [this](int value) { Draw(value); }).SetEase(Ease::Linear);
}

void ParamGetGauge::Describe(Description& d) {
  using T = ParamGetGauge;
  d.Members<&T::paramIcon, &T::bar, &T::numText>();
}
static const KnownComponent<ParamGetGauge> knownGauge;

// The order of the checks matters: 5 and 6 are in both small and bigAdults, so an adult 5 gets
// 1.25 and any other 5 gets 0.8. Characters in none of the lists keep a scale of 1.
static float HeartScale(int chara, bool isAdult) {
  constexpr int small[] = {2, 4, 5, 6, 11, 21}, big[] = {1, 7, 9, 18, 20}, bigAdults[] = {5, 6};
  if (isAdult && Contains(bigAdults, chara)) return 1.25f;
  if (Contains(small, chara)) return 0.8f;
  return Contains(big, chara) ? 1.25f : 1;
}

void ParamGetView::Initialize(Manager::CharaId mainCharaId, bool isAdult) {
  for (const auto& hearts : heartParticles) hearts->SetLocalScale(HeartScale(int(mainCharaId), isAdult));
}

// A change of zero is shown only for a parameter that was already at its maximum. Otherwise the
// task ends at once, without calling onEnabledSkip.
Task<> ParamGetView::AnimateParamGet(ParamChange change, Callback<> onEnabledSkip) {
  if (change.Gain() != 0 || change.before == IkuseiUtil::MaxParamValue())
    co_await AnimateParamGet(std::vector{change}, onEnabledSkip);
}

Task<> ParamGetView::AnimateParamGet(ParamValue before, ParamValue after, std::vector<ParamType> paramChangeList,
                                     Callback<> onEnabledSkip) {
  std::vector<ParamChange> changes;
  // Walking through the fixed list gives the changes a fixed order, whatever the order of
  // paramChangeList, and a type that is listed twice appears once. Unlike the overload for a
  // single change, this one keeps changes of zero.
  for (const ParamType type : IkuseiUtil::ParamTypeList)
    if (Contains(paramChangeList, type)) changes.push_back({type, before.GetVal(type), after.GetVal(type)});
  co_await AnimateParamGet(std::move(changes), onEnabledSkip);
}

Task<> ParamGetView::AnimateParamGet(std::vector<ParamChange> changeList, Callback<> onEnabledSkip) {
  for (auto first = changeList.begin(); first != changeList.end();) {
    // The bounded next stops at the end of the list, so with three gauges seven changes become
    // batches of 3, 3 and 1. There must be at least one gauge, or first would not advance.
    const auto last = std::ranges::next(first, std::ssize(gauges), changeList.end());
    // The exchange hands the callback to the first batch and an empty one to those after it, so
    // the caller hears only once that skipping is possible.
    co_await AnimateBatch(std::vector(first, last), std::exchange(onEnabledSkip, {}));
    first = last;
  }
}

// Gives the changes consecutive icons from one shared set and returns how many are in use. With
// gains of 12 and 5, the first change takes icons 0 to 2 and the second takes icon 3. The set has
// to be large enough for the whole batch, at up to ten icons a change.
size_t ParamGetView::ShowIcons(const std::vector<ParamChange>& changes) {
  for (const auto& icon : paramIconImages) icon->object.SetLocalScale(0);
  for (const auto& burst : paramEndParticles) burst->object.SetActive(false);
  size_t used = 0;
  for (const ParamChange& change : changes) {
    const GainIcons icons = GainIcons::Of(change.Gain());
    for (int i = 0; i < icons.count; ++i, ++used) {
      paramIconImages[used]->SetSprite(ParamSprite(change.type));
      const Gradient colour = ParamColour(change.type);
      paramParticles[used]->startColour = paramEndParticles[used]->startColour = colour;
      // The delay depends on the position in the whole set, so the icons pop up one by one across
      // all parameters: icon 0 after 0.1 seconds, icon 10 after 0.6.
      ScaleTo(paramIconImages[used]->object, icons.scale, 0.1).SetDelay(0.1 + 0.05 * double(used));
      paramParticles[used]->object.SetActive(true);
    }
  }
  return used;
}

// Expects the count from ShowIcons, as it bursts that many icons from the start of the set.
Task<> ParamGetView::BurstIcons(size_t icons) {
  constexpr double between = 0.35 / 30;
  for (size_t i = 0; i < icons; ++i) {
    paramEndParticles[i]->object.SetActive(true);
    paramParticles[i]->object.SetActive(false);
    paramIconImages[i]->object.SetLocalScale(0);
    co_await Seconds(between);
  }
  // Makes up for the icons that weren't used, so the bursts take equally long for small and large
  // gains: 0.1 seconds plus one interval for each icon in the set, or 0.45 seconds for a set of
  // thirty.
  co_await Seconds(0.1 + between * double(paramIconImages.size() - icons));
}

Task<> ParamGetView::AnimateBatch(std::vector<ParamChange> changes, Callback<> onEnabledSkip) {
  IkuseiSoundManager::PlaySE(IkuseiSoundManager::SENameParamApperance);
  const size_t icons = ShowIcons(changes);
  // Gain serves as the condition itself, so a loss counts as a change just like a gain.
  const bool hasChanged = std::ranges::any_of(changes, &ParamChange::Gain);
  // The largest gain gets the first gauge, and equal gains keep their order. The icons were handed
  // out before this, so they still follow the order of the caller's list.
  std::ranges::stable_sort(changes, std::greater(), &ParamChange::Gain);
  // The batch before may have used more gauges than this one needs.
  for (const auto& gauge : gauges) gauge->object.SetActive(false);
  for (size_t i = 0; i < changes.size(); ++i) gauges[i]->Show(changes[i]);
  panel->Show();
  co_await Seconds(0.5);
  onEnabledSkip();
  // Adds the same 0.05 seconds per icon by which ShowIcons staggers them, so the last one has
  // appeared before the bursts begin.
  co_await Seconds(0.05 * double(icons));

  // A batch has at least one change, because the caller's loop ends when none are left. Two
  // changes use heartParticles[1].
  Object& hearts = *heartParticles[changes.size() - 1];
  hearts.SetActive(hasChanged);
  co_await Seconds(0.1);
  IkuseiSoundManager::PlaySE(IkuseiSoundManager::SENameCharacteristicGet);
  co_await BurstIcons(icons);
  for (size_t i = 0; i < changes.size(); ++i) gauges[i]->Animate(0.5);
  // Outlasts the 0.5 seconds of the gauges, so they reach their final values before the panel
  // fades.
  co_await Seconds(0.8);
  co_await panel->FadeOut();
  hearts.SetActive(false);
}

// Cleans up after a task that was stopped at any point. Burst particles and the scale of the icons
// are left alone, since ShowIcons resets both before the next batch.
void ParamGetView::HideParamGet() {
  panel->Hide(false);
  for (const auto& hearts : heartParticles) hearts->SetActive(false);
  for (const auto& sparks : paramParticles) sparks->object.SetActive(false);
}

Task<> ParamGetView::AnimateCharacteristic(int id, Callback<> onEnabledSkip) {
  // Neither this exit nor the one for a missing sprite calls onEnabledSkip, so a caller can't
  // count on that call.
  if (id < 1) co_return;
  const Asset<Sprite> sprite = co_await Manager::WithLoadingScreen(
      Manager::ResourceManager::Instance()->GetSpriteAsync(CharacteristicIconName(id)));
  if (!sprite) co_return;

  characteristic->SetSprite(sprite);
  characteristicParent->SetActive(true);
  IkuseiSoundManager::PlaySE(IkuseiSoundManager::SENameCharacteristicApperance);
  // Skipping is possible after 1.1 seconds of the 3 that the display takes in all.
  co_await Seconds(1.1);
  onEnabledSkip();
  co_await Seconds(1.4);
  IkuseiSoundManager::PlaySE(IkuseiSoundManager::SENameCharacteristicGet);
  co_await Seconds(0.5);
  SkipAnimateCharacteristic();
}

void ParamGetView::SkipAnimateCharacteristic() { characteristicParent->SetActive(false); }

void ParamGetView::Describe(Description& d) {
  using T = ParamGetView;
  d.Members<&T::panel, &T::gauges, &T::paramIconImages, &T::paramParticles, &T::paramEndParticles, &T::heartParticles,
            &T::characteristicParent, &T::characteristic>();
}
static const KnownComponent<ParamGetView> knownGains;

// ---- the next part

void PartSelectObject::Initialize(IkuPartId id, const std::string& spot, int no, const std::string& name,
                                  Callback<> onClick) {
  ShowSprite(*partImage, fmt::format("ikusei_part_{}", int(id)));
  resinName->SetText(spot);
  partNo->SetText(fmt::format("パート{}", no));
  title->SetText(name);
  // The handler is added to those the button has, so a second call on the same object would make
  // one click run both.
  object.Get<Z8Button>()->OnClick.Add(std::move(onClick));
}

void PartSelectObject::Describe(Description& d) {
  using T = PartSelectObject;
  d.Members<&T::partImage, &T::resinName, &T::partNo, &T::title>();
}

void PartSelectView::Show(const std::vector<IkuPartId>& partId, const std::vector<std::string>& partName,
                          const std::string& resinName, int nextPartNo, Callback<IkuPartId> chosen) {
  onFinish = std::move(chosen);
  // The names set the number of buttons. If there are fewer ids than names, at() throws. Each
  // handler copies its id, because the vectors belong to the caller and may be gone when the
  // player clicks.
  for (size_t i = 0; i < partName.size(); ++i)
    Instantiate<PartSelectObject>(&*partSelectObjParent)
        .Initialize(partId.at(i), resinName, nextPartNo, partName[i],
                    {*this, [this, id = partId[i]] { OnClickSelectButton(id); }});
  panel->Show();
}

void PartSelectView::OnClickSelectButton(IkuPartId id) {
  // The buttons are destroyed before onFinish runs, so if that calls Show again, the new buttons
  // aren't removed with the old ones.
  panel->Hide(true, {*this, [this, id] {
                       DestroyChildren(*partSelectObjParent);
                       onFinish(id);
                     }});
}

void PartSelectView::OnClickInterruptButton() {
  Dialog("", "ゲームをひと休みします。\nよろしいですか？")
      .Button("もどる", Dialog::blue)
      .Button("OK", Dialog::pink)
      .Show();
}

void PartSelectView::Describe(Description& d) {
  using T = PartSelectView;
  d.Members<&T::panel, &T::partSelectObjParent, &T::OnClickInterruptButton>();
}
static const KnownComponent<PartSelectView> knownSelect;

// ---- effects

void PartBreakParticle::Animate(Asset<Sprite> numSprite, Callback<> onFinish) {
  number->SetSprite(std::move(numSprite));
  object.SetActive(true);
  // The object is switched off before onFinish is called, so the callback may start the effect
  // again.
  Sequence(*this)
      .CallAt(1.2,
              [this, onFinish] {
                object.SetActive(false);
                onFinish();
              })
      .SetUnscaled();
}

void PartBreakParticle::Describe(Description& d) { d.Members<&PartBreakParticle::number>(); }
static const KnownComponent<PartBreakParticle> knownBreak;

void ParticleMaterialSetter::SetMaterial(const std::vector<Asset<Material>>& mat) {
  // Systems beyond the end of mat keep their material, while more materials than systems make at()
  // throw.
  for (size_t i = 0; i < mat.size(); ++i) particle.at(i)->SetMaterial(mat[i]);
}

void ParticleMaterialSetter::Describe(Description& d) { d.Members<&ParticleMaterialSetter::particle>(); }
static const KnownComponent<ParticleMaterialSetter> knownSetter;

}  // namespace Ikusei
