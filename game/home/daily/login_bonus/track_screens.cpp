/*
 * Presents login bonuses in slots, on boards and in boxes. Each Play loads what it needs, runs its
 * animation, shows the rewards and ends after the player has closed or tapped the last step.
 * Several animations run as children beside the fade-in, so fixed pauses keep them in step with
 * the reward window. Days count from 1 while the lists count from 0, hence the many subtractions
 * of 1. The board screens share AddSlots and the stamp animation.
 */
#include "home/daily/login_bonus/track_screens.h"

#include "daily/item_get_windows.h"
#include "data/data_manager.h"
#include "data/items/item_tables.h"
#include "data/mission/mission_character_table.h"
#include "data/mission/my_mini.h"
#include "data/player/story_texts.h"
#include "data/voices/voice_tables.h"
#include "data/voices/voice_type.h"
#include "engine/answer.h"
#include "engine/motion/flourishes.h"
#include "figures/mini/z8_mini_kyara.h"
#include "framework/controls/tap_block.h"
#include "framework/controls/z8_button.h"
#include "framework/lists/present_item.h"
#include "framework/objects.h"
#include "framework/windows/z8_window.h"
#include "home/daily/login_bonus/day_track.h"
#include "resources/audio_manager.h"
#include "resources/icons.h"
#include "resources/resource_manager.h"
#include "resources/show_sprite.h"

using namespace Manager;

