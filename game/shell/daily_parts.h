// What the windows for tasks, friends, presents and other daily matters share.
#pragma once

#include "data/items/rewards.h"
#include "engine/component.h"
#include "framework/windows/passing_window.h"
#include "net/post_and_wait.h"

class PresentItem;

namespace Manager {
class ApiRecord;
}

namespace Home {

std::string NameOf(const Manager::RewardInfo& reward);
std::string NameAndCountOf(const Manager::RewardInfo& reward);  // "マナ石 × 5"

// Adds an icon in the middle of parent, behind its other children.
PresentItem& AddRewardIcon(const Manager::RewardInfo& reward, Object& parent, float scale = 1);

// A window that takes the place of Home's main screen, between the bars.
class HomePage : public PassingWindow {
 protected:
  void OpenPage(std::function<void()> whenOpen = {});
  void OnClosing() override;
};

}  // namespace Home
