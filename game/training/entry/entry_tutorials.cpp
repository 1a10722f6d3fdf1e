// The guide's scripts in the training tab: the forced tutorial's first run, and the two individual tutorials.
#include "cards/training/model/party_ikusei_data_manager.h"
#include "data/cards/character_card_table.h"
#include "data/data_manager.h"
#include "data/home/home_screen_display_info.h"
#include "data/player/tutorial_util.h"
#include "engine/templates/templates.h"
#include "figures/mini/z8_mini_kyara.h"
#include "framework/controls/z8_button.h"
#include "resources/resource_manager.h"
#include "shell/home_scene_controller.h"
#include "training/entry/ikusei_screen_controller.h"
#include "training/entry/scenario_card_select_window.h"
#include "training/entry/spots/resin_select_window_ex.h"
#include "training/entry/spots/spot_views.h"
#include "training/partner/partner_card24.h"
#include "tutorial/guides.h"
#include "tutorial/kobetsu_tutorial_notice.h"
#include "tutorial/mini_tutorial_controller.h"
#include "tutorial/pointing.h"
#include "util/names.h"
#include "util/platform/screen.h"

using namespace Manager;
using namespace TutorialUtil;
using party::IkuData;
using Steps = std::vector<MiniTutorialStep>;

namespace {

// CommentOnChoice compares the chosen card's character with this number. If they match, the player
// has picked the guide himself and the line written in the script stays.
constexpr CharaId guidesCharacter{3};
// Both positions have y = -438, so the guide only slides sideways: 308 units to the left when he
// makes room for the list or the map, and back again when he speaks.
constexpr Vec2 tutorialScreenInPos{-222, -438}, tutorialScreenOutPos{-530, -438};

// Arrow positions in the scripts are worked out relative to this object, and the notice is created
// as its child.
Object& Stage() { return *HomeSceneController::Instance()->ScreenRect; }

void Begin(const Steps& steps) { Store().InitTutorialController(homeGuide, steps, &Stage()); }

// Appends steps to the running guide, which waits at its last step for the next window.
void Continue(const Steps& steps) {
  // Falling back to Begin lets the same script run whether or not a guide is on screen. The new
  // steps must be added before the skip, because the guide stands at its last step and would
  // otherwise have nothing to go on to.
  const auto& overlay = MiniTutorialController::Instance();
  if (!overlay) return Begin(steps);
  overlay->AddInfo(steps);
  overlay->SkipToNextPass();
}

// Runs as a step's pass_start_callback, so CurrentStep() is the step about to speak. Its written
// line thanks the player for choosing the guide. For another character it's replaced by a line
// with that character's name. The card is read from the preview, dummyScenarioCardRowId, because
// OK hasn't been tapped yet at this point.
void CommentOnChoice() {
  const CardId card = party::OwnedCard(IkuData().party.dummyScenarioCardRowId).card_id;
  if (Store().character_card_table->GetInfo(card).chara_id == guidesCharacter) return;
  MiniTutorialController::Instance()->CurrentStep().serifu =
      IkuData().GetTutorialScenarioCharacterName() + "を育成するのか。了解！";
}

// Points at the card from above. Call it when the guide has stopped walking: before that, the window may still be
// opening.
void PointAt(const Object& card) {
  // Overwrites the arrow of whichever step is current, so it has to run during the step that shows
  // the arrow. The card's place isn't known when the script is written, which is why that step has
  // no arrow_pos of its own.
  MiniTutorialController::Instance()->CurrentStep().arrow_pos = MiddleOf(card, Stage(), 1) + Vec2{0, 50};
}

}  // namespace

// Called at the end of OpenScenarioCardView. Both scripts dereference scenarioCardSelectWindow
// while they build their steps, so the window must already exist.
void IkuseiScreenController::CheckScenarioCardSelectTutorial() {
  if (Home::IsForcedEntry()) OpenScenarioCardTutorial();
  if (NeedKobetsuTutorial(KobetsuType::IkuseiSpot)) {
    MiniTutorialController::SkipIfRunning();
    OpenScenarioCardKobetsuTutorial();
  }
}

// OpenResinView hands this to the spot window as a callback. Both scripts dereference banner 0, so
// without that banner neither is started.
void IkuseiScreenController::CheckResinSelectTutorial() {
  if (!resinSelectWindow->GetResinBannerIndex(0)) return;
  if (Home::IsForcedEntry()) OpenResinTutorial();
  // Both kinds must still be due here, whereas the card window asks only for IkuseiSpot.
  if (NeedKobetsuTutorial(KobetsuType::Ikusei) && NeedKobetsuTutorial(KobetsuType::IkuseiSpot))
    OpenResinKobetsuTutorial();
}

