// MiniKyaraShousai: the full-screen details of one awakened character. DataManager::ShowMiniShousai opens it for lists
// and the album; result screens instantiate it themselves, call their entry, and remove it.
#pragma once

#include "cards/awakened/character_views.h"

class Canvas;
class Z8TabButton;
class Z8Window;

namespace party {

class MedalBadge;
class MiniBest3Pane;

// Opens the details of a member during a run through the Caulis event's ordeal rooms.
void ShowMiniShousaiCaulisDangeon(int rowId, const std::string& background);

class MiniKyaraShousai : public Component {
 public:
  // ---- entries. callback: runs when the window closes and the server has saved what the player has changed.
  // _tutorialCallback: runs just before it while the guide leads to the first mission
  void Init(int _row_id, Callback<> _callback, Callback<> _tutorialCallback);
  void InitCaulisDungeon(int _row_id, Callback<> _callback, Callback<> _tutorialCallback);
  void InitZukanShousai(Manager::MissionCharaId id);
  // The next two are for results of trainings: they show no background, figure or close button. best3_callback runs
  // when the pane of best results has opened or closed.
  void InitIkuResult(Manager::MyMini::Card character, Callback<> best3_callback, bool isNewHighScore);
  // May be called again for the next character; only the first call animates and runs openCompletedCallback.
  void SetTrainingAutoIkuResultInfo(Manager::MyMini::Card character, bool isNewRecord, Callback<> best3Callback,
                                    Callback<> openCompletedCallback);

  // Creates the objects beforehand, so that switching between characters creates none.
  void InitializedPools(int maxTokuseiNum);
  void OpenWindow();                                 // shows the main pane
  void SetOrderInLayer(std::string_view layerName);  // draws the window in this DrawLayer, such as "Top"
  void SetBackground(std::string name) { bg_name_cache = std::move(name); }  // call it before the window is shown
  Image& BackgroundColorImage() const { return *backgroundColorImage; }

  // ---- controls
  void Cancel();
  void ClickLock();
  void ClickFavorite();
  void OpenTab(int tab_num);
  void SelectMotion(int num);
  void MiniSkillAnimation();
  void ClickBest3();
  void BackBest3();
  static void Describe(Description& d);

 private:
  enum class Entry { Owned, Dungeon, Album, Result, AutoResult };

  void SetCardInfo(Entry entry, Manager::MyMini::Card character, bool isNewHighScore = false);
  void ShowPartsOf(Entry entry);
  void FillHeader();
  void FillStatus();
  void FillSkills();
  void FillProfile();
  void FillDebugScore();
  void ShowFlags();
  void SetFlags(bool favorite, bool lock);
  void ShowBest3Pane(bool isShown);

  Task<> LoadScenery();
  void Open();
  void EndOpen();
  void AddPreMissionTutorial();
  void InnerClose();

  Ref<Z8Window> this_window;
  Ref<Canvas> windowCanvas;
  Ref<CanvasGroup> this_win_group;
  Ref<MiniBest3Pane> bets3_win;
  Ref<Image> background, backgroundColorImage, best3_button, lock_img, favorite_img;
  Ref<Object> noCharacteristics, close_button, motion_button, newHighScoreObj, self_kyara_obj, tab_parent, windows;
  std::vector<Ref<Z8TabButton>> tab_imgs;
  std::vector<Ref<Object>> tab_content;

  Ref<Text> CardTitle, score_text, date_text, kakusei_count, debugKakuseiScoreText;
  Ref<Image> rank_text, totalPowerImage, score_rank_image;
  Ref<Object> stars, position_parent;
  Ref<ParameterStrip> parameters;
  Ref<CharacteristicGrid> tokusei_parent;
  Ref<EventBonusBadge> tokkou;
  Ref<Text> leader_skill_name, member_skill_name;
  std::vector<Ref<SkillPanel>> skills;  // indexed by SkillType
  Ref<Text> tall_text, birth_text, country_text, weapon_text, profile_text;
  Ref<FigureStand> mini_chara_parent;
  Ref<MedalBadge> medal;

  Manager::MyMini::Card card_info;  // for an owned character, the store's own record
  Callback<> callback, tutorialCallback, best3_callback, trainingAutoOpenCompletedCallback;
  bool isOpened = false, opened_best3 = false;
  std::string bg_name_cache;
};

}  // namespace party
