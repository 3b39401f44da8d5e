#include "game/popups/ItemInformation.h"

#include "engine/Stage.h"
#include "utility/Motion.h"
#include "utility/ShadeLayer.h"

#include "layouts/reward/item_information.h"

namespace {

class ItemBox final : public ShadeLayer {
public:
    ItemBox(const RewardEntry& thing, std::function<void()> closed)
        : m_closed(std::move(closed))
        , m_frame(addFrame(sizeFor(thing)))
        , m_layout(m_frame)
    {
        m_layout.itemIcon.refreshIcon(Icon::Look{.type = thing.type, .id = thing.id});
        m_layout.itemNameLbl.setText(thing.shownName());
        m_layout.itemNameLbl.setColor(ResMgr::getItemNameColorByType(thing.type, thing.id));
        m_layout.itemDesLbl.setWrapWidth(textWidth);
        m_layout.itemDesLbl.setText(thing.shownDescribe());
        m_layout.closeBtn.onPress([this] { close(); });
        popUp(m_frame);
    }
    void close() override
    {
        const auto closed = std::exchange(m_closed, {});
        remove();
        if (closed)
            closed();
    }

private:
    static constexpr float textWidth = 300;

    static Size sizeFor(const RewardEntry& thing)
    {
        Label text(thing.shownDescribe(), textStyle("body"));
        text.setWrapWidth(textWidth);
        return {500, std::max(222.f, text.size().height + 144)};
    }

    std::function<void()> m_closed;
    Node& m_frame;
    RewardItemInformationLayout m_layout;
};

void show(const RewardEntry& thing, std::function<void()> closed)
{
    Stage::get().scene()->add(std::make_unique<ItemBox>(thing, std::move(closed)), 100000);
}

}

namespace ItemInformation {

void open(Game&, const RewardEntry& thing, Counter)
{
    show(thing, {});
}

void open(Game&, const RewardEntry& thing, const Node& owner, std::function<void()> endFunc)
{
    show(thing, [life = owner.life().watch(), endFunc = std::move(endFunc)] {
        if (!life.expired())
            endFunc();
    });
}

}
