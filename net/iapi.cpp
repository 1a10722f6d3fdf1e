/*
 * Turns the body into text at once, when the request is created.
 */
#include "net/iapi.h"

#include "core/json.h"

namespace Manager {

IAPI::IAPI(std::string_view path, const Json& body) : senddata(body.Write()), path(path) {}

}  // namespace Manager
