// Key frames as figures and layouts write them: frame, value, how, frame, value ... 30 frames a second.
#pragma once

#include "engine/Geometry.h"
#include "engine/Json.h"

#include <string_view>
#include <vector>

constexpr float framesASecond = 30;

enum class Easing : uint8_t { Even, In, Out, InOut, Back, Hold };

class Keys {
public:
    Keys() = default;
    explicit Keys(const Json& list);  // Or a single value that always holds.
    static Keys parse(std::string_view words);  // "0 0.6 out 4 1"

    bool empty() const { return m_keys.empty(); }
    float at(float frame, float otherwise) const;
    Color colorAt(float frame, Color otherwise) const;

private:
    struct Key {
        float frame;
        Easing easing;  // From this key to the next.
        float value;
        Color color;
    };
    struct Between {
        const Key *from, *to;
        float part;
    };
    Between find(float frame) const;

    std::vector<Key> m_keys;
};
