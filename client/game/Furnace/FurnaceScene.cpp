// The furnace: melts up to four things of a kind, or brings one back to its beginning for gold. What that
// returns is shown before.
#include "constant/Activities.h"
#include "data/data_card_card.h"
#include "game/BaseScene.h"
#include "game/Furnace/ItemChooser.h"
#include "game/GameStateManager.h"
#include "game/OpenCheck.h"
#include "game/owned/BookModel.h"
#include "game/owned/Dear.h"
#include "game/owned/EquipModel.h"
#include "game/owned/HeroModel.h"
#include "game/owned/ItemModel.h"
#include "game/owned/PetModel.h"
#include "game/owned/Things.h"
#include "game/popups/ItemInformation.h"
#include "game/popups/LackBagSpaceLayer.h"
#include "game/popups/RewardMsgBox.h"
#include "game/popups/SplitDescLayer.h"
#include "rules/FurnaceRules.h"
#include "utility/CostTipMsgBox.h"
#include "utility/Effects.h"
#include "utility/Func.h"
#include "utility/TableViewExt.h"
#include "utility/TipLabel.h"

#include "layouts/lianhualu/ccb_lianhualu.h"
#include "layouts/lianhualu/lianhualu_tab_view.h"

namespace {

using Entries = std::vector<FurnaceEntry>;
using enum LIAN_HUA_TYEP;

constexpr std::array s_kinds{HERO, EQUIP, SKILL, PET};
// A kind's number minus one is its place in this array, in s_meltDear and among the quick add
// buttons, so the kinds count from 1 and these must keep the order of their numbers.
constexpr std::array s_nothingToMelt{"@bufuhe1", "@bufuhe2", "@bufuhe3", "@bufuhe4"};
constexpr std::array s_meltDear{"@lianhuats1", "@lianhuats2", "@lianhuats3", "@lianhuats4"};
constexpr int s_silver = 2;  // A row of data_item_item.

// What a player would part with first stands first.
void arrange(LIAN_HUA_TYEP kind, Entries& entries)
{
    // Ascending by star, then for heroes by cls, then by worth. The sort is stable, so equals keep
    // their former order. The quick add batches run along the result.
    std::ranges::stable_sort(entries, {}, [kind](const FurnaceEntry& entry) {
        int64_t worth = entry.level;
        // Negated, so among heroes of the same star with cls 0 the greatest sum stands first: id
        // 801 at level 30 with an aptitude of 5 gives -836 and precedes the same card at level 10
        // with -816. These are never compared with positive worths, as cls decides before.
        if (kind == HERO && entry.cls == 0)
            worth = -(worth + entry.resId + ResMgr::getCardData(entry.resId).arr_zizhi[0]);
        return std::tuple(entry.star, kind == HERO ? entry.cls : 0, worth);
    });
}

// One scene with two modes, switched by m_melts. Lists from the server go through take into
// m_things. A choice, whether from the chooser, a quick add button or a reset, goes through show,
// which redraws slots, price and expected returns together. Both requests share failed and
// celebrate for their outcome.
class SplitStoveScene final : public BaseScene {
public:
    SplitStoveScene(Game& game, const FurnaceList& first)
        : BaseScene(game, {.bgImage = "ui_common/common_bg.png"})
        , m_returnList(m_layout.listView.add<TableViewExt>(returnList()))
    {
        m_layout.fire.add(ResMgr::createArma({.armaName = "lianhualuhuoyan", .isRetain = true}));
        CtrlBtnGroupAsMenu(m_tabs.tab, [this](int tab) { open(tab == 0); });
        m_tabs.noteBtn.onTap(
            [this] { SplitDescLayer::open(m_melts ? HelpText::Melting : HelpText::Rebirth); });
        m_tabs.shopBtn.setVisible(game.player.isAppOpen("lianhuashenmi"));
        m_tabs.shopBtn.onTap([this] { openShop(); });

        for (Button* slot : m_layout.slot)
            slot->onTap([this] { choose(); });
        m_layout.rebornSlot.onTap([this] { choose(); });
        for (const LIAN_HUA_TYEP kind : s_kinds)
            m_layout.quickAddBtn[size_t(kind) - 1]->onTap([this, kind] { addBatch(kind); });
        m_layout.refineBtn.onTap([this] { askToMelt(); });
        m_layout.rebornBtn.onTap([this] { askToBeginAnew(); });

        game.server.onReply<FurnaceList>(*this, [this](const FurnaceList& list) { take(list); });
        take(first);
        open(true);
    }

private:
    void take(const FurnaceList& list)
    {
        m_things = {{HERO, list.heroes}, {EQUIP, list.equipment}, {SKILL, list.books}, {PET, list.pets}};
        for (auto& [kind, entries] : m_things)
            arrange(kind, entries);
        // show dereferences find for every chosen id, so ids that the new list lacks, or no longer
        // permits in the present mode, have to go first. The rest of the choice survives the
        // refresh.
        std::erase_if(m_chosen.ids, [this](ObjectId id) {
            const FurnaceEntry* entry = find(id);
            return !entry || !isEligible(*entry);
        });
        show(m_chosen);
    }
    void open(bool melts)
    {
        // Set before beginChoice, since show reads it to decide which side to fill. The choice is
        // emptied because a thing fit for one mode need not be fit for the other.
        m_melts = melts;
        m_layout.refineNode.setVisible(melts);
        m_layout.rebornNode.setVisible(!melts);
        beginChoice();
    }
    void openShop()
    {
        OpenCheck::runFuncByOpenCheck(OPENCHECK_TYPE::ShenMi_Shop, m_game.player,
            [this] { ChangeState(m_game, GAME_STATE::STATE_JINGCAI_HUODONG, nbActivityShowType::ShenMi); });
    }

