// The panel on which the player answers a question in a live stream.
#pragma once

#include "engine/component.h"
#include "story/script/commands.h"

class CanvasGroup;
class Text;
class VerticalLayout;

namespace AF2025 {

class StreamStorySelectionCommand : public Component {
 public:
  void Init();
  // Returns the number of the answer, from 0.
  Task<int> PlayWaitCommand(story::SelectionCommandType::Show choice, std::string question);
  void UserSelectionCallback(int number);  // number: from 1
  void ClearSelection();

  static void Describe(Description& d);

 private:
  Ref<CanvasGroup> _selectionRootObj;
  Ref<Text> _questionText;
  std::vector<Ref<Text>> _selectionTexts;  // each text is on its button
  Ref<VerticalLayout> _selectionLayout;
  std::optional<int> _selectIndex;
};

}  // namespace AF2025
