// The first practice: its party is borrowed, and the guide explains how one is formed.
#include "cards/awakened/character_views.h"
#include "data/data_manager.h"
#include "data/forging/stored_tables.h"
#include "engine/widgets/input_field.h"
#include "forging/formation/formation_edit_view.h"
#include "forging/members/member_tile.h"
#include "framework/controls/z8_button.h"
#include "tutorial/guides.h"
#include "tutorial/mini_tutorial_controller.h"
#include "tutorial/pointing.h"
#include "util/text.h"

namespace Forging {

using namespace Manager;

// SetUp calls this in place of BindRows and OnTabButton, so no saved party is loaded and the tiles
// get no handlers.
void FormationEditView::SetTutorialCardData() {
  tabs->SetActive(false);
  partyNameInput->object.SetActive(false);
  lentPlate->SetActive(true);
  // This is the borrowed team, because SetUp has already set isTutorial. The powers are calculated
  // from it directly, since info.party doesn't hold these members.
  const Team team = GetTeam();
  const auto powers = ForgingEvaluationPoints::Calculate(team, info.stage.environment);
  // The tiles lie in rows of three, one row per position: tile 7 is position 7 / 3 = 2, slot 7 % 3
  // = 1.
  for (size_t i = 0; i < tiles.size(); ++i)
    tiles[i]->Show(team.positions[i / 3][i % 3], powers.positions[i / 3][i % 3]);
  teamTotalPowerText->SetText(IntExtension::ToSeparate(powers.Average()));
  ShowFigures(team);
}

void FormationEditView::OpenPreMissionTutorial() {
  // The guide stands on the party's rows and speaks beside them, so that she never covers what is highlighted.
  const Vec2 onRows = MiddleOf(*rowsArea, *object.Parent(), 1) + Vec2{-260, 8};
  // The positions are measured in the parent of this screen, which is also passed as the last
  // argument; the two must stay the same object. The last step points at the OK button and
  // restricts taps to what is highlighted. That tap reaches OnOkButton, which ends a guide that is
  // still running and opens the rivals.
  Store().InitTutorialController(
      elderGuide,
      std::vector<MiniTutorialStep>{
          {.serifu = "さて、ここは魔法使いたちのパーティを\n編成する場所じゃ。",
           .mini_pos = onRows,
           .serifu_pos_ref = PosRef::right},
          {.serifu = "まず、訓練のパーティは\n9人の魔法使いで編成される。", .highlight_images = tutorialMembers},
          {.serifu = "訓練は「スカイ」「ランド」\n「マリン」のポジションに\n分かれて戦うチーム戦となるのじゃ。",
           .highlight_images = tutorialPositions,
           .return_all_images = true},
          {.serifu = "尚、各覚醒キャラには「適性ポジション」\nと呼ばれるものがある。\nこちらも覚えておくが良い。"},
          {.serifu = "それぞれの「適性ポジション」は、\n覚醒キャラを長押しすると\n確認することができるぞ。"},
          {.serifu = "ここに表示されているのは\n魔法使いたちの総合パワーじゃ。",
           .highlight_images = tutorialPower,
           .return_all_images = true},
          {.serifu = "総合パワーは、魔法使いたちのパラメータ、\n鍛錬場における\nリーダースキル、メンバースキル、\n"
                     "レアリティ、スコアから計算されておる。"},
          {.serifu = "さらに、戦いごとに有利パラメータ、\n不利パラメータなども計算に含まれておるぞ。",
           .highlight_images = tutorialHeader},
          {.serifu = "慣れるまでは、\nオート編成を活用すると良いぞ！",
           .highlight_images = tutorialAuto,
           .return_all_images = true},
          {.serifu = "さて、次はそなたの訓練相手、\nライバルを選びに行くとしよう。",
           .arrow_pos = MiddleOf(okButton->object, *object.Parent()) + Vec2{0, 90},
           .arrow_pos_ref = PosRef::down,
           .highlight_images = {okButton->object},
           .return_all_images = true,
           .restrict_tap_highlight = true}},
      object.Parent());
}

}  // namespace Forging
