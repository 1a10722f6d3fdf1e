/*
 * Prepares an exploration: the player picks a party, a length and an optional boost, then starts
 * it. Open restores the earlier choices for the slot, and changes to party, length or boost end in
 * Refresh, which redraws what depends on them. OnStartButton checks the conditions again, offers
 * recovery if points are short, and otherwise sends the request. SetUpTimes must run before the
 * first Refresh, because it sets isAllTimeUp.
 */
#include "caulis/explore/explore_ready_presenter.h"

#include "battle/mp_meter.h"
#include "cards/awakened/characters.h"
#include "caulis/explore/explore_character_select_view.h"
#include "caulis/explore/party_and_rewards.h"
#include "caulis/explore/slots.h"
#include "caulis/explore/tp_bar.h"
#include "core/contains.h"
#include "data/caulis/beast_tables.h"
#include "data/caulis/event_caulis_event_info.h"
#include "data/caulis/event_tables.h"
#include "data/characters/character_info_table.h"
#include "data/data_manager.h"
#include "data/events/event_info.h"
#include "data/events/event_tables.h"
#include "data/master/server_now.h"
#include "engine/draw/image.h"
#include "engine/text/text.h"
#include "framework/controls/usable.h"
#include "framework/controls/z8_button.h"
#include "framework/controls/z8_tab_button.h"
#include "framework/windows/dialog.h"
#include "net/api_manager.h"
#include "net/caulis_api.h"
#include "resources/error_manager.h"
#include "resources/help.h"
#include "resources/show_sprite.h"
#include "shell/home_scene_controller.h"
#include "shell/stamina.h"
#include "util/features.h"
#include "util/storage/pp_keys.h"
#include "util/storage/settings.h"

using namespace Manager;

