// The device of a walk's prepared player.
#pragma once

#include <filesystem>

#include "core/formats/bytes.h"

namespace Server {
class GameServer;
}

namespace Walks {

void UseQuietDevice();  // nothing reaches the desktop of whoever runs the walk

void SignIn(const std::string& uid, const std::string& did);  // with all tutorials and one-time notices behind them
void SeeNews(Server::GameServer& server);                     // the headline of now doesn't open the news any more

void InstallMasterData(const Bytes& file, int version);  // in place of the one that the device has
// As after a download, but as links to one unpacked copy in the network's build folder, which is brought up to date
// first.
void LinkFiles(const std::filesystem::path& network);

}  // namespace Walks
