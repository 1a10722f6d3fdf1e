// Leads the client's requests to a stand-in server of this process instead of the one that "serve" runs.
#pragma once

#include "core/http.h"
#include "server/stand_in.h"

class StandInTransport : public HttpTransport {
 public:
  explicit StandInTransport(const Server::StandIn& server)
      : address_(server.ContentAddress().substr(0, server.ContentAddress().find("content/"))) {
    Http::Use(this);
  }
  ~StandInTransport() override { Http::Use(nullptr); }

  std::vector<std::string> asked;  // the last part of each request's path

  std::unique_ptr<HttpRequest> Start(HttpCall call) override {
    constexpr std::string_view usual = "http://127.0.0.1:8700/";
    if (call.address.starts_with(usual)) call.address.replace(0, usual.size(), address_);
    asked.push_back(call.address.substr(call.address.rfind('/') + 1));
    Http::Use(nullptr);
    auto request = call.method == "GET" ? Http::Get(call.address, call.headers)
                                        : Http::Post(call.address, call.body, call.headers, call.timeout);
    Http::Use(this);
    return request;
  }

 private:
  const std::string address_;
};
