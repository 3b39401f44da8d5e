/*
 * Finds rows by id in one block of memory, where each row begins with its id. A lookup first tries
 * the place that the id suggests and then halves the range, so the ids must rise.
 */
#include "data/AnyTable.h"

#include "engine/Log.h"

#include <stdexcept>

namespace Tables {

void AnyTable::setRows(const void* rows, size_t size, size_t bytesEach)
{
    m_bytes = static_cast<const char*>(rows);
    m_size = size;
    m_bytesEach = bytesEach;
    while (findRow(m_count + 1))
        m_count++;
}

const int* AnyTable::at(size_t place) const
{
    return reinterpret_cast<const int*>(m_bytes + place * m_bytesEach);
}

const void* AnyTable::findRow(int64_t id) const
{
    if (!m_size)
        return nullptr;
    // Most ids run without gaps, so a row mostly stands where its id says.
    const size_t guess = size_t(id - *at(0));
    // An id below the first makes the difference negative, which as size_t is huge and fails this
    // test. With ids 1, 2 and 4, id 4 guesses place 3, which is out of range, and is found by
    // halving.
    if (guess < m_size && *at(guess) == id)
        return at(guess);
    size_t from = 0, to = m_size;
    while (from < to) {
        const size_t middle = (from + to) / 2;
        if (*at(middle) == id)
            return at(middle);
        (*at(middle) < id ? from : to) = *at(middle) < id ? middle + 1 : middle;
    }
    return nullptr;
}

const void* AnyTable::neededRow(int64_t id) const
{
    if (const void* row = findRow(id))
        return row;
    throw std::out_of_range(std::string(m_name) + " has no row " + std::to_string(id));
}

const void* AnyTable::unknownRow(int64_t id, Make make) const
{
    const std::lock_guard lock(m_mutex);
    // The map keeps each made row, so its pointer stays valid and an id is logged once.
    std::shared_ptr<const void>& row = m_unknown[id];
    if (!row) {
        row = make(m_size ? at(0) : nullptr, id);
        logLine(std::string(m_name) + " has no row " + std::to_string(id));
    }
    return row.get();
}

}
