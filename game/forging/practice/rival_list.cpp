/*
 * Lists the rivals on offer and lets the player choose one, look at its details or ask for a new
 * selection. Init keeps the player's half of the matchup, and ShowRivalList completes a copy of it
 * for each rival and builds a row around that copy. A tap passes the copy on to the decision view.
 * PickAnew has the store's selection replaced and then builds the rows again, while the tutorial
 * brings its own rivals and never touches the store's.
 */
#include "forging/practice/rival_list.h"

#include "battle/refresh_button.h"
#include "cards/awakened/character_views.h"
#include "data/characters/character_info_table.h"
#include "data/data_manager.h"
#include "data/forging/picks.h"
#include "data/forging/stored_stages.h"
#include "data/forging/stored_tables.h"
#include "data/mission/mission_character_table.h"
#include "forging/header/forging_common_header_view.h"
#include "forging/practice/rival_decide_view.h"
#include "forging/practice/rival_detail_window.h"
#include "framework/controls/z8_button.h"
#include "framework/objects.h"
#include "framework/windows/passing_window.h"
#include "framework/windows/z8_window.h"
#include "net/forging_api.h"
#include "resources/error_manager.h"
#include "resources/icons.h"
#include "resources/show_sprite.h"
#include "tutorial/guides.h"
#include "tutorial/mini_tutorial_controller.h"
#include "tutorial/pointing.h"
#include "util/text.h"

