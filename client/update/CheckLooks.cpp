/*
 * Lays an update's theme and layouts over the client's own and compares the outcome with what the
 * client came with. The built-in layouts are read once with each theme, then the updated ones go
 * on top of the second set. A look or node that has disappeared makes the update unfit, and the
 * text returned names the first one found.
 */
#include "update/CheckLooks.h"

#include "engine/LayoutSuccessor.h"
#include "engine/PictureIndex.h"

namespace fs = std::filesystem;

namespace {

struct Looks {
    Theme theme;
    std::map<std::string, LayoutFile> layouts;  // By their file's name.
};

void readLayouts(const fs::path& folder, Looks& into)
{
    if (!fs::exists(folder))
        return;
    for (const auto& entry : fs::recursive_directory_iterator(folder)) {
        if (entry.path().extension() != ".layout")
            continue;
        const std::string name = entry.path().lexically_relative(folder).generic_string();
        try {
            // A file read later replaces one of the same name, so the updated folder has to be
            // read after the built-in one.
            into.layouts.insert_or_assign(
                name, parseLayout(Files::readFile(entry.path()).value_or(""), into.theme));
        } catch (const LayoutFault& fault) {
            // Callers see only the text, so the file and line go into it, as in "shop.layout:2:
            // ...".
            throw LayoutFault(fault.line, name + ":" + std::to_string(fault.line) + ": " + fault.what());
        }
    }
}

std::string faultInLayouts(const fs::path& builtIn, const fs::path& updated)
{
    const std::string theme = Files::readFile(builtIn / "theme.theme").value_or("");
    Looks inUse{Theme::parse(theme), {}};
    readLayouts(builtIn, inUse);
    Looks next{Theme::parse(Files::readFile(updated / "theme.theme").value_or(theme)), {}};
    if (const std::string look = missingLook(theme, next.theme); !look.empty())
        return "theme.theme: there is no look " + look;
    readLayouts(builtIn, next);  // Those that stay are drawn with the new theme too.
    readLayouts(updated, next);
    for (const auto& [name, layout] : inUse.layouts)
        if (const std::string node = missingNode(layout.root, next.layouts.at(name).root); !node.empty())
            return name + ": the client asks for " + node;
    return {};
}

}

std::string faultInLooks(const fs::path& updates)
{
    const fs::path layouts = updates / "res/ccbi", pictures = updates / "res/frames.json";
    if (fs::exists(pictures) && !Pictures::isIndex(Files::readFile(pictures).value_or("")))
        return "res/frames.json is no index of pictures";
    try {
        return fs::exists(layouts) ? faultInLayouts(Files::contentFolder() / "res/ccbi", layouts) : "";
    } catch (const LayoutFault& fault) {
        return fault.what();
    }
}
