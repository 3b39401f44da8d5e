// A banned word that harmless words contain gives itself away in the game's own names: heroes, things,
// places, and those that are drawn for new players.
#include "data/Check.h"

using namespace Tables;

static const Rule plain(
    "data_pingbi_pingbi", [](const Sheet& words, const Content&, const Rule::Complain& complain) {
        for (const Row& word : words.rows)
            if (const auto text = word["words"].text(); text.empty()
                || std::ranges::any_of(text, [](char c) { return c == ' ' || (c >= 'A' && c <= 'Z'); }))
                complain(word, "words", "has to be written in small letters, without blanks");
    });

static const Rule banned(
    "data_pingbi_pingbi", [](const Sheet& words, const Content& content, const Rule::Complain& complain) {
        for (const auto& [name, sheet] : content.sheets)
            for (const Row& own : sheet.rows)
                for (const Row& word : words.rows)
                    if (own.has("name") && own["name"].text().find(word["words"].text()) != std::string::npos)
                        complain(word, "words", name + " has the name " + own["name"].plain());
    });
