#pragma once

#include <fmt/core.h>
#include <httplib.h>

#include <map>
#include <mutex>
#include <set>
#include <thread>

#include "tests/wait_for.h"

// The game's own server at 127.0.0.1 and a foreign one at 127.0.0.2, where /moved leads.
class PageServer {
 public:
  PageServer() {
    server_.set_keep_alive_max_count(1);  // an open connection would hold up the end
    port_ = server_.bind_to_any_port("0.0.0.0");
    server_.set_pre_routing_handler([this](const httplib::Request& request, httplib::Response& response) {
      Note(request);
      if (!isBusy) return httplib::Server::HandlerResponse::Unhandled;
      response.status = 503;
      return httplib::Server::HandlerResponse::Handled;
    });
    server_.Get("/moved", [this](auto&, auto& response) { response.set_redirect(Foreign("/target")); });
    server_.Get(".*", [this](const httplib::Request& request, httplib::Response& response) {
      response.set_content("<!doctype html><meta charset=utf-8><body style='margin:0'>" + pages[request.path],
                           "text/html");
    });
    thread_ = std::thread([this] { server_.listen_after_bind(); });
    while (!server_.is_running()) std::this_thread::yield();  // it can't be stopped before
  }
  ~PageServer() { Stop(); }
  void Stop() {
    server_.stop();
    if (thread_.joinable()) thread_.join();
  }

  std::string Own(const std::string& path) const { return fmt::format("http://127.0.0.1:{}{}", port_, path); }
  std::string Foreign(const std::string& path) const { return fmt::format("http://127.0.0.2:{}{}", port_, path); }

  // What was asked for, each with the access key that came along.
  std::set<std::string> Requests() {
    std::lock_guard lock(mutex_);
    return requests_;
  }

  std::map<std::string, std::string> pages;  // by path: the content of each page's body; set before it is loaded
  std::atomic<bool> isBusy = false;          // then it answers with an error

 private:
  void Note(const httplib::Request& request) {
    const bool isOwn = request.get_header_value("Host").starts_with("127.0.0.1");
    std::lock_guard lock(mutex_);
    requests_.insert((isOwn ? "own " : "foreign ") + request.path + " " + request.get_header_value("x-auth-key"));
  }

  httplib::Server server_;
  int port_ = 0;
  std::thread thread_;
  std::mutex mutex_;
  std::set<std::string> requests_;
};
