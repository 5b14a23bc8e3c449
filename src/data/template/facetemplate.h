#pragma once

#include "data/template.h"

/// Emoticons of the chat.
struct FaceTemplate {
  int entry;
  std::string name;    ///< the code in a text, "#01"
  std::string prefix;  ///< of the names of its frames
  int number;          ///< frames a second
  double scale1, scale2, scale3;
};
