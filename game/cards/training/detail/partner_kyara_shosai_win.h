// PartnerKyaraShosaiWin: all about one training card. DataManager::ShowCardShosai opens it. Changes of lock, favourite,
// lent card and home card are in the store at once, and are sent to the server together when the window closes.
#pragma once

#include "data/cards/character_card_table.h"
#include "data/cards/my_card.h"
#include "engine/component.h"

class CardPortrait;
class Image;
class Text;
class Z8TabButton;
class Z8Window;

namespace party {

class PartnerKyaraShosaiWin : public Component {
 public:
  // update_callback runs as the window closes. show_story: marks the stories that the player has unlocked.
  void Init(int row_id, Callback<> update_callback, bool show_story);
  void Init(const Manager::MyCardInfo& inf);  // shows the card of this record; nothing runs at the end
  // Shows a card that can't be changed here. limit_count: its limit breaks; is_defaultcard: hides its progress and
  // stories; is_selfcard: may show its film or effect; is_title: on the title screen, where nothing is saved.
  void Init(Manager::CardId card_id, int exp, int limit_count, bool is_defaultcard, bool is_selfcard, bool is_title);
  void ChangeCanvasLayer(std::string_view layername, int order);
  void OpenTab(int tab);
  void Close();

  void OnDestroy() override;
  static void Describe(Description& d);

 private:
  const Manager::CharacterCardTable::Info& Kind() const;
  void SetCardInfo();
  void ShowLevel();
  void ShowParams();
  void ShowCharacteristics();
  void ShowProfile();
  void CreateSkill();
  void ShowStories();
  void ShowEpisode();
  void ShowRoles();
  void FetchMovieOrEffect();

  void ChangeParamBonus();
  void ClickLock();
  void ClickFavorite();
  void ClickFriend();
  void ClickHome();
  void ClickCardPinch();
  void ClickMagicalHouse();
  void OpenSeichoList();
  Task<> GoToPhonograph();
  Task<bool> SaveAndClose();

  Manager::MyCardInfo card_info;
  Callback<> update_callback;
  bool is_selfcard = true, is_defaultcard = false, show_story = true, is_title = false;
  bool showsBasicParams = false, create_skill = false;
  std::string fetchedMovie, fetchedEffect;  // downloaded for this window only
  Work closing;

  Ref<Z8Window> this_window;
  Ref<Object> body, SelfCardButtons, tabArea, seicho_new_mark;
  Ref<CardPortrait> portrait;
  Ref<Text> CardTitle, Lv_text, Limit_text, next_level_text, bonus_param_text, param_bonus_change_button;
  Ref<Image> exp_bar;
  std::vector<Ref<Text>> card_param_text;
  Ref<Z8TabButton> lock_img, favorite_img, friend_img, home_img;
  Ref<Object> phonographButton, phonographMask;
  std::vector<Ref<Z8TabButton>> tab_imgs;
  std::vector<Ref<Object>> tab_content;
  Ref<Object> tokusei_parent, skill_content, no_skill_text;
  Ref<Text> tall_text, birth_text, country_text, weapon_text, profile_text;
  Ref<Text> cardStoryTitleText, cardEpiTitleText;
  Ref<Object> storyNumTrans, cardEpisodeObj, cardEpiNumCheck;
};

}  // namespace party
