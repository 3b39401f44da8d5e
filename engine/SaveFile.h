// A file of the writable folder that holds one JSON document. Whatever is wrong with it is logged, and an
// empty document takes its place.
#pragma once

#include "engine/Json.h"

#include <string>
#include <string_view>

class SaveFile {
public:
    // With a key, a digest stands before the document, and a file that was changed by other hands is refused.
    explicit SaveFile(std::string_view name, std::string_view key = {})
        : m_name(name)
        , m_key(key)
    {
    }

    Json load() const;
    bool save(const Json&) const;

private:
    std::string digest(std::string_view document) const;

    std::string m_name, m_key;
};
