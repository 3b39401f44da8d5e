#include "game/Tutorial/ClearPlaces.h"

#include "engine/Button.h"
#include "engine/Image.h"
#include "engine/Label.h"
#include "engine/Row.h"
#include "engine/Stage.h"
#include "engine/Utf8.h"
#include "game/Tutorial/SpokenLines.h"
#include "utility/Icon.h"
#include "utility/LargeCard.h"
#include "utility/ShadeLayer.h"

#include <limits>

namespace {

using Way = ClearPlaces::Way;
using Stance = ClearPlaces::Stance;
using enum ClearPlaces::Way;

// --- What there is to see ---

constexpr float s_ring = 52;  // Half the ring of light around what is pointed at.

// Smaller ones are portraits beside what tells of them.
constexpr float s_leastFigure = 250, s_leastCard = 300;

// Eyes and mouth of somebody who is shown in full.
std::optional<Rect> faceOf(const Node& node)
{
    constexpr Rect s_inner{0.38f, 0.68f, 0.26f, 0.24f};  // Of the picture, whoever stands or sits there.
    const auto* image = dynamic_cast<const Image*>(&node);
    const bool isOnCard = dynamic_cast<const LargeCard*>(node.parent());
    const Rect all = node.screenBounds();
    if (!image || !image->picture().starts_with("hero/large/")
        || all.height <= (isOnCard ? s_leastCard : s_leastFigure))
        return {};
    return Rect{all.x + s_inner.x * all.width, all.y + s_inner.y * all.height, s_inner.width * all.width,
        s_inner.height * all.height};
}

// Words, written or painted, and what stands in a row with them: a badge, a coin, stars.
bool isRead(const Node& node)
{
    constexpr float s_highest = 40;
    const bool isSign = dynamic_cast<const Image*>(&node) && dynamic_cast<const Row*>(node.parent());
    return !node.readable().empty() || node.name() == "word" || node.name() == "stars"
        || (isSign && node.screenBounds().height <= s_highest);
}
Rect placeOf(const Node& node)
{
    const auto* label = dynamic_cast<const Label*>(&node);  // May be wider than its words.
    return label ? label->toScreen().around(label->written()) : node.screenBounds();
}

// What there is on the screen, or in the window over it, but for the button that is pointed at.
struct Sights {
    std::vector<Rect> faces, words, icons, cards, buttons;
};
bool look(const Node& node, const Node& guide, Rect seen, Rect hole, Sights& sights)
{
    if (!node.visible() || node.opacity() <= 0 || &node == &guide)
        return false;
    if (node.clipped())
        seen = seen.cut(node.screenBounds());
    const auto children = node.children();
    for (auto child = children.rbegin(); child != children.rend(); ++child)
        if (look(**child, guide, seen, hole, sights))
            return true;
    const auto face = faceOf(node);
    const Rect place = face.value_or(placeOf(node)).cut(seen);
    // The arrow stands beside a button, but in front of somebody or of a banner that is pointed at.
    const bool counts = !place.empty() && (place.cut(hole) != place || hole.height > 2 * s_ring);
    if (counts && face)
        sights.faces.push_back(place);
    else if (counts && dynamic_cast<const Button*>(&node))
        sights.buttons.push_back(place);
    else if (counts && dynamic_cast<const Icon*>(&node))
        sights.icons.push_back(place);
    else if (counts && dynamic_cast<const LargeCard*>(&node) && node.screenBounds().height > s_leastCard)
        sights.cards.push_back(place);
    else if (counts && isRead(node))
        sights.words.push_back(place);
    return dynamic_cast<const ShadeLayer*>(&node);  // Below it everything is in the dark.
}

// --- What would be hidden ---

float hidden(Rect by, const std::vector<Rect>& things)
{
    float area = 0;
    for (const Rect& one : things) {
        const Rect cut = by.cut(one);
        area += cut.width * cut.height;
    }
    return area;
}
// Who misses a letter misses the word: half a value tells another one.
float unreadable(Rect by, const std::vector<Rect>& words)
{
    constexpr float s_air = 3;  // Is around the letters.
    float area = 0;
    for (const Rect& line : words)
        if (const Rect cut = by.cut(line); cut.width > s_air && cut.height > s_air)
            area += line.width * line.height;
    return area;
}
// How far a wide button reaches out of the ring of light, where an arrow beside it would cover it.
float besideRing(Way way, Rect hole)
{
    const bool isButton = hole.height < 2 * s_ring;
    return isButton && (way == Left || way == Right) ? std::max(0.f, hole.width / 2 - s_ring) : 0;
}
Rect arrowAt(Way way, Rect hole)
{
    constexpr float s_length = 100, s_half = 30;
    const Vec2 middle = hole.middle();
    const float from = s_ring + besideRing(way, hole), to = from + s_length;
    if (way == Left || way == Right)
        return {middle.x + (way == Left ? -to : from), middle.y - s_half, s_length, 2 * s_half};
    return {middle.x - s_half, middle.y + (way == Below ? -to : from), 2 * s_half, s_length};
}
float hidden(Rect by, const Sights& sights)
{
    constexpr float s_face = 3, s_read = 2, s_idle = 0.3f;  // Nothing else can be pressed now.
    return s_face * hidden(by, sights.faces) + s_read * unreadable(by, sights.words)
        + hidden(by, sights.icons) + s_idle * hidden(by, sights.buttons);
}
// What she would hide in this place. Whatever is pointed at stays free.
float hidden(
    Vec2 at, std::initializer_list<Rect> parts, const std::vector<Rect>& pointed, const Sights& sights)
{
    // Pictures are known by a corner.
    constexpr float s_matters = 1000, s_read = 3, s_known = 0.2f, s_large = 0.15f;
    float cost = 0;
    for (Rect part : parts) {
        part.x += at.x, part.y += at.y;
        cost += s_read * (unreadable(part, sights.words) + unreadable(part, sights.faces))
            + s_known * hidden(part, sights.icons) + s_large * hidden(part, sights.cards)
            + s_matters * hidden(part, pointed);
    }
    return cost;
}

// --- How large her words are ---

float sheetHeight(const std::string& words)
{
    constexpr float s_inLine = 7, s_leastLines = 3, s_line = 24, s_border = 70;
    return std::max(s_leastLines, float(Utf8::count(words)) / s_inLine + 1) * s_line + s_border;
}
// As large as her words.
Size smallSheet(const SpokenLines& lines)
{
    constexpr float s_letter = 24, s_line = 28, s_border = 44;
    return {float(lines.longest) * s_letter + s_border, float(lines.count) * s_line + s_border};
}

// --- The places ---

class Search {
public:
    Search(Size size, const TutoMgr::Step& step, Rect hole, const Sights& sights)
        : m_size(size)
        , m_step(step)
        , m_hole(hole)
        , m_sights(sights)
    {
    }

