/*
 * Keeps the whole file in memory as a JSON object, read on first use and again whenever the
 * player's folder is another one. Each access goes through Values(), which does this check. Set
 * and Delete change only the memory and mark it as changed; Flush then writes the complete object.
 */
#include "util/storage/settings_file.h"

#include <cstdio>

#include "core/files.h"
#include "core/log.h"
#include "util/storage/files.h"

static Json::MemberMap ReadValues(const std::string& path) {
  if (!Files::Exists(path)) return {};
  const OrError<Bytes> text = Files::Read(path);
  if (!text) throw std::runtime_error(text.error());  // it isn't damaged: starting without it would lose the account
  const OrError<Json> values = Json::Parse(*text);
  try {
    if (values) return values->Members();
  } catch (const JsonError&) {
  }
  // Moved out of the way, because the next Flush would write over it.
  const std::string aside = path + ".damaged";
  std::rename(path.c_str(), aside.c_str());
  Log::Error("{} is damaged: starting without it. It is kept as {}", path, aside);
  return {};
}

Json::MemberMap& SettingsFile::Values() {
  if (folder_ != Util::DataPath()) {
    values_ = ReadValues(Util::DataPath() + "/" + name_);
    folder_ = Util::DataPath();
    isChanged_ = false;
  }
  return values_;
}

const Json* SettingsFile::Find(std::string_view key) { return Values().Find(key); }

void SettingsFile::Set(std::string_view key, Json value) {
  Values()[key] = std::move(value);
  isChanged_ = true;
}

void SettingsFile::Delete(std::string_view key) {
  if (Values().erase(key)) isChanged_ = true;
}

void SettingsFile::DeleteWhere(const std::function<bool(std::string_view key)>& isWanted) {
  // The keys are copied first: deleting inside the loop over the values would invalidate it.
  std::vector<std::string> wanted;
  for (const auto& [key, value] : Values())
    if (isWanted(key)) wanted.push_back(key);
  for (const std::string& key : wanted) Delete(key);
}

void SettingsFile::Flush() {
  // Comes before the check and Path(), since it may set both isChanged_ and folder_.
  const Json::MemberMap& values = Values();
  if (!isChanged_) return;
  // After a failure the values stay marked as changed, so the next Flush tries again.
  const auto written = Files::WriteSecret(Path(), Json::Object(values).Write());
  if (written)
    isChanged_ = false;
  else
    Log::Error("{}", written.error());
}
