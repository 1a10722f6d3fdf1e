// SageBookSelectWindow: lets the player choose which of a character's forms to aim for.
#pragma once

#include "framework/windows/passing_window.h"
#include "training/views/marks.h"

class Z8Button;
class Z8Window;

namespace SageBookMissionCharacter {

using Manager::CharaId, Manager::MissionCharaId;

// One skill, as it works in one kind of battle.
class SkillDetailRow : public Component {
 public:
  void Show(int level, const std::string& text, const std::string& iconName, const std::string& frameName);
  static void Describe(Description& d);

 private:
  Ref<Image> icon, frame;
  Ref<Text> levelText, description;
};

// The skills of a form at their highest levels. The window destroys itself when it has closed.
class MissionCharaSkillDetailWindow : public PassingWindow {
 public:
  void Show(MissionCharaId id);
  static void Describe(Description& d);

 private:
  Ref<Text> leaderSkillName, memberSkillName;
  Ref<SkillDetailRow> leaderForging, leaderDisaster, memberForging, memberDisaster;
};

class SageBookSelectMiniChara : public Component {
 public:
  void Initialize(MissionCharaId form, Callback<> onClickMiniChara, Callback<> onClickSkill);
  void SetSelectFrame(bool isSelected) { selectFrame->SetActive(isSelected); }
  void HideSkills();
  static void Describe(Description& d);

 private:
  Ref<Image> miniCharaImage, charaBaseImage, rarityImage;
  Ref<Object> selectFrame, mangaMaskImage;
  Ref<Z8Button> miniCharaButton, skillButton;
  Ref<Text> nameText;
};

class SageBookSelectWindow : public Component {
 public:
  void Open(CharaId charaId, Callback<> onClose);  // the choice is stored only with OK

  // ---- for tutorials
  void HideSkills();  // hides the buttons for skills on this page, since their window would open behind the guide
  void OnceChosen(Callback<> then) { onceChosen = std::move(then); }  // `then` runs when the player touches a form

  Ref<Z8Button> okButton;
  Ref<Object> miniCharaParent;  // the parent of the forms
  static void Describe(Description& d);

 private:
  static constexpr int pageCharaCount = 6;

  int MaxPageIndex() const { return (int(charaIds.size()) + pageCharaCount - 1) / pageCharaCount; }
  void TurnPage(int by);  // the first page follows the last
  void Show();
  void Select(MissionCharaId id);
  void OnClickForm(MissionCharaId id);
  void OnClickResetButton() { Select({}); }
  void OnClickOkButton();
  void Close();

  Ref<Z8Window> window;
  Ref<Z8Button> resetButton;
  Ref<Text> pageDots;
  std::map<MissionCharaId, Ref<SageBookSelectMiniChara>> miniCharas;
  std::vector<MissionCharaId> charaIds;
  MissionCharaId selectedId{};
  int pageIndex = 0;
  Callback<> closeCallback, onceChosen;
};

}  // namespace SageBookMissionCharacter
