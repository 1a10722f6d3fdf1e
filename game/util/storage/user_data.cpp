/*
 * Deletes by exclusion: a setting or a listed file goes unless a table here names it. The
 * deletions build on each other: DeleteLocalUserData removes the preferences and calls DeleteUser,
 * which removes the ids and calls DeleteUserData. That one clears the rest, lets the registered
 * features discard theirs and saves the settings last. CacheDelete only runs the features
 * registered for the cache.
 */
#include "util/storage/user_data.h"

#include "core/contains.h"
#include "core/files.h"
#include "util/debug.h"
#include "util/storage/files.h"
#include "util/storage/identity.h"
#include "util/storage/settings.h"

namespace Util {

using namespace PPKeys;

constexpr std::string_view accountIds[] = {USER_CREATE, UID, DID};

// The player's preferences, which survive a change of account.
constexpr std::string_view preferences[] = {VOLUME_BGM,
                                            VOLUME_SE,
                                            VOLUME_VOICE,
                                            STORY_TEXT_SPEED,
                                            STORY_TEXT_BG_CLEAR,
                                            STORY_AUTO_SELECT,
                                            VOLUME_BGM_STORY,
                                            VOLUME_SE_STORY,
                                            VOLUME_VOICE_STORY,
                                            STORY_TEXT_SPEED_STORY,
                                            STORY_TEXT_BG_CLEAR_STORY,
                                            StoryVoiceData,
                                            MP_RECOVERY_NOTIFICATION,
                                            TP_RECOVERY_NOTIFICATION,
                                            EVENT_NOTIFICATION,
                                            CAMPAIGN_NOTIFICATION,
                                            OTHER_NOTIFICATION,
                                            TRAINING_AUTO_NOTIFICATION,
                                            ENERGY_SAVE_MODE,
                                            RECOMMEND_SPOT,
                                            HOME_EFFECT,
                                            WuzardMap_CharaViewIcon};

// Settings and files of the device, which belong to no account.
constexpr std::string_view deviceSettings[] = {FILE_VER,        MASTER_DATA_VER,      IsLocal,
                                               DEBUG_UI_HIDE,   DEBUG_CURRENT_SERVER, DEBUG_SERVER_SELECT_SKIP,
                                               "DevLastSetTime"};  // the developers' clock
// Compared with the whole names that Files::List returns. A new file in this folder goes with the
// account unless it is added here.
constexpr std::string_view deviceFiles[] = {"settings.json", "credentials.json", "installation_id", "device.log",
                                            "crash.log"};

// ---- what features discard

static std::vector<const OnUserDataWipe*>& Features() {
  // Created on first use, so that static objects in other source files can register during
  // start-up, in whatever order those files are initialized. It is also complete before the first
  // of them is, and so outlives them at exit.
  static std::vector<const OnUserDataWipe*> features;
  return features;
}

OnUserDataWipe::OnUserDataWipe(UserData what, std::function<void()> discard) : what(what), discard(std::move(discard)) {
  Features().push_back(this);
}
// Discard follows these pointers, so none may stay behind after its object is gone.
OnUserDataWipe::~OnUserDataWipe() { std::erase(Features(), this); }

static void Discard(UserData from) {
  // A discard function must not create or destroy an OnUserDataWipe, as that would change the list
  // during this loop.
  for (const OnUserDataWipe* feature : Features()) {
    // Relies on the order of the enumeration: Account runs the features of both kinds, Cache skips
    // those of Account.
    if (feature->what < from) continue;
    try {
      feature->discard();
    } catch (const std::exception& error) {  // the other features' data must still be deleted
      Debug::LogException(error);
    }
  }
}

// ---- the deletions

std::string GetMyCardCheckLevelPath() { return DataPath() + "/card_lv.sh"; }

static void DeleteAll(std::span<const std::string_view> keys) {
  for (const std::string_view key : keys) Delete(key);
}

void DeleteUserData() {
  DeleteSettingsWhere([](std::string_view key) {
    return !Contains(accountIds, key) && !Contains(preferences, key) && !Contains(deviceSettings, key);
  });
  for (const std::string& name : Files::List(DataPath())) {
    if (Contains(deviceFiles, name)) continue;
    // A file that can't be deleted is logged, and the others still go.
    if (const auto deleted = Files::Delete(DataPath() + "/" + name); !deleted) Debug::LogError(deleted.error());
  }
  // Runs before Save, so that what the features change in the settings is written too.
  Discard(UserData::Account);
  Save();
}

void DeleteUser() {
  // DeleteUserData passes over these keys, so they have to go here.
  DeleteAll(accountIds);
  SetDid("");
  SetUid("");
  DeleteUserData();
}

void DeleteLocalUserData() {
  // Done first, because the Save at the end of DeleteUser then covers this too.
  DeleteAll(preferences);
  DeleteUser();
}

void CacheDelete() { Discard(UserData::Cache); }

}  // namespace Util
