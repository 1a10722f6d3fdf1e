/*
 * Adds a name field, a clear button and an introductory guide to the shared editor of ten-slot
 * parties. The shared editor owns the draft and calls ShowParty after each redraw, so the name and
 * the button follow the open tab. Naming and clearing write directly into that draft, and the
 * shared editor saves them with the rest. Init must run before Open.
 */
#include "cards/awakened/editor/mini_chara_party_edit_view.h"

#include "cards/training/list/ikusei_card_list_view.h"
#include "cards/training/model/party_draft.h"
#include "data/data_manager.h"
#include "data/player/tutorial_util.h"
#include "engine/text/markup.h"
#include "engine/widgets/input_field.h"
#include "framework/controls/usable.h"
#include "framework/windows/dialog.h"
#include "tutorial/pointing.h"
#include "tutorial/text_tutorial_controller.h"

namespace party {

using namespace Awakened;

static const KnownComponent<MiniCharaPartyEditView> knownMiniCharaPartyEditView;

constexpr auto introduction = TutorialUtil::KobetsuType::MiniParty;

void MiniCharaPartyEditView::Init(Callback<> callback) {
  // ShowParty already runs within this call, since the shared editor draws its first party there.
  common->Init(std::move(callback), GetIsShowTokkou(), {*this, [this] { ShowParty(); }});
  partyNameInput->editingEnded.Add(*this, [this](const std::string& text) { OnEditPartyName(text); });
}

void MiniCharaPartyEditView::Open() {
  // The guide waits until the window has opened, because it measures where the parts are on the
  // screen.
  common->Open({*this, [this] {
                  if (TutorialUtil::NeedKobetsuTutorial(introduction)) OpenMiniPartyKobetuTutorial();
                }});
}

// The number counts from 1: the second tab gives "パーティ2".
std::string MiniCharaPartyEditView::DefaultName() const {
  return fmt::format("パーティ{}", common->Draft().GetActualPartyTab());
}

void MiniCharaPartyEditView::ShowParty() {
  MiniPartyDraft& draft = common->Draft();
  // A default name is only displayed, not written to the draft. Otherwise just looking at an
  // unnamed party would count as a change and cause a save.
  partyNameInput->SetQuietly(draft.Name().empty() ? DefaultName() : draft.Name());
  Dim(*clearButtonImage, draft.Rows() == emptyParty);
}

void MiniCharaPartyEditView::OnEditPartyName(const std::string& text) {
  std::string& name = common->Draft().Name();
  // When CheckPartyName yields no name, an emptied field falls back to the default name and other
  // text leaves the old name in place. ShowParty then puts the resulting name back into the field.
  name = CheckPartyName(text).value_or(text.empty() ? DefaultName() : name);
  ShowParty();
}

void MiniCharaPartyEditView::Clear() {
  if (common->Draft().Rows() == emptyParty) return;
  // Empties the slots but keeps the name. The redraw also reaches ShowParty, which dims the
  // button.
  const auto innerClear = [this] {
    common->Draft().Rows() = emptyParty;
    common->RefreshBunnerCard();
  };
  // The player typed the name, so its tags are escaped; otherwise they would format the dialog's
  // text.
  Dialog::Confirm(
      "確認", fmt::format("「{}」\nの編成をクリアします。\nよろしいですか？", EscapeTags(partyNameInput->GetText())),
      {*this, innerClear})
      .Show();
}

// Positions are relative to the window layer, which also carries the guide. The first list needs
// at least three entries, the leader at 0 and the land position at 2; the second needs rank and
// sums.
void MiniCharaPartyEditView::OpenMiniPartyKobetuTutorial() {
  Object& layer = WindowLayer(object);
  const auto near = [&](const Ref<Object>& part, float x, float y) { return MiddleOf(*part, layer) + Vec2{x, y}; };
  const auto &leader = TutorialPass1Transf[0], &land = TutorialPass1Transf[2];
  const auto &rank = TutorialPass2Transf[0], &sums = TutorialPass2Transf[1];
  // Within a step the lists run in parallel: the first text, its place, its pointer and the
  // rotation belong together. Only the last step marks the guide as done, so breaking off earlier
  // doesn't.
  Manager::Store().InitTutorialController(
      std::vector<TextTutorialStep>{
          {.text = {"適性ポジションに関係なく、\n全覚醒キャラを自由に編成可能",
                    "3つのポジション：\nそれぞれのポジションに\n適性のある覚醒キャラのみ編成可能"},
           .text_pos = {near(leader, 60, 160), near(land, 334, 0)},
           .point_pos = {near(leader, 0, 96), near(land, 70, 0)},
           .point_rotation = {90, 0},
           .highlight_images = TutorialPass1Transf,
           .highlight_image_copy = true},
          {.text = {"パーティのランク＆パラメータ総合力", "パーティのパラメータ詳細値"},
           .text_pos = {near(rank, -110, -140), near(sums, 0, 120)},
           .point_pos = {near(rank, 0, -92), near(sums, 0, 72)},
           .point_rotation = {90, 90},
           .highlight_images = TutorialPass2Transf,
           .highlight_image_copy = true,
           .return_all_images = true,
           .click_callback = [] { TutorialUtil::EndKobetsuTutorial(introduction); }}},
      &layer);
}

void MiniCharaPartyEditView::Describe(Description& d) {
  using T = MiniCharaPartyEditView;
  d.Members<&T::common, &T::clearButtonImage, &T::partyNameInput, &T::TutorialPass1Transf, &T::TutorialPass2Transf,
            &T::Clear>();
}

}  // namespace party
