/*
 * Builds a cartoon figure out of plain shapes for any character name, so that the same name gives
 * the same figure. Traits reduces the name to a number, looks up a card for it and makes a seed;
 * its Pick then chooses colours, hair, hats and weapons. AddHero or AddMonster appends the shapes
 * to a Drawing from back to front, so the order of their lines decides what covers what.
 * Coordinates lie around the middle of the body, with y growing downward and the head at about
 * -0.4. PaintPortrait places the result in a picture.
 */
#include "view/figure.h"

#include <algorithm>
#include <cctype>
#include <cmath>
#include <iterator>

#include "data/template/warriorcardtemplate.h"
#include "lib/text.h"
#include "view/signs.h"

namespace View {
namespace {

using glm::vec2;

// The counts given to Pick for these tables, 4, 8 and 7, must match their sizes. Adding or moving
// a colour changes how existing characters look.
const Color kSkins[] = {{1, 0.88, 0.76, 1}, {0.98, 0.82, 0.68, 1}, {0.86, 0.64, 0.48, 1}, {1, 0.9, 0.82, 1}};
const Color kHairs[] = {{1, 0.82, 0.36, 1}, {0.3, 0.22, 0.26, 1}, {0.82, 0.32, 0.2, 1}, {0.86, 0.92, 1, 1},
                        {0.5, 0.38, 0.88, 1}, {0.22, 0.62, 0.72, 1}, {0.98, 0.55, 0.68, 1},
                         {0.5, 0.33, 0.2, 1}};
const Color kCloths[] = {{0.86, 0.24, 0.26, 1}, {0.22, 0.45, 0.9, 1}, {0.2, 0.62, 0.36, 1},
    {0.55, 0.28, 0.82, 1},
                         {0.95, 0.62, 0.16, 1}, {0.3, 0.36, 0.5, 1}, {0.1, 0.6, 0.68, 1}};
const Color kGold(1, 0.86, 0.42, 1), kSteel(0.86, 0.91, 0.98, 1), kDark(0.14, 0.12, 0.22, 1), kWhite(1),
    kWood(0.62, 0.4, 0.22, 1);

/// The longest row of digits in a name.
std::string_view DigitsOf(std::string_view name) {
  // Of two rows equally long the later wins, so "12_34" gives "34". The result points into the
  // name, and is empty if that has no digits.
  std::string_view digits;
  for (std::size_t i = 0; i < name.size();) {
    std::size_t end = i;
    while (end < name.size() && std::isdigit(static_cast<unsigned char>(name[end]))) ++end;
    // The test for a row of at least one digit matters: without it, an empty row could replace an
    // empty result at every letter.
    if (end > i && end - i >= digits.size()) digits = name.substr(i, end - i);
    // The character at the end is no digit, so it can be skipped along with the row.
    i = end + 1;
  }
  return digits;
}

// A number from Pick is cast to this, so the values must run from 0 without gaps, and their count
// is the 6 given there.
enum Weapon { Sword, Staff, Bow, Hammer, Spear, Blades };

/// What tells one character from another. Pictures name a hero by its card, models by its avatar; an avatar's last
/// two digits count its looks.
struct Traits {
  unsigned seed;
  bool isMonster = false, isFemale;
  Weapon weapon;

