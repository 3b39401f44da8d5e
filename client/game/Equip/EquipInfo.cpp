// All about a piece of equipment that somebody has: its values, what was made of it, its set. From here its
// owner strengthens, baptizes and changes it.
#include "constant/OpenCheckType.h"
#include "data/Texts.h"
#include "data/data_item_item.h"
#include "game/Equip/Equip.h"
#include "game/OpenCheck.h"
#include "game/Tutorial/Tutorial.h"
#include "game/owned/EquipModel.h"
#include "game/owned/FormationModel.h"
#include "game/owned/Strengthening.h"
#include "game/owned/ThingWindow.h"
#include "game/popups/InfoRows.h"
#include "game/popups/InfoWindow.h"
#include "rules/QuenchRules.h"
#include "utility/Guide.h"
#include "utility/Motion.h"

#include "layouts/equip/equip_comon_content.h"
#include "layouts/equip/equip_comon_info.h"
#include "layouts/equip/equip_comon_item.h"
#include "layouts/public/info_heading.h"

namespace {

// As it is now, whoever has it.
struct Piece {
    int item = 0;
    // For one's own piece the limit follows from the player's level, for another's from the level
    // of the first hero in his line-up.
    int level = 0, limit = 0;  // How far its owner may strengthen it.
    EquipmentRules::Base base{};
    // What baptizing gave, each as a nature's idx and its value; baptized() turns them into lines.
    std::vector<Property> props;
    int position = 0, cls = 0;  // How well its place in the line-up is quenched.
    std::vector<int> worn;  // With it, by the same hero.
};

// One's own record already carries its base, so it is copied. The quench class and the fellow
// pieces belong to the place, not the piece, and are asked of the line-up by own.pos.
Piece pieceOf(const EquipRecord& own, const Formation& lineUp, int playerLevel)
{
    return {own.resId, own.level, EquipmentRules::levelLimit(playerLevel), own.base, own.props, own.subpos,
        lineUp.quenchClass(own.pos, own.subpos), lineUp.wornKinds(own.pos)};
}

// A worn item brings no ready base, so it is worked out from kind, level and baptized values. The
// line-up must have a first hero, since his level stands in for the owner's: at level 30 the limit
// is 60.
Piece pieceOf(const WornItem& worn, int pos, const Formation& lineUp)
{
    Attributes baptized;
    // Added up, not assigned, so two properties with the same idx both count: 40 and 15 on nature
    // 22 make 55.
    for (const Property& property : worn.props)
        baptized[property.idx] += property.val;
    return {worn.resId, worn.level, EquipmentRules::levelLimit(lineUp.hero(1)->level),
        EquipmentRules::base({worn.resId, worn.level, baptized}), worn.props, worn.subpos,
        lineUp.quenchClass(pos, worn.subpos), lineUp.wornKinds(pos)};
}

// A line-up in the view decides where to look: there the piece is found by pos and subpos,
// otherwise by id among one's own. The result is empty when the place is bare or the id is no
// longer owned.
std::optional<Piece> pieceOf(Game& game, const ThingView& view)
{
    if (view.lineUp) {
        const WornItem* worn = view.lineUp->item(view.pos, view.subpos);
        return worn ? std::optional(pieceOf(*worn, view.pos, *view.lineUp)) : std::nullopt;
    }
    const EquipRecord* own = game.get<EquipModel>().find(view.id);
    return own ? std::optional(pieceOf(*own, game.get<FormationModel>().lineUp(), game.player.m_level))
               : std::nullopt;
}

// --- What was made of it ---

struct Growth {
    // A view, not a copy. The titles given below are literals, so they outlive the growths that
    // the window keeps.
    std::string_view title;
    int level = 0, limit = 0;  // No limit: it has no level.
    // Finished lines of text. A growth without any is dropped by growthsOf and gets no section.
    std::vector<std::string> values;
};

std::string valueOf(int nature, int64_t value, std::string_view between = ":+")
{
    return ResMgr::getNatureName(nature) + std::string(between)
        + ResMgr::getNatureValue(nature, double(value));
}

// Tells what the levels alone have added, without the values the kind starts with. An addition of
// 5 at level 12 gives a line of 60.
Growth strengthened(const Piece& piece)
{
    Growth growth{"@Intensify", piece.level, piece.limit};
    const data_item_item& item = table<data_item_item>().get(piece.item);
    // At level 0 the loop does not start, so the values stay empty and the section falls away.
    // arr_addition is read by the index of arr_nature and must be as long. Both factors are
    // widened first, so the product is worked out in 64 bits.
    for (size_t i = 0; piece.level && i < item.arr_nature.size(); i++)
        growth.values.push_back(
            valueOf(item.arr_nature[i], int64_t(item.arr_addition[i]) * int64_t(piece.level)));
    return growth;
}

// The bonus hangs on the place and its class, whatever piece lies there. It is a share of the
// value and so is written as a percentage; natures without a bonus at this place get no line.
Growth quenched(const Piece& piece)
{
    Growth growth{"@Refinement", piece.cls, QuenchRules::topClass};
    for (const int nature : EQUIP_BASE_PROP_MAPPPING)
        if (const int bonus = QuenchRules::bonus(piece.position, piece.cls, nature))
            growth.values.push_back(ResMgr::getNatureName(nature) + ":+" + ResMgr::percent(bonus));
    return growth;
}

// Baptizing has no level, so limit stays 0 and addGrowth hides the level numbers.
Growth baptized(const Piece& piece)
{
    Growth growth{"@Baptize"};
    for (const Property& property : piece.props)
        growth.values.push_back(valueOf(property.idx, property.val));
    return growth;
}

void addGrowth(Node& sections, const Growth& growth)
{
    const EquipEquipComonItemLayout layout(sections.add<Row>());
    layout.titleLabel.setText(common::wordsOf(growth.title));
    layout.levelNode.setVisible(growth.limit > 0);
    layout.levelLabel.setText(std::to_string(growth.level));
    layout.limitLabel.setText("/" + std::to_string(growth.limit));
    // The layout has a fixed number of labels: spare ones are emptied, and values beyond the last
    // label are not shown.
    for (size_t i = 0; i < layout.nature.size(); i++)
        layout.nature[i]->setText(i < growth.values.size() ? growth.values[i] : "");
}

class EquipInfo final : public ShadeLayer {
public:
    EquipInfo(Game& game, const ThingView& view, const Piece& piece)
        : m_game(game)
        , m_view(view)
        , m_item(table<data_item_item>().get(piece.item))
        , m_growths(growthsOf(piece))
        , m_frame(addFrame({616, std::min(heightOfAll(), size().height - 60)}))
    {
        // The name, values, growths and set all read the same Piece, taken before the window was
        // built. The window does not follow later changes of the piece by itself; improve() closes
        // it when something has changed.
        showButtons();
        showName(piece);
        showValues(piece);
        for (const Growth& growth : m_growths)
            addGrowth(m_content.sections, growth);
        if (m_item.Suit)
            showSet(table<data_taozhuang_taozhuang>()[*m_item.Suit], piece.worn);
        showTexts(m_content.scrollView, m_content.texts, m_content.fade);
        popUp(m_frame);
        if (guidanceLeadsTo("equip_list_equipon_btn"))  // To put on what is worn already.
            m_game.get<TutoMgr>().passTo("equip_info_qianghua_btn");
    }

private:
    // Room for the fixed part, 80 for each growth and 290 for a set: two growths and a set make
    // 620 + 160 + 290 = 1070. The constructor caps this at the layer's height less 60.
    float heightOfAll() const { return 620 + 80 * float(m_growths.size()) + (m_item.Suit ? 290.f : 0.f); }
    // A view of another's piece carries his line-up; a view of one's own carries an id instead.
    bool isOthers() const { return m_view.lineUp != nullptr; }
    // Only the line-up tells of its places. In the list they are in the values alone.
    bool fromLineUp() const { return isOthers() || m_view.change; }

