#include <sys/stat.h>
#include <unistd.h>

#include <cstdio>
#include <cstdlib>
#include <string_view>

#include "server/base/unknown_members.h"
#include "server/stand_in.h"

constexpr int usualPort = 8700;  // where util/servers/build_settings.txt sends clients

// Usage: serve [--developer] PLAYERS CONTENT [PORT] [EVENT]. Runs until it is ended. Port 0 is any that is free. An
// event of the calendar runs on every day; EVENT is the kind that shall run today. Developers may cheat and travel in
// time.
int main(int argc, char** argv) try {
  const bool isForDevelopers = argc > 1 && argv[1] == std::string_view("--developer");
  if (isForDevelopers) --argc, ++argv;
  if (argc < 3) return std::puts("usage: serve [--developer] PLAYERS CONTENT [PORT] [EVENT]"), 2;
  Server::allowsUnknownMembers = true;
  umask(077);  // whoever reads the players' file can speak for their devices
  Server::StandIn servers(argv[1], argv[2], argc > 3 ? std::atoi(argv[3]) : usualPort);
  if (!isForDevelopers) servers.Game().RefuseCheats();
  servers.Game().KeepFileVersions(std::filesystem::path(argv[1]).replace_filename("given_files"));
  servers.Game().TurnOnEvents(argc > 4 ? argv[4] : "");
  std::printf("content %s\ngame %s\n", servers.ContentAddress().c_str(), servers.ApiAddress().c_str());
  std::fflush(stdout);
  pause();
} catch (const std::exception& error) {
  std::fprintf(stderr, "%s\n", error.what());
  return 1;
}
