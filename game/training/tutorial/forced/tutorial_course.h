// TutorialCourse: the fixed outcomes of a new player's scripted run, so that they match what the guide says.
#pragma once

#include "data/training/run_values.h"

namespace Ikusei {

class TutorialCourse {
 public:
  // The turns in which something is explained. From firstFreeTurn to episodeTurn the player chooses freely.
  static constexpr int restTurn = 4, partnerGiftTurn = 5, sageBookTurn = 6, firstFreeTurn = 7, failureTurn = 8,
                       episodeTurn = 9, greatSuccessTurn = 10, lastTurn = 11;
  static constexpr CharacteristicId earnest{1};  // only the great success gives it

  struct SelectCommuTurnResult {
    int turn = 0;
    CommuResultType commuResult{};
    ParamType param{};
    bool isRest = false;
  };
  struct Buttons {
    bool see = false, commu = false, rest = false, back = false;  // see: the sage book; back: from the interactions
    bool operator==(const Buttons&) const = default;
  };
  struct Extremes {
    bool areAllEqual = false;
    ParamType top{}, bottom{};
  };

  CommuResultType RecordCommu(int turn, ParamType type);  // returns the interaction's outcome
  void RecordRest(int turn);

  static bool IsFreeTurn(int turn) { return turn >= firstFreeTurn && turn <= episodeTurn; }
  static bool PartnersGive(int turn);
  bool IsPraiseTurn(int turn) const;  // the turn after the first rest that the player has chosen
  bool IsForcedRestTurn(int turn) const;
  Buttons EnabledButtons(int turn) const;

  std::pair<ParamType, ParamType> GetParamsOfTurn1() const;  // the two parameters that the first interaction has raised
  static Extremes ExtremesOf(ParamValue params);             // draws by lot among equals

 private:
  bool HasRestedIn(int turn) const { return commuTurnResults.at(turn).isRest; }

  std::map<int, SelectCommuTurnResult> commuTurnResults{{1, {}}, {firstFreeTurn, {}}, {failureTurn, {}}};
};

}  // namespace Ikusei
