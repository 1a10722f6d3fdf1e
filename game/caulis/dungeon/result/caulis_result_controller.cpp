/*
 * Fills the result screen from the server's reply and the finished run, then presents it step by
 * step as coroutines. OpenResult comes first: it keeps the run, loads the sprites and sounds,
 * writes the final figures and makes the reward boxes with their contents still closed. Play then
 * animates the gauge, the sympathy and the boxes through ShowAnim, and afterwards shows the
 * notices one after another. Both stages read the same reply in the store, and both depend on the
 * box order that MakeBoxes sets up. A tap cancels the shared skip source, which ShowAnim checks
 * between its steps.
 */
#include "caulis/dungeon/result/caulis_result_controller.h"

#include "battle/results/result_gauges.h"
#include "battle/results/result_notices.h"
#include "caulis/dungeon/rooms/sounds.h"
#include "caulis/ordeal/info_windows.h"
#include "caulis/party/party_picker.h"
#include "caulis/shell/caulis_event_manager.h"
#include "caulis/shell/caulis_util.h"
#include "caulis/sympathy/caulis_event_sympathy_presenter.h"
#include "core/format.h"
#include "data/caulis/beast_tables.h"
#include "data/caulis/event_caulis_event_info.h"
#include "data/caulis/event_tables.h"
#include "data/data_manager.h"
#include "data/events/event_info.h"
#include "data/home/home_screen_display_info.h"
#include "data/master/server_now.h"
#include "engine/draw/image.h"
#include "engine/motion/tween.h"
#include "engine/templates/templates.h"
#include "engine/text/text.h"
#include "engine/widgets/canvas_group.h"
#include "framework/windows/z8_window.h"
#include "gacha/show/gacha_animation_controller.h"
#include "net/received_rewards.h"
#include "popup/popup_manager.h"
#include "popup/windows/event_point_rewards.h"
#include "resources/audio_manager.h"
#include "resources/resource_manager.h"
#include "resources/scene_manager.h"
#include "resources/show_sprite.h"
#include "training/results/result_widgets.h"
#include "util/names.h"
#include "util/text.h"

using namespace Manager;

