// Takes each gift that a screen offers, by the buttons on which a player reads 领取, also those in chests.
// What he has taken must not be offered to him again, nor be counted by home any more.
#pragma once

#include "data/Texts.h"
#include "game/Game.h"
#include "game/OpenedGame.h"
#include "game/popups/RewardMsgBox.h"
#include "network/messages/usr.h"
#include "tests/Finger.h"
#include "tests/Spoiler.h"
#include "utility/KitVoice.h"

#include <gtest/gtest.h>

#include <set>

class Gifts {
public:
    explicit Gifts(Stage& stage)  // Before the screen opens.
        : m_stage(stage)
    {
    }

    void takeAll()
    {
        m_network.settle(m_stage);
        askHome();
        takeShown();
        for (const Vec2 chest : chests()) {
            tap(chest);
            const std::string taken = takeShown();
            close(chest);
            if (taken.empty())
                continue;
            tap(chest);
            if (offer([&](const std::string& row) { return row == taken; }))
                ADD_FAILURE() << "is still in its chest after it was taken:" << taken;
            close(chest);
        }
    }

private:
    static constexpr int s_many = 20;

    std::string takeShown()  // The last row of which something was taken.
    {
        std::string taken;
        const auto isNew = [&](const std::string& row) { return m_rows.insert(row).second; };
        for (int i = 0; const Node* button = i < s_many ? offer(isNew) : nullptr; i++)
            if (const std::string row = rowOf(*button); take(row))
                taken = row;
        return taken;
    }
    enum class Answer { None, Given, Refused };

    const Node* offer(const std::function<bool(const std::string& row)>& fits) const
    {
        for (const Node* node : m_finger.pressable())
            if (Finger::nameOf(*node) == common::wordsOf("@Claim") && fits(rowOf(*node)))
                return node;
        return nullptr;
    }
    int take(const std::string& row)  // As often as it is offered: some can be taken a few times.
    {
        const auto isSame = [&](const std::string& other) { return other == row; };
        int taken = 0;
        for (; const Node* button = offer(isSame); taken++) {
            const Answer answer = press(*button);
            if (answer == Answer::Given && taken < s_many)
                continue;
            if (taken > 0) {
                ADD_FAILURE() << "is still offered after it was taken:" << row;
            }
            break;
        }
        return taken;
    }

    // Pictures of chests, which tell first what they hold.
    std::vector<Vec2> chests() const
    {
        std::vector<Vec2> all;
        for (const Node* node : m_finger.pressable())
            if (node->name().find("box") != std::string::npos && !dynamic_cast<const TextTarget*>(node))
                all.push_back(node->screenBounds().middle());
        return all;
    }
    void tap(Vec2 at)
    {
        m_finger.press(at);
        m_network.settle(m_stage);
    }
    void close(Vec2 chest)
    {
        for (int i = 0; i < 3 && !std::ranges::count(chests(), chest); i++) {
            m_stage.key(Key::Back);
            m_network.settle(m_stage);
        }
    }
    Answer press(const Node& button)
    {
        m_network.happened();
        tap(button.screenBounds().middle());
        const auto happened = m_network.happened();
        const auto* taking = Spoiler::whatHeWanted(happened);
        closeBoxes();
        if (taking && !taking->refused)
            isCountedOff(taking->route);
        return !taking ? Answer::None : taking->refused ? Answer::Refused : Answer::Given;
    }

    // What home's icons count of gifts.
    static std::map<std::string, int> home()
    {
        const Game* game = openedGame();
        if (!game)
            return {};
        const Player& he = game->player;
        return {{"free recruits", he.m_choukaNum}, {"days to sign", he.m_qiandaoNum},
            {"opening gifts", he.m_kaifulibao}, {"gifts for levels", he.m_dengjilibao},
            {"the reward centre", he.m_rewardcenterNum}, {"missions", he.m_isShowChengzhang},
            {"the carnival", he.m_kuangHuanNum}, {"the merging's carnival", he.m_hefukuangHuanNum},
            {"the spring's carnival", he.m_CJQitianLeNum}, {"boxes for stars", he.m_JiangHuBoxNum}};
    }
    void askHome()
    {
        if (Game* game = openedGame())
            game->server.poll(
                getBaseInfo(), m_stage.overlay(), [](const auto&) {}, [](const Failure&) {});
        m_network.settle(m_stage);
    }
    // By whoever has taken it. What falls only when home asks anew has shone in vain.
    void isCountedOff(const std::string& taken)
    {
        const auto before = home();
        askHome();
        for (const auto& [what, count] : home())
            if (count < before.at(what))
                ADD_FAILURE() << "home still counts " << before.at(what) << " of " << what << ", not "
                              << count << ", after " << taken;
    }

    static std::string wordsIn(const Node& node)
    {
        std::string words = node.readable().empty() ? "" : " " + node.readable();
        node.eachChild([&](const Node& child) {
            if (child.visible())
                words += wordsIn(child);
        });
        return words;
    }
    static std::string rowOf(const Node& button)  // All that can be read beside the button.
    {
        const Node* place = &button;
        while (place->parent() && wordsIn(*place) == wordsIn(button))
            place = place->parent();
        return wordsIn(*place);
    }

    void closeBoxes()  // That show what he has got.
    {
        while (RewardMsgBox* box = boxIn(*m_stage.scene())) {
            box->close();
            m_network.settle(m_stage);
        }
    }
    static RewardMsgBox* boxIn(Node& node)
    {
        auto* box = dynamic_cast<RewardMsgBox*>(&node);
        for (Node* child : node.children())
            box = box ? box : boxIn(*child);
        return box;
    }

    Stage& m_stage;
    Finger m_finger{m_stage};
    const KitVoice m_voice;
    Spoiler& m_network = Spoiler::get();
    std::set<std::string> m_rows;  // Tried already.
};
