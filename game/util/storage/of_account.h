// OfAccount<T>: a variable that outlives the scenes, but not the account. When the account's data is deleted from the
// device, it gets its initial value again.
//
//   static Util::OfAccount<std::vector<int>> releasedTalks;
//   releasedTalks->push_back(id);
//
// An OfAccount of a pointer is used like the pointer, which Get() returns.
#pragma once

#include "util/storage/user_data.h"

namespace Util {

template <class T>
class OfAccount {
  static constexpr bool isPointer = requires(T value) { value.use_count(); };

 public:
  explicit OfAccount(T first = {}) : first_(first), value_(std::move(first)) {}

  operator T&() { return value_; }
  operator const T&() const { return value_; }
  const T& Get() const { return value_; }
  auto& operator*() {
    if constexpr (isPointer)
      return *value_;
    else
      return value_;
  }
  decltype(auto) operator->() {
    if constexpr (isPointer)
      return (value_);
    else
      return &value_;
  }
  explicit operator bool() const
    requires isPointer
  {
    return value_ != nullptr;
  }
  T& operator=(T value) { return value_ = std::move(value); }

 private:
  const T first_;
  T value_;
  const OnUserDataWipe forget_{UserData::Account, [this] { value_ = first_; }};
};

}  // namespace Util
