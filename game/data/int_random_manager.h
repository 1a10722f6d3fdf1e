#pragma once

namespace IntRandomManager {

std::vector<int> GetRandom(int n);  // 0 to n - 1 in an order by chance

}