    // Both together: an arrow may leave her no place, and turn for her.
    ClearPlaces find() const
    {
        constexpr float s_little = 600, s_outside = 10;  // For a little the arrow doesn't turn.
        const Rect screen{0, 0, m_size.width, m_size.height};
        const bool hasGirl = m_step.pos > 0 && m_step.showGirl;
        std::pair<Way, Spot> best{Way(m_step.dir), {}};
        float least = std::numeric_limits<float>::max();
        for (const Way way : {Way(m_step.dir), Above, Below, Left, Right}) {
            const Rect arrow = arrowAt(way, m_hole);
            const Rect shown = arrow.cut(screen);
            const float outside = arrow.width * arrow.height - shown.width * shown.height;
            const Spot spot = hasGirl ? clearSpot({m_hole, arrow}) : Spot{.cost = 0};
            const float cost
                = hidden(arrow, m_sights) + s_outside * outside + spot.cost - (way == m_step.dir) * s_little;
            if (cost < least)
                best = {way, spot}, least = cost;
        }
        const auto& [way, girl] = best;
        return {way, besideRing(way, m_hole), girl.at, girl.stance, girl.sheet};
    }

private:
    struct Spot {
        Vec2 at;
        Stance stance = Stance::OnTheLeft;
        float cost = std::numeric_limits<float>::max();
        Size sheet;
    };

