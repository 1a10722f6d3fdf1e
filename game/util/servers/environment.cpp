/*
 * Keeps the chosen server and derives addresses, file names and developer flags from it.
 * InitializeUtilFlag chooses the server and InitializeUtil then prepares the cache folder, the
 * screen and the frame rate. The functions further down read the shared state anew at each call,
 * so their answers change as soon as it does. The table of servers is built from the build
 * settings at its first use, which must therefore come after ReadBuildSettings.
 */
#include "util/servers/environment.h"

#include <stdexcept>

#include "core/files.h"
#include "util/debug.h"
#include "util/features.h"
#include "util/platform/screen.h"
#include "util/servers/build_settings.h"
#include "util/storage/files.h"
#include "util/storage/settings.h"

namespace Util {

static struct {
  ServerEnvironment server{};
  bool isReview = false;
  bool isDebugOff = false;
  bool isInitialized = false;
} state;

// ---- the environments

std::string_view NameOf(ServerEnvironment environment) {
  // The names stand in the order of the enumeration's values, which serve as the index; a new
  // environment needs its name at the same place. A negative value becomes a huge index and so
  // gives "?", too.
  constexpr std::string_view names[] = {"None", "Product", "Review", "Develop", "QA", "Test1", "Test2", "Test3"};
  const auto index = size_t(environment);
  return index < std::size(names) ? names[index] : "?";
}

static std::vector<ServerData> MakeServerDataList() {
  using enum ServerEnvironment;
  using Dedo::DedoID::Link::DomainEnvironment;
  const DedoIdLink product{DomainEnvironment::Product, BuildSetting("DEDO_ID_LINK_PRODUCT")},
      staging{DomainEnvironment::Staging, BuildSetting("DEDO_ID_LINK_STG")},
      dev{DomainEnvironment::Dev, BuildSetting("DEDO_ID_LINK_DEV")},
      test{DomainEnvironment::Test, BuildSetting("DEDO_ID_LINK_TEST")};
  const auto server = [](ServerEnvironment environment, std::string_view file, std::string_view api,
                         std::string_view master, const DedoIdLink& link) {
    return ServerData{environment, BuildSetting(file), BuildSetting(api), std::string(master), link};
  };
  // Some servers share their files: Review uses those of Develop, and the three test servers have
  // one address for files between them. What tells them apart there is the name of the master
  // data.
  return {
      server(Product, "FILE_SEVER_URL_PRODUCT", "API_URL_PRODUCT", "Z8MasterData", product),
      server(Review, "FILE_SEVER_URL_DEV", "API_URL_REVIEW", "Z8MasterData_sandbox", product),
      server(Develop, "FILE_SEVER_URL_DEV", "API_URL_DEV", "Z8MasterData", staging),
      server(QA, "FILE_SEVER_URL_QA", "API_URL_QA", "Z8MasterData", test),
      server(Test1, "FILE_SEVER_URL_TEST", "API_URL_TEST", "Z8MasterData", test),
      server(Test2, "FILE_SEVER_URL_TEST", "API_URL_TEST_2_SERVER", "Z8MasterData_test2", dev),
      server(Test3, "FILE_SEVER_URL_TEST", "API_URL_TEST_3_SERVER", "Z8MasterData_test3", dev),
  };
}

const ServerData* GetServerData(ServerEnvironment environment) {
  // Built once and never changed afterwards, so the returned pointers stay valid until the program
  // ends.
  static const std::vector<ServerData> servers = MakeServerDataList();
  const auto found = std::ranges::find(servers, environment, &ServerData::environment);
  if (found != servers.end()) return &*found;
  Debug::LogErrorFormat("env error : {}", NameOf(environment));
  return nullptr;
}

ServerEnvironment GetCurrentServerEnvironment() {
  // The players' build is on Product even before a server is chosen, whereas IsProduct looks at
  // the chosen server alone.
  return IsBundleIdProduct() ? ServerEnvironment::Product : state.server;
}

const ServerData& GetCurrentServerData() {
  const ServerData* data = GetServerData(GetCurrentServerEnvironment());
  // None has no entry in the table, so asking too early ends here, after an error in the log.
  return data ? *data : throw std::logic_error("no server is chosen yet");
}

// ---- the start

bool IsBundleIdProduct() { return BuildSetting("BUNDLEIDENTIFIER") == BuildSetting("BUNDLEIDENTIFIER_PRODUCT"); }

bool IsDebugServerSelect() {
  // The saved number counts if there is one. Otherwise the default is 0, which means to ask, if
  // ASK_FOR_SERVER is "1", and 1 for other values.
  return !IsBundleIdProduct() && LoadInt(PPKeys::DEBUG_SERVER_SELECT_SKIP, BuildSetting("ASK_FOR_SERVER") != "1") == 0;
}

void InitializeUtilFlag(ServerEnvironment server) {
  state.server = server;
  // Choosing a server starts afresh: an earlier SetReviewURL or ForceDebugOff no longer counts.
  state.isReview = state.isDebugOff = false;
  // IsProduct reads state.server, so this has to follow the assignment above.
  Log::SetOn(!IsProduct());
}

static ServerEnvironment EnvironmentOfBuild() {
  if (IsBundleIdProduct()) return ServerEnvironment::Product;
  // Reached when a build other than the players' has no server chosen yet. That is logged as an
  // error, and the server is then picked by the bundle's id, with Test1 if none fits.
  Debug::LogError("意図せぬ初期化処理が実行されています。");
  const std::string bundle = BuildSetting("BUNDLEIDENTIFIER");
  if (bundle.contains(BuildSetting("BUNDLEIDENTIFIER_TEST"))) return ServerEnvironment::Test1;
  if (bundle == BuildSetting("BUNDLEIDENTIFIER_TEST_2")) return ServerEnvironment::Test2;
  if (bundle == BuildSetting("BUNDLEIDENTIFIER_TEST_3")) return ServerEnvironment::Test3;
  if (bundle == BuildSetting("BUNDLEIDENTIFIER_DEV")) return ServerEnvironment::Develop;
  return ServerEnvironment::Test1;
}

void InitializeUtilFlag() {
  if (!IsInitializedServer()) InitializeUtilFlag(EnvironmentOfBuild());
}

void InitializeUtil() {
  // A failure is only logged, and the start goes on without the folder.
  if (const auto made = Files::MakeFolder(CACHE_PATH()); !made) Debug::LogError(made.error());
  // There may be no black box yet; it is then left out. The check itself resizes the box on a tall
  // screen.
  if (Object* const box = Features::BlackBox(); box && CheckIsUseIphoneXScreenSize(*box))
    Debug::LogWarning("iPhoneXです");
  SetFrameRate(LoadInt(PPKeys::ENERGY_SAVE_MODE, 0) == 1);
  Features::TakeOverOldTutorialSteps();
  state.isInitialized = true;
}

bool IsInitializedServer() { return state.server != ServerEnvironment::None; }
bool IsInitialized() { return state.isInitialized; }
void ForceDebugOff() { state.isDebugOff = true; }
void SetReviewURL() { state.isReview = true; }

// ---- what follows from it

bool IsProduct() { return state.server == ServerEnvironment::Product; }
bool IsDev() { return state.server == ServerEnvironment::Develop; }
// Relies on Test1, Test2 and Test3 being neighbours in the enumeration.
bool IsTestWebViewCdn() { return state.server >= ServerEnvironment::Test1 && state.server <= ServerEnvironment::Test3; }
bool IsTest() { return IsTestWebViewCdn() || state.server == ServerEnvironment::QA; }
bool isReview() { return state.isReview; }
// While no server is chosen there are no developers' tools either.
bool IsDebug() { return IsInitializedServer() && !IsProduct() && !state.isDebugOff; }
bool IsDevelopmentEnvironment() { return !IsProduct() && !isReview(); }

int GetOSNumber() {
  constexpr int player = 2, developer = 3;
  return IsDebug() && !isReview() ? developer : player;
}

std::string SERVER_URL() { return GetCurrentServerData().file; }
// The addresses are joined without a slash of their own, so the server's must end in one; the
// result ends in "Files/Android/".
std::string FILES_URL() { return fmt::format("{}Files/{}/", SERVER_URL(), Platform); }
std::string TABLES_URL() { return SERVER_URL() + "Tables/"; }
std::string SCRIPTS_URL() { return SERVER_URL() + "Scripts/"; }
std::string WEBVIEW_SERVER_URL() { return IsTestWebViewCdn() ? BuildSetting("WEBVIEW_CDN_URL_TEST") : SERVER_URL(); }
// Being sent to the review server changes the address of the game server only; files still come
// from the chosen server.
std::string API_URL() { return isReview() ? BuildSetting("API_URL_REVIEW") : GetCurrentServerData().api; }
std::string GetMasterDataFileName() { return GetCurrentServerData().master; }
// Review has an entry in the table, so the pointer is not null.
std::string GetReviewMasterDataFileName() { return GetServerData(ServerEnvironment::Review)->master; }
std::string StoreURL() { return BuildSetting("STORE_ANDROID_URL"); }
std::string Version() { return BuildSetting("APP_VERSION"); }
std::string CACHE_PATH() { return DataPath() + "/cache/"; }

}  // namespace Util
