#include "ui/stepup.h"

#include "data/uihelper.h"
#include "ui/lists.h"

namespace {

enum Control { Now, Next, Lines };
enum LineControl { Sign, Before, Arrow, After };

}  // namespace

void Show(Ref part, const StepUp& step) {
  const bool isTop = step.next.empty();
  part[Now]->text = step.now;
  part[Next]->text = step.next;
  Fill(part[Lines], step.lines, [isTop](Ref row, const StepUp::Line& line) {
    row[Sign]->sprite = UIHelper::GetAttributePicture(line.attribute);
    row[Before]->text = line.before;
    row[After]->text = line.after;
    row[Arrow]->active = !isTop;
  });
}
