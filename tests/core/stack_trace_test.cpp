/*
 * Checks that, after KeepThrown, a trace leads back to this source file, even for an exception
 * thrown inside the standard library, and that a newer exception displaces the older one's trace.
 */
#include "core/stack_trace.h"

#include <gmock/gmock.h>

namespace {

TEST(StackTraceTest, TellsWhereTheNewestExceptionWasThrown) {
  StackTrace::KeepThrown();
  try {
    throw std::runtime_error("first");
  } catch (const std::runtime_error& first) {
    EXPECT_THAT(StackTrace::Of(first), testing::HasSubstr("stack_trace_test.cpp:"));
    try {
      std::ignore = std::vector<int>().at(1);
    } catch (const std::out_of_range& second) {
      EXPECT_THAT(StackTrace::Of(second), testing::HasSubstr("stack_trace_test.cpp:"));
      EXPECT_EQ(StackTrace::Of(first), "");
    }
  }
}

}  // namespace
