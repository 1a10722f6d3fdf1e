/*
 * Builds sequences of moves, waits and calls, steps them through frames of chosen length and
 * checks the height of one star and the order of the noted events. Sequence(host) takes an owner;
 * Append puts a part at the end, Join beside the last one, CallAt at a time of its own. Tests that
 * loop over cases set the star back first where its height counts.
 */
#include "engine/motion/tween.h"
#include "tests/engine/world_test.h"

namespace {

using testing::ElementsAre;
using testing::FloatNear;
using testing::IsEmpty;
using testing::Pointwise;

class SequenceTest : public WorldTest {
 protected:
  struct Host : Component {};

  float Y() const { return star.LocalPosition().y; }
  std::function<void()> Note(std::string event) {
    return [this, event] { events.push_back(event); };
  }
  std::vector<float> Course(int frames, double seconds = 0.1) {
    std::vector<float> heights;
    for (int i = 0; i < frames; ++i) {
      Step(seconds);
      heights.push_back(Y());
    }
    return heights;
  }
  // Linear, so that heights can be worked out by hand: the default ease would be at 7.5 of 10
  // after half the time.
  Tween Move(float to, double seconds) { return MoveYTo(star, to, seconds).SetEase(Ease::Linear); }

  Host& host = Object::Create("Host").Add<Host>();
  Object& star = Object::Create("Star");
  std::vector<std::string> events;
};

// Up in 0.2 s, a rest of 0.1 s, down in 0.2 s.
TEST_F(SequenceTest, PlaysItsPartsAtTheirTimes) {
  struct Case {
    const char* name;
    std::function<void(const Sequence&)> change;
    std::vector<float> heights;
  };
  // Going back retraces the whole: after the six frames up to 20 the inner time falls to 0.5 s,
  // 0.4 s and so on, which gives 0, 5, 10, 10, 5, 0. An endless part at the end keeps the sequence
  // playing.
  const Case cases[] = {
      {"plain", [](const Sequence&) {}, {5, 10, 10, 5, 0, 0}},
      {"joined", [&](const Sequence& s) { s.Join(MoveXTo(star, 1, 0.2)); }, {5, 10, 10, 5, 0, 0}},
      {"twice", [](const Sequence& s) { s.SetLoops(2); }, {5, 10, 10, 5, 0, 5, 10, 10, 5, 0, 0}},
      {"and back",
       [&](const Sequence& s) { s.Append(Move(20, 0.1)).SetLoops(2, Loop::BackAndForth); },
       {5, 10, 10, 5, 0, 20, 0, 5, 10, 10, 5, 0, 0}},
      {"delayed", [](const Sequence& s) { s.SetDelay(0.1); }, {0, 5, 10, 10, 5, 0, 0}},
      {"an end without end",
       [&](const Sequence& s) { s.Append(Move(4, 0.1).SetLoops(-1, Loop::BackAndForth)); },
       {5, 10, 10, 5, 0, 4, 0, 4, 0}},
  };
  for (const Case& c : cases) {
    SCOPED_TRACE(c.name);
    star.SetLocalPosition({});
    const Sequence sequence = Sequence(host).Append(Move(10, 0.2)).Wait(0.1).Append(Move(0, 0.2));
    c.change(sequence);
    EXPECT_THAT(Course(int(c.heights.size())), Pointwise(FloatNear(1e-3), c.heights));
    EXPECT_EQ(sequence.IsPlaying(), std::string_view(c.name) == "an end without end");
    sequence.Kill();
  }
}

// Calls at 0.25, 0.5 and 0.75 s of one second: the frame in which each comes, and the height then, when the whole
// sequence has an ease.
TEST_F(SequenceTest, BendsTheTimeOfTheWhole) {
  struct Case {
    Ease ease;
    std::vector<std::string> calls;
    std::vector<float> heights;
  };
  // Default leaves a sequence even, unlike a single tween. With InQuad the inner time is the
  // square of the outer: 0.25 s is reached at 0.5 s, in frame 5, and 0.5 s at about 0.707 s, in
  // frame 8.
  const Case cases[] = {
      {Ease::Default, {"first 3", "second 5", "third 8", "done 10"}, {1, 2, 3, 4, 5, 6, 7, 8, 9, 10}},
      {Ease::InQuad, {"first 5", "second 8", "third 9", "done 10"}, {0.1, 0.4, 0.9, 1.6, 2.5, 3.6, 4.9, 6.4, 8.1, 10}},
      {Ease::OutQuad, {"first 2", "second 3", "third 5", "done 10"}, {1.9, 3.6, 5.1, 6.4, 7.5, 8.4, 9.1, 9.6, 9.9, 10}},
      // It goes back at first and beyond the end later; each call still comes once.
      {Ease::InOutBack, {"first 5", "second 5", "third 6", "done 10"}, {0, 0, 0, 0.9, 5, 9.1, 10, 10, 10, 10}},
  };
  for (const Case& c : cases) {
    SCOPED_TRACE(int(c.ease));
    events.clear();
    star.SetLocalPosition({});
    int frame = 0;
    const auto note = [&](const char* name) {
      // Takes the frame by reference, so the number is that of the moment of the call. The name is
      // copied, as note has returned by then.
      return [&, name] { events.push_back(name + (" " + std::to_string(frame))); };
    };
    // The calls are added out of order; their times decide.
    Sequence(host)
        .Append(Move(10, 1))
        .CallAt(0.75, note("third"))
        .CallAt(0.25, note("first"))
        .CallAt(0.5, note("second"))
        .SetEase(c.ease)
        .OnComplete(note("done"));
    std::vector<float> heights;
    for (frame = 1; frame <= 10; ++frame) {
      Step();
      heights.push_back(Y());
    }
    EXPECT_EQ(events, c.calls);
    EXPECT_THAT(heights, Pointwise(FloatNear(0.01), c.heights));
  }
}

// One long frame, or many short ones: the same calls in the same order, each part from where the last one ended.
TEST_F(SequenceTest, DependsOnNoFrameLength) {
  for (const double frame : {0.01, 0.3, 5.}) {
    SCOPED_TRACE(frame);
    events.clear();
    star.SetLocalPosition({});
    Sequence(host)
        .Call(Note("first"))
        .Append(Move(10, 0.4).OnComplete(Note("up")))
        .CallAt(0.2, Note("on the way"))
        .Append(TweenTo(star, &Object::LocalPosition, &Object::SetLocalPosition, {1, 0, 0}, 0.2))
        .Join(MoveXTo(star, 3, 0.3).OnComplete(Note("aside")))
        .CallAt(0.6, [&] { events.push_back("at " + std::to_string(int(Y()))); })
        .OnComplete(Note("done"));
    // Enough for the 0.7 s of the whole: 101 frames of 0.01 s, 4 of 0.3 s or a single one of 5 s.
    Step(frame, int(1 / frame) + 1);
    // At 0.6 s the move to (1, 0, 0) has ended with a height of 0, while the joined one runs on to
    // 0.7 s and has the last word on x. Even one long frame has to make the call between the two
    // ends.
    EXPECT_THAT(events, ElementsAre("first", "on the way", "up", "at 0", "aside", "done"));
    EXPECT_EQ(star.LocalPosition(), Vec3(3, 0, 0));
  }
}

TEST_F(SequenceTest, ReadsEachStartWhenItsTurnComes) {
  Sequence(host).Wait(0.2).Append(Move(10, 0.2));
  Step();
  star.SetLocalPosition({0, 6, 0});
  // The move starts at 0.2 s from the 6 it finds there, so 0.1 s later it is at 8.
  EXPECT_THAT(Course(3), Pointwise(FloatNear(1e-4), {6, 8, 10}));
}

TEST_F(SequenceTest, CompletesWithAllThatIsLeft) {
  const Sequence sequence =
      Sequence(host).Call(Note("a")).Append(Move(10, 1)).Call(Note("b")).Append(Move(3, 1).OnComplete(Note("c")));
  sequence.OnComplete(Note("done"));
  Step(0.5);
  // Brings b, the second move, c and done within this call; a has come already. The second
  // Complete adds nothing.
  sequence.Complete();
  EXPECT_EQ(Y(), 3);
  sequence.Complete();
  Step(0.5, 6);
  EXPECT_THAT(events, ElementsAre("a", "b", "c", "done"));
}

TEST_F(SequenceTest, CompletesBeforeItHasStarted) {
  Tween paused = Sequence(host).Append(Move(10, 1)).Call(Note("call"));
  paused.Pause();
  Step();
  EXPECT_EQ(Y(), 0);
  // It is paused and has not moved yet, but its parts still run to their end within this call.
  paused.Complete();
  EXPECT_EQ(Y(), 10);
  EXPECT_THAT(events, ElementsAre("call"));
}

TEST_F(SequenceTest, WithoutPartsEndsInItsFirstStep) {
  const Sequence sequence(host);
  sequence.OnComplete(Note("done"));
  EXPECT_THAT(events, IsEmpty());
  Step();
  EXPECT_THAT(events, ElementsAre("done"));
}

// The handle keeps it; it starts from the values of its first run.
TEST_F(SequenceTest, PlaysAgain) {
  star.SetLocalPosition({0, 2, 0});
  const Sequence sequence = Sequence(host).Append(Move(10, 0.2)).Call(Note("call")).Append(Move(0, 0.1));
  const std::vector<float> course{6, 10, 0, 0};
  EXPECT_THAT(Course(4), Pointwise(FloatNear(1e-4), course));
  star.SetLocalPosition({0, 50, 0});
  sequence.Restart();
  // The start at 2 was kept from the first run; the 50 set since then is not read.
  EXPECT_EQ(Y(), 2);
  EXPECT_THAT(Course(4), Pointwise(FloatNear(1e-4), course));
  sequence.Restart();
  Step(0.15);
  sequence.Restart();  // in the middle of its way
  EXPECT_THAT(Course(4), Pointwise(FloatNear(1e-4), course));
  // The run cut off at 0.15 s did not get to its call at 0.2 s, so three of the four runs note
  // one.
  EXPECT_THAT(events, ElementsAre("call", "call", "call"));
  sequence.Kill();
  sequence.Restart();
  EXPECT_FALSE(sequence.IsPlaying());
}

// A sequence of ten calls, the third of which does something to it.
TEST_F(SequenceTest, MayBeChangedByItsOwnCalls) {
  struct Case {
    const char* name;
    std::function<void(Tween&)> act;
    std::vector<std::string> events;
  };
  // The case that destroys the host has to stay last, as the others need it as their owner.
  const Case cases[] = {
      {"kill", [](Tween& t) { t.Kill(); }, {"1", "2"}},
      {"forget", [](Tween& t) { t = {}; }, {"1", "2", "3", "4", "done"}},
      {"complete", [](Tween& t) { t.Complete(); }, {"1", "2", "3", "4", "done"}},
      {"pause", [](Tween& t) { t.Pause(); }, {"1", "2"}},
      {"restart once",
       [n = 0](Tween& t) mutable {
         // Without the count, the call would restart the new round as well, and so on without end.
         if (n++ == 0) t.Restart();
       },
       {"1", "2", "1", "2", "3", "4", "done"}},
      {"destroy the owner", [&](Tween&) { DestroyNow(host); }, {"1", "2"}},
  };
  for (const Case& c : cases) {
    SCOPED_TRACE(c.name);
    events.clear();
    // Declared first so that the call can reach it by reference; it is filled before the first
    // step brings a call.
    Tween tween;
    tween = Sequence(host)
                .Call(Note("1"))
                .Call([&] { events.push_back("2"), c.act(tween); })
                .Call(Note("3"))
                .Append(Move(1, 0.1))
                .Call(Note("4"))
                .OnComplete(Note("done"));
    Step(0.2, 4);
    EXPECT_EQ(events, c.events);
  }
}

TEST_F(SequenceTest, RefusesWhatItCouldNotPlay) {
  const Sequence sequence(host), other(host);
  const Tween move = Move(1, 0.1);
  sequence.Append(move);
  // A tween that is part of one sequence can't be given to another.
  EXPECT_THROW(other.Append(move), std::logic_error);
  EXPECT_THROW(sequence.Append(sequence), std::logic_error);
  EXPECT_THROW(Sequence().Wait(1), std::logic_error);
}

// What a callback starts waits for the next frame: a chain of empty ones can't hang the game.
TEST_F(SequenceTest, StartedByACallbackRunsFromTheNextFrameOn) {
  int rounds = 0;
  std::function<void()> again = [&] {
    ++rounds;
    Sequence(host).OnComplete(again);
  };
  again();
  Step(0.1, 3);
  // One round from the direct call and one for each of the three frames.
  EXPECT_EQ(rounds, 4);

  // The last round has left a sequence waiting, which would go on counting.
  KillTweensOf(host);
  Tween tween;
  tween = Move(1, 0.1).OnComplete([&] { ++rounds, tween.Restart(); });
  Step(0.1, 3);
  // Three more: a restarted tween has its whole length ahead of it again, which one frame fills.
  EXPECT_EQ(rounds, 7);
}

}  // namespace