    // Where she and her words hide nothing that matters, as near as can be to the place that the step names.
    Spot clearSpot(const std::vector<Rect>& pointed) const
    {
        constexpr std::array s_heights{0.4375f, 0.25f, 0.7f, 0.035f};  // The last below a window.
        constexpr Rect s_figure{-85, -215, 170, 430};
        constexpr float s_sheet = 260, s_wordsFrom = 80, s_wordsWidth = 282, s_wordsMiddle = 70;
        constexpr float s_step = 16, s_border = 8, s_highest = 0.8f, s_far = 4, s_otherSide = 300;
        const float high = sheetHeight(m_step.intro);
        const Rect words{s_wordsFrom, s_wordsMiddle - high / 2, s_wordsWidth, high};
        const float wanted = s_heights.at(size_t(m_step.pos - 1) / 2) * m_size.height;
        const bool wantsRight = m_step.pos % 2 == 0;
        Spot best;
        const auto weigh = [&](float height, bool isRight) {
            const Vec2 at{m_size.width * (isRight ? 0.8f : 0.2f), height};
            const Rect beside{isRight ? -words.right() : words.x, words.y, words.width, words.height};
            const float cost = s_far * std::abs(height - wanted) + (isRight != wantsRight) * s_otherSide
                + hidden(at, {s_figure, beside}, pointed, m_sights);
            if (cost < best.cost)
                best = {at, isRight ? Stance::OnTheRight : Stance::OnTheLeft, cost, {s_sheet, high}};
        };
        for (const bool isRight : {wantsRight, !wantsRight}) {
            weigh(wanted, isRight);
            for (float height = s_border - words.y; height <= s_highest * m_size.height; height += s_step)
                weigh(height, isRight);
        }
        constexpr float s_less = 1500, s_away = 2, s_line = 150, s_torn = 2000, s_rim = 4;
        constexpr int s_widest = 9, s_narrowest = 6;  // Letters in a line.
        constexpr Vec2 s_bust{150, 140};
        if (best.cost <= s_less)
            return best;
        const SpokenLines widest(m_step.intro, s_widest);
        for (int room = s_widest; room >= s_narrowest; room--) {
            const SpokenLines lines(m_step.intro, room);
            const float rough = float(lines.count - widest.count) * s_line
                + float(std::max(0, lines.torn - widest.torn)) * s_torn;
            const Size sheet = smallSheet(lines);
            const Rect below{-sheet.width / 2, 0, sheet.width, sheet.height},
                bust{-s_bust.x / 2, sheet.height, s_bust.x, s_bust.y};
            const float half = std::max(sheet.width, s_bust.x) / 2 + s_rim;
            for (float x = half; x <= m_size.width - half; x += s_step)
                for (float y = m_size.height - bust.top(); y >= s_border; y -= s_step) {
                    const Vec2 at{x, y}, from = pointed.front().middle();
                    const float far = s_less + rough + s_away * std::hypot(x - from.x, y - from.y);
                    if (far >= best.cost)
                        continue;
                    const float cost = far + hidden(at, {below, bust}, pointed, m_sights);
                    if (cost < best.cost)
                        best = {at, Stance::OverWords, cost, sheet};
                }
        }
        return best;
    }

    const Size m_size;
    const TutoMgr::Step& m_step;
    const Rect m_hole;
    const Sights& m_sights;
};

}

ClearPlaces ClearPlaces::find(const Node& screen, const Node& guide, const TutoMgr::Step& step, Rect hole)
{
    const Size size = Stage::get().size();
    Sights sights;
    look(screen, guide, {0, 0, size.width, size.height}, hole, sights);
    return Search(size, step, hole, sights).find();
}
