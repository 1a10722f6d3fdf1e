// ChoiceView: the answers that an episode offers.
#pragma once

#include "engine/component.h"
#include "engine/motion/tween.h"
#include "story/script/commands.h"

class CanvasGroup;
class Image;
class Sprite;
class Text;

namespace Ikusei {

// The chance that the answer succeeds, in per cent. answer: from 0; param: the value of the parameter that the command
// names.
int ChanceOfAnswer(const story::SelectionCommandType::Probability& probability, size_t answer, int param);

class ChoiceView : public Component {
 public:
  using Commands = story::SelectionCommandType;
  struct Pick {
    int selectionId = 0;  // the script's id for this choice
    int selectionNo = 0;  // the answer, from 1. For a choice with a chance: 2 if the player has won, 1 if not
    std::string selectedText;
  };

  // Whether the game waits for the player's choice. If not, as in auto mode, an answer is drawn after a moment.
  using Stops = std::function<bool()>;
  // Both functions show the answers until one is chosen. They return nothing if there are no answers.
  Task<std::optional<Pick>> PlayWaitCommandShow(Commands::Show show, Stops stops);
  Task<std::optional<Pick>> PlayWaitCommandProbability(Commands::Probability probability, int param, Stops stops);

  static void Describe(Description& d);

 private:
  using Texts = std::array<std::string, Commands::mostAnswers>;
  Task<std::optional<size_t>> Ask(Texts texts, Stops stops);
  void OnClickSelectButton(int no) { selectNo = no; }
  void AnimateSelect(size_t selectIdx);

  Ref<CanvasGroup> contents;
  std::vector<Ref<CanvasGroup>> selectButtons;
  std::vector<Ref<Text>> selectText;
  std::array<Asset<Sprite>, 2> selectBaseSprite;  // plain, and chosen
  Sequence animateSeq;
  std::optional<size_t> selectNo;
};

}  // namespace Ikusei
