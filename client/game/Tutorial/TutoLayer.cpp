#include "game/Tutorial/TutoLayer.h"

#include "constant/NoticeKey.h"
#include "engine/Button.h"
#include "engine/Notices.h"
#include "engine/Utf8.h"
#include "game/Game.h"
#include "utility/Guide.h"
#include "utility/Icon.h"
#include "utility/LargeCard.h"
#include "utility/ResMgr.h"
#include "utility/ShadeLayer.h"

#include "layouts/mainmenu/navigtion.h"
#include "layouts/mainmenu/tuto_layer.h"
#include "layouts/mainmenu/tuto_left.h"
#include "layouts/mainmenu/tuto_near.h"
#include "layouts/mainmenu/tuto_right.h"

#include <limits>

namespace {

constexpr int s_tag = 10000, s_aboveAll = 999999;

// What a touch meets first: the button, or a popup that covers it.
enum class Met { Nothing, Button, Popup };
Met meet(const Node& node, const Node& button, const Node& guide)
{
    if (!node.visible() || &node == &guide)
        return Met::Nothing;
    const auto children = node.children();
    for (auto child = children.rbegin(); child != children.rend(); ++child)
        if (const Met met = meet(**child, button, guide); met != Met::Nothing)
            return met;
    if (&node == &button)
        return Met::Button;
    return dynamic_cast<const ShadeLayer*>(&node) ? Met::Popup : Met::Nothing;
}

bool canBePressed(const Node& node)
{
    const Vec2 middle = node.screenBounds().middle();
    const Size screen = Stage::get().size();
    if (!Rect{0, 0, screen.width, screen.height}.contains(middle) || node.size().width <= 0)
        return false;
    for (const Node* part = &node; part; part = part->parent())
        if (!part->visible() || part->opacity() <= 0 || (part->clipped() && !part->holds(middle)))
            return false;
    const auto* button = dynamic_cast<const Button*>(&node);
    return !button || button->enabled();
}

// As the card of who was recruited. Smaller ones are portraits beside what tells of them.
bool isWhatItIsAbout(const Node& node)
{
    constexpr float s_portrait = 300;
    return dynamic_cast<const LargeCard*>(&node) && node.screenBounds().height > s_portrait;
}

// What there is on the screen, or in the window over it, but for the button that is pointed at.
struct Sights {
    std::vector<Rect> words, icons, cards, buttons;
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
    const Rect place = node.screenBounds().cut(seen);
    const bool counts = !place.empty() && place.cut(hole) != place;
    if (counts && dynamic_cast<const Button*>(&node))
        sights.buttons.push_back(place);
    else if (counts && dynamic_cast<const Icon*>(&node))
        sights.icons.push_back(place);
    else if (counts && isWhatItIsAbout(node))
        sights.cards.push_back(place);
    else if (counts && (!node.readable().empty() || node.name() == "word"))  // Some are painted.
        sights.words.push_back(place);
    return dynamic_cast<const ShadeLayer*>(&node);  // Below it everything is in the dark.
}

Rect around(Vec2 middle, Size size)
{
    return {middle.x - size.width / 2, middle.y - size.height / 2, size.width, size.height};
}

void fadeIn(Node& node, const Values<int>& waitAndLength)
{
    node.setOpacity(0);
    node.run(delay(Seconds(float(waitAndLength[0]) / 1000))
                 .then(::fadeIn(Seconds(float(waitAndLength[1]) / 1000))));
}

}

// The arrow, and the guide with what she says.
class Lesson final : public Node {
public:
    Lesson()
    {
        setSize(Stage::get().size());
        m_layout.arrow.setAnchor(0.5f, 0.5f);
        m_layout.tuto_jump_btn.hide();
    }

