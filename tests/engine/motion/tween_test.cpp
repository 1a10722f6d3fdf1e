/*
 * Starts tweens on one object, lets frames pass and checks where it stands, which callbacks came
 * and what was logged. A tween call gives back a handle; the tween reads its start and moves in
 * the tween step of a frame, so the tests call Step before they look, except where Complete or a
 * cancelled token acts at once. The later tests wait for tweens in coroutines. Loops over cases
 * set the object and the events back where they count.
 */
#include "engine/motion/tween.h"

#include "engine/draw/image.h"
#include "engine/draw/material.h"
#include "tests/engine/world_test.h"

namespace {

using testing::ElementsAre;
using testing::ElementsAreArray;
using testing::FloatNear;
using testing::HasSubstr;
using testing::IsEmpty;
using testing::Pointwise;

class TweenTest : public WorldTest {
 protected:
  struct Host : Component {};

  float Y() const { return object->LocalPosition().y; }
  std::function<void()> Note(std::string event) {
    return [this, event] { events.push_back(event); };
  }
  std::vector<float> Course(int frames) {
    std::vector<float> heights;
    for (int i = 0; i < frames; ++i) {
      Step();
      heights.push_back(Y());
    }
    return heights;
  }

  Ref<Object> object = Object::Create("Star");
  Ref<Host> host = Object::Create("Host").Add<Host>();
  std::vector<std::string> events;
};

// From 0 to 12 in 0.3 s, evenly, unless told otherwise; a frame lasts 0.1 s.
TEST_F(TweenTest, MovesAsTold) {
  struct Case {
    const char* name;
    std::function<void(const Tween&)> change;
    std::vector<float> heights;
  };
  const Curve shake{{0, 0}, {1. / 3, 1}, {2. / 3, -1}, {1, 0}};
  // At 0.3 s a repeated tween already shows the start of its next round, 0, while one that turns
  // back shows 12. Incremental rounds build on where the ease ends: at 12 for Linear, but at 0 for
  // the shake, so its second round swings to 12 again. The default ease gives 1 - (2/3)^2 = 5/9 of
  // 12 after one frame.
  const Case cases[] = {
      {"plain", [](const Tween&) {}, {4, 8, 12, 12}},
      {"eased", [](const Tween& t) { t.SetEase(Ease::InQuad); }, {12.f / 9, 48.f / 9, 12, 12}},
      {"default ease", [](const Tween& t) { t.SetEase(Ease::Default); }, {60.f / 9, 96.f / 9, 12}},
      {"curve", [&](const Tween& t) { t.SetEase(shake); }, {12, -12, 0, 0}},
      {"delayed", [](const Tween& t) { t.SetDelay(0.2); }, {0, 0, 4, 8, 12}},
      {"twice", [](const Tween& t) { t.SetLoops(2); }, {4, 8, 0, 4, 8, 12, 12}},
      {"there and back", [](const Tween& t) { t.SetLoops(2, Loop::BackAndForth); }, {4, 8, 12, 8, 4, 0, 0}},
      {"endless", [](const Tween& t) { t.SetLoops(-1, Loop::BackAndForth); }, {4, 8, 12, 8, 4, 0, 4, 8}},
      {"incremental", [](const Tween& t) { t.SetLoops(2, Loop::Incremental); }, {4, 8, 12, 16, 20, 24, 24}},
      {"incremental shake", [&](const Tween& t) { t.SetEase(shake).SetLoops(2, Loop::Incremental); }, {12, -12, 0, 12}},
      {"paused", [](const Tween& t) { t.Pause(); }, {0, 0, 0}},
  };
  for (const Case& c : cases) {
    SCOPED_TRACE(c.name);
    object->SetLocalPosition({});
    const Tween tween = MoveYTo(*object, 12, 0.3).SetEase(Ease::Linear);
    c.change(tween);
    EXPECT_THAT(Course(int(c.heights.size())), Pointwise(FloatNear(1e-4), c.heights));
    // The endless and the paused tween would otherwise last into the next case.
    tween.Kill();
  }
}

// A tween that is made in a frame starts in that frame's tween step, and time passes for it from the next one on.
TEST_F(TweenTest, StartsInTheTweenStepWithoutTime) {
  struct Mover : Component {
    std::function<void()> run;
    void OnUpdate() override {
      // Empties run before the call, so that later frames don't start the tweens anew.
      if (run) std::exchange(run, nullptr)();
    }
  };
  auto& mover = Object::Create("Mover").Add<Mover>();
  mover.run = [&] {
    MoveYTo(*object, 10, 0.1).SetEase(Ease::Linear);
    MoveXTo(*object, 7, 0);
    EXPECT_EQ(object->LocalPosition().x, 0);
    object->SetLocalPosition({0, 5, 0});  // later than the call, earlier than the step
  };
  Step();
  // The move without length ends in the step of the frame that made it. The other has read its
  // start, 5, in that step but has not moved; half of its 0.1 s then leads to 7.5.
  EXPECT_EQ(object->LocalPosition(), Vec3(7, 5, 0));
  Step(0.05);
  EXPECT_FLOAT_EQ(Y(), 7.5);
}

// Frames of a thirtieth and lengths in floats reach the end in the frame that one expects.
TEST_F(TweenTest, EndsOnTime) {
  const float second = 1, tenths = 0.7f;
  MoveYTo(*object, 1, second).OnComplete(Note("second"));
  // Thirty rounded thirtieths may add up to just under 1, and 0.7f is not quite 0.7. Such a rest
  // must not push the end into a further frame.
  Step(1 / 30., 29);
  EXPECT_THAT(events, IsEmpty());
  Step(1 / 30.);
  EXPECT_THAT(events, ElementsAre("second"));
  MoveYTo(*object, 2, tenths).OnComplete(Note("tenths"));
  Step(0.1, 7);
  EXPECT_EQ(events.size(), 2);
}

// The later tween's end may put right what the earlier one has moved.
TEST_F(TweenTest, RunsInTheOrderOfCreation) {
  ScaleTo(*object, 0.3, 0.1);
  MoveYTo(*object, 1, 0.1).OnComplete([&] { object->SetLocalScale(1); });
  Step(0.1, 2);
  // Both end in the same frame. In the reverse order the scale would be left at 0.3.
  EXPECT_EQ(object->LocalScale(), Vec3(1, 1, 1));
}

TEST_F(TweenTest, FollowsTheGameTimeUnlessUnscaled) {
  Time::SetScale(0.5);
  MoveYTo(*object, 10, 1).SetEase(Ease::Linear);
  MoveXTo(*object, 10, 1).SetEase(Ease::Linear).SetUnscaled();
  // Step counts unscaled time: 0.4 s are 0.2 s of game time, so y is at 2 and x at 4.
  Step(0.4);
  EXPECT_EQ(object->LocalPosition(), Vec3(4, 2, 0));
  Time::SetScale(0);
  Step(0.4);
  EXPECT_EQ(object->LocalPosition(), Vec3(8, 2, 0));
}

// What becomes of a tween to 10 after half its time, and of its callback.
TEST_F(TweenTest, EndsByTheRuleOfWhatEndsIt) {
  struct Case {
    const char* name;
    std::function<void(const Tween&)> end;
    float height;
    bool completes;
  };
  // The tween is at 5 when end runs. Complete goes to where the last round would end: 0 after two
  // rounds there and back, but 10 for an endless one. After Kill it does nothing, and hiding the
  // target stops nothing.
  const Case cases[] = {
      {"nothing", [](const Tween&) {}, 10, true},
      {"hidden", [&](const Tween&) { object->SetActive(false); }, 10, true},
      {"killed", [](const Tween& t) { t.Kill(), t.Complete(); }, 5, false},
      {"completed", [](const Tween& t) { t.Complete(), t.Complete(), t.Kill(); }, 10, true},
      {"endless completed", [](const Tween& t) { t.SetLoops(-1, Loop::BackAndForth).Complete(); }, 10, true},
      {"back and forth completed", [](const Tween& t) { t.SetLoops(2, Loop::BackAndForth).Complete(); }, 0, true},
      {"killed by target", [&](const Tween&) { KillTweensOf(*object); }, 5, false},
      {"killed by another target", [&](const Tween&) { KillTweensOf(*host); }, 10, true},
      {"completed by target", [&](const Tween&) { CompleteTweensOf(*object); }, 10, true},
  };
  for (const Case& c : cases) {
    SCOPED_TRACE(c.name);
    events.clear();
    object->SetLocalPosition({});
    const Tween tween = MoveYTo(*object, 10, 0.2).SetEase(Ease::Linear).OnComplete(Note("done"));
    Step();
    EXPECT_TRUE(tween.IsPlaying());
    c.end(tween);
    Step(0.1, 2);
    EXPECT_FLOAT_EQ(Y(), c.height);
    // The bool counts as 1 or 0, so a second Complete must not bring a second call.
    EXPECT_EQ(events.size(), c.completes);
    EXPECT_FALSE(tween.IsPlaying());
    // Undoes the hidden case for those that follow.
    object->SetActive(true);
  }
}

TEST_F(TweenTest, EndsSilentlyWithWhatItBelongsTo) {
  auto& other = Object::Create("Other").Add<Host>();
  MoveYTo(*object, 1, 0.3).OnComplete(Note("target"));
  MoveYTo(other.object, 1, 0.3).EndWith(*host).OnComplete(Note("owner"));
  Sequence(*host).Wait(0.3).Call(Note("sequence"));
  // This sequence belongs to other, which lives on. Its part ends with the object, without a call,
  // but the call after it still comes.
  Sequence(other).Append(MoveYTo(*object, 1, 0.3).OnComplete(Note("part"))).Call(Note("rest"));
  Destroy(*object);
  Destroy(host->object);
  Step(0.1, 4);
  EXPECT_THAT(events, ElementsAre("rest"));
  EXPECT_THAT(log, IsEmpty());
}

TEST_F(TweenTest, LogsWhatFailsAndGoesOn) {
  AllowError("Star: broken");
  const auto fail = [] { throw std::runtime_error("broken"); };
  MoveYTo(*object, 1, 0.2).OnUpdate(fail).OnComplete(Note("done"));
  Step(0.1, 2);
  EXPECT_THAT(log, ElementsAre("Star: broken", "Star: broken"));
  EXPECT_THAT(events, ElementsAre("done"));

  const Tween failing = TweenValue(*object, 0, 1, 1, [&](int) { fail(); });  // its setter: it can't go on
  Step(0.1, 3);
  // Two entries from the callback, which fails in each frame, and one from the setter, which is
  // not called again.
  EXPECT_EQ(log.size(), 3);
  EXPECT_FALSE(failing.IsPlaying());
}

TEST_F(TweenTest, CountsInWholeNumbers) {
  std::vector<int> shown;
  TweenValue(*object, 0, 2'000'000'001, 0.2, [&](int value) { shown.push_back(value); }).SetEase(Ease::Linear);
  Step(0.1, 3);
  // Half of the way is 1,000,000,000.5, which is rounded up; a float could not hold such numbers
  // exactly. Nothing is set after the end, so three frames show two values.
  EXPECT_THAT(shown, ElementsAre(1'000'000'001, 2'000'000'001));
}

TEST_F(TweenTest, TurnsTheShortWayUnlessToldOtherwise) {
  object->SetLocalRotation({10, 0, 350});
  RotateTo(*object, 10, 0.2).SetEase(Ease::Linear);
  Step();
  // The short way from 350 to 10 is 20 upwards, so half of it leads to 360.
  EXPECT_EQ(object->LocalRotation(), Vec3(10, 0, 360));
  Step();
  RotateTo(*object, 730, 0.2, Turn::Full).SetEase(Ease::Linear);
  Step();
  // The turn before ended at 370 and was not folded back to 10, so half the way to 730 is 550.
  EXPECT_EQ(object->LocalRotation(), Vec3(10, 0, 550));
}

TEST_F(TweenTest, ChangesWhatAVisualShows) {
  auto& image = object->Add<Image>();
  const auto shared = std::make_shared<Material>();
  shared->Set("_White", 0.5f);
  image.SetMaterial(shared);
  FadeTo(image, 0, 0.2).SetEase(Ease::Linear);
  MaterialTo(image, "_White", 1, 0.2).SetEase(Ease::Linear);
  Step();
  EXPECT_FLOAT_EQ(image.Alpha(), 0.5);
  EXPECT_FLOAT_EQ(image.GetMaterial()->Get<float>("_White"), 0.75);
  // The tween changes a material of the image's own. If it wrote to the shared one, whatever else
  // uses that would change too.
  EXPECT_EQ(shared->Get<float>("_White"), 0.5);
}

TEST_F(TweenTest, CallsLater) {
  DelayedCall(0, Unowned{Note("free")});
  DelayedCall(0.2, Unowned{Note("free 0.2")});
  DelayedCall(*host, 0.1, Note("owned"));
  EXPECT_THAT(events, IsEmpty());
  Step(0.1, 2);
  // Not even the call without delay comes before a step. The owned one runs ahead of the free one,
  // though that was asked for first and without delay.
  EXPECT_THAT(events, ElementsAre("owned", "free", "free 0.2"));

  DelayedCall(0.2, Unowned{Note("free again")});
  DelayedCall(*host, 0.1, Note("never"));
  host->object.SetActive(false);
  Step(0.1, 2);
  // Hiding the host drops the call that belongs to it, so the free one is the fourth event.
  EXPECT_EQ(events.size(), 4);
}

// ---- waiting for tweens

// Cancelled after half the way: where the tween then stands, and how the waiting task goes on.
TEST_F(TweenTest, EndsAWaitByWhatItWasAskedFor) {
  struct Case {
    const char* name;
    OnCancel then;
    bool quiet, cancelled;
    std::vector<std::string> events;
    float height;
  };
  const Case cases[] = {
      {"not cancelled", OnCancel::Kill, false, false, {"completed", "went on"}, 10},
      {"kill and throw", OnCancel::Kill, false, true, {"threw"}, 5},
      {"kill", OnCancel::Kill, true, true, {"went on"}, 5},
      {"complete and throw", OnCancel::Complete, false, true, {"completed", "threw"}, 10},
      {"complete", OnCancel::Complete, true, true, {"completed", "went on"}, 10},
  };
  struct Waiting {
    // A static function and not a lambda with captures: parameters are kept in the coroutine's
    // frame, while captures would be gone with the lambda once the task is suspended.
    static Task<> For(Tween tween, Case c, std::vector<std::string>& events) {
      try {
        // After a cancel a quiet wait goes on with the next line, while the plain one throws
        // Cancelled.
        if (c.quiet)
          co_await tween.End(c.then).Quietly();
        else
          co_await tween.End(c.then);
        events.push_back("went on");
      } catch (const Cancelled&) {
        events.push_back("threw");
      }
    }
  };
  for (const Case& c : cases) {
    SCOPED_TRACE(c.name);
    events.clear();
    object->SetLocalPosition({});
    CancelSource source;
    const Tween tween = MoveYTo(*object, 10, 0.2).SetEase(Ease::Linear).OnComplete(Note("completed"));
    StartGlobalTask(Waiting::For(tween, c, events).With(source.Token()));
    Step();
    if (c.cancelled) source.Cancel();
    // Cancel acts at once: the task has gone on or thrown before the next step.
    EXPECT_EQ(events.empty(), !c.cancelled);
    Step(0.1, 2);
    EXPECT_EQ(events, c.events);
    EXPECT_FLOAT_EQ(Y(), c.height);
  }
}

TEST_F(TweenTest, IsCancelledWithoutAWait) {
  CancelSource source;
  const auto move = [&] {
    MoveYTo(*object, 10, 1).OnComplete(Note("done")).CancelWith(source.Token(), OnCancel::Complete);
  };
  move();
  Step();
  source.Cancel();
  // The tween is completed within Cancel, without a further step.
  EXPECT_EQ(Y(), 10);
  object->SetLocalPosition({});
  move();  // the token is cancelled already
  EXPECT_EQ(Y(), 10);
  EXPECT_THAT(events, ElementsAre("done", "done"));
}

TEST_F(TweenTest, LetsWaitersGoHoweverItEnds) {
  struct Waiting {
    static Task<> For(Tween tween, std::function<void()> then) {
      co_await tween;
      then();
    }
  };
  const Tween done = MoveYTo(*object, 1, 0.1);
  Step();
  StartGlobalTask(Waiting::For(done, Note("ended before")));
  StartGlobalTask(Waiting::For({}, Note("empty")));
  // An ended tween and an empty handle hold nobody up: both tasks run to their end without a step.
  EXPECT_THAT(events, ElementsAre("ended before", "empty"));

  const Tween killed = MoveYTo(*object, 1, 0.1);
  StartGlobalTask(Waiting::For(killed, Note("killed")));
  killed.Kill();
  StartGlobalTask(Waiting::For(MoveYTo(*object, 1, 1), Note("destroyed")));
  Destroy(*object);
  Step(0.1, 2);
  // A plain wait ends without a throw when its tween is killed or loses its target.
  EXPECT_THAT(events, ElementsAre("ended before", "empty", "killed", "destroyed"));
}

}  // namespace
