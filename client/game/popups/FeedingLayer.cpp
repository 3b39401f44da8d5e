/*
 * Runs the feeding screen for the classes that derive from FeedingLayer. m_chosen holds the ids
 * picked in the FoodPicker or automatically; refresh() prunes it against foods() and calls
 * preview(), whose answer reaches draw() through show() and m_growth. eat() keeps a copy of the
 * food in m_eating and calls feed(), whose answer goes to showFed(), which lets that copy fly
 * before the new state is drawn. After a lost answer, miss() and the store's signal lead to
 * lookAgain(), which loads the open tab anew.
 */
#include "game/popups/FeedingLayer.h"

#include "data/Texts.h"
#include "data/data_card_card.h"
#include "game/BaseLayer.h"
#include "game/Game.h"
#include "utility/Effects.h"
#include "utility/Func.h"
#include "utility/Guide.h"
#include "utility/Motion.h"
#include "utility/RewardEntry.h"
#include "utility/TipLabel.h"

namespace {

// Also the limit given to the picker. The layout needs at least as many entries in `food` and
// `btn`, which are indexed up to it.
constexpr size_t s_most = 5;
// showFed() waits as long before it celebrates, so that the effect starts when the food arrives.
constexpr Seconds s_flight = 260ms;

}

FeedingLayer::FeedingLayer(Game& game, BaseStore& store, Words words)
    : ShadeLayer({0, 0, 0, 0})
    , m_game(game)
    , m_words(std::move(words))
    , m_frame(add<BaseLayer>(game, BaseLayer::Params{.bgImage = "ui_common/common_bg.png"}))
    , m_layout(m_frame.content())
{
    for (size_t i = 0; i < m_layout.tab.size(); i++) {
        m_layout.tab[i]->setVisible(i < m_words.tabs.size());
        if (m_layout.tab[i]->visible())
            m_layout.tab[i]->setTitle(common::wordsOf(m_words.tabs[i]));
    }
    bindTabs(0);

    for (Button* place : m_layout.btn)
        place->onTap([this] { openList(); });
    m_layout.autoBtn.onTap([this] { chooseAutomatically(); });
    m_layout.feedBtn.setInterval(800ms);  // Who clicks twice isn't told that nothing is chosen.
    m_layout.feedBtn.onTap([this] { eat(); });
    m_layout.backBtn.onTap([this] { close(); });

    // A stage 500 high gives (500 - 80) / 420 = 1, the layout's own size; one of 200 gives 0.29,
    // which is raised to 0.6.
    const float scale = std::clamp((m_layout.stage.size().height - 80) / 420, 0.6f, 1.4f);
    for (Node* picture : std::initializer_list<Node*>{&m_layout.figure, &m_layout.card})
        picture->setSize(picture->size().width * scale, picture->size().height * scale);
    // However many signals come in a row, the first lookAgain() that goes through clears
    // m_isMissing in chooseTab(), and the next ones return.
    store.changed.connect(*this, [this] {
        m_storeHasChanged = true;
        after(0s, [this] { lookAgain(); });
    });
    breathe(m_layout.figure);
    promise(m_layout.expAfter);
    for (Label* gain : m_layout.gain)
        promise(*gain);
    fadeUp(m_frame);
}

void FeedingLayer::showWho(ITEM_TYPE type, int id, int cls)
{
    const bool isHero = type == ITEM_TYPE::xiake;
    m_layout.figure.setVisible(isHero);
    m_layout.card.setVisible(!isHero);
    if (isHero)
        m_layout.figure.setPicture(ResMgr::getLargeImage(type, id, cls));
    else
        m_layout.card.show(type, id, cls);
    m_layout.jobIcon.setVisible(isHero);
    if (isHero)
        m_layout.jobIcon.setPicture(ResMgr::getJobImage(ResMgr::getCardData(id).job));
    const int star = ResMgr::getItemStar(type, id, cls);
    m_layout.nameLabel.setText(ResMgr::getItemNameByType(type, id));
    m_layout.nameLabel.setColor(ResMgr::getNameColor(star));
    // Class 6 shows "+6"; class 0 shows nothing.
    m_layout.clsLabel.setText(cls ? "+" + std::to_string(cls) : "");
    m_layout.star.show(star);
}

void FeedingLayer::bindTabs(int first)
{
    CtrlBtnGroupAsMenu(
        m_layout.tab, [this](int tab) { chooseTab(tab); }, first);
}

void FeedingLayer::openTab(int tab)
{
    bindTabs(tab);
    chooseTab(tab);
}

