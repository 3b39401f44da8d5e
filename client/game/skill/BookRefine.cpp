// Refining raises a book's attributes in turn, for materials and silver. A round through all of them is a
// refine level.
#include "data/data_item_item.h"
#include "data/data_refine_refine.h"
#include "engine/Row.h"
#include "game/owned/BookModel.h"
#include "game/popups/ItemInformation.h"
#include "game/skill/skill.h"
#include "network/messages/gong.h"
#include "rules/BookRules.h"
#include "utility/Effects.h"
#include "utility/ExactValue.h"
#include "utility/Motion.h"
#include "utility/ResMgr.h"
#include "utility/RewardEntry.h"
#include "utility/ShadeLayer.h"
#include "utility/TipLabel.h"
#include "utility/TouchListener.h"

#include "layouts/skill/skill_refine_icon.h"
#include "layouts/skill/skill_refine_scene.h"

namespace {

constexpr int s_fullyRefined = 1000011;

// Lists what is short, by the difference: 12 held of 20 needed gives ×8. Surplus comes out
// negative and is left out by add.
void tellMissing(const BookRefining& state, int64_t silver)
{
    std::string missing;
    const auto add = [&missing](const std::string& name, int64_t count) {
        if (count > 0)
            missing += (missing.empty() ? "" : "、") + name + "×" + std::to_string(count);
    };
    for (const BookRefining::Material& material : state.items)
        add(ResMgr::getItemNameByType(material.t, material.id), material.n2 - material.n1);
    // With all materials there, a tip of its own is shown. Silver joins the list only when some
    // material is short as well.
    if (missing.empty())
        return show_tip_label("@SilverCoinEnough");
    add(common::wordsOf("@SilverCoin"), state.silver - silver);
    show_tip_label("@KungfuNotRefine", missing);
}

// The server's BookRefining is what the window shows and goes by: each answer replaces m_state
// whole, and nothing is counted on locally. That way a lost answer can be made good by asking for
// the state again.
class BookRefine final : public ShadeLayer {
public:
    // The item must have a refine row with both lists filled. m_natures and m_steps refer into
    // that row and share their index, and the number of natures is a divisor later on.
    BookRefine(Game& game, ObjectId book, int item, const BookRefining& state)
        : m_game(game)
        , m_id(book)
        , m_item(item)
        , m_natures(*table<data_refine_refine>()[item].arr_nature2)
        , m_steps(*table<data_refine_refine>()[item].arr_value2)
        , m_frame(addFrame({616, std::min(704.f, size().height - 44)}))
    {
        const data_item_item& kind = table<data_item_item>()[item];
        m_layout.skillImage.show(ITEM_TYPE::wuxue, item);
        m_layout.stars.show(kind.quality);
        m_layout.itemNameLabel.setText(kind.name);
        m_layout.itemNameLabel.setColor(ResMgr::getNameColor(kind.quality));
        m_layout.closeBtn.onTap([this] { close(); });
        m_layout.backBtn.onTap([this] { close(); });
        m_layout.refineBtn.onTap([this] { refine(); });
        show(state);
        popUp(m_frame);
    }

private:
    void show(const BookRefining& state)
    {
        // Comes first, because isDone, showLine and showMaterials all read m_state.
        m_state = state;
        const int level = BookRules::refineLevel(m_item, state.cnt);
        m_layout.refineLevel.setText(level ? "+" + std::to_string(level) : "");
        // The old light goes before the lines are drawn, as showLine makes a new one for the next
        // attribute. A finished book gets none, so the pointer must be null by then.
        if (m_light)
            std::exchange(m_light, nullptr)->remove();
        for (size_t i = 0; i < m_layout.line.size(); i++) {
            m_layout.line[i]->setVisible(i < m_natures.size());
            if (i < m_natures.size())
                showLine(i);
        }
        m_layout.maxLabel.setVisible(isDone());
        m_layout.refineBtn.setSelected(isDone());  // Grey, and still says why.
        m_layout.costNode.setVisible(!isDone());
        m_layout.silverLabel.setText(std::to_string(state.silver));
        m_layout.silverLabel.setColor(
            textStyle(state.silver > m_game.player.m_silver ? "accent" : "value").color);
        showMaterials();
    }
    bool isDone() const { return m_state.cnt >= BookRules::mostRefined(m_item); }

    // The attributes take turns by the count. With four of them and a count of 5, the next is 5 %
    // 4 = 1: the first two lines are filled, and the second blinks and shows its coming step.
    void showLine(size_t i)
    {
        const size_t next = size_t(m_state.cnt) % m_natures.size();
        const int raised = BookRules::raised(m_item, int(i), m_state.cnt);
        const bool isNext = i == next && !isDone();
        m_layout.name[i]->setText(ResMgr::getNatureName(m_natures[i]) + "：");
        m_layout.value[i]->setText(raised ? amount(i, raised) : "0");
        m_layout.next[i]->setText(isNext ? "+" + amount(i, 1) : "");
        // At the end of a round the remainder is 0, which would fill the first line alone; a
        // finished book needs isDone() to have them all filled.
        m_layout.filled[i]->setVisible(i <= next || isDone());
        if (isNext) {
            Node& place = *m_layout.diamond[i];
            m_light = &place.add(ResMgr::createArma({.armaName = "wuxuejinglian"}), -1);
            m_light->setPosition(place.size().width / 2, place.size().height / 2 + 8);
            m_light->setScale(0.2f);
        }
        // This is done for each line, since the one that was next may still be blinking from the
        // last time. Stopping alone could leave it half faded, so its opacity is restored too.
        for (Node* mark : std::initializer_list<Node*>{m_layout.filled[i], m_layout.next[i]}) {
            mark->stopActions();
            mark->setOpacity(1);
            if (isNext)
                mark->run(fadeOut(500ms).then(fadeIn(500ms)).forever());
        }
    }
    // The factor is widened first, so that the product is taken in 64 bits.
    std::string amount(size_t i, int times) const
    {
        return ResMgr::getExactValue(m_natures[i], int64_t(times) * m_steps[i]);
    }

