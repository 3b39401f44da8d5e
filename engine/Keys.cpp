/*
 * Turns lists of key frames into values and colours for a given frame. Both ways in, a Json list
 * or a line of words, end in the same constructor, which fills m_keys once. at() and colorAt()
 * then ask find() for the two keys around a frame and the eased part of the way between them, and
 * mix the values themselves. The keys are not sorted, so their frames have to be given in
 * ascending order.
 */
#include "engine/Keys.h"

#include <charconv>

static Easing easingOf(std::string_view word)
{
    if (word == "in")
        return Easing::In;
    if (word == "out")
        return Easing::Out;
    if (word == "io")
        return Easing::InOut;
    if (word == "back")
        return Easing::Back;
    return word == "hold" ? Easing::Hold : Easing::Even;
}

static Color colorOf(std::string_view text)
{
    uint32_t rgb = 0xffffff;
    // Only seven characters, as in "#ff8000", are read as a colour. Other text stays white, as
    // does text whose second character is no hex digit, since from_chars then leaves rgb alone.
    if (text.size() == 7)
        std::from_chars(text.data() + 1, text.data() + 7, rgb, 16);
    return Color::hex(rgb);
}

Keys::Keys(const Json& list)
{
    const auto key = [](float frame, const Json& value) {
        return Key{frame, Easing::Even, float(value.number()), colorOf(value.text())};
    };
    if (list.kind() != Json::Kind::List) {
        if (list)
            m_keys.push_back(key(0, list));
        return;
    }
    // With 0, 0.6, "out", 4, 1 the first round adds a key at frame 0. The second finds "out",
    // gives it to that key, steps over it and adds frame 4. The test for i + 2 makes sure that a
    // frame and a value still follow the word.
    for (size_t i = 0; i + 1 < list.size(); i += 2) {
        // A word that isn't a colour tells how the value goes on from the key before it.
        if (list[i].kind() == Json::Kind::Text && !m_keys.empty() && i + 2 < list.size())
            m_keys.back().easing = easingOf(list[i++].text());
        m_keys.push_back(key(float(list[i].number()), list[i + 1]));
    }
}

Keys Keys::parse(std::string_view words)
{
    Json list = Json::list();
    while (!words.empty()) {
        const size_t end = std::min(words.find_first_of(" ,"), words.size());
        const std::string_view word = words.substr(0, end);
        float number = 0;
        const auto [rest, fault] = std::from_chars(word.data(), word.data() + word.size(), number);
        // Two separators in a row give an empty word, which is skipped. A word counts as a number
        // only if all of it was read.
        if (!word.empty())
            list.add(fault == std::errc() && rest == word.data() + word.size() ? Json(number) : Json(word));
        // The last word has no separator behind it, and removing more than is left would be
        // undefined.
        words.remove_prefix(std::min(end + 1, words.size()));
    }
    return Keys(list);
}

// Needs at least one key, which at() and colorAt() check first. Of two keys on the same frame the
// later one wins, so the division below never meets a distance of zero.
Keys::Between Keys::find(float frame) const
{
    size_t i = 0;
    while (i + 1 < m_keys.size() && frame >= m_keys[i + 1].frame)
        i++;
    const Key& from = m_keys[i];
    if (i + 1 == m_keys.size() || frame <= from.frame)
        return {&from, &from, 0};
    const Key& to = m_keys[i + 1];
    const float t = (frame - from.frame) / (to.frame - from.frame), u = 1 - t;
    switch (from.easing) {
    case Easing::Even:
        return {&from, &to, t};
    case Easing::In:
        return {&from, &to, t * t * t};
    case Easing::Out:
        return {&from, &to, 1 - u * u * u};
    case Easing::InOut:
        return {&from, &to, t * t * (3 - 2 * t)};
    case Easing::Back:
        // Runs past the goal and returns: at t = 0.75 the part is about 1.06, at t = 1 exactly 1.
        return {&from, &to, 1 - 2.7f * u * u * u + 1.7f * u * u};
    case Easing::Hold:
        break;
    }
    return {&from, &to, 0};
}

float Keys::at(float frame, float otherwise) const
{
    if (m_keys.empty())
        return otherwise;
    const Between b = find(frame);
    return b.from->value + (b.to->value - b.from->value) * b.part;
}

Color Keys::colorAt(float frame, Color otherwise) const
{
    if (m_keys.empty())
        return otherwise;
    const Between b = find(frame);
    const auto mix = [&](uint8_t p, uint8_t q) {
        // Easing::Back gives parts above 1, which would wrap around in a byte: from 0 to 255 at
        // 1.06 makes 270.
        return uint8_t(std::clamp(float(p) + float(q - p) * b.part, 0.f, 255.f));
    };
    return {mix(b.from->color.r, b.to->color.r), mix(b.from->color.g, b.to->color.g),
        mix(b.from->color.b, b.to->color.b), 255};
}
