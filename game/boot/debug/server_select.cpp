/*
 * Applies a developer's choice of server and remembers it for later starts. The toggles are
 * matched to servers by the suffixes in their names, in both directions: to check the stored
 * server's toggle and to read the chosen one. On confirmation the choice is saved, data of the
 * previous server is dropped if the server has changed, the utility flags are set up again, and
 * then the callback runs.
 */
#include "boot/debug/server_select.h"

#include "core/log.h"
#include "core/text.h"
#include "engine/description.h"
#include "engine/templates/templates.h"
#include "engine/widgets/toggle.h"
#include "resources/resource_manager.h"
#include "util/storage/identity.h"
#include "util/storage/settings.h"
#include "util/storage/user_data.h"

namespace Z8 {

namespace {

using Util::ServerEnvironment;
using enum ServerEnvironment;
using namespace Util::PPKeys;

// The first suffix found in a toggle's name wins, so no suffix may be part of another. They are
// lower case because EnvironmentOf lowers the name before it searches.
constexpr struct Choice {
  ServerEnvironment environment;
  std::string_view suffix;
} choices[] = {{Product, "_product"}, {Develop, "_develop"}, {Test1, "_test1"},
               {Test2, "_test2"},     {Test3, "_test3"},     {QA, "_qa"}};

ServerEnvironment EnvironmentOf(const Toggle& toggle) {
  const std::string name = Strings::Lower(toggle.object.Name());
  for (const auto& [environment, suffix] : choices)
    if (name.contains(suffix)) return environment;
  return Test1;
}

// Relies on Test1, Test2 and Test3 standing next to each other in the enumeration.
bool IsTestResourceEnvironment(ServerEnvironment env) { return env >= Test1 && env <= Test3; }

// All test servers use the same resource files, so changing between them keeps the cache.
bool IsSameTestResourceEnvironment(ServerEnvironment oldEnv, ServerEnvironment newEnv) {
  return IsTestResourceEnvironment(oldEnv) && IsTestResourceEnvironment(newEnv);
}

void ClearMasterCacheDataVer() {
  Util::SetMasterDataVer(Util::PPKeys::MASTER_VER_DEFAULT);
  Util::Save();
}

// Between two test servers only the master data's version falls back to its default; any other
// change, such as Test1 to QA, deletes the cache directory. The user is deleted in both cases.
void Leave(ServerEnvironment oldEnv, ServerEnvironment newEnv) {
  if (IsSameTestResourceEnvironment(oldEnv, newEnv))
    ClearMasterCacheDataVer();
  else
    Manager::ResourceManager::DeleteCacheDirectory(Util::CACHE_PATH());
  Util::DeleteUser();
}

}  // namespace

void Debug_TitleServerSelect::Open(Object& parent, Callback<> callBack) {
  Instantiate<Debug_TitleServerSelect>(&parent).Initialize(std::move(callBack));
}

ServerEnvironment Debug_TitleServerSelect::StoredEnvironment() {
  // The stored number may match no listed server, so it is checked against the choices before use.
  const auto stored = ServerEnvironment(Util::LoadInt(DEBUG_CURRENT_SERVER, int(Test1)));
  return std::ranges::count(choices, stored, &Choice::environment) ? stored : Test1;
}

void Debug_TitleServerSelect::OnStart() {
  SetToggle(StoredEnvironment());
  // Checked by default, as long as nothing has been stored.
  fixServer->SetChecked(Util::LoadInt(DEBUG_SERVER_SELECT_SKIP, 1) != 0);
}

Toggle* Debug_TitleServerSelect::SetToggle(ServerEnvironment environment) {
  for (Toggle* toggle : group->object.GetAllInChildren<Toggle>(false)) {
    const bool isOn = EnvironmentOf(*toggle) == environment;
    toggle->SetChecked(isOn);
    Log::Info("{} : {}", Strings::Lower(toggle->object.Name()), isOn ? "True" : "False");
  }
  return group->Checked();
}

void Debug_TitleServerSelect::OnClick() {
  ServerSelect();
  // Must come before Destroy, since the callback is a member of this component.
  CallBackFunc();
  Destroy(object);
}

void Debug_TitleServerSelect::ServerSelect() {
  // Has to be read before the new choice overwrites the stored one, or a change could not be
  // noticed.
  const ServerEnvironment oldEnv = StoredEnvironment();
  // If no toggle is checked, the server stays as it is.
  const ServerEnvironment newEnv = group->Checked() ? EnvironmentOf(*group->Checked()) : oldEnv;
  Util::SaveInt(DEBUG_CURRENT_SERVER, int(newEnv));
  Util::SaveInt(DEBUG_SERVER_SELECT_SKIP, fixServer->IsChecked());
  Util::Save();
  if (newEnv != oldEnv) Leave(oldEnv, newEnv);
  Util::InitializeUtilFlag(newEnv);
}

void Debug_TitleServerSelect::Describe(Description& d) {
  using T = Debug_TitleServerSelect;
  d.Members<&T::group, &T::fixServer, &T::OnClick>();
}

}  // namespace Z8
