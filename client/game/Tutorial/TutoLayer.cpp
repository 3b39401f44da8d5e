/*
 * Keeps at most one lesson over a scene. Each frame, and at each touch, look() takes the first
 * step whose button can be pressed, and begin() swaps the running Lesson when that step changes. A
 * touch on the button goes through to it, and when the press is done finish() tells TutoMgr and
 * takes from it the step that follows. m_step and m_lesson are set and cleared together by
 * begin(), so code that has tested m_step may use m_lesson.
 */
#include "game/Tutorial/TutoLayer.h"

#include "constant/NoticeKey.h"
#include "engine/Button.h"
#include "engine/Notices.h"
#include "engine/Utf8.h"
#include "game/Game.h"
#include "game/Tutorial/ClearPlaces.h"
#include "game/Tutorial/SpokenLines.h"
#include "utility/Guide.h"
#include "utility/ResMgr.h"
#include "utility/ShadeLayer.h"

#include "layouts/mainmenu/navigtion.h"
#include "layouts/mainmenu/tuto_layer.h"
#include "layouts/mainmenu/tuto_left.h"
#include "layouts/mainmenu/tuto_near.h"
#include "layouts/mainmenu/tuto_right.h"

namespace {

constexpr int s_tag = 10000, s_aboveAll = 999999;

// What a touch meets first: the button, or a popup that covers it.
enum class Met { Nothing, Button, Popup };
// Children come before their parent, the last child first, and the first hit ends the search. So a
// ShadeLayer that comes later in the tree than the button gives Popup, while one that holds the
// button itself gives Button. Other nodes over the button don't count here: touchBegan() counts
// the presses that they swallow.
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

// The middle stands for the whole button: it must lie on the stage and inside every clipping part
// from the node up to the root, none of which may be hidden or wholly transparent.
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
    // In milliseconds: {500, 300} waits half a second, then fades for 0.3 s. Without the leading
    // colons the name would mean this function, which hides the global one.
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
    void appear(const TutoMgr::Step& step, const ClearPlaces& places)
    {
        m_layout.guide.setVisible(step.pos > 0 && step.showGirl);
        turn(places.way);
        Node& arrow = m_arrow.mJianTouNode;
        // This node lies within the one that turn() flips or rotates, so one shift along its own
        // axis leads away from the ring on whichever side it stands. The shift adds up, hence one
        // call for each Lesson.
        arrow.setPosition(arrow.position().x, arrow.position().y + places.besideRing);
        fadeIn(m_layout.arrow, step.arrow_appear_time);
        if (!m_layout.guide.visible())
            return;
        m_layout.guide.setPosition(places.girl);
        if (places.stance == ClearPlaces::Stance::OverWords) {
            constexpr float s_behindWords = 10;
            const MainmenuTutoNearLayout talk(m_layout.guide);
            speak(talk, step.intro, places.sheet);
            // Only after speak(), which gives msgbox its size: over a box 120 high the bust stands
            // at 110.
            talk.bust.setPosition(0, talk.msgbox.size().height - s_behindWords);
        } else if (places.stance == ClearPlaces::Stance::OnTheRight) {
            speak(MainmenuTutoRightLayout(m_layout.guide), step.intro, places.sheet);
        } else {
            speak(MainmenuTutoLeftLayout(m_layout.guide), step.intro, places.sheet);
        }
        fadeIn(m_layout.guide, step.girl_appear_time);
    }
    void pointAt(Vec2 at) { m_layout.arrow.setPosition(at); }
    Button& skipButton() { return m_layout.tuto_jump_btn; }

private:
    // Nothing is set back for Above, so this counts on a new Lesson.
    void turn(ClearPlaces::Way way)
    {
        using enum ClearPlaces::Way;
        if (way == Below)
            m_layout.arrow.setScale(1, -1);
        else if (way == Left || way == Right)
            m_layout.arrow.setRotation(way == Left ? -90 : 90);
    }
    template <class Talk> static void speak(const Talk& talk, const std::string& words, Size sheet)
    {
        constexpr float s_margin = 30;
        constexpr size_t s_short = 12;
        talk.msgbox.setSize(sheet);
        talk.words.setSize({sheet.width - 40, sheet.height - s_margin});
        talk.words.setAlign(Utf8::count(words) < s_short ? Across::Middle : Across::Left);
        // Needs the size set above: a sheet 360 wide leaves 320 for words, which at a letter size
        // of 24 is room for 13.
        talk.words.setText(SpokenLines(words, int(talk.words.size().width / talk.words.style().size)).text);
    }

    // Must stay before m_arrow, which is built from its arrow.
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
    // How a step with a real Button ends: the notice names the button that was pressed. Before the
    // lesson shows it is ignored.
    Notices::observe(this, life(), NoticeKey::REMOVE_TUTOLAYER, [this](const NoticeValue& key) {
        if (m_step && m_lesson->visible() && key == NoticeValue(m_step->btn))
            finish(*m_step);
    });
}

void TutoLayer::update(float)
{
    look();
    hold();  // Also what has come meanwhile.
}

void TutoLayer::look()
{
    const Step* found = nullptr;
    Node* button = nullptr;
    // What follows on this screen goes before what is due by the plot.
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
        // A node that is no Button posts no press, so the touch itself has to end the step.
        m_isTouch = found->isTouch || !dynamic_cast<Button*>(button);
    }
    if (found != m_step)
        begin(found);
    // The hole is measured anew each frame, so the arrow keeps up with a button that moves.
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
    // The lesson may be gone when the delay is over, so its pointer is only compared, not
    // followed.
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
    ResMgr::removeTutoMask();
    m_lesson->show();
    m_lesson->appear(*m_step, ClearPlaces::find(*parent(), *this, *m_step, m_hole));
    m_lesson->skipButton().setVisible(m_step->pos > 0 && m_game.get<TutoMgr>().maySkip());
    m_lesson->skipButton().onTap([this] { skip(); });
}

Touched TutoLayer::touchBegan(const Touch& touch)
{
    constexpr int s_mostInVain = 3;
    look();  // A window may have opened since the last frame; whoever closes it unguided loses the lesson.
    if (!m_step)
        return Touched::No;
    // During the delay the lesson is still hidden, and touches on its button are held off as well.
    if (!m_lesson->visible() || !m_hole.contains(touch.at))
        return Touched::Claimed;
    if (m_isTouch) {
        // Presses one to three are let through; the fourth gives the step up. One that works ends
        // the step, and begin() sets the count back to zero.
        m_pressed = m_step;
    } else if (++m_inVain > s_mostInVain) {
        // Before begin(), which clears m_step.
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
    // begin() may have set the count to zero since the finger came down, so it mustn't fall below
    // that.
    m_inVain = std::max(0, m_inVain - 1);
}

void TutoLayer::finish(const Step& done)
{
    constexpr Seconds s_longest = 2s;
    // The step itself lives on in the table, so done stays valid though m_step is cleared here.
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
    // Otherwise look() would still find the step that was to follow, whatever the plot says.
    m_next = nullptr;
    m_game.get<TutoMgr>().skip();
}
