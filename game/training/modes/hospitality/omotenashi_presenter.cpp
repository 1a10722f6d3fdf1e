// The hospitality mode on the screen: the mood beside the buttons, and the guests on the terminal.
#include "framework/controls/z8_button.h"
#include "training/flow/ikusei_modes.h"
#include "training/flow/views.h"
#include "training/modes/hospitality/omotenashi_views.h"
#include "training/views/ikusei_view_util.h"

namespace Ikusei::Hospitality {

class OmotenashiCutIn : public PartnerBand {};

namespace {

class OmotenashiPresenter : public ModePresenter<OmotenashiDataManager> {
 public:
  // The guest's id arrives in value2 of the notice. The bottom area is cleared before the band
  // comes up, and the task of ShowPartners is handed back, so awaiting this method means awaiting
  // the band.
  Task<> ExecSpecialCommandProcessOnNotice(NoticeInfo info) override {
    const CharaId guest{info.value2};
    const auto [isPartner, hasCold, isAdult] = specialData().FaceOf(guest);
    const std::string name = IkuseiDataManager::GetCharacterName(guest);
    view->ClearBottomArea();
    return cutIn->ShowPartners({{IkuseiUtil::GetFaceIcon(guest, hasCold, isAdult), name}},
                               "<color=#f0333c>" + name + "</color>をもてなした！",
                               IkuseiSoundManager::SENameSpecialCommandSuccess);
  }

  // The gauge previews the mood after the interaction.
  void OnClickCommuButton() override {
    // This click brings no argument, so SelectedCommu has to hold the interaction already; the
    // detail button below passes its own type instead.
    Preview(data->SelectedCommu);
    ModePresenter::OnClickCommuButton();
  }
  void OnClickCommuDetailButton(ParamType type) override {
    Preview(type);
    ModePresenter::OnClickCommuDetailButton(type);
  }

 protected:
  void InitializeSpecialCommandViews() override {
    specialButton = MakeActionButton<OmotenashiActionButton>([this] {
      terminal->Show();
      OpenTerminal(*terminal);
    });
    restBalloon = Instantiate<MoodBalloon>(&view->actionButtons->GetButton(CommandType::Rest)->object);
    gaugeAtActionButton = Instantiate<OmotenashiGauge>(&view->actionButtons->panel->object);
    gaugeAtCommuButton = Instantiate<OmotenashiGauge>(&view->commuButtonsRenovate->InfoPlace());
    for (const ParamType commu : IkuseiUtil::ParamTypeList) {
      constexpr Vec2 belowTheParameter{0, -164};
      const Ref balloon = Instantiate<MoodBalloon>(&view->commuButtonsRenovate->GetCommuButton(commu).object);
      balloon->object.SetAnchoredPosition(belowTheParameter);
      commuBalloons.Add(commu, balloon);
    }
    terminal = MakeTerminal<OmotenashiTerminal>();
    // The terminal keeps a pointer to the data and reads through it in Show, so this has to happen
    // before the special button can open it.
    terminal->Initialize(specialData());
    // The choice is a partner or an interaction as a number, or 0 if the guest's treat needs
    // neither. Both values are captured by copy, so the action doesn't depend on how long the
    // handler's parameters live.
    terminal->onExec.Add(scope, [this](CharaId guest, int choice) {
      End([this, guest, choice] { return specialData().ExecOmotenashi(guest, choice); });
    });
    terminal->changeButton->OnClick.Add(scope, [this] {
      IkuseiSoundManager::PlaySE(IkuseiSoundManager::SENameCommand);
      End([this] { return specialData().ExecChange(); });
    });
    cutIn = Instantiate<OmotenashiCutIn>(&view->cutIn->GetTransform());
  }

  // Balloons on the interaction buttons are refreshed here too, together with those of the action
  // buttons. The gauge beside the interactions is left out because Preview sets it on a click. The
  // base handler runs for every type of area.
  void OnChangeBottomArea(BottomAreaType type) override {
    if (type == BottomAreaType::ActionButtons) {
      OmotenashiDataManager& shop = specialData();
      restBalloon->SetNum(shop.RestMood());
      for (const auto& [commu, balloon] : commuBalloons) balloon->SetNum(shop.CommuMood(commu));
      gaugeAtActionButton->SetNum(shop.GetTargetMood(), shop.CurrentMood());
      specialButton->SetButton(shop.IsInsideTargetRange());
    }
    IkuseiPresenter::OnChangeBottomArea(type);
  }

 private:
  // Pairs the present target range with the mood after the interaction, so the player sees whether
  // it would bring the shop into the range.
  void Preview(ParamType commu) {
    gaugeAtCommuButton->SetNum(specialData().GetTargetMood(), specialData().GetAfterMoodNum(commu));
  }

  // Entertaining a guest and changing the mood both pass through here, so the terminal is closed
  // before either command starts.
  void End(const std::function<Notices()>& action) {
    CloseTerminal(*terminal);
    ExecSpecial(true, action);
  }

  Ref<OmotenashiActionButton> specialButton;
  Ref<MoodBalloon> restBalloon;
  Ref<OmotenashiGauge> gaugeAtActionButton, gaugeAtCommuButton;
  OrderedMap<ParamType, Ref<MoodBalloon>> commuBalloons;
  Ref<OmotenashiTerminal> terminal;
  Ref<OmotenashiCutIn> cutIn;
};

const IkuseiMode<OmotenashiPresenter> mode(SpecialCommandId::Omotenashi);

}  // namespace
}  // namespace Ikusei::Hospitality
