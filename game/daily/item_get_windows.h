// Windows that say what has gone to the present box.
#pragma once

#include "framework/controls/back_key_manager.h"
#include "framework/windows/passing_window.h"
#include "shell/daily_parts.h"

class BackKeyBinding;
class ScrollView;
class Text;

namespace Home {

// A reward's icon, name and count.
class CommonItemSlot : public Component {
 public:
  void Init(const Manager::RewardInfo& reward);                                       // shows the count in pink
  void InitOmikuhi(const Manager::RewardInfo& reward);                                // shows the count in plain text
  static void ItemIconPosSizeSet(const Manager::RewardInfo& reward, Object& parent);  // adds only the icon
  static void Describe(Description& d);

 private:
  Ref<Text> itemName_Count;
  Ref<Object> iconPosition;
};

// The base of the two windows below. The callback runs once, as the window begins to close.
class RewardNotice : public PassingWindow {
 public:
  static void Describe(Description& d);

 protected:
  void Open(std::string titleText, std::string descriptionText, Callback<> closeCallback);

 private:
  void OnClosing() override { callback(); }

  Ref<Text> title, description;
  Callback<> callback;
};

class ItemGetWindow : public RewardNotice {
 public:
  void Open(const Manager::RewardInfo& reward, std::string titleText, std::string descriptionText,
            Callback<> closeCallback);
  static void Describe(Description& d);

 private:
  Ref<Object> getItemIconParent;
  Ref<Text> getItemName;
};

// The window grows with its rewards up to five rows, and then scrolls.
class ItemGetScrollWindow : public RewardNotice {
 public:
  void Open(const std::vector<Manager::RewardInfo>& rewards, std::string titleText, std::string descriptionText,
            Callback<> closeCallback);
  // Call it if the window doesn't lie within the scene, so that the back key still closes it.
  void SetBackKeyBuinding(BackKeyManager::PosType type);
  static void Describe(Description& d);

 private:
  Ref<Object> windowBackRect;
  Ref<ScrollView> scrollRect;
  Ref<BackKeyBinding> backKeyBinding;
};

// Shows the rewards of a pass, a product that also gives something each day. isLoginBonus: shows today's rewards of the
// pass at `index` in the log-in bonus; false: shows the rewards for buying a pass, and ignores `index`.
class PassDailyLoginBonus : public Component {
 public:
  void Init(bool isLoginBonus, const std::string& productName, Callback<> callback, int index);
};

}  // namespace Home
