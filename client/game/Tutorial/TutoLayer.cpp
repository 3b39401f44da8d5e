#include "game/Tutorial/TutoLayer.h"

#include "constant/NoticeKey.h"
#include "engine/Button.h"
#include "engine/Notices.h"
#include "engine/Utf8.h"
#include "game/Game.h"
#include "utility/Guide.h"
#include "utility/ResMgr.h"
#include "utility/ShadeLayer.h"

#include "layouts/mainmenu/navigtion.h"
#include "layouts/mainmenu/tuto_layer.h"
#include "layouts/mainmenu/tuto_left.h"
#include "layouts/mainmenu/tuto_right.h"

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
    Lesson(const TutoMgr::Step& step, Rect hole)
    {
        setSize(Stage::get().size());
        m_layout.arrow.setAnchor(0.5f, 0.5f);
        turn(step.dir);
        m_layout.tuto_jump_btn.hide();
        m_layout.guide.setVisible(step.pos > 0 && step.showGirl);
        if (!m_layout.guide.visible())
            return;
        const int place = placeClearOf(hole, step.pos);
        m_layout.guide.setPosition(clearOfArrow(at(place), isRight(place), hole, step.dir));
        if (isRight(place))
            speak(MainmenuTutoRightLayout(m_layout.guide), step.intro);
        else
            speak(MainmenuTutoLeftLayout(m_layout.guide), step.intro);
    }

    void appear(const TutoMgr::Step& step)
    {
        fadeIn(m_layout.arrow, step.arrow_appear_time);
        fadeIn(m_layout.guide, step.girl_appear_time);
    }
    void pointAt(Vec2 at) { m_layout.arrow.setPosition(at); }
    Button& skipButton() { return m_layout.tuto_jump_btn; }

private:
    enum Way { Above = 1, Below = 2, Left = 3, Right = 4 };  // Where the arrow stands.
    static constexpr Rect s_words{60, -25, 300, 190};  // From the guide's middle, when she is on the left.

    static bool isRight(int place) { return place % 2 == 0; }
    Vec2 at(int place) const
    {
        constexpr std::array s_heights{0.4375f, 0.25f, 0.7f, 0.035f};  // The last below a window.
        return {size().width * (isRight(place) ? 0.8f : 0.2f),
            size().height * s_heights.at(size_t(place - 1) / 2)};
    }
    // The one that the step names, unless she or her words would hide the button there.
    int placeClearOf(Rect hole, int wanted) const
    {
        constexpr Rect s_figure{-80, -215, 160, 430};
        const auto hides = [&](int place) {
            const Vec2 middle = at(place);
            return std::ranges::any_of(std::array{s_figure, s_words}, [&](Rect part) {
                const float left = isRight(place) ? -part.right() : part.x;
                return !hole.cut({middle.x + left, middle.y + part.y, part.width, part.height}).empty();
            });
        };
        for (const int place : {wanted, 1, 5, 2, 6, 3, 4})
            if (!hides(place))
                return place;
        return wanted;
    }
    // Her words stand above an arrow that they would cover.
    static Vec2 clearOfArrow(Vec2 guide, bool isRight, Rect hole, int way)
    {
        constexpr float s_top = 160, s_half = 40, s_wordsBelow = 10;
        const float words = isRight ? guide.x - s_words.right() : guide.x + s_words.x;
        const Vec2 middle = hole.middle();
        const bool meet = middle.x + s_half > words && middle.x - s_half < words + s_words.width
            && middle.y < guide.y && middle.y + s_top > guide.y - s_wordsBelow;
        return way == Above && meet ? Vec2{guide.x, middle.y + s_top + s_wordsBelow} : guide;
    }
    void turn(int way)
    {
        if (way == Below)
            m_layout.arrow.setScale(1, -1);
        else if (way == Left || way == Right)
            m_layout.arrow.setRotation(way == Left ? -90 : 90);
    }
    template <class Talk> static void speak(const Talk& talk, const std::string& words)
    {
        constexpr float s_inLine = 7, s_leastLines = 3, s_line = 24, s_border = 70, s_margin = 30;
        constexpr size_t s_short = 12;
        const size_t letters = Utf8::count(words);
        const float height = std::max(s_leastLines, float(letters) / s_inLine + 1) * s_line + s_border;
        talk.msgbox.setSize(talk.msgbox.size().width, height);
        talk.words.setSize({talk.words.size().width, height - s_margin});
        talk.words.setAlign(letters < s_short ? Across::Middle : Across::Left);
        talk.words.setText(words);
    }

    MainmenuTutoLayerLayout m_layout{*this};
    MainmenuNavigtionLayout m_arrow{m_layout.arrow};
};

void TutoLayer::watch(Game& game, Scene& scene)
{
    if (!scene.child(s_tag))
        scene.add(std::make_unique<TutoLayer>(game), s_aboveAll);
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
        if (button && canBePressed(*button) && meet(*parent(), *button, *this) == Met::Button) {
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
    Notices::post(NoticeKey::LOCK_TABLEVIEW);  // So that the button stays under the arrow.
    m_lesson = &add<Lesson>(*step, m_hole);
    m_lesson->hide();
    after(Seconds(float(step->delay) / 1000), [this, lesson = m_lesson] {
        if (lesson == m_lesson)
            appear();
    });
}

void TutoLayer::appear()
{
    ResMgr::removeTutoMask();
    m_lesson->show();
    m_lesson->appear(*m_step);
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
