// HomeHeader: the upper bar of Home, with rank, money and the two kinds of stamina.
#pragma once

#include "engine/component.h"
#include "shell/stamina.h"

class Image;
class Text;

// The gauge of TP or MP. Below the maximum it counts down to the next point, and then adds that point in the store.
class StaminaGauge : public Component {
 public:
  using Kind = StaminaKind;
  void Restart(Kind kind);
  std::string TimeText() const;
  static void Describe(Description& d);

 private:
  Task<> CountDown(Kind kind);
  void Show(const Stamina& stamina, Kind kind);

  Ref<Image> bar, overBar;
  Ref<Text> count, countdown;
  Work counting;
};

class HomeHeader : public Component {
 public:
  void OnUpdate() override;  // shows rank, money and name as the store has them now
  void RestartGauges();

  Ref<StaminaGauge> tp, mp;
  static void Describe(Description& d);

 private:
  void Set_TPPlusButton();
  void Set_MPPlusButton();
  void OpenManaIshiShop();

  struct Values {
    int rank = -1, experience = -1, money = -1, stones = -1;
    std::string name;
    bool operator==(const Values&) const = default;
  };
  void Show(const Values& values);
  Values shown;

  Ref<Text> nickName, RankText, RankBarPercTExt, EnCountText, ManaIshiText;
  Ref<Image> RankExpBar;
};
