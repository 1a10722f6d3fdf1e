// Members that the client needs in every home reply, as they are for a player who has done nothing. Whatever a
// feature's hook has replied stays, so a feature needs no change here; delete its lines when it takes them over.
#include "server/endpoint.h"

namespace Server {

namespace {

constexpr std::string_view byPath = R"json({
  "user/dedo_id_link_flag": false,
  "user/dedo_id_new_purchase_list": null
})json";

const Hook home(
    When::Home,
    [](Call& call) {
      static const Json defaults = Json::Parse(byPath).value();
      for (const auto& [path, value] : defaults.Members()) call.ReplyDefault(path, value);
    },
    Hook::Last);

}  // namespace

}  // namespace Server
