// The chat: what the player says to all is answered by the server.
#include "demo/server.h"

namespace Demo {

namespace {

constexpr int QUEST = 111, PYNOTE = 112, CHAT = 1004;
constexpr int kToAll = 2, kLine = 3;

const Answers say(CHAT, 2, [](Json ask) {
  Reply(ask, {{"type", ask["type"].Int()}});
  if (ask["type"].Int() != kToAll) return;
  const std::vector<std::string> lines = {"欢迎来到世界频道，大家都在打关卡呢！",
                                          "听到了！今天的任务做完了吗？", "社团正在招人，快来一起冒险吧！",
                                          "祝你抽到想要的伙伴！"};
  Send(PYNOTE, kLine, {{"NoteMsg", "系统：" + AnyOf(lines)}});
});

/// Quests for what only the client sees.
const Answers note(QUEST, 3, [](Json ask) { Reply(ask); });

}  // namespace

}  // namespace Demo
