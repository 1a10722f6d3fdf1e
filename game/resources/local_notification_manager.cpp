/*
 * Plans notifications on the device for the moments at which stamina is full or an activity ends.
 * Each Set function first cancels what it planned before, and plans anew only if the player wants
 * it and time is left, so it can be called again whenever the data changes. The table of kinds
 * links each type to the number by which the device plans and cancels it.
 */
#include "resources/local_notification_manager.h"

#include "data/caulis/event_caulis_event_info.h"
#include "data/data_manager.h"
#include "data/game_data.h"
#include "data/master/global_info.h"
#include "data/player/player_main_info.h"
#include "util/platform/device.h"
#include "util/storage/settings.h"
#include "util/storage/user_data.h"

using Manager::Store;
using enum LocalNotificationType;

namespace {

struct Kind {
  LocalNotificationType type;
  int id;
  const char* text;
};
// KindOf expects a row for every type. The ids must differ, or cancelling one kind would cancel
// another.
constexpr Kind kinds[] = {{TP, 1002, "TPが全回復しました！"},
                          {MP, 1001, "MPが全回復しました！"},
                          {EXPLORE_SLOT_1, 1003, "探索が完了しました！"},
                          {EXPLORE_SLOT_2, 1004, "探索が完了しました！"},
                          {EXPLORE_SLOT_3, 1005, "探索が完了しました！"},
                          {TRAINING_AUTO, 1006, "自主練が完了しました！"}};

const Kind& KindOf(LocalNotificationType type) { return *std::ranges::find(kinds, type, &Kind::type); }

void Cancel(LocalNotificationType type) { Device().CancelNotification(KindOf(type).id); }

// The device's clock may be wrong, so the notification is planned by the time that is left.
void Plan(LocalNotificationType type, TimeSpan left) {
  // What is already over needs no notification.
  if (left <= TimeSpan()) return;
  const Kind& kind = KindOf(type);
  Device().PlanNotification({kind.id, "お知らせ", kind.text}, DateTime::Now() + left);
}

// A player who has never chosen gets 1, so notifications are on by default.
bool IsWanted(std::string_view setting) { return Util::LoadInt(setting, 1) == 1; }

// nextRecovery is when the next single point arrives, minutesEach the time for each point after
// it.
struct Stamina {
  int value, maximum;
  DateTime nextRecovery;
  int minutesEach;
};

// Plans the notification for the time at which the last missing point has recovered.
void PlanRecovery(LocalNotificationType type, std::string_view setting, const Stamina& stamina) {
  // Comes before the checks, so that full stamina or a setting switched off also removes the older
  // notification.
  Cancel(type);
  // The next point has its own time, so only those after it are counted. With 7 of 10 points, 3
  // minutes to the next and 5 minutes each, afterNext is 2 and the notification comes in 3 + 2 * 5
  // = 13 minutes. At or above the maximum it is negative.
  const int afterNext = stamina.maximum - stamina.value - 1;
  if (afterNext < 0 || !IsWanted(setting)) return;
  const TimeSpan toNext = Store().GetTimeDifference(stamina.nextRecovery);
  Plan(type, toNext + TimeSpan::FromMinutes(stamina.minutesEach * afterNext));
}

}  // namespace

namespace LocalNotificationManager {

void SetTPMPNotification() {
  const Manager::PlayerMainInfo& player = *Store().main_info;
  const Manager::GlobalInfo& constants = *Store().global_info;
  PlanRecovery(TP, Util::PPKeys::TP_RECOVERY_NOTIFICATION,
               {player.tp, player.tp_max_val, player.tp_next_recover_time, constants.recovery_time_tp});
  // The maximum of MP is the same constant for all players, while that of TP belongs to the
  // player.
  PlanRecovery(MP, Util::PPKeys::MP_RECOVERY_NOTIFICATION,
               {player.mp, constants.Default_MP, player.mp_next_recover_time, constants.recovery_time_mp});
}

void SetExploreNotification() {
  constexpr LocalNotificationType slots[] = {EXPLORE_SLOT_1, EXPLORE_SLOT_2, EXPLORE_SLOT_3};
  // Cancels all three, because a slot that is no longer exploring may be absent from the list
  // below. Slot ids count from 1: slot 2 uses slots[1], and ids outside 1 to 3 are skipped.
  for (const LocalNotificationType slot : slots) Cancel(slot);
  if (!IsWanted(Util::PPKeys::OTHER_NOTIFICATION)) return;
  for (const auto& exploration : Store().EventCaulisEventInfo->caulis_explore_slot_finish_time)
    if (const int slot = exploration.slot_id; slot >= 1 && slot <= int(std::size(slots)))
      Plan(slots[slot - 1], Store().GetTimeDifference(exploration.finish_time));
}

void SetTrainingAutoNotification() {
  Cancel(TRAINING_AUTO);
  const TrainingAutoHomeInfo& training = Manager::GameData::trainingAutoHomeInfo;
  if (training.IsTrainingAutoDoing() && IsWanted(Util::PPKeys::TRAINING_AUTO_NOTIFICATION))
    Plan(TRAINING_AUTO, Store().GetTimeDifference(training.completeTime));
}

void CancelTPMPNotification() {
  Cancel(TP);
  Cancel(MP);
}

void CancelTrainingAutoNotification() { Cancel(TRAINING_AUTO); }

void CancelScheduledNotifications() {
  for (const Kind& kind : kinds) Cancel(kind.type);
}
// Registers the cancelling at program start, so that nothing planned for a wiped account still
// appears.
static const Util::OnUserDataWipe cancel(Util::UserData::Account, CancelScheduledNotifications);

}  // namespace LocalNotificationManager
