#include "game/Battle/BattleSigns.h"

#include "data/data_atk_number_time_time.h"
#include "data/data_item_nature.h"
#include "data/data_shentong_shentong.h"
#include "data/data_talent_talent.h"
#include "engine/Image.h"
#include "engine/Label.h"
#include "game/Battle/BattleField.h"
#include "utility/Effects.h"

#include <vector>

namespace BattleSigns {

namespace {

constexpr int aboveAll = 10000;
constexpr std::string_view rageName = "rage sign", signName = "sign";
constexpr float bandOfRounds = 30;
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

float paceOf(const Node& sign)
{
    float pace = 1;
    for (const Node* node = sign.parent(); node; node = node->parent())
        pace *= node->speed();
    return pace;
}

// A fight at triple speed is still read at a player's own.
void keepReadable(Node& sign)
{
    constexpr float fastest = 1.2f;
    sign.setSpeed(std::min(1.f, fastest / paceOf(sign)));
}

void vanish(Node& sign)
{
    sign.run(fadeOut(50ms * paceOf(sign) * sign.speed()));
}

// What is read on the field now, in this place.
std::vector<Node*> signsAt(const Node& field, Rect place)
{
    std::vector<Node*> signs;
    field.eachChild([&](Node& sign) {
        if (sign.name() == signName && sign.seen() && !sign.bounds().cut(place).empty())
            signs.push_back(&sign);
    });
    return signs;
}

// The nearest free height for a sign of a card, upwards or downwards. Where there is none, the newest is
// read.
float freeHeight(const Node& field, Vec2 card, Vec2 at, Size size)
{
    constexpr float least = -62, most = 160;  // From the middle of the card.
    const float half = size.height / 2, bottom = card.y + least,
                top = std::min(card.y + most, field.size().height - bandOfRounds);
    const auto taken = [&](float y) {
        return signsAt(field, {at.x - size.width / 2, y - half, size.width, size.height});
    };
    float up = at.y, down = at.y;
    for (auto there = taken(up); !there.empty(); there = taken(up))
        for (const Node* sign : there)
            up = std::max(up, sign->bounds().top() + half + 1);
    for (auto there = taken(down); !there.empty(); there = taken(down))
        for (const Node* sign : there)
            down = std::min(down, sign->bounds().y - half - 1);
    const bool fitsAbove = up + half <= top, fitsBelow = down - half >= bottom;
    if (fitsAbove && (!fitsBelow || up - at.y <= at.y - down))
        return up;
    if (fitsBelow)
        return down;
    for (Node* sign : taken(at.y))
        sign->remove();
    return at.y;
}

struct Standing {
    float scale;
    Seconds grow, stay;
    float ink = 0.86f;  // The part of its height that is drawn upon.
};

// Appears at once, stands to be read, and is pressed flat.
Node& stand(Node& field, std::unique_ptr<Node> face, Vec2 card, float height, Standing times)
{
    const Size size{face->size().width * times.scale, face->size().height * times.scale * times.ink};
    Vec2 at{card.x, std::min(height, field.size().height - bandOfRounds - size.height / 2)};
    at.x = std::max(size.width / 2, std::min(at.x, field.size().width - size.width / 2));
    at.y = freeHeight(field, card, at, size);
    Node& sign = field.add(std::make_unique<Node>(), aboveAll);
    sign.setName(signName);
    sign.setSize(size);
    sign.setAnchor(0.5f, 0.5f);
    sign.setPosition(at);
    sign.run(delay(times.grow + times.stay + 100ms).then(removeSelf()));
    Node& shown = sign.add(std::move(face));
    shown.setAnchor(0.5f, 0.5f);
    shown.setPosition(size.width / 2, size.height / 2);
    shown.setScale(0.5f);
    shown.run(scaleTo(times.scale, times.grow).then(delay(times.stay)).then(scaleTo(0.8f, 0.2f, 100ms)));
    return sign;
}

// Several blows stand in lines, from the feet of the card upwards, their word above them.
constexpr float line = 34, wordLine = 44;
float feet(const Node& field, Vec2 card, int blows)
{
    return std::min(card.y - 41, field.size().height - bandOfRounds - float(blows) * line - wordLine);
}

// What changes begins here: a number stands on the middle of the card.
constexpr float besideNumber = 45;

// Below the middle of a card, but never below the screen.
float below(const Node& card, float height, const Node& sign)
{
    return std::max(-height, sign.size().height / 2 - card.position().y);
}

// Above the middle of a card, but neither on a card that stands there nor under the band of rounds, as
// soon as it is back in its place.
float above(const BattleCard& card, float height, const Node& sign)
{
    const BattlePoints points(card.parent()->size());
    const Vec2 home = points.slot(card.place());
    const float reach = (cardSize.width + sign.size().width) / 2;
    float top = card.parent()->size().height - bandOfRounds;
    card.parent()->eachChild([&](const Node& node) {
        const auto* other = dynamic_cast<const BattleCard*>(&node);
        if (!other || other->isDead())
            return;
        if (const Vec2 at = points.slot(other->place()); at.y > home.y && std::abs(at.x - home.x) < reach)
            top = std::min(top, at.y - cardSize.height / 2);
    });
    return std::min(height, top - home.y - sign.size().height / 2);
}

// Grown rage is read above a word, and rises as far as the signs below it.
constexpr float rageFrom = 113, rageTo = rageFrom + 40;

// The same below what is told of rage, which itself stands lower where there is little room.
float belowRage(const BattleCard& card, float height, const Node& sign)
{
    constexpr float ink = 0.75f;  // The part of its height that is drawn upon.
    const Node* rage = card.find(rageName);
    const float most = above(card, height, sign);
    return rage && rage->position().y > 0
        ? std::min(most, above(card, rageTo, *rage) - ink * sign.size().height)
        : most;
}

// Whether a number or word would hide a sign there.
bool isTaken(const Node& card, float height, const Node& sign)
{
    const Vec2 at = card.position();
    const auto [width, whole] = sign.size();
    return !signsAt(*card.parent(), {at.x - width / 2, at.y + height - whole / 4, width, whole / 2}).empty();
}

// Heights are counted from the middle of the card.
void rise(Node& card, std::unique_ptr<Node> sign, float from, float to, std::function<void()> then = {})
{
    sign->setPosition(0, from);
    sign->setScale(1, 0.1f);
    if (sign->name().empty())
        sign->setName(signName);
    Node& shown = card.add(std::move(sign), aboveAll);
    shown.run(scaleTo(1, 100ms)
                  .then(moveBy({0, to - from}, 800ms))
                  .then(call([then = std::move(then)] {
                      if (then)
                          then();
                  }))
                  .then(removeSelf()));
}

}

void number(Node& field, Number kind, int64_t value, Vec2 card, int blows)
{
    if (value <= 0)
        return;
    const bool isCritical = kind == Number::Critical;
    const float size = float(table<data_atk_number_time_time>()[1].num_scale) / 10;
    auto face = figures(kind == Number::Heal ? "+" : "-", value,
        isCritical                 ? "fonts/font_baoji.fnt"
            : kind == Number::Heal ? green
                                   : red);
    const float scale = blows > 1 ? 1.2f : isCritical ? 1.8f : 1.5f;
    const float height = blows > 1 ? feet(field, card, blows) + line / 2 : card.y;
    keepReadable(
        stand(field, std::move(face), card, height, {scale * size, isCritical ? 50ms : 100ms, 300ms, 0.72f}));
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
    field.add(std::move(band), BattleField::Captions + 1);  // Also read beside the name of the next skill.
}

void word(Node& field, Word word, Vec2 card, int blows)
{
    const Seconds read{float(table<data_atk_number_time_time>()[1].pugongbaojishanghai) / 10};
    if (word == Word::Dodge)
        return void(stand(field, picture("battle_shanbi.png"), card, card.y, {1.5f, 100ms, read}));
    const bool isCritical = word == Word::Critical, isAlone = blows <= 1;
    stand(field, picture(isCritical ? "battle_baoji.png" : "battle_gedang.png"), card,
        isAlone ? card.y + 58 : feet(field, card, blows) + float(blows) * line + wordLine / 2,
        {isAlone ? 1.44f : 1.15f, isCritical ? 50ms : 100ms, read + (isCritical ? 200ms : 0ms) * blows});
    if (!isCritical)
        ResMgr::playSfx("gedang", ResMgr::SKILL_SFX);
}

void clear(Node& field, Rect place)
{
    for (Node* sign : signsAt(field, place))
        vanish(*sign);
}

void clearCard(Node& card)
{
    card.eachChild([](Node& sign) {
        if (sign.name() == signName || sign.name() == rageName)
            vanish(sign);
    });
}

void sign(BattleCard& card, std::string_view name, bool isUp)
{
    auto sign = picture(name);
    const float to = isUp ? belowRage(card, besideNumber + 50, *sign) : below(card, besideNumber, *sign) - 25;
    const float from = isUp ? std::min(besideNumber, to) : to + 25;
    rise(card, std::move(sign), from, to);
}

void rage(BattleCard& card, bool isUp)
{
    auto sign = picture(isUp ? "battle_nuqi_up.png" : "battle_nuqi_down.png");
    sign->setName(rageName);
    constexpr float belowNumber = 65, down = 25;
    float from = isUp ? above(card, rageFrom, *sign) : below(card, belowNumber, *sign);
    float to = isUp ? above(card, rageTo, *sign) : from - down;
    if (isUp && isTaken(card, from, *sign))  // By a word, for which alone there is room above.
        from = to = below(card, belowNumber, *sign);
    rise(card, std::move(sign), from, to);
}

void endRage(Node& card)
{
    if (Node* sign = card.find(rageName))
        sign->remove();
}

bool change(BattleCard& card, int attribute, int64_t amount, std::function<void()> read)
{
    const auto* row = table<data_item_nature>().find(attribute);
    const bool isUp = amount > 0;
    constexpr float high = 56;  // As pictures are.
    auto both = std::make_unique<Node>();
    float width = 0;
    const auto put = [&](Node& part) {
        part.setAnchor(0, 0.5f);
        part.setPosition(width, high / 2);
        width += part.size().width;
    };
    if (row && row->isShowFont && row->prop_pic)
        put(both->add(picture(*row->prop_pic + (isUp ? "_up.png" : "_down.png"))));
    if (row && row->isShowNum)
        put(both->add(figures(isUp ? "+" : "-", std::abs(amount), isUp ? green : red)));
    if (!width)
        return false;
    both->setSize(width, high);
    both->setAnchor(0.5f, 0.5f);
    const float to = belowRage(card, 100, *both);
    rise(card, std::move(both), std::min(besideNumber, to), to, std::move(read));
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
    band.setName(signName);
    band.setPosition(0, below(card, cardSize.height / 2, band));
    band.setScale(1, 0.1f);
    band.run(scaleTo(1, 200ms).then(delay(1300ms)).then(scaleTo(1, 0.1f, 200ms)).then(removeSelf()));
}

}
