// The windows of an event's vote, in which players vote for a team: the choice of a team, and the interim result.
#pragma once

#include "data/events/event_vote_info.h"
#include "framework/windows/passing_window.h"

class Image;
class Outline;
class Text;

namespace Events {

// Lets the player choose a team and confirm it. The callback receives the team once the server has accepted it.
class EventVoteSelectWindow : public PassingWindow {
 public:
  void Open(Callback<int> onChosen);
  void OnButton(int number);  // the team's position in the list, from 1
  static void Describe(Description& d);

 private:
  Ref<Text> descriptionText;
  Ref<Object> frame;
  std::vector<Ref<Object>> teamButtons;
  std::vector<Ref<Image>> voteIcons;
  std::vector<Ref<Text>> voteTeamTexts;
  Callback<int> onChosen;
};

class EventVoteSelectConfirmWindow : public PassingWindow {
 public:
  void Open(const Manager::EventVoteInfo::Team& team, Callback<int> onChosen, Callback<> onCancel);
  void OnOkButton();
  void OnCancelButton();
  static void Describe(Description& d);

 private:
  Ref<Image> iconImage;
  Ref<Outline> teamNameOutline;
  Ref<Text> teamNameText, descriptionText, confirmText;
  Callback<int> onChosen;
  Callback<> onCancel;
  int saveTeamNo = 0;
};

// Shows the interim result. It opens by itself once per event on this device.
class EventVoteInterimResultWindow : public PassingWindow {
 public:
  void Open(Callback<> onVote);
  void OnVoteButton();
  static void Describe(Description& d);

 private:
  Ref<Text> odaiText, dateText;  // odaiText: the theme of the vote
  Ref<Object> frame;
  // Leading teams show goodConditionObjects and auraObjects, the others oneMoreStepObjects.
  std::vector<Ref<Object>> teams, goodConditionObjects, oneMoreStepObjects, auraObjects;
  std::vector<Ref<Image>> voteIcons;
  std::vector<Ref<Text>> voteTeamTexts, votesTexts;
  Callback<> onVote;
};

}  // namespace Events
