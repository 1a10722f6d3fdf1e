/*
 * Runs the lobby where the player looks through the draws and picks one. ListedDraws supplies the
 * ids, ListDraws hands them to the carousel, and OpenGacha fills the screen for one id, whether
 * the carousel, the list window or a finished pick-up choice asks for it. selected_gachaid ties
 * the parts together: OpenGacha sets it, and the side buttons, the bonus count and Refresh read
 * it. Init comes first, because it fills the carousel and subscribes to changes of the stock.
 */
#include "gacha/lobby/gacha_select_controller.h"

#include "core/contains.h"
#include "core/text.h"
#include "data/data_manager.h"
#include "data/home/home_screen_display_info.h"
#include "data/items/my_item.h"
#include "data/player/player_main_info.h"
#include "data/player/tutorial_util.h"
#include "engine/description.h"
#include "engine/draw/image.h"
#include "engine/particles/particles.h"
#include "engine/text/text.h"
#include "engine/text/text_effects.h"
#include "engine/widgets/canvas_group.h"
#include "framework/windows/z8_window.h"
#include "gacha/choice/pick_up_windows.h"
#include "gacha/lobby/gacha_backgrounds.h"
#include "gacha/lobby/gacha_buttons.h"
#include "gacha/lobby/gacha_carousel.h"
#include "gacha/lobby/gacha_list_window.h"
#include "gacha/lobby/lobby_rules.h"
#include "resources/debug_error_util.h"
#include "resources/show_sprite.h"
#include "shell/destinations.h"
#include "shell/home_main_game_screen.h"
#include "shell/home_scene_controller.h"
#include "util/colours.h"
#include "util/storage/pp_keys.h"
#include "util/storage/stored_collections.h"
#include "util/text.h"

using namespace Manager;
using namespace GachaLobby;

void GachaSelectController::Init(GachaId show_gacha_id) {
  ListDraws(ListedDraws(Store()), show_gacha_id);
  HomeSceneController::Instance()->onStockChanged.Add(*this, [this] { Refresh(); });
  HomeSceneController::Instance()->ChangeScreenCallBack = {*this, [this] { sentaku_particle->SetActive(false); }};
  // During the tutorial, this early return skips MarkDrawsAsSeen, so the saved list of seen ids
  // stays as it was. The tutorial starts from the callback of Open.
  if (TutorialUtil::TutorialValue() == TutorialUtil::flag_gacha)
    return this_win->Open([this] { gachaButtons->OpenGachaTutorial(); });
  this_win->Open();
  MarkDrawsAsSeen();
}

void GachaSelectController::ListDraws(std::vector<GachaId> draws, GachaId shown) {
  actual_gacha_ids = std::move(draws);
  drawParts->SetActive(!actual_gacha_ids.empty());
  emptyNotice->SetActive(actual_gacha_ids.empty());
  // Must return before DrawToShow, which may fall back on the first element of the list and so
  // needs at least one.
  if (actual_gacha_ids.empty()) return;
  carousel->Init(actual_gacha_ids, {*this, [this](GachaId id) { OpenGacha(id); }});
  carousel->JumpTo(DrawToShow(*Store().gacha_info, actual_gacha_ids, shown));
  // Asks the carousel for its selection, because DrawToShow may have picked another draw than
  // `shown`.
  OpenGacha(carousel->Selected());
}

// Updates the lobby after a purchase in the header, which may unlock more draws. Keeps the selected draw, even if it
// has ended meanwhile.
void GachaSelectController::Refresh() {
  gachaButtons->ShowStock();
  std::vector<GachaId> draws = ListedDraws(Store());
  // If the lobby lists 7 and 5 with 7 selected, and 9 becomes available, the list is rebuilt as 9,
  // 7, 5 and 7 stays open. If 7 has dropped out of the new list, the old list remains, since a
  // rebuild would have to move the player to another draw. An unchanged list isn't rebuilt either,
  // which spares the player a second fade-in.
  if (draws != actual_gacha_ids && Contains(draws, selected_gachaid)) ListDraws(std::move(draws), selected_gachaid);
}

// Stores the ids before it refreshes the mark on Home, so that the refresh runs with the new list
// in place.
void GachaSelectController::MarkDrawsAsSeen() {
  Util::SaveList(Util::PPKeys::gachaIds, Store().gacha_info->GetSaveGachaIdList());
  Util::Save();
  HomeSceneController::Instance()->home_screen->RefreshGachaBikkuri();
}

// The object goes only in the callback of the window's Close. Destroy stays the last step there,
// because it takes this component with it.
void GachaSelectController::Close() {
  this_win->Close([this] {
    HomeSceneController::Instance()->home_screen->RefreshGachaBikkuri();
    Destroy(object);
  });
}

// ---- one draw

