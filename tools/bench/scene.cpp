// The battle through the client's own nodes, actions and labels.
#include "Assets.h"
#include "Battle.h"
#include "Bench.h"
#include "Show.h"

#include "engine/Files.h"
#include "engine/Image.h"
#include "engine/Label.h"
#include "engine/Workers.h"

#include <numbers>

namespace {

// All pictures are read at once, on other threads.
class Album {
public:
    // Starts one task for each picture and doesn't wait for them. A file that can't be read goes
    // to decode as empty text.
    Album()
    {
        for (const char* name :
            {"atlas.png", "back0.png", "back1.png", "back2.png", "back3.png", "back4.png", "spark.png"})
            m_read[name] = Workers::start([file = assetFolder() / name] {
                return Pictures::decode(Files::readFile(file).value_or(""));
            });
    }
    std::shared_ptr<const Frame> operator[](const std::string& name)
    {
        // Waits for this one picture if it isn't decoded yet. A shared_future can be asked more
        // than once; a name that wasn't started makes at throw.
        return Pictures::make(m_read.at(name).get(), 1);
    }

private:
    std::map<std::string, std::shared_future<Bitmap>> m_read;
};

class Sparks final : public Node {
public:
    Sparks(const Battle& battle, std::shared_ptr<const Frame> picture)
        : m_sparks(battle.sparks)
        , m_picture(std::move(picture))
    {
        setUpdating(true);
    }

private:
    void update(float seconds) override
    {
        m_time += seconds;
        // Only the node's own clock has moved, so it has to report by itself that its picture is
        // out of date.
        changed();
    }
    void draw(Canvas& canvas, const Look& look) override
    {
        Quad* quad = canvas.quads(m_picture->texture(), Blend::Add, m_sparks.size());
        for (const Battle::Spark& spark : m_sparks) {
            const auto [middle, opacity] = spark.at(m_time);
            const float half = spark.size / 2, size = spark.size;
            // Battle counts y downwards and the stage upwards. With a middle at y 100 and a size
            // of 20, the lower edge is at height - 110.
            quad++->set(look.place, {middle.x - half, Battle::height - middle.y - half, size, size},
                look.color({255, uint8_t(spark.green * 255), 76}, opacity), {});
        }
    }

    const decltype(Battle::sparks) m_sparks;
    const std::shared_ptr<const Frame> m_picture;
    float m_time = 0;
};

// Sets something along a wave, for ever.
template <class Set> void swing(Node& node, const Battle::Wave& wave, Set set)
{
    set(node, wave(0));
    // One round lasts 1 / speed seconds, so a speed of 0.5 takes 2 s, and 0 isn't allowed. The
    // phase shifts the start; the rounds join without a jump as long as the wave has a period of
    // 1.
    node.run(over(Seconds(1 / wave.speed), [phase = wave.phase, set](Node& swung, float part) {
        set(swung, Battle::Wave::at(part + phase));
    }).forever());
}

TextStyle referenceStyle()
{
    // Static because the returned style points to it.
    static const Font font(referenceFont);
    TextStyle style(20);
    style.font = &font;
    style.outline = 2;
    return style;
}

class BattleScene final : public Scene {
    using Sprite = Battle::Sprite;

public:
    BattleScene()
    {
        // Made first, so that the reading of all seven pictures is under way before the first is
        // waited for.
        Album album;
        for (int i = 0; i < Battle::backs; i++)
            add<Image>(album["back" + std::to_string(i) + ".png"]);
        const auto atlas = album["atlas.png"];
        for (const auto& card : m_battle.cards)
            addCard(card, *atlas);
        for (const Battle::Label& label : m_battle.labels)
            addLabel(label);
        add<Sparks>(m_battle, album["spark.png"]);
    }
    void change(int frame)
    {
        // m_labels follows the order of m_battle.labels, so one index serves both. Labels that
        // don't count keep their text.
        for (size_t i = 0; i < m_labels.size(); i++)
            if (m_battle.labels[i].counts)
                m_labels[i]->setText(std::to_string(Battle::Label::number(int(i), frame)));
    }

private:
    void addCard(const std::array<Battle::Sprite, 25>& card, const Frame& atlas)
    {
        constexpr float degrees = 180 / std::numbers::pi_v<float>, page = 1024;
        std::vector<Node*> made;
        for (const Battle::Sprite& sprite : card) {
            // Pixels become parts of the atlas's 1024: a cell at x 256 that is 128 wide reaches
            // from 0.25 to 0.375.
            const Vec2 from = sprite.cell * (1 / page);
            const Size size{sprite.place.width, sprite.place.height};
            // The parent is an index into the same card and must come before its children, as made
            // holds only the sprites built so far. Below 0 the sprite hangs on the scene itself.
            Node& parent = sprite.parent < 0 ? *this : *made[size_t(sprite.parent)];
            Node& node = parent.add<Image>(std::make_shared<const Frame>(Frame{atlas.page,
                {from.x, from.y, from.x + size.width / page, from.y + size.height / page}, size, {}}));
            made.push_back(&node);
            node.setAnchor(0.5f, 0.5f);
            // Children are placed from their parent's middle, with y turned round: (10, 20) in a
            // parent of 100 x 60 becomes (60, 10).
            node.setPosition(sprite.parent < 0 ? Vec2{sprite.place.x, Battle::height - sprite.place.y}
                                               : Vec2{parent.size().width / 2 + sprite.place.x,
                                                   parent.size().height / 2 - sprite.place.y});

            // Turning, scaling and fading run side by side as three endless actions, each on its
            // own wave.
            swing(node, sprite.turning,
                [](Node& n, float wave) { n.setRotation(Sprite::angle(wave) * degrees); });
            swing(node, sprite.scaling, [](Node& n, float wave) { n.setScale(Sprite::scale(wave)); });
            swing(node, sprite.fading, [](Node& n, float wave) { n.setOpacity(Sprite::opacity(wave)); });
        }
    }
    void addLabel(const Battle::Label& label)
    {
        Label& node = add<Label>(label.text, referenceStyle());
        node.setAnchor(0, 1);
        node.setPosition(label.place.x, Battle::height - label.place.y - referenceLead);
        m_labels.push_back(&node);
    }

    const Battle m_battle;
    std::vector<Label*> m_labels;
};

// A page of labels that all change with every frame.
class Lines final : public Scene {
public:
    Lines()
    {
        // The labels begin empty; change writes their first text.
        for (int i = 0; i < Battle::lines; i++) {
            const Vec2 place = Battle::placeOfLine(i);
            m_labels.push_back(&add<Label>("", referenceStyle()));
            m_labels.back()->setPosition(place.x, Battle::height - 24 - place.y);
        }
    }
    void change(int frame)
    {
        for (int i = 0; i < Battle::lines; i++)
            m_labels[size_t(i)]->setText(m_battle.line(i, frame));
    }

private:
    const Battle m_battle;
    std::vector<Label*> m_labels;
};

const Bench lines("lines", showScene<Lines>, Bench::Only);
const Bench scene("scene", showScene<BattleScene>, Bench::Only);

}
