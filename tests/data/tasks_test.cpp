/*
 * Checks how a player's task list takes in replies from the server and what it then shows: waiting
 * rewards, their order, the badge and the queue of notices. Know sets the whole list and
 * CheckIraiProgress brings later changes to it; notices are kept from the first Know on. What a
 * task may show also depends on its row in irai_table, which the fixture fills.
 */
#include "data/player/player_main_info.h"
#include "data/tasks/irai_info.h"
#include "data/tasks/irai_table.h"
#include "tests/data/data_test.h"

using namespace Manager;
using testing::ElementsAre;
using testing::IsEmpty;

namespace {

class TasksTest : public DataTest {
 protected:
  TasksTest() {
    const auto task = [](const char* no, IraiTab tab, IraiType type, const char* parent = "") {
      // Cell 14 is the time of change and cell 15 the reward group that holds from then on. Cells
      // that aren't set stay empty.
      Z8MasterData::Row row(20);
      row[0] = "1", row[1] = no, row[2] = "1", row[5] = std::to_string(int(tab)), row[6] = std::to_string(int(type));
      row[9] = "5", row[14] = "2024/4/1 12:00:00", row[15] = "6", row[16] = parent;
      return row;
    };
    Fill(store.irai_table,
         {task("1", IraiTab::daily, IraiType::yakusai), task("2", IraiTab::daily, IraiType::DedoId),
          task("3", IraiTab::welcomeCP, IraiType::story), task("4", IraiTab::beginner, IraiType::login, "7"),
          task("5", IraiTab::voiceCP, IraiType::VoiceCampaignPlay)});
  }
  static std::string Task(int no, IraiStatus status, const char* more = "") {
    // Doubled braces stand for single ones in a format string. The extra text lands before the
    // closing brace, so it has to begin with a comma.
    return fmt::format(R"({{"task_id":1,"no":{},"status":{},"progress":2{}}})", no, int(status), more);
  }
  void Know(const std::vector<std::string>& tasks) {
    std::string list;
    for (const std::string& task : tasks) list += (list.empty() ? "" : ",") + task;
    store.irai_info->Initialize(Parse(fmt::format(R"({{"tasks":[{}],"unachieved_event_task_count":3}})", list)));
  }
  static std::string Numbers(const IraiInfo::Tasks& tasks) {
    std::string numbers;
    // Cuts the "1#" off ids like 1#4; it relies on the task_id of 1 that Task writes.
    for (const IraiInfo::Info& task : tasks) numbers += task.unique_id.substr(2);
    return numbers;
  }
  IraiInfo& tasks = *store.irai_info;
};

using enum IraiStatus;

TEST_F(TasksTest, ARewardWaitsForSomeTime) {
  EXPECT_FALSE(tasks.IsInitialized());
  // For collecting, end_time decides: task 1 still counts at the very second it ends, though its
  // achieved_end_time is long past, and task 4 is an hour late.
  Know({Task(1, complete, R"(,"achieved_end_time":"2024/3/1","end_time":"2024/4/1 12:00:00")"), Task(2, doing),
        Task(3, complete), Task(4, complete, R"(,"end_time":"2024/4/1 11:00:00")")});
  EXPECT_EQ(Numbers(tasks.GetCompleteTaskList()), "1");
  EXPECT_TRUE(tasks.HasCompeteBeginnerTask()) << "whatever its time";
  EXPECT_FALSE(tasks.HasCompleteChildTask(7));
  EXPECT_TRUE(tasks.HasUnachievedEventTask());
  EXPECT_EQ(store.irai_table->GetInfo("1#1").reward_group_id(), RewardGroupId(6)) << "from the time of change on";
}

TEST_F(TasksTest, AreSortedByWhatThePlayerCanDo) {
  Know({Task(1, received), Task(2, doing), Task(3, complete), Task(4, doing)});
  // The finished task 3 comes first. The flag moves the login task 4, still being done, from
  // behind the received task 1 to before it.
  EXPECT_EQ(Numbers(IraiInfo::SortIraiStatus(tasks.GetAllIrai(), false)), "3214");
  EXPECT_EQ(Numbers(IraiInfo::SortIraiStatus(tasks.GetAllIrai(), true)), "3241");
}

TEST_F(TasksTest, ABadgeTellsOfRewards) {
  const auto isLitWith = [&](const std::vector<std::string>& known) {
    Know(known);
    return tasks.is_new();
  };
  EXPECT_TRUE(isLitWith({Task(1, complete)}));
  tasks.SetCompletedIrai({"1#1", "9#9"});
  EXPECT_FALSE(tasks.is_new());
  tasks.CheckIraiProgress(Parse("[" + Task(2, complete) + "]"));
  EXPECT_TRUE(tasks.is_new()) << "any reply may tell of one";
  EXPECT_FALSE(isLitWith({Task(3, complete), Task(5, complete)})) << "campaigns have badges of their own";
  store.main_info->user_status = UserStatus::After1st;
  EXPECT_FALSE(isLitWith({Task(1, complete), Task(4, doing)})) << "beginners look after their own tasks";
}

TEST_F(TasksTest, NoticesComeOneAfterAnother) {
  const auto waiting = [&] {
    std::vector<std::string> ids;
    for (const auto& batch : tasks.notice_list.value())
      for (const NoticeIraiInfo& notice : batch) ids.push_back(notice.UniqueId);
    return ids;
  };
  tasks.CheckIraiProgress(Parse("[" + Task(1, doing) + "]"));
  EXPECT_FALSE(tasks.notice_list) << "before the home screen";
  Know({});
  tasks.CheckIraiProgress(
      Parse("[" + Task(1, doing) + "," + Task(4, doing) + "," + Task(5, complete) + "," + Task(2, complete) + "]"));
  tasks.CheckIraiProgress(Parse("[" + Task(3, complete) + "]"));
  // 1#4, a login in progress, and 1#5, a voice campaign, aren't announced, so 1#2 and 1#3 are what
  // waits behind 1#1.
  EXPECT_THAT(waiting(), ElementsAre("1#2", "1#3")) << "the first is being shown";
  tasks.ShowNextTaskNotice();
  EXPECT_THAT(waiting(), ElementsAre("1#3"));
  tasks.ShowNextTaskNotice();
  EXPECT_THAT(waiting(), IsEmpty());
  EXPECT_EQ(tasks.GetInfo("1#4").progress, 2) << "silent, but known";
}

TEST_F(TasksTest, ProgressThatWaitedOverANightCountsNoMore) {
  const auto until = [](const char* time) { return fmt::format(R"(,"achieved_end_time":"{}")", time); };
  Know({Task(1, doing, until("2999-01-02T04:00:00").c_str())});
  // This progress belongs to a period that ended before the one already known, so neither its
  // status nor a notice comes of it.
  tasks.CheckIraiProgress(Parse("[" + Task(1, complete, until("2001-01-01T04:00:00").c_str()) + "]"));
  EXPECT_EQ(tasks.GetInfo("1#1").status, doing);
  EXPECT_THAT(*tasks.notice_list, IsEmpty());
}

TEST_F(TasksTest, NobodyHearsOfRewardsInALockedTab) {
  store.main_info->user_status = UserStatus::After1st;
  // With this user status the unfinished beginner task 1#4 locks the daily tab that 1#1 is in.
  Know({Task(1, doing), Task(4, doing)});
  tasks.ShowNextTaskNotice();
  // No notice comes of it, but the status is recorded, which is why the badge lights up once 1#4
  // is collected.
  tasks.CheckIraiProgress(Parse("[" + Task(1, complete) + "]"));
  EXPECT_THAT(*tasks.notice_list, IsEmpty());
  tasks.CheckIraiProgress(Parse("[" + Task(4, complete) + "," + Task(3, complete) + "]"));
  EXPECT_EQ(tasks.notice_list->size(), 1) << "one of the two is being shown";
  tasks.SetCompletedIrai({"1#4"});
  EXPECT_TRUE(tasks.is_new()) << "with the beginners' last reward, the others can be taken";
}

}  // namespace
