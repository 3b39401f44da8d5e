/*
 * Runs the icons around the home screen: which are there, what number or glow they carry, and what
 * a tap opens. Everything shown is read from the player's data, so a change takes two steps: the
 * data is set, then a notice makes show() read it all again. Icons that come and go stand on two
 * shelves, one for gifts and one for feasts. A shelf fills free places while the screen is in use
 * and moves its icons together only in closeUp().
 */
#include "game/scenes/EventIcons.h"

#include "game/GameStateManager.h"
#include "game/KaiFuHuiKui/KaiFuHuiKui.h"
#include "game/OpenCheck.h"
#include "game/popups/RewardLayerMgr.h"
#include "game/shop/shop.h"
#include "utility/Attention.h"
#include "utility/Func.h"

EventIcons::EventIcons(Game& game)
    : m_game(game)
    , m_redPacket(add<RedPacket>(
          game, m_layout, [this](bool there) { m_feasts.show(m_layout.tag_hongbao_node, there); }))
{
    bindGifts();
    bindEvents();
    show();
    // Any of these notices refreshes everything, since show() does not need to know which value
    // has changed.
    for (const std::string_view notice :
        {NoticeKey::MainMenuScene_Update, NoticeKey::MainMenuScene_OnlineReward,
            NoticeKey::MainMenuScene_RewardCenter, NoticeKey::MainMenuScene_Qiandao,
            NoticeKey::MainMenuScene_DengjiLibao, NoticeKey::MainMenuScene_KaifuLibao,
            NoticeKey::MainMenuScene_kaifukuanghuan, NoticeKey::MainMenuScene_Shouchong,
            NoticeKey::MainMenuScene_ChengZhangZhilu, NoticeKey::MAIL_TIP_UPDATE})
        observe(notice, [this] { show(); });
    // The time left changes without a notice, so only this one icon is looked at every second.
    every(1s, [this] { showOnline(); });
}

void EventIcons::bindGifts()
{
    // The gate decides at the tap whether the list may open. Lists named without one pass the
    // default value of the type.
    const auto opens = [this](Button& icon, RewardLayerMgrType list, OPENCHECK_TYPE gate = {}) {
        // Everything is captured by value, as the tap comes long after bindGifts() has returned.
        // The scene is also looked up only then.
        icon.onTap([this, list, gate] {
            OpenCheck::runFuncByOpenCheck(gate, m_game.player, [this, list] {
                constexpr int place = 113;  // Its depth and its tag.
                RewardLayerMgr::createLayerByType(m_game, list, *Stage::get().scene(), place, place);
            });
        });
    };
    opens(m_layout.tag_chengzhangzhilu, RewardLayerMgrType::dailyTask, OPENCHECK_TYPE::DailyTask);
    opens(m_layout.tag_dengji, RewardLayerMgrType::levelReward, OPENCHECK_TYPE::DengJiLiBao);
    opens(m_layout.tag_qiandao, RewardLayerMgrType::dailyLogin, OPENCHECK_TYPE::QianDao);
    opens(m_layout.tag_lingjiang, RewardLayerMgrType::rewardCenter);
    opens(m_layout.tag_zaixian, RewardLayerMgrType::onlineReward);
    opens(m_layout.tag_kaifu, RewardLayerMgrType::kaifuReward);
}

void EventIcons::bindEvents()
{
    m_layout.tag_shouchong.onTap([this] { openRecharge(m_game); });
    m_layout.tag_jingcai.onTap([this] { ChangeState(m_game, GAME_STATE::STATE_JINGCAI_HUODONG); });
    m_layout.tag_mail.onTap([this] { ChangeState(m_game, GAME_STATE::STATE_MAIL); });
    m_layout.tag_guildboss.onTap([this] { ChangeState(m_game, GAME_STATE::STATE_GUILD_QL_BOSS, false); });
    // The handler needs its own copy of the feast, because the loop's names end with each round.
    for (const auto& [icon, feast] : {std::pair(&m_layout.tag_kaifukuanghuan, KUANGHUAN_TYPE::KAIFU),
             {&m_layout.tag_hefukuanghuan, KUANGHUAN_TYPE::HEFU},
             {&m_layout.tag_cjqitianle, KUANGHUAN_TYPE::CHUNJIE}})
        icon->onTap([this, feast = feast] { openCarnival(m_game, feast); });
}

void EventIcons::show()
{
    const Player& player = m_game.player;
    showGifts();
    showOnline();
    showFeasts();
    // Icons tied to m_hasRow stay hidden until showRow() has been called, whatever the player's
    // data says.
    m_layout.tag_jingcai_node.setVisible(m_hasRow && player.isAppOpen("huodong"));
    glow(m_layout.jingcai_eff, true);
    m_layout.tag_shouchong_node.setVisible(
        m_hasRow && player.isAppOpen("shouchong") && !player.m_isHasBuyGold);
    m_layout.mail_notice.setVisible(player.hasMailTip());
}

// Shows how much waits behind an icon. True when something does.
static bool count(Node& badge, Label& number, int waiting)
{
    // The number is set even when the badge is hidden. The result goes straight to glow() or
    // wobble(), so the movement and the badge always agree.
    badge.setVisible(waiting > 0);
    number.setText(std::to_string(waiting));
    return waiting > 0;
}

