/*
 * A board on which heroes are dragged from place to place, and the popups that hold it. A touch
 * lifts a card into m_hand; dropping it swaps the two places and redraws through put, which lets
 * moved cards fly in m_air. With a Game the server is asked as well and its line-up is shown in
 * the end; without one the changes stay in the board until it is closed. Places count from 1, and
 * 0 means none.
 */
#include "game/form/Board.h"

#include "game/owned/FormationModel.h"
#include "utility/CardObj.h"
#include "utility/Motion.h"
#include "utility/ShadeLayer.h"
#include "utility/Things.h"

#include "layouts/formation/formation_setting_card.h"

namespace {

std::vector<BoardHero> heroesOf(const Formation& lineUp)
{
    std::vector<BoardHero> heroes;
    for (const LineupHeroEntry& hero : lineUp.heroes)
        heroes.push_back({hero.objId, hero.resId, hero.pos, hero.level, hero.cls, hero.star, hero.name});
    return heroes;
}

CardObj::Hero cardOf(const BoardHero& hero)
{
    return {hero.resId, hero.cls, hero.level, hero.star};
}

// Forwards either a team or a Game to the fitting constructor of Board. m_frame has to be declared
// before board, because members are built in that order and the board is added to the frame.
class BoardPopup final : public ShadeLayer {
public:
    template <class Heroes>
    BoardPopup(Heroes&& heroes, const Board::Closed& closed)
        : m_frame(addFrame({size().width, 700}))
        , board(m_frame.add<Board>(m_frame.size(), std::forward<Heroes>(heroes),
              [this, closed](const std::vector<BoardHero>& now, bool changed) {
                  close();
                  closed(now, changed);
              }))
    {
        popUp(m_frame);
    }

private:
    // Takes the same way out as the board's close button, so the caller hears of the changes
    // either way.
    void back() override { board.finish(); }
    Node& m_frame;

public:
    Board& board;
};

}

// One place of the board, with a hero or without.
class Board::Cell final : public Node {
public:
    void show(const BoardHero* hero)
    {
        m_layout.cardNode.removeChildren();
        m_layout.names.setVisible(hero);
        setCardShown(hero);
        if (!hero)
            return;
        m_layout.cardNode.add<CardObj>(cardOf(*hero));
        m_layout.levelLabel.setText(std::to_string(hero->level));
        m_layout.nameLabel.setText(hero->name);
        m_layout.nameLabel.setColor(ResMgr::getNameColor(hero->star));
        m_layout.clsLabel.setVisible(hero->cls > 0);
        m_layout.clsLabel.setText("+" + std::to_string(hero->cls));
    }
    // Hides the card and the level but not the names, so a place already tells who is coming while
    // his card still flies.
    void setCardShown(bool shown)  // Not while it is on its way.
    {
        m_layout.cardNode.setVisible(shown);
        m_layout.levelPlate.setVisible(shown);
    }
    Node& ground() { return m_layout.cardBg; }
    // In screen coordinates, because cells, m_air and m_hand are different nodes; makeCard turns
    // them into those of its layer.
    Vec2 middle() const { return m_layout.cardNode.screenBounds().middle(); }

private:
    FormationFormationSettingCardLayout m_layout{*this};
};

// The comma sets the size before the layout is built into this node. m_air and m_hand are added
// after the layout, with the hand last.
Board::Board(Size size, std::vector<BoardHero> heroes, Closed closed)
    : m_closed(std::move(closed))
    , m_layout((setSize(size), *this))
    , m_air(add<Node>())
    , m_hand(add<Node>())
{
    m_layout.powerNode.hide();
    m_layout.closeBtn.onTap([this] { finish(); });
    for (int place = 1; place <= int(m_layout.card.size()); place++) {
        Cell& cell = m_layout.card[size_t(place) - 1]->add<Cell>();
        m_cells.push_back(&cell);
        // An empty place doesn't claim the touch. A cancelled one drops the card on place 0, which
        // sends it back home.
        cell.ground().setTouchHandler({
            .began =
                [this, place](const Touch&) {
                    if (!at(place))
                        return Touched::No;
                    lift(place);
                    return Touched::Claimed;
                },
            .moved
            = [this](
                  const Touch& touch) { m_held.card->setPosition(m_held.card->position() + touch.moved()); },
            .ended = [this](const Touch& touch) { drop(placeAt(touch.at)); },
            .cancelled = [this] { drop(0); },
        });
    }
    // m_heroes is still empty here, so nobody has an old place and no card flies when the board
    // opens.
    put(std::move(heroes));
}

Board::Board(Size size, Game& game, Closed closed)
    : Board(size, heroesOf(game.get<FormationModel>().lineUp()), std::move(closed))
{
    // Set after the other constructor has filled the board. From now on drop asks the server
    // instead of just noting a change.
    m_game = &game;
}

void Board::showPower(int64_t power)
{
    m_layout.powerNode.show();
    m_layout.powerLabel.setText(std::to_string(power));
}

void Board::lift(int place)
{
    // The place must have a hero, which the touch handler has checked. m_held is set before put
    // runs, because put hides the card of the held hero in his cell.
    m_held.hero = at(place)->id;
    m_held.card = &makeCard(m_hand, *at(place), m_cells[size_t(place) - 1]->middle());
    m_held.card->run(scaleTo(1.06f, 80ms));
    put(m_heroes);  // What is still on its way has arrived.
}

