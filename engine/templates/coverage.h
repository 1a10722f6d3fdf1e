// Template coverage: which templates a test or a walk has shown. tools/templates/unseen lists the others.
#pragma once

#include <set>

class Object;
class TemplateBlock;

namespace TemplateCoverage {

constexpr std::string_view ending = ".shown.txt";  // of a record: one template's name a line

// From now on, each template or scene is added to this record in the first frame in which it is active and not faded
// out. One that another uses, as a part or as its base, counts too.
void RecordIn(std::string path);
void Watch(const TemplateBlock& block, Object& root);  // for the builder; does nothing without a record

std::set<std::string> Read(const std::string& record);  // empty when there is none
std::vector<const TemplateBlock*> AllButThose(const std::set<std::string>& shown);

}  // namespace TemplateCoverage
