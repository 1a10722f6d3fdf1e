// Checks all templates that are built in, for the tests and for tools/templates/check.
#pragma once

// Builds everything that the known files describe. Returns the faults, one on each line: "home/shop.ui:12: there is no
// ...".
std::vector<std::string> CheckTemplates();
