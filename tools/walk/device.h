// The device of a walk's prepared player.
#pragma once

#include <filesystem>

#include "core/formats/bytes.h"

namespace Server {
class GameServer;
}

namespace Walks {

void UseQuietDevice();  // nothing reaches the desktop of whoever runs the walk

void SignIn(const std::string& uid, const std::string& did);  // a player past all tutorials and one-time notices
void SeeNews(Server::GameServer& server);  // marks the newest headline as seen, or it would open the news

void InstallMasterData(const Bytes& file, int version);  // replaces the device's
// Gives the device all files, as a download does, but as links to one unpacked copy in the build folder, which is
// brought up to date first.
void LinkFiles(const std::filesystem::path& network);

}  // namespace Walks
