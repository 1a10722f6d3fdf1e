// The limited spot on the screen: a button with the held baskets opens the terminal, from which partners are sent out.
#include "core/text.h"
#include "framework/controls/z8_button.h"
#include "framework/objects.h"
#include "training/flow/ikusei_modes.h"
#include "training/flow/views.h"
#include "training/modes/limitedspot/limited_spot_views.h"
#include "training/views/mode_partner_views.h"

namespace Ikusei::LimitedSpot {

class LimitedSpotActionButton : public BasicActionButton {
 public:
  // The array is sized by MaxLimitedSpotItemCount, so count must not exceed that limit.
  void SetItemIconValue(int count) { ShowFirst(icons, count); }
  static void Describe(Description& d) {
    BasicActionButton::Describe(d);
    d.Members<&LimitedSpotActionButton::icons>();
  }

 private:
  std::array<Ref<Object>, MaxLimitedSpotItemCount> icons;
};

class LimitedSpotAppearRandomArea : public ModeBadge {};
class LimitedSpotPartnerCharacter : public PartnerMark {};

class LimitedSpotCutIn : public PartnerBand {
 public:
  // Announces partners who leave or return. The names are joined and coloured on the first line,
  // and the ending follows on a second line.
  Task<> ShowPartnersOnWay(const std::vector<PartnerFace>& partners, std::string_view ending) {
    constexpr size_t maxLength = 30;  // the longest text in the usual font size
    // One band serves both kinds of announcement, so each method sets the icon itself. Otherwise
    // it would keep the state of the previous announcement.
    randomAreaIcon->SetActive(false);
    std::string names = JoinNames(partners);
    // The length is measured in UTF-16 units, because a kana or kanji takes three bytes in UTF-8
    // and size() on the raw string would count it three times. It is also measured before any tags
    // are added. 30 units keep the usual size, and 31 are wrapped in the smaller one.
    if (Strings::ToUtf16(names).size() > maxLength) names = "<size=20>" + names + "</size>";
    return ShowPartners(partners, fmt::format("<color=#fa2f74>{}</color>\n{}", names, ending),
                        IkuseiSoundManager::SENameSpecialCommandSuccess);
  }
  Task<> ShowRandomPoint(std::string words, std::string_view sound) {
    randomAreaIcon->SetActive(true);
    return ShowPartners({}, std::move(words), sound);
  }
  static void Describe(Description& d) {
    PartnerBand::Describe(d);
    d.Members<&LimitedSpotCutIn::randomAreaIcon>();
  }

 private:
  Ref<Object> randomAreaIcon;
};

namespace {

using IkuseiSoundManager::PlaySE;

class LimitedSpotPresenter : public ModePresenter<LimitedSpotDataManager> {
 public:
  // Picks the cut-in by value1. For departures and returns, text1 carries the partners, which are
  // turned into faces and names. Each listed case returns its own task, so other values reach the
  // base class at the end.
  Task<> ExecSpecialCommandProcessOnNotice(NoticeInfo info) override {
    using enum LimitedSpotNoticeType;
    switch (LimitedSpotNoticeType(info.value1)) {
      case ExecSpecialCommand:
        return cutIn->ShowPartnersOnWay(FacesOf(*data, PartnersOf(info.text1)), "が出かけた！");
      case ReturnCharacter:
        view->ShowMainCharacter();
        return cutIn->ShowPartnersOnWay(FacesOf(*data, PartnersOf(info.text1)), "が帰ってきた！");
      case AppearRandomSpot:
        return cutIn->ShowRandomPoint("<color=#fa2f74>虹色の貝殻</color>が流れ着いた！",
                                      IkuseiSoundManager::SENameSpecialCommandSuccess);
      case DisAppearRandomSpot:
        return cutIn->ShowRandomPoint("<color=#fa2f74>虹色の貝殻</color>がどこかに流れてしまった…",
                                      IkuseiSoundManager::SENameSpecialCommandFailure);
    }
    return IkuseiPresenter::ExecSpecialCommandProcessOnNotice(info);
  }