    // The cells are made anew for each state. They stand 108 apart and are 91 wide, which leaves a
    // gap of 17: the third begins at 216.
    void showMaterials()
    {
        m_layout.listView.removeChildren();
        for (size_t i = 0; i < m_state.items.size(); i++) {
            const BookRefining::Material& material = m_state.items[i];
            const RewardEntry thing{.type = material.t, .id = material.id};
            Node& cell = m_layout.listView.add<Node>();
            cell.setPosition(float(i) * 108, 0);
            cell.setSize(91, 91);
            const SkillSkillRefineIconLayout layout(cell);
            layout.icon.refreshIcon(thing);
            layout.haveLabel.setText(std::to_string(material.n1));
            layout.needLabel.setText("/" + std::to_string(material.n2));
            layout.haveLabel.setColor(Color::hex(material.n1 < material.n2 ? 0xff8a6a : 0xc9ffb0));
            addPressListener(layout.icon, [this, thing] { ItemInformation::open(m_game, thing); });
        }
    }

    // A finished book is told so before materials are looked at. Whether the rest suffices is the
    // server's word in allow, not a sum made here.
    void refine()
    {
        if (isDone())
            return ResMgr::showErr(s_fullyRefined);
        if (!m_state.allow)
            return tellMissing(m_state, m_game.player.m_silver);
        m_game.server.send(
            skill::refine{skill::refine::Refine, m_id}, *this,
            [this](const BookRefining& state) {
                // show must precede celebrate, which reads the new count from m_state.
                show(state);
                celebrate();
            },
            [this](const Failure& failure) {
                failure.tip();
                // A lost answer leaves open whether the book was raised. The state is only looked
                // at, because sending the refining again could raise it twice. After other
                // failures the window stays as it is.
                if (failure.why == Failure::Lost)
                    lookAgain();
            });
    }
    void lookAgain()
    {
        // If this fails too, the true state is unknown and the window closes rather than show an
        // old one.
        m_game.server.send(
            skill::refine{skill::refine::Look, m_id}, *this,
            [this](const BookRefining& state) { show(state); }, [this](const Failure&) { close(); });
    }
    void celebrate()
    {
        // The count already includes this refining, hence the 1 taken off: with four attributes, a
        // count of 4 means that index 3, the last, was raised.
        const size_t raised = size_t(m_state.cnt - 1) % m_natures.size();
        Label& words = add<Label>(ResMgr::getNatureName(m_natures[raised]) + "+" + amount(raised, 1),
            TextStyle::named("fonts/font_equip_enhance.fnt"));
        words.setAnchor(0.5f, 0.5f);
        words.setPosition(size().width / 2, size().height / 2);
        // Rising and fading run side by side for one second; then the label removes itself.
        words.run(moveBy({0, 30}, 1s));
        words.run(fadeOut(1s).then(removeSelf()));
        Node& picture = m_layout.skillImage;
        picture.add(ResMgr::createArma({.armaName = "zhuangbeiqianghua"}))
            .setPosition(picture.size().width / 2, picture.size().height / 2);
    }

    Game& m_game;
    const ObjectId m_id;
    const int m_item;
    const std::vector<int>&m_natures, &m_steps;  // What is raised in turn, and by how much.
    BookRefining m_state;
    Node* m_light = nullptr;  // Under what is raised next.
    Node& m_frame;
    SkillSkillRefineSceneLayout m_layout{m_frame};
};

}

void openBookRefine(Game& game, ObjectId book, std::function<void()> closed)
{
    const auto open = [&game, book, closed] {
        game.server.send(
            skill::refine{.id = book}, *Stage::get().scene(),
            [&game, book, closed](const BookRefining& state) {
                const BookRecord* record = game.get<BookModel>().find(book);
                // A book that went while the server was asked ends without a tip. One that may not
                // be refined gets told what is short, and no window opens in either case.
                if (record && !state.allow)
                    tellMissing(state, game.player.m_silver);
                openPopup(record && state.allow
                        ? std::make_unique<BookRefine>(game, book, record->resId, state)
                        : nullptr,
                    closed);
            },
            [closed](const Failure& failure) {
                failure.tip();
                openPopup(nullptr, closed);
            });
    };
    // The model has to be loaded before the request, because its answer looks the book up there.
    // If loading fails, closed is still passed on.
    load<BookModel>(game, *Stage::get().scene(), open, [closed] { openPopup(nullptr, closed); });
}
