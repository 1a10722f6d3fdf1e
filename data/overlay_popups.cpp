/*
 * Destroys the children of object, sparing those whose name contains TaskNotice.
 */
#include "data/data_manager.h"

namespace Manager {

void DataManager::ClearOverlayPopUp() {
  for (Object* popup : object.Children())
    if (!popup->Name().contains("TaskNotice")) Destroy(*popup);
}

}  // namespace Manager
