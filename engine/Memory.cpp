// Freed memory is kept for the next reply or picture: fresh pages from the system can cost more than the work
// that is done on them.
#include <cstdlib>

#ifdef __GLIBC__
#include <malloc.h>

[[maybe_unused]] static const bool kept = [] {
    mallopt(M_MMAP_THRESHOLD, 1 << 20);
    mallopt(M_TRIM_THRESHOLD, 16 << 20);
    return true;
}();
#endif