// OpenPartnerWindow calls this between creating the party window and opening it, since the script
// asks partnerCard24 for its start button. In a forced entry, TutorialAutoHensei comes before the
// script, whose third line tells the player that the guide has already picked the other members.
void IkuseiScreenController::CheckPartySelectTutorial() {
  if (!Home::IsForcedEntry()) return HideKobetsuTutorialNotice();
  IkuData().party.TutorialAutoHensei();
  OpenPartnerCardTutorial();
}

// ---- the forced tutorial

void IkuseiScreenController::OpenScenarioCardTutorial() {
  // The spot is stored before the spot window is created. It's the courtyard if that is open,
  // otherwise the observatory.
  const bool hasCourtyard = Home::IsOpen(Home::SpotOf(Util::MagicalHouseResinId));
  Store().homeScreenDisplayInfo->SetScreenIkuseiScreen(
      KuniType::none, hasCourtyard ? Util::MagicalHouseResinId : Util::ObservatoryResinId);
  ScenarioCardSelectWindow& window = *scenarioCardSelectWindow;
  // Makes a step callback that starts the walk of form 0 or form 1. The walk itself moves the
  // guide on when it ends, so each of these two steps lasts as long as its walk and the wait for a
  // tap.
  const auto walkIn = [this](size_t form) -> Callback<> {
    return {*this, [this, form] { StartTask(TutorialMiniCharacterFrameIn(form)); }};
  };
  // While this is set, ClickCard also accepts a tap on the card that is already previewed, so the
  // player can keep the preselected card and still go on. A later step clears it. Otherwise each
  // further choice would reload the forms and skip another step.
  window.onChoice = {*this, [this] { LoadFormsAndGoOn(); }};
  // The arrow step restricts taps to the card list, and choosing a card there leads through
  // onChoice to the thanks, the two walks and finally the OK button. The last step has no text:
  // it's the one that OpenResinTutorial later appends to.
  Continue({
      {.show_curtain = false, .mini_pos = tutorialScreenInPos, .return_all_images = true, .end_auto_next_pass = true},
      {.serifu = "ここが育成パーティを編成する画面だ。\nシナリオカードには\nあんたが育成したい魔法使いをひとり置く。",
       .show_curtain = false},
      {.serifu = "それじゃあ、召喚した魔法使いの中から\nひとり選んでシナリオカードに置いてくれ。",
       .show_curtain = false},
      {.mini_pos = tutorialScreenOutPos,
       .arrow_pos_ref = PosRef::down,
       .highlight_images = {window.GetScrollArea()},
       .restrict_tap_highlight = true,
       .mini_chara_move_callback = {window, [&window] { PointAt(window.GetPreviewedCard()); }}},
      {.end_auto_next_pass = true},
      {.serifu = "俺を選んでくれるのか、\nありがとう！",
       .animation = MiniKyaraAnimation::win,
       .mini_pos = tutorialScreenInPos,
       .serifu_pos_ref = PosRef::down,
       .return_all_images = true,
       .pass_start_callback = &CommentOnChoice},
      {.serifu = "賢者様の育成……導きによって、\n魔法使いたちは姿を変えると\n言われている。",
       .serifu_pos_ref = PosRef::down,
       .highlight_images = {window.GetCharacterMoveScreen().object},
       .restrict_tap_highlight = true,
       .pass_start_callback = walkIn(0)},
      {.serifu = "一体、どんな姿の魔法使いに\n成長するんだろうな。",
       .serifu_pos_ref = PosRef::down,
       .restrict_tap_highlight = true,
       .pass_start_callback = walkIn(1)},
      {.return_all_images = true, .end_auto_next_pass = true},
      {.arrow_pos = {0, Util::IsIphoneX() ? -384.f : -310.f},
       .arrow_pos_ref = PosRef::down,
       .highlight_images = {window.GetScrollArea(), window.GetOkButton().object},
       .restrict_tap_highlight = true,
       // Choosing another card only changes the party.
       .pass_start_callback = {window, [&window] { window.onChoice = {}; }}},
      {.return_all_images = true, .restrict_tap_highlight = true},
  });
}

// Runs for each accepted tap while onChoice is set. The guide is moved on from the load's
// completion and not directly, so the forms are loaded before TutorialMiniCharacterFrameIn
// instantiates them. The completion goes through formsRequest.Renew(), as a second card may be
// tapped while the first load is still under way.
void IkuseiScreenController::LoadFormsAndGoOn() {
  std::vector<std::string> forms;
  for (const MissionCharaId id : IkuData().GetTutorialScenarioMissionCharacters())
    forms.push_back(fmt::format("{}{}", Util::mission_chara_template, int(id)));
  ResourceManager::Instance()->LoadObjectbyList(forms, {formsRequest.Renew(), &MiniTutorialController::SkipIfRunning});
}

