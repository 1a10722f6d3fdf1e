// ResourceManager: loads pictures, sounds, templates, texts and scripts by name. Files that aren't on the device yet
// are fetched from the content network. Names are those of the assets, without folder or ending.
//
//   ShowSprite(*icon, "item_icon-101");  // resources/show_sprite.h: all that most screens need
//   ResourceManager::Instance()->GetObject("door_se", {*this, [this](Asset<AudioClip> sound) { ... }});
//   const Asset<Object> effect = co_await ResourceManager::Instance()->GetObjectAsync("card_eff_12");
//
// A failed load gives an empty asset, after a dialog if anybody waits for it. Callbacks may run before the call
// returns. A load goes on when its caller is destroyed.
#pragma once

#include "core/date_time.h"
#include "core/formats/bytes.h"
#include "core/geometry.h"
#include "resources/any_asset.h"
#include "resources/loading_screen.h"
#include "util/singleton_component.h"

class Image;
class Sprite;
class Text;
class Z8MiniKyara;

namespace Manager {

enum class MissionCharaId : int32_t;

class ResourceManager : public SingletonComponent<ResourceManager> {
 public:
  using SpriteCallback = Callback<Asset<Sprite>>;
  using ObjectCallback = Callback<AnyAsset>;
  using BytesCallback = Callback<std::optional<Bytes>>;
  using TextCallback = Callback<std::string>;
  using Names = std::vector<std::string>;
  enum class FileType : int32_t { Object, Sprite, Script };
  using Resources = std::vector<std::pair<std::string, FileType>>;

  ResourceManager();
  ~ResourceManager() override;

  // ---- assets by name. They stay loaded until the scene changes or, with is_perm, for good
  void GetSprite(std::string_view filename, SpriteCallback callback, bool is_perm = false);
  void GetObject(std::string_view filename, ObjectCallback callback, bool is_perm = false);
  // Loads all sprites of the atlas `filename`; GetSpriteDirect then returns each by its own name.
  void GetSpriteFromSpriteAtlas(std::string_view filename, Callback<> callback, bool is_perm = false);
  // Loads what may be needed soon, one after another. It makes way for all that is needed already, and nobody is asked
  // about a broken line.
  void Prefetch(const Names& sprites);
  void PrefetchObjects(const Names& objects);
  Task<Asset<Sprite>> GetSpriteAsync(std::string filename, bool is_perm = false);
  Task<AnyAsset> GetObjectAsync(std::string filename, bool is_perm = false);
  Task<> LoadSpritesFromSpriteAtlasAsync(std::string filename, bool is_perm = false);

  // ---- assets that are loaded already or, with try_local, lie in the application's folder "Other/Special"
  Asset<Sprite> GetSpriteDirect(std::string_view filename, bool try_local = false);
  AnyAsset GetObjectDirect(std::string_view filename) const;
  bool CheckSpriteIsLoad(std::string_view filename) const;  // also true after a failed load
  bool HasSprite(std::string_view filename) const;          // whether GetSpriteDirect gives a sprite
  bool CheckObjectIsLoad(std::string_view filename) const;

  static std::string SplitStringSpriteSheet(std::string_view filename);  // the package in which a sprite lies

  // ---- many assets at once, while the loading window shows the progress
  void LoadObjectbyList(const Names& necessaryResources, Callback<> end_callback, bool isPerm = false);
  void LoadSpritesbyList(const Names& necessaryResources, Callback<> end_callback, bool isPerm = false);
  void LoadMultipleByList(Resources necessaryResources, Callback<> end_callback, bool isPerm = false);
  Task<> LoadObjectbyListAsync(Names necessaryResources, bool isPerm = false);
  Task<> LoadSpritesbyListAsync(Names necessaryResources, bool isPerm = false);
  Task<> LoadMultipleByListAsync(Resources necessaryResources, bool isPerm = false);  // scripts: only from the device
  // Shows the progress of other work than downloads, which move the bar by themselves.
  void SetLoadBarValue(float progress);

  // ---- assets that are part of the application
  void Initialize();              // unloads everything, and loads the assets that are always needed
  void LoadSceneLocalResource();  // loads the assets of the current scene
  void LoadLocalObject(std::string_view filename, std::string_view path);
  void LoadLocalObjectAll(std::string_view path);

  // ---- unloading
  void UnloadSceneResources();
  void UnloadResource(std::string_view filename);
  void UnloadResource(const Names& filenames);

  // ---- mini characters, from their loaded template or, awaited, from one that may have to be loaded.
  // Defined in figures/, where their class is
  Z8MiniKyara* InstantiateMiniKyaraDirect(MissionCharaId id, Object* parent, Vec3 scale, Vec3 position,
                                          bool disable_particle);
  Z8MiniKyara* InstantiateMiniKyaraDirect(std::string_view filename, Object* parent, Vec3 scale, Vec3 position,
                                          bool disable_particle);
  Task<Z8MiniKyara*> InstantiateMiniCharaAsync(MissionCharaId id, Ref<Object> parent, Vec3 scale, Vec3 position,
                                               bool disableParticle);
  Task<Z8MiniKyara*> InstantiateMiniCharaAsync(std::string filename, Ref<Object> parent, Vec3 scale, Vec3 position,
                                               bool disableParticle);

