/*
 * Explains a mission in pages of boxes: a summary, a page for the leaders and the whole battle,
 * and one for each position. Init gathers the outcome and both parties, lets Replay work out each
 * change, and binds the tabs. ShowPage then empties the list and builds the chosen page anew from
 * that data and the tables in the store. The members as they entered the battle stay in one map,
 * keyed by the same places as the replayed details, so names, levels and starting values are found
 * by place.
 */
#include "mission/result/mission_result_detail_view.h"

#include "battle/stage_names.h"
#include "cards/awakened/characters.h"
#include "cards/awakened/editor/formation.h"
#include "data/data_manager.h"
#include "data/items/item_tables.h"
#include "data/mission/characteristic_table.h"
#include "data/mission/mission_character_table.h"
#include "data/mission/mission_select_info.h"
#include "data/mission/mission_skill_tables.h"
#include "data/mission/mission_stage_tables.h"
#include "data/mission/my_mini_parties.h"
#include "data/stories/story_to_read_info.h"
#include "engine/text/text.h"
#include "figures/filters/filter_window.h"
#include "framework/objects.h"
#include "framework/windows/z8_window.h"
#include "mission/entry/disaster_stand.h"
#include "util/text.h"

using namespace Manager;
using IntExtension::ToSeparate;
using namespace MissionDetails;

static const KnownComponent<MissionResultLine> knownLine;
static const KnownComponent<MissionResultBox> knownBox;
static const KnownComponent<MissionResultDetailView> knownMissionResultDetailView;

// Names and colours share the index of a parameter, so both arrays must keep the same order.
constexpr std::array parameterNames{"パッション", "ハッピー", "リラックス", "クール", "プライド"};
constexpr std::array parameterColours{"#ff4765", "#f3981e", "#1d8f45", "#1e95e8", "#b02af3"};
// Indexed by PositionOf.
constexpr std::array positionNames{"リーダー", "スカイ", "ランド", "マリン"};
constexpr std::string_view risen = "<color=#ff1568>{}</color>";

// Groups the places of a party by threes behind the leader: 0 gives 0, 1 to 3 give 1, 4 to 6 give
// 2, and 7 to 9 give 3.
static size_t PositionOf(const Place& place) { return size_t(place.no + 2) / 3; }

// Only a rise is coloured; an equal or lower value is shown plain.
static std::string Compare(int before, int after) {
  const std::string shown = ToSeparate(after);
  return fmt::format("{} → {}", ToSeparate(before), after > before ? fmt::format(risen, shown) : shown);
}

static std::string_view Verdict(bool isWon) {
  return isWon ? "<color=#f65bb1>WIN</color>" : "<color=#5a86d8>LOSE</color>";
}

// ---- a box

void MissionResultLine::Init(const std::string& text, const std::string& right) {
  // The left text belongs to the line's own object, the right one to a separate member.
  object.Get<Text>()->SetText(text);
  numbers->SetText(right);
}

void MissionResultLine::Describe(Description& d) { d.Members<&MissionResultLine::numbers>(); }

void MissionResultBox::Init(std::string_view heading, bool isRival) {
  headingText->SetText(std::string(heading));
  rivalMark->SetActive(isRival);
  // Hidden until ShowParameters is called, so a box that has only lines shows no empty table.
  parameters->SetActive(false);
}

void MissionResultBox::ShowParameters(const Change& change) {
  parameters->SetActive(true);
  // Stops at the shorter of the two, so neither a missing text nor a missing parameter is touched.
  for (size_t i = 0; i < std::min(values.size(), change.after.size()); ++i) {
    const std::string after = std::to_string(change.after[i]);
    // Each column has the old value above the new one, and the new one is coloured if it has
    // risen.
    values[i]->SetText(fmt::format("{}\n{}", change.before[i],
                                   change.after[i] > change.before[i] ? fmt::format(risen, after) : after));
  }
}

void MissionResultBox::AddLine(const std::string& text, const std::string& numbers) {
  Instantiate<MissionResultLine>(lines.Get()).Init(text, numbers);
}

void MissionResultBox::Describe(Description& d) {
  using T = MissionResultBox;
  d.Members<&T::headingText, &T::parameters, &T::lines, &T::rivalMark, &T::values>();
}

// ---- the view

