#include "cards/awakened/editor/mini_party_mission_win.h"

#include "battle/hint_talk/hint_window.h"
#include "battle/stage_names.h"
#include "cards/items/item_select_set.h"
#include "cards/training/list/ikusei_card_list_view.h"
#include "data/data_manager.h"
#include "data/mission/mission_select_info.h"
#include "data/player/tutorial_util.h"
#include "data/stories/story_to_read_info.h"
#include "engine/text/text.h"
#include "tutorial/guides.h"
#include "tutorial/mini_tutorial_controller.h"
#include "tutorial/pointing.h"

namespace party {

using namespace Manager;
using TutorialUtil::KnowsNoMissions;

static const KnownComponent<MiniPartyMissionWin> knownMiniPartyMissionWin;

static std::string StageText() {
  const bool isDisaster = Store().story_to_read->miss_info.mission_type == MissionStartType::yakusai;
  const HomeData::MissionStagePickInfo& stage =
      isDisaster ? Store().mission_select_info->GetSingleYakusai().butai_info : *Store().mission_stage_pick_info;
  return fmt::format("{}　｜　{}", NameOfPlace(std::max(stage.place, 1)), NameOfWeather(std::max(stage.weather, 1)));
}

void MiniPartyMissionWin::Open(Object& parent, Callback<> callback) {
  auto& window = Instantiate<MiniPartyMissionWin>(&parent);
  window.Init(std::move(callback));
  window.Common().tutorial = {window, [&window] { window.LetLookAtLeader(); }};
  window.Common().detailsTutorial = {window, [&window] { window.ShowWayOn(); }};
  window.stageText->SetText(StageText());
  window.itemSelectSet->SetWindowParent(parent);
  window.itemSelectSet->Init(ItemType::mission, ResinId::none, [&window](const auto& ids) { window.useItemIds = ids; });
  window.MiniPartyEditWin::Open();
  if (KnowsNoMissions()) window.OpenPreMissionTutorial();
}

// The guide asks for the choice of a leader.
void MiniPartyMissionWin::Prepare(MiniPartyDraft& draft) {
  if (KnowsNoMissions()) draft.OpenLeaderSlot();
}

void MiniPartyMissionWin::OnStartButton() {
  if (Common().Draft().CheckAllSetCards()) MiniTutorialController::Dismiss();
  OpenConfirmWindow(useItemIds);
}

void MiniPartyMissionWin::OnHintButton() { Instantiate<HintWindow>(object.Parent()).Init(); }

// ---- the guide

void MiniPartyMissionWin::OpenPreMissionTutorial() {
  Store().InitTutorialController(
      elderGuide,
      {{.serifu =
            "ここはミッション準備画面と呼ばれるもの。\n先ほど言った魔法使いたちの\nパーティを編成することが出来る。",
        .mini_pos = {-222, -446},
        .serifu_pos_ref = PosRef::up},
       {.serifu =
            "ほれ、先ほどの舞台の情報じゃ。\n横のヒントボタンをつつくと、\nヒントをもう一度確認することができるぞ。",
        .serifu_pos_ref = PosRef::down,
        .highlight_images = PreMissionTutorialPass1},
       {.serifu = "ちなみに。\n訓練は『スカイ』『ランド』『マリン』の\nポジションに分かれ戦闘を行うチーム戦となる。",
        .copy_highlight_images = PreMissionTutorialPass2,
        .return_all_images = true},
       {.serifu = "各覚醒キャラには適性ポジションがあり、\n『スカイ』ポジションには『スカイ』適性の\n"
                  "覚醒キャラしか編成することができん。"},
       {.serifu = "『スカイ』のみに適性のある覚醒キャラは、\n『マリン』に編成することはできない\nということじゃ。"},
       {.serifu = "じゃが、リーダーだけは\n適性ポジションに関係なく\n好きな魔法使いを任命することが可能じゃ。"},
       {.show_curtain = false,
        .return_all_images = true,
        .end_auto_next_pass = true,
        .click_callback = {*this, [this] { LetChooseLeader(); }}}},
      &WindowLayer(object));
}

void MiniPartyMissionWin::LetChooseLeader() {
  Object& layer = WindowLayer(object);
  Store().InitTutorialController(
      youngerGuide,
      {{.serifu = "あれあれ、ちょっと難しくて混乱してきた？\n賢者ちゃんならきっと出来るって～！\n"
                  "まずは習うより慣れろ、ほらやってみよっ！",
        .is_merry = true,
        .mini_pos = {-222, -446},
        .arrow_pos = MiddleOf(*PreMissionTutorialPass3[0], layer) + Vec2{0, -110},
        .arrow_pos_ref = PosRef::up,
        .serifu_pos_ref = PosRef::up,
        .highlight_images = PreMissionTutorialPass3,
        .return_all_images = true,
        .restrict_tap_highlight = true}},
      &layer);
}

void MiniPartyMissionWin::LetLookAtLeader() {
  MiniTutorialController::GoOnWith(
      {{.serifu = "さあ、今回はその魔法使いに触れるが良い。\n長く触れることで\n覚醒キャラの能力も確認できる。",
        .mini_pos = {-222, -446},
        .serifu_pos_ref = PosRef::up,
        .highlight_images = PreMissionTutorialPass3,
        .return_all_images = true},
       {.serifu = "長押し！",
        .arrow_pos = MiddleOf(*PreMissionTutorialPass3[0], WindowLayer(object)) + Vec2{0, -110},
        .arrow_pos_ref = PosRef::up,
        .restrict_tap_highlight = true}});
}

void MiniPartyMissionWin::ShowWayOn() {
  Object& layer = WindowLayer(object);
  Store().InitTutorialController(
      elderGuide,
      {{.serifu = "これがそなたが編成したパーティの強さを\n示すランクと総合力じゃ。",
        .mini_pos = {-222, -320},
        .serifu_pos_ref = PosRef::up,
        .highlight_images = PreMissionTutorialFinalPass1,
        .return_all_images = true},
       {.serifu = "『パッション』が多い\nパーティになったようじゃの。"},
       {.serifu =
            "訓練をより有利に運びたいときは、\n必要に応じて、魔法使いたちにアイテムを\n持たせてみると良いじゃろう。",
        .highlight_images = PreMissionTutorialFinalPass2,
        .return_all_images = true},
       {.serifu = "さて、次はそなたの訓練相手、\nライバルを選びに行くとしよう。",
        .arrow_pos = MiddleOf(*PreMissionTutorialFinalPass3[0], layer) + Vec2{0, 110},
        .arrow_pos_ref = PosRef::down,
        .highlight_images = PreMissionTutorialFinalPass3,
        .return_all_images = true,
        .restrict_tap_highlight = true}},
      &layer);
}

void MiniPartyMissionWin::Describe(Description& d) {
  using T = MiniPartyMissionWin;
  MiniPartyEditWin::Describe(d);
  d.Members<&T::stageText, &T::itemSelectSet, &T::PreMissionTutorialPass1, &T::PreMissionTutorialPass2,
            &T::PreMissionTutorialPass3, &T::PreMissionTutorialFinalPass1, &T::PreMissionTutorialFinalPass2,
            &T::PreMissionTutorialFinalPass3, &T::OnStartButton, &T::OnHintButton>();
}

}  // namespace party
