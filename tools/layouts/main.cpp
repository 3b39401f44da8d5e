// Writes a class for each layout, with a typed member for every named node:
//     layouts FOLDER OUT
#include "engine/LayoutFile.h"

#include <algorithm>
#include <filesystem>
#include <fstream>
#include <iostream>
#include <iterator>
#include <set>
#include <sstream>

namespace {

// A file that can't be opened reads as empty text. A header that doesn't exist yet therefore
// differs from the new text in main and gets written.
std::string read(const std::string& file)
{
    std::ifstream in(file, std::ios::binary);
    return {std::istreambuf_iterator<char>(in), {}};
}

// The line kinds a layout knows, with the C++ class behind each; row and column share one. A new
// kind needs its entry here, since at() in typeOf throws for a kind that is missing.
const std::map<std::string, std::string> s_types{{"node", "Node"}, {"image", "Image"}, {"fill", "Fill"},
    {"label", "Label"}, {"button", "Button"}, {"edit", "EditBox"}, {"scroll", "Scroll"}, {"bar", "Bar"},
    {"figure", "Figure"}, {"row", "Row"}, {"column", "Row"}};

// The kit's own widgets stand in a header of their name.
std::string typeOf(const LayoutLine& line)
{
    if (line.kind != "widget")
        return s_types.at(line.kind);
    // The class goes into the header as it stands, both as the member's type and as the name of
    // the include under utility.
    if (const std::string* type = line.property("class"))
        return *type;
    throw LayoutFault(line.line, "a widget needs its class");
}

// Beside the words of C++ stand names such as node and optional: the members written by header()
// call these, and a member of the same name would hide them.
const std::set<std::string> s_keywords{"default", "switch", "delete", "new", "class", "this", "union",
    "private", "public", "register", "explicit", "return", "break", "continue", "if", "else", "for", "do",
    "while", "case", "int", "float", "double", "char", "bool", "void", "short", "long", "signed", "unsigned",
    "static", "const", "true", "false", "operator", "template", "typename", "using", "namespace", "friend",
    "virtual", "struct", "enum", "auto", "goto", "try", "catch", "throw", "root", "find", "node", "optional",
    "play", "onCall", "reload", "guideWith"};

// "public/window_msgBox" becomes PublicWindowMsgBoxLayout.
std::string className(const std::string& layout)
{
    std::string name;
    bool up = true;
    for (const char c : layout) {
        if (std::isalnum(static_cast<unsigned char>(c)))
            name += up ? char(std::toupper(c)) : c;
        // Set after each character, so '/' and '_' vanish and only raise what follows them.
        // Letters further in keep their case, which is how msgBox ends as MsgBox.
        up = !std::isalnum(static_cast<unsigned char>(c));
    }
    return name + "Layout";
}

// What header() needs of a named node. The flag widget decides whether the type gets an include of
// its own, optional whether the member is a pointer.
struct Named {
    std::string name, type;
    bool optional, widget;
};

// Goes depth first, a parent before its children, so members are declared in the order of the
// layout. The list also serves to find duplicates: a name has to be unique in the whole layout,
// not just among siblings.
void collect(const LayoutLine& line, std::vector<Named>& all)
{
    if (!line.name.empty()) {
        // The name becomes both an identifier and a string in the header, so letters, digits and
        // '_' are all it may hold, and no digit may come first.
        const auto valid = [](unsigned char c) { return std::isalnum(c) || c == '_'; };
        if (!std::all_of(line.name.begin(), line.name.end(), valid)
            || std::isdigit(static_cast<unsigned char>(line.name[0])))
            throw LayoutFault(line.line, "\"" + line.name + "\" can't be a member's name");
        if (std::any_of(all.begin(), all.end(), [&](const Named& n) { return n.name == line.name; }))
            throw LayoutFault(line.line, "a second node is named \"" + line.name + "\"");
        all.push_back({line.name, typeOf(line), line.optional, line.kind == "widget"});
    }
    for (const LayoutLine& child : line.children)
        collect(child, all);
}

// bg_1, bg_2 ... of one type become an array bg.
std::map<std::string, int> numbered(const std::vector<Named>& all)
{
    std::map<std::string, int> counts;
    // Empty for a name that is absent or optional. Either one ends a run below, because the
    // elements of an array come from node<>() and not from optional<>().
    const auto typeOf = [&](const std::string& name) {
        const auto found
            = std::find_if(all.begin(), all.end(), [&](const Named& n) { return n.name == name; });
        return found == all.end() || found->optional ? std::string() : found->type;
    };
    for (const Named& node : all) {
        if (!node.name.ends_with("_1"))
            continue;
        const std::string stem = node.name.substr(0, node.name.size() - 2);
        int count = 1;
        // With bg_1, bg_2, bg_3 and bg_5 the count stops at 3, since bg_4 is absent; bg_5 stays a
        // member of its own. A node of another type ends the run too.
        while (typeOf(stem + "_" + std::to_string(count + 1)) == node.type)
            count++;
        if (count > 1 && typeOf(stem).empty())
            counts[stem] = count;
    }
    return counts;
}

// Changes the C++ name alone: a node "default" becomes the member default_, but is still looked up
// as "default".
std::string member(std::string name)
{
    return s_keywords.contains(name) ? name + "_" : name;
}

// Builds the whole text before main touches the disk, so a layout with a fault leaves its old
// header as it was.
std::string header(const std::string& layout, const LayoutFile& file)
{
    std::vector<Named> all;
    collect(file.root, all);
    const auto arrays = numbered(all);
    std::ostringstream out;
    const std::string name = className(layout);
    out << "// Made from content/layouts/" << layout << ".layout: change that.\n#pragma once\n\n"
        << "#include \"engine/LayoutNodes.h\"\n";
    std::set<std::string> widgets;
    for (const Named& node : all)
        if (node.widget && widgets.insert(node.type).second)
            out << "#include \"utility/" << node.type << ".h\"\n";
    out << "\n";
    // Just the first line, as a second one would stand outside the comment and be compiled.
    if (!file.about.empty())
        out << "// " << file.about.substr(0, file.about.find('\n')) << "\n";
    out << "class " << name << " : public Layout {\npublic:\n    explicit " << name
        << "(Node& owner, std::string_view name = \"" << layout
        << "\")\n        : Layout(owner, name)\n    {\n    }\n\n";
    const auto inArray = [&](const std::string& node) {
        const size_t bar = node.rfind('_');
        const auto found = bar == std::string::npos ? arrays.end() : arrays.find(node.substr(0, bar));
        const std::string number = node.substr(bar + 1);
        // The order of these tests counts: stoi needs digits, and is reached only when the stem
        // has an array. With an array of 3, bg_5 fails the last test and is written singly.
        return found != arrays.end() && !number.empty()
            && std::all_of(number.begin(), number.end(), ::isdigit) && std::stoi(number) <= found->second;
    };
    for (const Named& node : all) {
        if (inArray(node.name)) {
            const std::string stem = node.name.substr(0, node.name.rfind('_'));
            if (!node.name.ends_with("_1"))
                continue;
            // Three images give std::array<Image*, 3> bg{&node<Image>("bg_1"), ...}, written where
            // bg_1 stood. They are pointers because an array can't hold references.
            out << "    std::array<" << node.type << "*, " << arrays.at(stem) << "> " << member(stem) << "{";
            for (int i = 1; i <= arrays.at(stem); i++)
                out << (i > 1 ? ", " : "") << "&node<" << node.type << ">(\"" << stem << "_" << i << "\")";
            out << "};\n";
        } else if (node.optional) {
            out << "    " << node.type << "* " << member(node.name) << " = optional<" << node.type << ">(\""
                << node.name << "\");\n";
        } else {
            // A reference here and a pointer above, so the member's type tells a user which nodes
            // the layout marks as optional.
            out << "    " << node.type << "& " << member(node.name) << " = node<" << node.type << ">(\""
                << node.name << "\");\n";
        }
    }
    out << "};\n";
    return out.str();
}

}