void MissionResultDetailView::Init(Callback<> callback) {
  onReturn = std::move(callback);
  // Comes first, because the party's number, the kind of mission and the log are all taken from
  // it.
  outcome = MissionOutcome::Last();
  const Awakened::Slots rows = Store().my_mini_parties->GetPartyRowIds(outcome.partyNo);
  // The rows are copied into the map, under party 0 and their slot.
  for (int no = 0; no < std::ssize(rows); ++no) members[{0, no}] = *Awakened::Owned(rows[size_t(no)]);
  // A disaster has no party of its own, so the map then holds nobody of party 1, and lookups there
  // end at MemberAt's fallback.
  if (!outcome.isDisaster)
    for (int no = 0;
         const MyMiniInfo& member : Store().mission_select_info->GetSingleRival(outcome.rivalNo).mission_characters)
      members[{1, no++}] = member;

  Fighters fighters;
  // commu_bonus is where the replay starts. The map of members keeps it unchanged, and the summary
  // later compares the final values with it.
  for (const auto& [place, member] : members) fighters[place] = member.commu_bonus;
  details = Replay(outcome.effectLog, std::move(fighters), outcome.finalScore);
  // The tab that looks selected is the one equal to shownPage.
  tabs->Bind([this](int tab) { return tab == shownPage; }, [this](int tab) { ShowPage(tab); });
  ShowPage(Summary);
}

void MissionResultDetailView::Open() { window->Open(); }

void MissionResultDetailView::ShowPage(int page) {
  // Does two things: it leaves the list alone if the page is already shown, and it sets shownPage
  // before the tabs are refreshed, as they compare with it.
  if (std::exchange(shownPage, page) == page) return;
  tabs->Refresh();
  DestroyChildren(*list);
  // A new page starts at the top, not where the last one was scrolled to.
  list->SetAnchoredPosition({});
  if (page == Summary) return ShowSummary();
  // The page of all has the leader, place 0. The others have three places each: page 2 gives 1, 2
  // and 3, page 3 gives 4, 5 and 6, and page 4 gives 7, 8 and 9.
  const std::vector<int> shown = page == All ? std::vector{0} : std::vector{3 * page - 5, 3 * page - 4, 3 * page - 3};
  if (page == All) ShowStage();
  // First come the changes of both parties and then the skills of both, the player's before the
  // rival's each time.
  for (const int party : {0, 1})
    for (const int no : shown) ShowFighter({party, no});
  if (page == All) ShowItems();
  for (const int party : {0, 1})
    for (const int no : shown) ShowSkill({party, no});
  if (page == All && outcome.isDisaster) ShowBattles();
  // The functions above add a box only if there is something to tell, so a position without
  // changes and skills would leave the page blank. The page of all has at least the box of the
  // stage.
  if (list->Children().empty()) AddBox("このポジションでは、何も起こりませんでした");
}

MissionResultBox& MissionResultDetailView::AddBox(std::string_view heading, bool isRival) {
  auto& box = Instantiate<MissionResultBox>(list.Get());
  box.Init(heading, isRival);
  return box;
}

const MyMiniInfo& MissionResultDetailView::MemberAt(const Place& place) const {
  // Static, so that the reference returned for an unknown place stays valid after the call.
  static const MyMiniInfo nobody;
  const auto member = members.find(place);
  return member == members.end() ? nobody : member->second;
}

std::string MissionResultDetailView::NameOf(const Place& place) const {
  return Store().mission_character_table->GetInfo(MemberAt(place).card_id).name;
}

// ---- the summary

void MissionResultDetailView::ShowSummary() {
  // This box has only a heading, with the verdict and the score.
  AddBox(fmt::format("{}　スコア {}", Verdict(outcome.isWin), ToSeparate(outcome.finalScore)));
  if (outcome.isDisaster) {
    const auto& result = Store().yakusai_result_info->GetResult();
    const HomeData::YakusaiInfo& met = result.start_yakusai;
    AddBox("戦闘").AddLine("総攻撃力", ToSeparate(result.self_params_total_multiplied_by_mp));
    MissionResultBox& disaster = AddBox(fmt::format("{}　{} Lv{}", met.name, DisasterRankName(met), met.level));
    // Compares the HP at the start of this battle with those at its end.
    disaster.AddLine("HP", Compare(met.actual_hp, result.end_yakusai.actual_hp));
  } else {
    const auto& result = Store().mission_result_info->GetResult();
    for (size_t i = 0; i < result.self_params_total.size(); ++i) {
      // The results by position have no entry for the leader, hence i + 1: entry 0 is shown under
      // the second name, スカイ.
      MissionResultBox& box =
          AddBox(fmt::format("{}　{}", positionNames[i + 1], Verdict(result.position_judge_result[i] > 0)));
      box.AddLine("自分", ToSeparate(result.self_params_total[i]));
      box.AddLine("ライバル", ToSeparate(result.rival_params_total[i]));
      // Tested by itself, because there may be fewer scores than totals. The judgements and the
      // rival's totals are read without a test and must be as many as the player's.
      if (i < result.position_scores.size()) box.AddLine("スコア", ToSeparate(result.position_scores[i]));
    }
  }
  // Goes position by position, with the player's members before the rival's. Against a disaster
  // there are no boxes for a rival.
  for (size_t position = 0; position < positionNames.size(); ++position)
    for (const int party : {0, 1})
      if (party == 0 || !outcome.isDisaster) ShowMembers(party, position);
}

