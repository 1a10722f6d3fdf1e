// Z8::Debug_TitleServerSelect: the panel on which a developer chooses the server. Changing the server removes the
// account from this device, and the files cached from the previous server.
#pragma once

#include "engine/component.h"
#include "util/servers/environment.h"

class Toggle;
class ToggleGroup;

namespace Z8 {

class Debug_TitleServerSelect : public Component {
 public:
  static void Open(Object& parent, Callback<> callBack);
  static Util::ServerEnvironment StoredEnvironment();  // Test1 if no developer has chosen yet

  void Initialize(Callback<> callBack) { CallBackFunc = std::move(callBack); }
  Callback<> CallBackFunc;  // runs once the choice has been applied

  void OnStart() override;
  static void Describe(Description& d);

 private:
  Toggle* SetToggle(Util::ServerEnvironment environment);  // checks this server's toggle and returns it
  void OnClick();
  void ServerSelect();

  Ref<ToggleGroup> group;  // has one toggle per server; its name contains the server's, such as "_test1"
  Ref<Toggle> fixServer;   // if checked, later starts don't ask
};

}  // namespace Z8
