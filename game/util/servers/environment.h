// The servers that the client talks to, and the settings that follow from them. Chosen once, when the program starts.
#pragma once

namespace Dedo::DedoID::Link {
enum class DomainEnvironment : int32_t { Test, Dev, Staging, Product };
}

namespace Util {

enum class ServerEnvironment : int32_t { None, Product, Review, Develop, QA, Test1, Test2, Test3 };
std::string_view NameOf(ServerEnvironment environment);

struct DedoIdLink {  // the account service that goes with a server
  Dedo::DedoID::Link::DomainEnvironment domainEnvironment;
  std::string linkUrl;  // its shop
};

struct ServerData {
  ServerEnvironment environment;
  std::string file, api;  // the addresses of the content network and of the game server; they end in "/"
  std::string master;     // the name of the master-data file
  DedoIdLink dedoIdLink;
};

// ---- at the start
void InitializeUtilFlag(ServerEnvironment server);
void InitializeUtilFlag();  // by the build, unless a server is chosen already
void InitializeUtil();      // after that
bool IsInitializedServer();
bool IsInitialized();

bool IsBundleIdProduct();    // this is the players' build
bool IsDebugServerSelect();  // developers shall choose the server
void ForceDebugOff();        // hides the developers' tools for good
void SetReviewURL();         // the game server sends this client to the review server, for good

// ---- the environment
ServerEnvironment GetCurrentServerEnvironment();
const ServerData* GetServerData(ServerEnvironment environment);
const ServerData& GetCurrentServerData();

bool IsProduct();
bool IsDev();                     // Develop
bool IsTest();                    // QA, or one of the test servers
bool isReview();                  // sent to the review server
bool IsDebug();                   // with the developers' tools: everywhere but in the product
bool IsDevelopmentEnvironment();  // neither the product nor sent to the review server
bool IsTestWebViewCdn();
int GetOSNumber();  // as the server counts them

// ---- addresses and names
std::string FILES_URL();   // asset packages
std::string TABLES_URL();  // master data and the asset list
std::string SCRIPTS_URL();
std::string SERVER_URL();  // the content network
std::string WEBVIEW_SERVER_URL();
std::string API_URL();
std::string GetMasterDataFileName();
std::string GetReviewMasterDataFileName();
std::string StoreURL();
std::string Version();
std::string CACHE_PATH();  // ends in "/"

constexpr std::string_view Platform = "Android";
constexpr bool isAndroid = true, isIOS = false;
constexpr bool isEditor = false;  // the client never runs inside an authoring tool

}  // namespace Util