namespace Home {

// Longer than GetImageAnim, which takes 0.8 + 0.3 + 0.4 = 1.5 seconds, so the stamp has landed
// before the reward window covers it.
constexpr double secondsBeforeRewards = 1.8;

static AudioManager& Audio() { return *AudioManager::Instance(); }

static Task<> GetImageAnim(Ref<Object> stamp) {
  // The scale the stamp has on entry is the one it ends with. A caller that wants another size
  // must set it before this call.
  const Vec3 scale = stamp->LocalScale();
  co_await Seconds(0.8);
  // Enlarges the stamp before showing it, so it doesn't flash up at its final size. It then
  // shrinks into place after a short delay.
  stamp->SetLocalScale(1.2f);
  stamp->SetActive(true);
  Audio().PlaySe("loginbonus_stamp_se");
  co_await ScaleTo(*stamp, scale, 0.4).SetDelay(0.3);
}

// ---- a slot

void LoginBonusSlot::ShowReward(const RewardInfo& reward) { AddRewardIcon(reward, *itemIconParent).DontTap(); }

void LoginBonusSlot::ShowBox(int rarity) {
  // A rarity outside 1 to 4 gets the frame and box of rarity 1, as there would be no box name for
  // it otherwise.
  if (rarity < 1 || rarity > 4) rarity = 1;
  ShowSprite(*frame, Icons::Frame(Rarity(rarity)));
  ShowSprite(*box, fmt::format("login_present_box_{}", rarity));
}

void LoginBonusSlot::ShowDay(const std::string& name, TrackDay state, bool isStartDash) {
  constexpr Colour toCome{0.55f, 0.58f, 0.72f, 1}, reached{0.93f, 0.37f, 0.56f, 1},
      reachedInDash{0.91f, 0.57f, 0.24f, 1};
  dayTextBG->object.SetActive(true);
  // A day to come has the same colour in every bonus; isStartDash matters only for days reached,
  // which include missed ones.
  dayTextBG->SetColour(state == TrackDay::ToCome ? toCome : isStartDash ? reachedInDash : reached);
  // The stamp and the mask exclude each other: Received shows the one, Missed the other, and the
  // remaining states neither.
  dayText->SetText(name);
  getImage->SetActive(state == TrackDay::Received);
  mask->SetActive(state == TrackDay::Missed);
}

void LoginBonusSlot::Describe(Description& d) {
  using T = LoginBonusSlot;
  d.Members<&T::itemIconParent, &T::getImage, &T::mask, &T::dayText, &T::dayTextBG, &T::frame, &T::box>();
}

// ---- the daily bonus

Task<> DailyLoginBonus::Play(int day, Rewards rewards) {
  co_await LoadBackground("login_daily_bg");
  // Runs the fade beside the next steps, so the slots are filled while the screen is still
  // appearing.
  StartChild(FadeIn());
  DailyItenIconSetting(day, rewards);
  co_await KyaraMoveAnim();
  Audio().PlaySe(CommonSE::item_get);
  // rewards holds yesterday, today and tomorrow at 0, 1 and 2. A list that is too short throws
  // here instead of reading past its end.
  co_await Announce(rewards.at(1), "デイリーログインボーナス", "プレゼントボックスから、お受け取りください。");
  Object& tomorrow = *slots[2]->itemIconParent;
  // Jumps to its own position, that is, hops on the spot, to draw the eye to tomorrow's reward
  // before its window opens.
  co_await JumpWorldTo(tomorrow, tomorrow.WorldPosition(), 0.4f, 1, 0.8);
  Audio().PlaySe(CommonSE::window_popup);
  co_await Announce(rewards.at(2), "次回ログインボーナス予告", "次回ログインでは上記のアイテムがもらえます。");
  DestroyChildren(*miniKyaraParent);
}

void DailyLoginBonus::DailyItenIconSetting(int day, const Rewards& rewards) {
  constexpr TrackDay states[] = {TrackDay::Received, TrackDay::Today, TrackDay::ToCome};
  for (int i = 0; i < 3; ++i) {
    // On the first day there is no yesterday: the first slot becomes the start mark, and
    // rewards[0] is never read.
    if (day == 1 && i == 0) {
      slots[0]->ShowDay("START!", TrackDay::Today);
      startMark->SetActive(true);
      continue;
    }
    CommonItemSlot::ItemIconPosSizeSet(rewards.at(i), *slots[i]->itemIconParent);
    // On day 5 the slots read 4日目, 5日目 and 6日目.
    slots[i]->ShowDay(fmt::format("{}日目", day - 1 + i), states[i]);
  }
}

Task<> DailyLoginBonus::KyaraMoveAnim() {
  const DataManager& store = Store();
  const MissionCharaId miniKyaraId = store.my_mini->GetFavoriteCard();
  // Without a favourite there is nobody to walk, so a pause of one second takes the place of the
  // animation.
  if (miniKyaraId == MissionCharaId{}) co_return co_await Seconds(1);
  const CharaId chara = store.mission_character_table->GetInfo(miniKyaraId).chara_id;
  if (const auto line = store.character_voice_table->GetInfo(chara, VoiceType::daily_login_bonus, false);
      !line.text.empty())
    loginSerif->SetText(Util::SelfNameTransForm(line.text));

  co_await Seconds(0.5);  // waits, because the mini character can't fade in together with the screen
  const Ref<Z8MiniKyara> mini = co_await ResourceManager::Instance()->InstantiateMiniCharaAsync(
      miniKyaraId, miniKyaraParent, {18.5f, 18.5f, 1}, {-230, 0, 0}, false);
  // If the mini character can't be created, the walk is left out and Play goes on with the
  // rewards.
  if (!mini) co_return;
  co_await Seconds(0.5);
  mini->PlayAnimation(MiniKyaraAnimation::walk);
  // Not awaited: the move takes 1 second, while the walk stops after 0.8 and the winning pose
  // starts at 0.95, just before the arrival.
  MoveXTo(*miniKyaraParent, 230, 1).SetEase(Ease::Linear);
  Audio().PlaySe("sd_step_se");
  Audio().PlayVoice(fmt::format("voice_{}_51_1", int(chara)));
  co_await Seconds(0.8);
  mini->StopAnimation(MiniKyaraAnimation::walk);
  co_await Seconds(0.15);
  mini->PlayAnimation(MiniKyaraAnimation::win);
  co_await Seconds(1);
}

Task<> DailyLoginBonus::Announce(RewardInfo reward, std::string title, std::string text) {
  // The window's callback holds a copy of the signal, which turns the closing of the window into
  // something this task can wait for.
  const Signal closed;
  Instantiate<ItemGetWindow>(&object).Open(reward, std::move(title), std::move(text),
                                           Unowned{[closed] { closed.Give(); }});
  co_await closed;
}

void DailyLoginBonus::Describe(Description& d) {
  using T = DailyLoginBonus;
  LoginBonusScreen::Describe(d);
  d.Members<&T::slots, &T::miniKyaraParent, &T::startMark, &T::loginSerif>();
}

// ---- boards

std::vector<Ref<LoginBonusSlot>> BoardLoginBonus::AddSlots(int count, bool isOneDay) {
  constexpr int mostSlots = 8;
  // Anything beyond 8 gets no slot, so callers must loop over the returned slots and not over
  // their rewards.
  count = std::min(count, mostSlots);
  const int inFirstRow = SlotsInFirstRow(count, isOneDay);
  std::vector<Ref<LoginBonusSlot>> slots;
  // If the first row takes 4 of 7, indexes 0 to 3 go there and 4 to 6 into the second row.
  for (int i = 0; i < count; ++i) slots.push_back(Instantiate<LoginBonusSlot>(item_row[i < inFirstRow ? 0 : 1].Get()));
  item_row[1]->SetActive(inFirstRow < count);
  // With a single row, the second is hidden and the board becomes shorter by its height.
  if (inFirstRow == count) board->SetSize(board->Size() - Vec2{0, item_row[1]->Size().y});
  return slots;
}

Task<> BoardLoginBonus::ShowAtOnce(Rewards rewards) {
  const auto slots = AddSlots(int(rewards.size()), true);
  for (size_t i = 0; i < slots.size(); ++i) slots[i]->ShowReward(rewards[i]);
  // Fits the stamp to the width of the slots: 2 rewards give 0.62, 4 give 0.75, and 5 or more the
  // full size. It must be set before GetImageAnim, which returns to this scale.
  oneDayGetImage->SetLocalScale(rewards.size() < 3 ? 0.62f : rewards.size() < 5 ? 0.75f : 1);
  co_await GetImageAnim(oneDayGetImage);
  // The masks come on after the stamp has landed, so the rewards stay clear until then.
  for (const auto& slot : slots) slot->mask->SetActive(true);
}

void BoardLoginBonus::Describe(Description& d) {
  using T = BoardLoginBonus;
  LoginBonusScreen::Describe(d);
  d.Members<&T::board, &T::oneDayGetImage, &T::item_row>();
}

static int BoxRarityOf(const EventLoginBonusInfo& bonus, int day) {
  // A rarity given for the day wins. Otherwise the reward with the lowest id decides, and one that
  // isn't an item counts as 1. The day must have at least one reward, which ShowDays ensures by
  // asking only for several.
  if (const Rarity* given = bonus.event_present_box_rarity.Find(day)) return int(*given);
  const RewardInfo first = std::ranges::min(bonus.event_login_reward_info[day - 1], {}, &RewardInfo::id);
  return first.type == RewardType::item ? int(Store().item_table->GetInfo(ItemID(first.id)).rarity) : 1;
}

Task<> EventLoginBonus::Play(EventLoginBonusInfo bonus, std::string title) {
  const Rewards today = bonus.event_login_reward_info.at(size_t(TodayOf(bonus) - 1));
  // Takes the first candidate whose picture exists. If none does, the background stays hidden and
  // the bonus is still presented.
  for (const std::string& name : BackgroundCandidates(bonus))
    if (co_await LoadBackground(name)) break;
  StartChild(FadeIn());
  const bool isOneDay = bonus.max_day == 1;
  // Switches the label's parent, so its surroundings vanish with it. It appears only for a one-day
  // bonus of the type EventFixedDate.
  oneDayText->object.Parent()->SetActive(isOneDay && bonus.login_bonus_type == int(EventLoginType::EventFixedDate));
  oneDayText->SetText(bonus.day_name.at(0));
  // Runs beside the wait below, so the slots appear during the fade and the stamp falls before the
  // rewards open.
  StartChild(isOneDay ? ShowAtOnce(today) : ShowDays(bonus));
  co_await Seconds(secondsBeforeRewards);
  co_await ShowRewards(today, std::move(title));
  co_await UntilTapped();
}

Task<> EventLoginBonus::ShowDays(EventLoginBonusInfo bonus) {
  // Bounded by the reward list and by max_day, so 10 lists with a max_day of 7 give 7 slots.
  // AddSlots then applies its own limit.
  const auto slots = AddSlots(std::min(int(bonus.event_login_reward_info.size()), bonus.max_day), false);
  for (size_t i = 0; i < slots.size(); ++i) {
    const int day = int(i) + 1;
    const Rewards& rewards = bonus.event_login_reward_info[i];
    // One reward shows its icon and several show a box. A day without rewards gets just its label.
    if (rewards.size() == 1) slots[i]->ShowReward(rewards.front());
    if (rewards.size() > 1) slots[i]->ShowBox(BoxRarityOf(bonus, day));
    slots[i]->ShowDay(bonus.day_name[i], StateOfDay(bonus, day), bonus.is_start_dash);
  }
  // Today may lie beyond the slots: day 9 has index 8, which isn't below 8 slots, so no stamp
  // falls.
  if (const size_t today = size_t(TodayOf(bonus) - 1); today < slots.size())
    co_await GetImageAnim(slots[today]->getImage);
}

void EventLoginBonus::Describe(Description& d) {
  BoardLoginBonus::Describe(d);
  d.Members<&EventLoginBonus::oneDayText>();
}

Task<> WelcomeLoginBonus::Play(Rewards rewards) {
  co_await LoadBackground(LoginBackgroundName(10));
  StartChild(FadeIn());
  StartChild(ShowAtOnce(rewards));
  co_await UnscaledSeconds(secondsBeforeRewards);
  co_await ShowRewards(rewards, "ようこそログインボーナス");
  co_await UntilTapped();
}

// ---- boxes

Task<> SelectLoginBonus::Play(EventLoginBonusInfo bonus) {
  co_await LoadBackground(LoginBackgroundName(bonus.login_bonus_id));
  // Awaited here, unlike on the boards, so the boxes can't be chosen before the screen is fully
  // visible.
  co_await FadeIn();
  const Answer<Ref<Z8Button>> chosen;
  // All buttons share one answer, and each gives itself, so the task learns which box was tapped.
  for (const Ref<Z8Button>& box : treasureBoxButtons) box->OnClick.Add(*this, [chosen, box] { chosen.Give(box); });
  // Lifted only once the handlers are in place, and put back as soon as a box is chosen, so the
  // other boxes can't be opened as well.
  treasureBoxTapGuard->SetActive(false);
  const Ref<Z8Button> box = co_await chosen;
  treasureBoxTapGuard->SetActive(true);
  co_await OpenTreasureBox();
  box->object.Get<Image>()->SetSprite(FindAsset<Sprite>("daily_chest_open"));
  hint->SetText("宝箱を開けました！");
  co_await ShowRewards(bonus.event_login_reward_info.at(0), eventBonusTitle);
  co_await UntilTapped();
}

Task<> SelectLoginBonus::OpenTreasureBox() {
  // Holds the curtain until this task ends, so taps can't disturb the animation.
  const TapBlock untilOpen(treasureBoxOpenAnimCurtain);
  PunchRotation(*closedBox, {0, 0, 9}, 1);
  co_await Seconds(1);
  Audio().PlaySe("treasure_get_se");
  // The swap comes when the shaking, which also takes 1 second, is over; the open box then bounces
  // for 0.5 seconds and stays for the rest of the 2.
  closedBox->SetActive(false);
  openBox->SetActive(true);
  PunchScale(*openBox, {0.2f, 0.2f, 0}, 0.5);
  co_await Seconds(2);
}

void SelectLoginBonus::Describe(Description& d) {
  using T = SelectLoginBonus;
  LoginBonusScreen::Describe(d);
  d.Members<&T::treasureBoxButtons, &T::treasureBoxTapGuard, &T::treasureBoxOpenAnimCurtain, &T::closedBox, &T::openBox,
            &T::hint>();
}

// ---- the special bonus

Task<> SpecialLoginBonus::Play(int day, RewardInfo reward) {
  dayNumber->SetText(fmt::format("{}<size=44>日目</size>", day));
  CommonItemSlot::ItemIconPosSizeSet(reward, *itemIcon);
  description->SetText(
      fmt::format("{}日目のログインボーナス!\n{}を{}個プレゼント!", day, NameOf(reward), reward.count));
  // Makes the screen visible at once instead of through FadeIn, and leaves the appearance to the
  // window's opening.
  canvasGroup->SetAlpha(1);
  window->Open();
  // Gives the window time to open, so the wait for the tap starts only afterwards.
  co_await Seconds(1.1);
  co_await UntilTapped();
  window->Close();
}

void SpecialLoginBonus::Describe(Description& d) {
  using T = SpecialLoginBonus;
  LoginBonusScreen::Describe(d);
  d.Members<&T::window, &T::dayNumber, &T::description, &T::itemIcon>();
}

}  // namespace Home
