// Sends hostile bodies to every endpoint there is. It learns the members that each one reads from its refusals.
#include <deque>

#include "data/items/item_tables.h"
#include "server/items/rewards.h"
#include "server/player/params.h"
#include "tests/server/server_test.h"

using namespace Server;

namespace {

// The first is broken JSON and the others are valid JSON that isn't an object. An endpoint has to
// refuse them all with WrongInput, whatever members it reads.
constexpr const char* noObjects[] = {"{", "[]", "[1]", "7", "\"text\"", "null"};
// The order matters: Explore builds deeper bodies on the first values that get past a member.
// Besides wrong types, the list has both limits of a 32-bit int, a number far beyond them, ids
// that are unlikely to exist, a duplicate and negative counts.
constexpr const char* values[] = {
    "1",
    "-1",
    "0",
    "987654",
    "2147483647",
    "-2147483648",
    "1e30",
    "true",
    "\"x\"",
    "[]",
    "[987654]",
    "[1,1]",
    "[-5]",
    R"([{"row_id":-7}])",
    R"({"1":-5})",
    R"({"1":2147483647})",
    R"({"987654":1})",
};

// Relies on the closing quote being the last character of the message. For `no member "slot"` that
// is 16 - 0 - 11 - 1 = 4 characters, "slot". Any other refusal gives "", which ends the search
// along that body.
std::string MissingMember(const Json& reply) {
  constexpr std::string_view lead = "no member \"";
  const std::string message = reply["debug"].String("message");
  const size_t at = message.find(lead);
  return at == message.npos ? "" : message.substr(at + lead.size(), message.size() - at - lead.size() - 1);
}

class BadInput : public ServerTest {
 protected:
  std::string Saved() {
    std::string saved;
    Arrange([&](Call& call) { saved = call.player.Saved().Write(); });
    return saved;
  }

  void ExpectSoundState() {
    Arrange([](Call& call) {
      for (const auto& [id, count] : call.State<Server::Items>().counts)
        EXPECT_TRUE(count >= 0 && count <= call.Master<ItemTable>(id).max_num) << count << " of item " << int(id);
      EXPECT_GE(RenewParams(call).tp.points, 0);
      EXPECT_GE(RenewParams(call).mp.points, 0);
    });
  }

  // Returns the member that the endpoint asks for next, if any. The fixture fails on any error in the log.
  std::string Send(const std::string& path, const std::string& body) {
    SCOPED_TRACE(path + " " + body);
    // Arrange runs outside the request, so this text is the state that a refusal has to leave
    // untouched.
    const std::string before = Saved();
    const Json reply = Try(path, body);
    if (reply.Int("status") != Ok) {
      EXPECT_TRUE(Saved() == before) << "a refusal has changed the player";
      EXPECT_NE(reply["debug"].String("message"), "");
      return MissingMember(reply);
    }
    // uid now names a deleted player, and both the check below and the requests that follow need
    // one who exists.
    if (path == "game/accountDelete") uid = server->AddPreparedPlayer("ハル", "phone");
    ExpectSoundState();
    return "";
  }

  // Every value for each member, while the members before it have the first value that gets past them.
  void Explore(const std::string& path) {
    // Bounds the search: at most 12 bodies are extended with 17 values each, so an endpoint gets
    // no more than 1 + 12 * 17 = 205 bodies from here.
    constexpr int mostMembers = 12, mostBranches = 2;
    std::deque<std::pair<Json, std::string>> open{{Json::Object(), Send(path, "{}")}};
    for (int tried = 0; !open.empty() && tried < mostMembers; ++tried, open.pop_front()) {
      const auto [body, member] = open.front();
      // A member can be reported as missing although the body has it, for instance when a nested
      // object lacks one of the same name. Setting it again would lead nowhere.
      if (member.empty() || body.Has(member)) continue;
      for (int branches = 0; const char* value : values) {
        const Json next = Json(body).Set(member, Json::Parse(value).value());
        const std::string missing = Send(path, next.Write());
        // The empty body may lead to two longer ones, and each later body to one. All values are
        // still sent; the limit applies just to what is queued.
        if (!missing.empty() && branches++ < (tried == 0 ? mostBranches : 1)) open.emplace_back(next, missing);
      }
    }
  }
};

TEST_F(BadInput, IsRefusedOrHarmlessAtEveryEndpoint) {
  for (const auto& [name, endpoint] : AllEndpoints()) {
    if (endpoint->by == By::Walk) continue;
    const std::string path(name);
    // A new player for each endpoint keeps the effects of one from deciding what the next accepts.
    uid = server->AddPreparedPlayer("ハル", "phone");
    for (const char* body : noObjects) EXPECT_EQ(StatusOf(path, body), WrongInput) << path << " " << body;
    Explore(path);
    EXPECT_EQ(StatusOf("game/home"), Ok) << "after " << path;
  }
}

}  // namespace
