// What this device keeps of the player, and how it goes.
//
// The settings and files that user_data.cpp lists are deleted by name. A feature that stores anything else for a player
// must register its deletion, or it survives a transfer, an account deletion and a cache clearing. One line in its
// file:
//   static const Util::OnUserDataWipe forget(Util::UserData::StampRally, [] { ... });
#pragma once

namespace Util {

void DeleteUser();           // the account, with all that belongs to it
void DeleteUserData();       // what belongs to the account, but not the account
void DeleteLocalUserData();  // the account, and how the player likes the game
void CacheDelete();          // what the player may delete to make room

void UserDeleteAndTransfer();  // what is remembered of an account that has left this device
void DeleteCaulisTimeBoostSetting();

std::string GetMyCardCheckLevelPath();

// In the order in which it goes.
enum class UserData {
  // with DeleteUserData
  Tutorials,
  AprilFoolGames,
  ForgingParties,
  // with DeleteUser
  CardLevels,
  RoomRewards,
  ListFilters,
  MasterData,
  MagicalHouse,
  // with UserDeleteAndTransfer
  StampRally,
  AprilFool2024Status,
  AprilFool2024Save,
  VoiceCampaign,
  VoiceCampaignEffects,
  Notifications,
};

void Discard(UserData what);

class OnUserDataWipe {
 public:
  OnUserDataWipe(UserData what, std::function<void()> discard);
  ~OnUserDataWipe();
  OnUserDataWipe(const OnUserDataWipe&) = delete;

  const UserData what;
  const std::function<void()> discard;
};

}  // namespace Util
