/*
 * Sends HTTP requests for the main thread while one background thread does the network work. Get
 * and Post go through Start, which refuses headers with line breaks and hands the call to the
 * current transport, by default a Network created at first use. A Transfer holds the curl handle
 * and the reply of one request; the thread and the caller's NetworkRequest share it and signal
 * each other through its atomic fields. The reply reaches the caller by polling: Done or Progress
 * calls Update, which moves a finished reply into the request through End.
 */
#include "core/http.h"

#include <curl/curl.h>
#include <fmt/core.h>

#include <atomic>
#include <mutex>
#include <thread>

#include "core/text.h"

namespace {

constexpr size_t largestBody = 512 << 20;

// One request and its reply. Once started, only the network thread may touch it until it is finished.
class Transfer {
 public:
  explicit Transfer(const HttpCall& call) {
    // Lets FinishEnded get from a curl handle back to its Transfer.
    Set(CURLOPT_PRIVATE, this);
    Set(CURLOPT_ERRORBUFFER, problem_);
    Set(CURLOPT_URL, call.address.c_str());
    Set(CURLOPT_PROTOCOLS_STR, "http,https");
    Set(CURLOPT_TIMEOUT_MS, long(call.timeout * 1000));
    Set(CURLOPT_QUICK_EXIT, 1L);  // aborting doesn't wait for a name server
    Set(CURLOPT_HEADERFUNCTION, &TakeHeader);
    Set(CURLOPT_HEADERDATA, this);
    Set(CURLOPT_WRITEFUNCTION, &TakeBody);
    Set(CURLOPT_WRITEDATA, this);
    if (Http::HostOf(call.address) == "127.0.0.1") Set(CURLOPT_PROXY, "");  // no proxy would find this machine
    SetHeaders(call.headers);
    if (call.method == "POST") {
      // The size must be set before the body: curl copies the body at once and would otherwise
      // measure it up to its first zero byte.
      Set(CURLOPT_POSTFIELDSIZE_LARGE, curl_off_t(call.body.size()));
      Set(CURLOPT_COPYPOSTFIELDS, call.body.data());
    }
  }
  ~Transfer() {
    curl_easy_cleanup(handle);
    curl_slist_free_all(headerLines_);
  }
  // Curl holds pointers to this object and its error buffer, so it must stay at its address.
  Transfer(const Transfer&) = delete;

  void Finish(CURLcode result) {
    long code = 0;
    curl_easy_getinfo(handle, CURLINFO_RESPONSE_CODE, &code);
    status = int(code);
    if (result != CURLE_OK) error = *problem_ ? problem_ : curl_easy_strerror(result);
    // Set last: the main thread reads the status, headers, body and error only after it sees this
    // flag.
    finished = true;
  }

  CURL* const handle = curl_easy_init();
  // The network thread sets `finished`, the main thread `abandoned`.
  std::atomic<bool> finished = false, abandoned = false;
  std::atomic<double> progress = 0;

  int status = 0;
  HttpHeaders headers;
  Bytes body;
  std::string error;

 private:
  template <class T>
  void Set(CURLoption option, T value) {
    curl_easy_setopt(handle, option, value);
  }

  void SetHeaders(const HttpHeaders& headers) {
    const auto add = [this](const std::string& line) { headerLines_ = curl_slist_append(headerLines_, line.c_str()); };
    add("Content-Type:");  // without a value: the library adds none of its own
    add("Expect:");
    // Curl takes "name;" as a header with an empty value; "name:" would remove the header instead.
    for (const auto& [name, value] : headers) add(value.empty() ? name + ";" : name + ": " + value);
    Set(CURLOPT_HTTPHEADER, headerLines_);
  }

  static size_t TakeHeader(const char* data, size_t, size_t size, void* target) {
    HttpHeaders& headers = static_cast<Transfer*>(target)->headers;
    const std::string_view line(data, size);
    const size_t colon = line.find(':');
    if (line.starts_with("HTTP/"))
      headers.clear();  // a new status line: the last one belonged to an interim reply (1xx)
    else if (colon != line.npos)
      headers[Strings::Lower(line.substr(0, colon))] = Strings::Trim(line.substr(colon + 1));
    return size;
  }

