#include "storyselect/story_question.h"

#include "engine/description.h"
#include "engine/object.h"
#include "engine/text/text.h"

namespace story {

static const KnownComponent<StoryQuestion> knownQuestion;

void StoryQuestion::Show(std::string question, bool offersVoices) {
  text->SetText(std::move(question));
  choice->SetActive(offersVoices);
  plain->SetActive(!offersVoices);
  if (offersVoices) return;
  object.SetSize({626.1f, 425.9f});  // the title and the question are attached to the upper edge
  object.SetAnchoredPosition({0, 5});
}

void StoryQuestion::Describe(Description& d) {
  d.Members<&StoryQuestion::text, &StoryQuestion::choice, &StoryQuestion::plain>();
}

}  // namespace story
