// HTTP requests for the main thread. They run in the background; the caller polls for the reply:
//   const auto request = Http::Get(address);
//   co_await Until([&] { return request->Done(); });
#pragma once

#include "core/formats/bytes.h"
#include "core/ordered_map.h"
#include "core/pending.h"

using HttpHeaders = OrderedMap<std::string, std::string>;

// A request to send.
struct HttpCall {
  std::string method, address;
  HttpHeaders headers;
  Bytes body;
  double timeout = 0;  // in seconds; 0: no limit
};

// A request, running or done. Destroying it aborts it.
class HttpRequest {
 public:
  virtual ~HttpRequest() = default;
  virtual void Abort();

  bool Done();
  double Progress();  // 0 to 1; rises with each part that arrives, even when the total length is unknown

  // The outcome, once it is done.
  bool NetworkError() const { return networkError_; }      // no reply came, or only a part of it
  bool HttpError() const { return reply_.status >= 300; }  // redirections aren't followed: they are errors too
  const std::string& Error() const { return error_; }      // empty if all went well
  int Status() const { return reply_.status; }             // 0 without a reply
  std::string Header(std::string_view name) const;         // in any letter case; empty if there is none
  const Bytes& Body() const { return reply_.body; }

 protected:
  struct Reply {
    int status = 0;
    HttpHeaders headers;  // with lower-case names
    Bytes body;
  };
  // Called when the caller polls. Reports what has happened through SetProgress and End; isn't called after End.
  virtual void Update() {}
  void SetProgress(double progress) { progress_ = progress; }
  void End(Reply reply, std::string_view networkError = "");

 private:
  bool done_ = false, networkError_ = false;
  double progress_ = 0;
  Reply reply_;
  std::string error_;
  std::optional<Pending> pending_{std::in_place};  // until the request is done
};

// Sends requests over the network. Tests replace it with scripted replies.
class HttpTransport {
 public:
  virtual ~HttpTransport() = default;
  virtual std::unique_ptr<HttpRequest> Start(HttpCall call) = 0;
};

namespace Http {

std::unique_ptr<HttpRequest> Get(std::string address, HttpHeaders headers = {});
std::unique_ptr<HttpRequest> Post(std::string address, Bytes body, HttpHeaders headers, double timeout);

std::string Escape(std::string_view text);  // for use as one part of an address
std::string Unescape(std::string_view part);
std::string HostOf(const std::string& address);  // empty if this isn't an address

void Use(HttpTransport* transport);  // replaces the transport; null: back to the network

}  // namespace Http
