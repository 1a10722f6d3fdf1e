// The paths that client and server treat in ways of their own. Exceptions of the client alone stand in the call's
// record: see ApiManner in iapi.h.
#pragma once

namespace Manager {

enum PathFlag : uint16_t {
  dont_check = 1,       // sent, and answered, whatever the day and whatever files are due
  is_edit = 2,          // keeps what the player has arranged: as dont_check, but nobody waits for its reply then
  answers_refusal = 4,  // sent because another call was refused: refused itself, it never leads to a further one
};

struct PathFlags {
  std::string_view path;
  int flags;
};
std::span<const PathFlags> AllPathFlags();
bool Is(std::string_view path, PathFlag flag);

}  // namespace Manager
