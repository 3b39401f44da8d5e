// All that the player owns, by its stores, and his line-up. A tap on a hero chooses the place that things are
// put on.
#include "engine/Sample.h"
#include "game/BaseScene.h"
#include "game/Game.h"
#include "game/SampleGame.h"
#include "game/owned/BookModel.h"
#include "game/owned/EquipModel.h"
#include "game/owned/FormationModel.h"
#include "game/owned/HeroModel.h"
#include "game/owned/PetModel.h"
#include "game/owned/SpiritModel.h"
#include "server/game/Player.h"
#include "server/game/Things.h"
#include "utility/RewardEntry.h"
#include "utility/TableViewExt.h"
#include "utility/TouchListener.h"

#include "layouts/samples/owned.h"
#include "layouts/samples/owned_row.h"

namespace {

struct Shown {
    RewardEntry thing;
    std::string about;
    bool worn = false;
    embattle change;  // What its button asks for.
};

// A row may be given another thing later. Its button reads m_change at the tap, so it asks for
// whatever refresh() put there last.
class OwnedThingRow final : public Node {
public:
    explicit OwnedThingRow(std::function<void(const embattle&)> ask)
    {
        m_layout.wearBtn.onTap([this, ask] { ask(m_change); });
    }
    void refresh(const Shown& shown)
    {
        m_change = shown.change;
        m_layout.icon.refreshIcon(shown.thing);
        showName(m_layout.name, shown.thing);
        m_layout.about.setText(shown.about);
        m_layout.wearBtn.setTitle(shown.worn ? "卸下" : "换上");
    }

private:
    embattle m_change;
    SamplesOwnedRowLayout m_layout{*this};
};

// Joins numbers with " / " and cuts off their fractions: 120.7 and 35 become "120 / 35". No values
// give an empty text.
std::string written(const auto& values)
{
    std::string text;
    for (const auto value : values)
        text += (text.empty() ? "" : " / ") + std::to_string(int64_t(value));
    return text;
}

// Taps change m_pos or m_kind and then call show(), which builds m_shown and the list anew. A
// row's button goes through ask() to the server, and the line-up's signal leads back to show().
class OwnedThings final : public BaseScene {
public:
    explicit OwnedThings(Game& game)
        : BaseScene(game, {.bgImage = "ui_common/common_bg.png"})
        , m_list(addRows<OwnedThingRow>(
              m_layout.listView, 0,
              [this](OwnedThingRow& row, int index) { row.refresh(m_shown[size_t(index)]); },
              [this] {
                  return std::make_unique<OwnedThingRow>([this](const embattle& change) { ask(change); });
              }))
    {
        // A tap on an empty place leaves m_pos as it was, and show() merely draws the same again.
        for (int i = 0; i < 6; i++)
            addPressListener(*m_layout.hero[size_t(i)], [this, i] {
                if (m_lineUp.lineUp().hero(i + 1))
                    m_pos = i + 1;
                show();
            });
        for (int kind = 0; kind < 5; kind++)
            m_layout.kind[size_t(kind)]->onTap([this, kind] {
                m_kind = kind;
                show();
            });
        m_lineUp.changed.connect(*this, [this] { show(); });
        // If the stores are fresh already, show() runs at once, still within this constructor, so
        // the members that it uses have to be set up by now.
        load<HeroModel, EquipModel, BookModel, SpiritModel, PetModel, FormationModel>(
            m_game, *this, [this] { show(); });
    }

private:
    void ask(const embattle& change)
    {
        // The reply needs nothing here, because the line-up takes it in and its changed signal
        // redraws. A failure merely shows its tip.
        m_game.server.send(
            change, *this, [](const FormationReply&) {}, [](const Failure& failure) { failure.tip(); });
    }

