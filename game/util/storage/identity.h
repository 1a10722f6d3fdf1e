// Who the player is to the servers. util/storage/user_data.h deletes it.
#pragma once

namespace Util {

const std::string& Uid();  // given by the server; empty without an account
void SetUid(std::string new_UID);
const std::string& Did();  // this device's; whoever knows it can play as this player, so it is never logged
void SetDid(std::string new_did);
std::string DIDGenerate();
bool IsNewUser();  // there is no account on this device

int FileVer();  // of the asset list and the master data that are downloaded
void SetFileVer(int version);
int MasterDataVer();
void SetMasterDataVer(int version);

}  // namespace Util
