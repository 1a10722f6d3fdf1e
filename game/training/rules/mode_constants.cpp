/*
 * Reads a mode's constants from the master data's table, through the delegated constructor.
 */
#include "training/rules/mode_constants.h"

#include "data/data_manager.h"

namespace Ikusei {

ModeConstants::ModeConstants(Mode mode) : ModeConstants(*Manager::Store().special_command_constant_table, mode) {}

}  // namespace Ikusei
