// How the data store holds what other features define: by name alone, so that its header needs none of theirs.
#pragma once

#include <memory>

// A record of the player: one shared object, made empty at its first use.
template <class T>
class Record {
 public:
  T& operator*() const {
    if (!record_) record_ = std::make_shared<T>();
    return *record_;
  }
  T* operator->() const { return &**this; }
  void operator=(T record) { record_ = std::make_shared<T>(std::move(record)); }

 private:
  mutable std::shared_ptr<T> record_;
};

// A table of the master data: replaced whole by a load, never changed. Rows of the former table stay valid while
// somebody holds it; take Hold() to keep rows across a wait.
template <class T>
class Table {
 public:
  const T& operator*() const {
    if (!table_) table_ = std::make_shared<const T>();
    return *table_;
  }
  const T* operator->() const { return &**this; }
  void operator=(std::shared_ptr<const T> table) { table_ = std::move(table); }
  std::shared_ptr<const T> Hold() const { return table_; }

 private:
  mutable std::shared_ptr<const T> table_;
};