// One of the two forms of the chosen character walks to the middle, waits for a tap, and runs off.
Task<> IkuseiScreenController::TutorialMiniCharacterFrameIn(size_t form) {
  // The walk in covers 560 units to x = 0 at 300 units per second, which takes about 1.87 seconds.
  constexpr Vec3 start{-560, 26, 0};
  constexpr float end = 600;
  co_await NextFrame();
  const float size = Util::IsIphoneX() ? 23 : 22;
  const auto forms = IkuData().GetTutorialScenarioMissionCharacters();
  Object& parent = MiniTutorialController::Instance()->GetHighLightParentTransform();
  // A character with fewer forms than the script has walks gives a null walker. The task then
  // skips the movement but still waits a second and for a tap, and still calls SkipIfRunning at
  // the end, so the script can't get stuck on that step.
  const Ref<Z8MiniKyara> walker = form < forms.size() ? ResourceManager::Instance()->InstantiateMiniKyaraDirect(
                                                            forms[form], &parent, {size, size, size}, start, false)
                                                      : nullptr;
  if (walker) {
    walker->SetOrderInLayer(151, "UI");
    walker->PlayAnimation(MiniKyaraAnimation::run);
    co_await Seconds(0.15);
    co_await MoveXTo(walker->object, 0, -start.x / 300).SetEase(Ease::Linear);
    walker->StopAnimation(MiniKyaraAnimation::run);
  }
  co_await Seconds(1);
  // Shows a curtain over the window and resumes once it has been hidden again.
  co_await scenarioCardSelectWindow->UntilCharacterMoveScreenIsTapped();
  co_await NextFrame();
  if (walker) {
    walker->PlayAnimation(MiniKyaraAnimation::run);
    co_await MoveXTo(walker->object, end, (end - start.x) / 640).SetEase(Ease::Linear);
    Destroy(walker->object);
  }
  MiniTutorialController::SkipIfRunning();
}

// Banner 0 must exist, which CheckResinSelectTutorial has tested. The last step highlights the
// banner's grandparent and not the banner alone, and its click callback resets the icon layer.
void IkuseiScreenController::OpenResinTutorial() {
  Object& banner = resinSelectWindow->GetResinBannerIndex(0)->object;
  // Turns the banner's world position into the stage's own units, in which arrow_pos is given.
  // With a stage scale of 0.01, a banner 3 world units from the stage's origin ends up at 300.
  // Only the x scale is used, so the stage must be scaled equally in x and y.
  const Vec2 bannerPos = (banner.WorldPosition() - Stage().WorldPosition()).Flat() * (1 / Stage().WorldScale().x);
  resinSelectWindow->SetForceTutorialBannerScroll(Util::MagicalHouseResinId);  // the banner must stay under the arrow
  Continue({
      {.serifu = "さて、次に\n魔法使いを育成するための\nスポットを選んでみて欲しい。",
       .show_curtain = false,
       .mini_pos = tutorialScreenInPos,
       .serifu_pos_ref = PosRef::down,
       .return_all_images = true},
      {.serifu = "この世界には東西南北中央の\n5つの国があって、国によって所属する\n魔法使いの気質も違うんだ。",
       .show_curtain = false,
       .serifu_pos_ref = PosRef::down},
      {.serifu = "今回は魔法舎中庭で育成してみるか！", .show_curtain = false, .serifu_pos_ref = PosRef::down},
      {.mini_pos = tutorialScreenOutPos,
       .arrow_pos = bannerPos + Vec2{100, 100},
       .arrow_pos_ref = PosRef::down,
       .highlight_images = {banner.Parent()->Parent()},
       .return_all_images = true,
       .restrict_tap_highlight = true,
       .click_callback = {*resinSelectWindow, [this] { resinSelectWindow->ResetForceTutorialIconLayer(); }}},
  });
}

// The step list is built at once and asks partnerCard24 for the start button's objects, so the
// party window must already have been created.
void IkuseiScreenController::OpenPartnerCardTutorial() {
  Continue({
      {.serifu =
           "他にも最大で四人の魔法使いを\n一緒に連れていくことができる。\nこいつらは育成の手伝いをしてくれるんだ。",
       .mini_pos = tutorialScreenInPos,
       .return_all_images = true},
      {.serifu = "ひとりずつ魔法使いを選ぶこともできるが、\n『まとめて編成』を押すと手っ取り早いぜ。"},
      {.serifu = "とりあえず、他の面子は俺が選んでおいた。\nパーティ編成の説明は以上だ。"},
      {.serifu = "これで準備は整った。\nさあ、賢者様。『育成スタート』\nを押して出発しよう！",
       .animation = MiniKyaraAnimation::win,
       .arrow_pos = {209, Util::IsIphoneX() ? -332.f : -297.f},
       .arrow_pos_ref = PosRef::down,
       .serifu_pos_ref = PosRef::up,
       .highlight_images = partnerCard24->Data().TutorialObjectsOf(TutorialPhase::GetTransformsTrainingStartButton),
       .restrict_tap_highlight = true},
  });
}

