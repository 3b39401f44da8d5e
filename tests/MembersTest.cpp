/*
 * Looks through the types in client and server for members that their fields() leaves out. Members
 * takes the lines in order and keeps a stack of the types open around them, told apart by
 * indentation alone. Declarations are gathered up to their semicolon and split into names by
 * declaredNames; the closing brace of a type then has close() search its fields() for these names.
 * Types without fields() aren't checked.
 */
#include "tests/Sources.h"

#include <gtest/gtest.h>

namespace {

bool isLetter(char c)
{
    // isalnum is undefined for negative values, which a plain char beyond ASCII may have.
    return std::isalnum(static_cast<unsigned char>(c)) || c == '_';
}

// "tries" and "left" of "Daily<int> tries, left = 3;"; nothing of functions.
std::vector<std::string> declaredNames(const std::string& declaration)
{
    std::vector<std::string> names;
    std::string word;
    char before = ' ';
    int depth = 0;
    bool isValue = false;
    for (const char c : declaration) {
        // A parenthesis outside of brackets and values means a function; the one in
        // "std::function<void()> done;" stands at depth 1 and does no harm.
        if (c == '(' && depth == 0 && !isValue)
            return {};
        // Must come before isValue changes: the "=" after "left" both ends the name and begins the
        // value. The ";" after "3" then adds nothing.
        if (depth == 0 && !isValue && !word.empty() && (c == '=' || c == '{' || c == ',' || c == ';'))
            names.push_back(word);
        if (depth == 0 && (c == '=' || c == '{' || c == ','))
            isValue = c != ',';
        if (c == '<' || c == '{' || c == '(')
            depth++;
        else if (c == '>' || c == '}' || c == ')')
            depth--;
        if (isLetter(c))
            word = isLetter(before) ? word + c : std::string(1, c);
        before = c;
    }
    return names;
}

// Finds what a type has and its fields() doesn't name, and relies on the format: what belongs to a type
// stands one step further right than the type itself.
class Members {
public:
    void read(const std::string& file, const std::string& line)
    {
        if (std::exchange(m_file, file) != file)
            m_open.clear();
        const size_t at = line.find_first_not_of(' ');
        if (at == line.npos || line[at] == '#')
            return;
        // Without a comment find gives npos, and substr takes the rest of the line.
        const std::string code = line.substr(at, line.find("  //") - at);
        if ((code.starts_with("struct ") || code.starts_with("class ")) && code.ends_with('{')) {
            m_open.push_back({.at = at});
            return;
        }
        if (m_open.empty())
            return;
        Type& type = m_open.back();
        // Braces of functions and inner types stand further right, so only the type's own one
        // closes it.
        if (at == type.at && code.starts_with('}')) {
            close(type);
            m_open.pop_back();
        } else if (type.isInFields || code.starts_with("void fields(auto&")) {
            type.fields += code + " ";
            // A fields() on one line ends at once. A longer one goes on through its deeper lines
            // until a line one step in ends with a brace.
            type.isInFields = at > type.at + s_step || !code.ends_with('}');
        } else if (line.find("Not written") == line.npos) {
            readMember(type, at, code);
        }
    }

    int types = 0;  // With fields().
    std::vector<std::string> leftOut;

private:
    static constexpr size_t s_step = 4;
    struct Type {
        size_t at = 0;
        std::string declaration, fields;
        std::vector<std::string> members;
        bool isInFields = false;
    };

    static void readMember(Type& type, size_t at, const std::string& code)
    {
        if (at == type.at + s_step)
            type.declaration.clear();
        // A lone "{" one step in has just cleared the function's head. As "(" it makes
        // declaredNames return nothing for "(int i = 0;", where i would otherwise count as a
        // member.
        type.declaration += code == "{" ? "(" : code;  // What stands in a function declares no member.
        if (!code.ends_with(';'))
            return;
        for (const char* other : {"static ", "using ", "friend ", "template ", "enum ", "struct ", "class "})
            if (type.declaration.starts_with(other))
                return;
        // In "operator==(" the "=" comes before the parenthesis, so "operator" would be taken for
        // a member with a value.
        if (type.declaration.find("operator") != type.declaration.npos)
            return;
        const auto names = declaredNames(type.declaration);
        type.members.insert(type.members.end(), names.begin(), names.end());
    }
    void close(const Type& type)
    {
        if (type.fields.empty())
            return;
        types++;
        for (const std::string& name : type.members) {
            size_t found = type.fields.find(name);
            // Only whole words count: "id" is found neither in "guid" nor right behind a quote,
            // where it is just a text. The search goes on behind each such place.
            while (found != std::string::npos
                && (isLetter(type.fields[found - 1]) || isLetter(type.fields[found + name.size()])
                    || type.fields[found - 1] == '"'))
                found = type.fields.find(name, found + 1);
            if (found == std::string::npos)
                leftOut.push_back(m_file + ": " + name);
        }
    }

    std::string m_file;
    std::vector<Type> m_open;
};

// What a part of a role or a message holds, and its fields() forgets, is gone with the next restart.
TEST(Members, AllThatATypeHoldsIsWritten)
{
    Members members;
    for (const char* folder : {"client", "server"})
        eachLine(folder, [&](const std::string& file, const std::string& line) { members.read(file, line); });
    // Should the format change so that types are no longer recognised, nothing would be left out
    // either; the count shows it.
    EXPECT_GT(members.types, 800);
    for (const std::string& name : members.leftOut)
        ADD_FAILURE() << name << " isn't among its type's fields(): what shall not be, says \"Not written\"";
}

}
