/*
 * Lets other screens open the card lists and editors and get the result back. The Init methods of
 * PartnerKyaraViewWindow prepare a new model, open a screen inside this window and give it
 * Reports, which passes selected_id to the caller and then destroys the window. A choice must
 * therefore be in selected_id before the screen closes. The wardrobe is the exception: it opens on
 * the parent and reports directly. PartnerKyaraMultiEditWin edits several parties in the model and
 * hands back an updated copy.
 */
#include "former/cards/partner_kyara_view_window.h"

#include "cards/training/growth/card_tutorial_controller.h"
#include "cards/training/growth/select_grow_item_window.h"
#include "cards/training/list/card_browser.h"
#include "cards/training/list/ikusei_card_list_view.h"
#include "cards/training/model/party_ikusei_data_manager.h"
#include "cards/training/model/party_screen_manager.h"
#include "cards/training/party/edit_windows.h"
#include "cards/training/sale/partner_wakare_window.h"
#include "data/data_manager.h"
#include "data/player/tutorial_util.h"
#include "framework/controls/z8_button.h"
#include "shell/home_main_game_screen.h"
#include "shell/home_scene_controller.h"
#include "tutorial/mini_tutorial_controller.h"
#include "tutorial/pointing.h"
#include "util/features.h"

namespace party {

using namespace Manager;

static const KnownComponent<PartnerKyaraViewWindow> knownView;
static const KnownComponent<PartnerKyaraMultiEditWin> knownEdit;

constexpr double closingSeconds = 0.2;  // the screen below fades out first

static PartyIkuseiDataManager& FreshModel() { return PartyScreenManager::InitPartyIkuseiScreenData(); }

template <class Screen>
static Screen& OpenScreen(Object& parent, Callback<> onClose) {
  auto& screen = Instantiate<Screen>(&parent);
  screen.Init(std::move(onClose));
  screen.Open();
  return screen;
}

// ---- PartnerKyaraViewWindow

Callback<> PartnerKyaraViewWindow::Reports(Callback<int> callback) {
  // Reads selected_id when it runs, not when it is made, so it reports the latest choice. The
  // caller is told first, while the window still exists.
  return {*this, [this, callback] {
            callback(selected_id);
            Destroy(object, closingSeconds);
          }};
}

void PartnerKyaraViewWindow::CloseWithoutCallback() { Destroy(object); }

void PartnerKyaraViewWindow::OpenChoice(const std::string& title, Callback<int> callback, std::function<void(int)> tap,
                                        Callback<> opened) {
  list = Instantiate(TemplateNamed("CardChoice"), &object).Get<IkuseiCardListView>();
  list->object.Find("Area/Title/Label")->Get<Text>()->SetText(title);
  const auto showDetails = [this](IkuseiCardInfo card) {
    ShowShosai(card.rowId, {*list, [this] { list->RedrawContentLoop(false); }});
  };
  // The tap handler only decides on a card. The caller hears of it through Reports, when the list
  // closes.
  list->Init([tap](IkuseiCardInfo card) { tap(card.rowId); }, showDetails, Reports(std::move(callback)), true);
  list->Open(std::move(opened));
}

void PartnerKyaraViewWindow::InitParty(Callback<int> callback, std::span<const int> actual_party_row_ids,
                                       int selected_card_id, bool show_check_win) {
  FreshModel().InitPartyEditView();
  PartyDraft& draft = IkuData().party;
  draft.ClearParty();
  // The first row id is the scenario card and the rest are partners: {40, 12, 15} gives scenario
  // card 40 with partners 12 and 15. The span must not be empty, as front and subspan(1) need an
  // element.
  draft.scenarioCardRowId = actual_party_row_ids.front();
  draft.SetPartyPartnerCard(draft.openIkuseiPartyNo, actual_party_row_ids.subspan(1));
  // Finds the slot that is being changed. If several match, such as empty slots when no card is
  // selected, the last one wins. If none does, editPartnerNo keeps its value.
  for (const PartnerNo slot : allSlots)
    if (draft.RowIdAt(slot) == selected_card_id) IkuData().editPartnerNo = slot;
  // Set in advance, so that leaving the list without a choice reports the card that was there
  // before.
  selected_id = selected_card_id;
  OpenChoice("育成カード選択", std::move(callback), [=, this](int rowId) { SelectCard(rowId, show_check_win); });
}

void PartnerKyaraViewWindow::SelectCard(int rowId, bool show_check_win) {
  // Taking a card out, filling an empty slot or a caller that wants no check needs no comparison
  // of two cards, so the choice is final at once.
  if (rowId == noCard || selected_id == noCard || !show_check_win) return CompleteSelection(rowId);
  if (rowId == selected_id) return;
  // If the tapped card is the scenario card and the one it would replace needs the ban check, only
  // a notice with the latter's name opens. The list stays open and the choice unchanged.
  if (IkuData().IsScenarioCard(rowId) && NeedCheckWindowBanCard(selected_id))
    return IkuseiCardListView::OpenScenarioBanCardWin(MasterOf(selected_id).name);
  // The choice waits for this window's answer; until then selected_id is still the old card, which
  // the window needs for its comparison.
  Instantiate<PartnerKyaraChangeCheckWin>(&WindowLayer(object))
      .Init({*this, [this](int chosen) { CompleteSelection(chosen); }}, selected_id, rowId);
}

void PartnerKyaraViewWindow::CompleteSelection(int rowId) {
  // Must come before Close, since closing leads to Reports, which reads it.
  selected_id = rowId;
  list->Close({}, true);
}

void PartnerKyaraViewWindow::InitIchiran(Callback<int> callback, bool home_select) {
  FreshModel().InitPartyIchiran();
  if (!home_select) {
    OpenScreen<PartnerIchiranWindow>(object, Reports(std::move(callback)));
    return;
  }
  // The choice is stored as the home card right here, so the caller gets noCard instead of a row
  // id to act on.
  const auto choose = [this](int rowId) {
    Store().my_card->SetHomeRowId(rowId);
    CompleteSelection(noCard);
  };
  OpenChoice("ホームキャラ選択", std::move(callback), choose,
             {*this, [] { HomeSceneController::Instance()->home_screen->SetHomeUiActive(false); }});
}

void PartnerKyaraViewWindow::InitWakareWin(Callback<int> callback) {
  FreshModel().InitPartyWakare();
  OpenScreen<PartnerWakareWindow>(object, Reports(std::move(callback)));
}

void PartnerKyaraViewWindow::InitKyokaSelect(Callback<int> callback) {
  FreshModel().InitPartyGrowView();
  OpenScreen<SelectGrowTargetCardWindow>(object, Reports(std::move(callback)));
}

void PartnerKyaraViewWindow::InitKyoykaWin(int selected_kyara_row_id, Callback<int> callback) {
  // The model is renewed first, then given its target, and only then prepared for the choice of
  // items. selected_id gets the same card, so that is what the caller is told at the end.
  FreshModel().growth.growTargetCardRowId = selected_id = selected_kyara_row_id;
  IkuData().InitPartyGrowItemSelectView();
  auto& screen = Instantiate<SelectGrowItemWindow>(&object);
  screen.Init(Reports(std::move(callback)));
  // The growth tutorial is handed to Open as a callback instead of being started here, as it
  // belongs to the opened screen.
  screen.Open({screen, [&screen] {
                 if (TutorialUtil::NeedKobetsuTutorial(TutorialUtil::KobetsuType::CardSeichou))
                   screen.OpenGrowTutorial();
               }});
}

void PartnerKyaraViewWindow::InitKisekaeWin(CharaId charaId, Callback<> onTapBackDefault, Callback<> onTapCardPreClose,
                                            Callback<CharaId, CardId, int> callback) {
  // There are three outcomes. No card and costume 0 means back to the default, and only
  // onTapBackDefault runs. A card runs onTapCardPreClose and then the callback. A costume without
  // a card runs the callback alone.
  const auto report = [=](CardId card, int costume) {
    if (card == CardId::none && costume == 0) return onTapBackDefault();
    if (card != CardId::none) onTapCardPreClose();
    callback(charaId, card, costume);
  };
  // The wardrobe goes on the parent and its report is Unowned, because this window is destroyed on
  // the next line. For the same reason the lambda copies its callbacks.
  Features::OpenWardrobe(*object.Parent(), charaId, Unowned{report});
  CloseWithoutCallback();
}

// ---- PartnerKyaraMultiEditWin

void PartnerKyaraMultiEditWin::Init(Callback<const Parties&, int, int> callback, Parties party_info,
                                    int scenario_card_row_id, int selected_party) {
  FreshModel().InitPartyEditView();
  PartyDraft& draft = IkuData().party;
  // Party numbers count from 1 and the array from 0, so party 1 goes to index 0. A number outside
  // the array makes at() throw.
  for (const MyCardParties::Info& one : party_info)
    draft.partyRowIdListDic.at(size_t(one.party_num - 1)) = one.cards_row_ids;
  draft.scenarioCardRowId = scenario_card_row_id;
  draft.SetIkuseiOpenNo(selected_party);
  // Works on its own copy of party_info, hence mutable. Only the card row ids are replaced, so the
  // caller gets its parties back in the same order and with the same numbers.
  const auto handBack = [this, callback, party_info]() mutable {
    const PartyDraft& edited = IkuData().party;
    for (MyCardParties::Info& one : party_info) one.cards_row_ids = edited.partyRowIdListDic[size_t(one.party_num - 1)];
    callback(party_info, edited.scenarioCardRowId, int(edited.openIkuseiPartyNo));
    Destroy(object, closingSeconds);
  };
  editor = OpenScreen<IkuseiCardEditMultiWindow>(object, {*this, handBack});
}

// Needs Init to have run, since it looks up parts inside the editor. Without a tutorial overlay it
// does nothing.
void PartnerKyaraMultiEditWin::AddTutorialInfoPass() {
  constexpr Vec2 guide{-194, -393}, offScreen{-500, -393};
  const Ref<MiniTutorialController> overlay = MiniTutorialController::Instance();
  if (!overlay) return;
  Object& area = *editor->object.Find("Area");
  Object &slots = *area.Find("Party"), &list = *area.Find("Panel"), &back = *area.Find("Back");
  // Measures when the step begins, since the window may still be opening now.
  const auto pointBelow = [this, overlay](const Object& part, float distance = 100) -> Callback<> {
    // Puts the arrow `distance` units below the middle of the part. The part is held by reference,
    // so it has to exist until its step begins.
    return {*this,
            [=, &part] { overlay->CurrentStep().arrow_pos = MiddleOf(part, overlay->object) - Vec2{0, distance}; }};
  };
  // Clears the slot being edited and redraws the party, then lets the placing of a card move the
  // tutorial on. This step has no text of its own and ends with the player's action.
  const auto awaitCard = [this] {
    IkuData().editPartnerNo = PartnerNo::None;
    editor->RedrawParty(false);
    editor->onCardPlaced = &CardTutorialController::Next;
  };
  // Fills the other places when its step begins and makes the back button lead to the next step.
  const auto fillPartners = [this, overlay, &back] {
    IkuData().party.TutorialAutoHensei();
    editor->RedrawParty(true);
    back.Get<Z8Button>()->OnClick.Add(*overlay, &CardTutorialController::Next);
  };
  // The order matters: the player's card is placed in the fourth step, and the automatic filling
  // follows in the fifth, whose text says that the others were already chosen.
  overlay->AddInfo(
      {{.serifu = "ここが育成パーティを編成する画面だ。\nシナリオカードにはあんたが\n育成したい魔法使いをひとり置く。",
        .mini_pos = guide,
        .highlight_images = {slots},
        .return_all_images = true,
        .mini_chara_move_callback = pointBelow(*slots.Find("Scenario"))},
       {.serifu =
            "他にも最大で四人の魔法使いを\n一緒に連れて行くことができる。\nこいつらは育成の手伝いをしてくれるんだ。",
        .mini_chara_move_callback = pointBelow(*slots.Find("Partner2"))},
       {.serifu = "それじゃあ、召喚した魔法使いの中から\nひとり選んでシナリオカードに置いてくれ。 ",
        .arrow_pos_ref = PosRef::down,
        .highlight_images = {list},
        .return_all_images = true,
        .mini_chara_move_callback = pointBelow(slots, 110)},
       {.mini_pos = offScreen, .restrict_tap_highlight = true, .pass_start_callback = {*this, awaitCard}},
       {.serifu = "とりあえず、他の面子は俺が選んでおいた。\nパーティ編成の説明は以上だ。\n"
                  "それじゃあ、戻るボタンを押してくれ。",
        .mini_pos = guide,
        .highlight_images = {back},
        .return_all_images = true,
        .restrict_tap_highlight = true,
        .mini_chara_move_callback = pointBelow(back),
        .pass_start_callback = {*this, fillPartners}},
       {.serifu = "ちなみに、さっきは『まとめて編成』を\n選んでもらったが『オート編成』もできる。",
        .show_curtain = false,
        .mini_pos = {-200, -30},
        .arrow_pos = {-31, -320},
        .arrow_pos_ref = PosRef::down,
        .return_all_images = true},
       {.serifu = "パーティ編成に迷ったり、悩んだりしたとき、\n選んでみてもいいんじゃないか。", .show_curtain = false},
       {.serifu = "パーティの残り1枠にはフレンドの魔法使いを\n連れて行くこともできる。", .show_curtain = false}});
  // Comes last, since the steps must have been added before the overlay can move on to them.
  overlay->SkipToNextPass();
}

}  // namespace party