  explicit Traits(std::string_view name) {
    std::string_view digits = DigitsOf(name);
    // Five digits are looked up as a card, whose avatar then replaces the number. Seven digits are
    // an avatar: 1100203 is looked up as 1100201, its first look.
    auto number = static_cast<Id>(GLToNumber(digits));
    const auto* card = digits.size() == 5 ? Find<WarriorCardTemplate>(int(number)) : nullptr;
    if (card) number = card->avatarID;
    else if (digits.size() == 7) card = FindBy<&WarriorCardTemplate::avatarID>(number / 100 * 100 + 1);
    isMonster = digits.size() == 7 && digits.starts_with("12");
    // Dropping the last two digits gives all looks of an avatar one seed: 1100201 and 1100203 both
    // hash "11002". A card found by its own number takes the same path through its avatar, so both
    // pictures of a hero agree.
    seed = HashOf(number > 1'000'000 ? std::to_string(number / 100) : digits.empty() ? name : digits);
    // Pick reads the seed, so this and the weapon can't be chosen before it is set. The card
    // decides where there is one; otherwise it is an even chance.
    isFemale = card ? card->sex == 1 : Pick(20, 2);
    weapon = Weapon(Pick(8, 6));
    if (!card) return;
    // Sword stands twice among the heavy ones, which gives it two of the four picks. The job
    // compared below is the Chinese word for a tank.
    const Weapon heavy[] = {Sword, Hammer, Sword, Spear}, quick[] = {Bow, Blades, Spear, Sword};
    weapon = card->attack_type == 1 ? Staff : card->jobName == "坦克" ? heavy[Pick(8, 4)] : quick[Pick(8, 4)];
  }
  /// A number below `count` that is this character's own for each `what`.
  unsigned Pick(unsigned what, unsigned count) const {
    // The products are meant to wrap around, which unsigned numbers do by definition. A new
    // feature needs a `what` of its own: sharing one ties two choices together, and changing one
    // or its count alters existing figures.
    unsigned mixed = (seed + what * 0x9E3779B9u) * 2246822519u;
    return (mixed ^ mixed >> 15) * 3266489917u % 65521 % count;
  }
};

void Add(Drawing& drawing, Shape shape, Color top,
    Color bottom) { drawing.push_back({std::move(shape), top, bottom}); }
// With a single colour the lower end is a darker shade of it, which makes flat shapes look round.
void Add(Drawing& drawing, Shape shape, Color color) { Add(drawing, std::move(shape), color,
    Darker(color, 0.78f)); }

// The eye at `at` is mirrored to the other side; `size` scales the eye but not its distance from
// the middle.
void AddEyes(Drawing& d, vec2 at, float size, Color iris) {
  Add(d, Mirrored(Ellipse(at, vec2(0.085f, 0.115f) * size)), kDark, kDark);
  Add(d, Mirrored(Ellipse(at + vec2(0, 0.035f) * size, vec2(0.06f, 0.07f) * size)), iris,
      iris * Color(1.3, 1.3, 1.3, 1));
  // The glints aren't mirrored, so that both sit to the left within their eye, as from one light:
  // for an x of 0.17 and size 1 they lie at -0.195 and 0.145.
  for (float x : {-at.x, at.x}) Add(d, Circle({x - 0.025f * size, at.y - 0.045f * size}, 0.032f * size),
      kWhite, kWhite);
}

void AddWeapon(Drawing& d, Weapon kind, Color glow) {
  // About where AddHero paints the right hand, which then covers the grip. A weapon moved away
  // from here would float beside it.
  vec2 hand(0.5f, 0.3f);
  switch (kind) {
    case Sword:
      Add(d, Polygon({{0.52f, 0.2f}, {0.72f, -0.72f}, {0.84f, -0.9f}, {0.88f, -0.68f}, {0.66f, 0.24f}},
          0.02f), kWhite, {0.62, 0.74, 0.95, 1});
      Add(d, Line({0.44f, 0.16f}, {0.76f, 0.24f}, 0.045f), kGold);
      Add(d, Line(hand, {0.52f, 0.46f}, 0.04f), kWood);
      break;
    case Staff:
      Add(d, Line({0.62f, 0.92f}, {0.62f, -0.62f}, 0.04f), kWood);
      Add(d, Ring({0.62f, -0.78f}, 0.16f, 0.035f), kGold);
      Add(d, Circle({0.62f, -0.78f}, 0.1f), kWhite, glow);
      break;
    case Bow:
      // The ring loses all that is left of 0.5, which leaves an arc to the right. The string runs
      // along that same edge, between the ends of the arc.
      Add(d, Cut(Ring({0.36f, 0.1f}, 0.52f, 0.045f),
          Polygon({{-0.4f, -0.9f}, {0.5f, -0.9f}, {0.5f, 1}, {-0.4f, 1}}, 0)), kGold);
      Add(d, Line({0.5f, -0.38f}, {0.5f, 0.58f}, 0.012f), kWhite);
      break;
    case Hammer:
      Add(d, Line({0.5f, 0.55f}, {0.74f, -0.5f}, 0.045f), kWood);
      Add(d, Polygon({{0.5f, -0.78f}, {1.0f, -0.66f}, {0.94f, -0.36f}, {0.44f, -0.48f}}, 0.04f), kSteel,
          {0.42, 0.48, 0.62, 1});
      break;
    case Spear:
      Add(d, Line({0.5f, 0.9f}, {0.74f, -0.62f}, 0.033f), kWood);
      Add(d, Polygon({{0.66f, -0.6f}, {0.8f, -1.02f}, {0.86f, -0.56f}}, 0.02f), kWhite, {0.6, 0.72, 0.95, 1});
      Add(d, Line({0.66f, -0.52f}, {0.82f, -0.5f}, 0.04f), {0.9, 0.25, 0.25, 1});
      break;
    case Blades:
      // One blade for either hand, with x as the sign of the side.
      for (float x : {-1.f, 1.f}) {
        Add(d, Polygon({{x * 0.46f, 0.32f}, {x * 0.86f, -0.16f}, {x * 0.92f, -0.2f}, {x * 0.6f, 0.42f}},
            0.02f), kWhite, {0.62, 0.74, 0.95, 1});
        Add(d, Line({x * 0.42f, 0.26f}, {x * 0.62f, 0.44f}, 0.035f), kGold);
      }
  }
}

void AddHero(Drawing& d, const Traits& traits) {
  Color skin = kSkins[traits.Pick(1, 4)], hair = kHairs[traits.Pick(2, 8)],
      cloth = kCloths[traits.Pick(3, 7)];
  // The second colour is 1 to 5 places further on in a table of 7, so it can't be the first again:
  // from 5 with a pick of 4 it is (5 + 1 + 4) % 7, which is 3.
  Color second = kCloths[(traits.Pick(3, 7) + 1 + traits.Pick(4, 5)) % 7], metal = traits.Pick(5, 2) ? kGold
      : kSteel;
  // A staff brings the robe with it. Two of the three picks give a cape.
  bool isFemale = traits.isFemale, robe = traits.weapon == Staff, cape = traits.Pick(9, 3) > 0;
  enum { None, Long, Tail } back = isFemale ? (traits.Pick(6, 3) ? Long : Tail) : None;
  // The third fringe, the one that stands up, is left out for women. Of the 8 hats, 5 to 7 mean a
  // bare head.
  unsigned fringe = traits.Pick(11, isFemale ? 2 : 3), hat = traits.Pick(7, 8);

  // Cape, long hair and most weapons come before the body, so that they lie behind it.
  if (cape) Add(d, Curve({{-0.26f, 0}, {0.26f, 0}, {0.4f, 0.4f}, {0.68f, 0.9f}, {0.24f, 0.76f}, {0, 0.92f},
      {-0.24f, 0.76f}, {-0.68f, 0.9f}, {-0.4f, 0.4f}}), second, Darker(second, 0.45f));
  if (back == Long) Add(d, Curve({{-0.5f, -0.8f}, {0.5f, -0.8f}, {0.56f, -0.1f}, {0.7f, 0.36f},
      {0.24f, 0.42f}, {-0.24f, 0.42f}, {-0.7f, 0.36f}, {-0.56f, -0.1f}}), hair, Darker(hair));
  if (back == Tail) Add(d, Both(Line({0.3f, -0.74f}, {0.66f, -0.5f}, 0.13f),
      Line({0.66f, -0.5f}, {0.7f, 0.05f}, 0.1f)), hair, Darker(hair));
  if (traits.weapon != Blades) AddWeapon(d, traits.weapon, cloth);

  if (robe) {
    Add(d, Polygon({{-0.2f, 0.05f}, {0.2f, 0.05f}, {0.4f, 0.92f}, {-0.4f, 0.92f}}), cloth, Darker(cloth));
    Add(d, Polygon({{-0.06f, 0.1f}, {0.06f, 0.1f}, {0.1f, 0.92f}, {-0.1f, 0.92f}}, 0), metal);
  } else {
    // Legs, then boots, then the tunic, whose hem hides where the legs begin.
    Add(d, Mirrored(Line({0.14f, 0.52f}, {0.17f, 0.8f}, 0.1f)), Darker(second, 0.7f));
    Add(d, Mirrored(Both(Line({0.17f, 0.76f}, {0.17f, 0.9f}, 0.115f),
        Line({0.17f, 0.92f}, {0.25f, 0.93f}, 0.075f))), metal, Darker(metal, 0.55f));
    Add(d, Curve({{-0.3f, 0}, {0.3f, 0}, {0.26f, 0.22f}, {0.2f, 0.42f}, {0.42f, 0.7f}, {0, 0.66f},
        {-0.42f, 0.7f}, {-0.2f, 0.42f}, {-0.26f, 0.22f}}), cloth, Darker(cloth));
    Add(d, Polygon({{-0.12f, 0.08f}, {0.12f, 0.08f}, {0, 0.32f}}, 0.02f), metal);
  }
  Add(d, Line({-0.22f, 0.44f}, {0.22f, 0.44f}, 0.045f), kWood);
  Add(d, Circle({0, 0.44f}, 0.065f), kGold);
  Add(d, Line({0.28f, 0.14f}, {0.48f, 0.3f}, 0.085f), cloth, Darker(cloth));
  Add(d, Line({-0.28f, 0.14f}, {-0.44f, 0.4f}, 0.085f), cloth, Darker(cloth));
  // The hands follow the sleeves and the weapon, so that they close around its shaft.
  Add(d, Circle({0.5f, 0.31f}, 0.09f), skin);
  Add(d, Circle({-0.46f, 0.43f}, 0.09f), skin);
  if (!robe) Add(d, Mirrored(Ellipse({0.3f, 0.1f}, {0.16f, 0.12f})), metal, Darker(metal, 0.55f));
  // Blades are held in front, so they wait until the hands are painted.
  if (traits.weapon == Blades) AddWeapon(d, traits.weapon, cloth);
  // Two of three swordsmen carry a shield. It comes after the left hand and covers it.
  if (traits.weapon == Sword && traits.Pick(10, 3)) {
    Add(d, Polygon({{-0.72f, 0.12f}, {-0.24f, 0.12f}, {-0.26f, 0.5f}, {-0.48f, 0.72f}, {-0.7f, 0.5f}}, 0.05f),
        metal, Darker(metal, 0.5f));
    Add(d, Polygon({{-0.64f, 0.2f}, {-0.32f, 0.2f}, {-0.34f, 0.46f}, {-0.48f, 0.6f}, {-0.62f, 0.46f}}, 0.02f),
        cloth);
  }

  // The head.
  Add(d, Mirrored(Ellipse({0.45f, -0.36f}, {0.07f, 0.1f})), Darker(skin, 0.9f));
  Add(d, Ellipse({0, -0.4f}, {0.44f, 0.42f}), skin, Darker(skin, 0.9f));
  AddEyes(d, {0.17f, -0.33f}, 1, second);
  Add(d, Mirrored(Ellipse({0.29f, -0.2f}, {0.06f, 0.035f})), {1, 0.5, 0.45, 0.45}, {1, 0.5, 0.45, 0.45});
  // Cutting the ellipse off just below its centre leaves the lower half: an open, smiling mouth.
  Add(d, Cut(Ellipse({0, -0.17f}, {0.08f, 0.07f}),
      Polygon({{-0.2f, -0.3f}, {0.2f, -0.3f}, {0.2f, -0.165f}, {-0.2f, -0.165f}}, 0)), {0.72, 0.2, 0.22, 1},
      {0.9, 0.42, 0.4, 1});
  Add(d, Mirrored(Line({0.1f, -0.5f}, {0.24f, -0.49f}, 0.018f)), Darker(hair, 0.5f));
  // Hair covers the skull but for the face, whose upper edge is the fringe.
  const std::vector<vec2> faces[] = {
      {{-0.42f, 0.2f}, {-0.44f, -0.36f}, {-0.34f, -0.56f}, {-0.24f, -0.4f}, {-0.1f, -0.6f}, {0.02f, -0.42f},
       {0.16f, -0.62f}, {0.28f, -0.42f}, {0.38f, -0.56f}, {0.44f, -0.36f}, {0.42f, 0.2f}},
      {{-0.42f, 0.2f}, {-0.44f, -0.3f}, {-0.34f, -0.52f}, {0.06f, -0.68f}, {0.3f, -0.5f}, {0.44f, -0.3f},
       {0.42f, 0.2f}},
      {{-0.42f, 0.2f}, {-0.46f, -0.44f}, {-0.2f, -0.7f}, {0.1f, -0.44f}, {0.2f, -0.66f}, {0.44f, -0.4f},
       {0.42f, 0.2f}}};
  // The face is cut out of the skull, so the skin painted before shows through. The fringe is the
  // index here and must stay below 3.
  Shape hairShape = Cut(Ellipse({0, -0.46f}, {0.51f, 0.5f}), Curve(faces[fringe]));
  // Nothing of this shape may hang below -0.3, or it would cover the cheeks; long hair was painted
  // behind the head.
  hairShape = Cut(hairShape, Polygon({{-0.7f, -0.3f}, {0.7f, -0.3f}, {0.7f, 0.3f}, {-0.7f, 0.3f}}, 0));
  if (fringe == 2) {  // it stands up
    // The tufts lean outward by half their x, and the outer ones are lower: at -0.4 the tip is at
    // about -1.06, at -0.12 at -1.15. Their feet vanish under the hair that follows.
    for (float x : {-0.4f, -0.12f, 0.18f, 0.42f})
      Add(d, Curve({{x - 0.2f, -0.72f}, {x + x * 0.5f - 0.02f, -1.16f + x * x * 0.6f},
          {x + x * 0.5f + 0.05f, -1.16f + x * x * 0.6f}, {x + 0.18f, -0.72f}}),
          hair * Color(1.1, 1.1, 1.1, 1), Darker(hair, 0.85f));
  }
  Add(d, hairShape, hair * Color(1.1, 1.1, 1.1, 1), Darker(hair, 0.74f));
  Add(d, Line({-0.2f, -0.8f}, {0.06f, -0.86f}, 0.03f), {1, 1, 1, 0.5}, {1, 1, 1, 0.3});

  switch (hat) {
    case 0:  // circlet
      Add(d, Line({-0.42f, -0.62f}, {0.42f, -0.62f}, 0.035f), metal);
      Add(d, Polygon({{0, -0.74f}, {0.08f, -0.62f}, {0, -0.5f}, {-0.08f, -0.62f}}, 0.01f), cloth);
      break;
    case 1:  // helmet
      // A little wider than the hair, 0.53 against 0.51, so that none looks out at the sides. The
      // lower half is cut away to free the face.
      Add(d, Cut(Ellipse({0, -0.48f}, {0.53f, 0.52f}),
          Polygon({{-0.6f, -0.5f}, {0.6f, -0.5f}, {0.6f, 0.4f}, {-0.6f, 0.4f}}, 0)), metal,
          Darker(metal, 0.5f));
      Add(d, Line({0, -1.0f}, {0, -0.6f}, 0.06f), cloth);
      Add(d, Mirrored(Polygon({{0.48f, -0.72f}, {0.78f, -1.04f}, {0.56f, -0.54f}}, 0.03f)), kWhite,
          {0.75, 0.75, 0.85, 1});
      break;
    case 2:  // wizard's hat
      // Without a robe this pick leaves the head bare. The brim comes after the cone and hides its
      // lower edge.
      if (robe) {
        Add(d, Polygon({{-0.36f, -0.66f}, {0.06f, -1.24f}, {0.3f, -1.14f}, {0.38f, -0.66f}}, 0.05f), cloth,
            Darker(cloth));
        Add(d, Ellipse({0, -0.66f}, {0.66f, 0.11f}), cloth, Darker(cloth, 0.7f));
        Add(d, Line({-0.34f, -0.74f}, {0.36f, -0.74f}, 0.035f), metal);
      }
      break;
    case 3:  // ears of a cat
      Add(d, Mirrored(Polygon({{0.2f, -0.84f}, {0.44f, -1.14f}, {0.5f, -0.7f}}, 0.04f)), hair, Darker(hair));
      Add(d, Mirrored(Polygon({{0.3f, -0.86f}, {0.42f, -1.02f}, {0.44f, -0.78f}}, 0.01f)),
          {1, 0.72, 0.72, 1});
      break;
    case 4:  // goggles
      Add(d, Line({-0.46f, -0.66f}, {0.46f, -0.66f}, 0.04f), kDark);
      Add(d, Mirrored(Circle({0.17f, -0.68f}, 0.13f)), metal);
      Add(d, Mirrored(Circle({0.17f, -0.68f}, 0.085f)), {0.6, 0.95, 1, 1}, {0.1, 0.4, 0.7, 1});
      break;
    default: break;
  }
}

void AddMonster(Drawing& d, const Traits& traits) {
  // Both colours are picked from one table and may be the same. The numbers 1 to 3 also serve
  // heroes, but a figure is either one or the other.
  Color hide = kCloths[traits.Pick(1, 7)] * Color(0.85, 0.85, 0.85, 1), light = kCloths[traits.Pick(2, 7)],
      eye(1, 0.85, 0.2, 1);
  switch (traits.Pick(3, 5)) {
    case 0:  // machine
      Add(d, Mirrored(Line({0.2f, 0.5f}, {0.24f, 0.86f}, 0.09f)), {0.4, 0.45, 0.58, 1});
      Add(d, Mirrored(Polygon({{0.1f, 0.84f}, {0.38f, 0.84f}, {0.42f, 0.98f}, {0.08f, 0.98f}}, 0.02f)),
          kSteel, {0.35, 0.4, 0.52, 1});
      Add(d, Mirrored(Both(Line({0.42f, 0.05f}, {0.62f, 0.3f}, 0.09f),
          Line({0.62f, 0.3f}, {0.56f, 0.56f}, 0.12f))), {0.5, 0.55, 0.68, 1});
      Add(d, Polygon({{-0.4f, -0.1f}, {0.4f, -0.1f}, {0.32f, 0.56f}, {-0.32f, 0.56f}}, 0.06f), hide,
          Darker(hide, 0.5f));
      Add(d, Circle({0, 0.2f}, 0.14f), kWhite, light);
      Add(d, Line({0, -0.8f}, {0, -1.0f}, 0.03f), kSteel);
      Add(d, Circle({0, -1.04f}, 0.07f), {1, 0.4, 0.3, 1});
      // The head hides the foot of the antenna; the dark visor goes on it, and the eyes on that.
      Add(d, Polygon({{-0.44f, -0.78f}, {0.44f, -0.78f}, {0.5f, -0.2f}, {-0.5f, -0.2f}}, 0.08f), kSteel,
          {0.45, 0.5, 0.64, 1});
      Add(d, Polygon({{-0.36f, -0.6f}, {0.36f, -0.6f}, {0.36f, -0.36f}, {-0.36f, -0.36f}}, 0.05f), kDark,
          kDark);
      Add(d, Mirrored(Ellipse({0.18f, -0.48f}, {0.09f, 0.06f})), {1, 0.5, 0.3, 1}, {1, 0.2, 0.1, 1});
      break;
    case 1:  // beast
      // The tail comes first, to lie behind the body.
      Add(d, Line({0.3f, 0.6f}, {0.74f, 0.2f}, 0.1f), hide);
      Add(d, Mirrored(Line({0.2f, 0.5f}, {0.24f, 0.88f}, 0.13f)), Darker(hide, 0.8f));
      Add(d, Ellipse({0, 0.36f}, {0.42f, 0.4f}), hide, Darker(hide, 0.5f));
      Add(d, Ellipse({0, 0.44f}, {0.24f, 0.26f}), {0.96, 0.88, 0.74, 1});
      Add(d, Mirrored(Polygon({{0.22f, -0.66f}, {0.54f, -1.08f}, {0.58f, -0.44f}}, 0.05f)), hide,
          Darker(hide));
      Add(d, Ellipse({0, -0.34f}, {0.54f, 0.44f}), hide, Darker(hide, 0.7f));
      Add(d, Ellipse({0, -0.14f}, {0.28f, 0.2f}), {0.96, 0.88, 0.74, 1});
      Add(d, Ellipse({0, -0.24f}, {0.09f, 0.06f}), kDark, kDark);
      Add(d, Mirrored(Polygon({{0.06f, -0.08f}, {0.14f, -0.08f}, {0.1f, 0.06f}}, 0.005f)), kWhite, kWhite);
      Add(d, Mirrored(Polygon({{0.12f, -0.46f}, {0.34f, -0.56f}, {0.32f, -0.38f}}, 0.03f)), eye,
          {1, 0.5, 0.1, 1});
      // Upright pupils, painted last so that they stay on top of the eyes.
      Add(d, Mirrored(Line({0.21f, -0.5f}, {0.21f, -0.42f}, 0.025f)), kDark, kDark);
      break;
    case 2:  // spirit with wings
      Add(d, Mirrored(Polygon({{0.2f, -0.05f}, {0.94f, -0.62f}, {0.88f, -0.12f}, {0.98f, 0.14f},
          {0.7f, 0.12f}, {0.6f, 0.36f}, {0.34f, 0.2f}}, 0.03f)), light, Darker(light, 0.5f));
      // The lower edge is uneven on purpose of shape, so it is spelled out point by point and not
      // mirrored.
      Add(d, Polygon({{-0.4f, -0.2f}, {0.4f, -0.2f}, {0.3f, 0.4f}, {0.1f, 0.5f}, {0.06f, 0.84f},
          {-0.14f, 0.52f}, {-0.32f, 0.36f}}, 0.08f), hide, Darker(hide, 0.45f));
      Add(d, Circle({0, -0.3f}, 0.46f), hide * Color(1.15, 1.15, 1.15, 1), Darker(hide, 0.7f));
      Add(d, Mirrored(Polygon({{0.2f, -0.68f}, {0.34f, -1.08f}, {0.44f, -0.54f}}, 0.03f)), kDark);
      AddEyes(d, {0.18f, -0.3f}, 1.25f, {1, 0.3, 0.3, 1});
      Add(d, Polygon({{-0.16f, -0.08f}, {0.16f, -0.08f}, {0, 0.04f}}, 0.02f), kDark, kDark);
      break;
    case 3:  // blob
      // The star lies behind the round body, and its points look out around it.
      Add(d, Star(11, 0.86f, 0.64f, {0, 0.26f}), hide, Darker(hide, 0.5f));
      Add(d, Ellipse({0, 0.3f}, {0.68f, 0.64f}), hide * Color(1.25, 1.25, 1.25, 1), Darker(hide, 0.75f));
      Add(d, Ellipse({-0.26f, -0.06f}, {0.16f, 0.09f}), {1, 1, 1, 0.6}, {1, 1, 1, 0.2});
      AddEyes(d, {0.22f, 0.2f}, 1.6f, eye);
      Add(d, Polygon({{-0.2f, 0.48f}, {0.2f, 0.48f}, {0.1f, 0.64f}, {-0.1f, 0.64f}}, 0.03f), kDark,
          {0.6, 0.1, 0.15, 1});
      Add(d, Mirrored(Polygon({{0.06f, 0.47f}, {0.16f, 0.47f}, {0.11f, 0.56f}}, 0)), kWhite, kWhite);
      break;
    default:  // masked one
      Add(d, Line({0.48f, 0.34f}, {0.8f, -0.5f}, 0.09f), kWood, Darker(kWood));
      Add(d, Mirrored(Line({0.14f, 0.54f}, {0.18f, 0.88f}, 0.12f)), kDark, {0.3, 0.28, 0.4, 1});
      Add(d, Polygon({{-0.3f, 0.0f}, {0.3f, 0.0f}, {0.34f, 0.62f}, {-0.34f, 0.62f}}, 0.06f), hide,
          Darker(hide, 0.5f));
      Add(d, Line({-0.3f, 0.04f}, {0.3f, 0.5f}, 0.05f), kWood);
      Add(d, Mirrored(Line({0.32f, 0.12f}, {0.5f, 0.34f}, 0.1f)), hide, Darker(hide, 0.6f));
      // Painted after the club, so that the right hand covers its lower end.
      Add(d, Mirrored(Circle({0.5f, 0.36f}, 0.1f)), {0.86, 0.64, 0.48, 1});
      Add(d, Ellipse({0, -0.42f}, {0.5f, 0.48f}), Darker(hide, 0.7f), Darker(hide, 0.4f));
      // The pale mask leaves a rim of the dark head around it, and the slits for the eyes come on
      // top.
      Add(d, Polygon({{-0.34f, -0.62f}, {0.34f, -0.62f}, {0.3f, -0.16f}, {0, 0.0f}, {-0.3f, -0.16f}}, 0.05f),
          {0.97, 0.93, 0.85, 1}, {0.76, 0.7, 0.62, 1});
      Add(d, Mirrored(Polygon({{0.07f, -0.4f}, {0.27f, -0.5f}, {0.25f, -0.32f}}, 0.02f)), kDark,
          {0.8, 0.1, 0.1, 1});
      Add(d, Line({-0.12f, -0.14f}, {0.12f, -0.14f}, 0.02f), kDark);
  }
}

}  // namespace

bool IsSomebody(std::string_view picture) {
  // Without a slash rfind gives npos, and adding 1 wraps to 0, which takes the whole name. Folders
  // don't count, so a number in one makes nobody.
  std::string name = ToLower(picture.substr(picture.rfind('/') + 1));
  // Without a number a hero is the idea of one: a sign.
  return HasWord(name, "head,half") ||
         (name.find_first_of("0123456789") != name.npos && HasWord(name,
             "face,hero,avatar,role,player,warrior,npc,monster"));
}

Drawing FigureOf(std::string_view name) {
  Traits traits(name);
  Drawing drawing;
  if (traits.isMonster) AddMonster(drawing, traits);
  else AddHero(drawing, traits);
  return drawing;
}

void PaintPortrait(Picture& picture, std::string_view name) {
  // Measured by the shorter side: at 200 by 200 the middle of the body goes to 100, 156 with a
  // size of 148. It sits that low to bring the head, which lies above it, toward the middle of the
  // picture.
  float size = float(std::min(picture.width, picture.height));
  PaintDrawing(picture, FigureOf(name), {float(picture.width) / 2, size * 0.5f + size * 0.28f}, size * 0.74f,
      0.05f);
}

}  // namespace View
