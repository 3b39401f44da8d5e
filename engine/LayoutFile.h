// Reads layout and theme files. Knows texts alone, so that the build can read them with the same code.
#pragma once

#include <map>
#include <memory>
#include <stdexcept>
#include <string>
#include <string_view>
#include <vector>

struct LayoutFault : std::runtime_error {
    LayoutFault(int at, const std::string& what)
        : std::runtime_error(what)
        , line(at)
    {
    }
    int line;
};

// One line of a layout.
struct LayoutLine {
    std::string kind;  // Of the engine: image, label, button ...
    std::string look;  // As written; names of the theme stand for a kind with properties.
    std::string name;  // Empty for nodes that nobody asks for.
    bool optional = false;  // "?" behind the name: other layouts of the same class may lack it.
    int line = 0;
    std::vector<std::pair<std::string, std::string>> properties;  // Those of the theme first.
    std::vector<LayoutLine> children;

    const std::string* property(std::string_view name) const;  // The last one of that name.
};

// Movements of the layout's nodes, in the keys of figures.
struct LayoutTimeline {
    struct Track {
        std::string node, what;  // x y r s sx sy a c, or "call".
        std::string keys;
        int line = 0;
    };
    std::string name;
    bool runsAtOnce = false;
    int frames = 0;
    std::vector<Track> tracks;
};

struct LayoutFile {
    std::string about;  // The comment at its head.
    LayoutLine root;
    std::vector<LayoutTimeline> timelines;
};

class Theme {
public:
    // "red = button source "theme/button_red.png" letters 26": a name, a kind or an earlier name, properties.
    static Theme parse(std::string_view text);
    const LayoutLine* find(std::string_view name) const;

private:
    std::map<std::string, LayoutLine, std::less<>> m_looks;
};

// Throws LayoutFault for a wrong kind, property or indentation.
LayoutFile parseLayout(std::string_view text, const Theme&);
