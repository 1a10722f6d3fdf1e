#pragma once

namespace IntRandomManager {

std::vector<int> GetRandom(int n);  // returns the numbers from 0 to n - 1 in random order

}
