// Stores the reply to "game/home", step by step. A feature defines its steps in a file of its own in this folder:
//
//   static const HomeSteps steps{
//       {HomeStep::Cards, [](const HomeReply& home) { home.store.my_card = MyCard(home.user["character_cards"]); }},
//   };
//
// A step that no feature defines is skipped.
#pragma once

#include "core/json.h"
#include "data/data_manager.h"

namespace Manager {

// The steps in the order in which they run. Later steps may read what earlier ones have stored.
enum class HomeStep : uint8_t {
  News,
  Player,
  NewsBanners,
  Presents,
  Stories,  // needs the player's rank
  Items,
  Cards,
  CardParties,
  TrainingData,
  MissionParties,
  DisasterParties,
  MissionCharacters,
  MissionAlbum,
  CardAlbum,
  Draws,
  TrainingSpots,
  Friends,
  LoginBonus,
  ManaProducts,
  Packs,
  PackNotices,
  NextPacks,
  PurchaseCredit,
  Tasks,
  ItemShop,
  ArchiveShop,
  Backgrounds,
  SpecialIllusts,
  Music,
  Titles,
  MissionStages,
  TrainingFriends,
  HomeBanners,
  SageLeague,
  PracticeWinner,
  EventLeague,
  ForgingPracticeParties,
  ForgingData,
  Events,
  NewsImages,
  Campaigns,
  CampaignPages,
  Synthesis,
  RoomRewards,
  StoryFavorites,
  StampRallyPresent,
  MainStoryExp,
  Passes,
  PassPresents,
  SelectiveDraws,
  PartyCooking,
  PartyMode,
  ForgingTrialStages,
  ForgingLimitedStages,
  SpecialVoices,
  PhonographVoices,
  TutorialGoals,
  TutorialSpotParties,
  CaulisEpilogues,
  CaulisExploreRewards,
  WelcomeRewards,
  WelcomeTaskPresent,
  ChallengeNotice,
  MagicalHouseTutorial,
  ExpiredPresents,
  RemovedCards,
  ShareRewards,  // needs Stories
  VoiceCampaign,
  MakerAccount,
  TutorialsSent,
  ForcedTutorial,
  TutorialStatuses,  // needs ForcedTutorial
  SageBook,
  HoldingLimits,
  MagicalHouseRelease,
  StoryCompensation,
  AnniversaryDrawRelease,
  CollectItemReward,
  AutoTraining,    // needs TrainingData
  StoryRallySave,  // needs Events
};

struct HomeReply {
  DataManager& store;
  const Json& reply;
  const Json& user;  // the reply's member with the player's own state
};

// Registers steps at start-up; a second definition of one is an error.
struct HomeSteps {
  using Action = void (*)(const HomeReply& home);
  HomeSteps(std::initializer_list<std::pair<HomeStep, Action>> steps);
};

}  // namespace Manager
