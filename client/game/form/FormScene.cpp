// The player's own line-up: who stands in it, and what he wears. Everything that he owns comes together here.
#include "constant/NoticeKey.h"
#include "constant/OpenCheckType.h"
#include "data/data_open_open.h"
#include "data/data_pet_pet.h"
#include "game/BaseScene.h"
#include "game/Equip/Equip.h"
#include "game/GameStateManager.h"
#include "game/Hero/Hero.h"
#include "game/OpenCheck.h"
#include "game/Pet/Pet.h"
#include "game/QiangHuaDashi/QiangHuaDashi.h"
#include "game/Spirit/Spirit.h"
#include "game/form/Board.h"
#include "game/form/LineUpPanel.h"
#include "game/form/form.h"
#include "game/owned/BookModel.h"
#include "game/owned/EquipModel.h"
#include "game/owned/FormationModel.h"
#include "game/owned/HelpModel.h"
#include "game/owned/HeroModel.h"
#include "game/owned/PetModel.h"
#include "game/owned/SoulModel.h"
#include "game/owned/SpiritModel.h"
#include "game/skill/skill.h"
#include "rules/BookRules.h"
#include "utility/Attention.h"
#include "utility/Guide.h"
#include "utility/ResMgr.h"
#include "utility/TipLabel.h"

#include "layouts/formation/formation_scene.h"

namespace {

// A subpos numbers what belongs to one place of the line-up: 0 is the hero, 1 to 4 equipment, 5
// and 6 books, 7 to 14 orbs and 15 the pet. tap() and worn() rely on these ranges lying side by
// side.
constexpr int s_firstBook = 5, s_firstOrb = 7, s_pet = 15;
constexpr int s_behindTheLast = 6;  // There the next place is free.
constexpr int s_nobodyThere = 800016, s_tooFewPieces = 3600007;  // Of data_error_error.

struct LastLook {  // The player finds the line-up as he left it.
    LineUpPanel::View view = LineUpPanel::Items;
    int pos = 1;
};

// A lesson finds whom it is about.
LastLook lookOfLesson(Game& game, const LastLook& last)
{
    constexpr int s_lead = 1;
    // The first button that the lesson leads to decides, so the order of the pairs matters.
    // Without such a button the look that was passed in comes back unchanged.
    for (const auto& [button, pos] : {std::pair("equip_weapon_btn", s_lead), {"equip_waigong_btn", s_lead},
             {"zhenrong_hero_image", s_lead}, {"btn_zhenqi", s_lead}, {"btn_pet", s_lead},
             {"zhenrong_anniu_yinying", s_behindTheLast},
             {"zhenrong_xiahun_xiake", game.get<SoulModel>().waiting()}})
        if (guidanceLeadsTo(button))
            return {LineUpPanel::Items, pos};
    return last;
}

// Joins the panel, which shows one hero in one of its views, with the stores that say what he
// wears and who needs help. Taps in the panel come back through its callbacks and end in a window,
// a tip or a request; changes of the stores end in refresh() or turn(). Both go through
// showButtons(), which sets everything that depends on the view and the place.
class FormScene final : public BaseScene {
public:
    // The panel's callbacks use m_panel, which is bound only when add() has returned. The panel is
    // therefore opened in the body, and must not call back while it is being built.
    FormScene(Game& game, const LastLook& wanted, bool isChosen)
        : BaseScene(game, {})
        , m_mayTurn(!isChosen)
        , m_store(game.get<FormationModel>())
        , m_panel(content().add<LineUpPanel>(game, m_store.lineUp(), LineUpPanel::Whose::Own,
              LineUpPanel::partsOf(m_layout),
              LineUpPanel::Taps{.place = [this](int subpos) { tap(subpos); },
                  .skill = [this](int skill) { openSkill(skill); },
                  .turned =
                      [this] {
                          // The board hides all that belongs to one hero, so it has to go as soon
                          // as the panel turns to another look.
                          closeBoard();
                          showButtons();
                      },
                  .mayOpen = [this](LineUpPanel::View view) { return mayOpen(view); }}))
    {
        m_layout.fashionBtn.onTap([] { show_tip_label("@jingqingqidai"); });
        m_layout.changeHeroBtn.onTap([this] { pick(m_panel.pos(), 0); });
        m_layout.changePetBtn.onTap([this] { pick(m_panel.pos(), s_pet); });
        m_layout.formationBtn.onTap([this] { arrange(); });
        m_layout.quickEquipBtn.onTap([this] { equipQuickly(); });
        m_layout.quenchBtn.onTap([this] { quench(); });
        m_layout.masterBtn.onTap([this] { openMasters(m_game, m_panel.pos()); });

        setTouchable(true);
        setHearsAll(true);
        // Help or a lesson may lead to another place than the wanted one. This is settled first,
        // so that the panel is opened once and at the right place.
        const LastLook first = turned(wanted);
        m_panel.open(first.view, first.pos);
        m_store.changed.connect(*this, [this] { refresh(); });
        observe(NoticeKey::BottomLayer_ZhenRong, [this] { turn(); });
        m_help.changed.connect(*this, [this] {  // Who waits for souls may be known only now.
            turn();
            m_panel.refresh();
        });
        loadThings();
    }

private:
    void onShown() override { screenReady(); }
    Touched touchBegan(const Touch&) override  // From now on it shows whom the player chooses.
    {
        m_mayTurn = false;
        return Touched::No;
    }

