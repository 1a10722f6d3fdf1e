#pragma once

#include "engine/component.h"
#include "engine/event.h"

class Text;
class Toggle;

// Shows one of several options. A tap opens the list of all, and one outside it closes that.
class Dropdown : public Component {
 public:
  Ref<Text> caption;   // shows the chosen option
  Ref<Object> list;    // hidden; a copy of it is shown
  Ref<Toggle> item;    // stands for one option in the list and is copied for each; its first text shows the option
  Ref<Object> arrow;   // may be absent; it is upside down while the list is open
  Event<int> changed;  // with the index; by the player or by code

  const std::vector<std::string>& Options() const { return options_; }
  void SetOptions(std::vector<std::string> options);
  int Value() const;  // the index of the chosen option, or the last index if there are fewer options by now
  void SetValue(int index);
  void SetQuietly(int index);  // raises no event

  bool IsOpen() const { return bool(opened_); }
  void Close();
  static bool CloseOpenList();  // closes the open list of any dropdown; returns false if none is open

  void OnStart() override;
  void OnDisable() override { Close(); }
  static void Describe(Description& d);

  // Steps that a subclass may extend: its overrides must call these.
  void OnPointerClick(PointerEvent& event) override;  // opens the list
  // Creates the object that covers the topmost canvas and closes the list when it is tapped.
  virtual Object& CreateBlocker(Object& canvas);
  virtual void DestroyList(Object& opened);
  virtual Toggle& CreateItem(const Toggle& original, Object& content);

 private:
  void Open();
  void TurnArrow(bool isUp);
  void AddItems(Object& content);
  static void Fit(Object& opened, Object& content);
  void ShowCaption();

  std::vector<std::string> options_;
  int value_ = 0;
  Ref<Object> opened_, blocker_;
  inline static Ref<Dropdown> lastOpened_;
};