    // Arrow and guide stand where the step wants them, unless they would hide what there is to read.
    void appear(const TutoMgr::Step& step, Rect hole, const Sights& sights)
    {
        m_layout.guide.setVisible(step.pos > 0 && step.showGirl);
        const auto [way, spot] = clearPlaces(step, hole, sights);
        turn(way);
        Node& arrow = m_arrow.mJianTouNode;
        arrow.setPosition(arrow.position().x, arrow.position().y + besideRing(way, hole));
        fadeIn(m_layout.arrow, step.arrow_appear_time);
        if (!m_layout.guide.visible())
            return;
        m_layout.guide.setPosition(spot.at);
        if (spot.stance == Stance::OverWords) {
            const MainmenuTutoNearLayout talk(m_layout.guide);
            speak(talk, step.intro, spot.sheet);
            talk.bust.setPosition(0, talk.msgbox.size().height - s_behindWords);
        } else if (spot.stance == Stance::OnTheRight) {
            speak(MainmenuTutoRightLayout(m_layout.guide), step.intro, spot.sheet);
        } else {
            speak(MainmenuTutoLeftLayout(m_layout.guide), step.intro, spot.sheet);
        }
        fadeIn(m_layout.guide, step.girl_appear_time);
    }
    void pointAt(Vec2 at) { m_layout.arrow.setPosition(at); }
    Button& skipButton() { return m_layout.tuto_jump_btn; }

private:
    enum Way { Above = 1, Below = 2, Left = 3, Right = 4 };  // Where the arrow stands.
    enum class Stance { OnTheLeft, OnTheRight, OverWords };
    static constexpr float s_ring = 52, s_behindWords = 10;
    struct Spot {
        Vec2 at;
        Stance stance = Stance::OnTheLeft;
        float cost = std::numeric_limits<float>::max();
        Size sheet;  // Her words stand on it.
    };

