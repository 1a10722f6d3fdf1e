// HomePartnerSelectWin: the window in which the player chooses Home's partner, background and music. A choice changes
// the store at once, and is sent to the server when the window closes or the app is paused.
#pragma once

#include <set>

#include "engine/component.h"
#include "home/partner_select/choices.h"
#include "resources/held_edits.h"

class BackgroundListContentLoopVertical;
class BgmListContentLoopVertical;
class CanvasGroup;
class CollectionBar;
class IllustrationView;
class PreviewMode;
class SimpleCardListView;
class SpecialIllustListContentLoopVertical;
class Text;
class Z8TabButton;
class Z8Window;

class HomePartnerSelectWin : public Component {
 public:
  // closeCallback receives a callback that completes the closing. The opener must run it once it shows the new partner.
  void Init(Callback<Callback<>> closeCallback);
  void Close();

  void OnDestroy() override;
  static void Describe(Description& d);

 private:
  enum class TabType { Character, Background, BGM };
  void ClickTab(int tabId);
  void SendChoices();
  void EndClose();
  void UnloadFile();
  void OnPreviewButton();
  void ShowPreview(bool isShown);

  // ---- partner_tab.cpp
  void SetCardData();
  void SetSpecialIllustData();
  void ClickCharacterRadiobutton(int tabId);
  void ShowMode();
  void SpecialIllustClick(Manager::SpecialIllustId id);

  // ---- collection_tabs.cpp
  void SetBackgroundData();
  void BackgroundClick(Manager::BackgroundId id);
  void SetBgmData();
  void BgmNameClick(Manager::BgmId id);
  void BgmPlayClick(Manager::BgmId id);

  Ref<Z8Window> window;
  Ref<CanvasGroup> panel;
  Ref<Object> popupParent, closingCurtain, cardPanel, specialPanel, specialShadow;
  std::vector<Ref<Z8TabButton>> tabButtons, modeButtons;
  std::vector<Ref<Object>> tabPanels;
  Ref<SimpleCardListView> cardList;
  Ref<SpecialIllustListContentLoopVertical> specialList;
  Ref<BackgroundListContentLoopVertical> backgroundList;
  Ref<BgmListContentLoopVertical> bgmList;
  Ref<CollectionBar> backgroundBar, bgmBar;
  Ref<Text> special_illust_name, background_illust_name;
  Ref<PreviewMode> preview;
  Ref<IllustrationView> previewPicture;
  Work previewLoad;

  Callback<Callback<>> closeCallback;
  Home::HomeChoices serverSetting;  // the choices that the server knows
  TabType selectTabId{};
  std::set<std::string> unloadFileNameList;  // the files that the window has loaded, to unload them when it closes
  Manager::HeldEdits heldEdits{*this, [this] { SendChoices(); }};
};
