// IraiInfo: the player's progress with each task, and the notices that announce progress.
#pragma once

#include <deque>

#include "core/date_time.h"
#include "core/ordered_map.h"

class Json;

namespace Manager {

enum class IraiTab : int32_t;
struct RewardInfo;

enum class IraiStatus : int32_t { doing, complete, received };  // complete: the reward can be taken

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
    DateTime day_count;  // until when the status counts; DateTime::Min: without end
  };
  using Tasks = std::vector<Info>;

  // ---- what the server says
  bool IsInitialized() const { return notice_list.has_value(); }
  void Initialize(const Json& user);
  void ParseAndAddInfo(const Json& entry);
  void SetCompletedIrai(const std::vector<std::string>& opened_task_ids);  // marks these tasks' rewards as received

  // ---- looking
  Tasks GetAllIrai() const;
  Tasks GetTabIrai(IraiTab tab) const;
  const Info& GetInfo(std::string_view unique_id) const { return dict.Get(unique_id); }
  Tasks GetCompleteTaskList() const;
  Tasks GetCompleteBegginerTaskList() const;
  bool HasCompleteTask() const { return !GetCompleteTaskList().empty(); }
  bool HasCompeteBeginnerTask() const;        // whether a beginner's task is complete, even if its time is over
  int CompleteTaskNum(bool isNewUser) const;  // isNewUser: counts only the beginners' tasks
  // Whether another task of the same parent is complete.
  bool HasCompleteTaskByParentId(std::string_view unique_id, int parent_id) const;
  Tasks GetChildTaskInfoList(int parent_id) const;
  bool HasCompleteChildTask(int parent_id) const;
  // Puts complete tasks first. showChild: the list holds the parts of a task, of which those in progress come next.
  static Tasks SortIraiStatus(Tasks iraiList, bool showChild);
  bool IsBeginner() const;           // whether a beginner's task is still unfinished
  bool HasOnlyBeginnersTab() const;  // whether only the beginners' tab is open, which is so until those tasks are done
  // Whether more than two of the event's tasks are unfinished. Home's partner then mentions them.
  bool HasUnachievedEventTask() const { return unachieved_event_task_count > 2; }

  // ---- rewards
  using GetCallback = std::function<void(std::vector<RewardInfo>, bool hasOverflow)>;
  // Takes the reward of a task, or of all tasks if the id is empty.
  void CompleteIrai(std::string_view unique_id, GetCallback callback) const;

  // ---- the badge for unclaimed rewards
  void UpdateIsNew();
  bool is_new() const { return isNew; }

  // ---- notices: those of one reply make a batch
  void CheckIraiProgress(const Json& task_data);  // stores the tasks of a reply, and queues notices of their progress
  // Returns whether the task's progress gets a notice. Some types of tasks only get one when complete, or none at all.
  bool CheckShowIraiInfo(std::string_view unique_id) const;
  void ShowNextTaskNotice();
  void ResetShowingTaskNotice() { showing_task_notice = false; }
  // The notices to show, in a batch for each reply. Empty until the first home reply.
  std::optional<std::deque<std::deque<NoticeIraiInfo>>> notice_list;

 private:
  Tasks Where(const std::function<bool(const Info&, IraiTab)>& isWanted) const;

  OrderedMap<std::string, Info> dict;
  bool showing_task_notice = false;
  bool isNew = false;
  int unachieved_event_task_count = 0;
};

}  // namespace Manager
