// What files register at start-up, each under a key of its own:
//
//   static Registry<MenuEntry, Factory> windows("menu window");  // in the file that looks them up
//   void MenuGameScreen::Register(MenuEntry entry, Factory create) { windows.Add(entry, create); }
//
// It is ready before any constructor runs, and outlives all destructors.
#pragma once

#include <fmt/core.h>

#include <map>
#include <stdexcept>

#include "core/value_at.h"

template <class Key, class Value>
class Registry {
 public:
  consteval explicit Registry(std::string_view what) : what_(what) {}

  // Throws std::logic_error if the key is taken. At start-up that ends the program, with a sentence that names the key.
  void Add(const Key& key, Value value) {
    if (!values_) values_ = new std::map<Key, Value>;
    if (!values_->emplace(key, std::move(value)).second)
      throw std::logic_error(fmt::format("two files register the {} {}", what_, Name(key)));
  }

  const Value* Find(const Key& key) const {  // null if nobody has registered the key
    const auto found = Values().find(key);
    return found == Values().end() ? nullptr : &found->second;
  }
  const Value& Get(const Key& key) const { return ValueAt(Values(), key); }  // or a static empty one
  const Value& at(const Key& key) const { return Values().at(key); }         // throws std::out_of_range without one

  auto begin() const { return Values().begin(); }  // in the order of the keys
  auto end() const { return Values().end(); }

 private:
  const std::map<Key, Value>& Values() const {
    static const std::map<Key, Value> none;
    return values_ ? *values_ : none;
  }

  template <class T>
  static std::string Name(const T& key) {
    if constexpr (requires { key.second; })
      return fmt::format("{}, {}", Name(key.first), Name(key.second));
    else if constexpr (requires { NameOf(key); })
      return NameOf(key);
    else if constexpr (std::is_enum_v<T>)
      return std::to_string(int(key));
    else
      return std::string(key);
  }

  std::string_view what_;
  std::map<Key, Value>* values_ = nullptr;
};
