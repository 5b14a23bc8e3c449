// The main character's wings.
#include "demo/server.h"

namespace Demo {

namespace {

struct Wings {
  int level = 1, exp = 0, bufflevel = 1;
  std::vector<int> wingtype{1001};
  int showrank = 1001;  ///< the kind that he wears
};
Kept<Wings> wings("wings");

const AtLogin tell([] { Send(105, 10, {{"Info", ToJson(*wings)}}); });

}  // namespace

}  // namespace Demo
