// What is said in the club war flies over its map, from the right to the left, each line in a lane of its own.
#pragma once

#include <deque>

#include "lib/clock.h"
#include "logic/clubwar.h"
#include "ui/window.h"

class CPanelClubWarBarrage : public Window {
 public:
  void ShowMessage(const ClubWarMessage& line);

  void Draw() override;
  void OnClose() override;
  void Update(double) override;

 private:
  struct Flight {
    Ref label;
    int lane;
    Timer start;
  };

  void Fly(const ClubWarMessage& line, int lane);

  std::deque<ClubWarMessage> waiting;
  std::vector<Flight> flights;
  Timer next;  ///< when another one may start
};

inline CPanelClubWarBarrage g_PanelClubWarBarrage;
