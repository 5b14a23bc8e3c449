#include "ui/lists.h"

#include <limits>
#include <unordered_map>

#include "host/calls.h"
#include "host/scripthelp.h"
#include "host/touch.h"
#include "ui/countdown.h"

namespace {

std::unordered_map<Ref, std::shared_ptr<FilledLists::Content>> contents;

void Mark(Ref cell, bool chosen) {
  if (Ref mark = FindChild(cell, "Selected")) mark->active = chosen;
}

void Draw(const FilledLists::Content& content, Ref cell, int index) {
  CountdownsOfRow countdowns(cell);
  Mark(cell, index == content.chosen);
  content.Draw(cell, index);
}

/// For the rows of a list, which asks for them when they come into view.
bool FillRow(int index, Ref row) {
  auto content = FilledLists::ContentOf(row->parent);
  if (!content || index < 0 || index >= content->Size()) return false;
  Draw(*content, row, index);
  return true;
}
const Calls::Function kFillRow("FillRow", &FillRow);

void FillGrid(Ref grid, const FilledLists::Content& content) {
  for (int i = 0; i < content.Size() && grid; ++i) {
    if (i >= std::ssize(grid->children)) {
      Ref copy = Instantiate(grid->row, grid);
      if (!copy) break;
      copy->name = std::to_string(i + 1);
    }
    Ref cell = grid->children[i];
    cell->dataIndex = i;
    cell->active = true;
    Draw(content, cell, i);
  }
  for (int i = content.Size(); i < std::ssize(grid->children); ++i) grid->children[i]->active = false;
}

/// The row of this item stands first, or as near to the top as the end of the list allows.
void Turn(Ref list, const FilledLists::Content& content, int index) {
  const int columns = std::max(list->columns, 1), lines = (content.Size() + columns - 1) / columns;
  list->RefreshData(std::clamp(index / columns, 0, std::max(lines - list->visible, 0)));
}

/// The running event is the tap on a tab.
bool IsTabTapped(Ref list) {
  Ref tapped = ScriptHelp::LastCtrl;
  if (tapped->kind != Kind::Toggle || tapped->group.empty()) return false;
  while (tapped && tapped != list) tapped = tapped->parent;
  return !tapped;
}

}  // namespace

std::shared_ptr<FilledLists::Content> FilledLists::ContentOf(Ref list) {
  auto found = contents.find(list);
  return found == contents.end() ? nullptr : found->second;
}

Ref FilledLists::NextCell(Ref from) {
  Ref cell = from ? from->parent : ScriptHelp::LastCtrl;
  while (cell && !contents.contains(cell->parent)) cell = cell->parent;
  return cell;
}

void FilledLists::Show(Ref list, std::shared_ptr<Content> content) {
  if (!list) return;
  if (auto before = ContentOf(list)) content->chosen = content->Find(*before);
  else std::erase_if(contents, [](const auto& entry) { return !entry.first; });
  contents[list] = content;

  if (Ref parent = list->parent)
    for (Ref beside : parent->children)
      if (beside->name == "Empty" + list->name) beside->active = content->Size() == 0;
  if (list->kind != Kind::List) return FillGrid(list, *content);
  list->call = "FillRow";
  if (IsTabTapped(list)) ScrollTo(list, 0);
  else Turn(list, *content, list->first * std::max(list->columns, 1));
}

void ScrollTo(Ref list, int index) {
  if (!list || list->kind != Kind::List) return;
  const int columns = std::max(list->columns, 1);
  auto content = FilledLists::ContentOf(list);
  if (!content) return void(list->first = index / columns);  // for when it is filled
  index = std::clamp(index, 0, std::max(content->Size() - 1, 0));
  Turn(list, *content, index);
  // A finger may have moved the rows by a part of one.
  const int cell = index - list->first * columns;
  if (cell < std::ssize(list->children)) Touch::bringToTop(list->children[std::size_t(cell)]);
}

void ScrollToNewest(Ref list) {
  ScrollTo(list, std::numeric_limits<int>::max());
  for (Ref row : list->children | std::views::reverse)
    if (row->active) return Touch::bringToTop(row);
}

void Choose(Ref list, int index) {
  auto content = FilledLists::ContentOf(list);
  if (!content) return;
  content->chosen = index >= 0 && index < content->Size() ? index : -1;
  for (Ref cell : list->children) Mark(cell, cell->dataIndex == content->chosen && content->chosen >= 0);
}

void Choose(Ref list) {
  Ref cell = FilledLists::NextCell({});
  while (cell && cell->parent != list) cell = FilledLists::NextCell(cell);
  if (cell) Choose(list, cell->dataIndex);
}
