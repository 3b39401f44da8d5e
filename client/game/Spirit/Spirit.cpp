// All about an orb, or about its kind. From here its owner strengthens and changes it.
#include "game/Spirit/Spirit.h"

#include "data/Texts.h"
#include "data/data_item_item.h"
#include "data/data_jingyuantype_jingyuantype.h"
#include "game/owned/SpiritModel.h"
#include "rules/OrbRules.h"
#include "utility/ExactValue.h"
#include "utility/Motion.h"
#include "utility/ShadeLayer.h"
#include "utility/SpiritIcon.h"
#include "utility/Things.h"
#include "utility/TipLabel.h"

#include "layouts/spirit/spirit_desc.h"

namespace {

struct Owner {  // What he can do with it.
    std::function<void()> strengthen = {}, change = {};
};

// The same window serves three cases: a kind at level 0, an orb of the player's own with what he
// can do, and an orb worn in a line-up, to look at. What Owner leaves empty decides what the
// buttons offer.
class SpiritInfo final : public ShadeLayer {
public:
    SpiritInfo(int kind, int level, const Owner& owner = {})
        : m_frame(addFrame({615, 425}))
    {
        showOrb(table<data_item_item>().get(kind), level);
        // One button with two uses: without a change to make it just closes, as end then gets an
        // empty function.
        m_layout.returnBtn.setTitle(owner.change ? "@genghuan" : "@guanbi");
        m_layout.returnBtn.onTap([this, change = owner.change] { end(change); });
        m_layout.changeBtn.setVisible(bool(owner.strengthen));
        m_layout.changeBtn.onTap([this, strengthen = owner.strengthen] { end(strengthen); });
        m_layout.closeBtn.onTap([this] { close(); });
        popUp(m_frame);
    }

private:
    void showOrb(const data_item_item& kind, int level)
    {
        m_layout.titleLabel.setText(common::getLanguageString("@zhenqixx"));
        m_layout.ground.setPicture("item_card_bg_" + std::to_string(kind.quality) + ".png");
        // The name stands in a label of its own, so the icon goes without.
        m_layout.iconSprite.add<SpiritIcon>(
            SpiritIcon::Look{.resId = kind.id, .hasName = false, .hasNameBg = false});
        m_layout.nameLabel.setText(kind.name);
        m_layout.nameLabel.setColor(ResMgr::getNameColor(kind.quality));
        m_layout.grade.show(kind.quality);
        m_layout.spiritLevelLabel.setText(std::to_string(level));
        m_layout.spiritTypeLabel.setText(table<data_jingyuantype_jingyuantype>().get(*kind.pos).name);

        size_t line = 0;
        // Attributes beyond the lines of the layout are left out.
        for (const auto& [nature, value] : OrbRules::attributes(kind.id, level))
            if (line < m_layout.propNode.size())
                showLine(
                    line++, ResMgr::getNatureName(nature) + "：", "+" + ResMgr::getExactValue(nature, value));
        // Written after the attributes, so it takes the first line even if one stood there.
        if (OrbRules::onlyFeeds(kind.id))
            showLine(0, common::getLanguageString("@zengjiajy"), std::to_string(kind.price));
    }
    void showLine(size_t line, const std::string& name, const std::string& value)
    {
        m_layout.propNode[line]->show();
        m_layout.propNameLabel[line]->setText(name);
        m_layout.propValueLabel[line]->setText(value);
    }
    void end(const std::function<void()>& then)
    {
        const auto next = then;  // Goes with its button.
        // The window closes before the next step runs, so that step must not count on it or on
        // anything it owns.
        close();
        if (next)
            next();
    }

    Node& m_frame;
    SpiritSpiritDescLayout m_layout{m_frame};
};

}

void openSpiritInfo(Game&, int orb, std::function<void()> closed)
{
    // A mere kind has no owner, so the window gets level 0 and an empty Owner, which hides the
    // button for strengthening.
    openPopup(std::make_unique<SpiritInfo>(orb, 0), std::move(closed));
}

void openSpirit(Game& game, const ThingView& view, std::function<void()> closed)
{
    std::unique_ptr<SpiritInfo> window;
    // The player's own orbs come first; the line-up is asked only if the id is not among them.
    if (const SpiritRecord* own = game.get<SpiritModel>().find(view.id)) {
        // Holds id and kind by value and not the record's pointer, since the model may have
        // changed by the time of the tap.
        const auto strengthen = [&game, id = own->id, kind = own->resId] {
            if (OrbRules::onlyFeeds(kind))
                show_tip_label("@zhenqibksj");
            else
                openSpiritUpgrade(game, id);
        };
        window = std::make_unique<SpiritInfo>(own->resId, own->level, Owner{strengthen, view.change});
    } else if (const WornSpirit* worn = view.lineUp ? view.lineUp->spirit(view.pos, view.subpos) : nullptr) {
        window = std::make_unique<SpiritInfo>(worn->resId, worn->level);
    }
    openPopup(std::move(window), std::move(closed));
}
