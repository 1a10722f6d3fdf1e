/*
 * Shows the player's team against the chosen rival and starts their battle. Init keeps the
 * matchup, from which everything later is read: the two sides, the bonus mark, the MP cost and
 * finally the battle itself. StartBattle makes the checks and locks the button, then Fight awaits
 * the request and unlocks it. HasBonus and WinnerRankText also serve the list of rivals, so both
 * screens agree.
 */
#include "forging/practice/rival_decide_view.h"

#include "battle/mp_meter.h"
#include "cards/awakened/character_views.h"
#include "data/battle/leagues.h"
#include "data/data_manager.h"
#include "data/forging/stored_tables.h"
#include "data/player/player_main_info.h"
#include "forging/formation/battle_start.h"
#include "forging/header/forging_common_header_view.h"
#include "forging/practice/rival_detail_window.h"
#include "framework/controls/usable.h"
#include "framework/controls/z8_button.h"
#include "framework/windows/passing_window.h"
#include "framework/windows/z8_window.h"
#include "resources/error_manager.h"
#include "resources/icons.h"
#include "resources/show_sprite.h"
#include "tutorial/guides.h"
#include "tutorial/mini_tutorial_controller.h"
#include "tutorial/pointing.h"
#include "util/storage/pp_keys.h"
#include "util/text.h"

