// Z8SelectionController: shows the choices in a story. It stores the answer in the story player, where later conditions
// can use it.
#pragma once

#include "story/stage/story_single_controller.h"

class CanvasGroup;
class Sprite;

namespace story {

class Z8SelectionController : public StorySingleController {
 public:
  static constexpr double AUTO_SELECT_WAIT_TIME = 1;  // seconds until automatic reading answers by itself

  void Init() override;
  Task<> PlayWaitCommand(Command command) override;
  void SelectButton(int selectionNumber);       // selectionNumber: from 1
  std::vector<size_t> GetVisibleSlots() const;  // the indices of the answers that have a text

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
  std::array<Asset<Sprite>, 2> selection_back_spr;  // for other answers, and for the selected one

  std::string newparam_name;
  std::array<std::string, SelectionCommandType::mostAnswers> messages;
  // The chance of each answer to succeed, in per cent; empty for a choice without chances.
  std::optional<std::array<float, SelectionCommandType::mostAnswers>> chances;
  bool selectFlag = false;  // true while waiting for an answer
  std::optional<size_t> select_num;
};

}  // namespace story
