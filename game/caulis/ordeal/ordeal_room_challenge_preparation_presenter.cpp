/*
 * Shows one ordeal room before a run and starts the run once the party and the keys suffice.
 * Initialize copies the selected room first, because the boss, the drops, the key rates and the
 * costs are all read from that copy. The rates must be filtered before a tab is chosen, since the
 * key cost comes from keyRates and chosenRate together. The party isn't kept here: it is read from
 * the store each time, so the character window only has to call RefreshDungeonParty once it has
 * saved. A press on start goes through OnPlayStartDungeonButton, AskAboutEnd and AskForStart,
 * which may each open a window, and ends in PlayStartDungeon.
 */
#include "caulis/ordeal/ordeal_room_challenge_preparation_presenter.h"

#include "cards/awakened/character_views.h"
#include "caulis/ordeal/beast_detail_window.h"
#include "caulis/ordeal/confirm_window.h"
#include "caulis/ordeal/drops.h"
#include "caulis/ordeal/info_windows.h"
#include "caulis/party/caulis_event_character_select_view.h"
#include "caulis/shell/caulis_event_manager.h"
#include "caulis/shell/caulis_util.h"
#include "core/contains.h"
#include "core/format.h"
#include "data/caulis/beast_tables.h"
#include "data/caulis/caulis_rules.h"
#include "data/caulis/disaster_tables.h"
#include "data/caulis/event_caulis_event_info.h"
#include "data/caulis/event_tables.h"
#include "data/characters/character_info_table.h"
#include "data/data_manager.h"
#include "data/events/event_info.h"
#include "data/events/event_tables.h"
#include "data/items/item_tables.h"
#include "data/items/my_item.h"
#include "data/master/rows.h"
#include "data/master/server_now.h"
#include "data/mission/characteristic_table.h"
#include "engine/draw/image.h"
#include "engine/text/text.h"
#include "framework/controls/z8_button.h"
#include "framework/controls/z8_tab_button.h"
#include "framework/lists/present_item.h"
#include "resources/audio_manager.h"
#include "resources/resource_manager.h"
#include "resources/scene_manager.h"
#include "resources/show_sprite.h"
#include "util/names.h"
#include "util/storage/pp_keys.h"
#include "util/storage/stored_collections.h"
#include "util/text.h"

using namespace Manager;