    // To who is helped next, once all is known, and to whom a lesson is about.
    LastLook turned(LastLook look)
    {
        // 0 stands for nobody. It is also taken once the player has touched the screen, and then
        // the look stays as it is.
        if (const int helped = m_mayTurn ? m_panel.helped() : 0)
            look = {LineUpPanel::Items, helped};
        // Turning ends with the first call that finds the means complete, and that call may still
        // turn. If they are incomplete at first, the flag stays set and the next call looks again.
        // The lesson comes last and so outranks help.
        m_mayTurn &= !m_help.means().isComplete;
        return lookOfLesson(m_game, look);
    }
    void turn()
    {
        const LastLook look = turned({m_panel.view(), m_panel.pos()});
        // Only another place opens the panel anew. If the right hero is shown already, the player
        // keeps the view he is in.
        if (look.pos != m_panel.pos())
            m_panel.open(look.view, look.pos);
        showButtons();
    }

    // The line-up is there already. What lies in the bags decides what can be chosen.
    void loadThings()
    {
        // The list is shared by the callbacks, as answers may come after this function has
        // returned. Each answer strikes out its own store, and the one that empties the list
        // refreshes. A failure counts as an answer too, so one bag that can't be loaded doesn't
        // hold back the others.
        const auto things = std::make_shared<std::vector<BaseStore*>>(
            std::initializer_list<BaseStore*>{&m_game.get<EquipModel>(), &m_game.get<BookModel>(),
                &m_game.get<SpiritModel>(), &m_game.get<HeroModel>(), &m_game.get<PetModel>()});
        for (BaseStore* store : *things) {
            store->outdate();
            store->ask(life().bind([this, things, store](const Failure*) {
                std::erase(*things, store);
                if (things->empty())
                    refresh();
            }));
        }
    }
    void refresh()
    {
        m_panel.refresh();
        showButtons();
    }

    void showButtons()
    {
        // Runs after every turn of the panel, so what the game remembers is what is shown. The
        // state below starts from it when the screen is opened again.
        m_game.get<LastLook>() = {m_panel.view(), m_panel.pos()};
        const bool isPet = m_panel.view() == LineUpPanel::Pet;
        m_layout.betterDot.setVisible(
            m_panel.view() != LineUpPanel::Items && m_store.lineUp().countBetter(m_panel.pos()));
        // Fashion is for place 1 and changing the hero for the places after it, so these two
        // buttons never show together.
        m_layout.fashionBtn.setVisible(m_panel.pos() == 1 && !isPet);
        m_layout.changeHeroBtn.setVisible(m_panel.pos() > 1 && m_panel.hero() && !isPet);
        m_layout.changePetBtn.setVisible(isPet && m_store.lineUp().pet(m_panel.pos()));
        pointToHelp();
    }

    void pointToHelp()
    {
        // Since helped() gives 0 for nobody, no place that counts from 1 matches then. All
        // pointers are set on each call, on or off, so that one disappears together with its
        // reason.
        const bool isHelped = m_panel.helped() == m_panel.pos(),
                   isInView = m_panel.view() == LineUpPanel::Items,
                   isDressed = m_help.next().what == Helps::Equipment;
        if (Node* place = guidedNode("zhenrong_anniu_yinying"))
            pointAt(*place, !m_panel.hero() && m_store.lineUp().mayGrow());
        if (Node* picture = guidedNode("zhenrong_hero_image"))
            pointAt(*picture, isHelped && !isDressed);
        // The quick button and the first tab never point together: from another view the tab leads
        // to the items first, and there the button takes over if equipment is what helps.
        pointAt(m_layout.quickEquipBtn, isHelped && isInView && isDressed);
        pointAt(*m_layout.btn[0], isHelped && !isInView);
    }

