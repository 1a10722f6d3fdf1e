/*
 * Fills a window with one character's cards and costumes, and hands what the player takes to the
 * callback given to Init. An accepted tap ends in Choose, which calls closeCallback with a card
 * and 0, or with no card and a costume number, and then closes the window. An adult card of a twin
 * first goes through checkAdultWin, with askedCard keeping the card until the answer. Close alone
 * reports nothing to the callback.
 */
#include "room/wizard_room/wear_select_win.h"

#include "cards/training/list/simple_card_list_view.h"
#include "data/cards/character_card_table.h"
#include "data/cards/my_card.h"
#include "data/characters/costume_table.h"
#include "data/filters/library_shibori_info.h"
#include "data/house/room_records.h"
#include "data/master/server_now.h"
#include "engine/widgets/toggle.h"
#include "framework/controls/z8_button.h"
#include "framework/controls/z8_tab_button.h"
#include "framework/objects.h"
#include "framework/windows/passing_window.h"
#include "framework/windows/z8_window.h"
#include "room/magicalhouse/house.h"
#include "room/wizard_room/costume_tiles.h"
#include "room/wizard_room/room_windows.h"
#include "util/features.h"
#include "util/storage/pp_keys.h"
#include "util/storage/settings.h"

using namespace Manager;
using namespace House;

using Wardrobe = MagicalHouseWearSelectWin;
using party::IkuseiCardInfo;

namespace {

// Each twin has a separate flag, so silencing the question for one leaves it on for the other. Any
// character but kettra gets the second key, so IsTwin must be checked first.
std::string_view AdultCheckKey(CharaId twin) {
  return twin == kettra ? Util::PPKeys::WizardRoom_adultCheckFlag : Util::PPKeys::WizardRoom_adultCheckFlag_dorrin;
}

// Leaves out costumes whose period as a reward has ended. Unlike in GetInfoList, its last moment counts as ended.
std::vector<MagicalHouseCostumeInfo> GetCostumeInfoList(CharaId chara) {
  // The clock is read once, so that all costumes are judged at the same moment.
  const DateTime now = ServerNow();
  std::vector<MagicalHouseCostumeInfo> costumes;
  for (const auto& costume : Store().costume_table->GetInfoList(chara)) {
    const auto& reward = Store().room_reward_table->GetInfo(chara, RoomRewardType::costume, int(costume.costume_id));
    // A row with another chara_id is no reward of this character. If end_time is 12:00:00, the
    // costume is dropped at 12:00:00 even if AppliesAt still accepts it.
    if (reward.chara_id != chara || !reward.AppliesAt(now) || now == reward.end_time) continue;
    costumes.push_back(MagicalHouseCostumeInfo::Of(costume, reward));
  }
  return costumes;
}

// Builds the entries anew at each call, in the order of SortInfo. The card list takes both its
// cards and its count from here, so the two agree.
std::vector<IkuseiCardInfo> GetDisplayPartyCard(CharaId chara) {
  std::vector<IkuseiCardInfo> entries;
  for (const auto& card :
       Store().library_shibori_info->SortInfo(MyCard::GetMyCardList(Store().my_card->GetCharaCardList(chara))))
    entries.push_back({card->row_id, card->card_id});
  return entries;
}

}  // namespace

// selectCharaId must be set before InitCards, which copies it into the functions of the card list.
void Wardrobe::Init(CharaId chara, Callback<CardId, int> onChosen) {
  selectCharaId = chara;
  closeCallback = std::move(onChosen);
  InitCards();
  const auto CostumeIconClick = [this](const MagicalHouseCostumeInfo& costume) {
    // A locked costume only shows its condition: closeCallback isn't called and the wardrobe stays
    // open.
    if (!costume.isReleased) return ShowReleaseCondition(costume.charaId, costume.needUnderstandCount);
    Choose(CardId::none, int(costume.costumeId));
  };
  costumeContentLoopVertical->Init(GetCostumeInfoList(chara), {CostumeIconClick});
  costumeCountText->SetText(std::to_string(costumeContentLoopVertical->InfoList().size()));
  ChangeTab(0);
  window->Open();
}

