// What the screens of awakened characters show of one; character_views.ui has their styles and templates.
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

// ---- built-in marks

void ShowMark(Image& image, std::string_view name);
void ShowMark(Image& image, Awakened::Rank rank);
void ShowMark(Image& image, Manager::KuniType country);
void ShowMark(Image& image, Manager::Rarity rarity);
void ShowMark(Image& image, Manager::MissionCharaPosition position);
// Of the style "awakened.positions".
void ShowPositions(Object& row, const std::vector<bool>& acquired, const Awakened::Form& form);

// ---- components

class EventBonusBadge : public Component {
 public:
  void Show(const MyMiniInfo& character, bool isShown, std::string_view prefix = "特");
  void SetCounted(bool counts);  // grey when another member's bonus is the party's
  static void Describe(Description& d);

 private:
  Ref<Image> tokkou_img;
  Ref<Text> tokkou_text;
};

// The portrait with its badges, of the style "awakened.face".
class CharacterFace : public Component {
 public:
  struct Badges {
    bool rarity = false, rank = false, powerRank = false;
    Manager::SortBonus parameter = Manager::SortBonus::none;
    std::optional<int> power = {};                   // on a stage; it takes the parameter's place
    std::optional<Awakened::Rank> rankOfPower = {};  // stands beside it
    std::optional<Awakened::SkillType> skill = {};   // its icon
  };

  void Show(const MyMiniInfo& character, Badges badges, bool showsEventBonus = true);
  void Clear(std::string_view picture);  // a built-in one
  EventBonusBadge& EventBonus() const { return *eventBonus; }
  static void Describe(Description& d);

 private:
  Ref<Object> ContentUi;
  Ref<Image> card_icon, kuni_img, rarity_img, rank, powerRank, bonus_img, skillIcon, skillFrameIcon;
  Ref<Text> bonus_text;
  Ref<EventBonusBadge> eventBonus;
  Ref<AlternatingMarks> guards;  // lock, favourite
};

// A character outside a list. Its badges follow the current order.
class PartyMissionCard : public Component {
 public:
  void Init(const MyMiniInfo& info, Object* shousai_parent = nullptr);  // with a parent, holding it opens the details
  void Clear();                                                         // hides it until the next Init
  void SetSelecting(bool active, int count = 0);                        // the frame, with a number from 1
  void SetInParty(bool active);
  void SetUntouchable(bool flag);  // greyed out; it can still be held
  void SetLongClickFlag(bool flag) { longClickFlag = flag; }
  static void Describe(Description& d);

  Callback<int> normal_click, update_func;  // with the row: it was tapped; its details have changed it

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

// The five parameters, whose numbers and ranks take turns.
class ParameterStrip : public Component {
 public:
  void Show(const std::vector<int>& parameters);
  void ParamFadeAnimation();  // counts anew to the next turn
  void TapParameterInvert();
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

// The plates of characteristics, in the layout on its object.
class CharacteristicGrid : public Component {
 public:
  void SetTokusei(const std::vector<Manager::CharacteristicId>& ids, Object& popupParent);
  void EnsureTokuseiPool(size_t need);

 private:
  std::vector<Ref<MiniTokuseiButton>> _tokuseiPool;
};

// A skill's icon, kind, level and description, of the style "awakened.skill".
class SkillPanel : public Component {
 public:
  void Show(const Awakened::Form& form, Awakened::SkillType type, int level);
  void SetLevelText(std::string text);
  void FitHeight();  // to the description
  static void Describe(Description& d);

 private:
  Ref<Image> icon, frame, band;
  Ref<Text> kind, level, description;
};

// A place on which a mini character stands, perhaps in the light of its medal.
class FigureStand : public Component {
 public:
  void Show(Manager::MissionCharaId id, Manager::MedalId medal = {});  // loads what it needs; no id empties it
  void Play(MiniKyaraAnimation motion);  // a figure that is still on its way plays it when it comes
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
