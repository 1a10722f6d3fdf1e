// The servers that the client talks to, and the settings that follow from them. Chosen once, when the program starts.
#pragma once

namespace Dedo::DedoID::Link {
enum class DomainEnvironment : int32_t { Test, Dev, Staging, Product };
}

namespace Util {

enum class ServerEnvironment : int32_t { None, Product, Review, Develop, QA, Test1, Test2, Test3 };
std::string_view NameOf(ServerEnvironment environment);

struct DedoIdLink {  // the addresses of the maker's account service for a server
  Dedo::DedoID::Link::DomainEnvironment domainEnvironment;
  std::string linkUrl;  // the address of the account service's shop
};

struct ServerData {
  ServerEnvironment environment;
  std::string file, api;  // the addresses of the content network and of the game server; they end in "/"
  std::string master;     // the name of the master-data file
  DedoIdLink dedoIdLink;
};

// ---- at the start
void InitializeUtilFlag(ServerEnvironment server);  // chooses the server
void InitializeUtilFlag();   // chooses the server that the build is for, unless one is chosen already
void InitializeUtil();       // prepares files, screen and settings; call it when a server is chosen
bool IsInitializedServer();  // whether a server is chosen
bool IsInitialized();        // whether InitializeUtil has run

bool IsBundleIdProduct();    // whether this is the players' build
bool IsDebugServerSelect();  // whether the title asks developers for the server
void ForceDebugOff();        // hides the developers' tools for good
void SetReviewURL();         // the game server sends this client to the review server, for good

// ---- the environment
ServerEnvironment GetCurrentServerEnvironment();
const ServerData* GetServerData(ServerEnvironment environment);
const ServerData& GetCurrentServerData();

bool IsProduct();
bool IsDev();   // Develop
bool IsTest();  // QA, or one of the test servers
// Whether the game server has sent this client to the review server, where app stores examine a version before its
// release.
bool isReview();
bool IsDebug();                   // whether there are developers' tools: on all servers but the product
bool IsDevelopmentEnvironment();  // neither the product nor sent to the review server
bool IsTestWebViewCdn();          // whether web pages come from the test servers' own network
int GetOSNumber();                // the number that the server expects for the system: 2 for players, 3 for developers

// ---- addresses and names
std::string FILES_URL();           // asset packages
std::string TABLES_URL();          // master data and the asset list
std::string SCRIPTS_URL();         // the stories' scripts
std::string SERVER_URL();          // the content network
std::string WEBVIEW_SERVER_URL();  // the game's web pages, such as its help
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
