// Files and folders. An error is a text with the path and the reason.
#pragma once

#include "core/formats/bytes.h"

namespace Files {

OrError<Bytes> Read(const std::string& path);

// ---- writing, which creates missing folders
// Replaces the whole file or, when anything goes wrong, leaves the old one: no one ever sees half of it.
// One writer at a time for each path.
OrError<void> Write(const std::string& path, std::string_view data);
// Doesn't wait for the disk: whole after a crash of the program, but not always after a loss of power.
OrError<void> WriteUnflushed(const std::string& path, std::string_view data);
OrError<void> WriteSecret(const std::string& path, std::string_view data);  // only this user can read it
OrError<void> Append(const std::string& path, std::string_view data);       // all or nothing as well

bool Exists(const std::string& path);
std::vector<std::string> List(const std::string& folder);  // the names of its files, sorted; none without a folder
OrError<void> Delete(const std::string& path);             // a file, or a folder with all it holds; may be missing
OrError<void> MakeFolder(const std::string& path);         // with those above it

std::string BuiltIn(std::string_view name);  // the path of a file that is part of the application: "ui"

}  // namespace Files
