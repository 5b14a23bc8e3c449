// What a control is in the eyes of the arrangement, told by its kind, style and name.
#pragma once

#include <initializer_list>
#include <string_view>

#include "view/text.h"

namespace View {

enum class Part {
  Gone,     ///< does not show
  Cover,    ///< behind or around its whole parent
  Surface,  ///< an empty control that feels the finger on all the room that is left
  Badge,
  Dot,
  Title,
  Close,
  Tab,
  Button,
  Sign,    ///< a button without words
  Arrow,   ///< one that turns pages
  Icon,    ///< the picture of a thing
  Symbol,  ///< a small one beside a text
  Banner,
  Text,
  Bar,
  Check,
  Input,
  Card,
  Block,
  Scene,
  List,
  Scroll,
};
Part PartOf(const Object& object);

/// Whether the object's name holds one of the words, each beginning with a capital: "NewMark" has "New",
/// and "Renewal" has not.
bool Named(const Object& object, std::initializer_list<std::string_view> words);

bool HasPicture(const Object& object);
std::string_view PictureOf(const Object& object);
bool MarksChoice(const Object& object);

/// Mostly digits: an amount, not a word.
bool IsAmount(std::string_view text);

/// A text that has lines of its own, however short it is.
bool IsParagraph(const Object& label);

/// Lists that run to the side, and those of more columns, whose cells are the digits of a number.
bool RunsSideways(const Object& list);
constexpr int kMostColumns = 6;

/// A ground larger than its frame, on which things have places: the finger moves it to all sides.
bool IsMap(const Object& object);

/// How far down the places of its controls reach, also of those that don't show.
float FrameOf(const Object& object);

/// What a button says: its own text or that of a label in it.
std::string_view CaptionOf(const Object& object);

/// The button that matters, one of many, or the way out.
enum class Weight { Main, Plain, Quiet };
Weight WeightOf(const Object& button);

/// How a label speaks.
enum class Voice { Plain, Heading, Small, Value, Big, Logo };
Voice VoiceOf(const Object& label);

}  // namespace View
