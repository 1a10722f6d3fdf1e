/*
 * Pins down the Json type by the text it writes, the members it reads and the wording of its
 * errors. Text enters through JsonOf, which marks the test as failed on a parse error and goes on
 * with null; reads that ought to fail go through ErrorOf, which turns a JsonError into its
 * message. Several tests loop over a table of cases, so a new case is one more row. The expected
 * strings are exact, so member order and number format count as behaviour.
 */
#include "core/json_place.h"

#include <gmock/gmock.h>

namespace {

using testing::HasSubstr;

Json JsonOf(std::string_view text) {
  const auto json = Json::Parse(text);
  // ADD_FAILURE and not FAIL: the fatal macro returns without a value, which a function returning
  // Json can't do.
  if (!json) ADD_FAILURE() << text << ": " << json.error();
  return json.value_or(nullptr);
}

// Gives "none" when nothing was thrown, so a missing error shows up as a mismatch of texts.
// Exceptions of other types pass through and fail the test.
std::string ErrorOf(const std::function<void()>& read) {
  try {
    read();
  } catch (const JsonError& error) {
    return error.what();
  }
  return "none";
}

TEST(Json, WritesThreeKindsOfEmpty) {
  EXPECT_EQ(Json().Write(), "");
  EXPECT_EQ(Json::Object().Write(), "{}");
  EXPECT_EQ(Json(nullptr).Write(), "null");
  EXPECT_EQ(Json(std::vector<int>{}).Write(), "[]");
  // A default Json writes nothing by itself but becomes {} as the value of a member.
  EXPECT_EQ(Json().Set("inner", Json()).Write(), R"({"inner":{}})");
}

TEST(Json, BuildsBodiesInTheOrderOfTheCalls) {
  enum class CardId { None = -1 };
  Json body = Json::Object({{"type", 2}, {"name", "魔法"}, {"lock", true}});
  // The second Set of "type" changes its value from 2 to 1 but leaves it in first place. The enum
  // is written as its number, and 0.1f as 0.1, without the extra digits that widening to double
  // would bring.
  body.Set("ids", std::vector{3, 1, 2}).Set("card", CardId::None).Set("rate", 0.1f).Set("type", 1);
  // Add turns a default Json into a list, as Set turns it into an object.
  body.Set("rooms", Json().Add(Json::Object({{"no", 5}})).Add(nullptr));
  EXPECT_EQ(body.Write(),
            R"({"type":1,"name":"魔法","lock":true,"ids":[3,1,2],"card":-1,"rate":0.1,"rooms":[{"no":5},null]})");
}

TEST(Json, ComesBackAsItWasWritten) {
  // Numbers keep their form: 1.0 stays apart from 1, 9007199254740993 is 2^53 + 1, which a double
  // can't hold, and integers beyond 64 bits keep all their digits.
  const char* const texts[] = {
      R"({"z":1,"a":{"10":[],"9":{}},"m":[true,false,null]})",
      R"([1.0,0.25,-3,1e+300,9007199254740993,-9223372036854775808])",
      R"([18446744073709551616,123456789012345678901234567890])",
      R"("quote\" slash\\ line\n tab\u0009 魔😀")",
  };
  for (const char* text : texts) EXPECT_EQ(JsonOf(text).Write(), text);
  // The last value of a repeated member wins, in the place of the first.
  EXPECT_EQ(JsonOf(R"({"a":1,"b":2,"a":3})").Write(), R"({"a":3,"b":2})");
  EXPECT_EQ(Json("a\xFF").Write(), "\"a\uFFFD\"") << "what we write we can read";
}

