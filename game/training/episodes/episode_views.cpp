/*
 * Holds three small views of an episode: its pictures, its title banner, and the buttons that
 * leave only the still on screen. The pictures are kept by the story's image controller, to which
 * EpisodeImageView passes commands after handling the cases where an episode differs. The other
 * two mostly switch objects on and off.
 */
#include "training/episodes/episode_views.h"

#include "resources/show_sprite.h"
#include "story/script/story_info.h"
#include "story/stage/z8_image_controller.h"
#include "training/views/fading_panel.h"

namespace Ikusei {

static const KnownComponent<EpisodeImageView> knownImages;
static const KnownComponent<EpisodeTitleView> knownTitle;
static const KnownComponent<StillView> knownStill;

// Plays commands like a story does, with three differences: a missing picture is no error, Show takes its position in
// canvas units, and Move has the usual easing.
void EpisodeImageView::PlayCommand(const story::Command& command, float playSpeed) {
  using C = story::ImageCommandType;
  bool isMissing = false;
  // Show isn't checked, because its picture needn't exist yet.
  command.Visit<C::Move, C::Change, C::Close>([&](const auto& one) { isMissing = !GetEpisodeImage(one.systemName); });
  if (isMissing) return;
  // Handled here in full and never passed on. At a playSpeed of 0 the duration is 0, as when
  // skipping.
  if (const auto* move = command.As<C::Move>()) {
    MoveAnchoredTo(GetEpisodeImage(move->systemName)->object, story::StoryInfo::GetPosbyInputVector(move->pos),
                   move->time * playSpeed);
    return;
  }
  images->onStill = onStill;
  images->PlayAtSpeed(command, playSpeed);
  // Only after the controller has run Show can the picture be found by its name; the position set
  // here then replaces the controller's.
  if (const auto* show = command.As<C::Show>())
    GetEpisodeImage(show->systemName)->object.SetAnchoredPosition(show->pos);
}

// Returns null if there is no picture of that name.
story::StoryImage* EpisodeImageView::GetEpisodeImage(const std::string& name) const { return images->Find(name); }
void EpisodeImageView::Clear() { images->ClearAll(); }
void EpisodeImageView::Describe(Description& d) { d.Members<&EpisodeImageView::images>(); }

void EpisodeTitleView::Show(const std::string& title, std::string_view type, std::string_view iconName) {
  ShowSprite(*icon, iconName);
  episodeType->SetText(std::string(type));
  episodeTitle->SetText(title);
  frame->SetActive(true);  // the frame's animator slides it in
}

void EpisodeTitleView::Hide() { frame->SetActive(false); }

void EpisodeTitleView::SetEnableSkipBanner(bool isEnable) { isEnable ? skipBanner->Show() : skipBanner->Hide(); }

void EpisodeTitleView::Describe(Description& d) {
  using T = EpisodeTitleView;
  d.Members<&T::frame, &T::icon, &T::episodeType, &T::episodeTitle, &T::skipBanner>();
}

// An active onButton means that only the still is visible. That mode is left first, so that
// listeners hear of it; the order matters, since leaving it switches offButton on.
void StillView::SetShown(bool isShown) {
  if (onButton->IsActiveSelf()) ShowOnlyStill(false);
  offButton->SetActive(isShown);
}

// Keeps just one of the two buttons active, and tells the listeners after both have changed.
void StillView::ShowOnlyStill(bool isOnly) {
  offButton->SetActive(!isOnly);
  onButton->SetActive(isOnly);
  onShowOnlyStill.Raise(isOnly);
}

void StillView::Describe(Description& d) {
  using T = StillView;
  d.Members<&T::offButton, &T::onButton, &T::ShowOnlyStill>();
}

}  // namespace Ikusei
