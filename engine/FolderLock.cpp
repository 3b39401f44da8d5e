/*
 * Holds an flock on a file in the folder for as long as the object lives; closing the file
 * releases it.
 */
#include "engine/FolderLock.h"

#if __has_include(<sys/file.h>)

#include <cerrno>
#include <fcntl.h>
#include <sys/file.h>
#include <unistd.h>

FolderLock::FolderLock(const Files::Path& folder)
    : m_file(open((folder / "in use").c_str(), O_CREAT | O_RDWR | O_CLOEXEC, 0644))
{
    // Only a lock held elsewhere counts as others'. If the file can't be opened, isOthers stays
    // false.
    m_others = m_file >= 0 && flock(m_file, LOCK_EX | LOCK_NB) != 0 && errno == EWOULDBLOCK;
}

FolderLock::~FolderLock()
{
    if (m_file >= 0)
        close(m_file);
}

#else

FolderLock::FolderLock(const Files::Path&)
{
}

FolderLock::~FolderLock() = default;

#endif
