// Training: the player's points are poured into four lines, each of which raises an attribute of the main
// character.
#pragma once

#include "logic/training.h"
#include "network/wait.h"
#include "ui/window.h"

class CTrainPanel : public Window {
 public:
  void OnOpen(Ref) override;
  void OnReopen() override {}
  void Draw() override;
  void Update(double) override;

  void OnClickUniting(int attribute, int row);
  void OnClickInspire() { UIUtility::ShowPanel("TrainPotentialPanel"); }
  void OnClickHoisting() { UIUtility::ShowPanel("TrainUpperPanel"); }
  CALLS(CTrainPanel, OnClickUniting, OnClickInspire, OnClickHoisting)

 private:
  void ShowPool();
  void FillBar();

  Wait uniting;
  Ref pouredInto;          ///< the line that was asked for, until it is drawn anew
  double share = 0;        ///< of its bar that will be full
  int size = 0;            ///< points that its bar takes
  bool isRunning = false;  ///< the bar moves, and its label with it
};

inline CTrainPanel g_TrainPanel;

/// The attribute that stands at a place of the training windows, from 1; 0 for none.
int TrainedAttribute(int place);
/// Its line; nullptr when the server has told of none.
const TrainingLine* TrainingLineOf(int attribute);
