// The whole way of the game's data: from sources over a real connection to what the game uses.
#include <gtest/gtest.h>
#include <httplib.h>
#include <netinet/in.h>
#include <sys/socket.h>

#include "core/files.h"
#include "core/formats/asset_list.h"
#include "core/formats/compression.h"
#include "core/formats/master_data.h"
#include "core/formats/package.h"
#include "core/json.h"
#include "core/log.h"
#include "server/stand_in.h"
#include "tools/content/builder.h"

namespace {

namespace fs = std::filesystem;

// Builds a small content folder from sources and serves it on the loopback address to a real HTTP
// client. The sheets are copied from a relative path, so the tests must run in the folder that
// holds content/sheets. The order of the members matters: quiet_ is made first and destroyed last,
// so it still listens while the server stops.
class RoadTest : public testing::Test {
 protected:
  RoadTest() {
    const auto put = [&](const fs::path& file, std::string_view data) {
      EXPECT_TRUE(Files::Write(folder_ / "content" / file, data));
    };
    fs::create_directories(folder_ / "content/art");
    put("html/help/help.html", "<h1>Help</h1>");
    put("files/card_icon_1.svg", R"(<svg xmlns="http://www.w3.org/2000/svg" width="40" height="40"/>)");
    fs::copy("content/sheets", folder_ / "content/sheets");
    put("files/tap_se.sound", "wood 0 0.1 0.5 C5");
    // The server is given the built network folder, so building and publishing come before it
    // starts.
    Content::BuildContent({folder_, folder_ / "content", folder_ / "built"});
    Content::Publish(folder_ / "built");
    servers_ = std::make_unique<Server::StandIn>(":memory:", folder_ / "built/network");
    client_ = std::make_unique<httplib::Client>("127.0.0.1", servers_->Port());
  }
  ~RoadTest() { fs::remove_all(folder_); }

  // An empty result stands for a lost connection as well as for a status other than 200, and the
  // tests below use it as the sign of failure.
  Bytes Fetch(const std::string& path) {
    const auto reply = client_->Get("/content/" + path);
    return reply && reply->status == 200 ? reply->body : "";
  }
  Package FetchPackage(const std::string& name) {
    return Package::Open(Lzma::Unpack(Fetch("Files/Android/" + name)).value()).value();
  }

  Log::Listener quiet_{[](Log::Level, std::string_view) {}, true};
  const fs::path folder_ = fs::path(testing::TempDir()) / ("road" + std::to_string(getpid()));
  std::unique_ptr<Server::StandIn> servers_;
  std::unique_ptr<httplib::Client> client_;
};

TEST_F(RoadTest, LeadsFromTheTitleToASpriteAndASound) {
  const auto title = client_->Post("/api/game/title", "{}", "application/json");
  ASSERT_TRUE(title);
  // sizeof counts the closing zero too, so 20 - 1 = 19 characters are expected.
  EXPECT_EQ(title->get_header_value("x-time").size(), sizeof "2024-04-01 12:00:00" - 1);
  const std::string masterName = Json::Parse(title->body).value().String("master_name");

  const auto list = ReadAssetList(Deflate::Unpack(Fetch("Tables/Z8FileAssetList.z8dedo")).value());
  ASSERT_TRUE(list) << list.error();
  EXPECT_EQ(list->size(), 3u);
  const auto master = Z8MasterData::GetRootAsMasterData(Deflate::Unpack(Fetch("Tables/" + masterName)).value());
  ASSERT_TRUE(master) << master.error();
  EXPECT_EQ(master->Master(0)->Data(0)->Rows(2), "50");

  EXPECT_EQ(Fetch("HTML/help/help.html"), "<h1>Help</h1>");
  const Package icon = FetchPackage("card_icon_1"), sound = FetchPackage("tap_se");
  EXPECT_EQ(ReadPicture(icon.Entries()[0].data.data).value().sprites[0].name, "card_icon_1");
  // Ogg data begins with these four letters, so the line of notes in tap_se.sound has become
  // audio.
  EXPECT_TRUE(sound.Entries()[0].data.data.starts_with("OggS"));
}

TEST_F(RoadTest, KeepsToItsFolderAndBreaksConnectionsOnlyWhenTold) {
  EXPECT_EQ(client_->Get("/content/Files/none")->status, 404);
  EXPECT_EQ(client_->Get("/content/../built")->status, 404);
  EXPECT_EQ(client_->Get("/content/%2e%2e/built")->status, 404);
  // The cut is used up by one request: this Post gets no reply, and the next Post gets one.
  servers_->Game().AnswerBadly({.isCut = true});
  EXPECT_FALSE(client_->Post("/api/game/title"));
  servers_->Game().KeepRequests();
  EXPECT_TRUE(client_->Post("/api//game/title", {{"X-Os", "android"}}, "", "")) << "a slash too many";
  EXPECT_EQ(servers_->Game().KeptRequests().back().headers.at("x-os"), "android");

  // 2 << 20 bytes are 2 MiB. The server may close the connection while the client is still
  // sending, so a missing reply is accepted as well as a 413.
  const auto huge = client_->Post("/api/game/title", std::string(2 << 20, ' '), "application/json");
  EXPECT_TRUE(!huge || huge->status == 413);
  EXPECT_EQ(servers_->Game().KeptRequests().back().headers.at("x-os"), "android") << "it went no further";

  // With a path, the cut waits for a request that matches it. The help page neither suffers from
  // it nor uses it up; the first fetch of tap_se does, and the second arrives.
  servers_->Game().AnswerBadly({.path = "content/Files/", .isCut = true});
  EXPECT_NE(Fetch("HTML/help/help.html"), "");
  EXPECT_EQ(Fetch("Files/Android/tap_se"), "");
  EXPECT_NE(Fetch("Files/Android/tap_se"), "");
  EXPECT_THROW(Server::StandIn(":memory:", folder_ / "built/network", servers_->Port()), std::runtime_error);
}

// As no client would write it: returns the status.
int StatusOf(int port, const std::string& request) {
  // A plain socket sends the bytes exactly as they are written in the test.
  const int connection = socket(AF_INET, SOCK_STREAM, 0);
  const sockaddr_in address{
      .sin_family = AF_INET, .sin_port = htons(uint16_t(port)), .sin_addr = {htonl(INADDR_LOOPBACK)}};
  EXPECT_EQ(connect(connection, reinterpret_cast<const sockaddr*>(&address), sizeof address), 0);
  EXPECT_EQ(send(connection, request.data(), request.size(), MSG_NOSIGNAL), ssize_t(request.size()));
  std::string reply(64, ' ');
  // The status line may arrive in pieces, so this waits for 64 bytes or the end of the connection.
  EXPECT_GT(recv(connection, reply.data(), reply.size(), MSG_WAITALL), 0);
  close(connection);
  // Skips the nine characters of "HTTP/1.1 ", and atoi stops at the next space: "HTTP/1.1 404 Not
  // Found" gives 404. Without a reply the string is still blank, and the result is 0.
  return std::atoi(reply.substr(std::string_view("HTTP/1.1 ").size()).c_str());
}

TEST_F(RoadTest, RefusesRequestsThatWouldFillTheMemory) {
  const std::string get = "GET /content/HTML/help/help.html HTTP/1.1\r\n", post = "POST /api/game/title HTTP/1.1\r\n";
  std::string headers;
  for (int i = 0; i < 100; ++i) headers += "X: y\r\n";
  // The loop adds one more line end to each request. It closes the headers where there is no body,
  // and it completes the chunked body, which is therefore not refused for a missing end. Repeated
  // ranges could multiply the reply, gzip can unpack to far more than was sent, and chunks don't
  // tell the whole size in advance.
  const std::pair<int, std::string> requests[] = {
      {200, get},
      {206, get + "Range: bytes=4-\r\n"},
      {400, get + "Range: bytes=0-,0-\r\n"},
      {200, post + "Content-Length: 2\r\n\r\n{}"},
      {400, post + "Content-Length: 2\r\nContent-Encoding: gzip\r\n\r\n{}"},
      {400, post + "Content-Length: 2\r\nTransfer-Encoding: chunked\r\n\r\n2\r\n{}\r\n0\r\n"},
      {400, post + "\r\n{}"},
      {400, post + "Content-Length: 2\r\n" + headers + "\r\n{}"},
  };
  for (const auto& [status, request] : requests)
    EXPECT_EQ(StatusOf(servers_->Port(), request + "\r\n"), status) << request;
}

}  // namespace
