/*
 * Shows the fortune that came with a draw: first an animation, then a window with the prizes. Init
 * starts Present as a task, which picks the effect by the fortune's row in the table, plays it and
 * waits until the player confirms the window. A Signal joins the two classes: Confirm runs the
 * callback that gives it, and Present then cleans up.
 */
#include "gacha/lobby/omikuji.h"

#include "daily/item_get_windows.h"
#include "data/data_manager.h"
#include "engine/answer.h"
#include "engine/description.h"
#include "engine/draw/image.h"
#include "engine/motion/animator.h"
#include "engine/templates/templates.h"
#include "engine/text/text.h"
#include "framework/controls/tap_block.h"
#include "framework/windows/z8_window.h"
#include "popup/popup_manager.h"
#include "resources/audio_manager.h"
#include "resources/resource_manager.h"
#include "resources/show_sprite.h"

using namespace Manager;
using GachaData::GachaInfo;

static const KnownComponent<OmikujiController> knownOmikujiController;

namespace {

struct Luck {
  std::string_view trigger, sound;
};

const Luck& LuckOf(int rarity) {
  static constexpr Luck levels[] = {{"GoodLuck", "reward_lottery_open_2_se"},
                                    {"ALittleLuck", "reward_lottery_open_2_se"},
                                    {"FairLuck", "reward_lottery_open_3_se"},
                                    {"ExcellentLuck", "reward_lottery_open_4_se"},
                                    {"SuperExcellentLuck", "reward_lottery_open_5_se"}};
  // Rarities 1 to 4 use entries 0 to 3. Other values fall to the last entry, so the index stays
  // within the array.
  return levels[rarity >= 1 && rarity <= 4 ? rarity - 1 : 4];
}

RewardLotteryTable::Info RowOf(const GachaInfo::LotteryReward& fortune) {
  return Store().rewardLotteryTable->GetSingleRewardLottery(fortune.rarity);
}

}  // namespace

// ---- the animation

void OmikujiController::Init(GachaInfo::LotteryReward fortune) { StartTask(Present(std::move(fortune))); }

// Takes the fortune by value, because the task goes on after Init has returned and a reference
// could dangle.
Task<> OmikujiController::Present(GachaInfo::LotteryReward fortune) {
  const RewardLotteryTable::Info row = RowOf(fortune);
  // Lives as long as this task, so it covers the waiting, the animation and the window alike.
  const TapBlock untilRead(curtain);
  co_await NextFrame();  // by then, Home has asked for the popups that the draw has brought
  co_await PopupManager::Instance()->UntilShown();
  const Asset<Object> effect = co_await ResourceManager::Instance()->GetObjectAsync(
      fmt::format("omikuji_gacha_effect_{}", row.reward_lottery_group_id));
  if (effect) {  // without the effect's file, the player still sees what they have won
    obj = Instantiate(*effect, &object);
    co_await PlayAnimation(row.lottery_rarity);
  }
  const Signal closed;
  Instantiate<OmikujiResultWindow>(&object).Init(fortune, Unowned{[closed] { closed.Give(); }});
  // The effect stays behind the window until the player has confirmed, and is removed only then.
  co_await closed;
  if (obj) Destroy(*obj);
}

// Plays a clip that all fortunes share, then the one for this rarity. The result's window opens shortly before its end.
Task<> OmikujiController::PlayAnimation(int rarity) {
  constexpr double windowLead = 0.46;
  AudioManager::Instance()->PlaySe(LuckOf(rarity).sound);
  const Ref<Animator> animator = obj->Get<Animator>();
  // Without an animator there is nothing to wait for, and the window follows at once.
  if (!animator) co_return;
  animator->SetTrigger(LuckOf(rarity).trigger);
  co_await Seconds(animator->Current().length);
  // Gives the animator a frame to move on to the second clip; otherwise the next line could
  // measure the first one again.
  co_await NextFrame();
  // A second clip of 3 s is awaited for 2.54 s.
  co_await Seconds(animator->Current().length - windowLead);
}

// Lists the curtain alone, since Present creates obj itself.
void OmikujiController::Describe(Description& d) { d.Members<&OmikujiController::curtain>(); }

// ---- the result

void OmikujiResultWindow::Init(const GachaInfo::LotteryReward& fortune, Callback<> callBack) {
  const RewardLotteryTable::Info row = RowOf(fortune);
  callBackAction = std::move(callBack);
  wordingText->SetText(fmt::format("{} 獲得！おめでとう！", row.name));
  ShowSprite(*resultImageIcon, fmt::format("reward_lottery_{}_{}", row.reward_lottery_group_id, row.lottery_rarity));
  for (const RewardInfo& present : fortune.lottery_box_presents)
    Instantiate<Home::CommonItemSlot>(itemRectTransform.Get()).InitOmikuhi(present);
  constexpr float rowHeight = 134, mostRows = 4;  // players scroll to the others
  // Two prizes give a height of 268. Six give 536, the height of four rows.
  prizes->SetSize({prizes->Size().x, rowHeight * std::min(float(fortune.lottery_box_presents.size()), mostRows)});
  window->Open();
}

// Closes the window before it reports back, because the callback lets Present continue.
void OmikujiResultWindow::Confirm() {
  Close();
  callBackAction();
}

void OmikujiResultWindow::Describe(Description& d) {
  using T = OmikujiResultWindow;
  PassingWindow::Describe(d);
  d.Members<&T::wordingText, &T::resultImageIcon, &T::prizes, &T::itemRectTransform, &T::Confirm>();
}