    // The panel asks this before it changes its view. Only the pets have a gate, and a refusal
    // tells the player why.
    bool mayOpen(LineUpPanel::View view)
    {
        if (view != LineUpPanel::Pet)
            return true;
        const auto gate = OpenCheck::getOpenLevelById(OPENCHECK_TYPE::ChongWu, m_game.player);
        if (!gate.open)
            show_tip_label(gate.prompt);
        return gate.open;
    }

    // What is there is looked at, what is missing is chosen.
    void tap(int subpos)
    {
        const int pos = m_panel.pos();
        const Formation& lineUp = m_store.lineUp();
        const auto change = life().bind([this, pos, subpos] { pick(pos, subpos); });
        // The order of the tests matters: 15 is also above the first orb, so the pet must be asked
        // for before the orbs, and both before item(), which is for equipment and books.
        if (subpos == 0) {
            tapHero(change);
        } else if (subpos == s_pet) {
            const WornPet* pet = lineUp.pet(pos);
            pet ? openPet(m_game, {.id = pet->id, .change = change}, screenReady) : pick(pos, subpos);
        } else if (subpos >= s_firstOrb) {
            tapOrb(subpos, change);
        } else if (const WornItem* item = lineUp.item(pos, subpos)) {
            (subpos < s_firstBook ? openEquipInfo : openBook)(
                m_game, {.id = item->objId, .change = change}, screenReady);
        } else if (subpos >= s_firstBook && m_game.player.m_level < BookRules::wornFrom) {
            // Reached only by an empty place. A book that is worn already can be looked at
            // whatever the player's level.
            show_tip_label("@KungfuFuction10Open");
        } else {
            pick(pos, subpos);
        }
    }
    void tapHero(const std::function<void()>& change)
    {
        const LineupHeroEntry* hero = m_panel.hero();
        if (!hero)
            return pick(m_panel.pos(), 0);
        HeroView view{.resId = hero->resId, .objId = hero->objId};
        if (m_panel.pos() > 1)  // The player's own hero stays.
            view.change = change;
        openHeroInfo(m_game, view, screenReady);
    }
    void tapOrb(int subpos, const std::function<void()>& change)
    {
        // The gate holds one level for each orb place, counted from the first: subpos 9 reads
        // level[2]. Anything below 7 must not come here, since the difference would turn into a
        // huge index.
        const int needed = OpenCheck::find(OPENCHECK_TYPE::ZhenQi)->level[size_t(subpos - s_firstOrb)];
        // A worn orb is shown without asking for the level. Its id is copied into the callback,
        // because the pointer leads into the line-up, which may have changed by the time the
        // spirits are loaded.
        if (const WornSpirit* orb = m_store.lineUp().spirit(m_panel.pos(), subpos))
            load<SpiritModel>(m_game, *this, [this, id = orb->objId, change] {
                openSpirit(m_game, {.id = id, .change = change}, screenReady);
            });
        else if (m_game.player.m_level < needed)
            show_tip_label("@CurrLocationXOpen", needed);
        else
            pick(m_panel.pos(), subpos);
    }
    void openSkill(int skill)
    {
        const WornPet* pet = m_store.lineUp().pet(m_panel.pos());
        // The panel may offer more skill places than this pet has skills; a tap on one of those
        // does nothing. The cast makes a negative number huge, so it is turned away as well.
        if (pet && size_t(skill) < table<data_pet_pet>().get(pet->resId).skills.size())
            openPetSkill(m_game, {.id = pet->id}, skill);
    }

    // For the place that was shown when its window opened: the line-up may have turned below it.
    void pick(int pos, int subpos)
    {
        LineUpChoice choice{.pos = pos, .subpos = subpos};
        if (!m_store.lineUp().hero(pos))
            choice.pos = std::nullopt;  // He comes to the next free place, which is this one.
        openPicker(m_game, choice, screenReady);
    }

