// The button that asks the server for other rivals. Until the reply arrives, its icon turns and it takes no taps.
//   Anew  btn.white "更新"
//     Turn  image icon_refresh pivot=c
#pragma once

#include "engine/ref.h"
#include "engine/task.h"
#include "net/iapi.h"

class Object;
class Z8Button;

Task<bool> PostRefresh(Manager::ApiRecord request, Ref<Z8Button> button, Ref<Object> icon);  // true on success
