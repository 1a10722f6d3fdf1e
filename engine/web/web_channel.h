// What the game and the process that draws a web page send each other, over a socket between the two.
#pragma once

#include "core/geometry.h"

struct WebMessage {
  enum Kind : uint8_t {
    // The game asks.
    AllowHost,
    AddHeader,  // in three messages: host, name, value
    Renew,      // leaves the page, if there is one, and gets ready for the next; answered by Ready
    Resize,     // at: the new size; by.x: the zoom
    Load,
    RunScript,
    ClearCache,
    Tap,
    Scroll,
    TypeText,
    ComposeText,
    PressKey,  // at.x: a Key
    // Sent by the page's process.
    Ready,  // sent once after the start and once for each Renew: earlier messages belong to an earlier page
    Loaded,
    FromPage,
    Outside,    // an http, https or mailto address that isn't shown here: the system opens it
    Refused,    // an address of any other kind, such as a deep link into the game
    Failed,     // text: the address and the reason why it isn't loaded
    Crashed,    // the part of the browser that runs the page has crashed
    TextFocus,  // at.x: 1 when a text field takes the keyboard, else 0
  };
  Kind kind;
  std::string text;
  Vec2 at, by;  // pixels from the page's upper left corner, downwards
};

// One end of the socket. Messages arrive whole and in order.
class WebChannel {
 public:
  explicit WebChannel(int socket = -1) : socket_(socket) {}
  ~WebChannel();
  WebChannel(WebChannel&& other) noexcept : socket_(std::exchange(other.socket_, -1)) {}
  WebChannel& operator=(WebChannel&& other) noexcept {
    std::swap(socket_, other.socket_);
    return *this;
  }

  // Returns false if the other end is gone, or if it isn't reading and `wait` is false.
  bool Send(const WebMessage& message, bool wait);
  std::optional<WebMessage> Receive();          // never waits
  bool IsOpen() const { return socket_ >= 0; }  // false once Receive has noticed that the other end is closed
  int Socket() const { return socket_; }

 private:
  int socket_;
};
