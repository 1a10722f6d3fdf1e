// PopupWindow: the base of the windows that show the player a notice and are then closed. Each calls back once.
#pragma once

#include "data/items/rewards.h"
#include "engine/component.h"
#include "engine/event.h"

class PresentItem;
class Z8Window;

class PopupWindow : public Component {
 public:
  static bool IsAnyOpen();
  void OnCloseButton();  // a second call does nothing

  static void Describe(Description& d);

 protected:
  enum class CallsBack { AtTap, WhenClosed };  // AtTap: the next window opens while this one shrinks

  void SetCallback(Callback<> callback, CallsBack moment);
  void Open(Callback<> callback, CallsBack moment, std::function<void()> whenOpen = {});

  Ref<Z8Window> z8Window;

 private:
  Callback<> closeCallback;
  CallsBack callsBack = CallsBack::AtTap;
  bool isClosing = false;
};

// One reward with its icon in a sparkling frame, and a caption. It is hidden until it shows one.
class RewardDisplay : public Component {
 public:
  PresentItem& Show(const Manager::RewardInfo& reward, std::string caption);
  // Shows the first reward of a group, if it has any. captionFormat takes the item's name as {0} and its count as {1}.
  void ShowFirstOf(Manager::RewardGroupId group, std::string_view captionFormat);
  Event<> onDetails;  // raised when a tap on the icon has opened the reward's details

  static std::optional<Manager::RewardInfo> FirstOf(Manager::RewardGroupId group);
  static std::string ItemNameOf(const Manager::RewardInfo& reward);  // from the item table, whatever its type

  static void Describe(Description& d);

 private:
  Ref<Object> itemParent;
  Ref<class Text> itemText;
};
