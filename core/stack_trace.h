// Stack traces for developers: the lines of our own source, innermost first, with a line break before each. The first
// trace takes a second.
#pragma once

namespace StackTrace {

std::string Here();

// KeepThrown starts recording where exceptions are thrown. From then on, Of returns the trace of the exception that the
// thread threw last, and "" for any other. A program that calls KeepThrown includes core/keep_thrown.h in its main
// file.
void KeepThrown();
std::string Of(const std::exception& error);
void NoteThrown(const void* exception);  // for core/keep_thrown.h

}  // namespace StackTrace
