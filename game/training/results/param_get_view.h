// ParamGetViewRenovate: gains of parameters and characteristics.
#pragma once

#include "engine/component.h"
#include "training/rules/run_values.h"

namespace Ikusei {

class ParamGetViewRenovate : public Component {
 public:
  void Initialize() {}
};

}  // namespace Ikusei
