// PartnerCharacterView: the partners, their love, and how likely each joins the chosen interaction.
#pragma once

#include "core/ordered_map.h"
#include "engine/component.h"
#include "engine/event.h"
#include "training/rules/run_values.h"

namespace Ikusei {

class IkuseiDataManager;

class PartnerCharacterView : public Component {
 public:
  Event<> onClickBaseImage;

  void Initialize(IkuseiDataManager&) {}
  void Show(const OrderedMap<PartnerType, std::pair<PartnerCommuJoinInfo, PartnerConditionType>>&) {}
  void Hide() {}
  void SetLoveValue(const OrderedMap<PartnerType, int>&) {}
};

}  // namespace Ikusei