    // --- Choosing ---

    bool isEligible(const FurnaceEntry& entry) const
    {
        return (m_melts ? entry.refining : entry.reborn) == 1;
    }
    Entries eligible(LIAN_HUA_TYEP kind) const
    {
        Entries entries;
        std::ranges::copy_if(m_things.at(kind), std::back_inserter(entries),
            [this](const FurnaceEntry& entry) { return isEligible(entry); });
        return entries;
    }
    const FurnaceEntry* find(ObjectId id) const
    {
        // Searches just the kind of m_chosen, so that must be set before an id is looked up. The
        // pointer leads into m_things and shouldn't be kept across take, melt or beginAnew, which
        // change these vectors.
        const Entries& entries = m_things.at(m_chosen.kind);
        const auto found = std::ranges::find(entries, id, &FurnaceEntry::id);
        return found == entries.end() ? nullptr : &*found;
    }
    void choose()
    {
        ItemChooser::Params params{
            .most = m_melts ? 4u : 1u, .chosen = m_chosen, .empty = m_melts ? "@NoFood" : "@RebornNone"};
        // Pets get no tab for rebirth. The chooser needs the kind of its starting choice among
        // these things, which holds because open resets the choice to HERO, so PET isn't carried
        // over from melting.
        for (const LIAN_HUA_TYEP kind : s_kinds)
            if (m_melts || kind != PET)
                params.things[kind] = eligible(kind);
        openPopup(std::make_unique<ItemChooser>(
            m_game, std::move(params), life().bind([this](const Choice& chosen) {
                forgetBatches();
                show(chosen);
            })));
    }
    void addBatch(LIAN_HUA_TYEP kind)
    {
        const Entries entries = eligible(kind);
        // Goes on after the last batch if the same button is tapped again, and wraps when the list
        // is used up. With four slots and seven entries the taps take places 0 to 3, then 4 to 6;
        // then 7 is no longer below 7, and it is 0 to 3 again.
        const size_t begin = m_batchKind == kind && m_nextBatch < entries.size() ? m_nextBatch : 0,
                     end = std::min(begin + m_layout.slot.size(), entries.size());
        Choice batch{kind, {}};
        for (size_t i = begin; i < end; i++)
            batch.ids.push_back(entries[i].id);
        // Comes after begin is worked out, for it clears m_batchKind, and before the new title is
        // set, for it restores the titles of all four buttons. Thus at most one button offers a
        // next batch.
        forgetBatches();
        if (batch.ids.empty()) {
            show_tip_label(s_nothingToMelt[size_t(kind) - 1]);
        } else {
            m_batchKind = kind;
            m_nextBatch = end;
            m_layout.quickAddBtn[size_t(kind) - 1]->setTitle(common::wordsOf("@tianjiahuanyipi"));
        }
        // Also with an empty batch: what lay in the furnace is taken out even when the kind has
        // nothing to melt.
        show(batch);
    }
    void forgetBatches()
    {
        constexpr std::array names{"@tianjiaxiake", "@tianjiazhuangbei", "@tianjiawuxue", "@tianjiachongwu"};
        for (size_t i = 0; i < names.size(); i++)
            m_layout.quickAddBtn[i]->setTitle(common::wordsOf(names[i]));
        m_batchKind.reset();
    }
    void beginChoice()
    {
        forgetBatches();
        show({});
    }

