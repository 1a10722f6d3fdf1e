// SpecialVoiceSelectWindow: lets the player choose the characters' clothes, the background and the music for a special
// voice. The music changes at once, the rest when the window closes.
#pragma once

#include <set>

#include "engine/component.h"
#include "specialvoice/scene/special_voice_cast.h"

class BackgroundListContentLoopVertical;
class BgmListContentLoopVertical;
class CanvasGroup;
class CollectionBar;
class PreviewMode;
class SimpleCardListView;
class Z8TabButton;
class Z8Window;
namespace party {
struct IkuseiCardInfo;
}

class SpecialVoiceSelectWindow : public Component {
 public:
  struct Setup {
    std::vector<SpecialVoiceLayered2dCharacter>& characters;
    Manager::BackgroundId recommended{};
    Callback<Manager::BackgroundId, Asset<Sprite>> setBackground;
    Callback<> closed;  // the caller must then show the characters' new clothes
  };
  Task<> Init(Setup setup);  // also shows the recommended background
  void Open();

  static void Describe(Description& d);

 private:
  enum class TabType { Character, Background, BGM };
  void ClickTab(int tabId);
  void Close();

  // ---- characters
  SpecialVoiceLayered2dCharacter& Selected() const { return *layered2dSelect[size_t(selectCharacter)]; }
  SpecialVoiceLayered2dCharacter* WearerOf(Manager::CardId card) const;
  void InitCards();
  void ClickCharacter(int index);
  std::vector<party::IkuseiCardInfo> GetDisplayPartyCard(bool needRefineAndSort) const;
  void PartnerCardClick(const party::IkuseiCardInfo& card);

  // ---- backgrounds
  void InitBackgrounds();
  void BackgroundClick(Manager::BackgroundId id);
  void OnRecommendButton();
  void OnPreviewButton();
  Task<> Preview();
  Task<> SetBackground();

  // ---- music
  void InitMusic();
  void BgmNameClick(Manager::BgmId id);

  Ref<Z8Window> window;
  Ref<CanvasGroup> panel;
  Ref<Object> popupParent, characterTabs, cardPanel;
  std::vector<Ref<Z8TabButton>> upperTabButtons, tabButtons;
  std::vector<Ref<Text>> tabTexts;
  std::vector<Ref<Object>> tabParents;
  Ref<SimpleCardListView> cardList;
  Ref<BackgroundListContentLoopVertical> backgroundList;
  Ref<BgmListContentLoopVertical> bgmList;
  Ref<CollectionBar> backgroundBar, bgmBar;
  Ref<Text> background_illust_name;
  Ref<Image> previewImage, backgroundPreviewImage;  // in the window, and on the whole screen
  Ref<PreviewMode> preview;

  std::optional<Setup> setup;
  std::vector<SpecialVoiceLayered2dCharacter*> layered2dSelect;  // sorted by character id
  int selectCharacter = 0;
  TabType selectTabId{};
  Manager::BackgroundId shownBackground{};
  std::set<std::string> unloadFileNameList;  // the files that the window has loaded, to unload them when it closes
  bool isPreviewLoaded = false;
  Work previewing, settingBackground;
};
