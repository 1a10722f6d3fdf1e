// Deletes the account's data on this device: when the player deletes the account, when another account takes its place,
// or when the server has forgotten it.
//
// This covers all settings and files, except those that user_data.cpp names as the device's, the records of the data
// store, and variables of the type OfAccount (util/storage/of_account.h). A feature that has more to undo registers it
// in its own file:
//   static const Util::OnUserDataWipe cancel(Util::UserData::Account, CancelScheduledNotifications);
#pragma once

namespace Util {

void DeleteUser();  // deletes the account's ids and data, but keeps the player's preferences such as volumes
// Deletes the account's data, but keeps ids and preferences: another account has taken its place.
void DeleteUserData();
void DeleteLocalUserData();  // deletes ids, data and preferences
// Discards the records that go with a cleared cache (UserData::Cache). ResourceManager::ClearCache deletes the
// downloaded files.
void CacheDelete();

// The file with the level at which the player last looked at each card.
std::string GetMyCardCheckLevelPath();

enum class UserData {
  Account,
  Cache,  // also discarded when the player clears the cache
};

// Runs `discard` when data of this kind is deleted, for as long as the object lives.
class OnUserDataWipe {
 public:
  OnUserDataWipe(UserData what, std::function<void()> discard);
  ~OnUserDataWipe();
  OnUserDataWipe(const OnUserDataWipe&) = delete;

  const UserData what;
  const std::function<void()> discard;
};

}  // namespace Util