    // --- What is chosen, and what it would return ---

    void show(const Choice& chosen)
    {
        // First of all, because find and lookOf go by the kind in m_chosen. take passes m_chosen
        // itself, so this can be a self-assignment, which the standard containers allow.
        m_chosen = chosen;
        std::vector<RewardTriple> returns;
        int cost = 0;
        for (const ObjectId id : chosen.ids) {
            const FurnaceEntry& entry = *find(id);
            const auto& things = m_melts ? entry.rtn : entry.rtnReborn;
            returns.insert(returns.end(), things.begin(), things.end());
            cost = entry.cost;
        }
        m_layout.costLabel.setText(std::to_string(cost));
        for (size_t i = 0; i < m_layout.slot.size(); i++) {
            const bool filled = m_melts && i < chosen.ids.size();
            m_layout.empty[i]->setVisible(!filled);
            m_layout.thing[i]->setVisible(filled);
            if (filled)
                m_layout.thing[i]->refresh(lookOf(chosen.ids[i]));
        }
        const bool filled = !m_melts && !chosen.ids.empty();
        m_layout.rebornEmpty.setVisible(!filled);
        m_layout.rebornIcon.setVisible(filled);
        m_layout.rebornName.setVisible(filled);
        if (filled) {
            m_layout.rebornIcon.refreshIcon(lookOf(chosen.ids[0]));
            showName(m_layout.rebornName,
                RewardEntry{.type = thingOf(chosen.kind), .id = find(chosen.ids[0])->resId});
        }
        // The list's callbacks read m_returns by index, so it must hold the new rewards before the
        // count is reset and the cells reload.
        m_returns = rewardEntries(FurnaceRules::summed(returns));
        m_layout.noReturns.setVisible(m_returns.empty());
        m_returnList.resetCellNum(int(m_returns.size()), false);
        m_returnList.reloadData();
    }
    Icon::Look lookOf(ObjectId id) const
    {
        const FurnaceEntry& entry = *find(id);
        return {.type = thingOf(m_chosen.kind), .id = entry.resId, .cls = entry.cls, .star = entry.star};
    }
    // Called while the constructor still initializes its members: it may use m_layout, which is
    // declared before m_returnList, but not the list itself. The callbacks read m_returns when
    // they run, so one set of parameters serves every later choice.
    TableViewExt::Params returnList()
    {
        static constexpr Size cell{92, 124};
        return {.size = m_layout.listView.size(),
            .createFunc =
                [](int) {
                    auto thing = std::make_unique<IconSprite>();
                    thing->setSize(cell);
                    return thing;
                },
            .refreshFunc
            = [this](Node& thing, int i) { static_cast<IconSprite&>(thing).refresh(m_returns[size_t(i)]); },
            .cellSize = cell,
            .gap = 12,
            .touchFunc = [this](Node&, int i) { ItemInformation::open(m_game, m_returns[size_t(i)]); }};
    }

    // --- Melting ---

    void askToMelt()
    {
        if (m_chosen.ids.empty())
            return show_tip_label("@xuanzelhwp");
        std::vector<Going> things;
        for (const ObjectId id : m_chosen.ids)
            things.push_back(melted(m_chosen.kind, *find(id)));
        askIfDear(s_meltDear[size_t(m_chosen.kind) - 1], things, life().bind([this] { melt(); }));
    }
    void melt()
    {
        m_game.server.send(
            split::refine{std::to_string(int(m_chosen.kind)), m_chosen.ids}, *this,
            [this](const Melted& reply) {
                // Takes the melted entries out at once instead of waiting for a new list. This has
                // to precede celebrate, whose beginChoice empties m_chosen and sets its kind back
                // to HERO.
                std::erase_if(m_things.at(m_chosen.kind), [this](const FurnaceEntry& entry) {
                    return std::ranges::count(m_chosen.ids, entry.id) > 0;
                });
                celebrate(reply.returns);
            },
            [this](const Failure& failure) { failed(failure); });
    }

