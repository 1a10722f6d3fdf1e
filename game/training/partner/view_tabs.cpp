/*
 * Fills three tabs that compare the chosen partners, one column for each slot. The controller
 * hands the same data to all its contents and then merely switches which one is visible. Each tab
 * finds a column's card through PartnerAt and reads abilities at that card's own level, so an
 * empty slot ends as a hidden or empty column. The characteristics are first grouped by the sage
 * book's memo, then laid out group by group, with a band for each of the first two groups. A
 * separate window lists the partners' skills with their full texts.
 */
#include "training/partner/view_tabs.h"

#include "cards/training/model/party_ikusei_data_manager.h"
#include "data/data_manager.h"
#include "data/master/rows.h"
#include "data/mission/awakening_tables.h"
#include "data/mission/mission_character_table.h"
#include "engine/description.h"
#include "engine/draw/mask.h"
#include "engine/templates/templates.h"
#include "engine/text/text.h"
#include "engine/widgets/scroll_view.h"
#include "figures/icons/partner_kyara_img.h"
#include "figures/icons/skill_icons.h"
#include "figures/icons/tokusei_icon.h"
#include "framework/controls/z8_button.h"
#include "framework/controls/z8_tab_button.h"
#include "framework/objects.h"
#include "framework/windows/z8_window.h"

using namespace Manager;

static const KnownComponent<PartnerCard24ViewTabTypeController> knownController;
static const KnownComponent<SkillContent> knownSkill;
static const KnownComponent<SkillIcon> knownIcon;
static const KnownComponent<PartnerCard24ViewTabTypeSkill> knownSkills;
static const KnownComponent<BonusContent> knownBonus;
static const KnownComponent<PartnerCard24ViewTabTypeBonus> knownBonuses;
static const KnownComponent<PartnerCard24CardCharacteristics> knownColumn;
static const KnownComponent<PartnerCard24ViewTabTypeCharacteristics> knownColumns;

namespace {

constexpr size_t skillsShown = 2;
constexpr float iconTotalSize = 51;

// Returns an empty card for the friend slot, which the editor doesn't have.
const MyCardInfo& PartnerAt(const PartnerCard24Data& data, size_t column) {
  // Static, because callers receive a reference that has to outlive this call.
  static const MyCardInfo none;
  return column < data.Partners.size() ? data.Partners[column] : none;
}

// An empty slot gives an empty list, so callers need only compare sizes and never check for a card
// themselves.
std::vector<CardSkill> SkillsOf(const MyCardInfo& card) {
  return IsCard(card) ? SkillsAt(card.card_id, card.level) : std::vector<CardSkill>();
}

// The form in the memo, if it belongs to the character who will be trained.
MissionCharaId ApplicableMemo() {
  const auto& model = party::IkuData();
  const MissionCharaId memo = model.start.selectedMiniCharaIdInSageBookMemo;
  if (memo == MissionCharaId{}) return {};
  // The trained character is found through the scenario card of the party, not through the
  // partners.
  const CardId scenarioCard = party::OwnedCard(model.party.scenarioCardRowId).card_id;
  const CharaId trained = Store().character_card_table->GetInfo(scenarioCard).chara_id;
  // A memo for somebody else counts as no memo, which leaves all characteristics ungrouped.
  return Store().mission_character_table->GetInfo(memo).chara_id == trained ? memo : MissionCharaId{};
}

}  // namespace

void PartnerCard24ViewTabTypeController::Init() {
  // A button's position in the array is also its view's number, so tabButtons and contents must
  // both keep the order of ViewTabType.
  for (size_t i = 0; i < tabButtons.size(); ++i)
    tabButtons[i]->Button().OnClick.Add(*this, [this, i] { SetView(ViewTabType(i)); });
  SetView(ViewTabType::Skill);
}

void PartnerCard24ViewTabTypeController::SetView(ViewTabType type) {
  SelectTab(tabButtons, int(type));
  ShowOnly(contents, int(type));
}

