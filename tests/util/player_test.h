// The fixture of what is kept on the device: a world, and a player's folder that is empty at first.
#pragma once

#include <unistd.h>

#include "core/files.h"
#include "core/text.h"
#include "tests/engine/world_test.h"
#include "util/servers/environment.h"
#include "util/storage/files.h"
#include "util/storage/identity.h"

// Outlives the world, whose threads write their files until it ends.
struct PlayersFolder {
  ~PlayersFolder() { (void)Files::Delete(folder); }

  // The names of TEST_P hold slashes.
  const std::string folder =
      fmt::format("{}{}_{}", testing::TempDir(),
                  Strings::Replace(testing::UnitTest::GetInstance()->current_test_info()->name(), "/", "_"), getpid());
};

class PlayerTest : protected PlayersFolder, public WorldTest {
 protected:
  PlayerTest() {
    Util::SetDataPath(folder);
    Util::InitializeUtilFlag(Util::ServerEnvironment::Test1);
  }
  ~PlayerTest() override {
    Util::SetUid("");
    Util::SetDid("");
    Util::SetDataPath("");
    Util::InitializeUtilFlag(Util::ServerEnvironment::None);
  }
};
