// PresentInfo: the present box, in which rewards wait until the player opens them. The server deletes expired ones.
#pragma once

#include "core/date_time.h"
#include "data/items/rewards.h"

namespace Manager {
enum class PresentId : int32_t {};
}

namespace Manager::HomeData {

class PresentInfo {
 public:
  struct Info {
    PresentId id{};
    DateTime post_time;
    std::string title, body;
    bool received = false;
    RewardGroup rewardGroup;  // one reward, or none if the present is only a message
    DateTime end_day_count;   // the deadline for opening it
    DateTime received_time;
  };
  using Present = std::shared_ptr<const Info>;  // screens can keep the pointer, and see when the present is received

  PresentInfo() = default;
  explicit PresentInfo(const Json& presents);

  std::vector<Present> GetList() const { return {info_list.begin(), info_list.end()}; }  // newest first
  Present GetInfoById(PresentId id) const;  // returns an empty present if there is none with this id

  // Removes the presents with the deleted ids, then adds or replaces presents. Returns whether one was added. Either
  // list may be null; but without new presents, nothing is deleted either.
  bool UpdatePresent(const Json& data, const Json& delete_present);
  // Calls UpdatePresent with a reply's member of this name and its "deleted_present_ids". Either may be missing.
  bool UpdateFromReply(const Json& reply, std::string_view member = "item_max_presents");
  void UpdatePresentInfo(const std::vector<int>& ids);  // marks these presents as received
  void ClearInfo() { info_list.clear(); }               // empties the box, but leaves is_new as it is

  void UpdateIsNew();                    // sets is_new if any present is unopened
  bool is_new() const { return isNew; }  // whether Home marks the present box with a badge

  // Notes on this device that presents have expired, until the present box has told the player.
  static void SetPresentExpireFlag(const Json& user);

 private:
  std::vector<std::shared_ptr<Info>> info_list;
  bool isNew = false;
};

}  // namespace Manager::HomeData
