// SharedBytes: the content of a file. It stays in memory while a copy of this object lives.
#pragma once

#include "core/formats/bytes.h"

class SharedBytes {
 public:
  SharedBytes() = default;
  SharedBytes(Bytes bytes);

  // Maps the file instead of reading it: the system loads the pages that are used, once for all programs. The file may
  // be replaced or deleted meanwhile, but nobody may write into it.
  static OrError<SharedBytes> Map(const std::string& path);

  std::string_view View() const { return view_; }

 private:
  SharedBytes(std::shared_ptr<const void> owner, std::string_view view) : owner_(std::move(owner)), view_(view) {}

  std::shared_ptr<const void> owner_;
  std::string_view view_;
};
