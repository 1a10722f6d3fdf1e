/*
 * Provides what the shows have in common: texts about the rewards, loading in portions, mini
 * characters and the panel with the rewards. The data comes from the store's anniv_logbo_info,
 * which must be set before any of the functions that read it. Figures need their templates loaded
 * first, under the names from FigureName. The panel goes through Initialize, LoadResource and
 * PlayAnimation, in this order.
 */
#include "events/anniversary/anniversary_rewards.h"

#include "data/data_manager.h"
#include "data/events/anniversary_login_bonus_info.h"
#include "data/master/server_now.h"
#include "engine/description.h"
#include "engine/draw/image.h"
#include "engine/draw/sorting_group.h"
#include "engine/motion/clip_player.h"
#include "engine/object.h"
#include "engine/templates/templates.h"
#include "engine/text/text.h"
#include "figures/mini/z8_mini_kyara.h"
#include "framework/lists/present_item.h"
#include "framework/objects.h"
#include "framework/pictures.h"
#include "resources/audio_manager.h"
#include "resources/resource_manager.h"

using namespace Manager;

namespace Anniversary {

std::string RewardText() {
  std::string text;
  // Names just the first entry of each group, the same one that LoadResource turns into an icon.
  for (const RewardGroup& group : Store().anniv_logbo_info->rewardGroupList)
    text += fmt::format("{} × {}\n", group.info[0].GetName(), group.info[0].count);
  return text + "プレゼントボックスから、お受け取りください。";
}

int DaysLeft() { return (Store().anniv_logbo_info->end_time - ServerNow()).Days(); }

// The names are taken by value, since the task still needs them after its first wait. chunkSize
// must be above 0, or begin would never advance.
Task<> LoadInChunks(std::vector<std::string> names, size_t chunkSize) {
  // Each chunk is finished before the next one starts: 25 names with a chunkSize of 10 load as 10,
  // 10 and 5.
  for (size_t begin = 0; begin < names.size(); begin += chunkSize) {
    ResourceManager::Resources chunk;
    for (size_t i = begin; i < std::min(names.size(), begin + chunkSize); ++i)
      chunk.emplace_back(names[i], ResourceManager::FileType::Object);
    co_await ResourceManager::Instance()->LoadMultipleByListAsync(std::move(chunk));
  }
}

std::string FigureName(int miniCharaId) { return fmt::format("mission_chara_{}", miniCharaId); }

Z8MiniKyara* AddFigure(int miniCharaId, Object& parent, float scale, int rank) {
  Z8MiniKyara* figure = ResourceManager::Instance()->InstantiateMiniKyaraDirect(MissionCharaId(miniCharaId), &parent,
                                                                                {scale, scale, scale}, {}, false);
  if (!figure) return nullptr;
  figure->PlayAnimation(MiniKyaraAnimation::none);
  // Rank 0 starts at order 0 and rank 1 at 50, so the parts of two figures never mix as long as
  // their ranks differ.
  figure->SetOrderInLayer(rank * ordersOfFigure, "Default");
  return figure;
}

Z8MiniKyara* AddRider(int miniCharaId, Object& parent, float scale, int rank) {
  constexpr Vec3 atKnees{0.3f, 1.7f, 0};
  Z8MiniKyara* rider = AddFigure(miniCharaId, parent, scale, rank);
  // The broom hangs below the figure's sorting group, so it moves and scales with the figure.
  // Without a figure there is no broom either.
  if (rider)
    Instantiate(TemplateNamed("AnniversaryBroom"), &rider->object.GetInChildren<SortingGroup>()->object)
        .SetLocalPosition(atKnees);
  return rider;
}

}  // namespace Anniversary

void AnniversaryRewardController::Initialize() {
  const bool isFinalDay = Store().anniv_logbo_info->IsFinalDay();
  root->SetActive(false);
  ShowFirst(rewardRoot, 0);
  rewardDayImage->SetActive(!isFinalDay);
  if (!isFinalDay) rewardDay->SetText(std::to_string(Anniversary::DaysLeft()));
}

void AnniversaryRewardController::LoadResource() {
  const auto& groups = Store().anniv_logbo_info->rewardGroupList;
  // With five rewards and three places, three icons appear and the text lists all five.
  const size_t shown = std::min(groups.size(), rewardRoot.size());  // further rewards are only listed in the text
  ShowFirst(rewardRoot, int(shown));
  // Adds to rewardItemList without clearing it, so a second call would create the icons again.
  for (size_t i = 0; i < shown; ++i)
    rewardItemList.emplace_back(Store().GetSingleRewardItem(groups[i].info[0], rewardRoot[i].Get(), {}).object);
  rewardText->SetText(Anniversary::RewardText());
}

void AnniversaryRewardController::PlayAnimation() {
  root->SetActive(true);
  rewardAnimation->Play();
  AudioManager::Instance()->PlaySe(CommonSE::item_get);
}

void AnniversaryRewardController::HideCurtain() { curtain->SetAlpha(0); }

void AnniversaryRewardController::Describe(Description& d) {
  using T = AnniversaryRewardController;
  // rewardItemList isn't named here, because LoadResource fills it while the show runs.
  d.Members<&T::root, &T::curtain, &T::rewardRoot, &T::rewardText, &T::rewardAnimation, &T::rewardDayImage,
            &T::rewardDay>();
}

static const KnownComponent<AnniversaryRewardController> knownAnniversaryRewardController;
static const BuiltInPictures pictures("anniversary");
