/*
 * Checks which notifications are planned for stamina, explorations and training, and for when. The
 * fixture takes the device's place and keeps a map from id to minutes, which planning fills and
 * cancelling empties. The map is not cleared between steps, so each comparison also shows that
 * outdated plans were cancelled.
 */
#include "resources/local_notification_manager.h"

#include "data/caulis/event_caulis_event_info.h"
#include "data/data_manager.h"
#include "data/game_data.h"
#include "data/master/global_info.h"
#include "data/player/player_main_info.h"
#include "tests/util/player_test.h"
#include "util/platform/device.h"
#include "util/storage/settings.h"

namespace {

using testing::ElementsAre;
using testing::Pair;
using namespace LocalNotificationManager;

// Registers itself as the device and must withdraw in its destructor, since the pointer would
// outlive it. The training info is static and is reset there for the same reason: the next test
// would inherit it.
class LocalNotificationTest : public PlayerTest, DeviceServices {
 protected:
  LocalNotificationTest() {
    UseDevice(this);
    store.SetServerTime(now);
    store.global_info.Edit().Default_MP = 10;
    store.global_info.Edit().recovery_time_tp = 5;
    store.global_info.Edit().recovery_time_mp = 60;
  }
  ~LocalNotificationTest() override {
    UseDevice(nullptr);
    Manager::GameData::trainingAutoHomeInfo = TrainingAutoHomeInfo();
  }

  void PlanNotification(Notification notification, DateTime time) override {
    // Plans arrive in the device's time and the cases are written in the server's. Measuring from
    // the device's now makes both the same count of minutes, and rounding absorbs the moments that
    // pass in between.
    minutes[notification.id] = int(std::lround((time - DateTime::Now()).TotalMinutes()));
  }
  void CancelNotification(int id) override { minutes.erase(id); }

  DateTime In(double minutes) const { return now + TimeSpan::FromMinutes(minutes); }

  const DateTime now{2021, 3, 1, 12};  // on the server; the device's clock is years ahead
  Manager::DataManager& store = Object::Create("Store").Add<Manager::DataManager>();
  std::map<int, int> minutes;  // until a notification comes, by its id
};

TEST_F(LocalNotificationTest, TellsWhenStaminaIsFull) {
  Manager::PlayerMainInfo& player = *store.main_info;
  player.tp_max_val = 100;
  const struct {
    int tp, mp;
    DateTime next;
    // The next point comes at the given time and each further one takes 5 minutes for TP or 60 for
    // MP: from 0 of 100 TP that is 2 + 5 * 99 = 497. A full or overfull value plans nothing, nor
    // does a missing next time.
    std::map<int, int> planned;
  } cases[] = {{0, 10, In(2), {{1002, 2 + 5 * 99}}},
               {99, 9, In(2), {{1002, 2}, {1001, 2}}},
               {0, 8, In(-1), {{1002, -1 + 5 * 99}, {1001, 59}}},  // the next point is on its way from the server
               {99, 0, DateTime::Min, {}},
               {120, 11, In(2), {}}};
  for (const auto& [tp, mp, next, planned] : cases) {
    player.tp = tp;
    player.mp = mp;
    player.tp_next_recover_time = player.mp_next_recover_time = next;
    SetTPMPNotification();
    EXPECT_EQ(minutes, planned) << tp << " " << mp;
  }
  player.tp = player.mp = 0;
  player.tp_next_recover_time = player.mp_next_recover_time = In(2);
  SetTPMPNotification();
  // Switching the setting off must also withdraw the TP notification that the call before has
  // planned.
  Util::SaveInt(Util::PPKeys::TP_RECOVERY_NOTIFICATION, 0);
  SetTPMPNotification();
  EXPECT_THAT(minutes, ElementsAre(Pair(1001, 2 + 60 * 9))) << "the player doesn't want to hear of the other";
}

TEST_F(LocalNotificationTest, TellsWhenExplorationsAndTrainingsHaveEnded) {
  store.EventCaulisEventInfo->caulis_explore_slot_finish_time = {{.slot_id = 3, .finish_time = In(30)},
                                                                 {.slot_id = 1, .finish_time = In(-5)},
                                                                 {.slot_id = 2, .finish_time = In(20)},
                                                                 {.slot_id = 4, .finish_time = In(9)}};
  SetExploreNotification();
  // The id follows the slot and not the place in the list: slot 2 has 1004 and slot 3 has 1005.
  // Slot 1 has already finished, and slot 4 gets no notification.
  EXPECT_THAT(minutes, ElementsAre(Pair(1004, 20), Pair(1005, 30)));

  using enum TrainingAutoHomeInfo::TrainingAutoState;
  Manager::GameData::trainingAutoHomeInfo = {Doing, In(45)};
  SetTrainingAutoNotification();
  EXPECT_EQ(minutes[1006], 45);
  // The time still lies ahead, so it is the state alone that withdraws the notification.
  Manager::GameData::trainingAutoHomeInfo = {Complete, In(45)};
  SetTrainingAutoNotification();
  EXPECT_FALSE(minutes.contains(1006));

  CancelScheduledNotifications();
  EXPECT_THAT(minutes, ElementsAre());
}

}  // namespace
