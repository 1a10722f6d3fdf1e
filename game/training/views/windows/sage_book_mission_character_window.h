// SageBookMissionCharacterWindow: the sage book within a run: the form as which the character would awaken now, the
// present state of the run, and the terms of the form that the player aims for.
#pragma once

#include "engine/draw/texture.h"
#include "training/views/marks.h"

class Z8TabButton;
class Z8Window;
namespace SageBookMissionCharacter {
class SageBookCandidateTab;
class SageBookSelectWindow;
class SageBookStatusTab;
class SageBookTermsTab;
}  // namespace SageBookMissionCharacter

namespace Ikusei {

class IkuseiDataManager;

class SageBookMissionCharacterWindow : public Component {
 public:
  enum class TabNumber : int32_t { Candidate, Status, Terms };

  Event<> onClickStatusTabButton, onClose;

  void Initialize(Asset<RenderTexture> miniCharaTexture);
  void Open(MissionCharaId id, IkuseiDataManager& data);  // opens the tab that was chosen last
  void Close();
  void SetTab(TabNumber tab);

  // ---- for tutorials
  void EnableTabButton(int num);  // num: a TabNumber. Disables the other tabs
  Object& GetTabButtonTransform(TabNumber tab);
  Object& GetSelectButtonTransform();
  SageBookMissionCharacter::SageBookSelectWindow& GetSelectWindow();
  Object& GetCloseButtonTransform() { return *closeButton; }

  static void Describe(Description& d);

 private:
  void OnClickTab(int tab);
  void OnClickClose();

  Ref<Z8Window> window;
  Ref<Object> closeButton;
  std::vector<Ref<Z8TabButton>> s4TabButton;
  Ref<SageBookMissionCharacter::SageBookCandidateTab> candidateTab;
  Ref<SageBookMissionCharacter::SageBookStatusTab> statusTab;
  Ref<SageBookMissionCharacter::SageBookTermsTab> termsTab;
  TabNumber currentTab = TabNumber::Candidate;
};

}  // namespace Ikusei
