/*
 * Shows how far the equipment and books worn at one place of the line-up have come with their
 * masters, and what this level and the next give. openMasters() checks the level gate, loads the
 * models, asks the server for the levels, and only then builds the window. There a tapped tab goes
 * through mayShow() and choose() to show(), which draws from the window's own copy of the levels.
 * Pressing an item leads to where it is improved; after a book, learn() works out that copy anew
 * from BookModel.
 */
#include "game/QiangHuaDashi/QiangHuaDashi.h"

#include "constant/OpenCheckType.h"
#include "data/Texts.h"
#include "game/Equip/Equip.h"
#include "game/GameStateManager.h"
#include "game/OpenCheck.h"
#include "game/owned/BookModel.h"
#include "game/owned/FormationModel.h"
#include "game/skill/skill.h"
#include "network/messages/quench.h"
#include "rules/BookRules.h"
#include "rules/Masters.h"
#include "utility/ExactValue.h"
#include "utility/Func.h"
#include "utility/Motion.h"
#include "utility/ResMgr.h"
#include "utility/RewardEntry.h"
#include "utility/ShadeLayer.h"
#include "utility/TipLabel.h"
#include "utility/TouchListener.h"

#include "layouts/lianhualu/qianghuadashi.h"

namespace {

constexpr int s_twoBooks = 3600006, s_fourPieces = 3600007;

struct Page {
    Master master;
    std::string_view title, needs, top, hint;
};
// Indexed by page, in the order of the tabs: 0 is equipment, 1 and 2 are the books. The methods
// below test these numbers directly, so a new order has to be carried through there.
constexpr std::array s_pages{
    Page{Master::Quench, "@cuiliands1", "@quanshencl", "@cuiliandsmj", "@dianjiqucl"},
    Page{Master::Strengthen, "@qianghuads1", "@quanshenqh", "@qianghuadsmj", "@dianjiquqh"},
    Page{Master::Refine, "@jingliands1", "@quanshenjl1", "@jingliandsmj", "@dianjiqujl"},
};

struct Worn {
    ITEM_TYPE type = ITEM_TYPE::wuxue;
    int item = 0;
    int level = 0;  // What counts for the master of the page.
};

std::vector<std::string> gainTexts(Master master, int level)
{
    std::vector<std::string> texts;
    for (const auto& [nature, value] : MasterRules::gain(master, level))
        texts.push_back(ResMgr::getNatureName(nature) + "+" + ResMgr::getExactValue(nature, value));
    return texts;
}

class Masters final : public ShadeLayer {
public:
    // The frame leaves 44 free until it reaches 750: a height of 700 gives 656, one of 960 gives
    // 750.
    Masters(Game& game, int pos, MasterLevels levels)
        : m_game(game)
        , m_pos(pos)
        , m_levels(std::move(levels))
        , m_frame(addFrame({616, std::min(750.f, size().height - 44)}))
    {
        std::ranges::sort(m_levels.equipList, {}, &MasterLevels::Piece::pos);
        std::ranges::reverse(m_levels.gongList);
        constexpr size_t s_pieces = 4, s_books = 2;  // As many places as there are for them.
        // Only cuts and never fills up, so a short list stays short and mayShow() can tell.
        // Without the cut, show() could run past the items of the layout.
        m_levels.equipList.resize(std::min(m_levels.equipList.size(), s_pieces));
        m_levels.gongList.resize(std::min(m_levels.gongList.size(), s_books));
        // Set once for all pages, so the index is worked out when pressed: item 5 is book 1 on
        // pages 1 and 2.
        for (size_t i = 0; i < m_layout.item.size(); i++)
            addPressListener(*m_layout.item[i], [this, i] { improve(i - firstItem(m_page)); });
        for (Button* button : {&m_layout.closeBtn, &m_layout.closeBtn_bottom})
            button->onTap([this] { close(); });
        choose(1);
        popUp(m_frame);
    }

private:
    void choose(int page)
    {
        const std::array<Button*, 3> tabs{&m_layout.tab1, &m_layout.tab2, &m_layout.tab3};
        CtrlBtnGroupAsMenu(tabs, {}, page);
        for (int i = 0; i < int(tabs.size()); i++)
            tabs[size_t(i)]->onTap([this, i] {
                if (mayShow(i))
                    choose(i);
            });
        show(page);
    }
    bool mayShow(int page) const
    {
        if (page > 0 && m_levels.gongList.size() < 2)
            return ResMgr::showErr(s_twoBooks), false;
        if (page > 0)
            return true;
        const auto gate = OpenCheck::getOpenLevelById(OPENCHECK_TYPE::ZHUANGBEICULIAN, m_game.player);
        // The level gate comes first; a player who hasn't reached it isn't told about missing
        // pieces.
        if (!gate.open)
            return show_tip_label(gate.prompt), false;
        if (m_levels.equipList.size() < 4)
            return ResMgr::showErr(s_fourPieces), false;
        return true;
    }

