/*
 * Picks the anniversary's show by year and day, plays it on the given canvas and then hands
 * control on. CheckLoginBonus tells the caller whether a show is due; LoginDirectionStart creates
 * the template and runs Present as a task of its root component. A missing template and a failed
 * load also lead to LoginDirectionEnd, so the player gets past the title without a show.
 */
#include "events/anniversary/anniversary_login_bonus_manager.h"

#include "core/log.h"
#include "data/data_manager.h"
#include "data/events/anniversary_login_bonus_info.h"
#include "data/master/master_data_file.h"
#include "data/player/tutorial_util.h"
#include "engine/templates/templates.h"
#include "net/seen_replies.h"
#include "resources/audio_manager.h"
#include "util/names.h"
#include "util/servers/environment.h"
#include "util/storage/settings.h"

using namespace Manager;

// ---- choosing the show

static std::string_view TemplateFor(const AnniversaryLoginBonusInfo& info) {
  // Year 6 gives "Anniv_06_OP_Final" on the final day and "Anniv_06_OP_DayMinus" before it. Year 5
  // has one template for both. A year that isn't listed gives an empty name, which
  // LoginDirectionStart checks for.
  static constexpr struct {
    int year;
    std::string_view day, finalDay;
  } templates[] = {{5, "Anniv5thLoginBonus", "Anniv5thLoginBonus"},
                   {6, "Anniv_06_OP_DayMinus", "Anniv_06_OP_Final"},
                   {7, "Anniv_07_OP_DayMinus", "Anniv_07_OP_Final"}};
  for (const auto& [year, day, finalDay] : templates)
    if (year == info.year) return info.IsFinalDay() ? finalDay : day;
  return {};
}

bool AnniversaryLoginBonusManager::IsDebugSkip() {
  return Util::IsDebug() && Util::LoadInt(Util::PPKeys::DEBUG_SKIP_ANNIV_LOGBO, 0) == 1;
}

bool AnniversaryLoginBonusManager::CheckLoginBonus() {
  const auto& info = Store().anniv_logbo_info;
  // This has to come before the check below, whose answer it changes.
  if (info && IsDebugSkip()) info->SetHasBonus();
  return info && info->IsAnniversaryLogbo() && TutorialUtil::TutorialEnd();
}

// ---- playing it

// Plays the music at full volume during a show. The player's own setting returns however the show ends.
struct FullMusicLevel {
  FullMusicLevel() { Set(1, Util::DefaultValueSoundSetting[2]); }
  ~FullMusicLevel() { Set(AudioManager::GetVolume_BGM(VolumeType::General), Util::DefaultValueSoundSetting[0]); }
  FullMusicLevel(const FullMusicLevel&) = delete;
  static void Set(float volume, int knee) {
    if (const auto& audio = AudioManager::Instance()) audio->SetBGMVolumeCustom(volume, knee);
  }
};

static void LoginDirectionEnd(const Callback<>& onEnded) {
  Store().anniv_logbo_info->SetHasBonus();  // otherwise, the next step after the title would start the show again
  for (const char* notice : {"general_anniv_logbo", "fifth_anniv_logbo"}) SeenReplies::NoteNotice(notice);
  // A callback replaces the step to the next scene; the two never both happen.
  if (onEnded) return onEnded();
  TutorialUtil::LoadNextTutorial();
}

void AnniversaryLoginBonusManager::LoginDirectionStart(Object& rootCanvas, Callback<> endCallback) {
  const std::string_view name = TemplateFor(*Store().anniv_logbo_info);
  if (name.empty()) {
    Log::Warning("AnniversaryLoginBonusManager::LoginDirectionStart 存在しない");
    return LoginDirectionEnd(endCallback);
  }
  auto& show = *Instantiate(TemplateNamed(name), &rootCanvas).Get<AnniversaryLoginBonusBase>();
  show.Initialize();
  show.StartTask(show.Present(std::move(endCallback)));
}

// The callback is taken by value because the task goes on after LoginDirectionStart has returned.
Task<> AnniversaryLoginBonusBase::Present(Callback<> onEnded) {
  try {
    DeleteMasterDataFile();
    co_await Store().LoadMasterDataAsync();
    if (!Store().end_loadMasterData) throw std::runtime_error("there is no master data");
    Store().anniv_logbo_info->SetHasBonus();
    // Lives until the try block is left, by its end or by an exception, so the player's volume is
    // back before LoginDirectionEnd runs.
    const FullMusicLevel loud;
    co_await LoadResource();
  } catch (const std::exception& error) {
    Log::Warning("The anniversary's show ends early: {}", error.what());
  }
  LoginDirectionEnd(onEnded);
}