void PartnerCard24ViewTabTypeController::ViewUpdate(const PartnerCard24Data& data) {
  // Hidden tabs are updated too, so SetView can switch between them without having the data at
  // hand.
  for (const auto& content : contents) content->ViewUpdate(data);
}

void PartnerCard24ViewTabTypeController::Describe(Description& d) {
  using T = PartnerCard24ViewTabTypeController;
  d.Members<&T::tabButtons, &T::contents>();
}

// ---- skills

void SkillContent::Set(CardSkill skill) {
  titleText->SetText(InnerUtil::NameOf(skill));
  levelText->SetText(fmt::format("Lv.{}", skill.level));
  detailText->SetText(InnerUtil::DescriptionOf(skill));
}

void SkillContent::SetNull() {
  titleText->SetText("");
  levelText->SetText("");
  detailText->SetText("所持しているスキルはありません");
}

void SkillContent::Describe(Description& d) {
  d.Members<&SkillContent::titleText, &SkillContent::levelText, &SkillContent::detailText>();
}

void SkillIcon::Set(CardSkill skill, std::function<void()> onClick) {
  InnerUtil::ShowSkillIcon(*icon, skill);
  levelText->SetText(fmt::format("Lv.{}", skill.level));
  // Set runs again whenever the party changes. Without clearing, one touch would also open the
  // skills of earlier partners.
  button->OnClick.Clear();
  button->OnClick.Add(*this, std::move(onClick));
}

void SkillIcon::Describe(Description& d) { d.Members<&SkillIcon::button, &SkillIcon::icon, &SkillIcon::levelText>(); }

void PartnerCard24ViewTabTypeSkill::ViewUpdate(const PartnerCard24Data& data) {
  for (size_t i = 0; i < icons.size(); ++i) {
    // Icons lie partner by partner, two for each: icon 3 belongs to partner 3 / 2 = 1 and shows
    // the skill in row 3 % 2 = 1, the second one.
    const std::vector<CardSkill> skills = SkillsOf(PartnerAt(data, i / skillsShown));
    const size_t row = i % skillsShown;
    icons[i]->object.SetActive(row < skills.size());
    // The handler keeps its own copy of the skill, because the list it comes from is gone after
    // this round of the loop.
    if (row < skills.size()) icons[i]->Set(skills[row], [this, skill = skills[row]] { OnClickIcon(skill); });
  }
}

void PartnerCard24ViewTabTypeSkill::OnClickIcon(CardSkill skill) {
  miniSKillDetailWindow->Set(skill);
  miniWindowBackGround->SetActive(true);
  miniWindowWindow->Open();
}

void PartnerCard24ViewTabTypeSkill::CloseWindow() {
  // The background stays until the window reports that it has closed, so it doesn't vanish during
  // the closing.
  miniWindowWindow->Close([this] { miniWindowBackGround->SetActive(false); });
}

void PartnerCard24ViewTabTypeSkill::Describe(Description& d) {
  using T = PartnerCard24ViewTabTypeSkill;
  d.Members<&T::icons, &T::miniSKillDetailWindow, &T::miniWindowWindow, &T::miniWindowBackGround, &T::CloseWindow>();
}

void PartnerCard24SkillDetailContent::Set(const MyCardInfo& card) {
  picture->Init(card.card_id, card.level, false, false, 0, false);
  const std::vector<CardSkill> skills = SkillsOf(card);
  // Takes the height of the missing second entry off the current size. The subtraction adds up, so
  // Set should run once for each instance, as Open does with its new objects.
  if (skills.size() < skillsShown) object.SetSize(object.Size() - Vec2{0, contents[1]->object.Size().y});
  for (size_t i = 0; i < contents.size(); ++i) {
    // The first entry stays visible even without skills, since SetNull puts the notice there. With
    // one skill the second entry is hidden; with none, only the notice remains.
    contents[i]->object.SetActive(i == 0 || i < skills.size());
    i < skills.size() ? contents[i]->Set(skills[i]) : contents[i]->SetNull();
  }
}

