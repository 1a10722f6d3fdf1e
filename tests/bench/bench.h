// Measurements that ./bench prints, one line each: NAME n=N frame ms X.
#pragma once

#include <functional>

struct Bench {
  Bench(const char* name, std::function<void()> run);  // as a namespace-level constant beside the code measured
};

// Prints "NAME n=N frame ms X", X being the median time of one call of frame. n: how many things it handles, such as
// the cards in a list; only printed.
void Measure(std::string_view name, int n, const std::function<void()>& frame, int rounds = 60);

double Median(std::vector<double> values);