    void equipQuickly()
    {
        const LineupHeroEntry* hero = m_panel.hero();
        if (!hero)
            return ResMgr::showErr(s_nobodyThere);
        // The views must count from 1 to 3 for this index: the third view sends type 2.
        constexpr int types[]{0, 1, 2};
        // Kept for the answer, since the player may have turned to another hero by then. The
        // comparison must be about the place and view that were sent.
        const LastLook shown{m_panel.view(), m_panel.pos()};
        m_game.server.send(
            formation::quickEquip{shown.pos, hero->resId, types[shown.view - 1]}, *this,
            [this, shown, before = thingsOf(shown)](const FormationReply&) {
                // The same ids in the same order mean that nothing was put on: either there was
                // nothing at all, or what he wears is the best. This relies on the answer having
                // reached the store before this callback runs.
                if (thingsOf(shown) == before)
                    show_tip_label(before.empty() ? "@NothingToWear" : "@NothingBetter");
            },
            [](const Failure& failure) { failure.alert(); });
    }
    std::vector<ObjectId> thingsOf(const LastLook& look) const  // What the hero wears in this view.
    {
        const Formation& lineUp = m_store.lineUp();
        const auto [view, pos] = look;
        std::vector<ObjectId> ids;
        if (const WornPet* pet = view == LineUpPanel::Pet ? lineUp.pet(pos) : nullptr)
            ids.push_back(pet->id);
        // Places count from 1 and rows from 0: place 3 reads row 2. The list may have fewer rows
        // than there are places, and then nothing is added.
        if (view == LineUpPanel::Items && size_t(pos) <= lineUp.items.size())
            for (const WornItem& item : lineUp.items[size_t(pos) - 1])
                ids.push_back(item.objId);
        if (view == LineUpPanel::Orbs && size_t(pos) <= lineUp.spirits.size())
            for (const WornSpirit& orb : lineUp.spirits[size_t(pos) - 1])
                ids.push_back(orb.objId);
        return ids;
    }

    // How many pieces of equipment, or books, the hero who is shown wears.
    int worn(int firstSubpos, int lastSubpos) const
    {
        // Both ends are included, so worn(1, 4) asks for four places and gives at most 4.
        int count = 0;
        for (int subpos = firstSubpos; subpos <= lastSubpos; subpos++)
            count += m_store.lineUp().item(m_panel.pos(), subpos) != nullptr;
        return count;
    }
    void quench()
    {
        OpenCheck::runFuncByOpenCheck(OPENCHECK_TYPE::ZHUANGBEICULIAN, m_game.player, [this] {
            if (worn(1, 4) < 4)
                return ResMgr::showErr(s_tooFewPieces);
            ChangeState(m_game, GAME_STATE::STATE_CULIAN_MAIN, QuenchPlace{m_panel.pos()});
        });
    }

    // The board takes the place of all that belongs to one hero.
    void arrange()
    {
        const Size stage = size();
        m_board = &add<Board>(Size{stage.width * 0.9f, stage.height - 297}, m_game,
            [this](const std::vector<BoardHero>&, bool) { closeBoard(); });
        m_board->setAnchor(0.5f, 0.5f);
        m_board->setPosition(stage.width / 2, stage.height / 2 - 20);
        showHeroParts(false);
    }
    void closeBoard()
    {
        // The pointer is cleared before the board is removed. Without a board this only shows the
        // hero's parts again, so it may be called at every turn of the panel.
        if (Node* board = std::exchange(m_board, nullptr))
            board->remove();
        showHeroParts(true);
    }
    void showHeroParts(bool shown)
    {
        for (Node* node : std::initializer_list<Node*>{
                 &m_layout.viewNode, &m_layout.statsPanel, &m_layout.tabs, &m_layout.acts})
            node->setVisible(shown);
    }

    bool m_mayTurn;  // To who is helped next.
    // m_store and m_layout must stay above m_panel: members are initialised in the order of their
    // declaration, and the panel is built from both.
    FormationModel& m_store;
    HelpModel& m_help = m_game.get<HelpModel>();
    FormationFormationSceneLayout m_layout{content()};
    LineUpPanel& m_panel;
    // Null while no board is open. The scene owns the board as its child.
    Board* m_board = nullptr;
};

const StateScreen lineUp(
    GAME_STATE::STATE_ZHENRONG, {OPENCHECK_TYPE::ZhenRong_XiTong}, [](StateChange& change) {
        Game& game = change.game;
        const auto wanted = change.message<LineUpView>();
        // The remembered look fills in whatever the message leaves out, view and place each by
        // itself. A lesson then overrules both.
        LastLook look = game.get<LastLook>();
        look.view = LineUpPanel::View(wanted.type.value_or(look.view));
        look.pos = wanted.pos.value_or(look.pos);
        look = lookOfLesson(game, look);
        const LineupHeroEntry* hero = game.get<FormationModel>().lineUp().hero(look.pos);
        // This runs before the line-up is loaded anew, so it goes by what is known so far. Where
        // no hero is known, the player's own card is taken, with his gender as resId.
        LineUpPanel::lookAhead(look.view,
            hero ? *hero : LineupHeroEntry{.resId = game.player.m_gender, .cls = game.player.m_class});
        // The scene reads the line-up in its constructor, so it is built only after loading has
        // succeeded; on failure the state stays. Both callbacks hold change by reference, so it
        // must live until one of them has run.
        loadAnew<FormationModel>(
            game, change,
            [&change, look, isChosen = wanted.isChosen] {
                change.show(std::make_unique<FormScene>(change.game, look, isChosen));
            },
            [&change] { change.stay(); });
    });

}