void PartnerCard24SkillDetailContent::Describe(Description& d) {
  d.Members<&PartnerCard24SkillDetailContent::picture, &PartnerCard24SkillDetailContent::contents>();
}

void PartnerCard24SkillDetailWindow::Open(const std::vector<MyCardInfo>& partners) {
  for (const MyCardInfo& card : partners)
    if (IsCard(card)) Instantiate<PartnerCard24SkillDetailContent>(scrollContent.Get()).Set(card);
  // none_of is also true for an empty list, so the notice appears both without partners and with
  // empty slots alone.
  notCardView->SetActive(std::ranges::none_of(partners, IsCard));
  window->Open();
}

void PartnerCard24SkillDetailWindow::Describe(Description& d) {
  PassingWindow::Describe(d);
  using T = PartnerCard24SkillDetailWindow;
  d.Members<&T::scrollContent, &T::notCardView>();
}

// ---- bonuses

void BonusContent::Set(std::span<const int> rates) {
  // Stops at the shorter of the two lists. Texts beyond the given rates keep what they showed
  // before.
  for (size_t i = 0; i < std::min(rates.size(), paramTexts.size()); ++i)
    paramTexts[i]->SetText(fmt::format("{}%", rates[i]));
}

void BonusContent::Describe(Description& d) { d.Members<&BonusContent::paramTexts>(); }

void PartnerCard24ViewTabTypeBonus::ViewUpdate(const PartnerCard24Data& data) {
  std::array<int, 5> total{};
  for (size_t column = 0; column < cardParameters.size(); ++column) {
    const MyCardInfo& card = PartnerAt(data, column);
    cardParameters[column]->object.SetActive(IsCard(card));
    cardParameters[column]->Set(card.commu_bonus_rates);
    // Adds up by position, so rates of 10 and 5 in the same place make 15% in the total. Only
    // partners that have a column are counted.
    for (size_t i = 0; i < std::min(total.size(), card.commu_bonus_rates.size()); ++i)
      total[i] += card.commu_bonus_rates[i];
  }
  totalParameters->Set(total);
}

void PartnerCard24ViewTabTypeBonus::Describe(Description& d) {
  using T = PartnerCard24ViewTabTypeBonus;
  d.Members<&T::cardParameters, &T::totalParameters>();
}

// ---- characteristics

CharacteristicGroups GroupCharacteristics(const MyCardInfo& card, MissionCharaId memo) {
  std::vector<CharacteristicId> ids;
  // A characteristic that the card has more than once is listed once.
  if (IsCard(card))
    for (const CardCharacteristic& one : CharacteristicsAt(card.card_id, card.level)) AddIfMissing(ids, one.id);
  // The negated rank puts high ranks first, and the id settles ties. Ids 7, 9 and 4 with ranks 2,
  // 3 and 3 become 4, 9, 7. Splitting them below keeps this order within each group.
  std::ranges::sort(ids, {},
                    [](CharacteristicId id) { return std::pair(-Store().characteristic_table->GetInfo(id).rank, id); });

  CharacteristicGroups groups;
  const auto& terms = Store().mission_character_characteristic_terms_table->GetInfoList(memo);
  for (const CharacteristicId id : ids) {
    // No row means that the form ignores the characteristic. A request of 1 asks for it, and any
    // other value refuses it.
    const auto* term = FindRow(terms, &MissionCharacterCharacteristicTermsTable::Info::characteristic_id, id);
    (!term ? groups.rest : term->request == 1 ? groups.asked : groups.refused).push_back(id);
  }
  return groups;
}

void PartnerCard24CardCharacteristics::OnCreate() {
  scrollRect->changed.Add(*this, [this](Vec2) { SoftenEdges(); });
}

