#include "ui/house/panelhouse.h"

void CHousePanel::OnClickBag() { UIUtility::ShowPanel("BagPanel"); }
