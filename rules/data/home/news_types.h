// The kinds of the operators' news, and where the banners of Home's carousel lead.
#pragma once

namespace Manager {

enum class PickUpCharaId : int32_t { none };  // the character whom a banner or article features

enum class NewsTag : int32_t { Important = 1, Bug, Event, Campaign, Update, New, Mentenance, Goods, Media, Other };
// News of these kinds are headlines: the newest opens the news window automatically, once on each device.
constexpr bool IsHeadline(NewsTag tag) {
  return tag == NewsTag::Event || tag == NewsTag::Campaign || tag == NewsTag::Important;
}

enum class HomeBannerLink : int32_t {
  Gacha = 1,
  Event,
  Item_shop,
  EventResin,
  EventMission,
  Url,
  None,
  Oshirase,
  Cooking,
  Party,
  MagicalHouse,
  IndoorTraining,
  StampRally,
  EventStory,
  AFMiniGame,
  VoiceCampaign,
  SpecialVoice,
  CollectitemCp,
};

}  // namespace Manager
