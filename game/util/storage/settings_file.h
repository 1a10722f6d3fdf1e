// A file of named values in the player's folder. Only this user of the machine can read it.
#pragma once

#include "core/json.h"

class SettingsFile {
 public:
  explicit SettingsFile(std::string name) : name_(std::move(name)) {}

  const Json* Find(std::string_view key);  // returns null if there is no such value
  void Set(std::string_view key, Json value);
  void Delete(std::string_view key);
  void DeleteWhere(const std::function<bool(std::string_view key)>& isWanted);
  void Flush();  // writes the changes to the disk

 private:
  Json::MemberMap& Values();
  std::string Path() const { return folder_ + "/" + name_; }

  const std::string name_;
  std::string folder_;  // the folder from which the values were read
  Json::MemberMap values_;
  bool isChanged_ = false;
};
