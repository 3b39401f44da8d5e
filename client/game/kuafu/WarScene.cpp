// The war of servers: each stage of its season has tabs of its own.
#include "data/data_kuafuzhanconfig_kuafuzhanconfig.h"
#include "data/data_message_message.h"
#include "game/BaseScene.h"
#include "game/GameStateManager.h"
#include "game/OnTheWay.h"
#include "game/common.h"
#include "game/kuafu/WarPage.h"
#include "game/popups/SplitDescLayer.h"
#include "utility/Func.h"
#include "utility/GameAudio.h"
#include "utility/Guide.h"
#include "utility/TipLabel.h"

#include "layouts/kuafu/kuafu_up_tab.h"

namespace {

// The title is a language key, and also what onEnter() compares to see whether the tabs still fit.
struct Tab {
    std::string_view title;
    std::unique_ptr<WarPage> (*make)(const WarPage::Place&);
};

// The tabs from left to right. There may be at most four, as the scene has that many buttons, and
// the stages without a case of their own share the same two.
std::vector<Tab> tabsOf(WarStage stage)
{
    const Tab schedule{"@kfs_juesaisaicheng", makeSchedule}, shop{"@kfs_duihuan", makePrestigeShop};
    switch (stage) {
    case WarStage::Selection:
        return {{"@kfs_xuanbasai", makeSelection}, {"@kfs_paihangbang", makeRanking}, shop,
            {"@kfs_wangjiehuigu", makePastChampions}};
    case WarStage::SignUp:
        return {{"@kfs_baoming", makeSignUp}, schedule, shop};
    case WarStage::Show:
        return {{"@kfs_wulinyinghao", makeChampions}, schedule, shop};
    default:
        return {schedule, shop};
    }
}

// Holds the tabs of the stage in which it was made, and makes a page when its tab is first opened.
// The list of tabs never changes afterwards; other tabs take a new scene. Two ways lead there:
// follow() looks at the clock each second and notices a new season, and wentOn reports a page's
// action that came too late. Both end in renew().
class WarScene final : public BaseScene {
public:
    explicit WarScene(Game& game)
        : BaseScene(game, {.bgImage = "ui_common/common_bg.png", .isOther = true})
        , m_war(game.get<WarModel>())
        , m_stage(m_war.stage())
        , m_all(tabsOf(m_stage))
        , m_pages(m_all.size())
    {
        const std::array<Button*, 4> buttons{&m_tabs.tab1, &m_tabs.tab2, &m_tabs.tab3, &m_tabs.tab4};
        for (size_t i = 0; i < buttons.size(); i++) {
            buttons[i]->setVisible(i < m_all.size());
            if (i < m_all.size())
                buttons[i]->setTitle(common::wordsOf(m_all[i].title));
        }
        CtrlBtnGroupAsMenu(buttons, [this](int tab) { open(size_t(tab)); });
        m_tabs.desc_Btn.onTap([this] { explain(); });
        m_war.wentOn.connect(*this, [this](WarStage) { renew(); });
        showStage();
        open(0);
        every(1s, [this] { follow(); });
    }

private:
    void onEnter() override  // Also after a fight.
    {
        BaseScene::onEnter();
        GameAudio::playMainmenuMusic(true);
        screenReady();
        // Compares titles and not stages, because moving between two stages with equal tabs needs
        // no new scene. This catches a change that happened while the scene was away.
        if (!std::ranges::equal(tabsOf(m_war.stage()), m_all, {}, &Tab::title, &Tab::title))
            whenHeStays(m_game, *this, [this] { setState(m_game, GAME_STATE::STATE_KUAFU_MAIN); });
    }

    void open(size_t tab)
    {
        if (m_page)
            m_page->hide();
        // A reference into the vector, so that the new page is remembered. The vector gets its
        // size in the constructor and isn't resized, and content() owns the page.
        WarPage*& page = m_pages[tab];
        if (!page)
            page = &content().add(m_all[tab].make({m_game, content().size()}));
        m_page = page;
        m_page->show();
        // The page learns the stage before it asks, so that its questions can depend on it.
        m_page->follow(m_stage);
        m_page->ask();
    }

    // The tabs stay until the player does something that the new stage has no room for.
    void follow()
    {
        const WarStage now = m_war.stage();
        // Stages count upwards within a season, and a smaller one means that Show has passed into
        // the next Selection. m_stage is left alone here, so this is true again at the next tick.
        if (now < m_stage && running())
            return renew();  // The next season has begun.
        if (now <= m_stage)
            return;
        m_stage = now;
        showStage();
        m_page->follow(now);
    }
    void showStage()
    {
        const auto& stage = table<data_kuafuzhanconfig_kuafuzhanconfig>()[int(m_stage)];
        m_tabs.kuafu_state_title.setText(stage.lang);
        m_tabs.kuafu_state_title.setVisible(stage.onthetittle == 1);
    }
    void renew()
    {
        // Only the first call gets through. Further ticks of follow() and further signals are
        // ignored until the flag is cleared, six seconds later: one before the change of state and
        // five after it.
        if (std::exchange(m_isOver, true))
            return;
        show_tip_label("@kuafuStateChangeTip");
        after(1s, [this] {
            whenHeStays(m_game, *this, [this] { setState(m_game, GAME_STATE::STATE_KUAFU_MAIN); });
            after(5s, [this] { m_isOver = false; });  // When the server can't be reached, he may try again.
        });
    }

    void explain() const
    {
        constexpr int s_rules = 38;
        std::string servers = "\n  ";
        for (const std::string& server : m_war.servers())
            servers += server + "、";
        SplitDescLayer::open(common::fill(table<data_message_message>()[s_rules].text, servers));
    }

    WarModel& m_war;
    WarStage m_stage;
    const std::vector<Tab> m_all;
    std::vector<WarPage*> m_pages;  // Made when they are opened.
    WarPage* m_page = nullptr;
    bool m_isOver = false;
    KuafuKuafuUpTabLayout m_tabs{subTop()};
};

// Asks the server before each entry. When the war is closed, the player stays where he is.
// Otherwise the model must hear the reply before the scene is made, since the scene's constructor
// picks its tabs by the model's stage.
const StateScreen war(GAME_STATE::STATE_KUAFU_MAIN, {OPENCHECK_TYPE::KuaFuZhan}, [](StateChange& change) {
    change.ask(cross::checkOpen(), [&change](const cross::checkOpen::Reply& reply) {
        if (reply.stage == WarStage::Closed) {
            show_tip_label("@KuafuNotOpenTip");
            return change.stay();
        }
        change.game.get<WarModel>().hear(reply);
        change.show(std::make_unique<WarScene>(change.game));
    });
});

}

// For Chinese the digits are translated one by one, so season 12 becomes the words for one and
// two, and not the word for twelve. The season must not be negative, as a minus sign has no entry
// among the digits and at() would throw.
std::string seasonTitle(int season)
{
    constexpr std::array s_digits{"@ZeroTxt", "@OneTxt", "@TwoTxt", "@ThreeTxt", "@FourTxt", "@FiveTxt",
        "@SixTxt", "@SevenTxt", "@EightTxt", "@NineTxt"};
    std::string number = std::to_string(season);
    if (common::getLanguageChineseType()) {
        number.clear();
        for (const char digit : std::to_string(season))
            number += common::getLanguageString(s_digits.at(size_t(digit - '0')));
    }
    return common::getLanguageString("@KuafuTitle", number);
}