    static float hidden(Rect by, const std::vector<Rect>& things)
    {
        float area = 0;
        for (const Rect& one : things) {
            const Rect cut = by.cut(one);
            area += cut.width * cut.height;
        }
        return area;
    }
    // What is hidden can't be read, and half a value tells another one.
    static float unreadable(Rect by, const std::vector<Rect>& words)
    {
        constexpr float s_edge = 3, s_air = 3, s_half = 2;  // Air is around the letters.
        float area = 0;
        for (const Rect& line : words)
            if (const Rect cut = by.cut(line); cut.width > s_edge && cut.height > s_air) {
                const bool isWhole = cut.width + s_edge > line.width && cut.height + s_air > line.height;
                area += line.width * line.height * (isWhole ? 1 : s_half);
            }
        return area;
    }
    static Rect arrowAt(Way way, Rect hole)
    {
        constexpr float s_length = 100, s_half = 30;
        const Vec2 middle = hole.middle();
        const float from = s_ring + besideRing(way, hole), to = from + s_length;
        if (way == Left || way == Right)
            return {middle.x + (way == Left ? -to : from), middle.y - s_half, s_length, 2 * s_half};
        return {middle.x - s_half, middle.y + (way == Below ? -to : from), 2 * s_half, s_length};
    }
    // How far a wide button reaches out of the ring of light, where an arrow beside it would cover it.
    static float besideRing(Way way, Rect hole)
    {
        const bool isButton = hole.height < 2 * s_ring;
        return isButton && (way == Left || way == Right) ? std::max(0.f, hole.width / 2 - s_ring) : 0;
    }
    static float hidden(Rect by, const Sights& sights)
    {
        constexpr float s_known = 0.6f, s_idle = 0.3f;  // Nothing else can be pressed now.
        return unreadable(by, sights.words) + s_known * hidden(by, sights.icons)
            + s_idle * hidden(by, sights.buttons);
    }
    // Both together: an arrow may leave her no place, and turn for her.
    std::pair<Way, Spot> clearPlaces(const TutoMgr::Step& step, Rect hole, const Sights& sights) const
    {
        constexpr float s_little = 600, s_outside = 10;  // For a little the arrow doesn't turn.
        const Rect screen{0, 0, size().width, size().height};
        std::pair<Way, Spot> best{Way(step.dir), {}};
        float least = std::numeric_limits<float>::max();
        for (const Way way : {Way(step.dir), Above, Below, Left, Right}) {
            const Rect arrow = arrowAt(way, hole);
            const Rect shown = arrow.cut(screen);
            const float outside = arrow.width * arrow.height - shown.width * shown.height;
            const Spot spot
                = m_layout.guide.visible() ? clearSpot(step, {hole, arrow}, sights) : Spot{.cost = 0};
            const float cost
                = hidden(arrow, sights) + s_outside * outside + spot.cost - (way == step.dir) * s_little;
            if (cost < least)
                best = {way, spot}, least = cost;
        }
        return best;
    }
    // What she would hide in this place. Whatever is pointed at stays free.
    static float hidden(
        Vec2 at, std::initializer_list<Rect> parts, const std::vector<Rect>& pointed, const Sights& sights)
    {
        // Pictures are known by a corner.
        constexpr float s_matters = 1000, s_read = 3, s_known = 0.2f, s_large = 0.1f;
        float cost = 0;
        for (Rect part : parts) {
            part.x += at.x, part.y += at.y;
            cost += s_read * unreadable(part, sights.words) + s_known * hidden(part, sights.icons)
                + s_large * hidden(part, sights.cards) + s_matters * hidden(part, pointed);
        }
        return cost;
    }
    // Where she and her words hide nothing that matters, as near as can be to the place that the step names.
    Spot clearSpot(const TutoMgr::Step& step, const std::vector<Rect>& pointed, const Sights& sights) const
    {
        constexpr std::array s_heights{0.4375f, 0.25f, 0.7f, 0.035f};  // The last below a window.
        constexpr Rect s_figure{-85, -215, 170, 430};
        constexpr float s_sheet = 250, s_wordsFrom = 80, s_wordsWidth = 272, s_wordsMiddle = 70;
        constexpr float s_step = 16, s_border = 8, s_highest = 0.8f, s_far = 4, s_otherSide = 300;
        const float high = sheetHeight(step.intro);
        const Rect words{s_wordsFrom, s_wordsMiddle - high / 2, s_wordsWidth, high};
        const float wanted = s_heights.at(size_t(step.pos - 1) / 2) * size().height;
        const bool wantsRight = step.pos % 2 == 0;
        Spot best;
        const auto weigh = [&](float height, bool isRight) {
            const Vec2 at{size().width * (isRight ? 0.8f : 0.2f), height};
            const Rect beside{isRight ? -words.right() : words.x, words.y, words.width, words.height};
            const float cost = s_far * std::abs(height - wanted) + (isRight != wantsRight) * s_otherSide
                + hidden(at, {s_figure, beside}, pointed, sights);
            if (cost < best.cost)
                best = {at, isRight ? Stance::OnTheRight : Stance::OnTheLeft, cost, {s_sheet, high}};
        };
        for (const bool isRight : {wantsRight, !wantsRight}) {
            weigh(wanted, isRight);
            for (float height = s_border - words.y; height <= s_highest * size().height; height += s_step)
                weigh(height, isRight);
        }
        constexpr float s_less = 1500, s_away = 2, s_lines = 150, s_rim = 4;
        constexpr Vec2 s_bust{150, 140};
        if (best.cost <= s_less)
            return best;
        for (const int more : {0, 1, 2}) {  // Lines than on a wide sheet.
            const Size sheet = smallSheet(step.intro, more);
            const Rect below{-sheet.width / 2, 0, sheet.width, sheet.height},
                bust{-s_bust.x / 2, sheet.height, s_bust.x, s_bust.y};
            const float half = std::max(sheet.width, s_bust.x) / 2 + s_rim;
            for (float x = half; x <= size().width - half; x += s_step)
                for (float y = size().height - bust.top(); y >= s_border; y -= s_step) {
                    const Vec2 at{x, y}, from = pointed.front().middle();
                    const float far
                        = s_less + float(more) * s_lines + s_away * std::hypot(x - from.x, y - from.y);
                    if (far >= best.cost)
                        continue;
                    const float cost = far + hidden(at, {below, bust}, pointed, sights);
                    if (cost < best.cost)
                        best = {at, Stance::OverWords, cost, sheet};
                }
        }
        return best;
    }
    void turn(int way)
    {
        if (way == Below)
            m_layout.arrow.setScale(1, -1);
        else if (way == Left || way == Right)
            m_layout.arrow.setRotation(way == Left ? -90 : 90);
    }
    static float sheetHeight(const std::string& words)
    {
        constexpr float s_inLine = 7, s_leastLines = 3, s_line = 24, s_border = 70;
        return std::max(s_leastLines, float(Utf8::count(words)) / s_inLine + 1) * s_line + s_border;
    }
    // As large as her words. With more lines it is as much narrower.
    static Size smallSheet(const std::string& words, int more)
    {
        constexpr float s_letter = 24, s_line = 28, s_border = 44;
        constexpr int s_widest = 9;
        const auto divided = [](int whole, int by) { return (whole + by - 1) / by; };
        const int letters = int(Utf8::count(words)), lines = divided(letters, s_widest) + more,
                  inLine = divided(letters, lines) + (lines > 1);  // No line begins with a stop.
        return {float(inLine) * s_letter + s_border, float(lines) * s_line + s_border};
    }
    template <class Talk> static void speak(const Talk& talk, const std::string& words, Size sheet)
    {
        constexpr float s_margin = 30;
        constexpr size_t s_short = 12;
        talk.msgbox.setSize(sheet);
        talk.words.setSize({sheet.width - 40, sheet.height - s_margin});
        talk.words.setAlign(Utf8::count(words) < s_short ? Across::Middle : Across::Left);
        talk.words.setText(words);
    }

    MainmenuTutoLayerLayout m_layout{*this};
    MainmenuNavigtionLayout m_arrow{m_layout.arrow};
};

