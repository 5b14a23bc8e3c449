#include "ui/guide/panelguidetalk.h"

#include <boost/algorithm/string/replace.hpp>

#include "lib/text.h"
#include "logic/hero.h"

namespace {

enum Control { Bubble, Icon, Text };
enum Tweens { Come = 1, Go };

}  // namespace

void CPanelGuideTalk::SetTalkList(std::vector<Line> list) {
  talk = std::move(list);
  showIndex = 0;
}

void CPanelGuideTalk::ShowNext() {
  ScriptHelp::StopAllCoroutines(m_wnd[Bubble]);
  m_wnd[Bubble]->StopTweens();
  if (showIndex >= talk.size()) return;
  const Line& line = talk[showIndex++];
  m_wnd[Icon]->texture = line.icon;
  m_wnd[Text]->text = boost::replace_all_copy(line.info, "%name", WithoutMarkup(g_Hero.GetName()));
  m_wnd[Bubble]->PlayTweens(Come);
  const bool isLast = showIndex == talk.size();
  ScriptHelp::StartCoroutine(m_wnd[Bubble], {isLast ? 3 : 1.5, [this, isLast] {
                                               m_wnd[Bubble]->PlayTweens(Go);
                                               if (!isLast) ShowNext();
                                             }});
}
