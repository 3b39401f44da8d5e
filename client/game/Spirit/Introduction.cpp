/*
 * Shows a popup in which the player picks a master by a tab, reads about him and sees the kinds of
 * orbs that belong to him. One function does the switching: it stores the master, redraws the
 * tabs, takes name and text from his table row and collects the item kinds whose quality that row
 * lists. The cells of both lists read the stored master and kinds when they are filled, so these
 * must be set before a reload. A tap on an orb opens the window about its kind.
 */
#include "game/Spirit/Introduction.h"

#include "data/Texts.h"
#include "data/data_item_item.h"
#include "data/data_juyuan_juyuan.h"
#include "game/Spirit/Spirit.h"
#include "utility/Motion.h"
#include "utility/ScrollArrows.h"
#include "utility/ShadeLayer.h"
#include "utility/SpiritIcon.h"
#include "utility/TableViewExt.h"
#include "utility/Things.h"
#include "utility/TouchListener.h"
#include "utility/richtext/richText.h"

#include "layouts/spirit/spirit_info.h"
#include "layouts/spirit/spirit_type_btn.h"

namespace {

constexpr std::array s_names{"nsjq", "dyjf", "jzrx", "shjd", "wqcy"};  // Of the pictures.

class MasterTab final : public Node {
public:
    void show(int master, bool chosen)
    {
        m_layout.tag_name.setPicture("spirit_desc_" + std::string(s_names.at(size_t(master) - 1)) + ".png");
        m_layout.highlightBoard.setVisible(chosen);
    }

private:
    SpiritSpiritTypeBtnLayout m_layout{*this};
};

// Three kinds of orbs.
class KindRow final : public Node {
public:
    static constexpr size_t across = 3;

    explicit KindRow(Game& game)
    {
        setSize(3 * s_pitch, SpiritIcon::natural.height + 6);
        for (size_t i = 0; i < across; i++) {
            m_orbs[i] = &add<SpiritIcon>();
            m_orbs[i]->setAnchor(0.5f, 0);
            m_orbs[i]->setPosition((float(i) + 0.5f) * s_pitch, 0);
            // The kind is looked up at the tap, not when the listener is made, because a row can
            // be filled again with other kinds while it lives.
            addPressListener(*m_orbs[i], [this, i, &game] { openSpiritInfo(game, m_kinds[i]); });
        }
    }
    void show(const std::vector<int>& all, size_t first)
    {
        // With 7 kinds the third row starts at 6: its first place is filled and the other two are
        // hidden, since 7 and 8 are past the end.
        for (size_t i = 0; i < across; i++) {
            const bool is = first + i < all.size();
            m_orbs[i]->setVisible(is);
            if (is)
                m_orbs[i]->refresh({.resId = m_kinds[i] = all[first + i]});
        }
    }

private:
    static constexpr float s_pitch = 120;
    std::array<SpiritIcon*, across> m_orbs{};
    std::array<int, across> m_kinds{};
};

class Introduction final : public ShadeLayer {
public:
    explicit Introduction(Game& game)
        : m_frame(addFrame({616, std::min(780.f, size().height - 60)}))
        , m_masters(m_layout.listBtnView.add<TableViewExt>({.size = m_layout.listBtnView.size(),
              .createFunc =
                  [this](int i) {
                      auto tab = std::make_unique<MasterTab>();
                      tab->show(i + 1, i + 1 == m_master);
                      return tab;
                  },
              .refreshFunc
              = [this](Node& cell, int i) { static_cast<MasterTab&>(cell).show(i + 1, i + 1 == m_master); },
              .cellNum = int(s_names.size()),
              .cellSize = {163, 62},
              .touchFunc = [this](Node&, int i) { choose(i + 1); }}))
        , m_list(addRows<KindRow>(
              m_layout.spiritListView, 0,
              [this](KindRow& row, int i) { row.show(m_kinds, size_t(i) * KindRow::across); },
              [&game] { return std::make_unique<KindRow>(game); }))
    {
        m_layout.titleLabel.setText(common::getLanguageString("@zhenqijs"));
        m_layout.closeBtn.onTap([this] { close(); });
        m_name.setAnchor(0.5f, 0.5f);
        m_name.setPosition(m_layout.selectedSpiritNameBg.size().width / 2, 20);
        showArrows(m_list, m_layout.upArrow, m_layout.downArrow);
        // The list of kinds was made with no rows; this fills it and everything else before the
        // window pops up.
        choose(1);
        popUp(m_frame);
    }

private:
    void choose(int master)
    {
        m_master = master;
        m_masters.reloadData();
        m_masters.scrollTo(master - 1);
        const data_juyuan_juyuan& row = table<data_juyuan_juyuan>()[master];
        m_layout.iconImageSprite.setPicture("spirit_p_" + std::to_string(master) + ".png");
        m_name.setText(row.name);
        // A master's number serves as a quality here, so his name gets the colour of that quality.
        m_name.setColor(ResMgr::getNameColor(master, ResMgr::Ground::Dark));
        // The text is added as a child, so the former master's text has to go first, or both would
        // lie on each other.
        m_layout.spiritDescLabel.removeChildren();
        m_layout.spiritDescLabel.add(getRichText(row.explain, 480));

        m_kinds.clear();
        for (const data_item_item& item : table<data_item_item>())
            if (ITEM_TYPE(item.type) == ITEM_TYPE::zhenqi
                && std::ranges::count(row.arr_quality, item.quality))
                m_kinds.push_back(item.id);
        // Best quality first. Kinds of equal quality keep the order of the item table, which a
        // plain sort would not promise.
        std::ranges::stable_sort(
            m_kinds, std::greater(), [](int kind) { return table<data_item_item>()[kind].quality; });
        // Rounds up, so that a part-filled row counts: 7 kinds give (7 + 2) / 3 = 3 rows, and no
        // kinds give 0.
        m_list.resetCellNum(int((m_kinds.size() + KindRow::across - 1) / KindRow::across), false);
        // Another master may need just as many rows, but with other kinds in them.
        m_list.reloadData();
        m_list.toTop();
    }

    int m_master = 1;
    std::vector<int> m_kinds;
    // The order of these members is the order of their making: the layout is built in the frame,
    // the name in the layout, and both tables in the layout's views.
    Node& m_frame;
    SpiritSpiritInfoLayout m_layout{m_frame};
    Label& m_name = m_layout.selectedSpiritNameBg.add<Label>("", textStyle("light"));
    TableViewExt &m_masters, &m_list;
};

}

void openIntroduction(Game& game)
{
    openPopup(std::make_unique<Introduction>(game));
}
