/*
 * Brings a folder of built files up to date while the published ones stay as they are until
 * Publish. The constructor loads the notes of the last run, Make compares a file's origin and time
 * with them and puts changed data into the waiting folder, and Finish drops the notes of files
 * nobody asked for and stores the rest. Publish renames the waiting files into place and deletes
 * what the notes don't list, so Finish belongs after the last Make and before Publish.
 */
#include "tools/content/output.h"

#include "core/files.h"
#include "core/log.h"
#include "core/text.h"

namespace Content {

namespace {

constexpr const char* notes = "versions";  // "built" in the same folder is the build's own stamp
constexpr const char* waiting = "next";    // the folder of the files that wait to be published

using Notes = OrderedMap<std::string, BuiltFile>;

// A missing file gives the clock's smallest time instead of an exception. That differs from the 0
// of a blank note, so such a file doesn't pass for an up-to-date one.
int64_t TimeOf(const std::filesystem::path& file) {
  std::error_code isMissing;
  return std::filesystem::last_write_time(file, isMissing).time_since_epoch().count();
}

// Removes a former file where the new one needs a folder, and a former folder in its own place.
void MakeRoomFor(const std::filesystem::path& file) {
  // Climbs to the nearest path that exists. If app/a was a file and app/a/b is to come, it stops
  // at app/a, which has to go before it can become a folder.
  std::filesystem::path above = file.parent_path();
  while (!std::filesystem::exists(above)) above = above.parent_path();
  if (!std::filesystem::is_directory(above)) std::filesystem::remove(above);
  if (std::filesystem::is_directory(file)) std::filesystem::remove_all(file);
  std::filesystem::create_directories(file.parent_path());
}

}  // namespace

std::filesystem::path WaitingPlace(const std::filesystem::path& output, const std::string& file) {
  return output / waiting / Strings::Replace(file, "/", ":");  // a folder may have the name of a former file
}

std::filesystem::path NewestOf(const std::filesystem::path& output, const std::string& file) {
  const std::filesystem::path next = WaitingPlace(output, file);
  return Files::Exists(next) ? next : output / file;
}

Output::Output(std::filesystem::path folder) : folder_(std::move(folder)) {
  for (const auto& [file, built] :
       MessagePack::Unpack<Notes>(Files::Read(folder_ / notes).value_or("")).value_or(Notes()))
    files_[file] = built;
}

BuiltFile Output::Want(const std::string& file) {
  const std::lock_guard lock(mutex_);
  wanted_.insert(file);
  const auto known = files_.find(file);
  return known == files_.end() ? BuiltFile() : known->second;
}

void Output::Make(const std::string& file, int64_t origin, const std::function<OrError<Bytes>()>& make) {
  const BuiltFile before = Want(file);
  if (before.origin == origin && before.written == TimeOf(NewestOf(folder_, file))) return;
  // Runs without the lock, so that threads can build at once. After a failure the former note
  // stays, and its old origin or time makes the next run try again.
  const OrError<Bytes> data = make();
  if (!data) return Log::Error("{}", data.error());
  // Equal data isn't written again: a new origin alone changes the note, not the file.
  if (Files::Read(NewestOf(folder_, file)) != *data)
    if (const auto written = Files::WriteUnflushed(WaitingPlace(folder_, file), *data); !written)
      return Log::Error("{}", written.error());
  const std::lock_guard lock(mutex_);
  // The time is read after writing. Renaming keeps it, so the note still fits once the file is
  // published.
  files_[file] = {origin, Fingerprint(*data), int64_t(data->size()), TimeOf(NewestOf(folder_, file))};
}

void Output::Finish() {
  // A file whose making failed was wanted nevertheless, so its former note survives, and with it
  // the published file.
  std::erase_if(files_, [&](const auto& file) { return !wanted_.contains(file.first); });
  Notes kept;
  for (const auto& [file, built] : files_) kept[file] = built;
  if (const auto written = Files::WriteUnflushed(folder_ / notes, MessagePack::Pack(kept)); !written)
    Log::Error("{}", written.error());
}

void Output::Publish(const std::string& list) try {
  // Without notes, RemoveAllBut would empty both folders.
  if (files_.empty()) return Log::Error("{}: nothing is built", folder_.string());
  std::vector<std::string> files;
  for (const auto& [file, built] : files_) files.push_back(file);
  files.push_back(list);
  for (const std::string& file : files) {
    if (!Files::Exists(WaitingPlace(folder_, file))) continue;
    MakeRoomFor(folder_ / file);
    std::filesystem::rename(WaitingPlace(folder_, file), folder_ / file);
  }
  RemoveAllBut(list);
  (void)Files::Delete(folder_ / waiting);  // what is left is no longer wanted
} catch (const std::filesystem::filesystem_error& error) {
  Log::Error("{}: {}", error.path1().string(), error.code().message());
}

void Output::RemoveAllBut(const std::string& other) {
  // Collected first, since deleting during the walk could upset the iterator.
  std::vector<std::filesystem::path> others;
  for (const char* part : {"app", "network"}) {
    std::error_code isMissing;
    for (const auto& entry : std::filesystem::recursive_directory_iterator(folder_ / part, isMissing))
      if (const std::string name = entry.path().lexically_relative(folder_);
          !entry.is_directory() && name != other && !files_.contains(name))
        others.push_back(entry);
  }
  // Deletes the file, then each folder above it that this has left empty.
  for (std::filesystem::path old : others) do {
      std::filesystem::remove(old);
      old = old.parent_path();
    } while (std::filesystem::is_empty(old));
}

}  // namespace Content