void MissionResultDetailView::ShowMembers(int party, size_t position) {
  MissionResultBox& box = AddBox(positionNames[position], party == 1);
  // Goes through the fighters after the replay and compares the sum of their parameters with the
  // sum at the start. Members with parameters of 100, 100, 100, 100 and 100 who gained 50 in one
  // show 500 → 550.
  for (const auto& [place, parameters] : details.final)
    if (place.party == party && PositionOf(place) == position)
      box.AddLine(NameOf(place), Compare(Awakened::Sum(MemberAt(place).commu_bonus), Awakened::Sum(parameters)));
}

// ---- the changes

void MissionResultDetailView::ShowStage() {
  // A disaster carries its stage with it, while the stage of other missions lies in the store.
  // Only the latter has an id to look up a name by, so the name is left out for a disaster.
  const HomeData::MissionStagePickInfo& stage = outcome.isDisaster
                                                    ? Store().yakusai_result_info->GetResult().start_yakusai.butai_info
                                                    : *Store().mission_stage_pick_info;
  MissionResultBox& box = AddBox("舞台");
  if (!outcome.isDisaster)
    box.AddLine(Store().mission_stage_table->GetInfo(Store().story_to_read->miss_info.mission_stage_id).name);
  box.AddLine(fmt::format("{}　｜　{}", NameOfPlace(stage.place), NameOfWeather(stage.weather)));
}

// Adds up to three boxes, one for each kind of change that the replay recorded for this place, and
// none if it recorded nothing.
void MissionResultDetailView::ShowFighter(const Place& place) {
  if (const auto change = details.stage.find(place); change != details.stage.end())
    AddBox(NameOf(place) + "　舞台評価", place.party == 1).ShowParameters(change->second);
  if (const auto changes = details.characteristics.find(place); changes != details.characteristics.end()) {
    MissionResultBox& box = AddBox(NameOf(place) + "　特性評価", place.party == 1);
    // One line for each parameter raised, so a characteristic that raises two gets two lines.
    // change.parameter counts from 0 and indexes both arrays.
    for (const CharacteristicChange& change : changes->second)
      box.AddLine(fmt::format("「{}」　<color={}>{}</color>", Store().characteristic_table->GetInfo(change.id).name,
                              parameterColours[size_t(change.parameter)], parameterNames[size_t(change.parameter)]),
                  Compare(change.before, change.after));
  }
  // The box has no rival's mark, whatever the party of the place.
  if (const auto change = details.event.find(place); change != details.event.end())
    AddBox(NameOf(place) + "　厄災特効").ShowParameters(change->second);
}

void MissionResultDetailView::ShowItems() {
  // In the order of the log, with a box for each entry, even if an item occurs twice.
  for (const auto& [id, effect] : details.items) {
    const ItemTable::Info& item = Store().item_table->GetInfo(id);
    MissionResultBox& box = AddBox("アイテム　" + item.name);
    box.AddLine(item.effect_description);
    const std::vector<ItemEffectTable::Info>& rows = Store().item_effect_table->GetInfo(id);
    // One row with one of these effect types is enough for AddEffect to name the targets.
    const bool isChoosy = std::ranges::any_of(rows, [](const ItemEffectTable::Info& row) {
      return row.effect_type == 101 || row.effect_type == 103 || row.effect_type == 104;
    });
    AddEffect(box, effect, isChoosy);
  }
}

// Whether the skill works only on some characters or characteristics.
static bool IsChoosy(MissionSkillId skill, int level) {
  return std::ranges::any_of(Store().mission_skill_effect_table->GetSkillinfoByLevelt(skill, level),
                             [](const MissionSkillEffectTable::Info& row) {
                               // A single condition in any row is enough; a skill with no
                               // condition at all isn't choosy.
                               return !row.key_character.empty() || !row.key_contry.empty() ||
                                      !row.key_characteristic.empty() || !row.key_characteristic_type.empty();
                             });
}