  static size_t TakeBody(const char* data, size_t, size_t size, void* target) {
    Transfer& transfer = *static_cast<Transfer*>(target);
    // Returning less than `size` makes curl end the transfer with a write error.
    if (transfer.body.size() + size > largestBody) return 0;
    transfer.body.append(data, size);
    curl_off_t length = 0;
    curl_easy_getinfo(transfer.handle, CURLINFO_CONTENT_LENGTH_DOWNLOAD_T, &length);
    const double received = double(transfer.body.size());
    // Without a known length, the share approaches 1 but stays below it: 1 MiB received gives 0.5,
    // 3 MiB give 0.75.
    transfer.progress = received / (length > 0 ? double(length) : received + (1 << 20));
    return size;
  }

  curl_slist* headerLines_ = nullptr;
  char problem_[CURL_ERROR_SIZE] = "";
};

class NetworkRequest : public HttpRequest {
 public:
  explicit NetworkRequest(std::shared_ptr<Transfer> transfer) : transfer_(std::move(transfer)) {}
  // Only leaves a mark. The network thread detaches the handle later, and its own shared pointer
  // keeps the transfer alive until then.
  ~NetworkRequest() override { transfer_->abandoned = true; }

  void Abort() override {
    transfer_->abandoned = true;
    HttpRequest::Abort();
  }

 private:
  void Update() override {
    Transfer& transfer = *transfer_;
    SetProgress(transfer.progress);
    // The reply is moved out, which can happen only once: End marks the request as done, and Done
    // and Progress then stop calling Update.
    if (transfer.finished)
      End({transfer.status, std::move(transfer.headers), std::move(transfer.body)}, transfer.error);
  }

  const std::shared_ptr<Transfer> transfer_;
};

// Runs all transfers on one thread of its own, as handshakes and large replies would delay the frames.
class Network : public HttpTransport {
 public:
  ~Network() override {
    thread_.request_stop();
    curl_multi_wakeup(connections_);
    // The thread must have ended before the handles are removed, as it uses `running_` and the
    // connections without a lock. Transfers still in `started_` were not added to the connections
    // and need no removal.
    thread_.join();
    for (const auto& transfer : running_) curl_multi_remove_handle(connections_, transfer->handle);
    curl_multi_cleanup(connections_);
  }

  std::unique_ptr<HttpRequest> Start(HttpCall call) override {
    auto transfer = std::make_shared<Transfer>(call);
    {
      const std::lock_guard lock(mutex_);
      started_.push_back(transfer);
    }
    // Ends the thread's wait; without it a new request could lie idle for up to 60 seconds.
    curl_multi_wakeup(connections_);
    return std::make_unique<NetworkRequest>(std::move(transfer));
  }

