// The three tabs below the party: the partners' skills, bonuses and characteristics, in one column for each slot.
#pragma once

#include "data/cards/card_abilities.h"
#include "framework/windows/passing_window.h"
#include "training/partner/partner_card24.h"

class Image;
class PartnerKyaraImg;
class RectMask;
class ScrollView;
class Text;
class Z8Button;
class Z8TabButton;
class Z8Window;

class ViewTabTypeContent : public Component {
 public:
  virtual void ViewUpdate(const PartnerCard24Data& data) = 0;
};

class PartnerCard24ViewTabTypeController : public Component {
 public:
  enum class ViewTabType : int32_t { Skill, Bonus, Special };

  void Init();
  void ViewUpdate(const PartnerCard24Data& data);
  static void Describe(Description& d);

 private:
  void SetView(ViewTabType type);

  std::array<Ref<Z8TabButton>, 3> tabButtons;
  std::array<Ref<ViewTabTypeContent>, 3> contents;
};

// ---- skills

class SkillContent : public Component {
 public:
  void Set(Manager::CardSkill skill);
  void SetNull();
  static void Describe(Description& d);

 private:
  Ref<Text> titleText, levelText, detailText;
};

class SkillIcon : public Component {
 public:
  void Set(Manager::CardSkill skill, std::function<void()> onClick);
  static void Describe(Description& d);

 private:
  Ref<Z8Button> button;
  Ref<Image> icon;
  Ref<Text> levelText;
};

class PartnerCard24ViewTabTypeSkill : public ViewTabTypeContent {
 public:
  void ViewUpdate(const PartnerCard24Data& data) override;
  static void Describe(Description& d);

 private:
  void OnClickIcon(Manager::CardSkill skill);
  void CloseWindow();

  std::vector<Ref<SkillIcon>> icons;  // two for each partner
  Ref<SkillContent> miniSKillDetailWindow;
  Ref<Z8Window> miniWindowWindow;
  Ref<Object> miniWindowBackGround;
};

// One partner with the full texts of their skills.
class PartnerCard24SkillDetailContent : public Component {
 public:
  void Set(const Manager::MyCardInfo& card);
  static void Describe(Description& d);

 private:
  Ref<PartnerKyaraImg> picture;
  std::array<Ref<SkillContent>, 2> contents;
};

class PartnerCard24SkillDetailWindow : public PassingWindow {
 public:
  void Open(const std::vector<Manager::MyCardInfo>& partners);
  static void Describe(Description& d);

 private:
  Ref<Object> scrollContent, notCardView;
};

// ---- bonuses

class BonusContent : public Component {
 public:
  void Set(std::span<const int> rates);  // in per cent, from Passion to Pride
  static void Describe(Description& d);

 private:
  std::vector<Ref<Text>> paramTexts;
};

class PartnerCard24ViewTabTypeBonus : public ViewTabTypeContent {
 public:
  void ViewUpdate(const PartnerCard24Data& data) override;
  static void Describe(Description& d);

 private:
  std::vector<Ref<BonusContent>> cardParameters;
  Ref<BonusContent> totalParameters;
};

// ---- characteristics

struct CharacteristicGroups {  // grouped by what the form in the sage book's memo asks for, refuses, or ignores
  std::vector<Manager::CharacteristicId> asked, refused, rest;
};
// Within each group the highest ranks come first. Without a form in the memo, all are in `rest`.
CharacteristicGroups GroupCharacteristics(const Manager::MyCardInfo& card, Manager::MissionCharaId memo);

class PartnerCard24CardCharacteristics : public Component {
 public:
  void ViewUpdate(const CharacteristicGroups& groups, Object& windowParent);

  void OnCreate() override;
  static void Describe(Description& d);

 private:
  void PlaceBand(Object& band, size_t first, size_t count) const;
  void SoftenEdges();

  Ref<ScrollView> scrollRect;
  Ref<RectMask> mask;
  Ref<Object> youkyuuImage, kyohiImage;
  std::vector<Ref<Object>> icons;
};

class PartnerCard24ViewTabTypeCharacteristics : public ViewTabTypeContent {
 public:
  void ViewUpdate(const PartnerCard24Data& data) override;
  static void Describe(Description& d);

 private:
  std::vector<Ref<PartnerCard24CardCharacteristics>> cardCharacteristics;
};
