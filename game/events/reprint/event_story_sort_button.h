#pragma once

#include "engine/component.h"

class Text;

namespace Home {

// The label of the toggle that limits a list of reprints to those with locked stories.
class EventStorySortButton : public Component {
 public:
  void SetSortText(bool isEventStoryLocked, bool isDevereru);

  static void Describe(Description& d);

 private:
  Ref<Text> sortIconReverseObj;
};

}  // namespace Home
