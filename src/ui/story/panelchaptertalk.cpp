// How far the story has come: the mark of the chapter at which the player stands.
#include "ui/window.h"

class CPanelChapterTalk : public Window {
 public:
  void Open(int chapter) {
    point = chapter;
    UIUtility::ShowPanel("ChapterTalkPanel");
  }
  /// Somebody talks about a quest of that chapter.
  void SetQuestMessage(Id, Id, int, int chapter) { point = chapter; }
  CALLS(CPanelChapterTalk, Open, SetQuestMessage)

  void Draw() override {
    int chapter = 0;
    for (Ref mark : m_wnd[0]->children) mark->active = ++chapter == point;
  }

 private:
  int point = 0;  ///< from 1
};

CPanelChapterTalk g_PanelChapterTalk;