int Board::placeAt(Vec2 onScreen) const
{
    for (size_t i = 0; i < m_cells.size(); i++)
        if (m_cells[i]->ground().holds(onScreen))
            return int(i) + 1;
    return 0;
}

void Board::drop(int place)
{
    std::vector<BoardHero> heroes = m_heroes;
    // m_held is emptied before put, which would otherwise keep his cell hidden. The card's middle
    // is read before the card is removed, as the flight starts there.
    const Held held = std::exchange(m_held, {});
    const Flight dropped{held.hero, held.card->screenBounds().middle()};
    held.card->remove();
    const auto dragged = std::ranges::find(heroes, held.hero, &BoardHero::id);
    if (dragged == heroes.end())
        return;  // An answer that came late has taken him away.
    const int before = dragged->pos;
    if (place && place != before) {
        // If A from place 2 is dropped on B in place 5, B gets 2 and A gets 5; an empty place just
        // takes A. The search comes before A's new place is set, or it could find A himself.
        if (const auto other = std::ranges::find(heroes, place, &BoardHero::pos); other != heroes.end())
            other->pos = before;
        dragged->pos = place;
        if (m_game)
            ask(held.hero, place);
        else
            m_hasChanged = true;
    }
    // Also runs when nothing has moved, so that the dropped card flies back to its place.
    put(std::move(heroes), dropped);
}

// Whatever the answer, the board then shows where the heroes really stand.
void Board::ask(ObjectId hero, int place)
{
    // Runs after success and failure alike and takes the line-up from FormationModel, which undoes
    // a swap that was refused. A change counts only if the hero really stands at the place asked
    // for, and |= keeps earlier changes.
    const auto settle = [this, hero, place] {
        put(heroesOf(m_game->get<FormationModel>().lineUp()));
        m_hasChanged |= at(place) && at(place)->id == hero;
    };
    m_game->server.send(
        formation::set(hero, place), *this, [settle](const FormationReply&) { settle(); },
        [settle](const Failure& failure) {
            failure.tip();
            settle();
        });
}

// Who has another place now flies there, and so does the card that was dropped.
void Board::put(std::vector<BoardHero> heroes, const Flight& dropped)
{
    // Below, pos - 1 is used as an index without another check, so heroes outside the board are
    // left out here. The test for less than 1 comes first, before the cast to an unsigned number.
    std::erase_if(
        heroes, [this](const BoardHero& hero) { return hero.pos < 1 || size_t(hero.pos) > m_cells.size(); });
    const std::vector<BoardHero> before = std::exchange(m_heroes, std::move(heroes));
    // Ends the flights of an earlier put. Their cells don't stay empty, because show makes each
    // occupied card visible again.
    m_air.removeChildren();
    for (int place = 1; place <= int(m_cells.size()); place++)
        m_cells[size_t(place) - 1]->show(at(place));
    for (const BoardHero& hero : m_heroes) {
        Cell& cell = *m_cells[size_t(hero.pos) - 1];
        // An answer can arrive while another hero is being dragged; his card is in the hand then
        // and mustn't appear in the cell too.
        if (hero.id == m_held.hero) {
            cell.setCardShown(false);
            continue;
        }
        const auto old = std::ranges::find(before, hero.id, &BoardHero::id);
        // New heroes and those who stayed don't fly, except the dropped one. Past this line,
        // anyone but the dropped hero has an old entry, which the next statement relies on.
        if (hero.id != dropped.hero && (old == before.end() || old->pos == hero.pos))
            continue;
        Node& card = makeCard(m_air, hero,
            hero.id == dropped.hero ? dropped.fromScreen : m_cells[size_t(old->pos) - 1]->middle());
        cell.setCardShown(false);
        // The cell shows its own card when the flight is over. Removing the flying card comes
        // last, since that card runs this action.
        card.run(moveTo(m_air.fromScreen(cell.middle()), 100ms).then(call([&cell, &card] {
            cell.setCardShown(true);
            card.remove();
        })));
    }
}

Node& Board::makeCard(Node& layer, const BoardHero& hero, Vec2 onScreen)
{
    Node& card = layer.add<CardObj>(cardOf(hero));
    card.setAnchor(0.5f, 0.5f);
    card.setPosition(layer.fromScreen(onScreen));
    return card;
}

// The pointer leads into m_heroes and is good only until the next put.
const BoardHero* Board::at(int place) const
{
    const auto found = std::ranges::find(m_heroes, place, &BoardHero::pos);
    return found == m_heroes.end() ? nullptr : &*found;
}

void openBoard(Game& game, std::function<void(bool)> closed)
{
    const auto end = [closed = std::move(closed)](bool changed) {
        if (closed)
            closed(changed);
    };
    // The board reads the line-up while it is built, so FormationModel must be loaded first. If
    // that fails, no board opens and the caller hears that nothing has changed.
    load<FormationModel>(
        game, *Stage::get().scene(),
        [&game, end] {
            openPopup(std::make_unique<BoardPopup>(
                game, [end](const std::vector<BoardHero>&, bool changed) { end(changed); }));
        },
        [end] { end(false); });
}

void openBoard(std::vector<BoardHero> team, int64_t power,
    std::function<void(const std::vector<BoardHero>&, bool changed)> closed)
{
    // closed is called without a check here, so it must hold a function. The power is set before
    // the popup is handed over, as popup is empty afterwards.
    auto popup = std::make_unique<BoardPopup>(std::move(team), closed);
    popup->board.showPower(power);
    openPopup(std::move(popup));
}
