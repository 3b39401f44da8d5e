/*
 * The rewards are read once from the rules, while the button follows the box's state in MapModel
 * and is redrawn at each change there. A claim goes to the server only if no bag is full. Its
 * answer does not touch the button directly; that moves to taken when the model reports the new
 * state.
 */
#include "game/Maps/SubmapRewardLayer.h"

#include "data/data_field_field.h"
#include "game/Game.h"
#include "game/Tutorial/Tutorial.h"
#include "game/owned/MapModel.h"
#include "game/popups/ItemInformation.h"
#include "game/popups/LackBagSpaceLayer.h"
#include "rules/CampaignRules.h"
#include "utility/Guide.h"
#include "utility/Motion.h"
#include "utility/TipLabel.h"
#include "utility/TouchListener.h"

static const LessonAim firstBox("guankajiangli_lingqu", [](Game& game) {
    // The condition holds while the level is still 0, and afterwards only while the first stage's
    // field has a box.
    const auto& map = game.get<MapModel>();
    return !map.level || map.hasBox(CampaignRules::fieldOf(CampaignRules::firstStage));
});

void SubmapRewardLayer::open(Game& game, int field, int box)
{
    openPopup(std::make_unique<SubmapRewardLayer>(game, field, box));
}

SubmapRewardLayer::SubmapRewardLayer(Game& game, int field, int box)
    : m_game(game)
    , m_map(game.get<MapModel>())
    , m_field(field)
    , m_box(box)
    , m_window(addFrame({560, 406}))
    , m_layout(m_window)
{
    showThings();
    showState();
    m_map.changed.connect(*this, [this] { showState(); });
    guided(*m_layout.rewardBtn.find("takeBtn"), "guankajiangli_lingqu");
    m_layout.rewardBtn.onTap([this] { claim(); });
    m_layout.closeBtn.onTap([this] { close(); });
    popUp(m_window);
    screenReady();
}

void SubmapRewardLayer::showThings()
{
    // Box 1 lies at index 0. A number outside the field's boxes makes at throw.
    const auto box = CampaignRules::boxes(table<data_field_field>()[m_field]).at(size_t(m_box - 1));
    m_layout.needStar.setText(std::to_string(box.stars));
    for (size_t i = 0; i < m_layout.reward.size(); i++) {
        m_layout.reward[i]->setVisible(i < box.things.size());
        if (i >= box.things.size())
            continue;
        const RewardTriple& thing = box.things[i];
        m_layout.reward[i]->refresh(Icon::Look{.type = thing.type, .id = thing.id, .iconNum = thing.num});
        // The handler holds its own copy of thing, because the local box it refers to is gone once
        // this method returns.
        addPressListener(*m_layout.reward[i], [this, thing] {
            ItemInformation::open(m_game, {.type = thing.type, .id = thing.id, .num = thing.num});
        });
    }
}

void SubmapRewardLayer::showState()
{
    const FieldReply* field = m_map.field(m_field);
    // A field that is not loaded counts as locked, so the button says later and cannot promise a
    // reward.
    const int state = field ? field->state.box.at(size_t(m_box - 1)) : int(FieldState::Locked);
    m_layout.rewardBtn.show(state == FieldState::Taken ? Claim::Taken
            : state == FieldState::Ready               ? Claim::Ready
                                                       : Claim::Later);
}

void SubmapRewardLayer::claim()
{
    // With a full bag the player is sent to make room and no request leaves; the claim has to be
    // pressed again afterwards.
    if (!m_map.fullBags.empty())
        return LackBagSpaceLayer::makeRoom(m_game, m_map.fullBags, *this);
    m_game.server.send(
        getBattleReward{m_field, m_box}, *this,
        [this](const BoxTaken&) {
            show_tip_label("@GetRewards");
            m_game.updateBaseData(*this, [] {});
        },
        [](const Failure& failure) { failure.tip(); });
}
