// LoopContentBase<T>: the base of a list's cells. Each shows one element; content_loop_vertical.h shows how.
#pragma once

#include "core/geometry.h"
#include "engine/component.h"

// The part of a cell that doesn't depend on the element's type.
class LoopContent : public Component {
 public:
  Vec2 GetPos() const;
  void SetPos(Vec2 localPos);
  float GetContentSizeWidth() const { return GetContentSize().x; }
  float GetContentSizeHeight() const { return GetContentSize().y; }
  Vec2 GetContentSize() const;
  void SetScale(float scale);

  static void Describe(Description& d);

 private:
  Object& Rectangle() const { return contentRect ? *contentRect : object; }

  Ref<Object> contentRect;  // the object that the list moves; by default the cell's own
};

template <class T>
class LoopContentBase : public LoopContent {
 public:
  using FuncList = std::vector<std::function<void(T)>>;

  // Called once, when the list has made the cell: binds its controls to the screen's functions.
  virtual void Init(const FuncList& /*funcList*/) {}

  const T& Info() const { return info; }  // the element that it shows
  void SetInfo(T value) { info = std::move(value); }

 protected:
  // Calls one of the functions, if the screen has given it, with the element that the cell shows at that moment.
  Callback<> Calls(const FuncList& funcList, size_t index) const {
    return {*this, [this, func = index < funcList.size() ? funcList[index] : nullptr] {
              if (func) func(info);
            }};
  }

 private:
  T info{};
};