 protected:
  void InitializeSpecialCommandViews() override {
    // The terminal doesn't exist yet at this point. That is fine because the handler reads the
    // member when the button is clicked, not when it is made.
    specialButton = MakeActionButton<LimitedSpotActionButton>([this] {
      // The plan is renewed before the terminal opens, so that choices left from an earlier visit
      // don't appear.
      ShowNewPlan();
      OpenTerminal(*terminal);
    });
    terminal = MakeTerminal<LimitedSpotTerminal>();
    // The handlers below are attached to this terminal and its buttons, so it has to be made
    // first.
    terminal->Initialize(specialData());
    terminal->onClickPlace.Add(scope, [this](LimitedSpotParamPlace place) {
      PlaySE(IkuseiSoundManager::SENameInteractionChoice);
      Edit([place](DeparturePlan& edited) { edited.SetSelectPlace(place); });
    });
    terminal->onClickPartner.Add(scope, [this](PartnerType chosen) {
      PlaySE(IkuseiSoundManager::SENameInteractionChoice);
      Edit([chosen](DeparturePlan& edited) { edited.SetSelectPartner(chosen); });
    });
    terminal->plusButton->OnClick.Add(scope, [this] { Edit([](DeparturePlan& edited) { edited.SetSelectItem(1); }); });
    terminal->minusButton->OnClick.Add(scope,
                                       [this] { Edit([](DeparturePlan& edited) { edited.SetSelectItem(-1); }); });
    terminal->execSpecialCommandButton->OnClick.Add(scope, [this] { Depart(); });
    cutIn = Instantiate<LimitedSpotCutIn>(&view->cutIn->GetTransform());
    randomAreaView = Instantiate<LimitedSpotAppearRandomArea>(&view->actionButtons->panel->object);
    partner.Make<LimitedSpotPartnerCharacter>(*view->partnerCharacter);
  }

  void OnShowPartner() override { partner.Show(specialData().GetDepartureCharacters()); }

  // Brings the mode's button and badge up to date whenever the action buttons come up, then lets
  // the base class handle the change for every type of area.
  void OnChangeBottomArea(BottomAreaType type) override {
    if (type == BottomAreaType::ActionButtons) {
      LimitedSpotDataManager& run = specialData();
      specialButton->SetItemIconValue(run.LimitedSpotItemCount());
      // Usability depends on the run having partners, not on the number of baskets held.
      SetSpecialUsable(!run.Partners().empty());
      const bool isThere = run.AppearRandomAreaState() == RandomParamPlaceState::Appear;
      randomAreaView->SetText(isThere ? fmt::format("<size=17>残り</size> {}ターン", run.ProgressRandomAreaTurn())
                                      : "");
    }
    IkuseiPresenter::OnChangeBottomArea(type);
  }

 private:
  // Replaces the draft with a fresh one from the data manager and draws it at once, so that the
  // plan and the screen agree.
  void ShowNewPlan() {
    plan = specialData().NewPlan();
    terminal->Show(specialData(), plan);
  }

  // Each choice in the terminal passes through here. The whole terminal is redrawn afterwards,
  // because one change can affect places, partners, baskets and buttons together.
  void Edit(const std::function<void(DeparturePlan&)>& change) {
    change(plan);
    terminal->Show(specialData(), plan);
  }

  // Doesn't end the turn's choice, so that the player can send others.
  void Depart() {
    PlaySE(IkuseiSoundManager::SENameCommand);
    // Taps are blocked while the departure is shown, so that the player can neither edit the plan
    // nor depart twice. The reopen step lifts the block.
    terminal->SetBlocksRaycasts(false);
    // Captures this and not a copy of the plan, so the plan must stay unchanged until this has
    // been called.
    const auto depart = [this] { return Notices{specialData().DeparturePartner(plan)}; };
    const auto reopen = [this] {
      view->ClearBottomArea();
      // The new plan is taken after the departure, so it starts from the data as the departure
      // left it. Taps are allowed again once it is drawn.
      ShowNewPlan();
      terminal->SetBlocksRaycasts(true);
    };
    ShowCutInAndNotice(Stages::ExecSpecial(*data, false, depart), {scope, reopen});
  }

  // The draft that the terminal shows and edits. It reaches the data manager when Depart hands it
  // to DeparturePartner.
  DeparturePlan plan;
  Ref<LimitedSpotActionButton> specialButton;
  Ref<LimitedSpotTerminal> terminal;
  Ref<LimitedSpotCutIn> cutIn;
  Ref<LimitedSpotAppearRandomArea> randomAreaView;
  PartnerMarks partner;
};

const IkuseiMode<LimitedSpotPresenter> mode(SpecialCommandId::LimitedSpot);

}  // namespace
}  // namespace Ikusei::LimitedSpot
