/*
 * Runs three windows: slides that the player pages through, a web page, and a choice of forms with
 * hints. The slides load their pictures before the window opens, and each change of page fades
 * out, swaps the picture and fades in. The form window keeps the hints that it got on opening, and
 * a tap fills in the texts, veils the picture if the form is unknown, and raises an event with the
 * form's id.
 */
#include "training/views/windows/hint_windows.h"

#include "data/data_manager.h"
#include "data/mission/characteristic_table.h"
#include "data/mission/mini_zukan_data.h"
#include "data/mission/mission_character_table.h"
#include "engine/draw/material.h"
#include "engine/draw/raw_image.h"
#include "engine/input/pointer.h"
#include "framework/controls/swipe_button.h"
#include "framework/controls/z8_button_slide.h"
#include "framework/web/z8_web_view_window.h"
#include "framework/windows/z8_window.h"
#include "resources/help.h"
#include "resources/resource_manager.h"
#include "resources/show_sprite.h"
#include "training/views/ikusei_sound_manager.h"
#include "training/views/ikusei_texts.h"
#include "util/colours.h"

namespace Ikusei {
namespace {

// Indexed by the number of a ParamType, so the order must match that enum. Entry 0 is the text for
// a hint without a parameter, and also serves for one without a characteristic.
constexpr std::string_view hintTextParam[] = {
    "いい予感！",
    "<color=#f7351b>積極的に取り組もう</color>",
    "<color=#b36806>明るく幸せいっぱい！</color>",
    "<color=#4c9009>心にはいつも余裕を</color>",
    "<color=#2273f8>冷静な判断が大事</color>",
    "<color=#791aef>胸を張って、堂々と！</color>",
};

std::string CharacteristicHint(CharacteristicId id) {
  if (id == CharacteristicId{}) return std::string(hintTextParam[0]);
  return fmt::format("<color=#58cc47>{}</color>", Manager::Store().characteristic_table->GetInfo(id).hint_text);
}

}  // namespace

bool ConcealUnknownForm(Visual& picture, MissionCharaId id) {
  Manager::DataManager& store = Manager::Store();
  if (store.mini_zukan_info->GetKakuseiCount(id) != 0) {
    // The same picture is used for one form after another, so the veil of an earlier form has to
    // be taken off.
    picture.SetMaterial({});
    return false;
  }
  const bool isSSR = store.mission_character_table->GetInfo(id).rarity >= Manager::Rarity::ssr;
  // A new material for each call, so that the tint set here doesn't change another picture's veil.
  const auto veil = std::make_shared<Material>("veil");
  veil->Set("_Color", isSSR ? Util::ConvertHexColorToColor(0xb98fd6) : Util::ConvertHexColorToColor(0x565c8c, 0.785f));
  picture.SetMaterial(veil);
  return isSSR;
}

// ---- slides

void TokusyuHintView::OnCreate() {
  slideButton->OnSlide.Add(*this, [this](const PointerEvent& event) {
    // Ignores further slide events while a page fades out, so that one swipe doesn't turn several
    // pages. SwipeIndex itself has no such check.
    if (!sliding) SwipeIndex(event.delta.x > 0 ? 1 : -1);
  });
}

void TokusyuHintView::Open(const std::vector<std::string>& slide_names) {
  if (slide_names.empty()) return;
  slideNames = slide_names;
  index = 0;
  RefreshButtonView();
  // Runs once the sprites have been loaded, so the window doesn't open on an empty slide.
  const auto open = [this] {
    ShowSprite(*main_slide, slideNames.front());
    window->Open([this] { onOpen.Raise(); });
  };
  Manager::ResourceManager::Instance()->LoadSpritesbyList(slideNames, {*this, open});

  // The arrows' loop has no end of its own and may still be running from an earlier Open. It is
  // started only from rest, with both arrows back at their anchors, because the moves go to fixed
  // positions of -10 and 10.
  if (bouncing.IsPlaying()) return;
  leftButton->SetAnchoredPosition({});
  rightButton->SetAnchoredPosition({});
  bouncing =
      Sequence(*this).Append(MoveAnchoredXTo(*leftButton, -10, 0.35)).Join(MoveAnchoredXTo(*rightButton, 10, 0.35));
  bouncing.SetLoops(-1, Loop::BackAndForth);
}

void TokusyuHintView::SwipeIndex(int i) {
  IkuseiSoundManager::PlaySE(Manager::CommonSE::tab_change);
  // With three slides and index 2, a step of 1 gives 3 and is refused, though the sound has
  // played. The cast to int keeps an index of -1 from being compared as a huge unsigned number.
  if (index + i < 0 || index + i >= int(slideNames.size())) return;
  index += i;
  RefreshButtonView();

  sliding = true;
  // Drops a turn that is still under way. The new one reads index only when its picture is
  // swapped, so two quick steps from page 0 lead straight to page 2.
  turning.Kill();
  turning = Sequence(*this)
                .Append(FadeTo(*main_slide, 0, 0.2))
                .Call([this] {
                  sliding = false;
                  ShowSprite(*main_slide, slideNames[size_t(index)]);
                })
                .Append(FadeTo(*main_slide, 1, 0.2));
}

void TokusyuHintView::RefreshButtonView() {
  leftButton->Parent()->SetActive(index > 0);
  rightButton->Parent()->SetActive(index + 1 < int(slideNames.size()));
  page->SetText(fmt::format("{} / {}", index + 1, slideNames.size()));
}

void TokusyuHintView::OnClickCloseButton() {
  bouncing.Kill();
  // Completed rather than killed: a turn killed during its fade-out would leave sliding true, and
  // the slides would ignore swipes when opened again.
  turning.Complete();
  window->Close();
}

void TokusyuHintView::Describe(Description& d) {
  using T = TokusyuHintView;
  d.Members<&T::window, &T::main_slide, &T::slideButton, &T::leftButton, &T::rightButton, &T::page, &T::SwipeIndex,
            &T::OnClickDetail, &T::OnClickCloseButton>();
}
static const KnownComponent<TokusyuHintView> knownSlides;

// ---- the page

void IkuseiWebView::OpenSpecialCommandInfo(SpecialCommandId id) {
  // The id's number is part of the page's name: 3 gives training/special_command_hint_3.
  webViewWindow->Open(Util::GetURLFromHTMLName(fmt::format("training/special_command_hint_{}", int(id))));
}

void IkuseiWebView::Close() { webViewWindow->Close(); }
void IkuseiWebView::Describe(Description& d) { d.Members<&IkuseiWebView::webViewWindow, &IkuseiWebView::Close>(); }
static const KnownComponent<IkuseiWebView> knownPage;

// ---- forms

void KakuseiHintWindow::Initialize(Asset<RenderTexture> miniCharaTexture) {
  miniCharaRawImage->SetTexture(miniCharaTexture);
  for (size_t i = 0; i < hintSelectButtons.size(); ++i)
    hintSelectButtons[i]->object.Get<SwipeButton>()->OnSwipe.Add(*this, [this, i] { OnClickHintButton(int(i)); });
}

void KakuseiHintWindow::Show(IkuseiDataManager& data) {
  hints = data.GetKakuseiHintInfo();
  for (size_t i = 0; i < hintSelectButtons.size(); ++i) {
    // Buttons beyond the number of hints are hidden. The texts are matched to the buttons by
    // index, so both vectors need the same order and length.
    hintSelectButtons[i]->object.SetActive(i < hints.size());
    if (i >= hints.size()) continue;
    hintButtonText[i]->SetText(IkuseiUtil::GetMissionName(hints[i].id));
    // Nine letters still get size 25; from ten on, the name is set in 22.
    hintButtonText[i]->SetFontSize(hintButtonText[i]->LetterCount() < 10 ? 25 : 22);
  }
  // Clears the choice of the last visit. Otherwise OnClickHintButton would take a tap on that same
  // button for a repeat and ignore it.
  Select(-1);
  window->Open();
}

void KakuseiHintWindow::Select(int idx) {
  selectedIdx = idx;
  selectedObject->SetActive(idx >= 0);
  nonSelectedObject->SetActive(idx < 0);
  for (size_t i = 0; i < hintSelectButtons.size(); ++i) {
    hintSelectButtons[i]->SetSprite(ViewSprite(int(i) == idx ? "run_plate_blue" : "run_plate"));
    hintButtonText[i]->SetColour(Util::ConvertHexColorToColor(int(i) == idx ? 0xffffff : 0x2273e0));
  }
}

void KakuseiHintWindow::OnClickHintButton(int idx) {
  if (idx == selectedIdx) return;
  IkuseiSoundManager::PlaySE(Manager::CommonSE::tap);
  Select(idx);

  const IkuseiDataManager::KakuseiHint& hint = hints.at(size_t(idx));
  // A hint with neither a parameter nor a characteristic has nothing to advise, so the single text
  // replaces the two hints. These are filled in all the same, but stay hidden.
  const bool isSmooth = hint.param == ParamType{} && hint.characteristic == CharacteristicId{};
  hintTexts->SetActive(!isSmooth);
  noHintText->SetActive(isSmooth);
  anticipationText->SetText(isSmooth ? "予想される結果…" : "次のパートで育成を続けるとこんな形になるかも？");
  paramHintText->SetText(fmt::format("<color=#ff1568>{}</color>", hintTextParam[size_t(hint.param)]));
  characteristicHintText->SetText(CharacteristicHint(hint.characteristic));
  queationText->SetActive(ConcealUnknownForm(*miniCharaRawImage, hint.id));
  showHintChara.Raise(hint.id);
}

void KakuseiHintWindow::OnClickOKButton() {
  // The event waits for the window to finish closing, so the character isn't taken away while its
  // picture is still in view.
  window->Close([this] { hideHintChara.Raise(); });
}

void KakuseiHintWindow::Describe(Description& d) {
  using T = KakuseiHintWindow;
  d.Members<&T::window, &T::selectedObject, &T::nonSelectedObject, &T::noHintText, &T::queationText, &T::hintTexts,
            &T::anticipationText, &T::paramHintText, &T::characteristicHintText, &T::miniCharaRawImage,
            &T::hintSelectButtons, &T::hintButtonText, &T::OnClickOKButton>();
}
static const KnownComponent<KakuseiHintWindow> knownForms;

}  // namespace Ikusei
