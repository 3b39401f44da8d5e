/*
 * Turns zip archives in memory into lists of files and back, through libzip. Reading is all or
 * nothing: one bad entry and no file comes back. Writing sets a fixed time on each entry, so that
 * the clock doesn't show in the bytes.
 */
#include "engine/Zip.h"

#include "engine/Files.h"

#include <zip.h>

namespace Zip {

std::optional<std::vector<File>> read(std::string_view archive, size_t limit)
{
    // The bytes aren't copied, so the archive has to outlast the reading.
    zip_source_t* source = zip_source_buffer_create(archive.data(), archive.size(), 0, nullptr);
    const std::unique_ptr<zip_t, decltype(&zip_discard)> zip(
        zip_open_from_source(source, ZIP_RDONLY, nullptr), zip_discard);
    if (!zip) {
        // Only an opened archive takes over the source; otherwise it is still ours to free.
        zip_source_free(source);
        return {};
    }

    std::vector<File> files;
    for (zip_int64_t i = 0, count = zip_get_num_entries(zip.get(), 0); i < count; i++) {
        zip_stat_t about;
        // Without a known size the limit couldn't be checked before memory is taken.
        if (zip_stat_index(zip.get(), zip_uint64_t(i), 0, &about) || !(about.valid & ZIP_STAT_SIZE))
            return {};
        const std::string_view name = about.name;
        if (name.ends_with('/'))
            continue;
        if (!Files::staysInside(name) || about.size > limit)
            return {};
        // What is left for the rest. Of 100, a file of 60 leaves 40, and one of 50 is then
        // refused.
        limit -= about.size;
        const std::unique_ptr<zip_file_t, decltype(&zip_fclose)> file(
            zip_fopen_index(zip.get(), zip_uint64_t(i), 0), zip_fclose);
        std::string bytes(about.size, '\0');
        // The byte too much makes the library reach the end, where it compares the checksum.
        char more;
        if (!file || zip_fread(file.get(), bytes.data(), bytes.size()) != zip_int64_t(bytes.size())
            || zip_fread(file.get(), &more, 1) != 0)
            return {};
        files.push_back({std::string(name), std::move(bytes)});
    }
    return files;
}

std::string write(const std::vector<File>& files)
{
    // The end record alone, 4 + 18 bytes, is a valid empty archive.
    if (files.empty())  // The library writes no archive then.
        return std::string("PK\5\6", 4) + std::string(18, '\0');
    zip_source_t* source = zip_source_buffer_create(nullptr, 0, 0, nullptr);
    // Closing the archive gives up its hold on the source; this second one keeps the result
    // readable until it is freed below.
    zip_source_keep(source);
    zip_t* zip = zip_open_from_source(source, ZIP_CREATE | ZIP_TRUNCATE, nullptr);
    for (const File& file : files) {
        // Not copied either: the library reads these bytes as late as zip_close.
        zip_source_t* bytes = zip_source_buffer(zip, file.bytes.data(), file.bytes.size(), 0);
        const zip_int64_t place = zip_file_add(zip, file.name.c_str(), bytes, ZIP_FL_ENC_UTF_8);
        // Month 1 and day 1 of year 0, which is 1980 in this format.
        zip_file_set_dostime(zip, zip_uint64_t(place), 0, 1 << 5 | 1, 0);
    }
    std::string archive;
    // If closing fails, the empty string goes back.
    if (zip_close(zip) == 0 && zip_source_open(source) == 0) {
        zip_stat_t about;
        zip_source_stat(source, &about);
        archive.resize(about.size);
        zip_source_read(source, archive.data(), archive.size());
        zip_source_close(source);
    }
    zip_source_free(source);
    return archive;
}

}
