// SaveArchive: writes or reads one FlatBuffers table. A record lists its slots once, for both directions:
//
//   void Fields(SaveArchive& a) {
//     a(75, herbs);  // OrderedMap<int, std::pair<ParamType, int>>
//     a(77, points);
//   }
//
// The C++ type decides how a slot is stored. int, bool, enumerations and texts: as they are. A pair or a tuple: a table
// with its members in the slots from 0 on. A type with Fields, as a member or beside it: a table. A vector or an
// OrderedSet: a vector. An OrderedMap: a vector of pairs. A slot that is missing reads as 0 or empty.
#pragma once

#include <stdexcept>
#include <tuple>

#include "core/formats/bytes.h"
#include "core/ordered_map.h"
#include "core/ordered_set.h"

namespace Ikusei {

// Thrown if the bytes are damaged, or aren't a save.
struct BadSave : std::runtime_error {
  using std::runtime_error::runtime_error;
};

template <class T>
T OrThrow(OrError<T> result) {
  if (!result) throw BadSave(result.error());
  if constexpr (!std::is_void_v<T>) return std::move(*result);
}

template <class T>
concept SavedAsInt = std::same_as<T, int> || std::is_enum_v<T>;

class SaveArchive {
 public:
  using Visit = std::function<void(SaveArchive&)>;
  static Bytes Write(const Visit& fields);
  static void Read(std::string_view bytes, const Visit& fields);  // checks all slots that it reads; throws BadSave

  virtual bool IsReading() const = 0;

  virtual void operator()(int slot, int& value) = 0;
  virtual void operator()(int slot, bool& value) = 0;
  virtual void operator()(int slot, std::string& value) = 0;
  virtual void operator()(int slot, std::vector<int>& values) = 0;
  virtual void operator()(int slot, std::vector<bool>& values) = 0;
  virtual void operator()(int slot, std::vector<std::string>& values) = 0;

  template <class T>
  void operator()(int slot, T& value) {
    if constexpr (std::is_enum_v<T>) {
      int number = int(value);
      (*this)(slot, number);
      value = T(number);
    } else {
      Table(slot, [&] { Members(value); });
    }
  }

  template <class T>
  void operator()(int slot, std::vector<T>& values) {
    if constexpr (std::is_enum_v<T>) {
      std::vector<int> numbers;
      for (const T value : values) numbers.push_back(int(value));
      (*this)(slot, numbers);
      values.clear();
      for (const int number : numbers) values.push_back(T(number));
    } else {
      if (IsReading()) values.clear();
      Tables(slot, values.size(), [&](size_t i) { Members(IsReading() ? values.emplace_back() : values[i]); });
    }
  }

  template <SavedAsInt T>
  void operator()(int slot, OrderedSet<T>& set) {
    std::vector<T> members(set.begin(), set.end());
    (*this)(slot, members);
    if (IsReading()) set = OrderedSet<T>(members.begin(), members.end());
  }

  template <SavedAsInt K, class V>
  void operator()(int slot, OrderedMap<K, V>& map) {
    if (IsReading()) map.clear();
    auto next = map.begin();
    Tables(slot, map.size(), [&](size_t) {
      K key = IsReading() ? K{} : next->first;
      (*this)(0, key);
      if (IsReading() && map.contains(key)) throw BadSave("a key occurs twice");
      (*this)(1, IsReading() ? map[key] : next++->second);
    });
  }

 protected:
  ~SaveArchive() = default;

  // During `fields`, slot numbers refer to the inner table. When reading, `count` is ignored.
  virtual void Table(int slot, const std::function<void()>& fields) = 0;
  virtual void Tables(int slot, size_t count, const std::function<void(size_t index)>& fields) = 0;

 private:
  template <class T>
  void Members(T& value) {
    if constexpr (requires { value.Fields(*this); })
      value.Fields(*this);
    else if constexpr (requires { Fields(*this, value); })
      Fields(*this, value);
    else
      std::apply([this, slot = 0](auto&... members) mutable { ((*this)(slot++, members), ...); }, value);
  }
};

}  // namespace Ikusei
