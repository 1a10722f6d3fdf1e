#include "net/magical_house_api.h"

#include "data/data_manager.h"
#include "data/mahousha_info.h"

namespace Manager {

void MahoShaInfoAPI::SetResponse(const Json& api_data) {
  DataManager::Instance()->mahousha_info = MahoushaInfo(api_data);
}

}  // namespace Manager