void GachaSelectController::OpenGacha(GachaId gachaId) {
  // Set before the rest, because SetPremiumStoneObj below takes the draw from this field and not
  // from a parameter.
  selected_gachaid = gachaId;
  const Gacha& gacha = Store().gacha_table->GetInfo(gachaId);
  gachaBannerAnimation->SetBackgroundImages(gacha);
  ShowLogo(gacha);
  gachaText->SetText(gacha.gacha_text);
  gachaTextObj->object.SetActive(!gacha.gacha_text.empty());
  gachaInfoButton->SetActive(!gacha.html_name.empty());
  ShowPeriod(gacha);
  gachaButtons->SetButton(gachaId);
  rePrintIconGacha->SetActive(gacha.IsReprint());
  FadeInAnimation();
  for (Particles* particles : sentaku_particle->GetAllInChildren<Particles>())
    particles->startColour = gacha.particle_color;
  SetPremiumStoneObj();
}

void GachaSelectController::ShowLogo(const Gacha& gacha) {
  const int pickUp = int(gacha.pickup_chara_id);
  ShowSprite(*eventLogo_img, gacha.gacha_logo_name);
  // The logo sits higher, at 21 instead of 8, if the draw has a pick-up character. An id of 0 or
  // less means that it has none.
  eventLogo_img->object.SetAnchoredPosition({0, pickUp > 0 ? 21.f : 8.f});
  logoGachaText->object.SetActive(!gacha.gacha_logo_text_color.empty());
  SetGradiationText(gacha.gacha_logo_text_color);
  pickupCharaText->SetInit(pickUp);
}

// Turns BadValue into an empty result, so that a typing error in the master data can't end the
// lobby with an exception. Other exceptions still pass through. The code needs its leading "#",
// which the caller adds.
static std::optional<Colour> ParseColour(std::string_view code) try {
  Colour colour;
  ReadValue(code, colour);
  return colour;
} catch (const BadValue&) {
  return std::nullopt;
}

// The format is "TOP#BOTTOM": "ff0000#0000ff" is red at the top and blue at the bottom.
void GachaSelectController::SetGradiationText(const std::string& gradientColor) {
  // A draw without logo text has no colours, which is no error. ShowLogo has already hidden the
  // text then.
  if (gradientColor.empty()) return;
  const auto parts = Strings::Split(gradientColor, "#");
  // "ff0000" gives a single part and opens the error window. Parts after the second are ignored.
  if (parts.size() < 2) {
    return DebugErrorUtil::OpenErrorWindow(DebugErrorUtil::ErrorNumber::MasterData,
                                           fmt::format("gacha_titleマスタの値が不正です: {}", gradientColor));
  }
  // Both halves are parsed before either is applied, so a bad one leaves the former gradient whole
  // instead of mixing two draws' colours.
  const auto top = ParseColour(fmt::format("#{}", parts[0])), bottom = ParseColour(fmt::format("#{}", parts[1]));
  if (!top || !bottom) return;
  logoGachaText->SetFirstColour(*top);
  logoGachaText->SetSecondColour(*bottom);
}

void GachaSelectController::ShowPeriod(const Gacha& gacha) {
  constexpr std::string_view form = "M/d HH:mm";
  const PlayerMainInfo& player = *Store().main_info;
  const auto [start, end] = PeriodOf(gacha, player.GetPlayerBirthday());
  const bool isForBeginners = gacha.id == beginnersGacha;
  // A period with an open start or end is hidden, because DateTime::Min stands for "no limit" and
  // would show up as a meaningless date. The beginners' draw is shown regardless, since its end
  // depends on the player and not on the table.
  kaisai_date->object.SetActive(isForBeginners || (start != DateTime::Min && end != DateTime::Min));
  // The beginners' draw ends at 03:59, beginnersGachaDays after the player's first day. If that
  // constant were 7, a start on 4/1 would give "4/8 03:59".
  kaisai_date->SetText(isForBeginners ? fmt::format("開催期間 :  ～ {} 03:59",
                                                    player.play_start_day.AddDays(beginnersGachaDays).ToText("M/d"))
                                      : fmt::format("開催期間 : {} ～ {}", start.ToText(form), end.ToText(form)));
}

// Shows how many the player holds of the bonus item that comes with this draw.
void GachaSelectController::SetPremiumStoneObj() {
  const auto& buttons = Store().gacha_button_table->GetList(selected_gachaid);
  // The first button stands for the whole draw. A draw without buttons looks up group 0 instead of
  // reading from an empty list.
  const RewardGroupId group{buttons.empty() ? 0 : buttons.front().reward_group_id};
  const std::vector<RewardInfo>& bonus = Store().reward_group_table->GetInfo(group).info;
  // Looks at the first reward of the group alone; if that is something other than an item, the
  // whole area is hidden.
  const bool isItem = !bonus.empty() && bonus.front().type == RewardType::item;
  premium_stone_parent->SetActive(isItem);
  if (!isItem) return;
  const ItemID item{bonus.front().id};
  premium_stone_count->SetText(Util::Get3DigitSring(Held(item)));
  ShowSprite(*premium_stone_icon, Store().GetItemSpriteFileName(item));
}

