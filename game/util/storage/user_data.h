// Deletes the account's data on this device: when the player deletes the account, when another account takes its place,
// or when the server has forgotten it.
//
// Settings and files go unless user_data.cpp names them as the device's. So do the records of the data store. What else
// a feature keeps in memory joins them by its type (util/storage/of_account.h). A feature that has more to undo says so
// in its own file:
//   static const Util::OnUserDataWipe cancel(Util::UserData::Account, CancelScheduledNotifications);
#pragma once

namespace Util {

void DeleteUser();           // deletes the account, with all that belongs to it
void DeleteUserData();       // deletes the account's data but keeps the ids: another account has taken its place
void DeleteLocalUserData();  // deletes the account, and the player's preferences
void CacheDelete();          // deletes the files that the player may delete to make room

std::string GetMyCardCheckLevelPath();

enum class UserData {
  Account,
  Cache,  // it goes with a cache clearing, too
};

class OnUserDataWipe {
 public:
  OnUserDataWipe(UserData what, std::function<void()> discard);
  ~OnUserDataWipe();
  OnUserDataWipe(const OnUserDataWipe&) = delete;

  const UserData what;
  const std::function<void()> discard;
};

}  // namespace Util
