// Meridians: a constellation of eight points for each kind. The first opening chooses the kind; the others
// stay closed until all is reset.
#include "data/Texts.h"
#include "data/data_item_nature.h"
#include "game/GameStateManager.h"
#include "game/ScreenBars.h"
#include "game/owned/FormationModel.h"
#include "network/messages/channel.h"
#include "rules/MeridianRules.h"
#include "utility/Effects.h"
#include "utility/Func.h"
#include "utility/Guide.h"
#include "utility/MsgBox.h"
#include "utility/ResMgr.h"
#include "utility/Things.h"
#include "utility/TipLabel.h"

#include "constant/SfxName.h"

#include "layouts/jingmai/jingmai_open_anim.h"
#include "layouts/jingmai/jingmai_scene.h"
#include "layouts/jingmai/jingmai_upgrade_anim.h"
#include "layouts/public/top_frame.h"

namespace {

// Handed to ResMgr::showErr when the stars kept here do not reach, so nothing is sent.
constexpr int s_tooFewStars = 2200005;

// Kinds count from 1, so kind 3 reads the last name. Zero, which stands for no kind chosen, makes
// at() throw; callers ask only once a kind is chosen.
std::string kindName(int kind)
{
    constexpr std::array names{"@HardControl", "@HardDefence", "@HardAttack"};
    return common::getLanguageString(names.at(size_t(kind) - 1));
}

// A gain of nothing is a bare "0", without a plus and without the format of the nature.
std::string gainText(int nature, int64_t gain)
{
    return gain > 0 ? "+" + ResMgr::getNatureValue(nature, double(gain), 1) : "0";
}

// Two things decide what is drawn: m_state, the server's last word on the meridians, and m_kind,
// the page that is turned to. They may differ, as a player may look at kinds he has not chosen.
// Whatever changes either must call show() afterwards, which draws everything anew from both.
class JingmaiScene final : public Scene {
public:
    // A kind of 0 means that none is chosen; the first page is shown then.
    JingmaiScene(Game& game, const channel::State& state)
        : m_game(game)
        , m_state(state)
        , m_kind(std::max(1, state.kind.number))
    {
        showWho();
        for (int kind = 1; kind <= MeridianRules::kinds; kind++)
            m_layout.jingmaiBtn[size_t(kind) - 1]->onTap([this, kind] { turnTo(kind); });
        m_layout.upgradeBgn.onTap([this] { open(); });
        m_layout.resetBtn.onTap([this] { askReset(); });
        m_layout.backBtn.onTap([this] { ChangeState(m_game, GAME_STATE::STATE_MAIN_MENU); });
        // A whole state takes the place of the one kept here, but the page stays where the player
        // turned it.
        m_game.server.onReply<channel::State>(*this, [this](const channel::State& reply) {
            m_state = reply;
            show();
        });
        // This draws for the first time, through show(). It needs the layout and the arrays of
        // points, which as members are complete before this body runs.
        turnTo(m_kind);
        screenReady();
    }

private:
    // False on each page while nothing is chosen, since m_kind is at least 1.
    bool isChosen() const { return m_state.kind == m_kind; }
    // An order of 0 together with a chosen kind says that no point is left to open.
    bool isDone() const { return m_state.kind && m_state.order == 0; }
    // Rounds already finished times eight, plus the points before the next one. Level 34 with
    // order 4 gives 33 * 8 + 3 = 267. The clamp keeps a level outside the table from giving a
    // count outside it.
    int opened() const  // Of the kind that is shown.
    {
        if (!isChosen())
            return 0;
        return isDone()
            ? MeridianRules::total(m_kind)
            : (std::clamp(m_state.level, 1, MeridianRules::levels(m_kind)) - 1) * MeridianRules::points
                + m_state.order - 1;
    }
    // On a page that is not chosen the first point stands as next. Once all is open this is 0,
    // which board() and next() cannot take, so showNext() must not run then.
    int order() const { return isChosen() ? m_state.order.number : 1; }  // The point that opens next,
    int level() const { return isChosen() ? m_state.level : 1; }  // and the level it will reach.
    const data_jingmai_jingmai& next() const { return MeridianRules::point(m_kind, order()); }
    // Kind and order both count from 1, the arrays from 0.
    Image& board(int order) { return *m_boards[size_t(m_kind) - 1][size_t(order) - 1]; }

