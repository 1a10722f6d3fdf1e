/*
 * Runs small trees of objects through frames and checks what became of them: which hooks ran, what
 * searches and copies reach, how places, sizes and groups pass down. Small components serve as
 * probes; some write to the shared events list, others throw or add children from inside a hook.
 * Step drives the frames. A test that provokes an error on purpose announces it with AllowError
 * first and then looks for it in log.
 */
#include "engine/object.h"

#include "engine/description.h"
#include "tests/engine/world_test.h"

namespace {

using testing::ElementsAre;
using testing::HasSubstr;

// Shared by the components and by Change, and it outlives a test, so the fixture empties it each
// time.
std::vector<std::string> events;

struct Recorder : Component {
  void OnCreate() override { Note("create"); }
  void OnEnable() override { Note("enable"); }
  void OnStart() override { Note("start"); }
  void OnUpdate() override { Note("update"); }
  void OnLateUpdate() override { Note("late"); }
  void OnDisable() override { Note("disable"); }
  void OnDestroy() override { Note("destroy"); }
  void Note(const char* what) { events.push_back(object.Name() + " " + what); }
};

class ObjectTest : public WorldTest {
 protected:
  ObjectTest() { events.clear(); }
};

TEST_F(ObjectTest, RunsHooksInOrder) {
  Object& a = Object::Create("a");
  a.SetActive(false);
  a.Add<Recorder>();
  // Adding a component to an inactive object runs no hook: create and enable wait for the
  // activation, start for the next frame, just ahead of the first update.
  EXPECT_TRUE(events.empty());
  a.SetActive(true);
  EXPECT_THAT(events, ElementsAre("a create", "a enable"));
  events.clear();
  Step(0.1, 2);
  EXPECT_THAT(events, ElementsAre("a start", "a update", "a late", "a update", "a late"));
  events.clear();
  a.SetActive(false);
  Destroy(a);
  Step();
  EXPECT_THAT(events, ElementsAre("a disable", "a destroy"));
}

TEST_F(ObjectTest, DestructionTakesEffectAtTheEndOfTheFrame) {
  Object& parent = Object::Create("parent");
  const Ref<Object> child = Object::Create("child", &parent);
  const Ref<Recorder> recorder = child->Add<Recorder>();
  // Until the next Step the child is only marked: its Ref stays true and neither disable nor
  // destroy has run. Afterwards, reaching its component through a Ref throws.
  Destroy(*child);
  EXPECT_TRUE(child);
  events.clear();
  Step();
  EXPECT_THAT(events, ElementsAre("child disable", "child destroy"));  // and neither start nor update
  EXPECT_FALSE(child);
  EXPECT_THROW(recorder->Note("x"), EmptyRef);
  // The delay adds up over frames: 0.2 seconds after two of them is short of 0.25, 0.3 after the
  // third is past it.
  Destroy(parent, 0.25);
  const Ref<Object> later = parent;
  Step(0.1, 2);
  EXPECT_TRUE(later);
  Step(0.1);
  EXPECT_FALSE(later);
}

TEST_F(ObjectTest, SearchesFindNothingDestroyedUnlessTheyStartInside) {
  Object& list = Object::Create("list");
  Object& former = Object::Create("row", &list);
  Object& part = Object::Create("part", &former);
  part.Add<Recorder>();
  Destroy(former);
  EXPECT_THAT(list.Children(), testing::IsEmpty());
  EXPECT_EQ(list.Find("row/part"), nullptr);
  EXPECT_EQ(list.GetInChildren<Recorder>(), nullptr);
  EXPECT_THAT(list.GetAllInChildren<Recorder>(), testing::IsEmpty());
  EXPECT_THAT(Instantiate(list).Children(), testing::IsEmpty());
  // A search that starts within the destroyed branch still finds its parts until the frame ends.
  EXPECT_EQ(former.Find("part"), &part);
  EXPECT_NE(former.GetInChildren<Recorder>(), nullptr);

  Object& first = Object::Create("row", &list);
  Object& second = Object::Create("row", &list);
  // The former row still waits for the end of the frame but takes up no index.
  EXPECT_EQ(first.SiblingIndex(), 0);
  second.SetSiblingIndex(0);
  EXPECT_THAT(list.Children(), ElementsAre(&second, &first));
  // Of two children with one name, Find gives the first in sibling order, not the one made first.
  EXPECT_EQ(list.Find("row"), &second);
}

struct Falling : Component {
  int steps = 0;
  void OnPhysicsStep() override { ++steps; }
};

TEST_F(ObjectTest, PhysicsStepsHaveOneLengthWhateverTheFrames) {
  Falling& falling = Object::Create("falling").Add<Falling>();
  Step(0.03);
  // Time left over is carried into the next frame. With steps of 0.02, for instance, 0.03 gives
  // one step and leaves 0.01; another 0.03 makes 0.04, two steps more. At scale 0 even a long
  // frame adds none.
  EXPECT_EQ(falling.steps, 1);
  Step(0.03);
  EXPECT_EQ(falling.steps, 3);
  Time::SetScale(0);
  Step(1);
  EXPECT_EQ(falling.steps, 3);
}

struct Failing : Component {
  void OnUpdate() override { throw std::runtime_error("no luck"); }
};

TEST_F(ObjectTest, AFailingHookIsLoggedWithItsPathAndTheFrameGoesOn) {
  AllowError("top/below: no luck");
  Object& top = Object::Create("top");
  Object::Create("below", &top).Add<Failing>();
  Object::Create("next").Add<Recorder>();
  Step();
  EXPECT_THAT(log, ElementsAre("top/below: no luck"));
  EXPECT_EQ(events.back(), "next late");
}

struct FailsToHear : Component {
  void OnMoved() override { throw std::runtime_error("moved"); }
  void OnGroupChanged() override { throw std::runtime_error("group"); }
  void OnRoomChanged() override { throw std::runtime_error("room"); }
  void OnArrange(DrawOrder&) override { throw std::runtime_error("order"); }
};

TEST_F(ObjectTest, WhatAnObjectIsToldStopsNobodyElse) {
  AllowError("deaf: ");
  Object& deaf = Object::Create("deaf");
  deaf.Add<FailsToHear>();
  Object& below = Object::Create("below", &deaf);
  deaf.ToWorld();
  deaf.SetLocalPosition({1, 0});
  deaf.SetGroup(Object::Group{.alpha = 0.5f});
  Step();
  // In the order of the calls above, with the arranging left to Step. Though each hook throws, the
  // child still gets its new place and alpha.
  EXPECT_THAT(log, ElementsAre("deaf: room", "deaf: moved", "deaf: group", "deaf: order"));
  EXPECT_EQ(below.WorldPosition().x, 1);
  EXPECT_EQ(below.InGroups().alpha, 0.5f);
}

struct Growing : Component {
  void OnMoved() override { Grow(); }
  void OnGroupChanged() override { Grow(); }
  void OnRoomChanged() override { object.Add<Recorder>(); }
  void Grow() {
    // This runs while the plant is still passing on the change, so going through its children must
    // bear their number growing.
    for (int i = 0; i < 8; ++i) Object::Create("more", &object).Add<Recorder>();
  }
};

TEST_F(ObjectTest, WhatAnObjectIsToldMayMakeItGrow) {
  Object& plant = Object::Create("plant");
  plant.Add<Growing>();
  Object::Create("below", &plant);
  plant.ToWorld();
  plant.SetLocalPosition({1, 0});
  plant.SetGroup(Object::Group{.alpha = 0.5f});
  // One made by the test, eight by OnMoved and eight by OnGroupChanged.
  EXPECT_EQ(plant.Children().size(), 17);
  for (const Object* below : plant.Children()) {
    EXPECT_EQ(below->WorldPosition().x, 1);
    EXPECT_EQ(below->InGroups().alpha, 0.5f);
  }
}

TEST_F(ObjectTest, NothingIsMadeWithoutItsPlaceInTheTree) {
  const Ref<Object> gone;
  const Object& original = Object::Create("original");
  // An empty parent is refused, not taken for the scene root; the count below shows that nothing
  // was left behind.
  EXPECT_THROW(Object::Create("lost", gone.Get()), std::invalid_argument);
  EXPECT_THROW(Instantiate(original, gone.Get()), std::invalid_argument);
  EXPECT_THROW(Recorder(), std::logic_error);
  EXPECT_EQ(world.Scene().Children().size(), 1);
}

struct Telling : Component {
  Event<> told;
  Task<> TellLater() {
    co_await NextFrame();
    told.Raise();
  }
};

TEST_F(ObjectTest, WhatAListenerThrowsIsLoggedWithTheObjectThatToldIt) {
  AllowError("top/below: no luck");
  Object& top = Object::Create("top");
  Telling& telling = Object::Create("below", &top).Add<Telling>();
  telling.told.Add([] { throw std::runtime_error("no luck"); });
  telling.StartTask(telling.TellLater());
  Step(0.1, 2);
  EXPECT_THAT(log, ElementsAre("top/below: no luck"));
}

struct Panel : Component {
  Ref<Recorder> part;
  Ref<Object> outside;
  std::vector<Ref<Object>> rows;
  const Ref<Object>& First() const { return rows[0]; }
  // Like First, this needs rows to hold an element already. Describe lists rows ahead of first.
  void SetFirst(const Ref<Object>& row) { rows[0] = row; }
  int size = 0;
  Event<> closed;
  int closes = 0;
  void Close() { ++closes; }
  void Resize(int to) { size = to; }
  void SetWidth(float width) { object.SetSize({width, 1}); }
  float Width() const { return object.Size().x; }
  static void Describe(Description& d) {
    using T = Panel;
    d.Members<&T::part, &T::outside, &T::rows>();
    d.Property("first", &T::First, &T::SetFirst);
    d.Members<&T::size, &T::closed>();
    d.Property("width", &T::Width, &T::SetWidth);
    d.Members<&T::Close, &T::Resize>();
  }
};

TEST_F(ObjectTest, ACopyTakesFieldsAndLeadsIntoItself) {
  Object& root = Object::Create("panel");
  Object& part = Object::Create("part", &root);
  Object& other = Object::Create("other");
  Panel& panel = root.Add<Panel>();
  panel.part = part.Add<Recorder>();
  panel.outside = other;
  panel.rows = {Ref<Object>(part), Ref<Object>(root)};
  panel.SetWidth(30);
  // A bound call has a target, a method's name and perhaps an argument as text, here "5" for the
  // int 5. In the copy it leads to the copy, while the listener given to Add stays behind, so
  // heard remains 0.
  panel.closed.Bound().push_back({panel, "Close", std::nullopt});
  panel.closed.Bound().push_back({panel, "Resize", "5"});
  int heard = 0;
  panel.closed.Add(Unowned{[&] { ++heard; }});
  events.clear();

  Panel& copy = Instantiate(panel);
  EXPECT_EQ(copy.object.Name(), "panel(Clone)");
  // References into the copied tree lead to their counterparts in the copy; other lies outside, so
  // both panels share it.
  EXPECT_EQ(&copy.part->object, copy.object.Children()[0]);
  EXPECT_EQ(copy.rows[1].Get(), &copy.object);
  EXPECT_EQ(copy.First().Get(), &copy.part->object);
  EXPECT_EQ(copy.outside.Get(), &other);
  EXPECT_EQ(copy.Width(), 30);
  EXPECT_THAT(events, ElementsAre("part create", "part enable"));
  copy.closed.Raise();
  EXPECT_EQ(copy.closes, 1);
  EXPECT_EQ(copy.size, 5);
  EXPECT_EQ(panel.closes + heard, 0);
}

TEST_F(ObjectTest, RectanglesFollowTheirAnchors) {
  Object& parent = Object::Create("parent");
  parent.SetSize({200, 100});
  Object& child = Object::Create("child", &parent);
  // The margins are left, bottom, right and top: 200 - 10 - 30 = 160 wide and 100 - 20 - 40 = 40
  // high, from the corner (-100 + 10, -50 + 20). They hold when the parent widens: the right edge
  // is then 200 - 30 = 170.
  child.Fill(10, 20, 30, 40);
  EXPECT_EQ(child.Size(), (Vec2{160, 40}));
  EXPECT_EQ(child.WorldCorners()[0], (Vec3{-90, -30}));
  parent.SetSize({400, 100});
  EXPECT_EQ(child.WorldCorners()[2], (Vec3{170, 10}));
  child.SetAnchors({{1, 1}, {1, 1}});
  child.SetPivot({1, 1});
  child.SetAnchoredPosition({-5, -6});
  // Anchors and pivot are upper right corners, so this is the parent's corner (200, 50) plus (-5,
  // -6).
  EXPECT_EQ(child.WorldPosition(), (Vec3{195, 44}));
}

TEST_F(ObjectTest, KeepsItsWorldPlaceUnderANewParent) {
  Object& parent = Object::Create("parent");
  parent.SetLocalPosition({5, 5});
  parent.SetLocalScale(2);
  Object& child = Object::Create("child");
  child.SetLocalPosition({1, 2});
  // To stay at (1, 2) under a parent at (5, 5) of scale 2, the local place must become (-2, -1.5)
  // and the scale 0.5.
  child.SetParent(parent, Object::Keep::WorldPlace);
  EXPECT_EQ(child.WorldPosition(), (Vec3{1, 2}));
  EXPECT_EQ(child.WorldScale(), (Vec3{1, 1, 1}));
  EXPECT_THROW(parent.SetParent(child), std::logic_error);
}

struct Faded : Component {
  void OnGroupChanged() override { events.push_back(fmt::format("{} {}", object.Name(), object.InGroups().alpha)); }
};

TEST_F(ObjectTest, GroupsMultiplyDownTheTree) {
  Object& window = Object::Create("window");
  Object& row = Object::Create("row", &window);
  Object& icon = Object::Create("icon", &row);
  icon.Add<Faded>();
  window.SetGroup(Object::Group{.alpha = 0.5f, .takesTaps = false});
  row.SetGroup(Object::Group{.alpha = 0.5f});
  EXPECT_FALSE(icon.InGroups().takesTaps);
  EXPECT_TRUE(icon.InGroups().interactable);
  row.SetGroup(Object::Group{.alpha = 0.75f}, true);
  icon.SetParent(window);
  window.SetGroup(std::nullopt);
  // First 0.5, then 0.5 * 0.5, then 0.75 alone, as true makes the row ignore the groups above it.
  // Moved under the window the icon has 0.5 again, and with no group left, 1.
  EXPECT_THAT(events, ElementsAre("icon 0.5", "icon 0.25", "icon 0.75", "icon 0.5", "icon 1"));
}

Task<> Change(World& world) {
  const bool built = co_await world.ChangeScene([] { Object::Create("new").Add<Recorder>(); });
  events.push_back(built ? "changed" : "failed");
}

TEST_F(ObjectTest, TheOldSceneEndsBeforeTheNewOneBegins) {
  Object::Create("old").Add<Recorder>();
  Object& kept = Object::Create("kept");
  KeepAcrossScenes(kept);
  const Ref<Object> survivor = kept;
  Step();
  events.clear();
  StartGlobalTask(Change(world));
  EXPECT_TRUE(events.empty());
  Step();
  // The old object gets its whole frame and its destroy before the new scene's builder runs; the
  // waiting task goes on last.
  EXPECT_THAT(events, ElementsAre("old update", "old late", "old disable", "old destroy", "new create", "new enable",
                                  "changed"));
  EXPECT_TRUE(survivor);
}

}  // namespace
