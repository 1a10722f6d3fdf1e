/*
 * Keeps the two ids in memory in front of the local settings, while the version numbers go
 * straight through to them. The getters load an id on first use, and the setters change the copy
 * in memory before the stored one. A generated device id lasts only once it is passed to SetDid.
 */
#include "util/storage/identity.h"

#include "core/date_time.h"
#include "core/random.h"
#include "util/debug.h"
#include "util/storage/settings.h"

namespace Util {

// Outlives accounts: DeleteUser changes both.
static std::string uid, did;

// Empty means not loaded yet, so while nothing is stored, each call looks again.
static const std::string& Cached(std::string& id, std::string_view key) {
  if (id.empty()) id = LoadString(key);
  return id;
}

const std::string& Uid() { return Cached(uid, PPKeys::UID); }
const std::string& Did() { return Cached(did, PPKeys::DID); }

// An empty id clears only the copy in memory: the next Uid() loads whatever is still stored.
void SetUid(std::string new_UID) {
  uid = std::move(new_UID);
  if (!uid.empty()) SaveString(PPKeys::UID, uid);
}

void SetDid(std::string new_did) {
  did = std::move(new_did);
  SaveString(PPKeys::DID, did);
}

bool IsNewUser() { return LoadString(PPKeys::USER_CREATE).empty(); }

int FileVer() { return LoadInt(PPKeys::FILE_VER, 0); }
void SetFileVer(int version) { SaveInt(PPKeys::FILE_VER, version); }
int MasterDataVer() { return LoadInt(PPKeys::MASTER_DATA_VER, 0); }
void SetMasterDataVer(int version) { SaveInt(PPKeys::MASTER_DATA_VER, version); }

// ---- a new device id: the time with random digits in between, then a long random part

static std::string MixedNumber() {
  constexpr std::string_view characters = "0123456789abcdefghijklmnopqrstuvwxy";
  std::string mixed;
  // Seven digits, each after a random character, give 14 characters.
  for (const char digit : std::to_string(SecureInt(1'000'000, 9'999'999)))
    mixed += {characters[SecureInt(0, int(characters.size()))], digit};
  return mixed;
}

std::string DIDGenerate() {
  const DateTime now = DateTime::Now();
  const int milliseconds = int(now.Ticks() / (TimeSpan::ticksPerSecond / 1000) % 1000);
  Debug::Log("DID Generated");
  // The numbers aren't padded, so the length varies: day 5 adds one character, day 15 two.
  return fmt::format("{}{}{}{}{}{}{}{}{}{}{}{}", now.Day(), SecureInt(0, 10), now.Second(), now.Year(),
                     SecureInt(0, 10), now.Hour(), now.Month(), SecureInt(10, 100), now.Minute(), milliseconds,
                     MixedNumber(), MixedNumber());
}

}  // namespace Util