void PartnerCard24CardCharacteristics::ViewUpdate(const CharacteristicGroups& groups, Object& windowParent) {
  // Empties the list before the new icons are made, because its size serves below as the index of
  // the next row.
  for (const Ref<Object>& icon : std::exchange(icons, {})) Destroy(*icon);
  Object& content = *scrollRect->content;
  for (const auto* group : {&groups.asked, &groups.refused, &groups.rest})
    for (const CharacteristicId id : *group) {
      auto& icon = Instantiate<MiniTokuseiButton>(&content);
      icon.Init(id, &windowParent, true);
      icon.object.SetAnchors({{0.5f, 1}, {0.5f, 1}});
      // Counted from the top edge, before the icon joins the list: the first centre lies at -51 *
      // 0.6 = -30.6, the second at -81.6.
      icon.object.SetAnchoredPosition({0, -iconTotalSize * (float(icons.size()) + 0.6f)});
      icon.object.SetLocalScale(0.86f);
      icons.emplace_back(icon.object);
    }
  // The bands rely on the order of the loop above: asked ones first, refused ones right after
  // them.
  PlaceBand(*youkyuuImage, 0, groups.asked.size());
  PlaceBand(*kyohiImage, groups.asked.size(), groups.refused.size());
  // Must come before SoftenEdges, which derives the scrollable distance from this height. Three
  // icons make 153.
  content.SetSize({content.Size().x, iconTotalSize * float(icons.size())});
  SoftenEdges();
}

void PartnerCard24CardCharacteristics::PlaceBand(Object& band, size_t first, size_t count) const {
  constexpr float padding = 10;
  band.SetActive(count > 0);
  // With two asked and one refused, the second band starts at -51 * 2 - 10 = -112 and is 51 - 10 =
  // 41 high, which leaves a gap between the bands.
  band.SetAnchoredPosition({0, -iconTotalSize * float(first) - padding});
  band.SetSize({band.Size().x, iconTotalSize * float(count) - padding});
}

// Fades the upper and lower edge if the list continues there; otherwise moves the soft zone out of view.
void PartnerCard24CardCharacteristics::SoftenEdges() {
  // The height that doesn't fit into the view, or 0 if the whole list is visible.
  const float extra = std::max(scrollRect->content->Size().y - scrollRect->object.Size().y, 0.f);
  const float threshold = extra > 6 ? 10 : 3, alphaMultiple = extra > 6 ? 6 : 20;
  const float steepness = extra > threshold ? alphaMultiple : 0, maskSoftness = mask->softness.y;
  // Gives 0 where the edge should fade fully and minus the softness where it shouldn't fade. With
  // a softness of 20 and a steepness of 6, 2 units beyond the edge give 12 - 20 = -8, a partial
  // fade.
  const auto edge = [&](float beyond) { return std::clamp(beyond * steepness, 0.f, maskSoftness) - maskSoftness; };
  // The position is 1 at the top and 0 at the bottom, so this is the distance hidden above the
  // view.
  const float scrolled = (1 - scrollRect->VerticalPosition()) * extra;
  Edges padding;
  padding.top = edge(scrolled);
  padding.bottom = edge(extra - scrolled);
  mask->SetPadding(padding);
}

void PartnerCard24CardCharacteristics::Describe(Description& d) {
  using T = PartnerCard24CardCharacteristics;
  d.Members<&T::scrollRect, &T::mask, &T::youkyuuImage, &T::kyohiImage>();
}

void PartnerCard24ViewTabTypeCharacteristics::ViewUpdate(const PartnerCard24Data& data) {
  // popupParent is dereferenced for each column, even one without a card, so it must be set before
  // the update.
  for (size_t i = 0; i < cardCharacteristics.size(); ++i)
    cardCharacteristics[i]->ViewUpdate(GroupCharacteristics(PartnerAt(data, i), ApplicableMemo()), *data.popupParent);
}

void PartnerCard24ViewTabTypeCharacteristics::Describe(Description& d) {
  d.Members<&PartnerCard24ViewTabTypeCharacteristics::cardCharacteristics>();
}
