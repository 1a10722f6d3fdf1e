// PartySelectorController: the top screen of Home's party tab. It has one side for training cards and one for awakened
// characters. Each side has the same four buttons, which open its own screens.
#pragma once

#include "engine/component.h"
#include "util/ids.h"

class CanvasGroup;
class Image;
class Text;
class Z8Button;
class Z8MiniKyara;
class Z8TabButton;

namespace party {

class PartySelectorController : public Component {
 public:
  Task<> Init();  // ends when the pictures are loaded and the screen is shown
  void Close();
  void ResetScreen();

  void OpenMissionParty();
  static void Describe(Description& d);

 private:
  enum class View { Partner, MissionKyara };

  void FollowShowStatus();
  void StartArrows();
  void OpenView(int view);
  void Swipe();
  void ClickArrow() { OpenView(actual_view == View::Partner ? 1 : 0); }
  void ShowSide(View view);
  Task<> CreateMiniKyara();
  void ShowMiniKyara(bool isShown);
  void MiniKyaraSkillAnimation();
  void HelpButton();
  void StartCardSideTutorial();
  void StartAwakenedSideTutorial();

  void ShowUi();
  void UnShowUi();
  void DestroyWindows();
  Callback<> BackToTop() {
    return {*this, [this] { ShowUi(); }};
  }
  template <class Window>
  void OpenScreen(auto... arguments);  // arguments: those of Window::Open

  void KyoukaButton(int rowid);
  void WakareButton();
  void HenseiButton();
  void AllViewButton();
  void OpenCardPartyEditView();
  void OpenCardParty();
  void CloseFormationSelectScreen();
  void OpenTrainingFormation();
  void OpenDisasterFormation();

  Ref<CanvasGroup> this_group, card_group, kakusei_group, party_group;
  Ref<Object> intantiate_parent, miniParent;
  Ref<Image> card_illust_img, kakusei_kyara_bg;
  Ref<Z8Button> growButton;
  Ref<Text> saleLabel;
  std::vector<Ref<Z8TabButton>> tab_imgs;
  std::vector<Ref<Object>> arrows, Tutorial_Highlight_button;
  std::array<Vec2, 2> arrows_vect{{{-322, -17}, {322, -17}}};
  Vec3 mini_chara_size{21, 21, 1};

  View actual_view = View::Partner;
  std::string kyara_illust_name;
  Manager::MissionCharaId mini_kyara_id{};
  Ref<Z8MiniKyara> mini_chara;
  Work loadingMini;
};

}  // namespace party
