/*
 * Limits the numbers that clients report and builds the replies that carry a status, with a
 * message for the player during maintenance.
 */
#include "server/base/refusal.h"

#include "core/log.h"

namespace Server {

// With a most of 5, a report of 7 counts as 5, and -1 throws.
int AtMost(int most, int reported, std::string_view what) {
  Require(reported >= 0, fmt::format("{}: {}", what, reported), WrongInput);
  if (reported > most) Log::Warning("{}: {} are reported, {} count", what, reported, most);
  return std::min(reported, most);
}

Json ReplyWith(Status status) {
  Json reply = Json::Object({{"status", status}});
  if (status == Maintenance)
    reply.Set("mainte", Json::Object({{"message1", "ただいまお手入れ中です"},
                                      {"message2", "星あかりをみがいています。\nもうしばらくお待ちください。"},
                                      {"message3", "終わりしだい、物語の続きをひらけます。"}}));
  return reply;
}

}  // namespace Server
