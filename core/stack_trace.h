// The lines of our source that led somewhere, for developers: innermost first, with a break before each. They are
// looked up by addr2line (binutils), which takes a second.
#pragma once

namespace StackTrace {

std::string Here();

// For exceptions that are thrown after KeepThrown, up to the thread's next one; empty for others. A program that calls
// KeepThrown includes core/keep_thrown.h in its main file.
void KeepThrown();
std::string Of(const std::exception& error);
void NoteThrown(const void* exception);  // for core/keep_thrown.h

}  // namespace StackTrace
