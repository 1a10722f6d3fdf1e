// The replay of a trial with a whole party on each side, for tests and benches. It needs a world.
#pragma once

#include "forging/formation/trial_test.h"
#include "forging/replay/battle_replay.h"
#include "forging/replay/battle_result.h"
#include "server/endpoint.h"
#include "server/forging/ground.h"
#include "tests/home/running_home.h"

class RunningBattle : public RunningHome {
 public:
  RunningBattle() {
    servers.Game().Arrange(uid, Server::FindEndpoint("walk/awakenedCharacters")->rule, Json::Object({{"count", 60}}));
    servers.Game().Arrange(uid, [](Server::Call& call) {
      call.State<Server::Ground>().clearedTrials = {2, 3, 4};  // these trials open the first country's last one
    });
    Open();
  }

  Forging::ForgingBattle& Begin() {
    StartGlobalTask(Forging::ForgingTrialTest::CallApi());
    Await<Forging::ForgingBattleGauge>();
    return *World::Current().Find<Forging::ForgingBattle>();
  }

  template <class T>
  static void Await(bool isThere = true) {  // until it is seen
    StepUntil([=] { return (World::Current().Find<T>() != nullptr) == isThere; });
  }
};
