// An empty window with nothing but SDL: how soon a first picture can be there. See tools/bench.
#include <SDL.h>

#include <cstdio>
#include <ctime>

int main(int, char**)
{
    SDL_SetHint(SDL_HINT_RENDER_DRIVER, "opengles2");
    SDL_Init(SDL_INIT_VIDEO);
    SDL_Window* window = SDL_CreateWindow("", 0, 0, 640, 960, SDL_WINDOW_OPENGL);
    SDL_Renderer* renderer = SDL_CreateRenderer(window, -1, 0);
    SDL_RenderClear(renderer);
    SDL_RenderPresent(renderer);
    const char* start = SDL_getenv("T0");
    timespec now;
    clock_gettime(CLOCK_REALTIME, &now);
    std::printf("RESULT cpu=0 frame=0 first=%.1f\n",
        double(now.tv_sec) * 1e3 + double(now.tv_nsec) / 1e6 - (start ? SDL_atof(start) : 0));
}
