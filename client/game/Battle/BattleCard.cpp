/*
 * Draws one fighter of a battle: a moving frame, his figure, and a layout with name, life and
 * rage. refresh() sets him up from an entry, after which setLife(), setRage() and the buff methods
 * change single parts. Movements start in act(), whose callback waits in m_then until the frame's
 * completed signal reaches ended(). For stepOut() the frame is hidden and a second figure of him
 * is shown, until stepBack() removes it. Bosses without a frame have their figure directly on the
 * card, since what hangs in a hidden frame isn't seen.
 */
#include "game/Battle/BattleCard.h"

#include "data/data_card_card.h"
#include "engine/Layout.h"
#include "engine/Stage.h"
#include "utility/Things.h"

#include <random>

namespace {

constexpr float frameScale = 0.9f;
constexpr float lowLife = 0.3f;

// The bosses of the halls stand there without a frame, as large as their half of the field bears.
bool isUnframed(int card)
{
    return card == 4901 || card == 4902;
}

// Stars outside 1 to 5 take the nearest frame: 0 gives st01, 7 gives st05.
std::string frameOf(int star)
{
    return "anim_card_kadi_st0" + std::to_string(std::clamp(star, 1, 5));
}

// Takes the picture of his class, or the first one where that is empty. The class must be a valid
// index of the list.
std::unique_ptr<Figure> heroOf(const BattleCardEntry& entry)
{
    const data_card_card& card = ResMgr::getCardData(entry.id);
    const std::string& own = card.arr_image[entry.cls];
    return std::make_unique<Figure>(own.empty() ? card.arr_image[0] : own);
}

std::unique_ptr<Image> picture(std::string_view name)
{
    auto made = std::make_unique<Image>(name);
    made->setAnchor(0.5f, 0.5f);
    return made;
}

// Light rushes past him, before and behind.
void addStreaks(Node& hero, Seconds whole)
{
    constexpr int streaks = 30;
    static std::minstd_rand s_random;
    // Streak i starts after i hundredths of the whole time, so the last one sets out at 30
    // percent.
    for (int i = 1; i <= streaks; i++)
        hero.after(whole * (float(i) / 100), [&hero, i] {
            // From -100 to 100. The subtraction is unsigned, so it has to be turned into an int
            // before it becomes a float.
            const float width = Stage::get().size().width, height = float(int(s_random() % 201) - 100);
            // One in three passes before him, the others behind.
            Node& streak = hero.add(picture("guang.png"), i % 3 ? -1 : 1);
            streak.setScale(1, 0.8f);
            streak.setPosition(-width, height * 2.5f);
            // The farther from the middle, the slower: a height of 50 takes 0.15 seconds, and
            // below about 33 the minimum of 0.1 holds.
            streak.run(moveBy({2 * width, 0}, std::max(0.1f, 0.3f * std::abs(height) / 100) * 1s)
                           .then(removeSelf()));
        });
}

}

// m_frame has to be made before m_hero, which usually hangs in it. The layout follows in the body,
// and refresh() comes last because it writes into that layout.
BattleCard::BattleCard(Params params)
    : m_params(std::move(params))
    , m_frame(add<Figure>(frameOf(m_params.entry.star)))
    , m_hero(isUnframed(m_params.entry.id)
              ? add(heroOf(m_params.entry))
              : static_cast<Figure&>(m_frame.hang(heroOf(m_params.entry), "hero")))
{
    m_frame.setVisible(!isUnframed(m_params.entry.id));
    m_layout
        = std::make_unique<BattleCharacterCardLayout>(m_frame.hang(std::make_unique<Node>(), "tongyong"));
    m_layout->name.setText(m_params.name);
    m_layout->name.setColor(ResMgr::getNameColor(m_params.entry.star, ResMgr::Ground::Dark));
    m_layout->name.hide();
    m_layout->lifeBar.setVisible(m_params.showsState);
    m_frame.completed.connect(*this, [this] { ended(); });
    m_frame.event.connect(*this, [this](const std::string& event) {
        if (event == "step" && m_step)
            m_step();
    });
    refresh(m_params.entry);
    stand();
}