void EventIcons::showGifts()
{
    const Player& player = m_game.player;
    const auto open
        = [&player](OPENCHECK_TYPE gate) { return OpenCheck::getOpenLevelById(gate, player).open; };

    // Three things must hold: the row is there, the feature is switched on, and the player still
    // has such gifts to come.
    m_gifts.show(m_layout.tag_kaifu_node, m_hasRow && player.isAppOpen("kaifu") && player.m_isShowKaifuLibao);
    glow(m_layout.kaifu_eff, count(m_layout.kaifu_notice, m_layout.kaifu_num, player.m_kaifulibao));

    m_gifts.show(
        m_layout.tag_dengji_node, m_hasRow && player.isAppOpen("dengji") && player.m_isSHowDengjiLibao);
    wobble(
        m_layout.tag_dengji_node, count(m_layout.dengji_notice, m_layout.dengji_num, player.m_dengjilibao));

    m_gifts.show(m_layout.tag_chengzhangzhilu_node, m_hasRow && player.isAppOpen("chengzhang"));
    m_layout.chengzhangzhilu_notice.setVisible(
        ENABLE_DAILY_TASK && player.m_isShowChengzhang && open(OPENCHECK_TYPE::DailyTask));

    // While the gate is closed the number counts as 0, so neither badge nor glow invites to a list
    // that would not open.
    const int days = open(OPENCHECK_TYPE::QianDao) ? int(player.m_qiandaoNum) : 0;
    glow(m_layout.qiandao_eff, count(m_layout.qiandao_notice, m_layout.qiandao_num, days));

    // This icon belongs to no shelf and does not wait for the row. It only depends on whether
    // rewards are waiting.
    m_layout.tag_lingjiang_node.setVisible(player.m_isShowRewardCenter);
    wobble(m_layout.tag_lingjiang_node,
        count(m_layout.rewardcenter_notice, m_layout.rewardcenter_num, player.m_rewardcenterNum));
}

// The game's heart counts the time down.
void EventIcons::showOnline()
{
    const Player& player = m_game.player;
    // Zero and less both mean that the gift can be taken. Then the time gives way to the other
    // label.
    const bool ready = player.m_onlineRewardTime <= 0;
    m_gifts.show(
        m_layout.tag_zaixian_node, m_hasRow && player.isAppOpen("zaixian") && player.m_isShowOnlineReward);
    m_layout.tag_onlineTime.setVisible(!ready);
    m_layout.tag_onlineTimeLbl.setText(format_time(player.m_onlineRewardTime));
    m_layout.tag_onlineCanGet.setVisible(ready);
    // The truth value serves as the number: the badge shows 1 when the gift is ready and is hidden
    // otherwise.
    wobble(m_layout.tag_zaixian_node, count(m_layout.online_notice, m_layout.online_num, ready));
}

void EventIcons::showFeasts()
{
    const Player& player = m_game.player;
    // The feast's own flag and the common switch decide whether the icon is there. The movement
    // depends on the number alone.
    const auto show = [&](Node& icon, bool there, bool waits) {
        m_feasts.show(icon, there && player.isAppOpen("appstore"));
        wobble(icon, waits);
    };
    show(m_layout.tag_kaifukuanghuan_node, player.m_isKaiFuKuangHuan,
        count(m_layout.kuanghuan_notice, m_layout.kuanhuan_num, player.m_kuangHuanNum));
    show(m_layout.tag_hefukuanghuan_node, player.m_isHeFuKuangHuan,
        count(m_layout.hefukuanghuan_notice, m_layout.hefukuanhuan_num, player.m_hefukuangHuanNum));
    show(m_layout.tag_cjqitianle_node, player.m_isCJQiTianLe,
        count(m_layout.cjqitianle_notice, m_layout.cjqitianle_num, player.m_CJQitianLeNum));
}

// Lets the icons tied to the row appear. The flag must be set first, because closeUp() calls
// show(), which reads it.
void EventIcons::showRow()
{
    m_hasRow = true;
    closeUp();
}

void EventIcons::closeUp()
{
    show();  // The notice of what has just changed is still to come.
    // Moves the icons only after show() has settled which are visible, as hidden ones get no
    // place.
    m_gifts.closeUp();
    m_feasts.closeUp();
}

// The places are taken from where the layout put the icons, so this must happen before any icon is
// moved. The order of the list is also the order in which closeUp() fills the places.
EventIcons::Shelf::Shelf(std::vector<Node*> icons)
    : m_icons(std::move(icons))
{
    for (const Node* icon : m_icons)
        m_places.push_back(icon->position());
}

// An icon that appears takes the first place where no visible icon stands, and the others do not
// move. One that is already visible keeps its place. If no place is free it appears where it last
// was.
void EventIcons::Shelf::show(Node& icon, bool there)
{
    const auto isFree = [this](Vec2 place) {
        // Positions can be compared exactly, because the shelf moves icons only to places copied
        // from m_places.
        return std::ranges::none_of(
            m_icons, [place](const Node* other) { return other->visible() && other->position() == place; });
    };
    if (there && !icon.visible())
        if (const auto place = std::ranges::find_if(m_places, isFree); place != m_places.end())
            icon.setPosition(*place);
    icon.setVisible(there);
}

// Closes the gaps that show() leaves. If the second of three icons is hidden, the first stays in
// the first place and the third moves to the second. There are as many places as icons, so the
// places cannot run out.
void EventIcons::Shelf::closeUp()
{
    auto place = m_places.begin();
    for (Node* icon : m_icons)
        if (icon->visible())
            icon->setPosition(*place++);
}
