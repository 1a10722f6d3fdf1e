// CaulisEventPartyAuto: asks by which value the game shall form the party, and the rule that does so.
#pragma once

#include "engine/component.h"

class Random;
class Z8Window;

namespace Home {

class CaulisEventPartyAuto : public Component {
 public:
  enum class Type { None, power, hp, characteristic };

  void Open(Callback<> onOk);
  void Close();
  void Ok();
  void SetSelectType(int type);
  void SetIsTokkou(bool isTokkou);
  Type SelectType() const { return selectType; }
  bool IsTokkou() const { return isTokkou; }  // characters with an event bonus come first
  static void Describe(Description& d);

 private:
  Ref<Z8Window> window;
  std::vector<Ref<Object>> typeMarks, tokkouMarks;  // by type; no, yes
  Type selectType = Type::power;
  bool isTokkou = false;
  Callback<> onOk;
};

struct AutoPartyCandidate {
  int row = 0;
  int chara = 0;  // two forms of one character can't both join
  int value = 0;
  int rarity = 0;
  float eventBonus = 0;
};
// Three rows, noRow for a place that nobody can take. Chance decides between equals.
std::vector<int> FormCaulisParty(std::vector<AutoPartyCandidate> candidates, bool isTokkou, Random& chance);

}  // namespace Home
