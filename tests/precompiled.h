// What most tests use; it is compiled once. Files still include what they use.
#pragma once

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <filesystem>

#include "game/precompiled.h"
