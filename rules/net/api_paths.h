// The request paths that client and server treat in a special way. Exceptions that concern only the client are in the
// request's record: see ApiManner in iapi.h.
#pragma once

namespace Manager {

enum PathFlag : uint16_t {
  dont_check = 1,  // is sent and answered even if a new day has begun, or new files must be downloaded first
  // Saves something that the player has arranged: like dont_check, but in those cases nobody waits for the reply.
  is_edit = 2,
  // Is sent because another request was refused. If it is refused, too, the client sends no further one.
  answers_refusal = 4,
};

struct PathFlags {
  std::string_view path;
  int flags;
};
std::span<const PathFlags> AllPathFlags();
bool Is(std::string_view path, PathFlag flag);

}  // namespace Manager
