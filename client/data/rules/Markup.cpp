// Rich text is runs of <font size="22" color="#f6edde">...</font>, one after the other.
#include "data/Check.h"

using namespace Tables;

// Walks from one "<" to the next and expects an opening and a closing mark by turns, so a run
// within a run fails, and so does a bare "<" among the words.
static bool wellFormed(std::string_view text)
{
    for (bool open = false;; open = !open) {
        const size_t at = text.find('<');
        if (at == std::string_view::npos)
            return !open;
        text.remove_prefix(at);
        if (!text.starts_with(open ? "</font>" : "<font ") || text.find('>') == std::string_view::npos)
            return false;
        // The ">" itself stays in front, which does no harm, as the next search is for "<".
        text.remove_prefix(text.find('>'));
    }
}

static const Rule markup([](const Sheet& sheet, const Content&, const Rule::Complain& complain) {
    for (const Row& row : sheet.rows)
        for (const auto& [column, value] : row.members())
            if (value.text().find("<font") != std::string_view::npos && !wellFormed(value.text()))
                complain(row, column, "its runs <font ...>...</font> aren't well formed");
});
