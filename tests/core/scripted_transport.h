// Answers HTTP requests as a test scripts them, on the stepped clock. It takes the network's place while it lives.
//   ScriptedTransport server;
//   server.On("game/login", {.body = R"({"status":0})", .delay = 0.5});
//   server.On("game/home", {.networkError = "no route"});
#pragma once

#include <deque>

#include "core/http.h"
#include "engine/time.h"

class ScriptedTransport : public HttpTransport {
 public:
  struct Answer {
    int status = 200;
    HttpHeaders headers;  // with lower-case names
    Bytes body;
    std::string networkError;  // cuts the reply; without a status none came at all
    double delay = 0;          // in seconds; meanwhile the progress rises evenly ...
    bool stalls = false;       // ... or not at all
  };

  explicit ScriptedTransport(std::function<double()> now = Time::Real) : now_(std::move(now)) { Http::Use(this); }
  ~ScriptedTransport() override { Http::Use(nullptr); }

  // Queues an answer for addresses with this end. The last one stays for all later requests.
  void On(const std::string& addressEnd, Answer answer) { answers_[addressEnd].push_back(std::move(answer)); }

  std::vector<HttpCall> calls;  // all that was sent, in order

  std::unique_ptr<HttpRequest> Start(HttpCall call) override {
    calls.push_back(call);
    return std::make_unique<Request>(now_, call.timeout, Next(call.address));
  }

 private:
  class Request : public HttpRequest {
   public:
    Request(std::function<double()> now, double timeout, Answer answer)
        : now_(std::move(now)), start_(now_()), timeout_(timeout), answer_(std::move(answer)) {}

   private:
    void Update() override {
      const double passed = now_() - start_;
      if (timeout_ > 0 && answer_.delay > timeout_ && passed >= timeout_) return End({}, "timed out");
      if (passed >= answer_.delay - timeSlack)
        return End({answer_.status, answer_.headers, answer_.body}, answer_.networkError);
      if (!answer_.stalls) SetProgress(passed / answer_.delay);
    }

    const std::function<double()> now_;
    const double start_, timeout_;
    const Answer answer_;
  };

  Answer Next(const std::string& address) {
    for (auto& [end, queue] : answers_) {
      if (!address.ends_with(end)) continue;
      Answer answer = queue.front();
      if (queue.size() > 1) queue.pop_front();
      return answer;
    }
    return {.status = 0, .networkError = "the test has no answer for " + address};
  }

  const std::function<double()> now_;
  OrderedMap<std::string, std::deque<Answer>> answers_;
};
