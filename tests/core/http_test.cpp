/*
 * Checks Http against a small server on this machine, and ScriptedTransport against a clock that
 * the test moves by hand. Server answers from its own thread, one connection after another, while
 * Finish polls a request until it is done and collects its progress. A semaphore can tie the two
 * together, so that a piece is sent after the client has noticed the one before. The rest covers
 * errors, time limits, aborting and the handling of addresses.
 */
#include "core/http.h"

#include <gmock/gmock.h>
#include <netinet/in.h>
#include <sys/socket.h>
#include <unistd.h>

#include <chrono>
#include <semaphore>
#include <thread>

#include "tests/core/scripted_transport.h"

namespace {

using testing::ElementsAre;
using testing::Gt;
using testing::HasSubstr;
using testing::Lt;
using testing::Not;

// Answers every connection with the same pieces and then closes it. They are a moment apart, or each waits for `due`.
class Server {
 public:
  explicit Server(std::vector<std::string> pieces, std::counting_semaphore<>* due = nullptr)
      : pieces_(std::move(pieces)), due_(due) {
    // The port stays zero, so the system picks a free one, which getsockname then tells.
    sockaddr_in address{.sin_family = AF_INET, .sin_addr = {htonl(INADDR_LOOPBACK)}};
    socklen_t size = sizeof address;
    bind(listener_, reinterpret_cast<sockaddr*>(&address), size);
    listen(listener_, 64);
    getsockname(listener_, reinterpret_cast<sockaddr*>(&address), &size);
    root = "http://127.0.0.1:" + std::to_string(ntohs(address.sin_port));
    // The thread starts last, when the socket listens and the address is known.
    thread_ = std::thread([this] { Serve(); });
  }
  ~Server() {
    // The shutdown wakes accept with an error, which ends the loop. The socket is closed after the
    // join, so the thread can't use a number that has been given to something else.
    shutdown(listener_, SHUT_RDWR);
    thread_.join();
    close(listener_);
  }

  std::string root, request;  // the last request, whole; to be read when it is answered

 private:
  void Serve() {
    for (int client; (client = accept(listener_, nullptr, nullptr)) >= 0; close(client)) {
      char data[4096];
      // One read of at most 4096 bytes is enough for the headers; of a long body just the start is
      // kept. A failed read counts as empty.
      request.assign(data, size_t(std::max(recv(client, data, sizeof data, 0), ssize_t(0))));
      for (const std::string& piece : pieces_) {
        // The wait has an end, so a test that fails to release the semaphore can't block the
        // destructor forever.
        if (due_) (void)due_->try_acquire_for(std::chrono::seconds(10));
        // The client may already be gone after an abort or a timeout, and the signal for that
        // would end the process.
        send(client, piece.data(), piece.size(), MSG_NOSIGNAL);
        if (!due_) std::this_thread::sleep_for(std::chrono::milliseconds(pieces_.size() > 1 ? 30 : 0));
      }
    }
  }

