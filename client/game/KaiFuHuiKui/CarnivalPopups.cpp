/*
 * Builds the two popups that open over a carnival: one in which a player picks one of several
 * gifts, and one that previews heroes and the daily goods. Both fill a layout inside their own
 * frame from the tables and send nothing to the server. The picked option goes back through a
 * callback, and whoever opened the popup claims it.
 */
#include "game/KaiFuHuiKui/CarnivalPopups.h"

#include "data/Texts.h"
#include "data/data_kaifushuoming_sheet1.h"
#include "game/popups/ItemInformation.h"
#include "rules/MissionRules.h"
#include "utility/BestThings.h"
#include "utility/Motion.h"
#include "utility/ShadeLayer.h"
#include "utility/TableViewExt.h"
#include "utility/TouchListener.h"

#include "layouts/nbhuodong/kaifukuanghuan_preview_line.h"
#include "layouts/nbhuodong/kaifukuanghuan_seven_getpopup.h"
#include "layouts/nbhuodong/kaifukuanghuan_seven_prepopup.h"

using namespace CarnivalRules;
using common::getLanguageString;

namespace {

// Holds one option at a time. Ticks and pictures both lead to choose(), and only the confirm
// button passes the option on.
class Choice final : public ShadeLayer {
public:
    Choice(KUANGHUAN_TYPE kind, const Task& task, std::function<void(int)> chosen)
    {
        // The layout has a title for each kind, in the order of the enum's values.
        for (size_t i = 0; i < m_layout.title.size(); i++)
            m_layout.title[i]->setVisible(i == size_t(kind));
        showWords(task.type == LoginChoice, kind);
        const auto things = carnivalThings(task);
        // The layout has a fixed number of places; those beyond the task's gifts are hidden and
        // get no handlers.
        for (size_t i = 0; i < m_layout.option.size(); i++) {
            m_layout.option[i]->setVisible(i < things.size());
            if (i >= things.size())
                continue;
            m_layout.reward[i]->refresh(things[i]);
            // Descriptions are optional and may be fewer than the gifts.
            if (task.arr_description && i < task.arr_description->size())
                m_layout.about[i]->setText((*task.arr_description)[i]);
            addTouchListener(*m_layout.option[i], [this, i](Node&, EventType type) {
                if (type == EventType::ended)
                    choose(i);
            });
            m_layout.tick[i]->onTap([this, i] { choose(i); });
        }
        // Closed until choose() has run, so that the 0 in m_option, which is no option, is never
        // passed on.
        m_layout.confirmBtn.disable();
        m_layout.confirmBtn.onTap([this, chosen] {
            // Read before close(), so no member is needed afterwards. The popup goes first and
            // only then is the choice told.
            const int option = m_option;
            close();
            chosen(option);
        });
        m_layout.closeBtn.onTap([this] { close(); });
        popUp(m_window);
    }

private:
    // The spring carnival has a text of its own only where books are given; for heroes the kind
    // makes no difference.
    void showWords(bool heroes, KUANGHUAN_TYPE kind)
    {
        const bool spring = kind == KUANGHUAN_TYPE::CHUNJIE;
        m_layout.titleLabel.setText(getLanguageString(heroes ? "@SelectThisHero" : "@SelectThisBook"));
        m_layout.aboutLabel.setText(getLanguageString(heroes ? "@LoginContinuePresent"
                : spring                                     ? "@LoginContinuePresent2"
                                                             : "@LoginContinuePresent1"));
        m_layout.kindLabel.setText(getLanguageString(heroes ? "@HighestKinga" : "@HighestKinga1"));
    }
    void choose(size_t option)
    {
        // Places count from 0, options from 1: the third tick gives 3.
        m_option = int(option) + 1;
        for (size_t i = 0; i < m_layout.tick.size(); i++)
            m_layout.tick[i]->setSelected(i == option);
        m_layout.confirmBtn.enable();
    }

    int m_option = 0;
    Node& m_window{addFrame({616, 520})};
    // Built into m_window, which therefore has to be declared first.
    NbhuodongKaifukuanghuanSevenGetpopupLayout m_layout{m_window};
};

struct GoodsLine final : Node {
    NbhuodongKaifukuanghuanPreviewLineLayout m_layout{*this};
};

// Shows one row of the table and changes nothing.
class Preview final : public ShadeLayer {
public:
    Preview(Game& game, KUANGHUAN_TYPE kind)
        : m_all(table<data_kaifushuoming_sheet1>()[int(kind) + 1])
    {
        for (size_t i = 0; i < m_layout.title.size(); i++)
            m_layout.title[i]->setVisible(i == size_t(kind));
        for (size_t i = 0; i < m_layout.hero.size(); i++) {
            // Copied into the listener, which is called long after this loop has ended.
            const RewardEntry hero{.type = ITEM_TYPE::xiake, .id = m_all.card_id[i], .shines = true};
            m_layout.hero[i]->refresh(hero);
            addPressListener(*m_layout.hero[i], [&game, hero] { ItemInformation::open(game, hero); });
        }
        // One line for each description. The limits are read at the same place, so the row needs
        // as many of them.
        addRows<GoodsLine>(m_layout.listView, int(m_all.shop_des.size()),
            [this](GoodsLine& line, int i) { show(line, size_t(i)); });
        m_layout.closeBtn.onTap([this] { close(); });
        popUp(m_window);
    }

private:
    void show(GoodsLine& line, size_t day)
    {
        line.m_layout.dayLabel.setText(getLanguageString("@CalendarDay", int(day) + 1));
        line.m_layout.goodsLabel.setText(m_all.shop_des[day]);
        line.m_layout.limitLabel.setText(getLanguageString("@limit") + std::to_string(m_all.shop_limit[day])
            + getLanguageString("@limitNum"));
    }

    const data_kaifushuoming_sheet1& m_all;
    Node& m_window{addFrame({616, 640})};
    NbhuodongKaifukuanghuanSevenPrepopupLayout m_layout{m_window};
};

}

std::vector<RewardEntry> carnivalThings(const Task& task)
{
    // A task names its gifts only through its mission.
    auto things = rewardEntries(rewardsOf(missionOf(task)));
    for (RewardEntry& thing : things)
        thing.shines = isBest(thing);
    return things;
}

void chooseGift(KUANGHUAN_TYPE kind, const Task& task, const Node& owner, std::function<void(int)> chosen)
{
    // The callback is bound to the owner's life before the popup gets it, as the popup may outlast
    // the owner.
    openPopup(std::make_unique<Choice>(kind, task, owner.life().bind(std::move(chosen))));
}

void previewCarnival(Game& game, KUANGHUAN_TYPE kind)
{
    openPopup(std::make_unique<Preview>(game, kind));
}
