#include "cards/awakened/list/party_mini_chara_base_window.h"

#include "cards/awakened/character_views.h"
#include "cards/awakened/list/kakusei_shibori_win.h"
#include "cards/training/list/ikusei_card_list_view.h"
#include "data/caulis/event_caulis_event_info.h"
#include "data/data_manager.h"
#include "data/player/player_main_info.h"
#include "framework/controls/fit_text.h"
#include "framework/controls/z8_button.h"
#include "framework/lists/content_loop_vertical.h"
#include "framework/windows/z8_window.h"

namespace party {

using namespace Awakened;
using namespace Manager;

// ---- the cells

// In the training ground, cells show the power on the stage. For a party without a stage they show only its rank.
static CharacterFace::Badges BadgesInTrainingGround(const PartyMiniCharaDataManager& model, int rowId) {
  using Display = IconDisplayType;
  const Display display = MiniFilter().display_type;
  const bool hasStage = model.context.screen != ForgingPartyViewMode::PartyTraining;
  CharacterFace::Badges badges{.rarity = display == Display::RarityHensei || display == Display::Rarity};
  if (display == Display::LeaderSkill) badges.skill = SkillType::ForgingLeader;
  if (display == Display::MemberSkill) badges.skill = SkillType::ForgingMember;
  if (badges.rarity || badges.skill) return badges;
  badges.powerRank = !hasStage;
  if (!hasStage) return badges;
  badges.power = model.context.evaluation(*Owned(rowId));
  badges.rankOfPower = PowerRankOf(*Owned(rowId));
  return badges;
}

// In party editors the player chooses what the cells show; elsewhere it depends on the sort order.
static CharacterFace::Badges BadgesIn(const PartyMiniCharaDataManager& model, int rowId) {
  const MissionViewMode view = model.viewMode();
  const bool isInTrainingGround = view == MissionViewMode::TrainingHensei || view == MissionViewMode::ChallengeHensei ||
                                  view == MissionViewMode::ForgingLimitHensei;
  if (isInTrainingGround) return BadgesInTrainingGround(model, rowId);
  using Display = IconDisplayType;
  const MissionShibori& filter = MiniFilter();
  const Display display = filter.display_type;
  CharacterFace::Badges badges{.rarity = filter.type_sort == MissionSortType::rearity,
                               .powerRank = filter.type_sort == MissionSortType::totalPowerRank,
                               .parameter = filter.bonus_sort};
  const bool isChosen = view == MissionViewMode::ikkatsu_select || view == MissionViewMode::CaulisEvent;
  if (!isChosen || display == Display::None) return badges;
  if (display == Display::Hp) badges.power = EventCaulisEventInfo::GetBasicHpOfMissionChara(rowId);
  if (display == Display::Power) badges.power = EventCaulisEventInfo::CalcBasePower(rowId);
  badges.rarity = display == Display::Rarity;
  badges.rank = display == Display::Rank;
  badges.parameter = display == Display::AllVal ? SortBonus::all : SortBonus::none;
  if (display >= Display::PaVal && display <= Display::PrVal)
    badges.parameter = SortBonus(int(display) - int(Display::PaVal));
  return badges;
}

class MiniCharaContent : public LoopContentBase<int> {
 public:
  void Init(const FuncList& func) override {  // for a tap and a long press
    button->OnClick.Add(Calls(func, 0));
    button->OnLongClick.Add(Calls(func, 1));
  }

  void SetItemInfo(const PartyMiniCharaDataManager& model) {
    const int rowId = Info();
    object.SetName(rowId == noRow ? "Remove" : fmt::format("Row{}", rowId));
    nullCardText->SetActive(rowId == noRow);
    marks->SetActive(rowId != noRow);
    if (rowId == noRow) return face->Clear("card_remove");

    const MyMini::Card character = Owned(rowId);
    face->Show(*character, BadgesIn(model, rowId), model.countsEventBonus);
    const bool isInEvent = model.rules.isInEventParty(*character), isInParty = model.rules.isInParty(*character);
    event_doing_img->SetActive(isInEvent);
    doing_img->SetActive(!isInEvent && isInParty);
    if (model.rules.place) place->SetText(std::string(model.rules.place(*character)));
    mask->SetActive(model.rules.isMasked(*character) || (!isInParty && model.rules.isNotAchieved(*character)));
    reason->SetText(std::string(model.rules.reason ? model.rules.reason(*character) : ""));
    const int number = model.bulk.NumberOf(rowId);
    selecting->SetActive(number > 0 || rowId == model.oldSelectRowId);
    selectingCountText->object.Parent()->SetActive(model.bulk.isOn);
    ShowBadgeNumber(*selectingCountText, number);
  }