namespace Forging {

using namespace Manager;

static const KnownComponent<FightingSide> knownSide;

// Rank 3 gives "訓練ウィナー 3"; 0 and below give "訓練ウィナー -".
std::string WinnerRankText(int rank) { return "訓練ウィナー " + (rank > 0 ? std::to_string(rank) : "-"); }

// The tutorial is ruled out first. In limited stages the rival's own flag decides; elsewhere the
// table compares the average powers of both teams, the player's first, each calculated for the
// environment of this stage.
bool HasBonus(const Matchup& matchup) {
  if (matchup.isTutorial) return false;
  if (matchup.stage.mode == Mode::limited) return matchup.rival.higher_flag;
  const auto powerOf = [&](const Team& team) {
    return ForgingEvaluationPoints::Calculate(team, matchup.stage.environment).Average();
  };
  return Store().practice_winner_evaluation_ratio_bonus_table->HasBonus(powerOf(matchup.own),
                                                                        powerOf(matchup.rival.team));
}

// ---- a side

void FightingSide::Show(const Who& who, const Team& team, const Environment& environment) {
  const auto powers = ForgingEvaluationPoints::Calculate(team, environment);
  // The figure shown is slot 0 of the position that leads in power. As powers depend on the
  // environment, the same team can be represented by someone else on another stage.
  const Fighter& first = team.At(powers.LeadingPosition())[0];
  nameText->SetText(who.name);
  powerText->SetText(IntExtension::ToSeparate(powers.Average()));
  // Without a rank the text is hidden. It is still filled in, with 0 in place of the absent value,
  // so the optional is never read while empty.
  rankText->object.SetActive(who.rank.has_value());
  rankText->SetText(WinnerRankText(who.rank.value_or(0)));
  ShowSprite(*styleImage, Icons::OfTitle(who.title));
  // IconNameOf is asked only about a medal that differs from the default one.
  ShowSprite(*medalIcon, first.medal == MedalId{} ? "" : Awakened::IconNameOf(first.medal));
  leader->Show(first.form, first.medal);
}

void FightingSide::Describe(Description& d) {
  using T = FightingSide;
  d.Members<&T::nameText, &T::powerText, &T::rankText, &T::styleImage, &T::medalIcon, &T::leader>();
}

// ---- the window with both sides

void TrainingRivalDecideView::Init(Matchup chosen) {
  matchup = std::move(chosen);
  // These refer to the member because chosen has been moved from. They have to be taken after the
  // assignment above.
  const Stage& stage = matchup.stage;
  const Rival& other = matchup.rival;
  const bool isLimited = stage.mode == Mode::limited;
  // Limited stages yield no rank for either side, which makes FightingSide hide the text.
  const auto ranked = [&](int rank) { return isLimited ? std::nullopt : std::optional(rank); };
  forgingCommonHeaderView->SetupHeaderInfo(stage.environment);
  player->Show(
      {Store().main_info->NickName, Store().main_info->title_id, ranked(Store().practice_winner->current_league_rank)},
      matchup.own, stage.environment);
  rival->Show({other.player_name, other.title_id, ranked(other.practice_winner_rank)}, other.team, stage.environment);
  bonusIconObj->SetActive(HasBonus(matchup));
  detailHint->SetActive(!matchup.isTutorial);
  startButtonText->SetText(isLimited ? "挑戦スタート" : "訓練開始");
  // The tutorial's battle costs 0 MP. Limited stages and ordinary training use separate keys for
  // the skip setting.
  mpMeter->Init(matchup.isTutorial ? 0 : stage.mp_cost,
                isLimited ? Util::PPKeys::LimitStageAllSkip : Util::PPKeys::TrainingAllSkip);
  // The tutorial starts from the callback of Open, because it works out its arrow from where the
  // start button lies at that moment.
  window->Open([this] {
    if (matchup.isTutorial) OpenTutorial();
  });
}

// The second step puts its arrow 90 units above the middle of the start button, measured in the
// parent under which the tutorial is shown, and restricts taps to that button.
void TrainingRivalDecideView::OpenTutorial() {
  Store().InitTutorialController(
      elderGuide,
      std::vector<MiniTutorialStep>{
          {.serifu =
               "通常の訓練ではそなたのMPが消費されるが、\n今回は特別にMP消費なしで\n訓練を行えるようにしておいた。",
           .mini_pos = {-240, -540},
           .serifu_pos_ref = PosRef::up,
           .return_all_images = true},
          {.serifu = "……これですべての準備は整った。\n魔法使いたちの訓練を行うとしよう。",
           .arrow_pos = MiddleOf(startButton->object, *object.Parent()) + Vec2{0, 90},
           .arrow_pos_ref = PosRef::down,
           .highlight_images = {startButton->object},
           .return_all_images = true,
           .restrict_tap_highlight = true}},
      object.Parent());
}

void TrainingRivalDecideView::OpenTrainingRivalDetailWindow() {
  // Init hides the hint about details in the tutorial, and this check makes the tap itself do
  // nothing there.
  if (!matchup.isTutorial) Instantiate<TrainingRivalDetailWindow>(&object).Init(matchup.stage, matchup.rival);
}

// If a request fails, the screen stays usable.
Task<> TrainingRivalDecideView::Fight() {
  // The namespace has to be written out: inside this class a plain StartBattle would mean the
  // member function.
  co_await Forging::StartBattle(matchup);
  SetUsable(*startButton, true);
}

void TrainingRivalDecideView::StartBattle() {
  // The campaign is checked before the MP. If it has ended, CheckStart isn't called at all, so the
  // player doesn't get a second message.
  if (ErrorManager::Instance()->CheckLimitStageEndWin(matchup.stage.campaign_id) || !mpMeter->CheckStart()) return;
  MiniTutorialController::SkipIfRunning();
  // The button is locked before the task starts, so a second tap can't send another request while
  // the first is awaited. Fight unlocks it.
  SetUsable(*startButton, false);
  StartTask(Fight());
}

void TrainingRivalDecideView::Close() { CloseAndDestroy(*window, object); }

void TrainingRivalDecideView::Describe(Description& d) {
  using T = TrainingRivalDecideView;
  d.Members<&T::window, &T::forgingCommonHeaderView, &T::player, &T::rival, &T::bonusIconObj, &T::detailHint,
            &T::mpMeter, &T::startButton, &T::startButtonText, &T::OpenTrainingRivalDetailWindow, &T::StartBattle,
            &T::Close>();
}

}  // namespace Forging
