/*
 * Lets the player pick a dungeon from a ring of gates, edit the party and agree to the price in
 * keys. The screen works on the choice data lent by its caller; each change goes into that data,
 * and ViewUpdate then redraws everything from it. Entering runs through CheckEnableDungeon, which
 * reports the first obstacle it finds or opens the price window. Agreement there calls GoDungeon,
 * which saves the selection. The price window only displays the cost and takes no keys itself.
 */
#include "former/caulis/start_screen.h"

#include "cards/awakened/character_views.h"
#include "caulis/ordeal/room_scroll.h"
#include "caulis/party/caulis_event_character_select_view.h"
#include "data/caulis/event_caulis_event_info.h"
#include "data/data_manager.h"
#include "data/events/event_info.h"
#include "data/home/home_screen_display_info.h"
#include "data/mission/mission_character_table.h"
#include "data/stories/event_story_tables.h"
#include "data/stories/scenario_select_info.h"
#include "engine/assets.h"
#include "engine/draw/image.h"
#include "engine/text/text.h"
#include "framework/windows/dialog.h"
#include "framework/windows/z8_window.h"
#include "resources/audio_manager.h"
#include "resources/event_end_window.h"
#include "resources/help.h"
#include "resources/show_sprite.h"
#include "shell/destinations.h"
#include "util/text.h"

using namespace Manager;

