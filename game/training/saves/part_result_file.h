// The file "/partresult": the rewards of a part as enciphered JSON. The run's screens don't use it.
#pragma once

#include "core/formats/bytes.h"
#include "data/items/rewards.h"

// AES over the text in UTF-16, with the key and vector of the build settings. Despite the names there is no Base64.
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

// Failures are logged. Without a file that can be read the record is empty.
void SavePartResultComebackData(const PartResultComebackInfo& info);
PartResultComebackInfo LoadPartResultComebackData();

}  // namespace Ikusei
