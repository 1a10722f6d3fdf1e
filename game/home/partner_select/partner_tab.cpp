// The first tab of the partner window: a card, as a model or a picture, or a special illustration.
#include "cards/training/list/simple_card_list_view.h"
#include "data/cards/my_card.h"
#include "data/data_manager.h"
#include "data/items/owned_ids.h"
#include "data/items/special_illust_table.h"
#include "data/master/server_now.h"
#include "data/player/player_main_info.h"
#include "data/training/user_training_data.h"
#include "engine/templates/templates.h"
#include "framework/controls/z8_tab_button.h"
#include "home/partner/partner_choice.h"
#include "home/partner_select/choice_lists.h"
#include "home/partner_select/home_partner_select_win.h"
#include "shell/home_scene_controller.h"
#include "util/names.h"
#include "util/storage/pp_keys.h"
#include "util/storage/settings.h"

using namespace Manager;
using party::IkuseiCardInfo;

namespace {

// Built afresh on each call. The list and its counter both use it, so their numbers agree.
std::vector<IkuseiCardInfo> GetDisplayPartyCard() {
  std::vector<IkuseiCardInfo> entries;
  for (const auto& card : Store().library_shibori_info->SortInfo(Store().my_card->GetMyCardList()))
    entries.push_back({card->row_id, card->card_id});
  return entries;
}

// Whether this is the card of Home's partner, or another copy of it.
bool IsHomeCard(int rowId) {
  // Compares card_id, not the row: if rows 12 and 40 hold the same card and 12 is the partner, 40
  // gives true as well. Both rows must exist, as the results are dereferenced directly.
  const MyCard& cards = *Store().my_card;
  return cards.GetCardInfo(rowId)->card_id == cards.GetCardInfo(Store().user_training_data->home_card_id)->card_id;
}

bool HasStartedIllustration() {
  return std::ranges::any_of(Store().special_illust_info->GetList(), [](SpecialIllustId id) {
    const DateTime start = Store().special_illust_table->GetInfo(id).start_time;
    // A start of DateTime::Min counts as not started. An empty list gives false too.
    return start != DateTime::Min && start < ServerNow();
  });
}

void OpenAlert(Object& parent) {
  // Any stored number but 0 silences the window; 1 is saved only if the player asks for that on
  // closing.
  if (Util::LoadInt(Util::PPKeys::OpenSpecialIllustAlertWindow, 0) != 0) return;
  Instantiate<SpecialIllustAlertWindow>(&parent).Open([](bool isLastTime) {
    if (!isLastTime) return;
    Util::SaveInt(Util::PPKeys::OpenSpecialIllustAlertWindow, 1);
    Util::Save();
  });
}

}  // namespace

void HomePartnerSelectWin::SetCardData() {
  const auto PartnerCardClick = [this](const IkuseiCardInfo& info) {
    // Tapping another copy of the partner's card keeps the old row, so SendChoices sees no change
    // of card.
    if (!IsHomeCard(info.rowId)) Store().my_card->SetHomeRowId(info.rowId);
    // Redraws the marks that rightIcon takes from IsHomeCard.
    cardList->RefreshInfoList(false);
  };
  const auto PartnerCardLongClick = [](const IkuseiCardInfo& info) { ShowNewCard(info.cardId); };
  cardList->Init({
      .sortType = {SortType::rearity, SortType::kyara, SortType::zukan_num, SortType::get_time},
      .isOtherChara = true,
      .questions = {.rightIcon = [](int rowId) { return std::array{IsHomeCard(rowId), false, false, false, false}; }},
      .getDisplayCardList = &GetDisplayPartyCard,
      .getDisplayCardCount =
          [] { return fmt::format("{}/{}", GetDisplayPartyCard().size(), Store().main_info->max_character_cards); },
      .actions = {PartnerCardClick, PartnerCardLongClick},
      .windowParent = HomeSceneController::Instance()->ScreenRect,
  });
}

void HomePartnerSelectWin::SetSpecialIllustData() {
  const SpecialIllustTable& table = *Store().special_illust_table;
  std::vector<SpecialIllustId> ids = Store().special_illust_info->GetList();
  std::ranges::stable_sort(ids, {}, [&](SpecialIllustId id) { return table.GetInfo(id).no; });
  // Adds the icon of each illustration, whether or not its cell gets shown; id 7 gives the prefix
  // followed by 7.
  for (const SpecialIllustId id : ids)
    unloadFileNameList.insert(fmt::format("{}{}", Util::special_illust_icon, int(id)));
  // Selected before Init hands over the ids, so that new cells find the one to frame in
  // ContentSetInfo.
  specialList->Select(Home::DisplayedSpecialIllust(Store()));
  specialList->Init(ids, {[this](SpecialIllustId id) { SpecialIllustClick(id); }});
  special_illust_name->SetText(table.GetInfo(specialList->Selected()).special_illust_name);
}

void HomePartnerSelectWin::SpecialIllustClick(SpecialIllustId id) {
  if (id == specialList->Selected()) return;
  Store().user_training_data->special_illust_id = id;
  specialList->Select(id);
  special_illust_name->SetText(Store().special_illust_table->GetInfo(id).special_illust_name);
}

void HomePartnerSelectWin::ClickCharacterRadiobutton(int tabId) {
  // The button's index is the enum's number, and ShowMode converts it back for SelectTab, so
  // modeButtons must follow the enum's numbering.
  const HomeCardStatus mode = HomeCardStatus(tabId);
  if (mode == HomeCardStatus::SpecialIllust && !HasStartedIllustration()) return;
  // The exchange stores the mode and returns the old one, so tapping the current mode redraws
  // nothing and doesn't open the alert again.
  if (std::exchange(Store().user_training_data->home_card_status, mode) != mode) ShowMode();
}

// Brings the buttons and panels in line with the stored mode. Init calls it too, so a window that
// opens on illustrations can show the alert at once.
void HomePartnerSelectWin::ShowMode() {
  UserTrainingData& partner = *Store().user_training_data;
  const bool isSpecial = partner.home_card_status == HomeCardStatus::SpecialIllust;
  // Keeps this choice, even if the player receives further illustrations later.
  if (isSpecial) partner.special_illust_id = Home::DisplayedSpecialIllust(Store());
  SelectTab(modeButtons, int(partner.home_card_status));
  specialShadow->SetActive(!HasStartedIllustration());
  cardPanel->SetActive(!isSpecial);
  specialPanel->SetActive(isSpecial);
  cardList->RefreshInfoList(false);
  if (isSpecial) OpenAlert(*popupParent);
}
