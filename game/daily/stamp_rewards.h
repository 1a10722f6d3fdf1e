// The rewards for stamps, which the player earns by reading: the list of a card's rewards, and the notice of new ones.
#pragma once

#include "data/stories/stamp_rally.h"
#include "framework/windows/passing_window.h"
#include "shell/daily_parts.h"

class Text;

namespace Home {

const Manager::HomeData::StampRallyRewardTable::Info& StampOf(int id);
const std::vector<Manager::RewardInfo>& RewardsOfStamp(int id);
// Names the chapters that earn the stamp: all, the only one, or the first and the last with the word `to` between them.
std::string ChaptersOf(int stampId, std::string_view to);

class StampRallyRewardWindow : public PassingWindow {
 public:
  void Open(int page);  // shows the rewards of the stamps on this page of the card
  static void Describe(Description& d);

 private:
  Ref<Object> rewardParent;
};

class StampRallyRewardReceiveWindow : public PassingWindow {
 public:
  // For the list of main stories. Opens only when reading has earned stamps since the last time.
  static void OpenIfEarned(Object& parent);
  static void Describe(Description& d);

 private:
  void Open(std::vector<int> stampIds);
  void GoStampRallyPage();
  void OnClosed() override;

  Ref<Text> winDescription;
  Ref<Object> frame, itemParent;
  float openPartValue = 0;   // the part of the main story to which the new stamps belong
  bool leadsToCard = false;  // whether the card of stamps opens when the window has closed
};

}  // namespace Home
