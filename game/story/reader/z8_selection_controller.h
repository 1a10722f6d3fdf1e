// Z8SelectionController: the choices of a story. The answer is stored in the player, for a later condition.
#pragma once

#include "story/stage/story_single_controller.h"

class CanvasGroup;
class Sprite;

namespace story {

class Z8SelectionController : public StorySingleController {
 public:
  static constexpr double AUTO_SELECT_WAIT_TIME = 1;

  void Init() override;
  Task<> PlayWaitCommand(Command command) override;
  void SelectButton(int selectionNumber);  // from 1
  std::vector<size_t> GetVisibleSlots() const;

  static void Describe(Description& d);

 private:
  size_t SelectionSlotCount() const { return std::min({selectContents.size(), selectText.size(), messages.size()}); }
  void ShowAnswers();
  std::optional<size_t> DrawAutomaticAnswer() const;
  Task<> WaitForAnswer(std::optional<size_t> automatic);
  Task<> CloseAnswers();
  void FadeSlot(size_t slot, float alpha);

  Ref<CanvasGroup> Contents;
  std::vector<Ref<Image>> selectContents;
  std::vector<Ref<Text>> selectText;
  std::array<Asset<Sprite>, 2> selection_back_spr;  // at rest, chosen

  std::string newparam_name;
  std::array<std::string, SelectionCommandType::mostAnswers> messages;
  std::optional<std::array<float, SelectionCommandType::mostAnswers>> chances;  // of a probability choice
  bool selectFlag = false;                                                      // it waits for an answer
  std::optional<size_t> select_num;
};

}  // namespace story
