// Ref<T>: a weak reference to an object, a component or another Watched. It turns empty once its target is destroyed.
#pragma once

#include <stdexcept>
#include <typeinfo>

// Using a Ref whose target is gone throws this; the engine logs it with the object's path and goes on.
struct EmptyRef : std::runtime_error {
  explicit EmptyRef(const std::type_info& type);
};

// The state that all refs to one target share: whether the target still lives.
class RefLife {
 public:
  RefLife() = default;
  explicit RefLife(const class Watched* target);
  RefLife(const RefLife& other) : shared_(other.shared_) {
    if (shared_) ++shared_->users;
  }
  RefLife(RefLife&& other) noexcept : shared_(std::exchange(other.shared_, nullptr)) {}
  RefLife& operator=(RefLife other) noexcept {
    std::swap(shared_, other.shared_);
    return *this;
  }
  ~RefLife() {
    if (shared_ && --shared_->users == 0) delete shared_;
  }
  bool IsAlive() const { return shared_ && shared_->alive; }

 private:
  friend class Watched;
  struct Shared {
    int users;
    bool alive;
  };
  Shared* shared_ = nullptr;
};

// The base of what a Ref can point to.
class Watched {
 public:
  Watched(const Watched&) = delete;
  Watched& operator=(const Watched&) = delete;

 protected:
  Watched() = default;
  ~Watched() { EndRefs(); }
  void EndRefs();  // all refs to this are empty from now on

 private:
  friend class RefLife;
  mutable RefLife life_;
};

template <class T>
class Ref {
 public:
  Ref() = default;
  Ref(std::nullptr_t) {}
  Ref(T& target) : Ref(&target) {}
  Ref(T* target) : life_(target), target_(target) {}
  template <class U>
    requires(std::is_convertible_v<U*, T*> && !std::is_same_v<U, T>)
  Ref(const Ref<U>& other) : Ref(other.Get()) {}

  explicit operator bool() const { return life_.IsAlive(); }
  T* Get() const { return life_.IsAlive() ? target_ : nullptr; }
  T& operator*() const { return life_.IsAlive() ? *target_ : throw EmptyRef(typeid(T)); }
  T* operator->() const { return &**this; }
  bool operator==(const Ref& other) const { return Get() == other.Get(); }
  bool operator==(const T* other) const { return Get() == other; }

 private:
  RefLife life_;
  T* target_ = nullptr;
};
