// The fixture of training: a store with the sample content, and a server that the API records are handed to directly.
#pragma once

#include "data/cards/my_card.h"
#include "data/player/tutorial_util.h"
#include "data/training/part_result_info.h"
#include "data/training/user_training_data.h"
#include "net/home_api.h"
#include "net/training_api.h"
#include "server/endpoint.h"
#include "tests/data/data_test.h"
#include "tests/training/sample_runs.h"

class TrainingTest : public DataTest {
 protected:
  TrainingTest() {
    store.SetServerTime(today);
    Ikusei::LoadSampleTables(store);
  }

  // The prepared player arrives at home.
  void Connect() {
    server.emplace(":memory:", SampleContent());
    BeginAsUsual(*server);
    uid = server->AddPreparedPlayer("ハル", "phone");
    TutorialUtil::SetForceTutorialValue(TutorialUtil::tutorial_end_value);
    Post(Manager::HomeApi());
  }

  Json Send(Manager::IAPI&& api) {  // without storing the reply
    return Parse(server->Answer({api.ApiName(), {{"x-did", "phone"}, {"x-uid", uid}}, api.GetDataToSend()}).body);
  }
  Json Post(Manager::IAPI&& api) {  // throws when it is refused
    const Json reply = Send(std::move(api));
    if (reply.Int("status") != 0) throw std::runtime_error(fmt::format("{}: {}", api.ApiName(), reply.Write()));
    api.SetResponse(reply);
    return reply;
  }

  void StartOnServer(int spot, const std::vector<Manager::ItemID>& items = {}) {
    Post(Manager::TrainingStartApi(Manager::ResinId(spot), party::IkuseiPartyNo(0), Manager::IkuseiCardSlotType::None,
                                   -1, "", items, Manager::ItemID::none, {}));
  }

  const DateTime today = usualDay;
  std::optional<Server::GameServer> server;
  std::string uid;
};
