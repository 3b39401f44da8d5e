/*
 * Collects lines of news from several sources and runs them one after another across a band.
 * Hearts bring what other players did, the tell() calls what this player did, and polls the
 * templates and the operators' lines. They wait in separate lists until next() picks one by rank.
 * Time comes from the MarqueeView that entered last: its update() drives advance(), which ticks
 * once a second and moves the line. The views hold no news of their own and redraw when m_number
 * has changed.
 */
#include "game/Marquee.h"

#include "engine/Chance.h"
#include "engine/Label.h"
#include "engine/Layout.h"
#include "game/Game.h"
#include "sdk/CSDKShell.h"
#include "utility/Things.h"

#include <algorithm>

namespace {

constexpr float s_speed = 100;  // Points a second.
constexpr int s_lead = 1;  // The hero card that stands for every player here.
constexpr int s_player = -1;  // The type of a value that names a player.
constexpr Color s_plain{255, 244, 214};

enum Template : int { Recruited = 1, Advanced = 2, Summoned = 6, Fished = 7 };

// It runs by: nobody who looks for a word on the screen means this one.
class Passing final : public Label {
public:
    using Label::Label;
    std::string readable() const override { return {}; }
};

// Three parts make a colour; with another count there is none and the caller falls back. The clamp
// comes before the narrowing, as 300 would otherwise wrap to 44 instead of ending at 255.
std::optional<Color> colorOf(const std::vector<int>& parts)
{
    if (parts.size() != 3)
        return {};
    const auto part = [&parts](size_t i) { return uint8_t(std::clamp(parts[i], 0, 255)); };
    return Color(part(0), part(1), part(2));
}

std::optional<Color> colorOf(const HeartReply::Colour& color)
{
    return color ? colorOf(std::vector<int>(color->begin(), color->end())) : std::nullopt;
}

// A colour of its own wins. Otherwise the star decides, and for a player value.star holds his
// class, from which the star of the hero card is looked up. Other stars are held within 1 to 5, so
// 0 counts as 1.
Color colorOf(const HeartReply::Line::Value& value)
{
    if (const auto own = colorOf(value.color))
        return *own;
    const int star = value.type == s_player ? ResMgr::getItemStar(ITEM_TYPE::xiake, s_lead, value.star)
                                            : std::clamp(value.star, 1, 5);
    return ResMgr::getNameColor(star, ResMgr::Ground::Dark);
}

}

Marquee::Marquee(Game& game)
    : m_game(game)
{
    game.server.onReply<HeartReply>(*this, [this](const HeartReply& heart) {
        // Asked with every heart, even one without lines, so that changes by the operators arrive.
        askOperators();
        if (!heart.lines)
            return;
        m_waiting.insert(m_waiting.end(), heart.lines->begin(), heart.lines->end());
        queueDue();
    });
}

// Called whenever a view enters. Once the templates are there it does nothing, so screens that
// follow don't ask again.
void Marquee::load()
{
    if (!m_templates.empty() || m_game.player.SERVER_URL.empty())
        return;
    m_game.server.poll(
        Broadcast::getBroadcastList(), *this,
        [this](const Broadcast::getBroadcastList::Reply& reply) { take(reply.templates); },
        [this](const Failure& failure) {
            if (failure.isNews())  // Otherwise the next screen asks.
                take(Broadcast::templatesOfTable());
        });
}

void Marquee::take(std::vector<Template> templates)
{
    // Two screens may have asked before the first answer came. A second one would add the idle
    // tips twice.
    if (!m_templates.empty())
        return;
    m_templates = std::move(templates);
    for (const Template& one : m_templates)
        if (one.type == Template::Idle)
            m_idle.push_back({{one.Content, colorOf(one.color).value_or(s_plain)}});
    queueDue();
    // With nothing to show, an empty line still crosses the band: 500 points would take five
    // seconds. At -1 it counts as gone, and the next advance() fetches a line.
    m_x = -1;  // The first one comes in now.
}

