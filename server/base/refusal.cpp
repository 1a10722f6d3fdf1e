#include "server/base/refusal.h"

namespace Server {

Json ReplyWith(Status status) {
  Json reply = Json::Object({{"status", status}});
  if (status == Maintenance)
    reply.Set("mainte", Json::Object({{"message1", "ただいまお手入れ中です"},
                                      {"message2", "星あかりをみがいています。\nもうしばらくお待ちください。"},
                                      {"message3", "終わりしだい、物語の続きをひらけます。"}}));
  return reply;
}

}  // namespace Server