namespace CaulisEvent {

using Result = CaulisResultController;
using Util::Get3DigitSring;

static const KnownComponent<Result> knownResult;
static const KnownComponent<KeyBackWindow> knownKeys;

// Gives a reference into the store, not a copy. The reply must be in the store before OpenResult
// runs and must stay there until Play has ended.
static const CaulisDungeonInfo& Reply() { return *Store().caulisDungeonInfo; }

// ---- the start state

static SageLeagueGain LeagueOf(const CaulisDungeonInfo::SageLeague& league) {
  SageLeagueGain gain;
  gain.BeforeLeagueRank = league.BeforeLeagueRank;
  gain.BeforeLeaguePoint = league.BeforeLeaguePoint;
  gain.CurrentLeagueRank = league.CurrentLeagueRank;
  gain.CurrentLeaguePoint = league.CurrentLeaguePoint;
  gain.CampaignBonusRate = league.CampaignBonusRate;
  return gain;
}

// Writes one bonus line, or hides it and leaves its text as it was. The rate has at most four
// significant digits and no trailing zeros: 12.5 gives "(12.5%)" and 20 gives "(20%)".
static void ShowBonus(Text& text, bool isShown, std::string_view name, float percent, int points) {
  text.object.SetActive(isShown);
  if (isShown) text.SetText(fmt::format("{}({:.4g}%)　+{}", name, percent, Get3DigitSring(points)));
}

void Result::ShowJewels() {
  const auto& points = Reply().event_point_data;
  const auto blessing = run->GetBeastBlessingType();
  // BlessingValue is asked just for a real blessing; without one the rate stays 0. The same rate
  // serves the jewel line and the resonance line below, and the type of the blessing decides which
  // of them may appear.
  const float percent =
      blessing == CaulisBeastBlessingType::None ? 0 : run->BlessingValue(blessing, run->GetBeastBlessingLevel());
  const float special = Home::BestBonusOf(Store().EventCaulisEventInfo->caulis_dungeon_party.PartyRowIdList()).bonus;
  ShowSprite(*jewelIcon, Format(Util::item_icon_outline_prefix, int(Store().event_info->GetEventPointID())));
  jewelText->SetText(Get3DigitSring(points.get_event_pt) + "pt");
  jewelAmountText->SetText(Get3DigitSring(points.total_event_pt) + "pt");
  // A run can lack a beast, so the jewel line needs both the beast and the right kind of blessing.
  ShowBonus(*jewelBeastBonusText, run->setting.hasBeast && blessing == CaulisBeastBlessingType::JewelIncrease,
            "魔獣の祝福", percent, points.beast_blessing_event_pt);
  ShowBonus(*jewelTokkouBonusText, special > 0, "特効ボーナス", special, points.special_bonus_event_pt);
  ShowBonus(*beastBlessText, blessing == CaulisBeastBlessingType::ResonanceIncrease, "魔獣の祝福", percent,
            Reply().sympathyData.beast_blessing_sympathy_exp);
}

void Result::ShowBeast() {
  const auto& sympathy = Reply().sympathyData;
  beastObj->SetActive(run->setting.hasBeast);
  // The text shows the whole gain at once, plain and blessing experience together, while the gauge
  // below still stands at the value before the run. ShowAnim adds the same sum to the gauge later,
  // so the two must be reckoned alike.
  beastSympathyText->SetText("+" + Get3DigitSring(sympathy.get_sympathy_exp + sympathy.beast_blessing_sympathy_exp));
  sympathyView->Show(sympathy.before_sympathy_exp);
  // The beast follows from the event, not from the run's party. Beast 3, for example, uses the
  // sprite minitalk_icon_1003.
  const int beast = int(Store().caulisEventDataTable->GetBeastId(run->setting.event));
  beastImage->SetSprite(ResourceManager::Instance()->GetSpriteDirect(fmt::format("minitalk_icon_{}", 1000 + beast)));
}

// Makes the boxes in the order special, rare, normal. ShowAnim and DropSpecial use one index for
// both boxes and special_items, so the special rewards must come first and in the order of the
// reply.
void Result::MakeBoxes() {
  const auto make = [this](const std::vector<RewardInfo>& rewards, bool isRare) {
    for (const RewardInfo& reward : rewards) {
      auto& box = Instantiate<Ikusei::ResultItem>(itemParent.Get());
      box.Initialize(isRare, reward);
      boxes.push_back(box);
    }
  };
  make(Reply().special_items, true);
  // At this point boxes holds nothing but special rewards, so the loop must run before the rare
  // and normal ones are added.
  for (const auto& special : boxes) {
    special->SetFinishedInfoAnimation();  // opens silently, since special rewards have a sound of their own
    // Transparent rather than inactive, so that the box has a position for DropSpecial to read.
    // DropSpecial also fetches this CanvasGroup to make the box visible again.
    special->object.Add<CanvasGroup>().SetAlpha(0);
  }
  make(Reply().rare_items, true);
  make(Reply().nomal_items, false);
}

// ---- the presentation

Task<> Result::OpenResult(DungeonRun played) {
  // An optional of a const type can't be assigned to, so the run is built in place. The other
  // methods dereference it without a check and therefore need OpenResult to have come first.
  run.emplace(std::move(played));
  object.SetActive(true);
  // Leaving stays impossible until ShowAnim has ended; Play brings the button back.
  sceneChangeWindowButton->SetActive(false);
  AudioManager::Instance()->PlayBgm(CommonBGM::result);
  co_await ResourceManager::Instance()->LoadObjectbyListAsync({"exp_up_se"});
  // Has to be loaded before ShowBeast, which takes its sprite by name without waiting.
  co_await ResourceManager::Instance()->LoadSpritesFromSpriteAtlasAsync("minitalk_icon_sheet");
  const int rate = Store().caulis_dungeon_key_rate->GetInfo(Store().caulis_info->useKeyId).key_rate;
  keySettingText->SetText(fmt::format("鍵の倍率　{}倍", rate));
  const auto steps = LeagueSteps::Of(*Store().sage_league_rank_table);
  const SageLeagueGain gain = LeagueOf(Reply().sage_league);
  sageLeagueRank->Init(gain, steps, BonusOf(gain, steps));
  ShowJewels();
  ShowBeast();
  MakeBoxes();
}

// Runs after OpenResult. Each notice is awaited before the next begins, so that windows don't pile
// up. The beforeEventPoint is the total before this run; together with the new total it marks the
// span in which point rewards may have been reached.
Task<> Result::Play(int beforeEventPoint) {
  co_await ShowAnim();
  sceneChangeWindowButton->SetActive(true);

  const auto& league = Reply().sage_league;
  // The notice shows the first member of the party, so the party must not be empty.
  if (league.IsClassUp())
    co_await RankUpNotice::Show(windows, {{RankUpNotice::League::Sage, league.CurrentLeagueRank}},
                                run->setting.party.front().charaId);
  if (!league.first_reward_group_ids.empty())
    co_await RewardNotice::Show(windows, "賢者リーグ 初到達報酬", RewardsOfGroups(league.first_reward_group_ids));
  co_await ShowEventPointRewards(*windows, beforeEventPoint, Reply().event_point_data.total_event_pt,
                                 {"ジュエル報酬", "ptのジュエル報酬を獲得しました"});
  // Popups come in two stages: these are waited for before the key and overflow notices, and
  // PushPopup follows once those are done.
  PopupManager::Instance()->PushPopupAmidResult();
  co_await PopupManager::Instance()->UntilShown();
  if (Reply().return_key_count > 0) co_await OpenReturnKeyCount();
  if (Reply().hasOverflow) co_await ReceivedRewards::TellOfOverflow();
  PopupManager::Instance()->PushPopup();
}

// Plays the league gauge, then the sympathy, then the boxes. A tap shortens whatever is left,
// apart from the special rewards, which are awaited in full.
Task<> Result::ShowAnim() {
  co_await PlayInTurn({*sageLeagueRank}, skip.Token());
  const auto& sympathy = Reply().sympathyData;
  const int gained = sympathy.get_sympathy_exp + sympathy.beast_blessing_sympathy_exp;
  // If the tap came during the league gauge, the sympathy jumps to its end: 100 before and 30
  // gained shows 130. Otherwise it is animated, and a tap during that reaches it through
  // OnTouchScreen.
  if (run->setting.hasBeast && skip.IsCancelled())
    sympathyView->Show(sympathy.before_sympathy_exp + gained);
  else if (run->setting.hasBeast)
    co_await sympathyView->InjectExperience(gained);
  // Counted over all boxes, special ones included: with two special rewards, the next seven boxes
  // still get the particles.
  constexpr size_t withParticles = 9;
  const auto& specials = Reply().special_items;
  for (size_t i = 0; i < boxes.size(); ++i) {
    if (i < specials.size()) {
      // Waits for the whole drop, and for the card show if there is one, before the next box
      // opens.
      co_await DropSpecial(i);
    } else if (skip.IsCancelled()) {
      // The skip is checked anew for each box, so a tap halfway opens the remaining ones without a
      // pause. Untouched, twelve ordinary boxes take three seconds.
      boxes[i]->SetFinishedInfoAnimation();
      boxes[i]->ShowItem();
    } else {
      boxes[i]->StartAnimation(0, i < withParticles);
      co_await Seconds(0.25);
    }
  }
  // Boxes react to touches from here on, when all are open; the skip button goes because nothing
  // is left to skip.
  for (const auto& box : boxes) box->ActiveRaycast();
  effectSkipButton->SetActive(false);
}

// Shows a special reward. The player can't skip this.
Task<> Result::DropSpecial(size_t index) {
  constexpr float height = 700;
  // A copy, so it doesn't depend on the store during the waits below.
  const RewardInfo reward = Reply().special_items[index];
  Object& box = boxes[index]->object;
  // Must be read before the box is lifted, since this is where it has to land.
  const Vec2 home = box.AnchoredPosition();
  AudioManager::Instance()->PlaySe("caulis_special_drop_move_se");
  // No wait lies between making the box visible and lifting it, so it isn't seen at its final
  // place before it falls.
  box.Get<CanvasGroup>()->SetAlpha(1);
  box.SetAnchoredPosition(home + Vec2{0, height});
  co_await MoveAnchoredTo(box, home, 1).SetEase(Ease::OutBounce);
  PlaySe(DungeonSeType::SpecialDrop);
  boxes[index]->StartAnimation(0, true);
  // Other kinds of reward end here; a partner card also gets the full card show after a short
  // pause.
  if (reward.type != RewardType::partnerKyara) co_return;
  co_await Seconds(0.4);
  co_await ShowCard(CardId(reward.id));
}

// Shows the card in the same way as a card draw does.
Task<> Result::ShowCard(CardId card) {
  const Ref<GachaAnimationController> show = Instantiate<GachaAnimationController>(windows.Get());
  co_await show->PresentHere({card});
  Destroy(show->object);
  // Starts the result music again once the card show is gone.
  AudioManager::Instance()->PlayBgm(CommonBGM::result);
}

// Cancelling ends the waits that hold the token and is seen by the checks in ShowAnim. The
// sympathy animation isn't given the token, so it is told separately. Nothing resets the source,
// so one tap counts for the rest of the presentation.
void Result::OnTouchScreen() {
  CancelSource(skip).Cancel();
  sympathyView->Skip();
}

// Ends when the player has closed the window, which holds back the notices that follow in Play.
// Play calls it just when at least one key came back.
Task<> Result::OpenReturnKeyCount() {
  AudioManager::Instance()->PlaySe("caulis_dungeon_keyreturn_se");
  const Signal closed = Instantiate<KeyBackWindow>(windows.Get())
                            .Open(fmt::format("{}の能力で\n試練の間の戦闘に使用した\nカウリスの鍵が{}個返却された！",
                                              run->setting.beastName, Reply().return_key_count));
  co_await closed;
}

// The beast is placed by a task of its own, so the window opens without waiting for it. The
// returned signal is a handle to the one that OnClosed gives.
Signal KeyBackWindow::Open(std::string description) {
  descriptionText->SetText(std::move(description));
  StartTask(StandBeastOn(beastMiniKyaraParent, 12));
  window->Open();
  return closed;
}

void KeyBackWindow::Describe(Description& d) {
  PassingWindow::Describe(d);
  d.Members<&KeyBackWindow::descriptionText, &KeyBackWindow::beastMiniKyaraParent>();
}

// Presents this run in the form of a high score, so that the high score window can show it. The
// party's damage isn't taken from the report but added up over the battles: 1200 and 800 give
// 2000.
void Result::OpenBattles() {
  const CaulisDungeonReport report = run->Report();
  int damage = 0;
  for (const BattleReport& battle : run->save.battelReport) damage += battle.damage_from_party;
  DungeonHighScore shown{.date = ServerNow(),
                         .finalBattleScore = {.party_power = report.party_power,
                                              .skill_bonus_power = report.skill_bonus_power,
                                              .damage_from_party = damage,
                                              .char_hps_final = report.last_party_hps},
                         .battleReport = run->save.battelReport};
  // Both lists are filled in party order, so that one index means the same member in each.
  for (const RunMember& member : run->setting.party) {
    shown.finalBattleScore.char_ids.push_back(int(member.form));
    shown.finalBattleScore.char_hps_max.push_back(member.maxHp);
  }
  Instantiate<Home::CaulisEventOrdealRoomHighScoreResultView>(windows.Get()).Open(shown);
}

void Result::ChangeScene() {
  // The screen to open is set before the scene loads, so that Home can find it when it starts.
  Home::CaulisEventManager::ForceOpenScreen = Home::CaulisEventScreen::OrdealRoomSelect;
  Store().homeScreenDisplayInfo->SetEventScreen();
  SceneManager::Instance()->LoadScene("Home");
}

// Besides the fields, this names the three handlers for touches. The boxes, the run and the skip
// source are left out because they come into being while the result is shown.
void Result::Describe(Description& d) {
  d.Members<&Result::keySettingText, &Result::jewelText, &Result::jewelBeastBonusText, &Result::jewelTokkouBonusText,
            &Result::jewelAmountText, &Result::beastSympathyText, &Result::beastBlessText, &Result::beastObj,
            &Result::itemParent, &Result::effectSkipButton, &Result::sceneChangeWindowButton, &Result::windows,
            &Result::sageLeagueRank, &Result::sympathyView, &Result::jewelIcon, &Result::beastImage,
            &Result::OpenBattles, &Result::OnTouchScreen, &Result::ChangeScene>();
}

}  // namespace CaulisEvent
