// The kinds of campaigns, the places to which their pages lead, and the rewards for inviting beginners.
#pragma once

namespace Manager {

// The campaigns that the client knows; a reply may bring others.
enum class CampaignType : int32_t {
  OpenMainStory = 7,  // value1: its first chapter; value2: its last, or 0 for just one
  RikaidoItemDropUp = 9,
  OpeenEventStory = 11,  // value1: 1 for event stories, 2 for login stories; value2: the chapter
  Omikuji,
  WelcomeCampaign = 16,
  VoiceCampaign,
  CollectItem = 19,
};

// In the welcome campaign, experienced players ("veterans") invite beginners. A veteran gets one reward when a beginner
// enters their code, and another when the beginner has completed the campaign's tasks.
enum class VeteranRewardType : int32_t { InviteReward = 1, CompleteReward = 3 };

}  // namespace Manager

namespace Manager::Campaign {

enum class LinkId : int32_t {
  None,
  Home,
  ScenarioCardSelect,
  MissionStage,
  Disaster,
  MissionTop,
  StorySelect,
  Party,
  CardGrow,
  MiniCharacterGrow,
  FriendTop,
  HomeMenu,
  Gacha,
  News,
  EventTop,
  Task,
  NormalManaStoneShop,
  PassManaStoneShop,
  PackManaStoneShop,
  ItemShop,
  MagicalHouseTop,
  Cooking,
  IndoorTraining,
  MagicalHouseMap,
  Url,
  StampRally,
  EventStory,
  SageReport,
  AFMiniGame,
  VoiceCampaign,
  SpecialVoice,
  CollectItem,
};

}  // namespace Manager::Campaign
