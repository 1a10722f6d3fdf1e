// HomeMainGameScreen: the first tab of Home. The partner stands in its middle, with buttons, badges and banners around.
// Other features reach it as HomeSceneController::Instance()->home_screen. It is defined in home/, where its parts are.
#pragma once

#include "engine/motion/tween.h"
#include "shell/home_game_screen.h"
#include "util/ids.h"

class HomeBannerController;
class HomeEventStart;
class HomePartner;
class HomeZoom;
class Image;
class PartnerVoice;
class PrefabContent;
struct MiniTutorialStep;

namespace Manager {
enum class VoiceType : int32_t;
}

namespace VoiceCampaign {
class VoiceCampaignHomeButton;
}

class HomeMainGameScreen : public HomeGameScreen {
 public:
  void InitScreen() override;
  Task<> OpenScreen() override;
  Task<> CloseScreen() override;
  void ResetScreen() override;  // closes its windows
  void OnAppPause(bool paused) override;

  // ---- for the windows that open over it
  Ref<Object> winParent, NewsRect;
  Ref<PrefabContent> OpenWindow;
  void CloseOnReset(Callback<> close);  // runs `close` when the screen is reset. Its owner is the window
  void SetHomeUiActive(bool active);
  void SetUpUICurtain(bool active);

  // ---- the partner
  void TapCharaSerifu();
  void AddVoiceType(Manager::VoiceType type);  // adds a greeting, which the partner says at the next opportunity
  void StopPartnerVoice();
  void ResizeSlider();  // restores the zoom that the player has saved
  void OpenChangeHomeKyara();

  // ---- badges and buttons (home/main/home_buttons.cpp)
  void RefreshHomeBikkuri();
  void RefreshGachaBikkuri();
  void RefreshIkuseiChuuIcon();
  void RankPackBanner();
  void OpenNews(bool playVoiceOnOpen, bool playVoiceOnClose, Manager::NewsId newsId);
  void OpenNewsTop() { OpenNews(false, false, {}); }
  void OpenTaskWin();
  void OpenPresent();
  void OpenSpecialShop();
  void OnCampaignButton();
  void OnWelcomeCampaignButton();
  void OnTouchIkuseiButton();
  Ref<HomeEventStart> homeEventStart;
  Ref<VoiceCampaign::VoiceCampaignHomeButton> voiceCampaignButton;
  Ref<Object> ikusei_button;

  // ---- tutorials (home/main/home_tutorials.cpp)
  void SetPreCardGrowKobetsuTutorialPass();
  void OpenIkuseiSpotKobetsuTutorial();

  static void Describe(Description& d);

 private:
  void ShowBackground();
  void SetHomeCharaInfo();
  Task<> CloseChangeHomeKyaraUpdate(Callback<> callback);
  void SlideColumns(float outwards);

  void InitButtons();
  void RefreshButtons();
  void RefreshDisasterButton();
  void ShowGachaBadges(bool hasFreeDraw, bool hasNewDraw);
  Task<> SetWelcomeCPButton();
  Task<> SetItemCollectionCPButton();
  void OnItemCollectionCPButton();
  void OpenMissionScreen();
  void OnYakusaiButton();

  void PointAtNextGuide();
  void Guide(Manager::MissionCharaId guide, const std::vector<MiniTutorialStep>& steps);
  void StartDueTutorial();
  void OpenHomeTutorial2();
  void OpenHomeTutorial3();
  static void AddTutorialPass(const Ref<Object>& taskBackButton);

  Ref<HomePartner> partner;
  Ref<PartnerVoice> voice;
  Ref<HomeZoom> zoom;
  Ref<Object> up_ui, down_ui, right_ui, left_ui, zoomRoot, up_ui_curtain;
  Ref<Object> iraiButton, yakusai_button, special_event_button, news_open_button;
  Ref<Image> campaignButton, welcomeCP_button, itemCollectionCP_button;
  Ref<Object> irai_bikkuri, present_bikkuri, news_bikkuri, welcomeCP_bikkuri;
  Ref<Object> ikusei_chuu_obj, limitedStageNewNoticeObj;
  Ref<Object> toTraining, toGround, toStory, toHouse;  // signs that show a beginner what to do next
  Ref<HomeBannerController> banner_controller;
  Ref<class HomeScreenTrainingAutoController> trainingAuto;
  Ref<class RankPackBanner> rankPackButton;
  Ref<class HomePartnerSelectWin> homePartnerSelectWin;
  std::vector<Callback<>> windowClosers;
  Sequence gachaSeq;
};
