// What becomes of a member that a struct lacks when it is read from JSON.
#pragma once

namespace Server {

// Tests and walks refuse it, since it may be misspelt. For players it is dropped with a warning: another build, such as
// a branch that its developer has left, may have saved it.
inline bool dropsUnknownMembers = false;

}  // namespace Server