void BattleCard::refresh(const BattleCardEntry& entry)
{
    m_params.entry = entry;
    // A scale of 0 or less counts as 1, others are held between 0.2 and 5: an entry of 1.2 gives
    // 1.08, one of 10 gives 4.5.
    const float scale = frameScale * float(entry.scale > 0 ? std::clamp(entry.scale, 0.2, 5.) : 1);
    m_frame.setScale(scale);
    if (isUnframed(entry.id)) {
        constexpr float bandOfRounds = 30;
        const Size field = Stage::get().size(), own = m_hero.size();
        const float top = field.height - bandOfRounds, foot = field.height / 2;
        // The smaller ratio lets him fit both ways. On a field of 640 by 960 the room is 450 high,
        // so a figure of 600 by 900 is halved.
        m_hero.setScale(std::min(field.width / own.width, (top - foot) / own.height));
        // The middle of that room, less the height of his slot, as the figure's position counts
        // from the card.
        m_hero.setPosition(0, (top + foot) / 2 - BattlePoints(field).slot(m_params.place).y);
    }
    // Set directly and not through setLife(), so that a refresh can bring a dead fighter back.
    m_life = entry.life;
    m_isDead = m_life <= 0;
    showLife({});
    setRage(entry.rage);
}

// --- His state ---

void BattleCard::setLife(int64_t life)
{
    // Once dead he stays so until the next refresh(); later blows or healing change nothing.
    if (m_isDead)
        return;
    m_life = std::max<int64_t>(life, 0);
    m_isDead = m_life == 0;
    showLife(200ms);
}

void BattleCard::showLife(Seconds time)
{
    // 25 of 100 counts as low and changes the bar's picture, 30 of 100 doesn't yet. The danger
    // sign also needs him alive.
    const float part = float(m_life) / float(fullLife());
    const bool isLow = part < lowLife;
    m_layout->lifeBar.setPictures(
        "battle_bar_red.png", isLow ? "battle_bar_low.png" : "battle_bar_green.png");
    m_layout->lifeBar.setPart(part, time);
    m_layout->danger.setVisible(isLow && !m_isDead && m_params.showsState);
}

void BattleCard::setRage(int64_t rage)
{
    // The true number is kept even when it isn't shown; below zero counts as none.
    m_rage = Message::asCount(std::max<int64_t>(rage, 0));
    const int shown = m_params.showsState ? m_rage : 0;
    for (size_t i = 0; i < m_layout->anger.size(); i++)
        m_layout->anger[i]->setVisible(int(i) < shown);
    // Appears once all the pictures are lit, since they can't show more than their own number.
    m_layout->angerLabel.setVisible(shown >= int(m_layout->anger.size()));
    m_layout->angerLabel.setText("X" + std::to_string(m_rage));
}

void BattleCard::showName(bool on)
{
    // It stands above the card, and comes down where the next row or the band with the round leave no room.
    const Size screen = Stage::get().size();
    const BattlePoints points(screen);
    const auto [side, slot] = m_params.place;
    const bool isInFront = slot <= 3;
    // His own front row and the foes' back row have no row of their side above them, so the band's
    // edge is the limit. For the others it is the lower edge of the card above: own slot 5 looks
    // at slot 2.
    const float room = isInFront == (side == OwnSide)
        ? screen.height - 30
        : points.slot({side, isInFront ? slot + 3 : slot - 3}).y - frameScale * cardSize.height / 2;
    // Turns the distance on the screen into the frame's own units, counted from the card's lower
    // edge. The name stands at 198, or 10 below this limit if that is lower.
    const float top = (room - points.slot(m_params.place).y) / m_frame.scaleY() + cardSize.height / 2;
    m_layout->name.setPosition(cardSize.width / 2, std::min(198.f, top - 10));
    m_layout->name.setVisible(on && m_params.showsState);
}

void BattleCard::addBuff(const std::string& effect)
{
    if (effect.empty())
        return;
    // Effects are counted by name and share one figure. Added twice, an effect is still seen after
    // the first removal and hidden by the second.
    Buff& buff = m_buffs[effect];
    if (!buff.figure) {
        buff.figure = &static_cast<Figure&>(m_frame.hang(std::make_unique<Figure>(effect), "tongyong"));
        buff.figure->setZ(-1);  // Life and rage are read above it.
        buff.figure->play();
    }
    buff.uses++;
    buff.figure->show();
}

void BattleCard::removeBuff(const std::string& effect)
{
    const auto buff = m_buffs.find(effect);
    // An unknown effect, or one whose count is already 0 after clearBuffs(), is passed over, so
    // the count never falls below zero.
    if (buff != m_buffs.end() && buff->second.uses > 0 && --buff->second.uses == 0)
        buff->second.figure->hide();
}

void BattleCard::clearBuffs()
{
    for (auto& [effect, buff] : m_buffs) {
        buff.uses = 0;
        buff.figure->hide();
    }
}

// --- What he does ---

