#include <unistd.h>

#include <cstdio>
#include <cstdlib>

#include "server/stand_in.h"

constexpr int usualPort = 8700;  // where util/servers/build_settings.txt sends clients

// Usage: serve PLAYERS CONTENT [PORT] [EVENT]. Runs until it is ended. Port 0 is any that is free. An event of the
// calendar runs on every day; EVENT is the kind that shall run today.
int main(int argc, char** argv) try {
  if (argc < 3) return std::puts("usage: serve PLAYERS CONTENT [PORT] [EVENT]"), 2;
  Server::StandIn servers(argv[1], argv[2], argc > 3 ? std::atoi(argv[3]) : usualPort);
  servers.Game().TurnOnEvents(argc > 4 ? argv[4] : "");
  std::printf("content %s\ngame %s\n", servers.ContentAddress().c_str(), servers.ApiAddress().c_str());
  std::fflush(stdout);
  pause();
} catch (const std::exception& error) {
  std::fprintf(stderr, "%s\n", error.what());
  return 1;
}
