#pragma once

#include "engine/component.h"

class Text;

namespace Home {

// The label of the button that filters a list of reprints by those with locked stories. A reprint is a former event
// that can be played again.
class EventStorySortButton : public Component {
 public:
  // isEventStoryLocked: whether the filter is on. isDevereru: whether it also looks for locked dialogues of duo events.
  void SetSortText(bool isEventStoryLocked, bool isDevereru);

  static void Describe(Description& d);

 private:
  Ref<Text> sortIconReverseObj;
};

}  // namespace Home
