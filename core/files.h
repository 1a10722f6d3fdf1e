// Files and folders. An error is a text with the path and the reason.
#pragma once

#include "core/formats/bytes.h"

namespace Files {

OrError<Bytes> Read(const std::string& path);

// ---- writing, which creates missing folders
// Replaces the whole file or, when anything goes wrong, leaves the old one: nobody ever reads half a file. Only one
// thread at a time may write to a path.
OrError<void> Write(const std::string& path, std::string_view data);
// Like Write, but doesn't wait for the disk: the file survives a crash of the program, but a loss of power may damage
// it.
OrError<void> WriteUnflushed(const std::string& path, std::string_view data);
OrError<void> WriteSecret(const std::string& path, std::string_view data);  // only this user can read it
OrError<void> Append(const std::string& path, std::string_view data);       // appends all of the data or none

bool Exists(const std::string& path);
std::vector<std::string> List(const std::string& folder);  // sorted file names; none if the folder is missing
OrError<void> Delete(const std::string& path);             // a file, or a folder with its content; no error if missing
OrError<void> MakeFolder(const std::string& path);         // with its parent folders

std::string BuiltIn(std::string_view name);  // the path of a file or folder that ships with the application: "ui"

}  // namespace Files