void Marquee::askOperators()
{
    const Player& player = m_game.player;
    // The answer replaces the whole list, so a line that the operators took back isn't queued
    // again. A failed poll leaves the old list running.
    const auto keep = [this](const Broadcast::getBIBroadcastList::Reply& reply) {
        m_operators.clear();
        for (const auto& line : reply.lines)
            if (line.rate > 0)
                m_operators.push_back(
                    {{{line.content, s_plain}}, line.rate, line.weight, line.endTime - reply.serverTime});
    };
    m_game.server.poll(
        Broadcast::getBIBroadcastList{CSDKShell::get().getChannelID(), player.m_serverID, player.chn_flag},
        *this, keep, [](const Failure&) {});
}

void Marquee::showPlayerGetHero(const std::string& hero, int star)
{
    tell(Recruited, {{.value = hero, .star = star}});
}

void Marquee::showHeroLevelUp(const std::string& hero, int star, int cls)
{
    const auto advanced = std::ranges::find(m_templates, int(Advanced), &Template::id);
    // Stands in when the template is missing or its arr_color has fewer than three parts.
    std::array<int, 3> color{153, 255, 0};
    if (advanced != m_templates.end())
        std::copy_n(
            advanced->arr_color.begin(), std::min(color.size(), advanced->arr_color.size()), color.begin());
    tell(Advanced, {{.value = hero, .star = star}, {.value = std::to_string(cls), .color = color}});
}

void Marquee::showPlayerGetPet(const std::string& pet, int star)
{
    tell(Summoned, {{.value = pet, .star = star}});
}

void Marquee::showPlayerGetSkill(const std::string& book, int star)
{
    tell(Fished, {{.value = book, .star = star}});
}

void Marquee::tell(int id, std::vector<Value> values)
{
    const auto found = std::ranges::find(m_templates, id, &Template::id);
    // Without its template the news is dropped; it doesn't wait as the lines of a heart do.
    if (found == m_templates.end())
        return;
    const Player& player = m_game.player;
    // The player's name fills the first slot of the template, so the callers pass only what
    // follows it.
    values.insert(values.begin(), {.value = player.m_name, .type = s_player, .star = player.m_class});
    m_queue.push_front(build(*found, values, {}));
}

// Those that come before the templates wait for them.
void Marquee::queueDue()
{
    if (m_templates.empty())
        return;
    // The test does the work as well: a line whose time has come is built and queued, then erased.
    // One with an unknown template is erased without being shown.
    std::erase_if(m_waiting, [this](const HeartReply::Line& line) {
        if (line.time > 0)
            return false;
        const auto found = std::ranges::find(m_templates, line.id, &Template::id);
        if (found != m_templates.end())
            m_queue.push_back(build(*found, line.data, line.color));
        return true;
    });
}

// Puts the values into the "%s" slots, each as a piece with its own colour. "A%sB%sC" with the one
// value x becomes A, x, B, C: a slot without a value vanishes. Values beyond the last slot are put
// at the end.
Marquee::Line Marquee::build(
    const Template& from, const std::vector<Value>& values, const HeartReply::Colour& color)
{
    // The line's own colour goes first, then the template's, then the plain one.
    const Color plain = colorOf(color).value_or(colorOf(from.color).value_or(s_plain));
    Line line;
    std::string_view rest = from.Content;
    for (const Value& value : values) {
        const size_t slot = rest.find("%s");
        line.push_back({std::string(rest.substr(0, slot)), plain});
        line.push_back({value.value, colorOf(value)});
        rest = slot == rest.npos ? std::string_view() : rest.substr(slot + 2);
    }
    for (size_t slot = rest.find("%s"); slot != rest.npos; slot = rest.find("%s")) {
        line.push_back({std::string(rest.substr(0, slot)), plain});
        rest = rest.substr(slot + 2);
    }
    line.push_back({std::string(rest), plain});
    std::erase_if(line, [](const Piece& piece) { return piece.text.empty(); });
    return line;
}