    // --- Beginning anew ---

    void askToBeginAnew()
    {
        if (m_chosen.ids.empty())
            return show_tip_label("@qingxuanze");
        const FurnaceEntry& entry = *find(m_chosen.ids[0]);
        // Gold equal to the price is enough: with a cost of 30, 30 passes and 29 gets the tip.
        if (entry.cost > m_game.player.m_gold)
            return show_tip_label("@GoldCoinEnough");
        const std::string name = ResMgr::getItemNameByType(thingOf(m_chosen.kind), entry.resId);
        CostTipMsgBox::open(
            entry.cost, common::getLanguageString("@RebornSure", name), *this, [this] { beginAnew(); });
    }
    void beginAnew()
    {
        m_game.server.send(
            split::reborn{std::to_string(int(m_chosen.kind)), m_chosen.ids[0]}, *this,
            [this](const Reborn& reply) {
                if (!reply.fullBags.empty())
                    return LackBagSpaceLayer::open(m_game, reply.fullBags);
                Entries& entries = m_things.at(m_chosen.kind);
                // A reborn thing keeps its id but comes back with other values, so its entry is
                // replaced in place and the kind sorted anew. celebrate follows last, as it resets
                // m_chosen.kind.
                for (const FurnaceEntry& now : reply.now)
                    std::ranges::replace_if(
                        entries, [&now](const FurnaceEntry& entry) { return entry.id == now.id; }, now);
                arrange(m_chosen.kind, entries);
                celebrate(reply.returns);
            },
            [this](const Failure& failure) { failed(failure); });
    }

    // --- What comes of either ---

    void failed(const Failure& failure)
    {
        // A failure can also mean that the answer was lost after the server had done the work, so
        // what the client holds counts as outdated here just as after a success.
        failure.tip();
        outdateThings(m_game);
    }
    // A touch cuts it short.
    void celebrate(const std::vector<RewardTriple>& returns)
    {
        outdateThings(m_game);
        // The reply tells what was gained, not the new total, so silver is added here.
        for (const RewardTriple& thing : returns)
            if (thing.id == s_silver)
                m_game.player.m_silver += thing.num;
        beginChoice();
        MaskLayer& mask = add<MaskLayer>({.color = {0, 0, 0, 0}});
        // Runs from a touch or from the end of the animation, whichever comes first; the other
        // then finds the mask gone and does nothing, so the reward box opens once. returns is
        // captured by copy because the reply it belongs to is over by then.
        const auto end = [this, returns, &mask] {
            if (mask.gone())
                return;
            mask.remove();
            ResMgr::playSfx(SFX_NAME::u_duobaohecheng);
            RewardMsgBox::open(m_game, {.title = "@huodejl", .cellDatas = rewardEntries(returns)});
        };
        mask.setTouchFunc(end);
        ResMgr::playSfx(SFX_NAME::u_lianhualu);
        mask.add(ResMgr::createArma({.armaName = "lianhuatexiao", .finishFunc = end}))
            .setPosition(size().width / 2, size().height / 2);
    }

    std::map<LIAN_HUA_TYEP, Entries> m_things;
    bool m_melts = true;  // Otherwise one begins anew.
    Choice m_chosen;
    std::optional<LIAN_HUA_TYEP> m_batchKind;  // Whose button shows the next four,
    size_t m_nextBatch = 0;  // from this place of those that can be chosen.
    std::vector<RewardEntry> m_returns;
    LianhualuLianhualuTabViewLayout m_tabs{subTop()};
    // Must stay above m_returnList, which is built inside its listView and measured by it.
    LianhualuCcbLianhualuLayout m_layout{content()};
    TableViewExt& m_returnList;
};

// The list is asked for first and the scene built from the answer, so its constructor has
// something to show at once.
const StateScreen furnace(GAME_STATE::STATE_LIANHUALU, {OPENCHECK_TYPE::LianJuaLu}, [](StateChange& change) {
    change.ask(split::status(), [&change](const FurnaceList& first) {
        change.show(std::make_unique<SplitStoveScene>(change.game, first));
    });
});

}
