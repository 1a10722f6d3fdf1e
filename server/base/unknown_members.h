// Whether JSON may have members that the struct which is read from it lacks.
#pragma once

namespace Server {

// Tests and walks refuse them, since they may be misspelt. Players' states have them when another build has saved them,
// such as a newer one, or a branch that its developer has left.
inline bool allowsUnknownMembers = false;

}  // namespace Server
