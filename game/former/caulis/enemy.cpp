/*
 * Shows the enemy before a battle and plays its entrance and closing cut-ins. The confirm window
 * loads the figure, films it on a stage of its own, unfolds the picture and then waits for the
 * player's answer. The cut-ins share one pattern: Load fetches the models and effects, a cut-in is
 * created and started, and Await holds the task until time runs out or the player skips. The skip
 * flag outlives the entrance, and the closing reads it.
 */
#include "former/caulis/enemy.h"

#include "battle/cut_ins/cut_in_stage.h"
#include "battle/cut_ins/disaster_cut_ins.h"
#include "battle/disaster_cut_in_data.h"
#include "data/data_manager.h"
#include "data/events/event_info.h"
#include "engine/draw/image.h"
#include "engine/draw/raw_image.h"
#include "engine/motion/tween.h"
#include "engine/text/text.h"
#include "framework/windows/z8_window.h"
#include "resources/audio_manager.h"
#include "resources/resource_manager.h"
#include "resources/show_sprite.h"

using namespace Manager;

namespace CaulisEvent {

using Mission::DisasterCutInData;

static const KnownComponent<EnemyConfirmWindow> knownWindow;
static const KnownComponent<BattleEnemyCutIn> knownBattleEnemyCutIn;

// ---- the question

Task<bool> EnemyConfirmWindow::ShowWindow(int model, std::string disasterName, int currentHp, int maxHp) {
  constexpr Vec2 open{720, 644};
  disasterNameText->SetText(std::move(disasterName));
  hpText->SetText(fmt::format("{}/{}", currentHp, maxHp));
  hpBar->SetFillAmount(float(currentHp) / float(std::max(1, maxHp)));
  ShowSprite(*bgImage, fmt::format("event_bg_dungeon_{}", int(Store().event_info->GetReplayEventId())));
  // Full width but no height, so that the later resize to 720 x 644 unfolds the picture
  // vertically.
  cutInParent->SetSize({open.x, 0});
  const std::string figure = DisasterCutInData::ModelNameOf(model, 1);
  // The figure must be loaded before the stage adds it by name.
  co_await ResourceManager::Instance()->LoadObjectbyListAsync({figure});
  auto& stage = Instantiate<CutInStage>(stageParent.Get());
  stage.Film(*disasterRawImage, disasterRawImage->object.Size());
  stage.AddFigure(figure);
  stage.Look({0, 7.2f}, 10);

  window->Open();
  AudioManager::Instance()->PlaySe("disaster_cutin1_se");
  co_await Seconds(1);
  AudioManager::Instance()->PlaySe("disaster_cutin2_se");
  co_await ResizeTo(*cutInParent, open, 1.0 / 3);
  // Until here the flag is true and Decide drops taps, so the player can't answer before the
  // picture has unfolded.
  isOnButton = false;
  co_return co_await toBattle;
}

void EnemyConfirmWindow::Decide(bool fights) {
  // The exchange lets only the first tap through; a second one would give another answer.
  if (std::exchange(isOnButton, true)) return;
  Close();
  toBattle.Give(fights);
}

void EnemyConfirmWindow::Describe(Description& d) {
  using T = EnemyConfirmWindow;
  PassingWindow::Describe(d);
  d.Members<&T::disasterNameText, &T::hpText, &T::hpBar, &T::bgImage, &T::disasterRawImage, &T::cutInParent,
            &T::stageParent, &T::OnClickToBattleButton, &T::OnClickCancelButton>();
}

// ---- the cut-ins

Task<> BattleEnemyCutIn::Load(int model) {
  auto& resources = *ResourceManager::Instance();
  ResourceManager::Names names, effects;
  for (const int form : {1, 2, 3}) names.push_back(DisasterCutInData::ModelNameOf(model, form));
  for (const int form : {1, 2}) names.push_back(DisasterCutInData::NameOf(model, form));
  co_await resources.LoadObjectbyListAsync(std::move(names));
  // The effect names come from each form's staging, hence a second round of loading. A form
  // without staging adds none.
  for (const int form : {1, 2})
    if (const DisasterCutInData* staging = DisasterCutInData::Find(model, form))
      for (std::string& effect : staging->ParticleNames()) effects.push_back(std::move(effect));
  co_await resources.LoadObjectbyListAsync(std::move(effects));
}

Task<> BattleEnemyCutIn::Await(double seconds, Ref<Component> cutIn) {
  // A fresh signal for each cut-in, so that a skip of the previous one can't end this one at once.
  over = {};
  skipButton->SetActive(true);
  const Work end = DelayedCall(*this, seconds, [signal = over] { signal.Give(); });
  co_await over;
  // After a skip the timer is still pending, so it is stopped before the cut-in is destroyed.
  Work(end).Stop();
  skipButton->SetActive(false);
  Destroy(cutIn->object);
}

Task<> BattleEnemyCutIn::PlayStartAnimation(int model, int form, std::string name) {
  constexpr double length = 3.9;
  isSkip = false;
  co_await Load(model);
  auto& cutIn = Instantiate<Mission::MissionDisasterStartCutIn>(cutInParent.Get());
  cutIn.Initialize(DisasterCutInData::Find(model, form), model, form, name, object.Size());
  cutIn.PlayAnimation();
  co_await Await(length, cutIn);
}

Task<> BattleEnemyCutIn::PlayCloseAnimation(int model, int beforeForm, int afterForm, int damage) {
  constexpr int defeated = 3;
  // Nothing plays if the form hasn't changed. isSkip is reset only by the next entrance.
  if (beforeForm == afterForm || isSkip) co_return;
  co_await Load(model);
  auto& cutIn = Instantiate<Mission::MissionDisasterClosingCutIn>(cutInParent.Get());
  // The second staging is that of the form before afterForm. From form 1 to 2 both lookups use
  // form 1; from 1 to 3 they use forms 1 and 2.
  cutIn.Initialize(DisasterCutInData::Find(model, beforeForm), DisasterCutInData::Find(model, afterForm - 1), model,
                   beforeForm, afterForm, damage, object.Size());
  cutIn.PlayAnimation();
  co_await Await(afterForm == defeated ? 3.4 : 4.5, cutIn);
}

void BattleEnemyCutIn::OnClickSkipButton() {
  // Set before the signal, so that whoever resumes from the wait already sees the skip.
  isSkip = true;
  over.Give();
}

void BattleEnemyCutIn::Describe(Description& d) {
  using T = BattleEnemyCutIn;
  d.Members<&T::skipButton, &T::cutInParent, &T::OnClickSkipButton>();
}

}  // namespace CaulisEvent