namespace Home {

using Preparation = OrdealRoomChallengePreparationPresenter;
using Notice = OrdealRoomChallengePreparationBaseConfirmWindow;

static const KnownComponent<Preparation> knownPreparation;

static EventId Event() { return Store().event_info->GetEventId(); }
static const CaulisEventDataInfo& EventData() { return Store().caulisEventDataTable->GetInfo(Event()); }
// The event's own data names the key item, so the count follows the current event.
static int HeldKeys() { return Held(ItemID(EventData().caulis_key_id)); }
static const CaulisEventParty& Party() { return Store().EventCaulisEventInfo->caulis_dungeon_party; }

// The traits that have an effect in the ordeal rooms, without duplicates: the event's own first, then by rank.
static std::vector<CharacteristicId> ExtractEffectiveCharacteristics() {
  const auto groups = Store().caulis_disaster_rank->GetCharacteristicGroupIds(Event());
  std::vector<CharacteristicId> ids = Store().caulis_characteristic_group->GetCharacteristicIds(groups);
  const auto rankOf = [](CharacteristicId id) { return Store().characteristic_table->GetInfo(id).rank; };
  // The negated rank puts high ranks first, and equal ranks go by ascending id. Ids 7, 9 and 4
  // with ranks 2, 3 and 3 come out as 4, 9, 7.
  std::ranges::sort(ids, {}, [&](CharacteristicId id) { return std::pair(-rankOf(id), id); });
  // Starting with the event's trait keeps it in front even when one of the groups contains it too.
  std::vector<CharacteristicId> each{EventData().event_characteristic_id};
  for (const CharacteristicId id : ids) AddIfMissing(each, id);
  return each;
}

void Preparation::Initialize() {
  _screenAnimator->Initialize();
  // A copy, so the screen stays with this room even if another one is selected in the store later.
  room = Store().caulisDungeonData->GetInfo(Store().caulisEventOrdealRoomData->selectRoomId);
  SetDungeonData();
  SetDropRewardItemDisplay();
  std::vector<CharacteristicId> best = ExtractEffectiveCharacteristics();
  // The min keeps resize from growing the list: five traits are cut to three, but two stay two
  // instead of gaining an empty id.
  best.resize(std::min(best.size(), size_t(3)));
  characteristics->SetTokusei(best, *_winParent);
  const bool hasNewRate = OpenNewKeyRates();
  // Must follow OpenNewKeyRates: the cost shown for tab 0 is read from the filtered keyRates.
  SetKeyConsumptionCount(0);
  RefreshDungeonParty();
  UpdateScreen();
  // An empty battle report means that there is no result to show for this room, so the button
  // stays hidden.
  _highScoreButton->SetActive(!Store().caulis_info->GetHighScore(room.dungeon_id).battleReport.empty());
  // The answer is handed on as a value because OpenNewKeyRates has already saved the rates as
  // known. Asking again would return false.
  StartTask(AfterBind(hasNewRate));
}

// Does the part of the setup that has to wait. The sprites are taken by name, so both atlases are
// loaded before the first ShowSprite, and the window about a new rate waits until the screen has
// finished its entrance.
Task<> Preparation::AfterBind(bool hasNewRate) {
  for (const std::string_view atlas : {std::string_view("minitalk_icon_sheet"), Util::chara_fukidashi_sheet})
    co_await ResourceManager::Instance()->LoadSpritesFromSpriteAtlasAsync(std::string(atlas));
  // The icon number is the beast id plus 1000: beast 3 uses minitalk_icon_1003.
  ShowSprite(*_beastIconImage, fmt::format("minitalk_icon_{}", int(EventData().beast_id) + 1000));
  ShowSprite(*_eventCharaIconImage, fmt::format("epi_chara_icon_{}", int(EventData().character_id)));
  ShowSprite(*_eventCharaBalloonImage, Format(Util::chara_fukidashi, int(EventData().character_id)));
  // PlayStartDungeon sets only the start flag and the key rate, so the dungeon's id has to be in
  // the store before then.
  Store().caulis_info->playDungeonId = room.dungeon_id;
  co_await _screenAnimator->ShowScreenAnimation(true);
  if (hasNewRate) Notice::Open("Caulis::NewKeyRateWindow", *_winParent);
}

// ---- the room

void Preparation::SetDungeonData() {
  const auto& boss = Store().caulis_disaster->GetInfo(room.boss_disaster_id);
  _ordealRoomNameText->SetText(room.name);
  _bossNameText->SetText(boss.name);
  _bossHpText->SetText(std::to_string(boss.hp));
  _bossPowerText->SetText(std::to_string(boss.power_max));
  ShowSprite(*_bossIconImage, fmt::format("cooking_yakusai_icon_{}", boss.model_no));
  const int remaining = LockOf(room, Store().caulis_info->GetClearCountPerDay(room.dungeon_id), 0).remaining;
  // Only a positive count is shown. OpenNewKeyRates reads the same number, and there too a count
  // of zero or less sets no limit.
  _remainClearCountPerDayText->object.SetActive(remaining > 0);
  _remainClearCountPerDayText->SetText(fmt::format("今日はあと{}回", remaining));
}

void Preparation::SetDropRewardItemDisplay() {
  const std::vector<RewardInfo> drops = CaulisEvent::DropsOf(Event(), room.dungeon_id);
  // Goes through the icons, not the drops: icons left over are hidden, and drops beyond the last
  // icon appear only in the list that OnOpenRewardInfoViewButton opens.
  for (size_t i = 0; i < _rewardInfoContents.size(); ++i) {
    PresentItem& icon = *_rewardInfoContents[i];
    icon.object.SetActive(i < drops.size());
    if (i >= drops.size()) continue;
    CaulisEvent::CaulisItemIconUtil::SetRewardIconSprites(drops[i], icon);
    // The handler keeps the item's id by value, because drops is gone by the time of a click. An
    // icon may have no button.
    if (icon.thisbutton) icon.thisbutton->OnClick.Add(*this, [id = ItemID(drops[i].id)] { Store().OpenItemInfo(id); });
  }
}

// ---- the rates

bool Preparation::OpenNewKeyRates() {
  keyRates = OpenKeyRates(room, *Store().caulis_dungeon_key_rate, EventData().key_rate_open_time, ServerNow());
  const int remaining = LockOf(room, Store().caulis_info->GetClearCountPerDay(room.dungeon_id), 0).remaining;
  // Removes rates larger than the number of clears left today: with 3 left, the rates 1 and 3 stay
  // and 5 goes.
  if (remaining > 0) std::erase_if(keyRates, [&](const auto& rate) { return rate.key_rate > remaining; });

  using Known = OrderedMap<EventId, std::vector<int>>;
  constexpr std::string_view key = Util::PPKeys::CaulisEventOpendKeyRateId;
  std::vector<int> known = Util::LoadDict<EventId, std::vector<int>>(key).Get(Event());
  bool hasNew = false;
  for (const auto& rate : keyRates) {
    // The check has to come before AddIfMissing, or every rate would already be known. Only rates
    // with timed_open_flag are announced; the others are recorded silently.
    hasNew |= rate.timed_open_flag && !Contains(known, rate.id);
    AddIfMissing(known, rate.id);
  }
  std::ranges::sort(known);
  // The map holds the current event alone; entries of other events aren't carried into it.
  Util::SaveDict(key, Known{{Event(), known}});
  return hasNew;
}

const CaulisDungeonKeyRateTable::Info& Preparation::KeyRate() const {
  // The cast turns a negative index into a huge number, so one comparison covers both ends. It
  // also covers an empty keyRates, where even tab 0 has no rate.
  return OrEmpty(size_t(chosenRate) < keyRates.size() ? &keyRates[size_t(chosenRate)] : nullptr);
}

void Preparation::SetKeyConsumptionCount(int tabIndex) {
  // The tabs are filled in the order of keyRates, so a tab's index is also the index of its rate.
  // It must be set before RefreshKeys, which shows the cost of the chosen rate.
  chosenRate = tabIndex;
  SelectTab(_keyConsumptionMultiplierSettingTabs, tabIndex);
  RefreshKeys();
}

void Preparation::RefreshKeys() {
  const int held = HeldKeys();
  for (size_t i = 0; i < _keyConsumptionMultiplierSettingTabs.size(); ++i) {
    const bool isOffered = i < keyRates.size();
    _keyConsumptionMultiplierSettingTabs[i]->object.SetActive(isOffered);
    if (!isOffered) continue;
    // With a room cost of 2, the rate 3 costs 6 keys. A player who holds 5 sees that cost in red,
    // but can still select the tab.
    const int rate = keyRates[i].key_rate, cost = rate * room.key_cost;
    // fmt::runtime is needed because the format string is chosen while the program runs, and fmt
    // otherwise checks it at compile time.
    _keyConsumptionMultiplierTexts[i]->SetText(
        fmt::format(fmt::runtime(held < cost ? "{}倍\n<color=#ff1568>-{}</color>" : "{}倍\n-{}"), rate, cost));
  }
  _haveKeyCountText->SetText(Util::Get3DigitSring(held));
  _keyConsumptionCountText->SetText(fmt::format("-{}", KeyCost()));
  // Uses the same two conditions as OnPlayStartDungeonButton; change them together.
  _maskPlayStartDungeonButton->SetActive(!Party().IsCompletePartyMember() || held < KeyCost());
}

// Redraws what depends on the items held. The exchange button shows only while the player has at
// least one item to exchange.
void Preparation::UpdateScreen() {
  const int common = Held(Util::dungeon_item);
  KeyExchangeButton->SetActive(common > 0);
  _exchangeResourceKeyCountText->SetText(Util::Get3DigitSring(common));
  RefreshKeys();
}

// ---- the party

bool Preparation::HasBeast() const { return Contains(Party().GetCharaIds(), EventData().character_id); }

void Preparation::RefreshDungeonParty() {
  const std::vector<int>& rows = Party().PartyRowIdList();
  // Only one member's bonus counts, so at most one badge is marked as counted.
  const int counted = BestBonusOf(rows).place;
  for (int place = 0; place < int(rows.size()); ++place) ShowMember(place, place == counted);
  _beastIconMask->SetActive(!HasBeast());  // the character to whom the beast belongs is shown on the mask
  // A new member can complete the party, so the mask on the start button has to be worked out
  // again.
  RefreshKeys();
}

void Preparation::ShowMember(int place, bool isCounted) {
  const auto i = size_t(place);
  const int row = Party().PartyRowIdList()[i];
  const bool isSet = row != noPartyMember;
  _notSetDisplayParent[i]->SetActive(!isSet);
  _setCharacterInfoParent[i]->SetActive(isSet);
  // This runs for an empty place too, so Owned must return something readable for noPartyMember.
  const auto character = Awakened::Owned(row);
  figures[i]->Show(character->card_id);
  bonuses[i]->Show(*character, EventBonusOf(row) > 0);
  bonuses[i]->SetCounted(isCounted);
  _charaBasicHpTexts[i]->SetText(fmt::format("{0}/{0}", EventCaulisEventInfo::GetBasicHpOfMissionChara(row)));
  _charaBasicPowerTexts[i]->SetText(fmt::format("攻撃 {}", EventCaulisEventInfo::CalcBasePower(row)));
}

void Preparation::OpenCharaSelectView(int place) {
  // The callback runs after the store has the saved party, so RefreshDungeonParty reads the new
  // members.
  Instantiate<CaulisEventCharacterSelectView>(_winParent.Get())
      .Open(ContinuousBattlePartyPos(place), {*this, [this] { RefreshDungeonParty(); }});
}

void Preparation::OnOpenBeastSelectInfoButton() {
  if (HasBeast()) {
    const CaulisEvent::DungeonData& run = Store().caulis_info->dungeon_data;
    // The window gets the clear count plus one: with 0 clears it opens at 1.
    return Instantiate<CaulisEvent::BeastDetailWindow>(_winParent.Get())
        .Open(run.beast_blessing_type, run.beast_blessing_clear_count + 1);
  }
  const std::string& beast = Store().caulisBeastTable->GetBeastName(EventData().beast_id);
  const std::string& chara = Store().chara_info_table->GetCharaInfo(EventData().character_id).chara_name;
  // From here the player can go straight to choosing a character for the first place.
  Notice::Open("Caulis::BeastConditionWindow", *_winParent, {*this, [this] { OpenCharaSelectView(0); }})
      .SetDescription({fmt::format("{}編成条件\n<color=#ff1568>パーティに{}を編成する</color>", beast, chara),
                       fmt::format("※条件を満たすと自動的にパーティに\n{}が編成されます", beast)});
}

// ---- the start

void Preparation::OnPlayStartDungeonButton() {
  const auto goToTop = [this] { CaulisEventManager::Instance()->GoToTopScreen(_screenAnimator.Get()); };
  // The party is checked before the keys, so a player who lacks both hears about the party first.
  if (!Party().IsCompletePartyMember()) {
    AudioManager::Instance()->PlaySe(CommonSE::enter);
    Notice::Open("Caulis::PartyShortageWindow", *_winParent);
    return;
  }
  if (HeldKeys() >= KeyCost()) return AskAboutEnd();
  AudioManager::Instance()->PlaySe(CommonSE::enter);
  // Without a single exchangeable item the player is only told that keys are short; with one or
  // more, the hint names the item. Both windows can lead to the top screen.
  if (Held(Util::dungeon_item) < 1) {
    Notice::Open("Caulis::KeyShortageWindow", *_winParent, {*this, goToTop});
    return;
  }
  Notice::Open("Caulis::KeyExchangeHintWindow", *_winParent, {*this, goToTop})
      .SetDescription({fmt::format("<color=#ff1568>変換できる{}を\n所持しています\n※変換所で変換できます</color>",
                                   Store().item_table->GetInfo(Util::dungeon_item).name)});
}

void Preparation::AskAboutEnd() {
  const DateTime end = Store().eventTable->GetEventEnd(Event());
  // Goes on without a question only if more than the limit remains. Exactly the limit, or an end
  // already past, opens the window.
  if (end - ServerNow() > CaulisEvent::CaulisEventConstantParameter::NearlyEventEndTimeSpan) return AskForStart();
  OpenEventEndConfirmWindow(*_winParent, end, {*this, [this] { AskForStart(); }});
}

void Preparation::AskForStart() {
  const auto start = [this] { PlayStartDungeon(); };
  // The enter sound belongs to the window. Without one, start runs at once and plays its own
  // sound.
  if (!CaulisEventCharaFarewellConfirmView::IsWanted()) return start();
  AudioManager::Instance()->PlaySe(CommonSE::enter);
  Instantiate<CaulisEventCharaFarewellConfirmView>(_winParent.Get()).Open(room.name, {*this, start});
}

void Preparation::PlayStartDungeon() {
  // LoadDungeon takes no arguments, so the flag and the rate have to be in the store before the
  // call. What is stored is the id of the rate, not the number of keys.
  Store().caulis_info->isDungeonNewStart = true;
  Store().caulis_info->useKeyId = KeyRate().id;
  AudioManager::Instance()->PlaySe("caulis_dungeon_enter_se");
  CaulisEventManager::LoadDungeon();
}

// ---- other buttons

void Preparation::OnBackButton() { CaulisEventManager::Instance()->CloseScreen(_screenAnimator.Get(), {}); }
void Preparation::OnKeyExchangeButton() { CaulisEventManager::Instance()->OpenScreen(CaulisEventScreen::KeyExchange); }

void Preparation::OnHighScoreButton() {
  Instantiate<CaulisEventOrdealRoomHighScoreResultView>(_winParent.Get())
      .Open(Store().caulis_info->GetHighScore(room.dungeon_id));
}

void Preparation::OnOpenRewardInfoViewButton() {
  Instantiate<CaulisEventRewardInfoView>(_winParent.Get()).Open(CaulisEvent::DropsOf(Event(), room.dungeon_id));
}

void Preparation::OnOpenCharacteristicViewButton() {
  // Passes the whole list, of which the screen itself shows at most three.
  Instantiate<CaulisEventCharacteristicInfoView>(_winParent.Get()).Open(ExtractEffectiveCharacteristics());
}

void Preparation::Describe(Description& d) {
  using T = Preparation;
  // The room, keyRates and chosenRate are left out, as they are set while the screen runs.
  d.Members<&T::_screenAnimator, &T::_winParent, &T::_ordealRoomNameText, &T::_remainClearCountPerDayText,
            &T::_bossNameText, &T::_bossHpText, &T::_bossPowerText, &T::_bossIconImage, &T::_rewardInfoContents,
            &T::characteristics, &T::_notSetDisplayParent, &T::_setCharacterInfoParent, &T::figures, &T::bonuses,
            &T::_charaBasicHpTexts, &T::_charaBasicPowerTexts, &T::_beastIconImage, &T::_beastIconMask,
            &T::_eventCharaIconImage, &T::_eventCharaBalloonImage, &T::_keyConsumptionMultiplierSettingTabs,
            &T::_keyConsumptionMultiplierTexts, &T::_haveKeyCountText, &T::_keyConsumptionCountText,
            &T::_exchangeResourceKeyCountText, &T::KeyExchangeButton, &T::_highScoreButton,
            &T::_maskPlayStartDungeonButton, &T::SetKeyConsumptionCount, &T::OnPlayStartDungeonButton, &T::OnBackButton,
            &T::OnHighScoreButton, &T::OnKeyExchangeButton, &T::OnOpenRewardInfoViewButton,
            &T::OnOpenCharacteristicViewButton, &T::OnOpenBeastSelectInfoButton, &T::OpenCharaSelectView>();
}

}  // namespace Home