    // --- What is shown ---

    Node& pageOfScreen()
    {
        // Runs while the members are being built, as m_layout's initialiser. The scene must have
        // its size here, because topOfScreen() reads it right afterwards.
        setSize(Stage::get().size());
        Node& page = add<Node>();
        page.setSize(size());
        return page;
    }
    Node& topOfScreen()
    {
        constexpr float height = 72;
        // The 1 lifts the bar above the page, which is added without an order of its own.
        Node& top = add(std::make_unique<Node>(), 1);
        top.setPosition(0, size().height - height);
        return top;
    }

    // Called once only: the shift on tall screens is added to the position the wheel has, so a
    // second call would move it again.
    void showWho()
    {
        const float shape = size().width / size().height;  // On tall screens there is room for more.
        Node& wheel = m_layout.tag_hero_pos;
        // By width over height: 768 x 1024 is 0.75 and gives 0.9; 640 x 960 is 0.667 and gives 1;
        // 640 x 1136 is 0.56 and gives 1.2, with the wheel 70 higher.
        wheel.setScale(shape > 0.7f ? 0.9f : shape > 0.66f ? 1 : 1.2f);
        if (shape < 0.66f)
            wheel.setPosition(wheel.position() + Vec2{0, 70});
        m_layout.jingmai_bg_male.setVisible(m_game.player.m_gender != 2);
        m_layout.jingmai_bg_female.setVisible(m_game.player.m_gender == 2);
    }
    // Turns the page without touching m_state, so looking at another kind commits the player to
    // nothing.
    void turnTo(int kind)
    {
        m_kind = kind;
        m_ground.setPicture("jingmai_hero_bg_" + std::to_string(kind) + ".png");
        m_ground.setSize(size());
        for (int k = 1; k <= MeridianRules::kinds; k++) {
            m_layout.type[size_t(k) - 1]->setVisible(k == kind);
            m_layout.jingmaiBtn[size_t(k) - 1]->setSelected(k == kind);
        }
        show();
        // Said here and not in show(), which also runs after each reply and would repeat it.
        if (isChosen() && isDone())
            show_tip_label("@JingMaiMax");
    }
    void show()
    {
        // Locked means that another kind is chosen; with none chosen, each page is free. Both are
        // false on a page that can still be opened.
        const bool locked = m_state.kind && !isChosen(), done = isChosen() && isDone();
        m_layout.starCountLabel.setText("x" + std::to_string(std::max(m_state.stars, 0)));
        m_layout.totalItemLabel.setText(std::to_string(m_state.won));
        m_layout.resetBtn.setEnabled(m_state.kind != 0);
        m_layout.infoNode.setVisible(!locked);
        m_layout.lockedLabel.setVisible(locked);
        if (locked)
            m_layout.lockedLabel.setText(common::getLanguageString("@PageSwitch", kindName(m_state.kind)));
        m_layout.previewSprite.setVisible(!done);
        m_layout.upgradeBgn.setVisible(!done);
        for (int order = 1; order <= MeridianRules::points; order++)
            showPoint(order);
        // When all is open, order() is 0 and there is no point to price or to mark.
        done ? mark(nullptr) : showNext();
    }
    void showPoint(int order)
    {
        // The value is the number in the picture's name, so the order of these words matters.
        enum { Closed, Next, Open, Full };  // Its picture.
        // Follows from the count of openings alone, so on a page that is not chosen it is reckoned
        // from 0.
        const int level = MeridianRules::level(opened(), order);
        const data_jingmai_jingmai& point = MeridianRules::point(m_kind, order);
        const size_t kind = size_t(m_kind) - 1, i = size_t(order) - 1;
        m_names[kind][i]->setText(point.name);
        m_levels[kind][i]->setText("Lv" + std::to_string(level));
        board(order).setPicture(level ? "jingmai_icon_board_1.png" : "jingmai_icon_board_2.png");
        // The highest state is asked first. A point that has a level stays Open even when its turn
        // comes again, so Next is seen only in the first round.
        const int state = level == MeridianRules::levels(m_kind) ? Full
            : level                                              ? Open
            : order == this->order()                             ? Next
                                                                 : Closed;
        // Relies on the layout: the board's child at place 1 must be an Image, as the cast does
        // not check it.
        static_cast<Image*>(board(order).child(1))
            ->setPicture("jingmai_xuedao_" + std::to_string(state) + ".png");
        // Seven lines join eight points. Line i leads from this point to the following one and
        // gets its colour when that one is opened.
        if (order < MeridianRules::points)
            m_lines[kind][i]->setPicture(MeridianRules::level(opened(), order + 1)
                    ? "jingmai_line_" + std::to_string(m_kind) + ".png"
                    : "jingmai_line_hui.png");
        // These labels are shared by all kinds, unlike names and levels, so each turn of the page
        // writes them again.
        m_layout.propNameLabel[i]->setText(ResMgr::getNatureName(point.nature) + "：");
        m_layout.propValueLabel[i]->setText(gainText(point.nature, MeridianRules::gain(point, level)));
    }
    void showNext()
    {
        const data_jingmai_jingmai& point = next();
        // Prices and values are listed by level from 0: reaching level 34 reads place 33.
        const size_t step = size_t(level()) - 1;
        m_layout.effectValueLabel.setText(
            point.describe + " " + gainText(point.nature, point.arr_value[step]));
        m_layout.needStarLabel.setText(std::to_string(point.arr_star[step]));
        m_layout.needSilverLabel.setText(std::to_string(point.arr_coin[step]));
        mark(&board(order()));
    }
    // Moves the marker: the old one goes before a new one is hung on the board, and nullptr leaves
    // none. The layout object is only needed to fill the node.
    void mark(Node* board)
    {
        if (m_marker)
            m_marker->remove();
        m_marker = board ? &board->add<Node>() : nullptr;
        if (board)
            JingmaiJingmaiOpenAnimLayout layout(*m_marker);
    }

