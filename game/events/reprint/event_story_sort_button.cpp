/*
 * Sets the text, colour and tab state of the filter button to match the state passed in; the
 * caller keeps that state.
 */
#include "events/reprint/event_story_sort_button.h"

#include "framework/controls/z8_tab_button.h"
#include "util/colours.h"

namespace Home {

static const KnownComponent<EventStorySortButton> knownEventStorySortButton;

void EventStorySortButton::SetSortText(bool isEventStoryLocked, bool isDevereru) {
  // The first index picks the wording for duo events, the second ON or OFF: [1][0] is the duo text
  // with OFF.
  constexpr const char* texts[2][2] = {{"イベスト未開放OFF", "イベスト未開放ON"},
                                       {"イベスト・掛け合い\n未開放OFF", "イベスト・掛け合い\n未開放ON"}};
  sortIconReverseObj->SetText(texts[isDevereru][isEventStoryLocked]);
  // The tab button must be on the same object as this component.
  Ref(object.Get<Z8TabButton>())->SetTab(isEventStoryLocked);
  sortIconReverseObj->SetColour(isEventStoryLocked ? Util::SettingTextWhite : Util::SettingTextBlue);
}

void EventStorySortButton::Describe(Description& d) { d.Members<&EventStorySortButton::sortIconReverseObj>(); }

}  // namespace Home
