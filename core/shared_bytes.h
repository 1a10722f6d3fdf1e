// SharedBytes: what a file holds. It stays in memory while anybody has a copy of this.
#pragma once

#include "core/formats/bytes.h"

class SharedBytes {
 public:
  SharedBytes() = default;
  SharedBytes(Bytes bytes);

  // Without reading the file: the system fetches what is looked at, once for all programs. The file may be replaced or
  // deleted meanwhile, but nobody may write into it.
  static OrError<SharedBytes> Map(const std::string& path);

  std::string_view View() const { return view_; }

 private:
  SharedBytes(std::shared_ptr<const void> owner, std::string_view view) : owner_(std::move(owner)), view_(view) {}

  std::shared_ptr<const void> owner_;
  std::string_view view_;
};