TEST(Json, ReadsMembersExactly) {
  const Json reply =
      JsonOf(R"({"id":12,"rate":1.5,"lock":false,"name":"12","gone":null,"long":2147483648,"list":[7]})");
  EXPECT_EQ(reply.Int("id"), 12);
  EXPECT_EQ(reply.Long("long"), 2147483648);
  EXPECT_EQ(reply.Number("rate") + reply.Number("id"), 13.5);
  EXPECT_EQ(reply.Bool("lock"), false);
  EXPECT_EQ(reply.String("name"), "12");
  EXPECT_EQ(reply["list"].Items()[0].Int(), 7);

  // A fallback covers a member that is null or absent, but not one of the wrong type: Int("name",
  // 0) below still throws.
  EXPECT_EQ(reply.Int("gone", 5), 5);
  EXPECT_EQ(reply.String("nowhere", ""), "");
  EXPECT_TRUE(reply["gone"].IsNull());
  EXPECT_FALSE(reply.Has("gone"));
  EXPECT_FALSE(reply.Has("nowhere"));

  const std::pair<std::function<void()>, const char*> wrong[] = {
      {[&] { reply.Int("nowhere"); }, "no member \"nowhere\""},
      {[&] { reply["nowhere"]; }, "no member \"nowhere\""},
      {[&] { reply.Int("gone"); }, "member \"gone\": null instead of an integer"},
      {[&] { reply.Int("name", 0); }, "member \"name\": a text instead of an integer"},
      {[&] { reply.Int("rate"); }, "member \"rate\": a number instead of an integer"},
      {[&] { reply.Int("lock"); }, "member \"lock\": a flag instead of an integer"},
      {[&] { reply.Int("long"); }, "member \"long\": 2147483648 is beyond 32 bits"},
      {[&] { reply.String("id"); }, "member \"id\": an integer instead of a text"},
      {[&] { reply.Bool("id"); }, "member \"id\": an integer instead of a flag"},
      {[&] { reply["list"].Has("id"); }, "a list instead of an object"},
      {[&] { reply["id"].Items(); }, "an integer instead of a list"},
  };
  for (const auto& [read, error] : wrong) EXPECT_EQ(ErrorOf(read), error);
}

TEST(Json, FindsThePlaceOfAnError) {
  const Json reply = JsonOf(R"({"user":{"cards":[{"id":1},{"id":"2","exp":[[],{}]}]}})");
  const Json card = reply["user"]["cards"].Items()[1];  // a copy, as records make them
  // The place is the path of the value being read, without the member asked for: card.Int("id")
  // gives user.cards[1]. It is empty for the root and for an error that no Json value raised.
  const std::pair<std::function<void()>, const char*> wrong[] = {
      {[&] { reply.Int("id"); }, ""},
      {[&] { card.Int("id"); }, "user.cards[1]"},
      {[&] { card["exp"].Items()[1].Int("id"); }, "user.cards[1].exp[1]"},
      {[&] { reply["user"]["cards"].Items()[0]["id"].Items(); }, "user.cards[0].id"},
      {[&] { throw JsonError("a record's own"); }, ""},
  };
  for (const auto& [read, place] : wrong) {
    try {
      read();
      ADD_FAILURE() << "no error in " << place;
    } catch (const JsonError& error) {
      EXPECT_EQ(PlaceIn(reply, error), place) << error.what();
    }
  }
}

TEST(Json, GivesThePlainTextForLenientReading) {
  const std::pair<const char*, const char*> cases[] = {
      {"\"a\\\"b\"", "a\"b"},
      {"12", "12"},
      {"3.0", "3"},
      {"1.5", "1.5"},
      {"true", "True"},
      {"-7e2", "-700"},
      {"99999999999999999999", "99999999999999999999"},
  };
  for (const auto& [json, text] : cases) EXPECT_EQ(JsonOf(json).ToText(), text);
  EXPECT_THROW(Json(nullptr).ToText(), JsonError);
}

TEST(Json, CopiesStayAsTheyWere) {
  Json first = JsonOf(R"({"card":{"exp":1}})");
  Json second = first;
  Json card = first["card"];
  card.Set("exp", 2);
  // The argument is the value from before the call, so "self" holds exp 1 and has no "self" of its
  // own. Replacing "card" afterwards leaves it ahead of "self".
  second.Set("self", second).Set("card", card);
  EXPECT_EQ(first.Write(), R"({"card":{"exp":1}})");
  EXPECT_EQ(second.Write(), R"({"card":{"exp":2},"self":{"card":{"exp":1}}})");
}

TEST(Json, TellsWhatIsWrongWithAText) {
  // Columns count from 1: in the third text the stray x is the 17th character. A million open
  // brackets must end in an error, not in an exhausted stack.
  const std::pair<std::string, const char*> cases[] = {
      {"", "column 1"},
      {"<html>", "column 1"},
      {R"({"secret":"abc" x})", "column 17"},
      {"{} {}", "column 4"},
      {"[1,]", "column 4"},
      {"\"\xFF\"", "UTF-8"},
      {"[1e999]", "overflow"},
      {std::string(1'000'000, '['), "nested"},
  };
  for (const auto& [text, error] : cases) {
    const auto json = Json::Parse(text);
    // Ends the test here, since error() may be read only after a failed parse.
    ASSERT_FALSE(json) << text;
    EXPECT_THAT(json.error(), HasSubstr(error));
    EXPECT_THAT(json.error(), Not(HasSubstr("abc"))) << "content must not reach the log";
  }
}

}  // namespace
