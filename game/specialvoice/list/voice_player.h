// SpecialVoicePlayerView: the list of special voices in the magical house. The player can play samples, mark
// favourites, play voices that they own, and go to the shop for the others.
#pragma once

#include "framework/lists/content_loop_vertical.h"
#include "resources/held_edits.h"
#include "room/magicalhouse/magical_house_game_screen.h"
#include "specialvoice/list/voice_data.h"

class CanvasGroup;
class ChipGroup;
class CountryChooser;
class SpecialVoiceAudioManager;
class Z8Button;
class Z8TabButton;
class Z8Window;
namespace Manager {
struct SpecialVoiceFavoritesAPI;
}

namespace SpecialVoicePlayer {

using Models::FilterData;
using Models::VoiceData;

class SpecialVoiceContentView : public LoopContentBase<int> {
 public:
  enum Action { listen, flipFavorite, playTrial, stopTrial, goToShop };
  void Init(const FuncList& actions) override;
  void RefreshView(const VoiceData& voice, bool isPlaying);
  static void Describe(Description& d);

 private:
  Ref<Text> voiceNameText, voiceText;
  Ref<Image> charaIconImage;
  Ref<Object> ownedBgObj, notOwnedBgObj, favoriteMark;
  Ref<Z8Button> contentButton, favoriteButton, playVoiceButton, stopVoiceButton, shopButton;
};

class SpecialVoiceScrollView : public ContentLoopVertical<int, SpecialVoiceContentView> {
 public:
  void ContentSetInfo(SpecialVoiceContentView& row, const int& voiceId) override { draw(row, voiceId); }
  std::function<void(SpecialVoiceContentView& row, int voiceId)> draw;
};

class SpecialVoicePlayerView : public HouseSubScreen {
 public:
  Task<> Prepare() override;
  Task<> Open() override;
  bool HasCalmMusic() const override { return false; }
  static void Describe(Description& d);

 private:
  void ReadVoices();
  VoiceData& VoiceOf(int id);
  void RefreshContent();

  void OnContentView(int id);
  void OnFavoriteButton(int id);
  void OnPlayVoiceButton(int id);
  void OnStopVoiceButton();
  void OnShopButton(int id);

  std::optional<Manager::SpecialVoiceFavoritesAPI> UnsentFavorites() const;
  void SendFavorites() const;
  Task<bool> PostFavorites();  // returns false if the server hasn't accepted them
  Task<> PlayTrial(int id);
  Task<> Listen(int id);
  Task<> GoToShop(int id);
  Task<> Leave();

  void OnCloseButton();
  void OnSortButton();
  void OnFilterButton();
  void OnHelpButton();

  Ref<CanvasGroup> canvasGroup;
  Ref<Image> backgroundImage, sortIcon;
  std::array<Asset<Sprite>, 2> sortButtonSprites;  // for the usual and the reversed order
  Ref<Z8TabButton> filterTabButton;
  Ref<SpecialVoiceScrollView> scrollView;
  Ref<Object> noMatch, winParent;
  Ref<SpecialVoiceAudioManager> audio;

  std::vector<VoiceData> voices;  // includes favourite marks that the server doesn't know yet
  int PlayVoiceId = 0;            // the voice whose sample is playing; 0: none
  Work trial, leaving;
  Manager::HeldEdits heldEdits{*this, [this] { SendFavorites(); }};
};

// The window with the list's filter. It edits a copy of the stored filter until the player confirms.
class SpecialVoiceFilterView : public Component {
 public:
  void Init(Callback<> onApplied);
  static void Describe(Description& d);

 private:
  void Reset();
  void Apply();
  void Close();

  Ref<Z8Window> window, panel;
  Ref<ChipGroup> ownedTabButtons, favoriteTabButtons;
  Ref<CountryChooser> countries;
  FilterData TempFilterData;
  Callback<> onApplied;
};

}  // namespace SpecialVoicePlayer
