// The events in which players fight each other, or something that is too strong for one. Each is a board that
// leads there.
#include "data/data_huodong_huodong.h"
#include "game/BaseScene.h"
#include "game/GameStateManager.h"
#include "utility/GameAudio.h"
#include "utility/Guide.h"
#include "utility/TableViewExt.h"
#include "utility/TipLabel.h"

#include "layouts/huodong/ccb_huodong_item.h"

namespace {

// Keeps the order of the table. The pointers lead into the table itself, so they hold only as long
// as its rows stay where they are.
std::vector<const data_huodong_huodong*> openEvents()
{
    std::vector<const data_huodong_huodong*> open;
    for (const auto& event : table<data_huodong_huodong>())
        if (event.open == 1)
            open.push_back(&event);
    return open;
}

class HuodongItem final : public Node {
public:
    explicit HuodongItem(std::function<void(int event)> go)
    {
        // The event is read at the tap, because refresh may have given this item another one since
        // it was made.
        m_layout.tag_huodong_item.onTap([this, go] { go(m_event); });
    }
    void refresh(const data_huodong_huodong& event, std::string_view guidedBy)
    {
        m_event = event.id;
        m_layout.tag_huodong_item.setPicture("ui/ui_huodong/" + event.icon + ".jpg");
        guided(m_layout.tag_huodong_item, guidedBy);
    }

private:
    int m_event = 0;
    HuodongCcbHuodongItemLayout m_layout{*this};
};

class HuodongScene final : public BaseScene {
public:
    explicit HuodongScene(Game& game)
        : BaseScene(game, {.bgImage = "ui/ui_huodong/ui_huodong_bg.jpg", .isOther = true})
    {
        // Names for the guide go by place in the list of open events, not by the event's id: row 0
        // gets the first, row 1 the second, and later rows an empty name. Each refresh sets the
        // name again, so a reused item does not keep an old one.
        static constexpr std::array<std::string_view, 2> s_guided{"duobao_board", "jingjichang_board"};
        addRows<HuodongItem>(
            content(), int(m_events.size()),
            [this](HuodongItem& item, int i) {
                item.refresh(*m_events[size_t(i)], size_t(i) < s_guided.size() ? s_guided[size_t(i)] : "");
            },
            [this] { return std::make_unique<HuodongItem>([this](int event) { go(event); }); });
    }

private:
    void onEnter() override
    {
        BaseScene::onEnter();
        GameAudio::playMainmenuMusic(true);
        // Comes last, when the scene has been entered and its music chosen.
        screenReady();
    }

    void go(int event)
    {
        // The values are the ids in the event table, counted from 1, so War is 7. They must stay
        // in step with the table; an id without a case does nothing when tapped.
        enum { Snatching = 1, Arena, Tower, Tournament, Boss, Escort, War };
        switch (event) {
        case Snatching:
            return ChangeState(m_game, GAME_STATE::STATE_DUOBAO);
        case Arena:
            return ChangeState(m_game, GAME_STATE::STATE_ARENA);
        case Tower:
            // While the constant is off, the tap only shows a hint and the player stays on this
            // list.
            return ENABLE_LUNJIAN ? ChangeState(m_game, GAME_STATE::STATE_HUASHAN)
                                  : show_tip_label("@HintPause");
        case Tournament:
            return ChangeState(m_game, GAME_STATE::STATE_BIWU);
        case Boss:  // This screen asks whether he is awake, and leads on to him if so.
            return ENABLE_WORLDBOSS ? ChangeState(m_game, GAME_STATE::STATE_WORLD_BOSS_NORMAL)
                                    : show_tip_label("@HintPause");
        case Escort:
            return ChangeState(m_game, GAME_STATE::STATE_YABIAO_SCENE);
        case War:
            // The 1 is handed on to the new state as its argument.
            return ChangeState(m_game, GAME_STATE::STATE_KUAFU_MAIN, 1);
        }
    }

    // Filled before the constructor's body runs, which needs its size for the number of rows. It
    // is const, so row indices stay valid as long as the scene lives.
    const std::vector<const data_huodong_huodong*> m_events = openEvents();
};

// Registered as a static, so changing to this state builds a new scene and with it a new list of
// open events.
const StateScreen events(GAME_STATE::STATE_HUODONG,
    [](StateChange& change) { change.show(std::make_unique<HuodongScene>(change.game)); });

}