namespace Forging {

using namespace Manager;

static const KnownComponent<TrainingRivalListContent> knownRow;

void OpenRivalList(Object& parent, Matchup matchup, Callback<> closed) {
  Instantiate<TrainingRivalListView>(&parent).Init(std::move(matchup), std::move(closed));
}

// ---- a rival

void TrainingRivalListContent::Init(const Matchup& matchup, Callback<> onDecide, Callback<> onDetail) {
  // The row doesn't know what its taps lead to; it keeps the two callbacks for as long as it
  // exists.
  decide = std::move(onDecide);
  openDetail = std::move(onDetail);
  const Rival& rival = matchup.rival;
  object.SetName(fmt::format("Rival{}", rival.no));
  const auto powers = ForgingEvaluationPoints::Calculate(rival.team, matchup.stage.environment);
  // Chosen by the same rule as in FightingSide, so a rival has the same face here and in the
  // decision view.
  const Fighter& first = rival.team.At(powers.LeadingPosition())[0];
  leader->Show(first.form, first.medal);
  rivalNameText->SetText(rival.player_name);
  totalPowerText->SetText(IntExtension::ToSeparate(powers.Average()));
  const bool isLimited = matchup.stage.mode == Mode::limited;
  winnerLeagueRankText->object.SetActive(!isLimited);
  winnerLeagueRankText->SetText(WinnerRankText(rival.practice_winner_rank));
  ShowSprite(*styleImage, Icons::OfTitle(rival.title_id));
  // HasBonus looks at the rival inside the matchup, so the caller must have put this row's rival
  // there beforehand.
  bonusIconObj->SetActive(HasBonus(matchup));
}

void TrainingRivalListContent::Describe(Description& d) {
  using T = TrainingRivalListContent;
  d.Members<&T::powerArea, &T::detailArea, &T::leader, &T::rivalNameText, &T::totalPowerText, &T::winnerLeagueRankText,
            &T::styleImage, &T::bonusIconObj, &T::OnTap, &T::OnDetail>();
}

// ---- the list

// The first practice offers six rivals, the weakest first, who have their leaders' names.
static std::vector<Rival> TutorialRivals() {
  constexpr int first = 2, last = 7;
  constexpr ShougouId title{1};
  std::vector<Rival> rivals;
  for (int id = first; id <= last; ++id) {
    // The party is built from its id, and name, title and rank are then added to it in place.
    Rival& rival = rivals.emplace_back(TutorialParty(id));
    // The name is that of the form in the first sky slot, so each of these parties needs a member
    // there.
    const auto& form = Store().mission_character_table->GetInfo(rival.team.At(MissionCharaPosition::sky)[0].form);
    rival.player_name = Store().chara_info_table->GetCharaInfo(form.chara_id).chara_name;
    rival.title_id = title;
    // Whole-number division gives the ids 2 to 7 the ranks 1, 1, 2, 2, 3 and 3.
    rival.practice_winner_rank = id / 2;
  }
  return rivals;
}

void TrainingRivalListView::Init(Matchup party, Callback<> onClosed) {
  matchup = std::move(party);
  closed = std::move(onClosed);
  forgingCommonHeaderView->SetupHeaderInfo(matchup.stage.environment);
  ShowSprite(*placeImage, fmt::format("forging_place_{}", matchup.stage.environment.place_id));
  const auto powers = ForgingEvaluationPoints::Calculate(matchup.own, matchup.stage.environment);
  teamTotalPowerText->SetText(IntExtension::ToSeparate(powers.Average()));
  refreshButton->object.SetActive(!matchup.isTutorial);
  // The rows have to exist before the window opens, because the tutorial started from its callback
  // points at the first of them.
  ShowRivalList();
  window->Open([this] {
    if (matchup.isTutorial) OpenTutorial();
  });
}

// Returns a copy, read from the store at each call. That is how ShowRivalList picks up a new
// selection without being told of it.
std::vector<Rival> TrainingRivalListView::Rivals() const {
  if (matchup.isTutorial) return TutorialRivals();
  return matchup.stage.mode == Mode::limited ? Store().forging_limited_rival_pick_info->rival_list
                                             : Store().forging_practice_rival_pick->rival_list;
}

void TrainingRivalListView::ShowRivalList() {
  DestroyChildren(*contentParent);
  // The references are dropped together with the objects they point to. Otherwise rows would keep
  // destroyed entries, and the check for an empty list below would be wrong.
  rows.clear();
  for (const Rival& rival : Rivals()) {
    // Each row needs a matchup of its own. The callbacks capture it by value, since both this
    // variable and the list being walked are gone by the time of a tap.
    Matchup chosen = matchup;
    chosen.rival = rival;
    TrainingRivalListContent& row = Instantiate<TrainingRivalListContent>(contentParent.Get());
    // The callbacks belong to the list view, and the windows they open are its children rather
    // than the row's, so rebuilding the rows doesn't destroy an open window.
    row.Init(
        chosen, {*this, [this, chosen] { Instantiate<TrainingRivalDecideView>(&object).Init(chosen); }},
        {*this, [this, chosen] { Instantiate<TrainingRivalDetailWindow>(&object).Init(chosen.stage, chosen.rival); }});
    rows.push_back(row);
  }
  noRivals->SetActive(rows.empty());
}

void TrainingRivalListView::OpenTutorial() {
  // Collects the matching parts of all rows, so that a step can highlight every power or every
  // details button at once.
  std::vector<Ref<Object>> powers, details;
  for (const auto& row : rows) {
    powers.push_back(row->powerArea);
    details.push_back(row->detailArea);
  }
  // The last step leads to the first row: its arrow stands 195 units above the middle of that row,
  // and taps are restricted to it. The call at(0) would throw on an empty list, but the tutorial's
  // rivals are always there.
  Store().InitTutorialController(
      youngerGuide,
      std::vector<MiniTutorialStep>{
          {.serifu = "こやつらがそなたの\n訓練相手であるライバルたちじゃな。",
           .mini_pos = {-240, -630},
           .serifu_pos_ref = PosRef::up,
           .return_all_images = true},
          {.serifu = "ここに表示されているライバルたちの\n平均総合パワーを参考に、\n訓練の相手を好きに選ぶんじゃ。",
           .highlight_images = powers},
          {.serifu = "ちなみに、詳細ボタンを押すと\nもっと詳しい情報を知ることもできる。\n後ほど確認してみると良い。",
           .highlight_images = details,
           .return_all_images = true},
          {.serifu = "うーむ、誰を選ぶか悩ましいが……。\n今回はこやつにするかの。",
           .arrow_pos = MiddleOf(rows.at(0)->object, *object.Parent()) + Vec2{0, 195},
           .arrow_pos_ref = PosRef::down,
           .highlight_images = {rows.at(0)->object},
           .return_all_images = true,
           .restrict_tap_highlight = true}},
      object.Parent());
}

Task<> TrainingRivalListView::PickAnew() {
  const Stage& stage = matchup.stage;
  // Once the campaign has ended, nothing is requested and the old list stays. Other modes skip
  // this check.
  if (stage.mode == Mode::limited && ErrorManager::Instance()->CheckLimitStageEndWin(stage.campaign_id)) co_return;
  // A limited stage is identified by campaign and stage and sends the team's rows; practice sends
  // the number of the party instead. Both requests are wrapped in ApiRecord because the two
  // branches need a common type. The button and its icon go along to PostRefresh.
  const bool isPicked =
      co_await PostRefresh(stage.mode == Mode::limited
                               ? ApiRecord(ForgingLimitedRivalPickAPI(stage.campaign_id, stage.id, matchup.own.Rows()))
                               : ApiRecord(ForgingPracticeRivalPickAPI(matchup.party_no, true)),
                           refreshButton, refreshIcon);
  // After a failed request the rows stay as they are and can still be chosen.
  if (isPicked) ShowRivalList();
}

void TrainingRivalListView::RefreshRivalList() { StartTask(PickAnew()); }

void TrainingRivalListView::Close() {
  // The opener is told first, while this view still exists and before its closing begins.
  closed();
  CloseAndDestroy(*window, object);
}

void TrainingRivalListView::Describe(Description& d) {
  using T = TrainingRivalListView;
  d.Members<&T::window, &T::forgingCommonHeaderView, &T::teamTotalPowerText, &T::placeImage, &T::noRivals,
            &T::contentParent, &T::refreshIcon, &T::refreshButton, &T::RefreshRivalList, &T::Close>();
}

}  // namespace Forging
