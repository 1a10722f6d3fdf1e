// The invitation mode on the screen: cats wait at interactions, are sent from a terminal, and sit with partners.
#include "framework/controls/z8_button.h"
#include "training/flow/ikusei_modes.h"
#include "training/flow/views.h"
#include "training/modes/invitation/osasoi_views.h"

namespace Ikusei::Invitation {
namespace {

using PartnerCats = OrderedMap<PartnerType, Ref<OsasoiPartnerCat>>;

// Walks the icons and not the holders, so a partner without a cat gets None and an icon left from
// an earlier showing is hidden.
void ShowHolders(const PartnerCats& icons, const CatHolders& holders) {
  for (const auto& [partner, icon] : icons) {
    const CatType* cat = holders.Find(partner);
    icon->SetCat(cat ? *cat : CatType::None);
  }
}

class OsasoiPresenter : public ModePresenter<OsasoiDataManager> {
 public:
  // The notice brings its cats in value2 to value4. The bottom area is cleared first, and the
  // caller gets the band's task to wait for.
  Task<> ExecSpecialCommandProcessOnNotice(NoticeInfo info) override {
    view->ClearBottomArea();
    return cutIn->ShowCats({CatType(info.value2), CatType(info.value3), CatType(info.value4)});
  }

  // Takes the interaction from the click itself, while OnShowPartner reads it from
  // data->SelectedCommu. The icons are filled before the common handler takes over.
  void OnClickExecCommuButton(ParamType type) override {
    ShowHolders(commuPlayingPartnerCats, specialData().CatHoldersOf(type));
    IkuseiPresenter::OnClickExecCommuButton(type);
  }

 protected:
  void InitializeSpecialCommandViews() override {
    // The handler looks up `terminal` at the click and not here, so the button can be made before
    // the terminal exists. Show refreshes the contents before the terminal opens.
    specialButton = MakeActionButton<OsasoiActionButton>([this] {
      terminal->Show(specialData());
      OpenTerminal(*terminal);
    });
    terminal = MakeTerminal<OsasoiTerminal>();
    terminal->Initialize(specialData());
    terminal->execButton->OnClick.Add(scope, [this] {
      IkuseiSoundManager::PlaySE(IkuseiSoundManager::SENameCommand);
      CloseTerminal(*terminal);
      // ExecOsasoi runs while the argument is evaluated, so the cats have been sent by the time
      // ShowStage is called.
      ShowStage(Stages::EndAction(*data, specialData().ExecOsasoi()));
    });
    cutIn = Instantiate<OsasoiCutIn>(&view->cutIn->GetTransform());
    itemView = Instantiate<OsasoiItemView>(&view->actionButtons->panel->object);
    for (const ParamType commu : IkuseiUtil::ParamTypeList)
      commuButton.Add(commu, Instantiate<OsasoiCommuButton>(&view->commuButtonsRenovate->GetCommuButton(commu).object));
    // Two icons for a partner, because the selection screen and the playing interaction have
    // separate partner views. ShowHolders fills either map.
    for (const PartnerType partner : data->GetPartnerTypeList()) {
      actionSelectPartCats.Add(partner,
                               Instantiate<OsasoiPartnerCat>(&view->partnerCharacter->GetPartnerInfo(partner)->object));
      commuPlayingPartnerCats.Add(partner,
                                  Instantiate<OsasoiPartnerCat>(&view->commuPlaying->GetPartnerInfoTransform(partner)));
    }
  }

  void OnShowPartner() override { ShowHolders(actionSelectPartCats, specialData().CatHoldersOf(data->SelectedCommu)); }

  // State is read again at every change of area, as cats and items can differ since the last time.
  // The common handling follows at the end.
  void OnChangeBottomArea(BottomAreaType type) override {
    OsasoiDataManager& run = specialData();
    if (type == BottomAreaType::CommuButtons)
      for (const auto& [commu, cat] : commuButton) cat->SetCat(run.CommuButtonCat(commu));
    if (type == BottomAreaType::ActionButtons) {
      // Without partners there is nobody to invite, so the special button can't be used.
      SetSpecialUsable(!run.Partners().empty());
      specialButton->SetCatActive(run.HaveCats());
      // A running invitation hides the item count; otherwise three items show as "×3".
      itemView->SetText(run.DuringOsasoi() ? "お誘い中！" : fmt::format("×{}", run.CatItemCount()));
    }
    IkuseiPresenter::OnChangeBottomArea(type);
  }

  void ShowScenarioResult(const FinalInfo& finalInfo) override {
    // A new view is made for each result, which matters because Show appends its lines and doesn't
    // clear old ones.
    Instantiate<OsasoiBonusResult>(&view->scenarioResult->GetInfoTransform())
        .Show(specialData().GetSpecialCommandInfo().invite_card_exp_bonus_rates,
              finalInfo.specialCommandResult.invite_card_exp_bonuses);
    IkuseiPresenter::ShowScenarioResult(finalInfo);
  }

 private:
  Ref<OsasoiActionButton> specialButton;
  Ref<OsasoiTerminal> terminal;
  Ref<OsasoiCutIn> cutIn;
  Ref<OsasoiItemView> itemView;
  OrderedMap<ParamType, Ref<OsasoiCommuButton>> commuButton;
  PartnerCats actionSelectPartCats, commuPlayingPartnerCats;
};

const IkuseiMode<OsasoiPresenter> mode(SpecialCommandId::Osasoi);

}  // namespace
}  // namespace Ikusei::Invitation
