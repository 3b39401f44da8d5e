#include "game/Battle/BattleSigns.h"

#include "data/data_atk_number_time_time.h"
#include "data/data_item_nature.h"
#include "data/data_shentong_shentong.h"
#include "data/data_talent_talent.h"
#include "engine/Image.h"
#include "engine/Label.h"
#include "game/Battle/BattleField.h"
#include "utility/Effects.h"

#include <array>
#include <random>

namespace BattleSigns {

namespace {

constexpr int aboveAll = 10000;
constexpr std::string_view rageName = "rage sign", numberName = "number";
constexpr std::string_view red = "fonts/font_red.fnt", green = "fonts/font_green.fnt";

std::unique_ptr<Label> figures(std::string_view sign, int64_t value, std::string_view font)
{
    auto label = std::make_unique<Label>(std::string(sign) + std::to_string(value));
    label->setFont(font);
    label->setAnchor(0.5f, 0.5f);
    return label;
}

std::unique_ptr<Image> picture(std::string_view name)
{
    auto image = std::make_unique<Image>(name);
    image->setAnchor(0.5f, 0.5f);
    return image;
}

// Appears at once, stands to be read, and is pressed flat.
Action standing(float scale, Seconds grow, Seconds stay)
{
    return scaleTo(scale, grow).then(delay(stay)).then(scaleTo(0.8f, 0.2f, 100ms)).then(removeSelf());
}

// A fight at triple speed is still read at a player's own.
void keepReadable(Node& sign)
{
    constexpr float fastest = 1.2f;
    float pace = 1;
    for (const Node* node = sign.parent(); node; node = node->parent())
        pace *= node->speed();
    sign.setSpeed(std::min(1.f, fastest / pace));
}

// As far as it goes from the numbers that still stand there: two that lie on each other read as one.
Vec2 scattered(const Node& field, Vec2 at, Size size)
{
    static std::minstd_rand s_random;
    static constexpr float across[]{-0.6f, 0.4f, 0, 0.4f, 0.6f}, up[]{-0.5f, -0.3f, -0.1f, 0.3f, 0.5f};
    const auto room = [&](float height) {
        float least = size.height;
        field.eachChild([&](const Node& other) {
            if (other.name() == numberName && std::abs(other.position().x - at.x) < cardSize.width / 2)
                least = std::min(least, std::abs(other.position().y - at.y - size.height * height));
        });
        return least;
    };
    float best = up[std::array{0, 1, 3, 4}[s_random() % 4]];  // From the middle none is far enough.
    for (const float height : up)
        if (room(height) > room(best))
            best = height;
    return {size.width * across[s_random() % 5], size.height * best};
}

void rise(Node& card, std::unique_ptr<Node> sign, Vec2 way, std::function<void()> then = {})
{
    sign->setScale(1, 0.1f);
    Node& shown = card.add(std::move(sign), aboveAll);
    shown.run(scaleTo(1, 100ms)
                  .then(moveBy(way, 800ms))
                  .then(call([then = std::move(then)] {
                      if (then)
                          then();
                  }))
                  .then(removeSelf()));
}

}

void number(Node& field, Number kind, int64_t value, Vec2 at, bool isScattered)
{
    if (value <= 0)
        return;
    const bool isCritical = kind == Number::Critical;
    const float size = float(table<data_atk_number_time_time>()[1].num_scale) / 10;
    Label& shown = field.add(figures(kind == Number::Heal ? "+" : "-", value,
                                 isCritical                 ? "fonts/font_baoji.fnt"
                                     : kind == Number::Heal ? green
                                                            : red),
        aboveAll);
    const float scale = (isCritical ? 1.8f : 1.5f) * size;
    if (isScattered)
        at = at + scattered(field, at, {shown.size().width, shown.size().height * scale});
    shown.setPosition(at);
    shown.setName(numberName);
    shown.setScale(0.5f);
    keepReadable(shown);
    shown.run(standing(scale, isCritical ? 50ms : 100ms, 300ms));
}

void total(Node& field, int64_t damage)
{
    constexpr std::string_view name = "total damage";
    if (Node* before = field.find(name))
        before->remove();
    auto label = figures("-", damage, red);
    label->setFontSize(30);
    auto band = ResMgr::createArma({.armaName = "zongshanghai"});
    band->setName(name);
    band->hang(std::move(label), "gunbai");
    band->setPosition(field.size().width * 0.8f, field.size().height / 2);
    band->setScale(1.4f);
    field.add(std::move(band), BattleField::Effects);
}

void word(Node& field, Word word, Vec2 at, int blows)
{
    const Seconds read{float(table<data_atk_number_time_time>()[1].pugongbaojishanghai) / 10};
    switch (word) {
    case Word::Dodge: {
        Image& shown = field.add(picture("battle_shanbi.png"), aboveAll);
        shown.setPosition(at);
        shown.run(standing(1.5f, 100ms, read));
        return;
    }
    case Word::Critical:
    case Word::Block: {
        const bool isCritical = word == Word::Critical;
        Image& shown = field.add(picture(isCritical ? "battle_baoji.png" : "battle_gedang.png"), aboveAll);
        shown.setAnchor(0.5f, 0);
        shown.setPosition(at + Vec2{0, 0.7f * shown.size().height});
        shown.setScale(0.1f);
        shown.run(isCritical ? standing(1.44f, 50ms, read + 200ms * blows) : standing(1.5f, 100ms, read));
        if (!isCritical)
            ResMgr::playSfx("gedang", ResMgr::SKILL_SFX);
        return;
    }
    }
}

void sign(Node& card, std::string_view name, bool isUp)
{
    rise(card, picture(name), {0, isUp ? 50.f : -50.f});
}

void rage(Node& card, bool isUp)
{
    auto sign = picture(isUp ? "battle_nuqi_up.png" : "battle_nuqi_down.png");
    sign->setName(rageName);
    sign->setPosition(0, isUp ? -85 : -35);
    rise(card, std::move(sign), {0, isUp ? 50.f : -50.f});
}

void endRage(Node& card)
{
    if (Node* sign = card.find(rageName))
        sign->remove();
}

bool change(Node& card, int attribute, int64_t amount, std::function<void()> read)
{
    const auto* row = table<data_item_nature>().find(attribute);
    const bool isUp = amount > 0;
    auto both = std::make_unique<Node>();
    float width = 0;
    const auto put = [&](Node& part) {
        part.setAnchor(0, 0.5f);
        part.setPosition(width, 0);
        width += part.size().width;
    };
    if (row && row->isShowFont && row->prop_pic)
        put(both->add(picture(*row->prop_pic + (isUp ? "_up.png" : "_down.png"))));
    if (row && row->isShowNum)
        put(both->add(figures(isUp ? "+" : "-", std::abs(amount), isUp ? green : red)));
    if (!width)
        return false;
    both->setSize(width, 0);
    both->setAnchor(0.5f, 0.5f);
    rise(card, std::move(both), {0, 100}, std::move(read));
    return true;
}

void talent(Node& card, int id)
{
    static constexpr std::string_view grounds[]{"bg_atk", "bg_heal", "bg_help", "bg_def"};
    static const std::string folder = "image_name/talent_image/";
    const auto& row = table<data_talent_talent>().get(id);
    const int kind = std::clamp(table<data_shentong_shentong>().get(row.shentong).type, 1, 4);
    Image& band = card.add(picture(folder + std::string(grounds[kind - 1]) + ".png"), aboveAll);
    Image& name = band.add(picture(folder + row.image_name + ".png"));
    name.setPosition(band.size().width / 2, band.size().height / 2);
    band.setPosition(0, -cardSize.height / 2);
    band.setScale(1, 0.1f);
    band.run(scaleTo(1, 200ms).then(delay(1300ms)).then(scaleTo(1, 0.1f, 200ms)).then(removeSelf()));
}

}
