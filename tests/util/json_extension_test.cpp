/*
 * Checks readers that go by the text of a JSON value and not by its type, so that 12 and "12" give
 * the same number. The TryGet functions return false when a value does not fit and overwrite the
 * target even then, while the Get functions throw JsonError. Lists are read completely or not at
 * all, and dates tell a missing value from a wrong one. The last test covers the readable output.
 */
#include "util/json_extension.h"

#include <gmock/gmock.h>

namespace {

using namespace JsonExtension;
using testing::ElementsAre;
using testing::IsEmpty;

enum class Chara { none, a, b };
struct CharaName {
  std::string_view name;
  Chara value;
};
// TryGetEnum finds this through the type Chara. "none" has no entry, so it cannot be read by name.
std::span<const CharaName> NamesOf(Chara) {
  static constexpr CharaName names[] = {{"a", Chara::a}, {"b", Chara::b}};
  return names;
}

// A value, and what each kind of reading makes of it: "-" for nothing.
TEST(JsonExtensionTest, ReadsByTheText) {
  struct Row {
    const char *value, *text, *integer, *number, *flag, *chara;
  };
  // Some rows worth knowing: the comma in "1,5e1" is skipped, which leaves 15e1 = 150. 5000000000
  // is beyond the 2147483647 of an int but fits a float. An enum accepts its exact name, hence "b"
  // but not "B", or a whole number, even 12, which has no name.
  for (const Row& row : {Row{"null", "-", "-", "-", "-", "-"},
                         {"12", "12", "12", "12", "-", "12"},
                         {"3.0", "3", "3", "3", "-", "3"},
                         {"1.5", "1.5", "-", "1.5", "-", "-"},
                         {"\" 12 \"", " 12 ", "12", "12", "-", "12"},
                         {"\"1,5e1\"", "1,5e1", "-", "150", "-", "-"},
                         {"5000000000", "5000000000", "-", "5e+09", "-", "-"},
                         {"true", "True", "-", "-", "1", "-"},
                         {"\"TRUE\"", "TRUE", "-", "-", "1", "-"},
                         {"\"b\"", "b", "-", "-", "-", "2"},
                         {"\"B\"", "B", "-", "-", "-", "-"}}) {
    // Doubled braces are fmt's way of writing one, so the row "12" becomes {"a":12}.
    const Json json = Json::Parse(fmt::format("{{\"a\":{}}}", row.value)).value();
    std::string text = "before";
    // The variables start with values that differ from a reset, so that one left untouched would
    // show.
    int integer = 7;
    float number = 7;
    bool flag = true;
    Chara chara = Chara::a;
    EXPECT_EQ(TryGetString(json, "a", text) ? text : "-", row.text) << row.value;
    EXPECT_EQ(TryGetInt(json, "a", integer) ? fmt::format("{}", integer) : "-", row.integer) << row.value;
    EXPECT_EQ(TryGetFloat(json, "a", number) ? fmt::format("{:.9g}", number) : "-", row.number) << row.value;
    EXPECT_EQ(TryGetBool(json, "a", flag) ? fmt::format("{:d}", flag) : "-", row.flag) << row.value;
    EXPECT_EQ(TryGetEnum(json, "a", chara) ? fmt::format("{}", int(chara)) : "-", row.chara) << row.value;
    // Both sides would be plain pointers without the string_view, and the comparison would go by
    // address.
    if (row.integer == std::string_view("-")) {
      EXPECT_EQ(integer, 0) << "nothing stays from before";
      EXPECT_THROW(GetInt(json, "a"), JsonError);
    }
  }
  EXPECT_THROW(GetString(Json::Object(), "a"), JsonError);
}

TEST(JsonExtensionTest, ListsAreReadWhole) {
  const Json json = Json::Parse(R"({"a":[1,"2",3.0],"b":[1,null],"c":[1,"x"],"d":{},"e":4,"f":[]})").value();
  std::vector<int> list{7};
  EXPECT_TRUE(TryGetIntArray(json, "a", list));
  EXPECT_THAT(list, ElementsAre(1, 2, 3));
  for (const char* wrong : {"b", "c", "d", "e", "missing"}) {
    // Filled again for each key, since the test is that a failure empties the list. In "c" the 1
    // is readable, yet nothing of it may remain.
    list = {7};
    EXPECT_FALSE(TryGetIntArray(json, wrong, list)) << wrong;
    EXPECT_THAT(list, IsEmpty()) << wrong;
  }
  // An empty list is a success, unlike a missing one.
  EXPECT_TRUE(TryGetIntArray(json, "f", list));
}

TEST(JsonExtensionTest, AMissingDateIsNow) {
  const Json json = Json::Object({{"day", "2024/4/1"}, {"wrong", "soon"}});
  DateTime date;
  EXPECT_TRUE(TryGetDateTime(json, "day", date));
  EXPECT_EQ(date, DateTime(2024, 4, 1));
  EXPECT_FALSE(TryGetDateTime(json, "wrong", date));
  // A date that cannot be read becomes Min. The next call starts from there, so only a real
  // assignment of the present time can pass its check.
  EXPECT_EQ(date, DateTime::Min);
  EXPECT_FALSE(TryGetDateTime(json, "missing", date));
  EXPECT_LT(DateTime::Now() - date, TimeSpan::FromSeconds(60));
}

TEST(JsonExtensionTest, WritesOneValueALine) {
  // The second element contains a brace, a comma, an escaped quote and a backslash; inside a
  // string none of them may start a new line or change the indentation.
  const Json json = Json::Parse(R"({"a":1,"b":[1,"{x,\"\\"]})").value();
  EXPECT_EQ(ToReadableJsonString(json), "{\n  \"a\":1,\n  \"b\":[\n    1,\n    \"{x,\\\"\\\\\"\n  ]\n}");
}

}  // namespace
