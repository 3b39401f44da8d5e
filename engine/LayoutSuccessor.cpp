/*
 * Walks the layout in use from its root down and looks for the names that aren't optional anywhere
 * in the successor, so a node may have moved to another parent. Looks are compared in the order of
 * the theme's text. Both searches stop at the first name that is absent or of another kind.
 */
#include "engine/LayoutSuccessor.h"

static const LayoutLine* find(const LayoutLine& line, const std::string& name)
{
    if (line.name == name)
        return &line;
    for (const LayoutLine& child : line.children)
        if (const LayoutLine* found = find(child, name))
            return found;
    return nullptr;
}

static bool alike(const LayoutLine& one, const LayoutLine& other)
{
    const std::string *type = one.property("class"), *otherType = other.property("class");
    // A class has to be the same on both sides or absent on both.
    return one.kind == other.kind && (type ? otherType && *type == *otherType : !otherType);
}

std::string missingNode(const LayoutLine& inUse, const LayoutLine& successor)
{
    if (!inUse.name.empty() && !inUse.optional)
        if (const LayoutLine* node = find(successor, inUse.name); !node || !alike(inUse, *node))
            return inUse.name;
    for (const LayoutLine& child : inUse.children)
        if (const std::string name = missingNode(child, successor); !name.empty())
            return name;
    return {};
}

// Each look stands at the start of a line: "red = button letters 26".
std::string missingLook(std::string_view theme, const Theme& successor)
{
    const Theme inUse = Theme::parse(theme);
    while (!theme.empty()) {
        const std::string_view line = theme.substr(0, theme.find('\n'));
        // The last line may lack its newline; min keeps the step within the text.
        theme.remove_prefix(std::min(line.size() + 1, theme.size()));
        const std::string_view name = line.substr(0, line.find(' '));
        const LayoutLine *look = inUse.find(name), *next = successor.find(name);
        if (look && (!next || !alike(*look, *next)))
            return std::string(name);
    }
    return {};
}
