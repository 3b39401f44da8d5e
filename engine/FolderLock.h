// Keeps a second client away from a folder. The system lets go of it when the process ends, however it ends.
#pragma once

#include "engine/Files.h"

class FolderLock {
public:
    explicit FolderLock(const Files::Path& folder);
    ~FolderLock();
    FolderLock(const FolderLock&) = delete;
    FolderLock& operator=(const FolderLock&) = delete;

    bool isOthers() const { return m_others; }  // Somebody else holds it.

private:
    int m_file = -1;
    bool m_others = false;
};