  const std::vector<std::string> pieces_;
  std::counting_semaphore<>* const due_;
  const int listener_ = socket(AF_INET, SOCK_STREAM, 0);
  std::thread thread_;
};

// Waits for the request's end. Returns the values that its progress had until then.
std::vector<double> Finish(
    const std::unique_ptr<HttpRequest>& request, const std::function<void()>& onProgress = [] {}) {
  // The value at the start counts as met, and the first call of onProgress releases the first
  // piece.
  std::vector<double> met{request->Progress()};
  onProgress();
  // A request that hangs fails the test after a minute instead of blocking it.
  const auto end = std::chrono::steady_clock::now() + std::chrono::seconds(60);
  while (!request->Done() && std::chrono::steady_clock::now() < end) {
    if (const double progress = request->Progress(); progress != met.back()) {
      met.push_back(progress);
      onProgress();
    }
    std::this_thread::sleep_for(std::chrono::milliseconds(1));
  }
  EXPECT_TRUE(request->Done());
  // The last value is added even if it was met before, so the end of the list is the progress of
  // the finished request.
  met.push_back(request->Progress());
  return met;
}

TEST(Http, SendsWhatItIsTold) {
  Server server(
      {"HTTP/1.1 400 Bad Request\r\nX-Time: 2024-04-01 12:00:00\r\nContent-Length: 12\r\n\r\n{\"status\":1}"});
  // The double slash, the header without a value and the body in UTF-8 must all arrive unchanged.
  const auto request = Http::Post(server.root + "//game/title", "{\"名\":1}", {{"x-did", "d1"}, {"x-uid", ""}}, 30);
  Finish(request);
  EXPECT_THAT(server.request, HasSubstr("POST //game/title HTTP/1.1\r\n"));
  EXPECT_THAT(server.request, HasSubstr("x-did: d1\r\nx-uid:\r\n"));
  EXPECT_THAT(server.request, HasSubstr("\r\n\r\n{\"名\":1}"));
  EXPECT_THAT(server.request, Not(HasSubstr("Content-Type")));

  EXPECT_EQ(request->Status(), 400);
  // A status of 400 is an answer, not a network error, so its body and headers stay readable.
  EXPECT_TRUE(request->HttpError());
  EXPECT_FALSE(request->NetworkError());
  EXPECT_EQ(request->Error(), "HTTP status 400");
  EXPECT_EQ(request->Body(), "{\"status\":1}");
  EXPECT_EQ(request->Header("x-tIME"), "2024-04-01 12:00:00");
  EXPECT_EQ(request->Header("x-none"), "");

  Finish(Http::Post(server.root, Bytes(2'000'000, 'x'), {}, 30));
  EXPECT_THAT(server.request, Not(HasSubstr("Expect"))) << "which the library adds to long bodies";
}

TEST(Http, ReachesThisMachinePastAProxy) {
  // With this set, a request that went through the proxy would fail.
  setenv("http_proxy", "http://127.0.0.1:9", 1);  // nobody is there
  Server server({"HTTP/1.1 200 OK\r\nContent-Length: 2\r\n\r\nhi"});
  const auto request = Http::Get(server.root);
  Finish(request);
  EXPECT_EQ(request->Body(), "hi") << request->Error();
}

TEST(Http, ProgressMovesWithAndWithoutALength) {
  // Without a length the body ends when the connection closes, and the progress must still rise
  // and end at 1.
  for (const char* length : {"Content-Length: 8\r\n", ""}) {
    std::counting_semaphore<> due(0);  // each piece leaves once the one before has been noticed
    Server server({std::string("HTTP/1.1 200 OK\r\n") + length + "\r\nab", "cd", "ef", "gh"}, &due);
    const auto request = Http::Get(server.root);
    const auto progress = Finish(request, [&] { due.release(); });
    EXPECT_EQ(request->Body(), "abcdefgh");
    EXPECT_GE(progress.size(), 4u);  // the first look may come after the first piece
    EXPECT_TRUE(std::ranges::is_sorted(progress));
    EXPECT_EQ(progress.back(), 1);
  }
}

TEST(Http, TellsNetworkErrors) {
  // The server promises 100 bytes, sends four and closes. The status has arrived by then, so it
  // stays 200 beside the error.
  Server cut({"HTTP/1.1 200 OK\r\nContent-Length: 100\r\n\r\nhalf"});
  const auto half = Http::Get(cut.root);
  Finish(half);
  EXPECT_TRUE(half->NetworkError());
  EXPECT_EQ(half->Status(), 200);

  // A closed port, a scheme other than HTTP, a text that is no address, and a header value whose
  // line break would start another header.
  const std::pair<std::string, HttpHeaders> refused[] = {
      {"http://127.0.0.1:1/", {}},
      {"file:///etc/passwd", {}},
      {"nonsense", {}},
      {cut.root, {{"x-uid", "1\r\nx-admin: 1"}}},
  };
  for (const auto& [address, headers] : refused) {
    const auto request = Http::Get(address, headers);
    Finish(request);
    EXPECT_TRUE(request->NetworkError()) << address;
    EXPECT_EQ(request->Status(), 0);
    EXPECT_NE(request->Error(), "");
    EXPECT_EQ(request->Body(), "");
  }
}

TEST(Http, GivesUpInTimeAndWhenTold) {
  // Six pieces 30 milliseconds apart take longer than the limit of 50. Something keeps arriving
  // meanwhile, so the limit has to cover the whole request and not just the silence.
  Server slow({"HTTP/1.1 200 OK\r\n", "X-A: 1\r\n", "X-B: 1\r\n", "X-C: 1\r\n", "X-D: 1\r\n", "X-E: 1\r\n\r\n"});
  const auto late = Http::Post(slow.root, "", {}, 0.05);
  Finish(late);
  EXPECT_TRUE(late->NetworkError());

  const auto aborted = Http::Get(slow.root);
  auto dropped = Http::Get(slow.root);
  aborted->Abort();
  // Dropping a request that still runs must end it without waiting for the answer.
  dropped.reset();
  EXPECT_TRUE(aborted->Done());
  EXPECT_EQ(aborted->Error(), "aborted");
}

TEST(Http, CarriesDozensAtOnce) {
  const std::string body(300'000, 'x');
  Server server({"HTTP/1.1 200 OK\r\nContent-Length: 300000\r\n\r\n" + body});
  // All 40 are started before the first is awaited. The server takes one at a time, and its queue
  // of 64 holds the others.
  std::vector<std::unique_ptr<HttpRequest>> requests(40);
  for (auto& request : requests) request = Http::Get(server.root);
  for (const auto& request : requests) {
    Finish(request);
    EXPECT_EQ(request->Body().size(), body.size()) << request->Error();
  }
}

TEST(Http, FindsTheHost) {
  // The part before the @ and the path both look like hosts, but the host stands between the @ and
  // the port.
  EXPECT_EQ(Http::HostOf("https://own.example@harbour.example:8700/own.example?a"), "harbour.example");
  EXPECT_EQ(Http::HostOf("harbour"), "");
}

TEST(Http, EscapesPartsOfAddresses) {
  // Each byte of a UTF-8 letter is escaped by itself, so this one turns into three groups.
  EXPECT_EQ(Http::Escape("a b/魔#?"), "a%20b%2F%E9%AD%94%23%3F");
  EXPECT_EQ(Http::Unescape("a%20b%2F%E9%AD%94%23%3f"), "a b/魔#?");
  // The empty view still points at abc. A call that takes length zero as a request to measure the
  // text would return all three letters.
  EXPECT_EQ(Http::Escape(std::string_view("abc").substr(0, 0)), "");
}

TEST(ScriptedTransport, AnswersOnItsClock) {
  double now = 10;
  ScriptedTransport server([&] { return now; });
  // Two answers for the same address are used up in order: the first request fails, the second
  // gets the body.
  server.On("game/home", {.status = 0, .networkError = "no route"});
  server.On("game/home", {.body = "{}", .delay = 2});
  // The delay of 40 seconds exceeds the limit of 30 given below, so the request runs into its
  // limit.
  server.On("game/slow", {.delay = 40, .stalls = true});

  const auto failed = Http::Get("https://x/game/home"), answered = Http::Get("https://x/game/home");
  const auto late = Http::Post("https://x/game/slow", "body", {}, 30);
  const auto unknown = Http::Get("https://x/game/other");
  now += 1;
  EXPECT_TRUE(failed->Done());
  EXPECT_EQ(failed->Error(), "no route");
  EXPECT_TRUE(unknown->Done());
  EXPECT_THAT(unknown->Error(), HasSubstr("no answer for https://x/game/other"));
  // One of the two seconds of delay has passed.
  EXPECT_EQ(answered->Progress(), 0.5);
  EXPECT_FALSE(answered->Done());
  now += 1;
  EXPECT_TRUE(answered->Done());
  EXPECT_EQ(answered->Body(), "{}");
  // The clock shows 39.9 now. The request began at 10 and may take 30 seconds, so it ends at 40.
  now += 27.9;
  EXPECT_FALSE(late->Done());
  EXPECT_EQ(late->Progress(), 0);
  now += 0.1;
  EXPECT_TRUE(late->Done());
  EXPECT_TRUE(late->NetworkError());
  // Calls are kept in the order they were started, and the slow one was the third.
  EXPECT_EQ(server.calls[2].body, "body");
}

}  // namespace
