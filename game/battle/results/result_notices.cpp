/*
 * Builds a popup from a template, fills it, opens it and holds the caller until the player has
 * closed it. Both notices follow this path: the callback given to Open fires a signal on closing,
 * and the coroutine that awaits the signal ends there. Names, icons and reward groups come from
 * the tables in Store().
 */
#include "battle/results/result_notices.h"

#include "data/data_manager.h"
#include "data/forging/stage_tables.h"
#include "engine/answer.h"
#include "engine/draw/image.h"
#include "engine/templates/templates.h"
#include "engine/text/text.h"
#include "figures/mini/mini_chara_util.h"
#include "framework/lists/present_item.h"
#include "framework/objects.h"
#include "resources/audio_manager.h"
#include "resources/resource_manager.h"

using namespace Manager;

// Keeps the order of the groups; a reward found in two groups is listed twice, not summed.
std::vector<RewardInfo> RewardsOfGroups(const std::vector<int>& rewardGroups) {
  std::vector<RewardInfo> rewards;
  for (const int group : rewardGroups)
    for (const RewardInfo& reward : Store().reward_group_table->GetInfo(RewardGroupId(group)).info)
      rewards.push_back(reward);
  return rewards;
}

// ---- new ranks

Task<> RankUpNotice::Show(Ref<Object> parent, std::vector<NewRank> ranks, CharaId leader) {
  const Signal closed;
  RankUpNotice& notice = Instantiate<RankUpNotice>(parent.Get());
  notice.Fill(ranks);
  notice.Open(Unowned{[closed] { closed.Give(); }}, CallsBack::WhenClosed);
  // Ranks of the other leagues open the window without a voice.
  if (int(leader) && std::ranges::count(ranks, League::Sage, &NewRank::league))
    AudioManager::Instance()->PlayVoice(MiniCharaUtil::GetVoiceNameRankUp(leader));
  co_await closed;
}

void RankUpNotice::Fill(const std::vector<NewRank>& ranks) {
  constexpr std::string_view leagueNames[] = {"賢者リーグ", "訓練ウィナー"};
  ShowFirst(blocks, int(ranks.size()));
  // Ranks beyond the number of blocks are left out. The lists of names, numbers and emblems are
  // indexed like blocks, so they must be at least as long.
  for (size_t i = 0; i < std::min(ranks.size(), blocks.size()); ++i) {
    numbers[i]->SetText(std::to_string(ranks[i].rank));
    // Event has the value 2 and must be handled here, as leagueNames and leagueSprites hold only
    // entries 0 and 1.
    if (ranks[i].league == League::Event) {
      names[i]->SetText(Store().forgingLimitedCampaignTable->GetInfoByCampaignId(ranks[i].campaign).EventLeagueName);
      // Not awaited: the window can open before the logo has been loaded.
      StartTask(ShowLogo(emblems[i], ranks[i].campaign));
    } else {
      names[i]->SetText(std::string(leagueNames[size_t(ranks[i].league)]));
      emblems[i]->SetSprite(leagueSprites[size_t(ranks[i].league)]);
    }
  }
}

Task<> RankUpNotice::ShowLogo(Ref<Image> image, int campaign) {
  ResourceManager& resources = *ResourceManager::Instance();
  // The sprite is looked up by name, for campaign 12 event_forging_logo_12, so its atlas has to be
  // loaded first.
  co_await resources.LoadSpritesFromSpriteAtlasAsync("event_forging");
  image->SetSprite(resources.GetSpriteDirect(fmt::format("event_forging_logo_{}", campaign)));
}

void RankUpNotice::Describe(Description& d) {
  using T = RankUpNotice;
  PopupWindow::Describe(d);
  d.Members<&T::leagueSprites, &T::blocks, &T::emblems, &T::names, &T::numbers>();
}

// ---- rewards

Task<> RewardNotice::Show(Ref<Object> parent, std::string title, std::vector<RewardInfo> rewards) {
  const Signal closed;
  RewardNotice& notice = Instantiate<RewardNotice>(parent.Get());
  notice.Fill(std::move(title), rewards);
  notice.Open(Unowned{[closed] { closed.Give(); }}, CallsBack::WhenClosed);
  co_await closed;
}

void RewardNotice::Fill(std::string title, const std::vector<RewardInfo>& rewards) {
  titleText->SetText(std::move(title));
  for (const RewardInfo& reward : rewards) Instantiate<RewardLine>(itemSlotParent.Get()).SetItemSlot(reward);
}

void RewardNotice::Describe(Description& d) {
  PopupWindow::Describe(d);
  d.Members<&RewardNotice::titleText, &RewardNotice::itemSlotParent>();
}

void RewardLine::SetItemSlot(const RewardInfo& reward) {
  PresentItem& icon = Store().GetSingleRewardItem(reward, itemIconParent.Get(), {});
  // The icon's own count is off, as the text beside it states the count.
  icon.DisableCount();
  icon.DontTap();
  icon.object.SetAnchoredPosition({});
  icon.object.SetLocalScale(0.86f);
  itemText->SetText(
      fmt::format("{} × <color=#f363b3>{}</color>", Store().GetRewardInfoNameDesc(reward).first, reward.count));
}

void RewardLine::Describe(Description& d) { d.Members<&RewardLine::itemIconParent, &RewardLine::itemText>(); }
