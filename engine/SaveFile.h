// Files of the writable folder that hold what the player has nowhere else.
#pragma once

#include "engine/Files.h"
#include "engine/Json.h"

#include <string>
#include <string_view>

// Written whole, or it stays as it was, also when the power goes; and for its owner's eyes alone.
bool writeSaved(const Files::Path&, std::string_view bytes);
bool settle(const Files::Path& fileOrFolder);  // Afterwards the disk has what the system may have held back.

// One JSON document with a copy beside it. Where the file is damaged, by hand or by a disk, it is kept under
// another name, and the copy takes its place.
class SaveFile {
public:
    enum class Damage {
        None,
        Mended,
        Lost,  // Without a good copy the document begins anew, empty.
        Recalled,  // Somebody had deleted it or written another, and something came back from the copy.
    };
    // What of the copy belongs into a document that doesn't have it: true when something did.
    using Recall = bool (*)(Json& document, const Json& copy);

    // With a key, a digest stands before the document, and a file that was changed by other hands is refused.
    explicit SaveFile(std::string_view name, std::string_view key = {})
        : m_name(name)
        , m_key(key)
    {
    }

    Json load(Recall = nullptr);
    bool save(const Json&) const;
    Damage damage() const { return m_damage; }  // Found when it was loaded last.

private:
    std::string digest(std::string_view document) const;
    std::optional<Json> read(const Files::Path&) const;

    std::string m_name, m_key;
    Damage m_damage = Damage::None;
};
