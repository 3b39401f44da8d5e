/*
 * Runs the signs that draw the eye to icons and buttons. wobble() and glow() take a running action
 * as proof that they are already on, so they can be called at each refresh without starting over.
 * pointAt() hangs a Pointer into a button, and the Pointers on stage share a list by which those
 * that lead elsewhere give way to the others. A lesson works through opacity instead of
 * visibility, so the two ways of being out don't undo each other.
 */
#include "utility/Attention.h"

#include "constant/NoticeKey.h"
#include "data/data_item_item.h"
#include "utility/Effects.h"
#include "utility/RewardEntry.h"

#include "layouts/mainmenu/navigtion.h"

namespace {

constexpr auto s_pointer = "pointer";

class Pointer final : public Node {
public:
    Pointer(const Node& button, Goal goal)
        : m_goal(goal)
    {
        setName(s_pointer);
        setAnchor(0.5f, 0.5f);
        setPosition(button.size().width / 2, button.size().height / 2);
        m_layout.mJianTouNode.hide();
        setUpdating(true);
        yieldToLessons(*this);
    }
    ~Pointer() override { std::erase(s_lit, this); }  // The end of the stage lets nobody go out.

private:
    void onEnter() override { s_lit.push_back(this); }
    void onExit() override { std::erase(s_lit, this); }
    void update(float) override
    {
        // Asked anew each frame, as other rings come and go without telling this one. seen()
        // rather than visible() is asked, so a ring that can't be seen for another reason doesn't
        // hold this one back.
        const bool isElsewhere = m_goal == Goal::Elsewhere
            && std::ranges::any_of(
                s_lit, [](const Pointer* other) { return other->m_goal == Goal::Here && other->seen(); });
        // Both being equal means that the ring is in the wrong state.
        if (visible() == isElsewhere)
            setVisible(!isElsewhere);
    }

    // The Pointers that are on stage now. Erasing one that has already left does nothing, so both
    // onExit and the destructor may do it.
    static inline std::vector<Pointer*> s_lit;
    const Goal m_goal;
    MainmenuNavigtionLayout m_layout{*this};
};

}

void wobble(Node& icon, bool on)
{
    // A hidden icon doesn't wobble, so call this again once it is shown.
    on &= icon.visible();
    if (on == icon.acting())
        return;
    icon.stopActions();
    // The action may have been stopped in the middle of a swing, which would leave the icon askew.
    icon.setRotation(0);
    if (!on)
        return;
    const auto sparkle = [&icon] {
        auto sparks = ResMgr::createArma({.armaName = "p_zaixianlibao"});
        sparks->setPosition(icon.size().width / 2, icon.size().height * 0.7f);
        icon.add(std::move(sparks), 1000);
    };
    // Four swings of 200 ms and a rest of 3 s make a round of 3.8 s, with one burst of sparks at
    // its start.
    icon.run(call(sparkle)
                 .then(rotateTo(10, 50ms)
                           .then(rotateTo(0, 50ms))
                           .then(rotateTo(-10, 50ms))
                           .then(rotateTo(0, 50ms))
                           .times(4))
                 .then(delay(3s))
                 .forever());
}

void glow(Node& light, bool on)
{
    light.setVisible(on);
    if (on == light.acting())
        return;
    light.stopActions();
    // A light stopped halfway would stay dim, and the next round would start from there.
    light.setOpacity(1);
    if (on)
        light.run(fadeTo(0.4f, 500ms).then(fadeTo(1, 500ms)).forever());
}

void yieldToLessons(Node& sign)
{
    sign.observe(NoticeKey::LOCK_TABLEVIEW, [&sign] { sign.setOpacity(0); });
    sign.observe(NoticeKey::UNLOCK_TABLEVIEW, [&sign] { sign.setOpacity(1); });
}

void pointAt(Node& button, bool on, Goal goal)
{
    constexpr int s_above = 100;
    // Found by its name, so a button has one ring at most. If it is there already it stays as it
    // is, with the goal it was made for.
    Node* earlier = button.find(s_pointer);
    if (on && !earlier)
        button.add(std::make_unique<Pointer>(button, goal), s_above);
    else if (!on && earlier)
        earlier->remove();
}

bool isChoice(const RewardEntry& thing)
{
    // The id is looked up for daoju alone, as the id of another type could hit an unrelated row.
    // An id that the table lacks is no choice.
    const auto* item = thing.type == ITEM_TYPE::daoju ? table<data_item_item>().find(thing.id) : nullptr;
    return item && (item->effecttype == 9 || item->effecttype == 10);
}
