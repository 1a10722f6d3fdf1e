// FormPages: the forms as which the trained character may awaken, six on each page. The first tap selects a form, the
// second opens it. A mode derives its own class, whose template builds on the style run.form_pages:
//
//   template Ikusei::Instruct::InstructLeftPage run.form_pages
#pragma once

#include "training/views/marks.h"

class Z8Button;

namespace Ikusei {

class FadingPanel;

class FormButton : public Component {
 public:
  Ref<Z8Button> button;

  void Show(MissionCharaId id);  // shows a silhouette until the player has awakened the form
  void Hide();
  void SetSelected(bool isSelected);
  void SetBadge(const std::string& text, bool isAnimate);  // an empty text hides the badge
  static void Describe(Description& d);

 private:
  Ref<FadingPanel> panel;
  Ref<Object> look, selectedFrame, openMark;  // openMark: shows that another tap on the selected form opens it
  Ref<Image> charaImage, charaBaseImage, rarityImage;
  Ref<Text> nameText, badgeText;
  Ref<CanvasGroup> badge;
};

class FormPages : public Component {
 public:
  Event<MissionCharaId> onOpen;

  void OnCreate() override;
  void Show(std::vector<MissionCharaId> ids);  // starts with the first page
  void ShowAgain();                            // shows the page that was open before
  void Hide();
  void TurnPage(int by);  // the first page follows the last
  static void Describe(Description& d);

 protected:
  virtual std::string BadgeOf(MissionCharaId) const { return {}; }
  void RefreshBadges(bool isAnimate);

 private:
  static constexpr int onePageMaxButtonNum = 6;
  int MaxPage() const { return std::max(int(idList.size()) - 1, 0) / onePageMaxButtonNum + 1; }
  std::span<const MissionCharaId> GetCurrentPageIdList() const;
  Task<> ChangePage();
  void ShowForms();
  void OnClickCharaButton(MissionCharaId id);
  void Select(MissionCharaId id);

  Ref<FadingPanel> panel;
  Ref<Text> pageNum;
  std::vector<Ref<FormButton>> characterButtons;
  std::vector<MissionCharaId> idList;
  int currentPage = 0;
  MissionCharaId selectedId{};
};

// The icon of a characteristic that a form asks for or refuses. Until it is known, only an empty field is shown.
class CharacteristicCell : public Component {
 public:
  Ref<Z8Button> button;

  void Show(CharacteristicId id);
  void ShowUnknown(int rank = 0);  // rank: 1 to 4 colours the field
  void FadeIn(CharacteristicId id);
  void SetGrayscaleMask(bool isGray);
  void SetActiveCheck(bool isActive);
  static void Describe(Description& d);

 private:
  Ref<Image> characteristicImage, characteristicMask, field;
  Ref<Object> question, checkImage;
};

// Says on the final result that the character has become the form for which the mode aimed.
class FormReachedMark : public Component {
 public:
  void Show(const std::string& text);
  static void Describe(Description& d);

 private:
  Ref<Text> label;
};

}  // namespace Ikusei
