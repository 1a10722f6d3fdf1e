// IraiInfo: how far the player is with each task, and the notices that announce progress.
#pragma once

#include <deque>

#include "core/date_time.h"
#include "core/ordered_map.h"

class Json;

namespace Manager {

enum class IraiTab : int32_t;
struct RewardInfo;

enum class IraiStatus : int32_t { doing, complete, received };  // complete: its reward waits

struct NoticeIraiInfo {
  std::string UniqueId;
  int Progress = 0;
  IraiStatus Status{};
};

class IraiInfo {
 public:
  struct Info {
    Info() = default;
    Info(std::string unique_id, IraiStatus status, int progress, DateTime achieved_end_time, DateTime end_time);

    std::string unique_id;
    IraiStatus status{};
    int progress = 0;
    DateTime day_count;  // until when this counts; Min: for ever
  };
  using Tasks = std::vector<Info>;

  // ---- what the server says
  bool IsInitialized() const { return notice_list.has_value(); }
  void Initialize(const Json& user);
  void ParseAndAddInfo(const Json& entry);
  void SetCompletedIrai(const std::vector<std::string>& opened_task_ids);

  // ---- looking
  Tasks GetAllIrai() const;
  Tasks GetTabIrai(IraiTab tab) const;
  const Info& GetInfo(std::string_view unique_id) const { return dict.Get(unique_id); }
  Tasks GetCompleteTaskList() const;
  Tasks GetCompleteBegginerTaskList() const;
  bool HasCompleteTask() const { return !GetCompleteTaskList().empty(); }
  bool HasCompeteBeginnerTask() const;  // at whatever time
  int CompleteTaskNum(bool isNewUser) const;
  bool HasCompleteTaskByParentId(std::string_view unique_id, int parent_id) const;  // beside this one
  Tasks GetChildTaskInfoList(int parent_id) const;
  bool HasCompleteChildTask(int parent_id) const;
  static Tasks SortIraiStatus(Tasks iraiList, bool showChild);
  bool IsBeginner() const;           // a beginner's task is still to do
  bool HasOnlyBeginnersTab() const;  // a newcomer's other tabs are locked until then
  bool HasUnachievedEventTask() const { return unachieved_event_task_count > 2; }

  // ---- rewards
  using GetCallback = std::function<void(std::vector<RewardInfo>, bool hasOverflow)>;
  void CompleteIrai(std::string_view unique_id, GetCallback callback) const;  // an empty id: of all tasks

  // ---- the badge for unclaimed rewards
  void UpdateIsNew();
  bool is_new() const { return isNew; }

  // ---- notices: those of one reply make a batch
  void CheckIraiProgress(const Json& task_data);
  bool CheckShowIraiInfo(std::string_view unique_id) const;
  void ShowNextTaskNotice();
  void ResetShowingTaskNotice() { showing_task_notice = false; }
  std::optional<std::deque<std::deque<NoticeIraiInfo>>> notice_list;  // there from the first home screen on

 private:
  Tasks Where(const std::function<bool(const Info&, IraiTab)>& isWanted) const;

  OrderedMap<std::string, Info> dict;
  bool showing_task_notice = false;
  bool isNew = false;
  int unachieved_event_task_count = 0;
};

}  // namespace Manager
