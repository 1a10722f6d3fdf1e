/*
 * Keeps the rewards of a part in a file, so that they can be shown again later. Saving turns the
 * record into JSON, then into UTF-16 bytes, encrypts these and writes them; loading takes the same
 * steps backwards. The helpers hand errors on as values, and the two public functions turn them
 * into exceptions, which they catch and log themselves. A change to one direction needs its
 * counterpart in the other, or existing files can't be read.
 */
#include "former/training/part_result_file.h"

#include "core/crypto.h"
#include "core/files.h"
#include "core/json.h"
#include "core/text.h"
#include "data/training/ikusei_util.h"
#include "training/saves/save_archive.h"
#include "training/saves/save_files.h"
#include "util/debug.h"
#include "util/servers/build_settings.h"
#include "util/storage/files.h"

namespace CryptographyManager {

// Both directions get their key and vector here, so they can't come to differ.
static OrError<Bytes> WithKey(OrError<Bytes> (*cipher)(std::string_view, AesKey), std::string_view bytes) {
  const std::string key = Util::BuildSetting("PART_RESULT_KEY"), iv = Util::BuildSetting("PART_RESULT_IV");
  return cipher(bytes, {key, iv});
}

OrError<Bytes> EncryptToBase64(std::string_view text) {
  Bytes plain;
  // Writes the low byte first, so "A" becomes 0x41 0x00. DecryptFromBase64 relies on this order.
  for (const char16_t unit : Strings::ToUtf16(text)) plain += {char(unit & 0xff), char(unit >> 8)};
  return WithKey(Encrypt, plain);
}

OrError<std::string> DecryptFromBase64(std::string_view bytes) {
  const OrError<Bytes> plain = WithKey(Decrypt, bytes);
  if (!plain) return plain;
  std::u16string units;
  // An odd byte at the end is dropped. The casts to uint8_t keep bytes from 0x80 up from turning
  // negative where char is signed, which would spoil the other half: 0x42 0x30 gives 0x3042.
  for (size_t i = 0; i + 1 < plain->size(); i += 2)
    units += char16_t(uint8_t((*plain)[i]) | uint8_t((*plain)[i + 1]) << 8);
  return Strings::FromUtf16(units);
}

}  // namespace CryptographyManager

namespace Ikusei {

static std::string partResultDataPath() { return Util::DataPath() + "/partresult"; }

// These keys are the file's format, and FromJson looks them up by the same names.
static Json ToJson(const PartResultComebackInfo& info) {
  Json::ItemList items;
  for (const Manager::RewardInfo& item : info.itemInfoList)
    items.push_back(Json::Object(
        {{"type", item.type}, {"id", item.id}, {"count", item.count}, {"phonograph_id", item.phonograph_id}}));
  return Json::Object({{"lastExp", info.lastExp},
                       {"plusExp", info.plusExp},
                       {"plusExpBonus", info.plusExpBonus},
                       {"isRankUp", info.isRankUp},
                       {"plusEn", info.plusEn},
                       {"plusEnBonus", info.plusEnBonus},
                       {"itemInfoList", items}});
}

static PartResultComebackInfo FromJson(const Json& json) {
  // The values are assigned by position, so their order must match that of the struct's fields.
  PartResultComebackInfo info{json.Int("lastExp"),   json.Int("plusExp"), json.Int("plusExpBonus"),
                              json.Bool("isRankUp"), json.Int("plusEn"),  json.Int("plusEnBonus")};
  for (const Json& item : json["itemInfoList"].Items())
    info.itemInfoList.push_back(
        {Manager::RewardType(item.Int("type")), item.Int("id"), item.Int("count"), item.Int("phonograph_id")});
  return info;
}

// The caller isn't told of a failure, so the game goes on without the file.
void SavePartResultComebackData(const PartResultComebackInfo& info) {
  try {
    OrThrow(Files::Write(partResultDataPath(), OrThrow(CryptographyManager::EncryptToBase64(ToJson(info).Write()))));
  } catch (const BadSave& error) {
    Debug::LogError(error.what());
    IkuseiUtil::DisplayLogIfDebugOrEditor("パートリザルト復帰用データの\n書き込みに失敗しました", 5);
  }
}

PartResultComebackInfo LoadPartResultComebackData() {
  // A missing file isn't logged as an error. The result is the same empty record as after a failed
  // read, so callers can't tell the two apart.
  if (!Files::Exists(partResultDataPath())) return {};
  try {
    const std::string text =
        OrThrow(CryptographyManager::DecryptFromBase64(OrThrow(Files::Read(partResultDataPath()))));
    return FromJson(OrThrow(Json::Parse(text)));
  } catch (const std::runtime_error& error) {
    Debug::LogError(error.what());
    IkuseiUtil::DisplayLogIfDebugOrEditor("パートリザルト復帰用データの\n読み込みに失敗しました", 5);
    return {};
  }
}

}  // namespace Ikusei
