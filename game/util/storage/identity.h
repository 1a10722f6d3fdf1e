// The ids by which the servers know the player, and the versions of the downloaded files. Util::DeleteUser
// (util/storage/user_data.h) deletes the ids.
#pragma once

namespace Util {

const std::string& Uid();  // given by the server; empty without an account
void SetUid(std::string new_UID);
const std::string& Did();  // this device's id. It is never logged: with it, anybody can play as this player
void SetDid(std::string new_did);
std::string DIDGenerate();  // makes a new random device id, without storing it
bool IsNewUser();           // whether there is no account on this device

// The versions of the assets and of the master data that this device has downloaded. The game server gets them with
// each request.
int FileVer();
void SetFileVer(int version);
int MasterDataVer();
void SetMasterDataVer(int version);

}  // namespace Util
