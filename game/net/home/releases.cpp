#include "core/json.h"
#include "data/data_manager.h"
#include "data/global_info.h"
#include "net/home/steps.h"

namespace Manager::HomeSteps {

void StoreSageBook(const Json&, const Json& user) { DataManager::Instance()->SetNewSageBookFlag(user); }

void StoreHoldingLimits(const Json& reply, const Json&) {
  if (reply.Has("global")) DataManager::Instance()->global_info.Edit().SetHasChara(reply["global"]);
}

static void Update(bool& flag, const Json& reply, std::string_view member) { flag = reply.Bool(member, flag); }

void StoreMagicalHouseRelease(const Json& reply, const Json&) {
  Update(DataManager::Instance()->maho_sha_open_flag, reply, "maho_sha_open_flag");
}
void StoreAnniversaryDrawRelease(const Json& reply, const Json&) {
  Update(DataManager::Instance()->third_anniv_gacha_release_flag, reply, "third_anniv_gacha_release_flag");
}

}  // namespace Manager::HomeSteps
