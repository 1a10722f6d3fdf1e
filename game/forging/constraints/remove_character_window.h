// ForgingRemoveCharacterWindow: members who have outgrown the stage's conditions. The player may take them out.
#pragma once

#include "engine/callback.h"
#include "forging/formation/forging_party_info.h"
#include "framework/windows/passing_window.h"

class Image;
class Text;

namespace Forging {

class ForgingRemoveCharacterWindow : public PassingWindow {
 public:
  // rows: the members' ids in MyMini.
  void Init(const ForgingPartyInfo& info, const std::vector<int>& rows, Callback<> remove);
  static void Describe(Description& d);

 private:
  void OnOk();
  void OnClosed() override;

  Callback<> remove;
  bool removes = false;
  Ref<Text> totalPowerText;
  std::vector<Ref<Image>> miniCharaIcons;
};

}  // namespace Forging