    // --- Opening ---

    void open()
    {
        // The checks go from the kind to the stars to the silver, and the first that fails is the
        // one told. They read what is known here; the server's refusal comes through the failure
        // handler.
        if (m_state.kind && !isChosen())
            return show_tip_label("@PageSwitch", kindName(m_state.kind));
        const size_t step = size_t(level()) - 1;
        if (next().arr_star[step] > m_state.stars)
            return ResMgr::showErr(s_tooFewStars);
        if (next().arr_coin[step] > m_game.player.m_silver)
            return show_tip_label("@SiverCoinNotEnough");
        channel::upgrade message;
        // The kind goes along only with the first opening; afterwards it is settled until a reset.
        if (!m_state.kind)
            message.t = m_kind;
        m_game.server.send(
            message, *this, [this](const channel::Opened& reply) { take(reply); },
            [](const Failure& failure) { failure.alert("@Hint"); });
    }
    void take(const channel::Opened& reply)
    {
        m_game.get<FormationModel>().memberChanged(1);  // Everybody gains by it.
        // Must be read before m_state changes, for then order() already names the following point.
        // At the very first opening no kind is chosen yet and it rightly gives 1.
        const int point = order();
        m_state.kind = m_kind;
        m_state.stars = reply.stars;
        m_state.level = reply.level;
        m_state.order = reply.order;
        show();
        // Comes after show(), so the spark runs over boards that already have their new pictures.
        celebrate(point);
        if (isDone())
            show_tip_label("@JingMaiMax");
    }
    // A spark runs along the line, and the point lights up.
    void celebrate(int point)
    {
        static constexpr Seconds way = 100ms, burning = 500ms;
        constexpr int above = 100;
        // The effects hang on the page of this kind, so they vanish with it when another is turned
        // to.
        Node& sky = *m_layout.type[size_t(m_kind) - 1];
        const Vec2 goal = board(point).position();
        Seconds wait{};
        if (point > 1) {
            wait = way;
            Image& spark = sky.add(std::make_unique<Image>("jingmai_anim_1.png"), above);
            spark.setAnchor(0.5f, 0.5f);
            spark.setPosition(board(point - 1).position());
            spark.setRotation(float(m_lines[size_t(m_kind) - 1][size_t(point) - 2]->tag()));
            spark.run(moveTo(goal, way).then(removeSelf()));
        }
        // The timer belongs to sky itself, which is why it may hold sky by reference.
        sky.after(wait, [&sky, goal] {
            Node& burst = sky.add(std::make_unique<Node>(), above + 1);
            JingmaiJingmaiUpgradeAnimLayout layout(burst);
            burst.setAnchor(0.5f, 0.5f);
            burst.setPosition(goal);
            burst.run(delay(burning).then(removeSelf()));
        });
        ResMgr::playSfx(SFX_NAME::u_qianghuachenggong);
    }

