// "game/home": every feature adds its members with a hook. One-time notices go out here.
#include "server/boot/profile.h"
#include "server/endpoint.h"

namespace Server {

namespace {

struct Notices {
  static constexpr auto savedAs = "notices";
  struct Notice {
    std::string path;
    Json value;
  };
  std::vector<Notice> pending;
};

// A path holds one value, so a second notice for it waits for the next reply.
void SendNotices(Call& call) {
  std::set<std::string> used;
  std::erase_if(call.State<Notices>().pending, [&](const Notices::Notice& notice) {
    if (!used.insert(notice.path).second) return false;
    call.Reply(notice.path, notice.value);
    return true;
  });
}

const Endpoint home("game/home", By::Player, [](Call& call) {
  RunHooks(When::BeforeHome, call);
  RunHooks(When::Home, call);
  if (call.MayNotify()) SendNotices(call);
});

const Hook prepare(When::Prepare, [](Call& call) { call.State<Notices>().pending.clear(); }, Hook::Last);

}  // namespace

void Call::Notify(std::string_view path, Json value) {
  State<Notices>().pending.push_back({std::string(path), std::move(value)});
}

// The present box refreshes itself with a shorter body, and drops all else of the reply.
bool Call::MayNotify() const {
  return body.Has("finish_ikusei_tutorial_flag") && State<Tutorials>().forced == Tutorials::finished;
}

}  // namespace Server
