/*
 * Builds a button for each entry and keeps exactly one of them selected. Taps and the scrolling
 * column both end in Choose, which restyles the buttons and reports the index to the owner. Init
 * can be called again: it replaces the buttons and forgets the old choice.
 */
#include "storyselect/chapter_column.h"

#include "framework/controls/z8_button.h"
#include "framework/lists/snapping_column.h"
#include "resources/audio_manager.h"
#include "resources/show_sprite.h"

namespace Home {

static const KnownComponent<ChapterButton> knownButton;
static const KnownComponent<ChapterColumn> knownColumn;

void ChapterButton::Show(const ChapterEntry& entry, std::function<void()> onTap) {
  titleText->SetText(entry.picture.empty() ? entry.label : "");
  ShowSprite(*picture, entry.picture);
  SetNew(entry.isNew);
  maskImage->SetActive(entry.isLocked);
  lockImage->SetActive(entry.isUnreleased);
  // An unreleased entry gets no handler at all. For a locked one with an explanation, the
  // explanation replaces the selection.
  if (!entry.isUnreleased) thisButton->OnClick.Add(*this, entry.explainLock ? entry.explainLock : std::move(onTap));
}

void ChapterButton::SwitchSelect(bool isSelected) {
  plate->SetSprite(buttonSprites[isSelected]);
  titleText->SetColour(isSelected ? Colour{1, 0.96f, 0.88f} : Colour{0.18f, 0.21f, 0.29f});
  object.SetLocalScale(isSelected ? 1 : unselectedScale);
}

void ChapterButton::SetNew(bool isNew) { newImage->SetActive(isNew); }

void ChapterButton::Describe(Description& d) {
  using T = ChapterButton;
  d.Members<&T::thisButton, &T::plate, &T::picture, &T::titleText, &T::newImage, &T::maskImage, &T::lockImage,
            &T::buttonSprites, &T::unselectedScale>();
}

void ChapterColumn::Init(const std::vector<ChapterEntry>& entries, int first, std::function<void(int)> onChosen) {
  for (const Ref<ChapterButton>& button : std::exchange(buttons, {})) Destroy(button->object);
  this->onChosen = std::move(onChosen);
  // Lets Choose(first) below report its entry even if the same index was chosen before, and keeps
  // it silent.
  chosen = -1;

  std::vector<Ref<Object>> cells;
  for (int i = 0; i < std::ssize(entries); ++i) {
    ChapterButton& button = Instantiate(*buttonTemplate, &column->Content());
    button.object.SetName(fmt::format("Choice{}", i + 1));
    button.Show(entries[size_t(i)], [this, i] {
      column->ScrollTo(i);
      Choose(i);
    });
    buttons.push_back(button);
    cells.push_back(button.object);
  }
  column->Init(cells, [this](int index) { Choose(index); });

  const auto steps = float(std::ssize(entries) - 1);
  // With 11 entries there are 10 steps, so way is 2.5 / 10 = 0.25 and the limits are 0.75 and
  // 0.25. Three entries have 2 steps, fewer than reach, which gives -1 and 2. No entries give -1
  // steps and take the same branch, so nothing is divided by zero.
  const float way = steps < reach ? 2 : std::min(reach / steps, 0.95f);  // 2 means that the arrow is never shown
  column->SetArrowLimits(1 - way, way);
  if (entries.empty()) return;
  column->JumpTo(first);
  Choose(first);
}

void ChapterColumn::SetChosenNew(bool isNew) {
  if (chosen >= 0) buttons[size_t(chosen)]->SetNew(isNew);
}

void ChapterColumn::Choose(int index) {
  // A tap chooses directly and also scrolls, so the column may report the same index again; that
  // must not repeat the sound or rebuild the list.
  if (index == chosen) return;
  if (chosen >= 0) Manager::AudioManager::Instance()->PlaySe("story_select_se");
  chosen = index;
  for (int i = 0; i < std::ssize(buttons); ++i) buttons[size_t(i)]->SwitchSelect(i == index);
  onChosen(index);
}

void ChapterColumn::Describe(Description& d) {
  using T = ChapterColumn;
  d.Members<&T::column, &T::buttonTemplate, &T::reach>();
}

}  // namespace Home
