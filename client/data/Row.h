// What the made row types consist of, and how they are filled. Includers want Table.h and a table's own
// header.
#pragma once

#include <map>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

// A list of a row. A place behind its end reads as nothing (0, "", an empty list), since places often come
// from a server: a hero's class, a stage's difficulty.
template <class T> class Values : public std::vector<T> {
public:
    using std::vector<T>::vector;

    const T& operator[](auto place) const
    {
        static const T nothing{};
        return size_t(place) < this->size() ? this->data()[size_t(place)] : nothing;
    }
};

// A moment of a fight and the dramas that play then.
struct Hook {
    int wave = 0;
    int number = 0;  // A card's place or an event, where the moment has one.
    Values<int> dramas;
};

template <class Row> inline constexpr std::string_view tableName = "";  // Each made type has its own.

namespace Tables {

// Fills rows from a table's JSON: openRows() tells how many there are, then openRow() and read() in turn.
class RowReader {
public:
    explicit RowReader(const std::string& json);
    ~RowReader();

    size_t openRows();
    void openRow();
    template <class Row> void read(Row& row)
    {
        do
            row.fields(*this);
        while (more());
    }

    void openValues();  // Of a table that has "values" in place of rows.
    void read(std::map<std::string, std::string, std::less<>>& texts);

    // Called by a row for its members, in the order of the columns, so the JSON is walked once.
    template <class T> void operator()(std::string_view name, T& member)
    {
        if (!isNext(name))
            return;
        if constexpr (requires { member.fields(*this); }) {
            enter();
            read(member);
            leave();
        } else
            fill(member, false);
    }
    template <class T> void orZero(std::string_view name, T& member)  // A 0 stands for nothing.
    {
        if (isNext(name))
            fill(member, true);
    }

private:
    bool isNext(std::string_view name) const;
    void advance();
    bool more();
    void enter();
    void leave();
    template <class T> void fill(T& member, bool zeroIsNothing);

    struct Json;
    std::unique_ptr<Json> m_json;
};

}
