// Template coverage: which templates a test or a walk has shown. tools/templates/unseen lists the others.
#pragma once

#include <set>

class Object;
class TemplateBlock;

namespace TemplateCoverage {

// The end of a record's file name; a record has one template's name on each line.
constexpr std::string_view ending = ".shown.txt";

// From now on, each template or scene is added to this record in the first frame in which it is active and not faded
// out. One that another uses, as a part or as its base, counts too.
void RecordIn(std::string path);
void Watch(const TemplateBlock& block, Object& root);  // called by the builder; does nothing if no record was chosen

std::set<std::string> Read(const std::string& record);  // returns an empty set if there is no such record
std::vector<const TemplateBlock*> AllButThose(const std::set<std::string>& shown);

}  // namespace TemplateCoverage