void Wardrobe::InitCards() {
  const CharaId chara = selectCharaId;
  const auto isWorn = [chara](int rowId) {
    // Compares card ids, not rows, so if the player owns two copies of the worn card, both are
    // marked.
    return Store().my_card->GetCardInfo(rowId)->card_id == RoomOf(chara).wearing_card_id;
  };
  // Only the first of the five flags is given; the other four are false.
  const auto RightIcon = [isWorn](int rowId) { return std::array<bool, 5>{isWorn(rowId)}; };
  Store().library_shibori_info->SetView(LibraryViewMode::kisekae);
  cardListView->Init({
      .sortType = {SortType::rearity, SortType::zukan_num, SortType::get_time},
      .isOtherChara = true,
      .filtersCharacters = false,
      .questions = {.rightIcon = RightIcon, .isInUse = isWorn},
      .getDisplayCardList = [chara] { return GetDisplayPartyCard(chara); },
      .getDisplayCardCount = [chara] { return std::to_string(GetDisplayPartyCard(chara).size()); },
      .actions = {[this](const IkuseiCardInfo& card) { PartnerCardClick(card.cardId); },
                  [](const IkuseiCardInfo& card) { ShowNewCard(card.cardId); }},
      .windowParent = object,
  });
}

// One index picks both button and content, so tabButtons and tabContents must be in the same
// order.
void Wardrobe::ChangeTab(int index) {
  SelectTab(tabButtons, index);
  ShowOnly(tabContents, index);
}

// The twins don't wear the clothes of adult cards in the kitchen; the player is told so first.
void Wardrobe::PartnerCardClick(CardId card) {
  const auto& info = Store().character_card_table->GetInfo(card);
  // The question is skipped if any one of the three conditions fails. A saved 1 thus leads
  // straight to Choose, a saved 0 or no entry to the question.
  if (!info.adult_flag || !IsTwin(info.chara_id) || Util::LoadInt(AdultCheckKey(info.chara_id), 0) != 0)
    return Choose(card, 0);
  askedCard = card;
  cardNameText->SetText(info.name);
  winDescriptionText->SetText(
      fmt::format("\n・料理機能で<color=#F85F97>デフォルトの{}が表示されます</color>\n\nこのまま着せ替えを行いますか？",
                  NameOf(info.chara_id)));
  // The same window serves each question, so a tick left from a cancelled one must be removed.
  askNoMore->SetChecked(false);
  checkAdultWin->Open();
}

// Saves 1 or 0 from the toggle, so without a tick the question returns next time. Choose comes
// last because it destroys the wardrobe.
void Wardrobe::ConfirmAdult() {
  Util::SaveInt(AdultCheckKey(selectCharaId), askNoMore->IsChecked());
  Util::Save();
  Choose(askedCard, 0);
}

// Saves nothing and leaves the wardrobe open for another choice.
void Wardrobe::CancelAdult() { checkAdultWin->Close(); }

// The callback runs while the wardrobe still exists; after Close, closeCallback may be gone with
// it.
void Wardrobe::Choose(CardId card, int costume) {
  closeCallback(card, costume);
  Close();
}

void Wardrobe::Close() { CloseAndDestroy(*window, window->object); }

void Wardrobe::Describe(Description& d) {
  using T = Wardrobe;
  d.Members<&T::window, &T::checkAdultWin, &T::tabButtons, &T::tabContents, &T::cardListView,
            &T::costumeContentLoopVertical, &T::costumeCountText, &T::cardNameText, &T::winDescriptionText,
            &T::askNoMore, &T::ChangeTab, &T::ConfirmAdult, &T::CancelAdult, &T::ChooseDefault, &T::Close>();
}

void Features::OpenWardrobe(Object& parent, CharaId chara, Callback<CardId, int> onChosen) {
  Instantiate<Wardrobe>(&parent).Init(chara, std::move(onChosen));
}
