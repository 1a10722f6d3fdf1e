// What the tests and tools/templates/check run over all templates that are built in.
#pragma once

// Makes all that the known files describe and returns what is wrong, a line each: "home/shop.ui:12: there is no ...".
std::vector<std::string> CheckTemplates();
