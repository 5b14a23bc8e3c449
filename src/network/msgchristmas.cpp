/*
 * Copies what the server tells of the tree into g_ChristmasTree. USER_INFO and STATE bring the
 * whole state under the same keys, the other actions that are handled only a part of it.
 */
#include "network/msgchristmas.h"

#include "logic/christmastree.h"

void CMsgChristmas::Process(const Json& reply) {
  CChristmasTree& tree = g_ChristmasTree;
  switch (reply["Action"].Int()) {
    case USER_INFO:
    case STATE:
      tree.SetState(reply["remain"].Number());
      Take(reply, "type", tree.m_activeType);
      Take(reply, "score", tree.m_score);
      Take(reply, "progress", tree.m_process);
      Take(reply, "scorePrize", tree.m_scorePrize);
      Take(reply, "progressPrize", tree.m_progressPrize);
      break;
    // The prizes are taken from the reply as the server tells them, not worked out from the "pos"
    // that was asked for.
    case PROGRESS_PRIZE: Take(reply, "progressPrize", tree.m_progressPrize); break;
    case SCORE_PRIZE: Take(reply, "scorePrize", tree.m_scorePrize); break;
    case RANK:
      Take(reply, "RankList", tree.m_tempRankInfo);
      Take(reply, "myRank", tree.m_rank);
      break;
    case PROGRESS: Take(reply, "progress", tree.m_process); break;
    case SCORE: Take(reply, "score", tree.m_score); break;
  }
}