  static void Describe(Description& d) {
    using T = MiniCharaContent;
    LoopContent::Describe(d);
    d.Members<&T::button, &T::face, &T::nullCardText, &T::marks, &T::mask, &T::doing_img, &T::event_doing_img,
              &T::selecting, &T::selectingCountText, &T::reason, &T::place>();
  }

 private:
  Ref<Z8Button> button;
  Ref<CharacterFace> face;
  Ref<Object> nullCardText, marks, mask, doing_img, event_doing_img, selecting;
  Ref<Text> selectingCountText, reason, place;
};

class MiniCharaContentLoopVertical : public ContentLoopVertical<int, MiniCharaContent> {
 public:
  void ContentSetInfo(MiniCharaContent& cell, const int&) override { cell.SetItemInfo(*model); }
  const PartyMiniCharaDataManager* model = nullptr;
};

static const KnownComponent<MiniCharaContentLoopVertical> knownList;
static const KnownComponent<PartyMiniCharaBaseWindow> knownFrame;

// ---- the window

void PartyMiniCharaBaseWindow::Init(Callback<int> tap, Callback<> back) {
  dataManager = MiniData();
  contentLoop->model = dataManager.get();
  contentLoop->Init({}, {std::move(tap), [this](int rowId) { ShowDetails(rowId); }});
  closeButton->OnClick.Add(std::move(back));
  const auto reverse = [this] {
    dataManager->OnSortButton();
    Refresh();
  };
  sortBar->Init({*this, [this](int tab) { OpenSearchWin(tab); }}, {*this, reverse});
  Refresh();
}

void PartyMiniCharaBaseWindow::Open(Callback<> opened) { window->Open(std::move(opened)); }

void PartyMiniCharaBaseWindow::Close(Callback<> closed) {
  window->Close([this, closed = std::move(closed)] {
    closed();
    Destroy(object);
  });
}

void PartyMiniCharaBaseWindow::CloseView(const Callback<>& callback) {
  dataManager->SetViewMode(MissionViewMode::none);
  Close();
  callback();
}

void PartyMiniCharaBaseWindow::Refresh() {
  dataManager->CalculateShiborikomiAndSort();
  contentLoop->RefreshInfoList(dataManager->GetShowCardRowIdList());
  const bool isFiltered = MiniFilter().shibori_check();
  sortBar->Show(isFiltered, dataManager->GetSearchButtonText(), MiniFilter().jun_direction);
  noMatches->SetActive(isFiltered && dataManager->IsNotSearchCard());
  noCharacters->SetActive(!noMatches->IsActiveSelf() && AllOwned().empty());
  SetCountText();
}

void PartyMiniCharaBaseWindow::RefreshInPlace() {
  contentLoop->RefreshInPlace([this] { Refresh(); });
}

void PartyMiniCharaBaseWindow::RedrawCells() {
  for (const Ref<MiniCharaContent>& cell : contentLoop->GetContentsList())
    if (cell->object.IsActiveSelf()) cell->SetItemInfo(*dataManager);
}

void PartyMiniCharaBaseWindow::SetChosenRow(int rowId) {
  dataManager->oldSelectRowId = rowId;
  RedrawCells();
}

void PartyMiniCharaBaseWindow::SetCountText() {
  contentCountText->SetText(
      fmt::format("{}/{}", dataManager->GetShowCardRowIdList().size(), Store().main_info->max_mission_characters));
}

Object& PartyMiniCharaBaseWindow::GetDetailsParent() const { return WindowLayer(object); }

void PartyMiniCharaBaseWindow::ShowDetails(int rowId) {
  if (rowId == noRow) return;
  const auto update = [this] {
    onDetailsClosed();
    RedrawCells();
  };
  Store().ShowMiniShousai(rowId, {*this, update}, &GetDetailsParent(), detailsTutorial);
}

Ref<Object> PartyMiniCharaBaseWindow::CellOf(int rowId) const {
  for (const Ref<MiniCharaContent>& cell : contentLoop->GetContentsList())
    if (cell->object.IsActiveSelf() && cell->Info() == rowId) return cell->object;
  return {};
}

void PartyMiniCharaBaseWindow::OpenSearchWin(int tab_id) {
  const auto order = [] { return std::pair(MiniFilter().type_sort, MiniFilter().bonus_sort); };
  const auto apply = [this, order, before = order()] {
    if (order() != before) onOrderChanged();
    PartyMiniCharaDataManager::SaveShibori();
    Refresh();
  };
  Instantiate<KakuseiShiboriWin>(&GetDetailsParent()).Init({*this, apply}, tab_id);
}

void PartyMiniCharaBaseWindow::Describe(Description& d) {
  using T = PartyMiniCharaBaseWindow;
  d.Members<&T::window, &T::closeButton, &T::contentLoop, &T::sortBar, &T::contentCountText, &T::noCharacters,
            &T::noMatches>();
}

}  // namespace party