    void show(int page)
    {
        m_page = page;
        const std::vector<Worn> worn = wornOn(page);
        const Master master = s_pages[size_t(page)].master;
        const int level = levelOf(master);
        // Nothing when there is no further level; the bar is then full and the text shows only the
        // present number.
        const std::optional<int> needed = MasterRules::need(master, level + 1);
        const size_t first = firstItem(page);  // Two books fill the room of four pieces.
        m_layout.pieces.setVisible(first == 0);
        m_layout.books.setVisible(first != 0);
        // On a book page this holds for items 0 to 3 too; they go with pieces, which is hidden
        // then.
        for (size_t i = 0; i < m_layout.item.size(); i++)
            m_layout.item[i]->setVisible(i < first + worn.size());
        for (size_t i = 0; i < worn.size(); i++) {
            const RewardEntry thing{.type = worn[i].type, .id = worn[i].item};
            m_layout.icon[first + i]->refreshIcon(thing);
            showName(*m_layout.name[first + i], thing);
            const int now = worn[i].level;
            // 12 of 15 fills 0.8 of the bar and reads "12/15"; more than needed still fills just
            // the whole.
            m_layout.bar[first + i]->setPart(needed ? std::min(1.f, float(now) / float(*needed)) : 1);
            m_layout.text[first + i]->setText(
                std::to_string(now) + (needed ? "/" + std::to_string(*needed) : ""));
        }
        showGains(s_pages[size_t(page)], level, needed);
    }

    static size_t firstItem(int page) { return page == 0 ? 0 : 4; }
    std::vector<Worn> wornOn(int page) const
    {
        // Page 0 counts by cls, page 1 by level, page 2 by refLevel.
        std::vector<Worn> worn;
        if (page == 0)
            for (const MasterLevels::Piece& piece : m_levels.equipList)
                worn.push_back({ITEM_TYPE::zhuangbei, piece.resId, piece.cls});
        else
            for (const MasterLevels::Book& book : m_levels.gongList)
                worn.push_back({ITEM_TYPE::wuxue, book.resId, page == 1 ? book.level : book.refLevel});
        return worn;
    }
    int levelOf(Master master) const
    {
        return master == Master::Quench    ? m_levels.quenchLevel
            : master == Master::Strengthen ? m_levels.gongLVLevel
                                           : m_levels.gongPropLevel;
    }

    void showGains(const Page& page, int level, std::optional<int> needed)
    {
        const bool isTop = level >= MasterRules::topLevel(page.master);
        const std::vector<std::string> now = gainTexts(page.master, level),
                                       next
            = isTop ? std::vector<std::string>{common::wordsOf(page.top)} : gainTexts(page.master, level + 1);
        m_layout.titleLabel.setText(common::getLanguageString(page.title, level));
        m_layout.nextLabel.setText(isTop ? "" : common::getLanguageString(page.title, level + 1));
        m_layout.subLabel.setText(isTop || !needed ? "" : common::getLanguageString(page.needs, *needed));
        m_layout.gainsLabel.setVisible(!now.empty());
        // Runs over all labels, not just the gains, so that lines of the former page are cleared.
        for (size_t i = 0; i < m_layout.now.size(); i++) {
            m_layout.now[i]->setText(i < now.size() ? now[i] : "");
            m_layout.next[i]->setText(i < next.size() ? next[i] : "");
        }
        m_layout.hintLabel.setText(common::wordsOf(page.hint));
    }

    // --- What raises them ---

    void improve(size_t item)
    {
        // Equipment is quenched in another state, which gets the piece's own pos, not its index in
        // the list.
        if (m_page == 0)
            return ChangeState(
                m_game, GAME_STATE::STATE_CULIAN_MAIN, QuenchPlace{m_pos, m_levels.equipList[item].pos});
        const ObjectId book = m_levels.gongList[item].id;
        const auto open = m_page == 1 ? openBookStrengthen : openBookRefine;
        // Bound to the window's life, since learn() works on its members.
        open(m_game, book, life().bind([this] { learn(); }));
    }
    void learn()
    {
        // The weaker book decides: levels 18 and 12 count as 12. Both start at the largest int, so
        // that the first book sets them.
        int level = std::numeric_limits<int>::max(), refined = level;
        for (MasterLevels::Book& book : m_levels.gongList) {
            if (const BookRecord* now = m_game.get<BookModel>().find(book.id)) {
                book.level = now->level;
                book.refLevel = BookRules::refineLevel(now->resId, now->propsN);
            }
            level = std::min(level, book.level);
            refined = std::min(refined, book.refLevel);
        }
        // Worked out here without asking the server again; quenchLevel stays, as books have no
        // part in it.
        m_levels.gongLVLevel = MasterRules::level(Master::Strengthen, level);
        m_levels.gongPropLevel = MasterRules::level(Master::Refine, refined);
        show(m_page);
    }

    Game& m_game;
    const int m_pos;
    MasterLevels m_levels;
    int m_page = 1;
    // Has to be declared before m_layout, which is built into it.
    Node& m_frame;
    LianhualuQianghuadashiLayout m_layout{m_frame};
};

}

void openMasters(Game& game, int pos, std::function<void()> closed)
{
    // Nothing opens, but closed is still handed on, so that each way out ends alike.
    const auto end = [closed] { openPopup(nullptr, closed); };
    const auto ask = [&game, pos, closed, end] {
        const Formation& lineUp = game.get<FormationModel>().lineUp();
        // Places 5 and 6 hold the books. Without both, the server isn't even asked.
        if (!lineUp.item(pos, 5) || !lineUp.item(pos, 6)) {
            ResMgr::showErr(s_twoBooks);
            return end();
        }
        game.server.send(
            qianghuaDashi::getBaseData{pos}, *Stage::get().scene(),
            [&game, pos, closed](const MasterLevels& levels) {
                openPopup(std::make_unique<Masters>(game, pos, levels), closed);
            },
            [end](const Failure& failure) {
                failure.tip();
                end();
            });
    };
    const auto gate = OpenCheck::getOpenLevelById(OPENCHECK_TYPE::QIANGHUADASHI, game.player);
    // FormationModel is loaded for the check in ask, BookModel for learn() later on.
    if (gate.open)
        return load<FormationModel, BookModel>(game, *Stage::get().scene(), ask, end);
    show_tip_label(gate.prompt);
    end();
}