void TutoLayer::watch(Game& game, Scene& scene)
{
    if (Node* there = scene.child(s_tag))
        static_cast<TutoLayer*>(there)->hold();
    else
        scene.add(std::make_unique<TutoLayer>(game), s_aboveAll);
}

bool TutoLayer::canPress(const Step& step)
{
    const Scene& scene = *Stage::get().scene();
    const Node *button = guidedNode(step.btn), *guide = scene.child(s_tag);
    return button && guide && canBePressed(*button) && meet(scene, *button, *guide) == Met::Button;
}

TutoLayer::TutoLayer(Game& game)
    : m_game(game)
{
    setTag(s_tag);
    setSize(Stage::get().size());
    setTouchable(true);
    setUpdating(true);
    Notices::observe(this, life(), NoticeKey::REMOVE_TUTOLAYER, [this](const NoticeValue& key) {
        if (m_step && m_lesson->visible() && key == NoticeValue(m_step->btn))
            finish(*m_step);
    });
}

void TutoLayer::update(float)
{
    look();
}

void TutoLayer::look()
{
    const Step* found = nullptr;
    Node* button = nullptr;
    for (const Step* step : {m_next, m_game.get<TutoMgr>().due()}) {
        button = step && step != m_givenUp ? guidedNode(step->btn) : nullptr;
        if (button && !button->seen())
            Notices::post(NoticeKey::REVEAL_GUIDED, step->btn);
        if (button && canPress(*step)) {
            found = step;
            break;
        }
    }
    if (found) {
        const Rect bounds = button->screenBounds();
        m_hole = found->sizeX && found->sizeY
            ? around(bounds.middle(), {float(*found->sizeX), float(*found->sizeY)})
            : bounds;
        m_isTouch = found->isTouch || !dynamic_cast<Button*>(button);
    }
    if (found != m_step)
        begin(found);
    if (m_lesson)
        m_lesson->pointAt(m_hole.middle());
}

// Nothing: the player is free.
void TutoLayer::begin(const Step* step)
{
    if (m_lesson) {
        std::exchange(m_lesson, nullptr)->remove();
        Notices::post(NoticeKey::UNLOCK_TABLEVIEW);
    }
    m_step = step;
    m_inVain = 0;
    if (!step)
        return;
    hold();
    m_lesson = &add<Lesson>();
    m_lesson->hide();
    after(Seconds(float(step->delay) / 1000), [this, lesson = m_lesson] {
        if (lesson == m_lesson)
            appear();
    });
}

void TutoLayer::hold()
{
    if (m_step)
        Notices::post(NoticeKey::LOCK_TABLEVIEW);  // So that the button stays under the arrow.
}

void TutoLayer::appear()
{
    Sights sights;
    ::look(*parent(), *this, {0, 0, size().width, size().height}, m_hole, sights);
    ResMgr::removeTutoMask();
    m_lesson->show();
    m_lesson->appear(*m_step, m_hole, sights);
    m_lesson->skipButton().setVisible(m_step->pos > 0 && m_game.get<TutoMgr>().maySkip());
    m_lesson->skipButton().onTap([this] { skip(); });
}

Touched TutoLayer::touchBegan(const Touch& touch)
{
    constexpr int s_mostInVain = 3;
    look();  // A window may have opened since the last frame; whoever closes it unguided loses the lesson.
    if (!m_step)
        return Touched::No;
    if (!m_lesson->visible() || !m_hole.contains(touch.at))
        return Touched::Claimed;
    if (m_isTouch) {
        m_pressed = m_step;
    } else if (++m_inVain > s_mostInVain) {
        m_givenUp = m_step;
        begin(nullptr);
    }
    return Touched::Heard;
}

void TutoLayer::touchEnded(const Touch& touch)
{
    const Step* pressed = std::exchange(m_pressed, nullptr);
    if (pressed && !touch.dragged)
        finish(*pressed);
}

// Its button was only just appearing, and nothing is pressed.
void TutoLayer::touchCancelled()
{
    m_pressed = nullptr;
    m_inVain = std::max(0, m_inVain - 1);
}

void TutoLayer::finish(const Step& done)
{
    constexpr Seconds s_longest = 2s;
    begin(nullptr);
    if (done.isMask) {  // Until the next one shows.
        ResMgr::createTutoMask();
        after(s_longest, ResMgr::removeTutoMask);
    }
    m_next = m_game.get<TutoMgr>().finish(done);
    after(0s, [this] { m_game.server.ifInVain = {}; });  // What is pressed sends its action at once.
}

void TutoLayer::skip()
{
    begin(nullptr);
    m_next = nullptr;
    m_game.get<TutoMgr>().skip();
}
