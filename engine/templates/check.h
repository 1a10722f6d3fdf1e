// Checks all templates that are built in, for the tests and for tools/templates/check.
#pragma once

// Makes everything that the known files describe. Returns the faults, a line each: "home/shop.ui:12: there is no ...".
std::vector<std::string> CheckTemplates();
