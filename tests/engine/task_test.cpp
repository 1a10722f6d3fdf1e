/*
 * Starts coroutines, steps the world by known lengths and compares the events they wrote with the
 * expected order. Work can be global, belong to a component as a task or a routine, belong to a
 * TaskScope or carry a cancel token, and the tests pin down what ends each kind. The coroutines
 * hold a reference to the list of events, so the list must outlive whatever still writes to it.
 */
#include "engine/task.h"

#include "engine/answer.h"
#include "engine/task_scope.h"
#include "tests/engine/world_test.h"

namespace {

using testing::ElementsAre;
using testing::HasSubstr;

struct Host : Component {};

// Lives in a coroutine's frame and so reports when that frame goes. "cleaned up" without "ended"
// before it means that the work was stopped at its wait.
struct Trace {
  explicit Trace(std::vector<std::string>& events) : events(events) {}
  ~Trace() { events.push_back("cleaned up"); }
  std::vector<std::string>& events;
};

Task<> Inner(double seconds, std::vector<std::string>& events) {
  Trace trace(events);
  events.push_back("begun");
  co_await Seconds(seconds);
  events.push_back("ended");
}

// Writes after Inner has been left, so "outer" follows "cleaned up".
Task<> Outer(std::vector<std::string>& events) {
  co_await Inner(0.2, events);
  events.push_back("outer");
}

class TaskTest : public WorldTest {
 protected:
  Host& host = Object::Create("Host").Add<Host>();
  std::vector<std::string> events;
};

TEST_F(TaskTest, RunsInsideTheStartUpToItsFirstWait) {
  StartGlobalTask(Outer(events));
  EXPECT_THAT(events, ElementsAre("begun"));
  Step(0.1);
  EXPECT_EQ(events.size(), 1);
  Step(0.1);
  EXPECT_THAT(events, ElementsAre("begun", "ended", "cleaned up", "outer"));
}

TEST_F(TaskTest, WaitsEndInTheFrameThatReachesThem) {
  // As a double this is slightly more than 0.3, yet three steps of 0.1 must be enough to end the
  // wait.
  const float tenths = 0.3f;
  StartGlobalTask(Inner(1, events));
  // After 29 of 30 steps the second is not over; the next must end it, however the thirtieths were
  // rounded.
  Step(1 / 30., 29);
  EXPECT_THAT(events, ElementsAre("begun"));
  Step(1 / 30.);
  EXPECT_EQ(events.size(), 3);
  StartGlobalTask(Inner(tenths, events));
  Step(0.1, 3);
  EXPECT_EQ(events.size(), 6);
}

// Who stops what: hiding ends routines for good, destroying ends all, and nothing after the wait happens.
TEST_F(TaskTest, EndsWithItsOwnerByTheRulesOfItsKind) {
  // The flag ends tells whether act stops the work or lets it run to its last line.
  struct Case {
    const char* name;
    bool routine;
    std::function<void(Host&)> act;
    bool ends;
  };
  // Shows the object again at once, so that a routine that had merely been held up would go on and
  // be noticed.
  const auto hide = [](Host& h) { h.object.SetActive(false), h.object.SetActive(true); };
  const auto destroy = [](Host& h) { Destroy(h.object); };
  const Case cases[] = {
      {"hidden routine", true, hide, true},
      {"hidden task", false, hide, false},
      {"routine of a component switched off", true, [](Host& h) { h.SetOn(false); }, false},
      {"destroyed routine", true, destroy, true},
      {"destroyed task", false, destroy, true},
      {"task of a destroyed component", false, [](Host& h) { Destroy(h); }, true},
      {"all stopped", false, [](Host& h) { h.StopAll(); }, true},
  };
  for (const Case& one : cases) {
    events.clear();
    Host& owner = Object::Create("Owner").Add<Host>();
    const Work work = one.routine ? owner.StartRoutine(Outer(events)) : owner.StartTask(Outer(events));
    one.act(owner);
    // 0.3 s is more than Outer needs, so nothing runs any more in either case and the events alone
    // tell stopped from finished.
    Step(0.1, 3);
    EXPECT_FALSE(work.IsRunning()) << one.name;
    if (one.ends)
      EXPECT_THAT(events, ElementsAre("begun", "cleaned up")) << one.name;
    else
      EXPECT_THAT(events, ElementsAre("begun", "ended", "cleaned up", "outer")) << one.name;
  }
}

// Starts work while it is being destroyed, when nothing would be left to end it. The pointer has
// to be set before that.
struct LateStarter : Component {
  void OnDestroy() override {
    StartTask(Outer(*events));
    StartRoutine(Outer(*events));
  }
  std::vector<std::string>* events;
};

TEST_F(TaskTest, AHostRefusesWhatCouldNotEndWithIt) {
  host.object.SetActive(false);
  EXPECT_FALSE(host.StartRoutine(Outer(events)).IsRunning());
  host.object.SetActive(true);
  auto& late = host.object.Add<LateStarter>();
  late.events = &events;
  Destroy(late);
  Step(0.1, 5);
  EXPECT_TRUE(events.empty());
  EXPECT_THAT(log, testing::SizeIs(2)) << "each refused start";
}

// Hides its object from within. The line after that still runs, and the routine ends at its wait.
Task<> HideItself(Host& host, std::vector<std::string>& events) {
  host.object.SetActive(false);
  events.push_back("still here");
  co_await NextFrame();
  events.push_back("never");
}

TEST_F(TaskTest, ARoutineThatHidesItsObjectRunsToItsNextWait) {
  host.StartRoutine(HideItself(host, events));
  Step(0.1, 3);
  EXPECT_THAT(events, ElementsAre("still here"));
}

Task<> StartAnother(std::vector<std::string>& events) {
  // Takes the events as a parameter and captures nothing: the lambda is a temporary and gone when
  // the coroutine resumes, while parameters live in the coroutine's frame.
  StartChild([](std::vector<std::string>& events) -> Task<> {
    co_await Seconds(1);
    events.push_back("never");
  }(events));
  co_await Seconds(1);
  events.push_back("never");
}

TEST_F(TaskTest, AChildInheritsOwnerAndCancellation) {
  host.StartTask(StartAnother(events));
  Destroy(host.object);
  CancelSource cancel;
  StartGlobalTask(StartAnother(events).With(cancel.Token()));
  Step(0.1);
  cancel.Cancel();
  // Two more seconds would carry parent and child past their waits of 1 s, so an empty list shows
  // that both were stopped, by the owner's end in one case and by the token in the other.
  Step(0.5, 4);
  EXPECT_TRUE(events.empty());
  EXPECT_TRUE(log.empty());
}

// Runs the callback inside a coroutine and then stays alive for 9 s, so that a test can end the
// work while it waits.
Task<> Call(std::function<void()> callback) {
  callback();
  co_await Seconds(9);
}

TEST_F(TaskTest, OtherWorkDoesNotEndWithTheRoutineThatHappensToStartIt) {
  TaskScope scope;
  // Both tasks are started from within the routine but belong to others, so hiding the host must
  // not touch them.
  host.StartRoutine(Call([&] {
    StartGlobalTask(Inner(0.1, events));
    scope.StartTask(Inner(0.1, events));
  }));
  host.object.SetActive(false);
  Step();
  EXPECT_EQ(std::ranges::count(events, "ended"), 2);
  // Outside of running work there is no parent whose owner a child could take over.
  EXPECT_THROW(StartChild(Outer(events)), std::logic_error);
}

struct StartsAsItEnds : Component {
  void OnDestroy() override {
    StartGlobalTask(Call([] {}));
  }
};

// Has no expectation of its own: the object is still there at the end of the test, and the world
// must get through its destruction with the new task.
TEST_F(TaskTest, WhatStartsAsTheWorldEndsEndsWithIt) {
  Object::Create("last").Add<StartsAsItEnds>();
  Step();
}

TEST_F(TaskTest, AScopeEndsItsTasksEvenWhenOneOfThemDestroysIt) {
  auto scope = std::make_unique<TaskScope>();
  const Work waiting = scope->StartTask(Outer(events));
  // The callback runs before StartTask returns, so the scope is destroyed inside its own call and
  // by a task it owns. Both pieces of work must still end in order.
  const Work destroying = scope->StartTask(Call([&] { scope.reset(); }));
  Step(5, 2);
  EXPECT_FALSE(waiting.IsRunning() || destroying.IsRunning());
  EXPECT_THAT(events, ElementsAre("begun", "cleaned up"));
}

Task<> AwaitSwitchedOn(Ref<Host> other, std::vector<std::string>& events) {
  co_await Until([other] { return other->IsOn(); });
  events.push_back("went on");
}

TEST_F(TaskTest, AConditionThatThrowsEndsItsTask) {
  AllowError("Host: used an empty Ref");
  const Work work = host.StartTask(AwaitSwitchedOn({}, events));
  // The second step would show a condition that is asked again after it threw, as a second entry
  // in the log.
  Step(0.1, 2);
  EXPECT_FALSE(work.IsRunning());
  EXPECT_TRUE(events.empty());
  EXPECT_EQ(log.size(), 1);
}

// With Quietly a cancelled wait returns false and the coroutine goes on. The token own covers the
// first wait alone; the one given to the whole task reaches the second.
Task<> CatchCancel(CancelToken own, std::vector<std::string>& events) {
  if (!co_await Inner(9, events).With(own).Quietly()) events.push_back("went on");
  if (!co_await Seconds(9).Quietly()) events.push_back("cancelled from above");
}

TEST_F(TaskTest, CancellingEndsTheWaitInsideTheCall) {
  CancelSource own, above;
  CancelSource linked{above.Token()};
  StartGlobalTask(CatchCancel(own.Token(), events).With(linked.Token()));
  // Takes effect within the call, without a step: Inner is cleaned up and the caller has already
  // moved on to its second wait.
  own.Cancel();
  EXPECT_THAT(events, ElementsAre("begun", "cleaned up", "went on"));
  above.Cancel();
  EXPECT_EQ(events.back(), "cancelled from above");
}

Task<> Fail() {
  // Puts the error into a later frame, away from the call that started the task.
  co_await NextFrame();
  Ref<Host>()->StopAll();
}

TEST_F(TaskTest, AnErrorIsLoggedWithItsObjectAndEndsOnlyThatWork) {
  AllowError("Host: used an empty Ref");
  host.StartTask(Fail());
  Step();
  EXPECT_THAT(log, ElementsAre(HasSubstr("Host: used an empty Ref to")));
}

// Holds its own copy of the answer in the coroutine's frame; copies share what is given.
Task<> Ask(Answer<int> answer, int& result) { result = co_await answer; }

TEST_F(TaskTest, AnAnswerReachesAllWhoWaitAndOutlivesThem) {
  Answer<int> answer;
  int first = 0, second = 0, late = 0;
  StartGlobalTask(Ask(answer, first));
  host.StartTask(Ask(answer, second));
  Destroy(host.object);
  Step();
  // The first value stands, so the 8 changes nothing, and whoever asks later gets the 7 at once.
  // The task of the destroyed host never writes its result.
  answer.Give(7);
  answer.Give(8);
  StartGlobalTask(Ask(answer, late));
  EXPECT_EQ(first, 7);
  EXPECT_EQ(second, 0);
  EXPECT_EQ(late, 7);
}

Task<> TaskSide(double length, std::vector<std::string>& events) {
  co_await Seconds(length);
  events.push_back(fmt::format("{}", length));
}

// Any returns the place of the first to finish, here 1 for 0.1 s, and the slower task is stopped:
// its "0.3" never appears. All begins at 0.1 s, so its tasks end at 0.2 and 0.3 s.
Task<> Sides(std::vector<std::string>& events) {
  std::vector<Task<>> tasks;
  for (double length : {0.3, 0.1}) tasks.push_back(TaskSide(length, events));
  const size_t first = co_await Any(std::move(tasks));
  events.push_back("first: " + std::to_string(first));
  // A vector that was moved from has no promised content, so it is emptied before it is filled
  // again.
  tasks.clear();
  for (double length : {0.1, 0.2}) tasks.push_back(TaskSide(length, events));
  co_await All(std::move(tasks));
  events.push_back("all");
}

TEST_F(TaskTest, RunsTasksSideBySide) {
  StartGlobalTask(Sides(events));
  Step(0.1, 2);
  EXPECT_THAT(events, ElementsAre("0.1", "first: 1", "0.1"));
  Step(0.1, 3);
  EXPECT_THAT(events, ElementsAre("0.1", "first: 1", "0.1", "0.2", "all"));
}

}  // namespace
