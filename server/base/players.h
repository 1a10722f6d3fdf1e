// Every player's state, in one SQLite file.
#pragma once

#include "server/base/player.h"

namespace SQLite {
class Database;
}

namespace Server {

// One request of one device, however often it is sent.
struct RequestId {
  std::string uid, did, key;
};

class Players {
 public:
  explicit Players(const std::string& file);  // throws std::runtime_error, also for a file of a newer build
  ~Players();

  // Runs `work`, then saves the players that it has used. If `work` throws, nothing changes. All functions below may
  // only be called inside `work`.
  void Transact(const std::function<void()>& work);

  Player* Find(const std::string& uid);  // the same object throughout a transaction
  Player& Add(const std::string& uid, const std::string& did);
  void Delete(const std::string& uid);
  std::vector<std::string> Uids();  // the oldest first

  enum class Sign { FriendId, WelcomeCode, PartOfName };  // a welcome code: of the veteran who published it
  std::vector<std::string> UidsWith(Sign sign, const std::string& text);  // searches what is saved
  void SaveNow();  // within the transaction, so that UidsWith finds its changes

  // A named value that all players share, such as the calendar's turn; empty until it is kept.
  std::string Kept(const std::string& name);
  void Keep(const std::string& name, const std::string& value);

  // The passwords under which another device may take the player over, kept as digests.
  enum class TransferBy { BackupId, MakerId };
  void SetPassword(const std::string& uid, const std::string& id, const std::string& password,
                   TransferBy by = TransferBy::BackupId);
  Player* FindByTransfer(const std::string& id, const std::string& password, TransferBy by = TransferBy::BackupId);
  std::string OwnerOfTransfer(const std::string& id, TransferBy by);  // the owner's user id; empty when there is none

  // The replies to a device's last few requests, kept for a month in case the device repeats them.
  void KeepReply(const RequestId& request, const Json& reply, DateTime now);
  std::optional<Json> FindReply(const RequestId& request);

 private:
  bool TakeStep();  // converts the file by one step towards today's layout; false: it is up to date
  void Save(const Player& player);

  std::unique_ptr<SQLite::Database> database_;
  std::map<std::string, Player> inUse_;
  std::map<std::string, std::string> asRead_;  // by uid: the states as saved, to write only those that have changed
};

}  // namespace Server
