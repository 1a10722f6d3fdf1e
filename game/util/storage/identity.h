// The ids by which the servers know the player. Util::DeleteUser (util/storage/user_data.h) deletes them.
#pragma once

namespace Util {

const std::string& Uid();  // given by the server; empty without an account
void SetUid(std::string new_UID);
const std::string& Did();  // this device's id. It is never logged: with it, anybody can play as this player
void SetDid(std::string new_did);
std::string DIDGenerate();  // makes a new random device id, without storing it
bool IsNewUser();           // whether there is no account on this device

int FileVer();  // the version of the downloaded asset list and master data
void SetFileVer(int version);
int MasterDataVer();
void SetMasterDataVer(int version);

}  // namespace Util