void BattleCard::act(std::string_view movement, std::function<void()> then, float pace)
{
    // Whoever waits for the movement before must not wait for ever. He may begin another one himself.
    if (const auto before = std::exchange(m_then, {}))
        before();
    m_then = std::move(then);
    m_step = {};
    // Frame and hero play the same movement at the same pace, but only the frame's end is listened
    // to.
    for (Figure* figure : {&m_frame, &m_hero}) {
        figure->setPace(pace);
        figure->play(movement);
    }
}

void BattleCard::ended()
{
    // Taken out before it is called, because it may start a movement that stores its own callback.
    const auto then = std::exchange(m_then, {});
    const std::string_view movement = m_frame.movement();
    // After these two movements he keeps their last state and doesn't return to standing.
    const bool staysAway = movement == "die" || movement == "skill_yinshen";
    // He stands before the callback runs; the other way round, this would break off a movement
    // begun there.
    if (!m_frame.playing() && !staysAway)
        stand();
    if (then)
        then();
}

void BattleCard::walk(std::function<void()> step)
{
    act("walk");
    // Set after act(), which clears the step function of the movement before.
    m_step = std::move(step);
}

// The banner is built at the first call, hidden when it has played, and used again with a new
// text.
void BattleCard::callSkill(std::string_view name)
{
    if (!m_call) {
        auto call = std::make_unique<Figure>("nuqidonghua");
        auto skill = std::make_unique<Label>("", textStyle("onpicture"));
        skill->setAnchor(0, 0.5f);
        skill->setPosition(13, 0);
        m_skill = &static_cast<Label&>(call->hang(std::move(skill), "rage_bg"));
        call->setScale(1.4f);
        if (isUnframed(m_params.entry.id))
            call->setPosition(0, -cardSize.height / 3);  // Below the numbers of the blows that he takes.
        // A boss's frame is hidden, so his banner goes on the card itself.
        m_call = isUnframed(m_params.entry.id)
            ? &add(std::move(call))
            : &static_cast<Figure&>(m_frame.hang(std::move(call), "tongyong"));
        m_call->completed.connect(*this, [this] { m_call->hide(); });
    }
    m_skill->setText(name);
    m_call->show();
    m_call->play();
}

void BattleCard::stepOut(Vec2 to, Times times)
{
    stepBack();
    // A child of the card and not of the frame, so it stays visible when the frame is hidden.
    m_outside = &add<Node>();
    // The target is turned into the card's coordinates: from (100, 200) to (320, 480) is a move to
    // (220, 280), and the empty point leads back to the card.
    m_outside->run(moveTo(to - position(), times.grow)
                       .ease(Ease::Out)
                       .then(delay(times.stay))
                       .then(moveTo({}, times.shrink))
                       .then(call([this] { stepBack(); })));
    m_frame.hide();
    // The clouds drift apart before and behind him.
    const auto cloud = [&](std::string_view name, float drift) {
        Node& shown = m_outside->add(picture(name));
        shown.setScale(0.13f);
        shown.setOpacity(0);
        // Each cloud takes grow, stay and shrink in turn, as the moves of the node and the hero
        // do, so all end together.
        shown.run(scaleTo(2, times.grow)
                      .with(fadeIn(times.grow))
                      .then(moveBy({drift, 0}, times.stay))
                      .then(scaleTo(0.2f, times.shrink).with(fadeOut(times.shrink))));
    };
    cloud("hou.png", 40);
    Figure& hero = m_outside->add(heroOf(m_params.entry));
    hero.play("stop");
    hero.setScale(frameScale);
    // Grows from 0.9 to 1.8 and back to the size he has in an unscaled frame.
    hero.run(scaleTo(2 * frameScale, times.grow)
                 .ease(Ease::In)
                 .then(delay(times.stay))
                 .then(scaleTo(frameScale, times.shrink)));
    cloud("qian.png", -40);
    addStreaks(*m_outside, times.grow + times.stay + times.shrink);
}

// May be called with nobody outside; then it only sets the frame's visibility again, which stays
// off for bosses.
void BattleCard::stepBack()
{
    if (m_outside)
        std::exchange(m_outside, nullptr)->remove();
    m_frame.setVisible(!isUnframed(m_params.entry.id));
}

void BattleCard::comeHome(Vec2 place)
{
    // Dropped without being called, unlike in act(): whoever waited for the movement isn't told of
    // its end.
    m_then = {};
    // Stops the card's actions before position, rotation and scale are set, or a running one could
    // change them again.
    stopActions();
    stepBack();
    setPosition(place);
    setRotation(0);
    setScale(1);
    stand();
}
