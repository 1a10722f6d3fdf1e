/*
 * Checks which callbacks still get through: one tied to an owner falls silent once that owner is
 * gone, and of two drawn from one LatestRequest only the newer is answered.
 */
#include "engine/callback.h"

#include <gtest/gtest.h>

namespace {

struct Presenter : Watched {};

TEST(CallbackTest, RunsOnlyWhileItsOwnerLives) {
  int sum = 0;
  const auto add = [&sum](int value) { sum += value; };
  static_assert(!std::is_constructible_v<Callback<int>, decltype(add)>, "captures need an owner");
  static_assert(!std::is_constructible_v<Callback<int>, std::function<void(int)>>, "it may hide captures");

  auto owner = std::make_unique<Presenter>();
  const Callback<int> owned{*owner, add}, unowned = Unowned{add}, empty;
  owned(1);
  owner.reset();
  owned(10);
  unowned(100);
  empty(1000);
  // 1 while the owner lived and 100 from the unowned call; the 10 came after owner.reset().
  EXPECT_EQ(sum, 101);
}

TEST(CallbackTest, OnlyTheLatestRequestIsAnswered) {
  std::string answered;
  LatestRequest request;
  const Callback<> first{request.Renew(), [&] { answered += "first"; }};
  const Callback<> second{request.Renew(), [&] { answered += "second"; }};
  second();
  first();
  EXPECT_EQ(answered, "second");
}

}  // namespace
