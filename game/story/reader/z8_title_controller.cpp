/*
 * Shows a title card for the length of one command: the card is created from its template, fades
 * in, stays, fades out and is destroyed. ShowTitles and TitleText hold the text rules, which other
 * code can use too.
 */
#include "story/reader/z8_title_controller.h"

#include "core/text.h"
#include "engine/templates/templates.h"
#include "story/reader/mission_views.h"

namespace story {

static const KnownComponent<Z8TitleController> knownZ8TitleController;

std::string TitleText(std::string_view title) { return Strings::Replace(title, "<br>", "\n"); }

void ShowTitles(Text& chapter, Text& name, const std::string& title, const std::string& subTitle) {
  chapter.SetText(TitleText(title));
  // Without a subtitle the title moves into the large text, and the small one is hidden so that it
  // doesn't appear twice.
  chapter.object.SetActive(!subTitle.empty());
  name.SetText(subTitle.empty() ? TitleText(title) : subTitle);
}

void StoryTitleObj::Describe(Description& d) {
  using T = StoryTitleObj;
  d.Members<&T::title_text, &T::subtitle_text, &T::canvas_group>();
}

void Z8TitleController::Init() {
  if (card) Destroy(card->object);  // may remain from a story that was stopped
}

Task<> Z8TitleController::PlayWaitCommand(Command command) {
  constexpr double fadeTime = 0.6, holdTime = 1.8;
  const auto* show = command.As<TitleCommandType::Show>();
  if (!show) co_return command.LogUnregistered();
  card = Instantiate<StoryTitleObj>(&object);
  ShowTitles(*card->title_text, *card->subtitle_text, show->title, show->subTitle);
  CanvasGroup& group = *card->canvas_group;
  group.SetAlpha(0);
  Sequence(*card).Append(FadeTo(group, 1, fadeTime)).Wait(holdTime).Append(FadeTo(group, 0, fadeTime));
  // The sequence runs by itself, so this waits for its whole length, 0.6 + 1.8 + 0.6 = 3 seconds,
  // before the card is destroyed.
  co_await Seconds(fadeTime + holdTime + fadeTime);
  Destroy(card->object);
}

void Z8TitleController::FadeMissionHeader() {
  constexpr double fadeTime = 0.7;
  if (!headerObj) return;
  // The callback keeps its own reference, so it destroys this header even if headerObj has changed
  // during the fade.
  FadeTo(*headerObj->bodyCanvas, 0, fadeTime).OnComplete([header = headerObj] { Destroy(header->object); });
}

}  // namespace story