    // --- Closing all of it ---

    void askReset()
    {
        if (m_game.player.m_gold < MeridianRules::resetPrice)
            return show_tip_label("@PriceEnough");
        // Bound to the life of the scene: a confirmation that comes after the scene is gone does
        // nothing.
        MsgBox::ask("@ResetJingMai", life().bind([this] { reset(); }));
    }
    // The reply brings only stars and the number won. Kind, level and order are put back by hand
    // to the state in which any kind may be chosen and point 1 is next.
    void reset()
    {
        m_game.server.send(
            channel::reset(), *this,
            [this](const channel::Closed& reply) {
                m_game.get<FormationModel>().memberChanged(1);
                m_state.stars = reply.stars;
                m_state.won = reply.won;
                m_state.kind = 0;
                m_state.level = m_state.order = 1;
                show();
            },
            [](const Failure& failure) { failure.alert("@Hint"); });
    }

    Game& m_game;
    channel::State m_state;
    int m_kind;  // That is shown.
    // Declared before m_layout, so the picture is added first and lies beneath the page.
    Image& m_ground = add<Image>();
    JingmaiJingmaiSceneLayout m_layout{pageOfScreen()};
    Node& m_top = topOfScreen();
    PublicTopFrameLayout m_bar{m_top};
    ScreenBars& m_numbers = add<ScreenBars>(m_game, m_top, add<Node>());
    Node* m_marker = nullptr;  // On the point that opens next.
    // By kind, then by order, both from 0. They point into m_layout and so have to be declared
    // after it.
    const std::array<std::array<Image*, 8>, 3> m_boards{m_layout.board_1, m_layout.board_2, m_layout.board_3};
    const std::array<std::array<Image*, 7>, 3> m_lines{m_layout.line_1, m_layout.line_2, m_layout.line_3};
    const std::array<std::array<Label*, 8>, 3> m_names{
        m_layout.nameLabel_1, m_layout.nameLabel_2, m_layout.nameLabel_3};
    const std::array<std::array<Label*, 8>, 3> m_levels{
        m_layout.lvLabel_1, m_layout.lvLabel_2, m_layout.lvLabel_3};
};

// The scene is made only when the server has told the state, so its constructor can draw at once
// and needs no empty look.
const StateScreen screen(GAME_STATE::STATE_JINGMAI, {OPENCHECK_TYPE::JingMai}, [](StateChange& change) {
    change.ask(channel::info(), [&change](const channel::State& state) {
        change.show(std::make_unique<JingmaiScene>(change.game, state));
    });
});

}
