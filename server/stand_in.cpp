#include "server/stand_in.h"

#include <fmt/core.h>
#include <httplib.h>

#include <condition_variable>

#include "core/json.h"
#include "core/log.h"

namespace Server {

namespace {

constexpr const char* host = "127.0.0.1";

// Two programs on one port, which the library allows, would each get some of the requests.
void OnlyOne(socket_t socket) {
  const int yes = 1;
  setsockopt(socket, SOL_SOCKET, SO_REUSEADDR, &yes, sizeof yes);
}

// Whether a request could fill the memory although it is small: the library answers many ranges, unpacks bodies, and
// keeps all headers. The game and its pages send nothing of the kind.
bool FillsMemory(const httplib::Request& request) {
  constexpr size_t mostHeaders = 100;  // of up to 8 KB
  const bool hasBody = request.method != "GET" && request.method != "HEAD";
  return request.ranges.size() > 1 || request.headers.size() > mostHeaders || request.has_header("Content-Encoding") ||
         request.has_header("Transfer-Encoding") || (hasBody && !request.has_header("Content-Length"));
}

ServerRequest ToRequest(const httplib::Request& request) {
  ServerRequest result{.path = request.matches[1], .headers = {}, .body = request.body};
  for (const auto& [name, value] : request.headers) {
    std::string lower = name;
    std::ranges::transform(lower, lower.begin(), [](unsigned char letter) { return char(std::tolower(letter)); });
    result.headers[lower] = value;
  }
  return result;
}

// Sends the next part of the body. All slow replies share one connection's rate, so their parts wait for each other.
bool SendPart(const ServerReply& reply, size_t offset, httplib::DataSink& sink) {
  using Clock = std::chrono::steady_clock;
  static std::mutex mutex;
  static Clock::time_point isFree;
  constexpr size_t largest = 1400;
  const std::string_view part = std::string_view(reply.body).substr(offset, largest);
  std::unique_lock lock(mutex);
  const auto duration = std::chrono::duration<double>(double(part.size()) / (reply.rate * 1000));
  isFree = std::max(isFree, Clock::now()) + std::chrono::duration_cast<Clock::duration>(duration);
  const Clock::time_point arrival = isFree;
  lock.unlock();
  std::this_thread::sleep_until(arrival);
  return sink.write(part.data(), part.size());
}

void SitOut(const ServerReply& reply) {
  std::mutex mutex;
  std::unique_lock lock(mutex);
  std::condition_variable_any().wait_for(lock, reply.delaysEnd, reply.delay, [] { return false; });
}

void Send(const ServerReply& reply, httplib::Response& response) {
  SitOut(reply);
  constexpr int noStatus = 0;  // not even a status line that a client could take for success
  response.status = reply.isLost ? noStatus : reply.httpStatus;
  if (!reply.time.empty()) response.set_header("x-time", reply.time);
  constexpr const char* type = "application/json";
  if (reply.isLost)
    return response.set_content_provider(1, type, [](size_t, size_t, httplib::DataSink&) { return false; });
  if (reply.rate > 0 && !reply.body.empty())
    return response.set_content_provider(
        reply.body.size(), type,
        [reply](size_t offset, size_t, httplib::DataSink& sink) { return SendPart(reply, offset, sink); });
  if (!reply.isCut) return response.set_content(reply.body, type);
  // Promises one byte more than it sends.
  response.set_content_provider(reply.body.size() + 1, type,
                                [body = reply.body](size_t offset, size_t, httplib::DataSink& sink) {
                                  if (offset == 0 && !body.empty()) return sink.write(body.data(), body.size());
                                  return false;
                                });
}

}  // namespace

StandIn::StandIn(const std::string& playersFile, const std::filesystem::path& contentFolder, int port)
    : http_(std::make_unique<httplib::Server>()) {
  http_->set_payload_max_length(1 << 20);
  http_->set_pre_routing_handler([](const httplib::Request& request, httplib::Response& response) {
    if (!FillsMemory(request)) return httplib::Server::HandlerResponse::Unhandled;
    response.status = 400;
    return httplib::Server::HandlerResponse::Handled;
  });
  http_->set_tcp_nodelay(true);        // or small replies would wait 40 ms
  http_->set_keep_alive_max_count(1);  // or the server would wait for open connections when it ends
  socket_t listening = -1;
  http_->set_socket_options([&listening](socket_t socket) { OnlyOne(listening = socket); });
  ServeGame();
  ServeContent(contentFolder);
  port_ = port == 0 ? http_->bind_to_any_port(host) : http_->bind_to_port(host, port) ? port : -1;
  if (port_ <= 0)
    throw std::runtime_error(fmt::format(
        "Port {} is taken: by the game, if it is open already, or by another program. Close that first.", port));
  listen(listening, SOMAXCONN);  // the library's backlog of 5 overflows in a download, and each overflow costs a second
  game_.emplace(playersFile, contentFolder);  // not before: whoever has the port may be using the players' file
  thread_ = std::thread([this] { http_->listen_after_bind(); });
  while (!http_->is_running()) std::this_thread::yield();  // one that doesn't run yet can't be stopped
}

StandIn::~StandIn() {
  game_->EndDelays();
  http_->stop();
  thread_.join();
}

std::string StandIn::ContentAddress() const { return fmt::format("http://{}:{}/content/", host, port_); }
std::string StandIn::ApiAddress() const { return fmt::format("http://{}:{}/api/", host, port_); }

void StandIn::ServeGame() {
  // The client calls one endpoint with a slash too many.
  http_->Post("/api/+(.*)", [this](const httplib::Request& request, httplib::Response& response) {
    Send(game_->Answer(ToRequest(request)), response);
  });
}

void StandIn::ServeContent(const std::filesystem::path& folder) {
  if (!http_->set_mount_point("/content", folder))
    throw std::runtime_error(fmt::format("no folder {}", folder.string()));
  http_->set_file_request_handler([this](const httplib::Request& request, httplib::Response& response) {
    constexpr const char* type = "application/octet-stream";
    if (request.path == "/content/Tables/Z8FileAssetList.z8dedo") response.set_content(game_->FileList(), type);
    if (request.path == "/content/Tables/Z8MasterData") response.set_content(game_->MasterData(), type);
    ServerReply reply{.httpStatus = response.status, .body = response.body};
    if (!game_->SpoilContent(request.path.substr(1), reply)) return;
    response.body.clear();
    Send(reply, response);
  });
  http_->Get("/account/connect", [](const httplib::Request& request, httplib::Response& response) {
    const size_t query = request.target.find('?');
    response.set_redirect("/content/HTML/account/connect.html" +
                          (query == std::string::npos ? "" : request.target.substr(query)));
  });
  // Logs before the reply is sent, so that whoever has the reply finds its line in the log.
  http_->set_post_routing_handler([](const httplib::Request& request, const httplib::Response& response) {
    Log::Info("{} {} {}", response.status, request.method, request.path);
  });
}

}  // namespace Server
