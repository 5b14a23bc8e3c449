// Masks banned words in what players write.
#include <algorithm>

#include "host/scripthelp.h"
#include "lib/file.h"
#include "lib/text.h"

namespace {

std::vector<std::string> ReadWords() {
  std::vector<std::string> words = Split(ReadFile(assetFolder + "/hidewords.txt").value_or(""), "\n");
  std::erase_if(words, [](const std::string& word) { return word.empty(); });
  std::ranges::sort(words, std::greater{}, &std::string::size);  // the longest match masks most
  return words;
}

}  // namespace

std::string ScriptHelp::ReplaceHideWords(std::string_view text) {
  static const std::vector<std::string> words = ReadWords();
  std::string masked(text);
  for (const std::string& word : words)
    for (std::size_t at = 0; (at = masked.find(word, at)) != masked.npos;)
      masked.replace(at, word.size(), std::string(static_cast<std::size_t>(Getutfstrlen(word)), '*'));
  return masked;
}
