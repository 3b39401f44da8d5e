/*
 * Gives developers a box for a value and a row of buttons that send it to the server as commands.
 * The helpers add(), addItem() and addMoney() shape the value into a message, and order() sends
 * it, as it does the messages that the buttons make themselves. After a success the player's base
 * data is fetched again, so that the game shows the change.
 */
#include "game/settings/DeveloperBox.h"

#include "data/data_item_item.h"
#include "game/Game.h"
#include "game/settings/TestUpgradeLayer.h"
#include "network/messages/arena.h"
#include "network/messages/channel.h"
#include "network/messages/developer.h"
#include "network/messages/fmt.h"
#include "network/messages/handbook.h"
#include "network/messages/help.h"
#include "network/messages/packet.h"
#include "utility/Motion.h"
#include "utility/TipLabel.h"

DeveloperBox::DeveloperBox(Game& game)
    : m_game(game)
    , m_frame(addFrame({604, 636}))
    , m_layout(m_frame)
{
    // The place in this list decides which button gets the command, so it must follow the order of
    // the layout. The values are read from the box at the tap, not now.
    const std::function<void()> commands[]{
        [this] { addItem(); },
        [this] { addMoney(1); },
        [this] { addMoney(2); },
        [this] { add(ITEM_TYPE::xiake, 3); },
        [this] { add(ITEM_TYPE::zhuangbei, 1); },
        [this] { addMoney(3); },
        [this] { add(ITEM_TYPE::zhenqi, 1); },
        [this] { add(ITEM_TYPE::canhun, 11); },
        [this] { order(formation::unload{m_layout.valueBox.text()}); },
        [this] { order(getRewardCenter()); },
        [this] { order(gmAddStar()); },
        [this] { add(ITEM_TYPE::wuxue, 20); },
        [this] { add(ITEM_TYPE::zhuangbei_suipian, 1); },
        [this] { order(gmAddAllCard()); },
        [this] { order(gmResetAllCounts()); },
        [this] { order(passTime{Json(m_layout.valueBox.text()).integer() * 60 * 60}); },
    };
    // A command without a button, or a button without a command, stops the build here.
    static_assert(std::size(commands) == std::tuple_size_v<decltype(m_layout.command)>);
    for (size_t i = 0; i < std::size(commands); i++)
        m_layout.command[i]->onTap(commands[i]);
    m_layout.testBtn.onTap([] { openPopup(std::make_unique<TestUpgradeLayer>()); });
    m_layout.closeBtn.onTap([this] { close(); });
    popUp(m_frame);
}

// M::Reply picks the type of the answer that belongs to the message. The template can stay in this
// source file because it is private and used here alone.
template <class M> void DeveloperBox::order(M message)
{
    const auto done = [this](const typename M::Reply&) {
        show_tip_label("@DeveloperDone");
        m_game.updateBaseData(*this, [] {});
    };
    m_game.server.send(std::move(message), *this, done, [](const Failure& failure) { failure.tip(); });
}

void DeveloperBox::add(ITEM_TYPE type, int number)
{
    // The typed value is the id here, and the amount is fixed by the button: 3 for xiake, 11 for
    // canhun.
    order(gmAdd{m_layout.valueBox.text(), std::to_string(number), std::to_string(int(type))});
}

void DeveloperBox::addItem()
{
    // The player types an id alone, so its type is looked up in the item table. An unknown id ends
    // in a tip and nothing is sent.
    const auto* item = table<data_item_item>().find(Json(m_layout.valueBox.text()).integer());
    if (!item)
        return show_tip_label(common::getLanguageString("@HintNoID") + m_layout.valueBox.text());
    add(ITEM_TYPE(item->type), 5);
}

void DeveloperBox::addMoney(int id)
{
    const int64_t number = Json(m_layout.valueBox.text()).integer();
    // The other way round than add(): the button fixes the id and the typed value is the amount.
    // Typing 500 for id 2 sends "2", "500" and type "0".
    order(gmAdd{std::to_string(id), std::to_string(number), "0"});
}
