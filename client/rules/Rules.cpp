/*
 * Holds the built-in numbers as one Json, parsed when a section is first asked for.
 */
#include "rules/Rules.h"

#include <stdexcept>

namespace Rules {

const Json& section(std::string_view name)
{
    static const Json s_all = Json::parse(
#include "rules/rules_json.h"  // Made by the build.
        )
                                  .value();
    return s_all[name];
}

// Names section and fault, so that a mismatch with the code's description can be found.
void unreadable(std::string_view section, const Message::Fault& fault)
{
    throw std::logic_error("rules.json: " + std::string(section) + ": " + fault.text());
}

}
