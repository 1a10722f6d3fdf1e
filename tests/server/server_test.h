// The fixture of the server's rules: the sample content, a prepared player, a fixed time and seed, and no client.
#pragma once

#include <gtest/gtest.h>

#include <unistd.h>

#include "core/files.h"
#include "core/formats/compression.h"
#include "core/formats/master_data.h"
#include "core/log.h"
#include "server/endpoint.h"
#include "server/faulty_server.h"
#include "tests/server/prepared_home.h"
#include "tests/server/status.h"
#include "tools/content/sheets.h"

// The server goes on as if it had other content.
template <class T>
void SetTable(Server::Call& call, T table) {
  const_cast<T&>(call.Master<T>()) = std::move(table);
}

class ServerTest : public testing::Test {
 protected:
  explicit ServerTest(const std::string& playersFile = ":memory:") {
    Start(playersFile);
    uid = server->AddPreparedPlayer("ハル", "phone");
  }
  ~ServerTest() override {
    server.reset();
    (void)Files::Delete(PlayersFile());
    (void)Files::Delete(changed_);
  }
  // For tests that need the players in a file, which is deleted after the test.
  static std::string PlayersFile() { return fmt::format("{}players{}.sqlite", testing::TempDir(), getpid()); }
  // Starts the server, or restarts it at the time that it has reached.
  void Start(const std::string& playersFile, const std::filesystem::path& content = SampleContent()) {
    const DateTime now = server ? server->Now() : start;
    server.emplace(playersFile, content);
    BeginAsUsual(*server);
    server->SetNow(now);
  }
  using Sheets = std::vector<Z8MasterData::Sheet>;  // by their numbers
  // Does the same with the sample content's sheets changed.
  void StartChanged(const std::string& playersFile, const std::function<void(Sheets&)>& change) {
    Sheets sheets = Content::ReadSheets("content/sheets").value();
    change(sheets);
    ASSERT_TRUE(Files::Write(changed_ / "Tables/Z8MasterData", Deflate::Pack(Z8MasterData::Build(sheets))));
    const char* const list = "Tables/Z8FileAssetList.z8dedo";  // the server reads no sheets without it
    ASSERT_TRUE(Files::Write(changed_ / list, Files::Read(SampleContent() / list).value()));
    Start(playersFile, changed_);
  }

  Server::ServerReply Send(const std::string& path, const std::string& body, int key) {
    const OrderedMap<std::string, std::string> headers{
        {"x-did", "phone"}, {"x-uid", uid}, {"idempotency-key", std::to_string(key)}, {"x-seen", seen_}};
    return server->Answer({path, headers, body});
  }
  // Returns the reply, whatever its status. If the reply was lost, the next request counts as the retry of this one.
  Json Try(const std::string& path, const std::string& body = "{}") {
    const Server::ServerReply reply = Send(path, body, nextKey_);
    if (!reply.isLost) seen_ = std::to_string(nextKey_++);
    return Json::Parse(reply.body).value();
  }
  int StatusOf(const std::string& path, const std::string& body = "{}") { return Try(path, body).Int("status"); }
  Json Ask(const std::string& path, const std::string& body = "{}") {  // the test fails when it is refused
    const Json reply = Try(path, body);
    EXPECT_EQ(reply.Int("status"), 0) << path << " " << reply.Write();
    return reply;
  }
  // The next request tells that the player has seen only this notice of the last reply.
  void NoteAsSeen(const std::string& notice) { seen_ += "/" + notice; }
  Json Home() { return Ask("game/home", R"({"finish_ikusei_tutorial_flag":true})"); }
  Json User() { return Home()["user"]; }

  Json Arrange(const std::function<void(Server::Call&)>& rule) { return server->Arrange(uid, rule); }
  template <class T>
  T State() {  // a copy
    T state;
    Arrange([&](Server::Call& call) { state = call.State<T>(); });
    return state;
  }
  void Pass(TimeSpan span) { server->SetNow(server->Now() + span); }

  const DateTime start = usualDay;
  std::optional<Server::FaultyServer> server;
  std::string uid;

 private:
  const std::filesystem::path changed_ = fmt::format("{}changed{}", testing::TempDir(), getpid());
  int nextKey_ = 1000;
  std::string seen_;  // the last request whose reply has arrived
  const Log::Listener errors_{
      [](Log::Level level, std::string_view text) { EXPECT_NE(level, Log::Level::Error) << text; }, true};
};
