// CaulisEventPartyAuto: asks by which value the game should form the party automatically, and the function that forms
// it.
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
  bool IsTokkou() const { return isTokkou; }  // whether the character with the best event bonus gets the first place
  static void Describe(Description& d);

 private:
  Ref<Z8Window> window;
  std::vector<Ref<Object>> typeMarks, tokkouMarks;  // typeMarks: by type; tokkouMarks: for no and yes
  Type selectType = Type::power;
  bool isTokkou = false;
  Callback<> onOk;
};

struct AutoPartyCandidate {
  int row = 0;
  int chara = 0;  // a party can't contain two forms of one character
  int value = 0;
  int rarity = 0;
  float eventBonus = 0;
};
// Returns three row ids, with noRow for places that nobody can take. Candidates with equal values are chosen at random.
std::vector<int> FormCaulisParty(std::vector<AutoPartyCandidate> candidates, bool isTokkou, Random& chance);

}  // namespace Home
