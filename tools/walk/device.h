// The device of a walk's prepared player.
#pragma once

#include <filesystem>

#include "core/formats/bytes.h"

namespace Server {
class GameServer;
}

namespace Walks {

void UseQuietDevice();  // only logs what the game would do on the desktop, such as opening a browser

// Makes the device that of a player who has finished all tutorials and seen all one-time notices.
void SignIn(const std::string& uid, const std::string& did);
void SeeNews(Server::GameServer& server);  // marks the newest headline as seen, or it would open the news

void InstallMasterData(const Bytes& file, int version);  // replaces the device's master data
// Gives the device all files, as a download does, but as links to one unpacked copy in the build folder, which is
// brought up to date first. network: the folder "network" of the built content.
void LinkFiles(const std::filesystem::path& network);

}  // namespace Walks