namespace Home {

using Presenter = ExploreReadyPresenter;
using Explore::PartyOf;
using Explore::SlotOf;
using Explore::TimeOf;

static const KnownComponent<Presenter> knownPresenter;

// The slot number is part of both keys, so each slot remembers its own choices. The boost is saved
// on every toggle, the length only after a start.
static std::string TimeKey(int slot) { return fmt::format("{}{}", Util::PPKeys::CaulisExplorationTimeIdSetting, slot); }
static std::string BoostKey(int slot) { return fmt::format("{}{}", Util::PPKeys::CaulisExplorationBoostSetting, slot); }

void Presenter::Open(int slot, Callback<> started) {
  slotId = slot;
  onStarted = std::move(started);
  _slotNameText->SetText(SlotOf(slotId).slot_name);
  const bool withBeast = SlotOf(slotId).IsForBeast();
  _defaultPartyObj->SetActive(!withBeast);
  _beastPartyObj->SetActive(withBeast);
  ShowSprite(*_beastCharaIcon, Explore::BeastIcon());
  _beastNameText->SetText(Store().caulisBeastTable->GetBeastName(Explore::Event().beast_id));

  // An empty value means that the slot has no limit, and then both labels stay hidden, since an
  // empty optional isn't equal to 0. With 3 left the limit is shown; with 0 the update time is
  // shown instead.
  const std::optional<int> left = Explore::RewardsLeftIn(slotId);
  _limitObj->SetActive(left && *left > 0);
  _limitText->SetText(fmt::format("{}", left.value_or(0)));
  _updateTimeObj->SetActive(left == 0);
  SetUpTimes();
  timeNo = Util::LoadInt(TimeKey(slotId), 1);
  // The remembered length may not exist for this slot. TimeOf then gives a row whose number is 0,
  // and the first length is taken.
  if (TimeOf(slotId, timeNo).slot_time_no == 0) timeNo = 1;
  isBoosted = Util::LoadInt(BoostKey(slotId), 0) == 1;
  SetMiniCharacter();
}

// ---- for how long

bool Presenter::EventTimeUp(int minutes) const {
  // An exploration that ends exactly with the event still counts as in time. With 60 minutes left,
  // a length of 60 is allowed and one of 61 isn't.
  return ServerNow() + TimeSpan::FromMinutes(minutes) >
         Store().eventTable->GetEventEnd(Store().event_info->GetEventId());
}

void Presenter::SetUpTimes() {
  const bool isUsedUp = Explore::RewardsLeftIn(slotId) == 0;
  // Starts as true and turns false as soon as one length is usable. With lengths of 60 and 480
  // minutes and 300 minutes until the event ends, the first is usable, so the result is false. If
  // the slot has no lengths at all, it stays true.
  isAllTimeUp = true;
  for (int i = 0; i < int(_timeButton.size()); ++i) {
    // Time numbers start at 1 and button indexes at 0, hence the shift here and in OnTimeButton
    // and Refresh.
    const Explore::SlotTime& time = TimeOf(slotId, i + 1);
    _timeButton[size_t(i)]->object.SetActive(time.slot_time_no != 0);
    if (time.slot_time_no == 0) continue;
    const TimeSpan length = TimeSpan::FromMinutes(time.explore_time_minutes);
    // A length of 90 minutes reads "1:30:00".
    timeTexts[size_t(i)]->SetText(fmt::format("{}:{:02}:{:02}", length.Hours(), length.Minutes(), length.Seconds()));
    tpTexts[size_t(i)]->SetText(fmt::format("-{}", time.consume_tp));
    const bool isUsable = !isUsedUp && !EventTimeUp(time.explore_time_minutes);
    SetUsable(_timeButton[size_t(i)]->Button(), isUsable);
    isAllTimeUp &= !isUsable;
  }
  SetUsable(*_boostButton, !isUsedUp);
}

void Presenter::OnTimeButton(int index) {
  timeNo = index + 1;
  Refresh();
}

void Presenter::OnBoostButton() {
  isBoosted = !isBoosted;
  Util::SaveInt(BoostKey(slotId), isBoosted);
  Refresh();
}

void Presenter::Refresh() {
  const Explore::SlotTime& time = TimeOf(slotId, timeNo);
  const bool isUsedUp = Explore::RewardsLeftIn(slotId) == 0;
  SelectTab(_timeButton, timeNo - 1);
  // A slot without rewards left can't be started, so the bar shows no cost for it.
  _tpBar->Show(isUsedUp ? 0 : time.consume_tp);
  boostText->SetText(isBoosted ? "OFFにする" : fmt::format("MP{}でONにする", time.consume_mp));
  // Rounded to a whole number and kept between 1 and 999, so a value of 0.3 shows as 1% and not as
  // 0%.
  boostValueText->SetText(fmt::format("報酬 +{}%", std::clamp(int(std::nearbyint(time.mp_reward_prob)), 1, 999)));
  _boostBar->Init(isBoosted ? std::optional(time.consume_mp) : std::nullopt);
  rewards->Show(GainsOf(time, SlotOf(slotId).IsForBeast(), isBoosted));
  _exploreTPText->SetText(fmt::format("-{}", time.consume_tp));
  // Only covers the button if no length fits, the rewards are used up or a place in the party is
  // empty. The selected length may still be too long for the event while a shorter one fits;
  // OnStartButton catches that.
  _startButtonMask->SetActive(isAllTimeUp || isUsedUp || !IsPartySet());
}

// ---- who

bool Presenter::IsPartySet() const { return !Contains(PartyOf(slotId), noPartyMember); }

// A beast slot has a single place with its own button. For other slots the party needs at least as
// many entries as there are buttons, because at() throws past the end; empty places count as
// entries.
void Presenter::SetMiniCharacter() {
  const std::vector<int> party = PartyOf(slotId);
  if (SlotOf(slotId).IsForBeast())
    _beastCharaButton->Show(party.at(0));
  else
    for (size_t i = 0; i < _miniCharaButtons.size(); ++i) _miniCharaButtons[i]->Show(party.at(i));
  Refresh();
}

// One suitable awakened card is enough for an empty answer; whether there are enough to fill every
// place isn't checked. The text names the rarity, and for a beast slot also the character.
std::string Presenter::MissingCharacter() const {
  const bool withBeast = SlotOf(slotId).IsForBeast();
  const CharaId character = Explore::Event().character_id;
  const bool hasAny = std::ranges::any_of(
      Awakened::AllOwned(), [&](const auto& one) { return MayExplore(Awakened::FormOf(*one), withBeast, character); });
  if (hasAny) return {};
  return "レアリティ★★★★" + (withBeast ? " " + Store().chara_info_table->GetCharaInfo(character).chara_name : "");
}

void Presenter::OpenPartySelectScreen(int place) {
  const std::string missing = MissingCharacter();
  // Runs after the party is saved, because the new party changes both the pictures and whether the
  // start button is covered.
  const auto refresh = [this] { SetMiniCharacter(); };
  if (missing.empty())
    return Instantiate<ExploreCharacterSelectView>(windows.Get()).Open(slotId, place, {*this, refresh});
  Dialog("確認",
         fmt::format("条件に一致する覚醒キャラを所持していません\n<color=#ff1568>{}\nの覚醒キャラ</color>", missing))
      .Button("閉じる", Dialog::blue)
      .Button("育成へ", Dialog::pink, [] { ChangeScreenUtil::GoIkusei(false); })
      .ClosesWith(1)
      .Show();
}

// ---- the start

static bool Lacks(StaminaKind kind, int points) { return RecoverStored(kind).points < points; }

// Nothing is sent until the party, the event's end and the points have all passed, in this order.
// The end is compared with the clock again because time has gone on since SetUpTimes set the
// buttons.
void Presenter::OnStartButton() {
  const Explore::SlotTime& time = TimeOf(slotId, timeNo);
  if (!IsPartySet()) return Dialog::Notice("確認", "パーティに覚醒キャラを\n編成してください").Show();
  if (EventTimeUp(time.explore_time_minutes))
    return ErrorManager::Instance()->CheckApiStatusCode(Status::EndsAfterEvent);
  // Without the boost the needed MP is 0, so a lack of MP can't hold up an ordinary start.
  const int mp = isBoosted ? time.consume_mp : 0;
  if (Lacks(StaminaKind::TP, time.consume_tp) || Lacks(StaminaKind::MP, mp)) return RecoverFirst(time.consume_tp, mp);

  const auto finish = [this] {
    // Saved only here, so looking through the lengths without starting doesn't change the
    // remembered one.
    Util::SaveInt(TimeKey(slotId), timeNo);
    Destroy(object);
    onStarted();
  };
  ApiManager::Instance()->Post(CaulisExploreStartAPI(PartyOf(slotId), slotId, timeNo, isBoosted), {*this, finish});
}

// Offers TP first and MP second. If the start needs 20 TP and 10 MP and the player has 5 and 3,
// the TP recovery opens, and its callback refreshes the screen and opens the MP recovery. Neither
// path starts the exploration; the player presses the button again.
void Presenter::RecoverFirst(int tp, int mp) {
  const auto refresh = [this] { Refresh(); };
  const auto recoverMp = [this, refresh] { Features::OpenMpRecovery(*windows, {*this, refresh}); };
  if (!Lacks(StaminaKind::TP, tp)) return recoverMp();
  // Determined before the TP recovery opens, and goOn uses this value without asking again.
  const bool lacksMp = Lacks(StaminaKind::MP, mp);
  const auto goOn = [refresh, recoverMp, lacksMp] {
    refresh();
    if (lacksMp) recoverMp();
  };
  Features::OpenTpRecovery(*windows, {*this, goOn});
}

void Presenter::OnHelpButton() { Util::OpenHelpWindow(HelpWindowId(4)); }
// Leaves without running onStarted. A toggled boost is already saved, a newly selected length is
// lost.
void Presenter::OnBackButton() { Destroy(object); }

void Presenter::Describe(Description& d) {
  using T = Presenter;
  d.Members<&T::_slotNameText, &T::_beastNameText, &T::boostText, &T::boostValueText, &T::_limitText,
            &T::_exploreTPText, &T::_defaultPartyObj, &T::_beastPartyObj, &T::_limitObj, &T::_updateTimeObj,
            &T::_startButtonMask, &T::windows, &T::_beastCharaIcon, &T::_miniCharaButtons, &T::_beastCharaButton,
            &T::_timeButton, &T::timeTexts, &T::tpTexts, &T::_tpBar, &T::_boostButton, &T::_boostBar, &T::rewards>();
  d.Members<&T::OnTimeButton, &T::OnBoostButton, &T::OnStartButton, &T::OpenPartySelectScreen, &T::OnHelpButton,
            &T::OnBackButton>();
}

}  // namespace Home
