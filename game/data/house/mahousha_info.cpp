/*
 * Copies the progress in the house from replies into plain fields. The constructor fills missing
 * values with fixed defaults, while the update methods fall back on the current value, so that a
 * partial reply can be applied at any time.
 */
#include "data/house/mahousha_info.h"

#include "core/json.h"
#include "data/reply.h"

namespace Manager {

ItemMarkInfo::ItemMarkInfo(const Json& data)
    : no(data.Int("no")),
      understanding_degree_reset(data.Bool("understanding_reset_flag")),
      item_id(ItemID(data.Int("item_id", int(ItemID::none)))),
      item_count(data.Int("item_count", 0)) {}

MahoushaInfo::MahoushaInfo(const Json& reply)
    : item_next_reset_time(Reply::DateOf(reply, "item_next_reset_time", DateTime::Min)),
      understanding_reset_count(reply.Int("understanding_reset_count", 0)),
      tutorial_status(MagicalHouseTutorial(reply.Int("tutorial_status", -1))),
      indoor_training_tutorial_status(IndoorTrainingTutorialStatus(reply.Int("practice_ground_tutorial_status", -1))),
      cooking_tutorial_status(reply.Int("cooking_tutorial_status", 0)),
      cooking_status(reply.Int("cooking_status", 0)) {
  UpdateItemMarks(reply);
}

void MahoushaInfo::UpdateUnderstandingResetCount(const Json& reply) {
  understanding_reset_count = reply.Int("understanding_reset_count", understanding_reset_count);
}

void MahoushaInfo::UpdateItemMarks(const Json& reply) {
  // Only a missing member keeps the old marks. A list that is present replaces them all, even if
  // it is empty.
  if (!reply.Has("item_marks")) return;
  item_mark_info_list = Reply::ToList(reply["item_marks"].Items(), [](const Json& mark) { return ItemMarkInfo(mark); });
}

void MahoushaInfo::UpdateTutorialStatus(const Json& reply) {
  // The status may come under either name. If both are there, "tutorial_status" wins.
  const int status = reply.Int("mahosha_tutorial_status", int(tutorial_status));
  tutorial_status = MagicalHouseTutorial(reply.Int("tutorial_status", status));
}

void MahoushaInfo::UpdateIndoorTrainingTutorialStatus(const Json& reply) {
  // This is the same member name that UpdateTutorialStatus reads, so the caller must pick the
  // method that fits the reply.
  const int status = reply.Int("tutorial_status", int(indoor_training_tutorial_status));
  indoor_training_tutorial_status = IndoorTrainingTutorialStatus(status);
}

}  // namespace Manager
