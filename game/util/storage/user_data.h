// What this device keeps of the account, and how it goes: when the player deletes it, when another account takes its
// place, or when the server has forgotten it.
//
// Settings and files go unless user_data.cpp names them as the device's. So do the records of the data store. What else
// a feature keeps in memory joins them by its type (util/storage/of_account.h). A feature that has more to undo says so
// in its own file:
//   static const Util::OnUserDataWipe cancel(Util::UserData::Account, CancelScheduledNotifications);
#pragma once

namespace Util {

void DeleteUser();           // the account, with all that belongs to it
void DeleteUserData();       // what belongs to the account, but not the account: another has taken its place
void DeleteLocalUserData();  // the account, and how the player likes the game
void CacheDelete();          // what the player may delete to make room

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