  // ---- other files, from the device or the network. save...: stores a downloaded file on the device. forceDownload:
  // downloads it even if the device has it. isTable: it is master data. is_lzma: it is packed with LZMA, not Deflate
  void GetBytes(std::string_view filename, BytesCallback callback, bool saveBytes, bool decompress, bool isTable);
  void GetText(std::string_view filename, TextCallback callback, bool saveText, bool forceDownload, bool is_lzma);
  void GetScript(std::string_view filename, BytesCallback callback, bool saveText = true, bool forceDownload = false);
  Task<std::optional<Bytes>> GetBytesAsync(std::string filename, bool saveBytes, bool decompress, bool isTable);
  // GetTextAsync and GetScriptAsync look only on the device, or with forceDownload only in the network.
  Task<std::string> GetTextAsync(std::string filename, bool saveText, bool forceDownload, bool is_lzma);
  Task<std::optional<Bytes>> GetScriptAsync(std::string filename, bool saveText = true, bool forceDownload = false);

  // ---- files on the device, as they came from the network; asset packages lie unpacked
  static bool CheckFile(std::string_view filename);
  static std::optional<Bytes> GetBytesDirect(std::string_view filename, bool decompress);
  static std::string GetTextDirect(std::string_view filename, bool decompress, bool is_lzma);
  // Returns false if it failed; a dialog then lets the player try again.
  bool WriteAllBytes(std::string_view filename, Bytes bytes);
  bool WriteAllText(std::string_view filename, std::string contents);
  static bool DeleteFile(std::string_view filename);  // false: there is none
  static void AppendFileNeedToBEDeleted(std::string_view filename);
  static void DeleteTemporaryFiles();  // deletes the files that AppendFileNeedToBEDeleted has named
  static void ClearCacheDataVer();     // makes all files count as outdated
  Task<> ClearCache(Ref<Image> bar);
  static void DeleteCacheDirectory(const std::string& path);

  static std::optional<Bytes> DecompressDeflate(std::string_view data);
  static std::string DecompressDeflateText(std::string_view def_text);
  static std::optional<Bytes> DecompressLZMABytes(std::string_view lzma_bytes);
  static std::string DecompressLZMAText(std::string_view lzma_text);

  // ---- the list of all files on the network, and the download of those that are new
  Task<bool> InitFileList();  // makes sure that there is a checked list; if not, shows a dialog and returns false
  bool IsFileListInitialized() const;
  // Downloads the list, then calls back with the megabytes to fetch; doesn't call back on failure.
  void LoadFileList(Callback<float> callback);
  int GetDownloadFileCount() const;  // the number of files that have yet to be downloaded
  int GetDownlaodVar() const;        // the version that the device has after the download
  void StartDownloadResources();     // starts the first chain of downloads
  void TsuikaDoujiDownload();        // starts one more chain beside the first
  void SetDownloadSingleBarValue(float progress);
  void SetDownloadTotalBarValue(float progress);

  // ---- files that change at a set time
  bool CheckNextReservationDate() const;  // whether such a file is due, and has to be fetched
  void SaveNextReservationDate();

  // ---- access to the development servers' files, which ends at a set time
  void SetDevS3Token(DateTime dateTime) { s3TokenExpirationTime = dateTime; }
  bool NeedsDevS3Token() const;  // the access has ended, or soon will

  Ref<Image> download_single_bar, download_total_bar;  // show the progress of one file, and of all
  Ref<Text> download_single_bar_text, download_total_bar_text;

  void OnUpdate() override;
  static void Describe(Description& d);

 private:
  friend LoadingScreen;
  void ActiveLoadWin(bool active);  // counts: each call with true needs one with false
  void ShowLoadWindow();
  void BeginLoadBar();
  void MoveLoadBar();
  bool Write(std::string_view filename, Bytes data, const char* errNum);
  Task<std::optional<Bytes>> Download(struct NetworkFile file, bool decompress);
  Task<> LoadLane(std::shared_ptr<struct LoadList> list);
  Task<> LoadAll(Resources resources, bool isPerm);

  const std::unique_ptr<class Downloads> downloads;
  const std::unique_ptr<class AssetCache> cache;
  DateTime s3TokenExpirationTime;
  float loaded = 0;                         // how far the loading bar is filled, from 0 to 1
  float workLeft = 0;                       // for the files that the player waited for in the former frame
  int loads = 0;                            // the number of loads that keep the loading window open
  std::optional<LoadingScreen> untilThere;  // set while a screen under PlayerWaits waits for a download
  // The frame until which a load counts as going on, so that loads with a short gap between them count as one.
  int64_t loadsUntil = -1;
  double waitsSince = 0;    // the last time without a load or a closed curtain
  double messageSince = 0;  // the last time without the loading window's message
  Ref<Object> LoadWindow, load_message;
  Ref<Image> total_bar;
  Ref<Text> total_bar_text;
};

}  // namespace Manager
