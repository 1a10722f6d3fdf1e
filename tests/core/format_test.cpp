/*
 * Checks the text patterns with numbered places and number layouts. Format takes its values
 * directly, while FormatValues takes a span, which lets one table mix integers and floating point
 * numbers. A wrong pattern comes back unchanged and logs one error, counted here by a listener.
 */
#include "core/format.h"

#include <gtest/gtest.h>

#include <limits>

#include "core/log.h"

namespace {

TEST(Format, PutsValuesIntoThePattern) {
  enum class ItemId { Ink = 7 };
  EXPECT_EQ(Format("minitalk_icon_7th_{0}", 3), "minitalk_icon_7th_3");
  // Places may repeat and come in any order, and doubled braces stand for single ones.
  EXPECT_EQ(Format("{1}×{0}{1}{{}}", std::string("個"), 2u), "2×個2{}");
  EXPECT_EQ(Format("item_icon-{0} {1} {2}", ItemId::Ink, true, "x"), "item_icon-7 True x");
  EXPECT_EQ(Format("{0} {1} {2}", 1.5f, 0.1, 20.0f), "1.5 0.1 20");
  EXPECT_EQ(Format("{0:yyyy年MM月dd日 HH:mm}まで {0}", DateTime(2024, 3, 1, 4)),
            "2024年03月01日 04:00まで 2024/03/01 04:00:00");
}

TEST(Format, WritesNumbersByLayout) {
  // Ties such as 0.125 and 1234.5 go to the even digit, giving 0.12 and 1,234. The smallest
  // int64_t has no positive counterpart, so its sign can't simply be turned. Rounding comes before
  // the choice of sign or section: -0.04 loses its minus, and 0.001 uses the third section.
  const std::tuple<const char*, FormatValue, const char*> cases[] = {
      {"{0:#,0}", 0, "0"},
      {"{0:#,0}", 1234567, "1,234,567"},
      {"{0:#,0}", -1000, "-1,000"},
      {"{0:N0}", 999, "999"},
      {"{0:N}", 999, "999.00"},
      {"{0:N0}", 1234.5, "1,234"},
      {"{0:#,0}", std::numeric_limits<int64_t>::min(), "-9,223,372,036,854,775,808"},
      {"{0:00}", 7, "07"},
      {"{0:D3}", 1234, "1234"},
      {"{0:D5}", -42, "-00042"},
      {"{0:0.00}", 3, "3.00"},
      {"{0:0.00}", 0.125, "0.12"},
      {"{0:0.00}", 0.375f, "0.38"},
      {"{0:0.00}", 9.999, "10.00"},
      {"{0:0.####}", 1.5, "1.5"},
      {"{0:0.}", 2.0, "2"},
      {"{0:#.##}", 12.5f, "12.5"},
      {"{0:#.##}", 0.5, ".5"},
      {"{0:0.0}", -0.04, "0.0"},
      {"{0:+0.00;-0.00;0.00}", 1.5, "+1.50"},
      {"{0:+0.00;-0.00;0.00}", -1.5, "-1.50"},
      {"{0:+0.00;-0.00;0.00}", 0.001, "0.00"},
      {"{0:0pt}", 5, "5pt"},
  };
  for (const auto& [pattern, value, expected] : cases)
    EXPECT_EQ(FormatValues(pattern, {&value, 1}), expected) << pattern;
}

TEST(Format, LogsAWrongPatternAndGivesItBack) {
  int errors = 0;
  const Log::Listener listener([&](Log::Level level, std::string_view) { errors += level == Log::Level::Error; }, true);
  // The last index is too large for 32 bits and must be refused, not wrapped.
  const char* const wrong[] = {"{1}", "{0", "0}", "{}", "{x}", "{-1}", "{0:pt}", "{0:N-1}", "{99999999999}"};
  for (const char* pattern : wrong) EXPECT_EQ(Format(pattern, 5), pattern);
  EXPECT_EQ(errors, std::ssize(wrong));
}

}  // namespace