void FeedingLayer::chooseTab(int tab)
{
    m_tab = tab;
    m_isMissing = false;  // Whatever it shows is asked for anew.
    if (!m_isRepeating) {
        m_asked++;  // What is on its way was for another tab.
        m_storeHasChanged = true;  // Nothing of this one has been shown.
    }
    for (Node* own : std::initializer_list<Node*>{&m_layout.feedStage, &m_layout.feedButtons})
        own->setVisible(tab == 0);
    for (Node* other :
        std::initializer_list<Node*>{&m_layout.otherStage, &m_layout.other, &m_layout.otherButtons})
        other->setVisible(tab == 1);
    tabChosen(tab);
    // Only the feeding tab is filled from here; another one has tabChosen() to load what it shows.
    if (tab == 0)
        refresh();
}

// --- Choosing ---

void FeedingLayer::openList()
{
    if (!mayGrow(false))
        return;
    // What the picker returns replaces the whole choice, even if it is empty.
    FoodPicker::open(m_game,
        {.title = m_words.choose,
            .foods = foods(),
            .chosen = m_chosen,
            .most = s_most,
            .room = room(),
            .backKeeps = m_words.backKeeps},
        *this, [this](const std::vector<ObjectId>& chosen) {
            m_chosen = chosen;
            refresh();
        });
}

void FeedingLayer::chooseAutomatically()
{
    if (m_chosen.size() >= s_most)
        return show_tip_label(m_words.full);
    if (!mayGrow(true))
        return;
    const std::vector<Food> all = foods();
    if (!m_chosen.empty() && expOf(all, m_chosen) >= room())
        return tellEnough(room());
    // Adds to what was chosen by hand, in the order of foods(), until five are chosen or their
    // experience reaches room(). The last one may overshoot: with room for 500 and three foods of
    // 300 each, two are taken, 600 in all.
    for (const Food& food : all)
        if (m_chosen.size() < s_most && food.isAutomatic && !std::ranges::count(m_chosen, food.id)
            && expOf(all, m_chosen) < room())
            m_chosen.push_back(food.id);
    if (m_chosen.empty())
        return show_tip_label(m_words.nobody);
    refresh();
}

void FeedingLayer::eat()
{
    m_eating.clear();  // What is eaten has left the store when the answer is shown.
    const std::vector<Food> all = foods();
    // Keeps the order of m_chosen, so that in showFed() each icon starts from the place it lay on.
    for (const ObjectId id : m_chosen)
        if (const auto food = std::ranges::find(all, id, &Food::id); food != all.end())
            m_eating.push_back(*food);
    // Called with an empty list too, so the derived class has to deal with nothing being chosen.
    feed(m_chosen);
}

void FeedingLayer::refresh()
{
    const std::vector<Food> all = foods();
    // Must come before showFood() and preview(), so that neither is given an id that has left
    // foods().
    std::erase_if(m_chosen, [&](ObjectId id) { return std::ranges::find(all, id, &Food::id) == all.end(); });
    showFood();
    if (m_tab == 0)
        preview(m_chosen);
}

void FeedingLayer::drop()
{
    m_chosen.clear();
    showFood();
    // draw() dereferences m_growth, which is empty until the first show() or showFed().
    if (!m_growth)
        return;
    m_growth->then = m_growth->now;  // Nobody brings what was promised.
    m_growth->gained = m_growth->silver = 0;
    for (Growth::Value& value : m_growth->values)
        value.gain.clear();
    draw({});
}

void FeedingLayer::miss(const Failure& failure)
{
    if (failure.isNews())
        return;
    m_isMissing = true;
    stop(m_later);
    // Waits 1, 2, 4 and then 8 seconds for every further miss, until show() sets m_misses back to
    // 0. The earlier timer is stopped first, so that one at most is pending.
    m_later = after(1s * (1 << std::min(m_misses++, 3)), [this] { lookAgain(); });
}

// Reached from the timer of miss() and from the store's signal. It goes on only if an answer is
// missing and the store has changed since the last show(); otherwise asking again would bring
// nothing new.
void FeedingLayer::lookAgain()
{
    if (!m_isMissing || !m_storeHasChanged)
        return;
    // While this is set, ask() takes its silent path. It covers only what preview() or tabChosen()
    // ask before chooseTab() returns; what the player does afterwards is sent in the usual way.
    m_isRepeating = true;
    chooseTab(m_tab);
    m_isRepeating = false;
}

void FeedingLayer::showFood()
{
    const std::vector<Food> all = foods();
    for (size_t i = 0; i < s_most; i++) {
        // A free place and an id that is no longer among the foods both give all.end(), which
        // hides the icon.
        const auto food = i < m_chosen.size() ? std::ranges::find(all, m_chosen[i], &Food::id) : all.end();
        m_layout.food[i]->setVisible(food != all.end());
        if (food != all.end())
            m_layout.food[i]->refreshIcon(Icon::Look{.type = food->type, .id = food->resId});
    }
}

// --- What they bring ---

