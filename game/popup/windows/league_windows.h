// The windows that announce a new class or rank in a league, and the winner of a vote.
#pragma once

#include "core/geometry.h"
#include "engine/asset.h"
#include "framework/controls/z8_button.h"
#include "framework/windows/z8_window.h"
#include "popup/windows/popup_window.h"

class Image;
class Outline;
class Sprite;
class Text;

// ---- parts of a battle's result, which queues, opens and closes them

class LeagueResultWindow : public Component {
 public:
  Z8Window& GetWindow() const { return *window; }
  Z8Button& GetCloseButton() const { return *closeButton; }
  Z8Button& GetWindowCurtain() const { return *windowCurtain; }

  static void Describe(Description& d);

 private:
  Ref<Z8Window> window;
  Ref<Z8Button> closeButton, windowCurtain;
};

// The leader's voice plays each time that it is shown.
class LeagueClassUpWindow : public LeagueResultWindow {
 public:
  void Init(int beforeClass, int afterClass, Manager::CharaId leader);
  void OnEnable() override;

  static void Describe(Description& d);

 private:
  Ref<Image> beforeClassImage, afterClassImage;
  Ref<Text> beforeClassText, afterClassText;
  std::optional<Manager::CharaId> speaker;
};
using CaulisLeagueClassUpWindow = LeagueClassUpWindow;

class DisasterResultLeagueRankUpSingleWindow : public LeagueResultWindow {
 public:
  void DisplaySage(int rank, Manager::CharaId charaId);

  static void Describe(Description& d);

 private:
  Ref<Text> sageRankText;
  Ref<Object> sageObject;
};

// ---- celebrations: a cracker goes off when they are open

class CelebrationWindow : public PopupWindow {
 public:
  static void Describe(Description& d);

 protected:
  void OpenWithCracker(Callback<> callback, CallsBack moment);

 private:
  Ref<Object> cracker;
};

class WeeklyClassUpWindow : public CelebrationWindow {
 public:
  void Init(int weeklyClass, Callback<> callback);

  static void Describe(Description& d);

 private:
  Ref<Image> sageClassImage;
  Ref<Text> sageClassText;
};

struct EventLeagueResult {
  int CampaignId = 0, Rank = 0;
  int ExpiredType = 1;  // whether its rewards had expired: 1: none, 2: some, 3: all
};

class ForgingRankRewardPopup : public CelebrationWindow {
 public:
  void InitSageLeague(int rank, Callback<> callback);
  void InitPracticeWinnerLeague(int rank, Callback<> callback);
  void InitEventLeague(const EventLeagueResult& eventLeagueInfo, Callback<> callback);

  static void Describe(Description& d);

 private:
  void ShowRank(std::string_view league, int rank, Callback<> callback);
  Task<> ShowLogo(int campaignId);

  std::array<Asset<Sprite>, 2> leagueSprites;  // sage league, practice winner
  Ref<Image> leagueImage, eventLeagueLogoImage;
  Ref<Text> rankText, windowTitleText, descriptionText;
};

class EventVoteWinnerTeamWindow : public CelebrationWindow {
 public:
  void Init(std::string theme, int event_id, int win_team_no, std::string win_team_name, Callback<> callback);

  static void Describe(Description& d);

 private:
  Ref<Text> odaiText, teamNameText;
  Ref<Image> teamFrameImage, teamIconImage, teamNameFrameImage;
  Ref<Outline> teamNameOutline;
};
