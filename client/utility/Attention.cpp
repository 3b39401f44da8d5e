#include "utility/Attention.h"

#include "constant/NoticeKey.h"
#include "data/data_item_item.h"
#include "utility/Effects.h"
#include "utility/RewardEntry.h"

#include "layouts/mainmenu/navigtion.h"

void wobble(Node& icon, bool on)
{
    on &= icon.visible();
    if (on == icon.acting())
        return;
    icon.stopActions();
    icon.setRotation(0);
    if (!on)
        return;
    const auto sparkle = [&icon] {
        auto sparks = ResMgr::createArma({.armaName = "p_zaixianlibao"});
        sparks->setPosition(icon.size().width / 2, icon.size().height * 0.7f);
        icon.add(std::move(sparks), 1000);
    };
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
    light.setOpacity(1);
    if (on)
        light.run(fadeTo(0.4f, 500ms).then(fadeTo(1, 500ms)).forever());
}

void pointAt(Node& button, bool on, Sign sign)
{
    constexpr auto s_name = "pointer";
    constexpr int s_above = 100;
    Node* earlier = button.find(s_name);
    if (on == bool(earlier))
        return;
    if (earlier)
        return earlier->remove();
    Node& pointer = button.add(std::make_unique<Node>(), s_above);
    pointer.setName(s_name);
    MainmenuNavigtionLayout(pointer).mJianTouNode.setVisible(sign == Sign::Arrow);
    pointer.setAnchor(0.5f, 0.5f);
    pointer.setPosition(button.size().width / 2, button.size().height / 2);
    pointer.observe(NoticeKey::LOCK_TABLEVIEW, [&pointer] { pointer.hide(); });
    pointer.observe(NoticeKey::UNLOCK_TABLEVIEW, [&pointer] { pointer.show(); });
}

bool isChoice(const RewardEntry& thing)
{
    const auto* item = thing.type == ITEM_TYPE::daoju ? table<data_item_item>().find(thing.id) : nullptr;
    return item && (item->effecttype == 9 || item->effecttype == 10);
}
