/*
 * Writes a call's body to text once, so repeated attempts send the same unless GetDataToSend is
 * overridden.
 */
#include "net/iapi.h"

#include "core/json.h"
#include "util/storage/identity.h"

namespace Manager {

IAPI::IAPI(std::string_view path, const Json& body, ApiManner manners)
    : senddata(body.Write()), path(path), manners(manners) {}

const std::string& IAPI::DeviceId() const { return Util::Did(); }

}  // namespace Manager