    void show()
    {
        const Formation& lineUp = m_lineUp.lineUp();
        for (int i = 0; i < 6; i++) {
            if (const LineupHeroEntry* hero = lineUp.hero(i + 1))
                m_layout.hero[size_t(i)]->refreshIcon(Icon::Look{.type = ITEM_TYPE::xiake,
                    .id = hero->resId,
                    .cls = hero->cls,
                    .hasCorner = m_pos == i + 1});
            else
                m_layout.hero[size_t(i)]->clear();
        }
        if (const LineupHeroEntry* hero = lineUp.hero(m_pos))
            m_layout.about.setText(
                hero->name + "  Lv." + std::to_string(hero->level) + "  " + written(hero->base));

        m_shown.clear();
        const auto add = [this](ITEM_TYPE type, const auto& thing, int subpos, const std::string& values) {
            Shown shown{.thing = {.type = type, .id = thing.resId},
                .about = "Lv." + std::to_string(thing.level) + "  " + values,
                .worn = thing.pos > 0};
            if (shown.worn)
                shown.about += "\n第" + std::to_string(thing.pos) + "位";
            // Worn things carry their own place and no id, which takes them off; loose ones carry
            // the chosen place and their id. A piece worn at pos 2, subpos 1 gives {2, 1}; a loose
            // one with id 57 gives {3, 1, 57} while place 3 is chosen.
            shown.change = {.pos = Json(shown.worn ? thing.pos : m_pos), .subpos = subpos};
            if (!shown.worn)
                shown.change.id = thing.id;
            m_shown.push_back(std::move(shown));
        };
        switch (m_kind) {
        case 0:
            for (const HeroRecord& hero : m_game.get<HeroModel>().all()) {
                add(ITEM_TYPE::xiake, hero, 0, written(hero.base));
                // A hero isn't put on somebody, so the change that add() made from m_pos is
                // replaced by one that names him alone.
                m_shown.back().change = formation::set(hero.id, {});
            }
            break;
        case 1:
            for (const EquipRecord& piece : m_game.get<EquipModel>().all())
                add(ITEM_TYPE::zhuangbei, piece, piece.subpos, written(piece.base));
            break;
        case 2:
            for (const BookRecord& book : m_game.get<BookModel>().all())
                add(ITEM_TYPE::wuxue, book, book.subpos, written(book.baseRate));
            break;
        case 3:
            // A worn orb keeps its subpos; a loose one is offered a free place of the chosen hero.
            for (const SpiritRecord& orb : m_game.get<SpiritModel>().all())
                add(ITEM_TYPE::zhenqi, orb, orb.pos ? orb.subpos : freePlace(), "");
            break;
        case 4:
            for (const PetRecord& pet : m_game.get<PetModel>().all())
                add(ITEM_TYPE::chongwu, pet, 15, written(pet.baseRate));
        }
        // m_shown has to be complete by now, since the rows read it by index.
        m_list.resetListByNumChange(int(m_shown.size()));
        m_list.reloadData();
    }
    int freePlace() const  // For true qi.
    {
        // Tries 7 to 13 and stops at the first without an orb: with 7 and 8 taken it gives 9. With
        // 7 to 13 taken it gives 14 without looking there.
        int subpos = 7;
        while (subpos < 14 && m_lineUp.lineUp().spirit(m_pos, subpos))
            subpos++;
        return subpos;
    }

    FormationModel& m_lineUp = m_game.get<FormationModel>();
    int m_pos = 1, m_kind = 0;
    std::vector<Shown> m_shown;
    // Has to be declared before m_list, which is made from its listView.
    SamplesOwnedLayout m_layout{content()};
    TableViewExt& m_list;
};

const Sample things("OwnedThings", [](Scene&) {
    using enum ITEM_TYPE;
    Game& game = SampleGame::get([](Role& role) {
        role.get<Profile>().level = 40;
        give(role,
            {{xiake, 501}, {xiake, 110}, {xiake, 801}, {zhuangbei, 1415}, {zhuangbei, 1003},
                {zhuangbei, 1402}, {wuxue, 5106}, {wuxue, 5001}, {zhenqi, 6004}, {zhenqi, 6005},
                {zhenqi, 6003}, {chongwu, 10001}});
    });
    Stage::get().replace(std::make_unique<OwnedThings>(game));
});

}