void GachaSelectController::FadeInAnimation() {
  constexpr double seconds = 0.2, lag = 0.005;
  // Stops a fade that is still running when the player changes draws quickly. Otherwise two
  // sequences would move the same objects at once.
  fadeIn.Kill();
  for (const auto& part : {eventLogoObj, gachaTextObj, item_cost_view_canvas}) part->SetAlpha(0);
  kaisai_date->SetAlpha(0);
  eventLogoObj->object.SetAnchoredPosition({0, -15});
  gachaTextObj->object.SetAnchoredPosition({0, 20});
  // The logo leads, and the other parts follow 0.005 s later, so the sequence takes 0.205 s in
  // all. The start values above must be set first, because the tweens run from wherever the parts
  // are.
  fadeIn = Sequence(*this)
               .Append(MoveAnchoredYTo(eventLogoObj->object, 0, seconds))
               .Join(FadeTo(*eventLogoObj, 1, seconds))
               .Insert(lag, MoveAnchoredYTo(gachaTextObj->object, 0, seconds))
               .Insert(lag, FadeTo(*gachaTextObj, 1, seconds))
               .Insert(lag, FadeTo(*kaisai_date, 1, seconds))
               .Insert(lag, FadeTo(*item_cost_view_canvas, 1, seconds));
}

// ---- side buttons

void GachaSelectController::OpenGachaInfo() { GachaWebView::OpenDetails(selected_gachaid, *subWindowParent); }

void GachaSelectController::OpenStepGachaInfo() {
  Instantiate<GachaWebView>(subWindowParent.Get())
      .OpenWebView(fmt::format("gacha/gacha_step_{}", int(selected_gachaid)));
}

// Leaves the destination in homeScreenDisplayInfo and notes the way back before it changes the
// screen, so that both are in place when the menu opens.
void GachaSelectController::OpenExchangeShop() {
  HomeScreenDisplayInfo& remembered = *Store().homeScreenDisplayInfo;
  remembered.SetMenuScreen(Home::MenuScreenStatus::item_shop);
  // In the table, 0 means that the draw has no shop of its own, and it is translated to
  // noItemShop.
  const int shop = Store().gacha_table->GetInfo(selected_gachaid).item_shop_banner;
  remembered.SetItemShop(shop == 0 ? HomeScreenDisplayInfo::noItemShop : shop, false, true);
  // Captures a copy of the id and not `this`, because the callback is meant for later, when this
  // lobby may be gone.
  Home::GoTo::NoteWayBackFromShop([draw = selected_gachaid] { Home::GoTo::Draw(draw); });
  HomeSceneController::Instance()->ChangeScreen("Menu");
}

void GachaSelectController::OpenGachaList() {
  // Moves the carousel as well as opening the draw, so that the banner row and the screen show the
  // same one.
  const auto jump = [this](GachaId id) {
    carousel->JumpTo(id);
    OpenGacha(id);
  };
  Instantiate<GachaListWindowController>(subWindowParent.Get()).Init(actual_gacha_ids, {*this, jump}, selected_gachaid);
}

void GachaSelectController::OpenPUSelectWindow() {
  // Null if the draw has no pick-up cards to choose. After a choice, the callback opens the same
  // draw again, which brings its buttons and texts up to date.
  const GachaInfo::SelectPUInfo* offer = Store().gacha_info->GetSelectPUInfo(selected_gachaid);
  if (!offer) return;
  Instantiate<PickUpCardSelectWindowController>(subWindowParent.Get())
      .Init(selected_gachaid, offer->selectable_card_ids, offer->select_count,
            {*this, [this] { OpenGacha(selected_gachaid); }});
}

void GachaSelectController::OpenPUCardWindow() {
  if (const GachaInfo::SelectPUInfo* offer = Store().gacha_info->GetSelectPUInfo(selected_gachaid))
    Instantiate<PickUpCardWindow>(subWindowParent.Get()).ShowChosen(offer->selected_card_ids);
}

void GachaSelectController::BackScreen() { HomeSceneController::Instance()->ChangeScreen("Home"); }

void GachaSelectController::Describe(Description& d) {
  using T = GachaSelectController;
  // Leaves out actual_gacha_ids, selected_gachaid and fadeIn, which the methods above fill while
  // the lobby runs.
  d.Members<&T::this_win, &T::drawParts, &T::emptyNotice, &T::subWindowParent, &T::gachaBannerAnimation, &T::carousel,
            &T::gachaButtons, &T::sentaku_particle, &T::gachaInfoButton, &T::rePrintIconGacha, &T::eventLogoObj,
            &T::gachaTextObj, &T::item_cost_view_canvas, &T::eventLogo_img, &T::logoGachaText, &T::pickupCharaText,
            &T::gachaText, &T::kaisai_date, &T::premium_stone_parent, &T::premium_stone_icon,
            &T::premium_stone_count>();
  d.Members<&T::OpenGachaInfo, &T::OpenStepGachaInfo, &T::OpenExchangeShop, &T::OpenGachaList, &T::OpenPUSelectWindow,
            &T::OpenPUCardWindow, &T::BackScreen>();
}
