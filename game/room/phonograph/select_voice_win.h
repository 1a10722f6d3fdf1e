// PhonographSelectVoiceWin: lists a character's voices in three tabs. The player selects one, marks favourites or
// unlocks further voices.
#pragma once

#include "engine/component.h"
#include "room/phonograph/phonograph_rules.h"

class ChipGroup;
class PhonographVoiceContentLoopVertical;
class Z8TabButton;
class Z8Window;

class PhonographSelectVoiceWin : public Component {
 public:
  // Changes voiceDic, which must live longer than the window. When the player has finished, callback receives an action
  // that closes the window.
  void Init(Manager::CharaId chara, Phonograph::Favorites& voiceDic, Callback<Callback<>> callback);
  static void Describe(Description& d);

 private:
  Phonograph::Ids StartedVoices(int ofTab, bool ownedOnly) const;
  Phonograph::Ids TabList() const;
  void OnTabButton(int next);
  void Refresh();
  void ShowCount();
  void OpenFilter();

  void OnContentButton(Manager::PhonographId id);
  void OnDefaultButton() { OnContentButton(Manager::PhonographId::none); }
  void OnFavoritesButton(Manager::PhonographId id);
  void BuyVoice(Manager::PhonographId id);
  void BuyCallBack();
  void Close();
  void SaveMarksAndGo();

  Ref<Z8Window> window;
  Ref<PhonographVoiceContentLoopVertical> contentLoop;
  std::array<Ref<Z8TabButton>, 3> tabButtons;
  Ref<Z8TabButton> shiboriTabButton;
  Ref<Text> contentCountText;
  Ref<Object> shiboriText, notText;

  Manager::CharaId chara{};
  Phonograph::Favorites* voiceDic = nullptr;
  Callback<Callback<>> callback;
  DateTime accessTime;
  int tab = 0;
  std::vector<int> viewedTabs;
};

// The window with the list's filter. It edits a copy of the stored filter until the player confirms.
class PhonographRefineWindow : public Component {
 public:
  // detailCallback: the player has confirmed the filter. yearActive: offers to filter by years.
  void Init(Callback<> detailCallback, bool yearActive);
  static void Describe(Description& d);

 private:
  void BindYears();
  void OnResetButton();
  void OnOkButton();
  void OnClose();

  Ref<Z8Window> window;
  Ref<ChipGroup> favoriteButtons, getButtons, yearButtons;
  Ref<Object> yearButtonObj;
  Manager::PhonographShibori cacheShiboriInfo;
  Callback<> detailCallback;
};
