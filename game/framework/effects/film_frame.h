#pragma once

constexpr double filmFrame = 1.0 / 30;  // in seconds; battles and other shows are timed in such frames