    std::vector<Growth> growthsOf(const Piece& piece) const
    {
        // Runs while the members are still being built, so it may use m_view, which is declared
        // earlier, but nothing declared after m_growths.
        std::vector<Growth> growths{strengthened(piece), baptized(piece)};
        if (fromLineUp())
            growths.insert(growths.begin() + 1, quenched(piece));
        // Empty growths go last of all. Were they erased before the insertion, begin() + 1 could
        // point past the end, or quenching could land in the wrong order; it belongs between
        // strengthening and baptizing.
        std::erase_if(growths, [](const Growth& growth) { return growth.values.empty(); });
        return growths;
    }

    void showName(const Piece& piece)
    {
        m_content.skillImage.show(ITEM_TYPE::zhuangbei, piece.item);
        m_content.itemNameLabel.setText(m_item.name);
        m_content.itemNameLabel.setColor(ResMgr::getNameColor(m_item.quality));
        // The class is shown from the line-up alone, and class 0 leaves the label empty instead of
        // writing +0.
        m_content.clsLabel.setText(fromLineUp() && piece.cls ? "+" + std::to_string(piece.cls) : "");
        m_content.stars.show(m_item.quality);
        m_content.curLvLabel.setText(std::to_string(piece.level));
        m_content.descLabel.setText(m_item.describe);
    }