// ---- the individual tutorials

void IkuseiScreenController::OpenScenarioCardKobetsuTutorial() {
  ScenarioCardSelectWindow& window = *scenarioCardSelectWindow;
  // Raised before the script starts and lowered by the OK listener below.
  DoingKobetsuTutorialIkuseiTutorialOnSelectCard = true;
  // The listener captures nothing and looks up the guide when OK is tapped, because the guide may
  // have gone by then.
  window.GetOkButton().OnClick.Add([] {
    if (const auto& overlay = MiniTutorialController::Instance()) overlay->ReleaseAllHighlight();
    DoingKobetsuTutorialIkuseiTutorialOnSelectCard = false;
  });
  // The second step moves the guide to x = 600 and leaves the instruction to the notice. The
  // notice stays until OpenScenarioCardView's reply handler or CheckPartySelectTutorial hides it.
  Continue({
      {.serifu = "最初は誰を育成するか悩むよな。\nそんな時は、心の向くまま、\n気になる魔法使いを選んでみたらどうだ。"},
      {.mini_pos = {600, -393},
       .highlight_images = {window.GetScrollArea(), window.GetOkButton().object},
       .restrict_tap_highlight = true,
       .pass_start_callback = {*this, [this] { ShowKobetsuTutorialNotice("シナリオカードを選択しよう！"); }}},
  });
}

void IkuseiScreenController::OpenResinKobetsuTutorial() {
  ResinBaseBanner& banner = *resinSelectWindow->GetResinBannerIndex(0);
  // The banner can be tapped when no guide is left, so the listener looks for one at that moment.
  // InstantClose drops the whole script at once, including steps that haven't been shown.
  banner.ClickAddListener([] {
    if (const auto& overlay = MiniTutorialController::Instance()) overlay->InstantClose();
  });
  // Begin and not Continue: this script sets up the guide anew and doesn't append to steps that
  // are already there.
  Begin({
      {.serifu = "どこで育成するか悩んだら、\nまずは魔法舎中庭に行ってみよう。", .mini_pos = {-200, -393}},
      {.serifu = "ここに設定されている目標は、\n育成のコツやカードスキルを\n理解するのに役立つらしいんだ。"},
      {.serifu = "しかも、目標を達成すると報酬ももらえる。\n慣れないうちはここで\n育成してみるのがおすすめだぜ。",
       .copy_highlight_images = {banner.object}},
      {.serifu = "説明は以上だ。\nまあ、ここまで俺たちの話を真剣に聞いて\nくれたあんたなら、きっとすぐに慣れるさ。",
       .copy_highlight_images = {banner.object}},
      {.serifu = "それじゃあ、まずはここから始めてみよう！",
       .arrow_pos = {83, -280},
       .arrow_pos_ref = PosRef::up,
       .copy_highlight_images = {banner.object},
       .restrict_tap_highlight = true},
  });
}

// The guide says nothing here: an empty step clears the highlights, then taps are restricted to
// the start button. Call it only while the party window exists, since partnerCard24 is
// dereferenced at once.
void IkuseiScreenController::OpenPartnerKobetsuTutorial() {
  Continue({
      {.return_all_images = true, .end_auto_next_pass = true},
      {.highlight_images = partnerCard24->Data().TutorialObjectsOf(TutorialPhase::GetTransformsTrainingStartButton),
       .restrict_tap_highlight = true},
  });
}

void IkuseiScreenController::ShowKobetsuTutorialNotice(std::string message) {
  // One notice is created on first use and then reused with a new message. It hangs below the
  // stage and not below win_parent, whose children Close() destroys.
  if (!kobetsuTutorialNotice) kobetsuTutorialNotice = Instantiate<KobetsuTutorialNotice>(&Stage());
  kobetsuTutorialNotice->Init(std::move(message));
  kobetsuTutorialNotice->Show();
}

// Called whether or not a notice was ever shown, hence the test.
void IkuseiScreenController::HideKobetsuTutorialNotice() {
  if (kobetsuTutorialNotice) kobetsuTutorialNotice->Hide();
}
