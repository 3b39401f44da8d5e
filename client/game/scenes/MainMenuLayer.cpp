/*
 * Builds the home screen, fills it from the player's record and keeps it fresh while he stays. The
 * constructor sets up the parts and the listeners; onEnter() shows at once what is known and then
 * asks the server in the background. Answers about running events come back through
 * showWhatRuns(), which writes them into the record before the parts are redrawn from it. A timer
 * repeats that question once a minute.
 */
#include "game/scenes/MainMenuLayer.h"

#include "data/data_card_card.h"
#include "engine/Clock.h"
#include "game/GameModel.h"
#include "game/GameStateManager.h"
#include "game/LevelBar.h"
#include "game/OpenLayer.h"
#include "game/Refresher.h"
#include "game/UIManager.h"
#include "game/news/news.h"
#include "game/owned/MapModel.h"
#include "game/settings/settings.h"
#include "network/messages/chat.h"
#include "network/messages/gift.h"
#include "network/messages/usr.h"
#include "utility/GameAudio.h"
#include "utility/Guide.h"

// Registers the screen when the program starts, so that a change to this state builds the layer.
static const StateScreen home(GAME_STATE::STATE_MAIN_MENU, [](StateChange& change) {
    change.show(change.game.get<UIManager>().newScene<MainMenuLayer>("MainMenuScene"));
});

// Home's board is more than a bar: icons stand below it, over the whole scenery.
static Node& spread(Node& top)
{
    top.setSize(Stage::get().size());
    top.setPosition(0, 0);
    return top;
}

// The events hang on a node of the board, so the board is declared before them in the class and is
// built first. The board itself needs the whole stage, which spread() gives to the top.
MainMenuLayer::MainMenuLayer(Game& game)
    : BaseLayer(game, {.ownTop = true})
    , m_scenery(add<Scenery>())
    , m_board(spread(top()))
    , m_events(m_board.tag_zhanli.add<EventIcons>(game))
    , m_functions(add(std::make_unique<FunctionPanel>(game), 3))
{
    m_board.head_icon.onTap([this] { openPlayerInfo(m_game); });
    add(urgentNews(game), 1130);
    // There may be no such menu, and then nothing is added.
    if (auto menu = developerMenu(game))
        add(std::move(menu), 10000);
    m_game.get<MapModel>().lookAhead();  // Most players go there next.
    observe(NoticeKey::MainMenuScene_Update, [this] { showPlayer(); });
    observe(NoticeKey::MainMenuScene_Music, [] { GameAudio::playMainmenuMusic(true); });
    observe(NoticeKey::MAINSCENE_HIDE_BOTTOM_LAYER, [this] { bottom().hide(); });
    observe(NoticeKey::MAINSCENE_SHOW_BOTTOM_LAYER, [this] { bottom().show(); });
    // The answer is taken up here, whoever asked; that is why askWhatRuns() passes empty handlers.
    game.server.onReply<chat::Unread>(*this, [this](const chat::Unread& news) { showWhatRuns(news); });
    // The question is passed as a function, so that it is put together with the player's name at
    // the time of asking.
    add<Refresher>(game, onlineReward::getRewardList(), [this] { return whatRuns(); });
}

void MainMenuLayer::onEnter()
{
    GameAudio::playMainmenuMusic(true);
    m_scenery.showHour();
    showPlayer();
    m_functions.quickAccess().show();
    m_events.closeUp();
    refresh();
    askWhatRuns();
    OpenLayer::showNews(m_game, *this);  // Whoever rose in a fight may have gone elsewhere from there.
    screenReady();
    // The new timer's number is stored and the old timer stopped in one go. Without the stop,
    // coming home again would leave two timers asking side by side.
    stopTimer(std::exchange(m_poll, every(60s, [this] { askWhatRuns(); })));
}

// In the background: home can be used at once, and shows what is known until the answer comes.
void MainMenuLayer::refresh()
{
    // Drops a retry that is still waiting, or it would ask once more beside this request.
    stopTimer(std::exchange(m_later, 0));
    m_game.server.poll(
        getBaseInfo(), *this, [this](const PlayerInfo&) { m_events.showRow(); },
        [this](const Failure& failure) {
            m_events.showRow();
            // Failures that aren't news to the player are tried again after 5 seconds, until an
            // answer comes. The others are told to him, if this layer is still running. The row of
            // gifts appears in both cases.
            if (!failure.isNews())
                m_later = after(5s, [this] { refresh(); });
            else if (running())
                failure.tip();
        });
}

chat::getUnRead MainMenuLayer::whatRuns() const
{
    return {.type = std::to_string(int(CHAT_TYPE::world)), .name = m_game.player.m_name};
}

void MainMenuLayer::askWhatRuns()
{
    // A failure is passed over in silence: the timer asks again within a minute.
    m_game.server.poll(
        whatRuns(), *this, [](const chat::Unread&) {}, [](const Failure&) {});
}

void MainMenuLayer::showWhatRuns(const chat::Unread& news)
{
    using Time = Clock::Moment::duration;
    const std::chrono::duration<double> ahead(m_game.get<GameModel>().deltaTime);
    const Clock::At theServers(Clock::now() + std::chrono::duration_cast<Time>(ahead));
    m_game.player.m_chatNewNum = news.worldUnreadNum;
    // The record comes first, since the bar of shortcuts is drawn from it.
    m_game.player.updateQuickAccess(news.events);
    m_functions.quickAccess().show();
    m_events.redPacket().hear(news.redPacketState == 1);
}

void MainMenuLayer::showPlayer()
{
    const Player& player = m_game.player;
    // A maximum of 0 gives an empty bar instead of a division by zero. Strength above the maximum,
    // such as 160/150, fills the bar and no more, while the text keeps the true numbers.
    const auto bar = [](Bar& bar, Label& label, int64_t has, int64_t most) {
        label.setText(std::to_string(has) + "/" + std::to_string(most));
        bar.setPart(most > 0 ? std::clamp(float(has) / float(most), 0.f, 1.f) : 0);
    };
    const auto& card = table<data_card_card>().get(player.m_gender);
    // The gender picks the row of the table, the class the picture within it.
    m_scenery.showHero("hero/large/" + card.arr_body.at(size_t(player.m_class)) + ".png");
    m_board.head_icon.setPicture("hero/icon/" + player.getPlayerIconName());
    m_board.player_name.setText(player.m_name);
    m_board.tag_lv.setText(std::to_string(player.m_level));
    m_board.label_vip.setText(std::to_string(player.m_vip));
    bar(m_board.tag_tili_bar, m_board.label_tili, player.m_strength, player.m_maxStrength);
    bar(m_board.tag_naili_bar, m_board.label_naili, player.m_energy, player.m_maxEnergy);
    const LevelBar level(player);
    m_board.label_exp.setText(level.text);
    m_board.tag_exp_bar.setPart(level.part);
}
