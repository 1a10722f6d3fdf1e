// earlier_players/ holds players of earlier builds, who together have each member that was ever saved.
#include <set>

#include "server/base/players.h"
#include "server/boot/missed_results.h"
#include "server/boot/profile.h"
#include "server/items/rewards.h"
#include "server/training/runs.h"
#include "tests/server/server_test.h"

namespace {

using namespace Server;

const std::string earlierPlayers = "tests/server/earlier_players/";

std::map<std::string, Json> EarlierPlayers() {  // their states, by uid
  std::map<std::string, Json> players;
  for (const std::string& name : Files::List(earlierPlayers))
    players[name.substr(0, name.find('.'))] = Json::Parse(Files::Read(earlierPlayers + name).value()).value();
  return players;
}

struct EarlierPlayersTest : ServerTest {
  EarlierPlayersTest() {
    server->Arrange("", [](Call& call) {
      for (const auto& [earlierUid, states] : EarlierPlayers()) {
        Player& player = call.players.Add(earlierUid, "phone");
        for (const auto& [name, saved] : states.Members()) player.Edit(name, saved);
      }
    });
  }
};

void AddLines(const std::string& path, const Json& value, std::set<std::string>& lines) {
  const std::string text = value.Write();
  if (value.IsObject()) {
    for (const auto& [name, member] : value.Members()) AddLines(path + "/" + name, member, lines);
  } else if (text.starts_with("[{")) {
    for (int index = 0; const Json& item : value.Items()) AddLines(fmt::format("{}/{}", path, index++), item, lines);
  } else {
    lines.insert(path + " " + text);
  }
}

std::vector<std::string> Lost(const std::string& name, const Json& before, const Json& now) {
  std::set<std::string> linesBefore, linesNow;
  AddLines(name, before, linesBefore);
  AddLines(name, now, linesNow);
  std::vector<std::string> lost;
  std::ranges::set_difference(linesBefore, linesNow, std::back_inserter(lost));
  return lost;
}

// Whoever renames a member of a saved state, or moves it, learns here that players would lose it.
TEST_F(EarlierPlayersTest, KeepAllThatTheyHad) {
  for (const auto& [earlierUid, states] : EarlierPlayers()) {
    for (const auto& [name, saved] : states.Members()) {
      const SavedState* const state = FindSavedState(name);
      ASSERT_TRUE(state) << name;
      if (saved.Has("toldTo")) continue;  // the notices have another form now: see below
      EXPECT_EQ(Lost(name, saved, state->write(state->read(saved).get())), std::vector<std::string>()) << earlierUid;
    }
  }
}

// What a state saves of a value that it has read at some place. It throws JsonError when the value doesn't fit there.
using Save = std::function<Json(const Json& value)>;

bool Fits(const Save& save, const Json& value) try {
  save(value);
  return true;
} catch (const JsonError&) {
  return false;
}

// A value for that place with all that can be saved there: no list, map or optional is empty.
Json Whole(const Save& save) {
  for (const Json& plain : {Json(1), Json(true), Json("2027-01-01 04:00:00")})
    if (Fits(save, plain)) return save(plain);
  if (Fits(save, Json::Object())) {
    Json::MemberMap members = save(Json::Object()).Members();
    if (members.empty()) members["1"];  // a map's
    for (auto& [name, member] : members)
      member = Whole([&](const Json& value) { return save(Json::Object({{name, value}}))[name]; });
    return Json::Object(members);
  }
  if (!Fits(save, Json::ItemList()))
    throw std::logic_error("no value fits: does Renew need members that may be missing?");
  return Json::ItemList{Whole([&](const Json& item) { return save(Json::ItemList{item}).Items().front(); })};
}

// A player who has what the others lack; none when they lack nothing.
struct Missing {
  std::vector<std::string> lines;
  Json::MemberMap states;
};
Missing FindMissing() {
  std::set<std::string> known;
  for (const auto& [uid, states] : EarlierPlayers()) AddLines("", states, known);
  Missing missing;
  for (const auto& [name, state] : AllSavedStates()) {
    if (name == "workshop") continue;  // of call_test.cpp
    const Json whole = Whole([&](const Json& saved) { return state->write(state->read(saved).get()); });
    std::set<std::string> lines;
    AddLines(fmt::format("/{}", name), whole, lines);
    if (std::ranges::includes(known, lines)) continue;
    std::ranges::set_difference(lines, known, std::back_inserter(missing.lines));
    missing.states.Add(name, whole);
  }
  return missing;
}

// Named after the first member that was missing, so that two branches can each add one.
void AddPlayer(const Missing& missing) {
  const std::string& line = missing.lines.front();  // "/shop/bought/1 5"
  const std::string name = Strings::Replace(line.substr(1, line.find(' ') - 1), "/", "-");
  std::string text;
  for (const auto& [state, saved] : missing.states)
    text += fmt::format("{}{}:{}", text.empty() ? "{\n" : ",\n", Json(state).Write(), saved.Write());
  ASSERT_TRUE(Files::Write(earlierPlayers + name + ".json", text + "\n}\n"));
}

// The test above guards only what the files hold.
TEST(EarlierPlayers, HaveAllThatIsSaved) {
  const Missing missing = FindMissing();
  if (!missing.lines.empty() && std::getenv("ADD_PLAYER")) return AddPlayer(missing);
  EXPECT_EQ(missing.lines, std::vector<std::string>())
      << "Add a player who has them:\nADD_PLAYER=1 build/tests --gtest_filter='EarlierPlayers*HaveAll*'";
}

TEST_F(EarlierPlayersTest, PlayOnAndAreFound) {
  uid = "newcomer";
  Ask("game/login");
  const Json profile = User()["data"];
  server->Arrange("", [&](Call& call) {  // the indices name members, too
    const std::vector<std::string> found{uid};
    EXPECT_EQ(call.players.UidsWith(Players::Sign::FriendId, profile.String("friend_id")), found);
    EXPECT_EQ(call.players.UidsWith(Players::Sign::PartOfName, profile.String("player_name")), found);
  });
}

TEST_F(EarlierPlayersTest, AreToldWhatTheyHadNotSeen) {
  uid = "states-1";
  Arrange([this](Call& call) {
    call.players.Find(uid)->did = "phone";
    call.State<Tutorials>().forced = Tutorials::finished;
  });
  Ask("game/login");
  EXPECT_EQ(User()["params"].Int("previous_rank"), 1);
  Arrange([](Call& call) { EXPECT_TRUE(IsResultMissed(call, "game/trainingPartEnd")); });
}

// The title's reward group has got another number since, and the event's turn is over.
TEST_F(EarlierPlayersTest, GetTheTitleThatTheirTrainingHasEarned) {
  uid = "training-lateSteps";
  Arrange([this](Call& call) { call.players.Find(uid)->did = "phone"; });
  server->SetNow(State<Training>().run->autoEnd.AddDays(1));
  Ask("game/trainingAutoResult");
  EXPECT_TRUE(State<Collections>().titles.contains(106));
}

// As the builds of 28 and 30 December have saved it. The latter struck out by null what had been seen.
TEST_F(EarlierPlayersTest, AreToldWhatWasKeptInOtherForms) {
  constexpr std::pair<const char*, const char*> forms[] = {
      {R"({"waiting":{"user/caulis_epilogue_ids":[3]},"told":{"!title":[4,5]},"toldTo":"k"})",
       R"({"last":{"game/trainingPartEnd":{"reply":{"status":0,"spot":[5],"story":{"main":[6]}},"isMissed":true}}})"},
      {R"({"waiting":{"user/caulis_epilogue_ids":[3],"spot":null},"told":{"k/!title":[4,5],"k/story/main":null}})",
       R"({"last":{"game/trainingPartEnd":{"reply":{"status":0,"spot":[5],"!title":null,"story":{"main":[6],"card":null}},
           "key":"k2","isMissed":true}}})"}};
  for (const auto& [notices, results] : forms) {
    Arrange([&](Call& call) {
      call.Edit("notices", Json::Parse(notices).value());
      call.Edit("results", Json::Parse(results).value());
    });
    Ask("game/login");
    const Json home = Home();
    EXPECT_EQ(home["!title"].Write(), "[4,5]");
    EXPECT_EQ(home["user"]["caulis_epilogue_ids"].Write(), "[3]");
    EXPECT_FALSE(home.Has("spot")) << "it comes with the result";
    Ask("game/trainingStop");
    const Json later = Home();
    EXPECT_EQ(later["spot"].Write(), "[5]");
    EXPECT_EQ(later["story"].Write(), R"({"main":[6]})");
    EXPECT_FALSE(later.Has("!title"));
  }
}

const Endpoint report("test/earlierReport", By::Player, [](Call& call) { call.Reply("paid", 5); }, Repeat::SameReply);

// The builds before 30 December kept an answer together with what it told.
TEST_F(EarlierPlayersTest, AreToldNothingTwiceByAnAnswerThatComesAgain) {
  Ask("test/earlierReport");
  Arrange([](Call& call) {
    std::string answered = call.player.Saved()["answered"].Write();
    answered.replace(answered.find(R"("paid")"), 0, R"("!title":[4],"story":{"main":[6]},)");
    call.Edit("answered", Json::Parse(answered).value());
  });
  Ask("game/login");
  const Json again = Ask("test/earlierReport");
  EXPECT_EQ(again.Int("paid"), 5);
  EXPECT_FALSE(again.Has("!title"));
  EXPECT_FALSE(again["story"].Has("main"));
}

}  // namespace
