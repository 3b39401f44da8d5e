/*
 * Keeps a table of popup types and the functions that ask the server for their lists. Registration
 * fills it at start-up; createLayerByType looks a type up, asks, and puts the popup into the
 * parent when the answer comes. A watch on the popup's life, kept per game, tells whether one is
 * still open.
 */
#include "game/popups/RewardLayerMgr.h"

#include "engine/Log.h"
#include "engine/Unique.h"
#include "utility/TipLabel.h"

#include <map>

namespace {

std::map<RewardLayerMgrType, AnyRewardLayer::Ask>& layers()
{
    // Made at first use, because popups register from static objects in other files, whose order
    // of construction isn't fixed.
    static std::map<RewardLayerMgrType, AnyRewardLayer::Ask> s_layers;
    return s_layers;
}

struct OpenPopup {
    std::weak_ptr<const char> life;
};

}

AnyRewardLayer::AnyRewardLayer(RewardLayerMgrType type, Ask ask)
{
    addUnique(layers(), type, std::move(ask), "popups for the list");
}

// What bears a code is told by its row of the error table. Other words are for developers, but those about
// levels.
void AnyRewardLayer::refused(RewardLayerMgrType type, const Failure& failure)
{
    if (failure.code)
        failure.tip();
    else if (type == RewardLayerMgrType::levelReward)
        failure.alert();
    else
        logLine(failure.text);
}

void RewardLayerMgr::createLayerByType(Game& game, RewardLayerMgrType type, Node& parent, int zorder, int tag)
{
    auto& open = game.get<OpenPopup>();
    const auto layer = layers().find(type);
    if (layer == layers().end())
        return tellClosed({});
    if (!open.life.expired())
        return;
    layer->second(game, parent, [&open, &parent, zorder, tag](std::unique_ptr<Node> popup) {
        // Checked again, as two requests may have been on their way before either popup was open;
        // the later one is dropped.
        if (!open.life.expired())
            return;
        popup->setTag(tag);
        open.life = parent.add(std::move(popup), zorder).life().watch();
    });
}
