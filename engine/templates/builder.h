// Makes objects from the lines of a template, scene or style. docs/templates.md describes the lines.
#pragma once

class Object;
class TemplateBlock;

// Adds what the block says to the root and below it. A line that can't be followed is logged and left out.
void BuildFromTemplate(const TemplateBlock& block, Object& root);
