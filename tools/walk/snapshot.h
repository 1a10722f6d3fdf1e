// A player's state on the server, in a form that two walks can be compared by.
#pragma once

namespace Server {
class Call;
class Player;
}  // namespace Server

namespace Walks {

// One sorted line for each value: "items/counts/1 1300". It leaves out ids, times, and the figures that runs reached.
std::string SnapshotOf(const Server::Player& player);
// Returns the lines of the snapshot that count something owned, and presents.
std::set<std::string> PossessionsOf(const Server::Call& call);

}  // namespace Walks
