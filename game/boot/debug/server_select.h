// Z8::Debug_TitleServerSelect: the panel on which a developer chooses the server. Choosing another one forgets the
// account and what was cached from the former.
#pragma once

#include "engine/component.h"
#include "util/servers/environment.h"

class Toggle;
class ToggleGroup;

namespace Z8 {

class Debug_TitleServerSelect : public Component {
 public:
  static void Open(Object& parent, Callback<> callBack);
  static Util::ServerEnvironment StoredEnvironment();  // Test1 until a developer has chosen

  void Initialize(Callback<> callBack) { CallBackFunc = std::move(callBack); }
  Callback<> CallBackFunc;  // runs once the choice has been applied

  void OnStart() override;
  static void Describe(Description& d);

 private:
  Toggle* SetToggle(Util::ServerEnvironment environment);  // returns the one that is on
  void OnClick();
  void ServerSelect();

  Ref<ToggleGroup> group;  // each toggle's name contains its environment's suffix
  Ref<Toggle> fixServer;   // later starts don't ask
};

}  // namespace Z8