void FeedingLayer::show(const Growth& growth)
{
    m_growth = growth;
    // From here on lookAgain() keeps still until the store signals another change.
    m_storeHasChanged = false;
    m_misses = 0;
    // Asks whether the derived class has given a value, not whether it is zero: a given 0 stays 0.
    if (!growth.gained)
        m_growth->gained = expOf(foods(), m_chosen);
    draw({});
}

// The highest level is tested first. With 60 as the highest and a player of level 45, level 60
// gives "@LevelMax", 45 gives "@WaitsForLead" and 44 gives an empty text, which draw() takes as
// "can still grow".
std::string_view FeedingLayer::endAt(int level, int highest) const
{
    return level >= highest ? "@LevelMax" : level >= m_game.player.m_level ? "@WaitsForLead" : "";
}

void FeedingLayer::draw(Seconds time)
{
    const Growth& growth = *m_growth;
    const auto part = [&](int64_t exp) {
        // A limit of 0 gives a full bar instead of a division by zero.
        return growth.limit ? std::clamp(float(exp) / float(growth.limit), 0.f, 1.f) : 1;
    };
    const bool rises = growth.then.level > growth.now.level, ends = !growth.end.empty();
    m_layout.levelNow.setText(std::to_string(growth.now.level));
    m_layout.levelThen.setText(std::to_string(growth.then.level));
    m_layout.levelUp.setVisible(rises);
    m_layout.expNow.setPart(ends ? 1 : part(growth.now.exp), time);
    // After a rise then.exp counts towards a later level, so the promised bar is simply full. With
    // 460 of 1000 and 900 gained, the text reads "1360/1000", because it adds the gain to the
    // present experience.
    m_layout.expAfter.setPart(rises ? 1 : part(growth.then.exp));
    m_layout.expNum.setText(ends ? common::wordsOf(growth.end)
                                 : std::to_string(growth.now.exp + growth.gained.value_or(0)) + "/"
                + std::to_string(growth.limit));
    for (size_t i = 0; i < m_layout.value.size(); i++) {
        // Places without a value get empty texts, which wipes what an earlier growth has left
        // there.
        const Growth::Value value = i < growth.values.size() ? growth.values[i] : Growth::Value();
        m_layout.valueName[i]->setText(common::wordsOf(value.name));
        m_layout.value[i]->setText(value.now);
        m_layout.gain[i]->setText(value.gain);
    }
    m_layout.expLabel.setText(std::to_string(growth.gained.value_or(0)));
    m_layout.costLabel.setText(std::to_string(growth.silver));
    m_layout.price.setVisible(!ends);
    screenReady();
}

void FeedingLayer::showFed(const Growth& growth)
{
    // Has to be compared before m_growth is overwritten below. Without an earlier growth there is
    // no level to have risen from.
    const bool levelUp = m_growth && growth.now.level > m_growth->now.level;
    m_isMissing = false;
    const std::vector<Food> eaten = std::exchange(m_eating, {});
    for (size_t i = 0; i < eaten.size(); i++) {
        Icon& food = m_layout.feedStage.add<Icon>(Icon::Look{.type = eaten[i].type, .id = eaten[i].resId});
        food.setAnchor(0.5f, 0.5f);
        food.setPosition(m_layout.btn[i]->position());
        food.run(scaleTo(0.3f, s_flight).ease(Ease::In));
        food.run(moveTo(heart(), s_flight).ease(Ease::In).then(removeSelf()));
        if (!m_words.show.flying.empty()) {
            Figure& light = m_layout.feedStage.add(ResMgr::createArma({.armaName = m_words.show.flying}));
            light.setPosition(m_layout.btn[i]->position());
            light.run(moveTo(heart(), s_flight).ease(Ease::In));
        }
    }
    m_chosen.clear();
    showFood();
    // Stored at once but drawn only after the flight, so growth() already returns the new state in
    // between.
    m_growth = growth;
    m_growth->gained = 0;
    after(s_flight, [this, levelUp] {
        celebrate(levelUp);
        draw(400ms);
    });
}

void FeedingLayer::celebrate(bool levelUp)
{
    const auto play = [this](std::string figure, int z = 0) {
        m_layout.stage.add(ResMgr::createArma({.armaName = std::move(figure)}), z).setPosition(heart());
    };
    // A z of -1 puts this effect behind what stands on the stage at 0, while the one above is
    // added at 0.
    if (!m_words.show.below.empty())
        play(m_words.show.below, -1);
    play(m_words.show.above);
    ResMgr::playSfx(m_words.show.sound);
    if (levelUp)
        play("shengji");
}

// The centre of whichever picture showWho() has left visible: bounds at (100, 40) with a size of
// 200 by 300 give (200, 190).
Vec2 FeedingLayer::heart() const
{
    const Node& picture
        = m_layout.figure.visible() ? static_cast<const Node&>(m_layout.figure) : m_layout.card;
    const Rect place = picture.bounds();
    return {place.x + place.width / 2, place.y + place.height / 2};
}
