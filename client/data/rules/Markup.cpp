// Rich text is runs of <font size="22" color="#f6edde">...</font>, one after the other.
#include "data/Check.h"

using namespace Tables;

static bool wellFormed(std::string_view text)
{
    for (bool open = false;; open = !open) {
        const size_t at = text.find('<');
        if (at == std::string_view::npos)
            return !open;
        text.remove_prefix(at);
        if (!text.starts_with(open ? "</font>" : "<font ") || text.find('>') == std::string_view::npos)
            return false;
        text.remove_prefix(text.find('>'));
    }
}

static const Rule markup([](const Sheet& sheet, const Content&, const Rule::Complain& complain) {
    for (const Row& row : sheet.rows)
        for (size_t i = 0; i < row.size(); i++)
            if (const std::string& text = row.entries[i].text;
                text.find("<font") != std::string::npos && !wellFormed(text))
                complain(row, row.keys[i], "its runs <font ...>...</font> aren't well formed");
});
