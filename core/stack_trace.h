// Stack traces for developers: the lines of our own source, innermost first, with a line break before each. addr2line
// (binutils) looks them up, which takes a second.
#pragma once

namespace StackTrace {

std::string Here();

// The trace of an exception that was thrown after KeepThrown, until the thread throws the next one; empty for others.
// A program that calls KeepThrown includes core/keep_thrown.h in its main file.
void KeepThrown();
std::string Of(const std::exception& error);
void NoteThrown(const void* exception);  // for core/keep_thrown.h

}  // namespace StackTrace
