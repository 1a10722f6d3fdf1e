// MagicalHouseGardenPresenter: a run without a special command. A bubble advises whether to train or to rest.
#pragma once

#include "training/flow/ikusei_presenter.h"

namespace Ikusei {

class MagicalHouseGardenDataManager : public IkuseiDataManager {};  // it has no state or rules of its own

class MagicalHouseHintBubble : public Component {
 public:
  void SetActiveHintObj(bool showRest, bool showCommu);
  static void Describe(Description& d);

 private:
  Ref<Object> restHintObj, commuHintObj;
};

class MagicalHouseGardenPresenter : public IkuseiPresenter {
 protected:
  void InitializeDataManager() override { data = std::make_unique<MagicalHouseGardenDataManager>(); }
  void InitializeSpecialCommandViews() override;
  void OnChangeBottomArea(BottomAreaType type) override;

 private:
  Ref<MagicalHouseHintBubble> hintBubble;
};

}  // namespace Ikusei
