// The fixture of what is kept on the device: a world, and a player's folder that is empty at first.
#pragma once

#include <unistd.h>

#include "core/files.h"
#include "tests/engine/world_test.h"
#include "util/servers/environment.h"
#include "util/storage/files.h"
#include "util/storage/identity.h"

class PlayerTest : public WorldTest {
 protected:
  PlayerTest() {
    Util::SetDataPath(folder);
    Util::InitializeUtilFlag(Util::ServerEnvironment::Test1);
  }
  ~PlayerTest() override {
    Util::SetUid("");
    Util::SetDid("");
    (void)Files::Delete(folder);
    Util::SetDataPath("");
    Util::InitializeUtilFlag(Util::ServerEnvironment::None);
  }

  const std::string folder = testing::TempDir() + testing::UnitTest::GetInstance()->current_test_info()->name() + "_" +
                             std::to_string(getpid());
};
