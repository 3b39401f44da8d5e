// Prints how fast the client is: bench, or bench NAME for one part of it.
#include "Bench.h"

int main(int count, char** arguments)
{
    for (const Bench* bench : Bench::all())
        if (count < 2 || bench->name == arguments[1])
            bench->run();
}
