/*
 * Starts tasks on one shared component that outlives scenes, made when there is none.
 */
#include "framework/global_routine.h"

#include "engine/object.h"

Work GlobalRoutine::Run(Task<> routine) {
  if (!instance) {
    instance = Object::Create("GlobalRoutine").Add<GlobalRoutine>();
    KeepAcrossScenes(instance->object);
  }
  return instance->StartRoutine(std::move(routine));
}
