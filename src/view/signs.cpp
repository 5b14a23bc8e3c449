/*
 * Turns the name of a picture into a drawing and paints it. Small functions build the drawings
 * from layered strokes, later ones over earlier ones. SignOf chooses among them by the start of
 * the name, then by words in it, then by what the item with that icon is called, and at last by a
 * hash, so that a name keeps its sign. PaintTile sets the sign or a portrait on a coloured ground,
 * and PaintSign paints a sign alone. QualityOf reads from a name the grade that PaintTile can take
 * as its colour.
 */
#include "view/signs.h"

#include <algorithm>
#include <cctype>
#include <cmath>
#include <glm/geometric.hpp>

#include "data/template/itemtemplate.h"
#include "lib/text.h"
#include "view/figure.h"

namespace View {
namespace {

using glm::vec2;
using Sign = Drawing;

// Names ending in 1 are the light colour for the top of a stroke, those in 2 the deeper one for
// the bottom.
const Color kGold1(1, 0.91, 0.5, 1), kGold2(0.93, 0.6, 0.12, 1), kBronze(0.62, 0.36, 0.1, 1);
const Color kSteel1(0.95, 0.98, 1, 1), kSteel2(0.58, 0.68, 0.84, 1), kDark(0.12, 0.15, 0.28, 1);
const Color kRed1(1, 0.5, 0.42, 1), kRed2(0.83, 0.1, 0.17, 1), kWhite(1), kSky1(0.72, 0.95, 1, 1),
    kSky2(0.14, 0.5, 0.95, 1);
const Color kGreen1(0.66, 1, 0.5, 1), kGreen2(0.1, 0.62, 0.26, 1), kViolet1(0.9, 0.68, 1, 1),
    kViolet2(0.5, 0.2, 0.85, 1);
const Color kWood1(0.78, 0.5, 0.28, 1), kWood2(0.45, 0.25, 0.13, 1), kPaper1(1, 0.96, 0.84, 1),
    kPaper2(0.87, 0.75, 0.52, 1);

// The upper disc is smaller by 0.12 and sits 0.04 higher, so the rim is 0.08 wide at the top and
// 0.16 at the bottom, which makes the coin look thick.
Sign Coin() {
  return {{Circle({0, 0}, 0.78f), kGold2, kBronze}, {Circle({0, -0.04f}, 0.66f), kGold1, kGold2},
          {Star(4, 0.4f, 0.17f), kGold2, kBronze}};
}
// GemOf recolours the first two strokes by their index, so their order must stay. The third is a
// half clear reflection and keeps its white.
Sign Gem() {
  return {{Polygon({{-0.48f, -0.6f}, {0.48f, -0.6f}, {0.82f, -0.16f}, {0, 0.76f}, {-0.82f, -0.16f}}), kSky1,
          kSky2},
          {Polygon({{-0.3f, -0.16f}, {0.3f, -0.16f}, {0, 0.66f}}, 0), {0.5, 0.85, 1, 1},
           {0.1, 0.35, 0.85, 1}},
          {Polygon({{-0.42f, -0.52f}, {0.0f, -0.52f}, {-0.28f, -0.2f}, {-0.68f, -0.2f}}, 0), {1, 1, 1, 0.75},
           {1, 1, 1, 0.4}}};
}
// The inner star is partly clear: it brightens the middle and gets no dark rim from PaintDrawing.
Sign StarSign() {
  return {{Star(5, 0.86f, 0.4f, {0, 0.05f}), kGold1, kGold2},
          {Star(5, 0.45f, 0.2f, {0, 0.03f}), {1, 1, 0.85, 0.8}, {1, 0.9, 0.5, 0.3}}};
}
Sign Bolt() {
  return {{Polygon({{0.22f, -0.85f}, {-0.5f, 0.12f}, {-0.06f, 0.12f}, {-0.24f, 0.85f}, {0.52f, -0.18f},
          {0.06f, -0.18f}}), {1, 1, 0.6, 1}, {1, 0.62, 0.08, 1}}};
}
Sign Heart() {
  // Only the right half is described. The circle reaches from 0.36 - 0.4 = -0.04, past the middle
  // line, so the halves meet without a gap.
  Shape shape = Mirrored(Both(Circle({0.36f, -0.24f}, 0.4f),
      Polygon({{0, -0.3f}, {0.7f, 0.0f}, {0, 0.78f}}, 0.03f)));
  // The reflection stands outside Mirrored, so that it shows on the left only.
  return {{shape, kRed1, kRed2}, {Circle({-0.38f, -0.34f}, 0.13f), {1, 1, 1, 0.8}, {1, 1, 1, 0.5}}};
}
Sign Sword() {
  // The crosspiece comes after the blade and hides its blunt lower end.
  return {{Polygon({{0.78f, -0.8f}, {0.74f, -0.46f}, {-0.2f, 0.44f}, {-0.42f, 0.22f}, {0.46f, -0.74f}}),
          kSteel1, kSteel2},
          {Line({0.66f, -0.68f}, {-0.24f, 0.26f}, 0.025f), kSteel2, kDark},
          {Line({-0.62f, 0.04f}, {-0.02f, 0.62f}, 0.09f), kGold1, kGold2},
          {Line({-0.4f, 0.42f}, {-0.68f, 0.7f}, 0.09f), kWood1, kWood2},
          {Circle({-0.73f, 0.75f}, 0.12f), kGold1, kGold2}};
}
Sign Shield() {
  // The corner at x = -0.2 never shows, as Mirrored asks only for points with x >= 0. It pulls the
  // polygon over the middle line, which would otherwise be a rim and leave a seam.
  return {{Mirrored(Polygon({{0, -0.82f}, {0.68f, -0.58f}, {0.62f, 0.12f}, {0, 0.82f}, {-0.2f, 0}})), kSteel1,
          kSteel2},
          {Mirrored(Polygon({{0, -0.6f}, {0.48f, -0.43f}, {0.43f, 0.05f}, {0, 0.56f}, {-0.2f, 0}})), kSky2,
           {0.08, 0.2, 0.55, 1}},
          {Star(4, 0.34f, 0.12f, {0, -0.08f}), kGold1, kGold2}};
}
// The cut takes away everything of the inner circle above y = 0.02, which gives the liquid a level
// surface. The glass has an alpha of 0.9 and so gets no dark rim.
Sign Potion(Color top, Color bottom) {
  return {{Circle({0, 0.22f}, 0.58f), {0.85, 0.95, 1, 0.9}, {0.6, 0.75, 0.95, 0.9}},
          {Line({0, -0.25f}, {0, -0.55f}, 0.2f), {0.9, 0.97, 1, 0.9}, {0.7, 0.82, 0.95, 0.9}},
          {Cut(Circle({0, 0.22f}, 0.48f), Polygon({{-0.6f, -0.4f}, {0.6f, -0.4f}, {0.6f, 0.02f},
           {-0.6f, 0.02f}}, 0)), top, bottom},
          {Line({-0.14f, -0.72f}, {0.14f, -0.72f}, 0.11f), kWood1, kWood2},
           {Circle({-0.2f, 0.12f}, 0.1f), {1, 1, 1, 0.8}, {1, 1, 1, 0.6}}};
}
Sign Book() {
  return {{Polygon({{-0.6f, -0.72f}, {0.6f, -0.72f}, {0.6f, 0.72f}, {-0.6f, 0.72f}}), kViolet2,
          {0.28, 0.1, 0.5, 1}},
          {Polygon({{-0.44f, 0.5f}, {0.58f, 0.5f}, {0.58f, 0.66f}, {-0.44f, 0.66f}}, 0), kPaper1, kPaper2},
          {Star(4, 0.34f, 0.13f, {0.05f, -0.15f}), kGold1, kGold2},
           {Line({-0.5f, -0.7f}, {-0.5f, 0.7f}, 0.05f), kGold1, kGold2}};
}
Sign Scroll() {
  return {{Polygon({{-0.5f, -0.62f}, {0.5f, -0.62f}, {0.5f, 0.62f}, {-0.5f, 0.62f}}), kPaper1, kPaper2},
          {Line({-0.62f, -0.66f}, {0.62f, -0.66f}, 0.13f), kWood1, kWood2},
          {Line({-0.62f, 0.66f}, {0.62f, 0.66f}, 0.13f), kWood1, kWood2},
           {Line({-0.28f, -0.26f}, {0.28f, -0.26f}, 0.04f), kWood2, kWood2},
          {Line({-0.28f, 0.0f}, {0.28f, 0.0f}, 0.04f), kWood2, kWood2},
           {Line({-0.28f, 0.26f}, {0.1f, 0.26f}, 0.04f), kWood2, kWood2}};
}
// The bands cross both lid and body and so follow them; the lock comes last, over the band along
// the joint.
Sign Chest() {
  return {{Polygon({{-0.74f, -0.08f}, {0.74f, -0.08f}, {0.66f, 0.68f}, {-0.66f, 0.68f}}), kWood1, kWood2},
          {Polygon({{-0.74f, -0.12f}, {-0.6f, -0.58f}, {0.6f, -0.58f}, {0.74f, -0.12f}}),
           {0.88, 0.58, 0.3, 1}, kWood1},
          {Line({-0.76f, -0.1f}, {0.76f, -0.1f}, 0.07f), kGold1, kGold2},
           {Line({-0.44f, -0.56f}, {-0.44f, 0.66f}, 0.06f), kGold1, kGold2},
          {Line({0.44f, -0.56f}, {0.44f, 0.66f}, 0.06f), kGold1, kGold2},
           {Circle({0, -0.02f}, 0.17f), kGold1, kGold2}, {Circle({0, 0}, 0.06f), kDark, kDark}};
}
// The shaft starts 0.34 from the ring's centre and is round with 0.1, so it begins at 0.24. The
// ring spans 0.19 to 0.41: the two join and the hole stays open.
Sign Key() {
  return {{Ring({-0.38f, -0.38f}, 0.3f, 0.11f), kGold1, kGold2},
          {Line({-0.14f, -0.14f}, {0.62f, 0.62f}, 0.1f), kGold1, kGold2},
          {Line({0.4f, 0.4f}, {0.6f, 0.2f}, 0.08f), kGold1, kGold2},
           {Line({0.6f, 0.6f}, {0.8f, 0.4f}, 0.08f), kGold1, kGold2}};
}
Sign Crown() {
  return {{Polygon({{-0.76f, -0.42f}, {-0.34f, -0.02f}, {0, -0.66f}, {0.34f, -0.02f}, {0.76f, -0.42f},
          {0.6f, 0.56f}, {-0.6f, 0.56f}}), kGold1, kGold2},
          {Circle({0, 0.28f}, 0.13f), kRed1, kRed2}, {Circle({-0.36f, 0.3f}, 0.08f), kSky1, kSky2},
           {Circle({0.36f, 0.3f}, 0.08f), kSky1, kSky2},
          {Circle({0, -0.7f}, 0.1f), kGold1, kGold2}, {Circle({-0.78f, -0.46f}, 0.09f), kGold1, kGold2},
           {Circle({0.78f, -0.46f}, 0.09f), kGold1, kGold2}};
}
Sign Letter() {
  return {{Polygon({{-0.76f, -0.5f}, {0.76f, -0.5f}, {0.76f, 0.54f}, {-0.76f, 0.54f}}), kPaper1, kPaper2},
          {Polygon({{-0.76f, -0.5f}, {0.76f, -0.5f}, {0, 0.16f}}), kWhite, kPaper1},
           {Line({-0.74f, -0.48f}, {0, 0.16f}, 0.03f), kWood1, kWood1},
          {Line({0.74f, -0.48f}, {0, 0.16f}, 0.03f), kWood1, kWood1},
           {Circle({0, 0.12f}, 0.17f), kRed1, kRed2}};
}
Sign Flag(Color top, Color bottom) {
  return {{Line({-0.5f, -0.8f}, {-0.5f, 0.8f}, 0.07f), kWood1, kWood2},
          {Polygon({{-0.44f, -0.72f}, {0.7f, -0.6f}, {0.4f, -0.26f}, {0.7f, 0.12f}, {-0.44f, 0.1f}}), top,
          bottom}, {Circle({-0.5f, -0.82f}, 0.11f), kGold1, kGold2}};
}
// Cutting the circle above y = 0.16 leaves a half moon down to 0.54 for the mouth.
Sign Smile() {
  return {{Circle({0, 0}, 0.78f), kGold1, kGold2}, {Mirrored(Ellipse({0.28f, -0.16f}, {0.09f, 0.15f})), kDark, kDark},
          {Cut(Circle({0, 0.12f}, 0.42f), Polygon({{-1, -1}, {1, -1}, {1, 0.16f}, {-1, 0.16f}}, 0)), kDark, kRed2}};
}
// The ring reaches down to 0.2, but the body starts near -0.1 and covers that part, so only an
// arch is seen.
Sign Lock() {
  return {{Ring({0, -0.24f}, 0.34f, 0.1f), kSteel1, kSteel2},
          {Polygon({{-0.56f, -0.1f}, {0.56f, -0.1f}, {0.56f, 0.68f}, {-0.56f, 0.68f}}, 0.06f), kGold1,
          kGold2},
          {Circle({0, 0.22f}, 0.12f), kDark, kDark}, {Line({0, 0.22f}, {0, 0.45f}, 0.05f), kDark, kDark}};
}
// Two strokes, each with its own run of colours: the level bar goes from light to dark within its
// own thickness.
Sign Plus() {
  return {{Line({-0.5f, 0}, {0.5f, 0}, 0.17f), kGreen1, kGreen2},
          {Line({0, -0.5f}, {0, 0.5f}, 0.17f), kGreen1, kGreen2}};
}
Sign Minus() { return {{Line({-0.5f, 0}, {0.5f, 0}, 0.17f), kRed1, kRed2}}; }
// `to` has length 1 and `side` is the same turned by a quarter. For (1, 0) the tip is at (0.62,
// 0), the rear corners at (-0.3, 0.62) and (-0.3, -0.62), and the notch between them at (-0.12,
// 0).
Sign Arrow(vec2 to) {
  vec2 side(-to.y, to.x);
  return {{Polygon({to * 0.62f, to * -0.3f + side * 0.62f, to * -0.12f, to * -0.3f - side * 0.62f}, 0.08f),
          kGold1, kGold2}};
}
Sign Up() {
  return {{Polygon({{0, -0.78f}, {0.66f, -0.08f}, {0.26f, -0.08f}, {0.26f, 0.7f}, {-0.26f, 0.7f},
          {-0.26f, -0.08f}, {-0.66f, -0.08f}}), kGreen1, kGreen2}};
}
// Four bars through the middle, 45 degrees apart, give eight teeth. The hole is cut after they are
// joined, because they would fill it again.
Sign Gear() {
  Shape wheel = Circle({0, 0}, 0.6f);
  for (int i = 0; i < 4; ++i) {
    vec2 tooth(std::cos(float(i) * float(M_PI) / 4), std::sin(float(i) * float(M_PI) / 4));
    wheel = Both(std::move(wheel), Line(tooth * -0.66f, tooth * 0.66f, 0.14f));
  }
  return {{Cut(std::move(wheel), Circle({0, 0}, 0.27f)), kSteel1, kSteel2}};
}
Sign Clock() {
  return {{Circle({0, 0}, 0.78f), kGold1, kGold2}, {Circle({0, 0}, 0.62f), kWhite, kPaper1},
          {Line({0, 0}, {0, -0.42f}, 0.06f), kDark, kDark},
          {Line({0, 0}, {0.3f, 0.16f}, 0.06f), kRed2, kRed2}};
}
Sign Helmet() {
  return {{Cut(Circle({0, 0}, 0.7f), Polygon({{-0.8f, 0.5f}, {0.8f, 0.5f}, {0.8f, 0.8f}, {-0.8f, 0.8f}}, 0)),
          kSteel1, kSteel2}, {Line({-0.5f, 0.02f}, {0.5f, 0.02f}, 0.1f), kDark, kDark},
          {Line({0, 0}, {0, 0.5f}, 0.07f), kDark, kDark},
           {Line({0, -0.85f}, {0, -0.4f}, 0.11f), kRed1, kRed2}};
}
Sign RingSign() {
  return {{Ring({0, 0.2f}, 0.46f, 0.11f), kGold1, kGold2},
          {Polygon({{-0.24f, -0.72f}, {0.24f, -0.72f}, {0.36f, -0.5f}, {0, -0.16f}, {-0.36f, -0.5f}}),
          kViolet1, kViolet2}};
}
// The ring is cut off above y = -0.56, so the chain stays open at the top.
Sign Necklace() {
  return {{Cut(Ring({0, -0.34f}, 0.52f, 0.06f),
          Polygon({{-0.7f, -1}, {0.7f, -1}, {0.7f, -0.56f}, {-0.7f, -0.56f}}, 0)), kGold1, kGold2},
          {Polygon({{0, 0.0f}, {0.3f, 0.36f}, {0, 0.8f}, {-0.3f, 0.36f}}), kRed1, kRed2},
           {Polygon({{0, 0.1f}, {0.12f, 0.34f}, {-0.12f, 0.34f}}, 0.01f), {1, 1, 1, 0.7}, {1, 1, 1, 0.3}}};
}
Sign Boot() {
  return {{Polygon({{-0.36f, -0.74f}, {0.16f, -0.74f}, {0.2f, 0.1f}, {0.72f, 0.36f}, {0.72f, 0.66f},
          {-0.4f, 0.66f}}, 0.06f), kWood1, kWood2}, {Line({-0.38f, -0.68f}, {0.18f, -0.68f}, 0.09f), kGold1,
          kGold2}, {Line({-0.4f, 0.68f}, {0.72f, 0.68f}, 0.06f), kDark, kDark}};
}
Sign Flame() {
  return {{Polygon({{0.06f, -0.86f}, {0.44f, -0.3f}, {0.62f, 0.16f}, {0.4f, 0.66f}, {-0.4f, 0.66f},
          {-0.62f, 0.16f}, {-0.36f, -0.16f}, {-0.24f, 0.04f}}, 0.1f), {1, 0.75, 0.2, 1},
          {0.9, 0.14, 0.06, 1}},
          {Polygon({{0.04f, -0.16f}, {0.26f, 0.24f}, {0.16f, 0.56f}, {-0.2f, 0.56f}, {-0.24f, 0.24f}}, 0.08f),
           {1, 1, 0.7, 1}, {1, 0.75, 0.1, 1}}};
}
Sign Bubble() {
  return {{Ellipse({0, -0.1f}, {0.74f, 0.56f}), kWhite, kSky1},
          {Polygon({{-0.4f, 0.3f}, {-0.02f, 0.42f}, {-0.5f, 0.8f}}), kSky1, kSky1},
          {Circle({-0.3f, -0.08f}, 0.08f), kSky2, kSky2}, {Circle({0, -0.08f}, 0.08f), kSky2, kSky2},
          {Circle({0.3f, -0.08f}, 0.08f), kSky2, kSky2}};
}
Sign Tower() {
  return {{Polygon({{-0.5f, -0.5f}, {0.5f, -0.5f}, {0.58f, 0.76f}, {-0.58f, 0.76f}}), kSteel1, kSteel2},
          {Polygon({{-0.66f, -0.44f}, {0, -0.88f}, {0.66f, -0.44f}}), kRed1, kRed2},
          {Line({0, 0.5f}, {0, 0.76f}, 0.17f), kDark, kDark}, {Circle({0, -0.1f}, 0.13f), kDark, kDark}};
}
Sign Check() {
  // Joined into one stroke, so that the colours run over the whole mark and the bend shows no
  // seam.
  return {{Both(Line({-0.5f, 0.04f}, {-0.12f, 0.42f}, 0.15f), Line({-0.12f, 0.42f}, {0.56f, -0.42f}, 0.15f)),
          kGreen1, kGreen2}};
}
Sign Cross() {
  return {{Line({-0.42f, -0.42f}, {0.42f, 0.42f}, 0.14f), kWhite, kGold1},
          {Line({0.42f, -0.42f}, {-0.42f, 0.42f}, 0.14f), kWhite, kGold1}};
}
// Cutting the lower left quarter out of the ring leaves the hook of the question mark.
Sign Question() {
  return {{Cut(Ring({0, -0.3f}, 0.34f, 0.11f), Polygon({{-0.5f, -0.3f}, {0, -0.3f}, {0, 0.2f}, {-0.5f, 0.2f}},
          0)), kWhite, kGold1},
          {Line({0, 0.04f}, {0, 0.24f}, 0.11f), kGold1, kGold1}, {Circle({0, 0.6f}, 0.14f), kGold1, kGold1}};
}
// The head of the arrow sits at the gap that is cut into the ring.
Sign Refresh() {
  return {{Cut(Ring({0, 0}, 0.52f, 0.11f), Polygon({{0.1f, 0}, {0.8f, 0}, {0.8f, -0.5f}, {0.3f, -0.6f}}, 0)),
          kWhite, kSky1},
          {Polygon({{0.2f, -0.62f}, {0.76f, -0.62f}, {0.62f, -0.08f}}), kWhite, kSky1}};
}
Sign News() {
  return {{Star(10, 0.92f, 0.7f), kRed1, kRed2}, {Line({0, -0.42f}, {0, 0.12f}, 0.13f), kWhite, kWhite},
          {Circle({0, 0.44f}, 0.13f), kWhite, kWhite}};
}
Sign Bell() {
  return {{Polygon({{-0.2f, -0.6f}, {0.2f, -0.6f}, {0.44f, -0.2f}, {0.5f, 0.3f}, {0.68f, 0.5f},
          {-0.68f, 0.5f}, {-0.5f, 0.3f}, {-0.44f, -0.2f}}, 0.06f), kGold1, kGold2},
          {Circle({0, 0.66f}, 0.14f), kGold2, kBronze}};
}
Sign Cart() {
  return {{Polygon({{-0.5f, -0.4f}, {0.76f, -0.4f}, {0.56f, 0.28f}, {-0.34f, 0.28f}}), kGold1, kGold2},
          {Line({-0.8f, -0.62f}, {-0.56f, -0.6f}, 0.06f), kSteel1, kSteel2},
          {Line({-0.56f, -0.6f}, {-0.3f, 0.36f}, 0.06f), kSteel1, kSteel2},
          {Circle({-0.2f, 0.6f}, 0.14f), kSteel1, kSteel2}, {Circle({0.42f, 0.6f}, 0.14f), kSteel1, kSteel2}};
}

// Clothes and equipment.
Sign Belt() {
  return {{Line({-0.7f, 0}, {0.7f, 0}, 0.2f), kWood1, kWood2},
          {Polygon({{-0.3f, -0.3f}, {0.3f, -0.3f}, {0.3f, 0.3f}, {-0.3f, 0.3f}}), kGold1, kGold2},
          {Circle({0, 0}, 0.15f), kRed1, kRed2}};
}
Sign Coat() {
  return {{Polygon({{-0.34f, -0.7f}, {0.34f, -0.7f}, {0.82f, -0.3f}, {0.62f, 0.06f}, {0.44f, -0.06f},
          {0.46f, 0.74f}, {-0.46f, 0.74f}, {-0.44f, -0.06f}, {-0.62f, 0.06f}, {-0.82f, -0.3f}}), kSky1,
          kSky2},
          {Polygon({{-0.2f, -0.7f}, {0.2f, -0.7f}, {0, -0.36f}}, 0.02f), kDark, kDark},
           {Line({0, -0.3f}, {0, 0.72f}, 0.05f), kGold1, kGold2},
           {Line({-0.44f, 0.36f}, {0.44f, 0.36f}, 0.06f), kGold1, kGold2}};
}
Sign Glove() {
  return {{Polygon({{-0.4f, -0.1f}, {-0.36f, -0.66f}, {0.36f, -0.66f}, {0.44f, 0.2f}, {-0.3f, 0.2f}}, 0.08f),
          kWood1, kWood2}, {Line({-0.42f, 0.1f}, {-0.66f, -0.22f}, 0.13f), kWood1, kWood2},
          {Polygon({{-0.34f, 0.26f}, {0.48f, 0.26f}, {0.54f, 0.74f}, {-0.4f, 0.74f}}), kSteel1, kSteel2},
           {Line({-0.32f, 0.46f}, {0.5f, 0.46f}, 0.04f), kGold1, kGold2}};
}
Sign Pants() {
  return {{Polygon({{-0.44f, -0.7f}, {0.44f, -0.7f}, {0.58f, 0.74f}, {0.16f, 0.74f}, {0, -0.1f},
          {-0.16f, 0.74f}, {-0.58f, 0.74f}}), kViolet1, kViolet2},
          {Line({-0.44f, -0.62f}, {0.44f, -0.62f}, 0.1f), kWood1, kWood2},
          {Circle({0, -0.62f}, 0.09f), kGold1, kGold2}};
}
// The order matters here: the dark band lies on the body, and the two lights lie on the band.
Sign Machine() {
  return {{Line({0, -0.6f}, {0, -0.9f}, 0.05f), kSteel1, kSteel2},
          {Polygon({{-0.6f, -0.56f}, {0.6f, -0.56f}, {0.72f, 0.4f}, {0.4f, 0.74f}, {-0.4f, 0.74f},
          {-0.72f, 0.4f}}, 0.06f), kSteel1, kSteel2},
          {Polygon({{-0.46f, -0.24f}, {0.46f, -0.24f}, {0.36f, 0.14f}, {-0.36f, 0.14f}}), kDark, kDark},
           {Mirrored(Ellipse({0.2f, -0.06f}, {0.12f, 0.08f})), kSky1, kSky2},
           {Line({-0.2f, 0.48f}, {0.2f, 0.48f}, 0.05f), kDark, kDark}};
}
Sign Wing() {
  return {{Polygon({{-0.7f, 0.6f}, {-0.4f, -0.5f}, {0.8f, -0.8f}, {0.56f, -0.4f}, {0.7f, -0.3f}, {0.4f, 0.0f},
          {0.5f, 0.12f}, {0.1f, 0.32f}, {0.1f, 0.5f}, {-0.3f, 0.5f}}), kWhite, kSky1},
          {Line({-0.56f, 0.46f}, {-0.2f, -0.36f}, 0.05f), kSky2, kSky2}};
}
Sign Skull() {
  return {{Both(Circle({0, -0.14f}, 0.62f), Polygon({{-0.34f, 0.3f}, {0.34f, 0.3f}, {0.3f, 0.7f},
          {-0.3f, 0.7f}})), kWhite, kPaper2}, {Mirrored(Ellipse({0.25f, -0.1f}, {0.17f, 0.2f})), kDark,
          kRed2},
          {Polygon({{0, 0.14f}, {0.08f, 0.3f}, {-0.08f, 0.3f}}, 0.01f), kDark, kDark},
           {Mirrored(Line({0.1f, 0.5f}, {0.1f, 0.7f}, 0.025f)), kDark, kDark}};
}
Sign House() {
  return {{Polygon({{-0.56f, -0.14f}, {0.56f, -0.14f}, {0.56f, 0.74f}, {-0.56f, 0.74f}}), kPaper1, kPaper2},
          {Polygon({{0, -0.82f}, {0.82f, -0.1f}, {-0.82f, -0.1f}}), kRed1, kRed2},
          {Polygon({{-0.14f, 0.24f}, {0.14f, 0.24f}, {0.14f, 0.74f}, {-0.14f, 0.74f}}), kWood1, kWood2},
           {Mirrored(Circle({0.34f, 0.16f}, 0.1f)), kSky1, kSky2}};
}
// The point and the round part are one shape, so the colours run through both without a break.
Sign Drop(Color top, Color bottom) {
  return {{Both(Circle({0, 0.24f}, 0.5f), Polygon({{0, -0.84f}, {0.42f, 0.02f}, {-0.42f, 0.02f}})), top,
          bottom}, {Ellipse({-0.18f, 0.3f}, {0.1f, 0.18f}), {1, 1, 1, 0.7}, {1, 1, 1, 0.3}}};
}
// The two notches are joined first, so that a single cut takes out both.
Sign Ticket() {
  return {{Cut(Polygon({{-0.8f, -0.46f}, {0.8f, -0.46f}, {0.8f, 0.46f}, {-0.8f, 0.46f}}),
          Both(Circle({-0.84f, 0}, 0.17f), Circle({0.84f, 0}, 0.17f))), kRed1, kRed2},
          {Line({0.36f, -0.36f}, {0.36f, 0.36f}, 0.02f), kWhite, kWhite},
           {Star(5, 0.34f, 0.15f, {-0.22f, 0.02f}), kGold1, kGold2}};
}
// The ribbons come first, since the disc has to cover their lower ends.
Sign Medal() {
  return {{Polygon({{-0.46f, -0.86f}, {-0.12f, -0.86f}, {0.14f, -0.1f}, {-0.14f, -0.1f}}), kRed1, kRed2},
          {Polygon({{0.46f, -0.86f}, {0.12f, -0.86f}, {-0.14f, -0.1f}, {0.14f, -0.1f}}), kSky1, kSky2},
          {Circle({0, 0.3f}, 0.48f), kGold1, kGold2}, {Circle({0, 0.3f}, 0.35f), kGold2, kBronze},
           {Star(5, 0.28f, 0.12f, {0, 0.31f}), kWhite, kGold1}};
}
Sign Core() {
  return {{Star(12, 0.86f, 0.66f), kSteel1, kSteel2}, {Circle({0, 0}, 0.54f), kDark, kDark},
          {Circle({0, 0}, 0.4f), kWhite, kSky2}, {Ellipse({-0.12f, -0.16f}, {0.12f, 0.08f}), kWhite, kSky1}};
}
Sign Ore() {
  return {{Polygon({{-0.76f, 0.62f}, {-0.6f, 0.12f}, {-0.1f, 0.0f}, {0.5f, 0.1f}, {0.78f, 0.62f}}), kSteel2,
          kDark}, {Polygon({{-0.14f, 0.44f}, {-0.34f, -0.36f}, {-0.08f, -0.84f}, {0.2f, -0.4f},
          {0.16f, 0.44f}}, 0.02f), kViolet1, kViolet2},
          {Polygon({{0.24f, 0.46f}, {0.3f, -0.1f}, {0.54f, -0.34f}, {0.66f, 0.02f}, {0.5f, 0.46f}}, 0.02f),
           kSky1, kSky2}, {Polygon({{-0.6f, 0.5f}, {-0.64f, 0.1f}, {-0.44f, -0.12f}, {-0.32f, 0.48f}}, 0.02f),
           kSky1, kViolet2}};
}
// One slanted stroke, repeated at three places along x. Each is a stroke of its own with the full
// run of colours.
Sign Claws() {
  Sign sign;
  for (float x : {-0.42f, 0.f, 0.42f}) sign.push_back({Polygon({{x + 0.3f, -0.78f}, {x + 0.12f, 0.1f},
      {x - 0.3f, 0.76f}, {x - 0.06f, -0.1f}}, 0.03f), kWhite, kRed1});
  return sign;
}
// The gaps lie on opposite sides, the outer at the right and the inner at the left, which suggests
// turning.
Sign Whirl() {
  return {{Cut(Ring({0, 0}, 0.6f, 0.14f), Polygon({{0, 0}, {1, 0}, {1, -0.7f}}, 0)), kSky1, kSky2},
          {Cut(Ring({0, 0}, 0.28f, 0.1f), Polygon({{0, 0}, {-1, 0}, {-1, 0.7f}}, 0)), kWhite, kSky1}};
}
Sign Burst() {
  return {{Star(8, 0.9f, 0.42f), {1, 0.8, 0.3, 1}, {0.95, 0.3, 0.1, 1}},
          {Star(8, 0.52f, 0.26f), kWhite, {1, 0.95, 0.5, 1}}};
}

/// Words in the names of pictures and the signs that they stand for; the first that fits counts.
struct Known {
  // Separated by commas without spaces, in lower case, and looked for anywhere in the name, as
  // HasWord does.
  std::string_view words;
  // A plain function, so the table holds no drawings and only the chosen one is built. Lambdas fit
  // as long as they capture nothing.
  Sign (*make)();
};
// The order decides, so special words stand above general ones: "nation_1" gets the red flag
// before "nation" could give the golden one. Words also match inside longer ones: "reward"
// contains "war", and becomes a chest only because that line comes before the one with the
// battles.
const Known kKnown[] = {
    {"close,cancel", Cross},
    {"diamond,zuanshi,crystal", Gem},
    {"necklace,jewel", Necklace},
    {"ring_,treasure", RingSign},
    {"belt", Belt},
    {"coat,clothes,dress,fashion", Coat},
    {"glove,hand", Glove},
    {"pants,trouser", Pants},
    {"helmet,cap_,hat_", Helmet},
    {"shoe,boot", Boot},
    {"reward,award,box,chest,gift,prize,bag,pack", Chest},
    {"mech,machine,robot", Machine},
    {"wing,feather", Wing},
    {"gold,coin,money,jinbi,price,cost,sell", Coin},
    {"help,rule,question,info,what", Question},
    {"refresh,reset,change,recycle,relive", Refresh},
    {"levelup,lvup,upgrade,strengthen,enhance,quality,advance", Up},
    {"face,emotion,smile", Smile},
    {"lock", Lock},
    {"exp,star,score,destiny", StarSign},
    {"energy,stamina,tili,speed,power,action", Bolt},
    {"heart,love,friend,blood,hp", Heart},
    {"shield,armor,armour,defen,defan,fangyu,def", Shield},
    {"weapon,sword,attack,atk,aim_", Sword},
    {"hero,role,player", Helmet},
    {"equip", Shield},
    {"mail,letter,email", Letter},
    {"vip,crown,rank,king,title,suzerain,lord,achieve", Crown},
    {"kill,boss,dead,death,poison,monster", Skull},
    {"bleed", [] { return Drop(kRed1, kRed2); }},
    {"gas,water", [] { return Drop(kSky1, kSky2); }},
    {"rage,fire,flame,anger,burn,hot", Flame},
    {"stun,silence,crit,kick", Burst},
    {"setting,config,gear,part,option", Gear},
    {"time,clock,day,daily", Clock},
    {"chat,talk,bubble", Bubble},
    {"shop,store,cart,mall,charge", Cart},
    {"notice,bell,alarm", Bell},
    {"key,ticket", Key},
    {"skill,book,spell,rune,magic,talent,secret,soul", Book},
    {"task,quest,scroll,mission,log,report,list", Scroll},
    {"guaji,battle,fight,challenge,arena,pk,pvp,war,expedition", Sword},
    {"home,house", House},
    {"stage,map,tower,city,build,world", Tower},
    {"full", [] { return Flag(kRed1, kRed2); }},
    {"busy", [] { return Flag(kGold1, kGold2); }},
    {"smooth", [] { return Flag(kGreen1, kGreen2); }},
    {"closed", [] { return Flag(kSteel1, kSteel2); }},
    {"nation_1,flag_1,camp_1", [] { return Flag(kRed1, kRed2); }},
    {"nation_2,flag_2,camp_2", [] { return Flag(kSky1, kSky2); }},
    {"nation_3,flag_3,camp_3", [] { return Flag(kGreen1, kGreen2); }},
    {"nation,flag,club,guild,camp", [] { return Flag(kGold1, kGold2); }},
    {"job01,job1,type1", Sword},
    {"job02,job2,type2", Shield},
    {"job03,job3,type3", Heart},
    {"job,type", StarSign},
    {"potion,drug,medicine", [] { return Potion(kRed1, kRed2); }},
    {"new,tips", News},
    {"add,plus,buy", Plus},
    {"reduce,minus,sub", Minus},
    {"left,prev,last", [] { return Arrow({-1, 0}); }},
    {"right,next", [] { return Arrow({1, 0}); }},
    {"check,done,finish,select,got,received", Check},
};
// The last resort for names that tell nothing. The hash picks by remainder, so adding, removing or
// moving an entry changes the signs of names that were shown before.
Sign (*const kAny[])() = {
    Sword, Shield, [] { return Potion(kRed1, kRed2); }, [] { return Potion(kSky1, kSky2); },
        [] { return Potion(kGreen1, kGreen2); },
    [] { return Potion(kViolet1, kViolet2); }, Book, Scroll, Chest, Key, RingSign, Flame, StarSign, Crown,
        Wing, Bolt};
// For names that begin with "skill", picked by hash in the same way; its length and order matter
// just as much.
Sign (*const kSkills[])() = {Flame, Bolt, Claws, Whirl, Burst, Sword, Shield, Heart,
    [] { return Drop(kSky1, kSky2); }, Skull, StarSign, Wing};

/// Where the picture's name is only a number, what the item is called tells what it shows.
const Known kCalled[] = {
    {"药", [] { return Potion(kRed1, kRed2); }}, {"羽", Wing}, {"券,卡,令", Ticket}, {"手册,书,铭文", Book},
    {"称号", Crown}, {"徽记,勋章", Medal}, {"核心,芯,精华,源", Core}, {"项链", Necklace}, {"戒指", RingSign},
    {"护盾,护具", Shield}, {"袋,礼,奖", Chest}, {"表", Clock}, {"锤,武器", Sword}, {"铃", Bell},
    {"星", StarSign}, {"布料,金线,彩带", Scroll}, {"石,尘,结晶", Ore}};

/// A gem in the colour of its kind: "gem_3_5" is of the third, the green ones.
Sign GemOf(std::string_view name) {
  constexpr glm::vec3 colors[] = {{1, 0.35, 0.4}, {0.3, 0.75, 1}, {0.45, 1, 0.5}, {0.85, 0.45, 1},
      {1, 0.8, 0.3}, {0.4, 1, 0.95}};
  Sign gem = Gem();
  // Names that begin with "icon_gem" may lack "gem_". Then find gives npos, and adding 4 wraps
  // round to 3, the "n" of "icon": no digit, so the hash chooses the colour.
  std::size_t at = name.find("gem_") + 4;
  // Digits count from 1: '3' gives (3 + 5) % 6 = 2, the green one, '1' gives 0, and '7' starts
  // again at 0. Adding 5 instead of taking away 1 keeps '0' from becoming negative.
  glm::vec3 color = colors[at < name.size() && std::isdigit(static_cast<unsigned char>(name[at]))
      ? (name[at] - '0' + 5) % 6 : HashOf(name) % 6];
  // Both facets are made from the one colour, mixed with white at the top and darkened at the
  // bottom.
  gem[0].top = Color(glm::mix(color, glm::vec3(1), 0.55f), 1), gem[0].bottom = Color(color * 0.7f, 1);
  gem[1].top = Color(glm::mix(color, glm::vec3(1), 0.25f), 1), gem[1].bottom = Color(color * 0.5f, 1);
  return gem;
}

/// Folders tell nothing of what a picture shows.
std::string FileName(std::string_view picture) {
  // Without a slash rfind gives npos, and adding 1 makes it 0, so the whole name stays. Everything
  // from the first dot on is dropped: "ui/Icon_Coin.v2.png" becomes "icon_coin".
  picture = picture.substr(picture.rfind('/') + 1);
  return ToLower(picture.substr(0, picture.find('.')));
}

Color QualityColor(int quality) {
  // From grade 0 to 6, with red in the highest byte; other grades are drawn to the nearer end.
  // Grade 5 is 0xffa628, which becomes about (1, 0.65, 0.16).
  constexpr unsigned colors[] = {0x8fa6cc, 0xdfe7f2, 0x58dd62, 0x3aa9ff, 0xc560ff, 0xffa628, 0xff4545};
  unsigned code = colors[std::clamp(quality, 0, 6)];
  return {float(code >> 16) / 255, float(code >> 8 & 255) / 255, float(code & 255) / 255, 1};
}

}  // namespace

Sign SignOf(std::string_view picture) {
  std::string name = FileName(picture);
  // These two have to come before the table: "skill_3" contains "kill" and would show a skull
  // there.
  if (name.starts_with("gem_") || name.starts_with("icon_gem")) return GemOf(name);
  if (name.starts_with("skill")) return kSkills[HashOf(name) % std::size(kSkills)]();
  Sign sign;
  // The test for an empty sign makes the first fitting line win, although the loop runs on.
  for (const Known& known : kKnown)
    if (sign.empty() && HasWord(name, known.words)) sign = known.make();
  // Looked up by the picture's full name, with folder and capitals as given, and only if no word
  // has fitted. Null here means that the second table is passed over.
  const ItemTemplate* item = sign.empty() ? FindBy<&ItemTemplate::icon>(std::string(picture)) : nullptr;
  for (const Known& known : kCalled)
    if (item && sign.empty() && HasWord(item->name, known.words)) {
      // Things of one kind differ in colour.
      sign = known.make();
      // Each turn hands green to red, blue to green and red to blue, and leaves the alpha alone.
      // The light red (1, 0.5, 0.42) becomes (0.5, 0.42, 1), a blue, after one turn and (0.42, 1,
      // 0.5), a green, after two. The hash settles the number, so an item keeps its colour.
      for (unsigned turn = HashOf(name) % 3; turn > 0; --turn)
        for (Stroke& stroke : sign)
          for (Color* color : {&stroke.top, &stroke.bottom}) *color = {color->g, color->b, color->r,
              color->a};
    }
  // Leaves before the arrow is added: only signs found by a word carry one.
  if (sign.empty()) return kAny[HashOf(name) % std::size(kAny)]();
  // What rises or falls tells it by an arrow.
  if (name.starts_with("buff") && (name.ends_with("up") || name.ends_with("down"))) {
    // As y runs down, -1 points up. The tip is then at 0.45 - 0.45 = 0 and the shaft ends at 0.85;
    // for a falling value the tip is at 0.9 and the shaft starts at 0.05. Either way the arrow
    // stays in the lower right part.
    float to = name.ends_with("up") ? -1 : 1;
    const Color top = to < 0 ? kGreen1 : kRed1, bottom = to < 0 ? kGreen2 : kRed2;
    sign.push_back({Polygon({{0.6f, 0.45f + to * 0.45f}, {0.95f, 0.45f}, {0.75f, 0.45f},
        {0.75f, 0.45f - to * 0.4f}, {0.45f, 0.45f - to * 0.4f}, {0.45f, 0.45f}, {0.25f, 0.45f}}, 0.03f), top,
        bottom});
  }
  return sign;
}

// An FNV-1a hash, whose multiplication may overflow because unsigned numbers wrap. It is the same
// on each run, unlike what std::hash promises, and signs and colours are chosen by it: another
// formula would change them.
unsigned HashOf(std::string_view text) {
  unsigned hash = 2166136261u;
  for (unsigned char c : text) hash = (hash ^ c) * 16777619u;
  // Mixes the upper bits into the lower ones, as callers mostly take remainders by small numbers.
  // The shift binds more tightly than the ^.
  return hash ^ hash >> 15;
}

// True if one of the words occurs anywhere in the name; capitals count. An empty list fits
// nothing, but two commas in a row would make an empty word, which is found in any name.
bool HasWord(std::string_view name, std::string_view words) {
  while (!words.empty()) {
    std::size_t end = words.find(',');
    if (name.find(words.substr(0, end)) != name.npos) return true;
    // Takes off the word and its comma: "gas,water" loses 4 characters. The last word has no
    // comma, so all that is left goes and the loop ends.
    words.remove_prefix(end == words.npos ? words.size() : end + 1);
  }
  return false;
}

// Gives 1 to 6, or 0 for a name that tells no grade. A colour word counts before a number at the
// end.
int QualityOf(std::string_view picture) {
  std::string name = FileName(picture);
  if (!HasWord(name, "quality,fragment,border,pinzhi")) return 0;
  // Heroes' borders are named after another scale than the frames of items.
  if (name.find("border_purple_01") != name.npos) return 5;
  // Has to come before the list below, which would make gold a 5, just as it would make the purple
  // border above a 4.
  if (name.find("border_gold") != name.npos) return 6;
  // The place in the list is the grade less one: "blue" gives 3. If a name holds two colours, the
  // earlier in the list wins.
  constexpr std::string_view colors[] = {"white", "green", "blue", "purple", "gold", "red"};
  for (int i = 0; i < 6; ++i)
    if (name.find(colors[i]) != name.npos) return i + 1;
  // The name can't be empty here, since a word was found in it, so back() is allowed. Only the
  // last character counts: "quality_4" gives 4 and "quality_7" gives 0.
  int last = name.back() >= '1' && name.back() <= '6' ? name.back() - '0' : 0;
  // Fragments count from one lower: "quality_fragment_3" gives 4, and 6 stays 6. Without a number
  // the 0 is passed on unchanged.
  return last > 0 && name.find("quality_fragment") != name.npos ? std::min(last + 1, 6) : last;
}

void PaintTile(Picture& picture, std::string_view name, int quality) {
  const Color grounds[] = {{0.24, 0.38, 0.66, 1}, {0.34, 0.3, 0.64, 1}, {0.16, 0.44, 0.54, 1},
      {0.44, 0.28, 0.52, 1}, {0.22, 0.42, 0.42, 1}};
  // The rim grows with the tile, 4.5 pixels at a size of 100, but never gets thinner than 1.5,
  // which a tile of 20 would otherwise do with 0.9.
  float w = float(picture.width), h = float(picture.height), size = std::min(w, h),
      edge = std::max(size * 0.045f, 1.5f);
  // Without a grade the name picks one of the grounds, so that the same picture keeps its ground.
  Color color = quality > 0 ? QualityColor(quality) : grounds[HashOf(name) / 7 % std::size(grounds)];
  // Grade 1 is almost white and is darkened more than the others, so that a light sign still
  // stands out.
  Color deep(glm::mix(glm::vec3(color), glm::vec3(0.06f, 0.07f, 0.18f), quality == 1 ? 0.62f : 0.5f), 1);
  Color rim = quality > 0 ? color : Color(0.62, 0.72, 0.9, 1);
  picture.PaintBox({0, 0, w, h}, {size * 0.15f, deep * Color(1.2, 1.2, 1.2, 1),
      deep * Color(0.42, 0.42, 0.5, 1), glm::mix(rim, Color(1), 0.45f), rim * Color(0.62, 0.62, 0.66, 1),
      edge});
  // A glow behind the sign. The distance is never below 0.2 * size, so even the centre is covered
  // by only 0.5 - 0.2 / 0.95 = 0.29, and the light ends 0.275 * size away from it.
  picture.Paint([=](vec2 p) { return glm::distance(p, vec2(w / 2, h * 0.46f)) + size * 0.2f; },
      Color(glm::vec3(color), 0.75f), Color(glm::vec3(color), 0.75f), 0, size * 0.95f,
      {edge, edge, w - 2 * edge, h - 2 * edge});
  // Without a picture the ground with its rim is the whole tile.
  if (name.empty() || name == "None") return;
  if (IsSomebody(name)) PaintPortrait(picture, name);
  else PaintDrawing(picture, SignOf(name), {w / 2, h / 2}, size / 2 * 0.72f);
  // The rim again, over what reaches out of the picture.
  picture.Trim({0, 0, w, h}, size * 0.15f);
  // The filling is clear, so this box adds only its rim and leaves the sign in view. Rim colours
  // and width repeat those of the first box, which has to change with it.
  picture.PaintBox({0, 0, w, h}, {size * 0.15f, Color(1, 1, 1, 0), Color(1, 1, 1, 0),
      glm::mix(rim, Color(1), 0.45f), rim * Color(0.62, 0.62, 0.66, 1), edge});
}

void PaintSign(Picture& picture, std::string_view name) {
  float size = float(std::min(picture.width, picture.height));
  // Portraits get a tile as their ground even here, in a colour picked by the name because the
  // grade is 0.
  if (IsSomebody(name)) return PaintTile(picture, name, 0);
  // Centred, and sized by the shorter side: in a picture of 200 by 100 one unit is 47 pixels. With
  // no rim to keep clear of, the sign is larger than the 0.72 on a tile.
  PaintDrawing(picture, SignOf(name), {float(picture.width) / 2, float(picture.height) / 2},
      size / 2 * 0.94f);
}

// Asks only the table of words. SignOf finds something for any name, so its result couldn't tell
// whether the sign means anything; gems, skills and items named in the other table count here only
// if a word fits too.
bool HasSign(std::string_view picture) {
  std::string name = FileName(picture);
  return std::ranges::any_of(kKnown, [&](const Known& known) { return HasWord(name, known.words); });
}

}  // namespace View