namespace CaulisEvent {

using Screen = ContinuousBattleStartScreen;
using Util::Get3DigitSring;

static const KnownComponent<Screen> knownScreen;

// Opens the first chapter of the event's stories; an event without chapters leaves the player
// where they are.
void OpenCaulisEventStories() {
  const auto& stories =
      Store().caulis_scenario_table->GetCaulisScenarioChapterList(Store().event_info->GetReplayEventId());
  if (!stories.empty())
    Home::GoTo::Stories(HomeScreenDisplayInfo::StoryScreenName::CaulisStory, stories.front().id, true);
}

// ---- the price

void ContinuousBattleUseKeyWindow::InitOpen(const ContinuousBattlePreScreenData& data, Callback<> onOk) {
  agreed = std::move(onOk);
  const int need = data.Dungeon().challenge_item_num, paid = data.GetKeyPaidCount(), free = data.GetKeyFreeCount();
  descriptionText->SetText(fmt::format("アイテムを{}個使用し、{}に入りますか？", need, data.Dungeon().name));
  ShowSprite(*itemIconImage, fmt::format("item_icon-{}", int(data.PaidKey())));
  paidKeyBeforeCountText->SetText(Get3DigitSring(paid));
  // Free keys go first and bought ones cover the rest. With need 3, free 2 and paid 5, the counts
  // become 0 and 4; with free 4 they become 1 and 5. The caller has checked that both together are
  // enough, otherwise the bought count would drop below 0.
  paidKeyAfterCountText->SetText(Get3DigitSring(paid - std::max(need - free, 0)));
  freeKeyBeforeCountText->SetText(Get3DigitSring(free));
  freeKeyAfterCountText->SetText(Get3DigitSring(std::max(free - need, 0)));
  buyKeyObject->SetActive(paid > 0);
  window->Open();
}

void ContinuousBattleUseKeyWindow::Ok() {
  // Taps that arrive while the window is closing are ignored, so the agreement is reported once.
  if (IsClosing()) return;
  agreed();
  Close();
}

void ContinuousBattleUseKeyWindow::Describe(Description& d) {
  using T = ContinuousBattleUseKeyWindow;
  PassingWindow::Describe(d);
  d.Members<&T::descriptionText, &T::paidKeyBeforeCountText, &T::paidKeyAfterCountText, &T::freeKeyBeforeCountText,
            &T::freeKeyAfterCountText, &T::itemIconImage, &T::buyKeyObject, &T::Ok>();
}

// ---- the gates

void Screen::OpenInit(ContinuousBattlePreScreenData& prepared, Callback<> onBack) {
  // Only a pointer is kept, so the caller's data must outlive this screen.
  data = &prepared;
  backAction = std::move(onBack);
  gateScroll->ValueChangeCallbackForScroll = {*this, [this](float offset) { SwingDoors(doors, offset); }};
  // The scroll counts steps the other way round: a step of 1 selects the previous dungeon. The
  // sign is turned here because OnChangeDungeon is also exposed on its own and takes the plain
  // direction.
  gateScroll->ValueChangeCallbackForIndex = {*this, [this](int step) { OnChangeDungeon(-step); }};
  // Puts the doors in their resting position before the first scroll movement.
  SwingDoors(doors, 0);
  eventPointText->SetText(Get3DigitSring(Store().event_info->GetEventPointCount()) + "pt");
  ViewUpdate();
  window->Open();
}

void Screen::OnChangeDungeon(int num) {
  AudioManager::Instance()->PlaySe("caulis_dungeon_select_se");
  data->AddSelectDungeonNumber(num);
  ViewUpdate();
}

// Must run after each change to the selection or the party, since nothing else refreshes the texts
// and gates.
void Screen::ViewUpdate() {
  useKeyText->SetText(std::to_string(data->Dungeon().challenge_item_num));
  keyCountText->SetText(Get3DigitSring(data->GetKeyFreeCount() + data->GetKeyPaidCount()));
  const bool isComplete = data->Party.IsCompletePartyMember();
  partyEditButton->SetActive(!isComplete);
  partyView->SetActive(isComplete);
  // The way in is hidden while a place is empty, which is why CheckEnableDungeon doesn't test for
  // a complete party.
  goContinuousBattleButton->SetActive(isComplete);
  ShowGates();
  ShowParty();
}

// Counts the unlocked stories among those the dungeon has; an id of 0 or less means there is none.
// With only a prologue, already unlocked, it gives "1 / 1"; with both and just the prologue
// unlocked, "1 / 2".
static std::string StoriesRead(const ContinuousBattleDungeon& dungeon) {
  int read = 0, all = 0;
  for (const int story : {dungeon.prologue_scenario_id, dungeon.epilogue_scenario_id}) {
    if (story <= 0) continue;
    ++all;
    read += Store().scenario_select_info->CaulisStoryIsUnlocked(story);
  }
  return fmt::format("{} / {}", read, all);
}

void Screen::ShowGates() {
  constexpr int looks = 4;
  for (size_t i = 0; i < doors.size(); ++i) {
    // Door 0 shows the previous dungeon, door 1 the selected one and door 2 the next. In a short
    // ring, a dungeon can appear on several doors.
    const ContinuousBattleDungeon& dungeon = data->Neighbour(int(i) - 1);
    // The four door pictures repeat by id, counting from 1: id 4 gives 7 % 4 + 1 = 4, and id 5
    // gives 8 % 4 + 1 = 1.
    const int look = (int(dungeon.id) + looks - 1) % looks + 1;
    const Asset<Sprite> door = FindAsset<Sprite>(fmt::format("caulis_door_{}", look));
    // The mask wears the same picture as the door, so that it covers exactly its shape when
    // locked.
    for (const Ref<Image>& picture : {doorImages[i], doorMasks[i]}) picture->SetSprite(door);
    doorMasks[i]->object.SetActive(!data->IsUnlocked(dungeon));
  }
  const ContinuousBattleDungeon& chosen = data->Dungeon();
  dungeonTypeText->SetText(chosen.name);
  unlockObject->SetActive(!data->IsUnlocked(chosen));
  const bool wantsCharacter = chosen.key_mission_chara_id > MissionCharaId::none;
  doorCharBubble->SetActive(wantsCharacter);
  if (wantsCharacter)
    requiredCharacterText->SetText(Store().mission_character_table->GetInfo(chosen.key_mission_chara_id).name +
                                   "といっしょに");
  ScenarioCollectButton->SetActive(chosen.prologue_scenario_id > 0 || chosen.epilogue_scenario_id > 0);
  ScenarioCollectText->SetText(StoriesRead(chosen));
}

void Screen::ShowParty() {
  const std::vector<MissionCharaId> forms = data->Party.GetMissionCharaIds();
  // There is one form for each place of the party, so miniCharas must not have more entries than
  // the party has places.
  for (size_t i = 0; i < miniCharas.size(); ++i) miniCharas[i]->Show(forms[i]);
  powerText->SetText(std::to_string(data->Party.Power));
  // The party enters unhurt, so the maximum serves as both numbers.
  hpText->SetText(fmt::format("{0}/{0}", data->Party.MaxHp));
}

// ---- buttons

void Screen::CharacterSelectOpen() {
  auto& editor = Instantiate<Home::CaulisEventCharacterSelectView>(object.Parent());
  editor.Open(ContinuousBattlePartyPos::Leader,
              {*this, [this] {
                 // The editor's result is read back from the store. Building a new party
                 // recomputes its power and health, which are only summed in the constructor.
                 data->Party =
                     ContinuousBattleParty(Store().EventCaulisEventInfo->caulis_dungeon_party.PartyRowIdList());
                 ViewUpdate();
               }});
}

void Screen::OnStoryCollection() {
  // Set before leaving, so that the event's top screen opens this choice again when the player
  // comes back.
  Store().homeScreenDisplayInfo->SetContinuousBattleSelectOpen(true);
  OpenCaulisEventStories();
}

void Screen::OnHelp() { Util::OpenHelpWindow(Util::HelpType::BattleEventRoomSelect); }

// The order decides which single notice appears: event over, dungeon locked, required character
// absent, too few keys.
void Screen::CheckEnableDungeon() {
  const ContinuousBattleDungeon& dungeon = data->Dungeon();
  if (Store().event_info->IsEndEvent()) return EventEndWindow::Show();
  if (!data->IsUnlocked(dungeon)) {
    // The key dungeon may be unknown, in which case the notice leaves its name blank.
    const ContinuousBattleDungeon* key = data->GetDungeon(dungeon.key_dungeon);
    return Dialog::Notice("開放条件", fmt::format("{}を\n{}回クリア", key ? key->name : "", dungeon.key_clear_count))
        .BlueTitle()
        .Show();
  }
  if (!dungeon.IsEnoughChar(data->Party.GetMissionCharaIds()))
    return Dialog::Notice("確認", Store().mission_character_table->GetInfo(dungeon.key_mission_chara_id).name +
                                      "を\nパーティに編成してください")
        .Show();
  if (!data->IsEnoughKey())
    return Dialog::Notice("アイテム不足", "ダンジョンに入るための\nアイテムが不足しています").Show();
  Instantiate<ContinuousBattleUseKeyWindow>(object.Parent()).InitOpen(*data, {*this, [this] { GoDungeon(); }});
}

void Screen::GoDungeon() {
  // Tested again, because the event may have ended while the price window was open.
  if (Store().event_info->IsEndEvent()) return EventEndWindow::Show();
  AudioManager::Instance()->PlaySe("caulis_dungeon_rootselect_enter_se");
  data->SaveSelectDungeon();
}

void Screen::Describe(Description& d) {
  PassingWindow::Describe(d);
  d.Members<&Screen::gateScroll, &Screen::doors, &Screen::doorMasks, &Screen::doorImages, &Screen::miniCharas,
            &Screen::dungeonTypeText, &Screen::useKeyText, &Screen::keyCountText, &Screen::eventPointText,
            &Screen::requiredCharacterText, &Screen::ScenarioCollectText, &Screen::powerText, &Screen::hpText,
            &Screen::unlockObject, &Screen::doorCharBubble, &Screen::ScenarioCollectButton, &Screen::partyView,
            &Screen::partyEditButton, &Screen::goContinuousBattleButton, &Screen::OnChangeDungeon,
            &Screen::CharacterSelectOpen, &Screen::CheckEnableDungeon, &Screen::OnStoryCollection, &Screen::OnHelp>();
}

}  // namespace CaulisEvent
