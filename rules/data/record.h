// Lets the data store hold other features' records by name alone, so that its header needs none of theirs. The pointers
// are untyped since 400 kinds of shared_ptr would cost two seconds in every file that includes the store.
#pragma once

// A record of the player, made at its first use. The server's data replaces its content, so nothing may be attached to
// it: screens read values from the store. It stays the same object until the account changes.
template <class T>
class Record {
 public:
  T& operator*() const {
    if (!record_) record_ = std::make_shared<T>();
    return *static_cast<T*>(record_.get());
  }
  T* operator->() const { return &**this; }
  void operator=(T content) { **this = std::move(content); }

 private:
  mutable std::shared_ptr<void> record_;
};

// A table of the master data: replaced whole by each load.
template <class T>
class Table {
 public:
  using Type = T;

  const T& operator*() const { return Get(); }
  const T* operator->() const { return &Get(); }
  T& Edit() { return Get(); }  // for the few tables that replies complete

  // Returns the former table, in which rows may still be in use.
  std::shared_ptr<const void> Replace(std::shared_ptr<T> table) { return std::exchange(table_, std::move(table)); }

 private:
  T& Get() const {
    if (!table_) table_ = std::make_shared<T>();
    return *static_cast<T*>(table_.get());
  }

  mutable std::shared_ptr<void> table_;
};
