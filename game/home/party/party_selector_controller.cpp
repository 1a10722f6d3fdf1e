/*
 * Runs the top screen of the party tab, which shows either the card side or the awakened side and
 * opens the windows behind the four buttons. Init loads the pictures, fades the screen in and then
 * follows a request left in homeScreenDisplayInfo, which may open a window at once. actual_view
 * decides what each button opens. Windows are created under intantiate_parent, the top screen
 * fades out for them, and the callback from BackToTop fades it in again. The small figure is
 * loaded only when the awakened side first needs it.
 */
#include "home/party/party_selector_controller.h"

#include "cards/awakened/editor/mini_chara_party_edit_view.h"
#include "cards/awakened/editor/mini_party_edit_win.h"
#include "cards/awakened/farewell/mini_chara_leave_view.h"
#include "cards/awakened/growth/mini_chara_growth_view.h"
#include "cards/awakened/list/mini_chara_list_view.h"
#include "cards/training/growth/card_tutorial_controller.h"
#include "cards/training/list/card_browser.h"
#include "cards/training/model/party_ikusei_data_manager.h"
#include "cards/training/model/party_screen_manager.h"
#include "cards/training/sale/partner_wakare_window.h"
#include "data/data_manager.h"
#include "data/home/home_screen_display_info.h"
#include "data/mission/mission_character_table.h"
#include "data/mission/my_mini.h"
#include "data/player/tutorial_util.h"
#include "engine/text/text.h"
#include "figures/mini/z8_mini_kyara.h"
#include "forging/formation/formation_edit_view.h"
#include "framework/controls/usable.h"
#include "framework/controls/z8_button.h"
#include "framework/controls/z8_tab_button.h"
#include "framework/objects.h"
#include "resources/audio_manager.h"
#include "resources/dialogs.h"
#include "resources/help.h"
#include "resources/resource_manager.h"
#include "training/partner/partner_card24.h"
#include "tutorial/text_tutorial_controller.h"
#include "util/conversions.h"

#include "util/platform/screen.h"

