/*
 * Works out the numbers of a battle: cards with pictures that hang on one another, sparks and
 * labels. Chance comes from one generator with a fixed start, so every Battle is equal to the
 * last. That holds only while the numbers are taken in the same order: one more call shifts all
 * that follow.
 */
#include "Battle.h"

#include "engine/Utf8.h"

namespace {

class Random {
public:
    float operator()()
    {
        m_state = m_state * 1664525u + 1013904223u;
        // The upper 24 bits, which a float holds exactly: from 0 to just below 1.
        return float(m_state >> 8) / 16777216.0f;
    }

private:
    uint32_t m_state = 12345;
};

// Picture 0 is the card; 1, 7, 13 and 19 lie in its quarters, each with the next five around it.
// Picture 9 is group 1, member 2: up and to the left of the middle of 7.
Rect placeOf(int card, int sprite)
{
    static constexpr Vec2 around[] = {{0, 0}, {-16, -16}, {16, -16}, {-16, 16}, {16, 16}};
    const int group = (sprite - 1) / 6, member = (sprite - 1) % 6;
    if (sprite == 0)
        return {120.f + 200 * float(card % 3), 150.f + 220 * float(card / 3), 112, 128};
    if (member == 0)
        return {group % 2 ? 28.f : -28.f, group > 1 ? 40.f : -40.f, 56, 64};
    return {around[member - 1].x, around[member - 1].y, 32, 32};
}

// `from` counts characters, not bytes. The labels ask for 33 at most, and five from there still
// fit into the forty.
std::string fiveCharacters(size_t from)
{
    static constexpr std::string_view words
        = "春夏秋冬山水风云日月星火金木土石花草鸟鱼龙虎马羊刀剑弓甲攻防生命力量速度技能等级";
    const size_t begin = Utf8::first(words, from).size();
    return std::string(Utf8::first(words.substr(begin), 5));
}

}

Battle::Battle()
{
    Random random;
    const auto wave = [&random] {
        const float speed = 0.25f + 0.75f * random();
        return Wave{speed, random()};
    };
    for (int c = 0; c < int(cards.size()); c++)
        for (int n = 0; n < int(cards[0].size()); n++) {
            const int cell = (n + 5 * c) % 64;
            Sprite& sprite = cards[size_t(c)][size_t(n)];
            // A parent has a lower number than its children, so one pass in order can place them
            // all.
            sprite.parent = n == 0 ? -1 : (n - 1) % 6 == 0 ? 0 : 1 + (n - 1) / 6 * 6;
            sprite.place = placeOf(c, n);
            sprite.cell = {128.f * float(cell % 8), 128.f * float(cell / 8)};
            sprite.turning = wave(), sprite.scaling = wave(), sprite.fading = wave();
        }
    for (Spark& s : sparks) {
        s.life = 0.6f + 0.9f * random(), s.phase = random();
        s.speed.x = (random() - 0.5f) * 400, s.speed.y = -100 - 300 * random();
        s.size = 12 + 20 * random(), s.green = 0.5f + 0.5f * random();
    }
    for (int i = 0; i < int(labels.size()); i++)
        labels[size_t(i)] = {{16.f + 124 * float(i % 5), 12.f + 79 * float(i / 5)}, i % 5 == 4,
            fiveCharacters(size_t(i * 3 % 36))};
}
