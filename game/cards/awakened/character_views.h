// The parts of which the screens show an awakened character; character_views.ui has their styles and templates.
#pragma once

#include "cards/awakened/characters.h"
#include "core/geometry.h"
#include "data/filters/mission_shibori.h"
#include "engine/callback.h"
#include "engine/component.h"
#include "engine/motion/tween.h"

class AlternatingMarks;
class CanvasGroup;
class Image;
class MiniTokuseiButton;
class Text;
class Z8Button;
class Z8MiniKyara;

namespace party {

using Manager::MyMiniInfo;

// ---- marks: small pictures for a rank, a country and so on, which are part of the application

// Shows the picture with this name from content/art.
void ShowMark(Image& image, std::string_view name);
// These hide the image if there is no mark for the value.
void ShowMark(Image& image, Awakened::Rank rank);
void ShowMark(Image& image, Manager::KuniType country);
void ShowMark(Image& image, Manager::Rarity rarity);
void ShowMark(Image& image, Manager::MissionCharaPosition position);
// Shows the marks of the positions that the character may take. The row's template has the style "awakened.positions".
void ShowPositions(Object& row, const std::vector<bool>& acquired, const Awakened::Form& form);

// ---- components

// A character's bonus in an event, such as "特30%". The badge is hidden if there is none.
class EventBonusBadge : public Component {
 public:
  void Show(const MyMiniInfo& character, bool isShown, std::string_view prefix = "特");
  // The party gets the bonus of one member only. `false` greys out the badges of the others.
  void SetCounted(bool counts);
  static void Describe(Description& d);

 private:
  Ref<Image> tokkou_img;
  Ref<Text> tokkou_text;
};

// The portrait with its badges; its template has the style "awakened.face".
class CharacterFace : public Component {
 public:
  struct Badges {
    bool rarity = false, rank = false, powerRank = false;  // rank: that of the parameters
    Manager::SortBonus parameter = Manager::SortBonus::none;
    std::optional<int> power = {};                   // the power on a stage, shown in place of the parameter
    std::optional<Awakened::Rank> rankOfPower = {};  // shown beside the power
    std::optional<Awakened::SkillType> skill = {};   // shows the icon of this skill
  };

  void Show(const MyMiniInfo& character, Badges badges, bool showsEventBonus = true);
  void Clear(std::string_view picture);  // shows a built-in picture instead of a character
  EventBonusBadge& EventBonus() const { return *eventBonus; }
  static void Describe(Description& d);

 private:
  Ref<Object> ContentUi;
  Ref<Image> card_icon, kuni_img, rarity_img, rank, powerRank, bonus_img, skillIcon, skillFrameIcon;
  Ref<Text> bonus_text;
  Ref<EventBonusBadge> eventBonus;
  Ref<AlternatingMarks> guards;  // lock, favourite
};

// A character's tile outside a list. Its badges follow the current sort order.
class PartyMissionCard : public Component {
 public:
  // With a shousai_parent, a long press opens the details there.
  void Init(const MyMiniInfo& info, Object* shousai_parent = nullptr);
  void Clear();                                   // hides the tile until the next Init
  void SetSelecting(bool active, int count = 0);  // shows the frame; a count from 1 is shown in it
  void SetInParty(bool active);
  void SetUntouchable(bool flag);  // greyed out; long presses still work
  void SetLongClickFlag(bool flag) { longClickFlag = flag; }
  static void Describe(Description& d);

  // Both get the row id. normal_click runs when the player taps the tile, update_func when they have changed the
  // character in the details that a long press opens.
  Callback<int> normal_click, update_func;

 private:
  void NormalClick();
  void LongClick();
  void UpdateData();

  Ref<CharacterFace> face;
  Ref<Object> shousai_parent, mask, doing_img, selecting;
  Ref<Text> selectingCountText;
  int row_id = Awakened::noRow;
  bool longClickFlag = true;
};

// The five parameters; their numbers and their ranks are shown in turns.
class ParameterStrip : public Component {
 public:
  void Show(const std::vector<int>& parameters);
  void ParamFadeAnimation();  // starts the regular change between numbers and ranks, or restarts its interval
  void TapParameterInvert();  // changes between them at once
  static void Describe(Description& d);

 private:
  Task<> Alternate();
  void InvertParameterFade(double seconds);

  std::vector<Ref<Text>> param;
  std::vector<Ref<Image>> param_rank;
  Ref<CanvasGroup> numbers, ranks;
  bool showsRanks = false;
  Work param_fade_cor;
  std::array<Tween, 2> fades;
};

// A grid with a plate for each characteristic. Templates add it with the style "awakened.characteristics".
class CharacteristicGrid : public Component {
 public:
  void SetTokusei(const std::vector<Manager::CharacteristicId>& ids, Object& popupParent);
  void EnsureTokuseiPool(size_t need);

 private:
  std::vector<Ref<MiniTokuseiButton>> _tokuseiPool;
};

// A skill's icon, kind, level and description; its template has the style "awakened.skill".
class SkillPanel : public Component {
 public:
  void Show(const Awakened::Form& form, Awakened::SkillType type, int level);
  void SetLevelText(std::string text);
  void FitHeight();  // fits the height to the description
  static void Describe(Description& d);

 private:
  Ref<Image> icon, frame, band;
  Ref<Text> kind, level, description;
};

// A place on which a mini character stands. If the character wears a medal, the medal's light surrounds it.
class FigureStand : public Component {
 public:
  void Show(Manager::MissionCharaId id, Manager::MedalId medal = {});  // loads the figure; a `none` id removes it
  void Play(MiniKyaraAnimation motion);  // if the figure is still loading, it plays the motion when it appears
  static void Describe(Description& d);

 private:
  float figureScale = 12;
  Manager::MissionCharaId shownId{};
  Manager::MedalId shownMedal{};
  Ref<Z8MiniKyara> figure;
  std::optional<MiniKyaraAnimation> asked;
  Ref<Object> medalParticle;
  LatestRequest figureRequest, medalRequest;
};

}  // namespace party
