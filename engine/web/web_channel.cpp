/*
 * Turns each message into one packet and back: a head of fixed size, then the text, whose length
 * follows from the packet's size.
 */
#include "engine/web/web_channel.h"

#include <sys/socket.h>
#include <unistd.h>

namespace {

struct Head {
  WebMessage::Kind kind;
  Vec2 at, by;
};

}  // namespace

WebChannel::~WebChannel() {
  if (socket_ >= 0) close(socket_);
}

bool WebChannel::Send(const WebMessage& message, bool wait) {
  Head head{message.kind, message.at, message.by};
  iovec parts[] = {{&head, sizeof head}, {const_cast<char*>(message.text.data()), message.text.size()}};
  const msghdr whole{.msg_iov = parts, .msg_iovlen = 2};
  // Without MSG_NOSIGNAL, sending to a closed end would raise SIGPIPE, which by default ends the
  // process.
  return sendmsg(socket_, &whole, MSG_NOSIGNAL | (wait ? 0 : MSG_DONTWAIT)) >= 0;
}

std::optional<WebMessage> WebChannel::Receive() {
  const ssize_t size = recv(socket_, nullptr, 0, MSG_PEEK | MSG_TRUNC | MSG_DONTWAIT);
  if (size < 0 && errno == EAGAIN) return {};
  // A closed end gives 0 and an error -1, both less than a head. The assignment swaps the socket
  // into the temporary, which closes it.
  if (size < ssize_t(sizeof(Head))) {
    *this = WebChannel();
    return {};
  }
  Head head;
  std::string text(size - sizeof head, '\0');
  iovec parts[] = {{&head, sizeof head}, {text.data(), text.size()}};
  msghdr whole{.msg_iov = parts, .msg_iovlen = 2};
  recvmsg(socket_, &whole, 0);
  return WebMessage{head.kind, std::move(text), head.at, head.by};
}