    // Base values come first, raised by the quenching of the place, then baptized properties whose
    // nature has no line yet.
    void showValues(const Piece& piece)
    {
        std::vector<std::string> values;
        const auto base = QuenchRules::quenched(piece.base, piece.position, piece.cls);
        // Natures that already have a line. The value is tested before the insertion, so a base of
        // 0 does not claim its nature: with base 0 and a baptized 40 on nature 22, the 40 is still
        // shown.
        std::set<int> shown;
        for (size_t i = 0; i < base.size(); i++)
            if (base[i] > 0 && shown.insert(EQUIP_BASE_PROP_MAPPPING[i]).second)
                values.push_back(valueOf(EQUIP_BASE_PROP_MAPPPING[i], base[i], ": +"));
        for (const Property& property : piece.props)
            if (property.val > 0 && shown.insert(property.idx).second)
                values.push_back(valueOf(property.idx, property.val, ": +"));
        for (size_t i = 0; i < m_content.basePropLabel.size(); i++) {
            m_content.basePropLabel[i]->setVisible(i < values.size());
            m_content.basePropLabel[i]->setText(i < values.size() ? values[i] : "");
        }
    }

    // The kinds worn by the same hero go to suitRows along with the set; the rows it makes are
    // handed over to the node, which owns them from then on.
    void showSet(const data_taozhuang_taozhuang& suit, const std::vector<int>& worn)
    {
        Node& rows = m_content.taozhuang_node;
        const PublicInfoHeadingLayout heading(rows.add<Row>());
        heading.titleLabel.setText(suit.name);
        for (std::unique_ptr<Node>& row : suitRows(suit, worn))
            rows.add(std::move(row));
    }

    // --- What its owner does ---

    void showButtons()
    {
        m_layout.closeBtn.onTap([this] { close(); });
        // Hiding the whole menu keeps the actions below from another's piece, for which m_view.id
        // names nothing owned.
        m_layout.bottomMenuNode.setVisible(!isOthers());
        // Taking off and changing need the change callback, which the line-up passes in; without
        // it both buttons are hidden.
        m_layout.takeOffBtn.setVisible(bool(m_view.change));
        m_layout.takeOffBtn.onTap([this] { takeOff<EquipModel>(m_game, *this, m_view.id); });
        m_layout.changeBtn.setVisible(bool(m_view.change));
        m_layout.betterDot.setVisible(hasBetter<EquipModel>(m_game, m_view.id));
        m_layout.changeBtn.onTap([this] {
            // Copied before closing, because m_view belongs to this window and may go with it. The
            // window closes first, so that whatever change() opens does not lie over it.
            const auto change = m_view.change;
            close();
            change();
        });
        m_layout.xiLianBtn.setVisible(m_item.polish == 1);
        m_layout.xiLianBtn.onTap([this] { improve(OPENCHECK_TYPE::XiLian, openBaptize); });
        // The order of the test matters: get() is asked for a record only when the piece is one's
        // own.
        m_layout.silverDot.setVisible(
            !isOthers() && waitsForSilver(m_game, m_game.get<EquipModel>().get(m_view.id)));
        m_layout.qiangHuBtn.onTap([this] { improve(OPENCHECK_TYPE::ZhuangBei_QiangHua, openStrengthen); });
    }

    // Afterwards this window has nothing more to tell, unless nothing came of it.
    void improve(OPENCHECK_TYPE gate, void (*open)(Game&, ObjectId, std::function<void()>))
    {
        // What counts as a change: the level or the base values. A piece that is gone reads as
        // level 0 with an empty base, which differs from a piece that had either.
        const auto state = [this] {
            const EquipRecord* own = m_game.get<EquipModel>().find(m_view.id);
            return own ? std::pair(own->level, own->base) : std::pair(0, EquipmentRules::Base());
        };
        // Nothing is hidden unless the gate lets the player through. The state before is taken
        // while the callback is being made, so ahead of the other window; on return this window
        // shows itself and compares. Going from level 10 to 11 closes it, while going back without
        // a change leaves it open.
        OpenCheck::runFuncByOpenCheck(gate, m_game.player, [this, open, state] {
            hide();
            open(m_game, m_view.id, life().bind([this, state, before = state()] {
                show();
                closeWhenChanged<EquipModel>(m_game, *this, state, before);
            }));
        });
    }

    // The order of the members is the order they are built in. heightOfAll needs m_item and
    // m_growths for m_frame, the layout needs the frame, and the content needs the layout; moving
    // one up would read something not yet built.
    Game& m_game;
    // Kept by value, so a shared line-up lives at least as long as the window that shows it.
    const ThingView m_view;
    const data_item_item& m_item;
    const std::vector<Growth> m_growths;
    Node& m_frame;
    EquipEquipComonInfoLayout m_layout{m_frame};
    EquipEquipComonContentLayout m_content{placeOfContent(m_layout.content, m_view)};
};

}

void openEquipInfo(Game& game, const ThingView& view, std::function<void()> closed)
{
    // The two models named are those pieceOf reads for one's own piece: the record itself, and the
    // line-up for its quenching and its fellow pieces.
    openThing<EquipInfo, EquipModel, FormationModel>(game, view, pieceOf, std::move(closed));
}
