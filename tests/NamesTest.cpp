#include "tests/Sources.h"

#include <gtest/gtest.h>

#include <numeric>

namespace {

// "Reward" of "struct Reward {" or "template <class T> struct Reward : Gift {"; nothing of other lines.
std::string_view definedType(std::string_view line)
{
    if (line.find('{') == line.npos)
        return {};
    if (line.starts_with("template <"))
        line.remove_prefix(line.find("> ") + 2);
    for (const std::string_view kind : {"struct ", "class ", "union ", "enum class ", "enum "}) {
        if (!line.starts_with(kind))
            continue;
        line.remove_prefix(kind.size());
        if (line.starts_with(':') || line.starts_with('{'))
            return {};  // Unnamed, as "enum : int {": there is nothing to mistake.
        const size_t end = line.find_first_of(" <");
        return line[end] == '<' ? std::string_view() : line.substr(0, end);  // A special case of a template.
    }
    return {};
}

// Finds the types that files define for the whole program, and relies on the format: what stands in a
// namespace begins at the left edge, what stands in a function or a type doesn't.
class Types {
public:
    void read(const std::string& file, const std::string& line)
    {
        if (std::exchange(m_file, file) != file)
            m_open.clear();
        if (line == "namespace {")
            m_open.push_back(s_unnamed);
        else if (line.starts_with("namespace ") && line.ends_with(" {"))
            m_open.push_back(line.substr(10, line.size() - 12) + "::");
        else if (line == "{" || line == "try {")
            m_open.push_back(s_body);
        else if (!m_open.empty() && (line == "}" || (line == "};" && m_open.back() == s_body)))
            m_open.pop_back();
        else if (const auto type = definedType(line);
                 !type.empty() && std::ranges::find(m_open, s_unnamed) == m_open.end())
            places[std::accumulate(m_open.begin(), m_open.end(), std::string()) + std::string(type)].insert(
                file);
    }

    std::map<std::string, std::set<std::string>> places;  // The files that define a type, by its whole name.

private:
    static inline const std::string s_unnamed = "unnamed", s_body = "body";
    std::string m_file;
    std::vector<std::string> m_open;  // What is open around the line.
};

// The linker takes two classes of one name for the same, and calls the functions of one on the other.
TEST(Names, EachTypeIsDefinedInOnePlace)
{
    Types types;
    for (const char* folder : {"engine", "client", "server", "tests"})
        eachLine(folder, [&](const std::string& file, const std::string& line) { types.read(file, line); });
    EXPECT_GT(types.places.size(), 300u);
    for (const auto& [name, files] : types.places)
        EXPECT_EQ(files.size(), 1u) << name << " is also defined in " << *files.rbegin()
                                    << ": put it into an unnamed namespace, or call it something else";
}

}
