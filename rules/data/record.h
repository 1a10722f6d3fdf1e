// Holders for the records and tables of the client's data store. They need only a declaration of the class that they
// hold, so the store's header doesn't include the features' headers. The pointers are untyped, since 400 kinds of
// shared_ptr would add two seconds to the compilation of every file that includes the store.
#pragma once

// A record of the player, created at its first use. Replies replace its content, so don't keep references to its parts:
// read them from the store each time. The record itself stays the same object until the account changes.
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

// A table of the master data. Each load of the master data replaces the whole table.
template <class T>
class Table {
 public:
  using Type = T;

  const T& operator*() const { return Get(); }
  const T* operator->() const { return &Get(); }
  T& Edit() { return Get(); }  // for the few tables that replies complete with values

  // Returns the former table, since rows in it may still be in use.
  std::shared_ptr<const void> Replace(std::shared_ptr<T> table) { return std::exchange(table_, std::move(table)); }

 private:
  T& Get() const {
    if (!table_) table_ = std::make_shared<T>();
    return *static_cast<T*>(table_.get());
  }

  mutable std::shared_ptr<void> table_;
};