void MissionResultDetailView::ShowSkill(const Place& place) {
  const auto effects = details.skills.find(place);
  // No entry in the log means that the skill had no recorded effect, and then no box appears.
  if (effects == details.skills.end()) return;
  const MyMiniInfo& member = MemberAt(place);
  const auto& form = Store().mission_character_table->GetInfo(member.card_id);
  const bool isLeader = place.no == 0;
  // Each form has two skills, and the place decides which one counts. The level must come from the
  // same choice, as the texts and effects are looked up by both.
  const MissionSkillId id = isLeader ? form.disaster_leader_skill_id : form.disaster_member_skill_id;
  const int level = isLeader ? member.disaster_leader_skill_lv : member.disaster_member_skill_lv;
  const auto skill = Store().mission_skill_table->GetSkillinfoByLevel(id, level);
  MissionResultBox& box =
      AddBox(fmt::format("{}　{}", form.name, isLeader ? "リーダースキル" : "メンバースキル"), place.party == 1);
  box.AddLine(fmt::format("「{}」", skill.skill_name));
  box.AddLine(skill.description);
  // All effects of the skill go into one box, below its name and description.
  for (const EffectChange& effect : effects->second) AddEffect(box, effect, IsChoosy(id, level));
}

// A change of the score needs one line and no targets. Otherwise targets are named if the effect
// is choosy, or if it isn't ParamUp and reaches fewer than 10: SkillProb on 3 members lists them,
// on 10 it doesn't. ParamUp then adds the power of both parties.
void MissionResultDetailView::AddEffect(MissionResultBox& box, const EffectChange& effect, bool isChoosy) const {
  if (effect.type == Effect::ScoreUp) return box.AddLine("スコア", Compare(effect.beforeScore, effect.afterScore));
  constexpr size_t everybody = 10;
  if (isChoosy || (effect.type != Effect::ParamUp && effect.targets.size() < everybody)) AddTargets(box, effect);
  if (effect.type != Effect::ParamUp) return;
  for (const int party : {0, 1}) AddPower(box, effect, party);
}

void MissionResultDetailView::AddTargets(MissionResultBox& box, const EffectChange& effect) const {
  std::string names;
  // The first name follows the label, the others a separator. Without targets the text stays empty
  // and no line is added.
  for (const Place& place : effect.targets) names += (names.empty() ? "対象　" : "、") + NameOf(place);
  if (!names.empty()) box.AddLine(names);
}

// Against a disaster the leader counts separately; in other battles they count in every position.
void MissionResultDetailView::AddPower(MissionResultBox& box, const EffectChange& effect, int party) const {
  constexpr std::array titles{"リーダー総合戦闘力", "SKY総合戦闘力", "LAND総合戦闘力", "MARINE総合戦闘力"};
  const bool isLeaderAlone = outcome.isDisaster && party == 0;
  bool hasHeading = false;
  // Starting at 1 leaves out the leader's own line where the leader is part of the other sums.
  for (size_t position = isLeaderAlone ? 0 : 1; position < titles.size(); ++position) {
    int before = 0, after = 0;
    for (const auto& [place, parameters] : effect.before) {
      // Skips the other party and whoever doesn't count for this position. For SKY, places 1 to 3
      // are summed for the player against a disaster, but 0 to 3 in other battles, so a leader's
      // rise of 50 appears there in all three lines.
      if (place.party != party || (PositionOf(place) != position && (isLeaderAlone || place.no != 0))) continue;
      before += Awakened::Sum(parameters);
      // at() finds each place, because both maps are copies of the same fighters and the replay
      // only adds places.
      after += Awakened::Sum(effect.after.at(place));
    }
    if (before == after) continue;
    // Written just before the first line that has a change, so a party whose power stays the same
    // gets no heading either.
    if (!std::exchange(hasHeading, true)) box.AddLine(party == 0 ? "自分戦力" : "ライバル戦力");
    box.AddLine(fmt::format("　{}", titles[position]), Compare(before, after));
  }
}

void MissionResultDetailView::ShowBattles() {
  const auto& history = Store().yakusai_result_info->GetResult().disaster_hp_history;
  // Two entries make one battle, so a shorter history has nothing to compare.
  if (!history || history->size() < 2) return;
  MissionResultBox& box = AddBox("戦闘記録");
  // Entry 0 is the HP before the first battle. A history of 5000, 3200 and 900 gives two lines:
  // 5000 → 3200 and 3200 → 900.
  for (size_t battle = 1; battle < history->size(); ++battle)
    box.AddLine(fmt::format("{}回目　HP", battle), Compare((*history)[battle - 1], (*history)[battle]));
}

void MissionResultDetailView::Close() {
  // The caller is told through the window's callback, not directly. The view isn't destroyed here,
  // so it can be opened again with the page last shown.
  window->Close([this] { onReturn(); });
}

void MissionResultDetailView::Describe(Description& d) {
  using T = MissionResultDetailView;
  d.Members<&T::window, &T::tabs, &T::list, &T::Close>();
}