 private:
  void Run(const std::stop_token& stop) {
    while (!stop.stop_requested()) {
      TakeStarted();
      int count;
      curl_multi_perform(connections_, &count);
      FinishEnded();
      // Abandoning a transfer doesn't wake the thread, so while transfers run it looks at least
      // every 200 ms. With none running, a start or the destructor wakes it.
      curl_multi_poll(connections_, nullptr, 0, running_.empty() ? 60'000 : 200, nullptr);
    }
  }

  void TakeStarted() {
    const std::lock_guard lock(mutex_);
    for (auto& transfer : started_) {
      curl_multi_add_handle(connections_, transfer->handle);
      running_.push_back(std::move(transfer));
    }
    started_.clear();
  }

  void FinishEnded() {
    int left;
    while (const CURLMsg* message = curl_multi_info_read(connections_, &left)) {
      Transfer* transfer;
      curl_easy_getinfo(message->easy_handle, CURLINFO_PRIVATE, &transfer);
      transfer->Finish(message->data.result);
    }
    std::erase_if(running_, [this](const auto& transfer) {
      const bool over = transfer->finished || transfer->abandoned;
      // The handle must leave the connections before the list drops its pointer, which may be the
      // last one and free the transfer.
      if (over) curl_multi_remove_handle(connections_, transfer->handle);
      return over;
    });
  }

  CURLM* const connections_ = curl_multi_init();
  std::mutex mutex_;
  std::vector<std::shared_ptr<Transfer>> started_;  // guarded by the mutex
  std::vector<std::shared_ptr<Transfer>> running_;  // the thread's own
  // Must stay the last member: the thread starts at once and uses the members above, which are
  // initialised in the order of their declaration.
  std::jthread thread_{[this](const std::stop_token& stop) { Run(stop); }};
};

HttpTransport* replacement = nullptr;

HttpTransport& CurrentTransport() {
  if (replacement) return *replacement;
  static Network network;
  return network;
}

// A request that is done from the start, so the caller learns of the refusal by the same polling
// as of a reply.
struct Refused : HttpRequest {
  explicit Refused(std::string_view reason) { End({}, reason); }
};

std::unique_ptr<HttpRequest> Start(HttpCall call) {
  // A line break would let a value start a header line of its own.
  for (const auto& [name, value] : call.headers)
    if (fmt::format("{}{}", name, value).find_first_of("\r\n") != std::string::npos)
      return std::make_unique<Refused>("a header holds a line break");
  return CurrentTransport().Start(std::move(call));
}

}  // namespace

void HttpRequest::Abort() {
  if (!done_) End({}, "aborted");
}

bool HttpRequest::Done() {
  if (!done_) Update();
  return done_;
}

double HttpRequest::Progress() {
  if (!done_) Update();
  return progress_;
}

std::string HttpRequest::Header(std::string_view name) const {
  const std::string* value = reply_.headers.Find(Strings::Lower(name));
  return value ? *value : "";
}

// Closes the request, with or without a reply. After a network error, the status and the part of
// the body that came are kept and the progress stays where it was. A status of 404 isn't a network
// error: the progress becomes 1 and the error "HTTP status 404".
void HttpRequest::End(Reply reply, std::string_view networkError) {
  done_ = true;
  pending_.reset();
  reply_ = std::move(reply);
  networkError_ = !networkError.empty();
  error_ = networkError;
  if (!networkError_) progress_ = 1;
  if (!networkError_ && HttpError()) error_ = fmt::format("HTTP status {}", reply_.status);
}

namespace Http {

std::unique_ptr<HttpRequest> Get(std::string address, HttpHeaders headers) {
  return Start({.method = "GET", .address = std::move(address), .headers = std::move(headers)});
}

std::unique_ptr<HttpRequest> Post(std::string address, Bytes body, HttpHeaders headers, double timeout) {
  return Start({"POST", std::move(address), std::move(headers), std::move(body), timeout});
}

using CurlText = std::unique_ptr<char, void (*)(void*)>;

std::string Escape(std::string_view text) {
  if (text.empty()) return "";  // for length 0, curl calls strlen, but a string_view may lack the terminating zero
  return CurlText(curl_easy_escape(nullptr, text.data(), int(text.size())), curl_free).get();
}

std::string Unescape(std::string_view part) {
  if (part.empty()) return "";
  int size = 0;
  const CurlText text(curl_easy_unescape(nullptr, part.data(), int(part.size()), &size), curl_free);
  // Uses the reported size, as an unescaped "%00" puts a zero byte inside the text.
  return std::string(text.get(), size_t(size));
}

std::string HostOf(const std::string& address) {
  const std::unique_ptr<CURLU, void (*)(CURLU*)> parts(curl_url(), curl_url_cleanup);
  // The flag admits schemes that curl can't fetch. If parsing fails, `host` stays null and the
  // result is empty.
  curl_url_set(parts.get(), CURLUPART_URL, address.c_str(), CURLU_NON_SUPPORT_SCHEME);
  char* host = nullptr;
  curl_url_get(parts.get(), CURLUPART_HOST, &host, 0);
  return host ? CurlText(host, curl_free).get() : "";
}

void Use(HttpTransport* transport) { replacement = transport; }

}  // namespace Http
