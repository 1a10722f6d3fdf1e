/*
 * Checks that one component of a kind is kept at a time. A second one is reported at once and goes
 * with its object in the next frame, a new scene replaces the old one, and a component on a hidden
 * object isn't found until the object is shown.
 */
#include "util/singleton_component.h"

#include "tests/engine/world_test.h"

namespace {

class Keeper : public SingletonComponent<Keeper> {};

class SingletonComponentTest : public WorldTest {};

TEST_F(SingletonComponentTest, KeepsTheFirstAndRemovesASecondWithItsObject) {
  AllowError("no double instance permitted");
  EXPECT_FALSE(Keeper::Instance());
  Keeper& first = Object::Create("first").Add<Keeper>();
  // The Ref turns empty once the object is destroyed, which a plain reference couldn't tell.
  const Ref<Object> second = Object::Create("second");
  second->Add<Keeper>();
  EXPECT_EQ(Keeper::Instance(), &first);
  EXPECT_THAT(log, testing::ElementsAre("no double instance permitted"));
  Step();
  EXPECT_FALSE(second);
  EXPECT_EQ(Keeper::Instance(), &first);
}

TEST_F(SingletonComponentTest, TheNextSceneBringsItsOwn) {
  Object::Create("old").Add<Keeper>();
  // The world is passed as a parameter and not captured: the lambda is gone after this statement,
  // while the coroutine keeps its own copy of its parameters.
  StartGlobalTask(
      [](World& world) -> Task<> { co_await world.ChangeScene([] { Object::Create("new").Add<Keeper>(); }); }(world));
  Step();
  EXPECT_EQ(Keeper::Instance()->object.Name(), "new");
  EXPECT_TRUE(log.empty());
}

TEST_F(SingletonComponentTest, DoesNotFindAHiddenOne) {
  Object& hidden = Object::Create("hidden");
  // Hidden before the component is added, so that it doesn't start out active.
  hidden.SetActive(false);
  hidden.Add<Keeper>();
  EXPECT_FALSE(Keeper::Instance());
  hidden.SetActive(true);
  EXPECT_TRUE(Keeper::Instance());
}

}  // namespace