void Marquee::advance(float seconds, float width, float room)
{
    // Whole seconds are ticked off and the rest is kept, so a long frame of 2.5 seconds gives two
    // ticks and leaves 0.5.
    for (m_second += seconds; m_second >= 1; m_second--)
        tick();
    m_x -= s_speed * seconds;
    // Gone only when its right end has passed the left edge; the next one then starts at the
    // right.
    if (m_x >= -width)
        return;
    m_x = room;
    next();
}

void Marquee::tick()
{
    for (HeartReply::Line& line : m_waiting)
        line.time--;
    queueDue();
    m_seconds++;
    // Before queueRepeated(), so that a line whose time is over isn't queued once more.
    std::erase_if(m_operators, [](Repeated& line) { return --line.left < 0; });
    queueRepeated();
}

// What still waits from the last time isn't queued again: short intervals would hold up everything else.
void Marquee::queueRepeated()
{
    for (const Repeated& line : m_operators) {
        // Counted from the marquee's first second, not from the line's arrival: a rate of 40 is
        // due at 40, 80 and so on. A list fetched anew therefore doesn't start the interval over.
        if (m_seconds % line.rate != 0)
            continue;
        if (line.weight == Broadcast::OperatorLine::ordinary) {
            if (std::ranges::find(m_queue, line.line) == m_queue.end())
                m_queue.push_back(line.line);
        } else if (std::ranges::find(m_urgent, line.line, &Repeated::line) == m_urgent.end()) {
            // Behind those of equal weight, so that they keep the order in which they came due.
            m_urgent.insert(
                std::ranges::upper_bound(m_urgent, line.weight, std::less(), &Repeated::weight), line);
        }
    }
}

void Marquee::next()
{
    // Raised even if nothing is found, since show() needs it to clear the old line.
    m_number++;
    m_line.clear();
    if (!m_urgent.empty()) {
        m_line = m_urgent.front().line;
        m_urgent.erase(m_urgent.begin());
    } else if (!m_queue.empty()) {
        m_line = std::move(m_queue.front());
        m_queue.pop_front();
    } else if (!m_idle.empty()) {
        // A tip is copied and stays in the list, so it may come again.
        m_line = m_idle[chance()() % m_idle.size()];
    }
}

MarqueeView::MarqueeView(Marquee& marquee, Size size, Node& band)
    : m_marquee(marquee)
    , m_band(band)
    , m_pieces(add<Row>())
{
    setSize(size);
    setClipped(true);
    setUpdating(true);
    m_pieces.setAnchor(0, 0.5f);
}

void MarqueeView::onEnter()
{
    m_marquee.m_shownBy = this;
    m_marquee.load();
    show();
}

void MarqueeView::onExit()
{
    // The next screen may have entered before this one leaves; its claim must not be wiped out.
    if (m_marquee.m_shownBy == this)
        m_marquee.m_shownBy = nullptr;
}

// Two screens are there while one fades into the other: the later one counts the time.
void MarqueeView::update(float seconds)
{
    if (m_marquee.m_shownBy == this)
        m_marquee.advance(seconds, m_pieces.size().width, size().width);
    show();
}

void MarqueeView::show()
{
    // m_shown starts at -1 and m_number at 0, so a new view draws the current line at its first
    // call. Afterwards the labels are rebuilt only for a new line, and other frames just move
    // them.
    if (std::exchange(m_shown, m_marquee.m_number) != m_marquee.m_number) {
        m_pieces.removeChildren();
        for (const Marquee::Piece& piece : m_marquee.m_line)
            m_pieces.add<Passing>(piece.text, textStyle("banner")).setColor(piece.color);
        m_band.setOpacity(m_marquee.m_line.empty() ? 0 : 1);
    }
    m_pieces.setPosition(m_marquee.m_x, size().height / 2);
}
