// The file "/partresult": the rewards of a part as encrypted JSON.
#pragma once

#include "core/formats/bytes.h"
#include "data/items/rewards.h"

// Encrypts the UTF-16 text with AES; key and vector are build settings. Despite the names, there is no Base64.
namespace CryptographyManager {
OrError<Bytes> EncryptToBase64(std::string_view text);
OrError<std::string> DecryptFromBase64(std::string_view bytes);
}  // namespace CryptographyManager

namespace Ikusei {

struct PartResultComebackInfo {
  int lastExp = 0, plusExp = 0, plusExpBonus = 0;  // the player's rank experience
  bool isRankUp = false;
  int plusEn = 0, plusEnBonus = 0;
  std::vector<Manager::RewardInfo> itemInfoList;

  bool operator==(const PartResultComebackInfo&) const = default;
};

// Failures are logged. If the file can't be read, the record is empty.
void SavePartResultComebackData(const PartResultComebackInfo& info);
PartResultComebackInfo LoadPartResultComebackData();

}  // namespace Ikusei
