// The outer form of template files: blocks of lines, which are made of words. builder.h gives them their meaning.
#pragma once

#include "engine/ref.h"

class Object;

struct TemplateWord {
  std::string text;     // without its quotes
  bool quoted = false;  // it begins with a quote, so it is a text whatever it looks like
};

struct TemplateLine {
  int number = 0;  // in its file
  std::vector<TemplateWord> words;
  std::vector<TemplateLine> below;  // the lines that are indented deeper
};

// A line such as "template ShopWindow", with all lines that are indented below it.
class TemplateBlock {
 public:
  TemplateBlock(std::string_view file, int firstLine, std::string_view text);

  const std::string file;               // "home/shop_window.ui"
  const std::string word, name;         // "template", "ShopWindow"
  const TemplateLine& Heading() const;  // read at the first call; what can't be read is logged and left out
  void LogError(int line, std::string_view reason) const;
  // Runs the function, and logs an exception as a fault in this line.
  void Try(int line, const std::function<void()>& run) const;

  mutable Ref<Object> prototype;  // the prototype, if this is a template that was used in this world

 private:
  void AddLine(std::string_view text, int number, std::vector<std::pair<size_t, TemplateLine*>>& above) const;

  const int firstLine_;
  const std::string_view text_;
  mutable std::unique_ptr<TemplateLine> heading_;
};

// One file. Its blocks can be found as long as it exists, and replace older ones of the same name; but templates that
// were used already stay as they are.
class TemplateFile {
 public:
  TemplateFile(std::string_view path, std::string text);
  ~TemplateFile();
  TemplateFile(const TemplateFile&) = delete;

 private:
  const std::string text_;
  std::vector<std::unique_ptr<TemplateBlock>> blocks_;
};

const TemplateBlock* FindTemplateBlock(std::string_view word, std::string_view name);  // null when there is none
std::vector<const TemplateBlock*> AllTemplateBlocks();