namespace party {

using namespace Manager;
using TutorialUtil::DoingCardSeichouKobetsuTutorial;
using TutorialUtil::KobetsuType;
using TutorialUtil::NeedKobetsuTutorial;

static const KnownComponent<PartySelectorController> knownPartySelectorController;

// A window's data is prepared through one of these two helpers before the window is created. If
// the model has an Init step for that window, the opener calls it in between.
static PartyIkuseiDataManager& FreshModel() { return PartyScreenManager::InitPartyIkuseiScreenData(); }
static PartyMiniCharaDataManager& FreshMiniModel() { return PartyScreenManager::InitPartyKakuseiScreenData(); }

// Fades the group. Hides it once it has faded out.
static void Fade(CanvasGroup& group, bool isShown) {
  // An earlier fade may still be running. Its end could otherwise switch the object off while the
  // group is fading in again.
  KillTweensOf(group);
  // Set at the start of the fade, so a group that is fading out takes no more taps. Swipe relies
  // on this too.
  group.SetInteractable(isShown);
  if (isShown) group.object.SetActive(true);
  FadeTo(group, isShown ? 1 : 0, 0.15).OnComplete([&group, isShown] { group.object.SetActive(isShown); });
}

// ---- opening and closing

Task<> PartySelectorController::Init() {
  // All three groups start hidden. ShowSide then fades in just the side that it opens, and the
  // formation choice stays closed until HenseiButton.
  for (CanvasGroup* group : {kakusei_group.Get(), party_group.Get(), card_group.Get()}) {
    KillTweensOf(*group);
    group->SetAlpha(0);
    group->object.SetActive(false);
  }
  const CardId card = std::max(Store().my_card->GetFavoriteCard(), CardId{1});  // a new player has no favourite card
  mini_kyara_id = Store().my_mini->GetFavoriteCard();
  const CharaId character = Store().mission_character_table->GetInfo(mini_kyara_id).chara_id;
  kyara_illust_name = fmt::format("card_illust_{}", int(card));
  const ResourceManager::Names pictures{kyara_illust_name, fmt::format("mini_chara_room_{}", int(character))};
  // GetSpriteDirect below takes the sprites without waiting, so both must be loaded by then.
  co_await ResourceManager::Instance()->LoadSpritesbyListAsync(pictures);

  card_illust_img->SetSprite(ResourceManager::Instance()->GetSpriteDirect(pictures[0]));
  card_illust_img->SetNativeSize();
  kakusei_kyara_bg->SetSprite(ResourceManager::Instance()->GetSpriteDirect(pictures[1]));
  // Has to come before FollowShowStatus, which may open a window that fades this screen out. In
  // the other order, the screen would fade back in behind that window.
  ShowUi();
  FollowShowStatus();
  Store().homeScreenDisplayInfo->ResetInfo();
  StartArrows();
  if (actual_view == View::Partner && NeedKobetsuTutorial(KobetsuType::CardSeichou) && DoingCardSeichouKobetsuTutorial)
    CardTutorialController::TutorialStart(*intantiate_parent).TutorialPartyToGrowth1(growButton->object);
}

void PartySelectorController::FollowShowStatus() {
  using enum HomeScreenDisplayInfo::PartyShowStatus;
  // No request at all counts as the card side. A status that isn't listed here belongs to the
  // awakened side.
  const auto status = Store().homeScreenDisplayInfo->party_show_status;
  const bool isCardSide = status == None || status == Party || status == CardGrow || status == PartyEdit;
  // Uses ShowSide instead of OpenView, so that the first-visit tutorial doesn't start on top of
  // the party editor.
  if (status == PartyEdit) {
    ShowSide(View::Partner);
    return OpenCardPartyEditView();
  }
  OpenView(int(isCardSide ? View::Partner : View::MissionKyara));
  // While the first-visit tutorial of this side is due, the player stays on the top screen, even
  // if a window was requested.
  if (NeedKobetsuTutorial(isCardSide ? KobetsuType::PartySelectorCard : KobetsuType::PartySelectorMini)) return;
  if (status == MiniCharaWakare) WakareButton();
  if (status == MiniCharaSeichou) KyoukaButton(Store().homeScreenDisplayInfo->party_select_row_id);
  if (status == CardGrow) KyoukaButton(noCard);
  if (status == MiniCharaPartySelect) HenseiButton();
}

void PartySelectorController::StartArrows() {
  // Each arrow swings outwards by 1/23 of its x: the left one from -322 to -336, the right one
  // from 322 to 336. The position is set first because a stopped tween may have left the arrow in
  // between. arrows_vect has two entries, so arrows must not hold more.
  for (size_t i = 0; i < arrows.size(); ++i) {
    const float x = arrows_vect[i].x;
    KillTweensOf(*arrows[i]);
    arrows[i]->SetAnchoredPosition(arrows_vect[i]);
    MoveAnchoredXTo(*arrows[i], x + x / 23, 0.35).SetLoops(-1, Loop::BackAndForth);
  }
}

void PartySelectorController::DestroyWindows() {
  DestroyChildren(*intantiate_parent);
  if (const auto& model = PartyScreenManager::Instance().miniCharaData) model->SetViewMode(MissionViewMode::none);
}

void PartySelectorController::Close() {
  DestroyWindows();
  // Stopped first, so that a load still under way can't put a new figure into mini_chara after the
  // old one is gone.
  loadingMini.Stop();
  // The emptied reference makes ShowMiniKyara load a figure again after the next Init, which may
  // have picked another favourite.
  if (mini_chara) Destroy(std::exchange(mini_chara, {})->object);
  ResourceManager::Instance()->UnloadResource(kyara_illust_name);
  Store().homeScreenDisplayInfo->ResetInfo();
  // The next Init calls ShowUi before it chooses a side. Starting from Partner avoids loading the
  // figure when it may not be needed.
  actual_view = View::Partner;
}

void PartySelectorController::ResetScreen() {
  DestroyWindows();
  ShowUi();
  HomeScreenDisplayInfo& display = *Store().homeScreenDisplayInfo;
  display.SetPartyScreen(display.party_show_status, noCard);
}

void PartySelectorController::ShowUi() {
  Fade(*this_group, true);
  ShowMiniKyara(actual_view == View::MissionKyara);
}

void PartySelectorController::UnShowUi() {
  Fade(*this_group, false);
  ShowMiniKyara(false);
}

// ---- the two sides

void PartySelectorController::ShowSide(View view) {
  actual_view = view;
  const bool showsCards = view == View::Partner;
  // The tabs follow the values of View: 0 is the card side and 1 the awakened side.
  SelectTab(tab_imgs, int(view));
  Fade(*card_group, showsCards);
  Fade(*kakusei_group, !showsCards);
  // While the card growth tutorial is due, growth is unlocked only during that tutorial.
  // Afterwards the Ikusei tutorial decides.
  const bool isGrowthLocked = NeedKobetsuTutorial(KobetsuType::CardSeichou) ? !DoingCardSeichouKobetsuTutorial
                                                                            : NeedKobetsuTutorial(KobetsuType::Ikusei);
  // On the awakened side this passes false, which also takes back a dimming from the card side.
  Dim(*growButton->TargetImage(), showsCards && isGrowthLocked);
  saleLabel->SetText(showsCards ? "売却" : "お別れ");
  ShowMiniKyara(!showsCards);
}

// view must be 0 or 1, as the cast doesn't check it. The side is shown first because its tutorial
// points at things on it.
void PartySelectorController::OpenView(int view) {
  ShowSide(View(view));
  actual_view == View::Partner ? StartCardSideTutorial() : StartAwakenedSideTutorial();
}

void PartySelectorController::Swipe() {
  // A swipe counts only while the top screen takes input and neither a window nor the formation
  // choice is open. Its direction doesn't matter, since there are just two sides.
  const bool isOnTop =
      this_group->IsInteractable() && intantiate_parent->Children().empty() && !party_group->object.IsActive();
  if (isOnTop) ClickArrow();
}

void PartySelectorController::ShowMiniKyara(bool isShown) {
  miniParent->SetActive(isShown);
  // mini_chara stays empty until the load ends, so the running task is checked as well. Switching
  // back and forth quickly would otherwise load two figures.
  if (isShown && !mini_chara && !loadingMini.IsRunning()) loadingMini = StartTask(CreateMiniKyara());
}

Task<> PartySelectorController::CreateMiniKyara() {
  mini_chara = co_await WithLoadingScreen(
      ResourceManager::Instance()->InstantiateMiniCharaAsync(mini_kyara_id, miniParent, mini_chara_size, {}, false));
}

void PartySelectorController::MiniKyaraSkillAnimation() {
  AudioManager::Instance()->PlaySe("sd_tap_se");
  // The figure may still be loading when it is tapped. Then only the sound plays.
  if (mini_chara) mini_chara->PlayAnimation(Util::GetMiniRandomMotion());
}

void PartySelectorController::HelpButton() {
  Util::OpenHelpWindow(actual_view == View::Partner ? Util::HelpType::PartyCard : Util::HelpType::PartyMini);
}

// ---- the tutorials on the first visit of each side

void PartySelectorController::StartCardSideTutorial() {
  if (!NeedKobetsuTutorial(KobetsuType::PartySelectorCard) || DoingCardSeichouKobetsuTutorial) return;
  // Moves only the first step, about switching sides: its text goes from 345 to 445 and its
  // pointer from 318 to 418. The other steps keep their places.
  const float lift = Util::IsIphoneX() ? 100 : 0;
  // The lists run in parallel, one entry for each step, so a new step needs an entry in all of
  // them.
  Store().InitTutorialController(
      {{.text = {"育成カードと覚醒キャラの\n切り替え可能", "育成の\nパーティを組む", "カード強化", "所持カード確認",
                 "所持カード売却"},
        .text_pos = {{92, 345 + lift}, {-245, -194}, {-17, -84}, {236, -191}, {247, -530}},
        .point_pos = {{-118, 318 + lift}, {-244, -252}, {-24, -126}, {193, -238}, {287, -487}},
        .point_rotation = {0, 90, 90, 90, 90},
        .highlight_images = Tutorial_Highlight_button,
        .click_callback = [] { TutorialUtil::EndKobetsuTutorial(KobetsuType::PartySelectorCard); }},
       {.show_curtain = false, .return_all_images = true, .close_end = true}},
      intantiate_parent.Get());
}

void PartySelectorController::StartAwakenedSideTutorial() {
  if (!NeedKobetsuTutorial(KobetsuType::PartySelectorMini)) return;
  // Takes the first four highlight objects. With fewer in the vector, the range would run past its
  // end.
  Store().InitTutorialController(
      {{.text = {"パーティを\n組む", "覚醒キャラ\n強化", "所持覚醒キャラ確認", "所持覚醒キャラ売却"},
        .text_pos = {{-245, -175}, {-17, -66}, {222, -191}, {222, -530}},
        .point_pos = {{-244, -238}, {-24, -126}, {193, -238}, {287, -487}},
        .point_rotation = {90, 90, 90, 90},
        .highlight_images = {Tutorial_Highlight_button.begin(), Tutorial_Highlight_button.begin() + 4},
        .click_callback = [] { TutorialUtil::EndKobetsuTutorial(KobetsuType::PartySelectorMini); }}},
      intantiate_parent.Get());
}

// ---- the four buttons

template <class Window>
void PartySelectorController::OpenScreen(auto... arguments) {
  // Window must have an Init that takes the way back and an Open that takes the arguments.
  UnShowUi();
  auto& window = Instantiate<Window>(intantiate_parent.Get());
  window.Init(BackToTop());
  window.Open(arguments...);
}

void PartySelectorController::KyoukaButton(int rowid) {
  if (actual_view == View::MissionKyara) {
    FreshMiniModel().InitGrowth();
    return OpenScreen<MiniCharaGrowthView>(rowid);
  }
  // While the Ikusei tutorial is due, a tap only opens a notice. The card growth tutorial is let
  // through, since it leads the player to this very button.
  if (NeedKobetsuTutorial(KobetsuType::Ikusei) && !DoingCardSeichouKobetsuTutorial)
    return ReleaseConditionWin::OpenCardGrowConfirmWin();
  FreshModel().InitPartyGrowView();
  OpenScreen<SelectGrowTargetCardWindow>();
}

void PartySelectorController::WakareButton() {
  if (actual_view == View::MissionKyara) {
    FreshMiniModel().InitLeave();
    // A requested row serves once. If 12 is stored, this window gets 12 and the next tap passes
    // -1.
    return OpenScreen<MiniCharaLeaveView>(std::exchange(Store().homeScreenDisplayInfo->party_select_row_id, -1));
  }
  FreshModel().InitPartyWakare();
  OpenScreen<PartnerWakareWindow>();
}

void PartySelectorController::AllViewButton() {
  if (actual_view == View::MissionKyara) {
    FreshMiniModel().InitMiniCharaList();
    return OpenScreen<MiniCharaListView>();
  }
  FreshModel().InitPartyIchiran();
  OpenScreen<PartnerIchiranWindow>();
}

void PartySelectorController::HenseiButton() {
  actual_view == View::Partner ? OpenCardPartyEditView() : Fade(*party_group, true);
}

void PartySelectorController::OpenCardPartyEditView() {
  FreshModel().InitPartyEditView();
  PartyDraft& draft = IkuData().party;
  if (draft.scenarioCardRowId != noCard) return OpenCardParty();
  draft.SetScenarioCard(PartyDraft::GetFillEmptyScenarioCardRowId(), false);
  // The screen opens once in either case: through the callback if the call returns true, or
  // directly if it returns false.
  if (!draft.CallPartyUpdateApi({*this, [this] { OpenCardParty(); }})) OpenCardParty();
}

void PartySelectorController::OpenCardParty() {
  if (const auto& tutorial = TextTutorialController::Instance();
      tutorial && NeedKobetsuTutorial(KobetsuType::PartySelectorCard))
    tutorial->SkipToNextPass();
  auto& screen = Instantiate<PartnerCard24>(intantiate_parent.Get());
  screen.Init(BackToTop());
  // Unlike OpenScreen, this lets the new screen decide when the top screen fades out.
  screen.Open({*this, [this] { UnShowUi(); }});
}

void PartySelectorController::CloseFormationSelectScreen() { Fade(*party_group, false); }
void PartySelectorController::OpenTrainingFormation() {
  // FormationEditView has InitEditor in place of Init and Open, so OpenScreen can't create it.
  FreshMiniModel();
  Instantiate<Forging::FormationEditView>(intantiate_parent.Get()).InitEditor(BackToTop());
  UnShowUi();
}
void PartySelectorController::OpenDisasterFormation() {
  FreshMiniModel().InitPartyEdit();
  OpenScreen<MiniCharaPartyEditView>();
}

void PartySelectorController::OpenMissionParty() { OpenScreen<MiniPartyEditWin>(); }

void PartySelectorController::Describe(Description& d) {
  using T = PartySelectorController;
  d.Members<&T::this_group, &T::card_group, &T::kakusei_group, &T::party_group, &T::intantiate_parent, &T::miniParent,
            &T::card_illust_img, &T::kakusei_kyara_bg, &T::growButton, &T::saleLabel, &T::tab_imgs, &T::arrows,
            &T::Tutorial_Highlight_button, &T::mini_chara_size>();
  d.Members<&T::OpenView, &T::Swipe, &T::ClickArrow, &T::MiniKyaraSkillAnimation, &T::HelpButton, &T::KyoukaButton,
            &T::WakareButton, &T::HenseiButton, &T::AllViewButton, &T::CloseFormationSelectScreen,
            &T::OpenTrainingFormation, &T::OpenDisasterFormation>();
}

}  // namespace party
