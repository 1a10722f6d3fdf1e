/*
 * Leads the player through serving a party dish. The result window shows the dish and opens the
 * selection window, which hands back the chosen guests. Serve then sends them to the server and
 * opens the affection window and, if a level brought rewards, the reward window, waiting for each
 * to close before it goes on. These later windows read the affection before and after from the
 * stored reply through Eaten, so they make sense only after the request has succeeded. At the end,
 * the result window calls its callback and destroys itself.
 */
#include "cooking/party/party_serving_windows.h"

#include "cooking/common/announcements.h"
#include "cooking/common/character_grid.h"
#include "cooking/common/face_row.h"
#include "cooking/common/pictures.h"
#include "cooking/party/cauldron.h"
#include "cooking/serving/familiarity_gauge.h"
#include "data/cooking/cooking_tables.h"
#include "data/items/rewards.h"
#include "engine/answer.h"
#include "engine/draw/image.h"
#include "engine/draw/sprite.h"
#include "engine/text/text.h"
#include "framework/controls/usable.h"
#include "framework/windows/dialog.h"
#include "framework/windows/z8_window.h"
#include "net/cooking_api.h"
#include "net/post_and_wait.h"
#include "resources/audio_manager.h"

using namespace Manager;

namespace Cooking {

using ResultWindow = PartyCookingResultWindow;
using SelectWindow = PartyCookingCharacterSelectWindow;
using LevelWindow = PartyCookingLoveLevelConfirmWindow;
using RewardWindow = PartyCookingRewardWindow;

PartyModeCookingInfo& PartyMode() { return *Store().party_mode_cooking_info; }
static const PartyModeEatCookedFoodInfo& Eaten() { return *Store().party_mode_eat_cooke_food_info; }

// Takes a copy, so sorting leaves the caller's list as it was.
static Guests InOrder(Guests guests) {
  std::ranges::sort(guests);
  return guests;
}

// Takes the guests from the reply and not from the player's selection. The fixed order makes the
// gauges and the rewards list the characters in the same sequence.
static Guests GuestsOfReply() {
  Guests guests;
  for (const auto& [chara, affection] : Eaten().afterAffectionsDic) guests.push_back(chara);
  return InOrder(guests);
}

// ---- the dish

void ResultWindow::Init(Callback<> onServed) {
  callBack = std::move(onServed);
  const PartyModeCookingResult& dish = PartyMode().result;
  ShowFood(*foodstuffImage, dish.foodId);
  iconBgImage->SetSprite(PlateOf(dish.foodTaste));
  nameText->SetText(Store().cookingFoodTable->GetInfo(dish.foodId, dish.foodTaste).name);
  infoText->SetText(Store().cookingFoodBasicTable->GetInfo(dish.foodId).description);
  foodCountText->SetText(fmt::format("{}人前", dish.foodCount));
  // An empty selection puts the window into its first state: no faces, the hint visible and the
  // serving button unusable.
  UpdateUi({});
  AudioManager::Instance()->PlaySe("cooking_finish_se");
  window->Open();
}

// Stores the selection and draws it, so the faces and the list that Serve sends can't differ. With
// two guests, the first two images show faces and the rest are hidden.
void ResultWindow::UpdateUi(Guests guests) {
  std::ranges::sort(guests, std::greater());
  saveCharaIdList = guests;
  for (size_t i = 0; i < charaIconImage.size(); ++i) {
    charaIconImage[i]->object.SetActive(i < guests.size());
    if (i < guests.size()) charaIconImage[i]->SetSprite(FaceOf(guests[i]));
  }
  charaSelectText->SetActive(guests.empty());
  SetUsable(*behaveButton, !guests.empty());
  charaSelectButtonText->SetText(guests.empty() ? "キャラクター選択" : "キャラクター再選択");
}

void ResultWindow::OnCharaSelectButton() {
  const auto choose = [this](Guests guests) { UpdateUi(guests); };
  // Passes the current guests along, so choosing again starts from the earlier selection instead
  // of an empty one.
  Instantiate<SelectWindow>(object.Parent()).Init(saveCharaIdList, {*this, choose});
}

void ResultWindow::OnBehaveButton() {
  // The running task blocks a second press. If the request fails, Serve ends and the button works
  // again.
  if (!saveCharaIdList.empty() && !serving.IsRunning()) serving = StartTask(Serve());
}

// Asks the table for the rewards between each guest's level before and after the meal. Affection
// that grew within one level therefore depends on the table's answer for two equal levels.
static std::vector<LoveRewardTable::Info> EarnedRewards() {
  std::vector<LoveRewardTable::Info> earned;
  for (const CharaId chara : GuestsOfReply())
    for (const auto& reward :
         Store().love_reward_tabel->GetInfoList(chara, LoveLevelOf(Eaten().beforeAffectionsDic.Get(chara)),
                                                LoveLevelOf(Eaten().afterAffectionsDic.Get(chara))))
      earned.push_back(reward);
  return earned;
}

// Closing the window doesn't end this task: the object lives on until the last line. The following
// windows are put under the parent, so they aren't children of the closed window.
Task<> ResultWindow::Serve() {
  if (!co_await PostAndWait(EatPartyModeCookedFood(saveCharaIdList))) co_return;
  // Set here as well, so that the local state says at once that no dish is waiting.
  PartyMode().cookingData.status = PartyModeStatus::NotCooking;
  Store().love_reward_tabel.Edit().RefreshStartedDict();
  window->Close();
  const Signal levelsSeen;
  Instantiate<LevelWindow>(object.Parent()).Init(Unowned{[levelsSeen] { levelsSeen.Give(); }});
  co_await levelsSeen;
  // Without rewards the window is skipped, as nothing would be there to show.
  if (const auto rewards = EarnedRewards(); !rewards.empty()) {
    const Signal rewardsSeen;
    Instantiate<RewardWindow>(object.Parent()).Init(rewards, Unowned{[rewardsSeen] { rewardsSeen.Give(); }});
    co_await rewardsSeen;
  }
  // The player is told about the worn-out cauldron before the callback, so the screen behind
  // changes only after the notice is answered.
  if (PartyMode().cookingData.enduranceValue == 0)
    co_await Dialog::Notice(
        "確認",
        "所持している大鍋の耐久値が0になりました\nパーティ料理を続けるためには新たな大鍋を購入する必要があります\n")
        .Ask();
  callBack();
  // Must come last, because the callback and the parent are reached through this object.
  Destroy(object);
}

void ResultWindow::Describe(Description& d) {
  using T = ResultWindow;
  PassingWindow::Describe(d);
  d.Members<&T::foodstuffImage, &T::iconBgImage, &T::behaveButton, &T::charaIconImage, &T::nameText, &T::infoText,
            &T::foodCountText, &T::charaSelectButtonText, &T::charaSelectText, &T::OnCharaSelectButton,
            &T::OnBehaveButton>();
}

// ---- the guests

void SelectWindow::Init(Guests guests, Callback<Guests> onOk) {
  saveCharaIdList = std::move(guests);
  closeCallback = std::move(onOk);
  characters->Init(PartyLook, {*this, [this](CharaId chara) { OnCharaIcon(chara); }});
  ShowChosen();
  window->Open();
}

// Two limits apply, the servings of the dish and the general maximum, and the smaller one counts.
// A dish with 2 servings allows at most 2 guests if the general maximum is higher.
static int MostGuests() { return std::min(PartyMode().result.foodCount, mostGuests); }

void SelectWindow::ShowChosen() {
  characters->Mark(saveCharaIdList);
  countText->SetText(fmt::format("選択中　{} / {}人", saveCharaIdList.size(), MostGuests()));
}

void SelectWindow::OnCharaIcon(CharaId chara) {
  // Tapping works as a switch: erase returns 1 if the character was chosen, and the tap ends
  // there. A result of 0 means that the character is new and has to pass the limit.
  if (std::erase(saveCharaIdList, chara) == 0) {
    if (int(saveCharaIdList.size()) >= MostGuests())
      return Dialog::Notice("確認",
                            int(saveCharaIdList.size()) == PartyMode().result.foodCount
                                ? "作成量以上の人数は選択できません"
                                : fmt::format("選択可能人数は最大<color=#ff1568>{}人</color>までです", mostGuests))
          .Show();
    saveCharaIdList.push_back(chara);
  }
  ShowChosen();
}

void SelectWindow::OnOkButton() {
  // The selection is handed over only here, so leaving the window in another way doesn't change
  // the caller's list.
  closeCallback(saveCharaIdList);
  Close();
}

void SelectWindow::Describe(Description& d) {
  PassingWindow::Describe(d);
  d.Members<&SelectWindow::characters, &SelectWindow::countText, &SelectWindow::OnOkButton>();
}

// ---- the guests' affection

void LevelWindow::Init(Callback<> onClosed) {
  callback = std::move(onClosed);
  // The gauges are started by the callback given to Open, not directly by Init.
  window->Open([this] { StartTask(PlayUpGauge()); });
}

// Starts all gauges together and then checks them once per frame until none is running. Then there
// is nothing left to skip, so the button disappears.
Task<> LevelWindow::PlayUpGauge() {
  constexpr float faceSize = 122;
  std::vector<Work> rising;
  for (const CharaId chara : GuestsOfReply()) {
    auto& guest = Instantiate<CookingCharaFaceIconController>(guestsParent.Get());
    guest.SetCharaIcon({chara});
    guest.object.SetSize({faceSize, faceSize});
    auto& gauge = Instantiate<CookingFamiliarityGaugeController>(&guest.object);
    gauge.object.SetAnchoredPosition({0, -176});
    gauge.object.SetLocalScale(0.5f);
    gauge.SetGauge(Eaten().beforeAffectionsDic.Get(chara));
    familiarityList.emplace_back(gauge);
    // One level more than there are rewards: a character with 4 entries in the table has 5 levels.
    const int levels = int(Store().love_reward_tabel->GetInfoListByChara(chara).size()) + 1;
    rising.push_back(StartTask(
        gauge.UpGauge(Eaten().beforeAffectionsDic.Get(chara), Eaten().afterAffectionsDic.Get(chara), levels)));
  }
  while (std::ranges::any_of(rising, &Work::IsRunning)) co_await NextFrame();
  skipButton->SetActive(false);
}

void LevelWindow::SkipUpGauge() {
  // Only tells the gauges to skip; PlayUpGauge notices by itself that they have ended.
  for (const auto& gauge : familiarityList) gauge->SkipUpGauge();
  skipButton->SetActive(false);
}

void LevelWindow::Describe(Description& d) {
  using T = LevelWindow;
  PassingWindow::Describe(d);
  d.Members<&T::guestsParent, &T::skipButton, &T::SkipUpGauge>();
}

// ---- the rewards

void PartyCookingRewardContent::SetItemInfo(const LoveRewardTable::Info& reward) {
  std::string name = ShowGift(reward, *iconParent);
  const RewardGroup& group = Store().reward_group_table->GetInfo(reward.reward_group_id);
  // The number comes from the first entry of the reward group. A group without entries leaves the
  // name without a number.
  if (!group.info.empty()) name += fmt::format(" × {}", group.info[0].count);
  infoText->SetText(fmt::format("{}\n{}{}", NameOf(reward.character_id), name,
                                reward.phonographId > PhonographId::none ? "\n※ボイスは蓄声機で再生できます" : ""));
}

void PartyCookingRewardContent::Describe(Description& d) {
  d.Members<&PartyCookingRewardContent::iconParent, &PartyCookingRewardContent::infoText>();
}

void RewardWindow::Init(const std::vector<LoveRewardTable::Info>& rewards, Callback<> onClosed) {
  callBack = std::move(onClosed);
  for (const auto& reward : rewards) Instantiate<PartyCookingRewardContent>(content.Get()).SetItemInfo(reward);
  constexpr float rowHeight = 148;
  constexpr size_t mostRows = 6;  // the rows that are visible at once
  // The frame grows with the rows up to six: 3 rewards add 444 to its height, while 8 rewards add
  // 888, the same as 6.
  frame->SetSize(frame->Size() + Vec2{0, rowHeight * float(std::min(rewards.size(), mostRows))});
  window->Open();
}

void RewardWindow::Describe(Description& d) {
  PassingWindow::Describe(d);
  d.Members<&RewardWindow::frame, &RewardWindow::content>();
}

}  // namespace Cooking