int main(int count, char** arguments)
{
    if (count != 3)
        return std::cerr << "layouts FOLDER OUT\n", 2;
    const std::filesystem::path folder = arguments[1];
    const std::string themeFile = folder / "theme.theme", out = arguments[2];
    int faults = 0;
    Theme theme;
    try {
        // Each layout is parsed against the theme, so a fault in it ends the run. A fault in a
        // layout is only counted, and the others still get their headers.
        theme = Theme::parse(read(themeFile));
    } catch (const LayoutFault& fault) {
        std::cerr << themeFile << ":" << fault.line << ": error: " << fault.what() << "\n";
        return 1;
    }
    for (const auto& entry : std::filesystem::recursive_directory_iterator(folder)) {
        if (entry.path().extension() != ".layout")
            continue;
        // FOLDER/public/window_msgBox.layout gives the name "public/window_msgBox", and with it
        // the header OUT/public/window_msgBox.h.
        const std::string file = entry.path(),
                          name = entry.path().lexically_relative(folder).replace_extension().generic_string();
        try {
            const std::string text = header(name, parseLayout(read(file), theme));
            const std::filesystem::path target = out + "/" + name + ".h";
            std::filesystem::create_directories(target.parent_path());
            // Who only includes the class isn't built again for a moved button.
            if (read(target.string()) != text)
                std::ofstream(target, std::ios::binary) << text;
        } catch (const LayoutFault& fault) {
            std::cerr << file << ":" << fault.line << ": error: " << fault.what() << "\n";
            faults++;
        }
    }
    return faults ? 1 : 0;
}
