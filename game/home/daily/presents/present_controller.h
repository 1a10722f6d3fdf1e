// PresentController: the present box. It lists the presents to receive and those already received.
#pragma once

#include "data/home/present_info.h"
#include "net/present_api.h"
#include "shell/daily_parts.h"

class Text;

namespace Home {

class PresentList;

class PresentController : public HomePage {
 public:
  void Init();  // also opens the box
  static void Describe(Description& d);

 private:
  using Present = Manager::HomeData::PresentInfo::Present;
  using Rewards = std::vector<Manager::RewardInfo>;
  // The order matters: OnChangeButton receives these values as plain ints, 0 and 1.
  enum class PresentView { UnreceivedView, ReceivedView };

  void OnChangeButton(int num);
  void ShowWin();
  void ClickGetPresent(const Present& present);
  void GetAllItem();
  void Receive(Manager::PresentReceiveApi request);
  // Serves both kinds of request, so one present and all presents show their rewards in the same
  // way.
  Manager::PresentReceiveApi::GetCallback ShowsRewards();
  void OpenGetPresent(const Rewards& received, const Rewards& left);
  void OpenUnreceivedPresent(const Rewards& left);
  void OpenTutorial();
  void OnClosing() override;

  Ref<PresentList> list;
  Ref<Text> info_list_count_text;
  Ref<Object> m_noPresentText, get_all_button, buttonMaskObject, historyButton;
  // With a valid view, OnChangeButton activates one of these groups and hides the other.
  std::vector<Ref<Object>> unreceived_show_obj, received_show_obj;
  // Decides which presents ShowWin lists, so it must be set before ShowWin runs.
  PresentView actual_view{};
};

}  // namespace Home
